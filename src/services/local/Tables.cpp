/*
 * Answers requests on players' rows and logs with SQL on the store, where a row is a JSON object
 * found by its table's name and its inDate. AddTableOperations enters a function for each
 * operation's name, and each gets its arguments and the asking account through the Context. Reads
 * go from RowsOf to RowList; updates and deletes go through OwnRow, which checks the owner before
 * anything is written. Both ways build a Row, which falls back on older or repaired text, and
 * damage in the account's own rows is mended on the spot.
 */
#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "services/DamagedRows.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

// The first two bound one transaction, and the refusal in Together repeats them in words, so they
// change together. keptLogs is counted over all accounts, not for each.
constexpr int mostActions = 10, mostColumns = 200, keptLogs = 10000;

// A row as it is. If that cannot be read: as it was before its last change, or else with its damaged letters
// replaced, or nothing.
struct Row {
    std::string inDate, text;
    Json columns;
    bool isDamaged = false;

    explicit Row(const SQLite::Statement& found)  // its inDate, columns, and those before
        : inDate(found.getColumn(0).getString()), text(found.getColumn(1).getString()) {
        // Without exceptions, a failed parse gives a value that is no object, so one check covers
        // broken text as well as sound JSON of another kind.
        columns = Json::parse(text, nullptr, false);
        isDamaged = !columns.is_object();
        if (isDamaged) columns = Json::parse(found.getColumn(2).getString(), nullptr, false);
        if (!columns.is_object()) columns = Json::parse(FromCodePoints(CodePoints(text)), nullptr, false);
    }
};

std::string Add(const Context& context, const std::string& table, const Json& columns) {
    const std::string inDate = context.store.NextId(table);
    context.store.Do("INSERT INTO rows (tableName, inDate, owner, columns) VALUES (?, ?, ?, ?)", table,
                     inDate, context.account, WriteJson(columns));
    return inDate;
}

// What can be read takes the place of what cannot, which is kept.
void Mend(const Context& context, const Row& row) {
    const std::string table = context.Text("table");
    // Filed under the asking account, with the text as it was read. It has to come before the row
    // is overwritten or deleted, as the damaged text is kept nowhere else.
    Add(context, damagedRows, {{"Table", table}, {"InDate", row.inDate}, {"Text", row.text}});
    if (row.columns.is_object())
        context.store.Do("UPDATE rows SET columns = ? WHERE tableName = ? AND inDate = ?",
                         WriteJson(row.columns), table, row.inDate);
    else
        context.store.Do("DELETE FROM rows WHERE tableName = ? AND inDate = ?", table, row.inDate);
}

std::vector<Row> RowsOf(const Context& context, const std::string& owner) {
    // Newest first, since RowList takes the inDate of the first readable row for the whole answer.
    // All rows are fetched before the caller mends any of them.
    auto found = context.store.Ask(
        "SELECT inDate, columns, before FROM rows WHERE tableName = ? AND owner = ? ORDER BY inDate DESC",
        context.Text("table"), owner);
    std::vector<Row> rows;
    while (found.executeStep()) rows.emplace_back(found);
    return rows;
}

BackendAnswer RowList(std::vector<Row> rows, const std::string& owner) {
    // Rows of which nothing could be read are left out here, so that the fields below are only set
    // on objects.
    std::erase_if(rows, [](const Row& row) { return !row.columns.is_object(); });
    BackendAnswer answer = BackendAnswer::Done({{"rows", Json::array()}});
    if (!rows.empty()) answer.inDate = rows.front().inDate;
    for (Row& row : rows) {
        row.columns["inDate"] = row.inDate;
        row.columns["owner_inDate"] = owner;
        answer.body["rows"].push_back(std::move(row.columns));
    }
    return answer;
}

BackendAnswer ReadMine(const Context& context) {
    const std::vector<Row> rows = RowsOf(context, context.account);
    // Mending comes first but works on the same Row values, so the answer shows what the store now
    // holds.
    for (const Row& row : rows)
        if (row.isDamaged) Mend(context, row);
    return RowList(rows, context.account);
}

// Damaged rows of others are shown as far as they can be read, but not mended: Mend would file the
// copy under the reader's account.
BackendAnswer ReadOthers(const Context& context) {
    return RowList(RowsOf(context, context.Text("owner")), context.Text("owner"));
}

BackendAnswer Insert(const Context& context) {
    const std::string table = context.Text("table");
    if (table.empty()) Refuse("400", "a row needs a table");
    BackendAnswer answer = BackendAnswer::Done();
    answer.inDate = Add(context, table, context.arguments.at("columns"));
    answer.body["inDate"] = answer.inDate;
    return answer;
}

// The row's columns. An account changes its own rows only, whatever owner it names.
Json OwnRow(const Context& context) {
    auto found = context.store.Ask(
        "SELECT inDate, columns, before, owner FROM rows WHERE tableName = ? AND inDate = ?",
        context.Text("table"), context.Text("inDate"));
    if (!found.executeStep()) Refuse("404", "no such row");
    // Both the stored owner and the one named in the request must be the asking account. The check
    // stands before Mend, so a refused request changes nothing.
    if (found.getColumn(3).getString() != context.account || context.Text("owner") != context.account)
        Refuse("403", "the row belongs to another account");
    Row row(found);
    // Unlike in ReadMine, an unreadable row becomes an empty object before Mend sees it. So it is
    // overwritten and not deleted, and the update that follows still finds its row.
    if (!row.columns.is_object()) row.columns = Json::object();
    if (row.isDamaged) Mend(context, row);
    return std::move(row.columns);
}

BackendAnswer Update(const Context& context) {
    UpdateOwnRow(context);
    return BackendAnswer::Done();
}

BackendAnswer Delete(const Context& context) {
    // Called for its checks, and for the copy it keeps of a damaged row; the columns it returns
    // are not needed.
    OwnRow(context);
    context.store.Do("DELETE FROM rows WHERE tableName = ? AND inDate = ?", context.Text("table"),
                     context.Text("inDate"));
    return BackendAnswer::Done();
}

BackendAnswer Together(const Context& context) {
    const Json& actions = context.arguments.at("actions");
    size_t columns = 0;
    // Only actions with columns count, so deletes add nothing. Ten updates of 20 columns make 200
    // and pass; with 21 each they make 210 and are refused before the first one runs.
    for (const Json& action : actions)
        if (const auto bag = action.at("arguments").find("columns"); bag != action.at("arguments").end())
            columns += bag->size();
    if (actions.empty() || actions.size() > mostActions || columns > mostColumns)
        Refuse("400", "a transaction takes 1 to 10 actions with 200 columns in all");
    for (const Json& action : actions) {
        // Each action runs as if asked for alone, by the same account. They run in order, so a
        // second update of a row builds on the result of the first.
        const Context each{context.store, context.server, action.at("arguments"), context.account};
        const std::string operation = action.at("operation");
        if (operation == "UpdateRow")
            Update(each);
        else if (operation == "DeleteRow")
            Delete(each);
        else
            Refuse("400", "a transaction takes updates and deletes only");
    }
    return BackendAnswer::Done();
}

BackendAnswer WriteLog(const Context& context) {
    context.store.Do("INSERT INTO logs (account, time, logKey, contents) VALUES (?, ?, ?, ?)",
                     context.account, DateText(clock.UtcNow()), context.Text("key"),
                     WriteJson(context.arguments.at("values")));
    // With 10003 as the highest number, those up to 3 go and 10000 stay.
    context.store.Do("DELETE FROM logs WHERE number <= (SELECT max(number) FROM logs) - ?", keptLogs);
    return BackendAnswer::Done();
}

}  // namespace

void UpdateOwnRow(const Context& context) {
    Json row = OwnRow(context);
    // Only the named columns change: {"a": 1, "b": 2} updated with {"b": 3} becomes {"a": 1, "b":
    // 3}.
    for (const auto& [name, value] : context.arguments.at("columns").items()) row[name] = value;
    // SQL reads the old values before it sets any, so `before` gets the columns from before this
    // update. OwnRow has mended them by then, so damaged text does not get in there.
    context.store.Do("UPDATE rows SET before = columns, columns = ? WHERE tableName = ? AND inDate = ?",
                     WriteJson(row), context.Text("table"), context.Text("inDate"));
}

void AddTableOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    table["ReadMyRows"] = {ReadMine, Reads};
    table["ReadRowsOf"] = {ReadOthers, Reads};
    table["InsertRow"] = {Insert};
    table["UpdateRow"] = {Update};
    table["DeleteRow"] = {Delete};
    table["Transaction"] = {Together};
    table["InsertLog"] = {WriteLog};
}

}  // namespace lamp
