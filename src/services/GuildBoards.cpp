/*
 * Builds requests about guild leaderboards, each an operation's name with its named arguments;
 * sending them is left to whoever receives the request.
 */
#include "services/GuildBoards.h"

namespace lamp {

BackendRequest GuildBoards() {
    return {"GuildBoards"};
}
BackendRequest ContributeToBoard(const std::string& uuid, int kind, int amount, int64_t upTo) {
    return {"ContributeToBoard", {{"uuid", uuid}, {"kind", kind}, {"amount", amount}, {"upTo", upTo}}};
}
BackendRequest SetGuildScore(const std::string& uuid, int score) {
    return {"SetGuildScore", {{"uuid", uuid}, {"score", score}}};
}

}  // namespace lamp
