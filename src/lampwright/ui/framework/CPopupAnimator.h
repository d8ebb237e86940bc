#pragma once
#include "engine/Component.h"
#include "engine/ui/Layout.h"

namespace lamp {

enum class AnimState { Playing = 0, Stop = 1 };

// An "enter" and an "escape" animation with an event at each beginning and end.
class CActionAnimator : public Component {
 public:
    AnimState animState = AnimState::Stop;
    Event<> ActAnimationEnterBegin, actAnimationEscapeBegin, actAnimationEnterFinish,
        actAnimationEscapeFinish;

    void RunAnimation();
    void StopAnimation();

    virtual void onAnimationEnterBegin();
    virtual Routine onAnimationEnter();
    virtual Routine onAnimationEnterSequence();
    virtual void onAnimationEnterFinish();
    virtual void onAnimationEscapeBegin();
    virtual Routine onAnimationEscape();
    virtual Routine onAnimationEscapeSequence();
    virtual void onAnimationEscapeFinish();
};

enum class PopupState { Open = 0, Opening = 1, Close = 2, Closing = 3 };
enum class AnimationType { Scale = 0, Fade = 1, Move = 2 };

// Opens and closes a popup with a tween in real time, and knows how far that is.
class CPopupAnimator : public CActionAnimator {
 public:
    PopupState popupState = PopupState::Close;
    AnimationType animType = AnimationType::Scale;
    float openDuration = 0.2f;
    int openEase = 27;
    float closeDuration = 0.1f;
    int closeEase = 0;
    float openDelay = 0;
    Ref<GroupOpacity> canvasGroup;
    Ref<Rect> rectTransform;
    Vector3 originPosition;
    Vector2 moveDirection{1, 0};

    void Created() override;
    void onAnimationEnterBegin() override;
    Routine onAnimationEnter() override;
    void onAnimationEnterFinish() override;
    void onAnimationEscapeBegin() override;
    Routine onAnimationEscape() override;
    void onAnimationEscapeFinish() override;

 private:
    void BeginOpeningTween();
    void BeginClosingTween();
    Vector3 AsidePosition() const;
    // Made at the first opening and closing, and kept whatever the durations become.
    std::optional<RealSeconds> openWfsr, closeWfsr;
};

}  // namespace lamp
