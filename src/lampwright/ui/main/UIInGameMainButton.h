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
    void Setup(MenuId menu) override;
    void HandleChangedCanEnhanceData();
};

// A step of a summon's level has a reward to take.
class UIInGameSummonMainButton : public UIInGameMainButton {
 public:
    void Created() override;
    void Setup(MenuId menu) override;
    void HandleChangeReceiveReward();
};

// Companions also wait for the hero's first grade.
class UIInGamePartnerMainButton : public UIInGameMainButton {
 public:
    void Setup(MenuId menu) override;
};

}  // namespace lamp
