#pragma once
#include <vector>

#include "lampwright/data/charts/Rewards.h"

namespace lamp {

struct CEventBingoRewardData;

// The rules of the special event's bingo, over the player's board. A stamp uncovers one cell by chance and
// pays it; a level is won once the cells of its line are stamped, and pays for that, too. Cells are counted
// from 1. What is granted has been paid and queued for saving.
class EventBingo {
 public:
    static int Level();                          // from 1
    static const CEventBingoRewardData* Line();  // what this level asks for
    static bool IsInLine(int cell);
    static bool IsStamped(int cell);
    static bool IsLineComplete();
    static bool IsLineReceived();
    static bool IsLastLevel();
    static int CellCount();
    static Rewards CellRewards(int cell);
    static Rewards LineRewards();

    static Rewards ReceiveEventBingoCardReward();  // a stamp, for a die; empty: no die, or no cell is left
    static Rewards ReceiveEventBingoLineReward();  // empty: it is not complete, or was received
    static bool MoveNextBingoLevel();              // a new board, once the line is received; after the last
                                                   // level the first
};

}  // namespace lamp
