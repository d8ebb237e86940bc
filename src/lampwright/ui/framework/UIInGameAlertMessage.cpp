/*
 * Shows alerts and combat power changes as messages that stand, rise and fade. The panel takes the
 * first message of a ring, fills it through ShowMsg and brings it to the front; from then on the
 * message moves itself in LateFrame until it turns itself inactive. The panel's own LateFrame sets
 * the opacities so that at most one message of both rings is seen. Begin and Move hold the motion
 * for both message classes and rely on their fields having the same names.
 */
#include "lampwright/ui/framework/UIInGameAlertMessage.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Layout.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

DESCRIBE(UIInGameAlertMessage, Component, BGImage, MsgText)
DESCRIBE(UIInGameCombatPowerAlertMessage, Component, bgImage, content, msgRect, msgText)
DESCRIBE(InGameAlertMessagePanel, Component, UIInGameAlertMessageList, uiInGameCombatPowerAlertMessageList)

namespace {

// Resting places inside the message's own rectangle. StandBelowHead takes their height off again,
// so both kinds appear at the same spot.
constexpr Vector2 alertPlace{0, 200}, powerPlace{0, 50};

// Both kinds move alike; they differ in what is moved and coloured.
template <class Message>
void Begin(Message& message, Image& background, Text& text, Vector2 place, float showTime,
           float fadeOutTime) {
    // The last fade left both colours transparent, so a message used again needs its original ones
    // back first.
    background.colour = message.originalBackgroundColor;
    text.colour = message.originalTextColor;
    message.anchoredPosition = place;
    message.curTime = 0;
    message.showTimeLength = showTime;
    message.fadeOutTimeLength = fadeOutTime;
    // Rise and fade end together: a distance of 100 in 0.2 seconds gives a speed of 500. The fade
    // time must be above zero, as it divides here and in Move.
    message.moveSpeed = message.moveDistance / fadeOutTime;
    message.isMove = false;
}

template <class Message>
void Move(Message& message, Image& background, Text& text, Rect& moved) {
    const float passed = clock.FrameTime() * clock.TimeScale();
    message.curTime += passed;
    if (!message.isMove) {
        if (message.curTime <= message.showTimeLength) return;
        // The same clock now counts the fade, which starts from zero with the next frame.
        message.curTime = 0;
        message.isMove = true;
        return;
    }
    message.anchoredPosition.y += passed * message.moveSpeed;
    moved.anchoredPosition = message.anchoredPosition;
    // Goes from 1 to 0: after 0.05 of a 0.2 second fade, 0.75 is left. The last frame may
    // overshoot, hence the lower bound. It multiplies the original alpha, so a half transparent
    // background fades in step with the text.
    const float left = std::max(0.f, 1 - message.curTime / message.fadeOutTimeLength);
    background.colour.a = message.originalBackgroundColor.a * left;
    text.colour.a = message.originalTextColor.a * left;
    if (message.curTime <= message.fadeOutTimeLength) return;
    message.isMove = false;
    message.curTime = 0;
    // Being inactive is also what frees the place in ShowNewest.
    message.Object().SetActive(false);
}

// All messages share one place: below the head of what is in front, be it the header of a full screen or the
// gauge on the road; above a window. `resting` is where the message stands in its own rectangle.
void StandBelowHead(const Component& message, Vector2 resting) {
    constexpr float window = 8, header = 112, gauge = 136, halfHeight = 26;
    const auto& opened = CPopupManager::Instance()->OpenedPopupList;
    float top = gauge;
    if (!opened.empty()) top = opened.back() && opened.back()->inGameTitlePanel ? header : window;
    // With no popup open and an alert resting at 200, y is -136 - 26 - 200 = -362; the 200 inside
    // the rectangle brings it back up to -162.
    message.Get<Rect>()->anchoredPosition = {0, -top - halfHeight - resting.y};
}

// The newest one of a ring that is showing hides those behind it. Whether the place is still free.
template <class Message>
bool ShowNewest(const std::vector<Ref<Message>>& ring, bool isFree) {
    // Next puts the latest message at the back, so the walk starts there. The first active one
    // takes the place, and those after it in the walk get opacity 0 but keep running their time.
    for (auto message = ring.rbegin(); message != ring.rend(); ++message) {
        (*message)->template Get<GroupOpacity>()->opacity = isFree ? 1 : 0;
        isFree = isFree && !(*message)->Object().IsActive();
    }
    return isFree;
}

// The first of the ring, which goes to its end.
template <class Message>
Ref<Message> Next(std::vector<Ref<Message>>& ring) {
    // The front is the one handed out longest ago, whether or not it is still showing. The ring
    // must hold at least one message.
    std::rotate(ring.begin(), ring.begin() + 1, ring.end());
    return ring.back();
}

}  // namespace

void UIInGameAlertMessage::Created() {
    // Taken before any fade has touched the colours; Begin restores them from here.
    originalBackgroundColor = BGImage->colour;
    originalTextColor = MsgText->colour;
}

void UIInGameAlertMessage::ShowMsg(const std::string& msg, float showTime, float fadeOutTime) {
    Begin(*this, *BGImage, *MsgText, alertPlace, showTime, fadeOutTime);
    MsgText->text = msg;
    // Move does not touch the rectangle while the message stands, so the start place has to be
    // written here.
    BGImage->GetRect()->anchoredPosition = anchoredPosition;
    Object().SetActive(true);
}

void UIInGameAlertMessage::LateFrame() {
    StandBelowHead(*this, alertPlace);
    Move(*this, *BGImage, *MsgText, *BGImage->GetRect());
}

void UIInGameCombatPowerAlertMessage::Created() {
    originalBackgroundColor = bgImage->colour;
    originalTextColor = msgText->colour;
}

void UIInGameCombatPowerAlertMessage::ShowMsg(double curValue, double changedValue, float showTime,
                                              float fadeOutTime) {
    Begin(*this, *bgImage, *msgText, powerPlace, showTime, fadeOutTime);
    Object().SetActive(true);
    const std::string change = CGameUtils::ToCurrencyString(std::round(changedValue));
    msgText->text = CGameUtils::ToCurrencyString(std::round(curValue)) +
                    (changedValue > 0 ? GoodText("▲" + change) : BadText("▼" + change));
    // Laid out after the new text is set, as its width changes with the numbers.
    Rebuild(msgRect);
    Rebuild(content);
    content->anchoredPosition = anchoredPosition;
    // Starts flat and unfolds to full height within 0.05 seconds, each time it is shown.
    content->Object().SetLocalScale({1, 0, 1});
    Tween(Ref<SceneObject>(&content->Object()), Property::ScaleY, 1.f, 0.05f);
}

void UIInGameCombatPowerAlertMessage::LateFrame() {
    StandBelowHead(*this, powerPlace);
    Move(*this, *bgImage, *msgText, *content);
}

void InGameAlertMessagePanel::Started() {
    for (const auto& message : UIInGameAlertMessageList) message->Object().SetActive(false);
    for (const auto& message : uiInGameCombatPowerAlertMessageList) message->Object().SetActive(false);
    ShowTimeLength = 1.5f;
    FadeOutTimeLength = 0.2f;
}

// The change of combat power is the shorter one: behind it an alert can still be read.
void InGameAlertMessagePanel::LateFrame() {
    // The inner call runs first: while a power message is active it returns false, and the alerts
    // get opacity 0 until it is gone.
    ShowNewest(UIInGameAlertMessageList, ShowNewest(uiInGameCombatPowerAlertMessageList, true));
}

Ref<UIInGameAlertMessage> InGameAlertMessagePanel::GetInactiveAlertMsg() {
    return Next(UIInGameAlertMessageList);
}

Ref<UIInGameCombatPowerAlertMessage> InGameAlertMessagePanel::GetInactiveCombatPowerAlertMsg() {
    return Next(uiInGameCombatPowerAlertMessageList);
}

void InGameAlertMessagePanel::ShowMsg(const std::string& msg) {
    if (msg.empty()) return;
    const Ref<UIInGameAlertMessage> message = GetInactiveAlertMsg();
    message->ShowMsg(msg, ShowTimeLength, FadeOutTimeLength);
    message->Object().ToFront();
}

void InGameAlertMessagePanel::ShowCombatPowerMsg(double curValue, double changedValue) {
    // Also keeps out a change of zero, which would otherwise get the downward arrow.
    if (std::abs(curValue) < 1 || std::abs(changedValue) < 1) return;
    const Ref<UIInGameCombatPowerAlertMessage> message = GetInactiveCombatPowerAlertMsg();
    // Stands for 0.5 seconds, so with the fade it is gone after about 0.7, where an alert takes
    // about 1.7.
    message->ShowMsg(curValue, changedValue, 0.5f, FadeOutTimeLength);
    message->Object().ToFront();
}

}  // namespace lamp
