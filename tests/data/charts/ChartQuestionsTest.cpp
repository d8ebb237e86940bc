/*
 * Asks the charts questions with known answers: which row fits a number, what a level costs, how
 * strong a sheet is, and what a label says. The first fixture needs no backend: a test writes a
 * few rows as text, Rows turns them into JSON, and ReadChart puts them into a ChartFormulas of its
 * own. Most answers turn on the edges, such as a number below the first row, past the last or
 * between two. The labels at the end depend on the chosen language and use the whole game.
 */
#include "lampwright/core/Status.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ChartFormulas.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "support/GameTest.h"

namespace lamp {

// Rows of a chart from a short text: columns, then one row a line, cells parted by blanks.
static Json Rows(const std::string& text) {
    const std::vector<std::string> lines = Split(text, "\n");
    const std::vector<std::string> columns = Split(lines[0], " ");
    Json rows = Json::array();
    for (size_t i = 1; i < lines.size(); ++i) {
        const std::vector<std::string> cells = Split(lines[i], " ");
        Json row = Json::object();
        // Values stay text, as they do in a table file. A line may have fewer cells than there are
        // columns, which leaves the last ones out, but not more, as columns is indexed unchecked.
        for (size_t j = 0; j < cells.size(); ++j) row[columns[j]] = cells[j];
        rows.push_back(row);
    }
    return rows;
}

class ChartQuestionsTest : public EngineTest {
 protected:
    void Read(const std::string& key, const std::string& text) {
        // A fault in a row fails the test here, with the chart's name, rather than later through a
        // strange answer.
        charts.ReadChart(key, Rows(text), [](const auto& chart, const auto& fault) {
            ADD_FAILURE() << chart << ", " << fault;
        });
    }
    // Builds a road whose stage ids run on through the worlds while the stage number starts again
    // in each: with 10 stages, stage 3 of world 2 has id 13. The eight ones fill the columns after
    // the first three.
    void ReadRoad(int worlds, int stages) {
        std::string rows =
            "World_Id Stage_Id Stage_Number Monster_Ids Monster_Hps Monster_Attack Monster_Spawn_Counts "
            "RespawnTime "
            "DropItem_Ids DropItem_Value DropItem_Rates";
        std::string worldRows = "World_Id World_Type Monster_Type";
        for (int world = 1; world <= worlds; ++world) {
            worldRows += "\n" + ToText(world) + " 1 1";
            for (int stage = 1; stage <= stages; ++stage)
                rows += "\n" + ToText(world) + " " + ToText((world - 1) * stages + stage) + " " +
                        ToText(stage) + " 1 1 1 1 1 1 1 1";
        }
        Read("StageChart", rows);
        // World 1001 is of another type and leaves a gap in the ids, for questions about a world
        // that does not exist.
        Read("WorldChart", worldRows + "\n1001 2 1");
    }

    ChartFormulas charts;
};

TEST_F(ChartQuestionsTest, AStageIsFoundByItsNumberOverAllWorlds) {
    ReadRoad(3, 10);
    // Past the end, and for 0, the answer is the last stage; negative numbers give the first.
    // Callers thus get a row for any of these.
    for (const auto& [asked, found] : {std::pair{1, 1},
                                       {10, 10},
                                       {11, 11},
                                       {25, 25},
                                       {30, 30},
                                       {31, 30},
                                       {9999, 30},
                                       {0, 30},
                                       {-1, 1},
                                       {-10, 1}})
        EXPECT_EQ(charts.GetStageData(asked)->Stage_Id, found) << asked;
    // Stage 12 lies two past the ten of world 1, so it is the second of world 2.
    EXPECT_EQ(charts.ConvertStageToStringFormat(12), "2-2");
    EXPECT_EQ(charts.GetWorldData(0)->World_Id, 1);
    EXPECT_EQ(charts.GetWorldData(5000)->World_Id, 1001);
    EXPECT_FALSE(charts.GetWorldData(50)) << "between the worlds there is none";

    Read("StageBossChart", "Stage_Id Reward_Ids Reward_Values\n5 1 1\n30 1 1");
    // A stage without a boss of its own gets the next one: 7 leads to 30. Past the last boss the
    // last stays, and below the first the first.
    for (const auto& [asked, found] : {std::pair{5, 5}, {7, 30}, {99, 30}, {-1, 5}})
        EXPECT_EQ(charts.GetStageBossData(asked)->Stage_Id, found) << asked;
}

TEST_F(ChartQuestionsTest, AScoreReachesItsTier) {
    // Before any chart is read each of the three finds nothing, instead of reaching into an empty
    // table.
    EXPECT_FALSE(charts.GetPvPData(5) || charts.GetWorldBossData(5) || charts.GetUnderWorldData(5));
    Read("PvPGradeChart",
         "PvP_Grade_Id Tier_Score_Condition Victory_Reward_Score Lose_Reward_Score\n1 10 1 1\n2 100 1 1\n3 "
         "200 1 1");
    // The score to reach is a lower bound: 99 is still tier 1 and 100 is tier 2. Scores under the
    // first condition get tier 1 all the same.
    for (const auto& [score, tier] : {std::pair{-5, 1}, {0, 1}, {5, 1}, {10, 1}, {99, 1}, {100, 2}, {500, 3}})
        EXPECT_EQ(charts.GetPvPData(score)->PvP_Grade_Id, tier) << score;

    Read("PersonalDPSChart", "PersonalDPS_Id PersonalDPS_Damage\n1 10\n2 100");
    // Unlike the tiers above, damage under the first row earns no row at all.
    EXPECT_FALSE(charts.GetPersonalDPSData(9));
    EXPECT_EQ(charts.GetPersonalDPSData(10)->PersonalDPS_Id, 1);
    EXPECT_EQ(charts.GetPersonalDPSData(1e9)->PersonalDPS_Id, 2);
    EXPECT_EQ(charts.GetNextPersonalDPSData(10)->PersonalDPS_Id, 2);

    Read("WorldBossChart", "WorldBoss_Id WorldBoss_Damage\n1 10\n2 100");
    // Here the damage of a row is its upper end: 9 belongs to row 1, but exactly 10 already to row
    // 2. Beyond the last row the last one counts.
    for (const auto& [damage, row] : {std::pair{0., 1}, {9., 1}, {10., 2}, {1e9, 2}})
        EXPECT_EQ(charts.GetWorldBossData(damage)->WorldBoss_Id, row) << damage;

    Read("UnderWorldChart", "Stage_Level\n1\n2");
    // The stage is held within the levels of the chart, here 1 to 2.
    for (const auto& [stage, level] : {std::pair{-3, 1}, {0, 1}, {1, 1}, {2, 2}, {3, 2}})
        EXPECT_EQ(charts.GetUnderWorldData(stage)->Stage_Level, level) << stage;
}

TEST_F(ChartQuestionsTest, EnhancementsAreFoundByTheBandOfTheirIds) {
    // The two ids on either side of 10000 show where the band of attack ends and that of critical
    // begins.
    Read("AttackChart", "Data_Id\n1\n10000");
    Read("CriticalChart", "Data_Id\n10001");
    EXPECT_EQ(charts.GetCharacterStatEnhanceData(10000)->EnhanceType, EnhanceType::Attack);
    EXPECT_EQ(charts.GetCharacterStatEnhanceData(10001)->EnhanceType, EnhanceType::Critical);
    // 2 lies in the band of attack but has no row, so a band alone is not enough for an answer.
    for (int id : {-1, 0, 2, 50001}) EXPECT_FALSE(charts.GetCharacterStatEnhanceData(id)) << id;
    // Two rows have the indexes 0 and 1, so 2 is the first one past the end.
    EXPECT_FALSE(charts.GetCharacterStatEnhanceDataToIndex(EnhanceType::Attack, 2));
    EXPECT_FALSE(charts.GetCharacterStatEnhanceDataToIndex(EnhanceType::Attack, -1));
    EXPECT_FALSE(charts.GetCharacterStatEnhanceData(static_cast<EnhanceType>(99), 1));
}

TEST_F(ChartQuestionsTest, PricesOfLevels) {
    Read("WeaponChart", "Data_Id LevelUp_Item_Value LevelUp_Item_Increase_Value\n1001 100 10");
    const CWeaponItemData& weapon = *charts.Table(WeaponItemDataList)[0];
    EXPECT_EQ(charts.GetEquipItemEnhanceCost(weapon, 0, 1), 100);
    // 100 + 11 * 10: the price of the last of three steps from level 9, not the sum of 190, 200
    // and 210.
    EXPECT_EQ(charts.GetEquipItemEnhanceCost(weapon, 9, 3), 210);
    EXPECT_EQ(charts.GetEquipItemEnhanceCost(weapon, -1, 1), 0);

    // Levels 1 to 10 cost 10, 12, 14 ...; the next band starts at 100 and rises by 5.
    Read("AttackChart",
         "Data_Id Default_Level Max_Level Upgrade_Value Upgrade_Increase_Value\n1 1 10 10 2\n2 10 20 100 5");
    const CAttackData *row = charts.Table(AttackDataList)[0], *next = charts.Table(AttackDataList)[1];
    EXPECT_EQ(charts.GetCharacterEnhanceCost(row, next, 1, 1), 10);
    EXPECT_EQ(charts.GetCharacterEnhanceCost(row, next, 1, 3), 10 + 12 + 14);
    // The first row prices levels 8 and 9, at 10 + 7 * 2 and 10 + 8 * 2. Level 10 is already the
    // first of the next row, so steps three and four cost 100 and 105.
    EXPECT_EQ(charts.GetCharacterEnhanceCost(row, next, 8, 4), 24 + 26 + 100 + 105);
    // The steps would leave the band and no next row is given. The result is 0 for all of it, not
    // the price of the part that fits, so a caller must not take 0 for free.
    EXPECT_EQ(charts.GetCharacterEnhanceCost(row, nullptr, 8, 4), 0) << "not possible";
    EXPECT_EQ(charts.GetCharacterEnhanceCost(nullptr, nullptr, 1, 1), 0);

    Read("StatPoint2Chart", "StatPoint_Id\n1");
    // Useage is a running total, so the price of a level follows from two neighbours: (300 - 100)
    // / (100 - 50) is 4 between 50 and 100.
    Read("StatPoint2LevelCapChart", "Level_Cap Useage\n0 0\n50 100\n100 300\n150 600\n200 1049");
    const CStatPoint2Data* point = charts.Table(StatPoint2DataList)[0];
    const auto cost = [&](float level, float added) {
        return charts.GetCharacterEnhanceCost(point, nullptr, level, added);
    };
    EXPECT_DOUBLE_EQ(cost(0, 1), 2);
    EXPECT_DOUBLE_EQ(cost(45, 10), 5 * 2 + 5 * 4);
    // From 10 to 110: 40 levels up to the cap of 50, 50 up to the next, and 10 beyond it, 340 in
    // all.
    EXPECT_DOUBLE_EQ(cost(10, 100), 40 * 2 + 50 * 4 + 10 * 6);
    // An addition of 5 gets no price, whereas 1, 10 and 100 do.
    EXPECT_EQ(cost(10, 5), 0);
    EXPECT_EQ(cost(1000, 1), 0);
    EXPECT_EQ(charts.GetStatPoint2UsageCost(50), 100);
    EXPECT_EQ(charts.GetStatPoint2UsageCost(60), 140);
    // The last band rises by 449 over 50 levels, which is 8.98 each. The fraction is dropped, so
    // one level past 150 adds 8 to 600.
    EXPECT_EQ(charts.GetStatPoint2UsageCost(151), 608) << "whole steps only";
    // Past the last cap there is no price, and 0 stands for that here too.
    EXPECT_EQ(charts.GetStatPoint2UsageCost(201), 0);
    EXPECT_EQ(charts.GetMaxStatPoint(10), 45);
}

TEST_F(ChartQuestionsTest, CombatPowerGrowsWithTheSheet) {
    Status sheet;
// The included list expands KIND once per entry, so every field it names becomes 1 and a kind
// added to the list is covered without a change here.
#define KIND(name, number, field, Type) sheet.field = 1;
#include "lampwright/types/StatusKinds.inc"
#undef KIND
    // Zeroing these leaves products short enough to work out by hand in the two checks that
    // follow.
    for (int kind : {12, 18, 29, 31, 32, 33, 109, 110, 302})
        sheet.SetupStatusValue(static_cast<StatusType>(kind), 0);
    for (int kind = 501; kind <= 511; ++kind) sheet.SetupStatusValue(static_cast<StatusType>(kind), 0);
    // Half a hit, doubled by the second critical tier; normal attacks count twice.
    EXPECT_NEAR(charts.GetAtkCombatPower(&sheet), 0.34 * (0.5 * 2) * 2 * 0.1, 1e-12);
    EXPECT_NEAR(charts.GetDefCombatPower(&sheet), 1 * (1 + 1 + 2), 1e-12);

    // From here on only the direction is checked: more attack has to mean more power.
    const double before = charts.GetCombatPower(&sheet);
    sheet.Attack = 10;
    EXPECT_GT(charts.GetCombatPower(&sheet), before);
    // Both tiers have a chance, so the higher is the current one and the lower the previous. The
    // rate is that of the current tier, 0.2 and not 0.5.
    sheet.Critical_x2 = 0.5f;
    sheet.Critical_x4 = 0.2f;
    EXPECT_EQ(sheet.CurCritical(), 4);
    EXPECT_EQ(sheet.PrevCritical(), 2);
    EXPECT_EQ(sheet.CriticalRate_Per(), 0.2f);
    EXPECT_EQ(charts.GetCombatPower(nullptr), 0);
}

TEST_F(ChartQuestionsTest, AwakeningsDrawByTheirRates) {
    // No chart here has a -7, so finding it later proves that neither call wrote a grade: not the
    // one without charts, nor the one whose rates add up to 0.999.
    int grade = -7, stat = -7;
    charts.GetRandomSuperAwaken(grade, stat, 1);
    Read("AwakeningGradeChart", "Grade Rate\n1 0.5\n2 0.499");
    Read("AwakeningStatRateChart", "Stat_Id Rate\n101 0.25\n102 0.75");
    charts.GetRandomAwaken(grade, stat);
    EXPECT_EQ(grade, -7) << "rates below 1 draw nothing";

    // Reading a chart again replaces its rows. Were they added to the old ones, grade 1 could not
    // come near 1800 of 2000 draws.
    Read("AwakeningGradeChart", "Grade Rate\n1 0.9\n6 0.1");
    std::map<int, int> grades, stats;
    for (int i = 0; i < 2000; ++i) {
        charts.GetRandomAwaken(grade, stat);
        ++grades[grade];
        ++stats[stat];
    }
    // The draws are random, so the margins are wide: 60 is over four standard deviations of about
    // 13, and the 90 below over four of about 19.
    EXPECT_NEAR(grades[1], 1800, 60);
    EXPECT_NEAR(grades[6], 200, 60);
    EXPECT_NEAR(stats[101], 500, 90);

    Read("SuperAwakenStatChart",
         "SuperAwaken_Grade Stat_Id Stat_Ratio Stat_Grade_S Stat_Grade_D_Stat_Min_Max_Value "
         "Stat_Grade_C_Stat_Min_Max_Value Stat_Grade_B_Stat_Min_Max_Value Stat_Grade_A_Stat_Min_Max_Value "
         "Stat_Grade_S_Stat_Min_Max_Value Stat_Grade_SS_Stat_Min_Max_Value\n1 7 1 1 1 1 1 1 1 1\n2 8 1 0 1 1 "
         "1 1 1 1");
    // The 2 picks the rows of that SuperAwaken_Grade. There is just one, with a ratio of 1, so a
    // single draw must give stat 8.
    charts.GetRandomSuperAwaken(grade, stat, 2);
    EXPECT_EQ(grade, 5);
    EXPECT_EQ(stat, 8);
}

TEST_F(ChartQuestionsTest, NamesOfPictures) {
    EXPECT_EQ(ChartLabels::GetGradeBGName(GradeType::Grade_D), "Ui_Grade_001");
    // Grade 0 has no picture of its own and borrows that of the lowest grade.
    EXPECT_EQ(ChartLabels::GetGradeBGName(0), "Ui_Grade_001");
    EXPECT_EQ(ChartLabels::GetGradeIconName(GradeType::Max), "GradeUp_1");
    EXPECT_EQ(ChartLabels::GetGradeIconName(7), "Grade_6");
    EXPECT_EQ(ChartLabels::GetGradeTypeColor(GradeType::None), (Colour{1, 1, 1, 1}));
    EXPECT_EQ(ChartLabels::GetObservatoryBgSpriteName(StarType::Holy_2), "Observatory_Holy_2");
    EXPECT_EQ(ChartLabels::ConvertStatusTypeToKeyname(StatusType::Deco_Skill_Per), "Deco_Skill_Per");
    for (const auto& [rank, icon] :
         {std::pair{1, "001"}, {10, "004"}, {300, "007"}, {501, "008"}, {1001, "009"}, {0, "009"}})
        EXPECT_EQ(ChartLabels::GetRankIcon(rank), std::string("Icon_Rank_") + icon) << rank;
    for (const auto& [level, band] :
         {std::pair{1499, 0}, {1500, 1}, {3000, 1}, {3001, 2}, {30000, 9}, {30001, 10}})
        EXPECT_EQ(ChartLabels::GetRankSub(level), band) << level;
}

// The labels take their words from the game's own texts, so these tests need the whole game and
// not just a set of charts.
struct ChartTextsTest : GameTest {};

TEST_F(ChartTextsTest, RanksAndStepsAsPlayersReadThem) {
    const Ref<CDataManager> charts = &Charts();
    charts->ReadChart(
        "StringChart",
        Json::parse(
            R"([{"String_Id": "Name_Floor", "Eng": "floor {0}"}, {"String_Id": "Name_Hard", "Eng": "hard"},
                                      {"String_Id": "Chat_Rank_5001+", "Eng": "beyond {0}"}])"),
        [](const auto&, const auto&) {});
    // Equal counts make the charts pass for fully loaded, though no load has run.
    charts->curLoadCount = charts->maxLoadCount = 1;

    Texts().ChangeLanguage(CStringManager::Korean);
    EXPECT_EQ(ChartLabels::ConvertRankToString(7, false), "7위");
    EXPECT_EQ(ChartLabels::ConvertRankToString(0, true), "<color=#838383>순위 밖</color>");
    // The three settings for Chinese share one wording.
    for (const int chinese :
         {CStringManager::Chinese, CStringManager::ChineseSimplified, CStringManager::ChineseTraditional}) {
        Texts().ChangeLanguage(chinese);
        EXPECT_EQ(ChartLabels::ConvertRankToString(7, false), "第7名") << chinese;
    }
    Texts().ChangeLanguage(CStringManager::English);
    for (const auto& [rank, text] :
         {std::pair{2, "2nd"}, {11, "11th"}, {13, "13th"}, {23, "23rd"}, {112, "112th"}, {301, "301st"}})
        EXPECT_EQ(ChartLabels::ConvertRankToString(rank, false), text);
    EXPECT_EQ(ChartLabels::ConvertRankToString(5000, true), "<color=#d1bd81>5000th</color>");
    // 5000 is the last rank shown as a number.
    EXPECT_EQ(ChartLabels::ConvertRankToString(5001, false), "-");
    // Text that is no number counts as 0, and 0 is treated like a rank past 5000: it takes the row
    // "Chat_Rank_5001+" and fills the placeholder with 0.
    EXPECT_EQ(ChartLabels::GetRankText("abc"), "beyond 0");

    CTowerData tower;
    tower.DungeonType = DungeonType::Tower;
    EXPECT_EQ(ChartLabels::GetDungeonLocalizeText(&tower, 120), "floor 120");
    // After 120 floors the tower counts from 1 again under the word for hard. The underworld below
    // has no such turn and keeps counting.
    EXPECT_EQ(ChartLabels::GetDungeonLocalizeText(&tower, 121), "hard floor 1");
    tower.DungeonType = DungeonType::UnderWorld;
    EXPECT_EQ(ChartLabels::GetDungeonLocalizeText(&tower, 500), "floor 500");
    tower.DungeonType = DungeonType::WorldBoss;
    EXPECT_EQ(ChartLabels::GetDungeonLocalizeText(&tower, 1), "");
    // No row gives an empty label, as does a dungeon type without floors.
    EXPECT_EQ(ChartLabels::GetDungeonLocalizeText(nullptr, 1), "");
}

}  // namespace lamp
