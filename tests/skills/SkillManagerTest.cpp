/*
 * Checks how the skill manager keeps skills in the slots of several presets, and what learning,
 * awakening and changing presets do to them. The tests learn skills first, since one that is not
 * learnt cannot be equipped. They then read slots, cool times and rows back from the manager.
 * Entering battle again shows what was kept in the records and not only in the running scene.
 */
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/items/CItemManager.h"
#include "skills/SkillTest.h"

namespace lamp {
namespace {

class SkillManagerTest : public SkillTest {
 protected:
    // An empty slot gives 0, so tests can compare plain numbers.
    static int IdIn(int preset, int slot) {
        const auto skill = Skills().GetEquipInGameActiveSkillData(preset, slot);
        return skill ? skill->Id() : 0;
    }
    // Tells whether the cool time runs down, which it does only for a skill that some preset
    // holds. The skill must be known to the manager, and its cool time is overwritten.
    static bool IsResting(int id) {
        const auto skill = Skills().GetInGameActiveSkillData(id);
        skill->CoolTime = 5;
        Pass(0.1);
        return skill->CoolTime < 5;
    }
};

TEST_F(SkillManagerTest, SkillsMoveBetweenSlotsAndComeBackWithTheNextBattle) {
    Learn({20001, 20002});
    ASSERT_TRUE(Skills().EquipSkill(1, 2, Row(20001), true));
    ASSERT_TRUE(Skills().EquipSkill(1, 4, Row(20002), true));
    // Moving a skill within a preset empties its old slot and drives out whatever was in the new
    // one. 20002 is then in no slot, so its cool time stands still.
    ASSERT_TRUE(Skills().EquipSkill(1, 4, Row(20001), true));
    EXPECT_EQ(IdIn(1, 2), 0);
    EXPECT_EQ(IdIn(1, 4), 20001) << "it has driven out the other one";
    EXPECT_FALSE(IsResting(20002));

    ASSERT_TRUE(Skills().EquipSkill(3, 1, Row(20001), true));
    ASSERT_TRUE(Skills().UnequipSkill(1, Row(20001)));
    EXPECT_TRUE(IsResting(20001)) << "another preset still holds it";
    // The slots are read back in a new battle, so preset 3 has to come from the records.
    EnterBattle();
    EXPECT_EQ(IdIn(3, 1), 20001);
    ASSERT_TRUE(Skills().UnequipSkill(3, 1));
    EXPECT_FALSE(IsResting(20001));
}

TEST_F(SkillManagerTest, WhatIsNotCastByHandTakesNoSlot) {
    constexpr int thunder = 20104;
    Learn({20001, thunder, thunder});
    ASSERT_TRUE(Skills().EquipSkill(1, 1, Row(20001), true));
    EXPECT_FALSE(Skills().EquipSkill(1, 1, Row(thunder), true));
    EXPECT_FALSE(Skills().EquipSkill(1, 1, Row(20005), true)) << "not learnt";
    EXPECT_EQ(IdIn(1, 1), 20001);
    // Neither the passive skill, though learnt twice, nor the refused one has entered the list.
    EXPECT_EQ(Skills().InGameActiveSkillDataList.size(), 1u);
}

TEST_F(SkillManagerTest, AChangedPresetBringsNothingThatFiresAtOnce) {
    Learn({20001, 20002});
    Skills().EquipSkill(1, 1, Row(20001), true);
    Skills().EquipSkill(2, 1, Row(20001), true);
    Skills().EquipSkill(2, 2, Row(20002), true);
    const auto kept = Skills().GetInGameActiveSkillData(20001),
               fresh = Skills().GetInGameActiveSkillData(20002);
    kept->CoolTime = fresh->CoolTime = 0;
    // 20001 is in both presets and stays ready. 20002 comes in with its full cool time, although
    // it was set to 0 just before.
    ASSERT_TRUE(Skills().ChangePresetNum(2, true, true));
    EXPECT_TRUE(kept->IsReady());
    EXPECT_EQ(fresh->CoolTime, Row(20002)->CoolTime);

    EXPECT_FALSE(Skills().ChangePresetNum(1, true, true)) << "too soon";
    EXPECT_EQ(Skills().CurPresetNum, 2);
    Pass(10.5);
    EXPECT_TRUE(Skills().ChangePresetNum(1, true, true));
}

TEST_F(SkillManagerTest, WhoSkipsAdvertisementsDashesMoreOften) {
    // This dash is not the manager's own. Its cool time is worked out only in ResetCooltime, so
    // that is called again after the item is gained.
    InGameDashData dash(Row(DataId::DashSkill), nullptr);
    dash.ResetCooltime();
    const float before = dash.CoolTime;
    Items().AddItem(DataId::AdSkip, 1);
    dash.ResetCooltime();
    EXPECT_LT(dash.CoolTime, before);
}

TEST_F(SkillManagerTest, AnAwakenedSkillIsCastByItsNewRow) {
    Learn({20009});
    const auto skill = Skills().GetInGameActiveSkillData(20009);
    const double before = Hero().CharacterStatus->SkillAttackDamage_Per;
    EXPECT_GT(before, 1) << "owning it already helps";
    Skills().LevelUpSkill(Row(20009), skill->UserSkillData, 3);
    // Awakening swaps the row, so SkillData is read anew for each call.
    for (int i = 0; i < 6; ++i) Skills().AwakenSkill(skill->SkillData, skill->UserSkillData);
    EXPECT_EQ(skill->SkillData, Row(20009, 4));
    EnterBattle();
    // The new battle builds new skill data, so the skill is looked up again; its level and row
    // must have come from the records.
    const auto later = Skills().GetInGameActiveSkillData(20009);
    EXPECT_EQ(later->SkillData, Row(20009, 4));
    EXPECT_EQ(later->Level(), 3);
}

}  // namespace
}  // namespace lamp
