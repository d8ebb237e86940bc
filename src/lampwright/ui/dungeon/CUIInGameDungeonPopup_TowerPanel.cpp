/*
 * Refines LadderTab so that a floor no longer ahead is marked as received, while one still ahead
 * offers the auto-challenge button.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_TowerPanel.h"

#include "lampwright/battle/modes/AllModes.h"

namespace lamp {

using DungeonTowerPanel = CUIInGameDungeonPopup_TowerPanel;

DESCRIBE(CUIInGameDungeonPopup_TowerPanel, LadderTab, autoChallengeButton)

void DungeonTowerPanel::Created() {
    LadderTab::Created();
    autoChallengeButton->Get<Button>()->onClick.Add(this, &DungeonTowerPanel::OnClickAutoChallengeButton);
}

void DungeonTowerPanel::ShowStep() {
    LadderTab::ShowStep();
    ShowReceived(!IsAhead(*step));
    CloseCleared();
    autoChallengeButton->Object().SetActive(IsAhead(*step));
}

void DungeonTowerPanel::OnClickAutoChallengeButton() {
    // A click without a step does nothing; otherwise the flag travels with the step into the
    // content.
    if (step) EnterContent(step, {.isAutoChallenge = true});
}

}  // namespace lamp
