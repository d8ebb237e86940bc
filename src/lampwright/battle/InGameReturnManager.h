#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rows.h"

namespace lamp {

// Runs from the player's return until the backend has said the time.
inline constexpr const char* returnTimer = "Return";

// What is due in the battle scene when the player comes back, and when a new day begins while he plays: the
// reward for his absence, new tickets and limits, and screens that wait until the hero is on the road. It
// also keeps the ten-minute cycle of saving. A day begins at 00:00 UTC.
class InGameReturnManager : public Component {
 public:
    // Won in a venture. Of several the last: its screen has arrows to the others.
    const CSuddenShopData* packageToOffer = nullptr;

    bool CheckOfflineReward();  // true when there was one
    void CheckRechargeAndResetItems();
    void CheckDailyStageReward();
    void StartAutoSave();  // from now on all is saved and ranked every ten minutes

    void HandleNewEventDay() { ShowWhenFree("UIInGameSpecialEventPopup"); }

    void FixedStep() override;

 private:
    void QueueStamps();
    void AutoSave();
    int64_t AbsentSince() const;
    void ResetDay();
    void ResetMissions();
    void StartTimer();
    void StopTimer();

    // What opens by itself on a new day, one after the other. The first visit belongs to the road.
    void ShowWhenFree(const char* popup);
    void ShowNextScreen();
    std::vector<std::string> screensToShow;
    bool isFirstVisit = false;

    double curUpdateTime = 0;  // since the last save of all
};

}  // namespace lamp
