#pragma once
#include "engine/Component.h"
#include "lampwright/data/charts/ChartFormulas.h"

namespace lamp {

class InGameDataHandler;

// The one store of design data while the game runs, and all questions asked of it. It lives as long as the
// application root.
class CDataManager : public Component, public ChartFormulas {
 public:
    Ref<lamp::InGameDataHandler> InGameDataHandler;  // made on the same object when a scene presets none

    // Loads every chart: `success` runs after each, `complete` once after the last. curLoadCount of
    // maxLoadCount charts are in.
    void LoadAllChartData(Action<> success, Action<> complete);
    void SetAllLocalChartData();

    // Builds one chart at once; `complete` runs two frames later. False when there are no rows to build.
    bool SetChartData(const std::string& tableName, ReadRows rows, Action<> complete);

    // False when a chart or a row of one could not be read. What the player owns of it must not be loaded
    // then.
    bool IsWhole() const { return !hasFailed; }

    void Release() {}  // all charts stay

 private:
    Routine SetChartDataRoutine(std::string tableName, ReadRows rows, Action<> complete);
    void HandleSetChartDataFailed(const std::string& tableName, const std::string& error);
    void OnChartLoaded();
    void OnAllLoaded();
    void OnWhiteListChecked(bool isListed);
    void AskToReconnect();

    Action<> chartLoaded, allLoaded;
    bool hasFailed = false;
};

CDataManager& Charts();

}  // namespace lamp
