#pragma once

namespace lamp {

struct CSkillData;

// One awakening slot of a skill by itself. False when the skill is not owned, or the slot cannot be used so;
// nothing has changed then. Who calls pays.
bool OpenAwakenSlot(const CSkillData& skill, int slotId);   // also before the skill's awakening comes to it
bool AwakenSkillSlot(const CSkillData& skill, int slotId);  // rolls its stat anew, unless it is locked

}  // namespace lamp
