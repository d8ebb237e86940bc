/*
 * Numbers the rankings from 1 to 8; zero names none.
 */
#pragma once

namespace lamp {

enum class RankType {
    Stage = 1,
    CombatPower = 2,
    WorldBoss = 3,
    GuildBoss = 4,
    GuildDPS = 5,
    Newbie = 6,
    CPRise = 7,
    PvPScore = 8
};

}  // namespace lamp
