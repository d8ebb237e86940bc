/*
 * Shows the hero with his level, name, combat power and main stats, and opens a popup with the
 * longer list of stats. The panel starts listening in Created for changes of status, level and
 * nickname, so it keeps up while it is open, and Setup draws everything once. Stats are read from
 * the status that InGameBuffManager holds at that moment; no copy is kept here. The stat popup
 * does not listen: its figures are those of its last Setup.
 */
#include "lampwright/ui/growth/CharacterOverview.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/title/CUINicknamePopup.h"

namespace lamp {

DESCRIBE(CUIInGameCharacterPopup_CharacterPanel, CUIPanelBase, SG, AuraSG, levelText, nicknameText, atkCPText,
         defCPText, totalCPText, nicknameChangeButton, showDetailStatButton, uiInGameStatCards)
DESCRIBE(CUIInGameCharacterStatPopup, CBasicPopup, defaultInfoCards, detailInfoCardList)

static const Status& HeroStats() {
    // A reference to the live status, not a copy. It is not checked for null, so the manager and
    // its status must exist before anything here is drawn.
    return *InGameBuffManager::Instance()->CharacterStatus.Status;
}

void CUIInGameCharacterPopup_CharacterPanel::Created() {
    using Panel = CUIInGameCharacterPopup_CharacterPanel;
    nicknameChangeButton->onClick.Add(this, &Panel::OnClickNicknameChangeButton);
    showDetailStatButton->onClick.Add(this, &Panel::OnClickShowDetailStatButton);
    Follow(*InGameBuffManager::Instance(), &InGameBuffManager::OnChangeStatus, &Panel::HandleChangeStatus);
    Follow(std::as_const(UserProfileData()), &CUserProfileData::OnAddLevel, &Panel::HandleAddLevel);
    Records().UserInfo.OnChangeNickname.Add(this, &Panel::SetupNicknamePanel);
}

void CUIInGameCharacterPopup_CharacterPanel::Setup() {
    DressHero(*SG, *UserProfileData());
    ShowWeaponAura(*AuraSG, *UserProfileData());
    SetupLevelPanel();
    SetupNicknamePanel();
    // Called directly, since the signal only comes with the next change and the figures would wait
    // for it.
    HandleChangeStatus();
}

void CUIInGameCharacterPopup_CharacterPanel::SetupLevelPanel() {
    const int level = UserProfileData()->Level;
    const auto& levels = CharLevelDataList();
    // Takes the last row for the highest level, so the chart has to be in rising order. If it ends
    // at 100, level 99 reads "Lv.99" and 100 reads "Lv.Max". An empty chart has no top, and the
    // number is shown.
    const bool isTop = !levels.empty() && level >= levels.back()->Level_Id;
    levelText->text = isTop ? "Lv.Max" : Format("Lv.{0}", level);
}

void CUIInGameCharacterPopup_CharacterPanel::SetupNicknamePanel() {
    nicknameText->text = Records().UserInfo.nickname;
}

void CUIInGameCharacterPopup_CharacterPanel::HandleChangeStatus() {
    const Status& stats = HeroStats();
    const double attack = Charts().GetAtkCombatPower(&stats), defence = Charts().GetDefCombatPower(&stats);
    atkCPText->text = CGameUtils::ToCurrencyString(attack);
    defCPText->text = CGameUtils::ToCurrencyString(defence);
    totalCPText->text = CGameUtils::ToCurrencyString(attack + defence);
    const std::pair<const char*, double> lines[] = {{"Stat_Name_1", stats.TotalDamage()},
                                                    {"Stat_Name_101", stats.TotalHp()},
                                                    {"Stat_Name_107", stats.TotalDefence()}};
    // Stops at the shorter of the two lists: with two cards the defence is left out, and a fourth
    // card would not be touched.
    for (size_t i = 0; i < std::min(uiInGameStatCards.size(), std::size(lines)); ++i)
        uiInGameStatCards[i]->Setup(Localized(lines[i].first), lines[i].second, StatusValueType::Value);
}

void CUIInGameCharacterPopup_CharacterPanel::OnClickNicknameChangeButton() {
    Open<CUINicknamePopup>(false, Action<>());
}

void CUIInGameCharacterPopup_CharacterPanel::OnClickShowDetailStatButton() {
    Open<CUIInGameCharacterStatPopup>();
}

void CUIInGameCharacterStatPopup::Setup() {
    const CUserProfileData& profile = *UserProfileData();
    // The popup needs at least two of these cards, as at() throws when one is missing.
    defaultInfoCards.at(0)->Setup(Localized("Name_Level"), profile.Level, StatusValueType::Value);
    // The best so far is noted now and then only: the hero may have passed it.
    defaultInfoCards.at(1)->Setup(Localized("Name_CombatPower"),
                                  std::max(profile.CombatPower, Charts().GetCombatPower(&HeroStats())),
                                  StatusValueType::Value);
    std::vector<const CStatData*> listed;
    // Sort both selects and orders: a stat with 0 or less stays off the list.
    for (const auto& [kind, stat] : DicStatData())
        if (stat->Sort > 0) listed.push_back(stat);
    // Stats that share a Sort number keep the order in which they were found: 2, 1, 2 becomes 1,
    // then the first 2, then the second.
    std::ranges::stable_sort(listed, {}, &CStatData::Sort);
    FillCards(detailInfoCardList, listed, [](UIInGameStatCard& card, const CStatData* stat) {
        card.Setup(stat, HeroStats().GetStatusValue(stat->Status_Type), true);
    });
}

}  // namespace lamp
