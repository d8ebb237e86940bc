#include "lampwright/ui/dungeon/StepLadder.h"

#include <algorithm>

#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/GuildRecords.h"

namespace lamp {

constexpr int easySteps = 120;

// Which of several ladders of its content.
static int LadderNumber(const CDungeonDataBase& step) {
    if (const auto* hearth = dynamic_cast<const CDungeonSkillData*>(&step))
        return static_cast<int>(hearth->Stage_Type);
    if (const auto* planet = dynamic_cast<const CDungeonUniverseData*>(&step))
        return static_cast<int>(planet->Universe_Type);
    if (const auto* raid = dynamic_cast<const CGuildRaidDataBase*>(&step))
        return static_cast<int>(raid->GuildRaidType);
    return 0;
}

StepLadder LadderOf(const CDungeonDataBase& step) {
    StepLadder ladder = StepsOf(step.DungeonType);
    std::erase_if(ladder,
                  [own = LadderNumber(step)](const auto* other) { return LadderNumber(*other) != own; });
    return ladder;
}

int NumberOf(const CDungeonDataBase& step) {
    if (const auto* floor = dynamic_cast<const CTowerData*>(&step)) return floor->Tower_Id;
    if (const auto* hearth = dynamic_cast<const CDungeonSkillData*>(&step)) return hearth->Stage_Level;
    if (const auto* depth = dynamic_cast<const CUnderWorldData*>(&step)) return depth->Stage_Level;
    if (const auto* planet = dynamic_cast<const CDungeonUniverseData*>(&step)) return planet->Stage_Level;
    if (const auto* raid = dynamic_cast<const CGuildRaidDataBase*>(&step)) return raid->GuildRaid_Id;
    if (const auto* contest = dynamic_cast<const CGuildDPSData*>(&step)) return contest->GuildDPS_Id;
    return step.Stage_Id;
}

int ClearLevelOf(const CDungeonDataBase& step) {
    if (const auto* raid = dynamic_cast<const CGuildRaidDataBase*>(&step))
        return Records().UserGuildBossRaidData->GetClearLevel(raid);
    if (step.DungeonType == DungeonType::Tower) return Records().UserDungeonData->TowerClearLevel;
    return Records().UserDungeonData->GetClearLevel(&step);
}

bool IsAhead(const CDungeonDataBase& step) {
    return NumberOf(step) > ClearLevelOf(step);
}

// The gate has no limit but its chart's end.
static int LastNumber(const StepLadder& ladder) {
    const int last = NumberOf(*ladder.back());
    const DungeonType content = ladder[0]->DungeonType;
    return content == DungeonType::Penet
               ? last
               : std::min(last, Charts().SystemScriptableData.GetDungeonMaxStep(content));
}

const CDungeonDataBase* FindStep(const StepLadder& ladder, int number) {
    if (ladder.empty() || number > LastNumber(ladder)) return nullptr;
    const auto found = std::ranges::find(ladder, number, [](const auto* step) { return NumberOf(*step); });
    return found == ladder.end() ? nullptr : *found;
}

const CDungeonDataBase* NextToClear(const StepLadder& ladder) {
    if (ladder.empty()) return nullptr;
    return FindStep(ladder, std::min(ClearLevelOf(*ladder[0]) + 1, LastNumber(ladder)));
}

static bool BeginsAnew(DungeonType content) {
    switch (content) {
        case DungeonType::Tower:
        case DungeonType::Weapon:
        case DungeonType::Suit:
        case DungeonType::Wing:
        case DungeonType::Skill:
        case DungeonType::Body:
        case DungeonType::Rune:
        case DungeonType::Orc:
        case DungeonType::Penet:
            return true;
        default:
            return false;
    }
}

bool IsHard(const CDungeonDataBase& step) {
    return BeginsAnew(step.DungeonType) && NumberOf(step) > easySteps;
}

std::string StepText(const CDungeonDataBase& step) {
    const int number = NumberOf(step) - (IsHard(step) ? easySteps : 0);
    return Localized(step.DungeonType == DungeonType::Tower ? "Name_Floor" : "Name_Step", {ToText(number)});
}

}  // namespace lamp
