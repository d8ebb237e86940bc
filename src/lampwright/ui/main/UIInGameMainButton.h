#pragma once
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/main/MenuOpener.h"

namespace lamp {

// One of the big buttons that open the hero's own screens.
class UIInGameMainButton : public FollowingScreen<MenuOpener> {
 public:
    Ref<lamp::Button> Button;
};

// Something of the hero can be raised.
class UIInGameCharacterButton : public UIInGameMainButton {
 public:
    void Created() override;
    void Setup(MenuId _menuId) override;
    void HandleChancedCanEnhanceData();
};

// A step of a summon's level has a reward to take.
class UIInGameSummonMainButton : public UIInGameMainButton {
 public:
    void Created() override;
    void Setup(MenuId _menuId) override;
    void HandleChanceReceiveReward();
};

// Companions also wait for the hero's first grade.
class UIInGamePartnerMainButton : public UIInGameMainButton {
 public:
    void Setup(MenuId _menuId) override;
};

}  // namespace lamp
