#pragma once
#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/EquipPresets.h"

namespace lamp {

// The skills that the player owns, and which ones each preset has equipped. What gives a slot gives none when
// the skill is not owned or the slot not open.
class CUserSkillData : public UserRecord<CUserSkillData> {
 public:
    using Entry = std::shared_ptr<CUserSkillDetailData>;
    using Slot = AwakenedEntry::Slot;

    SharedList<CUserSkillDetailData> SkillDataList;
    EquipPresets DicEquipSkillIds;

    Entry GetUserSkillDetailData(int id) const { return FindEntry(SkillDataList, id); }
    Entry GetUserSkillDetailData(const CSkillData* skill) const;
    Slot GetStatAwakenDetailData(int slotId, const CSkillData* skill) const;
    std::vector<int>& GetEquipSkillIDs(int preset) { return DicEquipSkillIds[preset]; }
    int GetEquipSkillIDs(int preset, int slot) const { return DicEquipSkillIds.Get(preset, slot); }

    // These queue nothing.
    Entry AddUserSkillDetailData(const CSkillData* skill, double count);
    bool EquipActiveSkill(int preset, int slot, const CSkillData* skill);
    bool UnequipActiveSkill(int preset, int slot) { return DicEquipSkillIds.Put(preset, slot, 0); }

    // Opens a slot, and queues all skills.
    Slot CreateStatAwakenDetailData(int slotId, int grade, int statId, double statValue, bool isLock,
                                    const Entry& skill);

    using UserRecord::GetParam;
    ColumnBag GetParam(const CSkillData* skill);  // empty for a skill that is not owned
    ColumnBag GetSkillDataListParam() { return GetParam({"Skill_"}); }
    ColumnBag GetEquipSkillParam() { return GetParam({"Equip_"}); }
    ColumnBag GetEquipSkillParam(int preset) { return GetParam({"Equip_" + ToText(preset)}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserSkillData>& UserSkillData();

}  // namespace lamp
