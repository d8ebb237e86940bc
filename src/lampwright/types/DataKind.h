#pragma once

namespace lamp {

// What an id of a chart, record or reward names. Skills and companions are no items.
enum class DataKind {
    None,
    Goods,
    Weapon,
    Armor,
    Cap,
    Glove,
    Shoes,
    Wing,
    Costume,
    SuitSet,
    Aura,
    ShopItem,
    Skill,
    RandomBox,
    Gogo,
    Decoration,
    AtlasStat,
    Partner,
    Accessory,
    EventShopItem,
    GoodsBox
};

DataKind KindOf(int id);

}  // namespace lamp
