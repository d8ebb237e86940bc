#pragma once
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CDailyRankRewardData;
struct CRankingRewardData;

// What the places up to a certain one are paid.
class UIInGameRankRewardCard : public Component {
 public:
    Ref<Image> rankImage;
    Ref<Text> rankText;
    std::vector<Ref<UIRewardCard>> rewardCards;

    void Setup(const CRankingRewardData* rankingRewardData);
};

class CUIInGameRankRewardInfoPopup : public CBasicPopup {
 public:
    Ref<Text> titleText, noticeText;
    std::vector<Ref<UIInGameRankRewardCard>> inGameRankRewardCardList;

    using CBasicPopup::Setup;
    void Setup(RankBoardId boardId);
};

// What stages from one to another are paid each day.
class UIInGameDailyRankRewardCard : public Component {
 public:
    Ref<Text> stageText;
    Ref<UIRewardCard> rewardCard;

    void Setup(const CDailyRankRewardData& dailyRankRewardData);
};

class CUIInGameDailyRewardInfoPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameDailyRankRewardCard>> inGameDailyRankRewardCards;

    void Setup() override;
};

}  // namespace lamp
