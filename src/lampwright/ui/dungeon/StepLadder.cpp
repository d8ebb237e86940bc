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

StepLadder LadderOf(const CDungeonDataBase& step) {
    StepLadder ladder = StepsOf(step.DungeonType);
    std::erase_if(ladder, [&step](const auto* other) { return other->Ladder() != step.Ladder(); });
    return ladder;
}

int NumberOf(const CDungeonDataBase& step) {
    return step.Number();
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

const CDungeonDataBase* FindOpenStep(const StepLadder& ladder, const CDungeonDataBase& from, int further) {
    const int number = NumberOf(from) + further;
    return number <= ClearLevelOf(from) + 1 ? FindStep(ladder, number) : nullptr;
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
