/*
 * Draws the anniversary event popup and its tabs: a prize board, attendance, missions, a pass, a
 * costume and packages. The tabs keep little state of their own; they ask CAnniversaryEventManager
 * what is due or received, pass claims to it and draw again after a success. Attendance and
 * costume rewards are saved at once through ShowGranted, while the board marks its data and saves
 * through SavingPanel. The popup follows the manager's two notices, to draw again and to handle a
 * change in what can be received.
 */
#include "lampwright/ui/events/CUIInGameAnniversaryEventPopup.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/events/DailyNotice.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(CUIInGameAnniversaryEventPopup, CTabbedPopup, eventBgPanel, expirationText, lockPanel)
DESCRIBE(CUIInGameAnniversaryEventPopup_EventPanel, CUIPanelBase, anniversaryEventCards, infoButton,
         resetButton, summonButton)
DESCRIBE(CUIInGameAnniversaryEventPopup_AttendancePanel, CUIPanelBase, attendanceCardList, infoButton)
DESCRIBE(CUIInGameAnniversaryEventPopup_CostumePanel, CUIPanelBase, costumeNameText, costumeFigure,
         receivedPanel, receiveButton)
DESCRIBE(CUIInGameAnniversaryEventPopup_MissionPanel, EventMissionTab)
DESCRIBE(CUIInGameAnniversaryEventPopup_PassPanel, TwoTrackPanel, progressText)
DESCRIBE(CUIInGameAnniversaryEventPopup_PackagePanel, ShopTab)

using AnniversaryTrack = CAnniversaryEventManager::Track;

// The manager must exist before any tab is used, since the instance is not checked.
static CAnniversaryEventManager& Anniversary() {
    return *CAnniversaryEventManager::Instance();
}

// Shows what was granted, and saves it.
static bool ShowGranted(const std::vector<CRewardDataBase>& rewards) {
    // No rewards means that nothing was granted: there is no save and no popup, and false tells
    // the caller not to draw again.
    if (rewards.empty()) return false;
    // Saved before the popup opens, so the save does not wait for the player to close it.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Open<CUIRewardPopup>()->ShowRewards(rewards);
    return true;
}

static void Tell(const std::string& message) {
    if (const auto popup = CUIConfirmPopup::Ask(message)) popup->SetConfirm("", {});
}

void CUIInGameAnniversaryEventPopup::Created() {
    // The base class is set up first, then the two notices are followed. A change of the event
    // draws the whole popup again; a change of rewards only calls its handler.
    FollowingScreen::Created();
    Follow(Anniversary(), &EventWithMissions::OnChangeEvent, &CUIInGameAnniversaryEventPopup::Setup);
    Follow(Anniversary(), &EventWithMissions::OnChangeCanReceiveReward,
           &CUIInGameAnniversaryEventPopup::HandleChangeCanReceiveReward);
}

void CUIInGameAnniversaryEventPopup::Setup() {
    const CEventData* event = FindEvent(EventType::Anniversary);
    // Without an event there are no dates to show, so the popup closes itself and the rest is
    // skipped.
    if (!event) return CPopupManager::Instance()->ClosePopup(this);
    expirationText->text = PeriodNotice(event->StartTime, event->EndTime);
    lockPanel->Show(*event);
    // The event background belongs to the first tab alone.
    eventBgPanel->Object().SetActive(menuIdx == 0);
    FollowingScreen::Setup();
}

void CUIInGameAnniversaryEventPopup::CheckOpenedPopupAndShowAnniversaryEventPopup() {
    // This opens nothing: it closes the popup by name when the event is not on, and otherwise
    // leaves everything as it is.
    if (!IsOn(Anniversary().curEventData))
        CPopupManager::Instance()->ClosePopup("UIInGameAnniversaryEventPopup");
}

bool CUIInGameAnniversaryEventPopup::HasRedDot(int tab) const {
    // The numbers are places in the tab row, so moving a tab means changing its case too. A tab
    // without a case, such as the packages, has no dot.
    switch (tab) {
        case 0:
            return Anniversary().CanReceiveEventReward();
        case 1:
            return Anniversary().CanReceiveAttendanceReward();
        case 2:
            return Anniversary().CanReceiveEventMission();
        case 3:
            // One claim on either track is enough for the dot.
            return Anniversary().CanReceivePassReward(AnniversaryTrack::Free) ||
                   Anniversary().CanReceivePassReward(AnniversaryTrack::Premium);
        case 4:
            return Anniversary().CanReceiveFreeCostume();
        default:
            return false;
    }
}

// --- The board

void CUIInGameAnniversaryEventPopup_EventPanel::Created() {
    using Panel = CUIInGameAnniversaryEventPopup_EventPanel;
    infoButton->onClick.Add(this, &Panel::OnClickInfoButton);
    summonButton->Button()->onClick.Add(this, &Panel::OnClickSummonButton);
    resetButton->onClick.Add(this, &Panel::OnClickResetButton);
}

void CUIInGameAnniversaryEventPopup_EventPanel::Setup() {
    FillCards(anniversaryEventCards, AnniversaryEventDataList(),
              [](UIRewardItemCard& card, const CAnniversaryEventData* prize) {
                  card.Setup(Items().GetItemData(prize->Reward_Id), prize->Reward_Value);
                  card.SetActiveReceivedPanel(Anniversary().IsDrawn(*prize));
              });
    summonButton->ShowPrice(Items().GetItemData(DataId::Spring), Localized("Name_DrawGift"), 1);
    // The two buttons take turns: drawing is offered until every prize is drawn, and after that
    // only the reset.
    summonButton->Object().SetActive(!Anniversary().IsAllDrawn());
    resetButton->Object().SetActive(Anniversary().IsAllDrawn());
}

void CUIInGameAnniversaryEventPopup_EventPanel::OnClickInfoButton() {
    std::string text;
    // Lists the chance of each prize; one whose item is not found is left out. Rate is a fraction,
    // so 0.025 is shown as 2.5%, with three decimals at most.
    for (const CAnniversaryEventData* prize : AnniversaryEventDataList())
        if (const CItemDataBase* item = Items().GetItemData(prize->Reward_Id))
            text +=
                Format("{0} x{1} : {2}%\n", Localized(item->TextCode_Name),
                       CGameUtils::ToCurrencyString(prize->Reward_Value), Number(prize->Rate * 100, "0.###"));
    Tell(text);
}

void CUIInGameAnniversaryEventPopup_EventPanel::OnClickSummonButton() {
    // Checked before drawing, so that a player without the material gets a message. An empty
    // result below also ends the tap, with nothing marked or saved.
    if (!Anniversary().CanReceiveEventReward()) return AlertText("Msg_NotEnoughMaterial");
    const auto rewards = Anniversary().SummonEventReward();
    if (rewards.empty()) return;
    Open<CUIRewardPopup>()->ShowRewards(rewards);
    // Unlike ShowGranted, this saves through the panel, so that Save below can add its log
    // entries.
    hasChangedData = true;
    SaveInGameData(2);
    Setup();
}

void CUIInGameAnniversaryEventPopup_EventPanel::OnClickResetButton() {
    // A refused reset leaves the board as it is and tells the player why; only a reset that went
    // through is saved.
    if (!Anniversary().ResetEventRewards()) return AlertText("Msg_NeedReceiveAllRewards");
    hasChangedData = true;
    SaveInGameData(0);
    Setup();
}

void CUIInGameAnniversaryEventPopup_EventPanel::Save() {
    // Both log entries are made before the base class saves.
    CBackendLogManager::Instance()->AddLog_AnniversaryEvent_AfterGoods();
    CBackendLogManager::Instance()->InsertLog_AnniversaryEventReward();
    SavingPanel::Save();
}

// --- The days

void CUIInGameAnniversaryEventPopup_AttendancePanel::Created() {
    infoButton->onClick.Add(this, &CUIInGameAnniversaryEventPopup_AttendancePanel::OnClickInfoButton);
}

void CUIInGameAnniversaryEventPopup_AttendancePanel::Setup() {
    FillCards(attendanceCardList, Anniversary().AttendanceDays(),
              [](UIInGameAttendanceCard& card, const CEventAttendanceData* day) {
                  // Only the first reward of a day is shown. Each day needs at least one id and
                  // one value, as at throws on an empty list.
                  card.Setup(day->Attendance_Index,
                             {Items().GetItemData(day->Reward_Ids.at(0)), day->Reward_Values.at(0)},
                             Anniversary().IsDue(*day), Anniversary().IsReceived(*day));
              });
    // The handler gets the place of the card and uses it as an index into AttendanceDays, so the
    // cards must keep the order of that list.
    ListenToEach(attendanceCardList, this,
                 &CUIInGameAnniversaryEventPopup_AttendancePanel::OnClickAttendanceCard);
}

void CUIInGameAnniversaryEventPopup_AttendancePanel::OnClickInfoButton() {
    Tell(Localized("Msg_AnniversaryAttendanceInfo"));
}

void CUIInGameAnniversaryEventPopup_AttendancePanel::OnClickAttendanceCard(int card) {
    // The claim itself names no day, so the tapped card is checked first: a tap on a day that is
    // not due must not collect the reward of another. The panel is drawn again only if something
    // was granted.
    if (Anniversary().IsDue(*Anniversary().AttendanceDays()[card]) &&
        ShowGranted(Anniversary().ReceiveAttendanceReward()))
        Setup();
}

EventWithMissions& CUIInGameAnniversaryEventPopup_MissionPanel::OfEvent() const {
    // The shared mission tab works on the event returned here.
    return Anniversary();
}

// --- The pass

std::vector<TwoTrackStep> CUIInGameAnniversaryEventPopup_PassPanel::Steps() const {
    std::vector<TwoTrackStep> steps;
    for (const CPassData* row : Anniversary().PassSteps()) {
        const auto gift = [row](AnniversaryTrack track) {
            // The track doubles as the index into the reward lists, so each pass row needs an
            // entry for both Free and Premium in ids and values.
            const auto place = static_cast<size_t>(track);
            return TwoTrackStep::Gift{Items().GetItemData(row->Reward_Ids.at(place)),
                                      row->Reward_Value.at(place), Anniversary().IsDue(*row, track),
                                      Anniversary().IsReceived(*row, track)};
        };
        // The last value marks the step after the current index: with PassIdx at 3, the row with
        // Pass_Index 4 is marked.
        steps.push_back({Localized("Name_Day", {ToText(row->Pass_Index)}), gift(AnniversaryTrack::Free),
                         gift(AnniversaryTrack::Premium), row->Pass_Index == Anniversary().PassIdx() + 1});
    }
    return steps;
}

void CUIInGameAnniversaryEventPopup_PassPanel::Setup() {
    // Before the first step is opened the index may be 0, and the text then still says day 1.
    progressText->text = Localized("Name_DateProgress", {ToText(std::max(Anniversary().PassIdx(), 1))});
    // The progress text is this panel's own; the base class draws the two tracks.
    TwoTrackPanel::Setup();
}

const CShopItemData* CUIInGameAnniversaryEventPopup_PassPanel::Pass() const {
    // This and the two methods below hand the base panel's questions to the manager, so the pass
    // keeps no progress here.
    return Anniversary().PremiumPass();
}
Rewards CUIInGameAnniversaryEventPopup_PassPanel::Receive(std::initializer_list<PassTrack> tracks) {
    return Anniversary().ReceivePassReward(tracks);
}
bool CUIInGameAnniversaryEventPopup_PassPanel::OpenNext() {
    return Anniversary().OpenNextPassIdx();
}

// --- The costume

void CUIInGameAnniversaryEventPopup_CostumePanel::Created() {
    receiveButton->onClick.Add(this, &CUIInGameAnniversaryEventPopup_CostumePanel::OnClickReceiveButton);
}

void CUIInGameAnniversaryEventPopup_CostumePanel::Setup() {
    const CCostumeItemData* costume = Anniversary().FreeCostume();
    // With no free costume in the event the panel stays as it was.
    if (!costume) return;
    costumeNameText->text = Localized(costume->TextCode_Name);
    DressHero(*costumeFigure, costume->Costume_Ids);
    // One answer from the manager drives both, so either the button or the received mark is
    // visible.
    receivedPanel->Object().SetActive(!Anniversary().CanReceiveFreeCostume());
    receiveButton->Object().SetActive(Anniversary().CanReceiveFreeCostume());
}

void CUIInGameAnniversaryEventPopup_CostumePanel::OnClickReceiveButton() {
    // Owning the costume already, from whatever source, ends the tap with a message before any
    // claim is made.
    if (Items().GetItemCount(Anniversary().FreeCostume()) > 0) return AlertText("Msg_AlreadyRecieved");
    if (ShowGranted(Anniversary().ReceiveFreeCostumeReward())) Setup();
}

ShopTab::Rows CUIInGameAnniversaryEventPopup_PackagePanel::RowsOnSale() const {
    // Out of all shop rows, only those of the Spring type are offered in this tab.
    return RowsOf(ShopItemDataList(), ShopType::Spring);
}

}  // namespace lamp
