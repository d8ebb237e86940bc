#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_SkillPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ElementDays.h"
#include "lampwright/ui/framework/ButtonList.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_SkillPanel;

DESCRIBE(UIInGameSkillDungeonMenuButton, Component, button, bonusImage, selectImage, text)
OPTIONAL_FIELDS(UIInGameSkillDungeonMenuButton, onImage)
DESCRIBE(CUIInGameDungeonPopup_SkillPanel, ArrowTab, menubuttons, bonusImage, noticeText)

static const CDungeonSkillData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonSkillData&>(step);
}
static SkillDungeonStageType ElementOf(int button) {
    return static_cast<SkillDungeonStageType>(button + 1);
}

void Panel::Created() {
    ArrowTab::Created();
    ListenToEach(menubuttons, this, &Panel::OnClickMenuButtons);
}

void Panel::OnClickMenuButtons(int idx) {
    menuIdx = idx;
    Setup(worldData);
}

const CDungeonDataBase* Panel::StepToShow() const {
    const auto& steps = DungeonSkillDataList();
    const auto first = std::ranges::find(steps, ElementOf(menuIdx), &CDungeonSkillData::Stage_Type);
    return first == steps.end() ? nullptr : NextToClear(LadderOf(**first));
}

void Panel::ShowStep() {
    ArrowTab::ShowStep();
    SetupMenuPanel();
    SetupNotice();
}

void Panel::SetupMenuPanel() {
    for (int i = 0; i < std::ssize(menubuttons); ++i) {
        menubuttons[i]->SetActiveSelectImage(i == menuIdx);
        menubuttons[i]->SetActiveBonusImage(IsDayOf(ElementOf(i)));
    }
}

void Panel::SetupNotice() {
    const bool isBonusDay = IsDayOf(ElementOf(menuIdx));
    bonusImage->Object().SetActive(isBonusDay);
    noticeText->text = Localized("Msg_BonusDays_" + ToText(menuIdx + 1));
    noticeText->colour = CGameUtils::ConvertHexcodeToColor(isBonusDay ? "00FFC6" : "404040");
}

std::string Panel::TaskOf(const CDungeonDataBase& shown) const {
    return Localized(Row(shown).TextCode_Name);
}

}  // namespace lamp
