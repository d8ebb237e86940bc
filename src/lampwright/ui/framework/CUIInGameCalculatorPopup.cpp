#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"

#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

DESCRIBE(CUIInGameCalculatorPopup, CBasicPopup, touchPanel, closeButton, bgImage, titleText,
         uiInGamePopupItemPanel, itemPanelScrollRect, itemPanelContent, prefObj, minButton, minusButtonCtrl,
         plusButtonCtrl, maxButton, countText, confirmButton, confirmButtonText)

static double OwnedCount(const CItemDataBase* material) {
    return Items().GetItemCount(material);
}

void CUIInGameCalculatorPopup::Init() {
    if (bInitialized) return;
    touchPanel->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickTouchPanel);
    closeButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickCloseButton);
    minButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickMinButton);
    maxButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickMaxButton);
    confirmButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickConfirmButton);
    minusButtonCtrl->OnPointerDownCallback = {this, &CUIInGameCalculatorPopup::HandlePointerDownMinusButton};
    plusButtonCtrl->OnPointerDownCallback = {this, &CUIInGameCalculatorPopup::HandlePointerDownPlusButton};
    bgImage->touchOpacity = 0.1f;
    for (const Ref<Text>& text : {titleText, countText, confirmButtonText}) text->text.clear();
    for (const Ref<SceneObject>& child : itemPanelContent->Object().Children())
        if (const auto card = child->Get<UIRewardItemCard>()) TakeCard(card);
    FinishInit();
}

void CUIInGameCalculatorPopup::TakeCard(const Ref<UIRewardItemCard>& card) {
    card->Object().SetActive(false);
    uiRewardItemCardList.push_back(card);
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
    const size_t count = oriRewardItemDatas.size();
    while (uiRewardItemCardList.size() < count)
        TakeCard(SceneObject::Copy(prefObj, &itemPanelContent->Object()));
    for (size_t i = 0; i < uiRewardItemCardList.size(); ++i) {
        if (i < count) uiRewardItemCardList[i]->Setup(&oriRewardItemDatas[i]);
        uiRewardItemCardList[i]->Object().SetActive(i < count);
    }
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
