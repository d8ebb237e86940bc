#include "services/local/Boards.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

// Opponents for the arena: whoever stands on its boards, with the score that he has there.
struct PlayerTable {
    std::string title, board, otherBoard;

    std::string Id() const { return "random-" + title; }
};

const PlayerTable tables[] = {{"PvP_KR", "PVP_KR", "PVP_Global"}, {"PvP_Dev", "PVP_Dev", "PVP_Dev"}};

BackendAnswer List(const Context&) {
    Json rows = Json::array();
    for (const PlayerTable& table : tables)
        rows.push_back({{"title", table.title}, {"uuid", table.Id()}, {"randomType", "user"}});
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

// Anybody within the gap; where these are too few, the nearest others.
constexpr const char* drawn = R"sql(
    SELECT account, score FROM scores WHERE board IN (?1, ?2) AND account <> ?3
    ORDER BY max(abs(score - ?4) - ?5, 0), random() LIMIT ?6)sql";

BackendAnswer Draw(const Context& context) {
    for (const PlayerTable& table : tables) {
        if (table.Id() != context.Text("uuid")) continue;
        const auto number = [&](const char* name) { return context.arguments.value(name, 0); };
        auto found = context.store.Ask(drawn, BoardId(table.board), BoardId(table.otherBoard),
                                       context.account, number("pivot"), number("gap"), number("count"));
        Json rows = Json::array();
        while (found.executeStep())
            rows.push_back(
                {{"gamerInDate", found.getColumn(0).getString()}, {"score", found.getColumn(1).getInt()}});
        return BackendAnswer::Done({{"rows", std::move(rows)}});
    }
    Refuse("404", "no such table");
}

}  // namespace

void AddRandomOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    table["RandomTables"] = {List, Reads};
    table["DrawRandom"] = {Draw, Reads};
}

}  // namespace lamp
