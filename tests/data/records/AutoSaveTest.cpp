/*
 * Follows records from memory to the stored rows and the ranking boards while scaled time passes.
 * A test changes a record, enters the battle scene or queues a save itself, lets time pass and
 * then compares what is stored with what is held. Loading comes first in the fixture, and one test
 * loads a second time to see what is made up from the stored row.
 */
#include "data/records/RecordTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/ranking/CBackendRankingManager.h"

namespace lamp {

class AutoSaveTest : public RecordTest {
 protected:
    void SetUp() override {
        RecordTest::SetUp();
        ASSERT_TRUE(Load());
    }
    // The tests enter the battle scene through the game object, so the type is set back before the
    // base fixture takes the rest down.
    void TearDown() override {
        Game().gameType = GameType::Title;
        RecordTest::TearDown();
    }
    // Reads the stored row, not the record in memory. That is how a test sees 5 in the record and
    // still 0 in the row.
    static double Saved(const std::string& table, const std::string& column) {
        return TryParse<double>(column, Row(table));
    }
};

TEST_F(AutoSaveTest, TheBattleSceneSavesWhatIsQueuedAndThenAllEveryTenMinutes) {
    UserStageData()->CurStage = 7;
    Records().AddSaveUserData(*UserStageData(), UserStageData()->GetParam());
    Game().LoadScene(GameType::InGame);
    Pass(0.1);
    EXPECT_EQ(Saved("UserStageData", "CurStage"), 7) << "queued before the scene began";

    UserGoodsData()->WaveTicketKillCount = 5;
    // At scale 0 the 12 that pass add nothing to the cycle.
    clock.SetTimeScale(0);
    Pass(12);
    EXPECT_EQ(Saved("UserGoodsData", "WaveTicketKillCount"), 0) << "a pause does not count";
    // From here 6.2 at a hundredfold scale makes 620 seconds, just past the 600 of the ten
    // minutes.
    clock.SetTimeScale(100);
    Pass(6.2);
    EXPECT_GT(Saved("UserProfileData", "CombatPower"), 0);
    EXPECT_GE(Saved("UserGoodsData", "WaveTicketKillCount"), 5);
    EXPECT_EQ(Saved("UserProfileData", "LastAccessTimestamp"), UserProfileData()->LastAccessTimestamp);
}

TEST_F(AutoSaveTest, TheCycleBringsTheHeroOntoTheBoards) {
    const Ref<CBackendRankingManager> ranking = CBackendRankingManager::Instance();
    ranking->SetRankTableListData({});
    UserStageData()->MaxStage = 42;
    Game().LoadScene(GameType::InGame);
    Pass(0.1);
    EXPECT_EQ(backend.Wait(MyRank("board-S_KR2")).Rows().at(0)["score"], 42);
    UserStageData()->MaxStage = 43;
    clock.SetTimeScale(100);
    Pass(6.2);
    const Json stage = backend.Wait(MyRank("board-S_KR2")).Rows().at(0);
    EXPECT_GE(TryParse<double>("score", stage), 43);
    // The battle may have gone on in the meantime, so the score is compared with the saved record
    // and not with a fixed number.
    EXPECT_EQ(TryParse<double>("score", stage), Saved("UserRankingData", "MaxStage"));
    const double power = Saved("UserRankingData", "CombatPower");
    EXPECT_GT(power, 0);
    EXPECT_EQ(ParseNumber(ranking->Board(RankType::CombatPower).myRankItem->score), power)
        << "the own place is read again";
}

TEST_F(AutoSaveTest, ARefusedScoreDoesNotCountAsSent) {
    const Ref<CBackendRankingManager> ranking = CBackendRankingManager::Instance();
    ranking->SetRankTableListData({});
    Pass(0.1);
    backend.Faults().On("SetScore", {.refuseWith = "503"});
    // The 800 is lower than the refused 900, so it can reach the board only if the 900 was not
    // kept as the last score sent.
    for (const double power : {900, 800}) {  // the hero took something off meanwhile
        ranking->UpdateCombatPowerRank(power, {});
        Pass(0.1);
    }
    EXPECT_EQ(backend.Wait(MyRank("board-CP_KR2")).Rows().at(0)["score"], 800);
}

TEST_F(AutoSaveTest, EnhancementsOfClearedFloorsAreMadeUpFor) {
    const auto floors = TowerDataList();
    // Looks for a floor whose first critical reward names an enhancement in the chart. The list is
    // tested for being empty before its first entry is read.
    const auto floor = std::ranges::find_if(floors, [](const CTowerData* each) {
        return !each->Reward_Critical.empty() &&
               Charts().GetCharacterStatEnhanceData(each->Reward_Critical[0]);
    });
    const auto* row = Charts().GetCharacterStatEnhanceData((*floor)->Reward_Critical[0]);
    EXPECT_FALSE(UserStatEnhanceData()->GetUserStatEnhanceDetailData(row));
    // Only the level of the tower is raised and saved, and the enhancement is not handed out. The
    // second load has to derive it from the cleared floor, and the last check wants it in the
    // stored row too, not just in memory.
    UserDungeonData()->SetTowerLevel((*floor)->Tower_Id);
    Records().AddSaveUserData(*UserDungeonData(), UserDungeonData()->GetTowerClearLevelParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    ASSERT_TRUE(Load());
    EXPECT_TRUE(UserStatEnhanceData()->GetUserStatEnhanceDetailData(row));
    EXPECT_TRUE(Row("UserStatEnhanceData").contains("Critical_" + ToText(row->Data_Id)));
}

}  // namespace lamp
