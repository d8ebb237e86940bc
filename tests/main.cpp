#include <gtest/gtest.h>

#include <cstdlib>

int main(int argc, char** argv) {
    setenv("LANGUAGE", "en", 1);  // whatever the machine speaks: tests read what the game says
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
