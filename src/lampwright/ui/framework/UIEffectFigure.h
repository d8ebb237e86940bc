#pragma once
#include "engine/figures/Figure.h"

namespace lamp {

// Beside a figure of the interface: it is only seen while it plays an effect.
//     <figure id="effect" with="UIEffectFigure" figure="body_slot"/>
class UIEffectFigure : public Component {
 public:
    void Play(const std::string& clip, float speed = 1);

    void Created() override;
    void Disabled() override {
        Object().SetActive(false);
    }  // one that was hidden with its screen does not go on

 private:
    void Hide(const FigureEntry&) { Object().SetActive(false); }
};

}  // namespace lamp
