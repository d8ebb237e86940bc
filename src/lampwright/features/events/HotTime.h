#pragma once
#include "engine/base/DateTime.h"

namespace lamp {

// The hours of each day with a blessing on gold and experience, the present ones or the next. Young accounts
// of some servers have it always.
struct HotTime {
    int64_t startTimestamp = 0, endTimestamp = 0;
    bool isHotTimeBuffInfinite = false;

    static HotTime Next();
    static HotTime OfDay(const DateTime& day);

    bool IsOn() const;
    int64_t SecondsLeft() const;  // until it begins, or ends
};

}  // namespace lamp
