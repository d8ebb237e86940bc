/*
 * Runs a panel of items that rise in level for a material, with one tab for each grade. Setup
 * fills the cards from AllRows and StepOf, which give the rows and each one's present level, price
 * and chance. A press on a card or on the button for all goes through CanPay and RaiseAndLog, then
 * applies the stat, saves and redraws. A tab opens once the grade before it is complete, so
 * reaching the last level also affects the tabs.
 */
#include "lampwright/ui/equipment/LevelUpPanel.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/ui/Controls.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(LevelUpCard, Component, bgImage, iconImage, frameImage, nameText, levelText, descText, percentText,
         countText, enhanceButton, buttonCtrl)
DESCRIBE(LevelUpPanel, SummoningPanel, menuButtons, cards, enhanceAllButton)

static double Owned(const CLevelUpItemData& row) {
    return Items().GetItemCount(Items().GetItemData(row.LevelUp_Item_Id));
}

void LevelUpCard::Created() {
    buttonCtrl->OnPointerDownCallback = {this, &LevelUpCard::HandlePointerDown};
}

void LevelUpCard::ShowGrade(GradeType grade) {
    ShowPicture(bgImage, AtlasType::UIAtlas, CDataManager::GetGradeBGName(grade));
    ShowPicture(frameImage, AtlasType::UIAtlas, CDataManager::GetGradeFrameName(grade));
}

static std::string StatLine(const CLevelUpItemData& row, int level) {
    const CStatData* stat = Charts().GetStatData(row.HaveStat_Id);
    if (!stat) return "";
    const auto at = [&](int l) {
        // Level 0 already gives the base value: with a base of 10 and 2 for each level, level 3
        // gives 16 and the next 18.
        return StatText(*stat, row.HaveStat_Value + row.HaveStat_Upgrade_Value * l);
    };
    // At the last level there is no next value to compare with, so the present one stands alone.
    const std::string value = level < row.Max_Level ? GrowthText(at(level), at(level + 1)) : at(level);
    return Localized(stat->TextCode_Name) + " " + value;
}

void LevelUpCard::Setup(const CLevelUpItemData* itemRow, const LevelUpStep& step) {
    row = itemRow;
    const bool canRise = step.level < row->Max_Level;
    ShowGrade(row->Grade);
    ShowPicture(iconImage, AtlasType::IconAtlas, row->Icon);
    nameText->text = Localized(row->TextCode_Name);
    descText->text = StatLine(*row, step.level);
    levelText->text = canRise ? Format("Lv.{0}/{1}", step.level, row->Max_Level) : "Lv.Max";
    // A chance above 1 is shown as 100%. Rows without a chance, and those at the last level, leave
    // the text empty.
    percentText->text = canRise && step.chance ? Format("{0} {1}%", Localized("Name_SuccessRate"),
                                                        Number(std::min(*step.chance, 1.f) * 100, "0.00#"))
                                               : "";
    countText->text =
        Format("{0} {1}", Localized("Name_OwnedCount"), CGameUtils::ToCurrencyString(Owned(*row)));
    enhanceButton->Object().SetActive(canRise);
    enhanceButton->ShowPrice(Items().GetItemData(row->LevelUp_Item_Id), Localized("Name_Enhance"), step.cost);
}

void LevelUpPanel::Created() {
    SummoningPanel::Created();
    ListenToEach(menuButtons, this, &LevelUpPanel::OnClickMenuButtons);
    enhanceAllButton->onClick.Add(this, &LevelUpPanel::OnClickEnhanceAllButton);
}

void LevelUpPanel::Setup() {
    SummoningPanel::Setup();
    ShowTabs();
    const Rows rows = RowsOf(menuIdx);
    FillCards(cards, rows, [this](LevelUpCard& card, const CLevelUpItemData* row) {
        // Tied anew at each Setup, together with the row, as the same cards serve every tab.
        card.OnRaise = {this, &LevelUpPanel::HandlePointerDownEnhanceButton};
        card.Setup(row, StepOf(*row));
    });
    // Grey when no row of this tab can be paid for, which includes a tab where everything is at
    // its last level.
    SetGrey(enhanceAllButton, std::ranges::none_of(rows, [this](const auto* row) { return CanPay(*row); }));
}

void LevelUpPanel::ShowTabs() {
    for (int i = 0; i < std::ssize(menuButtons); ++i) {
        menuButtons[i]->SetText(GradeName(GradeOf(i)));
        menuButtons[i]->SetActiveOnImage(i == menuIdx);
        menuButtons[i]->SetActiveLockPanel(!IsOpen(i));
    }
}

LevelUpPanel::Rows LevelUpPanel::RowsOf(int tab) const {
    Rows rows = AllRows();
    // Filters the list in place, keeping the order of AllRows, so the cards follow that order.
    std::erase_if(rows, [=](const CLevelUpItemData* row) { return row->Grade != GradeOf(tab); });
    return rows;
}

bool LevelUpPanel::IsOpen(int tab) const {
    if (tab == 0) return true;
    const Rows before = RowsOf(tab - 1);
    const auto isComplete = [this](const auto* row) { return StepOf(*row).level >= row->Max_Level; };
    // An empty grade would count as complete for all_of, so it is ruled out first and keeps the
    // next tab shut.
    return !before.empty() && std::ranges::all_of(before, isComplete);
}

void LevelUpPanel::OnClickMenuButtons(int idx) {
    // Tab 0 is always open, so idx - 1 names a real tab here.
    if (!IsOpen(idx)) return Game().ShowAlertMsg(LockReason(GradeName(GradeOf(idx - 1))));
    // Rewinds only when the tab really changes; pressing the current one refreshes it and keeps
    // the scroll position.
    if (std::exchange(menuIdx, idx) != idx) GetBelow<ScrollView>()->Rewind();
    Setup();
}

bool LevelUpPanel::CanPay(const CLevelUpItemData& row) const {
    const LevelUpStep step = StepOf(row);
    // The level is part of the test, so a row at its last level counts as not payable however much
    // material is owned.
    return step.level < row.Max_Level && step.cost <= Owned(row);
}

void LevelUpPanel::HandleTooPoor() {
    AlertText("Msg_NotEnoughMaterial");
}

bool LevelUpPanel::RaiseAndLog(const CLevelUpItemData& row, bool& isRaised) {
    // Read before Raise, because the log needs the old level and the price that was paid, and both
    // may differ afterwards.
    const LevelUpStep before = StepOf(row);
    // The result tells whether the attempt took place, while isRaised tells whether it brought a
    // level. An attempt without success is logged too, with the same level before and after.
    if (!Raise(row, isRaised)) return false;
    Log(row, before.level, StepOf(row).level, before.cost);
    return true;
}

void LevelUpPanel::HandlePointerDownEnhanceButton(LevelUpCard& card) {
    const CLevelUpItemData& row = *card.row;
    if (!CanPay(row)) {
        // At the last level nothing is missing, so the press ends without a message. Either way
        // the holding must stop, or the attempts would go on.
        if (StepOf(row).level < row.Max_Level) HandleTooPoor();
        return card.buttonCtrl->StopPointerDown();
    }
    // Made before the attempt, so that the change shown includes the new level.
    const PowerChange power;
    bool isRaised = false;
    if (!RaiseAndLog(row, isRaised)) return card.buttonCtrl->StopPointerDown();
    card.Setup(&row, StepOf(row));
    // Marked and saved before looking at the success, as a failed attempt may have used up
    // material as well.
    hasChangedData = true;
    SaveInGameData(2);
    if (!isRaised) return;
    Apply(row);
    power.Show();
    // This may have been the last row the next tab was waiting for, so its lock is looked at
    // again.
    if (StepOf(row).level >= row.Max_Level) ShowTabs();
}

void LevelUpPanel::OnClickEnhanceAllButton() {
    const PowerChange power;
    bool isPaid = false;
    // The |= calls the function for each row even after one has been paid; a short-circuiting ||
    // would stop there. Rows earlier in the list get the material first.
    for (const CLevelUpItemData* row : RowsOf(menuIdx)) isPaid |= RaiseAsOftenAsPaid(*row);
    if (!isPaid) return;
    power.Show();
    hasChangedData = true;
    SaveInGameData(0);
    Setup();
}

// As often as the price of now allows: where it rises on the way, the rest stays.
bool LevelUpPanel::RaiseAsOftenAsPaid(const CLevelUpItemData& row) {
    const double cost = StepOf(row).cost;
    // A price of 0 would give no finite number of attempts, so such a row is left out.
    if (cost <= 0 || !CanPay(row)) return false;
    bool isRaised = false;
    // With 25 owned and a price of 10 there are at most 2 attempts. CanPay is asked again before
    // each, as the price may have risen or the last level been reached.
    for (double left = std::floor(Owned(row) / cost); left >= 1 && CanPay(row); --left)
        if (!RaiseAndLog(row, isRaised)) break;
    // Once after the whole run is enough, since the levels in between are never shown.
    Apply(row);
    return true;
}

}  // namespace lamp
