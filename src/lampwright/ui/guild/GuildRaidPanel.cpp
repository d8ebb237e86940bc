/*
 * Runs the guild raid's tab: records, the loan of the player's likeness to his guild, and the way
 * into the battle. Setup puts the panels back, draws the current step and, unless it is Sunday
 * evening, loads the members' stats. Entering first checks the day and the cost, then plays a
 * scene in which the panels slide off and the figures dash away before the step is started. The
 * likeness is the player's stat record, filled from the hero's present status and sent to the
 * backend.
 */
#include "lampwright/ui/guild/GuildRaidPanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/dungeon/StepEntry.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "services/Operations.h"

namespace lamp {

using GuildBossRaidPanel = CUIInGameGuildPopup_GuildBossRaidPanel;

DESCRIBE(CUIInGameGuildPopup_GuildBossRaidPanel, LadderTab, myStageRecordText, myTimeRecordText,
         myScoreRecordText, bestScoreNicknameText, bestScoreRecordText, statApplyButton, infoPanel, leftPanel,
         rightPanel, centerPanel, figurePanel, lockPanel)

constexpr const char* applyTimer = "OnClickStatApplyButton";
constexpr float betweenApplying = 60;

void GuildBossRaidPanel::Created() {
    LadderTab::Created();
    statApplyButton->onClick.Add(this, &GuildBossRaidPanel::OnClickStatApplyButton);
}

void GuildBossRaidPanel::Setup() {
    // Comes first, since an earlier entry may have left the panels outside the screen and the lock
    // in place.
    PutBack();
    infoPanel->SetActive(IsSundayEvening());
    LadderTab::Setup(Charts().GetWorldData(worldId));
    if (!IsSundayEvening()) LoadMembers();
}

// Closing the loadouts leads back here.
void GuildBossRaidPanel::Refresh() {
    Setup();
}

// Their likenesses fight beside the hero.
void GuildBossRaidPanel::LoadMembers() {
    const Ref<CBackendGuildManager> guild = CBackendGuildManager::Instance();
    // The flag allows one complete load; it stays set until the stats of all members are there.
    if (!guild->refreshesUserStatData || guild->GuildMemberDataList.empty()) return;
    UIInGameManager::Instance()->ShowLoadingPanel();
    guild->GetGuildMemberStatDatas({this, [guild] {
                                        // The number of stats is compared with that of the members
                                        // each time this is called; until it is reached, the flag
                                        // stays set and the loading panel open.
                                        if (guild->GuildMemberStatDataList.size() <
                                            guild->GuildMemberDataList.size())
                                            return;
                                        guild->refreshesUserStatData = false;
                                        UIInGameManager::Instance()->CloseLoadingPanel();
                                    }});
}

// The cast is to a reference, so a step of another kind throws instead of giving null.
static const CGuildRaidDataBase& Raid(const CDungeonDataBase& step) {
    return dynamic_cast<const CGuildRaidDataBase&>(step);
}

void GuildBossRaidPanel::ShowStep() {
    LadderTab::ShowStep();
    ShowRecords();
}

// A member gives only what lifts the guild's score to his own best: whoever gave last holds it.
std::string BestRaiderOf(const CGuildGoodsData& score) {
    // Givers updated at 10, 30 and 20 leave the one of 30 as holder. A holder without a nickname
    // gives way to the next giver whatever the times; an empty list gives an empty name.
    const CGuildGoodsDetailData* holder = nullptr;
    for (const CGuildGoodsDetailData& giver : score.userList)
        if (!holder || holder->nickname.empty() || giver.updatedAt > holder->updatedAt) holder = &giver;
    return holder ? holder->nickname : "";
}

void GuildBossRaidPanel::ShowRecords() {
    const CUserGuildBossRaidData& own = *UserGuildBossRaidData();
    const CGuildRaidDataBase& raid = Raid(*step);
    myStageRecordText->text = Localized("Name_RecordStage", {ToText(own.GetClearLevel(&raid))});
    myTimeRecordText->text =
        Localized("Name_RecordTime", {CGameUtils::ConvertDetailTimeToString(own.GetClearTime(&raid))});
    myScoreRecordText->text = Localized("Name_RecordScore", {ToText(own.GetBestScore(&raid))});

    const GoodsByKind& goods = CBackendGuildManager::Instance()->dicMyGuildGoodsData;
    const auto best = goods.find(GuildGoods::RaidScore);
    const bool isKnown = best != goods.end();
    // A dash means that no raid score of the guild is known. An empty name is something else: the
    // player's own nickname takes its place below.
    const std::string holder = isKnown ? BestRaiderOf(best->second) : "-";
    bestScoreNicknameText->text = holder.empty() ? Records().UserInfo.nickname : holder;
    bestScoreRecordText->text =
        Localized("Name_RecordScore", {isKnown ? ToText(best->second.totalGoodsAmount) : "-"});
}

// --- The player's own likeness ---

static void SendLikeness(Action<bool> complete) {
    CUserStatData& likeness = *UserStatData();
    // The record has to be filled before GetParam reads it, or the old stats would be sent.
    likeness.SetupStatusData(InGameCharacterManager::Instance()->Player->CharacterStatus.get());
    backend.Send(
        UpdateRow(likeness.tableName, likeness.inDate, backend.Session().inDate, likeness.GetParam()),
        [complete](const BackendAnswer& answer) { complete(answer.success); });
}

void SendLikenessIfStronger() {
    // Compares the hero's present combat power with that of the stats last stored. Equal power
    // sends nothing, so only a real gain costs a request.
    Status lent;
    UserStatData()->DrawStatus(lent);
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    if (Charts().GetCombatPower(hero->CharacterStatus.get()) > Charts().GetCombatPower(&lent))
        SendLikeness({});
}

void GuildBossRaidPanel::OnClickStatApplyButton() {
    CTimeManager& timers = ServerClock();
    // While the timer runs, the player only reads how many seconds are left. The clock keeps it by
    // name, not this panel, so opening the hall again does not shorten the wait.
    if (const auto wait = timers.GetTimeData(applyTimer))
        return UIInGameManager::Instance()->ShowAlertMsg(
            Localized("Msg_TryLater", {Number(wait->lastTime, "0.0")}));
    // Started before the answer is known, so a failed attempt also has to wait out the 60 seconds.
    timers.addTimeEventListener(TIMER_TYPE::REMOVE, betweenApplying, {}, applyTimer);
    SendLikeness({this, [](bool isSent) {
                      if (isSent) AlertText("Msg_Apply");
                  }});
}

// --- Doors ---

void GuildBossRaidPanel::OnClickEntranceButton() {
    if (IsSundayEvening()) return AlertText("Msg_DungeonBlock");
    // Checked before the scene begins, so that nobody watches his guild dash off only to be turned
    // away for want of the price.
    if (!MayEnterContent() || !CanPay()) return;
    const auto& stats = UserStatData()->StatusData;
    const auto attack = stats.find(StatusType::Attack);
    // One that was never taken shows a beginner.
    if (attack == stats.end() || attack->second <= DefaultStats().Status().Attack) SendLikeness({});
    StageGauge()->SetActiveBossChallenge(false);  // the next one would bar the way
    Start(EnterWithGuild());
}

void GuildBossRaidPanel::PutBack() {
    // Stopped before the places are set, or a slide still running would go on moving the panels.
    sequence.Pause();
    leftPanel->anchoredPosition.x = rightPanel->anchoredPosition.x = centerPanel->anchoredPosition.y = 0;
    figurePanel->Object().SetActive(false);
    lockPanel->SetActive(false);
}

void GuildBossRaidPanel::SlideAway() {
    // Built once and then replayed, so the distances stay those measured at the first entry.
    if (sequence) return sequence.Restart();
    constexpr float toEdge = 240, seconds = 0.25f;  // past a notch, too
    const auto slide = [&](const Ref<Rect>& part, Property axis, float way) {
        return Tween(part, axis, way, seconds).SetEase(Ease::InOutBack);
    };
    // Each panel goes its own size and 240 more: a left panel 500 wide ends at -740. The delay of
    // 0.15 and the slide of 0.25 seconds add up to the 0.4 that EnterWithGuild waits.
    sequence.Append(slide(leftPanel, Property::PlaceX, -leftPanel->Width() - toEdge))
        .Join(slide(rightPanel, Property::PlaceX, rightPanel->Width() + toEdge))
        .Join(slide(centerPanel, Property::PlaceY, -centerPanel->Height() - toEdge))
        .SetDelay(0.15f);
    sequence.Play();
}

// Whoever leaves the hall meanwhile stays.
Routine GuildBossRaidPanel::EnterWithGuild() {
    const Seconds sliding(0.4f), calm(0.5f);
    // Up before the first wait, so that it covers the whole scene; PutBack takes it away again.
    lockPanel->SetActive(true);
    figurePanel->Object().SetActive(true);
    figurePanel->Setup();
    SlideAway();
    co_await sliding;
    // Waits for the whole row of dashes, 0.05 seconds for each likeness: 20 of them take one
    // second, and with the slide and the calm the scene lasts about 1.9.
    const RoutineHandle dashing = figurePanel->Start(figurePanel->DashOff());
    co_await dashing;
    co_await calm;
    if (!EnterStep(step)) PutBack();  // the hero has fallen meanwhile
}

void GuildBossRaidPanel::OnClickSweepButton() {
    if (IsSundayEvening()) return AlertText("Msg_DungeonBlock");
    LadderTab::OnClickSweepButton();
}

void GuildBossRaidPanel::BeginSweepLog() const {
    // Begins a fresh log and notes the goods as they are, so it has to run before a sweep takes
    // its price or pays anything.
    CBackendLogManager::Instance()->CreateAndReset_GuildRaidLog();
    CBackendLogManager::Instance()->AddLog_GuildRaid_BeforeGoods();
}

void GuildBossRaidPanel::SendSweepLog(double times, const Drops& gained) const {
    const CUserGuildBossRaidData& own = *UserGuildBossRaidData();
    CBackendLogManager& log = *CBackendLogManager::Instance();
    // Needs the log that BeginSweepLog has begun. The goods afterwards are noted last before
    // sending, when price and gains must already be booked.
    log.AddLog_GuildRaid_Result(own.RabbitClearLevel, own.RabbitClearTime, own.RabbitBestScore);
    log.AddLog_GuildRaid_GainItems(gained);
    log.AddLog_GuildRaid_SkipCount(times);
    log.AddLog_GuildRaid_AfterGoods();
    log.InsertLog_GuildRaid();
}

}  // namespace lamp
