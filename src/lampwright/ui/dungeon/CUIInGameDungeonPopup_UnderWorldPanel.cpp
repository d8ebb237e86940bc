#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_UnderWorldPanel.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_UnderWorldPanel;

DESCRIBE(CUIInGameDungeonPopup_UnderWorldPanel, StepTab, menubuttons)

static const CUnderWorldData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CUnderWorldData&>(step);
}

void Panel::ShowStep() {
    StepTab::ShowStep();
    difficultText->text = Localized("Name_UnderWorldStep", {ToText(NumberOf(*step))});
    difficultTypeText->Object().SetActive(false);
    SetupMenuPanel();
    ShowReceived(!IsAhead(*step));
    CloseCleared();
}

void Panel::SetupMenuPanel() {
    const StepLadder steps = LadderOf(*step);
    int number = NumberOf(*step);
    for (const auto& button : menubuttons) {
        const CDungeonDataBase* row = FindStep(steps, number++);
        button->Object().SetActive(row != nullptr);
        if (row) button->Setup(&Row(*row));
        button->SetActiveSelectImage(row == step);
    }
}

DungeonTab::Drops Panel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetDungeonUnderWorldRewardItems(&Row(cleared));
}

std::vector<int> Panel::FoesOf(const CDungeonDataBase& shown) const {
    return {Row(shown).Monster_Id};
}

std::string Panel::TaskOf(const CDungeonDataBase& shown) const {
    return KillText(Row(shown).Monster_Spawn_Counts);
}

}  // namespace lamp
