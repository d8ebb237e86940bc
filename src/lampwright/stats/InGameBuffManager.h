#pragma once
#include "engine/Component.h"
#include "lampwright/items/InGameItems.h"
#include "lampwright/stats/Status.h"

namespace lamp {

// Sums every source of the hero's strength, once for each battle scene.
class InGameBuffManager : public Component {
 public:
    static Ref<InGameBuffManager> Instance() { return instance; }

    struct {
        lamp::Status Status;
    } CharacterStatus;                          // so far the default stats
    Event<double, double> OnChangeCombatPower;  // the new combat power, then the previous one

    // The sources are to come.
    void SetEquipItemBuff(const InGameEquipItemDataPtr&) {}
    void SetEquipItemAwakenBuff(const InGameEquipItemDataPtr&) {}
    void ReleaseEquipItemEquipStatBuff(const InGameEquipItemDataPtr&) {}
    void ReleaseEquipItemAwakenBuff(const InGameEquipItemDataPtr&) {}
    void SetCostumeItemBuff(const InGameEquipItemDataPtr&) {}
    void SetAdBuffs() {}

    void Created() override;

 private:
    inline static Ref<InGameBuffManager> instance;
};

}  // namespace lamp
