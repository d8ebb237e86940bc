#pragma once
#include <map>
#include <memory>
#include <vector>

#include "lampwright/types/ContentTypes.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

class CGameController;
struct CDungeonDataBase;

// Everywhere to fight: which controller runs which mode, and in which mode the steps of a chart are played.
std::map<InGameType, std::shared_ptr<CGameController>> MakeControllers();
InGameType ModeOf(DungeonType content);

// All steps of a content, in the order of its chart.
std::vector<const CDungeonDataBase*> StepsOf(DungeonType content);

struct EntryChoice {
    bool isAutoChallenge = false, isAutoRetry = false;  // what the result screen does by itself
    bool isFreeEntrance = false;                        // the guild raid's daily one
};

// False, with a word to the player, while he fights a stage's boss or is on his way elsewhere.
bool MayEnterContent();

// Goes to fight that step, from wherever the player is. False when he may not. Whoever asks for a price
// checks both before.
bool EnterContent(const CDungeonDataBase* step, EntryChoice choice = {});

}  // namespace lamp
