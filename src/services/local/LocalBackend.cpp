#include "services/local/LocalBackend.h"

#include "services/local/ChartShelf.h"
#include "services/local/SampleWorld.h"

namespace lamp {

LocalBackend::LocalBackend(std::shared_ptr<Store> store, std::filesystem::path gameData)
    : store(std::move(store)), charts(std::make_unique<ChartShelf>(std::move(gameData))) {}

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
    const auto found = Operations().find(request.operation);
    if (found == Operations().end())
        return BackendAnswer::Refused("404", "no such operation: " + request.operation);
    const Entry& entry = found->second;
    if (account.empty() && entry.access != Access::Always)
        return BackendAnswer::Refused("401", "nobody is signed in", "BadUnauthorizedException");
    try {
        SQLite::Transaction transaction(store->Database(), entry.use == Use::Reads
                                                               ? SQLite::TransactionBehavior::DEFERRED
                                                               : SQLite::TransactionBehavior::IMMEDIATE);
        // The account may have withdrawn since the request was made, or in another process.
        if (entry.access != Access::Always &&
            !store->Ask("SELECT 1 FROM accounts WHERE inDate = ?", account).executeStep())
            Refuse("401", "the account is gone", "BadUnauthorizedException");
        BackendAnswer answer = entry.operation({*store, *this, request.arguments, account});
        transaction.commit();
        return answer;
    } catch (const Refusal& refusal) {
        return refusal.answer;
    } catch (const SQLite::Exception& error) {
        // Whatever the file could not do now, it may do later.
        return BackendAnswer::Refused("503", error.what());
    } catch (const Json::exception& error) {
        return BackendAnswer::Refused("400", error.what(), "BadParameterException");
    }
}

std::vector<Json> LocalBackend::Events(const std::string& account) {
    auto found =
        store->Ask("SELECT number, contents FROM events WHERE number > ? AND account = ? ORDER BY number",
                   lastEvent, account);
    std::vector<Json> events;
    while (found.executeStep()) {
        lastEvent = found.getColumn(0).getInt64();
        events.push_back(Json::parse(found.getColumn(1).getString()));
    }
    return events;
}

void LocalBackend::ForgetEvents() {
    lastEvent = store->Database().execAndGet("SELECT coalesce(max(number), 0) FROM events").getInt64();
}

BackendClient::OpenServer OpenLocalBackend(std::filesystem::path file, std::filesystem::path gameData) {
    return [file = std::move(file), gameData = std::move(gameData)]() -> std::unique_ptr<BackendServer> {
        return std::make_unique<LocalBackend>(Store::Open(file, SampleWorld(gameData)), gameData);
    };
}

}  // namespace lamp
