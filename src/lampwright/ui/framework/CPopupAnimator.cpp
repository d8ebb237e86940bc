#include "lampwright/ui/framework/CPopupAnimator.h"

#include "engine/base/Clock.h"
#include "engine/motion/Tween.h"

namespace lamp {

DESCRIBE(CActionAnimator, Component)
DESCRIBE(CPopupAnimator, CActionAnimator, animType, openDuration, openEase, closeDuration, closeEase, openDelay,
         v2MoveDirection)

constexpr int easeInBack = 26;

void CActionAnimator::RunAnimation() {
    onAnimationEnterBegin();
    Start(onAnimationEnterSequence());
}

void CActionAnimator::StopAnimation() {
    onAnimationEscapeBegin();
    Start(onAnimationEscapeSequence());
}

void CActionAnimator::onAnimationEnterBegin() {
    animState = AnimState::Playing;
    ActAnimationEnterBegin.Raise();
}

Routine CActionAnimator::onAnimationEnter() { co_await NextFrame(); }

Routine CActionAnimator::onAnimationEnterSequence() {
    const RoutineHandle entering = Start(onAnimationEnter());
    co_await entering;
    onAnimationEnterFinish();
}

void CActionAnimator::onAnimationEnterFinish() {
    animState = AnimState::Stop;
    actAnimationEnterFinish.Raise();
}

void CActionAnimator::onAnimationEscapeBegin() {
    animState = AnimState::Playing;
    actAnimationEscapeBegin.Raise();
}

Routine CActionAnimator::onAnimationEscape() { co_await NextFrame(); }

Routine CActionAnimator::onAnimationEscapeSequence() {
    const RoutineHandle escaping = Start(onAnimationEscape());
    co_await escaping;
    onAnimationEscapeFinish();
}

void CActionAnimator::onAnimationEscapeFinish() {
    animState = AnimState::Stop;
    actAnimationEscapeFinish.Raise();
}

void CPopupAnimator::Created() {
    canvasGroup = GetOrAdd<GroupOpacity>();
    rectTransform = Get<Rect>();
    originPosition = Object().Position();
}

void CPopupAnimator::onAnimationEnterBegin() {
    CActionAnimator::onAnimationEnterBegin();
    StopAllRoutines();  // a closing in progress ends without its finish
    Object().SetActive(true);
    popupState = PopupState::Opening;
}

Routine CPopupAnimator::onAnimationEnter() {
    BeginOpeningTween();
    if (!openWfsr) openWfsr = RealSeconds(openDelay + openDuration);
    co_await *openWfsr;
}

void CPopupAnimator::onAnimationEnterFinish() {
    CActionAnimator::onAnimationEnterFinish();
    popupState = PopupState::Open;
}

void CPopupAnimator::onAnimationEscapeBegin() {
    CActionAnimator::onAnimationEscapeBegin();
    popupState = PopupState::Closing;
}

Routine CPopupAnimator::onAnimationEscape() {
    BeginClosingTween();
    if (!closeWfsr) closeWfsr = RealSeconds(closeDuration);
    co_await *closeWfsr;
}

void CPopupAnimator::onAnimationEscapeFinish() {
    Object().SetActive(false);
    // Closed by now: what the event's handlers open is this popup again, not a closing one.
    popupState = PopupState::Close;
    CActionAnimator::onAnimationEscapeFinish();
}

}  // namespace lamp
