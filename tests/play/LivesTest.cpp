#include "play/Lives.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"

namespace lamp {

// A few of what tools/lives plays by the thousand.
TEST(Lives, NothingIsLostWhateverHappens) {
    for (int seed = 1; seed <= 3; ++seed) EXPECT_EQ(PlayLives(seed), "") << "seed " << seed;
    log.ForgetErrors();
}

TEST(Lives, WhatAnyButtonChangesIsSaved) {
    for (int seed = 1; seed <= 2; ++seed) EXPECT_EQ(PressEverything(seed), "") << "seed " << seed;
}

}  // namespace lamp
