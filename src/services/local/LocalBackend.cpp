#include "services/local/LocalBackend.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "services/local/Boards.h"
#include "services/local/ChartShelf.h"
#include "services/local/ChatRooms.h"
#include "services/local/Guilds.h"
#include "services/local/Mailbox.h"
#include "services/local/SampleWorld.h"
#include "services/local/Secrets.h"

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
        AddGuildOperations(all);
        AddMailOperations(all);
        AddChatOperations(all);
        AddRandomOperations(all);
        AddReceiptOperations(all);
        return all;
    }();
    return table;
}

// An earlier session may still save what it holds, until the new one loads the account's rows.
static void CheckSession(Store& store, const BackendCaller& caller) {
    auto account = store.Ask("SELECT session, leaving FROM accounts WHERE inDate = ?", caller.account);
    // The account may have withdrawn since the request was made, or in another process.
    if (!account.executeStep()) Refuse("401", "the account is gone", "BadUnauthorizedException");
    for (const int known : {0, 1})
        if (!account.isColumnNull(known) && account.getColumn(known).getString() == caller.session) return;
    Refuse("401", "the account has signed in elsewhere", sessionReplaced);
}

// The file knows a session by its digest. To make one is slow, and the same client comes again and again.
static BackendCaller AsKept(const BackendCaller& caller) {
    thread_local std::string session, digest;
    if (std::exchange(session, caller.session) != caller.session) digest = Digest(session);
    return {caller.account, digest};
}

// The caller's own request may well succeed when the file does not take what others have done.
static void LetOthers(const std::function<void()>& live) {
    try {
        live();
    } catch (const SQLite::Exception&) {
        // the next time
    }
}

// The clock may be set back meanwhile.
static bool IsDue(DateTime& last, double between) {
    const DateTime now = clock.UtcNow();
    if (std::abs(now.SecondsSince(last)) < between) return false;
    last = now;
    return true;
}

// What has to be written before an operation, though that may only read.
void LocalBackend::WriteWhatIsDue(const BackendRequest& request, const BackendCaller& caller) {
    constexpr double betweenPlays = 300;
    if (const DateTime today = clock.UtcNow().StartOfDay(); today != settledDay) {
        SettleBoards(*store, *charts);
        AttendToGuilds(*store, *charts);
        settledDay = today;
    }
    if (IsDue(lastPlay, betweenPlays)) LetOthers([&] { LetPeoplePlay(*store, *charts); });
    if (request.operation == "ReadMyRows" &&
        store->Ask("SELECT 1 FROM accounts WHERE session = ? AND leaving NOT NULL", caller.session)
            .executeStep())
        store->Do("UPDATE accounts SET leaving = NULL WHERE session = ?", caller.session);
}

static BackendAnswer Replaced() {
    return BackendAnswer::Refused("401", "another file has taken this one's place", sessionReplaced);
}

BackendAnswer LocalBackend::Carry(const BackendRequest& request, const BackendCaller& asking) {
    const auto found = Operations().find(request.operation);
    if (found == Operations().end())
        return BackendAnswer::Refused("404", "no such operation: " + request.operation);
    // Both files have the same log beside them: what is still written for this one would damage the other.
    if (store->IsReplaced()) return Replaced();
    const Entry& entry = found->second;
    const BackendCaller caller = AsKept(asking);
    if (caller.account.empty() && entry.access == Access::AfterLogIn)
        return BackendAnswer::Refused("401", "nobody is signed in", "BadUnauthorizedException");
    try {
        WriteWhatIsDue(request, caller);
        if (!entry.prepare) return CarryOut(entry, request.arguments, caller);
        Json prepared = request.arguments;
        entry.prepare(*store, prepared);
        return CarryOut(entry, prepared, caller);
    } catch (const Refusal& refusal) {
        return refusal.answer;
    } catch (const SQLite::Exception& error) {
        return store->Failure(error);  // it may well succeed later
    } catch (const Json::exception& error) {
        return BackendAnswer::Refused("400", error.what(), "BadParameterException");
    }
}

BackendAnswer LocalBackend::CarryOut(const Entry& entry, const Json& arguments, const BackendCaller& caller) {
    SQLite::Transaction transaction(store->Database(), entry.use == Use::Reads
                                                           ? SQLite::TransactionBehavior::DEFERRED
                                                           : SQLite::TransactionBehavior::IMMEDIATE);
    if (entry.access != Access::Always && !caller.account.empty()) CheckSession(*store, caller);
    BackendAnswer answer = entry.operation({*store, *this, arguments, caller.account});
    transaction.commit();
    return answer;
}

std::vector<Json> LocalBackend::Events(const BackendCaller& asking) {
    constexpr double betweenTalks = 5;
    // He plays on in a file that nobody will ever open again.
    if (store->IsReplaced()) {
        if (std::exchange(wasReplaced, true)) return {};
        return {Json({{"error", "AnotherDevice"}})};
    }
    const BackendCaller caller = AsKept(asking);
    if (IsDue(lastTalk, betweenTalks)) LetOthers([&] { LetPeopleTalk(*store, *charts, caller.account); });
    auto found = store->Ask(
        "SELECT number, contents FROM events WHERE number > ?1 AND (account = ?3 OR account = ?2 AND EXISTS "
        "(SELECT 1 FROM accounts WHERE inDate = ?2 AND ?3 IN (session, leaving))) ORDER BY number",
        lastEvent, caller.account, caller.session);
    std::vector<Json> events;
    while (found.executeStep()) {
        lastEvent = found.getColumn(0).getInt64();
        events.push_back(Json::parse(found.getColumn(1).getString()));
    }
    return events;
}

void LocalBackend::ForgetEvents() {
    lastEvent = store->Number("SELECT coalesce(max(number), 0) FROM events");
}

// Who moves to another machine may put his old game in the place of a new one that nobody has played yet. The
// log of that one would cover the other, and its memory of the old pages damage it: until somebody has a
// name, the file is closed after each request.
class FileBackend final : public BackendServer {
 public:
    FileBackend(std::filesystem::path file, std::filesystem::path gameData)
        : file(std::move(file)),
          gameData(std::move(gameData)),
          store(Store::Open(this->file, this->gameData)),
          server(store, this->gameData) {}

    BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) override {
        try {
            if (!store && !OpenAgain()) return Replaced();
        } catch (const BackendFailure& failure) {
            return failure.answer;
        }
        BackendAnswer answer = server.Carry(request, caller);
        if (!isPlayed) CloseUnplayed();
        return answer;
    }
    std::vector<Json> Events(const BackendCaller& caller) override {
        return store ? server.Events(caller) : std::vector<Json>();
    }

 private:
    // Whether it is still the same world.
    bool OpenAgain() {
        const std::shared_ptr<Store> opened = Store::Open(file, gameData);
        if (OldestAccount(*opened) != oldestAccount) return false;
        server.UseStore(store = opened);
        return true;
    }
    void CloseUnplayed() {
        isPlayed =
            store->Number("SELECT count(*) FROM accounts WHERE kind <> 'sample' AND nickname NOT NULL") > 0;
        if (isPlayed) return;
        oldestAccount = OldestAccount(*store);
        server.UseStore(store = nullptr);
    }
    static std::string OldestAccount(Store& store) {
        return store.Database().execAndGet("SELECT coalesce(min(inDate), '') FROM accounts");
    }

    const std::filesystem::path file, gameData;
    std::shared_ptr<Store> store;
    LocalBackend server;
    std::string oldestAccount;  // no two worlds have the same
    bool isPlayed = false;
};

BackendClient::OpenServer OpenLocalBackend(std::filesystem::path file, std::filesystem::path gameData) {
    return [file = std::move(file), gameData = std::move(gameData)]() -> std::unique_ptr<BackendServer> {
        return std::make_unique<FileBackend>(file, gameData);
    };
}

}  // namespace lamp
