#pragma once
#include <SQLiteCpp/SQLiteCpp.h>

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "services/BackendClient.h"

namespace lamp {

// The backend's file. Several processes may have it open; what is committed survives the death of any of
// them.
class Store {
 public:
    // A file of an earlier build is brought up to date, a new one filled, before anybody else sees it.
    // Throws a BackendFailure when it cannot be opened or written, is damaged or newer than this program;
    // nothing is created over it. Without design data the world has no other players.
    static std::shared_ptr<Store> Open(const std::filesystem::path& file,
                                       const std::filesystem::path& gameData = {});
    static std::shared_ptr<Store> InMemory(const std::filesystem::path& gameData = {});

    SQLite::Database& Database() { return *database; }

    // Whether another file has taken its place: a backup, or one that came from another machine.
    bool IsReplaced();

    // What the file could not do, in words that help whoever sits before it.
    BackendAnswer Failure(const SQLite::Exception& error) const;

    // A date-time text of exactly three fraction digits, unique and rising in its table whatever the clock
    // does.
    std::string NextId(const std::string& table);
    // Rising, from 1.
    int64_t NextNumber(const std::string& counter);
    // Until when something that goes by the clock has been done, in seconds; 0: never.
    int64_t DoneUntil(const std::string& what);
    void SetDoneUntil(const std::string& what, int64_t time);
    // Does such a thing in one transaction, unless it has been done until that time.
    void DoUntil(const std::string& what, int64_t time, const std::function<void()>& work);

    // An account, whose every session hears of it, in whichever process, or the digest of a single session.
    void Tell(const std::string& whom, const Json& event);

    // What a statement needs is bound, never written into it.
    template <class... Values>
    SQLite::Statement Ask(const char* sql, const Values&... values) {
        SQLite::Statement statement(*database, sql);
        int place = 0;
        (statement.bind(++place, values), ...);
        return statement;
    }
    // The one that a statement finds.
    template <class... Values>
    int64_t Number(const char* sql, const Values&... values) {
        SQLite::Statement statement = Ask(sql, values...);
        statement.executeStep();
        return statement.getColumn(0).getInt64();
    }
    // Written again and again, a statement is read only once.
    template <class... Values>
    int Do(const char* sql, const Values&... values) {
        SQLite::Statement& statement = known.try_emplace(sql, *database, sql).first->second;
        const Rest afterwards{statement};
        int place = 0;
        (statement.bind(++place, values), ...);
        return statement.exec();
    }

 private:
    struct Rest {
        SQLite::Statement& statement;
        ~Rest() { statement.tryReset(); }
    };

    explicit Store(const std::string& path);
    static std::shared_ptr<Store> Make(const std::string& path, const std::filesystem::path& gameData);
    static std::shared_ptr<Store> MakeWithFittingLog(const std::string& path,
                                                     const std::filesystem::path& gameData);
    std::string MarkOf(std::string what);
    bool IsEmpty();
    void CheckFile();
    void WriteAhead();
    std::set<std::string> StepsTaken();
    void Prepare(const std::filesystem::path& gameData);
    std::unique_ptr<SQLite::Database> database;
    std::map<std::string, SQLite::Statement> known;
};

// The answer when the backend's file, or one that goes with it, cannot be used.
BackendAnswer FileFailed(const std::string& file, const char* what, const char* code = "");

// An operation that ends with this answer; what it had written is taken back.
struct Refusal {
    BackendAnswer answer;
};
[[noreturn]] void Refuse(std::string statusCode, std::string message, std::string errorCode = {});

}  // namespace lamp
