#pragma once
#include "lampwright/battle/modes/AllModes.h"

namespace lamp {

struct CItemDataBase;

// What a step costs, for doors and results. None: nothing.
const CItemDataBase* TicketOf(const CDungeonDataBase& step, bool isFreeEntrance = false);

// Goes in, or tells the player why he can't. Most fights take their ticket when they are won. The maze takes
// it here, and the piece that the player fights for is begun: of the kind that the map remembers, and only
// while there is room for one more.
bool EnterStep(const CDungeonDataBase* step, EntryChoice choice = {});
bool HasRoomForPiece();

}  // namespace lamp
