#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/features/events/InGameEventManager.h"
#include "lampwright/ui/events/UIEventLock.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A step of an event: what to reach, what it brings, and a button once it is reached.
class UIInGameEventGoalCard : public Component {
 public:
    Ref<Text> nameText, valueText;
    std::vector<Ref<UIRewardItemCard>> rewardCards;
    Ref<lamp::Button> receiveButton;
    Ref<Image> completedPanel;

    const Ref<lamp::Button>& Button() const { return receiveButton; }
    void Setup(EventType event, const InGameEventGoalData& step);
};

// The steps of one event. Any button takes all that is due.
class CUIInGameEventPopup_GoalPanel : public CUIPanelBase {
 public:
    EventType event = EventType::Stage;
    Ref<UiFigure> SG;
    Ref<Text> titleText, expirationText;
    Ref<ScrollView> cardListPanel;
    std::vector<Ref<UIInGameEventGoalCard>> cards;
    Ref<Button> receiveAllButton;
    Ref<UIEventLock> lockPanel;

    void OnClickReceiveButton(int) { OnClickReceiveAllButton(); }
    void OnClickReceiveAllButton();
    void ScrollToNext();

    void Created() override;
    void Setup() override;
    void ShowPanel() override;
    void LateFrame() override;
};

// The standing events: what is celebrated, and one tab for each way to grow.
class CUIInGameEventPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<CUIPanelBase> openEventPanel;
    Ref<CUIInGameEventPopup_GoalPanel> goalPanel;

    void Created() override;
    void Setup() override;
    void HandleChangeReceiveReward() { SetupMenuButtons(); }

 protected:
    Ref<CUIPanelBase> GetPanel() const override;
    bool HasRedDot(int tab) const override;
};

}  // namespace lamp
