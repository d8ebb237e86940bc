#pragma once
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A mission of any kind: its task, how far it is, and a button that claims its reward or leads to where it is
// done.
class MissionCard : public Component {
 public:
    Ref<Image> contentImage, gaugeImage;
    Ref<UIRedDot> uiRedDot;
    Ref<Button> shortCutButton, receiveButton;
    Ref<Text> descText, gaugeText;
    Ref<Rect> completePanel;

 protected:
    // The task, and how often it is done where it can be done again.
    void ShowTask(const std::string& textKey, int timesDone, int mostTimes);
    void Show(double progress, double target, bool isDue, bool isReceived, bool leadsThere);
};

class UIInGameMissionCard : public MissionCard {
 public:
    Ref<Image> iconImage;
    Ref<UIRewardItemCard> uIRewardItemCard;
    InGameMissionQuestDataPtr inGameMissionQuestData;

    void Setup(const InGameMissionQuestDataPtr& mission);
};

// The missions of one kind, as a tab.
class MissionList : public FollowingScreen<CUIPanelBase> {
 public:
    std::vector<Ref<UIInGameMissionCard>> uiInGameMissionCardList;
    Ref<Text> noticeText;
    Ref<Button> receiveAllButton;
    MissionType kind = MissionType::Daily;

    void Created() override;
    void Setup() override;
    void OnClickShortCutButton(int card);
    void OnClickReceiveButton(int card);
    void OnClickReceiveAllButton();
    void HandleChangeQuest(const InGameQuestDataPtr& quest);
};

}  // namespace lamp
