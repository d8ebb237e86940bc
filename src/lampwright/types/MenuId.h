#pragma once

namespace lamp {

// The game's menus, as buttons, locks and guide quests name them.
enum class MenuId {
    Character = 1,
    Skill = 2,
    Equipment = 3,
    Summon = 4,
    Dungeon = 5,
    Event = 6,
    Mission = 7,
    Post = 8,
    Pass = 9,
    Ranking = 10,
    Stage = 11,
    Attendance = 12,
    Gift = 13,
    DressRoom = 14,
    Collection = 15,
    Buff = 16,
    Shop = 17,
    Setting = 18,
    Save = 19,
    PowerSaveMode = 20,
    Summon_Skill = 21,
    Guild = 22,
    Partner = 23,
    Craft = 24,
    Observatory = 25,
    TakeWalk = 26,
    Preset = 27,
    Essence = 28
};

}  // namespace lamp
