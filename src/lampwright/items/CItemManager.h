#pragma once
#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/SaveQueue.h"
#include "lampwright/items/InGameItems.h"

namespace lamp {

class CUserProfileData;

// The bag: what an item is, what the player owns and wears, and the one door through which he gains and
// spends. What is done with it has headers of its own, from ItemEnhancing.h to ShopPurchases.h. The manager
// lives as long as the application; its lists are built from the records and the charts each time the battle
// scene starts, and empty after a log-out.
class CItemManager : public Component {
 public:
    using EquipList = std::vector<InGameEquipItemDataPtr>;
    using ItemList = std::vector<InGameItemDataPtr>;
    static constexpr const char* accPresetKey = "accPresetNum";  // where old versions kept the preset
    static constexpr int maxPresetNum = 4;                       // of accessories

    bool isInitialized = false;
    Event<> OnInitialized;  // once

    void Init();
    void Setup();
    void Release();

    // What an item is and how many of it the player has. The id alone decides the family of an item, and with
    // it the chart and the record that hold it. Unknown items are none, and none has a count of 0.
    const CItemDataBase* GetItemData(int itemID) const;
    // The player's own entry of an item, none for what he never had. Accessories have one each, see below.
    std::shared_ptr<CUserItemDetailData> GetUserItemDetailData(const CItemDataBase* itemDataBase) const;
    double GetItemCount(const CItemDataBase* itemDataBase) const;
    CRewardDataBase RewardOf(int id, double count) const;  // so much of an item, a skill or a partner

    // What he owns. Each list holds every item once; lists change while items are gained, so who gains while
    // walking one walks a copy. Weapons, armour and wings: best grade first. Caps, gloves and shoes share a
    // list, sorted by slot.
    EquipList InGameWeaponItemList, InGameArmorItemList, InGameSuitItemList, InGameAuraItemList,
        InGameSubSuitItemList, InGameWingItemList, InGameCostumeItemList;
    ItemList InGameGogoItemList, InGameDecoItemList;
    std::map<AccItemType, ItemList> InGameAccItemDataList;  // best grade first
    InGameItemDataPtr inGameCraftAccItemData;               // the one that he fights for, see AccCraft.h

    InGameEquipItemDataPtr GetInGameEquipItemData(const CEquipItemData* row) const;
    InGameEquipItemDataPtr GetInGameEquipItemData(EquipItemType equipItemType, int equipItemId) const;
    EquipList GetInGameEquipItemDataList(EquipItemType slot) const;  // empty for auras
    InGameEquipItemDataPtr GetInGameCostumeItemData(const CCostumeItemData* row) const;
    InGameItemDataPtr GetUserAccInGameData(AccItemType accItemType, int dataId, int subId) const;
    void SortAccItemDataList(AccItemType slot);

    // What he wears. Accessories are worn by presets, see Accessories.h.
    std::map<EquipItemType, InGameEquipItemDataPtr> DicInGameEquippedItemList;
    std::map<EquipItemType, InGameEquipItemDataPtr> DicRecommendInGameEquipItemList;  // the best of each slot
    int curPresetNum = 1;   // in use, which a content may have brought: the record keeps the player's own
    int PrevPresetNum = 0;  // in use before the last change; 0: there was none
    Event<InGameEquipItemDataPtr> OnEquipItem, OnUnequipItem;

    // Takes off what was worn there. False when nothing changes.
    bool EquipItem(const InGameEquipItemDataPtr& item, bool showsMsg);
    // Queues no save: mostly another one is put on next. False when it is not worn.
    bool UnequipItem(const InGameEquipItemDataPtr& item);
    InGameEquipItemDataPtr GetCurEquippedInGameEquipItemData(EquipItemType slot) const;
    InGameEquipItemDataPtr GetCurEquippedInGameEquipItemData(const CEquipItemData* row) const;
    void SetCurEquippedInGameEquipItemData(const InGameEquipItemDataPtr& item);  // tells nobody
    void CheckAndAddRecommendItem(const InGameEquipItemDataPtr& item);
    InGameEquipItemDataPtr GetRecommendInGameEquipItemData(EquipItemType slot) const;
    bool AutoEquip();    // the best of each slot; false when all are worn
    int CurPresetNum();  // one that exists

    // What he gains, and with a negative count spends: it changes his record and queues the change, opens
    // boxes, and tells quests and listeners. Fractions of a count are dropped. Nothing stops a count from
    // falling below 0: who spends asks first whether there is enough. What was gained is added to `results`,
    // for boxes what was in them.
    void AddItem(const CItemDataBase* item, double count, Rewards* results = nullptr,
                 SaveDataType saveDataType = SaveDataType::Immediately);
    void AddItem(int itemID, double count, Rewards* results = nullptr,
                 SaveDataType saveDataType = SaveDataType::Immediately) {
        AddItem(GetItemData(itemID), count, results, saveDataType);
    }
    void AddItem(const CDropItemData& drop, Rewards* results = nullptr) {
        AddItem(drop.ItemData, drop.Count, results);
    }
    void AddItems(std::span<const CDropItemData> drops, Rewards* results = nullptr,
                  SaveDataType saveDataType = SaveDataType::Immediately);
    // Passes over skills and partners.
    void AddItems(std::span<const CRewardDataBase> rewards, Rewards* results = nullptr,
                  SaveDataType saveDataType = SaveDataType::Immediately);
    // Items, and in the battle scene skills and partners too.
    void AddRewards(const Rewards& rewards, Rewards* results = nullptr,
                    SaveDataType saveDataType = SaveDataType::Immediately);
    // Queues the player's entry of an item, which somebody has changed.
    void Save(const CItemDataBase& item, SaveDataType saveDataType = SaveDataType::Immediately);

    Event<const CItemDataBase*, double> OnAddItem;          // after the change; below 0 when it was spent
    Event<> OnAdSkip;                                       // advertisements are paid off
    Event<InGameEquipItemDataPtr, int> OnEnhanceEquipItem;  // weapons and armour, and the added levels
    Event<InGameEquipItemDataPtr, int> OnAwakenEquipItem;   // and the added awakening levels

    // Levels grant stat points. What is missing is given, what is too much is taken; tells how many.
    double CheckAndAddStatPoint();
    void HandleChangePlayerLevel(int addLevel);
    void RechargeTicketItems();  // for the day

 private:
    // How the items of one kind are kept.
    struct Family {
        EquipList CItemManager::*list;
        bool (*isBefore)(const InGameEquipItemDataPtr& one, const InGameEquipItemDataPtr& other);  // or none
        bool givesStats;     // from the moment it is gained
        bool isRecommended;  // when it is the best of its slot
    };
    static const Family* FamilyOf(const CItemDataBase& item);  // none: no equipment
    static CUserProfileData& Profile();

    // Puts what is new into its list; none when it stands there already.
    InGameEquipItemDataPtr AddView(const CEquipItemData& row);
    InGameEquipItemDataPtr FindView(const CEquipItemData& row) const;
    bool AddItemView(const CItemDataBase* item);  // the same for excavated finds and decorations

    void SetupAccPreset();
    template <class Record>
    void SetupOwned(const Record& record);
    template <class Record>
    void SetupWorn(const Record& record, EquipItemType slot);
    void SetupWings();
    void SetupPieces();
    void OwnPieces(const std::vector<int>& ids);
    void SetupAccessories();
    void ReleaseOwned();

    bool Keep(const CItemDataBase& item, double count);
    void ShowEquipment(const CEquipItemData& row);
    void GainPieces(const std::vector<int>& ids);
    void HandleAdSkip();
    void OpenRandomBox(const CGotchaItemData& box, double count, Rewards* results, SaveDataType saveDataType);
    void OpenGoodsBox(const CGoodsBoxData& box, double count, Rewards* results);
};

CItemManager& Items();

}  // namespace lamp
