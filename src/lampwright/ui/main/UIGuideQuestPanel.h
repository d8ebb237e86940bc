#pragma once
#include "engine/ui/Canvas.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// The guide quest that is on: what to do, how far it is, and its reward. It is one big button; when the whole
// chain is done it goes.
class UIGuideQuestPanel : public FollowingScreen<Component> {
 public:
    Ref<DrawAbove> canvas;  // in front of its neighbours while it can be claimed
    Ref<lamp::Button> button;
    Ref<Rect> clearedPanel;
    Ref<Text> nameText, descText, progressValueText;
    Ref<UIRewardCard> rewardCard;
    Ref<UIRedDot> uiRedDot;
    Event<> OnChangeContent;  // it is shown or hidden

    const Ref<lamp::Button>& Button() const { return button; }
    const InGameQuestDataPtr& InGameGuideQuestData() const { return inGameGuideQuestData; }
    bool IsClearGuideQuest() const { return isCleared; }
    void Created() override;
    void Setup();
    void SetActivePanel(bool isActive);
    void SetActiveClearedPanel(bool isActive);
    void HandleChangeQuest(InGameQuestDataPtr inGameQuestData);

 private:
    void ShowReward(const CQuestBaseData& quest);
    void ShowProgress(const CQuestBaseData& quest);

    InGameQuestDataPtr inGameGuideQuestData;
    bool isCleared = false;
};

}  // namespace lamp
