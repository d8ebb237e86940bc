/*
 * Drives the buttons of the event column. In Created each button here follows the manager or
 * records it depends on, and Setup or a handler brings it in line with them. What changes by the
 * clock alone is caught by CheckTime, which the base class calls every tenth frame. A click opens
 * the matching popup, in some cases only if menus may be opened or a quest is done.
 */
#include "lampwright/ui/main/EventButtons.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/features/events/InGameHotTimeManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/MenuOpener.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(UIInGameHotTimeButton, EventButton, SG, timeText)
DESCRIBE(UIInGameSuddenPackageButton, EventButton, countText, timeText)
DESCRIBE(EventScreenButton, EventButton, eventNameLocalizeText, uiRedDot)
DESCRIBE(UIInGameSpecialEventButton, EventScreenButton, skeleton)
DESCRIBE(UIInGameAnniversaryEventButton, EventScreenButton)
DESCRIBE(UIInGameNewbieRankButton, EventButton, lockPanel)

static int64_t Now() {
    return ServerClock().GetCurrentTimeStamp();
}

static std::string Countdown(int64_t seconds) {
    return seconds < 1 ? "" : CGameUtils::ToClock(double(seconds));
}

static Ref<CBasicPopup> OpenOverOthers(const char* name) {
    return OpenScreen(UIInGameManager::Instance()->SubPopupPanel, name);
}

static InGameHotTimeManager& Hours() {
    return *InGameHotTimeManager::Instance();
}

void UIInGameHotTimeButton::Created() {
    EventButton::Created();
    Follow(UserProfileData(), &CUserProfileData::OnAddLevel, &UIInGameHotTimeButton::HandleAddLevel);
}

void UIInGameHotTimeButton::Setup() {
    Hours().Setup();
    SetActiveContent(Hours().hotTime.IsOn());
}

// Does not call the base version, so the content and width stay as they are and only the animation
// changes. The blessing itself is switched here too, not just its picture. The text is emptied and
// CheckTime fills it again, except for a blessing without end, which has no countdown.
void UIInGameHotTimeButton::SetActiveContent(bool isActive) {
    Hours().isHotTimeBuffActive = isActive;
    SG->Play(isActive ? "animation" : "animation_off", true);
    timeText->text = "";
    if (isActive)
        InGameBuffManager::Instance()->SetAllHotTimeBuff();
    else
        InGameBuffManager::Instance()->ReleaseAllHotTimeBuff();
    // The base version would have raised this, but it is not called.
    OnChangeContent.Raise();
}

// Those that were waited for may have passed while the machine slept.
void UIInGameHotTimeButton::CheckTime() {
    const HotTime hotTime = HotTime::Next();
    const bool isActive = Hours().IsActiveHotTimeBuff();
    // Setup runs only when the clock and the active state disagree, so the buffs are not set anew
    // at every check.
    if (hotTime.IsOn() != isActive) return Setup();
    if (isActive && !hotTime.isHotTimeBuffInfinite) timeText->text = Countdown(hotTime.SecondsLeft());
}

void UIInGameHotTimeButton::HandleAddLevel() {
    // Only a blessing without end is looked at again on a new level; the timed ones are left to
    // CheckTime.
    if (Hours().hotTime.isHotTimeBuffInfinite) Setup();
}

void UIInGameHotTimeButton::OnClickButton() {
    OpenOverOthers("UIInGameHotTimePopup");
}

void UIInGameSuddenPackageButton::Created() {
    EventButton::Created();
    Follow(Offers(), &ShopOffers::OnChangeSuddenShopItem,
           &UIInGameSuddenPackageButton::HandleChangeSuddenShopItem);
}

static int64_t SecondsLeft(const CInGameSuddenShopItemData& offer) {
    // Opened at 1000 with a limit of 3600, an offer has 2400 seconds left at 2200. The result
    // turns negative once the time is over.
    return offer.userSuddenShopItemDetailData->OpenTimestamp +
           static_cast<int64_t>(offer.suddenShopData->Limit_Time) - Now();
}

void UIInGameSuddenPackageButton::HandleChangeSuddenShopItem() {
    const auto& offers = Offers().OpenSuddenShopItemDataList;
    countText->text = ToText(offers.size());
    SetActiveContent(!offers.empty());
    // Called at once, so that the countdown fits the new list without waiting for the next check.
    CheckTime();
}

// The one that runs out first, if any has time left.
static const CInGameSuddenShopItemData* MostPressingOffer() {
    const CInGameSuddenShopItemData* first = nullptr;
    // With 50, 300 and -5 seconds left, the one with 50 is taken; of two equal ones the earlier
    // stays. The pointer leads into the manager's list, so it must not be kept beyond a change of
    // that list.
    for (const CInGameSuddenShopItemData& offer : Offers().OpenSuddenShopItemDataList)
        if (SecondsLeft(offer) > 0 && (!first || SecondsLeft(offer) < SecondsLeft(*first))) first = &offer;
    return first;
}

void UIInGameSuddenPackageButton::CheckTime() {
    const auto* offer = MostPressingOffer();
    timeText->text = offer ? Countdown(SecondsLeft(*offer)) : "";
}

void UIInGameSuddenPackageButton::OnClickButton() {
    // Chosen anew at the click, so the package that opens is the one most pressing now. Without
    // one that has time left, nothing happens.
    const auto* offer = MostPressingOffer();
    if (MayOpenMenus() && offer) OfferPackage(offer->suddenShopData);
}

void EventScreenButton::Created() {
    EventButton::Created();
    // Owner() is virtual and has no body in this class, so it can be asked here but not in the
    // constructor. Setup is virtual as well: the event reaches the override of a subclass, such as
    // the one that changes the skin.
    Follow(*Owner(), &EventWithMissions::OnChangeEvent, &EventScreenButton::Setup);
    Follow(*Owner(), &EventWithMissions::OnChangeCanReceiveReward,
           &EventScreenButton::HandleChangeCanReceiveReward);
    Follow(Texts(), &CStringManager::OnChangeLanguage, &EventScreenButton::Setup);
}

void EventScreenButton::Setup() {
    SetActiveContent(IsOn(Owner()->curEventData));
    // A hidden button needs neither name nor dot; both are filled in when the event comes on.
    if (!IsActiveContent()) return;
    eventNameLocalizeText->text = Owner()->Name();
    HandleChangeCanReceiveReward();
}

void EventScreenButton::HandleChangeCanReceiveReward() {
    uiRedDot->SetActive(Owner()->CanReceiveReward());
}

void EventScreenButton::CheckTime() {
    // Compares what should be shown with what is shown, so it catches the start of an event as
    // well as its end.
    if (IsOn(Owner()->curEventData) != IsActiveContent()) Setup();
}

void EventScreenButton::OnClickButton() {
    if (MayOpenMenus()) OpenOverOthers(popup);
}

Ref<EventWithMissions> UIInGameSpecialEventButton::Owner() const {
    return CSpecialEventManager::Instance();
}

void UIInGameSpecialEventButton::Setup() {
    EventScreenButton::Setup();
    skeleton->SetSkin(CSpecialEventManager::Instance()->HasBingo() ? "bingo" : "marble");
}

Ref<EventWithMissions> UIInGameAnniversaryEventButton::Owner() const {
    return CAnniversaryEventManager::Instance();
}

void UIInGameNewbieRankButton::Created() {
    EventButton::Created();
    Follow(Quests(), &CQuestManager::OnChangeQuest, &UIInGameNewbieRankButton::Setup);
}

// Its quest must be done, not only reached.
static bool IsLocked(const CGuideQuestData* opening) {
    const InGameQuestDataPtr current = Quests().curGuideQuest;
    // If quest 30 opens the ranking, it is still locked while 30 is current and open from 31 on.
    // Without an opening quest or a current guide quest nothing is locked.
    return opening && current && current->questBaseData->Quest_Id <= opening->Quest_Id;
}

void UIInGameNewbieRankButton::Setup() {
    constexpr double day = 24 * 3600;
    const auto created = ServerClock().ParseToDateTimeUTC(Records().UserInfo.inDate);
    // A creation date that cannot be read gives 0, which lies in the past and hides the button.
    // Fourteen days would add 1209600 seconds.
    endTimestamp = created ? created->Plus(newcomerDays * day).UnixSeconds() : 0;
    lockPanel->Object().SetActive(IsLocked(QuestThatOpens(MenuId::Ranking)));
    SetActiveContent(Now() <= endTimestamp);
}

void UIInGameNewbieRankButton::CheckTime() {
    // Only ever hides the button. Setup still shows it at the very second of endTimestamp, and
    // this takes over from the next.
    if (IsActiveContent() && Now() > endTimestamp) SetActiveContent(false);
}

void UIInGameNewbieRankButton::OnClickButton() {
    const CGuideQuestData* opening = QuestThatOpens(MenuId::Ranking);
    if (IsLocked(opening))
        return UIInGameManager::Instance()->ShowAlertMsg(
            Localized("MenuLock_Alert", {ToText(opening->Quest_Id)}));
    constexpr int newcomers = 4, openedRanking = 6;
    const Ref<CBasicPopup> popup = OpenOverOthers("UIInGameRankPopup");
    // The tab is chosen only if the popup opened and really is one with tabs; the cast gives null
    // for any other.
    if (auto* tabs = popup ? dynamic_cast<PopupWithTabs*>(popup.Get()) : nullptr)
        tabs->OnClickMenuButtons(newcomers);
    Quests().CheckAndAddQuest(ProgressType::OpenMenu, openedRanking, 1);
}

}  // namespace lamp
