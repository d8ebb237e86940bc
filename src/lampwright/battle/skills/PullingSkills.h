#pragma once
#include "lampwright/battle/skills/ClipSkill.h"

namespace lamp {

// Skills that move foes. Bosses are struck, but stay where they are.

// A net thrown ahead. Its second blow hauls everybody in it onto a ring around its middle; awakened, it also
// catches behind its caster, and at last all around.
class NetSkill : public ClipSkill {
 public:
    void LateFrame() override;

 protected:
    void Begin() override;
    void Hit(SkillDamageType kind) override;

 private:
    Targets Caught() const;
    Targets caught;
    int blows = 0;
    float hauled = 0;  // seconds
};

// A field that draws everybody near its caster towards its middle, a little with each blow.
class FieldSkill : public ClipSkill {
 public:
    void Frame() override;

 protected:
    void Begin() override;
    void Hit(SkillDamageType kind) override;

 private:
    Targets drawn;
    float pulled = 0;  // seconds
};

}  // namespace lamp
