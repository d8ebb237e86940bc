#pragma once
#include <string>

#include "engine/ui/Controls.h"

namespace lamp {

class CPopupAnimator;
class UIInGameTitlePanel;

// The base of every popup. `Created` wires its controls, `Setup` and its like fill it; the popup manager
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
    bool hasChangedData = false;
    Action<> OnClosePopup;  // once, when it becomes hidden

    void Created() override;
    virtual void Setup() {}
    virtual void Release() {}
    virtual void Refresh() {}
    virtual void ShowNewDay() {}  // it is open, and what it shows may be yesterday's
    virtual void ShowPopup();
    virtual void ClosePopup();
    virtual void OnClickCloseButton();
    virtual void OnClickBackButton();
    virtual void OnClickTouchPanel() { OnClickBackButton(); }

    bool ChangedData() const { return hasChangedData; }
    bool isOpened() const;
    bool isAnimating() const;
    void setVisible(bool visible);
    void HandleAnimFinishAfterClose() { setVisible(false); }

 protected:
    void WireClosing();  // all of Created for a popup that opens and closes without an animation
};

// The base of every tab inside a popup. It is hidden until it is chosen, and created then.
class CUIPanelBase : public Component {
 public:
    bool hasChangedData = false;

    bool ChangedData() const { return hasChangedData; }
    virtual void Setup() {}
    virtual void Release() {}
    virtual void Refresh() { Setup(); }
    virtual void ShowPanel();
    virtual void ClosePanel();
};

}  // namespace lamp
