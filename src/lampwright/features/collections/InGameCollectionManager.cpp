#include "lampwright/features/collections/InGameCollectionManager.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

DESCRIBE(InGameCollectionManager, Component)

void InGameCollectionManager::Setup() {
    TotalCollectionLevel = 0;
    for (int kind = 1; List* list = ListOf(static_cast<CollectionType>(kind)); ++kind) list->clear();
    CUserCollectionData& record = *Records().UserCollectionData;
    for (const CCollectionData* row : Charts().CollectionDataList) {
        List* list = ListOf(row->Collection_Type);
        if (!list) continue;
        const auto& collection = list->emplace_back(std::make_shared<InGameCollectionData>(
            InGameCollectionData{row, record.GetUserCollectionDetailData(row)}));
        TotalCollectionLevel += std::max(collection->CollectionLevel(), 0);
    }
}

InGameCollectionManager::List* InGameCollectionManager::ListOf(CollectionType kind) {
    return ListOfKind<List>(kind,
                            {&WeaponCollectionDataList, &ArmorCollectionDataList, &SkillCollectionDataList,
                             &PartnerCollectionDataList, &SpecialCollectionDataList});
}

}  // namespace lamp
