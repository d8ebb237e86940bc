#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/Event.h"

namespace lamp {

// One loaded advertisement. It can be shown once. Its reward and its closing come in either order; one that
// the player closes early gives no reward.
class Advertisement : public std::enable_shared_from_this<Advertisement> {
 public:
    explicit Advertisement(std::string unit) : unit(std::move(unit)) {}

    Event<double, std::string> paid;  // value, currency
    Event<> impression, clicked, opened, closed;
    Event<std::string> failed;

    bool CanShow() const { return state == State::Ready; }
    using Reward = std::function<void(int amount, const std::string& type)>;
    void Show(Reward rewarded);
    void Destroy() { state = State::Gone; }  // nothing more comes from it

 private:
    enum class State { Ready, Shown, Gone };
    void End(bool isWatched, const Reward& rewarded);

    std::string unit;
    State state = State::Ready;
};

// The advertising service. Here it is a stand-in: the player says whether he has watched to the end.
class Advertising {
 public:
    void Initialise(std::function<void()> done);
    // Exactly one of both: an advertisement, or an error's text.
    using Loaded = std::function<void(std::shared_ptr<Advertisement>, const std::string& error)>;
    void Load(const std::string& unit, Loaded done);

    static constexpr int units = 7;
    std::string Unit(int number) const;  // 0 to 6
    std::string TestUnit() const;

    // For tests.
    std::string failLoadsWith, failShowsWith;
    bool rewardsAfterClosing = false;

 private:
    bool isInitialised = false;
};

extern Advertising advertising;

}  // namespace lamp
