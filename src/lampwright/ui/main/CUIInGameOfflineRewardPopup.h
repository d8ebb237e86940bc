#pragma once
#include <vector>

#include "engine/ui/Text.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// Shows what the hero has gathered while the player was away. He has it already; an advertisement gives twice
// as much again. Only its two buttons close this popup.
class CUIInGameOfflineRewardPopup : public CBasicPopup {
 public:
    Ref<Text> timeText;
    std::vector<Ref<UIRewardCard>> rewardCardList;
    Ref<UIRewardCard> prefObj;
    Ref<Button> adButton, receiveButton;

    void Setup(float offlineTime, const std::vector<CDropItemData>& rewards);  // seconds
    void Add(float offlineTime, const std::vector<CDropItemData>& rewards);    // he was away again meanwhile
    void OnClickReceiveButton();
    void OnClickAdButton();
    void HandleRewardedAd();

    using CBasicPopup::Setup;
    void Created() override;

 private:
    float secondsAway = 0;
    std::vector<CDropItemData> rewardItemDatas;
};

}  // namespace lamp
