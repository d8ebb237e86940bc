/*
 * Lets a player or guild leave a number in a named table, and draws others whose numbers lie near
 * a given one. The tables are a fixed list; a request names one by id and kind, and AskedTable
 * refuses what matches none. SetRandomValue keeps one value for each owner and table, and
 * DrawRandom leaves the asker himself out of the result.
 */
#include "services/Operations.h"
#include "services/local/Guilds.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

struct RandomTable {
    const char* title;
    RandomKind kind;

    // For example "random-PvP_KR". TableList hands these out and AskedTable compares with them, so
    // both have to use this method.
    std::string Id() const { return std::string("random-") + title; }
};

constexpr RandomTable tables[] = {
    {"PvP_KR", RandomKind::Players},      {"PvP_Dev", RandomKind::Players},  {"Guild_KR", RandomKind::Guilds},
    {"Guild_KR2", RandomKind::Guilds},    {"Guild_JP", RandomKind::Guilds},  {"Guild_TW", RandomKind::Guilds},
    {"Guild_Global", RandomKind::Guilds}, {"Guild_Dev", RandomKind::Guilds},
};

BackendAnswer TableList(const Context&) {
    Json rows = Json::array();
    for (const RandomTable& table : tables)
        rows.push_back({{"title", table.title},
                        {"uuid", table.Id()},
                        {"randomType", table.kind == RandomKind::Guilds ? "guild" : "user"}});
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

// Id and kind must both fit: the id of a guild table with the kind for players is refused. The
// reference stays valid, as it points into the constant list.
const RandomTable& AskedTable(const Context& context) {
    for (const RandomTable& table : tables)
        if (table.Id() == context.Text("uuid") &&
            static_cast<int>(table.kind) == context.arguments.value("kind", 0))
            return table;
    Refuse("404", "no such table");
}

// The player, or his guild; empty when he has none.
std::string Asker(const Context& context, const RandomTable& table) {
    return table.kind == RandomKind::Players ? context.account
                                             : MembershipOf(context.store, context.account).guild;
}

BackendAnswer Set(const Context& context) {
    const RandomTable& table = AskedTable(context);
    const std::string owner = Asker(context, table);
    // Without this check, everybody without a guild would share one row with an empty owner.
    // DrawRandom needs no such check, since an empty owner merely excludes nobody.
    if (owner.empty()) RefuseWithoutGuild();
    context.store.Do("INSERT OR REPLACE INTO randomValues VALUES (?, ?, ?)", table.title, owner,
                     context.arguments.value("value", 0));
    return BackendAnswer::Done();
}

// Anybody within the gap; where these are too few, the nearest others.
constexpr const char* drawn = R"sql(
    SELECT owner, value FROM randomValues WHERE title = ? AND owner <> ?
    ORDER BY max(abs(value - ?) - ?, 0), random() LIMIT ?)sql";

BackendAnswer DrawRandom(const Context& context) {
    const RandomTable& table = AskedTable(context);
    const auto number = [&](const char* name) { return context.arguments.value(name, 0); };
    // With pivot 100 and gap 20, the values 90 and 120 both sort as 0 and are mixed at random,
    // while 130 sorts as 10 and comes after them. So the gap is a preference and does not shut
    // anybody out.
    auto found = context.store.Ask(drawn, table.title, Asker(context, table), number("pivot"), number("gap"),
                                   number("count"));
    Json rows = Json::array();
    while (found.executeStep()) {
        const std::string owner = found.getColumn(0);
        if (table.kind == RandomKind::Guilds)
            rows.push_back({{"guildInDate", owner}});
        else
            rows.push_back({{"gamerInDate", owner}, {"score", found.getColumn(1).getInt()}});
    }
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

}  // namespace

void AddRandomOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    table["RandomTables"] = {TableList, Reads};
    table["SetRandomValue"] = {Set};
    table["DrawRandom"] = {DrawRandom, Reads};
}

}  // namespace lamp
