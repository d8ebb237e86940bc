/*
 * Checks the ordinary fight between hero and monsters on a field that each test fills itself.
 * SetUp clears the field, Put places monsters at a chosen distance from the hero, and the handlers
 * of the fixture record what the actors tell while frames run. The tests follow a blow from the
 * animation event to the loss of health, the death and the way back into the pool. Two more deal
 * with the bounds of the field and the waves of a stage.
 */
#include "battle/BattleTest.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {
namespace {

struct FightTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        ClearField();
    }
    // Counts the moments at which the animation says that the weapon lands; other events are
    // passed over.
    void HandleEvent(const FigureEntry&, const std::string& name) { strokes += name == "damage"; }
    // Healing is told through the same event, so just the losses count as hits.
    void HandleHp(Ref<CCharacterBase>, double change) { hits += change < 0; }
    void ReleaseAll(Ref<CCharacterBase>) { Actors().ReleaseAllMonsters(); }
    // Removes the fallen and adds another from within the death event, that is, while the attacker
    // may still be going through its targets. The number on the field stays the same.
    void ReplaceFallen(Ref<CCharacterBase> actor) {
        Actors().Release(actor->Get<MonsterBase>());
        Put(40);
    }
    // Checked inside the event: the object must lie in the pool exactly once, since a double entry
    // would be handed out twice, and must be gone from the field.
    void HandleEnd(Ref<CCharacterBase> actor) {
        const auto& idle = ObjectPool().DicPoolingObjectList["Monster_Gloom"];
        wasPooled = std::ranges::count(idle, Ref<SceneObject>(&actor->Object())) == 1 &&
                    std::ranges::count(Actors().Monsters, actor) == 0;
    }
    void HandleDamage(double amount) { damage = amount; }
    int strokes = 0, hits = 0;
    double damage = 0;
    bool wasPooled = false;
};

TEST_F(FightTest, ABlowLandsWhenTheWeaponDoes) {
    const auto monster = Put(1);
    Hero().SA->OnEvent.Add(this, &FightTest::HandleEvent);
    monster->OnChangeHp.Add(this, &FightTest::HandleHp);
    // 300 frames of 0.02 are six seconds. With a single monster each stroke may cause one hit, in
    // the very same frame. The check after the loop makes sure that there were blows at all.
    for (int frame = 0; frame < 300; ++frame) {
        mainLoop.RunFrame(0.02);
        ASSERT_EQ(hits, strokes);
    }
    EXPECT_GT(hits, 2);
}

TEST_F(FightTest, ABlowHitsAsManyAsTheHeroCanAndInAFeverAllInReach) {
    for (const bool isFever : {false, true}) {
        ClearField();
        const float reach = Hero().CharacterStatus->TotalNormalAttackRange();
        Hero().isFeverMode = isFever;
        Hero().FeverTime = 0;
        Hero().CharacterStatus->TargetNumber = 2;
        // The first stands just beyond the nominal reach and is still hit in a fever; the one at
        // 40 never is. So a fever hurts 4 of the 5, and an ordinary blow 2.
        for (const float distance : {reach + 0.9f, 0.8f, 0.5f, 0.7f, 40.f}) Put(distance);
        const auto areHurt = [] {
            return std::ranges::count_if(Actors().Monsters, [](const auto& m) { return m->curHP < 1e9; });
        };
        // Stops at the first frame with a wound, so the count belongs to a single blow.
        ASSERT_TRUE(Until([&] { return areHurt() > 0; }));
        EXPECT_EQ(areHurt(), isFever ? 4 : 2);
        // Index 2 is the one put at 0.5, nearer than 0.7 and 0.8.
        EXPECT_LT(Actors().Monsters[2]->curHP, 1e9) << "the nearest is the target";
        Hero().isFeverMode = false;
    }
}

TEST_F(FightTest, TheHeroBurnsInFrontOfHisFlameAlsoWhereHeStandsAndFights) {
    Hero().SetPosition({0, 3, 0});
    Hero().SetActiveFeverMode(true);
    // The lower order is drawn first, so the flame lies behind him.
    EXPECT_LT(Hero().FeverSA->order, Hero().SA->order);
}

TEST_F(FightTest, NoBarHangsOverTheFallenAndNoHaloStandsOverThem) {
    const auto monster = Put(1);
    // Switched on by hand, so that there is something for the death to hide.
    monster->UIHPBar->SetActive(true);
    monster->ChangeState(State::Dead);
    EXPECT_FALSE(monster->UIHPBar->Object().IsActive());
    Hero().Auras[0]->SetActive(true);
    Hero().SetActiveFeverMode(true);
    Hero().ChangeState(State::Dead);
    EXPECT_FALSE(Hero().Auras[0]->IsActive());
    EXPECT_FALSE(Hero().FeverSA->Object().IsActive());
    // The fever outlasts the fall: the flame is hidden with the body, and Setup shows it again
    // without a new call to start it.
    Hero().Setup();
    EXPECT_TRUE(Hero().FeverSA->Object().IsActive()) << "he burns again as soon as he stands";
}

TEST_F(FightTest, ADeathMayChangeTheFieldWhileOthersAreBeingHit) {
    Hero().CharacterStatus->TargetNumber = 4;
    // Four rounds: each change of the field is tried with an ordinary blow and with the burst of a
    // fever, as both go through several monsters at once.
    for (const auto change : {&FightTest::ReleaseAll, &FightTest::ReplaceFallen})
        for (const bool isBurst : {false, true}) {
            ClearField();
            // One point of health each and four targets to a blow, so the first strike fells them
            // all and the death event comes in the middle of it.
            for (int i = 0; i < 4; ++i) Put(1, MonsterDetectionType::Stop, 1);
            Actors().OnCharacterDeadEnter.Add(this, change);
            Hero().SetActiveSearchTarget(!isBurst);
            if (isBurst) {
                Hero().TargetMonster = {};
                ObjectPool()
                    .GetObject<FeverAppearEffect>(ResourceType::Effect, "FeverAppearEffect")
                    ->Show(Hero());
            }
            // True for an empty field as well, which is the outcome after ReleaseAll. Newcomers
            // have other health than 1, so after ReplaceFallen it holds once the first four are
            // gone.
            const auto isStruck = [](const auto& monster) { return monster->curHP != 1; };
            EXPECT_TRUE(Until([&] { return std::ranges::all_of(Actors().Monsters, isStruck); }));
            // Taken off before the next round, which adds its own handler to the same event.
            Actors().OnCharacterDeadEnter.Remove(this, change);
            if (change == &FightTest::ReleaseAll) continue;
            EXPECT_EQ(Actors().Monsters.size(), 4);
            // The newcomers stand at 40 and must not be drawn into the blow that killed the one
            // before them.
            for (const auto& monster : Actors().Monsters) EXPECT_EQ(monster->SA->Current()->name, "idle");
        }
}

TEST_F(FightTest, MonstersComeFleeOrStandByTheirKind) {
    Hero().SetActiveSearchTarget(false);
    using enum MonsterDetectionType;
    // Each kind is tried near or far. At 4 the detecting kinds notice the hero, at 9 they do not,
    // while Tracking comes from 9 too. AttackRunAway stays, since nobody has struck it.
    const struct {
        MonsterDetectionType kind;
        float from;
        int way;  // -1: towards the hero
    } cases[] = {{Stop, 4, 0},           {Tracking, 9, -1},     {DetectTracking, 4, -1},
                 {DetectTracking, 9, 0}, {DetectRunAway, 4, 1}, {DetectRunAway, 9, 0},
                 {AttackRunAway, 4, 0}};
    for (const auto& [kind, from, way] : cases) {
        const auto monster = Put(from, kind);
        Pass(0.3);
        // Less distance than at the start means towards the hero. Changes up to 0.01 count as
        // standing.
        const float moved = monster->TargetDistance() - from;
        EXPECT_EQ(moved < -0.01f ? -1 : moved > 0.01f ? 1 : 0, way) << static_cast<int>(kind) << " " << from;
        Actors().ReleaseAllMonsters();
    }
}

TEST_F(FightTest, TheHeroFallsOnceUnlessNothingCanHarmHim) {
    Hero().SetActiveSearchTarget(false);
    const auto monster = Put(1, MonsterDetectionType::Tracking);
    Hero().OnTakeDamage.Add(this, &FightTest::HandleDamage);
    const double whole = Hero().curHP;
    ASSERT_TRUE(Until([this] { return damage > 0; })) << "it strikes";
    // The blow is told although it costs nothing, so listeners cannot take the event as proof of
    // lost health.
    EXPECT_EQ(Hero().curHP, whole);

    Hero().isInvincible = false;
    damage = 0;
    ASSERT_TRUE(Until([this] { return damage > 0; }));
    EXPECT_DOUBLE_EQ(Hero().curHP, whole - damage);
    // Far more than he has left; health stops at 0 and does not go below.
    Hero().TakeDamage({.amount = 1e30}, *monster);
    EXPECT_EQ(Hero().curHP, 0);
    EXPECT_TRUE(Hero().IsDead());
    // Joined after the death, so any loss counted here comes from a blow at one who has already
    // fallen.
    Hero().OnChangeHp.Add(this, &FightTest::HandleHp);
    Hero().TakeDamage({.amount = 1e30}, *monster);
    EXPECT_EQ(hits, 0);
}

TEST_F(FightTest, TheFallenAreBackInThePoolWhenTheirEndIsTold) {
    Actors().OnCharacterDeadComplete.Add(this, &FightTest::HandleEnd);
    const auto monster = Put(1);
    Kill(monster);
    EXPECT_FALSE(Actors().FindNearestAliveMonster({})) << "not even while it falls";
    // The falling one is no longer a target but stays in the list until its fall is complete.
    EXPECT_EQ(Actors().Monsters.size(), 1);
    ASSERT_TRUE(Until([] { return Actors().Monsters.empty(); }));
    EXPECT_TRUE(wasPooled);
    EXPECT_EQ(Put(1), monster) << "used again";
}

TEST_F(FightTest, AnAllyMadeLikeAMonsterStaysWhenItFalls) {
    const auto escort = Put(1);
    // The kind decides whether the body is cleared away. As Etc it stays in the list after its
    // fall is complete.
    escort->CharacterType = CharacterType::Etc;
    Kill(escort);
    ASSERT_TRUE(Until([&] { return escort->IsDeadComplete(); }));
    EXPECT_EQ(Actors().Monsters.size(), 1);
    escort->CharacterType = CharacterType::Monster;
}

TEST_F(FightTest, TheFieldIsThePictureWithoutItsEdge) {
    // The picture reaches 20 and 10 from its middle, but actors may go to 18 and 9. So 25 becomes
    // 18, -30 becomes -9, and the depth is dropped.
    Supply().SetupSpawnAreas(Bounds{{-20, -10}, {20, 10}});
    EXPECT_EQ(Supply().CalcMapMaxVector({25, -30, 5}), Vector3(18, -9, 0));
    EXPECT_EQ(Supply().CalcMapMaxVector({-25, 30, 5}), Vector3(-18, 9, 0));
    // The quarters are numbered from the upper left by rows. Any other number gives the first of
    // them.
    const Vector3 centres[] = {{-10, 5}, {10, 5}, {-10, -5}, {10, -5}};
    for (int i = 0; i < 4; ++i) EXPECT_EQ(Supply().GetSpawnArea(i), centres[i]);
    for (const int unknown : {-1, 4}) EXPECT_EQ(Supply().GetSpawnArea(unknown), centres[0]);
}

TEST_F(FightTest, MonstersComeInGrowingWaves) {
    // A copy, so that the chart's own row stays as it is; the charts keep the changed one alive
    // while the stage points to it.
    CStageData row = *Charts().GetStageData(1);
    row.Monster_Ids.resize(2);
    row.Monster_Spawn_Counts = {10, 1};
    row.RespawnTime = {2, 2};
    row.Monster_Hps = row.Monster_Attack = {1e9, 1e9, 1e9};  // and one too many
    auto& stages = DicStageDataList()[1];
    stages[0] = Charts().Keep(std::make_unique<CStageData>(row));
    Map().SetupStageMap();
    Supply().StopAndRespawnMonsters();
    // A wave fills the field up to a growing number: 3, then 7, then the full 10, where it stops.
    // The single one of the second kind comes with the third wave.
    for (const auto& [many, few] : {std::pair(3, 0), {7, 0}, {10, 1}, {10, 1}}) {
        EXPECT_EQ(Actors().CountAliveMonsters(row.Monster_Ids[0]), many);
        EXPECT_EQ(Actors().CountAliveMonsters(row.Monster_Ids[1]), few);
        Pass(2.05);
    }
    // Leaves 9, and the next turn of two seconds brings back the one that is missing.
    Kill(Actors().Monsters[0]);
    Pass(2.05);
    EXPECT_EQ(Actors().CountAliveMonsters(row.Monster_Ids[0]), 10);
}

}  // namespace
}  // namespace lamp
