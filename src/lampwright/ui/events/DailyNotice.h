#pragma once
#include <string>

namespace lamp {

// When the day begins anew, and by how many hours the device's clock differs.
std::string DailyNotice(const char* text = "Msg_DailyPass");

}  // namespace lamp
