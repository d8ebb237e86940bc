/*
 * Drives the game's special contents from entry to the return to the road, and checks who appears,
 * what is kept and what is paid. Enter takes a step from the charts, waits until its mode is live,
 * then calms the hero, so that foes fall when a test kills them. A test then kills, waits or
 * shortens the clock, leaves by victory, defeat or RetreatBoss, and waits in IsOnRoad before it
 * reads the records. The later fixtures add what one mode needs: an escort, a piece being crafted,
 * or a rival in the store. Battle, actors and records are reached through shared accessors, so the
 * order of the steps matters.
 */
#include <algorithm>

#include "battle/BattleTest.h"
#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/Monster_Arena.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/battle/modes/InGameContentsAccManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/AccCraft.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/types/InGameType.h"

namespace lamp {
namespace {

// In a dungeon whose foes wait for the test to fell them.
struct DungeonsTest : BattleTest {
    // A Row that does not match the content leaves row null, and a step beyond the list throws in
    // at(). The checks are EXPECT, because ASSERT cannot be used in a function that returns a
    // value.
    template <class Row = CDungeonDataBase>
    static const Row* Enter(DungeonType content, size_t step = 0) {
        const auto* row = dynamic_cast<const Row*>(StepsOf(content).at(step));
        EXPECT_TRUE(EnterContent(row));
        EXPECT_TRUE(Until([&] { return Battle().CurInGameType == ModeOf(content) && IsLive(); }));
        // Comes after the mode is live, and before the test sees the field, so that the hero does
        // not go for the foes by himself.
        Rest();
        return row;
    }
    // Stopping the search keeps him from choosing anew, and clearing the target drops the foe he
    // has chosen already; both come before Idle.
    static void Rest() {
        Hero().SetActiveSearchTarget(false);
        Hero().TargetMonster = {};
        Hero().ChangeState(State::Idle);
    }
    static CGameController& Fight() { return *Battle().curController; }
    static bool IsLive() { return Fight().IsStartInGame(); }
    // The list is returned by value, so a loop over it is not disturbed when a death adds or
    // removes monsters. Those who come during the loop are not in it.
    static std::vector<Ref<MonsterBase>> Foes() { return Actors().GetCurAliveMonsters(); }
    static int WaveOf(const Ref<MonsterBase>& foe) { return foe.As<DungeonMonster>()->curStep; }
    // Sets the state directly instead of dealing damage, so health does not matter. A wave called
    // by these deaths survives, as the list was taken before.
    static void KillAll() {
        for (const auto& foe : Foes()) foe->ChangeState(State::Dead);
    }
    static double Count(int goods) { return Items().GetItemCount(Items().GetItemData(goods)); }
    // Both conditions are needed: the mode may be the normal stage again while the map is still
    // changing. Records and rewards are read after this.
    static bool IsOnRoad() {
        return Until(
            [] { return Battle().CurInGameType == InGameType::Stage_Normal && !Map().isChangingMap; }, 20);
    }
};

TEST_F(DungeonsTest, TheViewStaysWithAGiantUntilTheScreenIsDark) {
    Enter(DungeonType::WorldBoss);
    const Ref<SceneObject> seen = Battle().CameraManager->target;
    EXPECT_NE(seen, Hero().Follow);
    // The retreat does not finish within this call, so the next line still sees the camera on its
    // old target; it is the hero's again once the road is reached.
    Map().RetreatBoss();
    EXPECT_EQ(Battle().CameraManager->target, seen);
    EXPECT_TRUE(IsOnRoad());
    EXPECT_EQ(Battle().CameraManager->target, Hero().Follow);
}

TEST_F(DungeonsTest, WhoeverFallsInTheSmithyStrikesOnceMoreAndTheMasterComesLast) {
    const auto* step = Enter<CDungeonWeaponData>(DungeonType::Weapon);
    Hero().isInvincible = false;
    // With recovery and drain at zero nothing can lift his health again, so a value below 1000
    // after the kill must come from the last strike of the fallen.
    Hero().CharacterStatus->HpRecovery = Hero().CharacterStatus->HpDrain = 0;
    Hero().SetCurHp(1e3);
    Kill(Foes()[0]);
    EXPECT_LT(Hero().curHP, 1e3);
    // KillAll lets the others strike as they fall too, and the hero must outlive that.
    Hero().isInvincible = true;
    KillAll();
    EXPECT_EQ(Foes().size(), 0) << "he comes when the last one lies";
    ASSERT_TRUE(Until([] { return !Foes().empty(); }));
    EXPECT_EQ(Foes()[0]->MonsterData->Data_Id, step->Boss_Id);
    // The clock counts down from its full length. Were it wound up again for the master, hardly
    // any time would be gone at his arrival.
    EXPECT_LT(Fight().curInGameTime, Fight().inGameTimeLength - 0.3f) << "on the time that is left";
    KillAll();
    EXPECT_TRUE(IsOnRoad());
    EXPECT_EQ(UserDungeonData()->WeaponClearLevel, step->Stage_Id);
}

TEST_F(DungeonsTest, OneThatFallsInTheWorkshopThrowsOneIntoEachOtherQuarter) {
    Enter(DungeonType::Suit);
    const Ref<MonsterBase> thrower = Foes()[1];
    ASSERT_EQ(thrower.As<DungeonMonster>()->curSectionIdx, 1);
    Kill(thrower);
    auto thrown = Foes();
    // What remains after the first wave is taken out are the three thrown ones.
    std::erase_if(thrown, [](const auto& foe) { return WaveOf(foe) == 1; });
    ASSERT_EQ(thrown.size(), 3);
    // The flight takes about a second, so they have landed by now.
    Pass(1.05);
    // The dead one stood in quarter 1, so the thrown are expected in 0, 2 and 3, in the order in
    // which they joined the field.
    constexpr int others[] = {0, 2, 3};
    for (size_t i = 0; i < 3; ++i)
        EXPECT_LT(Distance(thrown[i]->Position(), Supply().GetSpawnArea(others[i])), 5.5);
}

TEST_F(DungeonsTest, WhoWasLeftInMidAirDoesNotFlyOnInTheNextFight) {
    Pass(4);  // only then are monsters used again
    Enter(DungeonType::Suit);
    Kill(Foes()[1]);
    // No time passes between the kill and the retreat, so the thrown are still in the air when the
    // dungeon is left.
    Map().RetreatBoss();
    ASSERT_TRUE(IsOnRoad());
    Enter(DungeonType::Suit);
    // A monster taken from the pool again must not bring its old flight with it.
    for (const auto& foe : Foes()) EXPECT_FALSE(foe.As<Monster_Suit_Dungeon>()->IsThrowing);
}

TEST_F(DungeonsTest, BirdsFlyToAnotherQuarterEveryTwoSeconds) {
    Enter(DungeonType::Wing);
    const auto quartersNow = [] {
        std::vector<int> quarters;
        for (const auto& bird : Foes()) quarters.push_back(bird.As<DungeonMonster>()->curSectionIdx);
        return quarters;
    };
    const auto before = quartersNow();
    // 1.5 seconds lie before the first change of quarter, and 1.5 + 0.8 = 2.3 lie after it but
    // before the second at four.
    Pass(1.5);
    EXPECT_EQ(quartersNow(), before);
    Pass(0.8);
    const auto after = quartersNow();
    // Compared bird by bird, which works because nobody has fallen or joined, so both lists have
    // the same order.
    for (size_t i = 0; i < before.size(); ++i) EXPECT_NE(after[i], before[i]);
    const size_t flock = Foes().size();
    Kill(Foes()[0]);
    const size_t grown = Foes().size();
    // The flock loses one and is still larger, so at least two small ones came. The last in the
    // list is one of these, and its fall lowers the number by exactly one.
    EXPECT_GT(grown, flock);
    Kill(Foes().back());
    EXPECT_EQ(Foes().size(), grown - 1) << "the small ones leave none behind";
}

struct LastWaveTest : DungeonsTest, testing::WithParamInterface<DungeonType> {};

// The first ones take longer to fall down than those whom they called.
TEST_P(LastWaveTest, ComesWhoeverIsTheLastToFallDown) {
    // Three waves: the deaths of the first call the second at once, and the third has to wait for
    // the last body of both.
    Enter(GetParam());
    const auto first = Foes();
    for (const auto& foe : first) Kill(foe);
    // At a fifth of the speed the first ones take five times as long to fall, so the second wave,
    // killed after them, is down before them. The third must come in this order too.
    for (const auto& foe : first) foe->SA->timeScale = 0.2f;
    for (const auto& foe : Foes()) Kill(foe);
    ASSERT_TRUE(Until([] { return !Foes().empty(); }));
    for (const auto& foe : Foes()) EXPECT_EQ(WaveOf(foe), 3);
    KillAll();
    EXPECT_TRUE(Until([] { return !IsLive(); }));
    EXPECT_EQ(UserDungeonData()->GetClearLevel(StepsOf(GetParam()).at(0)), 1);
}
INSTANTIATE_TEST_SUITE_P(Both, LastWaveTest, testing::Values(DungeonType::Body, DungeonType::Rune));

TEST_F(DungeonsTest, LargerWavesClimbTheHillEarlyOrAfterFiveSeconds) {
    const auto* step = Enter<CDungeonPartnerData>(DungeonType::Partner);
    const size_t first = static_cast<size_t>(step->Monster_Respawns);
    EXPECT_EQ(Foes().size(), first);
    KillAll();
    // Wave n brings n times the first number, and an emptied field calls the next one at once.
    EXPECT_EQ(Foes().size(), 2 * first);
    Pass(5.5);
    EXPECT_EQ(Foes().size(), 2 * first) << "two of them were there already";
    // The clock runs on although the second wave came early. With a first wave of 4 the numbers
    // are 4, then 8 after the kill, still 8 past five seconds, and 8 + 12 = 20 past ten.
    Pass(5);
    EXPECT_EQ(Foes().size(), 5 * first);
}

TEST_F(DungeonsTest, TheFirstVictoryAtTheGateRaisesAStatAndLaterOnesPay) {
    Tunables().Penet_Dungeon_Monster_Count = 20;
    const auto* step = dynamic_cast<const CDungeonPenetData*>(StepsOf(DungeonType::Penet).at(0));
    // The list may have no entry before the first victory, which counts as level 0.
    const auto levelOfStat = [] {
        const auto& levels = UserStatEnhanceData()->PenetStatEnhanceDataList;
        return levels.empty() ? 0 : levels[0]->Level;
    };
    // Taken once before both rounds: the first victory must leave the goods as they were, and the
    // second adds the reward a single time while the level stays at 1.
    const double goods = Count(step->Clear_Reward_Goods_Ids);
    for (const bool isFirst : {true, false}) {
        Enter(DungeonType::Penet);
        EXPECT_EQ(Foes().size(), 20);
        KillAll();
        ASSERT_TRUE(IsOnRoad());
        EXPECT_EQ(levelOfStat(), 1);
        EXPECT_EQ(Count(step->Clear_Reward_Goods_Ids),
                  goods + (isFirst ? 0 : step->Clear_Reward_Goods_Values));
    }
}

struct WagonTest : DungeonsTest {
    // Looks through the direct children of the scene and passes over inactive ones, since the
    // figure is switched off when a run ends. Gives an empty Ref if none is there.
    static Ref<Character_Orlevan> Orlevan() {
        for (const auto& object : mainLoop.SceneRoot().Children())
            if (const auto found = object->Get<Character_Orlevan>(); found && object->IsActive())
                return found;
        return {};
    }
};

TEST_F(WagonTest, TheRunEndsWithOrlevanAndPaysForTheLastWaveThatFell) {
    UserDungeonData()->WaveClearLevel = 700;
    UserStageData()->MaxStage = 950;
    Enter(DungeonType::Wave);
    KillAll();
    Hero().isInvincible = false;
    const Ref<Character_Orlevan> orlevan = Orlevan();
    ASSERT_TRUE(orlevan);
    // However great the damage, ten hits are needed, and the hero stands until the last of them.
    // The attacker comes from the wave that followed KillAll.
    for (int hit = 0; hit < 10; ++hit) {
        EXPECT_FALSE(Hero().IsDead());
        orlevan->TakeDamage({.amount = 1e9}, *Foes()[0]);
    }
    EXPECT_TRUE(Hero().IsDead());
    // One ticket is added after the count and the number is the same on the road, so the run takes
    // its ticket at the end.
    const double tickets = Count(50);
    Items().AddItem(Items().GetItemData(50), 1);
    ASSERT_TRUE(IsOnRoad());
    EXPECT_EQ(Count(50), tickets);
    EXPECT_EQ(UserDungeonData()->WaveClearLevel, 700) << "489 was the first wave";
    EXPECT_GT(Count(DataId::Gold), 1e20) << "the hero has fallen back, his farthest stage counts";
    EXPECT_FALSE(orlevan->Object().IsActive());
    // The figure was switched off at the end of the run before, so each new visit has to bring it
    // back.
    for (const char* visit : {"second", "third"}) {
        Enter(DungeonType::Wave);
        EXPECT_TRUE(Orlevan()) << "gone at the " << visit << " visit";
        Map().RetreatBoss();
        ASSERT_TRUE(IsOnRoad());
    }
}

struct MazeTest : DungeonsTest {
    const CDungeonAccData* step = nullptr;
    AccOption option;

    // The automatic choice is switched on before the maze is entered, as nobody is there to pick a
    // line when a wave is won.
    void SetUp() override {
        DungeonsTest::SetUp();
        Map().IsAccDungeonAutoSelect = true;
        step = Enter<CDungeonAccData>(DungeonType::Acc);
        option = DrawAccOptions(*step, 1).at(0);
        option.statGrade = GradeType::Grade_SS;
    }
    static InGameContentsAccManager& Maze() { return dynamic_cast<InGameContentsAccManager&>(Fight()); }
    // Null unless there is exactly one ring, so a second piece made by mistake shows as well as a
    // missing one.
    static AccessoryPtr Owned() {
        const auto& rings = UserRingData()->ItemDataList;
        return rings.size() == 1 ? rings[0] : nullptr;
    }
    static GradeType GradeOfRing() { return Items().GetItemData(Owned()->Id)->Grade; }
    static size_t Lines() { return AccessoryPiece(Items().inGameCraftAccItemData)->StatDataList.size(); }
    // The next line is picked by itself.
    void WinWaves(int count) {
        // The piece starts with one line and each win adds the next, so after n wins it has n + 1,
        // of which the last is not yet won. The best grade is set before the kill, because
        // afterwards back() would be the new line.
        for (int wave = 0; wave < count; ++wave) {
            const size_t lines = Lines();
            AccessoryPiece(Items().inGameCraftAccItemData)->StatDataList.back()->Grade = GradeType::Grade_SS;
            KillAll();
            ASSERT_TRUE(Until([&] { return Lines() > lines; }));
        }
    }
};

TEST_F(MazeTest, FiveGoodLinesLiftThePieceAndALostWaveTakesItsLineAlong) {
    ASSERT_TRUE(Owned());
    const GradeType before = GradeOfRing();
    WinWaves(5);
    EXPECT_EQ(static_cast<int>(GradeOfRing()), static_cast<int>(before) + 1);
    // Spoils one of the five good lines. The retreat drops the unwon sixth and the lift with it,
    // so five lines and the old grade remain.
    AccessoryPiece(Items().inGameCraftAccItemData)->StatDataList[0]->Grade = GradeType::Grade_D;
    Map().RetreatBoss();
    ASSERT_TRUE(IsOnRoad());
    EXPECT_EQ(GradeOfRing(), before);
    EXPECT_EQ(Owned()->StatDataList.size(), 5);
    EXPECT_EQ(UserDungeonData()->AccClearLevel, 0);
}

TEST_F(MazeTest, ABrilliantPieceCanStillBecomeTheBest) {
    ASSERT_TRUE(Owned());
    // ChangeGrade takes a number of steps and not a grade, hence the difference that brings the
    // ring to S from wherever it stands.
    AccCraft::ChangeGrade(static_cast<int>(GradeType::Grade_S) - static_cast<int>(GradeOfRing()));
    WinWaves(5);
    EXPECT_EQ(GradeOfRing(), GradeType::Grade_SS);
}

TEST_F(MazeTest, WhoGoesElsewhereKeepsTheLinesThatHeHasWon) {
    WinWaves(2);
    // Leaves without a retreat. Of the three lines the two that were won must be kept as soon as
    // the other content is entered.
    ASSERT_TRUE(EnterContent(StepsOf(DungeonType::PvP).at(0)));
    EXPECT_EQ(Owned()->StatDataList.size(), 2);
}

TEST_F(MazeTest, AWonLineIsKeptAtOnceAndALostOneGoesAllTheSame) {
    WinWaves(2);
    const std::string column = "Acc_" + ToText(Owned()->Id) + "_0";
    // Reads the stored row instead of the record in memory, while the maze is still running and
    // the third line is undecided.
    EXPECT_EQ(Row("UserRingData")[column]["StatDataList"].size(), 2) << "also if the game ends by force now";
    Map().RetreatBoss();
    ASSERT_TRUE(IsOnRoad());
    EXPECT_EQ(Owned()->StatDataList.size(), 2);
}

TEST_F(MazeTest, WhoFallsWithTheLastOfAWaveStandsInTheNext) {
    Tunables().AccDungeon_Step_Hp = {1};
    // No frame runs between the two deaths, so the wave is already beaten when the hero falls, and
    // the win has to count.
    KillAll();
    Hero().ChangeState(State::Dead);
    ASSERT_TRUE(Until([] { return Lines() == 2; }));
    EXPECT_FALSE(Hero().IsDead());
    EXPECT_TRUE(IsLive());
}

// The rival's score of 1004 lies close to the player's 1000 and the champion's 2000 far off. The
// rows are copies, so changing the level leaves the player's own untouched, and level 77 shows
// later who was loaded.
struct ArenaTest : DungeonsTest {
    // Somebody of about the same score, who looks and fights like the player but for his level.
    void SetUp() override {
        DungeonsTest::SetUp();
        Score() = 1000;
        store->Do("INSERT INTO randomValues VALUES ('PvP_KR', 'rival', 1004), ('PvP_KR', 'champion', 2000)");
        for (const char* table : {"UserProfileData", "UserStatData"}) {
            Json row = Row(table);
            if (row.contains("Level")) row["Level"] = 77;
            store->Do("INSERT INTO rows VALUES (?, ?, ?, ?, NULL)", table, "rival", "rival", WriteJson(row));
        }
    }
    static Ref<Monster_Arena> Rival() { return Actors().Monsters.at(0).As<Monster_Arena>(); }
    // Gives a reference, so that a test can set the score as well as read it.
    static int& Score() { return UserDungeonData()->PvPBattleScore; }
};

TEST_F(ArenaTest, OnlyBlowsCountAndTheWinnerClimbs) {
    const auto* tier = Charts().GetPvPData(1000);
    ASSERT_TRUE(EnterContent(tier));
    ASSERT_TRUE(Until([] { return Battle().CurInGameType == InGameType::PvPContents_Arena && IsLive(); }));
    Rest();
    EXPECT_EQ(Rival()->userProfileData->Level, 77);
    auto& board = CBackendRankingManager::Instance()->Board(RankType::PvPScore);
    // Makes the ranking list look freshly loaded; the victory must set the time to zero, or the
    // old score would go on being shown.
    board.LastResetTimestamp = ServerClock().GetCurrentTimeStamp();
    Hero().SetCurHp(1);  // and he recovers, before the other reaches him
    const Ref<SceneObject> shimmer(&Rival()->WeaponAuraSA->Object());
    shimmer->SetActive(true);
    // Leaves too little time for a blow. Neither has done damage, and with equal sums the player
    // wins and the rival falls.
    Fight().curInGameTime = 0.3f;
    ASSERT_TRUE(Until([] { return Rival()->IsDead(); }));
    EXPECT_FALSE(shimmer->IsActive()) << "it goes out as he falls";
    ASSERT_TRUE(IsOnRoad());
    EXPECT_GE(Score(), 1000 + tier->Victory_Reward_Score[0]) << "as much damage as the other is enough";
    EXPECT_EQ(board.LastResetTimestamp, 0) << "the list has his old score";
    // The level follows the tier of the new score, not that of the tier he fought in.
    EXPECT_EQ(UserStatEnhanceData()->PvPStatEnhanceDataList.at(0)->Level,
              static_cast<float>(Charts().GetPvPData(Score())->PvP_Grade_Id));
}

TEST_F(ArenaTest, TheLoserFallsBack) {
    Enter(DungeonType::PvP, 2);
    // Time for the rival to reach the resting hero and strike him, which decides the fight when
    // the clock runs out.
    Pass(5);
    Fight().curInGameTime = 0.1f;
    ASSERT_TRUE(IsOnRoad());
    EXPECT_LT(Score(), 1000);
}

TEST_F(ArenaTest, NobodyFallsBelowTheFirstPoint) {
    Score() = 1;
    // SetUp has stored a score for this rival already, so it is replaced. With 3 he is close to
    // the player's 1, from which a defeat may take nothing.
    store->Do("INSERT OR REPLACE INTO randomValues VALUES ('PvP_KR', 'rival', 3)");
    Enter(DungeonType::PvP, 2);
    Pass(5);
    Fight().curInGameTime = 0.1f;
    ASSERT_TRUE(IsOnRoad());
    EXPECT_EQ(Score(), 1);
}

}  // namespace
}  // namespace lamp
