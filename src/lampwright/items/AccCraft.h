#pragma once
#include "lampwright/items/Accessories.h"

namespace lamp {

// The accessory that the player fights for. It is his from the beginning; its lines are gathered beside it
// and written into it once they are won.
namespace AccCraft {

// A new one, of the dungeon's first grade. None when there is none of that kind.
InGameItemDataPtr Begin(AccItemType kind, const CDungeonAccData* row);
bool IsUnderWay();
const CAccItemData* Row();
AccessoryPtr Owned();  // the one in the bag

void AddLine(GradeType grade, int statId, double value);
void DropLastLine();
int CountLinesAbove(GradeType grade);
// The same accessory, so many grades better. False when there is none: it stays as it is.
bool ChangeGrade(int by);
// The one in the bag has the lines now. Queues it; none when it is gone.
AccessoryPtr WriteLines();
AccessoryPtr Finish();  // and no more come

}  // namespace AccCraft

}  // namespace lamp
