#pragma once
#include <vector>

#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

struct CEventData;

// Where the player stands on the marble board of the special event.
class CUserMarbleData : public UserRecord<CUserMarbleData> {
 public:
    std::vector<int> ReceivedMarbleIds;  // rewards taken for going round
    int EventId = 0;
    int MarbleId = 1;  // the field
    int CompletedCount = 0;

    bool ResetAndCreateNewMarbleData(const CEventData* event);  // queues nothing; false without an event

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserMarbleData>& UserMarbleData();

}  // namespace lamp
