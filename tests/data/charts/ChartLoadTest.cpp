#include <algorithm>
#include <fstream>

#include "engine/base/Application.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/InGameDataHandler.h"
#include "services/BackendFaults.h"
#include "services/Csv.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"
#include "support/EngineTest.h"

namespace lamp {

// Loads the charts of a small game as the title screen does: every chart is there, most of them without rows.
class ChartLoadTest : public EngineTest {
 public:
    void OnFailed() { ++failed; }
    void OnWhiteList(bool isListed) { whiteListed = isListed; }

 protected:
    void SetUp() override {
        EngineTest::SetUp();
        application.SetDataFolder(Folder() / "data");
        for (const std::string& key : ChartTables::ChartKeys()) Write(key, "Data_Id\n1\n");
        Write("StringChart", "Data_Id,String_Id\n1,Name_Alert\n");
        for (const char* empty :
             {"PassChart",        "SummonRateChart",  "StatChart",        "ShopItemChart",
              "EventShopChart",   "PartnerShopChart", "SuitSetChart",     "CostumeChart",
              "GotchaChart",      "CollectionChart",  "StarChart",        "SuperAwakenStatChart",
              "WorldChart",       "StageChart",       "StageBossChart",   "CharLevelChart",
              "DungeonSuitChart", "DungeonWingChart", "DungeonBodyChart", "DungeonRuneChart",
              "AccDungeonChart",  "PvPGradeChart"})
            Write(empty, "Data_Id\n");
        Write("TowerChart", "Tower_Id\n1\n2\n");
        Open();
    }
    void TearDown() override {
        backend.Shutdown();
        backend.Faults().Clear();
        application.SetDataFolder({});
        EngineTest::TearDown();
    }

    void Write(const std::string& key, const std::string& text) {
        std::filesystem::create_directories(Folder() / "gamedata/charts");
        std::ofstream(Folder() / "gamedata/charts" / (key + ".csv")) << text;
    }
    void Open() {  // the backend reads its files when it opens
        backend.Shutdown();
        backend.Initialise(
            [this] { return std::make_unique<LocalBackend>(Store::InMemory(), Folder() / "gamedata"); });
        backend.Poll();
    }
    void Start() {
        charts = SceneObject::Create("charts")->Add<CDataManager>();
        succeeded = completed = failed = 0;
        charts->LoadAllChartData({charts, [this] { ++succeeded; }}, {charts, [this] { ++completed; }});
        charts->InGameDataHandler->loadFailed.Add(this, &ChartLoadTest::OnFailed);
    }
    void Run() {
        for (int frame = 0; frame < 1000 && completed + failed == 0; ++frame) {
            backend.Poll();
            mainLoop.RunFrame(1.0 / 60);
        }
    }
    void Load() {
        Start();
        Run();
    }
    std::filesystem::path SavedCopy(const std::string& key) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(application.DataFolder()))
            if (entry.path().filename().string().find(ToText(settings.GetInt(key))) != std::string::npos)
                return entry.path();
        return {};
    }

    Ref<CDataManager> charts;
    int succeeded = 0, completed = 0, failed = 0;
    bool whiteListed = false;
};

TEST_F(ChartLoadTest, ASecondStartDownloadsOnlyWhatHasChanged) {
    Load();
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(succeeded, 95);
    EXPECT_EQ(charts->curLoadCount, 95);
    EXPECT_EQ(charts->TowerDataList().size(), 2u);

    backend.Faults().On("ChartContents", {.refuseWith = "503", .stays = true});
    Load();
    EXPECT_EQ(completed, 1) << "every chart has its saved copy";

    backend.Faults().Clear();
    Write("TowerChart", "Tower_Id\n1\n2\n3\n");
    const int unchanged = settings.GetInt("StringChart");
    Open();
    Load();
    EXPECT_EQ(charts->TowerDataList().size(), 3u);
    EXPECT_EQ(settings.GetInt("StringChart"), unchanged);
}

TEST_F(ChartLoadTest, ADamagedCopyIsDownloadedAgain) {
    Load();
    for (const char* damaged : {"", "[{\"Tower_Id\": ", "null", "{}"}) {
        std::ofstream(SavedCopy("TowerChart")) << damaged;
        Load();
        EXPECT_EQ(completed, 1) << damaged;
        EXPECT_EQ(charts->TowerDataList().size(), 2u) << damaged;
    }
}

TEST_F(ChartLoadTest, AFailedRequestIsTriedThreeTimes) {
    for (const char* operation : {"ChartList", "ChartContents"}) {
        backend.Faults().On(operation, {.refuseWith = "503"});
        Load();
        EXPECT_EQ(completed, 1) << operation << " failed once";

        for (const std::string& key : ChartTables::ChartKeys()) settings.Remove(key);
        backend.Faults().On(operation, {.refuseWith = "503", .stays = true});
        Load();
        EXPECT_EQ(failed, 1) << operation << " failed for good";
        EXPECT_EQ(completed, 0);
        backend.Faults().Clear();
    }
}

TEST_F(ChartLoadTest, AMissingChartEndsInAMessage) {
    std::filesystem::remove(Folder() / "gamedata/charts/TowerChart.csv");
    Open();
    Load();
    EXPECT_EQ(failed, 1);
    EXPECT_EQ(log.Errors(), 1);
    log.ForgetErrors();
}

TEST_F(ChartLoadTest, ABadRowCostsNoSettingButTheFileIds) {
    Write("SuitSetChart", "Data_Id\n8001\n");
    Open();
    settings.SetText("LOGIN_TYPE", "GUEST");
    Load();
    EXPECT_EQ(completed, 1) << "the load goes on";
    EXPECT_EQ(settings.GetText("LOGIN_TYPE"), "GUEST");
    EXPECT_FALSE(settings.Has("SuitSetChart"));
    EXPECT_EQ(log.Errors(), 1);
    log.ForgetErrors();
}

TEST_F(ChartLoadTest, TheWhiteListIsMatchedByNickname) {
    Write("WhiteListChart", "Nickname\nSomebody\nKeeper\n");
    Open();
    for (const auto& [nickname, isListed] : {std::pair{"Keeper", true}, {"keeper", false}}) {
        whiteListed = false;
        Start();
        charts->InGameDataHandler->nickname = nickname;
        charts->InGameDataHandler->whiteListChecked.Add(this, &ChartLoadTest::OnWhiteList);
        Run();
        EXPECT_EQ(whiteListed, isListed) << nickname;
    }
}

TEST(ChartList, NamesAreKeyVariantAndVersion) {
    const auto of = [](const char* name) {
        return CChartListData::Of({{"chartName", name}, {"selectedChartFileId", "12"}});
    };
    EXPECT_EQ(of("SystemChart_Live_12").keyName, "SystemChart");
    EXPECT_TRUE(of("SystemChart_Live_12").isLiveChart);
    EXPECT_EQ(of("SystemChart_Live_12").chartVersion, "12");
    EXPECT_FALSE(of("SystemChart_Dev").isLiveChart);
    EXPECT_EQ(of("SystemChart").keyName, "SystemChart");
    EXPECT_EQ(of("A_B_C_D").keyName, "A_B_C_D");
    EXPECT_EQ(of("A").selectedChartFileId, 12);
}

}  // namespace lamp
