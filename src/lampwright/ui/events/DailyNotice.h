#pragma once
#include <string>

#include "engine/base/DateTime.h"

namespace lamp {

// When the day begins anew, and by how many hours the device's clock differs.
std::string DailyNotice(const char* text = "Msg_DailyPass");

// "2026.12.21 ~ 2027.01.04 09:00", by the player's own clock: then it is over.
std::string PeriodNotice(const DateTime& start, const DateTime& end);

}  // namespace lamp
