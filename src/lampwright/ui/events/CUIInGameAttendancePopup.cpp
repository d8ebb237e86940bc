/*
 * Draws the attendance boards, one tab each, and hands out the gifts of the days that are due. The
 * popup turns the chosen tab into a board, and the panel fills its cards from the chart rows and
 * the player's record. A tap on a due card and the receive button share one path: the manager
 * collects the rewards, then they are added, saved, logged and shown. The tabs' red dots and the
 * grey button read the same manager flags.
 */
#include "lampwright/ui/events/CUIInGameAttendancePopup.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/events/DailyNotice.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameAttendanceCard, Component, rewardCard, dayText)
DESCRIBE(CUIInGameAttendancePopup_BoardPanel, CUIPanelBase, nameText, noticeText, uiInGameAttendanceCards,
         receiveAllButton)
DESCRIBE(CUIInGameAttendancePopup, CTabbedPopup, boardPanel)

void UIInGameAttendanceCard::Setup(const CAttendanceData* attendance) {
    attendanceData = attendance;
    const CAttendanceData& day = *attendanceData;
    // Reward_Ids can name an item or a skill. The item wins; the skill is used only when
    // GetItemData gives null.
    const CItemDataBase* item = Items().GetItemData(day.Reward_Ids);
    const CSkillData* skill = Charts().GetSkillData(day.Reward_Ids, 0);
    // Receipt is a comparison with one index, not a mark on each day: at index 3, days 1 to 3 show
    // as received and day 4 does not.
    Setup(day.Attendance_Index,
          item ? CRewardDataBase(item, day.Reward_Values) : CRewardDataBase(skill, day.Reward_Values),
          InGameAttendanceManager::IsDue(day),
          UserAttendanceData()->GetReceivedAttendanceIdx(day) >= day.Attendance_Index);
}

// Leaves attendanceData as it was. The board panel's tap handler reads that pointer, so its cards
// must be filled through the other overload.
void UIInGameAttendanceCard::Setup(int day, const CRewardDataBase& reward, bool isDue, bool isReceived) {
    dayText->text = Localized("Name_Day", {ToText(day)});
    rewardCard->Setup(&reward);
    rewardCard->SetActiveRedDot(isDue);
    rewardCard->SetActiveReceivedPanel(isReceived);
}

void CUIInGameAttendancePopup::Created() {
    FollowingScreen::Created();
    Follow(*InGameAttendanceManager::Instance(), &InGameAttendanceManager::OnChangeAttendance,
           &CUIInGameAttendancePopup::HandleChangeAttendance);
}

void CUIInGameAttendancePopup::Setup() {
    // Tabs count from 0 and boards from 1, so tab 0 gives value 1. Set before the base Setup, so
    // that whatever is drawn from there reads the new board.
    boardPanel->board = static_cast<AttendanceType>(menuIdx + 1);
    FollowingScreen::Setup();
}

bool CUIInGameAttendancePopup::HasRedDot(int tab) const {
    const auto boards = InGameAttendanceManager::Instance();
    return tab == 0 ? boards->canReceiveDailyReward : boards->canReceiveNewbieReward;
}

void CUIInGameAttendancePopup_BoardPanel::Created() {
    receiveAllButton->onClick.Add(this, &CUIInGameAttendancePopup_BoardPanel::OnClickReceiveAllButton);
}

void CUIInGameAttendancePopup_BoardPanel::Setup() {
    const bool isDaily = board == AttendanceType::Daily;
    const auto boards = InGameAttendanceManager::Instance();
    nameText->text = Localized(isDaily ? "Name_DailyAttendance" : "Name_NewUserAttendance");
    noticeText->text = isDaily ? DailyNotice() : "";
    FillCards(uiInGameAttendanceCards, InGameAttendanceManager::DaysOf(board),
              [](UIInGameAttendanceCard& card, const CAttendanceData* day) { card.Setup(day); });
    ListenToEach(uiInGameAttendanceCards, this,
                 &CUIInGameAttendancePopup_BoardPanel::OnClickUIInGameAttendanceCards);
    SetGrey(receiveAllButton, !(isDaily ? boards->canReceiveDailyReward : boards->canReceiveNewbieReward));
}

void CUIInGameAttendancePopup_BoardPanel::OnClickUIInGameAttendanceCards(int card) {
    if (InGameAttendanceManager::IsDue(*uiInGameAttendanceCards[card]->attendanceData))
        OnClickReceiveAllButton();
}

void CUIInGameAttendancePopup_BoardPanel::OnClickReceiveAllButton() {
    Rewards rewards, gained;
    if (!InGameAttendanceManager::Instance()->ReceiveAttendanceReward(board, rewards)) return;
    if (!rewards.empty()) {
        const auto log = CBackendLogManager::Instance();
        log->CreateAndReset_AttendanceLog();
        // Must stay ahead of AddRewards, and its AfterGoods partner behind it, or the two entries
        // no longer frame the gain.
        log->AddLog_Attendance_BeforeGoods();
        Items().AddRewards(rewards, &gained);
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
        // The log gets the rewards the board gave; the popup below gets what AddRewards reported
        // in gained.
        log->AddLog_Attendance_GainItems(static_cast<int>(board),
                                         UserAttendanceData()->GetReceivedAttendanceIdx(board), rewards);
        log->AddLog_Attendance_AfterGoods();
        log->InsertLog_Attendance();
        Open<CUIRewardPopup>()->ShowRewards(gained);
    }
    // Also reached when the manager agrees but gives no rewards; a refusal has returned above
    // without a redraw.
    Setup();
}

}  // namespace lamp
