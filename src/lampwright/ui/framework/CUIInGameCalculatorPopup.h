#pragma once
#include <vector>

#include "engine/ui/Layout.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/framework/UIInGamePopupItemPanel.h"

namespace lamp {

// Asks how many times to repeat something that costs an item each time, and shows what one time yields. The
// confirm action reads iCurCount and resultRewardItemDatas, pays and grants.
class CUIInGameCalculatorPopup : public CBasicPopup {
 public:
    Ref<Text> titleText;
    Ref<UIInGamePopupItemPanel> uiInGamePopupItemPanel;
    Ref<ScrollView> itemPanelScrollRect;
    Ref<Rect> itemPanelContent;
    std::vector<Ref<UIRewardItemCard>> uiRewardItemCardList;
    Ref<UIRewardItemCard> prefObj;
    Ref<Button> minButton;
    Ref<UIButtonCtrl> minusButtonCtrl, plusButtonCtrl;
    Ref<Button> maxButton;
    Ref<Text> countText;
    Ref<Button> confirmButton;
    Ref<Text> confirmButtonText;
    const CItemDataBase* materialItemData = nullptr;
    std::vector<CDropItemData> oriRewardItemDatas, resultRewardItemDatas;  // of one time, and of all
    double iCurCount = 0, iMaxCount = 0;
    Action<> OnConfirm;

    // As often as the player can pay, and at most createMaxCount times.
    Ref<CUIInGameCalculatorPopup> Setup(const std::string& strTitle, const std::string& strConfirm,
                                        const CItemDataBase* material,
                                        const std::vector<CDropItemData>& rewardItemDatas);
    Ref<CUIInGameCalculatorPopup> Setup(const std::string& strTitle, const std::string& strConfirm,
                                        const CItemDataBase* material,
                                        const std::vector<CDropItemData>& rewardItemDatas,
                                        double createMaxCount);
    Ref<CUIInGameCalculatorPopup> SetTitleText(const std::string& strText);
    Ref<CUIInGameCalculatorPopup> SetConfirmButtonText(const std::string& strText);

    void OnClickMinButton() { ShowCount(1); }
    void HandlePointerDownMinusButton();
    void HandlePointerDownPlusButton();
    void OnClickMaxButton() { ShowCount(iMaxCount); }
    void OnClickConfirmButton();
    void OnClickCloseButton() override;

    using CBasicPopup::Setup;
    void Init() override;
    void Release() override;

 private:
    void Prepare(const std::string& strTitle, const std::string& strConfirm, const CItemDataBase* material,
                 const std::vector<CDropItemData>& rewards, double highest);
    void ShowRewards();
    void ShowCount(double count);
};

}  // namespace lamp
