#pragma once

namespace lamp {

// The events that the code knows: the standing ones, and the two with screens of their own.
enum class EventType { Open = 1, Stage = 2, CharGrade = 3, DPS = 4, Repeat_2024 = 110, Anniversary = 111 };

enum class MarbleType { NormalBoard = 1, GoldenBoard = 2, CompleteReward = 3, CompleteRepeatReward = 4 };

enum class GiftType { Commemorative = 1, FirstPayment = 2 };

enum class AttendanceType { Daily = 1, Newbie = 2, SeasonalAttendance = 9811 };

}  // namespace lamp
