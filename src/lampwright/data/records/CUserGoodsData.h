#pragma once
#include <memory>
#include <vector>

#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CGoodsData;

// The player's goods: a count of each kind.
class CUserGoodsData {
 public:
    using Entry = std::shared_ptr<CUserItemDetailData>;

    std::vector<Entry> ItemDataList;

    Entry GetUserItemDetailData(int id) const;
    Entry AddItem(const CGoodsData& goods, double amount);
};

}  // namespace lamp
