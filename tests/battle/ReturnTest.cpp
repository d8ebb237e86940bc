/*
 * Checks what a returning player finds: gold for the time away, fresh tickets and missions that
 * begin anew. The fixture builds a scene with the popup panels and the InGameReturnManager, and
 * the tests move the server clock or the stored last access before they ask that manager. Return()
 * runs one whole offline check and gives back the minutes shown, so that the cases compare as
 * plain numbers.
 */
#include <utility>

#include "engine/Input.h"
#include "items/ItemTest.h"
#include "lampwright/battle/InGameReturnManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"

namespace lamp {

struct ReturnTest : ItemTest {
    void SetUp() override {
        ItemTest::SetUp();
        const auto scene = SceneObject::Create("InGame", SystemCanvas());
        const auto interface = scene->Add<UIInGameManager>();
        interface->MainPopupPanel = interface->SubPopupPanel = interface->InGameSubPanel = SystemCanvas();
        returns = scene->Add<InGameReturnManager>();
        // TicketsComeOnceADay expects this stage again as DailyRewardStage.
        UserStageData()->MaxStage = 20;
        Pass(0.05);
    }
    static int64_t Now() { return ServerClock().GetCurrentTimeStamp(); }
    static void GoTo(const DateTime& moment) { ServerClock().RefreshTimestamp(moment); }
    static Ref<CUIInGameOfflineRewardPopup> Popup() {
        return Popups()->GetOpenedPopupByName<CUIInGameOfflineRewardPopup>();
    }
    // The minutes that the popup names; 0 when there was no reward.
    int Return(int64_t lastAccess, const std::string& left) {
        // A popup left from the case before would otherwise be found after a check that gives
        // nothing.
        Popups()->CloseAllPopup();
        UserProfileData()->LastAccessTimestamp = lastAccess;
        if (!left.empty()) settings.SetText("OFFLINE", left);
        const bool isRewarded = returns->CheckOfflineReward();
        // The check uses up the device's stamp, whether or not it pays.
        EXPECT_FALSE(settings.Has("OFFLINE"));
        EXPECT_EQ(isRewarded, Popup().operator bool());
        // Without a reward the last access must stay as it was.
        EXPECT_EQ(UserProfileData()->LastAccessTimestamp, isRewarded ? Now() : lastAccess);
        return isRewarded ? std::stoi(Popup()->timeText->text) : 0;
    }
    static void Tap(const Ref<Button>& button) {
        input.Tap(&button->Object());
        Pass(0.05);
    }

    Ref<InGameReturnManager> returns;
};

TEST_F(ReturnTest, TheAbsenceBeginsWhereTheDeviceSaysWithinTenMinutes) {
    const int64_t hour = 3600, now = Now();
    // The device's stamp may move the start by ten minutes at most. With a last access 75 minutes
    // ago and a stamp of 60 minutes ago, the absence begins 65 minutes ago. A stamp older than the
    // last access, or one that is no number, changes nothing. Nine minutes pay nothing, and 20
    // hours are cut to 720 minutes.
    const struct {
        int64_t lastAccess;
        std::string left;
        int minutes;
    } cases[] = {
        {now - 540, "", 0},
        {now - 600, "", 10},
        {now - 20 * hour, "", 720},
        {now - hour - 300, ToText(now - hour), 60},
        {now - hour - 900, ToText(now - hour), 65},
        {now - hour, ToText(now - 2 * hour), 60},
        {now - hour, "soon", 60},
        {0, ToText(now - hour), 0},
    };
    for (const auto& c : cases) EXPECT_EQ(Return(c.lastAccess, c.left), c.minutes) << now - c.lastAccess;
}

TEST_F(ReturnTest, AnAdvertisementTriplesTheReward) {
    const double before = Count(DataId::Gold);
    ASSERT_EQ(Return(Now() - 3600, ""), 60);
    const double once = Count(DataId::Gold) - before;
    EXPECT_GT(once, 0);
    input.Back();
    Pass(0.05);
    ASSERT_TRUE(Popup()) << "only its buttons close it";

    Items().AddItem(DataId::AdSkip, 1);  // so that nothing has to be watched
    Tap(Popup()->adButton);
    // Return() has already credited one share, so the button adds two more, while the reward card
    // shows all three.
    EXPECT_EQ(Count(DataId::Gold), before + 3 * once);
    EXPECT_FALSE(Popup());
    const auto rewards = Popups()->GetOpenedPopupByName<CUIRewardPopup>();
    ASSERT_TRUE(rewards);
    EXPECT_EQ(rewards->uiRewardCardList[0]->Count(), 3 * once);
}

TEST_F(ReturnTest, TicketsComeOnceADay) {
    const int ticket = DataId::DungeonWeaponTicket;
    const double daily = 2;
    GoTo(DateTime::Of(2026, 6, 1, 23, 59, 0));
    returns->CheckRechargeAndResetItems();
    const double first = Count(ticket);
    returns->CheckRechargeAndResetItems();
    EXPECT_EQ(Count(ticket), first);
    EXPECT_EQ(UserStageData()->DailyRewardStage, 20);
    // Marked as received, so that the reset on the new day can be seen below.
    UserStageData()->ReceiveDailyReward();

    // From 23:59:00 this leads to 00:00:05, still too early; ten seconds later the tickets are
    // there.
    Pass(65);
    EXPECT_EQ(Count(ticket), first) << "a moment is left for the last ones of the day";
    Pass(10);
    EXPECT_EQ(Count(ticket), first + daily);
    EXPECT_FALSE(UserStageData()->IsReceivedDailyReward);

    returns->Object().Destroy();
    GoTo(DateTime::Of(2026, 6, 2, 23, 59, 0));
    Pass(90);
    EXPECT_EQ(Count(ticket), first + daily) << "outside the battle nobody asks";
}

TEST_F(ReturnTest, MissionsBeginAnewWithTheirDayOrWeek) {
    constexpr int friday = 5, saturday = 6, monday = 8;
    Quests().Setup();
    // Gives back the progress found after the check and leaves 5 behind. The next call for the
    // same list therefore tells a reset, 0, from a kept value, 5.
    const auto done = [this](int day, const CQuestManager::Missions& missions) {
        GoTo(DateTime::Of(2026, 6, day, 1, 0, 0));
        returns->CheckRechargeAndResetItems();
        return std::exchange(missions[0]->userQuestDetailData->ProgressValue, 5);
    };
    const auto &daily = Quests().inGameDailyMissionDataList, &weekly = Quests().inGameWeeklyMissionDataList;
    // These two calls only plant the 5; their results mean nothing.
    done(friday, daily);
    done(friday, weekly);
    EXPECT_EQ(done(saturday, daily), 0);
    EXPECT_EQ(done(saturday, weekly), 5);
    EXPECT_EQ(done(monday, weekly), 0);
}

}  // namespace lamp
