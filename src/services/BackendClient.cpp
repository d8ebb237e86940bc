/*
 * Carries requests to a BackendServer and brings the answers back to the game's thread. Make turns
 * a request into a call, whose job the Worker carries out; Queue and Send leave the reply to a
 * later Poll, while Wait blocks for it. Job::isDone marks the handover between the threads. Each
 * answer passes through Follow, which keeps the session in step, before the caller sees it.
 * Initialise comes first, since without a worker requests are refused, and Shutdown ends the
 * worker and drops the replies still due.
 */
#include "services/BackendClient.h"

#include <fmt/core.h>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "services/BackendFaults.h"
#include "services/Keys.h"

namespace lamp {

BackendClient backend;

constexpr double longestShutdown = 30, betweenLooksForEvents = 0.5;

Json BackendAnswer::Rows() const {
    const auto rows = body.find("rows");
    // A body without rows, or with rows that are no array, gives an empty array.
    return rows != body.end() && rows->is_array() ? Flattened(*rows) : Json::array();
}

std::string BackendAnswer::Text() const {
    return statusCode + " " + (success ? WriteJson(body) : errorCode + " " + message);
}

BackendAnswer BackendAnswer::Done(Json body) {
    BackendAnswer answer;
    answer.success = true;
    answer.statusCode = "200";
    answer.body = std::move(body);
    return answer;
}

BackendAnswer BackendAnswer::Nothing() {
    BackendAnswer answer = Done();
    answer.statusCode = "204";
    return answer;
}

BackendAnswer BackendAnswer::Refused(std::string statusCode, std::string message, std::string errorCode) {
    BackendAnswer answer;
    answer.statusCode = std::move(statusCode);
    answer.message = std::move(message);
    answer.errorCode = std::move(errorCode);
    return answer;
}

// One request on its way to the server and back. It is all that the worker's thread and the game share.
struct BackendClient::Job {
    BackendRequest request;
    BackendCaller caller;
    BackendAnswer answer;
    std::vector<Json> events;
    // Set last. Until then the worker may write the answer and the events; afterwards it leaves
    // them alone and the game may read them.
    std::atomic<bool> isDone = false;
};

static double Now() {
    return static_cast<double>(clock.UtcNow().ticks) / DateTime::ticksPerSecond;
}

// Carries out jobs in their order: on a thread of its own, or on the game's when the clock is driven by hand.
struct BackendClient::Worker {
    using JobPtr = std::shared_ptr<Job>;

    std::unique_ptr<BackendServer> server;
    BackendAnswer whyNot;  // it could not be opened
    // Each is set once server or whyNot is in place, so the game may read whyNot as soon as it
    // sees hasFailed.
    std::atomic<bool> isOpen = false, hasFailed = false;
    // Decided once, so a worker keeps to one way for its whole life.
    const bool isThreaded = !clock.IsDrivenByHand();

    std::mutex mutex;
    std::condition_variable wake, done;
    std::deque<JobPtr> jobs;
    bool isEnding = false, hasEnded = false;
    std::thread thread;

    // With a thread, the opening happens there and the game goes on; without one, the server is
    // open or has failed when this returns.
    void Begin(OpenServer open) {
        if (!isThreaded) return Open(open);
        thread = std::thread([this, open = std::move(open)] {
            Open(open);
            Run();
        });
    }
    // A failure is not thrown on but kept in whyNot, which then answers the requests that reach
    // this worker.
    void Open(const OpenServer& open) {
        try {
            server = open();
            isOpen = true;
        } catch (const BackendFailure& failure) {
            whyNot = failure.answer;
            hasFailed = true;
        } catch (const std::exception& error) {
            whyNot = BackendAnswer::Refused("503", error.what());
            hasFailed = true;
        }
    }
    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            wake.wait(lock, [this] { return isEnding || !jobs.empty(); });
            // The wait ends with an empty queue only when isEnding is set, so jobs added before
            // the end are still carried out.
            if (jobs.empty()) break;
            const JobPtr job = jobs.front();
            jobs.pop_front();
            // Released while the server works, so that the game can add jobs meanwhile.
            lock.unlock();
            Carry(*job);
            // Taken again before the notice: a waiter that has just found isDone false is then
            // already asleep and cannot miss it.
            lock.lock();
            done.notify_all();
        }
        server.reset();
        hasEnded = true;
        done.notify_all();
    }
    // An empty operation stands for a look for events. An exception becomes a 400 refusal, so the
    // job is done either way and nobody waits for it in vain.
    void Carry(Job& job) {
        try {
            if (!server)
                job.answer = whyNot;
            else if (job.request.operation.empty())
                job.events = server->Events(job.caller);
            else
                job.answer = server->Carry(job.request, job.caller);
            // Runs on the worker's thread if there is one, before the game sees the answer. If it
            // throws, the success turns into a refusal.
            if (job.answer.success && job.request.receive) job.request.receive(job.answer);
        } catch (const std::exception& error) {
            job.answer = BackendAnswer::Refused("400", job.request.operation + ": " + error.what());
        }
        job.isDone = true;
    }
    void Add(JobPtr job) {
        {
            const std::lock_guard lock(mutex);
            jobs.push_back(std::move(job));
        }
        wake.notify_one();
    }
    void CarryAllHere() {
        while (!isThreaded && !jobs.empty()) {
            // Taken out before it is carried, so the queue is consistent if more is added
            // meanwhile.
            const JobPtr job = jobs.front();
            jobs.pop_front();
            Carry(*job);
        }
    }
    // Jobs ahead in the queue are carried first. On a thread the time may run out, so the caller
    // has to look at isDone afterwards.
    void WaitFor(const Job& job, double longest) {
        if (!isThreaded) return CarryAllHere();
        std::unique_lock lock(mutex);
        done.wait_for(lock, std::chrono::duration<double>(longest), [&] { return job.isDone.load(); });
    }
    void End() {
        if (!isThreaded) {
            CarryAllHere();
            server.reset();
            return;
        }
        std::unique_lock lock(mutex);
        isEnding = true;
        wake.notify_one();
        if (!done.wait_for(lock, std::chrono::duration<double>(longestShutdown),
                           [this] { return hasEnded; })) {
            log.Error(fmt::format("the backend did not carry out {} requests before the end", jobs.size()));
            // Drops only jobs not yet begun; join still waits for the one in hand.
            jobs.clear();
        }
        lock.unlock();
        thread.join();
    }
};

struct BackendClient::Call {
    // Shared, because the worker may still hold the job after the call has been dropped.
    std::shared_ptr<Job> job = std::make_shared<Job>();
    Way way = Way::Queued;
    Reply reply;
    Ref<Component> owner;
    double madeAt = 0, answerableAt = 0;
    bool isLost = false;  // no answer ever comes
    bool hasReplied = false;

    // A delay holds back a finished job too: made at 100 with a delay of 2, it is answered from
    // 102 on.
    bool IsAnswered(double now) const { return !isLost && job->isDone && now >= answerableAt; }
};

BackendClient::BackendClient() : faults(std::make_unique<BackendFaults>()) {}
BackendClient::~BackendClient() {
    Shutdown();
}

void BackendClient::Initialise(OpenServer open, Reply done) {
    // A second opening first ends the former worker and drops the calls still open.
    if (worker) Shutdown();
    onOpened = std::move(done);
    hasToldOpening = false;
    worker = std::make_unique<Worker>();
    worker->Begin(std::move(open));
}

bool BackendClient::IsInitialised() const {
    return worker && worker->isOpen;
}

bool BackendClient::IsReachable() const {
    return !faults->isCut;
}

// Asks the faults once for each request what shall happen to it. A refusal goes before a prepared
// answer, and both before the 503 for a missing worker.
std::shared_ptr<BackendClient::Call> BackendClient::Make(BackendRequest request) {
    auto call = std::make_shared<Call>();
    Job& job = *call->job;
    call->madeAt = call->answerableAt = Now();
    const auto rule = faults->Take(request.operation).value_or(BackendFaults::Rule{});
    call->answerableAt += rule.delay;
    // An answer lost by a rule is lost on the way back: the job still goes to the worker and takes
    // effect. When the connection is cut, it never sets out.
    call->isLost = rule.losesAnswer || faults->isCut;
    job.request = std::move(request);
    job.caller = {session.inDate, session.session};
    if (faults->isCut) return call;
    if (!worker || !rule.refuseWith.empty() || rule.answerWith) {
        job.answer = !rule.refuseWith.empty()
                         ? BackendAnswer::Refused(rule.refuseWith, rule.message, rule.errorCode)
                     : rule.answerWith ? BackendAnswer::Done(*rule.answerWith)
                                       : BackendAnswer::Refused("503", "the backend is not open");
        job.isDone = true;
    } else {
        worker->Add(call->job);
    }
    return call;
}

void BackendClient::Enter(BackendRequest request, Way way, Reply reply, const Ref<Component>& owner) {
    const std::shared_ptr<Call> call = Make(std::move(request));
    call->way = way;
    call->reply = std::move(reply);
    call->owner = owner;
    calls.push_back(call);
}

// Replies to queued calls come in the order the calls were made.
void BackendClient::Queue(BackendRequest request, Reply reply, Ref<Component> owner) {
    Enter(std::move(request), Way::Queued, std::move(reply), owner);
}

// Replies as soon as it is answered, whatever the queued calls are waiting for.
void BackendClient::Send(BackendRequest request, Reply reply, Ref<Component> owner) {
    Enter(std::move(request), Way::Direct, std::move(reply), owner);
}

static const BackendAnswer& NoAnswerInTime() {
    static const BackendAnswer answer = BackendAnswer::Refused("408", "no answer in time");
    return answer;
}

BackendAnswer BackendClient::Wait(BackendRequest request) {
    const std::shared_ptr<Call> call = Make(std::move(request));
    Job& job = *call->job;
    // Without a worker the call is either lost or already done, so worker is not touched here.
    if (!call->isLost && !job.isDone) worker->WaitFor(job, faults->waitLimit);
    // A delay is compared, not slept through: one of 3 seconds under a limit of 10 answers at
    // once, one of 12 gives the 408. After a 408 the server may still carry out the request.
    if (call->isLost || !job.isDone || call->answerableAt - call->madeAt > faults->waitLimit)
        return NoAnswerInTime();
    Follow(job);
    return job.answer;
}

void BackendClient::Poll() {
    const double now = Now();
    if (worker) {
        worker->CarryAllHere();
        // Comes before the answers, since Answerable holds them back until the opening has been
        // told.
        TellWhetherOpen();
        ListenForEvents(now);
    }
    // Calls that replies make are for the next poll.
    for (const auto& call : Answerable(now)) Answer(*call, now);
    // Removed by their mark, not by position, because replies may have changed the list.
    std::erase_if(calls, [](const auto& call) { return call->hasReplied; });
}

// Waits for the oldest call only, but the poll answers whatever is ready. False can also mean that
// the call is finished and still delayed.
bool BackendClient::PollNext(double longest) {
    if (!worker || calls.empty()) return false;
    const std::shared_ptr<Call> next = calls.front();
    if (!next->isLost && !next->job->isDone) worker->WaitFor(*next->job, longest);
    Poll();
    return next->hasReplied;
}

void BackendClient::TellWhetherOpen() {
    if (hasToldOpening || !(worker->isOpen || worker->hasFailed)) return;
    // The mark is set and the callback taken out before it runs, so a callback that calls
    // Initialise does not have its new state overwritten.
    hasToldOpening = true;
    const BackendAnswer answer = worker->isOpen ? BackendAnswer::Done() : worker->whyNot;
    if (const Reply done = std::exchange(onOpened, {})) done(answer);
}

// A request of its own that no test counts; at most one is on its way.
void BackendClient::ListenForEvents(double now) {
    if (lookForEvents && lookForEvents->isDone) {
        // Events fetched for an account that is no longer logged in are dropped.
        if (lookForEvents->caller.account == session.inDate)
            events.insert(events.end(), lookForEvents->events.begin(), lookForEvents->events.end());
        lookForEvents.reset();
    }
    for (Json& event : faults->TakeRaised()) events.push_back(std::move(event));
    if (lookForEvents || faults->isCut || !session.IsOpen() || now < nextLookForEvents) return;
    nextLookForEvents = now + betweenLooksForEvents;
    lookForEvents = std::make_shared<Job>();
    lookForEvents->caller = {session.inDate, session.session};
    worker->Add(lookForEvents);
}

BackendClient::Calls BackendClient::Answerable(double now) {
    Calls queued, direct;
    bool isQueueHeld = false;
    for (const auto& call : calls) {
        // A call past the time limit counts as ready too; it gets the 408, and a lost answer does
        // not block the queue for good.
        const bool isReady =
            (hasToldOpening && call->IsAnswered(now)) || now - call->madeAt >= faults->timeLimit;
        if (call->way == Way::Queued) {
            // One call that is not ready holds all queued ones behind it: with the first and third
            // answered but not the second, only the first goes out.
            isQueueHeld |= !isReady;
            if (!isQueueHeld) queued.push_back(call);
        } else if (isReady) {
            direct.push_back(call);
        }
    }
    if (faults->reordersDirect) std::shuffle(direct.begin(), direct.end(), faults->Source());
    queued.insert(queued.end(), direct.begin(), direct.end());
    return queued;
}

void BackendClient::Answer(Call& call, double now) {
    if (std::exchange(call.hasReplied, true)) return;  // by a poll inside a reply, or the client has ended
    const bool hasAnswer = call.IsAnswered(now);
    // Done even if nobody is left to hear the reply, because the session has changed all the same.
    if (hasAnswer) Follow(*call.job);
    if (!call.reply || call.owner.IsDestroyed()) return;
    // An exception in one reply is logged here, so the other calls of this poll still get theirs.
    try {
        call.reply(hasAnswer ? call.job->answer : NoAnswerInTime());
    } catch (const std::exception& error) {
        LogCallbackError(call.owner.Get(), (call.job->request.operation + ": " + error.what()).c_str());
    }
}

// The session follows what the account's own requests have changed.
void BackendClient::Follow(Job& job) {
    const std::string& operation = job.request.operation;
    // The event that tells of it may have been lost with the connection.
    if (job.answer.errorCode == sessionReplaced && job.caller.session == session.session)
        events.push_back({{"error", "AnotherDevice"}});
    if (!job.answer.success) return;
    if (operation.starts_with("LogIn")) {
        Json& body = job.answer.body;
        // Read before the secrets are erased below.
        Open({body.value("inDate", ""), body.value("gamerId", ""), body.value("nickname", ""),
              body.value("token", ""), body.value("session", "")});
        for (const char* secret : {"token", "session"}) body.erase(secret);  // callers log their answers
    } else if (operation == "SetNickname") {
        // The name is taken from the request, not from the answer.
        session.nickname = job.request.arguments.value("nickname", "");
    } else if (operation == "LogOut" || operation == "Withdraw") {
        Open({});
    }
}

// A new log-in to the same account keeps the waiting events. Logging out comes through here too,
// so the stored token changes along with the session.
void BackendClient::Open(BackendSession opened) {
    if (session.IsOpen() && session.inDate != opened.inDate) events.clear();  // they were for the other one
    session = std::move(opened);
    keys.StoreToken(session.token);
}

// Removes the events that have this key and returns them; the others wait for whoever asks for
// their kind.
std::vector<Json> BackendClient::TakeEvents(const char* kind) {
    std::vector<Json> taken;
    std::erase_if(events, [&](const Json& event) {
        if (!event.contains(kind)) return false;
        taken.push_back(event);
        return true;
    });
    return taken;
}

static bool WritesRows(const BackendRequest& request) {
    return request.operation == "Transaction" || request.operation == "UpdateRow";
}

// Reports only writes that were carried out and refused; one that never finished is passed over.
void BackendClient::ReportLostRows(const Calls& unanswered) const {
    for (const auto& call : unanswered)
        if (WritesRows(call->job->request) && call->job->isDone && !call->job->answer.success)
            log.Error("the last save was refused: " + call->job->answer.Text());
}

void BackendClient::Shutdown() {
    const Calls unanswered = std::exchange(calls, {});
    // A poll under way holds its own list of calls; the mark keeps it from replying to them after
    // the end.
    for (const auto& call : unanswered) call->hasReplied = true;
    events.clear();
    lookForEvents.reset();
    // Set directly, not through Open, so the stored token outlives the shutdown.
    session = {};
    nextLookForEvents = 0;
    if (!worker) return;
    worker->End();
    worker.reset();
    // Only after the end of the worker, which may have carried out some of these writes in the
    // meantime.
    ReportLostRows(unanswered);
}

}  // namespace lamp
