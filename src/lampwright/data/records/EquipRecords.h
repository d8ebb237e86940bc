#pragma once
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

// The records of the equipment that the player owns, a table for each slot of the hero. An item stays owned
// when its count has fallen to 0. What gives an entry gives none for an item that is not owned.

struct CUserWingItemDetailData : CUserEquipItemDetailData {
    int FailedCount = 0;  // attempts to enhance it since the last success

    CUserWingItemDetailData() = default;
    CUserWingItemDetailData(int id, double count, int level = 0, int failedCount = 0)
        : CUserEquipItemDetailData(id, count, level), FailedCount(failedCount) {}
    void Describe(RecordColumns& columns) override {
        CUserEquipItemDetailData::Describe(columns);
        COLUMNS(FailedCount)
    }
};

template <class Item = CUserEquipItemDetailData>
class EquipRecord : public CUserDataBase {
 public:
    using Entry = std::shared_ptr<Item>;

    SharedList<Item> ItemDataList;

    Entry GetUserItemDetailData(const CItemDataBase* item) const {
        return item && item->Data_Id > 0 ? FindEntry(ItemDataList, item) : nullptr;
    }
    Entry AddItem(const CItemDataBase* item, double count) {  // queues nothing
        return AddToEntry(ItemDataList, item, count);
    }
    using CUserDataBase::GetParam;
    ColumnBag GetParam(const CItemDataBase* item) {
        return item ? GetParam({prefix + ToText(item->Data_Id)}) : ColumnBag();
    }

 protected:
    explicit EquipRecord(std::string prefix) : prefix(std::move(prefix)) {}
    // Awakening is written for every item, but means nothing to most.
    template <class Chart>
    void DescribeItems(RecordColumns& columns, const Chart& chart) {
        columns.Entries(prefix, chart, ItemDataList);
        if (!columns.IsReading()) return;
        for (const Entry& item : ItemDataList) {
            item->AwakenLevel = 0;
            item->AwakenDataList.clear();
        }
    }

    std::string prefix;  // of the column of an item; its id follows
};

// Weapons and armour, which awakening gives bonuses.
class AwakenedEquipRecord : public EquipRecord<> {
 public:
    using Slot = AwakenedEntry::Slot;

    Slot GetStatAwakenDetailData(int slotId, const CItemDataBase* item) const {
        return GetStatAwakenDetailData(slotId, GetUserItemDetailData(item));
    }
    static Slot GetStatAwakenDetailData(int slotId, const Entry& entry) {
        return entry ? entry->GetStatAwakenDetailData(slotId) : nullptr;
    }
    // Opens a slot and queues the record that holds the entry, whichever of the two is asked.
    static Slot CreateStatAwakenDetailData(int slotId, int grade, int statId, double statValue, bool isLock,
                                           const Entry& entry);

 protected:
    AwakenedEquipRecord(std::string prefix, int firstItem) : EquipRecord(std::move(prefix)) {
        ItemDataList.push_back(std::make_shared<CUserEquipItemDetailData>(firstItem, 1));
    }
    template <class Chart>
    void DescribeAwakenedItems(RecordColumns& columns, const Chart& chart);
};

class CUserWeaponData : public UserRecord<CUserWeaponData, AwakenedEquipRecord> {
 public:
    CUserWeaponData() : UserRecord("Weapon_", DataId::WeaponItem) {}

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserWeaponData>& UserWeaponData();

class CUserArmorData : public UserRecord<CUserArmorData, AwakenedEquipRecord> {
 public:
    CUserArmorData() : UserRecord("Armor_", DataId::ArmorItem) {}

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserArmorData>& UserArmorData();

class CUserSuitData : public UserRecord<CUserSuitData, EquipRecord<>> {
 public:
    CUserSuitData() : UserRecord("Suit_") {}

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserSuitData>& UserSuitData();

class CUserAuraData : public UserRecord<CUserAuraData, EquipRecord<>> {
 public:
    bool IsEquipCostume = true;  // the hero shows his aura

    CUserAuraData() : UserRecord("Aura_") {}

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserAuraData>& UserAuraData();

class CUserWingData : public UserRecord<CUserWingData, EquipRecord<CUserWingItemDetailData>> {
 public:
    CUserWingData() : UserRecord("Wing_") {}

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserWingData>& UserWingData();

class CUserCostumeData : public UserRecord<CUserCostumeData, EquipRecord<>> {
 public:
    CUserCostumeData() : UserRecord("Costume_") {}

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserCostumeData>& UserCostumeData();

// These have no table: what they hold lasts as long as the process.
class MemoryEquipRecord : public EquipRecord<> {
 public:
    MemoryEquipRecord() : EquipRecord("") {}

 protected:
    void Describe(RecordColumns&) override {}
};
class CUserCapData : public UserRecord<CUserCapData, MemoryEquipRecord> {};
const std::shared_ptr<CUserCapData>& UserCapData();
class CUserGloveData : public UserRecord<CUserGloveData, MemoryEquipRecord> {};
const std::shared_ptr<CUserGloveData>& UserGloveData();
class CUserShoesData : public UserRecord<CUserShoesData, MemoryEquipRecord> {};
const std::shared_ptr<CUserShoesData>& UserShoesData();

}  // namespace lamp
