#pragma once
#include <string>
#include <vector>

namespace lamp {

struct CDungeonDataBase;

// How the steps of a content follow each other. Most contents have one ladder; the hearths have one for each
// element, the sky one for each planet. Steps of a ladder count from 1.
using StepLadder = std::vector<const CDungeonDataBase*>;

StepLadder LadderOf(const CDungeonDataBase& step);
int NumberOf(const CDungeonDataBase& step);
int ClearLevelOf(const CDungeonDataBase& step);                          // the highest cleared of its ladder
const CDungeonDataBase* FindStep(const StepLadder& ladder, int number);  // none beyond either end
// So many steps further, if the player may enter there.
const CDungeonDataBase* FindOpenStep(const StepLadder& ladder, const CDungeonDataBase& from, int further);
bool IsAhead(const CDungeonDataBase& step);  // not cleared yet
// What the player has not cleared yet, or the last one.
const CDungeonDataBase* NextToClear(const StepLadder& ladder);

// Many ladders begin anew, and harder, after their hundred and twentieth step.
bool IsHard(const CDungeonDataBase& step);
std::string StepText(const CDungeonDataBase& step);  // "Step 7"

}  // namespace lamp
