#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIEffectFigure.h"
#include "lampwright/ui/framework/UIRedDot.h"

namespace lamp {

// A skill or a companion in a list: beside its card, how many copies there are toward the next awakening, and
// whether it is chosen, equipped, still missing, or can be awakened.
class CollectedCard : public Component {
 public:
    Ref<Image> GaugeImage;
    Ref<Text> GaugeText;
    Ref<Rect> lockPanel, equippedPanel, selectedPanel;
    Ref<UIRedDot> redDot;
    Ref<UIEffectFigure> enhanceEffectSG;
    std::vector<Ref<UIEffectFigure>> awakenEffectSGs;  // on each star

    void SetActiveSelectedPanel(bool isActive) { selectedPanel->Object().SetActive(isActive); }
    void SetActiveEquippedPanel(bool isActive) { equippedPanel->Object().SetActive(isActive); }
    bool IsEquipped() const { return equippedPanel->Object().IsActive(); }
    void ShowEnhanceEffect() { enhanceEffectSG->Play("success"); }
    void ShowAwakeningEffect();
    virtual int AwakenLevel() const = 0;

 protected:
    void ShowCopies(double count, double needed, bool isFullyAwakened);
    void ShowAsOwned(bool isOwned) { lockPanel->Object().SetActive(!isOwned); }
};

}  // namespace lamp
