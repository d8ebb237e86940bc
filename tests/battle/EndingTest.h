#pragma once
#include "battle/BattleTest.h"
#include "support/MortalBackend.h"

namespace lamp {

// Dies by itself when no requests are left.
class DyingBackend : public MortalBackend {
 public:
    DyingBackend(std::shared_ptr<Store> store, int& left)
        : MortalBackend(std::move(store), isDead), left(left) {
        left = 1000000;
    }
    BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) override {
        isDead = left <= 0;
        --left;
        return MortalBackend::Carry(request, caller);
    }

 private:
    bool isDead = false;
    int& left;
};

// What must hold wherever the process ends: it may, after any request.
struct EndingTest : BattleTest {
    int requestsLeft = 0;

    // Whatever was on its way is lost; somebody plays in the next process.
    void StartAgain(const std::string& player) {
        requestsLeft = 0;
        backend.Shutdown();
        Game().Release();
        backend.Initialise([this] { return std::make_unique<DyingBackend>(store, requestsLeft); });
        backend.Wait(SignUp(player, "secret"));
        backend.Wait(LogIn(player, "secret"));
        ASSERT_TRUE(Load());
        EnterBattle();
    }
};

}  // namespace lamp
