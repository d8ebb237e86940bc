#include "services/local/Store.h"

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"

namespace lamp {

constexpr int storeVersion = 1;
constexpr int storeMark = 0x4C616D70;  // tells our files from those of other programs
constexpr int keptEvents = 1000;
constexpr int openingPatience = 5000, patience = 2000;  // milliseconds for which a locked file is waited for

constexpr const char* schema = R"sql(
CREATE TABLE accounts (
    inDate TEXT PRIMARY KEY, gamerId TEXT NOT NULL, loginId TEXT UNIQUE, password TEXT, nickname TEXT UNIQUE,
    country TEXT, email TEXT, kind TEXT NOT NULL, federation TEXT, pushToken TEXT, token TEXT UNIQUE,
    lastLogin TEXT, UNIQUE (kind, federation));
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
    number INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT NOT NULL, time TEXT NOT NULL, logKey TEXT NOT NULL,
    contents TEXT NOT NULL);
CREATE TABLE events (number INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT NOT NULL, contents TEXT NOT NULL);
CREATE TABLE counters (name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID;
)sql";

void Refuse(std::string statusCode, std::string message, std::string errorCode) {
    throw Refusal{BackendAnswer::Refused(std::move(statusCode), std::move(message), std::move(errorCode))};
}

Store::Store(const std::string& path)
    : database(std::make_unique<SQLite::Database>(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE,
                                                  openingPatience)) {}

std::shared_ptr<Store> Store::Open(const std::filesystem::path& file, const Fill& fill) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    try {
        std::shared_ptr<Store> store(new Store(file.string()));
        store->Prepare(fill);
        return store;
    } catch (const std::exception& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

std::shared_ptr<Store> Store::InMemory(const Fill& fill) {
    std::shared_ptr<Store> store(new Store(":memory:"));
    store->Prepare(fill);
    return store;
}

void Store::Prepare(const Fill& fill) {
    SQLite::Transaction transaction(*database, SQLite::TransactionBehavior::IMMEDIATE);
    const int version = database->execAndGet("PRAGMA user_version").getInt();
    if (database->execAndGet("SELECT count(*) FROM sqlite_master").getInt() == 0) {
        database->exec(schema);
        database->exec("PRAGMA application_id = " + std::to_string(storeMark));
        database->exec("PRAGMA user_version = " + std::to_string(storeVersion));
        if (fill) fill(*this);
    } else if (database->execAndGet("PRAGMA application_id").getInt() != storeMark) {
        throw std::runtime_error("not a backend file of this game");
    } else if (version > storeVersion) {
        throw std::runtime_error("made by a newer version of the game");
    } else if (const std::string damage = database->execAndGet("PRAGMA quick_check(1)"); damage != "ok") {
        throw std::runtime_error("damaged: " + damage);
    }
    transaction.commit();
    // What is committed is on disk, and readers do not hold writers up.
    database->exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
    database->setBusyTimeout(patience);
}

std::string Store::NextId(const std::string& table) {
    std::string id = DateText(clock.UtcNow());
    auto last = Ask("SELECT inDate FROM lastIds WHERE tableName = ?", table);
    if (last.executeStep() && last.getColumn(0).getString() >= id) {
        constexpr int64_t millisecond = DateTime::ticksPerSecond / 1000;
        const int64_t ticks = ParseDate(last.getColumn(0).getString())->ticks + millisecond;
        id = DateText({ticks, DateTime::Zone::Utc});
    }
    Do("INSERT OR REPLACE INTO lastIds VALUES (?, ?)", table, id);
    return id;
}

int64_t Store::NextNumber(const std::string& counter) {
    auto next =
        Ask("INSERT INTO counters VALUES (?, 1) ON CONFLICT (name) DO UPDATE SET value = value + 1 RETURNING "
            "value",
            counter);
    next.executeStep();
    const int64_t number = next.getColumn(0).getInt64();
    next.executeStep();  // only a finished statement has written
    return number;
}

void Store::Tell(const std::string& account, const Json& event) {
    Do("INSERT INTO events (account, contents) VALUES (?, ?)", account, WriteJson(event));
    Do("DELETE FROM events WHERE number <= (SELECT max(number) FROM events) - ?", keptEvents);
}

}  // namespace lamp
