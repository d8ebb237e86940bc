#include "services/local/Store.h"

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"

namespace lamp {

constexpr int storeVersion = 1;

constexpr const char* schema = R"sql(
CREATE TABLE accounts (
    inDate TEXT PRIMARY KEY, gamerId TEXT NOT NULL, loginId TEXT UNIQUE, password TEXT, nickname TEXT UNIQUE,
    country TEXT, email TEXT, kind TEXT NOT NULL DEFAULT 'custom', federation TEXT UNIQUE, pushToken TEXT,
    token TEXT UNIQUE, session TEXT, lastLogin TEXT, isBlocked INTEGER NOT NULL DEFAULT 0);
CREATE TABLE rows (
    tableName TEXT NOT NULL, inDate TEXT NOT NULL, owner TEXT NOT NULL, columns TEXT NOT NULL,
    PRIMARY KEY (tableName, inDate)) WITHOUT ROWID;
CREATE INDEX rowsByOwner ON rows (tableName, owner, inDate);
CREATE TABLE lastIds (tableName TEXT PRIMARY KEY, inDate TEXT NOT NULL) WITHOUT ROWID;
CREATE TABLE scores (
    board TEXT NOT NULL, account TEXT NOT NULL, score REAL NOT NULL, reached INTEGER NOT NULL,
    PRIMARY KEY (board, account)) WITHOUT ROWID;
CREATE INDEX scoresByRank ON scores (board, score DESC, reached);
CREATE TABLE logs (
    number INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT, time TEXT NOT NULL, logKey TEXT NOT NULL, contents TEXT NOT NULL);
CREATE TABLE events (number INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT, contents TEXT NOT NULL);
CREATE TABLE counters (name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID;
)sql";

void Refuse(std::string statusCode, std::string message, std::string errorCode) {
    throw Refusal{BackendAnswer::Refused(std::move(statusCode), std::move(message), std::move(errorCode))};
}

Store::Store(const std::string& path)
    : database(std::make_unique<SQLite::Database>(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE, 2000)) {
}

std::shared_ptr<Store> Store::Open(const std::filesystem::path& file) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    try {
        std::shared_ptr<Store> store(new Store(file.string()));
        store->Prepare();
        return store;
    } catch (const std::exception& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

std::shared_ptr<Store> Store::InMemory() {
    std::shared_ptr<Store> store(new Store(":memory:"));
    store->Prepare();
    return store;
}

void Store::Prepare() {
    // In this mode a killed process loses nothing that was committed, and readers do not hold writers up.
    database->exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
    SQLite::Transaction transaction(*database, SQLite::TransactionBehavior::IMMEDIATE);
    const int version = database->execAndGet("PRAGMA user_version").getInt();
    if (version > storeVersion) throw std::runtime_error("made by a newer version of the game");
    isNew = version == 0;
    if (isNew) {
        database->exec(schema);
        database->exec("PRAGMA user_version = " + std::to_string(storeVersion));
    }
    transaction.commit();
}

std::string Store::NextId(const std::string& table) {
    std::string id = DateText(clock.UtcNow());
    auto last = Ask("SELECT inDate FROM lastIds WHERE tableName = ?", table);
    if (last.executeStep() && last.getColumn(0).getString() >= id)
        id = DateText(ParseDate(last.getColumn(0).getString())->Plus(0.0015));
    Do("INSERT OR REPLACE INTO lastIds VALUES (?, ?)", table, id);
    return id;
}

}  // namespace lamp
