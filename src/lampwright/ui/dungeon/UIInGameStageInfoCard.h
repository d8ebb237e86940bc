#pragma once
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CStageData;

// A stage of the road: who is met there and what they drop. Whoever lists stages hears its buttons.
class UIInGameStageInfoCard : public Component {
 public:
    Ref<Text> stageText;
    std::vector<Ref<UIInGameMonsterCard>> uiInGameMonsterCardList;
    std::vector<Ref<UIRewardItemCard>> uiRewardItemCardList;
    Ref<Button> moveButton, progressButton;  // he may go there; he is there

    const Ref<Button>& MoveButton() const { return moveButton; }
    const CStageData* StageData() const { return stageData; }
    void Setup(const CStageData* stage);

 private:
    const CStageData* stageData = nullptr;
};

}  // namespace lamp
