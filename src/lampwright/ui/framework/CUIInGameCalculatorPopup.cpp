#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"

#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(CUIInGameCalculatorPopup, CBasicPopup, titleText, uiInGamePopupItemPanel, itemPanelScrollRect,
         itemPanelContent, prefObj, minButton, minusButtonCtrl, plusButtonCtrl, maxButton, countText,
         confirmButton, confirmButtonText)

static double OwnedCount(const CItemDataBase* material) {
    return Items().GetItemCount(material);
}

void CUIInGameCalculatorPopup::Init() {
    if (bInitialized) return;
    minButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickMinButton);
    maxButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickMaxButton);
    confirmButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickConfirmButton);
    minusButtonCtrl->OnPointerDownCallback = {this, &CUIInGameCalculatorPopup::HandlePointerDownMinusButton};
    plusButtonCtrl->OnPointerDownCallback = {this, &CUIInGameCalculatorPopup::HandlePointerDownPlusButton};
    for (const Ref<Text>& text : {titleText, countText, confirmButtonText}) text->text.clear();
    uiRewardItemCardList.push_back(prefObj);
    FinishInit();
}

Ref<CUIInGameCalculatorPopup> CUIInGameCalculatorPopup::Setup(
    const std::string& strTitle, const std::string& strConfirm, const CItemDataBase* material,
    const std::vector<CDropItemData>& rewardItemDatas) {
    Prepare(strTitle, strConfirm, material, rewardItemDatas, OwnedCount(material));
    return this;
}

Ref<CUIInGameCalculatorPopup> CUIInGameCalculatorPopup::Setup(
    const std::string& strTitle, const std::string& strConfirm, const CItemDataBase* material,
    const std::vector<CDropItemData>& rewardItemDatas, double createMaxCount) {
    const double owned = ToInt(OwnedCount(material));
    Prepare(strTitle, strConfirm, material, rewardItemDatas, std::min(owned, createMaxCount));
    return this;
}

void CUIInGameCalculatorPopup::Prepare(const std::string& strTitle, const std::string& strConfirm,
                                       const CItemDataBase* material,
                                       const std::vector<CDropItemData>& rewards, double highest) {
    InitOnce();
    if (!material) return;
    if (!materialItemData || materialItemData->Data_Id != material->Data_Id) {
        materialItemData = material;
        uiInGamePopupItemPanel->Setup(material);
    }
    oriRewardItemDatas = rewards;
    iMaxCount = highest;
    SetTitleText(strTitle);
    SetConfirmButtonText(strConfirm);
    ShowRewards();
    ShowCount(1);
}

void CUIInGameCalculatorPopup::ShowRewards() {
    const int count =
        FillCards(uiRewardItemCardList, oriRewardItemDatas,
                  [](UIRewardItemCard& card, const CDropItemData& reward) { card.Setup(&reward); });
    // A few stand in the middle, many begin at the left.
    const bool isLong = count > 5;
    itemPanelContent->SetAnchor(isLong ? "left" : "centre");
    itemPanelContent->anchoredPosition = {};
    Rebuild(itemPanelContent);
    itemPanelScrollRect->horizontal = isLong;
}

void CUIInGameCalculatorPopup::ShowCount(double count) {
    iCurCount = count;
    countText->text = Number(iCurCount, "0");
    resultRewardItemDatas.clear();
    for (const CDropItemData& reward : oriRewardItemDatas)
        if (reward.ItemData) resultRewardItemDatas.push_back({reward.ItemData, reward.Count * iCurCount});
}

void CUIInGameCalculatorPopup::HandlePointerDownMinusButton() {
    if (iCurCount - 1 >= 1) ShowCount(iCurCount - 1);
}

void CUIInGameCalculatorPopup::HandlePointerDownPlusButton() {
    if (iCurCount + 1 <= iMaxCount) ShowCount(iCurCount + 1);
}

Ref<CUIInGameCalculatorPopup> CUIInGameCalculatorPopup::SetTitleText(const std::string& strText) {
    titleText->text = strText;
    return this;
}

Ref<CUIInGameCalculatorPopup> CUIInGameCalculatorPopup::SetConfirmButtonText(const std::string& strText) {
    confirmButtonText->text = strText;
    return this;
}

void CUIInGameCalculatorPopup::OnClickConfirmButton() {
    OnConfirm.Take()();
    OnClickCloseButton();
}

void CUIInGameCalculatorPopup::OnClickCloseButton() {
    CPopupManager::Instance()->ClosePopup(this);
    Release();
}

void CUIInGameCalculatorPopup::Release() {
    CBasicPopup::Release();
    countText->text.clear();
    titleText->text.clear();
    OnConfirm = {};
    resultRewardItemDatas.clear();
}

}  // namespace lamp
