#include "lampwright/ui/events/DailyNotice.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

static int HoursFromServer() {
    return static_cast<int>(std::nearbyint(clock.UtcOffsetMinutes() / 60.0));
}

std::string DailyNotice(const char* text) {
    return Localized(text, {ToText(HoursFromServer())});
}

std::string PeriodNotice(const DateTime& start, const DateTime& end) {
    return Format("{0} ~ {1} {2}", DateText(start, "yyyy.MM.dd"), DateText(end, "yyyy.MM.dd"),
                  GoodText(" " + Number((HoursFromServer() + 24) % 24, "00") + ":00"));
}

}  // namespace lamp
