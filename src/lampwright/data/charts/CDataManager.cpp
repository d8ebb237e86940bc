#include "lampwright/data/charts/CDataManager.h"

#include "lampwright/data/charts/LocalTables.h"

namespace lamp {

DESCRIBE(CDataManager, Component)

void CDataManager::SetAllLocalChartData() {
    CSVLoader::LoadAll(*this);
}

}  // namespace lamp
