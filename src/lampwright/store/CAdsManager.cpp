#include "lampwright/store/CAdsManager.h"

#include "engine/base/Log.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

void CAdsManager::Started() {
    advertising.Initialise([self = Get<CAdsManager>()] {
        if (self) self->LoadRewardedAd();
    });
}

void CAdsManager::LoadRewardedAd() {
    rewardedAd = nullptr;
    advertising.Load(advertising.TestUnit(), [self = Get<CAdsManager>()](auto loaded, const auto& error) {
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
    if (!rewardedAd || !rewardedAd->CanShow()) return LoadRewardedAd();
    isRewarded = isClosed = false;
    isShowing = true;
    rewardedAd->Show([self = Get<CAdsManager>()](int, const std::string&) {
        if (self) self->HandleReward();
    });
}

void CAdsManager::HandleReward() {
    isRewarded = true;
    if (isClosed) OnUserEarnedRewardAction.Take()();
}

void CAdsManager::HandleClosed() {
    isClosed = true;
    isShowing = false;
    if (isRewarded) OnUserEarnedRewardAction.Take()();
    LoadRewardedAd();
}

}  // namespace lamp
