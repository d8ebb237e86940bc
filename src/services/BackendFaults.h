#pragma once
#include <map>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "engine/base/Json.h"

namespace lamp {

// What a test may do to the connection and to what the backend says of itself. Rules are for an operation by
// its name or for every operation; each counts once unless it stays.
class BackendFaults {
 public:
    struct Rule {
        std::string refuseWith;  // a status: nothing takes effect
        std::string errorCode, message;
        std::optional<Json> answerWith;  // a success with this body, without asking the server
        double delay = 0;                // seconds until the answer arrives
        bool losesAnswer = false;        // it took effect, but nobody hears of it
        bool stays = false;
        double chance = 1;  // of each request that the rule is for
    };

    void On(const std::string& operation, Rule rule) { byOperation[operation] = std::move(rule); }
    void OnAny(Rule rule) { On("", std::move(rule)); }
    void Seed(uint64_t seed) { source.seed(seed); }
    void Clear() { *this = {}; }

    bool isCut = false;  // no request gets through, no answer comes
    bool reordersDirect = false;
    double timeLimit = 10, waitLimit = 3;  // seconds after which the client answers itself

    // What the backend says, until it is cleared.
    void SetServerStatus(int status);  // 0 online, 1 offline, 2 maintenance
    void SetLatestVersion(const std::string& version, int type);
    void BlockAccounts();
    void FillServer();  // no more players may log in

    // {"error": "AnotherDevice"} or {"push": "NewPost", "title": ...}, by the names in BackendEvents.cpp.
    void Raise(Json event) { raised.push_back(std::move(event)); }

    // The client's side.
    std::optional<Rule> Take(const std::string& operation);
    std::vector<Json> TakeRaised() { return std::exchange(raised, {}); }
    std::mt19937_64& Source() { return source; }

 private:
    std::optional<Rule> TakeFor(const std::string& operation);
    void OnLogIns(const Rule& rule);

    std::map<std::string, Rule> byOperation;
    std::vector<Json> raised;
    std::mt19937_64 source{1};
};

}  // namespace lamp
