#pragma once
#include <map>
#include <optional>
#include <string>

namespace lamp {

// What a test may do to the connection. Rules are for an operation by its name, or for the n-th request of
// the run; each counts once unless it is said to stay.
class BackendFaults {
 public:
    struct Rule {
        std::string refuseWith;  // a status: nothing takes effect
        std::string errorCode, message;
        double delay = 0;          // seconds until the answer arrives
        bool losesAnswer = false;  // it took effect, but nobody hears of it
        bool stays = false;
    };

    void On(const std::string& operation, Rule rule) { byOperation[operation] = std::move(rule); }
    void OnRequest(int number, Rule rule) { byNumber[number] = std::move(rule); }
    void Clear() { *this = {}; }

    bool isCut = false;  // no request gets through, no answer comes
    bool reordersDirect = false;

    std::optional<Rule> Take(const std::string& operation, int number);

 private:
    std::map<std::string, Rule> byOperation;
    std::map<int, Rule> byNumber;
};

}  // namespace lamp
