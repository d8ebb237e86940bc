#pragma once
#include <string>

#include "engine/ui/Controls.h"

namespace lamp {

class CPopupAnimator;
class UIInGameTitlePanel;

// The base of every popup. `Init` wires its controls once, `Setup` and its like fill it; the popup manager
// shows and closes it. One that changed the player's data saves at once when it closes.
//
// Its X, a tap beside it and the back key close it alike, by OnClickCloseButton; one that has neither an X
// nor a touchPanel closes only by its own buttons. Templates bring them: UIWindowHead or UIInGameTitlePanel,
// and <blocker id="touchPanel" with="Button"/>.
class CBasicPopup : public Component {
 public:
    Ref<Button> touchPanel, closeButton;
    Ref<UIInGameTitlePanel> inGameTitlePanel;
    std::string PopupName;
    Ref<SceneObject> animTargetObj;
    Ref<CPopupAnimator> animator;
    bool bChangedData = false;
    bool bInitialized = false;
    Action<> OnInitialized;
    Action<> OnClosePopup;  // once, when it becomes hidden

    virtual void Init();
    virtual void Setup();
    virtual void Release() {}
    virtual void Refresh() {}
    virtual void ShowPopup();
    virtual void ClosePopup();
    virtual void OnClickCloseButton();
    virtual void OnClickBackButton();
    virtual void OnClickTouchPanel() { OnClickBackButton(); }

    bool ChangedData() const { return bChangedData; }
    bool isOpened() const;
    bool isAnimating() const;
    bool hasAnimator();
    void setVisible(bool visible);
    void HandleAnimFinishAfterClose() { setVisible(false); }

 protected:
    // For popups that replace Init: marks it as done and runs what waited for it.
    void FinishInit();
    void InitOnce() {
        if (!bInitialized) Init();
    }
};

// The base of every tab inside a popup.
class CUIPanelBase : public Component {
 public:
    bool bChangedData = false;
    bool bInitialized = false;

    bool ChangedData() const { return bChangedData; }
    virtual void Init() {}
    virtual void Setup() {
        if (!bInitialized) Init();
    }
    virtual void Release() {}
    virtual void Refresh() { Setup(); }
    virtual void ShowPanel();
    virtual void ClosePanel();
};

}  // namespace lamp
