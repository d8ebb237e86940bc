/*
 * Tries the ways in which a player strengthens the hero: bought levels, stat points, body training
 * and power slots. The enhance manager carries out each action, and the tests read the result from
 * the records, the hero's stats and the items he owns. Levels are paid for by the caller after the
 * action has succeeded, which Buy does here. Where chance decides, a copied chart row with rates
 * of the test's own is handed in, so the chart itself stays unchanged.
 */
#include "battle/BattleTest.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"

namespace lamp {

// The hero in the battle scene, made stronger by the player.
struct EnhanceTest : BattleTest {
    static InGameEnhanceManager& Actions() { return *InGameEnhanceManager::Instance(); }
    static CUserStatEnhanceData& Levels() { return *UserStatEnhanceData(); }
    static double Owned(int item) { return Items().GetItemCount(Items().GetItemData(item)); }
    static const CCharacterEnhanceDataBase* RowAt(EnhanceType kind, int place) {
        return Charts().GetCharacterStatEnhanceDataToIndex(kind, place);
    }
    // As the growth screen does it: price, action, payment.
    static bool Buy(const CCharacterEnhanceDataBase* row, const CCharacterEnhanceDataBase* next,
                    float levels) {
        // There is no entry for a row that was never raised; its price is then counted from the
        // row's default level.
        const auto entry = Levels().GetUserStatEnhanceDetailData(row);
        const double price = Charts().GetCharacterEnhanceCost(
            row, next, entry ? entry->Level : static_cast<float>(row->Default_Level), levels);
        // Enhance takes no payment itself. A price below 1 stops the purchase before anything is
        // raised, and a refused action costs nothing.
        if (price < 1 || !Actions().Enhance(row, next, entry, levels)) return false;
        Items().AddItem(row->Upgrade_Goods_Id, -price);
        return true;
    }
};

TEST_F(EnhanceTest, ManyLevelsAtOnceAreWorthAndCostWhatTheyDoOneByOne) {
    const auto reach = [](float step) {
        // Both runs have to start from level 0, or the second would go on from 300.
        Levels().AttackEnhanceDataList.clear();
        const double gold = Owned(DataId::Gold);
        for (float level = 0; level < 300; level += step) {
            // Each row covers 100 levels: level 99 is in row 0 and level 250 in row 2. The single
            // step of 300 starts in row 0 and has to cross the rows behind it by itself.
            const int place = static_cast<int>(level) / 100;
            EXPECT_TRUE(Buy(RowAt(EnhanceType::Attack, place), RowAt(EnhanceType::Attack, place + 1), step));
        }
        return std::pair(Hero().CharacterStatus->Attack, std::round(gold - Owned(DataId::Gold)));
    };
    const auto [attack, price] = reach(1);
    const auto [attackAtOnce, priceAtOnce] = reach(300);
    EXPECT_EQ(attackAtOnce, attack);
    // Each of the 300 single payments may lose less than one gold to rounding, so the two totals
    // differ by less than 300.
    EXPECT_NEAR(priceAtOnce, price, 300) << "each payment is cut to whole gold";
    EXPECT_EQ(Levels().GetCurrentUserStatEnhanceDetailData(EnhanceType::Attack)->Level, 300);

    const auto* last = Charts().GetCharacterStatEnhanceData(EnhanceType::Attack, 100);
    // One level below the end two more do not fit. The purchase is refused as a whole, and the one
    // level that would fit is not given either.
    const auto entry = Levels().CreateUserStatEnhanceDetailData(last, last->Max_Level - 1);
    EXPECT_FALSE(Actions().Enhance(last, nullptr, entry, 2)) << "there are no more rows";
    EXPECT_EQ(entry->Level, last->Max_Level - 1);
    EXPECT_FALSE(Actions().Enhance(RowAt(EnhanceType::Critical, 1), nullptr, nullptr, 1)) << "still locked";
}

TEST_F(EnhanceTest, AResetGivesBackEveryStatPoint) {
    Items().AddItem(DataId::Jewel, 5000);
    UserProfileData()->Level = 50;
    // Grants the points that belong to the level set above; without them nothing could be bought.
    Items().CheckAndAddStatPoint();
    const double points = Owned(DataId::StatPoint), attack = Hero().CharacterStatus->Attack_Per;
    EXPECT_TRUE(Actions().CanStatPointEnhance);
    for (const auto* row : StatPointDataList()) {
        Levels().CreateUserStatEnhanceDetailData(row, 0);
        EXPECT_TRUE(Buy(row, nullptr, 3));
    }
    EXPECT_LT(Owned(DataId::StatPoint), points);
    double givenBack = 0;
    const double jewels = Owned(DataId::Jewel);
    EXPECT_TRUE(Actions().ResetStatPoint(givenBack));
    // Three levels were bought in each row, and every one of them comes back as one point.
    EXPECT_EQ(givenBack, 3 * static_cast<double>(StatPointDataList().size()));
    EXPECT_EQ(Owned(DataId::StatPoint), points);
    EXPECT_EQ(jewels - Owned(DataId::Jewel), 1000);
    EXPECT_EQ(Hero().CharacterStatus->Attack_Per, attack);
    // A reset costs 1000 jewels, so without any it is refused.
    Items().AddItem(DataId::Jewel, -Owned(DataId::Jewel));
    EXPECT_FALSE(Actions().ResetStatPoint(givenBack));
}

TEST_F(EnhanceTest, FlaresThatOnlyALockedStatWouldTakeAskForNothing) {
    // The open stats are raised so far that one point no longer buys a level. Only locked stats
    // could still take it, and those must not raise the hint.
    for (const auto* row : StatPoint2DataList())
        if (InGameEnhanceManager::IsOpen(*row)) Levels().CreateUserStatEnhanceDetailData(row, 5000);
    Items().AddItem(DataId::VorqPoint, 1);
    EXPECT_FALSE(Actions().CanVorqPointEnhance);
    Items().AddItem(DataId::VorqPoint, 1000);
    EXPECT_TRUE(Actions().CanVorqPointEnhance);
}

TEST_F(EnhanceTest, TheBodyEvolvesOnceEverySlotIsTrained) {
    CUserBodyData& body = *UserBodyData();
    CBodyData step = *BodyDataList().front();
    step.Step = 1;
    step.Rate = 0.5f;
    step.Rate_Decrease = 0.1f;
    step.Fail_Increase_Rate = 0.01f;
    bool hasRisen = false;
    std::shared_ptr<CUserBodyDetailData> slot;
    int attempts = 0, risen = 0;
    // The loop ends when no slot can be trained any more; the limit of 1000 keeps a fault from
    // running forever.
    while (Actions().EnhanceBody(&step, hasRisen, slot) && attempts < 1000) {
        ++attempts;
        risen += hasRisen;
        // A success clears the count of failures, and a failure leaves it above zero.
        EXPECT_EQ(hasRisen, body.FailedCount == 0);
        EXPECT_EQ(hasRisen ? 1 : 0, slot->Step);
    }
    EXPECT_EQ(risen, 6) << "then no slot is left to train";
    EXPECT_GT(attempts, 6);

    // A rate this high leaves nothing to chance, so the evolution can be checked in one attempt.
    step.Rate = 10;
    body.CreateBodyDetailData(7, 99);
    EXPECT_TRUE(Actions().EvolutionBody(&step, hasRisen, slot));
    EXPECT_EQ(body.BodyLevel, 2);
    for (const auto& each : body.BodyDataList) EXPECT_EQ(each->Step, 0) << each->SlotNum;
    // The rise from 99 to 100 completes the step. Below the highest body level that evolves the
    // body and puts every slot back to 0; at the highest the slot simply keeps its 100.
    slot->Step = 99;
    body.BodyLevel = BodyDataList().back()->Body_Id;
    EXPECT_TRUE(Actions().EvolutionBody(&step, hasRisen, slot));
    EXPECT_EQ(body.BodyLevel, BodyDataList().back()->Body_Id);
    EXPECT_EQ(slot->Step, 100) << "the highest level stays as it is";
}

TEST_F(EnhanceTest, APowerSlotLocksItselfAtTheGradeThatWasAskedFor) {
    CPowerAwakeningData row = *PowerAwakeningDataList().front();
    const auto draw = [&](int grade, int lockGrade) {
        // All rates are zero but one, so the grade drawn is certain. Grade 0 leaves them all at
        // zero, and there is nothing to draw.
        row.Rates.assign(6, 0);
        if (grade) row.Rates[grade - 1] = 1;
        return Actions().PowerAwakenSlot(&row, lockGrade);
    };
    const auto slot = [&] { return UserPowerAwakenData()->GetUserPowerAwakenDetailData(&row); };
    const struct {
        int grade, lockGrade;
        bool isLocked;
    } cases[]{{5, -1, false}, {6, -1, true}, {3, 4, false}, {4, 4, true}};
    // Without a wish, given as -1, grade 5 stays open and grade 6 locks. With grade 4 asked for, 3
    // stays open and 4 locks.
    for (const auto& each : cases) {
        ASSERT_TRUE(draw(each.grade, each.lockGrade));
        EXPECT_EQ(slot()->StatValue, row.Values[each.grade - 1]);
        EXPECT_EQ(slot()->IsLock, each.isLocked) << each.grade;
        if (!each.isLocked) continue;
        // A locked slot can be neither drawn again nor reset, so it is unlocked by hand before the
        // next case draws.
        EXPECT_FALSE(draw(1, -1));
        EXPECT_TRUE(Actions().ResetPowerAwaken(row.PowerAwakening_Type)->empty());
        EXPECT_TRUE(Actions().ChangeActivePowerAwakenLock(&row));
    }
    EXPECT_FALSE(draw(0, -1)) << "nothing to draw";
    // The failed draw has left the grade of the last case in place.
    EXPECT_EQ(slot()->Grade, GradeType::Grade_A);
    EXPECT_EQ(Actions().ResetPowerAwaken(row.PowerAwakening_Type)->size(), 1u);
    EXPECT_EQ(slot()->Grade, GradeType::None);
    // A type that does not exist gives no list at all, unlike the empty list for a type whose
    // slots are locked.
    EXPECT_FALSE(Actions().ResetPowerAwaken(99));
}

}  // namespace lamp
