#include "services/local/LocalBackend.h"

#include "services/local/ChartShelf.h"

namespace lamp {

LocalBackend::LocalBackend(std::shared_ptr<Store> store, std::filesystem::path gameData,
                           std::shared_ptr<ServerFacts> facts)
    : store(std::move(store)),
      facts(facts ? std::move(facts) : std::make_shared<ServerFacts>()),
      charts(std::make_unique<ChartShelf>(std::move(gameData))) {}

LocalBackend::~LocalBackend() = default;

static const OperationTable& Operations() {
    static const OperationTable table = [] {
        OperationTable all;
        AddAccountOperations(all);
        AddTableOperations(all);
        AddChartOperations(all);
        AddBoardOperations(all);
        return all;
    }();
    return table;
}

BackendAnswer LocalBackend::Carry(const BackendRequest& request, const std::string& account) {
    if (request.operation == "Opened") return BackendAnswer::Done();
    if (request.operation == "Events") return BackendAnswer::Done(Events(account));
    const auto found = Operations().find(request.operation);
    if (found == Operations().end())
        return BackendAnswer::Refused("404", "no such operation: " + request.operation);
    if (account.empty() && !found->second.isBeforeLogIn)
        return BackendAnswer::Refused("401", "nobody is signed in");
    try {
        SQLite::Transaction transaction(store->Database(), SQLite::TransactionBehavior::IMMEDIATE);
        BackendAnswer answer = found->second.operation({*store, *this, request.arguments, account});
        transaction.commit();
        return answer;
    } catch (const Refusal& refusal) {
        return refusal.answer;
    } catch (const SQLite::Exception& error) {
        const bool isBusy = error.getErrorCode() == 5 || error.getErrorCode() == 6;
        return BackendAnswer::Refused(isBusy ? "503" : "400", error.what());
    }
}

// A newer session of the same account, opened by another process, ends this one.
std::vector<Json> LocalBackend::Events(const std::string& account) {
    auto newest = store->Ask("SELECT session FROM accounts WHERE inDate = ?", account);
    if (session.empty() || !newest.executeStep() || newest.getColumn(0).isNull() ||
        newest.getColumn(0).getString() == session)
        return {};
    session.clear();
    return {{{"event", "AnotherDevice"}}};
}

BackendClient::OpenServer OpenLocalBackend(std::filesystem::path file, std::filesystem::path gameData) {
    return [file = std::move(file), gameData = std::move(gameData)]() -> std::unique_ptr<BackendServer> {
        return std::make_unique<LocalBackend>(Store::Open(file), gameData);
    };
}

}  // namespace lamp
