/*
 * Puts chart rows, together with what the player owns of them, on cards and buttons. The Setups
 * with only a row draw the pictures and blank the level and stars; those that also take a user
 * entry call them first and then add both. The item button works differently: it remembers the
 * goods and the price it shows, so that its colour can be worked out again when the player's items
 * change.
 */
#include "lampwright/ui/framework/ItemCards.h"

#include <cmath>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

DESCRIBE(UIInGameIconCard, CardFace)
DESCRIBE(UIInGameItemCard, CardFace)
DESCRIBE(UIInGameItemButton, Component, iconImage, nameText, countText)
DESCRIBE(UIInGameMonsterCard, Component, iconImage, typeImage)
DESCRIBE(UIInGameOwnedGoodsCard, Component, itemCard)
OPTIONAL_FIELDS(UIInGameOwnedGoodsCard, selectPanel)
DESCRIBE(UIInGameGradeStatInfoCard, Component, gradeIconImage, nameText, valueText)

static const CUserEquipItemDetailData* AsEquipment(const ItemEntry& entry) {
    // Gives null both for an empty entry and for one of another kind, so the two helpers below
    // answer 0 in either case.
    return dynamic_cast<const CUserEquipItemDetailData*>(entry.get());
}

static int LevelOfEquipment(const ItemEntry& entry) {
    const auto* equipment = AsEquipment(entry);
    return equipment ? equipment->Level : 0;
}

static int StarsOfEquipment(const ItemEntry& entry) {
    const auto* equipment = AsEquipment(entry);
    return equipment ? equipment->AwakenLevel : 0;
}

// Only these are awakened.
static bool HasStars(const CItemDataBase* item) {
    return item && (item->ItemType == ItemType::WeaponItem || item->ItemType == ItemType::ArmorItem);
}

// Goods have a colour, but no letter.
static bool HasLetter(const CItemDataBase& item) {
    return item.ItemType != ItemType::GoodsItem && item.ItemType != ItemType::GoodsBoxItem &&
           item.ItemType != ItemType::GotchaItem && item.ItemType != ItemType::ShopItem;
}

void UIInGameIconCard::Setup(const CRewardDataBase* reward) {
    if (!reward) return;
    // The first of the three that is set decides; a reward with none of them leaves the card as it
    // was.
    if (reward->itemData)
        Setup(reward->itemData);
    else if (reward->skillData)
        Setup(reward->skillData);
    else if (reward->partnerData)
        Setup(reward->partnerData);
}

void UIInGameIconCard::Setup(const CItemDataBase* item) {
    itemDataBase = item;
    // Without an item the former pictures stay, while ShowPlain still clears the level and stars.
    if (itemDataBase) ShowThing(itemDataBase->Grade, itemDataBase->Icon);
    // Has to follow ShowThing, which makes the badge visible again whenever it finds a picture.
    if (itemDataBase && !HasLetter(*itemDataBase)) gradeImage->visible = false;
    ShowPlain();
}

void UIInGameIconCard::Setup(const CSkillData* skill) {
    skillData = skill;
    if (skillData) ShowThing(skillData->Skill_Grade, skillData->Icon);
    ShowPlain();
}

void UIInGameIconCard::Setup(const CPartnerData* partner) {
    if (partner) ShowThing(partner->Grade, partner->Icon);
    ShowPlain();
}

void UIInGameIconCard::Setup(const CItemDataBase* item, ItemEntry userItem) {
    userItemDetailData = std::move(userItem);
    // Comes first for two reasons: it sets itemDataBase, which HasStars reads, and it blanks the
    // level that is written below.
    Setup(item);
    if (!HasStars(itemDataBase)) return;
    ShowLevel(LevelOfEquipment(userItemDetailData));
    // Something not owned reads "Lv.0" and has no star panel. Something owned but never awakened
    // has the panel, with all its stars off.
    SetAwakenPanel(userItemDetailData != nullptr, StarsOfEquipment(userItemDetailData));
}

void UIInGameIconCard::Setup(const CSkillData* skill, SkillEntry userSkill) {
    userSkillDetailData = std::move(userSkill);
    Setup(skill);
    // Skills of other types stay as the plain Setup left them, without level or stars.
    if (!skillData || skillData->Skill_Type != SkillType::Active) return;
    ShowLevel(userSkillDetailData ? userSkillDetailData->Level : 0);
    if (userSkillDetailData) ShowStars(userSkillDetailData->AwakenLevel);
}

void UIInGameIconCard::Setup(const CPartnerData* partner, const PartnerEntry& userPartner) {
    Setup(partner);
    ShowLevel(userPartner ? userPartner->Level : 0);
    if (userPartner) ShowStars(userPartner->AwakenLevel);
}

void UIInGameIconCard::SetAwakenPanel(bool isActive, int awakenLevel) {
    if (isActive)
        ShowStars(awakenLevel);
    else
        HideStars();
}

void UIInGameItemCard::Setup(const CItemDataBase* item) {
    itemDataBase = item;
    if (itemDataBase) ShowThing(itemDataBase->Grade, itemDataBase->Icon);
    if (itemDataBase && !HasLetter(*itemDataBase)) gradeImage->visible = false;
    ShowPlain();
}

void UIInGameItemCard::Setup(const CDropItemData* drop) {
    if (drop) Setup(drop->ItemData);
}

void UIInGameItemCard::Setup(const CItemDataBase* item, ItemEntry userItem) {
    userItemDetailData = std::move(userItem);
    Setup(item);
    // Both this and the next call read itemDataBase and userItemDetailData, so these must be in
    // place by now.
    SetLevelLine();
    SetAwakenPanel(userItemDetailData != nullptr);
}

void UIInGameItemCard::SetAwakenPanel(bool isActive) {
    // Other kinds of items get no star panel, even when they are owned.
    if (isActive && HasStars(itemDataBase))
        ShowStars(StarsOfEquipment(userItemDetailData));
    else
        HideStars();
}

void UIInGameItemCard::SetLevelLine() {
    if (!itemDataBase) return;
    const SystemScriptableData& tunables = Tunables();
    const int level = LevelOfEquipment(userItemDetailData);
    switch (itemDataBase->ItemType) {
        case ItemType::WeaponItem:
            // The cap is that of a fully awakened weapon, not of its present awakening. If the cap
            // is 300, level 245 reads "Lv.245" and only 300 reads "Lv.Max". LevelCap falls back to
            // 300 when no row matches.
            return ShowLevel(level,
                             LevelCap(WeaponLevelDataList(), &CWeaponLevelData::Weapon_Awakening_Level,
                                      &CWeaponLevelData::Weapon_Max_Level, tunables.Weapon_Max_Awakening));
        case ItemType::ArmorItem:
            return ShowLevel(level,
                             LevelCap(ArmorLevelDataList(), &CArmorLevelData::Armor_Awakening_Level,
                                      &CArmorLevelData::Armor_Max_Level, tunables.Armor_Max_Awakening));
        case ItemType::WingItem:
        case ItemType::SuitSetItem:
        case ItemType::CostumeItem:
            // These have no cap here, so the number is always written out.
            return ShowLevel(level);
        case ItemType::AccItem: {
            // Accessories have an entry type of their own, which AsEquipment isn't asked for, and
            // each row carries its own highest level.
            const auto* owned = dynamic_cast<const CUserAccDetailData*>(userItemDetailData.get());
            const auto* row = dynamic_cast<const CAccItemData*>(itemDataBase);
            return ShowLevel(owned ? owned->Level : 0, row ? row->Max_Level : 0);
        }
        default:
            // The level text stays empty, as Setup has just cleared it.
            return;
    }
}

// Without an icon the price stands in the middle.
static void ShowIconBeside(Text& price, Image& icon, bool isShown) {
    constexpr float besideIcon = 48;
    icon.Object().SetActive(isShown);
    const Ref<Rect> place = price.Get<Rect>();
    Insets insets = place->GetInsets();
    // Only the left side is ever changed. The right one serves as the measure, so switching back
    // and forth gives the same two places each time: with 12 on the right, the left is 48 with an
    // icon and 12 without.
    insets.left = isShown ? besideIcon : insets.right;
    place->SetInsets(insets);
}

void UIInGameItemButton::ShowAsTop(bool isTop) {
    ShowIconBeside(*countText, *iconImage, !isTop);
    SetGrey(Button(), isTop);
}

void UIInGameItemButton::ShowPrice(const CItemDataBase* goods, const std::string& action, double price) {
    // Brings back the icon and the normal look after a showing of the top level.
    ShowAsTop(false);
    price = std::trunc(price);  // as it is paid
    Setup(goods, action, CGameUtils::ToCurrencyString(price));
    // Must come after Setup, because ShowIcon in it sets payment to null. ColourPrice needs both
    // this and needed, so it is last.
    payment = goods;
    needed = price;
    ColourPrice();
}

void UIInGameItemButton::Created() {
    button = Button();
    Follow(Items(), &CItemManager::OnAddItem, &UIInGameItemButton::HandleAddItem);  // he earns meanwhile
}

void UIInGameItemButton::ColourPrice() {
    // Holding exactly the price is enough: with 1250 needed, 1250 is fine and 1249 turns the text
    // reddish.
    const bool isTooPoor = Items().GetItemCount(payment) < needed;
    countText->colour = isTooPoor ? Colour{1, 0.48f, 0.48f, 1} : Colour();
}

void UIInGameItemButton::ShowTopLevel(const std::string& action) {
    ShowAsTop(true);
    nameText->text = action;
    countText->text = Localized("Name_Max");
    // Takes away the reddish colour that a price too high may have left.
    SetCountTextColor({});
}

template <class Row>
void UIInGameItemButton::ShowIcon(const Row*& shown, const Row* row) {
    // Done before the early return, so that the former price is forgotten even when the icon stays
    // the same.
    payment = nullptr;
    // The caller's own field comes in as shown, by reference, and remembers the row last drawn.
    // The same Data_Id again, or no row, leaves the picture alone.
    if (!row || (shown && shown->Data_Id == row->Data_Id)) return;
    shown = row;
    ShowPicture(iconImage, AtlasType::IconAtlas, row->Icon);
}

void UIInGameItemButton::Setup(const CItemDataBase* item, const std::string& name, const std::string& count) {
    nameText->text = name;
    countText->text = count;
    // No item means a button with text only: the icon goes and the count moves to the middle.
    ShowIconBeside(*countText, *iconImage, item != nullptr);
    ShowIcon(itemDataBase, item);
}

void UIInGameItemButton::Setup(const CSkillData* skill, const std::string& name, const std::string& count) {
    nameText->text = name;
    countText->text = count;
    ShowIcon(skillData, skill);
}

void UIInGameItemButton::Setup(const CPartnerData* partner, const std::string& name,
                               const std::string& count) {
    nameText->text = name;
    countText->text = count;
    ShowIcon(partnerData, partner);
}

void UIInGameItemButton::Setup(const CAuraItemData* aura, const std::string& count) {
    countText->text = count;
    ShowIcon(auraItemData, aura);
}

void UIInGameMonsterCard::Setup(const CMonsterData& monsterData) {
    const bool isNormal = monsterData.Monster_Type == MonsterType::NormalMonster;
    ShowPicture(iconImage, AtlasType::IconAtlas, monsterData.Icon);
    // All types other than NormalMonster share the second badge.
    ShowPicture(typeImage, AtlasType::IconAtlas, isNormal ? "Icon_Etc_010" : "Icon_Etc_050");
}

void UIInGameOwnedGoodsCard::Setup(const CGoodsData* goods) {
    goodsData = goods;
    // Null is remembered in goodsData, but the card keeps its former picture.
    if (goodsData) itemCard->Setup(static_cast<const CItemDataBase*>(goodsData));
}

void UIInGameOwnedGoodsCard::SetActiveSelectPanel(bool isActive) {
    if (selectPanel) selectPanel->Object().SetActive(isActive);
}

void UIInGameGradeStatInfoCard::Setup(GradeType gradeType, const CStatData* statData, double value,
                                      bool removeDefaultValue) {
    if (!statData) gradeIconImage->Object().SetActive(true);
    // StatText needs a real row, so the case without one goes straight to the other Setup, which
    // empties both texts.
    if (!statData) return Setup(gradeType, statData, "");
    Setup(gradeType, statData, StatText(*statData, value, removeDefaultValue));
}

void UIInGameGradeStatInfoCard::Setup(GradeType gradeType, const CStatData* statData,
                                      const std::string& value) {
    nameText->text = statData ? Localized(statData->TextCode_Name) : "";
    valueText->text = statData ? value : "";
    // Without a stat the grade picture is left as it was.
    if (!statData) return;
    ShowPicture(gradeIconImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(gradeType));
}

}  // namespace lamp
