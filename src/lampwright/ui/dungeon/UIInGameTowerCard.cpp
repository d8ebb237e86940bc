#include "lampwright/ui/dungeon/UIInGameTowerCard.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/ui/dungeon/StepLadder.h"

namespace lamp {

DESCRIBE(UIInGameTowerCard, UIInGameDungeonDifficultCard, lockPanel, clearedPanel)

void UIInGameTowerCard::Setup(const CDungeonDataBase* row) {
    UIInGameDungeonDifficultCard::Setup(row);
    if (!row) return;
    bIsCleared = !IsAhead(*row);
    bIsOpen = NumberOf(*row) <= ClearLevelOf(*row) + 1;
    SetActiveClearedPanel(bIsCleared);
    SetActiveLockPanel(!bIsOpen);
}

void UIInGameTowerCard::SetActiveSelectImage(bool bActive) {
    UIInGameDungeonDifficultCard::SetActiveSelectImage(bActive);
    difficultText->fontSize = bActive ? 55 : 50;
    difficultText->colour = bActive ? Colour() : CGameUtils::ConvertHexcodeToColor("404040");
}

}  // namespace lamp
