#pragma once
#include <vector>

#include "lampwright/battle/MonsterBase.h"

namespace lamp {

// Tells which living monsters a moving thing touches, such as a flying blade: each as it comes into the box
// around this object, in every step that it stays, and as it leaves. A monster that dies inside leaves it.
class ChildTriggerEvent : public Component {
 public:
    Vector2 size{1, 1}, offset;  // of the box, in the space of this object
    Event<Ref<MonsterBase>> OnEnter, OnStay, OnExit;

    void FixedStep() override;
    void Disabled() override { inside.clear(); }

 private:
    bool Touches(const MonsterBase& monster) const;
    std::vector<Ref<MonsterBase>> inside;
};

}  // namespace lamp
