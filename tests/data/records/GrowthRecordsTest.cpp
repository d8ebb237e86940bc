/*
 * Checks how the records of a player's growth read stored cells, apply their own rules and save
 * the result. A test usually loads a new player, puts a cell or an amount straight into one
 * record, calls the method in question and compares the record in memory. Where the stored form
 * matters, the test then saves and looks at the backend's row, through Saved or Row. Read is the
 * way in for a single column, and it empties the record first, so a test that saves afterwards has
 * to keep the row's inDate itself.
 */
#include "data/records/RecordTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/EquipRecords.h"

namespace lamp {

class GrowthRecordsTest : public RecordTest {
 protected:
    static const CCharacterEnhanceDataBase* Enhancement(EnhanceType kind, int position = 0) {
        return Charts().GetCharacterStatEnhanceDataToIndex(kind, position);
    }
    // What the record holds of it after reading that one column.
    template <class Record>
    static void Read(Record& record, const Json& row) {
        record.Init();
        // A failed assertion leaves only this helper, and the test that called it goes on.
        ASSERT_TRUE(record.SetData(row));
    }
    // Saves everything first, so the cells are those of the backend and not of the record. They
    // come in the order of the columns asked for.
    static std::vector<double> Saved(const std::string& table, std::initializer_list<std::string> columns) {
        Records().SaveUserDatasImmediately(SaveDataType::All);
        const Json row = Row(table);
        std::vector<double> cells;
        for (const std::string& column : columns) cells.push_back(TryParse<double>(column, row));
        return cells;
    }
};

TEST_F(GrowthRecordsTest, StoredLevelsKeepToTheBandsOfTheirCharts) {
    CUserStatEnhanceData& stats = *UserStatEnhanceData();
    // Position 1 is the second attack row, whose band runs from 100 to 200: a stored 3 is raised
    // to 100, and 250 is cut to 200 and counts as the highest level. A negative level makes no
    // entry at all, and 97.5 keeps its fraction.
    struct {
        EnhanceType kind;
        int position;
        double stored;
        float level;  // -1: no entry
        bool isMax;
    } const cases[] = {{EnhanceType::Attack, 1, 3, 100, false},
                       {EnhanceType::Attack, 1, 250, 200, true},
                       {EnhanceType::Attack, 1, -1, -1, false},
                       {EnhanceType::StatPoint, 0, 60000, 60000, true},
                       {EnhanceType::StatPoint2, 0, 97.5, 97.5, false}};
    for (const auto& [kind, position, stored, level, isMax] : cases) {
        const auto* row = Enhancement(kind, position);
        // The column is this prefix and the row's Data_Id. A further kind in the table above needs
        // a branch here, or it is stored under StatPoint2_.
        const std::string prefix = kind == EnhanceType::Attack      ? "Attack_"
                                   : kind == EnhanceType::StatPoint ? "StatPoint_"
                                                                    : "StatPoint2_";
        Read(stats, {{prefix + ToText(row->Data_Id), stored}});
        const auto entry = stats.GetUserStatEnhanceDetailData(row);
        ASSERT_EQ(entry != nullptr, level >= 0) << stored;
        if (!entry) continue;
        EXPECT_EQ(entry->Level, level);
        EXPECT_EQ(entry->IsMaxLevel, isMax);
    }
}

TEST_F(GrowthRecordsTest, SpendingStatPointsOpensASlotInEveryPreset) {
    ASSERT_TRUE(Load());
    CUserStatEnhanceData& stats = *UserStatEnhanceData();
    const int needed = StatPoint2LevelDataList()[0]->Acquire_Points;
    stats.AddStatPoint2LevelCount(needed - 1);
    EXPECT_EQ(stats.StatPoint2Level, 1);
    // With needed = 10 the count goes from 9 to 1010. One level is paid with 10, and 1000 stay,
    // which is the 100 * needed expected in the saved row, though they would pay for more.
    stats.AddStatPoint2LevelCount(100 * needed + 1);
    EXPECT_EQ(stats.StatPoint2Level, 2) << "one level at a time";
    // Index 1 is the row of the level just reached. Its slot must be filled in all three presets.
    const int slot = StatPoint2LevelDataList()[1]->Awakening_Slot;
    for (int preset = 1; preset <= 3; ++preset)
        EXPECT_GT(stats.GetStatAwakenDetailData(preset, slot)->StatId, 0);
    EXPECT_EQ(Saved("UserStatEnhanceData", {"StatPoint2Level", "StatPoint2LevelCount"}),
              (std::vector<double>{2, 100. * needed}));
    EXPECT_TRUE(Row("UserStatEnhanceData").contains("StatPoint2Awaken3_" + ToText(slot)));
}

TEST_F(GrowthRecordsTest, ExperienceRaisesAsManyLevelsAsItPaysFor) {
    ASSERT_TRUE(Load());
    const CGoodsData* exp = *DicGoodsData().Find(DataId::Exp);
    CUserGoodsData& goods = *UserGoodsData();
    const auto& levels = CharLevelDataList();
    // This pays exactly for the steps from 1 to 2 and from 2 to 3, so nothing is left over. The
    // 0.5 added next must therefore be the whole count.
    goods.AddItem(exp, levels[0]->Exp + levels[1]->Exp);
    EXPECT_EQ(UserProfileData()->Level, 3) << "the first experience counts like any other";
    goods.AddItem(exp, 0.5);
    EXPECT_EQ(UserProfileData()->Level, 3);
    EXPECT_EQ(goods.GetUserItemDetailData(DataId::Exp)->Count, 0.5);
    EXPECT_EQ(Saved("UserProfileData", {"Level"}), std::vector<double>{3});

    // At the last row of the chart there is no next level to pay for, so even an enormous amount
    // must leave the level where it is.
    UserProfileData()->Level = levels.back()->Level_Id;
    goods.AddExp(1e300);
    EXPECT_EQ(UserProfileData()->Level, levels.back()->Level_Id);
}

TEST_F(GrowthRecordsTest, ANewPlayersGradesCanBeRaised) {
    ASSERT_TRUE(Load());
    EXPECT_EQ(UserProfileData()->SetCharGradeLevel(1, 0), 0);
    EXPECT_EQ(UserProfileData()->SetCharGradeLevel(999, 0), -1);
    // The refused grade 999 must not count here; only grade 1 was set.
    EXPECT_EQ(UserProfileData()->GetCharMaxGradeLevel(), 1);
}

TEST_F(GrowthRecordsTest, AGradeBelowTheFirstIsOneThatHeDoesNotHave) {
    ASSERT_TRUE(Load());
    // The stored -5 comes back as -1, so a caller has one number to test for a grade that is not
    // there.
    Read(*UserProfileData(), {{"CharGrade_1", -5}});
    EXPECT_EQ(UserProfileData()->GetCharGradeLevel(1), -1);
}

TEST_F(GrowthRecordsTest, AwakenedEquipmentHasABonusInEachSlotAndIsSavedInItsOwnTable) {
    ASSERT_TRUE(Load());
    const CArmorItemData* item = ArmorItemDataList()[0];
    CUserArmorData& armor = *UserArmorData();
    const std::string column = "Armor_" + ToText(item->Data_Id), inDate = armor.inDate;
    Read(armor, {{column, {{"Id", item->Data_Id}, {"AwakenLevel", 3}, {"Level", 1}}}});
    // Read has emptied the record and its row names no inDate. The save below needs it to reach
    // the loaded row.
    armor.inDate = inDate;
    const auto entry = armor.GetUserItemDetailData(item);
    // The cell has no AwakenDataList, so the bonuses are made while it is read: awaken level 3
    // gives two of them.
    ASSERT_EQ(entry->AwakenDataList.size(), 2u);
    EXPECT_GT(entry->AwakenDataList[1]->StatId, 0);

    // Called on the weapon record with an entry of the armor record. The new bonus must be saved
    // where the entry belongs, as the third in the armor's column.
    UserWeaponData()->CreateStatAwakenDetailData(3, 1, 2, 5, false, entry);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    EXPECT_EQ(Row("UserArmorData").at(column).at("AwakenDataList").size(), 3u);
}

TEST_F(GrowthRecordsTest, AThingWithADamagedIdIsTheOneThatItsColumnNames) {
    ASSERT_TRUE(Load());
    const CSuitSetData* suit = SuitSetDataList()[0];
    // The cell claims an Id 502 higher than the one in its column's name. The entry is still found
    // under the chart row of the column, with its level.
    Read(*UserSuitData(), {{"Suit_" + ToText(suit->Data_Id), {{"Id", suit->Data_Id + 502}, {"Level", 3}}}});
    const auto entry = UserSuitData()->GetUserItemDetailData(suit);
    ASSERT_TRUE(entry);
    EXPECT_EQ(entry->Level, 3);
}

TEST_F(GrowthRecordsTest, APieceThatIsGoneLeavesItsNumberToTheNext) {
    ASSERT_TRUE(Load());
    CUserRingData& rings = *UserRingData();
    const CAccItemData* item = AccItemDataList()[0];
    const auto first = rings.CreateUserAccDetailData(item->Data_Id, 1, 1, {});
    const auto second = rings.AddAccItemData(item, first);
    EXPECT_EQ(second->SubId, 1);
    rings.RemoveUserDetailItemData(first);
    // The removed piece is queued like the one that stays, and the row read back must hold just
    // one of them.
    Records().AddSaveUserData(rings, rings.GetParam(first));
    Records().AddSaveUserData(rings, rings.GetParam(second));
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Read(rings, Row("UserRingData"));
    ASSERT_EQ(rings.ItemDataList.size(), 1u);
    // The remaining piece has number 1, so the new one takes the free 0 and not 2.
    EXPECT_EQ(rings.AddAccItemData(item, second)->SubId, 0);
}

TEST_F(GrowthRecordsTest, RelicsRiseUntilTheirHighestLevel) {
    ASSERT_TRUE(Load());
    CUserComputerData& relics = *UserComputerData();
    const auto& chart = ComputerDataList();
    // The null at the end is passed over and does not make the call fail.
    EXPECT_TRUE(relics.EnhanceComputer({chart[0], chart[1], nullptr}));
    // With the first relic at its highest level, a call for both still succeeds because the second
    // rises to 2. A call for the first alone has nothing to raise and returns false.
    relics.ComputerDataList[0]->Level = chart[0]->Max_Level;
    EXPECT_TRUE(relics.EnhanceComputer({chart[0], chart[1]}));
    EXPECT_FALSE(relics.EnhanceComputer({chart[0]}));
    EXPECT_EQ(Saved("UserComputerData", {"Computer_1", "Computer_2"}),
              (std::vector<double>{1. * chart[0]->Max_Level, 2}));
}

}  // namespace lamp
