#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"

namespace lamp {

// A slot of the preset in use: its skill, how long it still rests, and whether there is mana for it. Pressed,
// it is cast; an empty slot leads to where one is filled.
class UIInGameActiveSkillButton : public Component {
 public:
    Ref<lamp::Button> Button;
    Ref<Image> IconImage;
    Ref<Text> CoolTimeText;
    Ref<Image> GaugeImage;
    Ref<Rect> ManaPanel;
    Ref<Text> ManaText;
    Ref<UiFigure> SG;  // flashes with each cast
    int slotNum = 1;
    Ref<UIInGameContentsLockPanel> inGameContentsLockPanel;
    InGameActiveSkillDataPtr InGameActiveSkillData;

    void Setup(int slotNumber);
    void OnClickButton();
    void Created() override;
    void Enabled() override { Follow(true); }
    void Disabled() override { Follow(false); }
    void LateFrame() override;

 private:
    void Follow(bool on);
    void ShowSkill();
    void ShowRest();
    void HandleEquipSkill(int slot, const CSkillData*) { HandleUnEquipSkill(slot); }
    void HandleUnEquipSkill(int slot);
    void HandleUseActiveSkill(InGameActiveSkillDataPtr skill);
    void HandleFlashEnd(const FigureEntry&) { SG->Object().SetActive(false); }
};

// Shows how far a passive skill has rested.
class UIInGamePassiveSkillActivateCard : public Component {
 public:
    Ref<Image> iconImage, cooltimeImage;
    InGamePassiveSkillDataPtr inGamePassiveSkillData;

    void Setup(const InGamePassiveSkillDataPtr& skill);
    void LateFrame() override;
};

// The hero's skills at hand: the slots, the presets, and whether he casts and dashes by himself.
class UIInGameSkillPanel : public Component {
 public:
    Ref<Button> DashAutoButton;
    Ref<Image> DashAutoButtonOnImage, DashAutoButtonOffImage;
    Ref<Text> DashCooltimeText;
    Ref<Button> AutoButton;
    Ref<Image> AutoButtonOnImage, AutoButtonOffImage;
    std::vector<Ref<UIInGamePassiveSkillActivateCard>> inGamePassiveSkillActivateCards;
    Ref<Rect> quickSlotPanel;
    std::vector<Ref<UIInGamePresetButton>> ArrUIInGamePresetButtons;
    Ref<Button> loadoutButton;
    std::vector<Ref<UIInGameActiveSkillButton>> ArrUIInGameActiveSkillButtons;

    void Setup();
    void SetActiveQuickSlots(bool isActive) { quickSlotPanel->Object().SetActive(isActive); }
    void OnClickPresetButton(int presetNum);
    void OnClickLoadoutButton();  // to what the presets of all kinds are put together into
    void OnClickActiveSkillButton(int slotNum);
    void OnClickAutoButton();
    void OnClickDashAutoButton();
    void Created() override;
    void LateFrame() override;

 private:
    void SetupPassiveCards();
    void SetupAutoSkillButton();
    void SetupAutoDashButton();
    void SetupPresetButtons();
    void HandleAddSkill(const CSkillData* skill, double count);
    template <int number>
    void PressPreset() {
        OnClickPresetButton(number);
    }
};

}  // namespace lamp
