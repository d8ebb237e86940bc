#pragma once
#include <string>

#include "lampwright/types/EventTypes.h"

namespace lamp {

struct CEventData;

// When the events run, by the server's clock. An event may have several runs, each a row of the chart.

// The run that is on or comes next, and the last one once all are over. None: no such event is open.
const CEventData* FindEvent(EventType event);

bool HasBegun(const CEventData& event);
bool IsOver(const CEventData& event);
bool IsOn(const CEventData* event);  // none is not

std::string PeriodText(const CEventData& event);  // "2026.12.01 ~ 2026.12.31"
// What its screen says before and after; empty while it is on.
std::string WhyClosed(const CEventData& event);

}  // namespace lamp
