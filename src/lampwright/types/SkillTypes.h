/*
 * Numbers skill kinds and lab elements; the lab's None is 5, not zero.
 */
#pragma once

namespace lamp {

enum class SkillType { Active = 1, Passive = 2, PartnerSkill = 3 };

enum class SkillLabType { Fire = 1, Water = 2, Holy = 3, Dark = 4, None = 5 };

}  // namespace lamp
