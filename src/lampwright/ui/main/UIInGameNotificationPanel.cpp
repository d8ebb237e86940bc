/*
 * Runs a notice across a bar whenever the chat manager reports one. The panel subscribes and
 * passes the text on; the message object moves itself each frame and is hidden until the first
 * notice.
 */
#include "lampwright/ui/main/UIInGameNotificationPanel.h"

#include "engine/base/Clock.h"
#include "engine/ui/Layout.h"
#include "lampwright/social/CBackendChatManager.h"

namespace lamp {

DESCRIBE(UIInGameNotificationAlertMessage, Component, bgImage, content, msgRect, msgText)
DESCRIBE(UIInGameNotificationPanel, Component, inGameNotificationAlertMessage)

void UIInGameNotificationAlertMessage::ShowMsg(const std::string& message) {
    Object().SetActive(true);
    msgText->text = message;
    // The width must fit the new text, since LateFrame uses it to tell when the text has left the
    // bar.
    Rebuild(msgRect);
    moveSpeed = 200;
    anchoredPosition = {content->Width(), 0};
    msgRect->anchoredPosition = anchoredPosition;
}

void UIInGameNotificationAlertMessage::LateFrame() {
    anchoredPosition.x -= clock.FrameTime() * clock.TimeScale() * moveSpeed;
    // With a bar of 600 and a text of 200, x falls from 600 to just below -200 and starts again at
    // 600, about 4 seconds a round at normal time scale.
    if (anchoredPosition.x < -msgRect->Width()) anchoredPosition.x = content->Width();
    msgRect->anchoredPosition = anchoredPosition;
}

void UIInGameNotificationPanel::Started() {
    backendChatManager = CBackendChatManager::Instance();
    if (backendChatManager->isInitialized)
        Follow();
    else
        backendChatManager->OnInitialized.Add(this, &UIInGameNotificationPanel::Follow);
    inGameNotificationAlertMessage->Object().SetActive(false);
}

void UIInGameNotificationPanel::Follow() {
    // Before Started has fetched the manager there is nothing to subscribe to, so an earlier
    // Enabled does nothing.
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

void UIInGameNotificationPanel::ShowNotificationAlert(const std::string& message) {
    inGameNotificationAlertMessage->ShowMsg(message);
}

}  // namespace lamp
