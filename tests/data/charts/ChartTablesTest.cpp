/*
 * Feeds small hand-written rows through the chart readers and checks the tables and the fault
 * texts that come out. The cell tests call the parsing functions directly. The chart tests go
 * through Read, which fills the fixture's tables and gathers faults over a whole test, so an
 * expected fault list covers all charts read up to that point. The last test writes CSV files into
 * a folder and loads them, with its errors counted in the log instead.
 */
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/ChartLookups.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/data/charts/SystemScriptableData.h"

#include <fstream>

#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/LocalTables.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SpareRows.h"
#include "lampwright/data/charts/SystemRows.h"
#include "support/EngineTest.h"

namespace lamp {

// Reads one chart and collects what was wrong with its rows.
class ChartTablesTest : public EngineTest {
 protected:
    // Expects ReadChart to return true even when rows are bad, since a bad row is told only
    // through the callback. The fault text brings its row number along, so a stored entry looks
    // like "SuitSetChart, row 3: column Item_Id is missing".
    void Read(const std::string& key, const std::string& rows) {
        EXPECT_TRUE(
            tables.ReadChart(key, Json::parse(rows), [&](const std::string& chart, const std::string& fault) {
                faults.push_back(chart + ", " + fault);
            }));
    }

    ChartTables tables;
    // Grows with every Read of a test and is not cleared between charts.
    std::vector<std::string> faults;
};

TEST(Cells, ReadTheSamePlainAndWrapped) {
    // The wrapped cells carry a type tag around the value, {"S": ...} for text and {"N": ...} for
    // numbers. The columns "S" and "N" are named like their tags, so a reader that confused the
    // two would show up here.
    const Json row = Json::parse(R"json({"text": " 12 ", "S": {"S": "12"}, "N": {"N": "12"}, "number": 12.0,
        "half": {"S": "1.5"}, "yes": {"BOOL": true}, "word": {"S": "true"}, "one": {"S": "1"}, "none": null,
        "both": {"S": "3", "N": "4"}, "list": {"L": ["5"]}, "huge": "99999999999", "thousand": "1,000", "debt": "(5)",
        "empty": ""})json");
    for (const char* key : {"text", "S", "N", "number"}) EXPECT_EQ(TryParse<int>(key, row), 12) << key;
    // An int cell with a fraction is not cut down to 1 but counts as unreadable and gives 0.
    EXPECT_EQ(TryParse<int>("half", row), 0);
    EXPECT_EQ(TryParse<float>("half", row), 1.5f);
    // Only the word or a real boolean is true; the text "1" is not.
    EXPECT_TRUE(TryParse<bool>("yes", row) && TryParse<bool>("word", row));
    EXPECT_FALSE(TryParse<bool>("one", row));
    // With both tags present S wins: 3 is Grade_B, while the 4 under N would be Grade_A.
    EXPECT_EQ(TryParse<GradeType>("both", row), GradeType::Grade_B);
    // 99999999999 does not fit into 32 bits. It becomes 0 instead of wrapping round to some other
    // number, and int64_t takes it whole.
    EXPECT_EQ(TryParse<int>("huge", row), 0);
    EXPECT_EQ(TryParse<int64_t>("huge", row), 99999999999);
    // Thousands separators and the bracketed form of a negative number are understood for double,
    // not for int.
    EXPECT_EQ(TryParse<int>("thousand", row), 0);
    EXPECT_EQ(TryParse<double>("thousand", row), 1000);
    EXPECT_EQ(TryParse<double>("debt", row), -5);
    // Null, a list, an empty text and an absent column all end in the default value, so a caller
    // can't tell them apart by the result.
    for (const char* key : {"none", "list", "empty", "missing"}) {
        EXPECT_EQ(TryParse<double>(key, row), 0) << key;
        EXPECT_EQ(TryParse<std::string>(key, row), "") << key;
    }
}

TEST(Cells, AListOfNumbersIsWrittenAsItIsRead) {
    // The negative number and the 0 at the end must survive the way there and back.
    EXPECT_EQ(ParseIntArray(ToStringData({3, -20, 0}, ","), ','), (std::vector{3, -20, 0}));
    EXPECT_EQ(ToStringData({}, ","), "");
}

TEST_F(ChartTablesTest, ListsAreLenientUnlessTheirColumnIsStrict) {
    // Pieces that are empty or no number become 0 and keep their place, so the positions of the
    // others don't shift. An empty cell still makes a list with one 0. An absent or null column is
    // a fault and drops the row, which leaves two of four.
    Read("SuitSetChart",
         R"([{"Item_Id": "101,,x,103"}, {"Item_Id": ""}, {"Data_Id": "3"}, {"Item_Id": null}])");
    ASSERT_EQ(tables.Table(SuitSetDataList).size(), 2u);
    EXPECT_EQ(tables.Table(SuitSetDataList)[0]->Item_Id, (std::vector{101, 0, 0, 103}));
    EXPECT_EQ(tables.Table(SuitSetDataList)[1]->Item_Id, std::vector{0});

    // In these strict columns a blank after the comma and the form 1e3 are accepted. The trailing
    // comma in "1," makes an empty last piece, which fails the whole row instead of turning into
    // 0.
    Read("CharLevelChart", R"([{"Reward_Ids": "1, 2", "Reward_Values": "0.5,1e3"},
                               {"Reward_Ids": "1,", "Reward_Values": "1"}, {"Reward_Ids": "1"}])");
    ASSERT_EQ(tables.Table(CharLevelDataList).size(), 1u);
    EXPECT_EQ(tables.Table(CharLevelDataList)[0]->Reward_Values, (std::vector{0.5, 1000.}));

    // Rows are counted from 1, in the order of the chart and with the failed ones included.
    EXPECT_EQ(faults, (std::vector<std::string>{
                          "SuitSetChart, row 3: column Item_Id is missing",
                          "SuitSetChart, row 4: column Item_Id is missing",
                          "CharLevelChart, row 2: column Reward_Ids holds a piece that is no number: \"1,\"",
                          "CharLevelChart, row 3: column Reward_Values is missing"}));
}

TEST_F(ChartTablesTest, LaterColumnsAndDerivedFieldsWin) {
    // The table is not in chart order: 1009 with grade 1 comes before 1005 with grade 3. The Sort
    // cell of "1" is overwritten by a derived number, and 31005 fits 3 * 10000 + 1005.
    Read("WeaponChart",
         R"([{"Data_Id": "1005", "Grade": "3", "Sort": "1", "HaveStat_Id": "7", "HaveStat_1_Id": "9"},
                            {"Data_Id": "1009", "Grade": "1", "HaveStat_Id": "7"}])");
    EXPECT_EQ(tables.Table(WeaponItemDataList)[0]->Data_Id, 1009);
    // HaveStat_1_Id decides even when it is absent: the 7 under HaveStat_Id is lost and 0 remains.
    // The other row has both columns and ends with 9.
    EXPECT_EQ(tables.Table(WeaponItemDataList)[0]->HaveStat_Id, 0);
    EXPECT_EQ(tables.Table(WeaponItemDataList)[1]->Sort, 31005);
    EXPECT_EQ(tables.Table(WeaponItemDataList)[1]->HaveStat_Id, 9);
    // The list has its three places even though the chart has none of the columns for it.
    EXPECT_EQ(tables.Table(WeaponItemDataList)[1]->EquipStat_Ids, (std::vector{0, 0, 0}));
    EXPECT_EQ(tables.Table(WeaponItemDataList)[1]->ItemType, ItemType::WeaponItem);

    // Two columns compete for one field here, twice: StatPoint_Id 12 beats Data_Id 3, and
    // Upgrade_Value 2.5 beats Enhance_Value 9.
    Read("JewelStatChart",
         R"([{"Data_Id": "3", "StatPoint_Id": "12", "Upgrade_Value": "2.5", "Enhance_Value": "9"}])");
    EXPECT_EQ(tables.Table(JewelStatDataList)[0]->Data_Id, 12);
    EXPECT_EQ(tables.Table(JewelStatDataList)[0]->Enhance_Value, 2.5f);

    // The fields trade columns: Stage_Id is filled from Stage_Level, and the Stage_Id cell goes to
    // Data_Id.
    Read("UnderWorldChart", R"([{"Stage_Id": "9", "Stage_Level": "3"}])");
    EXPECT_EQ(tables.Table(UnderWorldDataList)[0]->Stage_Id, 3);
    EXPECT_EQ(tables.Table(UnderWorldDataList)[0]->Data_Id, 9);

    // The second stat stands first in the list, so an index into HaveStat_Ids is not the number in
    // the column name.
    Read("CharGradeChart", R"([{"HaveStat_1_Id": "10", "HaveStat_2_Id": "20"}])");
    EXPECT_EQ(tables.Table(CharGradeDataList)[0]->HaveStat_Ids, (std::vector{20, 10}));

    // One cell serves two fields. A single number goes to Progress_Value and leaves the list
    // empty, while a cell with commas fills Progress_Values.
    Read("GuideQuestChart",
         R"([{"Quest_Id": "1", "Progress_Value": "100"}, {"Quest_Id": "2", "Progress_Value": "10,20"}])");
    EXPECT_EQ(tables.Table(GuideQuestDataList)[0]->Progress_Value, 100);
    EXPECT_TRUE(tables.Table(GuideQuestDataList)[0]->Progress_Values.empty());
    EXPECT_EQ(tables.Table(GuideQuestDataList)[1]->Progress_Values, (std::vector{10., 20.}));

    // The reader puts a "Z" behind the text before it parses the date, which is why the fault says
    // "soonZ". The list holds nothing else, so the charts read before in this test gave no faults.
    Read("EventChart", R"([{"StartTime": "2024-01-01T00:00:00"}, {"StartTime": "soon"}])");
    EXPECT_EQ(tables.Table(EventDataList).at(0)->StartTime, DateTime::Of(2024, 1, 1));
    EXPECT_EQ(faults, std::vector<std::string>{"EventChart, row 2: column StartTime is no date: soonZ"});
}

// These stand in no chart: whoever has such a row reads it.
TEST_F(ChartTablesTest, RowsOutsideTheChartsAreReadLikeTheirs) {
    // Read returns something that counts as false when the row is in order. The row comes in by
    // value, so what its constructor has set is still there where no cell overwrites it.
    const auto read = [](auto row, const char* cells) {
        EXPECT_FALSE(RowReader::Of<decltype(row)>().Read(row, Json::parse(cells)));
        return row;
    };
    EXPECT_EQ(read(CCapItemData(), "{}").EquipItemType, EquipItemType::Cap);
    EXPECT_EQ(read(CGloveItemData(), "{}").ItemType, ItemType::GloveItem);
    EXPECT_EQ(read(CShoesItemData(), "{}").EquipItemType, EquipItemType::Shoes);
    // As with the charts, the more specific Challenge_Id wins over Data_Id.
    EXPECT_EQ(read(CChallengeData(), R"({"Data_Id": "1", "Challenge_Id": "7"})").Data_Id, 7);
    EXPECT_EQ(read(CSkillAwakeningData(), R"({"Open_Grade": "5"})").Open_Grade, GradeType::Grade_S);
    EXPECT_EQ(read(CComputerRateData(1, 0), R"({"Rate": "0.5"})").Rate, 0.5f);
}

TEST_F(ChartTablesTest, KeyedChartsKeepTheFirstRowAndReadingAgainReplacesAll) {
    Read(
        "TowerChart",
        R"([{"Tower_Id": "2", "Monster_Id": "5"}, {"Tower_Id": "1"}, {"Tower_Id": "2", "Monster_Id": "6"}])");
    // Values come in the order in which their keys first appear, not sorted by key: tower 2 is
    // ahead of tower 1.
    ASSERT_EQ(ValuesOf(tables.Table(DicTowerData)).size(), 2u);
    // A plain pointer is held across the next Read on purpose. That Read replaces the table, and
    // the check after it would use freed memory if the row were deleted along with it.
    const CTowerData* first = ValuesOf(tables.Table(DicTowerData))[0];
    EXPECT_EQ(first->Monster_Id, 5);
    Read("TowerChart", R"([{"Tower_Id": "7"}])");
    EXPECT_EQ(ValuesOf(tables.Table(DicTowerData)).size(), 1u);
    EXPECT_EQ(first->Monster_Id, 5) << "a row stays alive for whoever holds it";

    // 0 is a valid key here, and the first of the two rows stays.
    Read("StatPoint2LevelCapChart",
         R"([{"Level_Cap": "0", "Useage": "1"}, {"Level_Cap": "0", "Useage": "2"}])");
    EXPECT_EQ(ValuesOf(tables.Table(DicStatPoint2LevelCapData)).at(0)->Useage, 1);
    // Counts the faults of all three reads so far, not those of this chart alone.
    EXPECT_EQ(faults.size(), 1u);

    // Both rows with key 2 write the default, so the later 3 wins over the 1, although the table
    // holds a single entry. Row 102 lacks its other columns and fails.
    Read("StatChart", R"([{"Data_Id": "2", "Stat_Default_Value": "1", "Value_Type": "Value"},
                          {"Data_Id": "2", "Stat_Default_Value": "3", "Value_Type": ""}, {"Data_Id": "102"}])");
    EXPECT_EQ(tables.Table(DicStatData).Count(), 1u);
    EXPECT_EQ(tables.Table(DefaultStats).Status().Attack_Per, 3);
    EXPECT_EQ(tables.Table(DefaultStats).Status().Hp_Per, 0) << "a failed row sets no default";
}

TEST_F(ChartTablesTest, BuiltInTextsWinOverTheChart) {
    // The built-in text must be in place before the chart is read, because reading is what brings
    // it into DicStringData. Keep takes over the ownership and returns the pointer that the table
    // stores.
    auto text = std::make_unique<CStringData>();
    text->String_Id = "Name_Alert";
    text->Eng = "Notice";
    tables.Table(DicLocalStringData)["Name_Alert"] = tables.Keep(std::move(text));
    Read("StringChart",
         R"([{"String_Id": "Name_Alert", "Eng": "other"}, {"String_Id": "Name_New"}, {"Eng": "lost"}])");
    EXPECT_EQ(tables.Table(DicStringData)["Name_Alert"]->Eng, "Notice");
    EXPECT_TRUE(tables.Table(DicStringData).Has("Name_New"));
    // Losing against a built-in text is no fault; only the row without a key is reported.
    EXPECT_EQ(faults, std::vector<std::string>{"StringChart, row 3: column String_Id is missing"});
}

TEST_F(ChartTablesTest, SystemRowsSetTunables) {
    // Each row names a tunable and gives its value as text. The names that end in a number carry a
    // stage limit or a type in it, and DailyReachReward_Values_100 stands here twice to show that
    // the later row replaces the earlier.
    Read("SystemChart",
         R"([{"System": "Max_Stage", "Value": "6000"}, {"System": "Char_Max_Level", "Value": "abc"},
        {"System": "WeaponSummonCost", "Value": "50,500"}, {"System": "AuraPieceConvertGoodsValue", "Value": "9"},
        {"System": "DailyReachReward_Values_100", "Value": "5"}, {"System": "DailyReachReward_Values_100", "Value": "7"},
        {"System": "Wave_Reward_Values_100", "Value": "1,1"}, {"System": "Wave_Reward_Values_300", "Value": "3,3"},
        {"System": "PowerAwakening_Step_Stat_Values_2", "Value": "0.5,0.75"}, {"System": "GogoReward_Rates", "Value": "1"}])");
    const SystemScriptableData& tunables = tables.Table(Tunables);
    EXPECT_EQ(tunables.Max_Stage, 6000);
    // An unreadable value sets 0; it does not leave the earlier value standing.
    EXPECT_EQ(tunables.Char_Max_Level, 0);
    // The row with 9 has no effect on this tunable.
    EXPECT_EQ(tunables.AuraPieceConvertGoodsValue, 2);
    // Steps count from 0, so step 1 of "50,500" costs 500 and step 2 lies behind the end of the
    // list.
    EXPECT_EQ(tunables.GetSummonCost(SummonType::Weapon, 1), 500);
    EXPECT_GT(tunables.GetSummonCost(SummonType::Weapon, 2), 1e300) << "a missing price must not be free";
    EXPECT_EQ(tunables.GetSummonCount(SummonType::Weapon, 3), 0);
    ASSERT_EQ(tunables.DailyRankRewardDataList.size(), 1u);
    EXPECT_EQ(tunables.DailyRankRewardDataList[0].StageLevel_Min, 1);
    EXPECT_EQ(tunables.DailyRankRewardDataList[0].Reward_Value, 7);
    EXPECT_EQ(tunables.GetPowerAwakeningStepStatValue(UniverseType::Mercury, GradeType::Grade_S), 0.75);
    // Grade_S took the second and last piece of the list, so the next grade finds none and gets 0.
    EXPECT_EQ(tunables.GetPowerAwakeningStepStatValue(UniverseType::Mercury, GradeType::Grade_SS), 0);

    Read("StageChart", R"([{"Stage_Id": "900", "Monster_Ids": "1", "Monster_Hps": "1", "Monster_Attack": "1",
        "Monster_Spawn_Counts": "1", "RespawnTime": "1", "DropItem_Ids": "1", "DropItem_Value": "1", "DropItem_Rates": "1"}])");
    // The number in the row name is the last stage of its tier: 0 and 100 fall under 100, 150 and
    // 300 under 300. Stages beyond the last tier, such as 301 and 950, keep its values.
    for (auto [stage, value] : {std::pair{0, 1.}, {100, 1.}, {150, 3.}, {300, 3.}, {301, 3.}, {950, 3.}})
        EXPECT_EQ(tunables.GetWaveRewardValues(stage, 900)->at(0), value) << stage;
}

TEST_F(ChartTablesTest, ALocalTableWithABadCellStaysEmptyAndNamesIt) {
    // The stream is a temporary that closes at the end of the statement, so the file is complete
    // before LoadAll opens it.
    const auto write = [&](const char* name, const char* text) { std::ofstream(Folder() / name) << text; };
    // The first line is skipped as a header, and so is the blank line after it. The line ends are
    // \r\n here and \n in the other files.
    write("AdBuffData.csv", "Adbuff_Id,Name,Stat,Value,Time,Icon\r\n\r\n1,Name_Gold,404,0.1,600,Icon_1\r\n");
    // The second gift has "1|" with an empty last piece. That one cell empties the whole table,
    // the good first row included.
    write("GiftData.csv", "header\n1,Name,Desc,1,2,1|2,10|0.5\n2,Name,Desc,1,2,1|,5\n");
    // A table with nothing but its header is empty without being an error.
    write("AttendanceData.csv", "header\n");
    // The second row stops after three cells and so lacks its lists.
    write("EventChooData.csv", "header\n1,2,60,1|2|3,5|5|5\n2,2,60\n");
    // Quotes are ordinary characters here, and the | in a plain text column does not split it.
    write("TakeWalkStringData.csv", "header\n1,2,Walk_\"1|2\"\n");
    write("EssenceStatData.csv", "header\n4,314,0.5,76,4,0,6000\n");
    // The second load must replace the rows of the first, or the tables below would hold each row
    // twice.
    for (int load = 0; load < 2; ++load) CSVLoader::LoadAll(tables, Folder().string());
    EXPECT_EQ(log.Errors(), 6) << "gifts, play-time rewards and the missing clovers, twice";
    // These errors were wanted, so they are taken out of the log again.
    log.ForgetErrors();

    ASSERT_EQ(tables.Table(AdBuffDataList).size(), 1u);
    EXPECT_EQ(tables.Table(AdBuffDataList)[0]->Data_Id, 1);
    EXPECT_EQ(tables.Table(AdBuffDataList)[0]->Stat_Value, 0.1f);
    EXPECT_TRUE(tables.Table(GiftDataList).empty());
    EXPECT_TRUE(tables.Table(EventChooDataList).empty());
    EXPECT_EQ(tables.Table(TakeWalkStringList).at(0)->String_Key, "Walk_\"1|2\"");
    EXPECT_EQ(tables.Table(EssenceStatDataList).at(0)->Enhance_Value, 0.5f);
    EXPECT_EQ(tables.Table(EssenceStatDataList).at(0)->Upgrade_Goods_Id, 76);
    EXPECT_EQ(tables.Table(EssenceStatDataList).at(0)->EnhanceType, EnhanceType::EssenceStat);
}

}  // namespace lamp
