#pragma once
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/base/Json.h"
#include "engine/ui/Text.h"
#include "lampwright/data/charts/SavedCharts.h"

namespace lamp {

struct BackendAnswer;

// An entry of the backend's chart list. Its name joins the chart's key, "Live" or "Dev", and a version.
struct CChartListData {
    std::string keyName, chartName, chartExplain, old;
    bool isChartUpload = false;
    bool isLiveChart = false;
    std::string chartVersion;
    int selectedChartFileId = 0;
    std::string uuid, inDate;

    static CChartListData Of(const Json& row);
};

// Brings the charts from the backend into the data manager beside it, one after another: downloads those
// whose file has changed and reads the others from their saved copies. Every road ends in loadComplete or,
// after three tries, in loadFailed.
class InGameDataHandler : public Component {
 public:
    static constexpr int maxRepeatCount = 3;

    Ref<Text> curDataLoadText;  // names the chart being read, in development builds
    bool isDevelopBuild = true;
    std::string nickname;  // looked up in the white list

    Event<> loadSuccess;  // after each chart
    Event<> loadComplete;
    Event<> loadFailed;
    Event<bool> whiteListChecked;  // whether the player stands in it; not raised when that stays open

    void LoadAllChartData();  // a load that still runs is given up
    void CheckWhiteList(const std::string& selectedChartFileId, Action<> complete);
    void ShowText(const std::string& text);

 private:
    enum class LoadProcess {
        GET_CHART_LIST = 0,
        CHECK_NEW_CHART_DATA_NEED = 1,
        SET_CHART_DATA = 2,
        SET_SERVER_DATA_TO_LOCAL = 3,
        FINISH = 4
    };
    using Answered = void (InGameDataHandler::*)(const BackendAnswer&);

    void RunLoadProcess();
    void GoNextProcess(LoadProcess next);

    void GetChartList();
    void OnChartList(const BackendAnswer& answer);
    void CheckNewChartDataNeed();
    void DownloadNeededCharts();
    void SetChartData();
    Routine SetSavedChartData(std::string key, int load);
    void SetServerDataToLocal();
    void OnChartDownloaded(const BackendAnswer& answer);
    void LoadFinish();

    void StartNextChart();
    bool SetChartDataToInGameData(ReadRows rows);
    void DeleteStaleFile() const;
    void DeleteReplacedCopies() const;
    const CChartListData* FindChart(const std::string& keyName) const;

    LoadProcess loadProcess = LoadProcess::GET_CHART_LIST;
    int repeatCount = 0;
    int loadNumber = 0;  // answers to an earlier load are not for this one
    std::vector<CChartListData> chartListDatas;
    std::deque<std::string> loadChartNames;  // still to load
    const CChartListData* curLoadChartListData = nullptr;
    std::map<int, CChartListData> dicNeedSaveCharts;  // by file id
    int openDownloads = 0;
    SavedCharts savedCharts;
};

}  // namespace lamp
