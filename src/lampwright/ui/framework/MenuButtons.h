#pragma once
#include <string>

#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIRedDot.h"

namespace lamp {

// The buttons by which popups switch between their tabs, kinds and presets. They only draw the two looks; the
// popup decides which one is on.
class UIInGameMenuButton : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> offImage, onImage;
    Ref<Text> text;
    Ref<UIRedDot> uiRedDot;
    Ref<Rect> lockPanel;
    Curve animCurve{
        {{0, 0.85f}, {0.4f, 1.08f}, {1, 1}}};  // of the picture and the label when it is switched on
    float animTimeLength = 0.4f;
    float curTime = 0;
    bool isAnimStarted = false, isLooping = false;
    Colour textOffColor;

    const Ref<lamp::Button>& Button() const { return button; }
    virtual void SetActiveOnImage(bool isActive, bool StartAnim = true);
    virtual void SetText(const std::string& msg);
    virtual std::string GetText() const { return text ? text->text : ""; }
    virtual void SetActiveRedDot(bool isActive);
    bool IsLock() const { return lockPanel && lockPanel->Object().IsActive(); }
    virtual void SetActiveLockPanel(bool isActive);
    void SetLocalizeKey(const std::string& keyName);
    void LateFrame() override;

 protected:
    void SwitchOnImage(bool isActive, bool StartAnim);
    void ColourLabel(bool isOn);
};

// One of them is chosen.
void ShowChoice(const std::vector<Ref<UIInGameMenuButton>>& buttons, int chosen);

class UIInGameMenuButton_Dungeon : public UIInGameMenuButton {
 public:
    Ref<Image> iconImage;
    Colour iconOffColor;
    void SetActiveOnImage(bool isActive, bool StartAnim = true) override;
};

class UIInGameMenuButton_Grade : public UIInGameMenuButton {};

// A locked one never looks selected by its label.
class UIInGameMenuButton_PowerAwaken : public UIInGameMenuButton {
 public:
    void SetActiveLockPanel(bool isActive) override;
    void SetActiveOnImage(bool isActive, bool StartAnim = true) override;
};

class UIInGameMenuButton_Universe : public UIInGameMenuButton {
 public:
    Ref<Rect> clearedPanel;
    void SetActiveClearedPanel(bool isActive);
};

// The plainest tab.
class UITabButtonBase : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> offImage, onImage;
    const Ref<lamp::Button>& Button() const { return button; }
    void SetActiveOnImage(bool isActive);
};

// A preset's number.
class UIInGamePresetButton : public Component {
 public:
    Ref<Button> button;
    Ref<Text> presetNumText;
    Ref<Image> onImage;
    int presetNum = 1;

    const Ref<Button>& GetButton() const { return button; }
    void Setup(int preset);
    void SetActiveOnImage(bool isActive);
};

}  // namespace lamp
