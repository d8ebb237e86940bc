#pragma once
#include <span>

#include "engine/Component.h"
#include "lampwright/items/Rewards.h"

namespace lamp {

// The hero's skills, in the battle scene. So far they are only learnt.
class InGameSkillManager : public Component {
 public:
    static Ref<InGameSkillManager> Instance() { return instance; }

    void SummonSkills(std::span<const CRewardDataBase> rewards);  // passes over the rest

    // Of skills at work, once there are any.
    void SetActiveAllActiveSkillMeshRenderers(bool) {}
    void ReleaseAllActiveSkills() {}

    void Created() override { instance = this; }

 private:
    inline static Ref<InGameSkillManager> instance;
};

}  // namespace lamp
