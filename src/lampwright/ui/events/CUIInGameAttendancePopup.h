#pragma once
#include "lampwright/types/EventTypes.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CAttendanceData;

// A day of a board with its gift.
class UIInGameAttendanceCard : public Component {
 public:
    Ref<UIRewardCard> rewardCard;
    Ref<Text> dayText;
    const CAttendanceData* attendanceData = nullptr;

    const Ref<lamp::Button>& Button() const { return rewardCard->Button(); }
    void Setup(const CAttendanceData* attendance);
    void Setup(int day, const CRewardDataBase& reward, bool isDue, bool isReceived);  // of any board
};

// The days of one board. A tap on any day that is due takes all that are.
class CUIInGameAttendancePopup_BoardPanel : public CUIPanelBase {
 public:
    Ref<Text> nameText, noticeText;
    std::vector<Ref<UIInGameAttendanceCard>> uiInGameAttendanceCards;
    Ref<Button> receiveAllButton;
    AttendanceType board = AttendanceType::Daily;

    void OnClickUIInGameAttendanceCards(int card);
    void OnClickReceiveAllButton();

    void Created() override;
    void Setup() override;
};

// The gifts for coming back: the board that begins anew, and the newcomer's.
class CUIInGameAttendancePopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<CUIInGameAttendancePopup_BoardPanel> boardPanel;

    void Created() override;
    void Setup() override;
    void HandleChangeAttendance() { SetupMenuButtons(); }

 protected:
    Ref<CUIPanelBase> GetPanel() const override { return boardPanel; }
    bool HasRedDot(int tab) const override;
};

}  // namespace lamp
