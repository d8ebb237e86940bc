#include "services/BackendClient.h"

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "services/BackendFaults.h"
#include "services/Keys.h"

namespace lamp {

BackendClient backend;

constexpr double longestAnswer = 10, longestWait = 3, longestShutdown = 5, betweenLooksForEvents = 0.5;

Json BackendAnswer::Rows() const {
    const Json flat = Flat();
    if (flat.is_array()) return flat;
    const auto rows = flat.find("rows");
    return rows != flat.end() && rows->is_array() ? *rows : Json::array();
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

std::optional<BackendFaults::Rule> BackendFaults::Take(const std::string& operation, int number) {
    if (const auto found = byNumber.find(number); found != byNumber.end()) return found->second;
    const auto found = byOperation.find(operation);
    if (found == byOperation.end()) return {};
    const Rule rule = found->second;
    if (!rule.stays) byOperation.erase(found);
    return rule;
}

namespace {

// One request on its way to the server and back. It is all that the worker's thread and the game share.
struct Job {
    BackendRequest request;
    std::string account;
    BackendAnswer answer;
    std::atomic<bool> isDone = false;
};
using JobPtr = std::shared_ptr<Job>;

double Now() {
    return static_cast<double>(clock.UtcNow().ticks) / DateTime::ticksPerSecond;
}

}  // namespace

// Carries out jobs in their order: on a thread of its own, or on the game's when the clock is driven by hand.
struct BackendClient::Worker {
    std::unique_ptr<BackendServer> server;
    std::string whyNot;  // it could not be opened
    std::atomic<bool> isOpen = false, hasFailed = false;
    const bool isThreaded = !clock.IsDrivenByHand();

    std::mutex mutex;
    std::condition_variable wake, done;
    std::deque<JobPtr> jobs;
    bool isEnding = false, hasEnded = false;
    std::thread thread;

    void Begin(OpenServer open) {
        if (!isThreaded) return Open(open);
        thread = std::thread([this, open = std::move(open)] {
            Open(open);
            Run();
        });
    }
    void Open(const OpenServer& open) {
        try {
            server = open();
            isOpen = true;
        } catch (const std::exception& error) {
            whyNot = error.what();
            hasFailed = true;
        }
    }
    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            wake.wait(lock, [this] { return isEnding || !jobs.empty(); });
            if (jobs.empty()) break;
            const JobPtr job = jobs.front();
            jobs.pop_front();
            lock.unlock();
            Carry(*job);
            lock.lock();
            done.notify_all();
        }
        server.reset();
        hasEnded = true;
        done.notify_all();
    }
    void Carry(Job& job) {
        try {
            job.answer = server ? server->Carry(job.request, job.account)
                                : BackendAnswer::Refused("503", "the backend is not open: " + whyNot);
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
            const JobPtr job = jobs.front();
            jobs.pop_front();
            Carry(*job);
        }
    }
    void WaitFor(const Job& job) {
        if (!isThreaded) return CarryAllHere();
        std::unique_lock lock(mutex);
        done.wait_for(lock, std::chrono::duration<double>(longestWait), [&] { return job.isDone.load(); });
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
        const bool hasFinished =
            done.wait_for(lock, std::chrono::duration<double>(longestShutdown), [this] { return hasEnded; });
        lock.unlock();
        if (!hasFinished) log.Error("the backend did not finish its writes in time");
        thread.join();
    }
};

struct BackendClient::Call {
    JobPtr job;
    Way way = Way::Queued;
    Reply reply;
    Ref<Component> owner;
    double madeAt = 0, answerableAt = 0;
    bool isLost = false;  // no answer ever comes
    bool hasReplied = false;

    bool IsAnswered(double now) const { return !isLost && job->isDone && now >= answerableAt; }
    bool IsLate(double now) const { return now - madeAt >= longestAnswer; }
};

BackendClient::BackendClient() : faults(std::make_unique<BackendFaults>()) {}
BackendClient::~BackendClient() {
    Shutdown();
}

void BackendClient::Initialise(OpenServer open, Reply done) {
    if (worker) Shutdown();
    worker = std::make_unique<Worker>();
    worker->Begin(std::move(open));
    // An empty job behind the opening: its reply tells of both.
    Queue({"Opened"}, [this, done = std::move(done)](const BackendAnswer&) {
        if (!done) return;
        done(worker->hasFailed ? BackendAnswer::Refused("503", worker->whyNot) : BackendAnswer::Done());
    });
}

bool BackendClient::IsInitialised() const {
    return worker && worker->isOpen;
}

bool BackendClient::IsReachable() const {
    return !faults->isCut;
}

std::shared_ptr<BackendClient::Call> BackendClient::Make(BackendRequest request, Way way) {
    auto call = std::make_shared<Call>();
    call->job = std::make_shared<Job>();
    call->way = way;
    call->madeAt = call->answerableAt = Now();
    const auto rule = faults->Take(request.operation, ++count);
    call->job->request = std::move(request);
    call->job->account = session.inDate;
    if (rule) {
        call->answerableAt += rule->delay;
        call->isLost = rule->losesAnswer;
    }
    if (!worker || (rule && !rule->refuseWith.empty())) {
        call->job->answer = rule ? BackendAnswer::Refused(rule->refuseWith, rule->message, rule->errorCode)
                                 : BackendAnswer::Refused("503", "the backend is not open");
        call->job->isDone = true;
    } else if (faults->isCut) {
        call->isLost = true;
    } else {
        worker->Add(call->job);
    }
    return call;
}

void BackendClient::Enter(BackendRequest request, Way way, Reply reply, const Ref<Component>& owner) {
    const std::shared_ptr<Call> call = Make(std::move(request), way);
    call->reply = std::move(reply);
    call->owner = owner;
    calls.push_back(call);
}

void BackendClient::Queue(BackendRequest request, Reply reply, Ref<Component> owner) {
    Enter(std::move(request), Way::Queued, std::move(reply), owner);
}

void BackendClient::Send(BackendRequest request, Reply reply, Ref<Component> owner) {
    Enter(std::move(request), Way::Direct, std::move(reply), owner);
}

BackendAnswer BackendClient::Wait(BackendRequest request) {
    const std::shared_ptr<Call> call = Make(std::move(request), Way::Waiting);
    if (!call->isLost && !call->job->isDone) worker->WaitFor(*call->job);
    if (call->isLost || !call->job->isDone || call->answerableAt - call->madeAt > longestWait)
        return BackendAnswer::Refused("408", "no answer in time");
    Follow(*call);
    return call->job->answer;
}

void BackendClient::Poll() {
    if (!worker) return;
    worker->CarryAllHere();
    const double now = Now();
    if (session.IsOpen() && now >= nextLookForEvents) {
        nextLookForEvents = now + betweenLooksForEvents;
        Send({"Events"}, [this](const BackendAnswer& answer) {
            for (const Json& event : answer.body) events.push_back(event);
        });
    }
    // Calls that replies make are for the next poll.
    std::vector<std::shared_ptr<Call>> ready, direct;
    bool isQueueHeld = false;
    for (const auto& call : calls) {
        const bool isReady = call->IsAnswered(now) || call->IsLate(now);
        if (call->way == Way::Queued) {
            isQueueHeld |= !isReady;
            if (!isQueueHeld) ready.push_back(call);
        } else if (isReady) {
            direct.push_back(call);
        }
    }
    if (faults->reordersDirect) std::reverse(direct.begin(), direct.end());
    ready.insert(ready.end(), direct.begin(), direct.end());
    for (const auto& call : ready) Answer(*call);
    std::erase_if(calls, [](const auto& call) { return call->hasReplied; });
}

void BackendClient::Answer(Call& call) {
    call.hasReplied = true;
    const bool hasAnswer = !call.isLost && call.job->isDone;
    if (hasAnswer) Follow(call);
    if (!call.reply || call.owner.IsDestroyed()) return;
    static const BackendAnswer late = BackendAnswer::Refused("408", "no answer in time");
    try {
        call.reply(hasAnswer ? call.job->answer : late);
    } catch (const std::exception& error) {
        LogCallbackError(call.owner.Get(), (call.job->request.operation + ": " + error.what()).c_str());
    }
}

// The session follows what the account's own requests have changed.
void BackendClient::Follow(const Call& call) {
    const BackendAnswer& answer = call.job->answer;
    const std::string& operation = call.job->request.operation;
    if (!answer.success) return;
    if (operation.starts_with("LogIn")) {
        session = {answer.body.value("inDate", ""), answer.body.value("gamerId", ""),
                   answer.body.value("nickname", ""), answer.body.value("token", "")};
        keys.StoreToken(session.token);
    } else if (operation == "SetNickname") {
        session.nickname = call.job->request.arguments.value("nickname", "");
    } else if (operation == "LogOut" || operation == "Withdraw") {
        session = {};
        keys.StoreToken("");
    }
}

std::vector<Json> BackendClient::TakeEvents() {
    return std::exchange(events, {});
}

void BackendClient::Shutdown() {
    if (!worker) return;
    worker->End();
    worker.reset();
    calls.clear();
    events.clear();
    session = {};
    count = 0;
    nextLookForEvents = 0;
}

}  // namespace lamp
