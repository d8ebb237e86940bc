#include "services/local/Boards.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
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
          Kind{"PVP", "PvPScore", 0, 0, true}})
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

BackendAnswer List(const Context&) {
    Json rows = Json::array();
    for (const Leaderboard& board : Leaderboards()) {
        Json row{{"rankType", "user"},
                 {"date", board.days == 0   ? "infinity"
                          : board.days == 1 ? "day"
                                            : "week"},
                 {"uuid", board.Id()},
                 {"order", "desc"},
                 {"isReset", board.days == 0 ? "false" : "true"},
                 {"title", board.title},
                 {"table", rankedTable},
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

const Leaderboard& Asked(const Context& context) {
    const auto found = std::ranges::find(Leaderboards(), context.Text("uuid"), &Leaderboard::Id);
    if (found == Leaderboards().end()) Refuse("404", "no such board");
    return *found;
}

// Writes the row and the board, or neither.
BackendAnswer SetScore(const Context& context) {
    const Leaderboard& board = Asked(context);
    const Json& columns = context.arguments.at("columns");
    if (context.Text("table") != rankedTable || columns.size() != 1 ||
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
    auto total =
        context.store.Ask("SELECT total(players) FROM stretches WHERE board = ?", context.Text("uuid"));
    total.executeStep();
    return BackendAnswer::Done({{"rows", std::move(rows)}, {"totalCount", total.getColumn(0).getInt()}});
}

BackendAnswer Top(const Context& context) {
    Asked(context);
    auto found = context.store.Ask(
        "SELECT account, nickname, score FROM scores CROSS JOIN accounts ON accounts.inDate = account "
        "WHERE board = ? ORDER BY behind, reached LIMIT ?",
        context.Text("uuid"), std::max(0, context.arguments.value("limit", 0)));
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
    auto ahead = store.Ask(
        "SELECT (SELECT total(players) FROM stretches WHERE board = ?1 AND (behind, reached) < (?2, ?3)) + "
        "(SELECT count(*) FROM scores WHERE board = ?1 AND (behind, reached) >= (?2, ?3) "
        "AND (behind, reached) < (?4, ?5))",
        board, stretch.getColumn(0).getDouble(), stretch.getColumn(1).getInt64(), behind, reached);
    ahead.executeStep();
    return ahead.getColumn(0).getInt() + 1;
}

BackendAnswer Mine(const Context& context) {
    const std::string board = context.Text("uuid");
    auto mine = context.store.Ask(
        "SELECT account, nickname, score, behind, reached FROM scores "
        "JOIN accounts ON accounts.inDate = account WHERE board = ? AND account = ?",
        board, context.account);
    if (!mine.executeStep()) Refuse("404", "not on this board");
    const int place =
        PlaceOf(context.store, board, mine.getColumn(3).getDouble(), mine.getColumn(4).getInt64());
    return Ranked(context, Json::array({RankRow(mine, place)}));
}

}  // namespace

std::string BoardId(const std::string& title) {
    return "board-" + title;
}

// The highest is first; of equal ones the earlier.
void EnterScore(Store& store, const std::string& board, const std::string& account, double score) {
    auto same = store.Ask("SELECT 1 FROM scores WHERE board = ? AND account = ? AND score = ?", board,
                          account, score);
    if (same.executeStep()) return;
    store.Do("DELETE FROM scores WHERE board = ? AND account = ?", board, account);
    store.Do("INSERT INTO scores VALUES (?, ?, ?, ?)", board, account, score, store.NextNumber("scores"));
}

void AddBoardOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    table["UserBoards"] = {List, Reads};
    table["SetScore"] = {SetScore};
    table["TopRanks"] = {Top, Reads};
    table["MyRank"] = {Mine, Reads};
}

}  // namespace lamp
