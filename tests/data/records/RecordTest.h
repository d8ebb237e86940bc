#pragma once
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/records/CUserGoodsData.h"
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
        ReadChartFolder(*Game()->DataManager(), "gamedata/charts",
                        [](const std::string& chart, const std::string& fault) {
                            ADD_FAILURE() << chart << ".csv, " << fault;
                        });
        Game()->DataManager()->SetAllLocalChartData();
    }
    void SignIn() { ASSERT_TRUE(backend.Wait(LogIn("somebody", "secret")).success); }
    static CUserManager& Users() { return *Game()->UserManager(); }
    static const CDataManager& Charts() { return *Game()->DataManager(); }

    // The title screen's last step. False when it stops before the end.
    static bool Load() {
        int steps = 0;
        Users().LoadAllGameDatas([&] { ++steps; });
        for (int frame = 0; frame < 1000 && steps < Users().maxLoadCount(); ++frame) Pass(0.02);
        return steps == Users().maxLoadCount();
    }
    static Json Rows(const std::string& table) { return backend.Wait(ReadMyRows(table)).Rows(); }
    static Json Row(const std::string& table) { return Rows(table).at(0); }
};

}  // namespace lamp
