#pragma once

namespace lamp {

enum class MarbleType { NormalBoard = 1, GoldenBoard = 2, CompleteReward = 3, CompleteRepeatReward = 4 };

enum class GiftType { Commemorative = 1, FirstPayment = 2 };

enum class AttendanceType { Daily = 1, Newbie = 2, SeasonalAttendance = 9811 };

}  // namespace lamp
