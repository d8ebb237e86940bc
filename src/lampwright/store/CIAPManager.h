#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

enum class StoreType { None = 0, IOS = 1, GoogleStore = 2, OneStore = 3, GalaxyStore = 12 };

// Purchases at the store that the build belongs to; the desktop has none.
class CIAPManager : public Singleton<CIAPManager> {
 public:
    StoreType storeType = StoreType::None;

    void Initailize() {}
    void RestorePurchase(Action<> complete) { complete(); }
};

}  // namespace lamp
