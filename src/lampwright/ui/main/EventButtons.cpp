#include "lampwright/ui/main/EventButtons.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/MenuOpener.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(UIInGameHotTimeButton, EventButton, SG, timeText)
DESCRIBE(UIInGameSuddenPackageButton, EventButton, countText, timeText)
DESCRIBE(UIInGameSpecialEventButton, EventButton, skeleton, eventNameLocalizeText, uiRedDot)
DESCRIBE(UIInGameNewbieRankButton, EventButton, lockPanel)

static int64_t Now() {
    return ServerClock().GetCurrentTimeStamp();
}

static std::string Countdown(int64_t seconds) {
    return seconds < 1 ? ""
                       : CGameUtils::ConvertTimeToString(static_cast<float>(seconds), seconds < 3600 ? 2 : 3);
}

static Ref<CBasicPopup> OpenOverOthers(const char* name) {
    return OpenScreen(UIInGameManager::Instance()->SubPopupPanel, name);
}

void UIInGameHotTimeButton::FollowSources() {
    Follow(Records().UserProfileData, &CUserProfileData::OnAddLevel, &UIInGameHotTimeButton::HandleAddLevel);
}

static bool IsYoungAccount() {
    const auto& tunables = Charts().SystemScriptableData;
    const CUserProfileData& profile = *Records().UserProfileData;
    return profile.Level <= tunables.HotTime_UserLevel &&
           std::ranges::count(tunables.HotTime_Servers, profile.Server) > 0;
}

// The hours of the day that begins then.
static std::pair<int64_t, int64_t> HotTimeOf(const DateTime& day) {
    const auto& tunables = Charts().SystemScriptableData;
    const DateTime midnight = day.StartOfDay();
    const bool isWeekend = midnight.DayOfWeek() == 0 || midnight.DayOfWeek() == 6;
    const int hour = isWeekend ? tunables.Weekly_HotTime_Start_Hour : tunables.HotTime_Start_Hour;
    const int hours = isWeekend ? tunables.Weekly_HotTime_Duration : tunables.HotTime_Duration;
    const int64_t start = midnight.UnixSeconds() + hour * 3600;
    return {start, start + hours * 3600};
}

void UIInGameHotTimeButton::Setup() {
    Init();
    bInfiniteHotTimeBuff = IsYoungAccount();
    if (bInfiniteHotTimeBuff) return SetActiveContent(true);
    const DateTime today = ServerClock().GetCurrentDateTime().ToUtc();
    std::tie(startTimestamp, endTimestamp) = HotTimeOf(today);
    if (Now() > endTimestamp) std::tie(startTimestamp, endTimestamp) = HotTimeOf(today.Plus(24 * 3600));
    SetActiveContent(Now() >= startTimestamp);
}

void UIInGameHotTimeButton::SetActiveContent(bool bActive) {
    bIsActiveBuff = bActive;
    SG->Play(bActive ? "animation" : "animation_off", true);
    timeText->text = "";
    if (bActive)
        InGameBuffManager::Instance()->SetAllHotTimeBuff();
    else
        InGameBuffManager::Instance()->ReleaseAllHotTimeBuff();
    OnChangeContent.Raise();
}

void UIInGameHotTimeButton::CheckTime() {
    if (!bInitialized || bInfiniteHotTimeBuff) return;
    const int64_t now = Now();
    if (bIsActiveBuff ? now > endTimestamp : now >= startTimestamp) return Setup();
    if (bIsActiveBuff) timeText->text = Countdown(endTimestamp - now);
}

void UIInGameHotTimeButton::HandleAddLevel() {
    if (bInfiniteHotTimeBuff && !IsYoungAccount()) Setup();
}

void UIInGameHotTimeButton::OnClickButton() {
    OpenOverOthers("UIInGameHotTimePopup");
}

void UIInGameSuddenPackageButton::FollowSources() {
    Follow(Items(), &CItemManager::OnChangeSuddenShopItem,
           &UIInGameSuddenPackageButton::HandleChangeSuddenShopItem);
}

static int64_t SecondsLeft(const CInGameSuddenShopItemData& offer) {
    return offer.userSuddenShopItemDetailData->OpenTimestamp +
           static_cast<int64_t>(offer.suddenShopData->Limit_Time) - Now();
}

void UIInGameSuddenPackageButton::HandleChangeSuddenShopItem() {
    Init();
    const auto& offers = Items().OpenSuddenShopItemDataList;
    countText->text = ToText(offers.size());
    SetActiveContent(!offers.empty());
    CheckTime();
}

void UIInGameSuddenPackageButton::CheckTime() {
    int64_t least = 0;
    for (const CInGameSuddenShopItemData& offer : Items().OpenSuddenShopItemDataList)
        if (const int64_t left = SecondsLeft(offer); left > 0 && (least == 0 || left < least)) least = left;
    timeText->text = Countdown(least);
}

void UIInGameSuddenPackageButton::OnClickButton() {
    if (MayOpenMenus() && !Items().OpenSuddenShopItemDataList.empty())
        OpenOverOthers("UIInGameSuddenPackagePopup");
}

static bool IsOn(const CEventData* event) {
    const DateTime now = ServerClock().GetCurrentDateTime();
    return event && event->StartTime <= now && now <= event->EndTime;
}

void UIInGameSpecialEventButton::Setup() {
    Init();
    const CEventData* event = CSpecialEventManager::Instance()->curEventData;
    SetActiveContent(IsOn(event));
    uiRedDot->SetActive(false);
    if (event) eventNameLocalizeText->text = Localized("Event_Name_" + ToText(event->Event_Id) + "_A");
}

void UIInGameSpecialEventButton::CheckTime() {
    if (bInitialized && IsOn(CSpecialEventManager::Instance()->curEventData) != IsActiveContent()) Setup();
}

void UIInGameSpecialEventButton::OnClickButton() {
    if (MayOpenMenus()) OpenOverOthers("UIInGameSpecialEventPopup");
}

void UIInGameNewbieRankButton::FollowSources() {
    Follow(Quests(), &CQuestManager::OnChangeQuest, &UIInGameNewbieRankButton::Setup);
}

// Its quest must be done, not only reached.
static bool IsLocked(const CGuideQuestData* opening) {
    const InGameQuestDataPtr current = Quests().curGuideQuest;
    return opening && current && current->questBaseData->Quest_Id <= opening->Quest_Id;
}

void UIInGameNewbieRankButton::Setup() {
    Init();
    constexpr double twoWeeks = 14 * 24 * 3600;
    const auto created = ServerClock().ParseToDateTimeUTC(Records().UserInfo.inDate);
    endTimestamp = created ? created->Plus(twoWeeks).UnixSeconds() : 0;
    lockPanel->Object().SetActive(IsLocked(QuestThatOpens(MenuId::Ranking)));
    SetActiveContent(Now() <= endTimestamp);
}

void UIInGameNewbieRankButton::CheckTime() {
    if (IsActiveContent() && Now() > endTimestamp) SetActiveContent(false);
}

void UIInGameNewbieRankButton::OnClickButton() {
    const CGuideQuestData* opening = QuestThatOpens(MenuId::Ranking);
    if (IsLocked(opening))
        return UIInGameManager::Instance()->ShowAlertMsg(
            Localized("MenuLock_Alert", {ToText(opening->Quest_Id)}));
    constexpr int newcomers = 4, openedRanking = 6;
    const Ref<CBasicPopup> popup = OpenOverOthers("UIInGameRankPopup");
    if (auto* tabs = popup ? dynamic_cast<PopupWithTabs*>(popup.Get()) : nullptr)
        tabs->OnClickMenuButtons(newcomers);
    Quests().CheckAndAddQuest(ProgressType::OpenMenu, openedRanking, 1);
}

}  // namespace lamp
