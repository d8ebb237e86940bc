/*
 * Computes the daily window from the tunables and compares it with the server's clock. Next()
 * gives a snapshot, so a caller has to ask again once its window is over.
 */
#include "lampwright/features/events/HotTime.h"

#include <algorithm>

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"

namespace lamp {

static int64_t Now() {
    return ServerClock().GetCurrentTimeStamp();
}

static bool IsYoungAccount() {
    const auto& tunables = Tunables();
    const CUserProfileData& profile = *UserProfileData();
    return profile.Level <= tunables.HotTime_UserLevel &&
           std::ranges::count(tunables.HotTime_Servers, profile.Server) > 0;
}

HotTime HotTime::OfDay(const DateTime& day) {
    const auto& tunables = Tunables();
    // Sunday is 0 and Saturday is 6.
    const bool isWeekend = day.DayOfWeek() == 0 || day.DayOfWeek() == 6;
    const int hour = isWeekend ? tunables.Weekly_HotTime_Start_Hour : tunables.HotTime_Start_Hour;
    const int hours = isWeekend ? tunables.Weekly_HotTime_Duration : tunables.HotTime_Duration;
    // A start hour of 20 and a duration of 2 give 72000 to 79200 seconds after the start of the
    // day.
    const int64_t start = day.StartOfDay().UnixSeconds() + hour * 3600;
    return {start, start + hours * 3600};
}

HotTime HotTime::Next() {
    const DateTime today = ServerClock().GetCurrentDateTime().ToUtc();
    HotTime next = OfDay(today);
    // The last second still belongs to today's window, as it does in IsOn.
    if (Now() > next.endTimestamp) next = OfDay(today.Plus(24 * 3600));
    next.isHotTimeBuffInfinite = IsYoungAccount();
    return next;
}

bool HotTime::IsOn() const {
    return isHotTimeBuffInfinite || (startTimestamp <= Now() && Now() <= endTimestamp);
}

// Ignores the infinite flag, and turns negative once the window is over.
int64_t HotTime::SecondsLeft() const {
    return (Now() < startTimestamp ? startTimestamp : endTimestamp) - Now();
}

}  // namespace lamp
