#pragma once
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"

namespace lamp {

class UIInGameGogoRateCard : public Component {
 public:
    Ref<UIInGameIconCard> iconCard;
    Ref<Text> percentText;

    void Setup(int itemId, float rate);
};

// What the digging brings, and how likely: the further the player has come on the road, the better. Each page
// is a hundred stages.
class CUIInGameGogoRateInfoPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameGogoRateCard>> inGameGogoRateCards;
    Ref<Text> stageText;
    Ref<Button> leftButton, rightButton;
    int keyStageLevel = 100;  // the last stage of the page

    void OnClickLeftButton() { Show(keyStageLevel - 100); }
    void OnClickRightButton() { Show(keyStageLevel + 100); }

    void Created() override;
    void Setup() override;

 private:
    void Show(int lastStage);
};

}  // namespace lamp
