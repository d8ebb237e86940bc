#pragma once

namespace lamp {

// What is being fought: 1 and 2 the road, from 101 contents, from 201 dungeons, from 301 guilds, 401 the
// arena.
enum class InGameType {
    Stage_Normal = 1,
    Stage_Boss = 2,
    Contents_Tower = 101,
    Contents_WorldBoss = 102,
    Contents_UnderWorld = 103,
    Contents_Universe = 104,
    Dungeon_Creator = 201,
    Dungeon_Weapon = 202,
    Dungeon_Suit = 203,
    Dungeon_Wing = 204,
    Dungeon_Skill = 205,
    Dungeon_Partner = 206,
    Dungeon_Acc = 207,
    Dungeon_Body = 208,
    Dungeon_Rune = 209,
    Dungeon_Atlas = 210,
    Dungeon_Orc = 211,
    Dungeon_Penet = 212,
    GuildBossRaid_Rabbit = 301,
    GuildDPS = 302,
    PvPContents_Arena = 401
};

inline bool IsOnTheRoad(InGameType type) {
    return type == InGameType::Stage_Normal || type == InGameType::Stage_Boss;
}

}  // namespace lamp
