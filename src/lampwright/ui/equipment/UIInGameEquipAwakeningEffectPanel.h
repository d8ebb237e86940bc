#pragma once
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/InGameItems.h"
#include "lampwright/ui/growth/OwnedAwakeningPanel.h"

namespace lamp {

// The awakening of a weapon or an armour: its slots, and the bonus that it gives once four of them are of the
// best grade.
class UIInGameEquipAwakeningEffectPanel : public BonusAwakeningPanel {
 public:
    const CEquipItemData* equipItemData = nullptr;
    std::shared_ptr<CUserEquipItemDetailData> userEquipItemDetailData;  // none: not owned

    UIInGameEquipAwakeningEffectPanel() : BonusAwakeningPanel("SaveInGameData_EquipAwaken") {}

    void Setup() override;
    void Setup(const InGameEquipItemDataPtr& item);
    void Setup(const CEquipItemData* row, const std::shared_ptr<CUserEquipItemDetailData>& piece);

 protected:
    GradeType Grade() const override { return equipItemData->Grade; }
    Bonus GetBonus() const override;
    const AwakenedEntry* Entry() const override { return userEquipItemDetailData.get(); }
    void SetupCards() override;
    void QueueSlots() override;
    void Apply(StatusType previous, const Slot& slot) override;
};

}  // namespace lamp
