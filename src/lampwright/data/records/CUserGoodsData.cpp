#include "lampwright/data/records/CUserGoodsData.h"

#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

CUserGoodsData::Entry CUserGoodsData::GetUserItemDetailData(int id) const {
    for (const Entry& entry : ItemDataList)
        if (entry->Id == id) return entry;
    return nullptr;
}

CUserGoodsData::Entry CUserGoodsData::AddItem(const CGoodsData& goods, double amount) {
    if (const Entry owned = GetUserItemDetailData(goods.Data_Id)) {
        owned->Count += amount;
        return owned;
    }
    return ItemDataList.emplace_back(std::make_shared<CUserItemDetailData>(goods.Key, goods.Data_Id, amount));
}

}  // namespace lamp
