/*
 * Plays the entering and escaping of a popup as routines. Each run has a begin hook that sets the
 * state and raises an event, a routine that takes the time of the animation, and a finish hook
 * that raises the closing event. CActionAnimator fixes this order and merely waits a frame in the
 * middle; CPopupAnimator overrides the steps to add popupState, the tweens and the object's
 * activity. The finish does not depend on the tween itself: a real-time wait of the same length
 * decides when it comes.
 */
#include "lampwright/ui/framework/CPopupAnimator.h"

#include "engine/base/Clock.h"
#include "engine/motion/Tween.h"

namespace lamp {

DESCRIBE(CActionAnimator, Component)
DESCRIBE(CPopupAnimator, CActionAnimator, animType, openDuration, openEase, closeDuration, closeEase,
         openDelay, moveDirection)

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

Routine CActionAnimator::onAnimationEnter() {
    co_await NextFrame();
}

Routine CActionAnimator::onAnimationEnterSequence() {
    // The animation is a routine of its own, awaited by its handle, so that an override of any
    // length is over before the finish hook runs.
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

Routine CActionAnimator::onAnimationEscape() {
    co_await NextFrame();
}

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
    // Taken once, at rest: a sliding popup returns to this place however far it has moved since.
    originPosition = Object().Position();
}

void CPopupAnimator::onAnimationEnterBegin() {
    // RunAnimation starts the new sequence only after this hook returns, so the stop below ends
    // earlier routines and not the new one.
    CActionAnimator::onAnimationEnterBegin();
    StopAllRoutines();  // a closing in progress ends without its finish
    Object().SetActive(true);
    popupState = PopupState::Opening;
}

Routine CPopupAnimator::onAnimationEnter() {
    BeginOpeningTween();
    // The tween begins openDelay late, so the wait covers both: with the defaults 0 + 0.2 = 0.2
    // seconds.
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
    // Hides the animated object only. If the popup is another object, its handler of the finish
    // event hides that one.
    Object().SetActive(false);
    // Closed by now: what the event's handlers open is this popup again, not a closing one.
    popupState = PopupState::Close;
    CActionAnimator::onAnimationEscapeFinish();
}

// Where a sliding popup comes from and goes to.
Vector3 CPopupAnimator::AsidePosition() const {
    // One width away along x, against the sign of moveDirection.x, at the same height. With an
    // origin x of 100 and a width of 600, a direction of 1 gives -500 and one of -1 gives 700.
    return {originPosition.x - moveDirection.x * rectTransform->Width(), originPosition.y, 0};
}

void CPopupAnimator::BeginOpeningTween() {
    const Ref<SceneObject> object(&Object());
    const auto begin = [this](Tween tween) {
        tween.SetRealTime().SetDelay(openDelay).SetEase(Ease(openEase));
    };
    // CloseAllPopup sets the opacity to 0 and a closing fade ends there; without this line a
    // reused popup would open unseen.
    canvasGroup->opacity = 1;
    switch (animType) {
        case AnimationType::Scale: {
            // With a delay it starts at 0, so that nothing shows during the wait. Without one it
            // grows from 0.5 to 1, but when game time is almost stopped, below a scale of 0.1, it
            // starts at full size and does not grow.
            const float size = openDelay > 0 ? 0.f : clock.TimeScale() < 0.1f ? 1.f : 0.5f;
            object->SetLocalScale({size, size, size});
            begin(Tween(object, Property::Scale, 1.f, openDuration));
            break;
        }
        case AnimationType::Fade:
            begin(Tween(Ref<Component>(canvasGroup), Property::Opacity, 1.f, openDuration));
            break;
        case AnimationType::Move:
            object->SetPosition(AsidePosition());
            begin(
                Tween(object, Property::Position, Vector3(originPosition.x, originPosition.y), openDuration));
            break;
    }
}

void CPopupAnimator::BeginClosingTween() {
    const Ref<SceneObject> object(&Object());
    switch (animType) {
        case AnimationType::Scale:
            // An opening that was cut short may have left a smaller size; the shrinking starts
            // from full size all the same.
            object->SetLocalScale({1, 1, 1});
            Tween(object, Property::Scale, 0.f, closeDuration).SetRealTime().SetEase(Ease(closeEase));
            break;
        case AnimationType::Fade:
            Tween(Ref<Component>(canvasGroup), Property::Opacity, 0.f, closeDuration)
                .SetRealTime()
                .SetEase(Ease(closeEase));
            break;
        case AnimationType::Move:
            originPosition.z = 0;
            // The ease is fixed for sliding; closeEase serves the other two types. Once aside, the
            // object is put back at its origin.
            Tween(object, Property::Position, AsidePosition(), closeDuration)
                .SetRealTime()
                .SetEase(Ease::InBack)
                .OnComplete({this, [this] { Object().SetPosition(originPosition); }});
            break;
    }
}

}  // namespace lamp
