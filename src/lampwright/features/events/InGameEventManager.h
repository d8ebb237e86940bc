#pragma once
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/EventTypes.h"

namespace lamp {

struct CEventGoalData;

// A step of a standing event as the player has it now.
struct InGameEventGoalData {
    const CEventGoalData* goal = nullptr;
    int number = 0;  // steps are taken in this order
    bool isReached = false, isReceived = false;

    bool CanReceive() const { return isReached && !isReceived; }
};

// The standing events, in the battle scene: steps for the farthest stage, the highest grade and the combat
// power. All steps of an event that are reached are taken together.
class InGameEventManager : public Component {
 public:
    using Goals = std::vector<InGameEventGoalData>;
    static Ref<InGameEventManager> Instance() { return instance; }

    Event<> OnChangeReceiveReward;  // a step may have been reached or taken

    void Setup();
    void HandleReach() { OnChangeReceiveReward.Raise(); }  // also for who counts the stages

    static double Reached(EventType event);  // a stage, a grade or the combat power
    static Goals GoalsOf(EventType event);
    bool CanReceiveEventReward() const;  // of any
    bool CanReceiveEventReward(EventType event) const;
    // Grants what is due and queues that. Empty: there was nothing.
    Rewards ReceiveAllReward(EventType event);

    void Created() override { instance = this; }

 private:
    inline static Ref<InGameEventManager> instance;
};

}  // namespace lamp
