/*
 * Gives the store front a handler that delivers one of a row paid late, and only then lets the
 * store settle, so that the handler is already in place.
 */
#include "lampwright/ui/store/LatePurchases.h"

#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

DESCRIBE(LatePurchases, Component)

void LatePurchases::Started() {
    const Ref<CIAPManager> front = CIAPManager::Instance();
    front->OnLatePurchase = {this, [](const CShopItemData* row) { Deliver(*row, 1); }};
    if (front->store) front->store->Settle();
}

}  // namespace lamp
