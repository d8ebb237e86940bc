/*
 * Settles what is owed after an absence, carries the player over a change of day and drives the
 * periodic save. Behind it stand two stamps in the profile: the last access, from which the
 * absence is measured, and the last reset, which tells whether another day has begun.
 * CheckOfflineReward has to run before CheckRechargeAndResetItems, because the latter moves the
 * last access to the present. The day check then comes back in two ways, by its own timer and
 * after an automatic save. Screens for a new day are queued and opened from FixedStep.
 */
#include "lampwright/battle/InGameReturnManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Settings.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/store/CPassManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

// Shared by StartTimer and StopTimer: with different keys the stop would miss the listener.
constexpr const char* timerKey = "CheckRechargeAndResetItems";

static CUserProfileData& Profile() {
    return *UserProfileData();
}

// Who has come back and is still to be paid for his absence has not been seen yet.
static void StampLastAccess(SaveDataType type = SaveDataType::Immediately) {
    // CheckOfflineReward ends this timer before it pays; otherwise its own stamp would be skipped
    // here too and the same absence could be counted again.
    if (ServerClock().GetRealTimeData(returnTimer)) return;
    Profile().LastAccessTimestamp = ServerClock().GetCurrentTimeStamp();
    Records().AddSaveUserData(Profile(), Profile().GetLastAccessTimestampParam(), type);
}

// The device remembers when the game was left, but its word counts for ten minutes at most.
int64_t InGameReturnManager::AbsentSince() const {
    constexpr int64_t endOfTime = 253402300799;
    // The bounds leave room for the 600 added below, so the sum cannot overflow and the second
    // clamp gets its limits in the right order.
    const int64_t lastAccess = std::clamp<int64_t>(Profile().LastAccessTimestamp, 0, endOfTime);
    const std::optional<int64_t> left = ParseInteger(settings.GetText(offlineSetting));
    // Used once and removed, so a later call falls back on the profile's stamp and not on an old
    // departure.
    settings.Remove(offlineSetting);
    settings.Flush();
    // With a last access of 1000, a departure noted at 1300 stands, one at 5000 becomes 1600 and
    // one at 400 becomes 1000. Without a readable number the result is 1000.
    return left ? std::clamp(*left, lastAccess, lastAccess + 600) : lastAccess;
}

// Stops the day timer as well and does not start it again, so CheckRechargeAndResetItems has to
// follow.
bool InGameReturnManager::CheckOfflineReward() {
    StopTimer();
    ServerClock().onStopRealTimeEventListener(returnTimer);  // he is paid now, whoever asks for it
    const int64_t absentSince = AbsentSince();
    // Without a stamp above zero there is no absence to measure. The device's note has been used
    // up by then all the same.
    if (Profile().LastAccessTimestamp <= 0) return false;
    float offlineTime = static_cast<float>(ServerClock().GetCurrentTimeStamp() - absentSince);
    const auto rewards = GetOfflineRewardItems(offlineTime, UserStageData()->MaxStage);
    if (rewards.empty()) return false;
    Items().AddItems(rewards);
    // A popup still open from an earlier return takes the new amounts, so that no second one is
    // laid over it.
    if (const auto open = CPopupManager::Instance()->GetOpenedPopupByName<CUIInGameOfflineRewardPopup>())
        open->Add(offlineTime, rewards);
    else if (const auto interface = UIInGameManager::Instance())
        interface->ShowPopup<CUIInGameOfflineRewardPopup>(interface->SubPopupPanel)
            ->Setup(offlineTime, rewards);
    // Stamped and saved at once, not with the ten-minute save: after a quick restart the paid time
    // would otherwise be measured again.
    StampLastAccess();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    return true;
}

// Has to bear repetition, since the timer and the automatic save both lead here. When the last
// reset was today it only stamps the access; otherwise the whole reset runs.
void InGameReturnManager::CheckRechargeAndResetItems() {
    CheckDailyStageReward();
    const DateTime lastReset = DateTime::FromUnixSeconds(Profile().LastResetTimestamp);
    if (lastReset.StartOfDay() == ServerClock().GetCurrentDateTime().StartOfDay())
        StampLastAccess();
    else
        ResetDay();
    StartTimer();
}

// Goes by a stamp of its own in the stage record, not the profile's, so it can be called alone
// without setting off the rest of the reset.
void InGameReturnManager::CheckDailyStageReward() {
    CUserStageData& stage = *UserStageData();
    const DateTime lastReset = DateTime::FromUnixSeconds(stage.DailyResetTimestamp);
    if (lastReset.StartOfDay() == ServerClock().GetCurrentDateTime().StartOfDay()) return;
    stage.ResetDailyRewardStage();
    Records().AddSaveUserData(stage, stage.GetDailyRewardStageParam());
}

// ResetMissions and isFirstVisit both need the old LastResetTimestamp, so the new one may be
// written only after them. The two goods entries of the log enclose the recharge and must stay on
// either side of it.
void InGameReturnManager::ResetDay() {
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_DailyResetLog();
    log->AddLog_DailyReset_BeforeGoods();
    Items().RechargeTicketItems();
    Offers().ResetPurchasedLimitShopItems(ServerClock().GetCurrentDateTime());
    ResetMissions();
    // Set before ShowWhenFree asks for it. It holds until the next reset, so nothing is queued
    // during the whole first day.
    isFirstVisit = Profile().LastResetTimestamp == 0;
    if (const auto boards = InGameAttendanceManager::Instance(); boards && boards->RefreshAttendanceIdx())
        ShowWhenFree("UIInGameAttendancePopup");
    if (const auto gifts = InGameGiftManager::Instance()) gifts->RefreshFirstPaymentIdx();
    Passes().ResetDailyPass();
    Profile().LastResetTimestamp = ServerClock().GetCurrentTimeStamp();
    Records().AddSaveUserData(Profile(), Profile().GetLastResetTimestampParam());
    StampLastAccess();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    log->AddLog_DailyReset_AfterGoods();
    log->InsertLog_DailyReset();
    // Goes through a copy, since a popup that opens or closes another in ShowNewDay would change
    // the list under the loop.
    for (const Ref<CBasicPopup>& popup : std::vector(CPopupManager::Instance()->OpenedPopupList))
        if (popup) popup->ShowNewDay();
}

// Once, however many days begin before somebody is there to close it.
void InGameReturnManager::ShowWhenFree(const char* popup) {
    const bool isThere =
        CPopupManager::Instance()->isOpened(popup) || std::ranges::count(screensToShow, popup) > 0;
    if (!isFirstVisit && !isThere) screensToShow.emplace_back(popup);
}

void InGameReturnManager::ShowNextScreen() {
    if ((screensToShow.empty() && !packageToOffer) || CPopupManager::Instance()->IsOpenPopup()) return;
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    if (!scene || !IsOnTheRoad(scene->CurInGameType) || InGameMapManager::Instance()->isChangingMap) return;
    // The package comes before the queue and is taken out even if its offer has closed meanwhile;
    // the screens wait for a later step.
    if (const CSuddenShopData* package = std::exchange(packageToOffer, nullptr)) {
        if (Offers().IsOpen(*package)) OfferPackage(package);
        return;
    }
    OpenScreen(UIInGameManager::Instance()->SubPopupPanel, screensToShow.front());
    screensToShow.erase(screensToShow.begin());
}

void InGameReturnManager::ResetMissions() {
    Quests().ResetDailyQuest();
    const DateTime lastReset = DateTime::FromUnixSeconds(Profile().LastResetTimestamp);
    // Measured from the last reset and not by today's weekday, so whoever stays away over the
    // weekly change still gets it on his return.
    if (ServerClock().GetCurrentTimeStamp() < ServerClock().GetNextWeeklyResetTimeStamp(lastReset)) return;
    Quests().ResetWeeklyQuest();
    Quests().ResetGuildQuest();
}

void InGameReturnManager::StartTimer() {
    const int64_t now = ServerClock().GetCurrentTimeStamp();
    // Ten seconds past the change, so that the check finds two different days when it compares
    // them. At 23:59:00 the wait is 60 + 10 = 70 seconds.
    const int64_t next = ServerClock().GetNextDailyResetTimeStamp(ServerClock().GetCurrentDateTime()) + 10;
    ServerClock().addRealTimeEventListener(TIMER_TYPE::REMOVE_REAL_TIME, static_cast<float>(next - now), {},
                                           timerKey, [self = Get<InGameReturnManager>()] {
                                               if (self) self->CheckRechargeAndResetItems();
                                           });
}

void InGameReturnManager::StopTimer() {
    ServerClock().onStopRealTimeEventListener(timerKey);
}

void InGameReturnManager::StartAutoSave() {
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    QueueStamps();
}

void InGameReturnManager::FixedStep() {
    constexpr double updateTimeLength = 600;
    if (Game().gameType != GameType::InGame) return;
    ShowNextScreen();
    curUpdateTime += clock.FixedStepTime() * clock.TimeScale();
    if (curUpdateTime < updateTimeLength) return;
    // Queued before AutoSave so that the stamps go out with it.
    QueueStamps();
    AutoSave();
    CBackendRankingManager::Instance()->UpdateAllRanks();
    CBackendLogManager::Instance()->InsertLog_User();
    curUpdateTime = 0;
}

void InGameReturnManager::QueueStamps() {
    StampLastAccess(SaveDataType::Auto);
    // Without the buff manager the combat power keeps its former value, and that is what gets
    // queued.
    if (const Ref<InGameBuffManager> hero = InGameBuffManager::Instance())
        Profile().SetCombatPower(Charts().GetCombatPower(hero->CharacterStatus.Status.get()));
    Records().AddSaveUserData(Profile(), Profile().GetCombatPowerParam(), SaveDataType::Auto);
}

void InGameReturnManager::AutoSave() {
    CUserGoodsData& goods = *UserGoodsData();
    Records().AddSaveUserData(goods, goods.GetWaveTicketKillCountParam(), SaveDataType::Auto);
    // The result is ignored, so the day check follows a failed save too. The answer can come after
    // the scene has been left, hence the test of self and of the game type.
    Records().SaveUserDatasImmediately(SaveDataType::All, [self = Ref<InGameReturnManager>(this)](bool) {
        if (!self || Game().gameType != GameType::InGame) return;
        self->CheckRechargeAndResetItems();
        CSpecialEventManager::Instance()->CheckAndRefreshSpecialEvent();
    });
}

}  // namespace lamp
