/*
 * Feeds odd rows to the records of skills, partners, presets and runes and checks what is left
 * after loading. SetData takes the JSON of a row, the getters show the repaired state, and the
 * parameter text shows what would be written back. Bad entries are dropped or replaced while
 * SetData still succeeds, so one broken cell does not cost the player the rest of the row. One
 * test goes the whole way to the stored row instead.
 */
#include "data/records/RecordTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/data/records/CUserSkillData.h"

namespace lamp {

class CollectedRecordsTest : public RecordTest {
 protected:
    static const CPartnerData* Partner() { return PartnerDataList().front(); }
};

TEST_F(CollectedRecordsTest, OpenSlotsOfSkillsAreNeverEmpty) {
    CUserSkillData& skills = *UserSkillData();
    // Awakening level 4 comes out with three slots here. Slot 1 is not in the row and is filled
    // in, slot 2 has StatId 0 and is replaced along with its lock, slot 3 stands twice and keeps
    // the first entry (7, not 8), and slot 0 is dropped.
    ASSERT_TRUE(
        skills.SetData(Json::parse(R"({"Skill_20001": {"Id": 20001, "AwakenLevel": 4, "AwakenDataList": [
        {"SlotId": 2, "StatId": 0, "IsLock": true}, {"SlotId": 3, "StatId": 7, "StatValue": 1},
        {"SlotId": 3, "StatId": 8}, {"SlotId": 0, "StatId": 9}]}})")));
    const CSkillData* skill = Charts().GetSkillData(20001, 0);
    // Filled slots take the stat and the smallest value that the chart gives for the grade of the
    // skill.
    const auto* usual = Charts().GetAwakeningStatDefaultData(skill->Skill_Grade);
    const auto owned = skills.GetUserSkillDetailData(skill);
    EXPECT_EQ(owned->AwakenDataList.size(), 3u);
    for (const int slotId : {1, 2}) {
        const auto slot = skills.GetStatAwakenDetailData(slotId, skill);
        ASSERT_TRUE(slot) << slotId;
        EXPECT_EQ(slot->StatId, usual->Stat_Type);
        EXPECT_EQ(slot->StatValue, usual->Min_Value);
        EXPECT_FALSE(slot->IsLock);
    }
    EXPECT_EQ(skills.GetStatAwakenDetailData(3, skill)->StatId, 7);
    EXPECT_TRUE(skills.GetStatAwakenDetailData(3, skill)->IsLock) << "a cell that does not say is locked";
}

TEST_F(CollectedRecordsTest, PresetsKeepTheirSlotsAndHoldNobodyTwice) {
    using Ids = std::vector<int>;
    CUserPartnerData& partners = *UserPartnerData();
    // List 1 loses its second 50003 to a 0, so the later partners keep their places, and is cut
    // after the fourth. List 2 is filled up with zeros to four.
    ASSERT_TRUE(partners.SetData(Json::parse(
        R"({"Equip_1": [50003, 50003, 0, 50007, 50001, 50002], "Equip_2": [50004], "Equip_9": [50001]})")));
    EXPECT_EQ(partners.GetEquipPartnerIDs(1), (Ids{50003, 0, 0, 50007}))
        << "longer lists must not stop a load";
    EXPECT_EQ(partners.GetEquipPartnerIDs(2), (Ids{50004, 0, 0, 0}));
    // Places count from 0, so equipping at 4 lengthens the list from four to five entries.
    EXPECT_TRUE(partners.EquipPartner(3, 4, Partner()));
    EXPECT_EQ(partners.GetEquipPartnerIDs(3), (Ids{0, 0, 0, 0, Partner()->Data_Id}));
    EXPECT_EQ(partners.GetEquipPartnerParam(3).Text(), R"({"Equip_3":[0,0,0,0,50001]})");
    EXPECT_TRUE(partners.UnequipPartner(3, 4));
    EXPECT_FALSE(partners.EquipPartner(3, 0, nullptr));
    EXPECT_FALSE(partners.EquipPartner(1, 4, Partner()));
    // Refusals are part of this test, so the errors logged up to here are expected.
    log.ForgetErrors();
}

TEST_F(CollectedRecordsTest, ANewSlotIsSavedWithItsOwner) {
    ASSERT_TRUE(Load());
    CUserPartnerData& partners = *UserPartnerData();
    EXPECT_TRUE(partners.GetPartnerDataParam(Partner()).IsEmpty());
    // Counts add up and keep their fraction: 1 and 2.5 make 3.5.
    partners.AddPartnerData(Partner(), 1);
    const auto owned = partners.AddPartnerData(Partner(), 2.5);
    EXPECT_EQ(owned->Count, 3.5);
    // The arguments are slot, grade, stat, value and lock, as the saved text below shows. The test
    // queues no save itself, so the calls on the record must have done it for the flush to write
    // the slot inside its partner.
    partners.CreateStatAwakenDetailData(1, 2, 16, 0.5, false, owned);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Pass(0.1);
    EXPECT_EQ(WriteJson(Row("UserPartnerData").at("Partner_50001")),
              R"({"Id":50001,"Count":3.5,"Level":0,"AwakenLevel":0,"AwakenDataList":[)"
              R"({"SlotId":1,"StatId":16,"Grade":2,"StatValue":0.5,"IsLock":false}]})");
}

TEST_F(CollectedRecordsTest, LoadoutsNameOnlyPresetsThatThereAre) {
    CUserPresetData& presets = *UserPresetData();
    // In Preset_2 the 9 and the 0 become 1 and the seventh cell is cut off, which leaves a name
    // and five numbers. The empty Preset_3 gets an empty name and five ones, and Preset_7 is not
    // taken over at all.
    ASSERT_TRUE(presets.SetData(Json::parse(
        R"({"Preset_2": ["Boss", "3", "9", "1", "0", "5", "7"], "Preset_3": [], "Preset_7": ["Lost"],
            "World_1001": 0, "World_1002": 4, "World_1": 5, "Skill": 3})")));
    EXPECT_EQ(presets.GetParam(2).Text(), R"({"Preset_2":["Boss","3","1","1","1","5"]})");
    EXPECT_EQ(presets.GetParam(3).Text(), R"({"Preset_3":["","1","1","1","1","1"]})");
    EXPECT_TRUE(presets.GetParam(7).IsEmpty());
    // World 1001 holds 0 and world 1003 has no column, and both answer with loadout 1. World 1002
    // keeps its 4.
    for (const auto& [world, loadout] : {std::pair{1001, 1}, {1002, 4}, {1, 1}, {1003, 1}})
        EXPECT_EQ(presets.GetPresetNum(world), loadout) << world;
    EXPECT_EQ(presets.Skill, 3);
    EXPECT_EQ(presets.Awaken, -1);
}

TEST_F(CollectedRecordsTest, OnlyRunesThatTheChartKnowsComeBack) {
    // The first two cells must be known and not 0, and at least one other than 0 must follow them.
    // A 0 further back is skipped, so the first case still counts as a rune.
    struct {
        const char* column;
        const char* cell;
        bool isThere;
    } const cases[] = {{"Rune_3", "[2, 4, 301, 0, 305]", true},
                       {"Rune_2", "[2, 4]", false},
                       {"Rune_2", "[]", false},
                       {"Rune_2", "[2, 4, 0]", false},
                       {"Rune_2", "[99, 4, 301]", false},
                       {"Rune_2", "[2, 0, 301]", false},
                       {"Rune_6", "[2, 4, 301]", false}};
    CUserRuneData& runes = *UserRuneData();
    for (const auto& [column, cell, isThere] : cases) {
        // Empties the list, so that a rune from the case before is not counted again.
        runes.Init();
        ASSERT_TRUE(runes.SetData({{column, Json::parse(cell)}}));
        EXPECT_EQ(runes.RuneDataList.size(), isThere ? 1u : 0u) << column << cell;
        if (!isThere) continue;
        EXPECT_EQ(runes.GetParam(runes.GetUserRuneDetailData(3)).Text(), R"({"Rune_3":[2,4,301,305]})");
    }
}

}  // namespace lamp
