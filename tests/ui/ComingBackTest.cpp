#include <map>

#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/events/CUIInGameAttendancePopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// What waits for a player who comes back, taken by taps from the main screen.
struct ComingBackTest : BattleTest {
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    template <class Popup>
    static Ref<Popup> OpenFromMenu(MenuId entry) {
        const auto menu = UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel;
        Tap(menu->expandButton);
        Tap(menu->ButtonOf(entry));
        return Popups()->GetOpenedPopupByName<Popup>(CPopupManager::NameOf<Popup>());
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
};

TEST_F(ComingBackTest, MissedDaysOfTheBoardAreTakenTogetherAndOnce) {
    ClearField();
    CUserAttendanceData& record = *Records().UserAttendanceData;
    record.DailyIdx = 5;
    record.ReceivedDailyIdx = 2;
    InGameAttendanceManager::Instance()->Setup();
    const auto popup = OpenFromMenu<CUIInGameAttendancePopup>(MenuId::Attendance);
    ASSERT_TRUE(popup);

    const auto& cards = popup->boardPanel->uiInGameAttendanceCards;
    std::map<int, double> expected;
    for (int day = 2; day < 5; ++day)
        expected[cards[day]->attendanceData->Reward_Ids] += cards[day]->attendanceData->Reward_Values;
    for (auto& [id, count] : expected) count += Count(id);
    Tap(cards[5]->Button());
    EXPECT_EQ(record.ReceivedDailyIdx, 2) << "tomorrow's";
    Tap(cards[3]->Button());
    EXPECT_EQ(record.ReceivedDailyIdx, 5);
    for (const auto& [id, count] : expected) EXPECT_EQ(Count(id), count) << id;
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>("UIRewardPopup"));
    EXPECT_FALSE(popup->menuButtons[0]->uiRedDot->Object().IsActive());
    popup->boardPanel->OnClickReceiveAllButton();
    for (const auto& [id, count] : expected) EXPECT_EQ(Count(id), count) << "again " << id;
}

}  // namespace lamp
