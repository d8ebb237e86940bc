#pragma once
#include "battle/BattleTest.h"
#include "support/MortalBackend.h"

namespace lamp {

// What must hold wherever the process ends: it may, after any request.
struct EndingTest : BattleTest {
    int requestsLeft = 0;

    // Whatever was on its way is lost; somebody plays in the next process.
    void StartAgain(const std::string& player) {
        requestsLeft = 0;
        backend.Shutdown();
        Game().Release();
        requestsLeft = 1000000;
        backend.Initialise([this] { return std::make_unique<DyingBackend>(store, requestsLeft); });
        backend.Wait(SignUp(player, "secret"));
        backend.Wait(LogIn(player, "secret"));
        ASSERT_TRUE(Load());
        EnterBattle();
    }
};

}  // namespace lamp
