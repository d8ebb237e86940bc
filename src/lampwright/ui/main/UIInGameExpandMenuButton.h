#pragma once
#include <functional>

#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/main/MenuOpener.h"

namespace lamp {

// An entry of the menu that slides in. Its red dot is lit while something waits behind it.
class UIInGameExpandMenuButton : public FollowingScreen<MenuOpener> {
 public:
    Ref<lamp::Button> button;

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(MenuId menu) override;
    void Enabled() override;
    void CheckRedDot();

 private:
    void FollowMenu();

    std::function<bool()> hasReward;  // none: nothing ever waits there
    bool followsMenu = false;
};

// On the button that opens the menu: something waits in there.
class UIInGameExpandButton : public FollowingScreen<Component> {
 public:
    Ref<lamp::Button> button;
    Ref<UIRedDot> redDot;

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup();
    void CheckCanReceiveRewardAndSetActiveRedDot();

 private:
    bool followsMenu = false;
};

}  // namespace lamp
