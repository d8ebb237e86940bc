#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_TowerPanel.h"

#include "lampwright/battle/modes/AllModes.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_TowerPanel;

DESCRIBE(CUIInGameDungeonPopup_TowerPanel, LadderTab, autoChallengeButton)

void Panel::Created() {
    LadderTab::Created();
    autoChallengeButton->Get<Button>()->onClick.Add(this, &Panel::OnClickAutoChallengeButton);
}

void Panel::ShowStep() {
    LadderTab::ShowStep();
    ShowReceived(!IsAhead(*step));
    CloseCleared();
    autoChallengeButton->Object().SetActive(IsAhead(*step));
}

void Panel::OnClickAutoChallengeButton() {
    if (step) EnterContent(step, {.isAutoChallenge = true});
}

}  // namespace lamp
