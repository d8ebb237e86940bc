/*
 * Runs the popup of the special event and its tabs for play time, attendance, missions, exchange
 * and packages. The state lies in CSpecialEventManager, reached through Festival(); the panels
 * read it and ask it for rewards. The popup listens for two changes: a changed event runs the
 * whole Setup, a changed claim state redoes the menu buttons alone. Setup also picks which of the
 * two boards can be reached, and the marble panel may refuse a change of tab or a close.
 */
#include "lampwright/ui/events/CUIInGameSpecialEventPopup.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/events/DailyNotice.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(CUIInGameSpecialEventPopup, CTabbedPopup, bgImages, expirationText, lockPanel, marblePanel)
DESCRIBE(UIInGameEventAccessCard, Component, rewardCard, timeText)
DESCRIBE(CUIInGameSpecialEventPopup_EventPanel, CUIPanelBase, processText, figurePanel, SG, gaugeImage,
         uiInGameEventAccessCards)
DESCRIBE(CUIInGameSpecialEventPopup_AttendancePanel, TwoTrackPanel)
DESCRIBE(CUIInGameSpecialEventPopup_MissionPanel, EventMissionTab)
DESCRIBE(CUIInGameSpecialEventPopup_ShopPanel, ShopTab)
DESCRIBE(CUIInGameSpecialEventPopup_PackagePanel, ShopTab, menuButtons)

static CSpecialEventManager& Festival() {
    return *CSpecialEventManager::Instance();
}

// The order is that of menuButtons, whose index arrives as tab or idx. BingoTab and MarbleTab both
// keep a number though one of them is hidden, so the later tabs keep theirs.
enum SpecialTab { PlayTimeTab, AttendanceTab, BingoTab, MarbleTab, MissionTab, ExchangeTab, PackageTab };

void CUIInGameSpecialEventPopup::Created() {
    FollowingScreen::Created();
    Follow(Festival(), &EventWithMissions::OnChangeEvent, &CUIInGameSpecialEventPopup::Setup);
    Follow(Festival(), &EventWithMissions::OnChangeCanReceiveReward,
           &CUIInGameSpecialEventPopup::HandleChangeCanReceiveReward);
}

void CUIInGameSpecialEventPopup::Setup() {
    // The event may be gone by the time a change calls this. The lines below dereference
    // curEventData, so it has to stop here.
    if (!Festival().curEventData) return CPopupManager::Instance()->ClosePopup(this);
    const bool hasBingo = Festival().HasBingo();
    inGameTitlePanel->titleText->text = Festival().Name();
    expirationText->text = PeriodNotice(Festival().RepeatStart(), Festival().RepeatEnd());
    lockPanel->Show(*Festival().curEventData);
    bgImages[0]->Object().SetActive(hasBingo);
    bgImages[1]->Object().SetActive(!hasBingo);
    menuButtons[BingoTab]->Object().SetActive(hasBingo);
    menuButtons[MarbleTab]->Object().SetActive(!hasBingo);
    // If the event changed while its board was open, that tab is now hidden, so the popup goes to
    // the first one. With bingo on, MarbleTab is the stale index. Naming CTabbedPopup skips the
    // override below and its question to the marble panel.
    if (menuIdx == (hasBingo ? MarbleTab : BingoTab)) return CTabbedPopup::OnClickMenuButtons(PlayTimeTab);
    FollowingScreen::Setup();
}

std::vector<int> CUIInGameSpecialEventPopup::GoodsOfTab() const {
    return {DataId::EventMini, DataId::EventGoods};
}

bool CUIInGameSpecialEventPopup::HasRedDot(int tab) const {
    switch (tab) {
        case PlayTimeTab:
            return Festival().CanReceivePlayTimeReward();
        case AttendanceTab:
            return Festival().CanReceiveAttendanceReward();
        case MissionTab:
            return Festival().CanReceiveEventMission();
        case PackageTab:
            return Festival().CanReceiveEventShopReward();
        default:
            return false;
    }
}

void CUIInGameSpecialEventPopup::OnClickMenuButtons(int idx) {
    // MayLeave also ends the automatic throws and tells the player why, so a refused tap needs no
    // answer here.
    if (marblePanel->MayLeave()) FollowingScreen::OnClickMenuButtons(idx);
}

void CUIInGameSpecialEventPopup::OnClickCloseButton() {
    if (marblePanel->MayLeave()) FollowingScreen::OnClickCloseButton();
}

// --- Playing today

void UIInGameEventAccessCard::Setup(const CEventChooData& gift) {
    // A gift is reached at its exact second. PlayTime counts seconds: 1800 shows as 30 minutes,
    // and so does 1859.
    const bool isReached = gift.PlayTime <= Festival().PlayTime(), isReceived = Festival().IsReceived(gift);
    if (!gift.Reward_Ids.empty() && !gift.Reward_Values.empty())
        rewardCard->Setup(Items().GetItemData(gift.Reward_Ids[0]), gift.Reward_Values[0]);
    rewardCard->SetActiveReceivedPanel(isReceived);
    rewardCard->SetActiveRedDot(isReached && !isReceived);
    timeText->text = Localized("Name_Mins", {ToText(static_cast<int>(gift.PlayTime) / 60)});
    timeText->colour = isReached ? Colour{1, 1, 1} : Colour{0.73f, 0.7f, 0.89f};
}

void CUIInGameSpecialEventPopup_EventPanel::Created() {
    Follow(Festival(), &CSpecialEventManager::OnChangePlayTime,
           &CUIInGameSpecialEventPopup_EventPanel::HandleChangeAccessTime);
}

void CUIInGameSpecialEventPopup_EventPanel::Setup() {
    DressHero(*SG, *UserProfileData());
    HandleChangeAccessTime();
    ListenToEach(uiInGameEventAccessCards, this,
                 &CUIInGameSpecialEventPopup_EventPanel::OnClickInGameEventAccessCards);
}

// Setup calls it, and so does each change of the play time, which leaves the hero's dress alone.
void CUIInGameSpecialEventPopup_EventPanel::HandleChangeAccessTime() {
    const auto& gifts = EventChooDataList();
    if (gifts.empty()) return;
    // The last gift marks the end of the road, so the list must run from the shortest to the
    // longest time. On a road 600 wide with a last gift at 3600 seconds, one at 1800 stands at
    // 300; 5400 seconds played fill the gauge to 1 and no farther.
    const float road = gaugeImage->GetRect()->Width(), wholeTime = gifts.back()->PlayTime;
    FillCards(uiInGameEventAccessCards, gifts,
              [=](UIInGameEventAccessCard& card, const CEventChooData* gift) {
                  card.Setup(*gift);
                  card.Get<Rect>()->anchoredPosition.x = road * gift->PlayTime / wholeTime;
              });
    gaugeImage->fill = std::min(Festival().PlayTime() / wholeTime, 1.f);
    figurePanel->anchoredPosition.x = road * gaugeImage->fill;
    processText->text =
        Format("{0} : {1}", Localized("Name_Progress"),
               Localized("Name_Mins", {ToText(static_cast<int>(Festival().PlayTime()) / 60)}));
}

// Which card was tapped doesn't matter, as the manager is asked without an index. An empty answer
// ends it with nothing saved or shown; otherwise the records are saved before the popup opens.
void CUIInGameSpecialEventPopup_EventPanel::OnClickInGameEventAccessCards(int) {
    const auto rewards = Festival().ReceiveEventPlayTimeReward();
    if (rewards.empty()) return;
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Open<CUIRewardPopup>()->ShowRewardItems(rewards);
    Setup();
}

// --- The attendance board

using SpecialTrack = CSpecialEventManager::Track;

std::vector<TwoTrackStep> CUIInGameSpecialEventPopup_AttendancePanel::Steps() const {
    const int today = UserAttendanceData()->EventIdx;
    std::vector<TwoTrackStep> steps;
    for (const CEventAttendanceData* day : Festival().AttendanceDays()) {
        const auto gift = [day](SpecialTrack track) {
            const CRewardDataBase reward = Festival().GiftOf(*day, track);
            return TwoTrackStep::Gift{reward.itemData, reward.Count, Festival().IsDue(*day, track),
                                      Festival().IsReceived(*day, track)};
        };
        // The last value marks the day after EventIdx: when that is 4, day 5 gets it.
        steps.push_back({Localized("Name_Day", {ToText(day->Attendance_Index)}), gift(SpecialTrack::Free),
                         gift(SpecialTrack::Premium), day->Attendance_Index == today + 1});
    }
    return steps;
}

const CShopItemData* CUIInGameSpecialEventPopup_AttendancePanel::Pass() const {
    return Festival().AttendancePass();
}
Rewards CUIInGameSpecialEventPopup_AttendancePanel::Receive(std::initializer_list<PassTrack> tracks) {
    return Festival().ReceiveEventAttendanceReward(tracks);
}
bool CUIInGameSpecialEventPopup_AttendancePanel::OpenNext() {
    return Festival().OpenNextEventIdx();
}

// --- Missions, the exchange and the packages

EventWithMissions& CUIInGameSpecialEventPopup_MissionPanel::OfEvent() const {
    return Festival();
}

ShopTab::Rows CUIInGameSpecialEventPopup_ShopPanel::RowsOnSale() const {
    return OpenRows(EventShopDataList(), ShopType::EventShop);
}

// Runs in step with menuButtons: button 0 is Daily, 1 Weekly, 2 Account. Another button needs
// another entry here, or Setup and RowsOnSale would read past the end.
constexpr PurchaseLimitType limitTypes[] = {PurchaseLimitType::Daily, PurchaseLimitType::Weekly,
                                            PurchaseLimitType::Account};

void CUIInGameSpecialEventPopup_PackagePanel::Created() {
    ListenToEach(menuButtons, this, &CUIInGameSpecialEventPopup_PackagePanel::OnClickMenuButtons);
}

void CUIInGameSpecialEventPopup_PackagePanel::Setup() {
    ShopTab::Setup();
    ShowChoice(menuButtons, menuIdx);
    for (size_t i = 0; i < menuButtons.size(); ++i)
        menuButtons[i]->SetActiveRedDot(Festival().CanReceiveEventShopReward(limitTypes[i]));
}

void CUIInGameSpecialEventPopup_PackagePanel::OnClickMenuButtons(int idx) {
    // Set before Setup, as RowsOnSale picks its limit by menuIdx.
    menuIdx = idx;
    Setup();
}

ShopTab::Rows CUIInGameSpecialEventPopup_PackagePanel::RowsOnSale() const {
    return PackagesOf(OpenRows(EventShopDataList(), ShopType::EventPackage), limitTypes[menuIdx]);
}

}  // namespace lamp
