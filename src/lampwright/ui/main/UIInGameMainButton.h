#pragma once
#include <string>

#include "engine/ui/Controls.h"
#include "lampwright/types/MenuId.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"
#include "lampwright/ui/framework/UIRedDot.h"

namespace lamp {

// One of the big buttons that open the hero's own screens. It is locked until the guide quest that opens its
// menu; what a tap does is up to the main screen.
class UIInGameMainButton : public Component {
 public:
    Ref<lamp::Button> Button;
    Ref<Image> iconImage;
    Ref<Text> nameText;
    Ref<UIRedDot> redDot;
    Ref<lamp::UIInGameContentsLockPanel> inGameContentsLockPanel;
    MenuId menuId = MenuId::Character;
    std::string look;  // its picture and its label go by this name

    const Ref<lamp::UIInGameContentsLockPanel>& UIInGameContentsLockPanel() const {
        return inGameContentsLockPanel;
    }
    virtual void Setup(MenuId _menuId);
    virtual void SetActiveRedDot(bool bActive);

    void Created() override;
};

// Companions also wait for the hero's first grade.
class UIInGamePartnerMainButton : public UIInGameMainButton {
 public:
    void Setup(MenuId _menuId) override;
};

}  // namespace lamp
