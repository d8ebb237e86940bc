/*
 * Gives the skill tests a battle in which no skill is cast unless a test asks for it, along with
 * short ways to learn, equip and look up skills. Learning has to come before equipping, and Equip
 * does both.
 */
#pragma once
#include "battle/BattleTest.h"
#include "lampwright/battle/skills/CSkillBase.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/skills/InGameSkillManager.h"

namespace lamp {

// A hero in battle who casts nothing by himself.
class SkillTest : public BattleTest {
 protected:
    void SetUp() override {
        BattleTest::SetUp();
        Skills().SetAutoSkill(false);
    }
    // Asked for anew each time, so that a test which enters another battle does not keep an old
    // manager.
    static InGameSkillManager& Skills() { return *InGameSkillManager::Instance(); }
    static const CSkillData* Row(int id, int awakening = 0) { return Charts().GetSkillData(id, awakening); }
    static void Learn(std::initializer_list<int> ids) {
        for (const int id : ids) Skills().SummonSkill(Row(id), 1, true);
    }
    // Into the first slots, ready.
    static void Equip(std::initializer_list<int> ids) {
        Learn(ids);
        int slot = 0;
        for (const int id : ids) {
            // The order of the ids is the order of the slots in preset 1, counted from one.
            Skills().EquipSkill(1, ++slot, Row(id), true);
            Skills().GetInGameActiveSkillData(id)->CoolTime = 0;
        }
    }
    static bool IsAtWork(int id) {
        // Compares ids only, so a skill counts at any awakening.
        return std::ranges::any_of(Skills().ActiveSkillList,
                                   [&](const auto& skill) { return skill->SkillData()->Data_Id == id; });
    }
};

}  // namespace lamp
