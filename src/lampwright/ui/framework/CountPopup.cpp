/*
 * Wires the four count buttons and lays out the reward cards. Each button ends in ShowCount, which
 * is virtual, so a subclass can work out its own numbers at every change.
 */
#include "lampwright/ui/framework/CountPopup.h"

#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(CountPopup, CBasicPopup, uiInGamePopupItemPanel, itemPanelScrollRect, itemPanelContent,
         uiRewardItemCardList, minButton, minusButtonCtrl, plusButtonCtrl, maxButton, countText)

void CountPopup::Created() {
    minButton->onClick.Add(this, &CountPopup::OnClickMinButton);
    maxButton->onClick.Add(this, &CountPopup::OnClickMaxButton);
    minusButtonCtrl->OnPointerDownCallback = {this, &CountPopup::HandlePointerDownMinusButton};
    plusButtonCtrl->OnPointerDownCallback = {this, &CountPopup::HandlePointerDownPlusButton};
    WireClosing();
}

void CountPopup::ShowRewards(const std::vector<CRewardDataBase>& rewards) {
    // More cards are copied from the first one, so the template must hold at least one.
    const int count =
        FillCards(uiRewardItemCardList, rewards,
                  [](UIRewardCard& card, const CRewardDataBase& reward) { card.Setup(&reward); });
    // A few stand in the middle, many begin at the left.
    const bool isLong = count > 5;
    itemPanelContent->SetAnchor(isLong ? "left" : "centre");
    // Undoes any scrolling left from an earlier showing.
    itemPanelContent->anchoredPosition = {};
    Rebuild(itemPanelContent);
    itemPanelScrollRect->horizontal = isLong;
}

void CountPopup::ShowCount(double count) {
    curCount = count;
    countText->text = Number(curCount, "0");
}

void CountPopup::HandlePointerDownMinusButton() {
    // The limits are checked here, because ShowCount takes any number as it is.
    if (curCount > minCount) ShowCount(curCount - 1);
}

void CountPopup::HandlePointerDownPlusButton() {
    if (curCount < maxCount) ShowCount(curCount + 1);
}

void CountPopup::OnClickCloseButton() {
    CPopupManager::Instance()->ClosePopup(this);
    // Virtual, so the data of a subclass is dropped here as well.
    Release();
}

}  // namespace lamp
