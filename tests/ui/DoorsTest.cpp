/*
 * Tests the way into dungeons, the result screen after a fight and the choice of lines in the
 * accessory dungeon. The fixtures build on one another: the first raises the hero and opens the
 * hall, the second enters a real fight, stops it and shows a result of the test's choosing, and
 * the third waits inside an accessory run until the choice appears. Many checks change items,
 * levels or the clock while a screen is open and expect it to follow without being told. Loading
 * and fights take time, so changes of mode are awaited with Until rather than assumed.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/dungeon/CUIInGameAccDungeonSelectPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_SkillPanel.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonResultPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonSelectPopup.h"
#include "lampwright/ui/dungeon/StepEntry.h"
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// A player who has come far enough for every door, in the hall.
struct DoorsTest : BattleTest {
    // Opened once in SetUp and used by Enter. A test that leaves the hall has to fetch the new
    // popup before it goes on.
    Ref<CUIInGameDungeonSelectPopup> hall;

    void SetUp() override {
        BattleTest::SetUp();
        // The hero is raised before the hall opens, so that its cards start out unlocked.
        Road().MaxStage = 1000;
        UserProfileData()->Level = 10000;
        hall = Open<CUIInGameDungeonSelectPopup>();
        Pass(0.5);
    }
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        ASSERT_TRUE(widget->Object().IsShown());
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.6);
    }
    static CUserDungeonData& Climbed() { return *UserDungeonData(); }
    static double Count(int item) { return Items().GetItemCount(Items().GetItemData(item)); }
    static Ref<CUIInGameDungeonPopup> Door() {
        return Popups()->GetOpenedPopupByName<CUIInGameDungeonPopup>();
    }
    // Goes through the hall that is already open, and can be called again while a door is open.
    // Gives an empty Ref when no dungeon popup came up.
    template <class Tab>
    Ref<Tab> Enter(DungeonType content) {
        hall->OnClickUIInGameDungeonCards(content);
        Pass(0.6);
        return Door() ? Door()->curOpenedPanel.template As<Tab>() : Ref<Tab>();
    }
};

TEST_F(DoorsTest, FromTheMainScreenIntoTheFightByTaps) {
    UserQuestData()->CreateGuideQuest(23, 0, false);  // all main menus are open
    EnterBattle();
    Tap(UIInGameManager::Instance()->InGamePanel->ArrUIInGameMainButtons.at(4));
    // The hall from SetUp is replaced by the one that the tap on the main button has opened.
    hall = Popups()->GetOpenedPopupByName<CUIInGameDungeonSelectPopup>();
    ASSERT_TRUE(hall);
    Tap(hall->menuButtons[1]);
    const auto cards = hall->panels[1].As<CUIInGameDungeonSelectPopup_DungeonPanel>()->cards;
    // Found by world id, so the order of the cards on the panel does not matter.
    const auto smithy =
        std::ranges::find(cards, 1005, [](const auto& card) { return card->WorldData()->World_Id; });
    // Brings the count to exactly one, the ticket this door asks for.
    Items().AddItem(51, 1 - Count(51));
    Tap(*smithy);
    ASSERT_TRUE(Door());
    Tap(Door()->curOpenedPanel->entranceButton);
    EXPECT_TRUE(Until([] { return Battle().CurInGameType == InGameType::Dungeon_Weapon; }));
    EXPECT_FALSE(Door()) << "the fight closes all screens";
}

// WhyClosed gives something that tests false while nothing bars the way. One stage short of the
// limit is enough to keep the door shut.
TEST_F(DoorsTest, AClosedDoorSaysWhatOpensIt) {
    const CWorldData& tower = *Charts().GetWorldData(1001);
    EXPECT_FALSE(WhyClosed(tower));
    Road().MaxStage = tower.Stage_Limit - 1;
    Tap(hall->panels[0].As<CUIInGameDungeonSelectPopup_DungeonPanel>()->cards[0]);
    EXPECT_FALSE(Door());
}

// The hall stays open throughout and is not refreshed by the test: the locks must go by themselves
// when the hero passes the limit, first by stage, then by level.
TEST_F(DoorsTest, TheHallOpensADoorAsSoonAsTheHeroHasComeSoFar) {
    const auto tower = hall->panels[0].As<CUIInGameDungeonSelectPopup_DungeonPanel>()->cards[0];
    const int stage = tower->WorldData()->Stage_Limit;
    // One below the limit, so that the single AddStageLevel further down lands exactly on it. The
    // limit itself already opens the door.
    Road().MaxStage = Road().CurStage = stage - 1;
    Map().SetStageLevel(stage - 1);
    EXPECT_TRUE(tower->lockPanel->Object().IsActive());
    Map().AddStageLevel();
    EXPECT_FALSE(tower->lockPanel->Object().IsActive());

    // The stage is put back high, which leaves the hero level as the one thing that still bars the
    // accessory dungeon.
    Road().MaxStage = 1000;
    UserProfileData()->Level = Tunables().Acc_Open_Level - 1;
    hall->ShowCard(DungeonType::Acc);
    const auto& cards = hall->CurOpenedPanel.As<CUIInGameDungeonSelectPopup_DungeonPanel>()->cards;
    const auto maze = *std::ranges::find(cards, DungeonType::Acc,
                                         [](const auto& card) { return card->WorldData()->DungeonType; });
    EXPECT_TRUE(maze->lockPanel->Object().IsActive());
    UserProfileData()->AddLevel(1);
    EXPECT_FALSE(maze->lockPanel->Object().IsActive());
}

// The tab is entered once, and the price has to change colour in both directions as the ticket
// comes and goes.
TEST_F(DoorsTest, APriceIsNoLongerRedOnceTheHeroHasEarnedIt) {
    Items().AddItem(51, -Count(51));
    const auto tab = Enter<LadderTab>(DungeonType::Weapon);
    ASSERT_TRUE(tab);
    // A reference to the label's own colour, so each check below sees its present value. A low
    // green part stands for red.
    const Colour& colour = tab->entranceButton->countText->colour;
    EXPECT_LT(colour.g, 0.6f);
    Items().AddItem(51, 1);
    EXPECT_EQ(colour.g, 1);
    Items().AddItem(51, -1);
    EXPECT_LT(colour.g, 0.6f);
}

// A day passes while the tab is open. Tickets, price colour and the bonus mark must follow, yet
// the step the player has picked must stay.
TEST_F(DoorsTest, AnOpenDoorShowsTheTicketsOfTheNewDay) {
    Items().AddItem(54, -Count(54));
    const auto tab = Enter<CUIInGameDungeonPopup_SkillPanel>(DungeonType::Skill);
    ASSERT_TRUE(tab);
    // With the first step cleared, Refresh goes on to the second and the left arrow returns to the
    // first. The chosen step thus differs from the one the tab would pick by itself, which gives
    // the last check its meaning.
    Climbed().SetDungeonClearLevel(tab->step);
    tab->Refresh();
    Tap(tab->leftButton);
    const CDungeonDataBase* chosen = tab->step;
    const float tooPoor = tab->entranceButton->countText->colour.g;
    EXPECT_FALSE(tab->bonusImage->Object().IsActive()) << "Thursday belongs to another element";
    clock.SkipWallTime(24 * 3600);
    // Brings the new day's tickets; moving the clock alone is not relied on.
    Battle().CheckRechargeAndResetItems();
    EXPECT_GT(Count(54), 0);
    EXPECT_GT(tab->entranceButton->countText->colour.g, tooPoor);
    EXPECT_TRUE(tab->bonusImage->Object().IsActive());
    EXPECT_EQ(tab->step, chosen);
}

TEST_F(DoorsTest, TheLadderShowsWhatIsNextAndLeadsNoFarther) {
    // The tab shows the step after the last cleared one and stops at the end of the chart. Numbers
    // start again after 120, so step 121 reads as 1 and the last, 160, as 160 - 120 = 40, both
    // marked Hard.
    struct {
        int cleared, shown;
        const char* text;
    } const cases[] = {{0, 1, "1"}, {7, 8, "8"}, {120, 121, "1"}, {100000, 160, "40"}};
    Ref<LadderTab> tab;
    for (const auto& each : cases) {
        SCOPED_TRACE(each.cleared);
        Climbed().WeaponClearLevel = each.cleared;
        tab = Enter<LadderTab>(DungeonType::Weapon);
        ASSERT_TRUE(tab && tab->step);
        EXPECT_EQ(tab->step->Stage_Id, each.shown);
        EXPECT_EQ(tab->difficultText->text, Localized("Name_Step", {each.text}));
        EXPECT_EQ(tab->difficultTypeText->text, each.shown > 120 ? "Hard" : "Normal");
    }
    Climbed().WeaponClearLevel = 7;
    tab->Refresh();
    // Clicks the card with this number and returns the step selected afterwards. A refused click
    // leaves the former choice: with 7 cleared, 8 may be chosen, but 9 leaves it at 3.
    const auto choose = [&](int number) {
        for (size_t i = 0; i < tab->difficultCardList.size(); ++i)
            if (tab->difficultCardList[i]->DungeonDataBase()->Stage_Id == number)
                tab->OnClickDifficultCard(static_cast<int>(i));
        return tab->step->Stage_Id;
    };
    EXPECT_EQ(choose(3), 3);
    EXPECT_EQ(choose(9), 3) << "he has not come so far";
    EXPECT_EQ(choose(8), 8);
}

// Level 5 cleared means row 4 of the zero-based list pays. Three tickets give three times its
// first reward value, and all three are used up.
TEST_F(DoorsTest, ASweepPaysTheHighestClearedStepForEachTicket) {
    Climbed().WeaponClearLevel = 5;
    Items().AddItem(51, 3 - Count(51));
    const auto tab = Enter<LadderTab>(DungeonType::Weapon);
    const double before = Count(8);
    const CDungeonDataBase& swept = *DungeonWeaponDataList()[4];
    Tap(tab->sweepButton);
    const auto calculator = Popups()->GetOpenedPopupByName<CUIInGameCalculatorPopup>();
    ASSERT_TRUE(calculator);
    Tap(calculator->maxButton);
    Tap(calculator->confirmButton);
    EXPECT_EQ(Count(51), 0);
    EXPECT_EQ(Count(8), before + 3 * swept.Stage_Reward_Values[0]);
    EXPECT_TRUE(Popups()->isOpened("UIRewardPopup"));
    Popups()->ClosePopup("UIRewardPopup");
    Pass(0.5);
    // Both buttons are tried without a ticket; neither may open the calculator or start a fight.
    Tap(tab->sweepButton);
    Tap(tab->entranceButton);
    EXPECT_FALSE(Popups()->isOpened("UIInGameCalculatorPopup")) << "no ticket";
    EXPECT_EQ(Battle().CurInGameType, InGameType::Stage_Normal);
}

// A fight that has just been decided.
struct ResultTest : DoorsTest {
    Ref<CUIInGameDungeonResultPopup> result;

    // Brings up the result screen without playing the fight out. The step is entered for real, so
    // the map and the mode are those of a true run, then the battle is stopped before it can reach
    // a result of its own, and isClear decides what the screen reports.
    void Show(const CDungeonDataBase* step, bool isClear) {
        ASSERT_TRUE(EnterContent(step));
        ASSERT_TRUE(Until([&] {
            // An accessory run opens its choice of lines before the fight starts, so that popup
            // counts as having arrived too.
            return Battle().CurInGameType == ModeOf(step->DungeonType) &&
                   (Battle().curController->IsStartInGame() ||
                    Popups()->isOpened("UIInGameAccDungeonSelectPopup"));
        }));
        Battle().curController->StopBattle();
        const Ref<UIInGameManager> root = UIInGameManager::Instance();
        result = root->ShowPopup<CUIInGameDungeonResultPopup>(root->SubPopupPanel);
        const CWorldData* world = Charts().GetWorldData(step->World_Id);
        // Accessory results take the won piece as well, which is really added to the player's box
        // here.
        if (step->DungeonType == DungeonType::Acc)
            result->Setup(world, step, AddAccItem(Items().inGameCraftAccItemData), false, isClear);
        else
            result->Setup(world, step, isClear, "");
        Pass(0.3);
    }
    // Compares the row by address and waits for the map change to end, so it fails if another step
    // was entered or loading hangs.
    static bool IsIn(const CDungeonDataBase* step) {
        return Until([&] { return Map().DungeonData() == step && !Map().isChangingMap; });
    }
};

// Plays a chain of results on the same road: a win with the switch on leads to the next step, a
// loss offers a retry but no next step, and a loss without a ticket leads back to the dungeon
// popup.
TEST_F(ResultTest, WithTheSwitchOnTheNextStepFollowsByItself) {
    const auto& steps = DungeonWeaponDataList();
    Items().AddItem(51, 1 - Count(51));
    Show(steps[0], true);
    EXPECT_FALSE(result->retryButton->Object().IsActive());
    Tap(result->autoChallengeToggle);
    EXPECT_TRUE(result->autoChallengeToggle->IsOn());
    // No button is tapped here; the screen must close and go on by itself within this time.
    Pass(5);
    EXPECT_TRUE(IsIn(steps[1]));
    EXPECT_TRUE(Map().IsDungeonAutoChallenge);
    EXPECT_FALSE(result->isOpened());

    Show(steps[1], false);
    EXPECT_FALSE(result->autoChallengeToggle->IsOn()) << "it was lost";
    EXPECT_FALSE(result->nextButton->Object().IsActive());
    Tap(result->retryButton);
    EXPECT_TRUE(IsIn(steps[1]));
    // The ticket is taken away because the retry button depends on it. Entering through Show still
    // works without one.
    Items().AddItem(51, -1);
    Show(steps[1], false);
    EXPECT_FALSE(result->retryButton->Object().IsActive()) << "no ticket";
    Quests().curGuideQuest = nullptr;
    Pass(5);
    EXPECT_TRUE(Until([] { return Door() && Door()->curOpenedPanel; })) << "where he came from";
    EXPECT_EQ(Battle().CurInGameType, InGameType::Stage_Normal);
    EXPECT_EQ(Door()->worldData->World_Id, 1005);
}

// Show has put one accessory into the box, so a limit of 1 makes it full. The result screen must
// then switch off the repeated runs and offer neither retry nor next step.
TEST_F(ResultTest, AFullBoxEndsTheRunsAndCostsNothing) {
    const CDungeonDataBase* step = DungeonAccDataList()[0];
    Items().AddItem(109, 5 - Count(109));
    // Set before the result is shown, so that the switch being off later is due to the full box.
    Map().IsDungeonAutoRetry = true;
    Show(step, true);
    EXPECT_TRUE(result->retryButton->Object().IsActive());
    Tunables().Acc_MaxItem_Count = 1;
    result->Setup(Charts().GetWorldData(1010), step, nullptr, false, true);
    EXPECT_FALSE(result->autoRetryToggle->IsOn());
    EXPECT_FALSE(result->retryButton->Object().IsActive());
    EXPECT_FALSE(result->nextButton->Object().IsActive());
    // A refused entry must leave the tickets alone: 5 stay 5.
    EXPECT_FALSE(EnterStep(step));
    EXPECT_EQ(Count(109), 5);
    // Another kind of accessory goes into a box that still has room, so the same step opens and
    // takes one ticket, 5 to 4.
    Map().AccDungeonItemType = AccItemType::Earring;
    EXPECT_TRUE(EnterStep(step));
    EXPECT_EQ(Count(109), 4);
}

// Offers earned by tower floors are held back while the result screen is up and appear after the
// return to the normal stage.
TEST_F(ResultTest, APackageThatWasWonWaitsForTheRoad) {
    const auto isOffered = [] { return Popups()->isOpened("UIInGameSuddenPackagePopup"); };
    const auto& floors = TowerDataList();
    Show(floors[8], true);
    // Two floors bring two offers, yet closing the popup once must be enough, since one popup
    // shows both.
    for (const int floor : {9, 49}) Map().AddContentsLevel(floors[floor]);
    Pass(1);
    EXPECT_FALSE(isOffered());
    Tap(result->returnButton);
    ASSERT_TRUE(Until(isOffered));
    EXPECT_EQ(Battle().CurInGameType, InGameType::Stage_Normal);
    input.Back();
    Pass(1);
    EXPECT_FALSE(isOffered()) << "its arrows have led to the other";

    Show(floors[8], true);
    Map().AddContentsLevel(floors[79]);
    Pass(1);
    // Emptying the list stands for an offer that ran out while it was waiting; the return must
    // then bring up no popup.
    Offers().OpenSuddenShopItemDataList.clear();
    Tap(result->returnButton);
    EXPECT_FALSE(Until(isOffered, 5)) << "its time was over";
}

struct EngravingTest : DoorsTest {
    Ref<CUIInGameAccDungeonSelectPopup> screen;
    int remain = 2;

    // The screen is fetched inside the wait, so it is set as soon as the popup opens. EnterStep
    // takes a ticket, hence the items beforehand.
    void SetUp() override {
        DoorsTest::SetUp();
        Items().AddItem(109, 5);
        ASSERT_TRUE(EnterStep(DungeonAccDataList()[0]));
        ASSERT_TRUE(Until([&] {
            screen = Popups()->GetOpenedPopupByName<CUIInGameAccDungeonSelectPopup>();
            return static_cast<bool>(screen);
        }));
        Pass(0.5);
    }
    // Number of lines already engraved on the piece of the current run.
    static size_t Lines() { return AccessoryPiece(Items().inGameCraftAccItemData)->StatDataList.size(); }
};

// Automatic choice must pause while the question about leaving is open, and go on once it is
// cancelled, even when other popups are due at that moment.
TEST_F(EngravingTest, TheBestLineIsTakenUnlessThePlayerIsAsked) {
    Tap(screen->autoSelectToggle);
    Tap(screen->exitButton);
    Pass(8);
    EXPECT_EQ(Lines(), 0) << "he is being asked whether to leave";
    Popups()->GetOpenedPopupByName<CUIConfirmPopup>()->OnClickCancelButton();
    GradeType best{};
    // Finds the highest grade on offer; the first line of the piece has to carry it.
    for (const auto& card : screen->accSelectCards) best = std::max(best, card->Option().statGrade);
    Battle().curPowerSaveTime = 299.9f;                    // the screen that saves power asks nothing,
    InGameBuffManager::Instance()->OnEndWalkBuff.Raise();  // nor does the walk's
    ASSERT_TRUE(Until([] { return Lines() == 1; }));
    EXPECT_EQ(AccessoryPiece(Items().inGameCraftAccItemData)->StatDataList[0]->Grade, best);
    EXPECT_TRUE(Battle().curController->IsStartInGame());
}

// Leaves a run after one line has been engraved and the next choice is open. The piece must reach
// the player's rings with exactly that line.
TEST_F(EngravingTest, WhoLeavesBetweenWavesKeepsHisLines) {
    Tap(screen->accSelectCards[0]);
    EXPECT_TRUE(screen->statInfoCards[0]->Object().IsActive()) << "it is being engraved";
    ASSERT_TRUE(Until([] { return Battle().curController->IsStartInGame(); }));
    // The condition is polled, so it keeps killing whatever has appeared until the choice opens
    // again with no card taken.
    ASSERT_TRUE(Until([&] {
        for (const auto& foe : Actors().GetCurAliveMonsters()) Kill(foe);
        return screen->isOpened() && !screen->selectCard;
    }));
    Pass(0.5);
    Items().AddItem(DataId::AdSkip, 1);
    Tap(screen->changeButton);
    EXPECT_EQ(screen->remainCount, 1);
    // Switched on just before leaving, to show that ending the run clears it.
    Map().IsAccDungeonAutoSelect = true;
    Tap(screen->exitButton);
    Popups()->GetOpenedPopupByName<CUIConfirmPopup>()->OnClickConfirmButton();
    Pass(0.5);
    EXPECT_TRUE(Popups()->isOpened("UIInGameDungeonResultPopup"));
    EXPECT_FALSE(screen->isOpened());
    EXPECT_FALSE(Map().IsAccDungeonAutoSelect) << "the next run begins without it";
    ASSERT_EQ(UserRingData()->ItemDataList.size(), 1u);
    EXPECT_EQ(UserRingData()->ItemDataList[0]->StatDataList.size(), 1u);
}

}  // namespace lamp
