#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/Pace.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/drawing/Screen.h"

namespace lamp {

// A fresh engine without a screen: a clock driven by hand, a fixed seed, a folder of its own. A logged error
// fails the test unless it forgets it.
class EngineTest : public testing::Test {
 protected:
    void SetUp() override {
        clock.DriveByHand(DateTime::Of(2026, 3, 5, 1, 2, 3));
        clock.SetTimeScale(1);
        random.Seed(7);
        pace = {};
        screen.Resize(1920, 1080);
        log.ForgetErrors();
    }
    void TearDown() override {
        EXPECT_EQ(log.Errors(), 0) << "errors were logged";
        assets.Forget();
        mainLoop.EndAll();
        settings.RemoveAll();
        if (!folder.empty()) std::filesystem::remove_all(folder);
    }
    const std::filesystem::path& Folder() {
        if (folder.empty()) {
            std::string name = (std::filesystem::temp_directory_path() / "lampwright-XXXXXX").string();
            folder = mkdtemp(name.data());
        }
        return folder;
    }

 private:
    std::filesystem::path folder;
};

}  // namespace lamp
