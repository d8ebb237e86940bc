/*
 * Keeps the owned skills and the equipped ones of each preset, and reaches awakening slots through
 * the skill that owns them. Reading goes in steps: first the skill entries, then their slots, then
 * the presets. A null or unowned skill ends a slot lookup with none.
 */
#include "lampwright/data/records/CUserSkillData.h"

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

void CUserSkillData::Describe(RecordColumns& columns) {
    const auto& tunables = Tunables();
    columns.Entries("Skill_", lamp::SkillDataList(), SkillDataList);
    // This has to wait until the entries are read, and it walks the chart because the grade that
    // FillSlots needs is there. Skills without an entry are passed over.
    if (columns.IsReading())
        for (const CSkillData* skill : lamp::SkillDataList())
            if (const Entry owned = GetUserSkillDetailData(skill))
                owned->FillSlots(skill->Skill_Grade, tunables.Skill_Max_Awakening);
    DicEquipSkillIds.Describe(columns, tunables.Skill_Max_Preset, tunables.Skill_Max_Slot);
}

CUserSkillData::Entry CUserSkillData::GetUserSkillDetailData(const CSkillData* skill) const {
    return FindEntry(SkillDataList, skill);
}

CUserSkillData::Entry CUserSkillData::AddUserSkillDetailData(const CSkillData* skill, double count) {
    return AddToEntry(SkillDataList, skill, count);
}

// A null skill changes nothing and gives false. Whether the player owns the skill is not asked
// here, so that is for the caller to check.
bool CUserSkillData::EquipActiveSkill(int preset, int slot, const CSkillData* skill) {
    return skill && DicEquipSkillIds.Put(preset, slot, skill->Data_Id);
}

CUserSkillData::Slot CUserSkillData::GetStatAwakenDetailData(int slotId, const CSkillData* skill) const {
    const Entry owned = GetUserSkillDetailData(skill);
    return owned ? owned->GetStatAwakenDetailData(slotId) : nullptr;
}

CUserSkillData::Slot CUserSkillData::CreateStatAwakenDetailData(int slotId, int grade, int statId,
                                                                double statValue, bool isLock,
                                                                const Entry& skill) {
    if (!skill) return nullptr;
    const Slot slot = skill->AddStatAwakenDetailData(slotId, grade, statId, statValue, isLock);
    // Queued after the slot is added, so that the columns are gathered with it in them.
    Queue(GetSkillDataListParam());
    return slot;
}

ColumnBag CUserSkillData::GetParam(const CSkillData* skill) {
    return skill ? GetParam({"Skill_" + ToText(skill->Data_Id)}) : ColumnBag();
}

}  // namespace lamp
