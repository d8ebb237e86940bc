/*
 * Adds the cleared and locked panels to the common step card. Selecting a card overwrites the
 * colour that Setup gave its text, so Setup has to come before SetActiveSelectImage.
 */
#include "lampwright/ui/dungeon/UIInGameTowerCard.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/ui/dungeon/StepLadder.h"

namespace lamp {

DESCRIBE(UIInGameTowerCard, UIInGameDungeonDifficultCard, lockPanel, clearedPanel)

void UIInGameTowerCard::Setup(const CDungeonDataBase* row) {
    UIInGameDungeonDifficultCard::Setup(row);
    // The base method returns on null by itself, but that does not end this one.
    if (!row) return;
    isCleared = !IsAhead(*row);
    // With 7 cleared, floor 8 is open and floor 9 locked; a cleared floor is open, too.
    isOpen = NumberOf(*row) <= ClearLevelOf(*row) + 1;
    SetActiveClearedPanel(isCleared);
    SetActiveLockPanel(!isOpen);
}

void UIInGameTowerCard::SetActiveSelectImage(bool isActive) {
    UIInGameDungeonDifficultCard::SetActiveSelectImage(isActive);
    difficultText->fontSize = isActive ? 55 : 50;
    difficultText->colour = isActive ? Colour() : CGameUtils::ConvertHexcodeToColor("404040");
}

}  // namespace lamp
