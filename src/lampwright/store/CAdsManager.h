#pragma once
#include <memory>

#include "lampwright/core/Singleton.h"
#include "services/Advertising.h"

namespace lamp {

// Rewarded advertisements. One is kept ready. The reward comes once it has been watched to the end and
// closed; who asked hears nothing of any other outcome. Players with the skip item are rewarded at once. The
// game's units take turns.
//
//     CAdsManager::Instance()->OnUserEarnedRewardAction = {this, &Popup::HandleRewarded};
//     CAdsManager::Instance()->ShowRewardedAd();
class CAdsManager : public Singleton<CAdsManager> {
 public:
    Action<> OnUserEarnedRewardAction;  // the last one set gets the next reward

    void ShowRewardedAd();
    bool IsShowing() const { return isShowing; }
    bool IsAdLoaded() const { return rewardedAd && rewardedAd->CanShow(); }
    void LoadRewardedAd();
    void Started() override;

 private:
    std::string NextUnit();
    void PayReward();
    void HandleClosed();
    void HandleReward();
    void HandleFailed(const std::string&) { isShowing = false; }

    std::shared_ptr<Advertisement> rewardedAd;
    int nextUnit = 0;
    bool isRewarded = false, isClosed = false, isShowing = false;
};

}  // namespace lamp
