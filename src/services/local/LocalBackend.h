#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>

#include "services/BackendClient.h"
#include "services/local/Store.h"

namespace lamp {

class ChartShelf;

// The embedded backend: accounts, player tables, charts and leaderboards in one file. Every operation is one
// transaction of the store: it takes effect whole or not at all.
class LocalBackend final : public BackendServer {
 public:
    LocalBackend(std::shared_ptr<Store> store, std::filesystem::path gameData);
    ~LocalBackend() override;

    BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) override;
    std::vector<Json> Events(const BackendCaller& caller) override;

    struct Context {
        Store& store;
        LocalBackend& server;
        const Json& arguments;
        const std::string& account;

        std::string Text(const char* name) const { return arguments.value(name, ""); }
    };
    using Operation = BackendAnswer (*)(const Context&);
    enum class Access { AfterLogIn, Always, Own };  // Own: always, but nobody names another's account
    enum class Use { Writes, Reads };               // readers wait for nobody
    struct Entry {
        Operation operation;
        Use use = Use::Writes;
        Access access = Access::AfterLogIn;
        // Slow work on the arguments, before others have to wait for the file.
        void (*prepare)(Store& store, Json& arguments) = nullptr;
    };

    ChartShelf& Charts() { return *charts; }
    void UseStore(std::shared_ptr<Store> opened) { store = std::move(opened); }
    void ForgetEvents();  // a new session hears of what comes after its beginning

 private:
    void WriteWhatIsDue(const BackendRequest& request, const BackendCaller& caller);
    BackendAnswer CarryOut(const Entry& entry, const Json& arguments, const BackendCaller& caller);

    std::shared_ptr<Store> store;
    std::unique_ptr<ChartShelf> charts;
    int64_t lastEvent = 0;
    bool wasReplaced = false;
    DateTime settledDay, lastPlay, lastTalk;
};

using OperationTable = std::map<std::string, LocalBackend::Entry>;
void AddAccountOperations(OperationTable& table);
void AddTableOperations(OperationTable& table);
void AddChartOperations(OperationTable& table);
void AddBoardOperations(OperationTable& table);
void AddGuildOperations(OperationTable& table);
void AddRandomOperations(OperationTable& table);
void AddReceiptOperations(OperationTable& table);

// Names a table, a row's inDate and owner, and columns to merge into the row; refuses all but own rows.
void UpdateOwnRow(const LocalBackend::Context& context);

// Whether a player or a guild may be called so.
bool IsGoodName(const std::string& name);
// Whether it looks like one of those that a statement finds.
bool IsTaken(SQLite::Statement names, const std::string& name);

// The usual way to open it: a new file gets the sample world.
BackendClient::OpenServer OpenLocalBackend(std::filesystem::path file, std::filesystem::path gameData);

}  // namespace lamp
