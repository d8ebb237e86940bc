#pragma once
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIRedDot.h"

namespace lamp {

// What the operators have to say for now, in the player's language: a strip of running text that a tap folds
// away. It asks for it every ten minutes.
class UIInGameTempNoticeButton : public Component {
 public:
    Ref<Button> noticeButton, closeButton;
    Ref<UIRedDot> uiRedDot;  // a new one has come while it was folded
    Ref<Rect> msgPanel, msgRect;
    Ref<Text> msgText;
    float moveSpeed = 100;
    bool isUse = false;
    std::vector<std::string> localizeMsgs;
    std::string msg;

    void Setup();
    void CheckTempNotice();
    void ShowMsg(const std::string& contents);
    void SetActiveMsgPanel(bool isActive);
    void OnClickNoticeButton() { SetActiveMsgPanel(!msgPanel->Object().IsActive()); }
    void HandleChangedLanguage();

    void Started() override { Setup(); }
    void LateFrame() override;

 private:
    void Hide();
    void PickLanguage();
    Tween sliding;
};

}  // namespace lamp
