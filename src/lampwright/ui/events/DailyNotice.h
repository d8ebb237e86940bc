#pragma once
#include <string>

#include "engine/base/DateTime.h"

namespace lamp {

// When the day begins anew, and by how many hours the device's clock differs.
std::string DailyNotice(const char* text = "Msg_DailyPass");

// "2026.12.21 ~ 2027.01.04 09:00": the days as the server counts them, and the player's hour of the change.
std::string PeriodNotice(const DateTime& start, const DateTime& end);

}  // namespace lamp
