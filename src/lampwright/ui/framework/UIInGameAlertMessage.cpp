#include "lampwright/ui/framework/UIInGameAlertMessage.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Layout.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

DESCRIBE(UIInGameAlertMessage, Component, BGImage, MsgText)
DESCRIBE(UIInGameCombatPowerAlertMessage, Component, bgImage, content, msgRect, msgText)
DESCRIBE(InGameAlertMessagePanel, Component, UIInGameAlertMessageList, uiInGameCombatPowerAlertMessageList)

namespace {

// Both kinds move alike; they differ in what is moved and coloured.
template <class Message>
void Begin(Message& message, Image& background, Text& text, Vector2 place, float showTime,
           float fadeOutTime) {
    background.colour = message.v3OriginBGColor;
    text.colour = message.v3OriginTextColor;
    message.v3AnchoredPos = place;
    message.fCurTime = 0;
    message.fShowTimeLength = showTime;
    message.fFadeOutTimeLength = fadeOutTime;
    message.fMoveSpeed = message.fMoveDistance / fadeOutTime;
    message.isMove = false;
}

template <class Message>
void Move(Message& message, Image& background, Text& text, Rect& moved) {
    const float passed = clock.FrameTime() * clock.TimeScale();
    message.fCurTime += passed;
    if (!message.isMove) {
        if (message.fCurTime <= message.fShowTimeLength) return;
        message.fCurTime = 0;
        message.isMove = true;
        return;
    }
    message.v3AnchoredPos.y += passed * message.fMoveSpeed;
    moved.anchoredPosition = message.v3AnchoredPos;
    const float left = std::max(0.f, 1 - message.fCurTime / message.fFadeOutTimeLength);
    background.colour.a = message.v3OriginBGColor.a * left;
    text.colour.a = message.v3OriginTextColor.a * left;
    if (message.fCurTime <= message.fFadeOutTimeLength) return;
    message.isMove = false;
    message.fCurTime = 0;
    message.Object().SetActive(false);
}

// The first of the ring, which goes to its end.
template <class Message>
Ref<Message> Next(std::vector<Ref<Message>>& ring) {
    std::rotate(ring.begin(), ring.begin() + 1, ring.end());
    return ring.back();
}

}  // namespace

void UIInGameAlertMessage::Created() {
    v3OriginBGColor = BGImage->colour;
    v3OriginTextColor = MsgText->colour;
}

void UIInGameAlertMessage::ShowMsg(const std::string& strText, float showTime, float fadeOutTime) {
    Begin(*this, *BGImage, *MsgText, {0, 200}, showTime, fadeOutTime);
    MsgText->text = strText;
    BGImage->GetRect()->anchoredPosition = v3AnchoredPos;
    Object().SetActive(true);
}

void UIInGameAlertMessage::LateFrame() {
    Move(*this, *BGImage, *MsgText, *BGImage->GetRect());
}

void UIInGameCombatPowerAlertMessage::Created() {
    v3OriginBGColor = bgImage->colour;
    v3OriginTextColor = msgText->colour;
}

void UIInGameCombatPowerAlertMessage::ShowMsg(double curValue, double changedValue, float showTime,
                                              float fadeOutTime) {
    Begin(*this, *bgImage, *msgText, {0, 50}, showTime, fadeOutTime);
    Object().SetActive(true);
    msgText->text =
        Format(changedValue > 0 ? "{0}<color=#8dffa0>▲{1}</color>" : "{0}<color=#ff7a7a>▼{1}</color>",
               CGameUtils::ToCurrencyString(curValue), CGameUtils::ToCurrencyString(changedValue));
    Rebuild(msgRect);
    Rebuild(content);
    content->anchoredPosition = v3AnchoredPos;
    content->Object().SetLocalScale({1, 0, 1});
    Tween(Ref<SceneObject>(&content->Object()), Property::ScaleY, 1.f, 0.05f);
}

void UIInGameCombatPowerAlertMessage::LateFrame() {
    Move(*this, *bgImage, *msgText, *content);
}

void InGameAlertMessagePanel::Started() {
    for (const auto& message : UIInGameAlertMessageList) message->Object().SetActive(false);
    for (const auto& message : uiInGameCombatPowerAlertMessageList) message->Object().SetActive(false);
    ShowTimeLength = 1.5f;
    FadeOutTimeLength = 0.2f;
}

Ref<UIInGameAlertMessage> InGameAlertMessagePanel::GetUnActiveAlertMsg() {
    return Next(UIInGameAlertMessageList);
}

Ref<UIInGameCombatPowerAlertMessage> InGameAlertMessagePanel::GetUnActiveCombatPowerAlertMsg() {
    return Next(uiInGameCombatPowerAlertMessageList);
}

void InGameAlertMessagePanel::ShowMsg(const std::string& strText) {
    if (strText.empty()) return;
    const Ref<UIInGameAlertMessage> message = GetUnActiveAlertMsg();
    // In the header of an open screen, not on the row that is being pressed; else below the gauge.
    message->Get<Rect>()->anchoredPosition = {0, CPopupManager::Instance()->IsOpenPopup() ? -252.f : -540.f};
    message->ShowMsg(strText, ShowTimeLength, FadeOutTimeLength);
    message->Object().ToFront();
}

void InGameAlertMessagePanel::ShowCombatPowerMsg(double curValue, double changedValue) {
    if (std::abs(curValue) < 1 || std::abs(changedValue) < 1) return;
    const Ref<UIInGameCombatPowerAlertMessage> message = GetUnActiveCombatPowerAlertMsg();
    message->ShowMsg(curValue, changedValue, 0.5f, FadeOutTimeLength);
    message->Object().ToFront();
}

}  // namespace lamp
