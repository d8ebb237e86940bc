/*
 * Picks the run of an event from the chart and compares its dates with the server's clock.
 */
#include "lampwright/features/events/EventCalendar.h"

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"

namespace lamp {

// Takes the first open run that is not over, so the rows of an event must stand in order of time.
// With two past runs and one to come, it returns the third.
const CEventData* FindEvent(EventType event) {
    const CEventData* last = nullptr;
    for (const CEventData* run : EventDataList()) {
        if (run->Event_Id != static_cast<int>(event) || run->Open != OpenType::Open) continue;
        last = run;
        if (!IsOver(*run)) break;
    }
    return last;
}

// To the second, as the clock of a player reads it.
bool HasBegun(const CEventData& event) {
    return event.StartTime.SecondsSince(ServerClock().GetCurrentDateTime()) < 1;
}

bool IsOver(const CEventData& event) {
    // The comparison is strict: at the exact end time the event is still on.
    return event.EndTime < ServerClock().GetCurrentDateTime();
}

bool IsOn(const CEventData* event) {
    return event && HasBegun(*event) && !IsOver(*event);
}

std::string PeriodText(const CEventData& event) {
    return DateText(event.StartTime, "yyyy.MM.dd") + " ~ " + DateText(event.EndTime, "yyyy.MM.dd");
}

std::string WhyClosed(const CEventData& event) {
    if (!HasBegun(event)) return Localized("Msg_EventReady");
    return IsOver(event) ? Localized("Msg_EventEnd") : "";
}

}  // namespace lamp
