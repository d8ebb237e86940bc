/*
 * Plays the part of an advertising service: each step answers through CallLater, and a panel asks
 * the player how the showing ended. An advertisement goes from Ready to Shown, and Destroy can
 * make it Gone at any point, so the later steps look at its state again.
 */
#include "services/Advertising.h"

#include "engine/base/Numbers.h"
#include "services/Later.h"
#include "services/ServiceSettings.h"
#include "services/StandInPanel.h"

namespace lamp {

Advertising advertising;

constexpr float loadingSeconds = 0.5f;

void Advertising::Initialise(std::function<void()> done) {
    CallLater(0, [this, done = std::move(done)] {
        isInitialised = true;
        if (done) done();
    });
}

void Advertising::Load(const std::string& unit, Loaded done) {
    CallLater(loadingSeconds, [this, unit, done = std::move(done)] {
        // Judged when the answer is due, not when the load is asked for.
        const std::string error = !isInitialised ? "the service is not initialised" : failLoadsWith;
        done(error.empty() ? std::make_shared<Advertisement>(unit) : nullptr, error);
    });
}

static std::string UnitFrom(const std::string& key) {
    const std::string own = serviceSettings.Text(key);
    // A unit without a setting goes by its key.
    return own.empty() ? key : own;
}
std::string Advertising::Unit(int number) const {
    // Units count from 0, their keys from 1: number 0 reads advertisementUnit1.
    return UnitFrom("advertisementUnit" + ToText(number + 1));
}
std::string Advertising::TestUnit() const {
    return UnitFrom("advertisementTestUnit");
}

void Advertisement::Show(Reward rewarded) {
    if (!CanShow()) return;
    // Changed before the delay, so a second Show does nothing.
    state = State::Shown;
    CallLater(0, [self = shared_from_this(), rewarded = std::move(rewarded)] {
        if (self->state == State::Gone) return;
        if (const std::string error = advertising.failShowsWith; !error.empty())
            return self->failed.Raise(error);
        self->opened.Raise();
        self->impression.Raise();
        StandInPanel::Ask({"StandIn_Advertisement", "StandIn_Watch", "StandIn_CloseEarly"},
                          [self, rewarded](bool isWatched) { self->End(isWatched, rewarded); });
    });
}

void Advertisement::End(bool isWatched, const Reward& rewarded) {
    const auto reward = [&] {
        // Looked at again here, as a handler of closed may have destroyed the advertisement before
        // a late reward.
        if (!isWatched || state == State::Gone) return;
        paid.Raise(0, "USD");
        if (rewarded) rewarded(1, "Reward");
    };
    if (!advertising.rewardsAfterClosing) reward();
    if (state != State::Gone) closed.Raise();
    if (advertising.rewardsAfterClosing) reward();
}

}  // namespace lamp
