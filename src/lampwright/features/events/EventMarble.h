#pragma once
#include <optional>
#include <vector>

#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/EventTypes.h"

namespace lamp {

struct CMarbleData;

// The rules of the special event's marble board, over the player's record. Two dice move the piece round a
// ring of tiles, each with its gift, and each lap pays. One tile leads to the golden board, whose start leads
// back. A throw is decided, paid and saved at once; whoever shows it may take his time.
class EventMarble {
 public:
    struct Throw {
        int first = 0, second = 0;
        int steps = 0;  // to walk: on the golden board never further than its start
        Rewards rewards;
        bool IsDouble() const { return first == second; }
    };

    static std::vector<const CMarbleData*> Tiles(MarbleType board);
    static std::vector<const CMarbleData*> Tiles();   // of the board where the piece stands
    static int Place();                               // its tile there, from 0
    static bool IsEntrance(const CMarbleData& tile);  // to the golden board
    static int Laps();

    static bool IsReceived(const CMarbleData& lapReward);
    static bool IsDue(const CMarbleData& lapReward);
    static Rewards ReceiveLapRewards();  // all that are due

    // None without dice: each throw costs one, but that after a double.
    static std::optional<Throw> ThrowDice(bool isFree);
};

}  // namespace lamp
