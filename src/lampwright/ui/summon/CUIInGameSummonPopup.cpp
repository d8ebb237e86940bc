/*
 * Runs the summon screen, where several kinds of summon share one panel and the tabs from runeTab
 * on use another. The popup turns the chosen tab into a kind and sets it on the shared panel
 * before the base class sets up the tab. The panel then shows the level, gauge and next reward of
 * that kind, and splits a batch of draws that crosses into the next level.
 */
#include "lampwright/ui/summon/CUIInGameSummonPopup.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/summon/SummonLevels.h"

namespace lamp {

DESCRIBE(CUIInGameSummonPopup_SummonPanel, SummoningPanel, levelRewardCards, levelText, gaugeText, gaugeImage)
DESCRIBE(CUIInGameSummonPopup, CTabbedPopup, summonPanel)

void CUIInGameSummonPopup::Created() {
    Follow(std::as_const(UserSummonData()), &CUserSummonData::OnChangeReceiveReward,
           &CUIInGameSummonPopup::HandleChangeReceiveReward);
    CTabbedPopup::Created();
}

// Kinds share a panel, yet each is a tab of its own: what was summoned on the last one is saved first.
void CUIInGameSummonPopup::Setup() {
    // Tabs count from 0 and kinds from 1, so tab 0 is the kind with value 1.
    const auto kind = static_cast<SummonType>(menuIdx + 1);
    if (menuIdx < runeTab && kind != summonPanel->summonType) {
        // The old panel must close while summonType still names the old kind; with the next line
        // first, it would close under the new one.
        if (const auto last = std::exchange(CurOpenedPanel, {})) last->ClosePanel();
        summonPanel->summonType = kind;
    }
    CTabbedPopup::Setup();
}

Ref<CUIPanelBase> CUIInGameSummonPopup::GetPanel() const {
    // The division is whole: tabs below runeTab give 0, and runeTab itself gives 1. The shared
    // panel therefore has to come first in panels.
    return panels[menuIdx / runeTab];
}

std::vector<int> CUIInGameSummonPopup::GoodsOfTab() const {
    return {menuIdx < runeTab ? DataId::Jewel : DataId::RuneFrag};
}

bool CUIInGameSummonPopup::HasRedDot(int tab) const {
    return tab < runeTab && UserSummonData()->CanReceiveReward(static_cast<SummonType>(tab + 1));
}

void CUIInGameSummonPopup_SummonPanel::Created() {
    ListenToEach(levelRewardCards, this, &CUIInGameSummonPopup_SummonPanel::OnClickLevelRewardButton);
    SummoningPanel::Created();
}

void CUIInGameSummonPopup_SummonPanel::Setup() {
    SummoningPanel::Setup();
    if (!summonData) return;
    const double exp = userSummonDetailData->Exp;
    levelText->text = Localized("Name_SummonLevel", {ToText(userSummonDetailData->Level)});
    gaugeText->text = Format("({0} / {1})", exp, summonData->Exp);
    // With 30 of 120 points the gauge is filled to 0.25. The division is done in double and
    // narrowed afterwards.
    gaugeImage->fill = static_cast<float>(exp / summonData->Exp);
    // The reward on show may belong to another level than the current one, so its row is kept for
    // the click handler to take the same reward.
    receivedRewardSummonData = SummonLevelReward::NextRow(*summonData);
    SummonLevelReward(*receivedRewardSummonData).ShowIn(levelRewardCards);
}

void CUIInGameSummonPopup_SummonPanel::OnClickLevelRewardButton(int) {
    if (receivedRewardSummonData && SummonLevelReward(*receivedRewardSummonData).Take()) Setup();
}

// A draw counts as one point towards the level. With 95 of 100 points and a count of 10, five come
// from this level's row and five from the next. At the highest level the whole batch uses the
// current row.
SummonDraws::Draws CUIInGameSummonPopup_SummonPanel::Draw(int count) {
    const int left = ToInt(summonData->Exp - userSummonDetailData->Exp);
    if (left >= count || summonData->Summon_Level >= HighestSummonLevel(summonType))
        return DrawFrom(*summonData, count);
    const CSummonData* next = SummonLevelRow(summonType, summonData->Summon_Level + 1);
    if (!next) return {};
    SummonDraws::Draws draws;
    if (left > 0) draws = DrawFrom(*summonData, left);
    // If either part comes back empty the result is empty too, so the caller doesn't get half a
    // batch.
    if (left > 0 && draws.empty()) return {};
    // When no points are left to fill, left is zero or less and the whole count comes from the
    // next level.
    const SummonDraws::Draws others = DrawFrom(*next, count - std::max(left, 0));
    if (others.empty()) return {};
    draws.insert(draws.end(), others.begin(), others.end());
    return draws;
}

}  // namespace lamp
