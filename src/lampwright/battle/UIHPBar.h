#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace lamp {

// The bar of health over a monster.
class UIHPBar : public Component {
 public:
    Ref<Image> gaugeImage;
    double curHP = 1, maxHP = 1;

    void SetHPBarGauge(double curHP, double maxHP, float timeLength);
    void SetActive(bool on) { Object().SetActive(on); }
};

}  // namespace lamp
