#pragma once
#include "lampwright/core/Singleton.h"
#include "services/Analytics.h"

namespace lamp {

// Sends named events once the analytics service says that it can be used; earlier ones are dropped.
class CAnalyticsManager : public Singleton<CAnalyticsManager> {
 public:
    Analytics* service = nullptr;
    bool canLog = false;

    void LogEvent(const std::string& eventName,
                  const std::vector<std::pair<std::string, std::string>>& parameters = {});

    void Created() override;

 private:
    void HandleChecked(bool isAvailable, const std::string& status);
};

// Where the question whether the player may be tracked would be told. Nothing asks it here.
class CAppTrackingTransparency : public Component {
 public:
    Event<> sentTrackingAuthorizationRequest;
};

}  // namespace lamp
