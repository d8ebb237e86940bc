/*
 * The base for windows with a count. A subclass sets maxCount, passes the rewards to ShowRewards
 * and then calls ShowCount for the first number.
 */
#pragma once
#include <vector>

#include "engine/ui/Layout.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/framework/UIInGamePopupItemPanel.h"

namespace lamp {

// Asks how many times to do something, and shows what one time yields. Its template is like="CountWindow".
class CountPopup : public CBasicPopup {
 public:
    Ref<UIInGamePopupItemPanel> uiInGamePopupItemPanel;
    Ref<ScrollView> itemPanelScrollRect;
    Ref<Rect> itemPanelContent;
    // Must not be empty: the first card is the pattern for further ones.
    std::vector<Ref<UIRewardCard>> uiRewardItemCardList;
    Ref<Button> minButton, maxButton;
    Ref<UIButtonCtrl> minusButtonCtrl, plusButtonCtrl;
    Ref<Text> countText;
    // Until a subclass raises maxCount from 0, the plus button does nothing.
    double curCount = 0, minCount = 1, maxCount = 0;

    void OnClickMinButton() { ShowCount(minCount); }
    void HandlePointerDownMinusButton();
    void HandlePointerDownPlusButton();
    void OnClickMaxButton() { ShowCount(maxCount); }
    void OnClickCloseButton() override;

    void Created() override;

 protected:
    // Override it to follow the count, and call this one first, as it sets curCount.
    virtual void ShowCount(double count);
    void ShowRewards(const std::vector<CRewardDataBase>& rewards);
};

}  // namespace lamp
