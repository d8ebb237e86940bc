#pragma once
#include "engine/Component.h"

namespace lamp {

struct CItemDataBase;

// What an item is and how many of it the player has. The id alone decides the family of an item, and with it
// the chart and the record that hold it. Unknown items are none, and none has a count of 0.
class ItemLookups : public Component {
 public:
    const CItemDataBase* GetItemData(int itemID) const;
    double GetItemCount(const CItemDataBase* itemDataBase) const;
};

}  // namespace lamp
