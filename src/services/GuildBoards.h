#pragma once
#include "services/BackendClient.h"

namespace lamp {

// What can be asked of the guilds' leaderboards. TopRanks and MyRank read them as they read those of players:
// a guild stands in the place of the player.

BackendRequest GuildBoards();  // rows as those of UserBoards
// As ContributeGoods; the guild's total is then its score on the board.
BackendRequest ContributeToBoard(const std::string& uuid, int kind, int amount);
BackendRequest SetGuildScore(const std::string& uuid, int score);  // of the contest; any member may

}  // namespace lamp
