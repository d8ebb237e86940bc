/*
 * Gains and spends items through the item manager's AddItem and checks the traces this leaves: the
 * count, the told list filled by OnAddItem, the optional reward list and the saved table. Boxes
 * are made up on the spot and open while they are gained, so their contents arrive within the same
 * call. told grows over a whole test, and a test that wants the effect of one step clears it
 * first.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/skills/InGameSkillManager.h"

namespace lamp {

struct GainTest : ItemTest {
    static const CGotchaItemData* RandomBox(std::vector<int> ids, std::vector<float> shares, double value) {
        CGotchaItemData box;
        // Counting the rows so far gives the next box another id. It must stay in the gotcha
        // range, which ends at 31000, so the chart may hold at most 100 rows here.
        box.Data_Id = 30900 + static_cast<int>(GotchaItemDataList().size());
        box.ItemType = ItemType::GotchaItem;
        box.Gotcha_Ids = std::move(ids);
        box.Gotcha_Percent = std::move(shares);
        box.Value = value;
        return Put(std::move(box), GotchaItemDataList());
    }
    static const CGoodsBoxData* GoodsBox(std::vector<int> ids, std::vector<double> values) {
        CGoodsBoxData box;
        box.Data_Id = 85000 + static_cast<int>(GoodsBoxDataList().size());
        box.ItemType = ItemType::GoodsBoxItem;
        box.Reward_Ids = std::move(ids);
        box.Reward_Values = std::move(values);
        return Put(std::move(box), GoodsBoxDataList());
    }
    // Sums over all seven lists, so a view listed twice, in one list or in two, gives 2. Views are
    // matched by the address of their chart row, not by id.
    static size_t Views(int id) {
        const auto* row = dynamic_cast<const CEquipItemData*>(Items().GetItemData(id));
        size_t views = 0;
        for (const auto* list :
             {&Items().InGameWeaponItemList, &Items().InGameArmorItemList, &Items().InGameSuitItemList,
              &Items().InGameAuraItemList, &Items().InGameSubSuitItemList, &Items().InGameWingItemList,
              &Items().InGameCostumeItemList})
            for (const auto& view : *list) views += view->EquipItemData == row;
        return views;
    }
};

// Amounts lose their fraction towards zero: 2.9 gives 2 and -2.9 takes 2. The last step spends 5
// more than the player had at first, and with the 3 gained before it that leaves -2, so a count
// may fall below zero and is saved that way.
TEST_F(GainTest, WholeNumbersAreGainedAndSpentWithoutAFloor) {
    const double before = Count(DataId::Gold);
    const struct {
        double asked, changed;
    } steps[] = {{2.9, 2}, {-2.9, -2}, {0, 0}, {3, 3}, {-before - 5, -before - 5}};
    double expected = before;
    for (const auto& step : steps) {
        told.clear();
        Items().AddItem(DataId::Gold, step.asked);
        expected += step.changed;
        EXPECT_EQ(Count(DataId::Gold), expected) << step.asked;
        EXPECT_EQ(told, (Told{{DataId::Gold, step.changed}})) << step.asked;
    }
    EXPECT_EQ(expected, -2);
    EXPECT_EQ(Saved("UserGoodsData", Items().GetUserItemDetailData(Items().GetItemData(1))->Key), -2);
    // Neither a null row nor 15000, an id outside the item families, is told. The one entry
    // counted here comes from the last step.
    Items().AddItem(nullptr, 5);
    Items().AddItem(15000, 5);
    EXPECT_EQ(told.size(), 1u);
}

TEST_F(GainTest, StageDropsWaitForTheNextFullSave) {
    Items().AddItem(DataId::Jewel, 7, nullptr, SaveDataType::Auto);
    // A gain marked Auto stays pending through a save of type Immediately and goes out with All.
    EXPECT_TRUE(Records().HasPendingSaves());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    EXPECT_TRUE(Records().HasPendingSaves());
    Records().SaveUserDatasImmediately(SaveDataType::All);
    EXPECT_FALSE(Records().HasPendingSaves());
}

TEST_F(GainTest, EveryFamilyIsKeptAndListedOnce) {
    const struct {
        int id;
        const char* table;
        const char* column;
    } cases[] = {
        {1005, "UserWeaponData", "Weapon_1005"}, {2005, "UserArmorData", "Armor_2005"},
        {6002, "UserWingData", "Wing_6002"},     {7001, "UserCostumeData", "Costume_7001"},
        {8001, "UserSuitData", "Suit_8001"},     {8501, "UserAuraData", "Aura_8501"},
    };
    for (const auto& item : cases) {
        Rewards results;
        // The same reward list is passed twice, and the second gain raises the first entry to 2 +
        // 1 = 3 instead of appending another.
        Items().AddItem(item.id, 2, &results);
        Items().AddItem(item.id, 1, &results);
        EXPECT_EQ(Count(item.id), 3) << item.id;
        EXPECT_EQ(Views(item.id), 1u) << item.id;
        ASSERT_EQ(results.size(), 1u) << item.id;
        EXPECT_EQ(results[0].Count, 3) << item.id;
        EXPECT_EQ(Saved(item.table, item.column).value("Count", 0), 3) << item.column;
    }
    for (const int id : {31001, 32001}) {
        Items().AddItem(id, 2);
        Items().AddItem(id, 2);
        EXPECT_EQ(Count(id), 4) << id;
    }
    EXPECT_EQ(Items().InGameGogoItemList.size(), 1u);
    EXPECT_EQ(Items().InGameDecoItemList.size(), 1u);

    const auto& weapons = Items().InGameWeaponItemList;
    // Both arrive after 1005, so the list has to put them in place: highest grade first, and
    // within a grade the higher id.
    Items().AddItem(1003, 1);
    Items().AddItem(1004, 1);
    EXPECT_TRUE(std::ranges::is_sorted(weapons, std::greater(), [](const auto& weapon) {
        return std::pair(weapon->EquipItemData->Grade, weapon->EquipItemData->Data_Id);
    }));
}

TEST_F(GainTest, ASuitBringsItsPiecesOnce) {
    Items().AddItem(8002, 1);
    Items().AddItem(8002, 1);
    for (const int id : {3002, 4002, 5002}) {
        EXPECT_EQ(Count(id), 1) << id;
        EXPECT_EQ(Views(id), 1u) << id;
    }
    // Pieces are told before their suit. The second suit brings none and is told alone.
    EXPECT_EQ(told, (Told{{3002, 1}, {4002, 1}, {5002, 1}, {8002, 1}, {8002, 1}}));
}

TEST_F(GainTest, ARandomBoxIsOpenedAsOftenAsItIsGained) {
    const auto* box = RandomBox({DataId::Jewel}, {1}, 4);
    const double before = Count(DataId::Jewel);
    // The list starts with one jewel to show that contents are added to an entry already there: 1
    // + 3 boxes of 4 = 13.
    Rewards results{{Items().GetItemData(DataId::Jewel), 1}};
    Items().AddItem(box, 3, &results);
    EXPECT_EQ(Count(DataId::Jewel), before + 12);
    EXPECT_EQ(told, (Told{{DataId::Jewel, 12}, {box->Data_Id, 3}}));
    ASSERT_EQ(results.size(), 1u) << "what was in the box, not the box; and each thing once";
    EXPECT_EQ(results[0].Count, 13);

    told.clear();
    // Shares that add up to 0.999 instead of 1 give nothing, although the box itself is told as
    // gained. Gaining 0 boxes is told too and opens none.
    const auto* faulty = RandomBox({DataId::Jewel}, {0.999f}, 4);
    Items().AddItem(faulty, 5);
    Items().AddItem(box, 0);
    EXPECT_EQ(Count(DataId::Jewel), before + 12);
    EXPECT_EQ(told, (Told{{faulty->Data_Id, 5}, {box->Data_Id, 0}}));
}

TEST_F(GainTest, BoxesInBoxesAreOpenedToo) {
    const auto* inner = GoodsBox({DataId::Gold, DataId::Jewel}, {100, 1});
    // 3 outer boxes hold 2 inner ones each, so 6 are opened, giving 6 * 100 gold and 6 * 1 jewels.
    const auto* outer = RandomBox({inner->Data_Id}, {1}, 2);
    const double gold = Count(DataId::Gold), jewels = Count(DataId::Jewel);
    Rewards results;
    Items().AddItem(outer, 3, &results);
    EXPECT_EQ(Count(DataId::Gold), gold + 600);
    EXPECT_EQ(Count(DataId::Jewel), jewels + 6);
    EXPECT_EQ(results.size(), 2u);
}

TEST_F(GainTest, SkillsAndPartnersAreGivenInTheBattleSceneOnly) {
    const int skill = 20005, partner = PartnerDataList()[0]->Data_Id;
    const auto* box = GoodsBox({DataId::Gold, skill, partner, 60001, 15000}, {100, 1, 3, 1, 1});
    const double gold = Count(DataId::Gold);
    const auto open = [&] {
        Rewards results;
        Items().AddItem(box, 2, &results);
        return results.size();
    };
    EXPECT_EQ(open(), 1u) << "nothing is shown that was not given";
    EXPECT_EQ(Count(DataId::Gold), gold + 200);
    EXPECT_FALSE(UserSkillData()->GetUserSkillDetailData(skill));

    const auto scene = SceneObject::Create("InGame");
    scene->Add<InGameSkillManager>();
    scene->Add<InGamePartnerManager>();
    // With both managers in the scene, two boxes also give 2 * 1 skills and 2 * 3 partners. These
    // counts hold nothing from the first opening, so what was left out then isn't made up for
    // later.
    EXPECT_EQ(open(), 3u);
    EXPECT_EQ(UserSkillData()->GetUserSkillDetailData(skill)->Count, 2);
    EXPECT_EQ(UserPartnerData()->GetUserPartnerDetailData(PartnerDataList()[0])->Count, 6);
    EXPECT_EQ(Saved("UserSkillData", "Skill_20005").value("Count", 0), 2);
}

}  // namespace lamp
