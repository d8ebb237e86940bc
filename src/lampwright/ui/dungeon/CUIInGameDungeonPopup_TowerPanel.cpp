#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_TowerPanel.h"

#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_TowerPanel;

DESCRIBE(CUIInGameDungeonPopup_TowerPanel, LadderTab, autoChallengeButton)

void Panel::Init() {
    if (bInitialized) return;
    LadderTab::Init();
    autoChallengeButton->Get<Button>()->onClick.Add(this, &Panel::OnClickAutoChallegeButton);
}

void Panel::ShowStep() {
    LadderTab::ShowStep();
    ShowReceived(!IsAhead(*step));
    CloseCleared();
    autoChallengeButton->Object().SetActive(IsAhead(*step));
}

DungeonTab::Drops Panel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetTowerRewardItems(&dynamic_cast<const CTowerData&>(cleared));
}

std::vector<int> Panel::FoesOf(const CDungeonDataBase& shown) const {
    return {dynamic_cast<const CTowerData&>(shown).Monster_Id};
}

std::string Panel::TaskOf(const CDungeonDataBase& shown) const {
    return DuelText(FoesOf(shown)[0]);
}

void Panel::OnClickAutoChallegeButton() {
    if (step) EnterContent(step, {.isAutoChallenge = true});
}

}  // namespace lamp
