/*
 * Stores hp and its maximum and fills gaugeImage with their ratio, empty when most isn't positive.
 */
#include "lampwright/battle/UIHPBar.h"

#include <algorithm>

namespace lamp {

DESCRIBE(UIHPBar, Component, gaugeImage)

void UIHPBar::SetHPBarGauge(double hp, double most, float) {
    curHP = hp;
    maxHP = most;
    gaugeImage->fill = most > 0 ? static_cast<float>(std::clamp(hp / most, 0., 1.)) : 0;
}

}  // namespace lamp
