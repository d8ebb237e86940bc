/*
 * Checks how a hero's stat sheet is summed from many sources, among them equipment, awakened
 * slots, enhancements, partners, runes, collections, guild rewards and timed buffs. A test fills
 * chart rows and user records by hand or takes them from the loaded charts, passes them to a Set
 * method of the hero and compares the sheet with sums worked out beforehand. Release methods then
 * have to take back what was given and leave the rest alone. Tunables and user records must be
 * filled before the Set call that reads them, and the hero's state carries on from one step of a
 * test to the next.
 */
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/stats/PlayerStatus.h"

#include "data/records/RecordTest.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/stats/InGameBuffs.h"

namespace lamp {

using enum StatusType;

// Without default stats, so that the sheet holds nothing but what the sources give.
class PlayerStatusTest : public RecordTest {
 protected:
    using Sheet = std::map<std::string, double>;

    // Collects the stats that are not zero, by name. Comparing the whole map therefore also proves
    // that no other stat was touched, which a look at a single field would miss.
    Sheet Given() const {
        Sheet sheet;
        for (int kind = 1; kind < static_cast<int>(Max); ++kind)
            if (const double value = hero.GetStatusValue(static_cast<StatusType>(kind)); value != 0)
                sheet[NameOf(static_cast<StatusType>(kind))] = value;
        return sheet;
    }
    // Builds a row whose owned bonus is Attack 10 + 2 per level and whose worn bonus is Attack_Per
    // 0.5 + 0.25 per level. At level 3 that is 16 and 1.25.
    template <class Row>
    static Row WithEquipStat(EquipItemType slot, int id) {
        Row row;
        row.Data_Id = id;
        row.EquipItemType = slot;
        // The leading id 0 stands for no stat. Its value of 7 must show up nowhere, and the entry
        // after it must still be paired with its own value.
        row.EquipStat_Ids = {0, static_cast<int>(Attack_Per)};
        row.EquipStat_Values = {7, 0.5};
        row.EquipStat_Upgrade_Values = {7, 0.25};
        row.HaveStat_Id = static_cast<int>(Attack);
        row.HaveStat_Value = 10;
        row.HaveStat_Upgrade_Value = 2;
        return row;
    }
    // Replaces the entry's slots with fresh shared copies, so a test can change a slot through the
    // entry without touching the list it passed in.
    template <class Entry>
    static void OpenSlots(Entry& entry, const std::vector<CUserStatAwakenDetailData>& slots) {
        entry.AwakenDataList.clear();
        for (const auto& slot : slots)
            entry.AwakenDataList.push_back(std::make_shared<CUserStatAwakenDetailData>(slot));
    }

    // A new hero for each test, as the framework builds the fixture anew every time.
    PlayerStatus hero;
};

TEST_F(PlayerStatusTest, TheSheetIsTheSumOfAllSources) {
    StatusDefaultData defaults;
    defaults.Setup(Attack, 100);
    defaults.Setup(NormalAttackRange_Per, 1);
    hero.SetDefaultStatData(defaults);

    CGogoItemData find;
    find.Data_Id = 31001;
    find.HaveStat_Id = static_cast<int>(Attack);
    find.HaveStat_Value = 50;
    hero.SetGogoBuff(find, {});
    // 100 by default + 50 from the find = 150, while the default range of 1 stays as it is.
    EXPECT_EQ(Given(), (Sheet{{"Attack", 150}, {"NormalAttackRange_Per", 1}}));
    hero.SetGogoBuff(find, {});
    EXPECT_EQ(hero.Status->Attack, 150) << "the same thing counts once";
    hero.ReleaseGogoBuff(find);
    EXPECT_EQ(hero.Status->Attack, 100);

    // The find now feeds another stat. Its Attack was released first, since the hero is only told
    // about the new kind.
    find.HaveStat_Id = static_cast<int>(NormalAttackRange_Per);
    find.HaveStat_Value = 0.6;
    hero.SetGogoBuff(find, {});
    // 1 + 0.6 = 1.6, which is cut to 1.
    EXPECT_EQ(hero.Status->NormalAttackRange_Per, 1) << "whole steps only";
    CDecoItemData decoration;
    decoration.HaveStat_Id = find.HaveStat_Id;
    decoration.HaveStat_Value = 0.6;
    hero.SetDecoBuff(decoration, {});
    // 1 + 0.6 + 0.6 = 2.2, cut to 2. Cutting each source by itself would lose both fractions and
    // leave 1.
    EXPECT_EQ(hero.Status->NormalAttackRange_Per, 2) << "fractions add up first";
}

TEST_F(PlayerStatusTest, EquipmentGivesOneBonusWhenOwnedAndOthersWhenWorn) {
    const auto weapon = WithEquipStat<CWeaponItemData>(EquipItemType::Weapon, 1003);
    CUserEquipItemDetailData item{1003, 1, 3};
    // At level 3 the owned bonus is 10 + 2 * 3 = 16 and the worn one 0.5 + 0.25 * 3 = 1.25.
    const Sheet owned{{"Attack", 16}}, worn{{"Attack", 16}, {"Attack_Per", 1.25}};
    hero.SetEquipItemStatData(weapon, item, false);
    EXPECT_EQ(Given(), owned);
    hero.SetEquipItemStatData(weapon, item, true);
    EXPECT_EQ(Given(), worn);
    // Taking the weapon off ends the worn bonus only; the owned one stays.
    hero.ReleaseEquipItemEquipStatData(weapon);
    EXPECT_EQ(Given(), owned);
    item.Level = 4;
    hero.SetEquipItemStatData(weapon, item, true);
    // Level 4 gives 10 + 2 * 4 = 18 and 0.5 + 0.25 * 4 = 1.5. Adding to the old level instead
    // would give an Attack of 34.
    EXPECT_EQ(Given(), (Sheet{{"Attack", 18}, {"Attack_Per", 1.5}})) << "a new level replaces the old one";

    const auto aura = WithEquipStat<CAuraItemData>(EquipItemType::Aura, 8501);
    hero.SetEquipItemStatData(aura, {8501, 1, 1}, true);
    // The aura at level 1 adds 12 and 0.75 to the weapon's 18 and 1.5. Both items feed the same
    // stats, so they must be kept apart by item.
    EXPECT_EQ(Given(), (Sheet{{"Attack", 30}, {"Attack_Per", 2.25}}));
    hero.ReleaseEquipItemEquipStatData(aura);
    // Releasing the aura must not take the weapon's 1.5 along.
    EXPECT_EQ(Given(), (Sheet{{"Attack", 30}, {"Attack_Per", 1.5}}));
}

TEST_F(PlayerStatusTest, WingsGainByTensOfLevelsAndCostumesBySquares) {
    auto wing = WithEquipStat<CWingItemData>(EquipItemType::Wing, 6001);
    wing.LevelStat_Id = static_cast<int>(Hp);
    wing.LevelStat_Value = 100;
    wing.LevelStat_Increase_Value = 5;
    // Nothing below the cap of 10, then 100 + 5 for each full ten levels: level 10 gives 105, and
    // level 25 counts as two tens and gives 110.
    const std::pair<int, double> levelAndHp[]{{9, 0}, {10, 105}, {25, 110}};
    wing.LevelStat_LevelCap = 10;
    for (const auto& [level, hp] : levelAndHp) {
        // The wing is set again without a release, so each level has to replace the one before.
        hero.SetEquipItemStatData(wing, {6001, 1, level}, true);
        EXPECT_EQ(hero.Status->Hp, hp) << level;
    }
    EXPECT_EQ(hero.Status->Attack_Per, 0) << "worn wings give nothing more";

    CCostumeItemData costume;
    costume.HaveStat_Ids = {static_cast<int>(Defence)};
    costume.HaveStat_Values = {1};
    costume.HaveStat_Upgrade_Values = {0.5};
    hero.SetCostumeItemStatData(costume, {7001, 1, 4});
    // The upgrade value is multiplied by the square of the level: 1 + 0.5 * 4 * 4 = 9. Growing in
    // step with the level would give only 3.
    EXPECT_EQ(hero.Status->Defence, 9);
}

TEST_F(PlayerStatusTest, AwakenedSlotsCountWhileWornAndTheBestOnesAllTheTime) {
    CArmorItemData armor;
    armor.Data_Id = 2001;
    armor.EquipItemType = EquipItemType::Armor;
    armor.Awakening_HaveStat_Id = static_cast<int>(Hp);
    armor.Awakening_HaveStat_Value = 1000;
    armor.Awakening_HaveStat_2_Id = static_cast<int>(Mana);
    armor.Awakening_HaveStat_2_Values = {1, 2, 3, 4};
    CUserEquipItemDetailData item{2001, 1, 0, 4};
    const int best = static_cast<int>(GradeType::Grade_SS), attack = static_cast<int>(Attack);
    // The values 1, 2, 4 and 8 are powers of two, so the Attack sum shows which slots were
    // counted.
    OpenSlots(item, {{1, best, attack, 1, false},
                     {2, best, attack, 2, false},
                     {3, best, attack, 4, false},
                     {4, best, attack, 8, false}});

    hero.SetEquipItemAwakenStatData(armor, item, false);
    // While the armor is not worn, the slots themselves give nothing. Hp needs the best grade in
    // all four slots, and Mana takes the fourth of its values.
    const Sheet kept{{"Hp", 1000}, {"Mana", 4}};
    EXPECT_EQ(Given(), kept);
    hero.SetEquipItemAwakenStatData(armor, item, true);
    // Worn, the slots add 1 + 2 + 4 + 8 = 15 Attack to the lasting bonuses.
    EXPECT_EQ(Given(), (Sheet{{"Attack", 15}, {"Hp", 1000}, {"Mana", 4}}));

    // A reference to the shared slot, so the item sees the change as well.
    auto& slot = *item.AwakenDataList[3];
    slot.SetData(4, best - 1, static_cast<int>(Defence), 5, false);
    // The slot already holds its new kind, so the old one has to be passed in; otherwise the hero
    // could not tell which stat to take the 8 from.
    hero.ReplaceEquipItemAwakenStatData(Attack, armor, item, slot, true);
    // Attack falls to 15 - 8 = 7. One slot below the best grade costs the Hp bonus, but Mana does
    // not hang on the grades and stays at 4.
    EXPECT_EQ(Given(), (Sheet{{"Attack", 7}, {"Defence", 5}, {"Mana", 4}}));
    slot.Grade = best;
    // The kind stays Defence and only the grade rises, which brings the Hp bonus back.
    hero.ReplaceEquipItemAwakenStatData(Defence, armor, item, slot, true);
    hero.ReleaseEquipItemAwakenEquipStat(armor, item);
    // Taking the armor off drops Attack and Defence from the slots and keeps the lasting bonuses.
    EXPECT_EQ(Given(), kept);
}

TEST_F(PlayerStatusTest, EnhancementsCountFromTheLevelAtWhichTheirRowBegins) {
    CCharacterEnhanceDataBase row;
    row.Data_Id = 3;
    row.Stat_Type = JewelAttack_Per;
    // Works out one row at one level on a hero of its own, so no earlier case adds to the result.
    const auto worth = [&](EnhanceType kind, float value, float step, int start, float level) {
        row.EnhanceType = kind;
        row.Default_Value = value;
        row.Enhance_Value = step;
        // Set for every kind but counted only for StatPoint below, where the 7 of the other step
        // must be ignored.
        row.Upgrade_Value = 0.1;
        row.Default_Level = start;
        PlayerStatus other;
        other.SetCharacterEnhanceStatData(row, {3, level});
        return other.Status->JewelAttack_Per;
    };
    // The row's own level gives the default value, and each level above it one step more: 10 + 1.5
    // * (5 - 1) = 16.
    EXPECT_EQ(worth(EnhanceType::Attack, 10, 1.5, 1, 5), 16);
    // A level below the start counts backwards: 10 - 1.5 = 8.5.
    EXPECT_EQ(worth(EnhanceType::Attack, 10, 1.5, 1, 0), 8.5);
    EXPECT_EQ(worth(EnhanceType::Attack, 10, 1.5, 1, -1), 0) << "no such level";
    EXPECT_EQ(worth(EnhanceType::None, 10, 1.5, 1, 5), 0);
    EXPECT_EQ(worth(EnhanceType::StatPoint, 0, 7, 0, 3), 0.1 * 3) << "points count in double precision";
    // The product is formed in float here; 0.1 * 3 in double would differ in the last digits and
    // fail the exact comparison.
    EXPECT_EQ(worth(EnhanceType::JewelStat, 0, 0.1f, 0, 3), 0.1f * 3);
    // Two for each level and ten more for each full five levels: 5 gives 10 + 10 = 20, 9 gives 18
    // + 10 = 28 and 12 gives 24 + 20 = 44.
    const std::pair<float, double> levelAndWorth[]{{4, 8}, {5, 20}, {9, 28}, {12, 44}};
    for (const auto& [level, value] : levelAndWorth)
        EXPECT_EQ(worth(EnhanceType::PvPStat, 0, 2, 0, level), value) << level;
}

TEST_F(PlayerStatusTest, OnlyTheLastRowOfAnEnhancementBoughtWithGoldCounts) {
    CCharacterEnhanceDataBase first, second;
    first.Data_Id = 1;
    second.Data_Id = 2;
    first.Stat_Type = second.Stat_Type = Attack;
    first.Default_Value = 100;
    second.Default_Value = 200;
    // With the Attack kind the second row replaces the first, leaving 200. Rows of the OrcStat
    // kind add up, so 100 + 200 come on top of the 200 still held: 500.
    for (const auto& [kind, sum] : {std::pair{EnhanceType::Attack, 200}, {EnhanceType::OrcStat, 500}}) {
        first.EnhanceType = second.EnhanceType = kind;
        hero.SetCharacterEnhanceStatData(first, {1, 0});
        hero.SetCharacterEnhanceStatData(second, {2, 0});
        EXPECT_EQ(hero.Status->Attack, sum);
    }
}

TEST_F(PlayerStatusTest, ASlotDrawnAnewLeavesNothingBehind) {
    // The first argument is the kind that the slot held before; None means that it was empty.
    hero.SetCharacterStatPoint2AwakenStatData(None, {1, 1, static_cast<int>(Attack_Per), 0.5, false});
    hero.SetCharacterStatPoint2AwakenStatData(None, {2, 1, static_cast<int>(Attack_Per), 1, false});
    hero.SetCharacterStatPoint2AwakenStatData(Attack_Per, {1, 1, static_cast<int>(Mana), 3, false});
    // Slot 1 takes back its 0.5 and gives Mana instead, while the 1 from slot 2 stays although it
    // is of the same kind.
    EXPECT_EQ(Given(), (Sheet{{"Attack_Per", 1}, {"Mana", 3}}));
    hero.ReleaseAllCharacterStatPoint2AwakenStatData();
    EXPECT_EQ(Given(), Sheet());
}

TEST_F(PlayerStatusTest, PartnersGiveMoreWhileTheyWalkAlong) {
    CPartnerData row;
    row.Data_Id = 50001;
    row.HaveStat_Id = static_cast<int>(Attack);
    row.HaveStat_Value = 1;
    row.HaveStat_Upgrade_Value = 2;
    row.EquipStat_Ids = {static_cast<int>(GoldGain_Per)};
    row.EquipStat_Values = {0.5};
    row.EquipStat_Upgrade_Values = {0.25};
    CUserPartnerDetailData partner{50001, 1, 2};
    OpenSlots(partner, {{1, 1, static_cast<int>(Mana), 7, false}});
    // At level 2 owning gives 1 + 2 * 2 = 5 Attack. Walking along adds 0.5 + 0.25 * 2 = 1
    // GoldGain_Per and the 7 Mana of the awakened slot.
    const Sheet owned{{"Attack", 5}}, along{{"Attack", 5}, {"GoldGain_Per", 1}, {"Mana", 7}};
    hero.SetPartnerBuff(row, partner, false);
    EXPECT_EQ(Given(), owned);
    hero.SetPartnerBuff(row, partner, true);
    EXPECT_EQ(Given(), along);
    // Releasing a partner only ends its walk; what it gives by being owned remains.
    hero.ReleasePartnerBuff(row, partner);
    EXPECT_EQ(Given(), owned);
}

TEST_F(PlayerStatusTest, AccessoriesGiveTheirOwnAndTheirRolledStats) {
    CAccItemData ring;
    ring.Acc_Type = AccItemType::Ring;
    ring.EquipStats = {static_cast<int>(RingAttack_Per)};
    ring.EquipStat_Value = {1};
    ring.EquipStat_Upgrade_Value = {0.5};
    CUserAccDetailData item;
    item.Level = 3;
    item.StatDataList = {std::make_shared<CUserStatDetailData>(
        CUserStatDetailData{GradeType::Grade_A, static_cast<int>(Hp), 8})};
    hero.SetAccBuff(ring, item);
    // The ring's own stat grows with its level, 1 + 0.5 * 3 = 2.5, while the rolled Hp counts as
    // it stands.
    EXPECT_EQ(Given(), (Sheet{{"Hp", 8}, {"RingAttack_Per", 2.5}}));
    hero.ReleaseAccBuff(ring, item);
    // Unlike equipment and partners, an accessory that is taken off leaves nothing behind.
    EXPECT_EQ(Given(), Sheet());
}

TEST_F(PlayerStatusTest, AGroupOfPowerAwakeningIsRewardedWhenEverySlotIsOfTheBestGrade) {
    // Switches the step reward off, so that Hp can only come from the reward for the best grade.
    Tunables().PowerAwakening_Step_Stat_Id = 0;
    Tunables().PowerAwakening_SS_Stat_Ids = {static_cast<int>(Hp)};
    Tunables().PowerAwakening_SS_Stat_Values = {1000};
    CUserPowerAwakenData& record = *UserPowerAwakenData();
    record.PowerAwakenDataList.clear();
    CPowerAwakeningData last;
    double worth = 0;
    // Fills the slots of group 1 from the chart, each with 1 Attack, so the expected Attack equals
    // the number of rows. The group must have at least one row, or back() below has nothing to
    // return.
    for (const CPowerAwakeningData* row : PowerAwakeningDataList()) {
        if (row->PowerAwakening_Type != 1) continue;
        record.CreatePowerAwakenData(row->Data_Id, 1, row->Slot_Id, GradeType::Grade_SS,
                                     static_cast<int>(Attack), 1);
        last = *row;
        ++worth;
    }
    // One slot short of the best grade is enough to hold back the reward for the whole group.
    record.PowerAwakenDataList.back()->Grade = GradeType::Grade_S;
    hero.SetAllCharPowerAwakenBuff();
    EXPECT_EQ(Given(), (Sheet{{"Attack", worth}}));
    record.PowerAwakenDataList.back()->Grade = GradeType::Grade_SS;
    // Setting a single slot must also check its group again: Hp appears, and Attack stays the same
    // because the slot replaces its own share.
    hero.SetCharPowerAwakenBuff(*record.PowerAwakenDataList.back());
    EXPECT_EQ(Given(), (Sheet{{"Attack", worth}, {"Hp", 1000}}));
    // The release takes the kind from the row, so the copy has to name the stat that the slot
    // gave.
    last.Stat_Id = static_cast<int>(Attack);
    hero.ReleaseCharPowerAwakenBuff(last);
    // Losing one slot takes its 1 Attack and the group's reward too.
    EXPECT_EQ(Given(), (Sheet{{"Attack", worth - 1}}));
}

TEST_F(PlayerStatusTest, ABodyOnANewLevelKeepsWhatTheLastOneHasReached) {
    CUserBodyData& body = *UserBodyData();
    // Throws when the chart lacks the row, so the test fails there instead of following a null
    // pointer.
    const auto rowOf = [](int level, int step) {
        for (const CBodyData* row : BodyDataList())
            if (row->Body_Id == level && row->Step == step) return row;
        throw std::out_of_range("no such row");
    };
    const auto& top = *rowOf(2, 100);
    // Slot 2 is at index 1, as the slots count from one.
    const auto kind = static_cast<StatusType>(top.Slot_Ids[1]);
    body.BodyLevel = 3;
    // Nothing is reached on level 3 yet, so the slot keeps the value of step 100 on level 2.
    hero.SetBodyBuff({2, 0});
    EXPECT_EQ(hero.GetStatusValue(kind), top.Slot_Values[1]);
    hero.SetBodyBuff({2, 1});
    // From the first step on, the row of the new level takes the place of the old one instead of
    // adding to it.
    EXPECT_EQ(hero.GetStatusValue(kind), rowOf(3, 1)->Slot_Values[1]);
    const Sheet before = Given();
    hero.SetBodyBuff({99, 1});
    EXPECT_EQ(Given(), before) << "a slot that the chart does not have adds nothing";
}

TEST_F(PlayerStatusTest, RunesCountAloneByColourAndTogether) {
    Tunables().Rune_Level_Id = static_cast<int>(Hp);
    Tunables().Rune_Level_Value = 2;
    Tunables().Rune_Color_Stat_Id = static_cast<int>(Mana);
    Tunables().Rune_Color_Count = {2, 4, 6};
    Tunables().Rune_Color_Stat_Values = {10, 20, 30};
    const CRuneData& row = *RuneDataList().front();
    auto& runes = UserRuneData()->RuneDataList;
    // Fills the worn runes with the given count, all of one colour, at level 3 and without stats
    // of their own. Only the level and colour bonuses can then show.
    const auto wear = [&](int count) {
        runes.clear();
        for (int slot = 1; slot <= count; ++slot)
            runes.push_back(
                std::make_shared<CUserRuneDetailData>(CUserRuneDetailData{slot, row.Color, 3, {}}));
        hero.SetAllRuneBuff();
    };
    wear(2);
    // Hp is the sum of levels times 2: (3 + 3) * 2 = 12. Two of a colour reach the first count and
    // give 10.
    EXPECT_EQ(Given(), (Sheet{{"Hp", 12}, {"Mana", 10}}));
    wear(5);
    // Five runes give 5 * 3 * 2 = 30 Hp. They pass the count of 4 but not 6, so the colour gives
    // 20, and the earlier 10 is replaced.
    EXPECT_EQ(Given(), (Sheet{{"Hp", 30}, {"Mana", 20}}));

    const CUserRuneDetailData rune{row.Slot, row.Color, 4, {row.HaveStat_Ids[0], static_cast<int>(Defence)}};
    const auto kind = static_cast<StatusType>(row.HaveStat_Ids[0]);
    hero.SetRuneBuff(rune);
    // The chart's value times level 4. This holds only while the row's first stat is neither Hp
    // nor Mana, as both already have a value here.
    EXPECT_EQ(hero.GetStatusValue(kind), row.HaveStat_Values[0] * 4);
    EXPECT_EQ(hero.Status->Defence, 0) << "this rune cannot have it";
    hero.ReleaseRuneBuff(rune);
    runes.clear();
    hero.SetRuneColorEffectBuff();
    // Only the colour bonus is counted again, so Mana goes, while Hp stays at 30 although no rune
    // is worn now.
    EXPECT_EQ(Given(), (Sheet{{"Hp", 30}}));
}

TEST_F(PlayerStatusTest, CollectionsCountFromTheirActivationAndAllTogether) {
    // The hero is not handed the manager, but the Hp total depends on its TotalCollectionLevel, so
    // it has to exist before the buff is set.
    const auto book = SceneObject::Create("Book")->Add<InGameCollectionManager>();
    Tunables().Total_Collection_Reward_Cap = {10, 20, 30};
    Tunables().Total_Collection_Stat_Ids = {static_cast<int>(Hp), static_cast<int>(Hp), static_cast<int>(Hp)};
    Tunables().Total_Collection_Stat_Values = {1, 2, 4};
    CCollectionData row;
    row.HaveStat_1_Id = static_cast<int>(CollectionAttack_Per);
    row.HaveStat_1_Value = 0.5;
    row.HaveStat_1_Upgrade_Value = 0.25;
    book->TotalCollectionLevel = 25;
    hero.SetCollectionBuff({&row});
    // Without a user's entry the collection is not active, and even the total reward is not given,
    // although the level is already 25.
    EXPECT_EQ(Given(), Sheet());
    hero.SetCollectionBuff(
        {&row, std::make_shared<CUserCollectionDetailData>(CUserCollectionDetailData{1, 2, 1})});
    // 1.25 is 0.5 plus three upgrades of 0.25. Level 25 passes the caps 10 and 20 but not 30, so
    // Hp is 1 + 2 = 3.
    EXPECT_EQ(Given(), (Sheet{{"CollectionAttack_Per", 1.25}, {"Hp", 3}}));
}

TEST_F(PlayerStatusTest, ClearedStagesOfTheUniverseCount) {
    double rewards = 0;
    // Works the expected sum out of the chart: stages up to the cleared level 4 that name a stat.
    for (const CDungeonUniverseData* row : DungeonUniverseDataList())
        if (row->Universe_Type == UniverseType::Mars && row->Stage_Level <= 4 && row->Reward_Stat_Id > 0)
            rewards += row->Reward_Stat_Value;
    UserDungeonData()->UniverseClearLevels = {{static_cast<int>(UniverseType::Mars), 4}};
    hero.SetAllUniverseDungeonBuff();
    double sum = 0;
    for (const auto& [name, value] : Given()) sum += value;
    // Guards against a chart without such stages, where 0 would equal 0 and prove nothing.
    EXPECT_GT(rewards, 0);
    // The rewards are summed in another order here and by the hero, so rounding may differ
    // slightly.
    EXPECT_NEAR(sum, rewards, 1e-9);
}

TEST_F(PlayerStatusTest, BuffsThatHaveRunOutGiveNothing) {
    CAdBuffData row;
    row.Stat_Id = static_cast<int>(AdGold_Per);
    row.Stat_Value = 1;
    const auto entry = std::make_shared<CUserBuffDetailData>();
    CInGameAdBuffData buff{&row, entry};
    buff.AddBuffTime(60);
    hero.SetAdBuffData(buff);
    EXPECT_EQ(Given(), (Sheet{{"AdGold_Per", 1}}));
    // One second past the 60. The buff is then set again, and that call has to take the old value
    // away.
    Pass(61);
    hero.SetAdBuffData(buff);
    EXPECT_EQ(Given(), Sheet());
    UserAdBuffData()->AdSkip = true;
    hero.SetAdBuffData(buff);
    EXPECT_EQ(Given(), (Sheet{{"AdGold_Per", 1}})) << "who skips advertisements has it always";
    hero.ReleaseAdBuffData(buff);

    CTakeWalkData walk;
    walk.Stat_Id = static_cast<int>(ExpGain_Per);
    CInGameWalkBuffData found{&walk, entry};
    found.AddWalkBuffTime(100'000);
    // 100,000 seconds are cut to 10 * 3600 = 36,000.
    EXPECT_EQ(found.RemainBuffTime(), 36'000) << "ten hours at most";
    hero.SetWalkBuffData(found, 0.25);
    hero.SetWalkBuffData(found, 0.5);
    // The second value replaces the first; adding them would give 0.75.
    EXPECT_EQ(Given(), (Sheet{{"ExpGain_Per", 0.5}}));
    hero.ReleaseWalkBuffData(found);
    EXPECT_EQ(Given(), Sheet());
}

TEST_F(PlayerStatusTest, GuildAndHotTimeGiveAndTakeBack) {
    CGuildBuffData guild;
    // The 0 in the middle names no stat, so its 100 must not count, and the entry behind it must
    // keep its own value.
    guild.HaveStat_Ids = {static_cast<int>(Hp), 0, static_cast<int>(GuildAttack_Per)};
    guild.HaveStat_Values = {5, 100, 2};
    CGuildDPSData contest;
    contest.Reward_Stat_Id = static_cast<int>(GuildAttack_Per);
    contest.Reward_Stat_Value = 1;
    hero.SetAllGuildBuffStatData(guild);
    hero.SetAllGuildDPSBuffStatData(contest);
    // GuildAttack_Per gets 2 from the guild and 1 from the contest.
    EXPECT_EQ(Given(), (Sheet{{"Hp", 5}, {"GuildAttack_Per", 3}}));
    hero.ReleaseGuildBuffStatData(guild);
    // Both feed the same stat but are kept apart, so the contest's 1 outlasts the guild's release.
    EXPECT_EQ(Given(), (Sheet{{"GuildAttack_Per", 1}}));
    hero.ReleaseGuildDPSBuffStatData(contest);

    Tunables().HotTime_Stat_Ids = {static_cast<int>(AdGold_Per), 0, static_cast<int>(AdExp_Per)};
    Tunables().HotTime_Stat_Values = {1, 100, 2};
    hero.SetAllHotTimeBuff();
    EXPECT_EQ(Given(), (Sheet{{"AdGold_Per", 1}, {"AdExp_Per", 2}}));
    hero.ReleaseAllHotTimeBuff();
    EXPECT_EQ(Given(), Sheet());
}

}  // namespace lamp
