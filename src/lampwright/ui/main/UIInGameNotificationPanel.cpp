#include "lampwright/ui/main/UIInGameNotificationPanel.h"

#include "engine/base/Clock.h"
#include "engine/ui/Layout.h"
#include "lampwright/social/CBackendChatManager.h"

namespace lamp {

DESCRIBE(UIInGameNotificationAlertMessage, Component, bgImage, content, msgRect, msgText)
DESCRIBE(UIInGameNotificationPanel, Component, inGameNotificationAlertMessage)

void UIInGameNotificationAlertMessage::ShowMsg(const std::string& strMsg) {
    Object().SetActive(true);
    msgText->text = strMsg;
    Rebuild(msgRect);
    fMoveSpeed = 200;
    v3AnchoredPos = {content->Width(), 0};
    msgRect->anchoredPosition = v3AnchoredPos;
}

void UIInGameNotificationAlertMessage::LateFrame() {
    v3AnchoredPos.x -= clock.FrameTime() * clock.TimeScale() * fMoveSpeed;
    if (v3AnchoredPos.x < -msgRect->Width()) v3AnchoredPos.x = content->Width();
    msgRect->anchoredPosition = v3AnchoredPos;
}

void UIInGameNotificationPanel::Started() {
    backendChatManager = CBackendChatManager::Instance();
    if (backendChatManager->bInitialzed)
        Follow();
    else
        backendChatManager->OnInitialized.Add(this, &UIInGameNotificationPanel::Follow);
    inGameNotificationAlertMessage->Object().SetActive(false);
}

void UIInGameNotificationPanel::Follow() {
    if (backendChatManager)
        backendChatManager->OnNotification.Add(this, &UIInGameNotificationPanel::HandleNotification);
}

void UIInGameNotificationPanel::Disabled() {
    if (backendChatManager)
        backendChatManager->OnNotification.Remove(this, &UIInGameNotificationPanel::HandleNotification);
}

void UIInGameNotificationPanel::HandleNotification(const std::string&, const std::string& msg) {
    ShowNotificationAlert(msg);
}

void UIInGameNotificationPanel::ShowNotificationAlert(const std::string& strMsg) {
    inGameNotificationAlertMessage->ShowMsg(strMsg);
}

}  // namespace lamp
