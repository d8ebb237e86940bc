/*
 * Shows how far the copies reach toward the next awakening and plays an effect on each awakened
 * star.
 */
#include "lampwright/ui/summon/CollectedCard.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace lamp {

DESCRIBE(CollectedCard, Component, GaugeImage, GaugeText, lockPanel, equippedPanel, selectedPanel, redDot,
         enhanceEffectSG, awakenEffectSGs)

void CollectedCard::ShowCopies(double count, double needed, bool isFullyAwakened) {
    // With nothing needed the gauge stays empty and the dot hidden; 3 of 4 copies fill 0.75.
    GaugeImage->fill = needed > 0 ? static_cast<float>(count / needed) : 0;
    GaugeText->text = Format("{0} / {1}", ToText(count), isFullyAwakened ? "MAX" : ToText(needed));
    redDot->SetActive(!isFullyAwakened && needed > 0 && count >= needed);
}

void CollectedCard::ShowAwakeningEffect() {
    // A level above the number of stars plays them all.
    for (int i = 0; i < std::min(AwakenLevel(), static_cast<int>(awakenEffectSGs.size())); ++i)
        awakenEffectSGs[i]->Play("animation");
}

}  // namespace lamp
