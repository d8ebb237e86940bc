#pragma once
#include <SQLiteCpp/SQLiteCpp.h>

#include <filesystem>
#include <memory>
#include <string>

#include "services/BackendClient.h"

namespace lamp {

// The backend's file. Several processes may have it open; what is committed survives the death of any of
// them.
class Store {
 public:
    // Throws when the file cannot be opened, is damaged or newer than this program; nothing is created over
    // it.
    static std::shared_ptr<Store> Open(const std::filesystem::path& file);
    static std::shared_ptr<Store> InMemory();  // lives as long as somebody holds it

    SQLite::Database& Database() { return *database; }
    bool IsNew() const { return isNew; }  // made by this very opening

    // A date-time text of exactly three fraction digits, unique and rising in its table whatever the clock
    // does.
    std::string NextId(const std::string& table);

    // What a statement needs is bound, never written into it.
    template <class... Values>
    SQLite::Statement Ask(const char* sql, const Values&... values) {
        SQLite::Statement statement(*database, sql);
        int place = 0;
        (statement.bind(++place, values), ...);
        return statement;
    }
    template <class... Values>
    int Do(const char* sql, const Values&... values) {
        return Ask(sql, values...).exec();
    }

 private:
    explicit Store(const std::string& path);
    void Prepare();
    std::unique_ptr<SQLite::Database> database;
    bool isNew = false;
};

// An operation that ends with this answer; what it had written is taken back.
struct Refusal {
    BackendAnswer answer;
};
[[noreturn]] void Refuse(std::string statusCode, std::string message, std::string errorCode = {});

}  // namespace lamp
