#pragma once
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"
#include "lampwright/ui/growth/AwakeningPanel.h"

namespace lamp {

// The awakenings of the character screen.

// Slots that open with the flare level.
class CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel : public PresetAwakeningPanel {
 public:
    CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel() : PresetAwakeningPanel("SaveInGameData_Awaken") {}

 protected:
    void SetupCards() override;
    double Price(int lockedSlots) const override;
    void QueueSlots() override;
    void Apply(StatusType previous, const Slot& slot) override;
    void OnClickInfoButton() override;
    int UsedPreset() const override;
    bool ChangePreset(int preset) override;
};

// Two menus: the hero's slots, and those of the planets.
class CUIInGameCharacterPopup_StatPoint2AwakenPanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    std::vector<Ref<CUIPanelBase>> panels;
    Ref<UIInGameContentsLockPanel> contentsLockPanel;  // of the second
    int menuIdx = 0;

    void Created() override;
    void Setup() override;
    void ClosePanel() override;
    void OnClickMenuButtons(int idx);

 private:
    Ref<CUIPanelBase> curOpenedPanel;
};

// Slots that open with the hero's level. A second kind of dice keeps stat and grade, and draws the value
// alone.
class CUIInGameCharacterPopup_SuperAwakenPanel : public PresetAwakeningPanel {
 public:
    Ref<UIInGameItemButton> valueRandomAwakenButton;
    Ref<UIButtonCtrl> valueRandomAwakenButtonCtrl;
    double blackDiceCost = 0;

    CUIInGameCharacterPopup_SuperAwakenPanel() : PresetAwakeningPanel("SaveInGameData_SuperAwaken") {}
    void Created() override;
    void HandlePointerDownCallback2();

 protected:
    void SetupCards() override;
    void SetupButtonPanel() override;
    double Price(int lockedSlots) const override;
    void QueueSlots() override;
    void Apply(StatusType previous, const Slot& slot) override;
    void OnClickInfoButton() override;
    void OnClickAwakenStatOpenButton() override;
    const CItemDataBase* Dice() const override;
    std::optional<Roll> DrawStat(const UIInGameStatAwakenSlot& slot) const override;
    int UsedPreset() const override;
    bool ChangePreset(int preset) override;

 private:
    static std::optional<Roll> RollOf(const UIInGameStatAwakenSlot& slot, int grade, int stat);
};

}  // namespace lamp
