/*
 * Fills one card with a step and dims it when the step is out of reach; a null row leaves the card
 * as it was.
 */
#include "lampwright/ui/dungeon/UIInGameDungeonDifficultCard.h"

#include "lampwright/ui/dungeon/StepLadder.h"

namespace lamp {

DESCRIBE(UIInGameDungeonDifficultCard, Component, button, difficultText, onImage, selectedImage)

void UIInGameDungeonDifficultCard::Setup(const CDungeonDataBase* row) {
    if (!row) return;
    dungeonDataBase = row;
    difficultText->text = StepText(*row);
    // With 7 cleared, step 8 is in reach and step 9 is not.
    const bool isInReach = ClearLevelOf(*row) + 1 >= NumberOf(*row);
    SetActiveOnImage(isInReach);
    difficultText->colour = isInReach ? Colour() : Colour{0.55f, 0.52f, 0.72f, 1};
}

}  // namespace lamp
