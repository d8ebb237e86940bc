/*
 * Keeps the views of what the player owns, and puts equipment on and off. FamilyOf tells which
 * list a row belongs to and how that list is sorted; AddView uses this to insert a view that
 * shares the entry of the player's record. EquipItem takes off the old item, then updates the
 * maps, the profile and the buffs, queues the save and raises its event last. The recommended
 * items are collected along the way and put on by AutoEquip. The lists and both maps share the
 * same views, so ReleaseOwned clears them together.
 */
#include <algorithm>
#include <tuple>

#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

CUserProfileData& CItemManager::Profile() {
    return *UserProfileData();
}

// Expects a list of non-null shared pointers and passes the item itself to the test. Returns a
// pointer that shares ownership, or null.
template <class List, class Fits>
static typename List::value_type First(const List& list, Fits fits) {
    const auto found = std::ranges::find_if(list, [&](const auto& item) { return fits(*item); });
    return found == list.end() ? nullptr : *found;
}

// Gives an empty value for a missing key. Indexing the map instead would insert the key, and is
// not possible on a const map.
template <class Key, class Value>
static Value ValueOf(const std::map<Key, Value>& map, Key key) {
    const auto found = map.find(key);
    return found == map.end() ? Value{} : found->second;
}

// Grade decides first, then the higher id. Two equal rows are not better than each other, as
// sorted insertion requires of an ordering.
static bool IsBetter(const InGameEquipItemDataPtr& one, const InGameEquipItemDataPtr& other) {
    const CEquipItemData &a = *one->EquipItemData, &b = *other->EquipItemData;
    return std::tie(a.Grade, a.Data_Id) > std::tie(b.Grade, b.Data_Id);
}

static bool IsBeforeBySlot(const InGameEquipItemDataPtr& one, const InGameEquipItemDataPtr& other) {
    const EquipItemType a = one->EquipItemData->EquipItemType, b = other->EquipItemData->EquipItemType;
    return a == b ? IsBetter(one, other) : a < b;
}

// Maps an item type to its list and rules; null means that the item is no equipment. The table is
// static, so the returned pointers stay valid, and it holds member pointers, which each caller
// applies to its own manager. Without an ordering, as for suits, costumes and auras, new items go
// to the end of the list.
const CItemManager::Family* CItemManager::FamilyOf(const CItemDataBase& item) {
    static const Family weapons{&CItemManager::InGameWeaponItemList, IsBetter, true, true},
        armours{&CItemManager::InGameArmorItemList, IsBetter, true, true},
        pieces{&CItemManager::InGameSubSuitItemList, IsBeforeBySlot, false, false},
        wings{&CItemManager::InGameWingItemList, IsBetter, true, false},
        suits{&CItemManager::InGameSuitItemList, nullptr, true, true},
        costumes{&CItemManager::InGameCostumeItemList, nullptr, true, false},
        auras{&CItemManager::InGameAuraItemList, nullptr, true, true};
    switch (item.ItemType) {
        case ItemType::WeaponItem:
            return &weapons;
        case ItemType::ArmorItem:
            return &armours;
        case ItemType::CapItem:
        case ItemType::GloveItem:
        case ItemType::ShoesItem:
            return &pieces;
        case ItemType::WingItem:
            return &wings;
        case ItemType::SuitSetItem:
            return &suits;
        case ItemType::CostumeItem:
            return &costumes;
        case ItemType::AuraItem:
            return &auras;
        default:
            return nullptr;
    }
}

InGameEquipItemDataPtr CItemManager::FindView(const CEquipItemData& row) const {
    const Family* family = FamilyOf(row);
    if (!family) return nullptr;
    // The inner arrow binds first: the member pointer is read from the family and then applied to
    // this.
    return First(this->*family->list, [&](const CInGameEquipItemData& item) {
        return item.EquipItemData->Data_Id == row.Data_Id;
    });
}

InGameEquipItemDataPtr CItemManager::AddView(const CEquipItemData& row) {
    const Family* family = FamilyOf(row);
    // Null also tells the caller that the item was in its list before, so nothing is inserted
    // twice.
    if (!family || FindView(row)) return nullptr;
    // The view shares the record's entry, so later changes of count or level show in both. The
    // record should hold the entry by now, since a view made without one keeps a null entry.
    const auto entry = std::dynamic_pointer_cast<CUserEquipItemDetailData>(GetUserItemDetailData(&row));
    const auto item = std::make_shared<CInGameEquipItemData>(&row, entry, false);
    EquipList& list = this->*family->list;
    // Finds the place after all that are better or equal, which keeps the list sorted without
    // sorting it anew. In a list with grades 6, 5 and 3, a new item of grade 4 goes between 5 and
    // 3.
    const auto place = family->isBefore ? std::ranges::upper_bound(list, item, family->isBefore) : list.end();
    list.insert(place, item);
    return item;
}

bool CItemManager::AddItemView(const CItemDataBase* item) {
    if (!item) return false;
    // Whatever is not a GogoItem goes to the decorations, so callers must pass only these two
    // types.
    ItemList& list = item->ItemType == ItemType::GogoItem ? InGameGogoItemList : InGameDecoItemList;
    if (First(list,
              [=](const CInGameItemDataBase& owned) { return owned.ItemData->Data_Id == item->Data_Id; }))
        return false;
    list.push_back(std::make_shared<CInGameItemDataBase>(item, GetUserItemDetailData(item)));
    return true;
}

InGameEquipItemDataPtr CItemManager::GetInGameEquipItemData(const CEquipItemData* row) const {
    // A row without a slot is refused even if its family has a list. The costume lookup below goes
    // to FindView without this test.
    return row && row->EquipItemType != EquipItemType::None ? FindView(*row) : nullptr;
}

InGameEquipItemDataPtr CItemManager::GetInGameEquipItemData(EquipItemType equipItemType,
                                                            int equipItemId) const {
    return First(GetInGameEquipItemDataList(equipItemType), [&](const CInGameEquipItemData& item) {
        return item.EquipItemData->Data_Id == equipItemId;
    });
}

// Returns a copy, so callers may gain items while they walk it. Caps, gloves and shoes are
// filtered from their shared list and keep its order.
CItemManager::EquipList CItemManager::GetInGameEquipItemDataList(EquipItemType slot) const {
    switch (slot) {
        case EquipItemType::Weapon:
            return InGameWeaponItemList;
        case EquipItemType::Armor:
            return InGameArmorItemList;
        case EquipItemType::Wing:
            return InGameWingItemList;
        case EquipItemType::SuitSet:
            return InGameSuitItemList;
        default:
            break;
    }
    EquipList pieces;
    std::ranges::copy_if(InGameSubSuitItemList, std::back_inserter(pieces),
                         [=](const auto& item) { return item->EquipItemData->EquipItemType == slot; });
    return pieces;
}

InGameEquipItemDataPtr CItemManager::GetInGameCostumeItemData(const CCostumeItemData* row) const {
    return row ? FindView(*row) : nullptr;
}

// The cast is unchecked: use it only on entries of the accessory lists, which must have their
// detail data set.
static const CUserAccDetailData& Instance(const CInGameItemDataBase& accessory) {
    return static_cast<const CUserAccDetailData&>(*accessory.UserItemDetailData);
}

// The row alone is not enough to tell accessories apart, so Id and SubId must both match. A type
// with no list yet gives null.
InGameItemDataPtr CItemManager::GetUserAccInGameData(AccItemType accItemType, int dataId, int subId) const {
    return First(ValueOf(InGameAccItemDataList, accItemType), [&](const CInGameItemDataBase& item) {
        return Instance(item).Id == dataId && Instance(item).SubId == subId;
    });
}

void CItemManager::SortAccItemDataList(AccItemType slot) {
    const auto owned = InGameAccItemDataList.find(slot);
    if (owned == InGameAccItemDataList.end()) return;
    // Negated values turn the ascending sort into best first: grade 6 at level 3 gives (-6, -3,
    // id) and comes before grade 6 at level 1. The cast is needed because a scoped enum cannot be
    // negated.
    const auto key = [](const InGameItemDataPtr& item) {
        return std::tuple(-static_cast<int>(item->ItemData->Grade), -Instance(*item).Level,
                          item->ItemData->Data_Id);
    };
    // Stable, so accessories of the same row and level do not change places from one sort to the
    // next.
    std::ranges::stable_sort(owned->second, {}, key);
}

InGameEquipItemDataPtr CItemManager::GetCurEquippedInGameEquipItemData(EquipItemType slot) const {
    return ValueOf(DicInGameEquippedItemList, slot);
}

InGameEquipItemDataPtr CItemManager::GetCurEquippedInGameEquipItemData(const CEquipItemData* row) const {
    return row ? GetCurEquippedInGameEquipItemData(row->EquipItemType) : nullptr;
}

// Changes the map alone, not the flag, profile or buffs. A null item is ignored, so this cannot
// empty a slot.
void CItemManager::SetCurEquippedInGameEquipItemData(const InGameEquipItemDataPtr& item) {
    if (item) DicInGameEquippedItemList[item->EquipItemData->EquipItemType] = item;
}

InGameEquipItemDataPtr CItemManager::GetRecommendInGameEquipItemData(EquipItemType slot) const {
    return ValueOf(DicRecommendInGameEquipItemList, slot);
}

// What is equipped does not show while a costume covers it.
static void TellOfCostume(const CEquipItemData& row) {
    const CUserProfileData& profile = *UserProfileData();
    bool isCovered = profile.GetViewItemId(row.EquipItemType) > 0;
    // A suit fills the slots of its pieces, so a costume over any one of them is enough.
    if (const auto* suit = dynamic_cast<const CSuitSetData*>(&row))
        for (const int id : suit->Item_Id)
            if (const auto* piece = dynamic_cast<const CEquipItemData*>(Items().GetItemData(id)))
                isCovered |= profile.GetViewItemId(piece->EquipItemType) > 0;
    if (isCovered) Game().ShowAlertMsg(Texts().GetLocalizeText("Msg_AlreadyCostume"));
}

bool CItemManager::EquipItem(const InGameEquipItemDataPtr& item, bool showsMsg) {
    if (!item) return false;
    const CEquipItemData& row = *item->EquipItemData;
    const auto worn = GetCurEquippedInGameEquipItemData(&row);
    // The map keeps an item after it was taken off, so IsEquip must be tested too; otherwise the
    // same item could not be put on again.
    if (worn && worn->IsEquip && worn->EquipItemData->Data_Id == row.Data_Id) return false;
    // Must come before the new item is entered, as it clears the old one from the profile and the
    // buffs. It does nothing for null or for an item already off.
    UnequipItem(worn);
    SetCurEquippedInGameEquipItemData(item);
    CheckAndAddRecommendItem(item);
    item->IsEquip = true;
    Profile().SetEquipItemIds(row.EquipItemType, row.Data_Id);
    // Without a buff manager the item is still equipped, only no buffs are set.
    if (const auto buffs = InGameBuffManager::Instance()) {
        buffs->SetEquipItemBuff(item);
        buffs->SetEquipItemAwakenBuff(item);
    }

    if (row.EquipItemType == EquipItemType::Weapon) Quests().CheckAndAddQuest(ProgressType::EquipItem, 1, 1);
    if (row.EquipItemType == EquipItemType::Armor) Quests().CheckAndAddQuest(ProgressType::EquipItem, 2, 1);
    if (row.EquipItemType == EquipItemType::SuitSet) Quests().CheckAndAddQuest(ProgressType::EquipItem, 3, 1);
    if (showsMsg) TellOfCostume(row);
    // One save covers the whole exchange, as UnequipItem queues none itself.
    Records().AddSaveUserData(Profile(), Profile().GetParam());
    OnEquipItem.Raise(item);
    return true;
}

bool CItemManager::UnequipItem(const InGameEquipItemDataPtr& item) {
    if (!item || !item->IsEquip) return false;
    item->IsEquip = false;
    if (const auto buffs = InGameBuffManager::Instance()) {
        buffs->ReleaseEquipItemEquipStatBuff(item);
        buffs->ReleaseEquipItemAwakenBuff(item);
    }
    Profile().UnequipItem(item->EquipItemData);
    // During an exchange, listeners are called while the map still holds the old item, already
    // with IsEquip false.
    OnUnequipItem.Raise(item);
    return true;
}

// Rates an item by its first equip stat alone, or by its first owned stat when it has no equip
// stats; with neither it scores 0.
static double Score(const CInGameEquipItemData& item) {
    if (!item.EquipStatValues.empty()) return item.EquipStatValues[0];
    return item.HaveStatValues.empty() ? 0 : item.HaveStatValues[0];
}

void CItemManager::CheckAndAddRecommendItem(const InGameEquipItemDataPtr& item) {
    if (!item || item->EquipItemData->EquipItemType == EquipItemType::Wing) return;
    // A reference into the map: a slot seen for the first time starts as null and is filled at
    // once. On equal scores the earlier item stays.
    auto& best = DicRecommendInGameEquipItemList[item->EquipItemData->EquipItemType];
    if (!best || Score(*item) > Score(*best)) best = item;
}

int CItemManager::CurPresetNum() {
    // Writes the corrected number back: with a maximum of 5, a 0 becomes 1 and a 9 becomes 5. The
    // maximum must be at least 1, or std::clamp is undefined.
    return curPresetNum = std::clamp(curPresetNum, 1, maxPresetNum);
}

bool CItemManager::AutoEquip() {
    bool hasChanged = false;
    // Walks a copy, because EquipItem updates the recommendations while the loop runs. The
    // compound assignment does not short-circuit, so each slot gets its turn after a first
    // success.
    for (const auto& [slot, best] : std::map(DicRecommendInGameEquipItemList))
        hasChanged |= EquipItem(best, false);
    return hasChanged;
}

// Drops the views without raising events, releasing buffs or touching the profile. A new list must
// be added here too, or its old views would outlive the rest.
void CItemManager::ReleaseOwned() {
    for (EquipList* list :
         {&InGameWeaponItemList, &InGameArmorItemList, &InGameSuitItemList, &InGameAuraItemList,
          &InGameSubSuitItemList, &InGameWingItemList, &InGameCostumeItemList})
        list->clear();
    InGameGogoItemList.clear();
    InGameDecoItemList.clear();
    InGameAccItemDataList.clear();
    DicInGameEquippedItemList.clear();
    DicRecommendInGameEquipItemList.clear();
}

}  // namespace lamp
