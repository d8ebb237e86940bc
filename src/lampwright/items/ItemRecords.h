#pragma once
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/data/records/ShopRecords.h"

namespace lamp {

// Calls `use` with the player's record that keeps this item. Boxes are opened at once, accessories are kept
// one by one, and stats of the atlas with the profile: these have none.
template <class Use>
void WithItemRecord(const CItemDataBase& item, Use use) {
    CUserManager& users = Records();
    switch (item.ItemType) {
        case ItemType::GoodsItem:
            return use(*users.UserGoodsData);
        case ItemType::WeaponItem:
            return use(*users.UserWeaponData);
        case ItemType::ArmorItem:
            return use(*users.UserArmorData);
        case ItemType::CapItem:
            return use(*users.UserCapData);
        case ItemType::GloveItem:
            return use(*users.UserGloveData);
        case ItemType::ShoesItem:
            return use(*users.UserShoesData);
        case ItemType::WingItem:
            return use(*users.UserWingData);
        case ItemType::SuitSetItem:
            return use(*users.UserSuitData);
        case ItemType::CostumeItem:
            return use(*users.UserCostumeData);
        case ItemType::GogoItem:
            return use(*users.UserGogoData);
        case ItemType::DecoItem:
            return use(*users.UserDecoData);
        case ItemType::AuraItem:
            return use(*users.UserAuraData);
        case ItemType::ShopItem:
            break;
        default:
            return;
    }
    const auto* offer = dynamic_cast<const CShopItemData*>(&item);
    if (!offer) return;
    switch (offer->Shop_Type) {
        case ShopType::SuddenPackage:
            return use(*users.UserSuddenShopData);
        case ShopType::EventShop:
        case ShopType::EventPackage:
        case ShopType::EventAttendancePass:
            return use(*users.UserEventShopData);
        default:
            return use(*users.UserShopData);
    }
}

}  // namespace lamp
