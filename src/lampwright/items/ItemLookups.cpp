/*
 * Turns an item id into its chart row, and a chart row into the player's entry and count. The
 * family that KindOf reads from the id picks the one chart to search, while the way from row to
 * entry runs through WithItemRecord, which goes by the row's type. Null passes through the whole
 * chain: an unknown id gives no row, no row gives no entry, and no entry counts as 0, so the calls
 * can be nested without checks between them.
 */
#include <algorithm>

#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemRecords.h"
#include "lampwright/types/DataKind.h"

namespace lamp {

// A linear search that returns the chart's own row, not a copy, or null when no row has the id.
template <class Row>
static const CItemDataBase* Find(const std::vector<const Row*>& chart, int id) {
    // The projection works on pointers too, as std::invoke dereferences them for a member pointer.
    const auto row = std::ranges::find(chart, id, &Row::Data_Id);
    return row == chart.end() ? nullptr : *row;
}

// Caps, gloves and shoes share one chart, so a row found by id must also have the type that the
// id's family promises.
static const CItemDataBase* FindPiece(int id, ItemType kind) {
    const CItemDataBase* piece = Find(SuitItemDataList(), id);
    return piece && piece->ItemType == kind ? piece : nullptr;
}

const CItemDataBase* CItemManager::GetItemData(int itemID) const {
    const int id = itemID;
    switch (KindOf(id)) {
        case DataKind::Goods: {
            // This lookup yields a pointer to the stored row pointer, hence the test before it is
            // dereferenced.
            const auto* goods = DicGoodsData().Find(id);
            return goods ? *goods : nullptr;
        }
        case DataKind::Weapon:
            return Find(WeaponItemDataList(), id);
        case DataKind::Armor:
            return Find(ArmorItemDataList(), id);
        case DataKind::Cap:
            return FindPiece(id, ItemType::CapItem);
        case DataKind::Glove:
            return FindPiece(id, ItemType::GloveItem);
        case DataKind::Shoes:
            return FindPiece(id, ItemType::ShoesItem);
        case DataKind::Wing:
            return Find(WingItemDataList(), id);
        case DataKind::Costume:
            return Find(CostumeItemDataList(), id);
        case DataKind::SuitSet:
            return Find(SuitSetDataList(), id);
        case DataKind::Aura:
            return Find(AuraItemDataList(), id);
        case DataKind::ShopItem: {
            // The regular shop wins when both charts know the id. The event family below searches
            // its own chart alone.
            const CItemDataBase* onSale = Find(ShopItemDataList(), id);
            return onSale ? onSale : Find(EventShopDataList(), id);
        }
        case DataKind::RandomBox:
            return Find(GotchaItemDataList(), id);
        case DataKind::Gogo:
            return Find(GogoItemDataList(), id);
        case DataKind::Decoration:
            return Find(DecoItemDataList(), id);
        case DataKind::AtlasStat:
            return Find(AtlasStatDataList(), id);
        case DataKind::Accessory:
            return Find(AccItemDataList(), id);
        case DataKind::EventShopItem:
            return Find(EventShopDataList(), id);
        case DataKind::GoodsBox:
            return Find(GoodsBoxDataList(), id);
        case DataKind::Skill:
        case DataKind::Partner:
        case DataKind::None:
            break;
    }
    return nullptr;
}

std::shared_ptr<CUserItemDetailData> CItemManager::GetUserItemDetailData(const CItemDataBase* item) const {
    std::shared_ptr<CUserItemDetailData> entry;
    // The lambda is generic because each record has its own type; entry stays null when the item
    // has no record.
    if (item) WithItemRecord(*item, [&](const auto& record) { entry = record.GetUserItemDetailData(item); });
    return entry;
}

double CItemManager::GetItemCount(const CItemDataBase* item) const {
    const auto entry = GetUserItemDetailData(item);
    return entry ? entry->Count : 0;
}

}  // namespace lamp
