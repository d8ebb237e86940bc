#pragma once
#include <functional>
#include <string>

#include "engine/ui/Canvas.h"
#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

class InGameAlertMessagePanel;
class InGameBuffManager;
class InGameEnterWorldInfoPanel;
class InGamePanel;
class UIInGameEffectPanel;
class UIInGameFadeInOutPanel;
class UIInGameLoadingPanel;

// The root of the battle scene's interface: the layers under which popups open, and one short way to alerts,
// fades, banners and effects.
class UIInGameManager : public Component {
 public:
    static Ref<UIInGameManager> Instance() { return instance; }

    Ref<Canvas> InGameCanvas;
    Ref<lamp::InGamePanel> InGamePanel;
    Ref<SceneObject> MainPopupPanel, SubPopupPanel, InGameSubPanel;
    Ref<lamp::InGameAlertMessagePanel> InGameAlertMessagePanel;
    Ref<UIInGameFadeInOutPanel> InGameFadeInOutPanel;
    Ref<lamp::InGameEnterWorldInfoPanel> InGameEnterWorldInfoPanel;
    Ref<UIInGameFadeInOutPanel> InGameFadeInOutSubPanel;
    Ref<UIInGameLoadingPanel> InGameLoadingPanel;
    Ref<UIInGameEffectPanel> InGameEffectPanel;
    Ref<InGameBuffManager> inGameBuffManager;

    void Setup();
    void SetupInGamePanel();
    void ShowAlertMsg(const std::string& text);
    void ShowCombatPowerMsg(double curValue, double changedValue);
    void HandleChangeStatus(double curValue, double prevValue) {
        ShowCombatPowerMsg(curValue, curValue - prevValue);
    }
    void FadeInOut(Action<> fadeOutAction, Action<> fadeInAction);
    void FadeInOutSubPanel(Action<> fadeOutAction, Action<> fadeInAction);
    void ShowLoadingPanel();
    void CloseLoadingPanel();
    void ShowBossAppearEffect(Action<> OnComplete);
    void ShowEnterWorldInfoPanel(const std::string& strWorldName, const std::string& strWorldInfo,
                                 Action<> OnComplete);
    void ShowLevelUpEffectPanel();
    void ShowTransformEffectPanel();
    void CloseTransformEffectPanel();

    template <class T>
    Ref<T> ShowPopup(const Ref<SceneObject>& parent, const std::string& popupName) {
        return CPopupManager::Instance()->ShowPopup<T>(parent, popupName);
    }

    void Created() override { instance = this; }
    void Started() override;
    void Enabled() override { FollowCombatPower(true); }
    void Disabled() override { FollowCombatPower(false); }

 private:
    void FollowCombatPower(bool on);
    void HandleAdSkip();
    inline static Ref<UIInGameManager> instance;
};

}  // namespace lamp
