/*
 * Exercises what lies around the battle on the main screen: the stage map, the dark power-saving
 * popup, the back key, the ticket for kills and the golden hours. Each test starts on a cleared
 * field, writes records or counters close to the point of interest, and then lets taps, time or
 * the clock carry them over it. Widgets, managers and records are the shared live objects, so
 * references taken early show later changes. Several checks depend on how long a press or a wait
 * lasts, so those lengths should be changed with care.
 */
#include <SDL.h>

#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/base/Clock.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/CanvasView.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/InGameHotTimeManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/framework/UIInGameOverlays.h"
#include "lampwright/ui/main/CUIInGamePowerSaveModePopup.h"
#include "lampwright/ui/main/CUIInGameStagePopup.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/UIInGameReceivedInfoPanel.h"

namespace lamp {

struct MainPopupsTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        ClearField();
    }
    static Ref<InGamePanel> Hud() { return UIInGameManager::Instance()->InGamePanel; }
    // Names the object rather than a point on the screen, and does not check first that it is
    // active.
    static void Tap(const Ref<Component>& widget) {
        input.Tap(&widget->Object());
        Pass(0.5);
    }
    static void OpenMenu(MenuId menu) {
        Tap(Hud()->inGameExpandMenuPanel->expandButton);
        Tap(Hud()->inGameExpandMenuPanel->ButtonOf(menu));
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
};

TEST_F(MainPopupsTest, TheMapClaimsTheWorldsRewardsAndTravels) {
    Road().MaxStage = 60;  // in the second world
    Road().CurStage = 3;
    // The stages were written straight into the record, so the rewards have to be worked out
    // before the map opens.
    Map().CheckCanReceiveRetreatReward();
    OpenMenu(MenuId::Stage);
    const auto map = Popups()->GetOpenedPopupByName<CUIInGameStagePopup>();
    ASSERT_TRUE(map);
    // The map opens at the hero's own world, the first, so there is no way left; the dot on the
    // right tells of the second world's reward, which stage 60 has already earned.
    EXPECT_FALSE(map->leftButton->Object().IsShown());
    EXPECT_TRUE(map->rightButtonRedDot->Object().IsShown());
    EXPECT_FALSE(map->moveButton->Object().IsShown()) << "he is there";
    // The hero steps from 3 to 4 while the map still has 3 chosen, so travelling there makes sense
    // again.
    Map().AddStageLevel();
    EXPECT_TRUE(map->moveButton->Object().IsShown()) << "he has gone on";

    const double before = Count(DataId::Jewel);
    Tap(map->worldReachedRewardItemCard);
    EXPECT_EQ(Count(DataId::Jewel), before + Charts().GetWorldData(1)->World_Reward);
    Popups()->ClosePopup("UIRewardPopup");
    Tap(map->worldReachedRewardItemCard);
    EXPECT_EQ(Count(DataId::Jewel), before + Charts().GetWorldData(1)->World_Reward) << "once";

    // Turning to the second world chooses its furthest stage, and the move must land on 60, not on
    // the world's first stage.
    Tap(map->rightButton);
    EXPECT_EQ(map->worldReachedRewardItemCard->Count(), Charts().GetWorldData(2)->World_Reward);
    Tap(map->moveButton);
    Pass(2);
    EXPECT_EQ(Road().CurStage, 60);
    EXPECT_FALSE(map->isOpened());
}

TEST_F(MainPopupsTest, WhoChoosesAStageWhileTheBattleChangesGetsThereAllTheSame) {
    const auto& announcement = UIInGameManager::Instance()->InGameEffectPanel->bossAppearEffectSG;
    constexpr double inTheDark = 0.75;  // its rows have been read
    // Three moments for the tap: right after a boss is called, in the dark of that change, and in
    // the dark of a change to the normal stage. In each the player's choice must win over the
    // change under way.
    for (const auto& [next, moment] : {std::pair(InGameType::Stage_Boss, 0.0),
                                       {InGameType::Stage_Boss, inTheDark},
                                       {InGameType::Stage_Normal, inTheDark}}) {
        Road().MaxStage = 30;
        Map().SetStageLevel(30);
        const auto map = Open<CUIInGameStagePopup>();
        // Buttons count from 0, so button 9 is stage 10, shown as 1-10.
        map->OnClickMenuButtons(9);
        Battle().ChangeController(next);
        Pass(moment);
        Tap(map->moveButton);
        EXPECT_FALSE(map->isOpened());
        Pass(0.5);
        // By now a boss called earlier would be announced; the announcement has to be dropped
        // along with the change.
        EXPECT_FALSE(announcement->Object().IsActive()) << "he goes elsewhere";
        Pass(2);
        EXPECT_EQ(Battle().CurInGameType, InGameType::Stage_Normal);
        EXPECT_EQ(Hud()->InGameGaugeBarPanel->infoText->text, "STAGE 1-10");
        EXPECT_EQ(Road().CurStage, 10);
    }
}

TEST_F(MainPopupsTest, TheMapTellsOfTheRewardOfAWorldThatTheHeroReachesMeanwhile) {
    Road().MaxStage = Road().CurStage = 50;  // the last one of its world
    Map().SetStageLevel(50);
    const auto map = Open<CUIInGameStagePopup>();
    Pass(0.5);
    EXPECT_FALSE(map->rightButtonRedDot->Object().IsShown());
    // Stage 51 is the first of the next world, and reaching it is what earns that world's reward.
    // The open map must show the dot at once.
    Map().AddStageLevel();
    EXPECT_TRUE(map->rightButtonRedDot->Object().IsShown());
}

TEST_F(MainPopupsTest, TheLampIsTurnedLowWhenNobodyTouchesItAndBrightensWhenHeld) {
    // One second carries the idle time from 299.5 to 300.5, past the limit, without a wait of five
    // minutes.
    Battle().curPowerSaveTime = 299.5f;
    Pass(1);
    const auto dark = Popups()->GetOpenedPopupByName<CUIInGamePowerSaveModePopup>();
    ASSERT_TRUE(dark);
    EXPECT_FALSE(Hud()->Canvas->visible);
    // Gains of the same item are added up, so two lots of 100 gold make one entry of 200 and the
    // jewels a second one.
    Items().AddItem(DataId::Gold, 100);
    Items().AddItem(DataId::Gold, 100);
    Items().AddItem(DataId::Jewel, 5);
    Pass(0.5);
    ASSERT_EQ(dark->rewardItemDatas.size(), 2u);
    EXPECT_EQ(dark->rewardItemDatas[0].Count, 200);
    Road().CurStage = 60;
    Pass(0.5);
    EXPECT_EQ(dark->worldNameText->text, Charts().ConvertStageToStringFormat(60)) << "he goes on unseen";
    const auto behind = Open<CUIInGameStagePopup>();
    input.Back();
    Pass(0.5);
    EXPECT_TRUE(behind->isOpened() && dark->isOpened()) << "what nobody sees hears no key";

    // A hold of 1.5 s is too short, and releasing it must not leave a part to build on. Then 2.5 s
    // without a break is enough, even when the finger rests on a reward card.
    input.Press({300, 300});
    Pass(1.5);
    input.Release();
    Pass(1);
    EXPECT_TRUE(dark->isOpened());
    input.Press(dark->rewardCardList[0]->Object().GetRect()->InWorld().Centre());
    Pass(2.5);
    input.Release();
    Pass(0.5);
    EXPECT_FALSE(dark->isOpened());
    EXPECT_TRUE(Hud()->Canvas->visible);
    // Had the idle time kept its old value, this second would bring the dark straight back.
    Pass(1);
    EXPECT_FALSE(dark->isOpened()) << "the time without a touch begins anew";
}

TEST_F(MainPopupsTest, TheDarkIsQuietUntilItBrightens) {
    Battle().curPowerSaveTime = 299.9f;
    Pass(0.5);
    const Ref<CSoundManager> sounds = CSoundManager::Instance();
    // Music asked for in the dark is silent but remembered: it plays after brightening without
    // being asked for again. An effect sound is dropped and must be played anew.
    sounds->PlayBgm(BGMType::Dungeon_Tower);
    Pass(3);
    EXPECT_FALSE(sounds->bgmSource->IsPlaying());
    sounds->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::LevelUp);
    EXPECT_FALSE(sounds->effectAudioSource[1]->IsPlaying()) << "it would ring all night";
    input.Press({300, 300});
    Pass(2.5);
    input.Release();
    Pass(0.5);
    EXPECT_TRUE(sounds->bgmSource->IsPlaying());
    sounds->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::LevelUp);
    EXPECT_TRUE(sounds->effectAudioSource[1]->IsPlaying());
}

// Counts how often it is drawn.
struct Counted final : Graphic {
    // Draw is const, so the count has to be mutable.
    mutable int times = 0;
    void Draw(Painter&, const Transform2D&, float) const override { ++times; }
};
DESCRIBE(Counted, Graphic)

TEST_F(MainPopupsTest, ASleepingHeroIsHardlyEverDrawnAndNothingBehindHim) {
    // Must be set before the window opens, because SDL chooses its video driver then; the dummy
    // one needs no display.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    screen.OpenWindow("test");
    Battle().curPowerSaveTime = 299.9f;
    Pass(4);
    const auto dark = Popups()->GetOpenedPopupByName<CUIInGamePowerSaveModePopup>();
    // The counter hangs on an object inside the dark popup, so it counts how often that popup is
    // drawn.
    const Ref<Counted> counted = dark->SG->Object().Add<Counted>();
    Pass(1);
    // At rest a handful of drawings a second will do, while a held press must bring at least
    // fifty.
    EXPECT_LE(counted->times, 8) << "the machine works all night";
    const auto isPlaceHidden = [] {
        CanvasView view;
        view.AddScreen();
        return view.SkipCovered();
    };
    EXPECT_TRUE(isPlaceHidden());
    // One second is too short to brighten the popup, but long enough to raise the rate and to have
    // the place behind it drawn again.
    input.Press({300, 300});
    Pass(1);
    EXPECT_GE(counted->times, 50) << "the flame rises smoothly";
    EXPECT_FALSE(isPlaceHidden()) << "it may be a new one, and would be blurred when it brightens";
    input.Release();
    Pass(4);
    counted->times = 0;
    // Pushes by hand the event SDL sends when a covered window comes into view. The resting rate
    // would give about one drawing in 0.1 s, so five or more show that the popup answers it.
    SDL_Event uncovered{SDL_WINDOWEVENT};
    uncovered.window.event = SDL_WINDOWEVENT_EXPOSED;
    SDL_PushEvent(&uncovered);
    screen.Poll();
    Pass(0.1);
    EXPECT_GE(counted->times, 5) << "the window stays empty where another one stood";
    screen.Close();
}

TEST_F(MainPopupsTest, ACompanionWhoComesInTheDarkIsSeenWhenItBrightens) {
    Battle().curPowerSaveTime = 299.9f;
    Pass(0.5);
    const Ref<InGamePartnerManager> partners = InGamePartnerManager::Instance();
    // The companion arrives while the battle is not shown, so brightening has to reach actors that
    // were not there when it went dark.
    partners->AddPartner(PartnerDataList()[0], 1);
    partners->EquipPartner(1, 1, PartnerDataList()[0]);
    input.Press({300, 300});
    Pass(2.5);
    input.Release();
    EXPECT_TRUE(Actors().Partners.at(0)->SA->visible);
}

TEST_F(MainPopupsTest, TheBackKeyFoldsWhatIsUnfoldedBeforeItAsksToQuit) {
    const auto earnings = Hud()->GetBelow<UIInGameReceivedInfoPanel>(true);
    const Ref<UIInGameExpandMenuPanel> menu = Hud()->inGameExpandMenuPanel;
    Tap(earnings->showButton);
    Tap(menu->expandButton);
    const auto unfolded = [&] {
        // Adds two yes-or-no answers, so the result runs from 0 to 2.
        return earnings->content->Object().IsShown() + menu->expandPanel->Object().IsShown();
    };
    // The first two presses fold one thing each, 2 to 1 to 0, with no popup open. The third, made
    // in the round where nothing is unfolded, opens the question.
    for (int left = 2; left >= 0; --left) {
        EXPECT_EQ(unfolded(), left);
        EXPECT_FALSE(Popups()->IsOpenPopup());
        input.Back();
        Pass(0.5);
    }
    EXPECT_TRUE(Popups()->isOpened("UIConfirmPopup"));
}

TEST_F(MainPopupsTest, SoManyKillsOnTheRoadBringATicket) {
    const auto panel = Hud()->GetBelow<UIInGameReceivedInfoPanel>(true);
    double& kills = UserGoodsData()->WaveTicketKillCount;
    // Two kills short of the ticket, so the second one reaches the number exactly: the count falls
    // back to 0 and one ticket comes.
    kills = Tunables().StageTicket - 2;
    const double before = Count(DataId::DungeonCreatorTicket);
    for (int i = 0; i < 2; ++i) {
        Kill(Put(3));
        Pass(0.1);
    }
    EXPECT_EQ(kills, 0);
    EXPECT_EQ(Count(DataId::DungeonCreatorTicket), before + 1);
    Tap(panel->showButton);
    // The panel has its own count, which ran on while it was folded. Refreshing sets it to 0.
    EXPECT_EQ(panel->killCountText->text, "2");
    Tap(panel->refreshButton);
    EXPECT_EQ(panel->killCountText->text, "0");
}

TEST_F(MainPopupsTest, GoldenHoursComeEachDayAndLastForTheYoung) {
    const auto button = Hud()->inGameEventPanel->inGameHotTimeButton;
    const auto hours = InGameHotTimeManager::Instance();
    const auto& tunables = Tunables();
    CUserProfileData& profile = *UserProfileData();
    profile.Server = tunables.HotTime_Servers[0];
    // The limit itself still belongs to the young: at this level the bonus has no end, and one
    // level more ends it without another Setup.
    profile.Level = tunables.HotTime_UserLevel;
    button->Setup();
    EXPECT_TRUE(hours->hotTime.isHotTimeBuffInfinite);
    profile.AddLevel(1);
    EXPECT_FALSE(hours->hotTime.isHotTimeBuffInfinite);

    // On weekdays the hours run from 11 to 13, at the weekend from 9 to 15. The next day and hour
    // name the start of the running span, or of the coming one when none runs: Friday at 12:59
    // still gives Friday 11, at 13:01 Saturday 9.
    const struct {
        int day, hour, minute;
        bool isOn;
        int nextDay, nextHour;
    } cases[] = {// the 1st of January 2027 is a Friday
                 {1, 10, 59, false, 1, 11},
                 {1, 12, 59, true, 1, 11},
                 {1, 13, 1, false, 2, 9},
                 {2, 14, 30, true, 2, 9},
                 {3, 15, 1, false, 4, 11}};
    for (const auto& each : cases) {
        ServerClock().RefreshTimestamp(DateTime::Of(2027, 1, each.day, each.hour, each.minute));
        button->Setup();
        EXPECT_EQ(hours->IsActiveHotTimeBuff(), each.isOn) << each.day << " " << each.hour;
        EXPECT_EQ(hours->hotTime.startTimestamp,
                  DateTime::Of(2027, 1, each.nextDay, each.nextHour).UnixSeconds());
    }
    // The last case left the clock at Sunday 15:01, so a day later it is Monday 15:01 and that
    // day's hours were skipped whole. Twenty hours more make it Tuesday 11:01, just inside the
    // next span.
    clock.SkipWallTime(86400);  // the machine sleeps through those of Monday
    Pass(1);
    EXPECT_FALSE(hours->IsActiveHotTimeBuff());
    clock.SkipWallTime(20 * 3600.0);
    Pass(1);
    EXPECT_TRUE(hours->IsActiveHotTimeBuff()) << "Tuesday's come all the same";
}

}  // namespace lamp
