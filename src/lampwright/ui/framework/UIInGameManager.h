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
    void ShowEnterWorldInfoPanel(const std::string& worldName, const std::string& worldInfo,
                                 Action<> OnComplete);
    void ShowLevelUpEffectPanel();
    void ShowTransformEffectPanel();
    void CloseTransformEffectPanel();

    template <class T>
    Ref<T> ShowPopup(const Ref<SceneObject>& parent,
                     const std::string& popupName = CPopupManager::NameOf<T>()) {
        return CPopupManager::Instance()->ShowPopup<T>(parent, popupName);
    }

    // In front of what is open: popups that were opened above others open theirs there too.
    Ref<SceneObject> PopupLayer() const;

    void Created() override { instance = this; }
    void Started() override;
    void Enabled() override { FollowCombatPower(true); }
    void Disabled() override { FollowCombatPower(false); }

 private:
    void FollowCombatPower(bool on);
    void HandleAdSkip();
    inline static Ref<UIInGameManager> instance;
};

// Opens a popup by its class alone and sets it up: Open<CUIFooPopup>(), or Open<CUIFooPopup>(row) for one
// that shows a row. None while there is no battle scene.
template <class T, class... Args>
Ref<T> Open(Args&&... args) {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    if (!root) return {};
    const Ref<T> popup = root->ShowPopup<T>(root->PopupLayer());
    if (popup) popup->Setup(std::forward<Args>(args)...);
    return popup;
}

// Tells the player in a line that something is done, or why it is not: by the text's key.
void AlertText(const std::string& key);

}  // namespace lamp
