#include "services/local/Store.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "services/local/StoreMending.h"
#include "services/local/StoreSteps.h"

namespace lamp {

constexpr int storeVersion = 2;        // of the list of steps; 1 had none
constexpr int storeMark = 0x4C616D70;  // tells our files from those of other programs
constexpr int keptEvents = 1000;
constexpr int patience =
    9500;  // milliseconds for a locked file: just less than the client waits for an answer

void Refuse(std::string statusCode, std::string message, std::string errorCode) {
    throw Refusal{BackendAnswer::Refused(std::move(statusCode), std::move(message), std::move(errorCode))};
}

Store::Store(const std::string& path)
    : database(
          std::make_unique<SQLite::Database>(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE, patience)) {}

// A world that other users of the machine may write is shared; any other is nobody else's to read.
static void KeepFromOthers(const std::filesystem::path& file) {
    using enum std::filesystem::perms;
    if (const int handle = open(file.c_str(), O_RDWR | O_CREAT, 0600); handle >= 0) close(handle);
    std::error_code ignored;
    const std::filesystem::file_status known = std::filesystem::status(file, ignored);
    if (!std::filesystem::is_regular_file(known)) return;  // without those rights nobody enters a folder
    if ((known.permissions() & (group_write | others_write)) == none)
        std::filesystem::permissions(file, owner_read | owner_write, ignored);
}

BackendAnswer FileFailed(const std::string& file, const char* what, const char* code) {
    BackendAnswer answer = BackendAnswer::Refused("503", file + ": " + what, code);
    answer.body["file"] = file;
    return answer;
}

// The library's own words are for programmers, and those of a full disk often an "I/O error".
static BackendAnswer Failed(const std::string& file, const SQLite::Exception& error) {
    std::error_code ignored;
    const auto room = std::filesystem::space(std::filesystem::path(file).parent_path(), ignored);
    const bool hasRoom = ignored || room.available > 65536;
    switch (error.getErrorCode()) {
        case SQLITE_FULL:
            return FileFailed(file, "the disk is full", diskIsFull);
        case SQLITE_IOERR:
            return hasRoom ? FileFailed(file, "the disk fails, or a quota is used up", diskFails)
                           : FileFailed(file, "the disk is full", diskIsFull);
        case SQLITE_READONLY:
        case SQLITE_CANTOPEN:
        case SQLITE_PERM:
            return hasRoom ? FileFailed(file, "the file cannot be written", fileIsReadOnly)
                           : FileFailed(file, "the disk is full", diskIsFull);
        case SQLITE_BUSY:
        case SQLITE_LOCKED:
            return FileFailed(file, "another program holds the file", fileIsLocked);
        default:
            return FileFailed(file, error.what());
    }
}

BackendAnswer Store::Failure(const SQLite::Exception& error) const {
    return Failed(database->getFilename(), error);
}

std::shared_ptr<Store> Store::Make(const std::string& path, const std::filesystem::path& gameData) {
    std::shared_ptr<Store> store(new Store(path));
    store->Prepare(gameData);
    return store;
}

std::shared_ptr<Store> Store::MakeWithFittingLog(const std::string& path,
                                                 const std::filesystem::path& gameData) {
    try {
        return Make(path, gameData);
    } catch (const SQLite::Exception& error) {
        if (error.getErrorCode() != SQLITE_CORRUPT) throw;
    }
    PutUnfitLogAside(path);
    return Make(path, gameData);
}

std::shared_ptr<Store> Store::Open(const std::filesystem::path& file, const std::filesystem::path& gameData) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    try {
        KeepFromOthers(file);
        const std::shared_ptr<Store> store = MakeWithFittingLog(file.string(), gameData);
        MendSharedTexts(*store);
        return store;
    } catch (const SQLite::Exception& error) {
        BackendAnswer answer = Failed(file.string(), error);
        const int code = error.getErrorCode();
        if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) answer.errorCode = fileIsDamaged;
        if (code == SQLITE_SCHEMA) answer.errorCode = fileIsNewer;
        throw BackendFailure(answer);
    } catch (const std::exception& error) {
        throw BackendFailure(FileFailed(file.string(), error.what()));
    }
}

std::shared_ptr<Store> Store::InMemory(const std::filesystem::path& gameData) {
    return Make(":memory:", gameData);
}

bool Store::IsReplaced() {
    int hasMoved = 0;
    sqlite3_file_control(database->getHandle(), "main", SQLITE_FCNTL_HAS_MOVED, &hasMoved);
    // Where a link led when it was opened: the file may have moved, and the link with it.
    const char* file = sqlite3_db_filename(database->getHandle(), "main");
    std::error_code ignored;
    return hasMoved != 0 && std::filesystem::exists(file, ignored);
}

bool Store::IsEmpty() {
    return Number("SELECT count(*) FROM sqlite_master") == 0;
}

// Reads only: a file that is not ours, or not sound, stays as it is.
void Store::CheckFile() {
    // The library opens such a file all the same, and only what is written fails.
    if (sqlite3_db_readonly(database->getHandle(), "main") == 1)
        throw SQLite::Exception("read only", SQLITE_READONLY);
    if (IsEmpty()) return;
    if (Number("PRAGMA application_id") != storeMark)
        throw std::runtime_error("not a backend file of this game");
    if (Number("PRAGMA user_version") > storeVersion)
        throw SQLite::Exception("made by a newer version of the game", SQLITE_SCHEMA);
    if (const std::string damage = database->execAndGet("PRAGMA quick_check(1)"); damage != "ok")
        throw SQLite::Exception("damaged: " + damage, SQLITE_CORRUPT);
}

// What is committed is on disk, and readers do not hold writers up. Several processes may change a new file
// at once, for which the library does not wait by itself.
void Store::WriteAhead() {
    for (int tries = 0;; ++tries) try {
            database->exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
            return;
        } catch (const SQLite::Exception& error) {
            if (error.getErrorCode() != SQLITE_BUSY || tries * 10 > patience) throw;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
}

std::set<std::string> Store::StepsTaken() {
    const int version = IsEmpty() ? 0 : Number("PRAGMA user_version");
    if (version < storeVersion)
        return version == 0 ? std::set<std::string>{} : std::set<std::string>{"players"};
    std::set<std::string> taken;
    auto steps = Ask("SELECT name FROM steps");
    while (steps.executeStep()) taken.insert(steps.getColumn(0));
    return taken;
}

void Store::Prepare(const std::filesystem::path& gameData) {
    // Closing a file that is refused must not write the log into it.
    sqlite3_db_config(database->getHandle(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    CheckFile();
    sqlite3_db_config(database->getHandle(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
    WriteAhead();
    const auto isMissing = [](const std::set<std::string>& taken) {
        return std::ranges::any_of(StoreSteps(),
                                   [&](const auto& step) { return !taken.contains(step.name); });
    };
    if (!isMissing(StepsTaken())) return;
    SQLite::Transaction transaction(*database, SQLite::TransactionBehavior::IMMEDIATE);
    std::set<std::string> taken = StepsTaken();  // perhaps by another process by now
    database->exec("CREATE TABLE IF NOT EXISTS steps (name TEXT PRIMARY KEY) WITHOUT ROWID");
    for (const StoreStep& step : StoreSteps()) {
        if (taken.insert(step.name).second) {
            database->exec(step.tables);
            if (step.convert) step.convert(*this);
            if (step.populate && !gameData.empty()) step.populate(*this, gameData);
        }
        Do("INSERT OR IGNORE INTO steps VALUES (?)", step.name);
    }
    database->exec(
        fmt::format("PRAGMA application_id = {}; PRAGMA user_version = {}", storeMark, storeVersion));
    transaction.commit();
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

// Each clock goes by its own marks: after one that was days ahead the others go on, and one that is behind
// does nothing twice. Some hours more or less don't matter.
std::string Store::MarkOf(std::string what) {
    constexpr int64_t day = 86400, longestPause = 8 * day;
    const int64_t now = clock.UtcNow().UnixSeconds();
    const auto isAhead = [&](int64_t by) {
        return Ask("SELECT 1 FROM counters WHERE name = ? AND value > ?", what, now + by).executeStep();
    };
    while (isAhead(day)) what += "'";
    // A clock that comes to where another has been before goes on with its own mark.
    if (isAhead(0))
        Do("UPDATE OR REPLACE counters SET name = ?1 WHERE name = ?1 || '''' AND value BETWEEN ?2 AND ?3",
           what, now - longestPause, now);
    return what;
}

int64_t Store::DoneUntil(const std::string& what) {
    const std::string mark = MarkOf(what);
    if (auto done = Ask("SELECT value FROM counters WHERE name = ?", mark); done.executeStep())
        return done.getColumn(0).getInt64();
    if (mark == what) return 0;
    const int64_t now = clock.UtcNow().UnixSeconds();
    SetDoneUntil(what, now);
    return now;
}

void Store::SetDoneUntil(const std::string& what, int64_t time) {
    Do("INSERT OR REPLACE INTO counters VALUES (?, ?)", MarkOf(what), time);
}

void Store::DoUntil(const std::string& what, int64_t time, const std::function<void()>& work) {
    if (DoneUntil(what) >= time) return;
    SQLite::Transaction transaction(*database, SQLite::TransactionBehavior::IMMEDIATE);
    if (DoneUntil(what) >= time) return;  // another process was faster
    work();
    SetDoneUntil(what, time);
    transaction.commit();
}

void Store::Tell(const std::string& whom, const Json& event) {
    Do("INSERT INTO events (account, contents) VALUES (?, ?)", whom, WriteJson(event));
    Do("DELETE FROM events WHERE number <= (SELECT max(number) FROM events) - ?", keptEvents);
}

}  // namespace lamp
