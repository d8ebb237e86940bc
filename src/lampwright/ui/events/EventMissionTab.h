#pragma once
#include <vector>

#include "lampwright/features/events/EventWithMissions.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A mission of an event: its task, how far it is, what it pays, and a button that claims it.
class UIInGameEventMissionCard : public Component {
 public:
    Ref<Image> contentImage, gaugeImage;
    std::vector<Ref<UIRewardItemCard>> uiRewardItemCards;
    Ref<UIRedDot> uiRedDot;
    Ref<lamp::Button> receiveButton;
    Ref<Text> descText, gaugeText;
    Ref<Rect> completePanel;

    const Ref<lamp::Button>& Button() const { return receiveButton; }
    void Setup(const InGameEventMissionData& mission);
};

// The missions of an event, as a tab. Its template is like="EventMissions".
class EventMissionTab : public FollowingScreen<CUIPanelBase> {
 public:
    std::vector<Ref<UIInGameEventMissionCard>> uiInGameEventMissionCardList;
    Ref<Button> receiveAllButton;

    void Init() override;
    void Setup() override;
    void OnClickReceiveButton(int card);
    void OnClickReceiveAllButton();
    void HandleChangeMission() { Setup(); }

 protected:
    virtual EventWithMissions& OfEvent() const = 0;

 private:
    void Show(const std::vector<CDropItemData>& rewards);
};

}  // namespace lamp
