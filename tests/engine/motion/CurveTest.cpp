/*
 * Checks that a curve parsed from three keys meets its keys, is halfway between two of them at
 * their midpoint and keeps an end value outside.
 */
#include "engine/motion/Curve.h"

#include <gtest/gtest.h>

namespace lamp {

TEST(CurveTest, RunsSmoothlyThroughItsKeysAndStandsStillOutside) {
    Curve curve;
    ASSERT_TRUE(FieldText<Curve>::Parse("0 1 | 0.5 3 | 1 1", curve));
    EXPECT_EQ(curve.KeyCount(), 3);
    EXPECT_FLOAT_EQ(curve.At(-1), 1);
    EXPECT_FLOAT_EQ(curve.At(0.25f), 2);
    EXPECT_FLOAT_EQ(curve.At(0.5f), 3);
    EXPECT_FLOAT_EQ(curve.At(9), 1);
}

}  // namespace lamp
