#include "lampwright/ui/framework/RewardCards.h"

#include "lampwright/core/CGameUtils.h"

namespace lamp {

DESCRIBE(RewardFace, Component, button, countText, redDot, receivedPanel)
DESCRIBE(UIRewardCard, RewardFace, inGameIconCard)
DESCRIBE(UIRewardItemCard, RewardFace, uiInGameItemCard)
DESCRIBE(UIRewardSkillCard, RewardFace, inGameSkillCard)

void RewardFace::ShowCount(double count) {
    dCount = count;
    countText->text = CGameUtils::ToCurrencyString(count);
}

void RewardFace::SetActiveReceivedPanel(bool bActive) {
    receivedPanel->Object().SetActive(bActive);
    if (bActive) receivedPanel->picture = button->Image()->picture;
}

void RewardFace::SetActiveRedDot(bool bActive) {
    redDot->SetActive(bActive);
}

void UIRewardCard::Setup(const CRewardDataBase* _rewardDataBase) {
    rewardDataBase.reset();
    if (!_rewardDataBase) return;
    rewardDataBase = *_rewardDataBase;
    inGameIconCard->Setup(_rewardDataBase);
    ShowCount(_rewardDataBase->Count);
}

// The last row of each kind stays known; a missing one draws nothing.
template <class Row>
void UIRewardCard::Show(const Row*& shown, const Row* row, double count) {
    shown = row;
    if (!row) return;
    inGameIconCard->Setup(row);
    ShowCount(count);
}

void UIRewardCard::Setup(const CItemDataBase* _itemDataBase, double _count) {
    Show(itemDataBase, _itemDataBase, _count);
}

void UIRewardCard::Setup(const CDropItemData* _dropItemData) {
    if (_dropItemData) Setup(_dropItemData->ItemData, _dropItemData->Count);
}

void UIRewardCard::Setup(const CSkillData* _skillData, double _count) {
    Show(skillData, _skillData, _count);
}

void UIRewardCard::Setup(const CDropSkillData& _dropSkillData) {
    Setup(_dropSkillData.SkillData, _dropSkillData.Count);
}

void UIRewardCard::Setup(const CPartnerData* _partnerData, double _count) {
    Show(partnerData, _partnerData, _count);
}

void UIRewardItemCard::Setup(const CItemDataBase* _itemDataBase, double _count) {
    itemDataBase = _itemDataBase;
    if (!itemDataBase) return;
    uiInGameItemCard->Setup(itemDataBase);
    ShowCount(_count);
}

void UIRewardItemCard::Setup(const CDropItemData* _dropItemData) {
    if (_dropItemData) Setup(_dropItemData->ItemData, _dropItemData->Count);
}

void UIRewardSkillCard::Setup(const CSkillData* _skillData, double _count) {
    inGameSkillCard->Setup(_skillData, nullptr);
    dCount = _count;
    countText->text = "x" + ToText(_count);
    SetActiveReceivedPanel(false);
    SetActiveRedDot(false);
}

void UIRewardSkillCard::Setup(const CDropSkillData& _dropSkillData) {
    Setup(_dropSkillData.SkillData, _dropSkillData.Count);
}

}  // namespace lamp
