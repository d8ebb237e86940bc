#pragma once

namespace lamp {

// What kinds of contents there are beside the stages.

enum class DungeonType {
    None = 0,
    Tower = 1,
    WorldBoss = 2,
    Wave = 3,
    Weapon = 4,
    Suit = 5,
    Wing = 6,
    Skill = 7,
    UnderWorld = 8,
    Partner = 9,
    Acc = 10,
    Universe = 11,
    Body = 12,
    Rune = 13,
    Atlas = 14,
    Orc = 15,
    Penet = 16,
    GuildRaid = 101,
    GuildDPS = 102,
    PvP = 201
};

// The planets of the universe, in the order of the climb.
enum class UniverseType {
    Earth = 1,
    Mercury = 2,
    Venus = 3,
    Mars = 4,
    Jupiter = 5,
    Saturn = 6,
    Uranus = 7,
    Neptune = 8,
    Pluto = 9,
    Sun = 10,
    Sirius = 11,
    Pollux = 12,
    Arcturus = 13,
    Aldebaran = 14,
    Rigel = 15,
    Ceres = 16,
    Eris = 17,
    Makemake = 18,
    Haumea = 19,
    Galaxy = 20
};

enum class GuildRaidType { Rabbit = 1 };

enum class SkillDungeonStageType { Fire = 1, Water = 2, Holy = 3, Dark = 4 };

}  // namespace lamp
