#include <array>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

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

std::string BoardId(const std::string& title) {
    return "board-" + title;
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
                     {"table", "UserRankingData"},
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

// Writes the row and the board, or neither.
BackendAnswer SetScore(const Context& context) {
    const Json& columns = context.arguments.at("columns");
    if (columns.size() != 1 || !columns.begin()->is_number())
        Refuse("400", "a score is one number", "BadParameterException");
    Json row{{"table", context.Text("table")},
             {"inDate", context.Text("inDate")},
             {"owner", context.account},
             {"columns", columns}};
    OperationTable tables;
    AddTableOperations(tables);
    const BackendAnswer written =
        tables.at("UpdateRow").operation({context.store, context.server, row, context.account});
    if (!written.success) return written;
    const double score = columns.begin()->get<double>();
    // An equal score keeps its earlier place.
    context.store.Do(
        "INSERT INTO scores VALUES (?1, ?2, ?3, ?4) ON CONFLICT (board, account) DO UPDATE "
        "SET reached = CASE WHEN score = ?3 THEN reached ELSE ?4 END, score = ?3",
        context.Text("uuid"), context.account, score, clock.UtcNow().ticks);
    return BackendAnswer::Done();
}

Json RankRow(SQLite::Statement& found, int index) {
    const auto text = [](const std::string& value) { return Json{{"S", value}}; };
    const auto number = [](double value) { return Json{{"N", ToText(value)}}; };
    return {{"nickname", text(found.getColumn(1).getString())},
            {"score", number(found.getColumn(2).getDouble())},
            {"index", number(index)},
            {"rank", number(index + 1)},
            {"gamerInDate", text(found.getColumn(0).getString())}};
}

constexpr const char* ranked =
    "SELECT scores.account, accounts.nickname, scores.score FROM scores JOIN accounts ON accounts.inDate = "
    "scores.account "
    "WHERE board = ? ORDER BY score DESC, reached, scores.account";

int Total(const Context& context) {
    auto total = context.store.Ask("SELECT count(*) FROM scores WHERE board = ?", context.Text("uuid"));
    total.executeStep();
    return total.getColumn(0).getInt();
}

BackendAnswer Top(const Context& context) {
    auto found = context.store.Ask(ranked, context.Text("uuid"));
    Json rows = Json::array();
    const int limit = context.arguments.value("limit", 0);
    for (int index = 0; index < limit && found.executeStep(); ++index) rows.push_back(RankRow(found, index));
    return BackendAnswer::Done({{"rows", std::move(rows)}, {"totalCount", Total(context)}});
}

BackendAnswer Mine(const Context& context) {
    auto found = context.store.Ask(ranked, context.Text("uuid"));
    for (int index = 0; found.executeStep(); ++index)
        if (found.getColumn(0).getString() == context.account)
            return BackendAnswer::Done(
                {{"rows", Json::array({RankRow(found, index)})}, {"totalCount", Total(context)}});
    Refuse("404", "not on this board");
}

}  // namespace

void AddBoardOperations(OperationTable& table) {
    table["UserBoards"] = {List};
    table["SetScore"] = {SetScore};
    table["TopRanks"] = {Top};
    table["MyRank"] = {Mine};
}

}  // namespace lamp
