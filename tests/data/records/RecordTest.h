#pragma once
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "support/GameTest.h"

namespace lamp {

// The real game with its charts, a signed-in player, and the records as they are before the load.
class RecordTest : public GameTest {
 protected:
    void SetUp() override {
        GameTest::SetUp();
        Begin();
        backend.Wait(SignUp("somebody", "secret"));
        SignIn();
    }
    void Begin() {
        ReadChartFolder(Charts(), "gamedata/charts", [](const std::string& chart, const std::string& fault) {
            ADD_FAILURE() << chart << ".csv, " << fault;
        });
        Charts().SetAllLocalChartData();
        Charts().curLoadCount = Charts().maxLoadCount = 1;  // texts come from them, too
    }
    void SignIn() { ASSERT_TRUE(backend.Wait(LogIn("somebody", "secret")).success); }

    // The title screen's last step. False when it stops before the end.
    static bool Load() {
        int steps = 0;
        Records().LoadAllGameDatas([&] { ++steps; });
        for (int frame = 0; frame < 1000 && steps < Records().maxLoadCount(); ++frame) Pass(0.02);
        return steps == Records().maxLoadCount();
    }
    static Json Rows(const std::string& table) { return backend.Wait(ReadMyRows(table)).Rows(); }
    static Json Row(const std::string& table) { return Rows(table).at(0); }
};

}  // namespace lamp
