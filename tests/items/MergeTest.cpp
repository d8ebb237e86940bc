/*
 * Checks the functions that spend owned items to make or improve others: merging, enhancing and
 * crafting. Own sets exact amounts, a function then spends them, and the test compares the counts
 * left over and, in places, the saved table. Some tests edit or replace chart rows, so that the
 * outcome doesn't hang on the game's own prices and chances.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/ItemCrafting.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/items/ItemMerging.h"

namespace lamp {

struct MergeTest : ItemTest {
    static InGameEquipItemDataPtr View(EquipItemType slot, int id) {
        return Items().GetInGameEquipItemData(slot, id);
    }
    // AddItem takes a difference, so this passes the gap to the present count, which may be
    // negative.
    static void Own(int id, double count) { Items().AddItem(id, count - Count(id)); }
    // Charts hand out const rows, and the cast writes into the shared row itself, so whoever holds
    // its pointer sees the change. A row of another type makes the reference cast throw.
    template <class Row>
    static Row& Change(const CItemDataBase* row) {
        return const_cast<Row&>(dynamic_cast<const Row&>(*row));
    }
};

TEST_F(MergeTest, AChainMergesUpToItsTarget) {
    // 27 make 5 of 1002 and leave 2. Then 4 + 5 = 9 make one 1003 and leave 4. The 10 of 1003
    // would be enough to merge again, but the chain ends at its target.
    Own(1001, 27);  // five make one of the next
    Own(1002, 4);
    Own(1003, 9);
    std::vector<CDropItemData> best;
    const auto* target = dynamic_cast<const CEquipItemData*>(Items().GetItemData(1003));
    EXPECT_TRUE(MergeToItemA(target, best));
    EXPECT_EQ(Count(1001), 2);
    EXPECT_EQ(Count(1002), 4) << "5 came, 5 of 9 went on";
    EXPECT_EQ(Count(1003), 10) << "the target itself stays";
    EXPECT_TRUE(best.empty());

    EXPECT_FALSE(MergeItem(View(EquipItemType::Weapon, 1002)));
    Own(1002, 5);
    EXPECT_TRUE(MergeItem(View(EquipItemType::Weapon, 1002)));
    EXPECT_EQ(Count(1002), 0);
    EXPECT_EQ(Saved("UserWeaponData", "Weapon_1003").value("Count", 0), 11);
}

TEST_F(MergeTest, OnlyTheBestPieceIsTold) {
    const auto& armours = ArmorItemDataList();
    const auto firstBest = std::ranges::find(armours, GradeType::Grade_SS, &CArmorItemData::Grade);
    // 25 of the piece before the first SS one become 5 of that, and those become 1 of the next.
    // The 5 in between are used up and aren't told. This needs the chart to list pieces in the
    // order they merge.
    Own((*(firstBest - 1))->Data_Id, 25);
    std::vector<CDropItemData> best;
    EXPECT_TRUE(MergeAllItems(EquipItemType::Armor, best));
    ASSERT_EQ(best.size(), 1u);
    EXPECT_EQ(best[0].ItemData, *(firstBest + 1));
    EXPECT_EQ(best[0].Count, 1);
}

TEST_F(MergeTest, AFailedWingRaisesItsChanceAndIsSaved) {
    CWingRateData never, sure;
    // The one rate row is for level 0 and starts at a chance of 0, so the first try must fail.
    never.Wing_Level_Id = 0;
    never.Default_Rate = 0;
    never.Fail_Increase_Percent = 0.5f;
    WingRateDataList().clear();
    Put(never, WingRateDataList());
    const auto* row = WingItemDataList()[0];
    Items().AddItem(row, 1);
    Items().AddItem(row->LevelUp_Item_Id, 1000);
    const std::string column = "Wing_" + ToText(row->Data_Id);
    const auto wing = View(EquipItemType::Wing, row->Data_Id);
    const double material = Count(row->LevelUp_Item_Id);
    // success starts as true, so the false must come from the call. The return value says whether
    // a try was made, success how it ended: a failed try returns true and is paid for.
    bool success = true;
    EXPECT_TRUE(EnhanceWingItem(wing, success, 1));
    EXPECT_FALSE(success);
    EXPECT_EQ(Count(row->LevelUp_Item_Id), material - row->LevelUp_Item_Value);
    EXPECT_EQ(Saved("UserWingData", column).value("FailedCount", 0), 1);

    while (!success) ASSERT_TRUE(EnhanceWingItem(wing, success, 1));
    // The default of -1 keeps an absent value from passing for a count set back to 0.
    EXPECT_EQ(Saved("UserWingData", column).value("FailedCount", -1), 0);
    EXPECT_EQ(Saved("UserWingData", column).value("Level", 0), 1);
    EXPECT_FALSE(EnhanceWingItem(wing, success, 1)) << "there is no chance for this level";
}

TEST_F(MergeTest, PricesOfHighLevels) {
    auto& ring = Change<CAccItemData>(AccItemDataList()[0]);
    ring.LevelUp_Item_Value = 5;
    ring.LevelUp_Item_Increase_Value = 1.5;
    const auto made = std::make_shared<CInGameItemDataBase>(&ring, std::make_shared<CUserAccDetailData>());
    const auto piece = AddAccItem(made);
    const auto view = Items().GetUserAccInGameData(ring.Acc_Type, piece->Id, piece->SubId);
    auto& decoration = Change<CDecoItemData>(Items().GetItemData(32002));
    decoration.Max_Level = 5000;
    decoration.LevelUp_Item_Id = ring.LevelUp_Item_Id;
    decoration.LevelUp_Item_Value = 7;
    Items().AddItem(&decoration, 1);
    const auto shown = UserDecoData()->GetUserDecoDetailData(&decoration);

    const int material = ring.LevelUp_Item_Id;
    // Gives the material used up, or -1 when enhancing is refused. Both kinds are paid with the
    // same material, so this measures either.
    const auto price = [&](double owned, auto enhance) {
        Own(material, owned);
        return enhance() ? owned - Count(material) : -1;
    };
    // The level is set when accessory is called, but the enhancing happens later, inside price.
    // levels is copied because the parameter is gone by then.
    const auto accessory = [&](int levels) {
        piece->Level = 10;
        return [&, levels] { return EnhanceAccItem(view, levels); };
    };
    bool success = false;
    const auto decorate = [&](int level) {
        shown->Level = level;
        return [&] { return EnhanceDecoItem(&decoration, shown, success, 1); };
    };
    // At level 10 the price is 5 + 1.5 * 10 = 20. Two levels cost 21, which is 5 + 1.5 * 11 = 21.5
    // without its fraction and not the sum of two prices.
    EXPECT_EQ(price(20, accessory(1)), 20);
    EXPECT_EQ(price(100, accessory(2)), 21);
    EXPECT_EQ(price(19, accessory(1)), -1);
    EXPECT_EQ(price(1e13, accessory(1)), 20) << "more than fits into an int";
    // At level 4000 the row's 7 is asked, at 4001 it is 50, though the row is the same.
    EXPECT_EQ(price(100, decorate(4000)), 7);
    EXPECT_EQ(price(100, decorate(4001)), 50);
}

TEST_F(MergeTest, RecipesTakeItemsOrSkills) {
    const auto recipe = [](int material, double value) {
        CCraftData row;
        row.Material_Ids = material;
        row.Material_Value = value;
        row.Result_Id = DataId::GoldenDice;
        row.Result_Value = 5;
        return row;
    };
    const CCraftData fromJewels = recipe(DataId::Jewel, 10), fromSkills = recipe(20001, 2);
    Own(DataId::Jewel, 29);
    Own(DataId::GoldenDice, 0);
    // Three times 10 is one more than the 29 owned, so nothing is made or taken. Twice takes 20
    // and gives 2 * 5.
    EXPECT_TRUE(CraftItem(&fromJewels, 3).empty());
    EXPECT_EQ(CraftItem(&fromJewels, 2).at(0).Count, 10);
    EXPECT_EQ(Count(DataId::Jewel), 9);

    UserSkillData()->AddUserSkillDetailData(Charts().GetSkillData(20001, 0), 7);
    const auto skill = UserSkillData()->GetUserSkillDetailData(20001);
    const double copies = skill->Count;
    EXPECT_EQ(CraftItem(&fromSkills, 3).at(0).Count, 15);
    EXPECT_EQ(skill->Count, copies - 6);
    EXPECT_EQ(Count(DataId::GoldenDice), 25);
    EXPECT_EQ(Saved("UserSkillData", "Skill_20001").value("Count", 0), copies - 6);

    EXPECT_TRUE(CraftMaterial(fromSkills).IsNeededToAwaken());
    skill->AwakenLevel = Tunables().Skill_Max_Awakening;
    EXPECT_FALSE(CraftMaterial(fromSkills).IsNeededToAwaken());
    // The awakening level is set back so that the empty count alone decides.
    skill->AwakenLevel = 0;
    skill->Count = 0;
    EXPECT_FALSE(CraftMaterial(fromSkills).IsNeededToAwaken()) << "there are none left to keep";
}

}  // namespace lamp
