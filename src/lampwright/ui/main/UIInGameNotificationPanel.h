#pragma once
#include <string>

#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

namespace lamp {

class CBackendChatManager;

// A text that runs across a bar from right to left, again and again, until another one takes its place.
class UIInGameNotificationAlertMessage : public Component {
 public:
    Ref<Image> bgImage;
    Ref<Rect> content, msgRect;
    Ref<Text> msgText;
    float moveSpeed = 200;
    Vector2 anchoredPosition;

    void ShowMsg(const std::string& message);
    void LateFrame() override;
};

// Shows what the operators have to say to everybody.
class UIInGameNotificationPanel : public Component {
 public:
    Ref<UIInGameNotificationAlertMessage> inGameNotificationAlertMessage;
    Ref<CBackendChatManager> backendChatManager;

    void ShowNotificationAlert(const std::string& message);
    void HandleNotification(const std::string& subject, const std::string& msg);

    void Started() override;
    void Enabled() override { Follow(); }
    void Disabled() override;

 private:
    void Follow();
};

}  // namespace lamp
