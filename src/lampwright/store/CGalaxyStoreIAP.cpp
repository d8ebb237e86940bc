/*
 * Buys through the Galaxy Store client and hands what was paid to HandlePaid of the base class.
 * Connect asks for the products, which Price needs, and for purchases still owned, so that
 * consumables paid for earlier are handed on as well.
 */
#include "lampwright/store/CGalaxyStoreIAP.h"

#include <algorithm>

namespace lamp {

void CGalaxyStoreIAP::Connect() {
    client.UseProduction();
    client.AskProducts([this](const std::vector<GalaxyProduct>& products) { galaxyProducts = products; });
    client.AskOwned([this](int error, const std::vector<GalaxyPurchase>& owned) {
        if (error != 0) return;
        for (const GalaxyPurchase& purchase : owned)
            if (purchase.isConsumable) HandlePaid({purchase.productId, purchase.purchaseId, ""});
    });
}

std::string CGalaxyStoreIAP::Price(const std::string& productId) const {
    const auto product = std::ranges::find(galaxyProducts, productId, &GalaxyProduct::id);
    return product == galaxyProducts.end() ? "" : product->priceText;
}

bool CGalaxyStoreIAP::Begin(const std::string& productId) {
    client.Pay(productId, [this, productId](int error, const GalaxyPurchase& purchase) {
        // Ends the request by its product, since nothing was paid that could be handed on.
        if (error != 0) return EndRequestOf(productId);
        HandlePaid({purchase.productId, purchase.purchaseId, ""});
    });
    return true;
}

}  // namespace lamp
