/*
 * Finds the player's record for an item and passes it to a callable. The row's type picks the
 * record, and shop offers are divided once more by their shop type. The callable must accept each
 * record type used here, because all branches are compiled, and must return void, because its
 * result is returned from a void function. For items without a record it is not called, so callers
 * set their default result beforehand.
 */
#pragma once
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/data/records/ShopRecords.h"

namespace lamp {

// Calls `use` with the player's record that keeps this item. Boxes are opened at once, accessories are kept
// one by one, and stats of the atlas with the profile: these have none.
template <class Use>
void WithItemRecord(const CItemDataBase& item, Use use) {
    switch (item.ItemType) {
        case ItemType::GoodsItem:
            return use(*UserGoodsData());
        case ItemType::WeaponItem:
            return use(*UserWeaponData());
        case ItemType::ArmorItem:
            return use(*UserArmorData());
        case ItemType::CapItem:
            return use(*UserCapData());
        case ItemType::GloveItem:
            return use(*UserGloveData());
        case ItemType::ShoesItem:
            return use(*UserShoesData());
        case ItemType::WingItem:
            return use(*UserWingData());
        case ItemType::SuitSetItem:
            return use(*UserSuitData());
        case ItemType::CostumeItem:
            return use(*UserCostumeData());
        case ItemType::GogoItem:
            return use(*UserGogoData());
        case ItemType::DecoItem:
            return use(*UserDecoData());
        case ItemType::AuraItem:
            return use(*UserAuraData());
        // Leaves the switch for the second one below, the only type to do so.
        case ItemType::ShopItem:
            break;
        default:
            return;
    }
    // The type alone does not give access to Shop_Type; a row that is no CShopItemData has no
    // record.
    const auto* offer = dynamic_cast<const CShopItemData*>(&item);
    if (!offer) return;
    switch (offer->Shop_Type) {
        case ShopType::SuddenPackage:
            return use(*UserSuddenShopData());
        case ShopType::EventShop:
        case ShopType::EventPackage:
        case ShopType::EventAttendancePass:
            return use(*UserEventShopData());
        // Shop types without a case of their own end up in the regular shop's record, newly added
        // ones included.
        default:
            return use(*UserShopData());
    }
}

}  // namespace lamp
