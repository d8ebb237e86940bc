#pragma once

namespace lamp {

enum class MonsterType { None = 0, NormalMonster = 1, BossMonster = 2 };

// How a monster moves once it has seen the hero.
enum class MonsterDetectionType {
    Stop = 0,
    DetectTracking = 1,
    Tracking = 2,
    DetectRunAway = 3,
    AttackRunAway = 4
};

enum class WorldType { StageWorld = 1, DungeonWorld = 2, GuildBossRaid = 3, PvPArena = 4 };

}  // namespace lamp
