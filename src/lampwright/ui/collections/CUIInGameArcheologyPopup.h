#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// The excavation: what the minutes since the last visit have brought to light.
class CUIInGameArcheologyPopup : public CBasicPopup {
 public:
    Ref<Button> infoButton, receiveButton;
    Ref<UiFigure> sg;
    Ref<Text> countText;
    Ref<Image> gaugeImage;
    std::vector<Ref<Image>> rewardItemButtonIconImages;  // a box of each grade
    std::vector<Ref<Text>> rewardItemCountTexts;
    int64_t curMinutes = 0, maxMinutes = 480;
    std::string animName;

    void Created() override;
    void Setup() override;
    void OnClickInfoButton();
    void OnClickReceiveButton();
    void LateFrame() override;

 private:
    void ShowTime();
    void SetupRewardPanel();
};

}  // namespace lamp
