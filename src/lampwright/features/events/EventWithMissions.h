#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/EventTypes.h"
#include "lampwright/types/PassTrack.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

struct CEventData;
struct CEventMissionData;
struct CUserMissionDetailData;

// A mission of an event: its row and how far the player is.
struct InGameEventMissionData {
    const CEventMissionData* eventMissionData = nullptr;
    std::shared_ptr<CUserMissionDetailData> userMissionDetailData;  // the record's own

    bool CanReceive() const;
    bool IsReceived() const;  // for today
};

// What the events with a screen of their own have in common: a row with its dates, missions that count what
// the player does, and news for whoever shows them.
class EventWithMissions : public Component {
 public:
    using Track = PassTrack;

    const CEventData* curEventData = nullptr;  // on, or still to come
    std::vector<InGameEventMissionData> inGameEventMissionDataList;
    Event<> OnChangeEvent;             // it has begun, begun anew, or ended; or a day has
    Event<> OnChangeCanReceiveReward;  // for red dots: something may have come or gone
    Event<> OnChangeMission;

    virtual std::string Name() const = 0;
    virtual bool CanReceiveReward() const = 0;  // of any kind
    bool CanReceiveEventMission() const;
    void CheckAndAddQuest(ProgressType type, int progressId, double value);  // CQuestManager reports here
    Drops ReceiveEventMissionReward(std::span<const InGameEventMissionData> missions);  // those that are done
    Drops ReceiveAllEventMissionReward() { return ReceiveEventMissionReward(inGameEventMissionDataList); }

 protected:
    void SetupEvent(EventType event);  // with its missions; none when it is over
    void RestartMissions();            // all but those that last as long as the event
};

}  // namespace lamp
