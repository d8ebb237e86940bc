/*
 * Loads the game's chart folder once for the whole suite and tests the joins between charts: ids
 * that must resolve, lists that must run in step, levels and prices that must continue one
 * another. The loaded charts sit in one static object that the tests share and do not assign to,
 * so no test depends on another having run first. Most checks are EXPECTs that print the id of the
 * offending row, so one run can list many bad rows. ASSERTs mainly stand where the following lines
 * would dereference a missing row or index a list that is too short.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "lampwright/core/Status.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/charts/ChartLookups.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/LocalTables.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/types/BattleTypes.h"
#include "lampwright/types/CollectionTypes.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/types/EventTypes.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/types/QuestTypes.h"
#include "lampwright/types/RankTypes.h"
#include "lampwright/types/SkillTypes.h"
#include "lampwright/types/StatTypes.h"
#include "lampwright/types/StoreTypes.h"
#include "services/Csv.h"

// Rules of the design data that join several charts, checked on the rows as the game has them.

namespace lamp {

// Holds what the tests share: the loaded charts, a sum helper and an item lookup. The members are
// static because gtest makes a new fixture object for each test, while loading has to happen once
// per suite.
class GameDataSense : public testing::Test {
 protected:
    // gtest runs this once, before the first test of the suite. The folder is read into the same
    // object that LoadAll is then given.
    static void SetUpTestSuite() {
        charts = std::make_unique<ChartLookups>();
        ReadChartFolder(*charts, "gamedata/charts", [](const auto&, const auto&) {});
        CSVLoader::LoadAll(*charts);
        charts->curLoadCount = charts->maxLoadCount = 1;
    }
    // Destroys the charts after the last test of the suite. Row pointers handed out by Item and
    // the lookups are borrowed, so they must not be used past this point.
    static void TearDownTestSuite() { charts.reset(); }

    // Adds up in double whatever number type the list holds; an empty list gives 0, which fails
    // the checks that expect a sum of 1.
    static double SumOf(const auto& list) {
        double sum = 0;
        for (const auto value : list) sum += value;
        return sum;
    }
    // The item of an id, whichever chart holds it.
    static const CItemDataBase* Item(int id) {
        // The map is built by the lambda on the first call and reused afterwards, so the charts
        // must be loaded before anyone calls this. It stores pointers to the rows, not copies.
        static const std::map<int, const CItemDataBase*> items = [] {
            std::map<int, const CItemDataBase*> found;
            const auto add = [&](const auto& list) {
                // emplace keeps the row that came first, so if two charts share an id, the order
                // of the add calls below decides which one is found: goods win over weapons,
                // weapons over armor, and so on.
                for (const auto* row : list) found.emplace(row->Data_Id, row);
            };
            add(ValuesOf(charts->Table(DicGoodsData)));
            add(charts->Table(WeaponItemDataList));
            add(charts->Table(ArmorItemDataList));
            add(charts->Table(SuitItemDataList));
            add(charts->Table(SuitSetDataList));
            add(charts->Table(WingItemDataList));
            add(charts->Table(CostumeItemDataList));
            add(charts->Table(AuraItemDataList));
            add(charts->Table(ShopItemDataList));
            add(charts->Table(EventShopDataList));
            add(charts->Table(GotchaItemDataList));
            add(charts->Table(GogoItemDataList));
            add(charts->Table(DecoItemDataList));
            add(charts->Table(AccItemDataList));
            add(charts->Table(GoodsBoxDataList));
            return found;
        }();
        const auto item = items.find(id);
        // An unknown id gives null, which the tests use as their sign that a chart names something
        // that does not exist.
        return item == items.end() ? nullptr : item->second;
    }

    // Owns the rows for the length of the suite; the definition below the class gives it storage,
    // and SetUpTestSuite fills it.
    static std::unique_ptr<ChartLookups> charts;
};
std::unique_ptr<ChartLookups> GameDataSense::charts;

// A multiplier that starts at 0 makes all damage 0; a chance or a share starts at 0.
TEST_F(GameDataSense, EveryStatStartsNeutral) {
    // Stats whose starting value must be exactly 0. Numbers from 500 to 599 are treated the same
    // way further down, so they need no entry here.
    const std::set<int> additive{12, 18, 29, 31, 32, 33, 105, 109, 110, 205, 302, 406, 701};
    // These are held to neither rule: the test checks their row and key but leaves the starting
    // value open.
    const std::set<int> amounts{1, 3, 5, 7, 9, 23, 25, 101, 103, 107, 303};  // read as they are
    // The macro turns each entry of the included list into a pair of number and name, leaving the
    // field and type unused. A kind added to that list is therefore tested here without further
    // work, and has to be put in one of the two sets above if it does not start at 1 or more.
    static const std::map<int, std::string> kinds{
#define KIND(name, number, field, Type) {number, #name},
#include "lampwright/types/StatusKinds.inc"
#undef KIND
    };
    for (const auto& [number, name] : kinds) {
        const CStatData* row = charts->GetStatData(number);
        ASSERT_TRUE(row) << name;
        EXPECT_EQ(row->Key, name);
        // Integer division groups the numbers by hundreds: 512 / 100 is 5 and counts as additive,
        // while 499 gives 4 and 600 gives 6.
        const bool isAdditive = additive.contains(number) || number / 100 == 5;
        if (isAdditive) {
            EXPECT_EQ(row->Stat_Default_Value, 0) << name;
        } else if (!amounts.contains(number)) {
            EXPECT_GE(row->Stat_Default_Value, 1) << name;
        }
    }
    // The rows above are checked one by one; here the totals computed from the default stats must
    // also come out usable, since a single 0 among multiplied factors would bring a total to 0.
    const Status& start = charts->Table(DefaultStats).Status();
    EXPECT_GT(start.TotalDamage(), 0);
    EXPECT_GT(start.TotalHp(), 0);
    EXPECT_GT(start.TotalMoveSpeed(), 0);
    EXPECT_GE(start.TargetNumber, 1);
}

// Walks the worlds in order and numbers their stages straight through, comparing that running
// number with what the lookups return for it.
TEST_F(GameDataSense, TheRoadIsWhole) {
    // The first world sets the measure: each later one must have the same number of stages, so
    // that a stage's place follows from its number alone. With 50 stages per world, stage 51 is
    // the first of world 2.
    const size_t stages = charts->Table(DicStageDataList).begin()->second.size();
    int last = 0, worlds = 0;
    for (const auto& [id, rows] : charts->Table(DicStageDataList)) {
        // Raising the counter inside the comparison demands that world ids run 1, 2, 3 without a
        // gap and in the order of the table.
        EXPECT_EQ(id, ++worlds);
        EXPECT_EQ(rows.size(), stages) << "a stage is found by its place: world " << id;
        ASSERT_TRUE(charts->Table(DicWorldData).Has(id)) << id;
        EXPECT_EQ(charts->Table(DicWorldData)[id]->World_Type, WorldType::StageWorld) << id;
        for (const CStageData* row : rows) {
            ++last;
            // Compares pointers, not contents: the lookup must return this very row, so a row with
            // equal values in another place would still fail.
            EXPECT_EQ(charts->GetStageData(last), row) << last;
            EXPECT_EQ(charts->GetStageBossData(last)->Stage_Id, last);
            EXPECT_EQ(charts->GetStageBossData(last)->Reward_Ids, std::vector<int>{DataId::Gold})
                << "he can be beaten again and again: " << last;
            // A set drops duplicates, so the sizes differ exactly when an id occurs twice.
            const std::set<int> monsters(row->Monster_Ids.begin(), row->Monster_Ids.end());
            EXPECT_EQ(monsters.size(), row->Monster_Ids.size())
                << "stage " << last << " names a monster twice";
        }
        // After the inner loop the running number stands at the last stage of this world, so the
        // type of the boss is checked once per world and not for each stage.
        const CMonsterData* boss = charts->GetMonsterData(charts->GetStageBossData(last)->Boss_Id);
        ASSERT_TRUE(boss) << last;
        EXPECT_EQ(boss->Monster_Type, MonsterType::BossMonster) << last;
    }
    EXPECT_GE(worlds, 10);
    EXPECT_GE(stages, 50u);
    // The highest stage in the tunables may lie below the end of the charts but not beyond it,
    // where no row would be found.
    EXPECT_LE(charts->Table(Tunables).Max_Stage, last);
    for (int id = 10001; id <= 10050; ++id) EXPECT_TRUE(charts->GetMonsterData(id)) << id;
    for (int id : {charts->Table(Tunables).WorldBoss_Monster_Id, charts->Table(Tunables).Atlas_Monster_Id})
        EXPECT_TRUE(charts->GetMonsterData(id)) << id;
}

// Checks the dungeon worlds against a fixed list of id and kind, including which ones cost an
// entry item and in what order they sort.
TEST_F(GameDataSense, EveryContentHasItsWorld) {
    // In the order in which they are listed, dungeons after contents.
    const std::vector<std::pair<int, DungeonType>> worlds{
        {1001, DungeonType::Tower},  {1003, DungeonType::UnderWorld}, {1011, DungeonType::Universe},
        {1004, DungeonType::Wave},   {1002, DungeonType::WorldBoss},  {1010, DungeonType::Acc},
        {1005, DungeonType::Weapon}, {1006, DungeonType::Suit},       {1007, DungeonType::Wing},
        {1008, DungeonType::Skill},  {1009, DungeonType::Partner},    {1012, DungeonType::Body},
        {1013, DungeonType::Rune},   {1014, DungeonType::Atlas},      {1015, DungeonType::Orc},
        {1016, DungeonType::Penet}};
    const CWorldData* previous = nullptr;
    for (const auto& [id, kind] : worlds) {
        const CWorldData* world = charts->GetWorldData(id);
        ASSERT_TRUE(world) << id;
        EXPECT_EQ(world->DungeonType, kind) << id;
        EXPECT_EQ(world->World_Type, WorldType::DungeonWorld) << id;
        const bool isFree = id == 1001 || id == 1003 || id == 1011;
        // Compares two truth values, so it fails both ways: a free world that asks for an entry
        // item, and a paid one that asks for none.
        EXPECT_EQ(world->Entry_Goods_Id == 0, isFree) << id;
        // World 1004 opens the second group, so its Sort is not compared with that of 1011 before
        // it. It still becomes the previous world, and 1002 after it must sort higher than 1004.
        if (previous && id != 1004) {
            EXPECT_GT(world->Sort, previous->Sort) << id;
        }
        previous = world;
    }
    EXPECT_EQ(charts->GetWorldData(2001)->World_Type, WorldType::GuildBossRaid);
    EXPECT_EQ(charts->GetWorldData(2002)->World_Type, WorldType::GuildBossRaid);
    EXPECT_EQ(charts->GetWorldData(3001)->World_Type, WorldType::PvPArena);
}

TEST_F(GameDataSense, NoPrizeShrinksTowardTheLastStep) {
    // Keeps two numbers per item over the steps: the highest count seen and the latest one. They
    // agree only if the last step that gives the item gives its highest count. Counts of 10, 30,
    // 20 leave 30 against 20 and fail; 10, 5, 20 passes, because a dip on the way is not looked
    // at.
    const auto check = [](const auto& steps) {
        std::map<int, double> most, last;
        for (const CDungeonDataBase* step : steps)
            for (const auto& [item, count] : step->PrizesOf(false)) {
                most[item] = std::max(most[item], count);
                last[item] = count;
            }
        // Whole maps are compared, so a single item that ends below its peak fails the table. An
        // item that later steps no longer give keeps the count of the last step that did.
        EXPECT_EQ(last, most) << "world " << steps.front()->World_Id;
    };
    check(ValuesOf(charts->Table(DicTowerData)));
    check(charts->Table(UnderWorldDataList));
    check(charts->Table(DungeonUniverseDataList));
    check(charts->Table(DungeonWeaponDataList));
    check(charts->Table(DungeonSkillDataList));
    check(charts->Table(DungeonPartnerDataList));
}

// The next band is found by the next id, and its prices go on where the last one ended.
TEST_F(GameDataSense, EnhancementBandsFollowOneAnother) {
    for (int kind = 1; kind <= 13; ++kind) {
        const auto type = static_cast<EnhanceType>(kind);
        const CCharacterEnhanceDataBase* previous = nullptr;
        // The lookup is asked for index 0, 1, 2 and so on until it returns null, which ends the
        // loop; the condition both fetches the row and tests it.
        for (int i = 0; const auto* row = charts->GetCharacterStatEnhanceDataToIndex(type, i); ++i) {
            EXPECT_GE(row->Max_Level, row->Default_Level) << "kind " << kind << ", row " << i + 1;
            if (kind <= 5) {
                // The first five kinds each own a block of 10000 ids that ends on the round
                // number: 10000 gives 9999 / 10000 + 1 = 1, while 10001 gives 2. Without the - 1,
                // the last id of a block would count to the next kind.
                EXPECT_EQ((row->Data_Id - 1) / 10000 + 1, kind) << row->Data_Id;
                if (previous) {
                    EXPECT_EQ(row->Data_Id, previous->Data_Id + 1);
                }
            }
            // For these three kinds a band must start at the level where the one before it
            // stopped: if a band ends at 100, the next has a Default_Level of 100, not 101. The
            // other kinds are not held to this.
            if (previous && (kind == 1 || kind == 4 || kind == 5)) {
                EXPECT_EQ(row->Default_Level, previous->Max_Level) << row->Data_Id;
            }
            previous = row;
        }
        // Still null here means that index 0 already found nothing, in which case the loop above
        // would have passed without checking a row.
        EXPECT_TRUE(previous) << "no rows of kind " << kind;
    }
    const auto caps = ValuesOf(charts->Table(DicStatPoint2LevelCapData));
    for (size_t i = 1; i < caps.size(); ++i) {
        // The cap follows from the place in the table, so place 3 must hold 150. Row 0 serves only
        // as the predecessor of row 1 and its own cap is not checked.
        EXPECT_EQ(caps[i]->Level_Cap, static_cast<int>(i) * 50);
        EXPECT_EQ((caps[i]->Useage - caps[i - 1]->Useage) % 50, 0) << caps[i]->Level_Cap;
    }
    // Entries of 0 or less are skipped as naming no row; a positive id must lead to an enhancement
    // row.
    for (const CTowerData* floor : ValuesOf(charts->Table(DicTowerData)))
        for (const int id : floor->Reward_Critical)
            if (id > 0) {
                EXPECT_TRUE(charts->GetCharacterStatEnhanceData(id)) << "floor " << floor->Tower_Id;
            }
}

// Tries each pairing of limit and grade from 1 to 6 with each stat of the rate chart, 36 lookups
// per stat. A stat added to the rate chart thus needs its range rows for the full grid.
TEST_F(GameDataSense, EveryAwakeningThatADrawCanGiveHasItsRange) {
    for (int limit = 1; limit <= 6; ++limit)
        for (int grade = 1; grade <= 6; ++grade)
            for (const CAwakeningStatRateData* stat : charts->Table(AwakeningStatRateDataList)) {
                const auto* row = charts->GetAwakeningStatData(static_cast<GradeType>(limit),
                                                               static_cast<GradeType>(grade), stat->Stat_Id);
                ASSERT_TRUE(row) << "limit " << limit << ", grade " << grade << ", stat " << stat->Stat_Id;
                // Equal bounds are allowed and describe a fixed value.
                EXPECT_LE(row->Min_Value, row->Max_Value);
            }
    for (const CSuperAwakenLevelData* slot : charts->Table(SuperPointDataList))
        EXPECT_FALSE(charts->GetSuperAwakeningStatListData(slot->Grade).empty()) << slot->SuperAwaken_Id;
}

// Three of a piece make the next one, up to the last.
TEST_F(GameDataSense, CombinationsLeadFromPieceToPiece) {
    // Relies on the order of rows in the chart: each row must name the row right below it as its
    // result, and the last must name 0. Inserting a piece therefore means changing the
    // Combine_Result of the row above it too.
    const auto check = [](const auto& list) {
        for (size_t i = 0; i < list.size(); ++i) {
            const bool isLast = i + 1 == list.size();
            EXPECT_EQ(list[i]->Combine_Result, isLast ? 0 : list[i + 1]->Data_Id) << list[i]->Data_Id;
            if (!isLast) {
                EXPECT_GT(list[i]->Combine_Count, 0) << list[i]->Data_Id;
            }
        }
    };
    check(charts->Table(WeaponItemDataList));
    check(charts->Table(ArmorItemDataList));
    ASSERT_TRUE(Item(1001) && Item(2001)) << "what the hero starts with";
}

TEST_F(GameDataSense, PartsOfSetsAreCapsGlovesAndShoes) {
    const auto check = [](int owner, const std::vector<int>& parts) {
        for (const int id : parts) {
            const CItemDataBase* part = Item(id);
            // Inside the lambda a failed ASSERT leaves only the lambda, so the remaining parts of
            // this set are skipped but the loops below go on to the next owner.
            ASSERT_TRUE(part) << owner << " names " << id;
            // A range test on the enum, so it depends on the order in which the item types are
            // declared: a type placed between CapItem and ShoesItem would be accepted as a part.
            EXPECT_TRUE(ItemType::CapItem <= part->ItemType && part->ItemType <= ItemType::ShoesItem)
                << owner;
        }
    };
    for (const CSuitSetData* set : charts->Table(SuitSetDataList)) check(set->Data_Id, set->Item_Id);
    for (const CCostumeItemData* costume : charts->Table(CostumeItemDataList))
        check(costume->Data_Id, costume->Costume_Ids);
}

TEST_F(GameDataSense, LevelTablesReachTheHighestLevel) {
    // Wings and the rows of GogoItemDataList are measured against the same rate table, so it needs
    // at least as many rows as the higher of their top levels. With tops of 100 and 120, 120 rows
    // are required.
    int levels = 0;
    for (const CWingItemData* wing : charts->Table(WingItemDataList))
        levels = std::max(levels, wing->Max_Level);
    for (const CGogoItemData* find : charts->Table(GogoItemDataList))
        levels = std::max(levels, find->Max_Level);
    EXPECT_GE(charts->Table(WingRateDataList).size(), static_cast<size_t>(levels));
    EXPECT_EQ(charts->Table(SkillLevelDataList).size(), 5u);
    EXPECT_GE(charts->Table(CharLevelDataList).size(),
              static_cast<size_t>(charts->Table(Tunables).Char_Max_Level));

    // The sum of all levels' stat points is computed from the first one's.
    const CCharLevelData& first = *charts->Table(CharLevelDataList).front();
    for (const CCharLevelData* level : charts->Table(CharLevelDataList)) {
        // The stat points may stand at a different place in each level's rewards, so the place is
        // looked up in the ids and then used for the values: found at index 1, the amount is
        // Reward_Values[1]. The ASSERT must come first, because a missing id would index past the
        // end.
        const auto points = std::ranges::find(level->Reward_Ids, static_cast<int>(DataId::StatPoint));
        ASSERT_NE(points, level->Reward_Ids.end()) << level->Level_Id;
        // The amount to match is the first value of the first level. If one level gave a different
        // amount, a sum worked out by multiplying the first level's points would be off.
        EXPECT_EQ(level->Reward_Values[points - level->Reward_Ids.begin()], first.Reward_Values[0])
            << level->Level_Id;
    }
}

TEST_F(GameDataSense, SummonLevelsCountTheirExperienceTogether) {
    // Both maps start each summon type at 0, so the first row of a type must have a Start_Exp of
    // 0, and a type without rows counts 0 levels below and fails there.
    std::map<SummonType, int> experience, levels;
    for (const CSummonData* row : charts->Table(SummonDataList)) {
        // Start_Exp must equal the Exp of the earlier rows of the same type added together: Exp of
        // 100, 200, 300 needs starts of 0, 100, 300. Types may be mixed in the chart, but rows of
        // one type must stand in rising order.
        EXPECT_EQ(row->Start_Exp, experience[row->Summon_Type]) << row->Summon_Id;
        experience[row->Summon_Type] += row->Exp;
        ++levels[row->Summon_Type];
    }
    for (int kind = 1; kind <= 7; ++kind) {
        const auto type = static_cast<SummonType>(kind);
        // Kinds 1 to 5 need a row for each level up to their maximum; kinds 6 and 7 need just one.
        EXPECT_GE(levels[type], kind <= 5 ? charts->Table(Tunables).GetMaxSummonLevel(type) : 1) << kind;
        EXPECT_EQ(charts->Table(Tunables).GetSummonCounts(type)->size(), 3u) << kind;
        // Asks for the price of each of the three buttons; an infinite or undefined cost fails
        // this comparison.
        for (int button = 0; button < 3; ++button)
            EXPECT_LT(charts->Table(Tunables).GetSummonCost(type, button), 1e300) << kind;
    }
}

// Compares the tunables with one another and with the charts: shares that must add up to 1, value
// lists as long as their id lists, bands without gaps, and step limits backed by rows.
TEST_F(GameDataSense, TunablesAgreeWithOneAnother) {
    const SystemScriptableData& t = charts->Table(Tunables);
    // The tolerance allows for shares written with a limited number of decimals.
    EXPECT_NEAR(SumOf(t.Wave_Reward_Rates), 1, 5e-6);
    EXPECT_EQ(t.Wave_Reward_Rates.size(), t.Wave_Reward_Ids.size());
    EXPECT_NEAR(SumOf(t.RuneLevelRate), 1, 5e-6);
    // Goes in hundreds up to the last stage rounded up: with 500 stages it ends at 500, with 520
    // at 600. The tables thus need an entry for the hundred in which the road ends, even if that
    // hundred is not full.
    for (int stage = 100; stage < charts->LastStageId() + 100; stage += 100) {
        ASSERT_TRUE(t.Wave_Reward_Values.Has(stage) && t.GogoReward_Rates.Has(stage)) << stage;
        EXPECT_EQ(t.Wave_Reward_Values.Find(stage)->size(), t.Wave_Reward_Ids.size()) << stage;
        EXPECT_EQ(t.GogoReward_Rates.Find(stage)->size(), t.GogoReward_Ids.size()) << stage;
        EXPECT_NEAR(SumOf(*t.GogoReward_Rates.Find(stage)), 1, 5e-6) << stage;
    }
    // Holds the stage at which the next band has to begin. A band from 1 to 100 moves it to 101,
    // so both a gap and an overlap show up as a wrong minimum.
    int next = 1;
    for (const CDailyRankRewardData& band : t.DailyRankRewardDataList) {
        EXPECT_EQ(band.StageLevel_Min, next);
        next = band.StageLevel_Max + 1;
    }
    // After the loop this is one past the last band, so being greater than the last stage means
    // that the bands cover the whole road.
    EXPECT_GT(next, charts->LastStageId());
    for (const CPowerAwakeningData* slot : charts->Table(PowerAwakeningDataList))
        EXPECT_TRUE(t.PowerAwakening_Step_Stat_Values.Has(slot->PowerAwakening_Type))
            << slot->PowerAwakening_Type;

    const auto listed = [&](DungeonType kind, const auto& rows) {
        // More rows than steps are allowed; a maximum above the number of rows would let a step be
        // reached that has no row.
        EXPECT_LE(t.GetDungeonMaxStep(kind), static_cast<int>(rows.size()))
            << "dungeon " << static_cast<int>(kind);
    };
    listed(DungeonType::Tower, ValuesOf(charts->Table(DicTowerData)));
    listed(DungeonType::Wave, charts->Table(DungeonWaveDataList));
    listed(DungeonType::Weapon, charts->Table(DungeonWeaponDataList));
    listed(DungeonType::Suit, charts->Table(DungeonSuitDataList));
    listed(DungeonType::Wing, charts->Table(DungeonWingDataList));
    listed(DungeonType::UnderWorld, charts->Table(UnderWorldDataList));
    listed(DungeonType::Partner, charts->Table(DungeonPartnerDataList));
    listed(DungeonType::Body, charts->Table(DungeonBodyDataList));
    listed(DungeonType::Rune, charts->Table(DungeonRuneDataList));
    listed(DungeonType::Orc, charts->Table(DungeonOrcDataList));
    listed(DungeonType::GuildRaid, charts->Table(GuildRaidDataList));
}

TEST_F(GameDataSense, ConstellationsCanBeFinished) {
    for (int element = 1; element <= 4; ++element) {
        const auto* stars = charts->GetStarListData(static_cast<SkillLabType>(element));
        ASSERT_TRUE(stars) << element;
        for (int level = 1; level <= 4; ++level) {
            double cost = 0;
            int roots = 0;
            // Each element owns four star types in a row: element 2 at level 3 gives 2 * 4 - 4 + 3
            // = 7, and the last, element 4 at level 4, gives 16.
            const auto constellation = charts->GetStarListData(
                static_cast<SkillLabType>(element), static_cast<StarType>(element * 4 - 4 + level));
            for (const CStarData* star : constellation) {
                cost += star->SlotOpen_Item_Value;
                const CStarData* needed = charts->GetStarData(star->Need_Star_Id);
                // A star is a root when the one it needs is not found. A mistyped Need_Star_Id
                // thus looks like a second root and fails the count of exactly one below.
                roots += needed ? 0 : 1;
                if (needed) {
                    // A needed star from another constellation would tie the two together, so the
                    // chain has to stay within one star type.
                    EXPECT_EQ(needed->Star_Type, star->Star_Type) << star->Star_Id;
                }
                EXPECT_EQ(star->SlotOpen_Item_Id, DataId::StarPoint) << star->Star_Id;
                EXPECT_EQ(star->LevelUp_Item_Id, DataId::StarUpgradePoint) << star->Star_Id;
            }
            EXPECT_EQ(roots, 1) << "element " << element << ", level " << level;
            // Opening all the stars of one constellation must cost at least NextStar_Open_Points;
            // with a lower sum, that threshold could not be met from this constellation's stars
            // alone.
            EXPECT_GE(cost, charts->Table(Tunables).NextStar_Open_Points) << element << ", level " << level;
        }
    }
}

TEST_F(GameDataSense, WhatTheProgramNamesByNumberExists) {
    // A number added to the program as a fixed item id belongs in this list, so that removing its
    // row from the charts fails here.
    for (const int id :
         {1,     2,     3,     4,     5,     6,     7,     8,     9,     10,    11,    12,    13,    14,
          15,    16,    50,    51,    52,    53,    54,    55,    56,    57,    58,    59,    60,    61,
          62,    63,    64,    65,    66,    67,    68,    69,    70,    71,    72,    73,    74,    75,
          76,    77,    78,    79,    80,    81,    82,    83,    84,    101,   102,   103,   104,   105,
          106,   107,   108,   109,   110,   111,   112,   218,   219,   223,   999,   30001, 30002, 30003,
          30101, 30102, 30103, 30104, 30105, 30601, 30602, 30603, 30604, 30605, 30606, 7045})
        EXPECT_TRUE(Item(id)) << "item " << id;
    // These skills need rows for levels 0 to 4, while the ones below are only looked up at level
    // 0.
    for (int id = 20001; id <= 20018; ++id)
        for (int level = 0; level <= 4; ++level)
            EXPECT_TRUE(charts->GetSkillData(id, level)) << id << ", " << level;
    for (const int id : {20051, 20103, 20104, 20105, 20203, 20301, 20302, 20303, 20304})
        EXPECT_TRUE(charts->GetSkillData(id, 0)) << "skill " << id;
    for (const CSkillData* skill : charts->Table(SkillDataList))
        if (skill->Skill_Type == SkillType::Active) {
            EXPECT_GT(skill->CoolTime, 0) << skill->Data_Id;
            EXPECT_GE(skill->Skill_Range, 3.5) << skill->Data_Id << ": his weapon reaches that far up";
            EXPECT_GT(skill->Max_Hits, 0) << skill->Data_Id;
        }
    // Partner ids come in blocks of a hundred per grade, starting at 50000: 50230 gives 230 / 100
    // + 1 = 3, so the grade must be 3.
    for (const CPartnerData* partner : charts->Table(PartnerDataList))
        EXPECT_EQ((partner->Data_Id - 50000) / 100 + 1, static_cast<int>(partner->Grade)) << partner->Data_Id;
    for (const CCraftData* recipe : charts->Table(CraftDataList))
        EXPECT_GT(recipe->Result_Value, 0) << recipe->Craft_Id;
    for (const CGoodsData* goods : ValuesOf(charts->Table(DicGoodsData)))
        EXPECT_FALSE(goods->Key.empty()) << goods->Data_Id;
}

// Gathers the kinds of pass from the pass steps, then demands a shop offer for each, and compares
// the jewels a pass pays out with its price.
TEST_F(GameDataSense, EveryPassIsSoldInTheShop) {
    std::set<int> kinds;
    std::map<int, double> jewels;  // of the premium track
    for (const CPassData* step : charts->Table(PassDataList)) {
        kinds.insert(step->Pass_Type);
        // Index 0 is passed over and index 1 counted. at throws if a step has fewer than two
        // rewards, which gtest reports as a failure of this test.
        if (step->Reward_Ids.at(1) == DataId::Jewel) jewels[step->Pass_Type] += step->Reward_Value.at(1);
        // Amounts with a fraction or above two billion read as nothing.
        for (const double amount : step->Reward_Value) EXPECT_GT(amount, 0) << "pass step " << step->Pass_Id;
    }
    // Attendance days can belong to a pass as well, so their jewels go into the same sum before it
    // is compared with the price. A Pass_Type of 0 marks a day that belongs to none.
    for (const CEventAttendanceData* day : charts->Table(EventAttendanceDataList))
        if (const int festival = static_cast<int>(day->Pass_Type);
            festival > 0 && day->Reward_Ids.at(1) == DataId::Jewel)
            jewels[festival] += day->Reward_Values.at(1);
    std::set<int> expected{9901, 9902, 9994};
    for (int kind = 9903; kind <= 9942; ++kind) expected.insert(kind);
    for (int kind = 9951; kind <= 9960; ++kind) expected.insert(kind);
    // includes needs both ranges sorted, which a std::set gives by itself. Kinds beyond the
    // expected ones are allowed, but the loop below still wants an offer for each of them.
    EXPECT_TRUE(std::ranges::includes(kinds, expected));
    for (const int kind : kinds) {
        // Item returns the base type; the cast gives null both for an unknown id and for a row
        // that is not a shop offer, so one ASSERT covers the two cases.
        const auto* offer = dynamic_cast<const CShopItemData*>(Item(kind));
        ASSERT_TRUE(offer) << kind;
        EXPECT_TRUE(offer->Shop_Type == ShopType::Pass || kind == 9994) << kind;
    }
    for (const auto& [kind, amount] : jewels) {
        const bool isDaily = kind == 9901 || kind == 9902;  // pays again every day
        const auto* offer = dynamic_cast<const CShopItemData*>(Item(kind));
        // The jewels of a bought pass must be worth at least its price: 900 jewels for a price of
        // 1000 fails. The two daily kinds are exempt because their sum here counts just one round.
        EXPECT_TRUE(isDaily || (offer && amount >= offer->Price_Value))
            << kind << ": jewels alone are cheaper";
    }
}

TEST_F(GameDataSense, WhateverIsOfferedCanBeBought) {
    // Applies the same rules to offers from three charts. Each rule depends on the offer's own
    // type, so an offer not priced in goods, for instance, skips the price checks.
    const auto check = [](const auto& offers) {
        for (const CShopItemData* offer : offers) {
            const int id = offer->Data_Id;
            EXPECT_FALSE(offer->Product_Name.empty()) << id << ": the purchase front ignores it";
            if (offer->Price_Type == PriceType::Goods) {
                EXPECT_GE(offer->Price_Value, 1) << id << " would be free";
                EXPECT_TRUE(charts->Table(DicGoodsData).Has(offer->Price_Type_Id)) << id;
            }
            if (offer->Shop_Type == ShopType::Package) {
                EXPECT_NE(offer->Purchase_Limit_Type, PurchaseLimitType::None) << id << " is never listed";
            }
            if (offer->Purchase_Limit_Type != PurchaseLimitType::None) {
                // A limited offer with a limit of 0 could not be bought even once.
                EXPECT_GE(offer->Purchase_Limit_Value, 1) << id;
            }
        }
    };
    check(charts->Table(ShopItemDataList));
    check(charts->Table(EventShopDataList));
    check(charts->Table(PartnerShopDataList));
    for (const CSuddenShopData* package : charts->Table(SuddenShopDataList)) {
        // A sudden package is only a time limit attached to an offer; the offer itself has to be
        // found among the items under the same id.
        const auto* offer = dynamic_cast<const CShopItemData*>(Item(package->Data_Id));
        ASSERT_TRUE(offer) << package->Data_Id;
        EXPECT_EQ(offer->Shop_Type, ShopType::SuddenPackage) << package->Data_Id;
        EXPECT_GT(package->Limit_Time, 0) << package->Data_Id;
    }
}

// The road by which an item is gained does nothing for some kinds.
TEST_F(GameDataSense, NoRewardVanishes) {
    const auto check = [](const std::string& owner, int id, const std::vector<int>& rewards,
                          bool isBox = false) {
        for (const int reward : rewards) {
            // The ranges leave out the lower bound and include the upper: 60000 is no accessory,
            // 60001 and 70000 are.
            const bool isAccessory = reward > 60000 && reward <= 70000;
            // Boxes lose more kinds than the other ways of giving: 45000 passes for an offer or a
            // random box but fails for a box checked with isBox set. Above 60000 there is no upper
            // bound here, so ids past 70000 fail for boxes too.
            const bool isLostInBoxes = isBox && ((reward > 40000 && reward <= 50000) || reward > 60000);
            EXPECT_FALSE(reward == id || isAccessory || isLostInBoxes)
                << owner << " " << id << " gives " << reward;
        }
    };
    for (const CGotchaItemData* box : charts->Table(GotchaItemDataList))
        check("random box", box->Data_Id, box->Gotcha_Ids);
    for (const CGoodsBoxData* box : charts->Table(GoodsBoxDataList))
        check("box", box->Data_Id, box->Reward_Ids, true);
    for (const CShopItemData* offer : charts->Table(ShopItemDataList))
        check("offer", offer->Data_Id, offer->Reward_Item_Ids);
    for (const CPassData* step : charts->Table(PassDataList))
        check("pass step", step->Pass_Id, step->Reward_Ids);
    for (const CMissionQuestData* mission : charts->Table(MissionQuestDataList)) {
        check("mission", mission->Quest_Id, mission->Reward_Ids);
    }
}

TEST_F(GameDataSense, MissionsCanMoveAndEnd) {
    // Kind, progress and target together identify a mission. Repeat missions are not entered, so
    // they may share all three with one another or with the rest.
    std::set<std::tuple<MissionType, ProgressType, int>> seen;
    for (const CMissionQuestData* mission : charts->Table(MissionQuestDataList)) {
        const int id = mission->Quest_Id;
        EXPECT_TRUE(MissionType::Daily <= mission->Mission_Type &&
                    mission->Mission_Type <= MissionType::Complete)
            << id;
        // These two report an item, not an amount.
        EXPECT_NE(mission->Progress_Type, ProgressType::GainItem) << id;
        EXPECT_NE(mission->Progress_Type, ProgressType::UseItem) << id;
        if (mission->Mission_Type == MissionType::Daily || mission->Mission_Type == MissionType::Weekly) {
            EXPECT_EQ(mission->Complete_Value, 1) << id << " would pay again without progress";
        }
        if (mission->Mission_Type != MissionType::Repeat) {
            // insert reports through second whether the key was new, so the later of two equal
            // missions is the one named in the failure.
            EXPECT_TRUE(
                seen.insert({mission->Mission_Type, mission->Progress_Type, mission->Progress_Id}).second)
                << id << ": only the first of two equal missions moves";
        }
    }
    for (const CGuideQuestData* quest : charts->Table(GuideQuestDataList)) {
        EXPECT_TRUE(0 <= quest->Menu_Open && quest->Menu_Open <= 28) << quest->Quest_Id;
    }
    // Places count from 0, so 3 is the fourth quest. Inserting a quest before it moves the dash to
    // another place and fails here.
    EXPECT_EQ(charts->Table(GuideQuestDataList).at(3)->Progress_Type, ProgressType::UseAuto)
        << "the fourth teaches the dash";
}

TEST_F(GameDataSense, EventsStandWhereTheyAreLookedFor) {
    // The first rows of the event chart must hold these events in exactly this order, as they are
    // found by index. Further runs of the same events have to be added below them.
    const std::vector<int> order{1, 2, 3, 4, 110, 111};
    ASSERT_GE(charts->Table(EventDataList).size(), order.size());
    for (size_t i = 0; i < order.size(); ++i) {
        const CEventData& event = *charts->Table(EventDataList)[i];
        EXPECT_EQ(event.Event_Id, order[i]);
    }
    std::map<int, DateTime> ends;  // of the last run of each event
    for (const CEventData* run : charts->Table(EventDataList)) {
        const std::string row = "EventChart, Data_Id " + std::to_string(run->Data_Id);
        EXPECT_EQ(std::ranges::count(order, run->Event_Id), 1) << row << ": the game has no such event";
        EXPECT_LT(run->StartTime, run->EndTime) << row;
        // A run that is not open still needs a valid event and a start before its end, but it
        // takes no part in the overlap check and does not move the stored end.
        if (run->Open != OpenType::Open) continue;
        DateTime& end = ends[run->Event_Id];
        // For the first open run the stored end is a default DateTime. After that, each run must
        // start strictly later than the previous one ended, so open runs of one event have to be
        // listed in order of time.
        EXPECT_TRUE(end < run->StartTime) << row << " begins before the run above it ends";
        end = run->EndTime;
    }

    std::set<int> cells, lineLevels;
    // Ids below 101 are the cells of the card and the rest are lines. The cells are collected in a
    // pass of their own, so a line may stand above the cells it needs in the chart.
    for (const CEventBingoRewardData* row : charts->Table(EventBingoDataList)) {
        if (row->Bingo_Id < 101) cells.insert(row->Bingo_Id);
    }
    for (const CEventBingoRewardData* row : charts->Table(EventBingoDataList)) {
        if (row->Bingo_Id < 101) continue;
        lineLevels.insert(row->Bingo_Level);
        for (const int number : row->Need_Bingo_Numbers) EXPECT_TRUE(cells.contains(number)) << row->Bingo_Id;
    }
    EXPECT_EQ(cells.size(), 25u);
    // Levels are counted once each however many lines they have, and their number must equal the
    // highest level in the tunables.
    EXPECT_EQ(static_cast<int>(lineLevels.size()), charts->Table(Tunables).Bingo_Max_Level);

    std::map<MarbleType, std::vector<const CMarbleData*>> marbles;
    for (const CMarbleData* row : charts->Table(MarbleDataList)) marbles[row->Marble_Type].push_back(row);
    // The reference stays valid although the lines below may add keys through operator[], because
    // a std::map does not move its elements.
    const auto& board = marbles[MarbleType::NormalBoard];
    EXPECT_GE(board.size(), 12u);
    EXPECT_EQ(board.size(), marbles[MarbleType::GoldenBoard].size());
    // The projection reads Reward_Ids from each row, a single number in this chart. The one place
    // with 0 is the way to the golden board, and it must not be the first place.
    EXPECT_EQ(std::ranges::count(board, 0, &CMarbleData::Reward_Ids), 1) << "one way to the golden board";
    EXPECT_NE(board.at(0)->Reward_Ids, 0);
    EXPECT_EQ(marbles[MarbleType::CompleteRepeatReward].size(), 1u);
}

// A new grade or colour replaces the old one's stats place by place.
TEST_F(GameDataSense, StatsThatReplaceOneAnotherStandInTheSamePlaces) {
    for (const CGuildBuffData* buff : charts->Table(GuildBuffDataList)) {
        EXPECT_EQ(buff->HaveStat_Ids, charts->Table(GuildBuffDataList).front()->HaveStat_Ids)
            << buff->Guild_Grade_Id;
    }
    std::map<int, const CRuneData*> firstOfSlot;
    for (const CRuneData* rune : charts->Table(RuneDataList)) {
        // emplace leaves an existing entry alone and returns it, so this is the first rune seen
        // for the slot; that rune is compared with itself. Comparing the lists also compares their
        // order, which matters because values are matched to stats by place.
        const CRuneData* first = firstOfSlot.emplace(rune->Slot, rune).first->second;
        EXPECT_EQ(rune->HaveStat_Ids, first->HaveStat_Ids)
            << "slot " << rune->Slot << ", colour " << rune->Color;
        EXPECT_EQ(rune->HaveStat_Ids.size(), rune->HaveStat_Values.size());
    }
    EXPECT_EQ(charts->Table(RuneDataList).size(), 25u);
    for (const CBodyData* step : charts->Table(BodyDataList)) {
        EXPECT_EQ(step->Slot_Ids.size(), 7u) << step->Body_Id << ", " << step->Step;
        EXPECT_EQ(step->Slot_Values.size(), 7u) << step->Body_Id << ", " << step->Step;
    }
    // Each grade must start at the experience where the one before it ends. The first has no
    // predecessor, so the loop begins at 1.
    for (size_t i = 1; i < charts->Table(GuildGradeDataList).size(); ++i) {
        EXPECT_EQ(charts->Table(GuildGradeDataList)[i]->Default_Gxp,
                  charts->Table(GuildGradeDataList)[i - 1]->Grade_Up_Gxp);
    }
    EXPECT_EQ(charts->Table(GuildGradeDataList).size(), 22u);
}

TEST_F(GameDataSense, EveryBoardWithAPeriodPays) {
    std::set<std::pair<RankType, int>> paid;
    // Pairs the type of ranking with its subdivision. Several reward rows for one board fall
    // together, since it only matters that there is at least one.
    for (const CRankingRewardData* row : charts->Table(RankingRewardDataList))
        paid.insert({row->Rank_Type, row->Rank_Sub});
    for (const RankType board : {RankType::WorldBoss, RankType::GuildBoss, RankType::Newbie}) {
        EXPECT_TRUE(paid.contains({board, 0})) << static_cast<int>(board);
    }
    // This ranking is split into ten bands, each needing rewards of its own; the boards above use
    // the single subdivision 0.
    for (int band = 1; band <= 10; ++band) EXPECT_TRUE(paid.contains({RankType::CPRise, band})) << band;
}

TEST_F(GameDataSense, CollectionsAddUpToTheHighestTotal) {
    const SystemScriptableData& t = charts->Table(Tunables);
    // Adding a collection means raising the total in the tunables as well: 40 entries with a
    // maximum level of 5 need a total of exactly 200.
    EXPECT_EQ(static_cast<int>(charts->Table(CollectionDataList).size()) * t.Collection_Max_Level,
              t.Total_Collection_Max_Level);
    for (const CCollectionData* entry : charts->Table(CollectionDataList)) {
        const std::set<int> needed(entry->Need_Item_Ids.begin(), entry->Need_Item_Ids.end());
        EXPECT_EQ(needed.size(), entry->Need_Item_Ids.size())
            << entry->Collection_Id << " needs an item twice";
    }
}

TEST_F(GameDataSense, EveryDrawHasItsProbabilityCard) {
    // Starts with the cards that have no level in their name. The leveled ones are added below,
    // such as Gotcha_Weapon_1 up to the highest weapon level, so raising that maximum calls for
    // another card.
    std::vector<std::string> names{"Gotcha_Partner", "Gotcha_Partner_Dev", "Gotcha_Gogo", "Gotcha_AuraPiece"};
    for (const auto& [kind, levels] : {std::pair{"Weapon", SummonType::Weapon},
                                       {"Armor", SummonType::Armor},
                                       {"Skill", SummonType::Skill}})
        for (int level = 1; level <= charts->Table(Tunables).GetMaxSummonLevel(levels); ++level)
            names.push_back(std::string("Gotcha_") + kind + "_" + ToText(level));
    // Decoration cards follow the rows of the summon chart and not a maximum from the tunables.
    for (const CSummonData* row : charts->Table(SummonDataList))
        if (row->Summon_Type == SummonType::Decoration)
            names.push_back("Gotcha_Deco_" + ToText(row->Summon_Level));
    for (const std::string& name : names) {
        const Json card = ReadCsv("gamedata/probability/" + name + ".csv");
        ASSERT_TRUE(card.is_array()) << name;
        double sum = 0;
        for (const Json& row : card) {
            const int id = TryParse<int>("Data_Id", row);
            sum += TryParse<double>("percent", row);
            // Item does not cover partners or skills, so these are looked up separately; an id on
            // a card has to be found in one of the three.
            const bool isPartner =
                std::ranges::count(charts->Table(PartnerDataList), id, &CPartnerData::Data_Id) > 0;
            EXPECT_TRUE(Item(id) || isPartner || charts->GetSkillData(id, 0)) << name << ": " << id;
        }
        // The percentages of one card must add up to 100; the small tolerance only takes up the
        // rounding of the double sum.
        EXPECT_NEAR(sum, 100, 1e-6) << name;
    }
}

}  // namespace lamp
