#pragma once
#include "engine/figures/Figure.h"
#include "engine/motion/Tween.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

GradeType GradeOf(const CRewardDataBase& reward);  // of whatever it is

// What a summon has brought. It turns over with a flash, and a good one celebrates; of a rare one the back is
// shown first.
class UISummonRewardCard : public Component {
 public:
    static constexpr float flashLength = 0.15f, turnLength = 0.18f;

    Ref<UIRewardCard> rewardCard;
    Ref<Image> effectPanel, backPanel;
    Ref<UiFigure> SG;

    void ShowBack(const CRewardDataBase& reward);
    void ShowCard(const CRewardDataBase& reward);
    void CloseCard();

    void Created() override;

 private:
    void Celebrate(GradeType grade);
    void HandleAnimComplete(const FigureEntry& entry);
    Tween turn;
};

}  // namespace lamp
