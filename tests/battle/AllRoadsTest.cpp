/*
 * Plays through each entrance to a fight by taps alone and checks that the right fight starts,
 * that tickets are taken when they should be, and that the player gets back to the road. ShowDoor
 * opens the popup where a fight is entered, and Enter taps its button and waits for the fight.
 * While time passes in Walk and WalkUntil the foes on the road are killed at once, so bosses and
 * map changes keep coming in between. That is why nearly each step waits for a condition and not
 * for a fixed time.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/dungeon/CUIInGameAccDungeonSelectPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonResultPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonSelectPopup.h"
#include "lampwright/ui/dungeon/WorldCards.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/SideButtons.h"
#include "lampwright/ui/ranking/CUIInGameArenaPopup.h"
#include "services/Operations.h"

namespace lamp {
namespace {

// A player for whom every door is open. On the road his blows are deadly: bosses come one after another, also
// while he reads. All that he does is a tap.
struct AllRoadsTest : BattleTest {
    // Stage, level, ranks, guide quest and guild are all set before the battle is entered, so that
    // its screen is built with everything unlocked.
    void SetUp() override {
        BattleTest::SetUp();
        CUserProfileData& profile = *UserProfileData();
        Road().MaxStage = Road().CurStage = 400;
        profile.Level = 10000;
        // Takes each rank that a player of this level could have reached, as the level by itself
        // does not grant them.
        for (const CCharGradeData* rank : CharGradeDataList())
            if (rank->Level <= profile.Level)
                profile.SetCharGradeLevel(rank->CharGrade_Id, rank->CharGrade_Type);
        UserQuestData()->CreateGuideQuest(GuideQuestDataList().back()->Quest_Id, 0, true);
        CBackendRankingManager::Instance()->SetRankTableListData({});
        ASSERT_TRUE(backend.Wait(CreateGuild("Lamps", 6, {}, {})).success);
        EnterBattle();
        Pass(1);
    }
    static const Ref<InGamePanel>& Hud() { return UIInGameManager::Instance()->InGamePanel; }
    static double Count(int item) { return Items().GetItemCount(Items().GetItemData(item)); }
    // Sets an exact amount by adding the difference, which may be negative: with 3 in the bag and
    // 1 wanted, -2 is added.
    static void Have(int item, double count) { Items().AddItem(item, count - Count(item)); }

    // Asserts that the widget can be seen, so a hidden button fails the test instead of being
    // tapped in vain. An assertion leaves only this function, hence the checks for fatal failures
    // around the callers.
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        ASSERT_TRUE(widget && widget->Object().IsShown());
        input.Tap(&widget->Object());
        Walk(0.7);
    }
    // True as soon as the condition is met.
    template <class Condition>
    static bool WalkUntil(Condition isMet, double seconds = 60) {
        // The foes are killed before the condition is asked, at each step of the wait. Away from
        // the road they are left alone, or a dungeon would be over before it was looked at.
        return Until(
            [&] {
                if (IsOnTheRoad(Battle().CurInGameType))
                    for (const auto& foe : Actors().GetCurAliveMonsters()) Kill(foe);
                return isMet();
            },
            seconds);
    }
    // A condition that is never met, so the time runs out in full while the road goes on.
    static void Walk(double seconds) {
        WalkUntil([] { return false; }, seconds);
    }
    template <class Popup>
    static Ref<Popup> Opened() {
        return Popups()->GetOpenedPopupByName<Popup>();
    }
    // The mode alone is not enough, as it can be set while the map still changes. The fight counts
    // from the moment its controller has started.
    static bool IsFighting(InGameType mode) {
        return Battle().CurInGameType == mode && !Map().isChangingMap &&
               Battle().curController->IsStartInGame();
    }
    // He only sees to it that they come by themselves.
    static void PassABoss() {
        const auto gauge = Hud()->InGameGaugeBarPanel;
        if (!gauge->autoChallengeCheckImage->Object().IsShown()) Tap(gauge->autoChallengeButton);
        // Taken after the tap, because Tap lets time pass and a boss may fall meanwhile; an older
        // number would be met without a further boss.
        const int stage = Road().CurStage;
        ASSERT_TRUE(WalkUntil([=] { return Road().CurStage > stage; }));
    }
    static void ShowDoor(const CWorldData& world) {
        // Three kinds of doors: the arena has its own button, dungeons have cards in a hall with
        // tabs, and whatever is left belongs to the guild.
        if (world.DungeonType == DungeonType::PvP)
            return Tap(Hud()->Object().GetBelow<UIInGameArenaButton>()->button);
        if (world.World_Type == WorldType::DungeonWorld) {
            Tap(Hud()->ArrUIInGameMainButtons.at(4)->Button);
            const auto hall = Opened<CUIInGameDungeonSelectPopup>();
            ASSERT_TRUE(hall);
            // Nobody says which tab holds the card, so they are opened in turn. The card is known
            // by the address of its chart row, which works because both come from the same table.
            for (const auto& tab : hall->menuButtons) {
                Tap(tab->Button());
                for (const auto& card : hall->Object().AllBelow<WorldCard>())
                    if (card->WorldData() == &world) return Tap(card->Button());
            }
            FAIL() << "it has no card";
        }
        const auto menus = Hud()->inGameExpandMenuPanel;
        if (!menus->isMenuPanelExpanded) Tap(menus->expandButton);
        Tap(menus->ButtonOf(MenuId::Guild));
        Walk(2);
        const auto hall = Opened<CUIInGameGuildPopup>();
        ASSERT_TRUE(hall);
        // The guild's fights sit on tabs of their own, 2 for the raid and 3 for the other one.
        Tap(hall->menuButtons.at(world.DungeonType == DungeonType::GuildRaid ? 2 : 3)->Button());
    }
    static bool IsShownFighting(InGameType mode) {
        return Until([=] { return IsFighting(mode); }, 20) && Hero().Object().IsShown() && !Hero().IsDead();
    }
    // A boss of the road may stand in the way: then he asks again after that fight.
    static void Enter(const CWorldData& world) {
        const InGameType mode = ModeOf(world.DungeonType);
        int taps = 0;
        // Tap, then give the fight three seconds to come. If a boss was just starting, the mode
        // does not change and the button is tapped again, three times at most, so a dead door
        // fails instead of looping on.
        do {
            ASSERT_LT(taps++, 3);
            // Asked before the tap, while the player is still where he was; afterwards the mode
            // may already be the new one.
            const bool isInMaze = Battle().CurInGameType == InGameType::Dungeon_Acc;
            Tap(EntranceOf(world));
            const auto question = Opened<CUIConfirmPopup>();
            ASSERT_EQ(question != nullptr, isInMaze) << "only there leaving costs something";
            if (question) Tap(question->confirmButton);
        } while (!WalkUntil([=] { return Battle().CurInGameType == mode; }, 3));
        // The maze does not start at the door: it first offers a choice of cards, and the fight
        // begins with the first of them.
        if (world.DungeonType == DungeonType::Acc) {
            ASSERT_TRUE(Until([] { return Opened<CUIInGameAccDungeonSelectPopup>() != nullptr; }));
            Pass(0.5);
            Tap(Opened<CUIInGameAccDungeonSelectPopup>()->accSelectCards.at(0));
        }
        ASSERT_TRUE(IsShownFighting(mode));
        EXPECT_TRUE(Popups()->OpenedPopupList.empty());
    }
    // Finds the button in the popup that is open now, so ShowDoor has to come first.
    static Ref<Component> EntranceOf(const CWorldData& world) {
        if (world.DungeonType == DungeonType::PvP) return Opened<CUIInGameArenaPopup>()->entranceButton;
        if (world.World_Type == WorldType::DungeonWorld)
            return Opened<CUIInGameDungeonPopup>()->curOpenedPanel->entranceButton;
        return Opened<CUIInGameGuildPopup>()->CurOpenedPanel.As<DungeonTab>()->entranceButton;
    }
};

TEST_F(AllRoadsTest, EveryDoorLeadsIntoItsFightOnToTheArenaAndBackToTheBosses) {
    const CWorldData& arena = *Charts().GetWorldData(3001);
    const auto worlds = WorldDataList();
    for (const CWorldData* world : std::vector(worlds.begin(), worlds.end())) {
        if (world->World_Type == WorldType::StageWorld) continue;
        SCOPED_TRACE(world->World_Id);
        const bool isMaze = world->DungeonType == DungeonType::Acc;
        ASSERT_NO_FATAL_FAILURE(PassABoss());
        ASSERT_NO_FATAL_FAILURE(ShowDoor(*world));
        // Exactly one ticket of each kind, so that the counts below read as taken or not taken.
        if (world->Entry_Goods_Id > 0) Have(world->Entry_Goods_Id, 1);
        Have(DataId::PvPTicket, 1);
        ASSERT_NO_FATAL_FAILURE(Enter(*world));
        // Straight from the running fight into the arena, without finishing the first one.
        ASSERT_NO_FATAL_FAILURE(ShowDoor(arena));
        ASSERT_NO_FATAL_FAILURE(Enter(arena));
        if (world->Entry_Goods_Id > 0) {
            // A fight that is left before its end gives the entry back or has not taken it yet, so
            // 1 remains. The maze is the exception and its entry is gone.
            EXPECT_EQ(Count(world->Entry_Goods_Id), isMaze ? 0 : 1);
        }
        EXPECT_EQ(Count(DataId::PvPTicket), 1);

        // Leaves a tenth of a second on the clock, so the arena ends by time and shows its result.
        Battle().curController->curInGameTime = 0.1f;
        Ref<CUIInGameDungeonResultPopup> result;
        ASSERT_TRUE(Until([&] { return (result = Opened<CUIInGameDungeonResultPopup>()) != nullptr; }));
        Pass(1);
        // The arena's ticket was still there after entering and is taken with the result.
        EXPECT_EQ(Count(DataId::PvPTicket), 0);
        Tap(result->returnButton);
        ASSERT_TRUE(IsShownFighting(InGameType::Stage_Normal));
        Pass(0.5);  // the arena reads the new scores
        Tap(Opened<CUIInGameArenaPopup>()->closeButton);
    }
}

TEST_F(AllRoadsTest, TheMainScreenHearsTapsWhileTheNextBossComes) {
    PassABoss();
    ASSERT_TRUE(WalkUntil([] { return Map().isChangingMap; }));
    // Taps through the input directly: the helper Tap would walk on for 0.7 seconds, and the
    // change of the map could be over by then.
    input.Tap(&Hud()->InGameGaugeBarPanel->autoChallengeButton->Object());
    Pass(0.1);
    // PassABoss had switched the automatic challenge on, so one tap that is heard turns it off.
    EXPECT_FALSE(Map().isStageAutoChallenge);
    input.Tap(&Hud()->ArrUIInGameMainButtons.at(0)->Object());
    Pass(0.1);
    EXPECT_TRUE(Popups()->isOpened("UIInGameCharacterPopup"));
    // Still changing, which proves that both taps were heard during the change and not after it.
    EXPECT_TRUE(Map().isChangingMap);
}

TEST_F(AllRoadsTest, WhoLeavesOrFallsWhileHisGuildDashesOffStaysOnTheRoad) {
    const CWorldData& raid = *Charts().GetWorldData(2001);
    // Two ways to break off the start of a guild fight: going back after the tap, or being dead
    // when it comes.
    for (const bool hasFallen : {false, true}) {
        ShowDoor(raid);
        if (hasFallen) Hero().ChangeState(State::Dead);
        Pass(0.8);
        // Tapped without the helper again, since half a second later the guild has to be still on
        // its way for the step back to come in time.
        input.Tap(&EntranceOf(raid)->Object());
        Pass(0.5);
        if (!hasFallen) input.Back();
        Pass(3);
        // Three seconds are enough for the fight to have begun if it was not called off; he must
        // be alive and on the road instead.
        EXPECT_TRUE(IsShownFighting(InGameType::Stage_Normal));
    }
    EXPECT_GT(EntranceOf(raid)->Object().GetRect()->InWorld().min.y, 0) << "the door is back in its place";
    // Breaking off twice must leave nothing behind that keeps the same door from working.
    Enter(raid);
}

}  // namespace
}  // namespace lamp
