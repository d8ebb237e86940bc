/*
 * Fills the player's name, level, combat power and rank, and redraws each when its source reports
 * a change. The first Setup fetches the sources through FindSources and subscribes; after that
 * Disabled drops the subscriptions made in Follow, and Enabled takes them up again and redraws
 * everything.
 */
#include "lampwright/ui/main/UIInGameProfilePanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

DESCRIBE(UIInGameProfilePanel, Component, NameText, LevelText, CombatPowerText, RankText, uiStatusPanel)

static CUserInfo& Account() {
    return Records().UserInfo;
}

void UIInGameProfilePanel::Setup() {
    // Must come first: SetupRank uses the ranking manager without a check.
    FindSources();
    ShowLevel();
    HandleChangeNickname();
    SetupCombatPower();
    SetupRank();
    uiStatusPanel->Setup();
}

void UIInGameProfilePanel::FindSources() {
    if (HasSources()) return;
    users = &Records();
    UserProfileData = lamp::UserProfileData();
    buffManager = InGameBuffManager::Instance();
    backendRankingManager = CBackendRankingManager::Instance();
    // Kept apart from Follow, so Enabled and Disabled leave this subscription alone.
    backendRankingManager->OnGetMyRankItem.Add(this, &UIInGameProfilePanel::HandleGetMyRankItem);
    if (HasSources()) Follow();
}

void UIInGameProfilePanel::Follow() {
    UserProfileData->OnAddLevel.Add(this, &UIInGameProfilePanel::HandleAddCharLevel);
    Account().OnChangeNickname.Add(this, &UIInGameProfilePanel::HandleChangeNickname);
    buffManager->OnChangeStatus.Add(this, &UIInGameProfilePanel::HandleChangeStatus);
    Texts().OnChangeLanguage.Add(this, &UIInGameProfilePanel::SetupRank);
}

void UIInGameProfilePanel::Enabled() {
    // Until the first Setup has found the sources, enabling and disabling have nothing to do.
    if (!HasSources()) return;
    Follow();
    Setup();
}

void UIInGameProfilePanel::Disabled() {
    if (!HasSources()) return;
    UserProfileData->OnAddLevel.Remove(this, &UIInGameProfilePanel::HandleAddCharLevel);
    // HasSources does not cover users, so it has its own check.
    if (users) users->UserInfo.OnChangeNickname.Remove(this, &UIInGameProfilePanel::HandleChangeNickname);
    buffManager->OnChangeStatus.Remove(this, &UIInGameProfilePanel::HandleChangeStatus);
    Texts().OnChangeLanguage.Remove(this, &UIInGameProfilePanel::SetupRank);
}

void UIInGameProfilePanel::ShowLevel() {
    // Level 1 stands in while there is no profile.
    LevelText->text = Format("Lv.{0}", UserProfileData ? UserProfileData->Level : 1);
}

void UIInGameProfilePanel::SetupCombatPower() {
    const double power =
        Charts().GetCombatPower(buffManager ? buffManager->CharacterStatus.Status.get() : nullptr);
    CombatPowerText->text = CGameUtils::ToCurrencyString(power);
}

void UIInGameProfilePanel::SetupRank() {
    // Without an entry on the board the rank is passed on as 0. This also runs when the language
    // changes, so that the text is made again.
    const auto& place = backendRankingManager->Board(RankType::CombatPower).myRankItem;
    RankText->text = CDataManager::ConvertRankToString(place ? TryParse<int>(place->rank) : 0, true);
}

void UIInGameProfilePanel::HandleAddCharLevel(int addLevel) {
    // Reports of less than one level leave the text as it is.
    if (addLevel >= 1) ShowLevel();
}

void UIInGameProfilePanel::HandleChangeNickname() {
    NameText->text = Account().nickname;
}

void UIInGameProfilePanel::HandleGetMyRankItem(RankType rankType) {
    if (rankType == RankType::CombatPower) SetupRank();
}

}  // namespace lamp
