#include "lampwright/data/charts/CDataManager.h"

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/InGameDataHandler.h"
#include "lampwright/data/charts/LocalTables.h"

namespace lamp {

DESCRIBE(CDataManager, Component)
OPTIONAL_FIELDS(CDataManager, InGameDataHandler)

ChartTables& ChartTables::OfTheGame() {
    return Charts();
}

void CDataManager::LoadAllChartData(Action<> success, Action<> complete) {
    ForgetReplacedRows();
    curLoadCount = 0;
    maxLoadCount = static_cast<int>(ChartKeys().size());
    chartLoaded = std::move(success);
    allLoaded = std::move(complete);
    hasFailed = false;

    if (!InGameDataHandler) InGameDataHandler = GetOrAdd<lamp::InGameDataHandler>();
    lamp::InGameDataHandler& loader = *InGameDataHandler;
    loader.isDevelopBuild = Game().isDevelopBuild;
    loader.nickname = Game().Account().nickname;
    loader.loadSuccess.Add(this, &CDataManager::OnChartLoaded);
    loader.loadComplete.Add(this, &CDataManager::OnAllLoaded);
    loader.loadFailed.Add(this, &CDataManager::AskToReconnect);
    loader.whiteListChecked.Add(this, &CDataManager::OnWhiteListChecked);
    loader.LoadAllChartData();
    SetAllLocalChartData();
}

void CDataManager::OnChartLoaded() {
    ++curLoadCount;
    chartLoaded();
}

void CDataManager::OnAllLoaded() {
    chartLoaded = {};
    allLoaded.Take()();
}

void CDataManager::OnWhiteListChecked(bool isListed) {
    Game().isWhiteList = isListed;
}

void CDataManager::SetAllLocalChartData() {
    CSVLoader::LoadAll(*this);
}

bool CDataManager::SetChartData(const std::string& tableName, ReadRows rows, Action<> complete) {
    if (rows.empty()) return false;
    Start(SetChartDataRoutine(tableName, std::move(rows), std::move(complete)));
    return true;
}

Routine CDataManager::SetChartDataRoutine(std::string tableName, ReadRows rows, Action<> complete) {
    StoreChart(tableName, std::move(rows), [this](const std::string& chart, const std::string& fault) {
        HandleSetChartDataFailed(chart, fault);
    });
    co_await NextFrame();
    co_await NextFrame();
    complete();
}

void CDataManager::HandleSetChartDataFailed(const std::string& tableName, const std::string& error) {
    log.Error("error target : " + tableName + ", err : " + error);
    // Every chart is downloaded again at the next start; the player's own settings are not at fault.
    for (const std::string& key : ChartKeys()) settings.Remove(key);
    AskToReconnect();
}

void CDataManager::AskToReconnect() {
    hasFailed = true;
    Game().AskToReconnect();
}

}  // namespace lamp
