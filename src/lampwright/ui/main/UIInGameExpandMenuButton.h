#pragma once
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/main/MenuOpener.h"

namespace lamp {

// An entry of the menu that slides in. Features with something to take have a button of their own here, which
// names what changes it and when its red dot is lit.
class UIInGameExpandMenuButton : public FollowingScreen<MenuOpener> {
 public:
    Ref<lamp::Button> button;

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(MenuId _menuId) override;
    void Enabled() override;
    void CheckRedDot() { SetActiveRedDot(CanReceive()); }

 protected:
    virtual void FollowSources() {}  // once
    virtual bool CanReceive() const { return false; }

 private:
    bool bFollows = false;
};

class UIInGameShopButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGamePostButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGamePassButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameRankButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameStageButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameCollectionButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameAttendanceButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameMissionButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameGiftButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameEventButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
};
class UIInGameGuildButton : public UIInGameExpandMenuButton {
    void FollowSources() override;
    bool CanReceive() const override;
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
    bool bFollows = false;
};

}  // namespace lamp
