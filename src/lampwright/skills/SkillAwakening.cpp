/*
 * Opens the awakening slots of a skill and rolls them anew, by way of one shared step that writes
 * the slot, saves the record and corrects the running stats. Opening takes the default stat at its
 * lowest value, while rolling picks a row at random and a value within its range. Both go through
 * SetSlot, which checks everything it needs before it changes anything.
 */
#include "lampwright/skills/SkillAwakening.h"

#include "engine/base/Random.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

static bool SetSlot(const CSkillData& skill, int slotId, const CAwakeningStatData* row, double value) {
    CUserSkillData& record = *UserSkillData();
    const auto entry = record.GetUserSkillDetailData(&skill);
    const CStatData* stat = row ? Charts().GetStatData(row->Stat_Type) : nullptr;
    if (!entry || !stat) return false;
    // The old stat has to be read before the slot is overwritten, since the buff manager is given
    // it along with the new one. A slot just being opened has none and passes None.
    const auto before = entry->GetStatAwakenDetailData(slotId);
    const auto previous = before ? static_cast<StatusType>(before->StatId) : StatusType::None;
    entry->SetAwakenDetailData(slotId, row->Grade, *stat, value, false);
    Records().AddSaveUserData(record, record.GetParam(&skill));
    const auto skills = InGameSkillManager::Instance();
    // A skill outside the current preset has no stats applied, so only its record changes.
    if (skills->IsEquipInGameActiveSkillData(skills->CurPresetNum, &skill))
        InGameBuffManager::Instance()->SetActiveSkillEquipAwakenStatData(
            previous, entry, entry->GetStatAwakenDetailData(slotId));
    return true;
}

bool OpenAwakenSlot(const CSkillData& skill, int slotId) {
    if (UserSkillData()->GetStatAwakenDetailData(slotId, &skill)) return false;
    const CAwakeningStatData* first = Charts().GetAwakeningStatDefaultData(skill.Skill_Grade);
    return first && SetSlot(skill, slotId, first, first->Min_Value);
}

bool AwakenSkillSlot(const CSkillData& skill, int slotId) {
    const auto slot = UserSkillData()->GetStatAwakenDetailData(slotId, &skill);
    if (!slot || slot->IsLock) return false;
    int grade = 1, stat = 1;
    Charts().GetRandomAwaken(grade, stat);
    const auto* row = Charts().GetAwakeningStatData(skill.Skill_Grade, static_cast<GradeType>(grade), stat);
    // With a range of 2 to 5 the roll lands somewhere between them, whereas a newly opened slot
    // starts at exactly its row's minimum.
    return row && SetSlot(skill, slotId, row, random.Real(row->Min_Value, row->Max_Value));
}

}  // namespace lamp
