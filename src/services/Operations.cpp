/*
 * Builds the requests for accounts, charts, tables, leaderboards, guilds, random tables and
 * receipts. A request is an operation's name with JSON arguments, filled in at once from the
 * parameters; nothing is sent from here. Log-ins also read the kept token from `keys`, and Draw
 * takes a seed from `random`. Charts have a second half on this device: `receive` writes the
 * answer's rows to the data folder, from where ReadSavedChart reads them without a request and
 * KeepSavedCharts clears out those no longer wanted.
 */
#include "services/Operations.h"

#include "engine/base/Application.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "services/Keys.h"

namespace lamp {

BackendRequest SignUp(const std::string& id, const std::string& password, const std::string& note) {
    return {"SignUp", {{"id", id}, {"password", password}, {"note", note}}};
}
BackendRequest LogIn(const std::string& id, const std::string& password, const std::string& note) {
    // The kept token is read while the request is made, not when it is sent: a token stored in
    // between does not reach it.
    return {"LogIn", {{"id", id}, {"password", password}, {"note", note}, {"keptToken", keys.Token()}}};
}
BackendRequest LogInWithToken(const std::string& newKey) {
    // Here the kept token is what logs in, and it also goes along as "keptToken", as in the other
    // log-ins.
    return {"LogInWithToken", {{"token", keys.Token()}, {"keptToken", keys.Token()}, {"newKey", newKey}}};
}
BackendRequest LogInFederated(const std::string& token, FederationKind kind, const std::string& note) {
    // The kind is sent as its enum number, which is not its position: Apple is 3, though it is the
    // second name.
    return {
        "LogInFederated",
        {{"token", token}, {"kind", static_cast<int>(kind)}, {"note", note}, {"keptToken", keys.Token()}}};
}
BackendRequest ChangeToFederated(const std::string& token, FederationKind kind) {
    return {"ChangeToFederated", {{"token", token}, {"kind", static_cast<int>(kind)}}};
}
BackendRequest FindFederated(const std::string& token, FederationKind kind) {
    return {"FindFederated", {{"token", token}, {"kind", static_cast<int>(kind)}}};
}
BackendRequest UpdateFederationEmail(const std::string& token) {
    return {"UpdateFederationEmail", {{"token", token}}};
}
BackendRequest AccountInfo() {
    return {"AccountInfo"};
}
BackendRequest MyCountry() {
    return {"MyCountry"};
}
BackendRequest SetCountry(Country country) {
    // Letters undoes the packing of the enum: SouthKorea is 75 * 256 + 82 = 19282, which gives
    // "KR" again.
    return {"SetCountry", {{"country", Letters(country)}}};
}
BackendRequest SetLanguage(const std::string& language) {
    return {"SetLanguage", {{"language", language}}};
}
BackendRequest SetNickname(const std::string& text) {
    return {"SetNickname", {{"nickname", text}}};
}
BackendRequest LogOut() {
    return {"LogOut"};
}
BackendRequest Withdraw() {
    return {"Withdraw"};
}
BackendRequest RegisterPushToken(const std::string& token) {
    return {"RegisterPushToken", {{"token", token}}};
}
BackendRequest DeletePushToken() {
    return {"DeletePushToken"};
}

BackendRequest ServerStatus() {
    return {"ServerStatus"};
}
BackendRequest TempNotice() {
    return {"TempNotice"};
}
BackendRequest LatestVersion() {
    return {"LatestVersion"};
}
BackendRequest ServerTime() {
    return {"ServerTime"};
}

// The name comes from the parsed number and not from the text: "123" gives charts/123.json. An id
// that is no integer ends at 0.json.
static std::filesystem::path SavedChart(const std::string& fileId) {
    return application.DataFolder() / "charts" / (ToText(ParseInteger(fileId).value_or(0)) + ".json");
}

BackendRequest ChartList() {
    return {"ChartList"};
}
BackendRequest ChartContents(const std::string& fileId) {
    return {"ChartContents", {{"fileId", fileId}}};
}
// The rows count, whether or not a copy of them can be kept.
static void KeepCopy(const std::filesystem::path& file, BackendAnswer& answer) {
    std::error_code ignored;
    // A failure here needs no report of its own: without the folder the write below fails, and
    // that sets the message.
    std::filesystem::create_directories(file.parent_path(), ignored);
    // Text that is not valid UTF-8 gets replacement characters; by default dump would throw on it.
    if (!WriteChecked(file, answer.Rows().dump(-1, ' ', false, Json::error_handler_t::replace)))
        answer.message = "the copy cannot be kept: " + file.string();
}
BackendRequest DownloadChart(const std::string& fileId) {
    BackendRequest request = ChartContents(fileId);
    // The path is worked out now and held by value, because `fileId` is a reference that may be
    // gone when the answer comes.
    request.receive = [file = SavedChart(fileId)](BackendAnswer& answer) { KeepCopy(file, answer); };
    return request;
}
BackendRequest SaveChart(const std::string& fileId) {
    BackendRequest request = ChartContents(fileId);
    request.receive = [file = SavedChart(fileId)](BackendAnswer& answer) {
        KeepCopy(file, answer);
        // Must follow KeepCopy, which writes the file from these rows.
        answer.body.erase("rows");
    };
    return request;
}
// A copy has a chart's number and ends with its checksum; one that a killed game has left half written has
// the number of a chart that is still there. All else was in the folder before the game.
static bool IsLeftOver(const std::filesystem::path& file, const std::set<std::string>& fileIds) {
    const std::string name = file.filename().string(), fileId = name.substr(0, name.find(".json"));
    // For a listed chart 12, "12.json" stays, while "12.json.tmp" also yields the id "12" but has
    // another name, and goes.
    if (fileIds.contains(fileId)) return name != fileId + ".json";
    // For a chart that is not listed, both tests must hold: "notes.json" has no number and stays,
    // and so does a numbered file that ReadChecked does not accept.
    return ParseInteger(fileId) && ReadChecked(file);
}
// Paths are gathered first and removed afterwards, since deleting during the walk leaves it open
// what the iterator still visits. A missing folder gives an empty walk, and a file that cannot be
// removed is passed over without an exception. An empty set makes every intact numbered copy a
// left-over.
void KeepSavedCharts(const std::set<std::string>& fileIds) {
    std::error_code ignored;
    std::vector<std::filesystem::path> replaced;
    for (const auto& entry :
         std::filesystem::directory_iterator(application.DataFolder() / "charts", ignored))
        if (IsLeftOver(entry.path(), fileIds)) replaced.push_back(entry.path());
    for (const std::filesystem::path& file : replaced) std::filesystem::remove(file, ignored);
}
std::string ReadSavedChart(const std::string& fileId) {
    // A copy that ReadChecked does not accept counts as none, so callers have just the empty text
    // to test for.
    return ReadChecked(SavedChart(fileId)).value_or("");
}
BackendRequest ProbabilityCards() {
    return {"ProbabilityCards"};
}
// The seed is part of the request: making one advances `random` even if it is never sent, and the
// same request sent twice carries the same seed.
BackendRequest Draw(const std::string& fileId, int count) {
    // The server's thread draws with a seed from the game's own chance: a run repeats from its seed.
    return {"Draw", {{"fileId", fileId}, {"count", count}, {"seed", random.Integer(0, 2147483647)}}};
}

BackendRequest ReadMyRows(const std::string& table) {
    return {"ReadMyRows", {{"table", table}}};
}
BackendRequest ReadRowsOf(const std::string& table, const std::string& accountId) {
    return {"ReadRowsOf", {{"table", table}, {"owner", accountId}}};
}
// The columns are taken at this call; what is put in the bag afterwards does not reach the
// request.
BackendRequest InsertRow(const std::string& table, const ColumnBag& bag) {
    return {"InsertRow", {{"table", table}, {"columns", bag.Columns()}}};
}
BackendRequest UpdateRow(const std::string& table, const std::string& inDate, const std::string& owner,
                         const ColumnBag& bag) {
    return {"UpdateRow",
            {{"table", table}, {"inDate", inDate}, {"owner", owner}, {"columns", bag.Columns()}}};
}
BackendRequest DeleteRow(const std::string& table, const std::string& inDate, const std::string& owner) {
    return {"DeleteRow", {{"table", table}, {"inDate", inDate}, {"owner", owner}}};
}
// Just the name and arguments of each action are taken over, in the given order. A `receive` set
// on an action is left behind, so requests that depend on one do not belong here. The limits on
// number and columns are not tested here.
BackendRequest Transaction(const std::vector<BackendRequest>& actions) {
    Json list = Json::array();
    for (const BackendRequest& action : actions)
        list.push_back({{"operation", action.operation}, {"arguments", action.arguments}});
    return {"Transaction", {{"actions", list}}};
}
// The bag goes under "values" here, where the row requests have "columns".
BackendRequest InsertLog(const std::string& key, const ColumnBag& bag) {
    return {"InsertLog", {{"key", key}, {"values", bag.Columns()}}};
}

BackendRequest UserBoards() {
    return {"UserBoards"};
}
// `rowInDate` names the row in `table` and is sent as "inDate", the same key as in UpdateRow;
// `uuid` names the board.
BackendRequest SetScore(const std::string& uuid, const std::string& table, const std::string& rowInDate,
                        const ColumnBag& bag) {
    return {"SetScore",
            {{"uuid", uuid}, {"table", table}, {"inDate", rowInDate}, {"columns", bag.Columns()}}};
}
BackendRequest MyRank(const std::string& uuid) {
    return {"MyRank", {{"uuid", uuid}}};
}
BackendRequest TopRanks(const std::string& uuid, int limit) {
    return {"TopRanks", {{"uuid", uuid}, {"limit", limit}}};
}

BackendRequest MyGuild() {
    return {"MyGuild"};
}
BackendRequest GuildByName(const std::string& name) {
    return {"GuildByName", {{"name", name}}};
}
BackendRequest Guild(const std::string& guildInDate) {
    // The key "guild" carries the guild's inDate, not its name; GuildByName finds the one from the
    // other.
    return {"Guild", {{"guild", guildInDate}}};
}
// The default empty key asks for the first page, and each answer's "firstKey" for the one after
// it. Stop when that is empty, or the paging begins again.
BackendRequest Guilds(int limit, const std::string& key) {
    return {"Guilds", {{"limit", limit}, {"key", key}}};
}
BackendRequest CreateGuild(const std::string& name, int goodsCount, const ColumnBag& meta, Country country) {
    return {"CreateGuild",
            {{"name", name},
             {"goodsCount", goodsCount},
             {"meta", meta.Columns()},
             {"country", Letters(country)}}};
}
BackendRequest Apply(const std::string& guildInDate) {
    return {"Apply", {{"guild", guildInDate}}};
}
BackendRequest Applicants(int limit, int offset) {
    return {"Applicants", {{"limit", limit}, {"offset", offset}}};
}
// `account` is the "inDate" of a row from Applicants, not the nickname.
BackendRequest Approve(const std::string& account) {
    return {"Approve", {{"account", account}}};
}
BackendRequest Reject(const std::string& account) {
    return {"Reject", {{"account", account}}};
}
BackendRequest Leave() {
    return {"Leave"};
}
BackendRequest HandOverMaster(const std::string& account) {
    return {"HandOverMaster", {{"account", account}}};
}
BackendRequest MakeViceMaster(const std::string& account) {
    return {"MakeViceMaster", {{"account", account}}};
}
BackendRequest ReleaseViceMaster(const std::string& account) {
    return {"ReleaseViceMaster", {{"account", account}}};
}
BackendRequest Expel(const std::string& account) {
    return {"Expel", {{"account", account}}};
}
BackendRequest SetGuildMeta(const ColumnBag& meta) {
    return {"SetGuildMeta", {{"meta", meta.Columns()}}};
}
BackendRequest SetImmediateRegistration(bool isOn) {
    return {"SetImmediateRegistration", {{"isOn", isOn}}};
}
BackendRequest Members(const std::string& guildInDate) {
    return {"Members", {{"guild", guildInDate}}};
}
BackendRequest ContributeGoods(int kind, int amount) {
    return {"ContributeGoods", {{"kind", kind}, {"amount", amount}}};
}
// The amount is passed on with its sign: to spend 5, give -5.
BackendRequest UseGoods(int kind, int amount) {
    return {"UseGoods", {{"kind", kind}, {"amount", amount}}};
}
BackendRequest MyGoods() {
    return {"MyGoods"};
}
BackendRequest Goods(const std::string& guildInDate) {
    return {"Goods", {{"guild", guildInDate}}};
}

BackendRequest RandomTables() {
    return {"RandomTables"};
}
BackendRequest SetRandomValue(RandomKind kind, const std::string& uuid, int value) {
    return {"SetRandomValue", {{"kind", static_cast<int>(kind)}, {"uuid", uuid}, {"value", value}}};
}
// With a pivot of 100 and a gap of 10, a value of 95 is within reach and 130 is not.
BackendRequest DrawRandom(RandomKind kind, const std::string& uuid, int pivot, int gap, int count) {
    return {
        "DrawRandom",
        {{"kind", static_cast<int>(kind)}, {"uuid", uuid}, {"pivot", pivot}, {"gap", gap}, {"count", count}}};
}

BackendRequest CheckReceipt(const std::string& receipt, const std::string& description, bool isSubscription) {
    return {"CheckReceipt",
            {{"receipt", receipt}, {"description", description}, {"isSubscription", isSubscription}}};
}
// The store's token travels as "receipt", the key that CheckReceipt uses as well.
BackendRequest CheckOneStoreReceipt(bool isGlobal, const std::string& productId, const std::string& token,
                                    const std::string& description) {
    return {
        "CheckOneStoreReceipt",
        {{"isGlobal", isGlobal}, {"productId", productId}, {"receipt", token}, {"description", description}}};
}

}  // namespace lamp
