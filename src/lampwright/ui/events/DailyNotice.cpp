#include "lampwright/ui/events/DailyNotice.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

std::string DailyNotice(const char* text) {
    const int hours = static_cast<int>(std::nearbyint(clock.UtcOffsetMinutes() / 60.0));
    return Localized(text, {ToText(hours)});
}

}  // namespace lamp
