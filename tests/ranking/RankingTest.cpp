/*
 * Checks what reaches the ranking boards, and when: growth within a week, combat power, stages,
 * newcomers and the world boss. The tests call the ranking manager as the game does, move the wall
 * clock to the hour in question and then ask the backend itself for the player's score. The
 * manager's answers need a moment of game time, which is why Pass stands between an update and a
 * look at the result. Jumps of the clock add up within a test, starting from Thursday.
 */
#include "battle/BattleTest.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/ranking/CBackendRankingManager.h"

namespace lamp {

// A player of the first server. It is Thursday, shortly after one o'clock.
struct RankingTest : BattleTest {
    static constexpr double hour = 3600, day = 24 * hour;

    void SetUp() override {
        BattleTest::SetUp();
        UserProfileData()->Server = 1;
        // The player's row must carry the account of the running session, which exists only after
        // the base has set up.
        Records().UserInfo.inDate = backend.Session().inDate;
        Ranking().SetRankTableListData({});
        Pass(0.1);
    }
    static CBackendRankingManager& Ranking() { return *CBackendRankingManager::Instance(); }
    // Below 0: he is not on that board.
    static double ScoreOn(const std::string& title) {
        // Lets scores that are still on their way arrive before the board is asked.
        Pass(0.1);
        const Json rows = backend.Wait(MyRank("board-" + title)).Rows();
        return rows.empty() ? -1 : rows[0]["score"].get<double>();
    }
};

TEST_F(RankingTest, ABoardTellsHowItIsHeld) {
    const auto& boards = Ranking().RankTableItemList;
    EXPECT_TRUE(std::ranges::find(boards, "CPRise_KR_1", &CRankTableItem::title)->isReset);
    EXPECT_FALSE(std::ranges::find(boards, "S_KR", &CRankTableItem::title)->isReset);
    const auto festive = CRankTableItem::From({{"isReset", "True"},
                                               {"order", "desc"},
                                               {"rankStartDateAndTime", "2026-03-09T00:00:00.000Z"},
                                               {"rankEndDateAndTime", "2026-03-16T00:00:00.000Z"},
                                               {"extraDataColumn", "Level"},
                                               {"extraDataType", "number"}});
    // The comparison is with the exact text, so a capital letter is enough to make it false.
    EXPECT_FALSE(festive.isReset) << "only as \"true\"";
    EXPECT_EQ(festive.order + festive.extraDataColumn + festive.extraDataType, "descLevelnumber");
    EXPECT_EQ(festive.rankStartDateAndTime, DateTime::Of(2026, 3, 9));
    EXPECT_EQ(festive.rankEndDateAndTime, DateTime::Of(2026, 3, 16));
}

TEST_F(RankingTest, GrowthIsMeasuredFromSundayEveningOn) {
    Ranking().UpdateRiseRateRank(1, 100, {});
    EXPECT_EQ(ScoreOn("CPRise_KR_1"), -1) << "nothing grows from nothing";
    Ranking().UpdateRiseRateRank(1, 150, {});
    // Growth is in percent of the week's first value: (150 - 100) / 100 gives 50.
    EXPECT_EQ(ScoreOn("CPRise_KR_1"), 50);
    EXPECT_EQ(ScoreOn("CP_KR"), 150);
    // From Thursday at one in the night this leads to Sunday at about half past six in the
    // evening. The six hours further down lead to Monday, half an hour after midnight.
    clock.SkipWallTime(3 * day + 17.5 * hour);
    Ranking().UpdateCombatPowerRank(200, {});
    Ranking().UpdateRiseRateRank(1, 300, {});
    EXPECT_EQ(ScoreOn("CPRise_KR_1"), 50) << "the board rests";
    clock.SkipWallTime(6 * hour);
    EXPECT_EQ(ScoreOn("CPRise_KR_1"), -1) << "a new week";
    Ranking().UpdateRiseRateRank(1, 250, {});
    // Only a base of 200 gives 25, as (250 - 200) / 200. The new week thus starts from the combat
    // power told during the rest, and not from the 300 or from last week's 100.
    EXPECT_EQ(ScoreOn("CPRise_KR_1"), 25);
}

TEST_F(RankingTest, TheBestOfAWeekOutlivesARefusedSave) {
    UserRankingData()->LastCP = 100;
    // The fault holds for one request, so the first transaction fails and the save asked for below
    // has to bring the growth of (150 - 100) / 100 after all.
    backend.Faults().On("Transaction", {.refuseWith = "503"});
    Ranking().UpdateRiseRateRank(1, 150, {});
    Pass(0.1);
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Pass(0.1);
    EXPECT_EQ(Row("UserRankingData")["RiseRate"], 50);
}

TEST_F(RankingTest, OthersSeeTheCombatPowerThatHasArrived) {
    Ranking().UpdateCombatPowerRank(1e6, {});
    Pass(0.1);
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Pass(0.1);
    EXPECT_EQ(backend.Wait(ReadMyRows("UserProfileData")).Rows().at(0).at("CombatPower"), 1e6);
}

TEST_F(RankingTest, WhoRisesIntoTheNextBandIsOnBothBoards) {
    UserProfileData()->Level = 3000;
    // A base of 1 and not 0, since nothing grows from 0. The fresh timestamp makes it count for
    // the running week.
    UserRankingData()->LastCP = 1;
    UserRankingData()->LastCPTimestamp = ServerClock().GetCurrentTimeStamp();
    Ranking().Setup();
    // Level 3001 is the first of the second band. The score has to be the same on both boards.
    UserProfileData()->AddLevel(1);
    EXPECT_GT(ScoreOn("CPRise_KR_1"), 0);
    EXPECT_EQ(ScoreOn("CPRise_KR_2"), ScoreOn("CPRise_KR_1"));
}

TEST_F(RankingTest, NewcomersAreRankedForTwoWeeksUntilTheEvening) {
    struct Case {
        double later;
        bool isRanked;
    };
    // Each time is added to the ones before. The cases fall on Friday shortly before and after six
    // in the evening, then just under 13 days after the start and just over 14 days after it.
    for (const auto& [later, isRanked] :
         {Case{0, true}, Case{day + 16.9 * hour, true}, Case{0.1 * hour, false},
          Case{12 * day - 17.1 * hour, true}, Case{day + 0.2 * hour, false}}) {
        clock.SkipWallTime(later);
        // Starts as false for each case, so a missing answer and a refused one both count as not
        // ranked.
        bool isSent = false;
        Ranking().UpdateNewbieRank({&Ranking(), [&](bool success) { isSent = success; }});
        Pass(0.1);
        EXPECT_EQ(isSent, isRanked) << DateText(clock.UtcNow());
    }
}

TEST_F(RankingTest, TheBestFightAgainstTheBossCountsWhateverItsHour) {
    for (const double damage : {57.8, 12.0}) Ranking().UpdateWorldBossRank(damage);
    // The board takes 57.8 without its fraction, and the weaker 12 does not replace it.
    EXPECT_EQ(ScoreOn("WB_KR"), 57);
    clock.SkipWallTime(3 * day + 17.5 * hour);
    Ranking().UpdateWorldBossRank(90);
    EXPECT_EQ(ScoreOn("WB_KR"), 57) << "the board rests";
    EXPECT_EQ(backend.Wait(ReadMyRows("UserRankingData")).Rows()[0]["DPS"].get<double>(), 90)
        << "and is kept";
    clock.SkipWallTime(6 * hour);
    // This fight is weaker than the one during the rest. The board gets 90 all the same, because
    // the kept best is what is sent.
    Ranking().UpdateWorldBossRank(12);
    EXPECT_EQ(ScoreOn("WB_KR"), 90);
}

TEST_F(RankingTest, TheMakersAreNotRanked) {
    Game().isWhiteList = true;
    bool isDone = false;
    Ranking().UpdateStageRank(5, {&Ranking(), [&](bool isSent) { isDone = isSent; }});
    // The answer is a success and comes within the call, without a Pass, so whoever waits for it
    // goes on as usual.
    EXPECT_TRUE(isDone);
    EXPECT_EQ(ScoreOn("S_KR"), -1);
}

}  // namespace lamp
