/*
 * Takes equipment from gaining it through raising, merging, wearing and taking apart, and checks
 * that the hero's stats follow the records. The item functions change records; after raising, the
 * tests pass the new level on to the buff manager themselves, before they compare.
 * ExpectSheetOfRecords then enters the battle anew and holds the old stats against those built
 * from the records. Each test ends by saving and loading and looks at what was kept.
 */
#include <cmath>
#include <functional>

#include "battle/BattleTest.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

// The whole life of each kind of equipment. After every step the hero is as strong as one who enters the
// battle with these records, and the game can be closed and opened again.
class EquipmentRoadTest : public BattleTest {
 protected:
    static InGameBuffManager& Buffs() { return *InGameBuffManager::Instance(); }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    template <class Row>
    static const Row* RowOf(int id) {
        // Null if the row is of another kind, which View uses to tell costumes from the rest.
        return dynamic_cast<const Row*>(Items().GetItemData(id));
    }
    static InGameEquipItemDataPtr View(int id) {
        // Costumes have a lookup of their own, so they are asked for first.
        const auto* costume = RowOf<CCostumeItemData>(id);
        return costume ? Items().GetInGameCostumeItemData(costume)
                       : Items().GetInGameEquipItemData(RowOf<CEquipItemData>(id));
    }
    // Enough for the levels and slots raised here, so that raising ends at a limit of the item and
    // not for want of material.
    static void GiveMaterial(int id) { Items().AddItem(id, 1e7); }

    static void ExpectSheetOfRecords(const char* step) {
        // A copy, because entering the battle builds the stats again; a reference would compare
        // the new ones with themselves.
        const Status lived = *Buffs().CharacterStatus.Status;
        EnterBattle();
        const Status& anew = *Buffs().CharacterStatus.Status;
// Makes one comparison for each kind listed in the included file. The tolerance grows with the
// value, 0.001 for a million, and is nothing for a stat of 0.
#define KIND(name, number, field, Type) \
    EXPECT_NEAR(lived.field, anew.field, std::abs(anew.field) * 1e-9) << #name << " after " << step;
#include "lampwright/types/StatusKinds.inc"
#undef KIND
    }
    void CloseAndOpen() {
        // Saves at once and gives it time to finish before starting again. Views and records
        // fetched earlier belong to the session before, so callers fetch theirs afresh.
        Records().SaveUserDatasImmediately(SaveDataType::All);
        Pass(0.2);
        Start();
        SignIn();
        ASSERT_TRUE(Load());
        EnterBattle();
    }
    // As a held button does it.
    static int RaiseToTheEnd(const std::function<bool()>& raise) {
        // Counts the calls that went through until the first refusal. The limit ends the loop
        // should a raise never refuse.
        int steps = 0;
        while (steps < 10000 && raise()) ++steps;
        return steps;
    }
};

TEST_F(EquipmentRoadTest, WeaponsAndArmour) {
    for (const int id : {1001, 2001}) {
        const int better = RowOf<CCombinableItemData>(id)->Combine_Result;
        Items().AddItem(id, 100);
        GiveMaterial(RowOf<CEquipItemData>(id)->LevelUp_Item_Id);
        ExpectSheetOfRecords("gaining");

        // Hands the present level and awakening to the stats. It has to be called after raising
        // and before the comparison.
        const auto putIntoStats = [&] {
            Buffs().SetEquipItemBuff(View(id));
            Buffs().SetEquipItemAwakenBuff(View(id));
        };
        EXPECT_EQ(RaiseToTheEnd([&] { return EnhanceEquipItem(View(id), 1); }), 100);
        putIntoStats();
        ExpectSheetOfRecords("enhancing");

        const double copies = Count(id);
        // Five copies make one of the better kind.
        ASSERT_TRUE(MergeItem(View(id)));
        EXPECT_EQ(Count(id), copies - 5);
        EXPECT_EQ(Count(better), 1);
        Items().EquipItem(View(better), true);
        ExpectSheetOfRecords("merging and wearing the better one");

        EXPECT_EQ(RaiseToTheEnd([&] { return OpenAwakenSlot(View(id), 1); }), 4);
        // The four slots cost 5, 10, 15 and 20 copies, 50 in all, on top of the 5 that were
        // merged; the 100 given at first cover both.
        EXPECT_EQ(Count(id), copies - 5 - (5 + 10 + 15 + 20));
        putIntoStats();
        EXPECT_GT(RaiseToTheEnd([&] { return EnhanceEquipItem(View(id), 1); }), 0)
            << "awakened, it rises further";
        putIntoStats();
        // Puts the awakened one back in the place of the better one, and is what IsEquip is
        // checked for after loading.
        Items().EquipItem(View(id), true);
        ExpectSheetOfRecords("awakening");
    }
    const int level = View(1001)->UserItemDetailData->Level;
    const Status before = *Buffs().CharacterStatus.Status;
    CloseAndOpen();
    EXPECT_EQ(View(1001)->UserItemDetailData->Level, level);
    EXPECT_TRUE(View(2001)->IsEquip);
    EXPECT_DOUBLE_EQ(Buffs().CharacterStatus.Status->TotalDamage(), before.TotalDamage());
}

TEST_F(EquipmentRoadTest, WingsSuitsAurasAndCostumes) {
    // A wing can be tried without success, so the call going through does not mean a level gained.
    // For this reason the steps below are at least the highest level, while the level itself must
    // match exactly.
    const auto wing = [](const InGameEquipItemDataPtr& view) {
        bool success = false;
        return EnhanceWingItem(view, success, 1);
    };
    const auto suit = [](const InGameEquipItemDataPtr& view) { return EnhanceSuitSetItem(view, 1); };
    const auto aura = [](const InGameEquipItemDataPtr& view) { return EnhanceAuraItem(view, 1); };
    const auto costume = [](const InGameEquipItemDataPtr& view) { return EnhanceCostumeItem(view, 1); };
    const struct {
        int id, highest;
        // Wings and costumes are simply added, while suits and auras have functions of their own
        // that can refuse.
        std::function<void()> acquire;
        std::function<bool(const InGameEquipItemDataPtr&)> raise;
    } kinds[] = {
        {6002, RowOf<CWingItemData>(6002)->Max_Level, [] { Items().AddItem(6002, 1); }, wing},
        {8001, RowOf<CSuitSetData>(8001)->Max_Level,
         [] { EXPECT_TRUE(AcquireSuitSetItem(RowOf<CSuitSetData>(8001))); }, suit},
        {8501, RowOf<CAuraItemData>(8501)->Max_Level,
         [] { EXPECT_TRUE(AcquireAuraItem(RowOf<CAuraItemData>(8501))); }, aura},
        {7001, RowOf<CCostumeItemData>(7001)->Max_Level, [] { Items().AddItem(7001, 1); }, costume},
    };
    for (const auto& kind : kinds) {
        GiveMaterial(RowOf<CEquipItemData>(kind.id)->LevelUp_Item_Id);
        kind.acquire();
        ExpectSheetOfRecords("gaining");
        EXPECT_GE(RaiseToTheEnd([&] { return kind.raise(View(kind.id)); }), kind.highest) << kind.id;
        EXPECT_EQ(View(kind.id)->UserItemDetailData->Level, kind.highest) << kind.id;
        Buffs().SetEquipItemBuff(View(kind.id));
        // The costume needs a second call for its own buff. Of the ids above 8000 there are two
        // here, the suit and the aura, and these are put on by hand.
        if (kind.id == 7001) Buffs().SetCostumeItemBuff(View(kind.id));
        if (kind.id > 8000) Items().EquipItem(View(kind.id), true);
        ExpectSheetOfRecords("enhancing and wearing");
    }
    CloseAndOpen();
    for (const auto& kind : kinds)
        EXPECT_EQ(View(kind.id)->UserItemDetailData->Level, kind.highest) << kind.id;
}

TEST_F(EquipmentRoadTest, FindsAndDecorations) {
    const auto* find = RowOf<CGogoItemData>(31001);
    const auto* decoration = RowOf<CDecoItemData>(32001);
    // The type is written out because the two rows are of different classes and share just this
    // base.
    for (const CLevelUpItemData* row : std::initializer_list<const CLevelUpItemData*>{find, decoration}) {
        Items().AddItem(row, 1);
        GiveMaterial(row->LevelUp_Item_Id);
    }
    ExpectSheetOfRecords("gaining");

    const auto owned = UserGogoData()->GetUserGogoDetailData(find);
    const auto shown = UserDecoData()->GetUserDecoDetailData(decoration);
    // Both calls write whether the try succeeded, but the loops go by the returned value, and the
    // levels are checked afterwards.
    bool success = false;
    RaiseToTheEnd([&] { return EnhanceGogoItem(find, owned, success, 1); });
    RaiseToTheEnd([&] { return EnhanceDecoItem(decoration, shown, success, 1); });
    EXPECT_EQ(owned->Level, find->Max_Level);
    EXPECT_EQ(shown->Level, decoration->Max_Level);
    Buffs().SetupGogoBuff(find, owned, true);
    Buffs().SetupDecoBuff(decoration, shown, true);
    ExpectSheetOfRecords("enhancing");

    CloseAndOpen();
    // Row and record are looked up again, since the ones from before the loading no longer count.
    EXPECT_EQ(UserGogoData()->GetUserGogoDetailData(RowOf<CGogoItemData>(31001))->Level, find->Max_Level);
}

TEST_F(EquipmentRoadTest, Accessories) {
    const auto* row = AccItemDataList()[0];
    const auto made = std::make_shared<CInGameItemDataBase>(row, std::make_shared<CUserAccDetailData>());
    // Pieces made from the same row share its id and are told apart by SubId, 0, 1 and 2 in the
    // order of gaining.
    const auto gain = [&] {
        const auto piece = AddAccItem(made);
        return Items().GetUserAccInGameData(row->Acc_Type, piece->Id, piece->SubId);
    };
    const auto first = gain(), second = gain(), third = gain();
    EXPECT_EQ(AccessoryPiece(second)->SubId, 1);
    GiveMaterial(row->LevelUp_Item_Id);
    // Taken after the material is given and before any is spent, as the measure for the last
    // count.
    const double material = Count(DataId::AccStone);
    EXPECT_TRUE(EquipAccItem(first));
    ExpectSheetOfRecords("wearing one");

    // Looks the piece up each time, so it gives the present state, and nothing once the piece has
    // been taken apart.
    const auto piece = [&](int subId) {
        return Items().GetUserAccInGameData(row->Acc_Type, row->Data_Id, subId);
    };
    EXPECT_EQ(RaiseToTheEnd([&] { return EnhanceAccItem(piece(1), 1); }), row->Max_Level);
    EXPECT_TRUE(EquipAccItem(piece(1))) << "in the place of the first";
    ExpectSheetOfRecords("enhancing and changing");
    // Goes to another preset and back to the one remembered, after which the worn piece must count
    // as before.
    ChangeAccPresetNum(2);
    ChangeAccPresetNum(Items().PrevPresetNum);
    ExpectSheetOfRecords("looking at another preset");

    AccessoryPiece(piece(2))->Lock = true;
    EXPECT_TRUE(DecompositionAccItemData(piece(1)).empty()) << "it is worn";
    // Piece 1 is worn and piece 2 is locked, so of the three just piece 0 is taken apart and paid.
    EXPECT_EQ(DecompositionAccItemDatas({piece(0), piece(1), piece(2)})[0].Count, row->Decomposition);
    // Equipping a piece that is worn takes it off, which it needs before it can be taken apart.
    EXPECT_TRUE(EquipAccItem(piece(1))) << "taken off";
    ASSERT_EQ(DecompositionAccItemData(piece(1)).size(), 1u);
    // Pieces 0 and 1 each pay their fixed amount, and the levels of piece 1 are refunded in full:
    // with 10 a piece, the stock ends 20 above where it began.
    EXPECT_EQ(Count(DataId::AccStone), material + 2 * row->Decomposition)
        << "what its levels cost comes back";
    ExpectSheetOfRecords("taking apart");

    CloseAndOpen();
    // The pieces taken apart stay gone after loading, and the locked one is still there.
    EXPECT_FALSE(piece(0) || piece(1));
    EXPECT_TRUE(piece(2));
}

}  // namespace lamp
