#pragma once
#include <span>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// The hero's skills, in the battle scene. So far they are only learnt: none is in flight, and no dash is
// ready.
class InGameSkillManager : public Component {
 public:
    static Ref<InGameSkillManager> Instance() { return instance; }

    void SummonSkills(std::span<const CRewardDataBase> rewards);  // passes over the rest

    void SetActiveAllActiveSkillMeshRenderers(bool) {}  // of skills at work
    void ReleaseAllActiveSkills() {}
    bool IsDashComing() const { return false; }

    void Created() override { instance = this; }

 private:
    inline static Ref<InGameSkillManager> instance;
};

}  // namespace lamp
