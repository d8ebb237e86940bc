/*
 * Numbers the kinds of quests and missions, and the player actions that they count.
 */
#pragma once

namespace lamp {

enum class QuestType { Guide = 1, Mission = 2 };

// There is no zero here or in QuestType, so a zeroed value is no named kind.
enum class MissionType { Daily = 1, Weekly = 2, Repeat = 3, Guild = 4, Complete = 5 };

// What the player did, as quests, missions and events count it.
enum class ProgressType {
    UseAuto = 1,
    KillMonster = 2,
    LevelUp = 3,
    UpgradeStat = 4,
    KillBoss = 5,
    StageClear = 6,
    EquipItem = 7,
    AdBuff = 8,
    Summon = 9,
    ClearContents = 10,
    GearUpgrade = 11,
    SkillUpgrade = 12,
    GearAwakening = 13,
    SkillAwakening = 14,
    EquipSkill = 15,
    OpenMenu = 16,
    Merge = 17,
    ClearMission = 18,
    PlayTime = 19,
    EnterContents = 20,
    GainItem = 21,
    UseItem = 22,
    UpgradeStat2 = 23,
    Access = 24,
    UseItem2 = 25,
    // Stands last but is the zero, which a value-initialised ProgressType therefore holds.
    Etc = 0
};

}  // namespace lamp
