#include "lampwright/items/CItemManager.h"

#include <cmath>

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

static CUserGoodsData& Goods() {
    return *CGameManager::Instance()->UserManager()->UserGoodsData;
}

double CItemManager::GetItemCount(const CItemDataBase* itemDataBase) const {
    if (!itemDataBase) return 0;
    const auto entry = Goods().GetUserItemDetailData(itemDataBase->Data_Id);
    return entry ? entry->Count : 0;
}

void CItemManager::AddItem(const CItemDataBase* itemDataBase, double count) {
    if (!itemDataBase) return;
    const double whole = std::trunc(count);
    if (const auto* goods = dynamic_cast<const CGoodsData*>(itemDataBase)) Goods().AddItem(*goods, whole);
    OnAddItem.Raise(itemDataBase, whole);
}

}  // namespace lamp
