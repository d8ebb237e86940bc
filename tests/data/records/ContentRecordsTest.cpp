/*
 * Checks the rules by which dungeon levels, raid tickets, raid scores and hero stats change. Most
 * inputs are built by hand or read from a small chart made in the test, so the expected numbers do
 * not hang on the real charts. The tables of cases run in order on one record, and a case may
 * therefore depend on what the earlier ones left behind.
 */
#include "data/records/RecordTest.h"
#include "lampwright/core/Status.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

class ContentRecordsTest : public RecordTest {};

TEST_F(ContentRecordsTest, AClearedStepRaisesTheLevelOfItsContent) {
    CUserDungeonData& dungeons = *UserDungeonData();
    // Stands above the stage 5 cleared below, so the level must stay at 7: a clear raises a level
    // but never lowers it.
    dungeons.WeaponClearLevel = 7;
    CDungeonWeaponData weapon;
    weapon.DungeonType = DungeonType::Weapon;
    weapon.Stage_Id = 5;
    CDungeonSkillData water;
    water.Stage_Type = SkillDungeonStageType::Water;
    water.Stage_Level = 3;
    CDungeonUniverseData mars;
    mars.Universe_Type = UniverseType::Mars;
    mars.Stage_Level = 2;
    // A tower has no level on this path. Setting it is still accepted, but it reads as 0 and gives
    // no column to save.
    CTowerData tower;
    tower.DungeonType = DungeonType::Tower;
    // The weapon dungeon takes its level from Stage_Id, the other two from Stage_Level. The number
    // at the end of their columns comes from the type of the step.
    const struct {
        const CDungeonDataBase* step;
        int level;
        const char* saved;
    } cases[] = {{&weapon, 7, R"({"WeaponClearLevel":7})"},
                 {&water, 3, R"({"SkillClearLevel_2":3})"},
                 {&mars, 2, R"({"UniClearLevel_4":2})"},
                 {&tower, 0, "{}"}};
    EXPECT_EQ(dungeons.GetClearLevel(&mars), 0);
    EXPECT_TRUE(dungeons.UniverseClearLevels.empty()) << "asking lists nothing";
    for (const auto& [step, level, saved] : cases) {
        EXPECT_TRUE(dungeons.SetDungeonClearLevel(step));
        EXPECT_EQ(dungeons.GetClearLevel(step), level);
        EXPECT_EQ(dungeons.GetClearLevelParam(step).Text(), saved);
    }
    EXPECT_FALSE(dungeons.SetDungeonClearLevel(nullptr));
    EXPECT_EQ(dungeons.UniverseClearLevels.size(), 1u);
}

TEST_F(ContentRecordsTest, RaidTicketsFillUpToTheirLimit) {
    const auto contest = [](int id, int ticket, int charge, int limit) {
        return Json{{"World_Id", id},
                    {"World_Type", 3},
                    {"Entry_Goods_Id", ticket},
                    {"Daily_Charge", charge},
                    {"Daily_Charge_Limit", limit},
                    {"Monster_Type", "1"}};
    };
    // Contest 1 fills ticket 103 up to 3 and charges nothing daily, while contest 2 adds 2 of
    // ticket 102 without a limit. FAIL leaves only the lambda, so the test runs on but counts as
    // failed.
    Charts().ReadChart("WorldChart", {contest(1, 103, 0, 3), contest(2, 102, 2, 0)},
                       [](const std::string&, const std::string& fault) { FAIL() << fault; });
    CItemManager& items = Items();
    const CItemDataBase *limited = items.GetItemData(103), *daily = items.GetItemData(102);
    for (const double held : {0., 1., 20.}) {
        UserGoodsData()->Init();
        items.AddItem(limited, held);
        items.AddItem(daily, held);
        EXPECT_TRUE(UserGuildData()->RechargeTicketItems());
        // Filling up never takes tickets away: 0 and 1 become 3, and 20 stays 20.
        EXPECT_EQ(items.GetItemCount(limited), std::max(held, 3.));
        EXPECT_EQ(items.GetItemCount(daily), held + 2);
    }
}

TEST_F(ContentRecordsTest, RaidScoresRewardSpeedAndLevel) {
    CUserGuildBossRaidData raids;
    raids.Init();
    CGuildRaidDataBase raid;
    // A run counts as better if it raises the highest level or the best score. Level 4 in 180
    // leaves the score at 6000 but is a new level, level 5 in 180 brings neither, and level 5 in
    // 80 lifts the score to 10000.
    const struct {
        int level;
        float time;
        bool isBetter;
        int score, highest;
    } runs[] = {{3, 80, true, 6000, 3},  {3, 90, false, 6000, 3}, {2, 100, false, 6000, 3},
                {4, 180, true, 6000, 4}, {5, 200, true, 6000, 5}, {5, 180, false, 6000, 5},
                {5, 80, true, 10000, 5}};
    for (const auto& [level, time, isBetter, score, highest] : runs) {
        raid.GuildRaid_Id = level;
        EXPECT_EQ(raids.SetGuildBossRaidClearLevel(&raid, time), isBetter) << level << " in " << time;
        EXPECT_EQ(raids.GetBestScore(&raid), score);
        EXPECT_EQ(raids.GetClearLevel(&raid), highest);
    }
    // A reset clears the score and halves the level, rounded up: 5 becomes 3, then 2, then 1.
    for (const int level : {3, 2, 1}) {
        EXPECT_TRUE(raids.ResetBossRaidAllData());
        EXPECT_EQ(raids.RabbitClearLevel, level);
        EXPECT_EQ(raids.RabbitBestScore, 0);
    }
    raids.Init();
    EXPECT_FALSE(raids.ResetBossRaidAllData());
    EXPECT_TRUE(raids.SetGuildDPS(5));
    // The same value again is no gain and is refused.
    EXPECT_FALSE(raids.SetGuildDPS(5));
}

TEST_F(ContentRecordsTest, StatsArePicturedOnceTheHeroIsStronger) {
    CUserStatData& stats = *UserStatData();
    const auto saved = [&](const char* column) {
        return TryParse<double>(column, stats.GetParam().Columns());
    };
    EXPECT_EQ(saved("Attack"), Charts().GetStatData(StatusType::Attack)->Stat_Default_Value);
    // The loaded Attack of 1 does not replace the chart's default, while Attack_Per is taken as it
    // stands.
    ASSERT_TRUE(stats.SetData({{"Attack", 1}, {"Attack_Per", 3}}));
    EXPECT_EQ(saved("Attack"), Charts().GetStatData(StatusType::Attack)->Stat_Default_Value);
    EXPECT_EQ(saved("Attack_Per"), 3);

    Status hero;
    hero.Attack = 1234.1234567;
    EXPECT_FALSE(stats.SetupStatusData(nullptr));
    EXPECT_TRUE(stats.SetupStatusData(&hero));
    // The value is rounded on its way into the column, here to five decimals.
    EXPECT_EQ(saved("Attack"), 1234.12346);
    // With the flag down the new stats are refused, even though they differ. Setting a combat
    // power on the profile opens the way again, and the same call succeeds.
    stats.IsChangedCombatPower = false;
    hero.Attack = 1;
    EXPECT_FALSE(stats.SetupStatusData(&hero));
    UserProfileData()->SetCombatPower(10);
    EXPECT_TRUE(stats.SetupStatusData(&hero));
}

}  // namespace lamp
