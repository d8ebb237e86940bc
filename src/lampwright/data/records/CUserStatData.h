#pragma once
#include <map>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/types/StatTypes.h"

namespace lamp {

class Status;

// A picture of the hero's final stats, by which other players' games show him and fight him. Also made for
// other players. Nothing here queues a save: the record is always written whole.
class CUserStatData : public UserRecord<CUserStatData> {
 public:
    std::map<StatusType, double> StatusData;
    bool IsChangedCombatPower = true;  // since the start, the hero has been stronger than ever

    // Takes the picture. False, and nothing changes, without a sheet or a change.
    bool SetupStatusData(const Status* status);
    // The sheet of an actor made after the picture: the default stats, and over them these times `strength`.
    // Multipliers stay as they are: a blow is the product of dozens.
    void DrawStatus(Status& sheet, double strength = 1) const;

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserStatData>& UserStatData();

}  // namespace lamp
