#pragma once
#include "services/BackendClient.h"

namespace lamp {

// What can be asked of the guilds' leaderboards. TopRanks and MyRank read them as they read those of players:
// a guild stands in the place of the player.

BackendRequest GuildBoards();  // rows as those of UserBoards
// As ContributeGoods; the guild's total is then its score on the board. Where `upTo` is given it rises no
// further: another member may give at the same time.
BackendRequest ContributeToBoard(const std::string& uuid, int kind, int amount, int64_t upTo = 0);
BackendRequest SetGuildScore(const std::string& uuid, int score);  // of the contest; any member may

}  // namespace lamp
