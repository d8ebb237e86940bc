#include "services/local/Boards.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

constexpr const char* rankedTable = "UserRankingData";

struct BoardFamily {
    const char* column;
    std::vector<std::string> titles;
    int days;  // of its period; 0: none
};

std::vector<std::string> InTenBands(std::initializer_list<std::string> titles) {
    std::vector<std::string> all;
    for (const std::string& title : titles)
        for (int band = 1; band <= 10; ++band) all.push_back(title + "_" + std::to_string(band));
    return all;
}

const std::vector<BoardFamily>& Families() {
    static const std::vector<BoardFamily> all{
        {"MaxStage", {"S_KR", "S_KR2", "S_Global", "S_Dev"}, 0},
        {"CombatPower", {"CP_KR", "CP_KR2", "CP_Global", "CP_Dev"}, 0},
        {"DPS", {"WB_KR", "WB_KR2", "WB_Global", "WB_Dev"}, 7},
        {"CombatPower", {"Newbie_KR", "Newbie_Global", "Newbie_Dev"}, 1},
        {"RiseRate", InTenBands({"CPRise_KR", "CPRise_KR2", "CPRise_Global", "CPRise_Dev"}), 7},
        {"PvPScore", {"PVP_KR", "PVP_Global", "PVP_Dev"}, 0},
    };
    return all;
}

// A day begins at midnight, a week on Monday.
DateTime PeriodStart(int days) {
    const DateTime today = clock.UtcNow().StartOfDay();
    return days == 7 ? today.Plus(-86400.0 * ((today.DayOfWeek() + 6) % 7)) : today;
}

BackendAnswer List(const Context&) {
    Json rows = Json::array();
    for (const BoardFamily& family : Families())
        for (const std::string& title : family.titles) {
            Json row{{"rankType", "user"},
                     {"date", family.days == 0   ? "infinity"
                              : family.days == 1 ? "day"
                                                 : "week"},
                     {"uuid", BoardId(title)},
                     {"order", "desc"},
                     {"isReset", family.days == 0 ? "false" : "true"},
                     {"title", title},
                     {"table", rankedTable},
                     {"column", family.column}};
            if (family.days > 0) {
                const DateTime start = PeriodStart(family.days);
                row["rankStartDateAndTime"] = DateText(start);
                row["rankEndDateAndTime"] = DateText(start.Plus(86400.0 * family.days));
            }
            rows.push_back(std::move(row));
        }
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

const BoardFamily& FamilyOf(const std::string& uuid) {
    for (const BoardFamily& family : Families())
        for (const std::string& title : family.titles)
            if (BoardId(title) == uuid) return family;
    Refuse("404", "no such board");
}

// Writes the row and the board, or neither.
BackendAnswer SetScore(const Context& context) {
    const BoardFamily& family = FamilyOf(context.Text("uuid"));
    const Json& columns = context.arguments.at("columns");
    if (context.Text("table") != rankedTable || columns.size() != 1 ||
        columns.begin().key() != family.column || !columns.begin()->is_number())
        Refuse("400", "the board ranks one number of one column", "BadParameterException");
    Json row = context.arguments;
    row["owner"] = context.account;
    UpdateOwnRow({context.store, context.server, row, context.account});
    EnterScore(context.store, context.Text("uuid"), context.account, columns.begin()->get<double>());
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
    auto total = context.store.Ask("SELECT total(players) FROM stretches WHERE board = ?", context.Text("uuid"));
    total.executeStep();
    return BackendAnswer::Done({{"rows", std::move(rows)}, {"totalCount", total.getColumn(0).getInt()}});
}

BackendAnswer Top(const Context& context) {
    FamilyOf(context.Text("uuid"));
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

static int64_t SettledUntil(Store& store, const std::string& counter) {
    auto settled = store.Ask("SELECT value FROM counters WHERE name = ?", counter);
    return settled.executeStep() ? settled.getColumn(0).getInt64() : 0;
}

// The sample players enter the new period with what they had.
static void SettlePeriod(Store& store, int days) {
    for (const BoardFamily& family : Families())
        if (family.days == days)
            for (const std::string& title : family.titles)
                store.Do(
                    "DELETE FROM scores WHERE board = ? AND account NOT IN "
                    "(SELECT inDate FROM accounts WHERE kind = 'sample')",
                    BoardId(title));
}

void SettleBoards(Store& store) {
    for (const int days : {1, 7}) {
        const std::string counter = "settled" + ToText(days);
        const int64_t start = PeriodStart(days).UnixSeconds();
        if (SettledUntil(store, counter) >= start) continue;
        SQLite::Transaction transaction(store.Database(), SQLite::TransactionBehavior::IMMEDIATE);
        if (SettledUntil(store, counter) >= start) continue;  // another process was faster
        SettlePeriod(store, days);
        store.Do("INSERT OR REPLACE INTO counters VALUES (?, ?)", counter, start);
        transaction.commit();
    }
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
