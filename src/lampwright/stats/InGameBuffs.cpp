/*
 * Works out how long a buff still runs and moves its end, both measured against the server clock.
 */
#include "lampwright/stats/InGameBuffs.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "lampwright/core/CTimeManager.h"

namespace lamp {

static int64_t Now() {
    return ServerClock().GetCurrentTimeStamp();
}

float RemainTime(const std::shared_ptr<CUserBuffDetailData>& entry) {
    return entry ? static_cast<float>(std::max<int64_t>(entry->EndTimestamp - Now(), 0)) : 0;
}

void ExtendTime(const std::shared_ptr<CUserBuffDetailData>& entry, float seconds) {
    static constexpr int64_t longest = 36'000;
    if (!entry) return;
    const int64_t now = Now();
    // At 1000, adding 60 seconds turns an end of 400 into 1060 and an end of 1300 into 1360.
    entry->EndTimestamp = std::min(std::max(now, entry->EndTimestamp) + ToInt64(seconds), now + longest);
}

}  // namespace lamp
