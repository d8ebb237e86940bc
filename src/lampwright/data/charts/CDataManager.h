#pragma once
#include "engine/Component.h"
#include "lampwright/data/charts/ChartLookups.h"

namespace lamp {

// The one store of design data while the game runs, and all questions asked of it. It lives as long as the
// application root.
class CDataManager : public Component, public ChartLookups {
 public:
    void SetAllLocalChartData();
    void Release() {}  // all charts stay
};

}  // namespace lamp
