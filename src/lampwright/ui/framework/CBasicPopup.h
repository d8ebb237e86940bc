#pragma once
#include <string>

#include "engine/Component.h"

namespace lamp {

class CPopupAnimator;

// The base of every popup. `Init` wires its controls once, `Setup` and its like fill it; the popup manager
// shows and closes it. One that changed the player's data saves at once when it closes.
class CBasicPopup : public Component {
 public:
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
    virtual void OnClickBackButton() {}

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
