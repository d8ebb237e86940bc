#pragma once
#include "engine/Component.h"

namespace lamp {

struct CItemDataBase;

// What the player owns: goods, items, skills and partners.
class CItemManager : public Component {
 public:
    Event<const CItemDataBase*, double> OnAddItem;  // the row and what was added, below 0 when it was spent

    double GetItemCount(const CItemDataBase* itemDataBase) const;  // 0 for what he never had
    void AddItem(const CItemDataBase* itemDataBase, double count);
    void Release() {}
};

}  // namespace lamp
