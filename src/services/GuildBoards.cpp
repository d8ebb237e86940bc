#include "services/GuildBoards.h"

namespace lamp {

BackendRequest GuildBoards() {
    return {"GuildBoards"};
}
BackendRequest ContributeToBoard(const std::string& uuid, int kind, int amount) {
    return {"ContributeToBoard", {{"uuid", uuid}, {"kind", kind}, {"amount", amount}}};
}
BackendRequest SetGuildScore(const std::string& uuid, int score) {
    return {"SetGuildScore", {{"uuid", uuid}, {"score", score}}};
}

}  // namespace lamp
