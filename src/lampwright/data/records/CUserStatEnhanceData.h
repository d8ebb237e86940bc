#pragma once
#include <memory>

#include "lampwright/data/records/AwakenPresets.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/types/StatTypes.h"

namespace lamp {

struct CCharacterEnhanceDataBase;
struct CStatPoint2LevelData;
struct CSuperAwakenLevelData;

// The level that the hero has reached in one row of an enhancement chart.
struct CUserStatEnhanceDetailDataBase {
    int Id = 0;
    float Level = 0;
    bool IsMaxLevel = false;
    lamp::EnhanceType EnhanceType = lamp::EnhanceType::Attack;
};

// How far the hero's own stats are raised, and the bonuses that awakening has opened beside them, one set for
// each preset. What gives an entry or a slot gives none when the player does not have it.
class CUserStatEnhanceData : public UserRecord<CUserStatEnhanceData> {
 public:
    using Entry = std::shared_ptr<CUserStatEnhanceDetailDataBase>;
    using EntryList = SharedList<CUserStatEnhanceDetailDataBase>;
    using Slot = AwakenPresets::Slot;

    EntryList AttackEnhanceDataList, CriticalEnhanceDataList, CriticalDamageEnhanceDataList,
        VorqriticalEnhanceDataList, VorqriticalDamageEnhanceDataList, StatPointEnhanceDataList,
        StatPoint2EnhanceDataList, JewelStatEnhanceDataList, CloverStatEnhanceDataList,
        OrcStatEnhanceDataList, EssenceStatEnhanceDataList, PenetStatEnhanceDataList, PvPStatEnhanceDataList;
    int StatPoint2Level = 1;          // opens awakening slots
    double StatPoint2LevelCount = 0;  // used since the last such level
    int JewelStatLevel = 1;
    double JewelStatLevelCount = 0;
    AwakenPresets DicStatPoint2AwakenDataList{"StatPoint2Awaken"}, DicSuperAwakenDataList{"StatSuperAwaken"};

    Entry GetUserStatEnhanceDetailData(const CCharacterEnhanceDataBase* row) const;
    Entry CreateUserStatEnhanceDetailData(const CCharacterEnhanceDataBase* row, float level);
    // To that level, not by it. Queues the entry when `savesData` is set.
    Entry SetEnhanceData(const CCharacterEnhanceDataBase* row, float level, bool savesData);
    Entry SetEnhanceData(const CCharacterEnhanceDataBase* row, Entry entry, float level, bool savesData);
    // The one to raise next: one chart row follows another.
    Entry GetCurrentUserStatEnhanceDetailData(EnhanceType kind) const;

    // Raises the awakening level by one at most; a new level opens a slot in every preset. Queues all that.
    void AddStatPoint2LevelCount(double usage);

    Slot GetStatAwakenDetailData(int preset, const CStatPoint2LevelData* row) const;
    Slot GetStatAwakenDetailData(int preset, int slotId) const {
        return DicStatPoint2AwakenDataList.Find(preset, slotId);
    }
    Slot GetStatSuperAwakenDetailData(int preset, const CSuperAwakenLevelData* row) const;
    Slot GetStatSuperAwakenDetailData(int preset, int slotId) const {
        return DicSuperAwakenDataList.Find(preset, slotId);
    }
    // These queue what they open.
    Slot CreateStatAwakenDetailData(int preset, int slotId, int grade, int statId, double value, bool isLock);
    Slot CreateStatSuperAwakenDetailData(int preset, int slotId, int grade, int statId, double value,
                                         bool isLock);
    void CreateAllStatAwakenDetailData(int slotId, int grade, int statId, double value) {
        OpenInAllPresets(DicStatPoint2AwakenDataList, slotId, grade, statId, value);
    }
    void CreateAllStatSuperAwakenDetailData(int slotId, int grade, int statId, double value) {
        OpenInAllPresets(DicSuperAwakenDataList, slotId, grade, statId, value);
    }

    using UserRecord::GetParam;
    ColumnBag GetEnhanceDataParamToUseEnhanceData(const CCharacterEnhanceDataBase* row);
    ColumnBag GetEnhanceDataParamToUseEnhanceData(const CCharacterEnhanceDataBase* row, const Entry& entry);
    ColumnBag GetStatPointParam() { return GetParam({"StatPoint_"}); }
    ColumnBag GetStatPointLevelParam() { return GetStatPointParam(); }
    ColumnBag GetStatPoint2LevelParam() { return GetParam({"StatPoint2Level", "StatPoint2LevelCount"}); }
    ColumnBag GetJewelStatLevelParam() { return GetParam({"JewelStatLevel", "JewelStatLevelCount"}); }
    ColumnBag GetAwakenDataParam(int presetNum) {
        return GetParam({DicStatPoint2AwakenDataList.ColumnPrefix(presetNum)});
    }
    ColumnBag GetAwakenDataParam(int presetNum, const Slot& slot) {
        return SlotParam(DicStatPoint2AwakenDataList, presetNum, slot);
    }
    ColumnBag GetSuperAwakenDataParam(int presetNum) {
        return GetParam({DicSuperAwakenDataList.ColumnPrefix(presetNum)});
    }
    ColumnBag GetSuperAwakenDataParam(int presetNum, const Slot& slot) {
        return SlotParam(DicSuperAwakenDataList, presetNum, slot);
    }
    // Points in a stat that there is not are given back at once: CheckAndAddStatPoint.
    bool KeepsUnknown(const std::string& column) const override { return !column.starts_with("StatPoint_"); }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    void ReadOpenSlots(RecordColumns& columns);
    void OpenInAllPresets(AwakenPresets& presets, int slotId, int grade, int statId, double value);
    static ColumnBag SlotParam(const AwakenPresets& presets, int preset, const Slot& slot);
    EntryList* ListOf(EnhanceType kind);
    const EntryList* ListOf(EnhanceType kind) const {
        return const_cast<CUserStatEnhanceData*>(this)->ListOf(kind);
    }
};
const std::shared_ptr<CUserStatEnhanceData>& UserStatEnhanceData();

}  // namespace lamp
