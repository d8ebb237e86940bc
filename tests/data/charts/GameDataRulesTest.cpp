/*
 * Checks the shipped design data as a whole, across rows and across charts, without going through
 * the game's own tables. A Sheet holds one CSV file as text cells, and Chart loads each of them
 * once and shares it among the tests. Most tests pair a table of rules with one loop that applies
 * them, so a new rule usually needs just another line. Rules about references first collect the
 * known ids or text keys into a set and then look up what the cells name. The files are opened by
 * relative paths, so the tests depend on the working directory.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/base/Files.h"
#include "engine/base/Strings.h"
#include "engine/drawing/Pictures.h"
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/types/ItemTypes.h"
#include "services/Csv.h"

// What the design data must keep so that the game can be played: rules that no single row shows. Each rule is
// a line of a table; a failure names chart and row, as its file has them.

namespace lamp {

namespace {

// One chart with its cells kept as they stand in the file and turned into text, numbers or lists
// only on request. A column that is absent reads like an empty cell, so a misspelt column name in
// a rule does not raise an error by itself.
class Sheet {
 public:
    // Looks among the charts first and then among the local tables. A name found in neither place
    // gives an empty sheet, not a failure: loops over its rows do nothing, and EveryChartIsThere
    // is what notices it.
    explicit Sheet(const std::string& name) : name(name), rows(ReadCsv("gamedata/charts/" + name + ".csv")) {
        if (!rows.is_array()) rows = ReadCsv("assets/Chart/" + name + ".csv");
        if (!rows.is_array()) rows = Json::array();
    }

    size_t Count() const { return rows.size(); }
    // Asks the first row only, which stands for all of them; an empty sheet has no columns.
    bool Has(const std::string& column) const { return !rows.empty() && rows[0].contains(column); }
    // The row counts from 0 and must be below Count().
    std::string Text(size_t row, const std::string& column) const {
        return TryParse<std::string>(column, rows[row]);
    }
    double Number(size_t row, const std::string& column) const { return TryParse<double>(column, rows[row]); }
    // Charts separate list pieces with commas and local tables with "|". Both are brought to
    // commas first, so "1|2|3" and "1,2,3" give the same list and a rule need not know where its
    // table comes from.
    std::vector<double> List(size_t row, const std::string& column) const {
        std::vector<double> list;
        ReadCell(list, Replaced(Text(row, column), "|", ","));
        return list;
    }
    std::vector<std::string> Columns() const {
        std::vector<std::string> names;
        if (!rows.empty())
            for (const auto& [column, cell] : rows[0].items()) names.push_back(column);
        return names;
    }
    // Rows that agree in these columns, in the order of the chart.
    std::vector<std::vector<size_t>> Groups(const std::string& columns) const {
        // The map remembers at which place in the result each key has its group. Rows need not be
        // neighbours: keys A, B, A give {0, 2} and {1}. No group is ever empty, so callers may use
        // rows[0] without asking.
        std::vector<std::vector<size_t>> groups;
        std::map<std::string, size_t> places;
        for (size_t row = 0; row < Count(); ++row) {
            // emplace leaves a known key alone and returns its old place. Only a new key gets the
            // next free place, and its group must be added right away so that the place exists.
            const auto [place, isNew] = places.emplace(Key(row, columns), groups.size());
            if (isNew) groups.emplace_back();
            groups[place->second].push_back(row);
        }
        return groups;
    }
    // The blank after each text keeps the columns apart: "1" and "23" make "1 23 ", while "12" and
    // "3" make "12 3 ". Without columns every row has the same empty key, so Groups("") returns
    // the whole chart as one group.
    std::string Key(size_t row, const std::string& columns) const {
        std::string key;
        if (!columns.empty())
            for (const std::string& column : Split(columns, " ")) key += Text(row, column) + " ";
        return key;
    }
    // Counts from 1 and leaves out the header, like the fault texts of the chart reader.
    std::string Row(size_t row) const { return name + ", row " + ToText(row + 1); }

 private:
    std::string name;
    Json rows;
};

// The file is read at the first request only, since try_emplace builds no Sheet for a name it
// already has. The elements of a std::map stay where they are when others are added, so references
// returned earlier remain valid while further charts load.
const Sheet& Chart(const std::string& name) {
    static std::map<std::string, Sheet> sheets;
    return sheets.try_emplace(name, name).first->second;
}

// Puts the ids of several charts into one set, so it can answer whether an id exists but not in
// which chart.
std::set<int> Ids(const std::vector<std::string>& charts, const std::string& column = "Data_Id") {
    std::set<int> ids;
    for (const std::string& chart : charts)
        for (size_t row = 0; row < Chart(chart).Count(); ++row)
            ids.insert(static_cast<int>(Chart(chart).Number(row, column)));
    return ids;
}

// These are added to the chart keys by hand. A local table that is absent from this list is passed
// over by all rules that walk through every table.
const std::vector<std::string> localTables{"AdBuffData",    "GiftData",           "AttendanceData",
                                           "EventChooData", "TakeWalkStringData", "EssenceStatData",
                                           "CloverStatData"};

std::vector<std::string> ChartsAndLocalTables() {
    std::vector<std::string> all = ChartTables::ChartKeys();
    all.insert(all.end(), localTables.begin(), localTables.end());
    return all;
}

// Called like one of the names, or ending with "_" and one of them.
bool IsOneOf(const std::string& column, const std::string& names) {
    // "Stage_Reward_Ids" counts as "Reward_Ids" because of its ending. The underscore in front is
    // required, and singular and plural are different names, so both have to be listed where both
    // occur.
    return std::ranges::any_of(Split(names, " "), [&](const std::string& name) {
        return column == name || column.ends_with("_" + name);
    });
}

// Columns whose cells hold item ids. Endings count as well, so "Upgrade_Goods_Id" is covered by
// "Goods_Id" and "SlotOpen_Item_Id" by "Item_Id".
const std::string itemColumns =
    "Reward_Id Reward_Ids Reward_Item_Ids DropItem_Ids Gotcha_Ids Item_Id Item_Ids Goods_Id Goods_Ids "
    "Price_Type_Id Combine_Result Costume_Ids Armor_Id Weapon_Id Material_Ids Result_Id";

// Everything that may stand where an item is expected. Skills and partners are part of it, so a
// test that wants to keep them out has to take them away again.
std::set<int> ItemIds() {
    return Ids({"GoodsChart", "WeaponChart", "ArmorChart", "SuitChart", "SuitSetChart", "WingChart",
                "CostumeChart", "AuraChart", "ShopItemChart", "EventShopChart", "GotchaChart", "GogoChart",
                "DecorationChart", "AtlasStatChart", "AccChart", "GoodsBoxChart", "SkillChart",
                "PartnerChart"});
}

}  // namespace

// The other tests loop over rows and would pass on an empty sheet. This one makes sure that there
// is something to loop over.
TEST(GameDataRules, EveryChartIsThere) {
    for (const std::string& key : ChartTables::ChartKeys()) EXPECT_GT(Chart(key).Count(), 0u) << key;
    for (const std::string& key : localTables) EXPECT_GT(Chart(key).Count(), 0u) << key;
    EXPECT_GT(Chart("ServerChart").Count(), 0u);
}

// Such lists are read in pairs by index, the id from one and the amount from the other, so a piece
// too few or too many in one of them leaves a piece without its partner.
TEST(GameDataRules, ListsSideBySideAreEquallyLong) {
    struct Rule {
        std::string chart, columns;
        size_t length = 0;  // 0: any
    };
    // A rule with a single column needs a length, because without one the column would only be
    // compared with itself. Where a length is given, every listed column must have exactly that
    // many pieces, as SummonRate with its 6.
    const std::vector<Rule> rules{
        {"StageChart", "Monster_Ids Monster_Hps Monster_Attack Monster_Spawn_Counts RespawnTime"},
        {"StageChart", "DropItem_Ids DropItem_Value DropItem_Rates"},
        {"StageBossChart", "Reward_Ids Reward_Values"},
        {"CharLevelChart", "Reward_Ids Reward_Values"},
        {"CharGradeChart", "Reward_Ids Reward_Values"},
        {"GuideQuestChart", "Reward_Ids Reward_Values"},
        {"MissionQuestChart", "Reward_Ids Reward_Values"},
        {"EventMissionChart", "Reward_Ids Reward_Values"},
        {"PassChart", "Reward_Ids Reward_Value", 2},
        {"ShopItemChart", "Reward_Item_Ids Reward_Item_Values"},
        {"EventShopChart", "Reward_Item_Ids Reward_Item_Values"},
        {"PartnerShopChart", "Reward_Item_Ids Reward_Item_Values"},
        {"EventStageChart", "Reward_Ids Reward_Values"},
        {"EventDpsChart", "Reward_Ids Reward_Values"},
        {"EventAttendanceChart", "Reward_Ids Reward_Values"},
        {"EventBingoRewardChart", "Reward_Ids Reward_Values Reward_Increase_Values"},
        {"RankingRewardChart", "Reward_Ids Reward_Values"},
        {"GoodsBoxChart", "Reward_Ids Reward_Values"},
        {"GotchaChart", "Gotcha_Ids Gotcha_Percent"},
        {"SummonChart", "Repeat_Reward_Ids Repeat_Reward_Values"},
        {"SummonRateChart", "SummonRate", 6},
        {"TowerChart", "Stage_Reward_Ids Stage_Reward_Values"},
        {"UnderWorldChart", "Stage_Reward_Ids Stage_Reward_Values"},
        {"UniverseChart", "Reward_Ids Reward_Values"},
        {"DungeonWeaponChart", "Stage_Reward_Ids Stage_Reward_Values"},
        {"DungeonSuitChart", "Stage_Reward_Ids Stage_Reward_Values"},
        {"DungeonSuitChart", "Wave2_Monster_Id", 3},
        {"DungeonWingChart", "Stage_Reward_Ids Stage_Reward_Values"},
        {"DungeonWingChart", "Monster_Ids Monster_Respawns", 2},
        {"DungeonSkillChart", "Stage_Reward_Ids Stage_Reward_Values"},
        {"DungeonPartnerChart", "Reward_Ids Reward_Values"},
        {"DungeonPartnerChart", "Monster_Ids Monster_Respawn_Rates", 2},
        {"DungeonBodyChart", "Monster_Ids Monster_Respawns Monster_Hps Monster_Attacks", 3},
        {"DungeonRuneChart", "Monster_Ids Monster_Respawns Monster_Hps Monster_Attacks", 3},
        {"GuildRaidChart", "Stage_Reward_Ids Stage_Reward_Values"},
        {"PvPGradeChart", "Victory_Reward_Score Lose_Reward_Score", 2},
        {"SuperAwakenStatChart",
         "Stat_Grade_D_Stat_Min_Max_Value Stat_Grade_C_Stat_Min_Max_Value Stat_Grade_B_Stat_Min_Max_Value "
         "Stat_Grade_A_Stat_Min_Max_Value Stat_Grade_S_Stat_Min_Max_Value Stat_Grade_SS_Stat_Min_Max_Value",
         2},
        {"StarChart", "Position", 2},
        {"GiftData", "Reward_Ids Reward_Values"},
        {"EventChooData", "Reward_Ids Reward_Values"},
    };
    for (const auto& [name, columns, length] : rules) {
        const Sheet& chart = Chart(name);
        const std::vector<std::string> names = Split(columns, " ");
        for (size_t row = 0; row < chart.Count(); ++row)
            for (const std::string& column : names) {
                // Without a fixed length the first column named sets the measure, anew for each
                // row. If Monster_Ids has three pieces in a row, the other four columns need three
                // there as well, while the next row may have five in each.
                const size_t expected = length > 0 ? length : chart.List(row, names[0]).size();
                EXPECT_EQ(chart.List(row, column).size(), expected) << chart.Row(row) << ", " << column;
            }
    }
}

// Rows are found by their place, by the next number, or by the last one.
TEST(GameDataRules, NumbersRunWithoutAGap) {
    // An empty group means that the numbers run through the whole chart. Otherwise they start
    // again at first for each value of the group column.
    struct Rule {
        std::string chart, column, group;
        int first = 1;
    };
    // A chart may stand here several times: Stage_Id of StageChart runs through all worlds, while
    // Stage_Number starts at 1 in each of them. The awakening levels start at 0.
    const std::vector<Rule> rules{{"StageChart", "Stage_Id", ""},
                                  {"StageChart", "Stage_Number", "World_Id"},
                                  {"StageBossChart", "Stage_Id", ""},
                                  {"CharLevelChart", "Level_Id", ""},
                                  {"GuideQuestChart", "Quest_Id", ""},
                                  {"TowerChart", "Tower_Id", ""},
                                  {"UnderWorldChart", "Stage_Level", ""},
                                  {"UniverseChart", "Stage_Level", "Universe_Type"},
                                  {"DungeonWaveChart", "Stage_Id", ""},
                                  {"DungeonWeaponChart", "Stage_Id", ""},
                                  {"DungeonSuitChart", "Stage_Id", ""},
                                  {"DungeonWingChart", "Stage_Id", ""},
                                  {"DungeonSkillChart", "Stage_Id", ""},
                                  {"DungeonSkillChart", "Stage_Level", "Stage_Type"},
                                  {"DungeonPartnerChart", "Stage_Id", ""},
                                  {"DungeonBodyChart", "Stage_Id", ""},
                                  {"DungeonRuneChart", "Stage_Id", ""},
                                  {"DungeonOrcChart", "Stage_Id", ""},
                                  {"DungeonPenetChart", "Stage_Id", ""},
                                  {"AccDungeonChart", "Stage_Id", ""},
                                  {"GuildRaidChart", "GuildRaid_Id", ""},
                                  {"GuildDPSChart", "GuildDPS_Id", ""},
                                  {"PersonalDPSChart", "PersonalDPS_Id", ""},
                                  {"PvPGradeChart", "PvP_Grade_Id", ""},
                                  {"GuildGradeChart", "Guild_Grade", ""},
                                  {"GuildBuffChart", "Guild_Grade_Id", ""},
                                  {"ComputerChart", "Computer_Id", ""},
                                  {"StatPoint2LevelChart", "StatPoint2_Awakening_Level", ""},
                                  {"StatPoint2LevelChart", "Awakening_Slot", ""},
                                  {"PowerAwakeningChart", "Slot_Id", "PowerAwakening_Type"},
                                  {"SummonChart", "Summon_Level", "Summon_Type"},
                                  {"RuneSummonChart", "Level", ""},
                                  {"PassChart", "Pass_Index", "Pass_Type"},
                                  {"EquipLevelChart", "Skill_Awakening_Level", "", 0},
                                  {"EquipLevelChart", "Weapon_Awakening_Level", "", 0},
                                  {"EquipLevelChart", "Armor_Awakening_Level", "", 0},
                                  {"EquipLevelChart", "Partner_Awakening_Level", "", 0},
                                  {"SkillChart", "Awakening_Level", "Data_Id", 0},
                                  {"WingRateChart", "Wing_Level_Id", "", 0},
                                  {"EventDpsChart", "Index", ""},
                                  {"EventAttendanceChart", "Attendance_Index", "Target_Event_Id"},
                                  {"AttendanceData", "Attendance_Index", "Attendance_Type"},
                                  {"GiftData", "Gift_Index", "Gift_Type"}};
    for (const auto& [name, column, group, first] : rules) {
        const Sheet& chart = Chart(name);
        // Groups keep the order of the chart, so this checks the order as well as the numbers. The
        // row at place i must hold first + i: a skill with its awakening levels 0, 1, 2 passes,
        // and 0, 2, 1 fails at its second row.
        for (const std::vector<size_t>& rows : chart.Groups(group))
            for (size_t i = 0; i < rows.size(); ++i)
                if (chart.Number(rows[i], column) != static_cast<double>(first + i)) {
                    // One missing number puts every later row off by one. Only the first is
                    // reported, and the check goes on with the next group.
                    ADD_FAILURE() << chart.Row(rows[i]) << ": " << column << " is "
                                  << chart.Text(rows[i], column) << ", expected " << first + i;
                    break;
                }
    }
}

// A search for the tier that a value has reached relies on this order, since a lower threshold
// behind a higher one would make the result depend on the direction of the search.
TEST(GameDataRules, ThresholdsRise) {
    struct Rule {
        std::string chart, column, group;
        double first = -1;       // of the first row; -1: any
        bool mayRepeat = false;  // several rows make one tier
    };
    // The empty group compares all rows of a chart with each other. PassChart and EventStageChart
    // are compared within each pass type and each event, where the values may begin low again.
    const std::vector<Rule> rules{{"WorldChart", "World_Id", ""},
                                  {"WorldBossChart", "WorldBoss_Damage", "", -1, true},
                                  {"AtlasChart", "Atlas_Damage", "", -1, true},
                                  {"GuildDPSChart", "Need_Score", ""},
                                  {"PersonalDPSChart", "PersonalDPS_Damage", ""},
                                  {"PersonalDPSChart", "Score", ""},
                                  {"PvPGradeChart", "Tier_Score_Condition", "", 0},
                                  {"StageBossChart", "Boss_Hp", ""},
                                  {"StatPoint2LevelCapChart", "Level_Cap", "", 0},
                                  {"StatPoint2LevelCapChart", "Useage", ""},
                                  {"SuperAwakenLevelChart", "Unlock_Level", ""},
                                  {"PassChart", "Complete_Value", "Pass_Type"},
                                  {"GuildGradeChart", "Default_Gxp", "", 0},
                                  {"RuneSummonChart", "Exp_Start", "", 0},
                                  {"EventStageChart", "Goal", "Target_Event_Id"},
                                  {"EventDpsChart", "Goal", ""},
                                  {"EventChooData", "PlayTime", ""},
                                  {"EventChooData", "Playtime_Id", ""}};
    for (const auto& [name, column, group, first, mayRepeat] : rules) {
        const Sheet& chart = Chart(name);
        for (const std::vector<size_t>& rows : chart.Groups(group)) {
            // Negative means that the start is free. Where it is 0, a player with nothing yet
            // already stands in the first tier.
            if (first >= 0) {
                EXPECT_EQ(chart.Number(rows[0], column), first) << chart.Row(rows[0]) << ", " << column;
            }
            for (size_t i = 1; i < rows.size(); ++i) {
                // Equal neighbours are an error unless mayRepeat is set: 100, 100, 200 passes for
                // WorldBossChart and is reported for GuildDPSChart at its second row. A falling
                // value is reported in either case.
                const double rise = chart.Number(rows[i], column) - chart.Number(rows[i - 1], column);
                if (rise < 0 || (rise == 0 && !mayRepeat)) {
                    ADD_FAILURE() << chart.Row(rows[i]) << ": " << column << " does not rise";
                    break;
                }
            }
        }
    }
}

// Below 1 nothing at all is drawn.
TEST(GameDataRules, ChancesSumToOne) {
    struct Rule {
        std::string chart, columns, group;  // summed over the rows of a group, or within each row ("each")
    };
    // SuperAwakenStatChart has two rules because it is drawn from in two ways: Stat_Ratio adds up
    // over the rows of one SuperAwaken_Grade, and the six grade columns add up within every single
    // row.
    const std::vector<Rule> rules{
        {"AwakeningGradeChart", "Rate", ""},
        {"AwakeningStatRateChart", "Rate", ""},
        {"SuperAwakenStatChart", "Stat_Ratio", "SuperAwaken_Grade"},
        {"1stEventRewardChart", "Rate", ""},
        {"SuperAwakenStatChart",
         "Stat_Grade_D Stat_Grade_C Stat_Grade_B Stat_Grade_A Stat_Grade_S Stat_Grade_SS", "each"},
        {"PowerAwakeningChart", "D_Rate C_Rate B_Rate A_Rate S_Rate SS_Rate", "each"},
        {"AccDungeonChart",
         "Grade_1_Percent Grade_2_Percent Grade_3_Percent Grade_4_Percent Grade_5_Percent Grade_6_Percent",
         "each"},
        {"SummonRateChart", "SummonRate", "each"},
        {"GotchaChart", "Gotcha_Percent", "each"}};
    for (const auto& [name, columns, group] : rules) {
        const Sheet& chart = Chart(name);
        std::vector<std::vector<size_t>> groups;
        // "each" makes a group of its own out of every row, so that the same sum below serves both
        // kinds of rule.
        if (group == "each")
            for (size_t row = 0; row < chart.Count(); ++row) groups.push_back({row});
        else
            groups = chart.Groups(group);
        for (const std::vector<size_t>& rows : groups) {
            double sum = 0;
            // Adds over rows, columns and list pieces alike, so a chance may be spread over any of
            // them. Each rate is narrowed to float before it is added, which brings the rounding
            // of a float into the sum.
            for (const size_t row : rows)
                for (const std::string& column : Split(columns, " "))
                    for (const double rate : chart.List(row, column)) sum += static_cast<float>(rate);
            // The margin allows for that rounding and for nothing more: a sum of 0.99999 is off by
            // 0.00001 and fails.
            EXPECT_NEAR(sum, 1, 5e-6) << chart.Row(rows[0]) << ", " << columns;
        }
    }
}

TEST(GameDataRules, KeysAreUnique) {
    // Several columns together form one key. SkillChart may repeat a Data_Id as long as the
    // Awakening_Level differs, whereas GoodsChart has two rules because Data_Id and Key must each
    // be unique alone.
    const std::vector<std::pair<std::string, std::string>> rules{
        {"WorldChart", "World_Id"},
        {"MonsterChart", "Data_Id"},
        {"GoodsChart", "Data_Id"},
        {"GoodsChart", "Key"},
        {"StringChart", "String_Id"},
        {"StatChart", "Data_Id"},
        {"StatPoint2LevelCapChart", "Level_Cap"},
        {"SkillChart", "Data_Id Awakening_Level"},
        {"AwakeningStatChart", "Limited_Grade Grade Stat_Type"},
        {"SuperAwakenStatChart", "SuperAwaken_Grade Stat_Id"},
        {"PowerAwakeningChart", "PowerAwakening_Type Slot_Id"},
        {"BodyChart", "Body_Id Step"},
        {"RuneChart", "Slot Color"},
        {"StarChart", "Star_Id"},
        {"CollectionChart", "Collection_Id"},
        {"CharGradeChart", "CharGrade_Id CharGrade_Type"},
        {"MissionQuestChart", "Quest_Id"},
        {"EventMissionChart", "Quest_Id"},
        {"MarbleChart", "Marble_Id"},
        {"1stEventRewardChart", "Index"},
        {"RankingRewardChart", "Rank_Type Rank_Sub Rank"},
        {"PartnerChart", "Data_Id"},
        {"WeaponChart", "Data_Id"},
        {"ArmorChart", "Data_Id"},
        {"ShopItemChart", "Data_Id"},
        {"AccChart", "Data_Id"},
        {"SystemChart", "System"}};
    // What a repeated key does depends on the chart. A second StatPoint2LevelCapChart row with the
    // same Level_Cap is ignored, while a repeated SystemChart row can overwrite the earlier value.
    // Either way one of the two rows is without effect.
    for (const auto& [name, columns] : rules) {
        const Sheet& chart = Chart(name);
        // Rows that share a key fall into one group, so each group must have one row. The message
        // names the last of them, which is the one to look for when a row has been appended.
        for (const std::vector<size_t>& rows : chart.Groups(columns))
            EXPECT_EQ(rows.size(), 1u)
                << chart.Row(rows.back()) << " repeats " << columns << " " << chart.Key(rows[0], columns);
    }
}

// A price of 0 means "not possible"; a cool-down, a time limit or a scale of 0 divides or ends at once.
TEST(GameDataRules, WhatMustNotBeZero) {
    // The rule holds for every piece of a list, so "5,0,5" fails although its other pieces are
    // fine. Negative numbers fail too.
    const std::vector<std::pair<std::string, std::string>> rules{
        {"StageChart", "Monster_Hps Monster_Spawn_Counts RespawnTime BossChallenge_KillCount DropItem_Value"},
        {"StageBossChart", "Boss_Hp Limit_Time Reward_Values"},
        {"MonsterChart", "Monster_Scale"},
        {"CharLevelChart", "Exp"},
        {"WeaponChart", "LevelUp_Item_Value Concept_Type"},
        {"ArmorChart", "LevelUp_Item_Value Concept_Type"},
        {"ComputerChart", "LevelUp_Item_Value Max_Level"},
        {"GogoChart", "LevelUp_Item_Value Max_Level"},
        {"DecorationChart", "LevelUp_Item_Value Max_Level"},
        {"AccChart", "LevelUp_Item_Value Max_Level Decomposition"},
        {"JewelStatChart", "Upgrade_Increase_Value"},
        {"OrcStatChart", "Upgrade_Increase_Value"},
        {"EssenceStatData", "Upgrade_Increase_Value"},
        {"CloverStatData", "Upgrade_Increase_Value"},
        {"AttackChart", "Upgrade_Value"},
        {"CriticalChart", "Upgrade_Value"},
        {"CriticalDamageChart", "Upgrade_Value"},
        {"VorqriticalChart", "Upgrade_Value"},
        {"VorqriticalDamageChart", "Upgrade_Value"},
        {"CollectionChart", "Total_Level_Cap Total_Awakening_Cap"},
        {"EquipLevelChart", "Skill_Need_Value Weapon_Need_Value Armor_Need_Value Partner_Need_Value"},
        {"GuideQuestChart", "Progress_Value"},
        {"MissionQuestChart", "Progress_Value Complete_Value"},
        {"EventMissionChart", "Progress_Value Complete_Value"},
        {"TakeWalkChart", "Duration_Time"},
        {"CraftChart", "Material_Value Result_Value"},
        {"GuildRaidChart", "Limit_Time Stage_Reward_Values"}};
    for (const auto& [name, columns] : rules) {
        const Sheet& chart = Chart(name);
        for (const std::string& column : Split(columns, " "))
            for (size_t row = 0; row < chart.Count(); ++row)
                for (const double value : chart.List(row, column))
                    if (value <= 0) {
                        // The message has to come first, because the next line moves row past the
                        // end. The break leaves only the list of this cell; setting row to Count()
                        // ends the walk through the chart, so a column is reported once however
                        // many rows are wrong.
                        ADD_FAILURE()
                            << chart.Row(row) << ": " << column << " is " << chart.Text(row, column);
                        row = chart.Count();
                        break;
                    }
    }
}

// Finds the columns by their names, not by a list of charts, so a new chart or column is checked
// as soon as its name fits one of the rules.
TEST(GameDataRules, EverythingThatACellNamesExists) {
    struct Rule {
        std::string columns;
        std::set<int> known;
    };
    // Each rule pairs a kind of column with the ids that may stand in it. The sets are built once
    // here, before the walk through all tables.
    const std::vector<Rule> rules{
        {itemColumns, ItemIds()},
        {"HaveStat_Id HaveStat_1_Id HaveStat_2_Id HaveStat_3_Id HaveStat_4_Id EquipStat_1_Id EquipStat_2_Id "
         "EquipStat_3_Id EquipStat_4_Id HaveStat_Id_1 HaveStat_Id_2 HaveStat_Id_3 HaveStat_Id_4 "
         "HaveStat_Id_5 "
         "Stat_Type Stat_Id Stat_Ids LevelStat_Id",
         Ids({"StatChart"})},
        {"Monster_Id Monster_Ids Boss_Id", Ids({"MonsterChart"})}};
    for (const std::string& name : ChartsAndLocalTables()) {
        const Sheet& chart = Chart(name);
        for (const std::string& column : chart.Columns())
            for (const Rule& rule : rules) {
                // A column that fits no rule is not checked at all, so an id column with an
                // unusual name has to be added to the rules above.
                if (!IsOneOf(column, rule.columns)) continue;
                // Collects over the whole column, so an id that is wrong in a hundred rows is
                // named once.
                std::set<int> missing;
                for (size_t row = 0; row < chart.Count(); ++row) {
                    const std::vector<double> ids = chart.List(row, column);
                    // "0" alone passes, but in "101,0" the 0 is looked up like any other id,
                    // because there it takes the place of a real entry.
                    for (const double id : ids)  // a single 0 means none
                        if (!rule.known.contains(static_cast<int>(id)) && (id != 0 || ids.size() > 1))
                            missing.insert(static_cast<int>(id));
                }
                EXPECT_TRUE(missing.empty())
                    << name << ", " << column << ": no row " << testing::PrintToString(missing);
            }
    }
}

// What a player types is put into capitals, without blanks around it. Companions come by neither, skills only
// by coupon.
TEST(GameDataRules, LettersAndCouponsCanBeTaken) {
    // Flattening turns the nested file into pairs of a path and a plain value, such as
    // "/coupons/0/code". The tests can then search by the end of the path, whatever the depth at
    // which an entry stands.
    const Json mail = Json::parse(ReadWhole("gamedata/mail.json").value()).flatten();
    const std::set<int> items = ItemIds(), skills = Ids({"SkillChart"}), companions = Ids({"PartnerChart"});
    for (const auto& [place, value] : mail.items()) {
        if (place.ends_with("/code")) {
            // The typed text is changed before it is compared, and the stored code is what it must
            // equal. A code like "Spring" could never be met by the typed "SPRING", nor could one
            // with a blank at its end. Only the letters a to z are looked for.
            const std::string code = value;
            EXPECT_TRUE(code == Trimmed(code) &&
                        std::ranges::none_of(code, [](char c) { return 'a' <= c && c <= 'z'; }))
                << "mail.json: nobody can type the coupon " << code;
        }
        if (place.ends_with("/Data_Id")) {
            // ItemIds includes partners and skills, so both are taken out again here. A skill is
            // let through when its path begins with "/coupons/"; a partner is refused everywhere.
            const bool comes = items.contains(value) && !companions.contains(value) &&
                               (place.starts_with("/coupons/") || !skills.contains(value));
            EXPECT_TRUE(comes) << "mail.json, " << place << ": " << value << " never comes";
        }
    }
}

// At each start both are worked out anew from the level: what anything else had paid would be gone. So no
// cell names them but where they are spent, and every level pays as many stat points as the first.
TEST(GameDataRules, OnlyLevelsPayStatPointsAndStarPoints) {
    constexpr int statPoint = DataId::StatPoint, starPoint = DataId::StarPoint;
    // Chart and column joined by a blank, in the same form as the lookup below builds them.
    // CharLevelChart is let off here because its rewards must name stat points; the end of the
    // test checks it by a stricter rule.
    const std::set<std::string> mayName{"StatPointChart Upgrade_Goods_Id", "StarChart SlotOpen_Item_Id",
                                        "CharLevelChart Reward_Ids"};
    // Reports each of the two points once per list, however often it occurs there.
    const auto check = [](const std::vector<double>& ids, const std::string& where) {
        for (const int points : {statPoint, starPoint})
            if (std::ranges::count(ids, points) > 0) ADD_FAILURE() << where << " names item " << points;
    };
    // Walks through every item column of every table, so a new reward column is covered as soon as
    // its name has one of the known endings.
    for (const std::string& name : ChartsAndLocalTables()) {
        const Sheet& chart = Chart(name);
        for (const std::string& column : chart.Columns())
            if (IsOneOf(column, itemColumns) && !mayName.contains(name + " " + column))
                for (size_t row = 0; row < chart.Count(); ++row)
                    check(chart.List(row, column), chart.Row(row) + ", " + column);
    }
    // In SystemChart the name of a reward stands in a cell and its ids in the column "Value",
    // which the walk over column names does not recognise. The rows are therefore picked by the
    // ending of their key.
    const Sheet& system = Chart("SystemChart");
    for (size_t row = 0; row < system.Count(); ++row)
        if (const std::string key = system.Text(row, "System");
            key.ends_with("Reward") || key.ends_with("Reward_Ids"))
            check(system.List(row, "Value"), system.Row(row) + ", " + key);
    // Letters and coupons hand out items too. The ids must be written as numbers in the file,
    // since get<double> throws on a text.
    const Json mail = Json::parse(ReadWhole("gamedata/mail.json").value()).flatten();
    for (const auto& [place, value] : mail.items())
        if (place.ends_with("/Data_Id")) check({value.get<double>()}, "mail.json, " + place);

    // The first level sets the amount that all others have to pay, so changing it means changing
    // every row.
    const Sheet& levels = Chart("CharLevelChart");
    const double first = levels.List(0, "Reward_Values").at(0);
    for (size_t row = 0; row < levels.Count(); ++row) {
        std::vector<double> ids = levels.List(row, "Reward_Ids");
        // Looks at the first reward only, so the stat points must lead the list. The same amount
        // further back does not count.
        const bool isPaid = ids[0] == statPoint && levels.List(row, "Reward_Values")[0] == first;
        if (!isPaid) ADD_FAILURE() << levels.Row(row) << " does not begin with " << first << " stat points";
        // With the leading stat points removed, the rest may name neither of the two. This catches
        // a second portion of stat points as well as star points, which must not stand in a
        // level's rewards at all.
        ids.erase(ids.begin());
        check(ids, levels.Row(row));
    }
}

TEST(GameDataRules, EveryTextKeyHasItsTextInAllLanguages) {
    const Sheet& texts = Chart("StringChart");
    // All keys must be gathered before the tables are searched, so the two loops can't be merged.
    std::set<std::string> keys;
    for (size_t row = 0; row < texts.Count(); ++row) {
        keys.insert(texts.Text(row, "String_Id"));
        // A key with an empty cell in even one language fails, though it still counts as known for
        // the search below.
        for (const char* language : {"Kr", "Eng", "JP", "CN"})
            EXPECT_FALSE(texts.Text(row, language).empty())
                << texts.Text(row, "String_Id") << " has no " << language;
    }
    for (const std::string& name : ChartsAndLocalTables()) {
        const Sheet& chart = Chart(name);
        // Tables without one of these columns give empty texts, which are skipped, so every table
        // can be asked for all of them.
        for (const char* column :
             {"TextCode_Name", "TextCode_Desc", "TextCode_Desc_2", "Tier_Name_String", "String_Key"}) {
            std::set<std::string> missing;
            for (size_t row = 0; row < chart.Count(); ++row)
                if (const std::string key = chart.Text(row, column); !key.empty() && !keys.contains(key))
                    missing.insert(key);
            EXPECT_TRUE(missing.empty())
                << name << ", " << column << ": no text for " << testing::PrintToString(missing);
        }
    }
}

// "Your goods" sends the player there.
TEST(GameDataRules, WhatNamesAVentureAsItsSourceIsWonThere) {
    const Sheet &texts = Chart("StringChart"), &worlds = Chart("WorldChart"), &goods = Chart("GoodsChart"),
                &system = Chart("SystemChart");
    // Reading an unknown key with [] gives an empty text and adds it, so these maps can't be
    // const.
    std::map<std::string, std::string> names;  // by text key
    for (size_t row = 0; row < texts.Count(); ++row)
        names[texts.Text(row, "String_Id")] = texts.Text(row, "Eng");
    std::map<double, std::string> ventures;  // by world
    for (size_t row = 0; row < worlds.Count(); ++row)
        ventures[worlds.Number(row, "World_Id")] = names[worlds.Text(row, "TextCode_Name")];

    // Filled from two places, the stage charts and the wave rewards, and complete only after both
    // loops below.
    std::map<std::string, std::set<double>> won;  // in the venture of that name
    for (const std::string& name : ChartTables::ChartKeys()) {
        const Sheet& steps = Chart(name);
        // A chart belongs to a venture if it says which world it is in and what its stages pay.
        // All others are passed over.
        if (!steps.Has("World_Id") || !steps.Has("Stage_Reward_Ids")) continue;
        for (size_t row = 0; row < steps.Count(); ++row)
            for (const char* column : {"Stage_Reward_Ids", "Clear_Reward_Ids"})
                for (const double id : steps.List(row, column))
                    won[ventures[steps.Number(row, "World_Id")]].insert(id);
    }
    // The waves have no such columns: their rewards stand in SystemChart, so they are added under
    // the English text of "Goods_From_Wave".
    for (size_t row = 0; row < system.Count(); ++row)
        if (system.Text(row, "System") == "Wave_Reward_Ids")
            for (const double id : system.List(row, "Value")) won[names["Goods_From_Wave"]].insert(id);

    for (size_t row = 0; row < goods.Count(); ++row) {
        // The second description of an item is the text that tells where it comes from.
        const std::string source = names[goods.Text(row, "TextCode_Desc_2")];
        // A source that is no venture, such as a shop, is not in won and passes. If won has 10 and
        // 11 for a venture and item 12 claims to come from there, the test fails. Asking contains
        // first keeps [] from adding an empty entry.
        EXPECT_TRUE(!won.contains(source) || won[source].contains(goods.Number(row, "Data_Id")))
            << names[goods.Text(row, "TextCode_Name")] << " is not won in " << source;
    }
}

TEST(GameDataRules, EveryPictureThatACellNamesExists) {
    // A copy, so that AdBuffData, a local table with an Icon column, can be added to the chart
    // keys.
    std::vector<std::string> charts = ChartTables::ChartKeys();
    charts.push_back("AdBuffData");
    for (const std::string& name : charts) {
        const Sheet& chart = Chart(name);
        std::set<std::string> missing;
        for (size_t row = 0; row < chart.Count(); ++row) {
            // The icon must stay the first entry, because the premium picture below takes its name
            // from names[0].
            std::vector<std::string> names{chart.Text(row, "Icon")};
            // A scenery is made of three pictures: for "Forest" there must be Forest, Forest_Up
            // and Forest_Down.
            if (const std::string scenery = chart.Text(row, "World_Resource"); !scenery.empty())
                for (const char* part : {"", "_Up", "_Down"}) names.push_back(scenery + part);
            // Rows of this shop type need a second picture beside their icon, named like it with
            // "_premium" behind. With an empty icon the bare "_premium" is looked up, so a missing
            // icon shows up here too.
            if (name == "ShopItemChart" && chart.Number(row, "Shop_Type") == 8)
                names.push_back(names[0] + "_premium");
            // Empty names mean that the row has no picture and are skipped. The set then lists
            // each missing name once per chart.
            for (const std::string& picture : names)
                if (!picture.empty() && !pictures.Find(picture)) missing.insert(picture);
        }
        EXPECT_TRUE(missing.empty()) << name << " names no picture: " << testing::PrintToString(missing);
    }
}

}  // namespace lamp
