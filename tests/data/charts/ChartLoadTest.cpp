/*
 * Runs the whole chart load against a local backend, and looks at the rows, the saved copies and
 * the messages that come of it. Tests write tables with Write, call Open so that the backend sees
 * them, then Load to play one start of the game. Settings and the data folder outlive both calls,
 * so a second Load in a test behaves as a later start. For each chart the settings hold a file id,
 * and the name of the saved copy contains that id.
 */
#include <fstream>

#include "engine/base/Files.h"
#include "engine/base/Strings.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/InGameDataHandler.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "support/GameTest.h"

namespace lamp {

// Loads the charts of a small game as the title screen does: every chart is there, most of them with one row.
class ChartLoadTest : public GameTest {
 protected:
    void SetUp() override {
        GameTest::SetUp();
        // Every chart gets a bare table first; those in the list below are then overwritten,
        // because one column is not enough for their rows.
        for (const std::string& key : ChartTables::ChartKeys()) Write(key, "Data_Id\n1\n");
        for (const char* needsColumns : {"PassChart",
                                         "SummonRateChart",
                                         "StatChart",
                                         "ShopItemChart",
                                         "EventShopChart",
                                         "PartnerShopChart",
                                         "SuitSetChart",
                                         "CostumeChart",
                                         "GotchaChart",
                                         "CollectionChart",
                                         "StarChart",
                                         "SuperAwakenStatChart",
                                         "WorldChart",
                                         "StageChart",
                                         "StageBossChart",
                                         "CharLevelChart",
                                         "DungeonSuitChart",
                                         "DungeonWingChart",
                                         "DungeonBodyChart",
                                         "DungeonRuneChart",
                                         "AccDungeonChart",
                                         "PvPGradeChart",
                                         "StatPoint2LevelCapChart"})
            Write(needsColumns, HeadOf(needsColumns));
        // The Korean cell is empty on purpose, for the check that a text falls back to English.
        Write("StringChart", "String_Id,Kr,Eng\nName_Lamp,,Lamp\n");
        Write("TowerChart", "Tower_Id\n1\n2\n");
        Open();
    }

    // Replaces the whole table in the test's own folder. The stream is a temporary and closes with
    // the statement, so the file is complete before the next Open.
    void Write(const std::string& key, const std::string& text) {
        std::filesystem::create_directories(Folder() / "gamedata/charts");
        std::ofstream(Folder() / "gamedata/charts" / (key + ".csv")) << text;
    }
    static std::string HeadOf(const std::string& key) {  // with one row
        // This path is relative to the working folder, not to Folder(): the heading and first row
        // come from the game's real chart, and follow it when columns change.
        std::ifstream file("gamedata/charts/" + key + ".csv");
        std::string names, row;
        std::getline(file, names);
        std::getline(file, row);
        return names + '\n' + row + '\n';
    }
    void Open() {  // the backend reads its files when it opens
        backend.Shutdown();
        // Each opening starts with an empty store in memory, so only the tables on disk carry
        // over.
        backend.Initialise(
            [this] { return std::make_unique<LocalBackend>(Store::InMemory(), Folder() / "gamedata"); });
    }
    void Load() {
        // Both counters start anew, as the wait below ends on completed and tests compare the
        // counts of a single load.
        succeeded = completed = 0;
        Charts().LoadAllChartData({&Charts(), [this] { ++succeeded; }}, {&Charts(), [this] { ++completed; }});
        // Waits at most 30 steps, and stops early at a message as well. A test that expects the
        // load to go on behind one has to pass more time itself.
        for (int second = 0; second < 30 && completed == 0 && !Message(); ++second) Pass(1);
    }
    Ref<CUIConfirmPopup> Message() { return Popups()->GetOpenedPopupByName<CUIConfirmPopup>(); }
    // Finds the copy through the file id now in the settings, so it needs a load before it and
    // must be asked again after a chart has changed. Without a match the path is empty.
    std::filesystem::path SavedCopy(const std::string& key) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(application.DataFolder()))
            if (entry.path().filename().string().find(ToText(settings.GetInt(key))) != std::string::npos)
                return entry.path();
        return {};
    }

    int succeeded = 0, completed = 0;
};

TEST_F(ChartLoadTest, ASecondStartDownloadsOnlyWhatHasChanged) {
    Load();
    EXPECT_EQ(completed, 1);
    // One success is reported for each chart, but completion only once.
    EXPECT_EQ(succeeded, 95);
    EXPECT_EQ(Charts().curLoadCount, 95);
    EXPECT_EQ(TowerDataList().size(), 2u);
    EXPECT_EQ(Texts().GetLocalizeText("Name_Lamp", CStringManager::Korean), "Lamp") << "better than nothing";

    // Only the contents are refused, for as long as the fault stays; the list can still be
    // fetched, and tells which copies are current.
    backend.Faults().On("ChartContents", {.refuseWith = "503", .stays = true});
    Load();
    EXPECT_EQ(completed, 1) << "every chart has its saved copy";

    backend.Faults().Clear();
    Write("TowerChart", "Tower_Id\n1\n2\n3\n");
    // Two strangers in the folder of copies: a file that belongs to no chart, and half a copy with
    // a suffix after its name.
    std::ofstream(application.DataFolder() / "charts" / "2024.json") << "{}\n";
    std::ofstream(SavedCopy("StringChart").string() + ".7") << "[{";  // by a game that was killed
    const int unchanged = settings.GetInt("StringChart");
    Open();
    Load();
    EXPECT_EQ(TowerDataList().size(), 3u);
    EXPECT_EQ(settings.GetInt("StringChart"), unchanged);
    const auto copies = std::filesystem::directory_iterator(application.DataFolder() / "charts");
    // 96 is the 95 current copies and 2024.json.
    EXPECT_EQ(std::distance(begin(copies), end(copies)), 96)
        << "the replaced one is gone, and the half one; the player's own stays";
}

TEST_F(ChartLoadTest, WithoutRoomForCopiesTheRowsThatCameCount) {
    // A plain file takes the name that the folder of copies needs, so no copy can be written. The
    // second round shows that a later start, finding none, downloads again.
    std::ofstream(application.DataFolder() / "charts") << "no folder";
    for (int start = 1; start <= 2; ++start) {
        Load();
        EXPECT_EQ(completed, 1) << start;
        EXPECT_EQ(TowerDataList().size(), 2u);
    }
}

TEST_F(ChartLoadTest, ADamagedCopyIsDownloadedAgain) {
    Load();
    // An empty file, a text cut short, and three that parse but hold no rows. Each round damages
    // the copy that the round before has restored.
    for (const char* damaged : {"", "[{\"Tower_Id\": ", "null", "{}", "[]"}) {
        std::ofstream(SavedCopy("TowerChart")) << damaged;
        Load();
        EXPECT_EQ(completed, 1) << damaged;
        EXPECT_EQ(TowerDataList().size(), 2u) << damaged;
    }
    // A copy that reads well and is wrong all the same: a digit, and a column that the row cannot do without.
    for (const auto& [chart, right, wrong] :
         {std::tuple{"TowerChart", "\"2\"", "\"7\""}, {"SuitSetChart", "Item_Id", "Jtem_Id"}}) {
        const std::string copy = ReadWhole(SavedCopy(chart)).value();
        // Without this check a replacement that found nothing would leave the copy intact and the
        // test would pass idly.
        ASSERT_NE(copy.find(right), std::string::npos) << copy;
        std::ofstream(SavedCopy(chart)) << Replaced(copy, right, wrong);
        Load();
        EXPECT_EQ(completed, 1) << chart;
        EXPECT_FALSE(Message()) << chart;
        EXPECT_EQ(TowerDataList().at(1)->Tower_Id, 2);
        // The file must equal the text from before the damage, so the repair reaches the disk and
        // not just the rows in memory.
        EXPECT_EQ(ReadWhole(SavedCopy(chart)), copy) << chart;
    }
}

TEST_F(ChartLoadTest, AFailedRequestIsTriedThreeTimes) {
    for (const char* operation : {"ChartList", "ChartContents"}) {
        // Without stays the fault hits one request, and the next attempt gets through.
        backend.Faults().On(operation, {.refuseWith = "503"});
        Load();
        EXPECT_EQ(completed, 1) << operation << " failed once";

        // Without their file ids the saved copies do not count. Otherwise a refusal of
        // ChartContents would go unnoticed, as no contents would be asked for.
        for (const std::string& key : ChartTables::ChartKeys()) settings.Remove(key);
        backend.Faults().On(operation, {.refuseWith = "503", .stays = true});
        Load();
        EXPECT_TRUE(Message()) << operation << " failed for good";
        EXPECT_EQ(completed, 0);
        backend.Faults().Clear();
        // A message left open would end the next Load at once and be taken for its own.
        Popups()->ReleaseAllPopup();
    }
}

TEST_F(ChartLoadTest, AMissingChartEndsInAMessage) {
    std::filesystem::remove(Folder() / "gamedata/charts/TowerChart.csv");
    Open();
    Load();
    ASSERT_TRUE(Message());
    // Confirming is what makes the game quit; the message alone does not.
    Message()->OnClickConfirmButton();
    EXPECT_TRUE(application.HasToQuit());
    EXPECT_EQ(log.Errors(), 1);
    log.ForgetErrors();
}

TEST_F(ChartLoadTest, ABadRowCostsNoSettingButTheFileIds) {
    // The row lacks the columns that this chart cannot do without, so the download succeeds and
    // reading it fails.
    Write("SuitSetChart", "Data_Id\n8001\n");
    Open();
    settings.SetText("LOGIN_TYPE", "GUEST");
    Load();
    EXPECT_TRUE(Message());
    // Load came back as soon as the message was open, so the rest of the load is waited for here.
    for (int second = 0; second < 30 && completed == 0; ++second) Pass(1);
    EXPECT_EQ(completed, 1) << "the load goes on behind the message";
    EXPECT_EQ(settings.GetText("LOGIN_TYPE"), "GUEST");
    // With the id gone, the next start has to fetch this chart again.
    EXPECT_FALSE(settings.Has("SuitSetChart"));
    EXPECT_EQ(log.Errors(), 1);
    log.ForgetErrors();
}

TEST_F(ChartLoadTest, ATableAsASpreadsheetSavesItIsReadOrNamed) {
    // A byte order mark and CRLF line ends. If the mark stayed, the column would not be called
    // Tower_Id; if the carriage return did, it would cling to the names and cells.
    Write("TowerChart", "\uFEFFTower_Id\r\n7\r\n");
    Open();
    Load();
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(TowerDataList().at(0)->Tower_Id, 7);
    const int file = settings.GetInt("TowerChart");
    Write("TowerChart", "Tower_Id\r\n7\r\n");
    Open();
    Load();
    EXPECT_EQ(settings.GetInt("TowerChart"), file) << "or a copy with the mark would still count";

    // Neither table has a column Data_Id: the first has a single one named "Data_Id;Sort", the
    // second takes its names from a line of blanks and finds the real heading among the rows.
    for (const char* table : {"Data_Id;Sort\n1001;1\n1002;2\n", ",\nData_Id,Sort\n1001,1\n"}) {
        Write("WeaponChart", table);
        Open();
        Load();
        EXPECT_TRUE(Message()) << "or all weapons would be gone: " << table;
        EXPECT_EQ(log.Errors(), 1);
        log.ForgetErrors();
        Popups()->ReleaseAllPopup();
    }
}

TEST_F(ChartLoadTest, TheWhiteListIsMatchedByNickname) {
    Write("WhiteListChart", "Nickname\nSomebody\nKeeper\n");
    Open();
    for (const auto& [nickname, isListed] : {std::pair{"keeper", false}, {"Keeper", true}}) {
        // The nickname has to be set before the load, which compares it with the list. Case
        // counts, and a match in the second row is enough.
        Records().UserInfo.nickname = nickname;
        Load();
        EXPECT_EQ(Game().isWhiteList, isListed) << nickname;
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
    // Four parts fit no key, variant and version, so the name stays whole instead of being cut at
    // the first underscore.
    EXPECT_EQ(of("A_B_C_D").keyName, "A_B_C_D");
    EXPECT_EQ(of("A").selectedChartFileId, 12);
}

}  // namespace lamp
