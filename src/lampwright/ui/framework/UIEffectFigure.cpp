/*
 * Created hides the object, Play shows it and starts a clip, and the figure's OnComplete hides it
 * again.
 */
#include "lampwright/ui/framework/UIEffectFigure.h"

namespace lamp {

DESCRIBE(UIEffectFigure, Component)

void UIEffectFigure::Created() {
    Get<UiFigure>()->OnComplete.Add(this, &UIEffectFigure::Hide);
    Object().SetActive(false);
}

void UIEffectFigure::Play(const std::string& clip, float speed) {
    Object().SetActive(true);
    const Ref<UiFigure> figure = Get<UiFigure>();
    figure->timeScale = speed;
    figure->Play(clip, false);
}

}  // namespace lamp
