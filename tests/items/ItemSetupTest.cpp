/*
 * Checks what the item manager's Setup makes of a player's records. The tests that use SetupAgain
 * follow one path: change a record directly, release the manager and set it up anew, then compare
 * views, worn items and saved values. Stat points and the stats of a single view are checked
 * without a second setup.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

struct ItemSetupTest : ItemTest {
    static std::vector<int> Ids(const CItemManager::EquipList& list) {
        std::vector<int> ids;
        for (const auto& item : list) ids.push_back(item->EquipItemData->Data_Id);
        return ids;
    }
    static void SetupAgain() {
        Items().Release();
        Items().Setup();
    }
    void HandleEquip(InGameEquipItemDataPtr item) { equipped.push_back(item->EquipItemData->Data_Id); }
    // Taking off is kept as a negative id, so one list shows both events in their order.
    void HandleUnEquip(InGameEquipItemDataPtr item) { equipped.push_back(-item->EquipItemData->Data_Id); }
    std::vector<int> equipped;
};

TEST_F(ItemSetupTest, AHeroWithoutAWeaponTakesTheFirstOfHisRecord) {
    auto& weapons = UserWeaponData()->ItemDataList;
    // The order of the record decides what is put on: 1002 comes first, although 1005 leads the
    // sorted views and is the one recommended. 1999 gets no view.
    weapons = {std::make_shared<CUserEquipItemDetailData>(1002, 1),
               std::make_shared<CUserEquipItemDetailData>(1001, 1),
               std::make_shared<CUserEquipItemDetailData>(1005, 1),
               std::make_shared<CUserEquipItemDetailData>(1999, 1)};
    UserProfileData()->SetEquipItemIds(EquipItemType::Weapon, 0);
    SetupAgain();
    EXPECT_EQ(Ids(Items().InGameWeaponItemList), (std::vector{1005, 1002, 1001}));
    EXPECT_EQ(Items().GetCurEquippedInGameEquipItemData(EquipItemType::Weapon)->EquipItemData->Data_Id, 1002);
    EXPECT_EQ(UserProfileData()->GetEquipItemId(EquipItemType::Weapon), 1002);
    EXPECT_EQ(Items().GetRecommendInGameEquipItemData(EquipItemType::Weapon)->EquipItemData->Data_Id, 1005);

    Items().OnEquipItem.Add(this, &ItemSetupTest::HandleEquip);
    Items().OnUnequipItem.Add(this, &ItemSetupTest::HandleUnEquip);
    const auto best = Items().GetInGameEquipItemData(EquipItemType::Weapon, 1005);
    // The worn piece is taken off before the better one goes on, hence -1002 and then 1005. A
    // second call finds nothing to change and returns false, and so does putting on what is
    // already worn.
    EXPECT_TRUE(Items().AutoEquip());
    EXPECT_FALSE(Items().AutoEquip());
    EXPECT_FALSE(Items().EquipItem(best, true));
    EXPECT_EQ(equipped, (std::vector{-1002, 1005}));
    EXPECT_EQ(Saved("UserProfileData", "Equip_1"), 1005);
    EXPECT_TRUE(Items().UnequipItem(best));
    EXPECT_FALSE(Items().UnequipItem(best));
    EXPECT_EQ(UserProfileData()->GetEquipItemId(EquipItemType::Weapon), 0);
    EXPECT_TRUE(Items().EquipItem(best, false)) << "what was taken off can be put on again";
    EXPECT_EQ(equipped, (std::vector{-1002, 1005, -1005, 1005}));
    SetupAgain();
    EXPECT_TRUE(Items().GetInGameEquipItemData(EquipItemType::Weapon, 1005)->IsEquip);
}

TEST_F(ItemSetupTest, TheBestHaloIsTheOneThatStrikesHardest) {
    // All halos get level 100, so the level can't decide between them. They are written straight
    // into the record, which is why another setup has to follow.
    for (const CAuraItemData* halo : AuraItemDataList()) UserAuraData()->AddItem(halo, 1)->Level = 100;
    SetupAgain();
    EXPECT_TRUE(Items().AutoEquip());
    EXPECT_EQ(UserProfileData()->GetEquipItemId(EquipItemType::Aura), 8501);
}

TEST_F(ItemSetupTest, ReachedStagesBringTheirWings) {
    const auto wingsUpTo = [](int stage) {
        int count = 0;
        for (const auto* wing : WingItemDataList())
            count += wing->Gain_Stage_Id > 0 && wing->Gain_Stage_Id <= stage;
        return count;
    };
    UserStageData()->MaxStage = 2000;
    SetupAgain();
    // The second setup must not give the same wings again, or their counts would rise above 1.
    SetupAgain();
    // Without a wing in range, the comparisons below would hold for an empty list.
    ASSERT_GT(wingsUpTo(2000), 0);
    EXPECT_EQ(std::ssize(Items().InGameWingItemList), wingsUpTo(2000));
    for (const auto& wing : Items().InGameWingItemList) EXPECT_EQ(wing->UserItemDetailData->Count, 1);
}

TEST_F(ItemSetupTest, PiecesOfSuitsComeBackAfterARestart) {
    Items().AddItem(8001, 1);
    // Emptying the cap record loses 3001 while the suit 8001 stays owned, and the setup brings the
    // piece back.
    UserCapData()->ItemDataList.clear();
    SetupAgain();
    EXPECT_EQ(Count(3001), 1);
    EXPECT_EQ(Ids(Items().InGameSubSuitItemList), (std::vector{3001, 4001, 5001}));
}

TEST_F(ItemSetupTest, StatPointsAgreeWithTheLevel) {
    // Level 11 means 10 levels gained at 5 points, 50 in all. 12 owned and 35 spent make 47, so 3
    // are added; 12 and 39 make 51, so 1 is taken away. With 38.5 spent the difference is -0.5,
    // which is cut to 0.
    const struct {
        double owned, spent, corrected;
    } cases[] = {{12, 35, 3}, {12, 39, -1}, {12, 38, 0}, {12, 38.5, 0}};
    Items().AddItem(DataId::StatPoint, 1);
    const auto points = Items().GetUserItemDetailData(Items().GetItemData(DataId::StatPoint));
    auto& enhanced = UserStatEnhanceData()->StatPointEnhanceDataList;
    enhanced = {std::make_shared<CUserStatEnhanceDetailDataBase>()};
    UserProfileData()->Level = 11;  // which bring 5 each
    for (const auto& c : cases) {
        points->Count = c.owned;
        enhanced[0]->Level = static_cast<float>(c.spent);
        EXPECT_EQ(Items().CheckAndAddStatPoint(), c.corrected) << c.spent;
        EXPECT_EQ(points->Count, c.owned + c.corrected) << c.spent;
    }
}

TEST_F(ItemSetupTest, PresetsWearTheAccessoriesOfTheRecord) {
    const int id = AccItemDataList()[0]->Data_Id;
    ASSERT_EQ(AccItemDataList()[0]->Acc_Type, AccItemType::Ring);
    const auto ring = UserRingData()->CreateUserAccDetailData(id, 7, 1, {});
    // The preset wears a copy, a separate object. After the setup it has to hold the record's own
    // entry, since the comparison below is between pointers.
    const auto copy = std::make_shared<CUserAccDetailData>(*ring);
    UserProfileData()->EquipAccItem(2, AccItemType::Ring, copy);
    // With -1 the record names no preset, so the number is taken from the settings, where its key
    // is then removed.
    UserPresetData()->Acc = -1;
    settings.SetInt("accPresetNum", 3);
    SetupAgain();
    EXPECT_EQ(UserProfileData()->GetEquippedUserAccDetailData(2, AccItemType::Ring), ring);
    EXPECT_EQ(Items().curPresetNum, 3);
    EXPECT_FALSE(settings.Has("accPresetNum"));
    EXPECT_EQ(Saved("UserPresetData", "Acc"), 3);
}

TEST_F(ItemSetupTest, ViewsShowTheStatsOfTheirLevel) {
    CWeaponItemData row;
    row.EquipItemType = EquipItemType::Weapon;
    row.HaveStat_Id = 4;
    row.HaveStat_Value = 10;
    row.HaveStat_Upgrade_Value = 2.5;
    // A stat id of 0 is skipped together with its values, so the 9s don't appear.
    row.EquipStat_Ids = {0, 1};
    row.EquipStat_Values = {9, 100};
    row.EquipStat_Upgrade_Values = {9, 10};
    const auto entry = std::make_shared<CUserEquipItemDetailData>(1001, 1, 4);
    CInGameEquipItemData view(&row, entry, false);
    // Values are base + upgrade * level: at level 4, 10 + 2.5 * 4 = 20 and 100 + 10 * 4 = 140; at
    // level 7, 27.5 and 170.
    EXPECT_EQ(view.HaveStatValues, std::vector{20.0});
    EXPECT_EQ(view.EquipStatValues, std::vector{140.0});
    view.EnhancementItem(3);
    EXPECT_EQ(entry->Level, 7);
    EXPECT_EQ(view.HaveStatValues, std::vector{27.5});
    EXPECT_EQ(view.EquipStatValues, std::vector{170.0});

    // Without an entry the level counts as 0 and enhancing has nothing to raise, so the base of 10
    // stays.
    CInGameEquipItemData notOwned(&row, nullptr, false);
    notOwned.EnhancementItem(3);
    EXPECT_EQ(notOwned.HaveStatValues, std::vector{10.0});
}

}  // namespace lamp
