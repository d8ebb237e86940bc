#pragma once
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/Event.h"

namespace lamp {

struct AnalyticsEvent {
    std::string name;
    std::vector<std::pair<std::string, std::string>> parameters;
};

// The analytics service. The stand-in sends nothing anywhere: it keeps the last events, for tests to see.
class Analytics {
 public:
    // Answers later; events before that are dropped.
    void CheckAvailable(std::function<void(bool isAvailable, const std::string& status)> done);
    void Log(std::string name, std::vector<std::pair<std::string, std::string>> parameters = {});

    const std::vector<AnalyticsEvent>& Events() const { return events; }
    void Reset() { *this = {}; }
    bool isMissing = false;  // a test's machine lacks what it needs

 private:
    bool isAvailable = false;
    std::vector<AnalyticsEvent> events;
};

// The attribution service, which takes the same events in a form of its own. As above, but ready at once.
class Attribution {
 public:
    void Log(std::string name, const std::map<std::string, std::string>& values);
    const std::vector<AnalyticsEvent>& Events() const { return events; }
    void Reset() { events.clear(); }

 private:
    std::vector<AnalyticsEvent> events;
};

// The system's question whether the player may be tracked. A desktop asks none, so this is never raised.
struct TrackingConsent {
    Event<> authorizationRequested;
};

extern Analytics analytics;
extern Attribution attribution;

}  // namespace lamp
