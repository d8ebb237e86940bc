#pragma once
#include "lampwright/items/InGameItems.h"
#include "lampwright/ui/growth/AwakeningPanel.h"

namespace lamp {

// The awakening of a weapon or an armour: its slots, and the bonus that it gives once four of them are of the
// best grade.
class UIInGameEquipAwakeningEffectPanel : public AwakeningPanel {
 public:
    Ref<Rect> activeText, notActiveText;
    Ref<UIInGameStatInfoCard> uiInGameStatInfoCard;
    Ref<Button> returnButton;  // for the tab to hear
    const CEquipItemData* equipItemData = nullptr;
    std::shared_ptr<CUserEquipItemDetailData> userEquipItemDetailData;  // none: not owned

    UIInGameEquipAwakeningEffectPanel() : AwakeningPanel("SaveInGameData_EquipAwaken") {}
    const Ref<Button>& ReturnButton() const { return returnButton; }

    using AwakeningPanel::Setup;
    void Setup(const InGameEquipItemDataPtr& item);
    void Setup(const CEquipItemData* row, const std::shared_ptr<CUserEquipItemDetailData>& piece);

 protected:
    void SetupCards() override;
    void SetupButtonPanel() override;
    double Price(int lockedSlots) const override;
    void QueueSlots() override;
    void Apply(StatusType previous, const Slot& slot) override;
    void OnClickInfoButton() override;
    void OnTooFewDice() override;

 private:
    void SetupInfoPanel();
};

}  // namespace lamp
