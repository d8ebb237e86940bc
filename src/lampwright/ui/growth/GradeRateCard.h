#pragma once
#include "engine/ui/Controls.h"

namespace lamp {

// A grade and a chance, or what it is worth.
class UIInGameSummonGradeRateCard : public Component {
 public:
    Ref<Image> bgImage, frameImage, gradeImage;
    Ref<Text> percentText;

    void Setup(int gradeType, float rate);
};

}  // namespace lamp
