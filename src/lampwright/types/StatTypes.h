#pragma once
#include <string>

namespace lamp {

// The kinds of stats. Charts and records name a stat by its number; some keys are made of its name.
enum class StatusType {
    None = 0,
#define KIND(name, number, field, Type) name = number,
#include "lampwright/types/StatusKinds.inc"
#undef KIND
    Max = 702
};

// "Attack"; the digits of a number that is no kind.
std::string NameOf(StatusType kind);

enum class EnhanceType {
    None = 0,
    Attack = 1,
    Critical = 2,
    CriticalDamage = 3,
    Vorqritical = 4,
    VorqriticalDamage = 5,
    StatPoint = 6,
    StatPoint2 = 7,
    JewelStat = 8,
    CloverStat = 9,
    OrcStat = 10,
    PenetStat = 11,
    PvPStat = 12,
    EssenceStat = 13
};

enum class StatusValueType { Value = 0, Percent = 1 };

}  // namespace lamp
