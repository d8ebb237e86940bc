/*
 * Fills the cards of rewards: the row goes to the inner card, which draws it, and the quantity is
 * kept as a number and written as text. The overloads for drops only unpack the row and its count
 * and pass them on.
 */
#include "lampwright/ui/framework/RewardCards.h"

#include "lampwright/core/CGameUtils.h"

namespace lamp {

DESCRIBE(RewardFace, Component, button, countText, redDot, receivedPanel)
DESCRIBE(UIRewardCard, RewardFace, inGameIconCard)
DESCRIBE(UIRewardItemCard, RewardFace, uiInGameItemCard)
DESCRIBE(UIRewardSkillCard, RewardFace, inGameSkillCard)

void RewardFace::ShowCount(double count) {
    amount = count;
    countText->text = CGameUtils::ToCurrencyString(count);
}

// The shade takes the picture that the button has at this moment; if the button's picture changes
// later, this must be called again.
void RewardFace::SetActiveReceivedPanel(bool isActive) {
    receivedPanel->Object().SetActive(isActive);
    if (isActive) receivedPanel->picture = button->Image()->picture;
}

void RewardFace::SetActiveRedDot(bool isActive) {
    redDot->SetActive(isActive);
}

// Keeps a copy of the reward. Null clears the copy but leaves the drawing and the count as they
// were.
void UIRewardCard::Setup(const CRewardDataBase* reward) {
    rewardDataBase.reset();
    if (!reward) return;
    rewardDataBase = *reward;
    inGameIconCard->Setup(reward);
    ShowCount(reward->Count);
}

// The last row of each kind stays known; a missing one draws nothing.
template <class Row>
void UIRewardCard::Show(const Row*& shown, const Row* row, double count) {
    // Set before the test, so null also clears the getter of this kind. The other kinds are
    // untouched: after an item and then a skill, both ItemData() and SkillData() answer.
    shown = row;
    if (!row) return;
    inGameIconCard->Setup(row);
    ShowCount(count);
}

void UIRewardCard::Setup(const CItemDataBase* item, double quantity) {
    Show(itemDataBase, item, quantity);
}

void UIRewardCard::Setup(const CDropItemData* drop) {
    if (drop) Setup(drop->ItemData, drop->Count);
}

void UIRewardCard::Setup(const CSkillData* skill, double quantity) {
    Show(skillData, skill, quantity);
}

void UIRewardCard::Setup(const CDropSkillData& drop) {
    Setup(drop.SkillData, drop.Count);
}

void UIRewardCard::Setup(const CPartnerData* partner, double quantity) {
    Show(partnerData, partner, quantity);
}

void UIRewardItemCard::Setup(const CItemDataBase* item, double quantity) {
    itemDataBase = item;
    if (!itemDataBase) return;
    uiInGameItemCard->Setup(itemDataBase);
    ShowCount(quantity);
}

void UIRewardItemCard::Setup(const CDropItemData* drop) {
    if (drop) Setup(drop->ItemData, drop->Count);
}

// Unlike the other cards, this one switches off the shade and the dot, so a list must set them
// after Setup.
void UIRewardSkillCard::Setup(const CSkillData* skill, double quantity) {
    inGameSkillCard->Setup(skill, nullptr);
    amount = quantity;
    countText->text = "x" + ToText(quantity);
    SetActiveReceivedPanel(false);
    SetActiveRedDot(false);
}

void UIRewardSkillCard::Setup(const CDropSkillData& drop) {
    Setup(drop.SkillData, drop.Count);
}

}  // namespace lamp
