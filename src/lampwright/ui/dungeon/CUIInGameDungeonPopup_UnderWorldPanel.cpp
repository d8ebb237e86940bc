/*
 * Shows the current step and a menu of it and its successors on the same ladder, after the base
 * has filled the tab.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_UnderWorldPanel.h"

#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

using DungeonUnderWorldPanel = CUIInGameDungeonPopup_UnderWorldPanel;

DESCRIBE(CUIInGameDungeonPopup_UnderWorldPanel, StepTab, menubuttons)

static const CUnderWorldData& UnderWorldRow(const CDungeonDataBase& step) {
    return dynamic_cast<const CUnderWorldData&>(step);
}

void DungeonUnderWorldPanel::ShowStep() {
    StepTab::ShowStep();
    difficultTypeText->Object().SetActive(false);
    SetupMenuPanel();
    ShowReceived(!IsAhead(*step));
    CloseCleared();
}

void DungeonUnderWorldPanel::SetupMenuPanel() {
    const StepLadder steps = LadderOf(*step);
    int number = NumberOf(*step);
    for (const auto& button : menubuttons) {
        // Buttons count up from the shown step: at step 7 the first three stand for 7, 8 and 9.
        // Where no row is found, the button is hidden.
        const CDungeonDataBase* row = FindStep(steps, number++);
        button->Object().SetActive(row != nullptr);
        if (row) button->Setup(&UnderWorldRow(*row));
        button->SetActiveSelectImage(row == step);
    }
}

}  // namespace lamp
