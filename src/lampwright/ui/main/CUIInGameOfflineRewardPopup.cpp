/*
 * Shows the rewards of the time away and lets the player take them as they are or three times
 * over. Setup keeps the list, and Add merges a further absence into it and sets the popup up
 * again. Both buttons end in OnClickReceiveButton, which shows the list in a reward popup and
 * closes this one. Only the way through the advertisement adds items here.
 */
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/store/CAdsManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(CUIInGameOfflineRewardPopup, CBasicPopup, timeText, prefObj, adButton, receiveButton)

void CUIInGameOfflineRewardPopup::Created() {
    adButton->onClick.Add(this, &CUIInGameOfflineRewardPopup::OnClickAdButton);
    receiveButton->onClick.Add(this, &CUIInGameOfflineRewardPopup::OnClickReceiveButton);
    // The card already in the popup serves as the first of the list.
    rewardCardList.push_back(prefObj);
    WireClosing();
}

void CUIInGameOfflineRewardPopup::Setup(float offlineTime, const std::vector<CDropItemData>& rewards) {
    secondsAway = offlineTime;
    // Only the text is capped: 45000 seconds are 750 minutes and show as 720, while secondsAway
    // keeps them all.
    timeText->text = ToText(std::min(ToInt(offlineTime / 60), 720)) + "<size=35>/720</size>";
    const bool isWithoutAd = UserAdBuffData()->AdSkip;
    adButton->Get<UILocalizeText>()->SetStringToUseLocalizeKey(isWithoutAd ? "Name_ReceiveTripleFree"
                                                                           : "Name_ReceiveTriple");
    rewardItemDatas = rewards;
    FillCards(rewardCardList, rewardItemDatas,
              [](UIRewardCard& card, const CDropItemData& reward) { card.Setup(&reward); });
}

void CUIInGameOfflineRewardPopup::Add(float offlineTime, const std::vector<CDropItemData>& rewards) {
    // Works on a copy, since Setup assigns the list it is given to rewardItemDatas. The times add
    // up too: 600 and then 300 seconds show as 15 minutes.
    std::vector<CDropItemData> all = rewardItemDatas;
    for (const CDropItemData& reward : rewards) AddTo(all, reward.ItemData, reward.Count);
    Setup(secondsAway + offlineTime, all);
}

void CUIInGameOfflineRewardPopup::OnClickReceiveButton() {
    if (const auto interface = UIInGameManager::Instance())
        interface->ShowPopup<CUIRewardPopup>(interface->InGameSubPanel)->ShowRewardItems(rewardItemDatas);
    CPopupManager::Instance()->ClosePopup(this);
}

void CUIInGameOfflineRewardPopup::OnClickAdButton() {
    const auto ads = CAdsManager::Instance();
    // Set before the advertisement is shown, so that its end finds the handler.
    ads->OnUserEarnedRewardAction = {this, &CUIInGameOfflineRewardPopup::HandleRewardedAd};
    ads->ShowRewardedAd();
}

void CUIInGameOfflineRewardPopup::HandleRewardedAd() {
    for (CDropItemData& reward : rewardItemDatas) {
        // He has the first share already: of 5 shown, 10 more are added and 15 are then shown. The
        // adding must come before Count is tripled.
        Items().AddItem(reward.ItemData, reward.Count * 2);
        reward.Count *= 3;
    }
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    OnClickReceiveButton();
}

}  // namespace lamp
