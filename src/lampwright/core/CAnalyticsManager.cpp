/*
 * Asks the analytics service at creation whether it can be used, and passes events on only after a
 * yes.
 */
#include "lampwright/core/CAnalyticsManager.h"

#include "engine/base/Log.h"

namespace lamp {

DESCRIBE(CAnalyticsManager, Component)
DESCRIBE(CAppTrackingTransparency, Component)

void CAnalyticsManager::Created() {
    Singleton::Created();
    // The answer may come when this component is gone, hence the test of self.
    analytics.CheckAvailable([self = Get<CAnalyticsManager>()](bool isAvailable, const std::string& status) {
        if (self) self->HandleChecked(isAvailable, status);
    });
}

void CAnalyticsManager::HandleChecked(bool isAvailable, const std::string& status) {
    if (!isAvailable) return log.Error("analytics cannot be used: " + status);
    service = &analytics;
    canLog = true;
    log.Message("analytics are ready");
}

void CAnalyticsManager::LogEvent(const std::string& eventName,
                                 const std::vector<std::pair<std::string, std::string>>& parameters) {
    // canLog is set only after service, so the pointer is set whenever this passes.
    if (canLog) service->Log(eventName, parameters);
}

}  // namespace lamp
