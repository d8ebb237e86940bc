#include "services/local/Boards.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "services/local/Guilds.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// Some boards are shared by both Korean servers, and each has one for builds of the makers.
static std::vector<Leaderboard> MakeLeaderboards() {
    struct Kind {
        const char *name, *column;
        int days, rewards;
        bool joinsKorea = false;
        int bands = 0;
    };
    std::vector<Leaderboard> all;
    for (const Kind& kind :
         {Kind{"S", "MaxStage", 0, 0}, Kind{"CP", "CombatPower", 0, 0}, Kind{"WB", "DPS", 7, 3},
          Kind{"Newbie", "CombatPower", 1, 6, true}, Kind{"CPRise", "RiseRate", 7, 7, false, 10},
          Kind{"PVP", "PvPScore", 0, 0, true}, Kind{"GR", "goods2", 7, 4}, Kind{"GD", "dpsScore", 0, 0}})
        for (const char* place : {"_KR", "_KR2", "_Global", "_Dev"}) {
            if (kind.joinsKorea && place == std::string("_KR2")) continue;
            const std::string title = kind.name + std::string(place);
            if (kind.bands == 0) all.push_back({kind.name, title, kind.column, kind.days, kind.rewards, 0});
            for (int band = 1; band <= kind.bands; ++band)
                all.push_back(
                    {kind.name, title + "_" + ToText(band), kind.column, kind.days, kind.rewards, band});
        }
    return all;
}

const std::vector<Leaderboard>& Leaderboards() {
    static const std::vector<Leaderboard> all = MakeLeaderboards();
    return all;
}

// A day begins at midnight, a week on Monday.
DateTime PeriodStart(int days) {
    const DateTime today = clock.UtcNow().StartOfDay();
    return days == 7 ? today.Plus(-86400.0 * ((today.DayOfWeek() + 6) % 7)) : today;
}

namespace {

using Context = LocalBackend::Context;

constexpr const char* rankedTable = "UserRankingData";

BackendAnswer BoardList(bool areOfGuilds) {
    Json rows = Json::array();
    for (const Leaderboard& board : Leaderboards()) {
        if (board.IsOfGuilds() != areOfGuilds) continue;
        Json row{{"rankType", areOfGuilds ? "guild" : "user"},
                 {"date", board.days == 0   ? "infinity"
                          : board.days == 1 ? "day"
                                            : "week"},
                 {"uuid", board.Id()},
                 {"order", "desc"},
                 {"isReset", board.days == 0 ? "false" : "true"},
                 {"title", board.title},
                 {"table", areOfGuilds ? "guild" : rankedTable},
                 {"column", board.column}};
        if (board.days > 0) {
            const DateTime start = PeriodStart(board.days);
            row["rankStartDateAndTime"] = DateText(start);
            row["rankEndDateAndTime"] = DateText(start.Plus(86400.0 * board.days));
        }
        rows.push_back(std::move(row));
    }
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

BackendAnswer UserBoards(const Context&) {
    return BoardList(false);
}
BackendAnswer GuildBoards(const Context&) {
    return BoardList(true);
}

const Leaderboard& AskedBoard(const Context& context) {
    const auto found = std::ranges::find(Leaderboards(), context.Text("uuid"), &Leaderboard::Id);
    if (found == Leaderboards().end()) Refuse("404", "no such board");
    return *found;
}

// Writes the row and the board, or neither.
BackendAnswer SetScore(const Context& context) {
    const Leaderboard& board = AskedBoard(context);
    const Json& columns = context.arguments.at("columns");
    if (board.IsOfGuilds() || context.Text("table") != rankedTable || columns.size() != 1 ||
        columns.begin().key() != board.column || !columns.begin()->is_number())
        Refuse("400", "the board ranks one number of one column", "BadParameterException");
    Json row = context.arguments;
    row["owner"] = context.account;
    UpdateOwnRow({context.store, context.server, row, context.account});
    EnterScore(context.store, board.Id(), context.account, columns.begin()->get<double>());
    return BackendAnswer::Done();
}

Json RankRow(SQLite::Statement& found, int place) {
    const auto text = [](const std::string& value) { return Json{{"S", value}}; };
    const auto number = [](double value) { return Json{{"N", ToText(value)}}; };
    return {{"nickname", text(found.getColumn(1).getString())},
            {"score", number(found.getColumn(2).getDouble())},
            {"index", number(place - 1)},
            {"rank", number(place)},
            {"gamerInDate", text(found.getColumn(0).getString())}};
}

BackendAnswer Ranked(const Context& context, Json rows) {
    const int64_t total =
        context.store.Number("SELECT total(players) FROM stretches WHERE board = ?", context.Text("uuid"));
    return BackendAnswer::Done({{"rows", std::move(rows)}, {"totalCount", total}});
}

std::string OwnersOf(const Leaderboard& board) {
    return board.IsOfGuilds() ? "(SELECT inDate, name AS nickname FROM guilds)" : "accounts";
}

BackendAnswer Top(const Context& context) {
    const std::string highest =
        "SELECT account, nickname, score FROM scores CROSS JOIN " + OwnersOf(AskedBoard(context)) +
        " AS owners ON owners.inDate = account WHERE board = ? ORDER BY behind, reached LIMIT ?";
    auto found = context.store.Ask(highest.c_str(), context.Text("uuid"),
                                   std::max(0, context.arguments.value("limit", 0)));
    Json rows = Json::array();
    while (found.executeStep()) rows.push_back(RankRow(found, static_cast<int>(rows.size()) + 1));
    return Ranked(context, std::move(rows));
}

// Whole stretches are ahead, and a part of the player's own.
int PlaceOf(Store& store, const std::string& board, double behind, int64_t reached) {
    auto stretch = store.Ask(
        "SELECT behind, reached FROM stretches WHERE board = ? AND (behind, reached) <= (?, ?) "
        "ORDER BY behind DESC, reached DESC LIMIT 1",
        board, behind, reached);
    stretch.executeStep();
    const int64_t ahead = store.Number(
        "SELECT (SELECT total(players) FROM stretches WHERE board = ?1 AND (behind, reached) < (?2, ?3)) + "
        "(SELECT count(*) FROM scores WHERE board = ?1 AND (behind, reached) >= (?2, ?3) "
        "AND (behind, reached) < (?4, ?5))",
        board, stretch.getColumn(0).getDouble(), stretch.getColumn(1).getInt64(), behind, reached);
    return static_cast<int>(ahead) + 1;
}

BackendAnswer OwnRank(const Context& context) {
    const std::string board = context.Text("uuid");
    const Leaderboard& asked = AskedBoard(context);
    const std::string own = "SELECT account, nickname, score FROM scores CROSS JOIN " + OwnersOf(asked) +
                            " AS owners ON owners.inDate = account WHERE board = ? AND account = ?";
    auto mine = context.store.Ask(
        own.c_str(), board,
        asked.IsOfGuilds() ? MembershipOf(context.store, context.account).guild : context.account);
    if (!mine.executeStep()) Refuse("404", "not on this board");
    const int place = RankOf(context.store, board, mine.getColumn(0).getString());
    return Ranked(context, Json::array({RankRow(mine, place)}));
}

// --- Guilds ---

constexpr int raidKind = 2;

std::string OwnGuild(const Context& context, const char* kind) {
    if (AskedBoard(context).kind != kind)
        Refuse("400", "the board ranks something else", "BadParameterException");
    const std::string guild = MembershipOf(context.store, context.account).guild;
    if (guild.empty()) RefuseWithoutGuild();
    return guild;
}

int64_t RaidScore(Store& store, const std::string& guild) {
    return store.Number("SELECT total(given - used) FROM guildGoods WHERE guild = ? AND kind = ?", guild,
                        raidKind);
}

BackendAnswer ContributeToBoard(const Context& context) {
    const std::string guild = OwnGuild(context, "GR");
    int amount = context.arguments.value("amount", 0);
    if (amount < 1 || context.arguments.value("kind", 0) != raidKind)
        Refuse("400", "nothing that the board ranks", "BadParameterException");
    if (const double upTo = context.arguments.value("upTo", 0.0); upTo > 0)
        amount = std::min(amount, ToInt(upTo - RaidScore(context.store, guild)));
    if (amount < 1) return BackendAnswer::Done();
    GiveGoods(context.store, guild, context.account, raidKind, amount);
    // Who gave last holds the score, whatever the givers' clocks say.
    context.store.Do("UPDATE guildGoods SET updatedAt = ? WHERE guild = ? AND kind = ? AND account = ?",
                     context.store.NextId("guildGoods"), guild, raidKind, context.account);
    EnterScore(context.store, context.Text("uuid"), guild, RaidScore(context.store, guild));
    return BackendAnswer::Done();
}

BackendAnswer SetGuildScore(const Context& context) {
    const std::string guild = OwnGuild(context, "GD");
    const int score = context.arguments.value("score", 0);
    context.store.Do("UPDATE guilds SET meta = json_set(meta, '$.dpsScore', ?) WHERE inDate = ?", score,
                     guild);
    EnterScore(context.store, context.Text("uuid"), guild, score);
    return BackendAnswer::Done();
}

}  // namespace

void EnterGuilds(Store& store) {
    auto guilds = store.Ask(
        "SELECT inDate, json_extract(meta, '$.server'), json_extract(meta, '$.dpsScore') FROM guilds");
    while (guilds.executeStep()) {
        const std::string guild = guilds.getColumn(0);
        const int server = guilds.getColumn(1).getInt();
        for (const std::string& place : {BoardsOf(server), std::string("Dev")}) {
            if (const double raid = RaidScore(store, guild))
                EnterScore(store, BoardId("GR_" + place), guild, raid);
            EnterScore(store, BoardId("GD_" + place), guild, guilds.getColumn(2).getInt());
        }
    }
}

void EmptyRaid(Store& store) {
    store.Do(
        "DELETE FROM guildGoods WHERE kind = ? AND account NOT IN "
        "(SELECT inDate FROM accounts WHERE kind = 'sample')",
        raidKind);
    auto ranked = store.Ask("SELECT board, account FROM scores WHERE board GLOB ?", BoardId("GR_*"));
    std::vector<std::pair<std::string, std::string>> places;
    while (ranked.executeStep()) places.push_back({ranked.getColumn(0), ranked.getColumn(1)});
    for (const auto& [board, guild] : places)
        if (const double left = RaidScore(store, guild))
            EnterScore(store, board, guild, left);
        else
            store.Do("DELETE FROM scores WHERE board = ? AND account = ?", board, guild);
}

std::string BoardsOf(int server, bool joinsKorea) {
    if (server == 1 || (server == 2 && joinsKorea)) return "KR";
    return server == 2 ? "KR2" : "Global";
}

// The highest is first; of equal ones the earlier.
void EnterScore(Store& store, const std::string& board, const std::string& account, double score) {
    auto same = store.Ask("SELECT 1 FROM scores WHERE board = ? AND account = ? AND score = ?", board,
                          account, score);
    if (same.executeStep()) return;
    store.Do("DELETE FROM scores WHERE board = ? AND account = ?", board, account);
    store.Do("INSERT INTO scores VALUES (?, ?, ?, ?)", board, account, score, store.NextNumber("scores"));
}

int RankOf(Store& store, const std::string& board, const std::string& account) {
    auto own =
        store.Ask("SELECT behind, reached FROM scores WHERE board = ? AND account = ?", board, account);
    return own.executeStep()
               ? PlaceOf(store, board, own.getColumn(0).getDouble(), own.getColumn(1).getInt64())
               : 0;
}

void AddBoardOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    table["UserBoards"] = {UserBoards, Reads};
    table["GuildBoards"] = {GuildBoards, Reads};
    table["ContributeToBoard"] = {ContributeToBoard};
    table["SetGuildScore"] = {SetGuildScore};
    table["SetScore"] = {SetScore};
    table["TopRanks"] = {Top, Reads};
    table["MyRank"] = {OwnRank, Reads};
}

}  // namespace lamp
