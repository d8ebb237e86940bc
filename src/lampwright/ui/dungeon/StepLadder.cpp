/*
 * Works out where a step stands on its ladder and which steps the player may reach from it.
 * LadderOf gathers the steps, NumberOf and ClearLevelOf give the two numbers that are compared,
 * and the finders turn a number back into a row, or into null. One rule runs through it: the
 * player may enter up to one step past the highest cleared.
 */
#include "lampwright/ui/dungeon/StepLadder.h"

#include <algorithm>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/GuildRecords.h"

namespace lamp {

StepLadder LadderOf(const CDungeonDataBase& step) {
    StepLadder ladder = StepsOf(step.DungeonType);
    std::erase_if(ladder, [&step](const auto* other) { return other->Ladder() != step.Ladder(); });
    return ladder;
}

int NumberOf(const CDungeonDataBase& step) {
    return step.Number();
}

int ClearLevelOf(const CDungeonDataBase& step) {
    // The raid keeps its levels in the guild's records, and the tower has a field of its own; the
    // rest are looked up by step, so these two must be sorted out first.
    if (const auto* raid = dynamic_cast<const CGuildRaidDataBase*>(&step))
        return UserGuildBossRaidData()->GetClearLevel(raid);
    if (step.DungeonType == DungeonType::Tower) return UserDungeonData()->TowerClearLevel;
    return UserDungeonData()->GetClearLevel(&step);
}

bool IsAhead(const CDungeonDataBase& step) {
    return NumberOf(step) > ClearLevelOf(step);
}

static int LastNumber(const StepLadder& ladder) {
    // The ladder must not be empty; both callers check that first.
    const int last = NumberOf(*ladder.back());
    const Content* content = FindContent(ladder[0]->DungeonType);
    // lastStep points to a member of the tunables and may be null, which means no cap. A ladder of
    // 300 steps with a cap of 200 ends at 200.
    return content->lastStep ? std::min(last, Tunables().*content->lastStep) : last;
}

const CDungeonDataBase* FindStep(const StepLadder& ladder, int number) {
    if (ladder.empty() || number > LastNumber(ladder)) return nullptr;
    // Searched by number and not by position, so a ladder cut down to some of its steps still
    // works. Number 0 finds nothing, as steps count from 1.
    const auto found = std::ranges::find(ladder, number, [](const auto* step) { return NumberOf(*step); });
    return found == ladder.end() ? nullptr : *found;
}

const CDungeonDataBase* FindOpenStep(const StepLadder& ladder, const CDungeonDataBase& from, int further) {
    const int number = NumberOf(from) + further;
    // With 7 cleared, going 1 further from step 7 asks for 8, which is allowed; from step 8 it
    // asks for 9 and gives null.
    return number <= ClearLevelOf(from) + 1 ? FindStep(ladder, number) : nullptr;
}

const CDungeonDataBase* NextToClear(const StepLadder& ladder) {
    if (ladder.empty()) return nullptr;
    // Once all is cleared the number would run past the end: 30 cleared of 30 gives 31, which is
    // held at 30.
    return FindStep(ladder, std::min(ClearLevelOf(*ladder[0]) + 1, LastNumber(ladder)));
}

bool IsHard(const CDungeonDataBase& step) {
    return FindContent(step.DungeonType)->climb == Content::StepsThenHardSteps &&
           NumberOf(step) > Content::easySteps;
}

std::string StepText(const CDungeonDataBase& step) {
    // Hard steps are shown counting from 1 again: after 120 easy ones, step 121 reads as 1. Step
    // 120 is still easy.
    const int number = NumberOf(step) - (IsHard(step) ? Content::easySteps : 0);
    return Localized(FindContent(step.DungeonType)->stepName, {ToText(number)});
}

}  // namespace lamp
