#pragma once
#include "lampwright/types/ContentTypes.h"

namespace lamp {

// Whether the elements' hearths pay more today: Monday to Thursday belong to one element each, the other days
// to all. The day is the server's.
bool IsDayOf(SkillDungeonStageType element);

}  // namespace lamp
