/*
 * Finds the kind of an id by the range it falls into, with a binary search over a table of range
 * starts. An id below the first range, or in a gap between ranges, is None.
 */
#include "lampwright/types/DataKind.h"

#include <algorithm>
#include <iterator>

#include "lampwright/types/ItemTypes.h"

namespace lamp {

DataKind KindOf(int id) {
    using enum DataKind;
    struct Family {
        int first;
        DataKind kind;
    };
    // Rows must ascend by first, and each range ends where the next begins. None rows close a
    // range: ItemMax itself still counts as ShopItem because its row starts at ItemMax + 1, while
    // SkillMax is already outside.
    static constexpr Family families[] = {
        {DataId::GoodsItem, Goods},
        {DataId::WeaponItem, Weapon},
        {DataId::ArmorItem, Armor},
        {DataId::CapItem, Cap},
        {DataId::GloveItem, Glove},
        {DataId::ShoesItem, Shoes},
        {DataId::WingItem, Wing},
        {DataId::CostumeItem, Costume},
        {DataId::SuitItem, SuitSet},
        {DataId::AuraItem, Aura},
        {DataId::ShopItem, ShopItem},
        {DataId::ItemMax + 1, None},
        {DataId::Skill, Skill},
        {DataId::SkillMax, None},
        {DataId::GotchaItem, RandomBox},
        {DataId::GogoItem, Gogo},
        {DataId::DecoItem, Decoration},
        {DataId::AtlasItem, AtlasStat},
        {DataId::ItemMax2, None},
        {DataId::Partner, Partner},
        {DataId::PartnerMax, None},
        {DataId::Acc, Accessory},
        {DataId::EventShopItem, EventShopItem},
        {DataId::GoodsBox, GoodsBox},
        {DataId::GoodsBoxMax + 1, None},
    };
    // For DataId::Skill the search stops at the SkillMax row, and the row before it gives Skill.
    const auto next = std::ranges::upper_bound(families, id, {}, &Family::first);
    return next == std::begin(families) ? None : std::prev(next)->kind;
}

}  // namespace lamp
