/*
 * Lists the guild's members or its applicants, and carries out what its leaders decide about them.
 * Setup redraws from the lists in the guild manager, filling the cards and then binding their
 * buttons. A click hands over the index of a card, from which the handler copies the account; the
 * requests go by account, since the cards may be filled anew before the answer. Answers correct
 * the manager's lists, also when the backend reports somebody gone, and Setup shows the result.
 */
#include "lampwright/ui/guild/CUIInGameGuildPopup_GuildMemberPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/GuildMemberPopups.h"

namespace lamp {

using GuildMemberPanel = CUIInGameGuildPopup_GuildMemberPanel;

DESCRIBE(GuildPersonCard, Component, SG, nameText, levelText, combatPowerText, lastAccessText)
DESCRIBE(UIInGameGuildMemberCard, GuildPersonCard, attendanceText, bossRaidScoreText, authorityButton,
         expelButton)
DESCRIBE(UIInGameGuildApplicantCard, GuildPersonCard, approveButton, rejectButton)
DESCRIBE(CUIInGameGuildPopup_GuildMemberPanel, CUIPanelBase, menuButtons, memberListPanel, applicantListPanel,
         uiInGameGuildMemberCards, uiInGameGuildApplicantCards, emptyPanel, nominateMasterButton,
         withdrawButton)

static std::string LastAccess(int64_t timestamp) {
    // Whole units, rounded down: 7300 seconds away gives 2 hours, 90000 gives 1 day. Up to and
    // including 10 minutes he counts as connected, and so does a timestamp ahead of the server's
    // clock; 601 seconds is the first to show minutes, as 10.
    constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    const int64_t away = ServerClock().GetCurrentTimeStamp() - timestamp;
    if (away >= day) return Localized("Name_BeforeDays", {ToText(away / day)});
    if (away >= hour) return Localized("Name_BeforeHours", {ToText(away / hour)});
    if (away > 10 * minute) return Localized("Name_BeforeMins", {ToText(away / minute)});
    return Localized("Name_Connecting");
}

// A player whose profile cannot be read has but a name.
void GuildPersonCard::Setup(const std::string& accountId, const std::string& nickname) {
    account = accountId;
    nameText->text = nickname;
    const auto profile = Guilds().ProfileOf(account);
    SG->Object().SetActive(profile != nullptr);
    levelText->text = profile ? Format("Lv.{0}", profile->Level) : "-";
    combatPowerText->text = profile ? CGameUtils::ToCurrencyString(profile->CombatPower) : "-";
    // The player's own card always reads as connected, whatever time his profile holds and even if
    // it cannot be read.
    const bool isSelf = account == backend.Session().inDate;
    lastAccessText->text = isSelf    ? Localized("Name_Connecting")
                           : profile ? LastAccess(profile->LastAccessTimestamp)
                                     : "-";
    if (profile) DressHero(*SG, *profile);
}

// What he reached last week stays in his record until he comes back.
static bool IsOfThisWeek(const CUserGuildBossRaidData& raid) {
    const DateTime begun = DateTime::FromUnixSeconds(raid.LastResetTimestamp);
    // A record without a reset time counts as this week's. Otherwise the end is the weekly reset
    // that follows his own last one: if that was on a Wednesday, his score holds until the next
    // weekly reset after that day, that second included.
    return raid.LastResetTimestamp <= 0 ||
           ServerClock().GetCurrentTimeStamp() <= ServerClock().GetNextWeeklyResetTimeStamp(begun);
}

void UIInGameGuildMemberCard::Setup(const CGuildMemberData& member) {
    GuildPersonCard::Setup(member.gamerInDate, member.nickname);
    const auto raid = Guilds().BossRaidDataOf(account);
    // A dash means there is no record of him, 0 that the record is from an earlier week.
    bossRaidScoreText->text = raid ? ToText(IsOfThisWeek(*raid) ? raid->RabbitBestScore : 0) : "-";
    attendanceText->text =
        Localized(Guilds().CheckAttendance(account) ? "Name_GuildAttendance" : "Name_GuildAttendanceNo");
    constexpr const char* positions[] = {"Name_GuildMaster", "Name_GuildViceMaster", "Name_GuildMember"};
    // Positions are numbered from 1 in the order of the table, so 1 reads the first name and 3 the
    // last; a new position needs an entry here.
    authorityButton->SetText(Localized(positions[static_cast<int>(member.position) - 1]));
    const bool isMaster = member.position == GuildPositionType::master;
    const bool canChange = Guilds().IsMaster() && !isMaster;
    authorityButton->Get<Image>()->SetPictureByName(canChange ? "ButtonPlain" : "PanelDark");
    // A leader sees it on a vice master's card too, but never on the master's or on his own.
    expelButton->Object().SetActive(Guilds().IsLeader() && !isMaster && account != backend.Session().inDate);
}

void UIInGameGuildApplicantCard::Setup(const CGuildApplicantsData& applicant) {
    // An applicant's account is in inDate, a member's in gamerInDate; both serve alike to find the
    // profile and to name him to the backend.
    GuildPersonCard::Setup(applicant.inDate, applicant.nickname);
}

void GuildMemberPanel::Created() {
    ListenToEach(menuButtons, this, &GuildMemberPanel::OnClickMenuButtons);
    ShowChoice(menuButtons, menuIdx);
    nominateMasterButton->onClick.Add(this, &GuildMemberPanel::OpenNominatePopup);
    withdrawButton->onClick.Add(this, &GuildMemberPanel::OpenWithdrawPopup);
}

void GuildMemberPanel::Setup() {
    // Somebody who is no longer a leader is sent back to the members. This stands first because
    // the lines below read menuIdx.
    if (!Guilds().IsLeader()) ShowChoice(menuButtons, menuIdx = 0);
    nominateMasterButton->Object().SetActive(Guilds().IsMaster());
    memberListPanel->Object().SetActive(menuIdx == 0);
    applicantListPanel->Object().SetActive(menuIdx == 1);
    emptyPanel->Show(menuIdx == 1 && Guilds().GuildApplicantsDataList.empty());
    menuButtons.at(1)->SetActiveRedDot(!Guilds().GuildApplicantsDataList.empty());
    if (menuIdx == 0)
        SetupMembers();
    else
        SetupApplicants();
}

// The buttons keep the order of their cards, so the index a handler is given also finds the card.
template <class Card>
static std::vector<Ref<Button>> ButtonsOf(const std::vector<Ref<Card>>& cards, Ref<Button> Card::*button) {
    std::vector<Ref<Button>> buttons;
    for (const Ref<Card>& card : cards) buttons.push_back((*card).*button);
    return buttons;
}

void GuildMemberPanel::SetupMembers() {
    auto& cards = uiInGameGuildMemberCards;
    FillCards(cards, Guilds().GuildMemberDataList,
              [](UIInGameGuildMemberCard& card, const CGuildMemberDataPtr& member) { card.Setup(*member); });
    // Gathered after FillCards, from the cards as it leaves them. The position button is a
    // UILabelButton, so its Button is fetched from it and ButtonsOf does not fit.
    std::vector<Ref<Button>> positions;
    for (const auto& card : cards) positions.push_back(card->authorityButton->Get<Button>());
    ListenToEach(positions, this, &GuildMemberPanel::OnClickAuthorityButton);
    ListenToEach(ButtonsOf(cards, &UIInGameGuildMemberCard::expelButton), this,
                 &GuildMemberPanel::OnClickExpelMemberButton);
}

void GuildMemberPanel::SetupApplicants() {
    auto& cards = uiInGameGuildApplicantCards;
    FillCards(cards, Guilds().GuildApplicantsDataList,
              [](UIInGameGuildApplicantCard& card, const CGuildApplicantsData& applicant) {
                  card.Setup(applicant);
              });
    ListenToEach(ButtonsOf(cards, &UIInGameGuildApplicantCard::approveButton), this,
                 &GuildMemberPanel::OnClickApproveButton);
    ListenToEach(ButtonsOf(cards, &UIInGameGuildApplicantCard::rejectButton), this,
                 &GuildMemberPanel::OnClickRejectButton);
}

void GuildMemberPanel::OnClickMenuButtons(int idx) {
    if (idx == menuIdx) return;
    if (idx == 1 && !Guilds().IsLeader()) return AlertText("Msg_NonGuildAuthority");
    ShowChoice(menuButtons, menuIdx = idx);
    Setup();
}

// Positions

void GuildMemberPanel::OnClickAuthorityButton(int card) {
    constexpr size_t mostViceMasters = 2;
    const std::string account = uiInGameGuildMemberCards.at(card)->account;
    if (!Guilds().myGuildData) return;
    if (!Guilds().IsMaster()) return AlertText("Msg_NonGuildAuthority");
    if (account == Guilds().myGuildData->masterInDate) return;
    const auto& vices = Guilds().myGuildData->viceMasterList;
    const bool isVice = vices.contains(account);
    // The limit holds back a nomination but not a release: with 2 vice masters a third is refused,
    // while a click on either of the 2 asks to release him.
    if (!isVice && vices.size() >= mostViceMasters) return AlertText("Msg_NotViceMasterCount");
    const auto popup =
        CUIConfirmPopup::Ask(Localized(isVice ? "Msg_ReleaseViceMembers" : "Msg_NominateViceMasters"));
    if (!popup) return;
    // Settled at the click, so that confirming does what the question said even if the list has
    // changed meanwhile.
    const auto next = isVice ? GuildPositionType::member : GuildPositionType::viceMaster;
    popup->SetConfirm("", {this, [this, account, next] { ChangePosition(account, next); }})->SetClose("", {});
}

// One answer handler serves both requests, which differ in the message and in the position stored.
// 404 means he is no longer a member, so he is dropped from the local data before Setup draws it.
void GuildMemberPanel::ChangePosition(const std::string& account, GuildPositionType position) {
    const bool becomesVice = position == GuildPositionType::viceMaster;
    const auto result =
        WhileLoading(this, [this, account, position, becomesVice](const BackendAnswer& answer) {
            if (answer.statusCode == "404") Guilds().ForgetMember(account);
            AlertRefusal(answer, {{"403", "Msg_NonGuildAuthority"}, {"404", "Msg_NotGuildMember"}});
            if (answer.success) {
                AlertText(becomesVice ? "Msg_NominateViceMaster" : "Msg_ReleaseViceMember");
                // His rank is held twice: the card shows the member's position, while the limit
                // and the choice between nominating and releasing go by viceMasterList. Both have
                // to change together.
                for (const CGuildMemberDataPtr& member : Guilds().GuildMemberDataList) {
                    if (member->gamerInDate != account) continue;
                    member->position = position;
                    if (becomesVice)
                        Guilds().myGuildData->viceMasterList[account] = member->nickname;
                    else
                        Guilds().myGuildData->viceMasterList.erase(account);
                }
            }
            Setup();
        });
    if (becomesVice)
        Guilds().NominateViceMasterV3(account, result);
    else
        Guilds().ReleaseViceMasterV3(account, result);
}

void GuildMemberPanel::OnClickExpelMemberButton(int card) {
    const std::string account = uiInGameGuildMemberCards.at(card)->account;
    for (const CGuildMemberDataPtr& member : Guilds().GuildMemberDataList)
        if (member->gamerInDate == account)
            if (const auto popup = Open<CUIInGameGuildExpelPopup>(member))
                popup->OnClosePopup = {this, &GuildMemberPanel::Setup};
}

// Applicants

void GuildMemberPanel::OnClickApproveButton(int card) {
    const std::string account = uiInGameGuildApplicantCards.at(card)->account;
    // The guild is read anew because others may have been let in since it was loaded. With a
    // maximum of 20, a count of 19 goes on to Approve and 20 stops with the message.
    Guilds().GetMyGuildInfoV3(WhileLoading(this, [this, account](const BackendAnswer& answer) {
        if (!answer.success) return;
        if (Guilds().myGuildData->memberCount >= Tunables().GuildMember_Max_Count)
            return AlertText("Msg_AlreadyMaxGuildMember");
        Approve(account);
    }));
}

void GuildMemberPanel::Approve(const std::string& account) {
    Guilds().ApproveApplicantV3(
        account, WhileLoading(this, [this, account](const BackendAnswer& answer) {
            AlertRefusal(answer, {{"412", "Msg_AnotherGuildMember"},
                                  {"429", "Msg_AlreadyMaxGuildMember"},
                                  {"403", "Msg_NonGuildAuthority"}});
            // He is dropped when he was let in, is in another guild (412) or is not found (404),
            // as his application is then settled. With 429 or 403 he stays on the list.
            if (answer.success || answer.statusCode == "412" || answer.statusCode == "404")
                Guilds().ForgetApplicant(account);
            Setup();
            if (!answer.success) return;
            AlertText("Msg_ApproveGuildMember");
            // Setup has already taken him off the applicants. The members are loaded now, and
            // their profiles after them, because a card without a profile shows dashes; Setup runs
            // again once that is done.
            Guilds().GetGuildMemberListV3(
                Guilds().myGuildData->inDate,
                {this, [this](const BackendAnswer& members) {
                     if (members.success)
                         Guilds().GetGuildMemberUserInfoDatas({this, &GuildMemberPanel::Setup});
                 }});
        }));
}

void GuildMemberPanel::OnClickRejectButton(int card) {
    const std::string account = uiInGameGuildApplicantCards.at(card)->account;
    Guilds().RejectApplicantV3(account, WhileLoading(this, [this, account](const BackendAnswer& answer) {
                                   AlertRefusal(answer, {{"403", "Msg_NonGuildAuthority"}});
                                   if (answer.success) AlertText("Msg_RejectGuildMember");
                                   // 404 means there is no such application any more, so his line
                                   // goes, but without the message of a rejection.
                                   if (answer.success || answer.statusCode == "404")
                                       Guilds().ForgetApplicant(account);
                                   Setup();
                               }));
}

void GuildMemberPanel::OpenNominatePopup() {
    Open<CUIInGameGuildNominatePopup>();
}
void GuildMemberPanel::OpenWithdrawPopup() {
    Open<CUIInGameGuildWithdrawPopup>();
}

}  // namespace lamp
