/*
 * Maps the marble board's four fields to columns and starts a new board for an event, on field 1
 * with nothing received or completed.
 */
#include "lampwright/data/records/CUserMarbleData.h"

#include "lampwright/data/charts/EventRows.h"

namespace lamp {

void CUserMarbleData::Describe(RecordColumns& columns) {
    COLUMNS(ReceivedMarbleIds, EventId, MarbleId, CompletedCount)
}

bool CUserMarbleData::ResetAndCreateNewMarbleData(const CEventData* event) {
    if (!event) return false;
    ReceivedMarbleIds.clear();
    EventId = event->Event_Id;
    MarbleId = 1;
    CompletedCount = 0;
    return true;
}

}  // namespace lamp
