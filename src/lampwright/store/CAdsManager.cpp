/*
 * Loads one rewarded advertisement ahead, shows it on request and pays the reward once it has been
 * both earned and closed. Closing starts the next load; after a failed load the next request to
 * show starts another. The flags for earned and closed are set back with each showing.
 */
#include "lampwright/store/CAdsManager.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "lampwright/core/CAnalyticsManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CAdsManager, Component)

constexpr const char* firstAd = "first_ad";

void CAdsManager::Started() {
    nextUnit = random.Integer(0, Advertising::units);
    advertising.Initialise([self = Get<CAdsManager>()] {
        if (self) self->LoadRewardedAd();
    });
}

std::string CAdsManager::NextUnit() {
    if (Game().isDevelopBuild) return advertising.TestUnit();
    // Returns the present unit and steps on, wrapping at the end: with three units, 2 is followed
    // by 0.
    return advertising.Unit(std::exchange(nextUnit, (nextUnit + 1) % Advertising::units));
}

void CAdsManager::LoadRewardedAd() {
    // Dropped before the new one arrives, so IsAdLoaded says no in the meantime.
    rewardedAd = nullptr;
    advertising.Load(NextUnit(), [self = Get<CAdsManager>()](auto loaded, const auto& error) {
        if (!self) return;
        if (!loaded) return log.Warning("Rewarded ad failed to load an ad with error : " + error);
        loaded->closed.Add(self, &CAdsManager::HandleClosed);
        loaded->failed.Add(self, &CAdsManager::HandleFailed);
        self->rewardedAd = loaded;
    });
}

void CAdsManager::ShowRewardedAd() {
    if (Items().GetItemCount(Items().GetItemData(DataId::AdSkip)) > 0)
        return OnUserEarnedRewardAction.Take()();
    if (!IsAdLoaded()) return LoadRewardedAd();
    isRewarded = isClosed = false;
    isShowing = true;
    rewardedAd->Show([self = Get<CAdsManager>()](int, const std::string&) {
        if (self) self->HandleReward();
    });
}

void CAdsManager::HandleReward() {
    isRewarded = true;
    // The two reports may come in either order, and the later one pays.
    if (isClosed) PayReward();
}

void CAdsManager::HandleClosed() {
    isClosed = true;
    isShowing = false;
    if (isRewarded) PayReward();
    LoadRewardedAd();
}

void CAdsManager::PayReward() {
    // The setting outlasts the session, so the first advertisement is logged once.
    if (!settings.GetInt(firstAd)) {
        settings.SetInt(firstAd, 1);
        CAnalyticsManager::Instance()->LogEvent(firstAd);
        attribution.Log(firstAd, {{firstAd, firstAd}});
    }
    OnUserEarnedRewardAction.Take()();
}

}  // namespace lamp
