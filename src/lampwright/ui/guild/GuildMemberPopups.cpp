/*
 * Carries out the three ways in which membership changes by hand: sending a member away, handing
 * the guild over and leaving it. Each window checks what it can on the spot, sends its request
 * behind the loading panel and acts on the answer. Expelling and leaving also take the member's
 * contest score off the guild's, but at different moments: after a successful expulsion, and
 * before a withdrawal is even asked for.
 */
#include "lampwright/ui/guild/GuildMemberPopups.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup.h"

namespace lamp {

DESCRIBE(CUIInGameGuildExpelPopup, CBasicPopup, nicknameText, confirmButton)
DESCRIBE(CUIInGameGuildNominatePopup, GuildEntryPopup)
DESCRIBE(CUIInGameGuildWithdrawPopup, GuildEntryPopup)

// What a member adds to the guild's damage contest; nothing when it is not known.
static int ContestScore(const std::string& account) {
    // A missing record and damage below the first step both give 0, and ChangeGuildScore sends
    // nothing for 0.
    const auto record = Guilds().BossRaidDataOf(account);
    const CPersonalDPSData* step = record ? Charts().GetPersonalDPSData(record->GuildDPS) : nullptr;
    return step ? step->Score : 0;
}

static void ChangeGuildScore(int by) {
    if (by != 0) CBackendRankingManager::Instance()->ContributeGuildGoods_GD(by, {});
}

static Ref<CUIInGameGuildPopup> Hall() {
    return CPopupManager::Instance()->GetOpenedPopupByName<CUIInGameGuildPopup>();
}

void CUIInGameGuildExpelPopup::Created() {
    confirmButton->onClick.Add(this, &CUIInGameGuildExpelPopup::OnClickConfirmButton);
    CBasicPopup::Created();
}

void CUIInGameGuildExpelPopup::Setup(const CGuildMemberDataPtr& member) {
    guildMemberData = member;
    nicknameText->text = member->nickname;
}

void CUIInGameGuildExpelPopup::OnClickConfirmButton() {
    // Setup with a member has to come first; until then a confirmation does nothing.
    if (!guildMemberData || !Guilds().myGuildData) return;
    const std::string& target = guildMemberData->gamerInDate;
    // A leader may send away ordinary members, but a vice master only goes by the master's hand.
    const bool isVice = Guilds().myGuildData->viceMasterList.contains(target);
    if (!Guilds().IsLeader() || (isVice && !Guilds().IsMaster())) return AlertText("Msg_NonGuildAuthority");
    Guilds().ExpelMemberV3(
        target, WhileLoading(this, [this](const BackendAnswer& answer) { HandleExpelled(answer); }));
}

void CUIInGameGuildExpelPopup::HandleExpelled(const BackendAnswer& answer) {
    const std::string& target = guildMemberData->gamerInDate;
    AlertRefusal(answer, {{"403", "Msg_NonGuildAuthority"}, {"404", "Msg_NotGuildMember"}});
    // The backend no longer knows him as a member, so he must not linger among the vice masters
    // either.
    if (answer.statusCode == "404") Guilds().myGuildData->viceMasterList.erase(target);
    if (!answer.success) return;
    // The score comes off only once the backend has agreed, and is looked up before ForgetMember
    // drops him.
    ChangeGuildScore(-ContestScore(target));
    Guilds().ForgetMember(target);
    OnClickCloseButton();
    AlertText("Msg_ExpelGuildMember");
}

void CUIInGameGuildNominatePopup::OnClickConfirmButton() {
    const auto& members = Guilds().GuildMemberDataList;
    // The typed name must match a nickname exactly; a name that no member bears is refused without
    // asking the backend.
    const auto found = std::ranges::find(members, inputField->GetText(),
                                         [](const CGuildMemberDataPtr& member) { return member->nickname; });
    if (found == members.end()) return AlertText("Msg_FailedGuildNominate");
    Guilds().NominateMasterV3(
        (*found)->gamerInDate, WhileLoading(this, [this](const BackendAnswer& answer) {
            AlertRefusal(answer, {{"403", "Msg_FailedGuildNominate"}, {"404", "Msg_FailedGuildNominate"}});
            if (!answer.success) return;
            // The hall may have been closed meanwhile. If it is open, it is drawn anew with the
            // changed positions.
            if (const auto hall = Hall()) hall->Setup();
            OnClickCloseButton();
            AlertText("Msg_SuccessGuildNominate");
        }));
}

void CUIInGameGuildWithdrawPopup::Setup() {
    descriptionText->text = Localized("Msg_GuildWithdraw", {Localized("Name_Withdraw")});
}

// The score goes with him: as soon as he has left he can change it no more.
void CUIInGameGuildWithdrawPopup::OnClickConfirmButton() {
    // The word is the same localized text that the description shows, so it follows the player's
    // language.
    if (inputField->GetText() != Localized("Name_Withdraw")) return AlertText("Msg_FailedGuildWithdraw");
    // Kept and handed on to the answer, so that exactly what was taken can be given back, even if
    // the record changes meanwhile.
    const int score = ContestScore(backend.Session().inDate);
    ChangeGuildScore(-score);
    Guilds().WithdrawGuildV3(
        WhileLoading(this, [this, score](const BackendAnswer& answer) { HandleWithdrawn(answer, score); }));
}

void CUIInGameGuildWithdrawPopup::HandleWithdrawn(const BackendAnswer& answer, int score) {
    AlertRefusal(answer, {{"412", "Msg_HandOverFirst"}, {"408", "Msg_TryAgain"}, {"503", "Msg_TryAgain"}});
    // He is still a member, so the score returns: 30 taken off before the request is added again
    // as 30.
    if (!answer.success) return ChangeGuildScore(score);
    CBackendChatManager::Instance()->LeaveChannel(ChatKind::Guild);
    AlertText("Msg_SuccessGuildWithdraw");
}

}  // namespace lamp
