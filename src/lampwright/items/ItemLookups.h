#pragma once
#include <memory>

#include "engine/Component.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

class CDataManager;
class CUserManager;
struct CItemDataBase;
struct CUserItemDetailData;

// What an item is and how many of it the player has. The id alone decides the family of an item, and with it
// the chart and the record that hold it. Unknown items are none, and none has a count of 0.
class ItemLookups : public Component {
 public:
    const CItemDataBase* GetItemData(int itemID) const;
    // The player's own entry of an item, none for what he never had. Accessories have one each, see
    // OwnedItems.
    std::shared_ptr<CUserItemDetailData> GetUserItemDetailData(const CItemDataBase* itemDataBase) const;
    double GetItemCount(const CItemDataBase* itemDataBase) const;
};

}  // namespace lamp
