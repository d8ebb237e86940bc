/*
 * Fills a count window with a title, the item that pays and the rewards of one time. Both Setup
 * overloads meet in Prepare, which ends with a count of 1. From then on each change of the count
 * passes through ShowCount, which works out resultRewardItemDatas for the confirm action to read.
 */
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
    const std::string& title, const std::string& confirm, const CItemDataBase* material,
    const std::vector<CDropItemData>& rewardItemDatas) {
    Prepare(title, confirm, material, rewardItemDatas, OwnedCount(material));
    return this;
}

Ref<CUIInGameCalculatorPopup> CUIInGameCalculatorPopup::Setup(
    const std::string& title, const std::string& confirm, const CItemDataBase* material,
    const std::vector<CDropItemData>& rewardItemDatas, double createMaxCount) {
    const double owned = ToInt(OwnedCount(material));
    Prepare(title, confirm, material, rewardItemDatas, std::min(owned, createMaxCount));
    return this;
}

void CUIInGameCalculatorPopup::Prepare(const std::string& title, const std::string& confirm,
                                       const CItemDataBase* material,
                                       const std::vector<CDropItemData>& rewards, double highest) {
    // Without a material the popup keeps what it showed before, and Setup still returns it.
    if (!material) return;
    // Release leaves materialItemData in place, so the panel is not filled again for the same
    // Data_Id, even in a later opening.
    if (!materialItemData || materialItemData->Data_Id != material->Data_Id) {
        materialItemData = material;
        uiInGamePopupItemPanel->Setup(material);
    }
    originalRewardItemDatas = rewards;
    maxCount = highest;
    SetTitleText(title);
    SetConfirmButtonText(confirm);
    ShowRewards({rewards.begin(), rewards.end()});
    // Comes after originalRewardItemDatas is set, because ShowCount multiplies that list.
    ShowCount(1);
}

void CUIInGameCalculatorPopup::ShowCount(double count) {
    // The base sets curCount, which the loop needs: 500 of a reward at a count of 3 gives 1500.
    CountPopup::ShowCount(count);
    resultRewardItemDatas.clear();
    for (const CDropItemData& reward : originalRewardItemDatas)
        if (reward.ItemData) resultRewardItemDatas.push_back({reward.ItemData, reward.Count * curCount});
}

Ref<CUIInGameCalculatorPopup> CUIInGameCalculatorPopup::SetTitleText(const std::string& msg) {
    titleText->text = msg;
    return this;
}

Ref<CUIInGameCalculatorPopup> CUIInGameCalculatorPopup::SetConfirmButtonText(const std::string& msg) {
    confirmButtonText->text = msg;
    return this;
}

void CUIInGameCalculatorPopup::OnClickConfirmButton() {
    // Must run before closing, which ends in Release and empties resultRewardItemDatas.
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
