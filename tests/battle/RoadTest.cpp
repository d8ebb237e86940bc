/*
 * Plays the road with its normal stages and boss fights and checks what a victory, a defeat, a
 * retreat or a change of scene leaves behind. The helpers of the fixture bring the battle to a
 * known point: GoTo() to a normal stage, Challenge() to a boss, Fall() to the hero's death and
 * IsBackOnRoad() through the change of map that follows. They all read the same live state, the
 * map's isChangingMap and the battle's current controller. A fight has to be started before its
 * monsters or its clock are touched, because the mode changes earlier than the fight begins.
 */
#include "battle/BattleTest.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/RoadLamps.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"
#include "lampwright/ui/main/CUIInGameOwnedGoodsPopup.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup.h"

namespace lamp {
namespace {

struct RoadTest : BattleTest {
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // The mode alone says too little: it is already Stage_Boss while the boss still appears, so
    // the map must be settled and the controller started as well.
    static bool IsFighting(InGameType mode) {
        return Battle().CurInGameType == mode && !Map().isChangingMap &&
               Battle().curController->IsStartInGame();
    }
    static void GoTo(int stage, int farthest = 0) {
        // MoveInGameStage() ignores a stage beyond MaxStage, so the limit is raised first, and it
        // is not lowered again.
        Road().MaxStage = std::max({stage, farthest, Road().MaxStage});
        Map().MoveInGameStage(stage);
        ASSERT_TRUE(Until([] { return IsFighting(InGameType::Stage_Normal); }));
    }
    // An ASSERT leaves only the function it stands in. If the boss does not come, the failure is
    // recorded, but the calling test goes on.
    static void Challenge() {
        Map().ChallengeBoss();
        ASSERT_TRUE(Until([] { return IsFighting(InGameType::Stage_Boss); }));
        ASSERT_EQ(Actors().Monsters.size(), 1);
    }
    static void Fall() {
        // An invincible hero would outlive the blow. It also needs a foe to come from, so callers
        // make sure that Monsters holds one.
        Hero().isInvincible = false;
        Hero().TakeDamage({.amount = 1e30}, *Actors().Monsters.at(0));
    }
    static bool IsTold(const char* key) {
        const auto shown = UIInGameManager::Instance()->InGameAlertMessagePanel->Object().AllBelow<Text>();
        return std::ranges::any_of(shown, [key](const auto& text) { return text->text == Localized(key); });
    }
    // Sees the change begin before it looks for the fight, so that a fight about to be left cannot
    // pass for the new one.
    static bool IsBackOnRoad() {
        return Until([] { return Map().isChangingMap; }) &&
               Until([] { return IsFighting(InGameType::Stage_Normal); });
    }
};

TEST_F(RoadTest, KillsPayAndFillTheGaugeThatCallsTheBoss) {
    // Two kills follow without a wait between them, so two foes must be alive.
    ASSERT_TRUE(Until([] { return Actors().GetCurAliveMonsters().size() > 1; }));
    const auto road = Battle().curController;
    EXPECT_EQ(road->maxKillCount, Map().StageData()->BossChallenge_KillCount);
    const double gold = Count(DataId::Gold);
    // One kill short of the full gauge: the next one fills it, and the one after that must pay the
    // same again without counting past the maximum.
    road->curKillCount = road->maxKillCount - 1;
    Kill(Actors().GetCurAliveMonsters()[0]);
    EXPECT_EQ(road->curKillCount, road->maxKillCount);
    const double paid = Count(DataId::Gold) - gold;
    EXPECT_GT(paid, 0);
    EXPECT_FALSE(Map().isChangingMap) << "he waits to be sent";

    // The gauge is already full, but it takes another kill with this switch on to call the boss.
    Map().isStageAutoChallenge = true;
    Kill(Actors().GetCurAliveMonsters()[0]);
    EXPECT_EQ(road->curKillCount, road->maxKillCount);
    EXPECT_EQ(Count(DataId::Gold), gold + 2 * paid);
    EXPECT_TRUE(Until([] { return IsFighting(InGameType::Stage_Boss); }));
}

TEST_F(RoadTest, AFallenHeroBeginsAgainOneStageEarlier) {
    Charts().curLoadCount = Charts().maxLoadCount = 1;  // all texts are there
    // From stage 3 he falls back to 2; stage 1 has none before it, so he begins there again.
    for (const auto& [stage, next] : {std::pair(3, 2), {1, 1}}) {
        GoTo(stage);
        Map().isStageAutoChallenge = true;
        // Not zero, so that the reset after the fall can be seen.
        Battle().curController->curKillCount = 1;
        // A popup that is being read has to stay open through the change of map.
        const auto read = Open<CUIInGameOwnedGoodsPopup>();
        ASSERT_TRUE(Until([] { return !Actors().Monsters.empty(); }));
        Fall();
        EXPECT_TRUE(IsTold("Msg_HeroFell"));
        EXPECT_FALSE(Battle().curController->IsStartInGame());
        ASSERT_TRUE(IsBackOnRoad());
        EXPECT_TRUE(read->isOpened());
        EXPECT_EQ(Road().CurStage, next);
        EXPECT_EQ(Battle().curController->curKillCount, 0);
        EXPECT_FALSE(Map().isStageAutoChallenge);
        EXPECT_FALSE(Hero().IsDead());
        EXPECT_EQ(Hero().curHP, Hero().CharacterStatus->TotalHp());
    }
}

TEST_F(RoadTest, AFallenBossLightsTheLampOfHisStage) {
    const auto lit = [] {
        const auto lamps = RoadLamps::Instance()->Object().AllBelow<SpriteRenderer>();
        return std::ranges::count_if(lamps,
                                     [](const auto& lamp) { return lamp->picture->Name() == "RoadLampLit"; });
    };
    const auto burning = [] { return RoadLamps::Instance()->stageLamp->Current()->name; };
    GoTo(3);
    // On stage 3 the lamps of the two stages behind him burn; the third joins them once its boss
    // has fallen.
    EXPECT_EQ(lit(), 2);
    Challenge();
    EXPECT_EQ(burning(), "dark");
    Kill(Actors().Monsters[0]);
    // The lamp is lit by the kill itself, before the map changes.
    EXPECT_EQ(burning(), "light");
    ASSERT_TRUE(IsBackOnRoad());
    EXPECT_EQ(lit(), 3);
}

TEST_F(RoadTest, TheLampOfALostFightStaysDark) {
    Challenge();
    Hero().ChangeState(State::Dead);
    // Stops 0.3 seconds before the death clip ends, so the boss falls after the hero but while the
    // hero's death is still playing.
    Pass(Hero().SA->Data().Clip("dead")->length - 0.3);
    Kill(Actors().Monsters[0]);  // his companions did
    Pass(0.1);
    EXPECT_EQ(RoadLamps::Instance()->stageLamp->Current()->name, "dark");
    ASSERT_TRUE(IsBackOnRoad());
    EXPECT_EQ(Road().CurStage, 1);
}

TEST_F(RoadTest, ABossWhoOutlivesTheClockIsToldOf) {
    Charts().curLoadCount = Charts().maxLoadCount = 1;  // all texts are there
    Challenge();
    // So little is left that the clock runs out within the next tenth of a second.
    Battle().curController->curInGameTime = 0.01f;
    Pass(0.1);
    EXPECT_TRUE(IsTold("Msg_BossTimeOver"));
    EXPECT_FALSE(IsTold("Msg_HeroFell")) << "he stood to the end";
}

TEST_F(RoadTest, TheNextBossIsAnnouncedWithAFullClock) {
    Challenge();
    Map().isStageAutoChallenge = true;
    // Lets the clock run down visibly; without this a full gauge later on would prove nothing.
    Pass(2);
    const auto& gauge = *StageGauge();
    EXPECT_LT(gauge.timeGaugeImage->fill, 0.95f);
    Kill(Actors().Monsters[0]);
    // Both edges of the change are awaited, which lands the test between the new map and the start
    // of the fight, the moment in which the gauges must be full again.
    ASSERT_TRUE(Until([] { return Map().isChangingMap; }));
    ASSERT_TRUE(Until([] { return !Map().isChangingMap; }));
    ASSERT_FALSE(Battle().curController->IsStartInGame()) << "he is still being announced";
    EXPECT_EQ(gauge.timeGaugeImage->fill, 1);
    EXPECT_EQ(gauge.hpGaugeImage->fill, 1);
}

TEST_F(RoadTest, AMessageCoversNeitherTheHeaderNorTheGaugeNorTheLamp) {
    const auto popup = Open<CUIInGameSettingPopup>();
    const auto panel = UIInGameManager::Instance()->InGameAlertMessagePanel;
    // Measures the newest message, the last in the list, after a moment for the layout.
    const auto area = [&] {
        Pass(0.1);
        return panel->UIInGameAlertMessageList.back()->BGImage->GetRect()->InWorld();
    };
    panel->ShowMsg("This is so long that it would reach from the title of the screen to its goods.");
    EXPECT_LE(area().max.y, popup->inGameTitlePanel->Get<Rect>()->InWorld().min.y);
    EXPECT_GE(area().min.y, popup->menuButtons[0]->Get<Rect>()->InWorld().max.y);
    popup->OnClickCloseButton();

    Challenge();
    Kill(Actors().Monsters[0]);
    EXPECT_LE(area().max.y, StageGauge()->timePanel->GetRect()->InWorld().min.y);
    constexpr Vector2 lantern{0, 3.5f};  // from the foot of its post
    const Vector2 lit(RoadLamps::Instance()->stageLamp->Object().Position());
    // The lamp stands in the world and the message on the screen. The viewport runs from 0 to 1,
    // so its height times the screen's makes the two comparable.
    EXPECT_GE(area().min.y, Camera::Main()->ToViewport(lit + lantern).y * screen.Height());
}

TEST_F(RoadTest, SparksStayInThePlaceWhereTheyFlew) {
    const auto sparks = [] {
        return std::ranges::count_if(mainLoop.SceneRoot().Children(), [](const auto& object) {
            return object->template Get<HitEffect>() != nullptr;
        });
    };
    ClearField();
    const Ref<MonsterBase> foe = Put(1);
    // Moving to the stage he is already on still changes the map, which is what clears the field.
    Map().MoveInGameStage(1);
    long before = 0;
    // The condition does work while it waits: it counts the sparks and strikes once more each
    // time, until the field is empty. So before keeps the last count taken ahead of the change.
    ASSERT_TRUE(Until([&] {
        if (Actors().Monsters.empty()) return true;
        before = sparks();
        foe->TakeDamage({.amount = 1}, Hero());
        return false;
    }));
    EXPECT_GT(before, 0);
    EXPECT_EQ(sparks(), 0);
}

TEST_F(RoadTest, AFallenBossOpensTheNextStage) {
    const CStageBossData& boss = *Map().StageBossData();
    const double before = Count(boss.Reward_Ids[0]);
    const auto& guide = Quests().curGuideQuest;
    // Puts a quest for killing a boss in the guide's place. The chart must hold one, as the result
    // of the search is used without a test.
    guide->questBaseData = *std::ranges::find(GuideQuestDataList(), ProgressType::KillBoss,
                                              [](const auto* quest) { return quest->Progress_Type; });
    guide->userQuestDetailData->ProgressValue = 0;
    Challenge();
    Kill(Actors().Monsters[0]);
    // Read straight after the kill, before the road is awaited: the next stage must already be in
    // the stored row.
    EXPECT_EQ(Row("UserStageData")["CurStage"], 2) << "also if he travels on or the game ends by force now";
    EXPECT_EQ(Row("UserQuestData")["GuideQuest"]["ProgressValue"], 1) << "and the guide has seen it";
    ASSERT_TRUE(IsBackOnRoad());
    EXPECT_EQ(Road().CurStage, 2);
    EXPECT_EQ(Count(boss.Reward_Ids[0]), before + boss.Reward_Values[0]);

    // Makes stage 4 the end of the road. The bosses of stages 2 and 3 can still be fought, the
    // second of them straight after the first, but on stage 4 there is none left to call.
    Tunables().Max_Stage = 4;
    Challenge();
    Map().isStageAutoChallenge = true;
    Kill(Actors().Monsters[0]);
    ASSERT_TRUE(Until([] { return Map().isChangingMap; }));
    ASSERT_TRUE(Until([] { return IsFighting(InGameType::Stage_Boss); })) << "the next boss at once";
    EXPECT_EQ(Road().CurStage, 3);
    EXPECT_EQ(Map().StageBossData()->Stage_Id, 3);
    Kill(Actors().Monsters[0]);
    ASSERT_TRUE(IsBackOnRoad()) << "the road's end";
    EXPECT_EQ(Road().CurStage, 4);
    EXPECT_FALSE(Map().isStageAutoChallenge);
    Map().ChallengeBoss();
    EXPECT_FALSE(Map().isChangingMap);
}

TEST_F(RoadTest, WhoAsksForADoorMeetsOneBossMoreAtMost) {
    Challenge();
    Map().isStageAutoChallenge = true;
    // The question is refused during the fight but has an effect: although the automatic challenge
    // was on, the victory leads back to the road and not to another boss, and there the answer is
    // yes.
    EXPECT_FALSE(MayEnterContent());
    Kill(Actors().Monsters[0]);
    ASSERT_TRUE(IsBackOnRoad());
    EXPECT_TRUE(MayEnterContent());
}

TEST_F(RoadTest, WhoLosesToABossStaysOnHisStage) {
    GoTo(3);
    // Both ways to lose, by a fall and by the clock, cost no stage, unlike a fall on a normal
    // stage, which leads one back.
    for (const bool isTooSlow : {false, true}) {
        Challenge();
        Map().isStageAutoChallenge = true;
        if (isTooSlow)
            Battle().curController->curInGameTime = 0.5f;
        else
            Fall();
        ASSERT_TRUE(IsBackOnRoad());
        EXPECT_EQ(Road().CurStage, 3);
        EXPECT_FALSE(Map().isStageAutoChallenge);
    }
}

TEST_F(RoadTest, ABossComesOnceHoweverOftenHeIsCalled) {
    Map().ChallengeBoss();
    // A retreat right after the call must not undo it.
    Battle().RetreatInGame();
    ASSERT_TRUE(Until([] {
        return Battle().CurInGameType == InGameType::Stage_Boss && !Map().isChangingMap;
    })) << "the first call holds";
    ASSERT_FALSE(Battle().curController->IsStartInGame()) << "he still appears";
    // Leaves while the boss is still appearing; his delayed entrance must not put him among the
    // monsters of the normal stage.
    GoTo(1);
    Pass(5);  // longer than he would have taken
    for (const auto& monster : Actors().Monsters)
        EXPECT_EQ(monster->MonsterData->Monster_Type, MonsterType::NormalMonster);
    Challenge();
    Pass(5);
    EXPECT_EQ(Actors().Monsters.size(), 1);
    // Five seconds of fighting must have taken more than four from the limit, so the clock has
    // been running since the start.
    EXPECT_LT(Battle().curController->curInGameTime, Map().StageBossData()->Limit_Time - 4);
}

TEST_F(RoadTest, ANewBattleSceneCountsEachKillOnce) {
    Challenge();
    LoadScene("TitleScene");
    Pass(1);
    EXPECT_FALSE(InGameSceneManager::Instance());
    EnterBattle();
    EXPECT_TRUE(IsFighting(InGameType::Stage_Normal));
    ASSERT_TRUE(Until([] { return !Actors().GetCurAliveMonsters().empty(); }));
    // Anything of the first scene that still listened for kills would raise the count by two here.
    const int kills = Battle().curController->curKillCount;
    Kill(Actors().GetCurAliveMonsters()[0]);
    EXPECT_EQ(Battle().curController->curKillCount, kills + 1);
    Pass(1);
}

TEST_F(RoadTest, TheWindowShowsNothingBeyondTheWorldHoweverItIsDrawn) {
    const Bounds& world = Map().Area();
    // The shapes range from 4:3 to 4.8:1, wider and narrower than the usual 16:9.
    for (const auto& [width, height] : {std::pair(2520, 1080), {1440, 1080}, {3840, 800}, {1920, 1080}}) {
        screen.Resize(width, height);
        Pass(2);
        const Camera& camera = *Battle().CameraManager->mainCamera;
        const Vector2 middle = camera.Object().Position();
        // The camera's size is half its height, so the half width is the size times the ratio. The
        // float comes first, which keeps the division from cutting the ratio to a whole number.
        const Vector2 half{camera.size * width / height, camera.size};
        EXPECT_GE(middle.x - half.x, world.min.x - 0.01f) << width;
        EXPECT_LE(middle.x + half.x, world.max.x + 0.01f) << width;
        EXPECT_GE(middle.y - half.y, world.min.y - 0.01f) << width;
        EXPECT_LE(middle.y + half.y, world.max.y + 0.01f) << width;
    }
}

TEST_F(RoadTest, HoweverOftenSkillsStrikeThePictureIsOnlyNudged) {
    const Ref<Camera> camera = Battle().CameraManager->mainCamera;
    const float whole = camera->size;
    float least = whole;
    for (int frame = 0; frame < 60; ++frame) {
        // Twenty calls within one second. If each shake began from the size the last one had left,
        // the picture would shrink further and further.
        if (frame % 3 == 0) Battle().ShakeCamera(1, 0.05f, 2);
        Pass(1.0 / 60);
        least = std::min(least, camera->size);
    }
    // The first bound proves that the picture moved at all, the second that it lost less than a
    // tenth.
    EXPECT_LT(least, whole);
    EXPECT_GT(least, 0.9f * whole);
}

TEST_F(RoadTest, OnlyStagesThatWereReachedCanBeChosen) {
    Road().MaxStage = 7;
    // SetStageLevel() bends a wish into the range from 1 to MaxStage: -3 becomes 1, and 8 becomes
    // 7.
    for (const auto& [asked, stage] : {std::pair(0, 1), {-3, 1}, {5, 5}, {8, 7}}) {
        Map().SetStageLevel(asked);
        EXPECT_EQ(Road().CurStage, stage);
        EXPECT_EQ(Map().StageData()->Stage_Id, stage);
    }
    // MoveInGameStage() does not bend the same wishes but refuses them, and the map stays.
    for (const int stage : {0, 8}) {
        Map().MoveInGameStage(stage);
        EXPECT_FALSE(Map().isChangingMap);
    }
}

TEST_F(RoadTest, NewGroundGivesWingsAndEachWorldItsRewardOnce) {
    // Looks for the last stage of the first world, so that one step further enters the second.
    int border = 1;
    while (Charts().GetStageData(border + 1)->World_Id == 1) ++border;
    const CWingItemData& wing = *WingItemDataList()[0];
    // The first wing must belong to the ground up to the border, or the step across would not have
    // to give it.
    ASSERT_LE(wing.Gain_Stage_Id, border);
    EXPECT_EQ(Count(wing.Data_Id), 0);
    Road().MaxStage = border;
    Map().SetStageLevel(border);
    Map().AddStageLevel();
    EXPECT_EQ(Map().WorldData()->World_Id, 2);
    EXPECT_EQ(Count(wing.Data_Id), 1);
    EXPECT_EQ(Map().CanReceiveRetreatRewardList, (std::vector{1, 2}));

    std::vector<CDropItemData> rewards;
    const CWorldData* first = Charts().GetWorldData(1);
    EXPECT_TRUE(Map().ReceiveRetreatReward(first, rewards));
    // A second request is refused and adds nothing, as the single entry in rewards shows below.
    EXPECT_FALSE(Map().ReceiveRetreatReward(first, rewards));
    EXPECT_FALSE(Map().ReceiveRetreatReward(Charts().GetWorldData(3), rewards)) << "not reached";
    ASSERT_EQ(rewards.size(), 1);
    EXPECT_EQ(rewards[0].Count, first->World_Reward);
    EXPECT_EQ(Map().CanReceiveRetreatRewardList, std::vector{2});

    // Crosses the same border again. MaxStage already lies beyond it, so this is no new ground and
    // gives no second wing.
    Map().SetStageLevel(border);
    Map().AddStageLevel();
    EXPECT_EQ(Count(wing.Data_Id), 1);
}

}  // namespace
}  // namespace lamp
