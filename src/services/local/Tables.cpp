#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

constexpr int mostActions = 10, mostColumns = 200, keptLogs = 10000;

// Damaged letters are replaced: one of them must not lock the player out.
Json ReadColumns(const std::string& text) {
    Json row = Json::parse(text, nullptr, false);
    return row.is_object() ? row : Json::parse(FromCodePoints(CodePoints(text)), nullptr, false);
}

// A row that cannot be read at all is passed over: the one before it is the player's backup.
BackendAnswer Rows(const Context& context, const std::string& owner) {
    auto found = context.store.Ask(
        "SELECT inDate, columns FROM rows WHERE tableName = ? AND owner = ? ORDER BY inDate DESC",
        context.Text("table"), owner);
    Json rows = Json::array();
    std::string newest, unread;
    while (found.executeStep()) {
        Json row = ReadColumns(found.getColumn(1).getString());
        const std::string inDate = found.getColumn(0).getString();
        if (!row.is_object()) {
            unread += " " + inDate;
            continue;
        }
        row["inDate"] = inDate;
        row["owner_inDate"] = owner;
        if (newest.empty()) newest = inDate;
        rows.push_back(std::move(row));
    }
    BackendAnswer answer = BackendAnswer::Done({{"rows", std::move(rows)}});
    answer.inDate = newest;
    if (!unread.empty()) answer.message = "damaged rows of " + context.Text("table") + ":" + unread;
    return answer;
}

BackendAnswer ReadMine(const Context& context) {
    return Rows(context, context.account);
}
BackendAnswer ReadOthers(const Context& context) {
    return Rows(context, context.Text("owner"));
}

BackendAnswer Insert(const Context& context) {
    const std::string table = context.Text("table");
    if (table.empty()) Refuse("400", "a row needs a table");
    BackendAnswer answer = BackendAnswer::Done();
    answer.inDate = context.store.NextId(table);
    answer.body["inDate"] = answer.inDate;
    context.store.Do("INSERT INTO rows VALUES (?, ?, ?, ?)", table, answer.inDate, context.account,
                     WriteJson(context.arguments.at("columns")));
    return answer;
}

// The row's columns. An account changes its own rows only, whatever owner it names.
Json OwnRow(const Context& context) {
    auto found = context.store.Ask("SELECT owner, columns FROM rows WHERE tableName = ? AND inDate = ?",
                                   context.Text("table"), context.Text("inDate"));
    if (!found.executeStep()) Refuse("404", "no such row");
    if (found.getColumn(0).getString() != context.account || context.Text("owner") != context.account)
        Refuse("403", "the row belongs to another account");
    Json row = ReadColumns(found.getColumn(1).getString());
    return row.is_object() ? row : Json::object();
}

BackendAnswer Update(const Context& context) {
    UpdateOwnRow(context);
    return BackendAnswer::Done();
}

BackendAnswer Delete(const Context& context) {
    OwnRow(context);
    context.store.Do("DELETE FROM rows WHERE tableName = ? AND inDate = ?", context.Text("table"),
                     context.Text("inDate"));
    return BackendAnswer::Done();
}

BackendAnswer Together(const Context& context) {
    const Json& actions = context.arguments.at("actions");
    size_t columns = 0;
    for (const Json& action : actions)
        if (const auto bag = action.at("arguments").find("columns"); bag != action.at("arguments").end())
            columns += bag->size();
    if (actions.empty() || actions.size() > mostActions || columns > mostColumns)
        Refuse("400", "a transaction takes 1 to 10 actions with 200 columns in all");
    for (const Json& action : actions) {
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
    context.store.Do("DELETE FROM logs WHERE number <= (SELECT max(number) FROM logs) - ?", keptLogs);
    return BackendAnswer::Done();
}

}  // namespace

void UpdateOwnRow(const Context& context) {
    Json row = OwnRow(context);
    for (const auto& [name, value] : context.arguments.at("columns").items()) row[name] = value;
    context.store.Do("UPDATE rows SET columns = ? WHERE tableName = ? AND inDate = ?", WriteJson(row),
                     context.Text("table"), context.Text("inDate"));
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
