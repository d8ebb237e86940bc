/*
 * Runs a list of growth cards: the tab buttons choose how many levels a press buys, and Setup
 * fills the cards from GetRows and ties their buttons to Press. Derived panels supply the rows and
 * the purchase itself through Raise. Pressing only marks the data as changed; releasing the button
 * saves it.
 */
#include "lampwright/ui/growth/GrowthListPanel.h"

#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(GrowthListPanel, CUIPanelBase, cards)
OPTIONAL_FIELDS(GrowthListPanel, TabButtons)

constexpr float addLevels[] = {1, 10, 100, 1000};

void GrowthListPanel::Created() {
    ListenToEach(TabButtons, this, &GrowthListPanel::OnClickTabButton);
    for (size_t i = 0; i < TabButtons.size(); ++i) TabButtons[i]->SetText("+" + ToText(addLevels[i]));
    ShowChoice(TabButtons, curTabIdx);
    Follow(Items(), &CItemManager::OnAddItem, &GrowthListPanel::HandleGoodsChange);
}

void GrowthListPanel::Setup() {
    FillCards(cards, GetRows(), [this](GrowthCard& card, const CCharacterEnhanceDataBase* row) {
        card.Setup(row, CurAddLevel());
    });
    for (const auto& card : cards) {
        card->ButtonCtrl->OnPointerDownCallback = {this, [this, card] { Press(*card); }};
        card->ButtonCtrl->OnPointerUpCallback = {this, &GrowthListPanel::HandlePointerUpCallback};
    }
}

float GrowthListPanel::CurAddLevel() const {
    return addLevels[curTabIdx];
}

void GrowthListPanel::OnClickTabButton(int idx) {
    curTabIdx = idx;
    ShowChoice(TabButtons, idx);
    Setup();
}

void GrowthListPanel::Press(GrowthCard& card) {
    // Made before Raise, so that it can compare the strength before the purchase with the one
    // after it.
    const PowerChange power;
    if (!Raise(card)) return;
    hasChangedData = true;
    power.Show();
    OnEnhance.Raise();
}

void GrowthListPanel::HandlePointerUpCallback() {
    if (hasChangedData) SaveInGameData(2);
}

void GrowthListPanel::HandleGoodsChange(const CItemDataBase* item, double) {
    // Only the buttons of shown cards that cost this item are redrawn; levels and values do not
    // depend on the goods.
    for (const auto& card : cards)
        if (card->Object().IsActive() && card->upgradeGoodsData == item) card->SetupButtonPanel();
}

}  // namespace lamp
