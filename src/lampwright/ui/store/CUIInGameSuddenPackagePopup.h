#pragma once
#include "lampwright/battle/modes/ResultScreen.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CUserSuddenShopItemDetailData;

// A package that is on offer for a while, with arrows to the others. It closes when its time is over; being
// bought ends it too.
class CUIInGameSuddenPackagePopup : public CBasicPopup, public PackageScreen {
 public:
    Ref<Image> characterImage;
    Ref<Button> leftButton, rightButton, purchaseButton;
    Ref<Text> titleText, remainTimeText, costText;
    std::vector<Ref<UIRewardCard>> rewardCardList;
    int idx = 0;  // of the package among those on offer

    void OnClickLeftButton() { ShowOffer(idx - 1); }
    void OnClickRightButton() { ShowOffer(idx + 1); }
    void OnClickPurchaseButton();

    void Created() override;
    void Setup() override { ShowOffer(0); }
    void Setup(const CSuddenShopData* package) override;
    void LateFrame() override { SetRemainTimeText(); }

 private:
    void ShowOffer(int offer);
    void ShowArrows();
    double RemainingTime() const;
    void SetRemainTimeText();

    const CSuddenShopData* suddenShopData = nullptr;
    const CShopItemData* shopItemData = nullptr;  // what is sold
    std::shared_ptr<CUserSuddenShopItemDetailData> userSuddenShopItemDetailData;
};

}  // namespace lamp
