#pragma once
#include <map>
#include <memory>
#include <string_view>

#include "lampwright/data/charts/Contents.h"

namespace lamp {

enum class InGameType;
class CGameController;
struct CDungeonDataBase;

// Everywhere to fight: which controller runs which mode, and in which mode the steps of a chart are played.
std::map<InGameType, std::shared_ptr<CGameController>> MakeControllers();
InGameType ModeOf(DungeonType content);
DungeonType ContentNamed(std::string_view name);  // as `--open` calls its fight; None: nobody

// Where a content is entered: a popup, and the tab of it. Most stand in one hall.
struct EntryDoor {
    const char* popup = "UIInGameDungeonSelectPopup";
    int tab = -1;  // none
};
EntryDoor DoorOf(DungeonType content);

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
