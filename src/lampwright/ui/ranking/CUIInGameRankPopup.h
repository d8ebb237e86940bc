#pragma once
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/ranking/RankingPanel.h"

namespace lamp {

struct CDailyRankRewardData;

// Stages, combat power, the world's boss and newcomers. On the first there is also a reward of the day, for
// how far the player has come.
class CUIInGameRankPopup_CommonPanel : public RankingPanel {
 public:
    Ref<Button> infoButton, dailyRewardInfoButton;
    Ref<SceneObject> dailyRewardPanel, noticePanel;
    Ref<UIRewardCard> dailyRewardCard;

    void Show(RankType rankType) { boardId = rankType; }  // from the next Setup on
    void Created() override;
    void Setup() override;
    void OnClickDailyRewardCard();
    void OnClickDailyRewardInfoButton();
    void OnClickInfoButton();

 private:
    void SetupDailyReward();
    const CDailyRankRewardData* dailyRankRewardData = nullptr;
};

// Who has grown most since the week began, among players of one band of levels.
class CUIInGameRankPopup_CPRisePanel : public RankingPanel {
 public:
    Ref<Button> infoButton, leftButton, rightButton;
    Ref<Text> rankSubNameText, rankSubLevelText;

    CUIInGameRankPopup_CPRisePanel() : RankingPanel(RankType::CPRise) {}
    void ShowMyBand();  // from the next Setup on
    void Created() override;
    void Setup() override;
    void OnClickLeftButton() { Turn(-1); }
    void OnClickRightButton() { Turn(1); }
    void OnClickInfoButton();

 private:
    void Turn(int by);
};

// In place of a board that rests.
class CUIInGameRankPopup_InfoPanel : public CUIPanelBase {
 public:
    Ref<UIEmptyPanel> emptyPanel;
};

// The leaderboards of the player's server.
class CUIInGameRankPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<CUIInGameRankPopup_CommonPanel> commonPanel;
    Ref<CUIInGameRankPopup_CPRisePanel> cpRisePanel;
    Ref<CUIInGameRankPopup_InfoPanel> infoPanel;

    void Created() override;
    void Setup() override;
    void OnClickMenuButtons(int idx) override;

 protected:
    Ref<CUIPanelBase> GetPanel() const override;
    bool HasRedDot(int tab) const override;
};

}  // namespace lamp
