#pragma once
#include "lampwright/types/QuestTypes.h"

namespace lamp {

struct CQuestBaseData;

// How a quest, a mission or an event's mission counts what the player did.
bool CountsFor(const CQuestBaseData& quest, ProgressType type, int progressId);
double ProgressAfter(const CQuestBaseData& quest, double progress, double value);

}  // namespace lamp
