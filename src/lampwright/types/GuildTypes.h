/*
 * Numbers the grades of a guild, the positions of its members and what they give.
 */
#pragma once

namespace lamp {

enum class GuildGradeType {
    Grade_D = 1,
    Grade_C = 2,
    Grade_B = 3,
    Grade_A = 4,
    Grade_S = 5,
    Grade_SS = 6,
    Grade_SS_1 = 7,
    Grade_SS_2 = 8,
    Grade_SS_3 = 9,
    Grade_SS_4 = 10,
    Grade_SS_5 = 11,
    Grade_SS_6 = 12,
    Grade_SS_7 = 13,
    Grade_SS_8 = 14,
    Grade_SS_9 = 15,
    Grade_SS_10 = 16,
    Grade_SS_11 = 17,
    Grade_SS_12 = 18,
    Grade_SS_13 = 19,
    Grade_SS_14 = 20,
    Grade_SS_15 = 21,
    Grade_SS_16 = 22,
    // One past the last grade: Grade_SS_16 is 22, so the real grades run from 1 to 22.
    Max = 23,
    None = -1
};

enum class GuildPositionType { master = 1, viceMaster = 2, member = 3 };

// What members give. Their numbers on the backend are one higher.
enum class GuildGoods { Experience = 0, RaidScore = 1, Unused = 2 };

}  // namespace lamp
