/*
 * Adds a choice of element to ArrowTab. A menu click stores its index in menuIdx and sets the tab
 * up again; StepToShow turns that index into an element and finds its ladder, and ShowStep draws
 * the buttons and the bonus notice from the same index.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_SkillPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/items/ElementDays.h"
#include "lampwright/ui/framework/ButtonList.h"

namespace lamp {

using DungeonSkillPanel = CUIInGameDungeonPopup_SkillPanel;

DESCRIBE(UIInGameSkillDungeonMenuButton, Component, button, bonusImage, selectImage, text)
OPTIONAL_FIELDS(UIInGameSkillDungeonMenuButton, onImage)
DESCRIBE(CUIInGameDungeonPopup_SkillPanel, ArrowTab, menubuttons, bonusImage, noticeText)

static const CDungeonSkillData& SkillRow(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonSkillData&>(step);
}
static SkillDungeonStageType ElementOf(int button) {
    // Buttons count from 0 and elements from 1, so button 2 stands for the enum value 3.
    return static_cast<SkillDungeonStageType>(button + 1);
}

void DungeonSkillPanel::Created() {
    ArrowTab::Created();
    ListenToEach(menubuttons, this, &DungeonSkillPanel::OnClickMenuButtons);
}

void DungeonSkillPanel::OnClickMenuButtons(int idx) {
    // Stored before Setup, since the choice of step and the menu both read it.
    menuIdx = idx;
    Setup(worldData);
}

const CDungeonDataBase* DungeonSkillPanel::StepToShow() const {
    const auto& steps = DungeonSkillDataList();
    // The first row of the element only serves to reach its ladder; an element without rows leaves
    // no step to show.
    const auto first = std::ranges::find(steps, ElementOf(menuIdx), &CDungeonSkillData::Stage_Type);
    return first == steps.end() ? nullptr : NextToClear(LadderOf(**first));
}

void DungeonSkillPanel::ShowStep() {
    ArrowTab::ShowStep();
    SetupMenuPanel();
    SetupNotice();
}

void DungeonSkillPanel::SetupMenuPanel() {
    for (int i = 0; i < std::ssize(menubuttons); ++i) {
        menubuttons[i]->SetActiveSelectImage(i == menuIdx);
        // Each button is marked by its own element's day, whether it is selected or not.
        menubuttons[i]->SetActiveBonusImage(IsDayOf(ElementOf(i)));
    }
}

void DungeonSkillPanel::SetupNotice() {
    const bool isBonusDay = IsDayOf(ElementOf(menuIdx));
    bonusImage->Object().SetActive(isBonusDay);
    // The text keys count from 1 as well: menuIdx 0 reads Msg_BonusDays_1.
    noticeText->text = Localized("Msg_BonusDays_" + ToText(menuIdx + 1));
    noticeText->colour = CGameUtils::ConvertHexcodeToColor(isBonusDay ? "00FFC6" : "404040");
}

std::string DungeonSkillPanel::TaskOf(const CDungeonDataBase& shown) const {
    return Localized(SkillRow(shown).TextCode_Name);
}

}  // namespace lamp
