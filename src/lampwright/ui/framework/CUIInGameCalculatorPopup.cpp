#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"

#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGameCalculatorPopup, CountPopup, titleText, confirmButton, confirmButtonText)

static double OwnedCount(const CItemDataBase* material) {
    return Items().GetItemCount(material);
}

void CUIInGameCalculatorPopup::Created() {
    confirmButton->onClick.Add(this, &CUIInGameCalculatorPopup::OnClickConfirmButton);
    for (const Ref<Text>& text : {titleText, countText, confirmButtonText}) text->text.clear();
    CountPopup::Created();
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
    if (!material) return;
    if (!materialItemData || materialItemData->Data_Id != material->Data_Id) {
        materialItemData = material;
        uiInGamePopupItemPanel->Setup(material);
    }
    oriRewardItemDatas = rewards;
    iMaxCount = highest;
    SetTitleText(strTitle);
    SetConfirmButtonText(strConfirm);
    ShowRewards({rewards.begin(), rewards.end()});
    ShowCount(1);
}

void CUIInGameCalculatorPopup::ShowCount(double count) {
    CountPopup::ShowCount(count);
    resultRewardItemDatas.clear();
    for (const CDropItemData& reward : oriRewardItemDatas)
        if (reward.ItemData) resultRewardItemDatas.push_back({reward.ItemData, reward.Count * iCurCount});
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

void CUIInGameCalculatorPopup::Release() {
    CBasicPopup::Release();
    countText->text.clear();
    titleText->text.clear();
    OnConfirm = {};
    resultRewardItemDatas.clear();
}

}  // namespace lamp
