/*
 * Tests the plain stat sheet and the keyed source that feeds one. The sheet is checked for the
 * width in which it stores each kind, for kinds it does not know, for copying and for its critical
 * tiers. The source is checked for adding, replacing and withdrawing contributions by key.
 */
#include "lampwright/core/Status.h"

#include <gtest/gtest.h>

#include <limits>

#include "lampwright/core/StatusDefaultData.h"

namespace lamp {

TEST(StatSheet, KeepsEachKindInItsWidth) {
    Status sheet;
    sheet.SetupStatusValue(StatusType::Attack_Per, 1.1);
    sheet.SetupStatusValue(StatusType::Hp_Per, 1.1);
    sheet.SetupStatusValue(StatusType::TargetNumber, 2.9);
    sheet.SetupStatusValue(StatusType::NormalAttackRange_Per, 1.5);
    // The sheet cuts 1.5 to 1 and 0.5 to 0 before adding, so the result stays 1. Fractions have to
    // be summed before they get here.
    sheet.AddStatusValue(StatusType::NormalAttackRange_Per, 0.5);
    EXPECT_EQ(sheet.GetStatusValue(StatusType::Attack_Per), 1.1);
    EXPECT_EQ(sheet.GetStatusValue(StatusType::Hp_Per), 1.1f);
    EXPECT_EQ(sheet.TargetNumber, 2);
    EXPECT_EQ(sheet.NormalAttackRange_Per, 1) << "whole steps only";
    sheet.SetupStatusValue(StatusType::TargetNumber, 1e300);
    // Too large for an int, so it must stop at the maximum; a plain cast would be undefined.
    EXPECT_EQ(sheet.TargetNumber, std::numeric_limits<int>::max());

    // Numbers without a field must be ignored on writing and read as 0.
    for (int number : {0, 76, 702, 1000, -1}) {
        sheet.SetupStatusValue(static_cast<StatusType>(number), 5);
        EXPECT_EQ(sheet.GetStatusValue(static_cast<StatusType>(number)), 0) << number;
    }
    Status copy;
    // Copies from the argument into the object it is called on; with null the object goes back to
    // zero.
    copy.CopyTo(&sheet);
    EXPECT_EQ(copy.Hp_Per, 1.1f);
    EXPECT_EQ(copy.CopyTo(nullptr).Attack_Per, 0);
}

TEST(StatSheet, TheHighestCriticalTierWithAChanceIsInUse) {
    Status sheet;
    EXPECT_EQ(sheet.Critical(), 1);
    sheet.Critical_x2 = 1;
    sheet.Critical_x8 = 1;
    sheet.Critical_x16 = 0.25f;
    EXPECT_EQ(sheet.CurCritical(), 16);
    EXPECT_EQ(sheet.PrevCritical(), 8);
    EXPECT_EQ(sheet.CriticalRate_Per(), 0.25f);
    // Either the top tier or the one below may be drawn, so only the lower bound is certain.
    EXPECT_GE(sheet.Critical(), 8);
}

TEST(StatSource, WithdrawnContributionsLeaveNothing) {
    CStatManagedData source;
    source.SetStatDetailData(StatusType::Attack, "a", 5);
    source.SetStatDetailData(StatusType::Attack, "b", 3);
    source.SetStatDetailData(StatusType::Attack, "a", 2);
    source.SetStatDetailData(StatusType::Attack, "", 100);
    // The second value for "a" replaces the 5: 2 + 3 = 5.
    EXPECT_EQ(source.GetValue(StatusType::Attack), 5);
    EXPECT_EQ(source.Status.Attack, 5);

    source.SetStatDetailData(StatusType::Hp, "a", 0.1);
    source.SetStatDetailData(StatusType::Hp, "b", 0.2);
    source.RemoveStatDetailData(StatusType::Hp, "a");
    source.RemoveStatDetailData(StatusType::Hp, "b");
    // Subtracting 0.1 and 0.2 from their sum would leave a tiny remainder, so an exact 0 is asked
    // for.
    EXPECT_EQ(source.GetValue(StatusType::Hp), 0);

    source.RemoveStatDetailData(StatusType::Mana, "a");
    // Removing from a kind that was not set must not create a list for it.
    EXPECT_FALSE(source.GetStatListData(StatusType::Mana));
    source.Release(StatusType::Attack);
    EXPECT_EQ(source.Status.Attack, 0);
}

}  // namespace lamp
