#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_TowerPanel.h"

#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_TowerPanel;

DESCRIBE(CUIInGameDungeonPopup_TowerPanel, LadderTab, autoChallengeButton)

void Panel::Created() {
    LadderTab::Created();
    autoChallengeButton->Get<Button>()->onClick.Add(this, &Panel::OnClickAutoChallegeButton);
}

void Panel::ShowStep() {
    LadderTab::ShowStep();
    ShowReceived(!IsAhead(*step));
    CloseCleared();
    autoChallengeButton->Object().SetActive(IsAhead(*step));
}

void Panel::OnClickAutoChallegeButton() {
    if (step) EnterContent(step, {.isAutoChallenge = true});
}

}  // namespace lamp
