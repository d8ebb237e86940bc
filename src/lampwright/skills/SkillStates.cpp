/*
 * Works out how long a skill must rest, from its chart row and the character's reduction for that
 * kind of skill. A reset reads the reduction at that moment, so a later change of stats does not
 * touch a rest already running.
 */
#include "lampwright/skills/SkillStates.h"

#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

InGameSkillData::InGameSkillData(const CSkillData* row, std::shared_ptr<CUserSkillDetailData> entry)
    : SkillData(row), UserSkillData(std::move(entry)), CoolTime(row ? row->CoolTime : 0) {}

int InGameSkillData::Id() const {
    return SkillData ? SkillData->Data_Id : 0;
}

bool InGameSkillData::IsCast() const {
    return SkillData && SkillData->Data_Id > 0 && SkillData->HaveStat_Id < 1;
}

// The reduction is a fraction: 10 seconds with 0.25 become 7.5. Without a buff manager the rest
// stays whole.
static float Shortened(float rest, double Status::*reduction) {
    const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance();
    return buffs ? rest - rest * static_cast<float>((*buffs->CharacterStatus.Status).*reduction) : rest;
}

// A gift that only gives a stat is not cast, so it has no rest.
static float RestOfGift(const CSkillData& row, double Status::*reduction) {
    return row.HaveStat_Id < 1 ? Shortened(row.CoolTime, reduction) : 0;
}

void InGameActiveSkillData::ResetCooltime() {
    if (SkillData) CoolTime = Shortened(SkillData->CoolTime, &Status::ActiveSkillCR_Per);
}

void InGamePassiveSkillData::ResetCooltime() {
    if (SkillData) CoolTime = RestOfGift(*SkillData, &Status::PassiveSkillCR_Per);
}

void InGamePartnerSkillData::ResetCooltime() {
    if (SkillData) CoolTime = RestOfGift(*SkillData, &Status::PartnerSkillCR_Per);
}

}  // namespace lamp
