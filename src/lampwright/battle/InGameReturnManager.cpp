#include "lampwright/battle/InGameReturnManager.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Settings.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"

namespace lamp {

constexpr const char* timerKey = "CheckRechargeAndResetItems";

static CUserManager& Users() {
    return *CGameManager::Instance()->UserManager();
}
static CUserProfileData& Profile() {
    return *Users().UserProfileData;
}
static CTimeManager& Time() {
    return *CGameManager::Instance()->TimeManager();
}

static void StampLastAccess() {
    Profile().LastAccessTimestamp = Time().GetCurrentTimeStamp();
    Users().AddSaveUserData(Profile(), Profile().GetLastAccessTimestampParam());
}

// The device remembers when the game was left, but its word counts for ten minutes at most.
int64_t InGameReturnManager::AbsentSince() const {
    const int64_t lastAccess = Profile().LastAccessTimestamp;
    const std::optional<int64_t> left = ParseInteger(settings.GetText("OFFLINE"));
    settings.Remove("OFFLINE");
    settings.Flush();
    return left ? std::clamp(*left, lastAccess, lastAccess + 600) : lastAccess;
}

bool InGameReturnManager::CheckOfflineReward() {
    StopTimer();
    const int64_t absentSince = AbsentSince();
    if (Profile().LastAccessTimestamp <= 0) return false;
    float offlineTime = static_cast<float>(Time().GetCurrentTimeStamp() - absentSince);
    const auto items = CGameManager::Instance()->ItemManager();
    const auto rewards = items->GetOfflineRewardItems(offlineTime, Users().UserStageData->MaxStage);
    if (rewards.empty()) return false;
    items->AddItems(rewards);
    if (const auto interface = UIInGameManager::Instance())
        interface
            ->ShowPopup<CUIInGameOfflineRewardPopup>(interface->SubPopupPanel, "UIInGameOfflineRewardPopup")
            ->Setup(offlineTime, rewards);
    StampLastAccess();
    Users().SaveUserDatasImmediately(SaveDataType::Immediately);
    return true;
}

void InGameReturnManager::CheckRechargeAndResetItems() {
    CheckDailyStageReward();
    const DateTime lastReset = DateTime::FromUnixSeconds(Profile().LastResetTimestamp);
    if (lastReset.StartOfDay() == Time().GetCurrentDateTime().StartOfDay())
        StampLastAccess();
    else
        ResetDay();
    StartTimer();
}

void InGameReturnManager::CheckDailyStageReward() {
    CUserStageData& stage = *Users().UserStageData;
    const DateTime lastReset = DateTime::FromUnixSeconds(stage.DailyResetTimestamp);
    if (lastReset.StartOfDay() == Time().GetCurrentDateTime().StartOfDay()) return;
    stage.ResetDailyRewardStage();
    Users().AddSaveUserData(stage, stage.GetDailyRewardStageParam());
}

// Missions (weekly and guild ones after a Monday), the daily pass, attendance with its popup, and the gift
// for the first payment take their places between the limits and the save.
void InGameReturnManager::ResetDay() {
    const auto log = CBackendLogManager::Instance();
    const auto items = CGameManager::Instance()->ItemManager();
    log->CreateAndReset_DailyResetLog();
    log->AddLog_DailyReset_BeforeGoods();
    items->RechargeTicketItems();
    items->ResetPurchasedLimitShopItems(Time().GetCurrentDateTime());
    Profile().LastResetTimestamp = Time().GetCurrentTimeStamp();
    Users().AddSaveUserData(Profile(), Profile().GetLastResetTimestampParam());
    StampLastAccess();
    Users().SaveUserDatasImmediately(SaveDataType::Immediately);
    log->AddLog_DailyReset_AfterGoods();
    log->InsertLog_DailyReset();
}

void InGameReturnManager::StartTimer() {
    const int64_t now = Time().GetCurrentTimeStamp();
    const int64_t next = Time().GetNextDailyResetTimeStamp(Time().GetCurrentDateTime()) + 10;
    Time().addRealTimeEventListener(TIMEER_TYPE::REMOVE_R, static_cast<float>(next - now), {}, timerKey,
                                    [self = Get<InGameReturnManager>()] {
                                        if (self) self->CheckRechargeAndResetItems();
                                    });
}

void InGameReturnManager::StopTimer() {
    Time().onStopRealTimeEventListener(timerKey);
}

}  // namespace lamp
