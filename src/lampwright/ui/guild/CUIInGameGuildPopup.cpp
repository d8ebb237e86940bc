/*
 * Runs the guild hall: its tabs, the loading of guild data, and the daily and weekly renewals.
 * Setup shows the tabs at once while the data held by Guilds() counts as current; otherwise it
 * starts a chain of requests for the guild, members, goods, applicants and raid records, which
 * ends in FinishLoading. The steps share the lists in Guilds(), and later ones read what earlier
 * ones have filled, so their order matters. Losing the guild closes all popups.
 */
#include "lampwright/ui/guild/CUIInGameGuildPopup.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

DESCRIBE(CUIInGameGuildPopup, CTabbedPopup, lockPanel, lockTopPanel, lockBottomPanel)

void CUIInGameGuildPopup::Created() {
    lockPanel->Object().SetActive(false);
    Follow(Guilds(), &CBackendGuildManager::OnChangedCanReceiveReward,
           &CUIInGameGuildPopup::SetupMenuButtons);
    Follow(Guilds(), &CBackendGuildManager::OnChangedGuildData, &CUIInGameGuildPopup::CloseIfGuildIsLost);
    CTabbedPopup::Created();
}

// The timer that says so begins anew with each look into the hall, and stands still while the machine sleeps.
static void ForgetWhatIsOld() {
    constexpr int64_t lasts = 600;
    // Data loaded at second 1000 still counts as fresh at 1600; from 1601 on both flags are set
    // and Setup loads again.
    if (ServerClock().GetCurrentTimeStamp() - Guilds().loadedTimestamp > lasts)
        Guilds().hasChangedGuildData = Guilds().refreshesUserStatData = true;
}

void CUIInGameGuildPopup::Setup() {
    if (!Guilds().myGuildData) return OnClickCloseButton();
    ForgetWhatIsOld();
    // Set before either way out of Setup, because Frame calls Setup once this moment has come;
    // left in the past, it would do so on every frame.
    rechargeTimestamp = ServerClock().GetNextDailyResetTimeStamp(ServerClock().GetCurrentDateTime());
    if (!Guilds().hasChangedGuildData) {
        Guilds().CheckMembership();
        return ShowContent();
    }
    // The doors close only while there is no sequence. OpenDoors leaves one behind, so later loads
    // in the same guild go without them, until CloseIfGuildIsLost drops it.
    if (!sequence) {
        lockPanel->Object().SetActive(true);
        lockTopPanel->anchoredPosition = lockBottomPanel->anchoredPosition = {};
    }
    LoadMyGuildData();
}

void CUIInGameGuildPopup::ShowContent() {
    CTabbedPopup::Setup();
    CheckAndRechargeTickets();
    CheckAndResetBossRaidData();
}

bool CUIInGameGuildPopup::HasRedDot(int tab) const {
    return tab == GuildDPS && Guilds().canReceiveDPSReward;
}

std::vector<int> CUIInGameGuildPopup::GoodsOfTab() const {
    if (menuIdx == GuildBossRaid) return {DataId::GuildRaidTicket};
    return menuIdx == GuildShop ? std::vector<int>{DataId::BlackMarket} : std::vector<int>{};
}

void CUIInGameGuildPopup::ClosePopup() {
    CTabbedPopup::ClosePopup();
    // The assignment inside the call also puts the next opening back on the GuildInfo tab.
    ShowChoice(menuButtons, menuIdx = GuildInfo);
}

void CUIInGameGuildPopup::Frame() {
    if (CurOpenedPanel && ServerClock().GetCurrentTimeStamp() >= rechargeTimestamp) Setup();
}

// With whatever is asked in it. The next guild is behind closed doors again.
void CUIInGameGuildPopup::CloseIfGuildIsLost() {
    if (Guilds().myGuildData) return;
    // Kill stops doors that are still moving; the empty sequence then makes Setup close them for
    // the next guild.
    sequence.Kill();
    sequence = {};
    CPopupManager::Instance()->CloseAllPopup();
}

// Loading: each step begins the next.

void CUIInGameGuildPopup::LoadMyGuildData() {
    // The loading panel stays up over the whole chain. A step that gives up must close it itself,
    // as FinishLoading is then not reached.
    UIInGameManager::Instance()->ShowLoadingPanel();
    Guilds().GetMyGuildInfoV3({this, &CUIInGameGuildPopup::HandleMyGuildData});
}

void CUIInGameGuildPopup::HandleMyGuildData(const BackendAnswer& answer) {
    if (answer.success)
        return Guilds().GetGuildMemberListV3(Guilds().myGuildData->inDate,
                                             {this, &CUIInGameGuildPopup::HandleMemberDatas});
    UIInGameManager::Instance()->CloseLoadingPanel();
}

// Who has just joined begins the raid anew, once: that is noted in whole seconds, and most come in within the
// second in which they have joined.
static void BeginRaidInNewGuild() {
    const CGuildMemberDataPtr& self = Guilds().myGuildMemberData;
    const auto joined = self ? ParseDate(self->inDate) : std::nullopt;
    CUserGuildBossRaidData& raid = *UserGuildBossRaidData();
    // A reset noted at or after the joining has already covered it. Joined at 500 with the last
    // reset at 400, the raid begins anew and at least 500 is noted, so the next load returns here.
    if (!joined || joined->UnixSeconds() <= raid.LastResetTimestamp) return;
    raid.ResetBossRaidAllData();
    // Where a clock was ahead and is set right, he has joined later than now.
    raid.LastResetTimestamp = std::max(ServerClock().GetCurrentTimeStamp(), joined->UnixSeconds());
    Records().AddSaveUserData(raid, raid.GetParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void CUIInGameGuildPopup::HandleMemberDatas(const BackendAnswer& answer) {
    if (answer.success) {
        BeginRaidInNewGuild();
        Guilds().GetGuildMemberUserInfoDatas({this, &CUIInGameGuildPopup::CheckMemberInfos});
    }
    // A failed request or an empty list moves on from here, without waiting for the members' user
    // infos.
    if (!answer.success || Guilds().GuildMemberDataList.empty()) LoadGuildGoodsDatas();
}

void CUIInGameGuildPopup::CheckMemberInfos() {
    // Goes on only when the infos have caught up with the members: with 30 members, 29 infos still
    // wait.
    if (Guilds().GuildMemberUserInfoDataList.size() >= Guilds().GuildMemberDataList.size())
        LoadGuildGoodsDatas();
}

void CUIInGameGuildPopup::LoadGuildGoodsDatas() {
    Guilds().GetMyGuildGoodsV3({this, [this](const BackendAnswer& answer) {
                                    // The goods are required: without them the chain ends, and
                                    // hasChangedGuildData is not cleared, so the next Setup can
                                    // load again.
                                    if (answer.success)
                                        LoadGuildApplicantsDatas();
                                    else
                                        UIInGameManager::Instance()->CloseLoadingPanel();
                                }});
}

void CUIInGameGuildPopup::LoadGuildApplicantsDatas() {
    constexpr int mostApplicants = 100;
    // Only the leader asks for applicants; for others the chain goes on with the list as it
    // stands.
    if (!Guilds().IsLeader()) return LoadGuildApplicantsUserInfoDatas();
    // The answer is not looked at, so a failure here doesn't hold up the hall.
    Guilds().GetApplicantsV3(mostApplicants, 0,
                             {this, [this](const BackendAnswer&) { LoadGuildApplicantsUserInfoDatas(); }});
}

void CUIInGameGuildPopup::LoadGuildApplicantsUserInfoDatas() {
    Guilds().GetGuildApplicantsUserInfoDatas({this, [this] {
                                                  if (Guilds().GuildApplicantsUserInfoDataList.size() ==
                                                      Guilds().GuildApplicantsDataList.size())
                                                      LoadUserGuildBossRaidDatas();
                                              }});
    // With no applicants there is no info to wait for, so the next step starts directly.
    if (Guilds().GuildApplicantsDataList.empty()) LoadUserGuildBossRaidDatas();
}

void CUIInGameGuildPopup::LoadUserGuildBossRaidDatas() {
    // Must be set before the request, since each answer can only turn it to false: one failed read
    // marks the whole load as incomplete.
    isEveryRecordRead = true;
    Guilds().GetUserGuildBossRaidDatas({this, [this](const BackendAnswer& answer) {
                                            isEveryRecordRead &= answer.success;
                                            // The score is summed only when there are as many
                                            // records as members.
                                            if (Guilds().GuildBossRaidDataList.size() ==
                                                Guilds().GuildMemberDataList.size())
                                                CheckGuildScore();
                                        }});
    if (Guilds().GuildMemberDataList.empty()) FinishLoading();
}

// The guild's score is what its members have reached. One who can't be read would lower it for all.
void CUIInGameGuildPopup::CheckGuildScore() {
    int score = 0;
    // An empty record, or a GuildDPS without a row in the chart, adds nothing.
    for (const auto& raid : Guilds().GuildBossRaidDataList)
        if (const CPersonalDPSData* step = raid ? Charts().GetPersonalDPSData(raid->GuildDPS) : nullptr)
            score += step->Score;
    // An unchanged score is not sent again, and after an incomplete read the old one stays.
    if (isEveryRecordRead && score != Guilds().myGuildData->dpsScore) {
        Guilds().myGuildData->dpsScore = score;
        // The loading doesn't wait for this answer; the buffs are set up when it comes, whatever
        // it says.
        CBackendRankingManager::Instance()->ContributeGuildGoods_GD(
            0, {this, [](bool) { InGameBuffManager::Instance()->SetupAllGuildDPSBuff(false); }});
    }
    FinishLoading();
}

void CUIInGameGuildPopup::FinishLoading() {
    // Cleared only at the end of the chain, so a load that stopped halfway doesn't count as
    // current.
    Guilds().hasChangedGuildData = false;
    Guilds().loadedTimestamp = ServerClock().GetCurrentTimeStamp();
    UIInGameManager::Instance()->CloseLoadingPanel();
    ShowContent();
    if (lockPanel->Object().IsActive()) OpenDoors();
}

void CUIInGameGuildPopup::OpenDoors() {
    // A sequence that is already built is played again from its start rather than being given the
    // same steps twice.
    if (sequence) return sequence.Restart();
    const auto slide = [this](float part, float seconds) {
        // At a height of 400 the top door gets 40 over 0.1 seconds, then 400 over 0.3; the bottom
        // door gets the same with a minus sign.
        const float way = part * lockTopPanel->Height();
        sequence.Append(Tween(lockTopPanel, Property::PlaceY, way, seconds))
            .Join(Tween(lockBottomPanel, Property::PlaceY, -way, seconds));
    };
    slide(0.1f, 0.1f);
    slide(1, 0.3f);
    // The panel is hidden only when both slides are over, so it stays active while the doors move.
    sequence.SetDelay(0.3f).OnComplete({this, [this] { lockPanel->Object().SetActive(false); }});
    sequence.Play();
}

// New days

void CUIInGameGuildPopup::CheckAndRechargeTickets() {
    const DateTime now = ServerClock().GetCurrentDateTime();
    CUserGuildData& record = *UserGuildData();
    // Calendar days are compared, not hours passed: after a recharge at 23:59, one at 00:01 is due
    // again.
    if (DateTime::FromUnixSeconds(record.LastResetTimestamp).StartOfDay() == now.StartOfDay()) return;
    CBackendLogManager& log = *CBackendLogManager::Instance();
    log.CreateAndReset_GuildBossDailyResetLog();
    log.AddLog_GuildBossDailyReset_BeforeGoods();
    // The goods are logged before this call because it changes them. If it fails, the timestamp
    // stays old and the next look into the hall tries again.
    if (!record.RechargeTicketItems()) return;
    record.LastResetTimestamp = now.UnixSeconds();
    Records().AddSaveUserData(record, record.GetLastResetTimestampParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    log.AddLog_GuildBossDailyReset_AfterGoods();
    log.InsertLog_GuildBossDailyReset();
}

void CUIInGameGuildPopup::CheckAndResetBossRaidData() {
    CUserGuildBossRaidData& raid = *UserGuildBossRaidData();
    const int64_t now = ServerClock().GetCurrentTimeStamp();
    const DateTime last = DateTime::FromUnixSeconds(raid.LastResetTimestamp);
    // The moment of the weekly reset itself still belongs to the old week: with a reset at 1000,
    // nothing happens at 1000, but it does at 1001. The time is noted and saved only if the best
    // score was really reset.
    if (now <= ServerClock().GetNextWeeklyResetTimeStamp(last) || !raid.ResetBossRaidBestScore()) return;
    raid.LastResetTimestamp = now;
    Records().AddSaveUserData(raid, raid.GetParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

}  // namespace lamp
