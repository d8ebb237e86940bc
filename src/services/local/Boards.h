#pragma once
#include <string>
#include <vector>

#include "services/local/Store.h"

namespace lamp {

class ChartShelf;

inline std::string BoardId(const std::string& title) {
    return "board-" + title;
}

// A list of accounts or guilds with a score each. What a place is paid at the end of its period is in the
// chart of rewards, under the number of its kind, and for boards of a band of levels under that too.
struct Leaderboard {
    std::string kind, title;
    const char* column;  // of the player's row that it ranks
    int days;            // of its period; 0: none
    int rewards, band;

    std::string Id() const { return BoardId(title); }
    bool IsOfGuilds() const { return kind == "GR" || kind == "GD"; }
};
const std::vector<Leaderboard>& Leaderboards();
// The part of board titles that stands for a server. Some boards are shared by both Korean ones.
std::string BoardsOf(int server, bool joinsKorea = false);

DateTime PeriodStart(int days);  // of the one that runs
void EnterScore(Store& store, const std::string& board, const std::string& account, double score);
int RankOf(Store& store, const std::string& board, const std::string& account);  // 0: he is not on it

// Puts every guild on the boards of its server with what it has.
void EnterGuilds(Store& store);
// The raid's score begins anew: what real players have given to it is gone.
void EmptyRaid(Store& store);

// The first request after the end of a period pays its boards and empties them for the new one.
void SettleBoards(Store& store, ChartShelf& charts);

}  // namespace lamp
