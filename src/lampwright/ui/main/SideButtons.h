#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"

namespace lamp {

// Small buttons of their own beside the menu, which open at a level. They may be used during any battle.
class LevelButton : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Rect> content;
    Ref<UIInGameContentsLockPanel> contentsLockPanel;

    void Setup();
    void OnClickButton();
    void Created() override;
    void Started() override { Setup(); }

 protected:
    virtual const char* Popup() const { return ""; }
};

class UIInGameArenaButton : public LevelButton {
    const char* Popup() const override { return "UIInGameArenaPopup"; }
};

// Its picture tells how full the store of excavated boxes is.
class UIInGameArcheologyButton : public LevelButton {
 public:
    Ref<UiFigure> sg;
    std::string animName;

    void SetIconPanel();
    void LateFrame() override;

 private:
    const char* Popup() const override { return "UIInGameArcheologyPopup"; }
};

}  // namespace lamp
