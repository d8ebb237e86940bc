#pragma once
#include "lampwright/items/ItemLookups.h"

namespace lamp {

// What the player owns: goods, items, skills and partners.
class CItemManager : public ItemLookups {
 public:
    Event<const CItemDataBase*, double> OnAddItem;  // the row and what was added, below 0 when it was spent

    void AddItem(const CItemDataBase* itemDataBase, double count);
    void Release() {}
};

}  // namespace lamp
