#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>

#include "services/BackendClient.h"
#include "services/local/Store.h"

namespace lamp {

class ChartShelf;

// What can be set about the backend as a whole; a test does so between requests.
struct ServerFacts {
    int status = 0;       // 0 online, 1 offline, 2 maintenance
    std::string version;  // empty: the program's own
    int updateKind = 0;   // 2 forces the update
    int mostPlayers = 0;  // 0: no limit
};

// The embedded backend: accounts, player tables, charts and leaderboards in one file. Every operation is one
// transaction of the store: it takes effect whole or not at all.
class LocalBackend final : public BackendServer {
 public:
    LocalBackend(std::shared_ptr<Store> store, std::filesystem::path gameData,
                 std::shared_ptr<ServerFacts> facts = {});
    ~LocalBackend() override;

    BackendAnswer Carry(const BackendRequest& request, const std::string& account) override;
    std::vector<Json> Events(const std::string& account) override;

    struct Context {
        Store& store;
        LocalBackend& server;
        const Json& arguments;
        const std::string& account;

        std::string Text(const char* name) const { return arguments.value(name, ""); }
    };
    using Operation = BackendAnswer (*)(const Context&);
    struct Entry {
        Operation operation;
        bool isBeforeLogIn = false;
    };

    const ServerFacts& Facts() const { return *facts; }
    ChartShelf& Charts() { return *charts; }
    void SetSession(std::string to) { session = std::move(to); }

 private:
    std::shared_ptr<Store> store;
    std::shared_ptr<ServerFacts> facts;
    std::unique_ptr<ChartShelf> charts;
    std::string session;  // of this process: a newer one elsewhere ends it
};

using OperationTable = std::map<std::string, LocalBackend::Entry>;
void AddAccountOperations(OperationTable& table);
void AddTableOperations(OperationTable& table);
void AddChartOperations(OperationTable& table);
void AddBoardOperations(OperationTable& table);

// The usual way to open it.
BackendClient::OpenServer OpenLocalBackend(std::filesystem::path file, std::filesystem::path gameData);

}  // namespace lamp
