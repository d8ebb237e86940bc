#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "engine/Event.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CAtlasStatData;
struct CEquipItemData;

// A level of the atlas: all that is kept of it.
struct CUserAtlasStatDetailData {
    int Level = 0;
};

// Who the hero is: his level, strength and grades, what he wears and what he shows. It also serves as a copy
// of another player's profile.
class CUserProfileData : public UserRecord<CUserProfileData> {
 public:
    using AccEntry = std::shared_ptr<CUserAccDetailData>;
    using AccSlots = std::map<AccItemType, AccEntry>;  // an emptied slot holds none

    std::string nickName;  // of another player
    int Level = 1;
    int64_t LastAccessTimestamp = 0;
    std::map<EquipItemType, int> EquipItemIds = NewSlots(DataId::WeaponItem, DataId::ArmorItem);
    std::map<EquipItemType, int> ViewItemIds = NewSlots(0, 0);
    std::map<int, int> EquipPartners;           // by slot, from old rows only
    std::map<int, AccSlots> EquipAccItemDatas;  // by preset, from 1
    double CombatPower = 0;                     // the highest reached
    int64_t LastResetTimestamp = 0;
    std::map<int, int> CharGradeLevels;  // by grade; -1: not yet held
    int Server = -1;
    std::string GuildName;
    std::shared_ptr<CUserAtlasStatDetailData> AtlasStatData = std::make_shared<CUserAtlasStatDetailData>();
    Event<int> OnAddLevel;                // the levels gained
    Event<int, int> OnChangeCharGradeId;  // grade, level

    void Init() override;

    // These queue nothing.
    int GetEquipItemId(EquipItemType slot) const { return Of(EquipItemIds, slot); }
    int GetViewItemId(EquipItemType slot) const { return Of(ViewItemIds, slot); }
    int GetEquipPartnerId(int slot) const { return Of(EquipPartners, slot); }
    void SetEquipItemIds(EquipItemType slot, int id) { EquipItemIds[slot] = id; }
    void SetViewItemIds(EquipItemType slot, int id) { ViewItemIds[slot] = id; }
    void EquipItem(const CEquipItemData* item, bool alsoShow);
    void UnequipItem(const CEquipItemData* item);  // a suit takes its caps, gloves and shoes along
    void EquipAccItem(int preset, AccItemType kind, const AccEntry& entry);
    void UnequipAccItem(int preset, AccItemType kind);
    const AccSlots* GetEquippedAccItems(int preset) const;
    AccEntry GetEquippedUserAccDetailData(int preset, AccItemType kind) const;
    bool IsEquippedAccItemInPreset(int preset, AccItemType kind) const {
        return GetEquippedUserAccDetailData(preset, kind) != nullptr;
    }
    bool SetCombatPower(double value);  // keeps the higher one
    int GetCharGradeLevel(int grade) const;
    // Whether he has the grade that something asks for; 0: it asks for none.
    bool HasCharGrade(int grade) const { return grade <= 0 || GetCharGradeLevel(grade) >= 0; }
    int GetCharMaxGradeLevel() const;
    int SetCharGradeLevel(int grade, int level);  // -1: there is no such grade

    // These queue what they change.
    int AddLevel(int count);  // nothing at the highest level
    bool EnhanceAtlasStat(const CAtlasStatData* atlas);
    void ChangeGuildName(const std::string& name);

    using UserRecord::GetParam;
    ColumnBag GetLevelParam() { return GetParam({"Level"}); }
    ColumnBag GetCombatPowerParam() { return GetParam({"CombatPower"}); }
    ColumnBag GetLastAccessTimestampParam() { return GetParam({"LastAccessTimestamp"}); }
    ColumnBag GetLastResetTimestampParam() { return GetParam({"LastResetTimestamp"}); }
    ColumnBag GetViewItemsParam() { return GetParam({"View_"}); }
    ColumnBag GetCharGradeLevelParam() { return GetParam({"CharGrade_"}); }
    ColumnBag GetEquipAccParam() { return GetParam({"EquipAcc_"}); }
    ColumnBag GetServerParam() { return GetParam({"Server"}); }
    ColumnBag GetGuildNameParam() { return GetParam({"GuildName"}); }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    template <class Map>
    static int Of(const Map& map, const typename Map::key_type& key) {
        const auto found = map.find(key);
        return found == map.end() ? 0 : found->second;
    }
    static std::map<EquipItemType, int> NewSlots(int weapon, int armor);
    static std::vector<int> CharGradeIds();
    void DescribeAccessories(RecordColumns& columns);
};
const std::shared_ptr<CUserProfileData>& UserProfileData();

}  // namespace lamp
