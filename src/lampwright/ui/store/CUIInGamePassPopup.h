#pragma once
#include "lampwright/store/CPassManager.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CShopItemData;

// A step of a pass: how far it is, and its two rewards.
class UIInGamePassCard : public Component {
 public:
    Ref<UIRewardItemCard> freeRewardItemCard, premiumRewardItemCard;
    Ref<Rect> premiumRewardLockPanel;
    Ref<Text> processText;

    void Setup(const CPassData& step, const CInGamePassData& pass);
};

// The steps of one pass. A tap on any reward takes all of its track that wait.
class CUIInGamePassPopup_PassPanel : public FollowingScreen<CUIPanelBase> {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;  // of the group's passes
    Ref<Rect> track;
    Ref<Text> nameText, processText, noticeText;
    Ref<Image> premiumCardImage;
    std::vector<Ref<UIInGamePassCard>> uiInGamePassCardList;
    Ref<Button> purchaseButton;
    Ref<Text> purchaseCostText;
    Ref<Button> receiveAllButton;
    InGamePassDataPtr curInGamePassData;
    int group = 0;  // the tab

    void OnClickMenuButtons(int idx);
    void OnClickFreeReward() { Receive(&CPassManager::ReceiveFreeReward); }
    void OnClickPremiumReward() { Receive(&CPassManager::ReceivePremiumReward); }
    void OnClickReceiveAllButton() { Receive(&CPassManager::ReceiveAllReward); }
    void OnClickPurchaseButton();
    void HandleChangePass(const InGamePassDataPtr& pass);

    void Created() override;
    void Setup() override;

 private:
    void Receive(bool (CPassManager::*receive)(const InGamePassDataPtr&, Drops&));
    void SetupMenuButtons();
    void ShowProgress();

    std::vector<int> chosen;                      // pass of each group
    const CShopItemData* shopItemData = nullptr;  // opens the premium track
};

// All passes: for the day, for levels, and for stages.
class CUIInGamePassPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<CUIInGamePassPopup_PassPanel> passPanel;

    void HandleChangePassReward() { SetupMenuButtons(); }

    void Created() override;
    void Setup() override;

 protected:
    Ref<CUIPanelBase> GetPanel() const override { return passPanel; }
    bool HasRedDot(int tab) const override;
};

}  // namespace lamp
