/*
 * Checks the partner manager in a running battle: equipping by preset and slot, raising,
 * awakening, merging, and how presets follow the game mode. Gain hands out three partners of the
 * lowest grade, EquipPartner puts them into slots, and the effect is read from Slots, the actors
 * in battle and the hero's Power. Partners help while their preset is in use; the slots of other
 * presets are kept without effect. The last test also follows the presets of awakening, skills and
 * accessories.
 */
#include <numeric>

#include "battle/BattleTest.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

// A player in battle who has some partners of the lowest grade.
class PartnerTest : public BattleTest {
 protected:
    void SetUp() override {
        BattleTest::SetUp();
        for (const CPartnerData* row : PartnerDataList())
            if (row->Grade == GradeType::Grade_D) rows.push_back(row);
        // The tests use rows[0] to rows[2], so fewer rows must stop them here.
        ASSERT_GE(rows.size(), 3u);
    }
    static InGamePartnerManager& Partners() { return *InGamePartnerManager::Instance(); }
    static CUserPartnerData& Owned() { return *UserPartnerData(); }
    // An empty slot shows as 0 and keeps its place, so the first number is slot 1 of EquipPartner.
    static std::vector<int> Slots(int preset) {
        std::vector<int> ids;
        for (const auto& partner : Partners().GetEquipInGamePartnerDatas(preset))
            ids.push_back(partner ? partner->Id() : 0);
        return ids;
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // Of the hero, with what companions help him to find.
    static double Power() {
        const Status& hero = *InGameBuffManager::Instance()->CharacterStatus.Status;
        // Multiplying both gains in lets one number also show a partner that raises just gold or
        // experience.
        return Charts().GetCombatPower(&hero) * hero.GetStatusValue(StatusType::GoldGain_Per) *
               hero.GetStatusValue(StatusType::ExpGain_Per);
    }
    void Gain(double count) {
        std::vector<CRewardDataBase> rewards;
        for (size_t i = 0; i < 3; ++i) rewards.emplace_back(rows[i], count);
        Partners().AddPartners(rewards);
    }
    int Id(size_t at) const { return rows[at]->Data_Id; }

    std::vector<const CPartnerData*> rows;
};

TEST_F(PartnerTest, WithinAPresetAPartnerMovesAndAnotherGivesWay) {
    EXPECT_FALSE(Partners().EquipPartner(1, 1, rows[0])) << "he doesn't have it yet";
    Gain(1);
    EXPECT_EQ(Partners().HavePartnerDataList.size(), 3u);
    const double before = Power();
    EXPECT_TRUE(Partners().EquipPartner(1, 1, rows[0]));
    EXPECT_GT(Power(), before);
    EXPECT_TRUE(Partners().EquipPartner(1, 2, rows[1]));
    EXPECT_TRUE(Partners().EquipPartner(2, 1, rows[1]));
    // rows[0] moves from slot 1 to slot 2 and pushes rows[1] out of this preset, while preset 2
    // keeps it.
    EXPECT_TRUE(Partners().EquipPartner(1, 2, rows[0]));
    EXPECT_EQ(Slots(1), (std::vector{0, Id(0), 0}));
    EXPECT_EQ(Partners().EquipPartnerDataList.size(), 2u) << "the other preset still takes it along";
    // One partner stands in battle, because preset 1 is in use and holds one; the list above
    // counts both presets.
    EXPECT_EQ(Actors().Partners.size(), 1u);
    EXPECT_TRUE(Partners().UnequipPartner(2, rows[1]));
    EXPECT_EQ(Partners().EquipPartnerDataList.size(), 1u);
    EXPECT_FALSE(Partners().UnequipPartner(2, rows[1]));
    EXPECT_TRUE(Partners().UnequipPartner(1, 2));
    // Adding a buff and taking it off again may leave a rounding error, hence the relative
    // tolerance.
    EXPECT_NEAR(Power(), before, before * 1e-9);
    EXPECT_TRUE(Actors().Partners.empty());
}

TEST_F(PartnerTest, ThePresetInUseDecidesWhoHelps) {
    Gain(1);
    Partners().EquipPartner(1, 1, rows[0]);
    Partners().EquipPartner(2, 1, rows[1]);
    Partners().EquipPartner(2, 3, rows[2]);
    const double withOne = Power();
    Partners().ChangePresetNum(2);
    EXPECT_EQ(Actors().Partners.size(), 2u);
    const double withTwo = Power();
    EXPECT_GT(withTwo, withOne);
    // Setting up the buffs again has to go by the preset in use, 2, or the power would fall back
    // to withOne.
    InGameBuffManager::Instance()->SetupAllPartnerBuff(false);
    EXPECT_EQ(Power(), withTwo) << "the record still names the first preset";
    // 99 is cut to the highest preset, whose slots are empty, so nobody helps.
    Partners().ChangePresetNum(99);
    EXPECT_EQ(Partners().CurPresetNum, Tunables().Partner_Max_Preset);
    EXPECT_TRUE(Actors().Partners.empty());

    // Entering battle again brings the preset number back to 1, while the slots filled in preset 2
    // were stored and are still there.
    EnterBattle();
    EXPECT_EQ(Partners().CurPresetNum, 1) << "what was not stored is forgotten";
    EXPECT_EQ(Slots(2), (std::vector{Id(1), 0, Id(2)}));
    EXPECT_NEAR(Power(), withOne, withOne * 1e-9);
}

TEST_F(PartnerTest, APartnerIsRaisedToItsCapAndAwakenedByItsCopies) {
    Gain(1);
    const auto partner = Partners().GetHaveInGamePartnerData(rows[0]);
    // This refers to the manager's own entry, so the checks below see its changes and can set its
    // count.
    CUserPartnerDetailData& entry = *partner->UserPartnerDetailData;
    EXPECT_FALSE(Partners().EnhancePartner(partner, 1)) << "nothing to pay with";
    Items().AddItem(rows[0]->LevelUp_Item_Id, 1e9);
    const CPartnerLevelData* level = PartnerLevelDataList()[0];
    // The limit of 10000 ends the loop even if the call never refuses, and the level check then
    // fails.
    int steps = 0;
    while (steps < 10000 && Partners().EnhancePartner(partner, 1)) ++steps;
    EXPECT_EQ(entry.Level, level->Partner_Max_Level);
    const double left = Count(rows[0]->LevelUp_Item_Id);
    EXPECT_LT(left, 1e9);
    EXPECT_FALSE(Partners().EnhancePartner(partner, 1));
    EXPECT_EQ(Count(rows[0]->LevelUp_Item_Id), left);

    EXPECT_FALSE(Partners().AwakenPartner(partner, level));
    // One copy more than needed shows the price: 1 is left, so awakening takes Partner_Need_Value.
    // It also lifts the cap, as the partner can be enhanced again.
    entry.Count = level->Partner_Need_Value + 1;
    EXPECT_TRUE(Partners().AwakenPartner(partner, level));
    EXPECT_EQ(entry.Count, 1);
    EXPECT_EQ(entry.AwakenLevel, 1);
    EXPECT_TRUE(Partners().EnhancePartner(partner, 1));
}

TEST_F(PartnerTest, FiveOfAGradeMakeABoxTakenInTurn) {
    Gain(10);
    const auto first = Partners().GetHaveInGamePartnerData(rows[0]);
    const auto second = Partners().GetHaveInGamePartnerData(rows[1]);
    // 3 + 4 = 7 are chosen and five are merged: all 3 of the first and 2 of the second. The 2 left
    // stay chosen and owned.
    InGamePartnerManager::Selection chosen{{first, 3}, {second, 4}};
    const auto total = [] {
        return std::accumulate(Owned().PartnerDataList.begin(), Owned().PartnerDataList.end(), 0.0,
                               [](double sum, const auto& each) { return sum + each->Count; });
    };
    const double partners = total(), fragments = Count(DataId::PartnerFrag);
    const CDropItemData box{Items().GetItemData(30101), 1};
    const auto gained = Partners().MergePartners(chosen, {&box, 1});
    EXPECT_EQ(chosen[0].second, 0);
    EXPECT_EQ(chosen[1].second, 2);
    EXPECT_EQ(Count(DataId::PartnerFrag), fragments + 2);
    EXPECT_EQ(total(), partners - 5 + 1) << "the box held one";
    EXPECT_EQ(gained.size(), 2u);

    EXPECT_TRUE(Partners().MergePartners(chosen, {}).empty()) << "four are no group";
    // 1e12 divides by five, so 1e12 + 3 leaves 3. The amount is far beyond a 32-bit int, and the
    // entry's count is raised to cover what is chosen.
    InGamePartnerManager::Selection many{{first, 1e12}, {second, 3}};
    first->UserPartnerDetailData->Count = 1e12;
    Partners().MergePartners(many, {});
    EXPECT_EQ(many[0].second + many[1].second, 3) << "however many there are";
}

TEST_F(PartnerTest, AContentBringsItsPresetsAndTakesOnlyThoseBack) {
    const CWorldData* tower = Charts().GetWorldData(1001);
    CUserPresetData& presets = *UserPresetData();
    // The order is awakening, skills, accessories, partners, as in the vectors below.
    const auto inUse = [] {
        return std::vector{InGameBuffManager::Instance()->curAwakenPresetNum,
                           InGameSkillManager::Instance()->CurPresetNum, Items().CurPresetNum(),
                           Partners().CurPresetNum};
    };
    const auto follow = [&](InGameType from, InGameType to) {
        Battle().presets.Follow(from, to);
        return inUse();
    };
    using enum InGameType;
    InGameSkillManager::Instance()->ChangePresetNum(3, false, false);
    const std::vector own{1, 3, 1, 1};
    Map().SetupDungeonData(tower, nullptr, false, false);
    EXPECT_EQ(follow(Stage_Normal, Contents_Tower), own) << "there is no loadout yet";
    EXPECT_EQ(follow(Contents_Tower, Stage_Normal), own);

    // 2, 3, 2, 4 are the presets this loadout brings, in the order of inUse. The next line ties it
    // to the tower's world; before that, entering the tower left the player's own presets alone.
    presets.CreateUserPresetDetailData(2, "", 2, 3, 2, 4, 1);
    presets.SetWorldPresetNum(tower->World_Id, 2);
    EXPECT_EQ(follow(Stage_Normal, Stage_Boss), own);
    EXPECT_EQ(follow(Stage_Normal, Contents_Tower), (std::vector{2, 3, 2, 4}));
    // Going from one content to another keeps the loadout on.
    EXPECT_EQ(follow(Contents_Tower, Dungeon_Wing), (std::vector{2, 3, 2, 4}));
    // The skill preset is changed while the loadout is on. On the way back it stays at 2, as it is
    // no longer the loadout's 3, while the other three return to 1.
    InGameSkillManager::Instance()->ChangePresetNum(2, false, false);
    EXPECT_EQ(follow(Dungeon_Wing, Stage_Normal), (std::vector{1, 2, 1, 1}));
    EXPECT_EQ(follow(Stage_Boss, Stage_Normal), (std::vector{1, 2, 1, 1}));
    EXPECT_EQ(follow(Stage_Normal, Contents_Tower), (std::vector{2, 3, 2, 4})) << "now another skill preset";
    EXPECT_EQ(follow(Contents_Tower, Stage_Normal), (std::vector{1, 2, 1, 1}));
}

}  // namespace lamp
