#include "lampwright/items/CItemManager.h"

#include <cmath>

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

static CUserGoodsData& Goods() {
    return *CGameManager::Instance()->UserManager()->UserGoodsData;
}

void CItemManager::AddItem(const CItemDataBase* itemDataBase, double count) {
    if (!itemDataBase) return;
    const double whole = std::trunc(count);
    if (const auto* goods = dynamic_cast<const CGoodsData*>(itemDataBase)) Goods().AddItem(goods, whole);
    OnAddItem.Raise(itemDataBase, whole);
}

}  // namespace lamp
