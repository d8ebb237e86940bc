#pragma once
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/Foldable.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

class CCharacterBase;
class InGameStageNormalManager;

// What the road has brought since it was last cleared: time, kills and things. It also counts the kills
// toward the next ticket, which outlast a restart.
class UIInGameReceivedInfoPanel : public FollowingScreen<Component>, public Foldable {
 public:
    Ref<Button> showButton;  // while it is folded
    Ref<Rect> content;
    Ref<Button> refreshButton, closeButton;
    Ref<Text> timeText, killCountText, gaugeText;
    Ref<Image> gaugeImage;
    std::vector<Ref<UIRewardItemCard>> rewardItemCardList;
    float curTime = 0;  // seconds on the road
    double monsterKillCount = 0;
    std::vector<CDropItemData> rewardItemDatas;

    void Setup();
    void OnClickShowButton() { Unfold(true); }
    void OnClickCloseButton() { Unfold(false); }
    void OnClickRefreshButton();
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character);
    void HandleDropStageRewards(std::vector<CRewardDataBase> rewards);

    void Started() override;  // when the road is there
    bool Fold() override;

 private:
    void Unfold(bool isOpen);
    void SetupInfoPanel();
    void SetupRewardCardPanel();
    void SetupGaugePanel();
    void Gain(const CItemDataBase* item, double count);
    Routine UpdateRoutine();
};

}  // namespace lamp
