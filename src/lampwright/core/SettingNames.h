#pragma once

namespace lamp {

// What several places keep among this machine's settings.
inline constexpr const char* loginSetting = "LOGIN_TYPE";
inline constexpr const char* pushSetting = "PUSH";
inline constexpr const char* offlineSetting = "OFFLINE";  // since when the player has been away

}  // namespace lamp
