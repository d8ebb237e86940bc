/*
 * Keeps logged events in memory, each service in a list of its own; Analytics drops what comes
 * before CheckAvailable has answered.
 */
#include "services/Analytics.h"

#include "services/Later.h"

namespace lamp {

Analytics analytics;
Attribution attribution;

constexpr size_t keptEvents = 200;

static void Keep(std::vector<AnalyticsEvent>& events, AnalyticsEvent event) {
    // At 200 events the oldest makes room, so the list never grows past that.
    if (events.size() == keptEvents) events.erase(events.begin());
    events.push_back(std::move(event));
}

void Analytics::CheckAvailable(std::function<void(bool, const std::string&)> done) {
    CallLater(0, [this, done = std::move(done)] {
        isAvailable = !isMissing;
        if (done) done(isAvailable, isAvailable ? "Available" : "UnavailableMissing");
    });
}

void Analytics::Log(std::string name, std::vector<std::pair<std::string, std::string>> parameters) {
    if (isAvailable) Keep(events, {std::move(name), std::move(parameters)});
}

void Attribution::Log(std::string name, const std::map<std::string, std::string>& values) {
    // The map hands its values over sorted by key.
    Keep(events, {std::move(name), {values.begin(), values.end()}});
}

}  // namespace lamp
