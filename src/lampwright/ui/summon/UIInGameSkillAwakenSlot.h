#pragma once
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/growth/AwakenSlots.h"

namespace lamp {

// One awakening slot of a skill by itself, with prices of its own for opening it and for rolling its stat.
class UIInGameSkillAwakenSlot : public Component {
 public:
    Ref<UIInGameStatAwakenSlot> uiInGameStatAwakenSlot;
    Ref<UIInGameItemButton> openButton, awakenButton;  // the second once it is open

    void Setup(const CSkillData* skill, const CSkillAwakeningData& prices);
    void Created() override;

 private:
    void OnClickOpenButton();
    void OnClickAwakenButton();
    void OnClickLockButton();
    void Show();
    const CSkillData* skillData = nullptr;
    CSkillAwakeningData skillAwakeningData;
};

}  // namespace lamp
