/*
 * Declares the card of one event mission and a tab that lists such cards for an event with
 * missions. A subclass names the event through OfEvent; the tab does the drawing, the claiming and
 * the redrawing when missions change.
 */
#pragma once
#include <vector>

#include "lampwright/features/events/EventWithMissions.h"
#include "lampwright/ui/events/MissionList.h"

namespace lamp {

class UIInGameEventMissionCard : public MissionCard {
 public:
    std::vector<Ref<UIRewardItemCard>> uiRewardItemCards;

    const Ref<lamp::Button>& Button() const { return receiveButton; }
    void Setup(const InGameEventMissionData& mission);
};

// The missions of an event, as a tab. Its template is like="EventMissions".
class EventMissionTab : public FollowingScreen<CUIPanelBase> {
 public:
    std::vector<Ref<UIInGameEventMissionCard>> uiInGameEventMissionCardList;
    Ref<Button> receiveAllButton;

    void Created() override;
    void Setup() override;
    void OnClickShortcutButton(int card);
    void OnClickReceiveButton(int card);
    void OnClickReceiveAllButton();
    void HandleChangeMission() { Setup(); }

 protected:
    // Already called in Created, where the tab subscribes to the event.
    virtual EventWithMissions& OfEvent() const = 0;

 private:
    void Show(const std::vector<CDropItemData>& rewards);
};

}  // namespace lamp
