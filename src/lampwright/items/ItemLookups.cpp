#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemRecords.h"

namespace lamp {

template <class Row>
static const CItemDataBase* Find(const std::vector<const Row*>& chart, int id) {
    const auto row = std::ranges::find(chart, id, &Row::Data_Id);
    return row == chart.end() ? nullptr : *row;
}

static const CItemDataBase* FindPiece(const CDataManager& charts, int id, ItemType kind) {
    const CItemDataBase* piece = Find(charts.SuitItemDataList, id);
    return piece && piece->ItemType == kind ? piece : nullptr;
}

const CItemDataBase* CItemManager::GetItemData(int itemID) const {
    const CDataManager& charts = Charts();
    const int id = itemID;
    if (id < DataId::GoodsItem) return nullptr;
    if (id < DataId::WeaponItem) {
        const auto* goods = charts.DicGoodsData.Find(id);
        return goods ? *goods : nullptr;
    }
    if (id < DataId::ArmorItem) return Find(charts.WeaponItemDataList, id);
    if (id < DataId::CapItem) return Find(charts.ArmorItemDataList, id);
    if (id < DataId::GloveItem) return FindPiece(charts, id, ItemType::CapItem);
    if (id < DataId::ShoesItem) return FindPiece(charts, id, ItemType::GloveItem);
    if (id < DataId::WingItem) return FindPiece(charts, id, ItemType::ShoesItem);
    if (id < DataId::CostumeItem) return Find(charts.WingItemDataList, id);
    if (id < DataId::SuitItem) return Find(charts.CostumeItemDataList, id);
    if (id < DataId::AuraItem) return Find(charts.SuitSetDataList, id);
    if (id < DataId::ShopItem) return Find(charts.AuraItemDataList, id);
    if (id <= DataId::ItemMax) {
        const CItemDataBase* onSale = Find(charts.ShopItemDataList, id);
        return onSale ? onSale : Find(charts.EventShopDataList, id);
    }
    if (id < DataId::GotchaItem) return nullptr;
    if (id < DataId::GogoItem) return Find(charts.GotchaItemDataList, id);
    if (id < DataId::DecoItem) return Find(charts.GogoItemDataList, id);
    if (id < DataId::AtlasItem) return Find(charts.DecoItemDataList, id);
    if (id < DataId::ItemMax2) return Find(charts.AtlasStatDataList, id);
    if (id < DataId::Acc) return nullptr;
    if (id <= DataId::AccMax) return Find(charts.AccItemDataList, id);
    if (id <= DataId::EventShopItemMax) return Find(charts.EventShopDataList, id);
    if (id <= DataId::GoodsBoxMax) return Find(charts.GoodsBoxDataList, id);
    return nullptr;
}

std::shared_ptr<CUserItemDetailData> CItemManager::GetUserItemDetailData(const CItemDataBase* item) const {
    std::shared_ptr<CUserItemDetailData> entry;
    if (item) WithItemRecord(*item, [&](const auto& record) { entry = record.GetUserItemDetailData(item); });
    return entry;
}

double CItemManager::GetItemCount(const CItemDataBase* item) const {
    const auto entry = GetUserItemDetailData(item);
    return entry ? entry->Count : 0;
}

}  // namespace lamp
