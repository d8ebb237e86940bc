/*
 * Tries three managers that work outside the fight: one pays for completed collections, one lights
 * and resets stars, one fills boxes while time passes. Begin() puts a manager into a scene and
 * calls its Setup(), so records that Setup() should see are changed before it. The tests then
 * write levels and timestamps straight into the records and ask the manager to look again.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/collections/InGameRelicManager.h"
#include "lampwright/features/collections/InGameStarManager.h"

namespace lamp {

// What is found and lit outside the fight, with the game's own charts.
struct CollectionsTest : ItemTest {
    template <class Manager>
    static Ref<Manager> Begin() {
        const Ref<Manager> manager = SceneObject::Create("Scene")->Add<Manager>();
        manager->Setup();
        return manager;
    }
};

TEST_F(CollectionsTest, ACollectionPaysEachStepOnce) {
    const auto book = Begin<InGameCollectionManager>();
    const auto collection = book->WeaponCollectionDataList[0];
    const CCollectionData& row = *collection->CollectionData;
    Drops rewards;
    EXPECT_FALSE(book->EnhanceAllCollectionLevel(collection, rewards)) << "it is not complete";
    for (const int id : row.Need_Item_Ids) Items().AddItem(id, 1);
    EXPECT_TRUE(book->CanReceiveReward(CollectionType::Weapon));
    EXPECT_TRUE(book->EnhanceCollectionLevel(collection, rewards));
    ASSERT_EQ(rewards.size(), 1u);
    EXPECT_EQ(rewards[0].Count, row.Reward_Value);
    EXPECT_FALSE(book->CanReceiveReward(CollectionType::Weapon));

    const auto weapon = UserWeaponData()->GetUserItemDetailData(Items().GetItemData(row.Need_Item_Ids[0]));
    // One weapon carries the whole level here, and twice the cap makes two more steps due. The
    // level is written past the manager, which has to be told to check again.
    weapon->Level = static_cast<int>(row.Total_Level_Cap) * 2;
    book->CheckCanEnhanceCollection(CollectionType::Weapon);
    EXPECT_TRUE(book->CanReceiveReward());
    rewards.clear();
    EXPECT_TRUE(book->EnhanceAllCollectionLevel(collection, rewards));
    EXPECT_EQ(collection->CollectionLevel(), 2);
    // The first step paid the plain value. The next two add the increase once and twice: (value +
    // increase) + (value + 2 * increase).
    EXPECT_EQ(rewards[0].Count, 2 * row.Reward_Value + 3 * row.Reward_Increase_Value);
    EXPECT_FALSE(book->EnhanceAllCollectionLevel(collection, rewards));

    weapon->Level = 1000000;
    weapon->AwakenLevel = 1000000;
    EXPECT_TRUE(book->EnhanceAllCollectionLevel(collection, rewards));
    EXPECT_EQ(collection->Level(), 20);
    EXPECT_EQ(collection->AwakenLevel(), 4);
    EXPECT_FALSE(book->EnhanceCollectionLevel(collection, rewards)) << "it has an end";
    EXPECT_EQ(Saved("UserCollectionData", "Collection_" + ToText(row.Collection_Id)).value("Level", 0), 20);

    // A saved level beyond the end is brought back to 20 and pays nothing.
    collection->UserCollectionDetailData->Level = 21;
    EXPECT_FALSE(book->EnhanceAllCollectionLevel(collection, rewards));
    EXPECT_EQ(collection->Level(), 20) << "its end came down";
}

TEST_F(CollectionsTest, StarsAreLitInTurnAndGiveTheirPointsBack) {
    UserProfileData()->Level = 9900;
    const auto board = Begin<InGameStarManager>();
    EXPECT_EQ(Count(DataId::StarPoint), 5000);
    const auto first = board->GetInGameStarDatas(StarType::Fire_1)[0];
    const auto second = board->GetInGameStarDatas(StarType::Fire_1)[1];
    ASSERT_EQ(second->prevNode, first.get());
    EXPECT_FALSE(board->ActiveStar(second));
    EXPECT_FALSE(board->EnhanceStar(first));
    EXPECT_TRUE(board->ActiveStar(first));
    EXPECT_FALSE(board->ActiveStar(first));
    // The test takes the price of opening out by hand, here and for the later star; the reset of
    // all stars must bring the count back to 5000.
    Items().AddItem(DataId::StarPoint, -first->starData->SlotOpen_Item_Value);

    double paid = 0;
    for (int level = 0; level < 3; ++level) {
        // The price rises with the level: three levels cost 3 * value + 3 * increase.
        // ResetStarLevel() returns that sum once, even after the stars themselves were reset.
        paid += first->starData->LevelUp_Item_Value + first->starData->LevelUp_Item_Increase_Value * level;
        EXPECT_TRUE(board->EnhanceStar(first));
    }
    const auto later = board->GetInGameStarDatas(StarType::Fire_2)[0];
    // Cuts the link to the star before it, so that the next constellation can shine without
    // lighting the whole of the first.
    later->prevNode = nullptr;
    EXPECT_TRUE(board->ActiveStar(later));
    Items().AddItem(DataId::StarPoint, -later->starData->SlotOpen_Item_Value);
    EXPECT_FALSE(board->ResetStarDatas(StarType::Fire_1)) << "the next constellation shines";
    EXPECT_EQ(board->ResetAllStarDatas().size(), 2u);
    EXPECT_EQ(Count(DataId::StarPoint), 5000);
    EXPECT_EQ(board->ResetStarLevel(first), paid);
    EXPECT_EQ(board->ResetStarLevel(first), 0);

    EXPECT_TRUE(board->ActiveStar(first));
    UserProfileData()->Level = 4901;
    board->CheckAndAddStarPoint();
    EXPECT_EQ(Count(DataId::StarPoint), 0) << "he owes none for a star of before";
}

TEST_F(CollectionsTest, TheExcavationFindsABoxAMinuteForSomeHours) {
    const auto relics = Begin<InGameRelicManager>();
    const auto waiting = [&] {
        double boxes = 0;
        for (const auto& box : relics->CanReceiveItems) boxes += box.Count;
        return boxes;
    };
    const auto after = [&](int seconds) {
        // Moving the start back is the same as letting time pass. The remainder is kept: 50
        // seconds give no box, 10 more complete the minute, and looking again adds none.
        UserGogoData()->ReceiveTimestamp -= seconds;
        relics->CheckAndAddReceiveItems(false);
        return waiting();
    };
    EXPECT_EQ(after(50), 0);
    EXPECT_EQ(after(10), 1);
    EXPECT_EQ(after(0), 1);
    UserStageData()->MaxStage = Charts().LastStageId();  // the end of a hundred, and of the road
    // Ten hours would make 600 boxes, but the store is full at 480, which is eight hours.
    EXPECT_EQ(after(10 * 3600), 480);
    EXPECT_EQ(after(60), 480);
    const auto rewards = relics->ReceiveGogoItemList();
    EXPECT_FALSE(rewards.empty());
    EXPECT_EQ(waiting(), 0);
    EXPECT_TRUE(relics->ReceiveGogoItemList().empty());
    Pass(0.1);
    EXPECT_TRUE(store->Ask("SELECT 1 FROM logs WHERE logKey = 'Excavation'").executeStep());

    UserGogoData()->ReceiveTimestamp -= 60;
    CUserProfileData& profile = *UserProfileData();
    // A minute has gone by, yet the event brings no box at his present level. Once Level equals
    // Gogo_Open_Level, the same event does.
    profile.OnAddLevel.Raise(profile.Level);
    EXPECT_EQ(waiting(), 0);
    profile.Level = Tunables().Gogo_Open_Level;
    profile.OnAddLevel.Raise(1);
    EXPECT_EQ(waiting(), 1) << "it opens";

    after(-86400);  // begun while the machine's clock was ahead
    // A start that lies a day ahead must not stop the work for that day: two minutes later there
    // are two boxes in all.
    EXPECT_EQ(after(120), 2);
}

}  // namespace lamp
