/*
 * Words the notices about the daily reset and about the period of an event, both by the device's
 * clock.
 */
#include "lampwright/ui/events/DailyNotice.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

std::string DailyNotice(const char* text) {
    // Dividing by 60.0 keeps the fraction for the rounding: 345 minutes are 5.75, shown as 6.
    const int hours = static_cast<int>(std::nearbyint(clock.UtcOffsetMinutes() / 60.0));
    return Localized(text, {ToText(hours)});
}

std::string PeriodNotice(const DateTime& start, const DateTime& end) {
    // An end at 23:59:59 reads 00:00 of the next day; one at 00:00:00 still reads 00:00, as
    // seconds aren't shown.
    const DateTime over = end.Plus(1).ToLocal();  // some end with the last second of a day
    return Format("{0} ~ {1} {2}", DateText(start.ToLocal(), "yyyy.MM.dd"), DateText(over, "yyyy.MM.dd"),
                  GoodText(" " + DateText(over, "HH:mm")));
}

}  // namespace lamp
