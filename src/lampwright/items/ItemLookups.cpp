#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemRecords.h"
#include "lampwright/types/DataKind.h"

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
    switch (KindOf(id)) {
        case DataKind::Goods: {
            const auto* goods = charts.DicGoodsData.Find(id);
            return goods ? *goods : nullptr;
        }
        case DataKind::Weapon:
            return Find(charts.WeaponItemDataList, id);
        case DataKind::Armor:
            return Find(charts.ArmorItemDataList, id);
        case DataKind::Cap:
            return FindPiece(charts, id, ItemType::CapItem);
        case DataKind::Glove:
            return FindPiece(charts, id, ItemType::GloveItem);
        case DataKind::Shoes:
            return FindPiece(charts, id, ItemType::ShoesItem);
        case DataKind::Wing:
            return Find(charts.WingItemDataList, id);
        case DataKind::Costume:
            return Find(charts.CostumeItemDataList, id);
        case DataKind::SuitSet:
            return Find(charts.SuitSetDataList, id);
        case DataKind::Aura:
            return Find(charts.AuraItemDataList, id);
        case DataKind::ShopItem: {
            const CItemDataBase* onSale = Find(charts.ShopItemDataList, id);
            return onSale ? onSale : Find(charts.EventShopDataList, id);
        }
        case DataKind::RandomBox:
            return Find(charts.GotchaItemDataList, id);
        case DataKind::Gogo:
            return Find(charts.GogoItemDataList, id);
        case DataKind::Decoration:
            return Find(charts.DecoItemDataList, id);
        case DataKind::AtlasStat:
            return Find(charts.AtlasStatDataList, id);
        case DataKind::Accessory:
            return Find(charts.AccItemDataList, id);
        case DataKind::EventShopItem:
            return Find(charts.EventShopDataList, id);
        case DataKind::GoodsBox:
            return Find(charts.GoodsBoxDataList, id);
        case DataKind::Skill:
        case DataKind::Partner:
        case DataKind::None:
            break;
    }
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
