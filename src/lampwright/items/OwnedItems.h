#pragma once
#include <map>
#include <string>
#include <vector>

#include "lampwright/items/InGameItems.h"
#include "lampwright/items/ItemLookups.h"

namespace lamp {

class CUserProfileData;

// What the player owns and wears. Each list holds every item once; lists change while items are gained, so
// who gains while walking one walks a copy.
class OwnedItems : public ItemLookups {
 public:
    using EquipList = std::vector<InGameEquipItemDataPtr>;
    using ItemList = std::vector<InGameItemDataPtr>;

    // Weapons, armour and wings: best grade first. Caps, gloves and shoes share a list, sorted by slot.
    EquipList InGameWeaponItemList, InGameArmorItemList, InGameSuitItemList, InGameAuraItemList,
        InGameSubSuitItemList, InGameWingItemList, InGameCostumeItemList;
    ItemList InGameGogoItemList, InGameDecoItemList;
    std::map<AccItemType, ItemList> InGameAccItemDataList;  // best grade first
    std::map<EquipItemType, InGameEquipItemDataPtr> DicInGameEquippedItemList;
    std::map<EquipItemType, InGameEquipItemDataPtr> DicRecommandInGameEquipItemList;  // the best of each slot
    Event<InGameEquipItemDataPtr> OnEquipItem, OnUnEquipItem;

    InGameEquipItemDataPtr GetInGameEquipItemData(const CEquipItemData* row) const;
    InGameEquipItemDataPtr GetInGameEquipItemData(EquipItemType equipItemType, int equipItemId) const;
    EquipList GetInGameEquipItemDataList(EquipItemType slot) const;  // empty for auras
    InGameEquipItemDataPtr GetInGameCostumeItemData(const CCostumeItemData* row) const;
    InGameItemDataPtr GetUserAccInGameData(AccItemType accItemType, int dataId, int subId) const;
    void SortAccItemDataList(AccItemType slot);

    // Takes off what was worn there. False when nothing changes.
    bool EquipItem(const InGameEquipItemDataPtr& item, bool bShowMsg);
    // Queues no save: mostly another one is put on next. False when it is not worn.
    bool UnEquipItem(const InGameEquipItemDataPtr& item);
    InGameEquipItemDataPtr GetCurEquippedInGameEquipItemData(EquipItemType slot) const;
    InGameEquipItemDataPtr GetCurEquippedInGameEquipItemData(const CEquipItemData* row) const;
    void SetCurEquippedInGameEquipItemData(const InGameEquipItemDataPtr& item);  // tells nobody
    void CheckAndAddRecommandItem(const InGameEquipItemDataPtr& item);
    InGameEquipItemDataPtr GetRecommandInGameEquipItemData(EquipItemType slot) const;
    bool AutoEquip();  // the best of each slot; false when all are worn

 protected:
    static CUserProfileData& Profile();

    // How the items of one kind are kept.
    struct Family {
        EquipList OwnedItems::*list;
        bool (*isBefore)(const InGameEquipItemDataPtr& one, const InGameEquipItemDataPtr& other);  // or none
        bool givesStats;     // from the moment it is gained
        bool isRecommended;  // when it is the best of its slot
    };
    static const Family* FamilyOf(const CItemDataBase& item);  // none: no equipment

    // Puts what is new into its list; none when it stands there already.
    InGameEquipItemDataPtr AddView(const CEquipItemData& row);
    InGameEquipItemDataPtr FindView(const CEquipItemData& row) const;
    bool AddItemView(const CItemDataBase* item);  // the same for excavated finds and decorations
    void ReleaseOwned();

 private:
    void TellOfCostume(const CEquipItemData& row) const;
};

}  // namespace lamp
