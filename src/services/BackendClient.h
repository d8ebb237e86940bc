#pragma once
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/base/DateTime.h"
#include "services/Cells.h"

namespace lamp {

struct BackendAnswer {
    bool success = false;
    std::string statusCode;  // "200", "404"
    std::string errorCode;   // "ForbiddenException"; empty when there is none
    std::string message;
    Json body = Json::object();
    std::string inDate;  // of the inserted row, or of the first row read

    Json Flat() const { return Flattened(body); }
    Json Rows() const;         // the body's list of rows, flat; an empty list when there is none
    std::string Text() const;  // for logs

    static BackendAnswer Done(Json body = Json::object());
    static BackendAnswer Nothing();  // "204"
    static BackendAnswer Refused(std::string statusCode, std::string message, std::string errorCode = {});
};

// What one operation asks. It holds a copy of everything that it was given.
struct BackendRequest {
    std::string operation;
    Json arguments = Json::object();
    // What the client does with a good answer on the server's thread, before the game has it.
    std::function<void(BackendAnswer&)> receive;
};

using Reply = std::function<void(const BackendAnswer&)>;

// Who makes a request. Each log-in renews the session, and a request of an earlier one is refused.
struct BackendCaller {
    std::string account, session;  // empty before log-in
};

// The error code of that refusal.
constexpr const char* sessionReplaced = "SessionReplacedException";

// Of others that the game tells apart: nobody has the id of a log-in; the player is in no guild.
constexpr const char *unknownId = "UnknownIdException", *inNoGuild = "NoGuildException";

// Why a server's file fails it. The answer is then "503", its message says all of it in English, and its body
// names the "file".
constexpr const char *diskIsFull = "DiskFullException", *diskFails = "DiskFailedException",
                     *fileIsReadOnly = "FileReadOnlyException", *fileIsLocked = "FileLockedException",
                     *fileIsDamaged = "FileDamagedException", *fileIsNewer = "FileNewerException";

// A server that cannot be opened throws it.
struct BackendFailure : std::runtime_error {
    explicit BackendFailure(BackendAnswer answer)
        : std::runtime_error(answer.message), answer(std::move(answer)) {}
    BackendAnswer answer;
};

// What the client holds of the signed-in account.
struct BackendSession {
    std::string inDate;  // the account's id
    std::string gamerId;
    std::string nickname;
    std::string token;
    std::string session;
    bool IsOpen() const { return !inDate.empty(); }
};

// Carries out requests. It runs on a thread of its own in ordinary play, and touches nothing else of the
// program.
class BackendServer {
 public:
    virtual ~BackendServer() = default;
    virtual BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) = 0;
    // What has happened since the last call that concerns the caller, in the form of BackendFaults::Raise.
    virtual std::vector<Json> Events(const BackendCaller& caller) = 0;
};

class BackendFaults;

// The game's way to the backend. A request can be queued (replies in the order of the calls), sent (side by
// side) or waited for; requests take effect in the order of the calls. Replies run only inside Poll, exactly
// once, on success and on failure, and are dropped when their owner is gone by then.
class BackendClient {
 public:
    BackendClient();
    ~BackendClient();

    // Opens the server without holding the frame; `done` runs in the first Poll after that, before every
    // other reply. A failure names what could not be opened; every request is then refused.
    using OpenServer = std::function<std::unique_ptr<BackendServer>()>;  // throws when it cannot
    void Initialise(OpenServer open, Reply done = {});
    bool IsInitialised() const;

    void Queue(BackendRequest request, Reply reply = {}, Ref<Component> owner = {});
    void Send(BackendRequest request, Reply reply = {}, Ref<Component> owner = {});
    BackendAnswer Wait(BackendRequest request);
    void Poll();
    // Waits a moment for the next answer first; false when there was none. For chains of requests that would
    // else take a frame a link.
    bool PollNext(double longest);

    // Carries out every request already made, for half a minute at most, runs no reply, and closes the
    // server. Rows that could not be written are logged as errors: nobody else hears of them.
    void Shutdown();

    const BackendSession& Session() const { return session; }
    bool IsReachable() const;
    std::vector<Json> TakeEvents(const char* kind);  // "push" or "error"
    BackendFaults& Faults() { return *faults; }

 private:
    struct Job;
    struct Call;
    struct Worker;
    enum class Way { Queued, Direct };
    using Calls = std::vector<std::shared_ptr<Call>>;

    std::shared_ptr<Call> Make(BackendRequest request);
    void Enter(BackendRequest request, Way way, Reply reply, const Ref<Component>& owner);
    void TellWhetherOpen();
    void ListenForEvents(double now);
    Calls Answerable(double now);
    void Answer(Call& call, double now);
    void Follow(Job& job);
    void Open(BackendSession opened);
    void ReportLostRows(const Calls& unanswered) const;

    std::unique_ptr<Worker> worker;
    std::unique_ptr<BackendFaults> faults;
    Calls calls;  // whose reply has not run, in the order of the calls
    Reply onOpened;
    bool hasToldOpening = true;
    BackendSession session;
    double nextLookForEvents = 0;
    std::shared_ptr<Job> lookForEvents;
    std::vector<Json> events;
};

extern BackendClient backend;

}  // namespace lamp
