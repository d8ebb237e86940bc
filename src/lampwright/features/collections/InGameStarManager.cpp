#include "lampwright/features/collections/InGameStarManager.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

DESCRIBE(InGameStarManager, Component)

void InGameStarManager::Setup() {
    const CUserStarData& record = *Records().UserStarData;
    for (const auto& [element, rows] : Charts().DicStarDataList)
        for (const CStarData* row : rows)
            StarDataList.push_back(
                std::make_shared<InGameStarData>(InGameStarData{row, record.GetUserStarDetailData(row)}));
}

}  // namespace lamp
