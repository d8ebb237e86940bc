/*
 * Fills a card with the background, frame and icon of one grade and shows its rate as a
 * percentage.
 */
#include "lampwright/ui/growth/GradeRateCard.h"

#include "engine/base/Numbers.h"
#include "lampwright/data/charts/ChartLabels.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGameSummonGradeRateCard, Component, bgImage, frameImage, gradeImage, percentText)

void UIInGameSummonGradeRateCard::Setup(int gradeType, float rate) {
    ShowPicture(bgImage, AtlasType::UIAtlas, ChartLabels::GetGradeBGName(gradeType));
    ShowPicture(frameImage, AtlasType::UIAtlas, ChartLabels::GetGradeFrameName(gradeType));
    ShowPicture(gradeImage, AtlasType::UIAtlas, ChartLabels::GetGradeIconName(gradeType));
    // The rate is a fraction and is rounded to three decimals after scaling: 0.125 is shown as
    // 12.5%.
    percentText->text = ToText(static_cast<float>(RoundEven(static_cast<double>(rate) * 100, 3))) + "%";
}

}  // namespace lamp
