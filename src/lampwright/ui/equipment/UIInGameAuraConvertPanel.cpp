/*
 * Trades pieces of one aura for pieces of another at a price read from the tunables. Setup draws
 * both rows of auras from targetAuraItemData and selectAuraItemData, and a tap on an aura changes
 * these choices and draws again. Every change of the amount by a button goes through ShowCount,
 * which keeps curCount within what the given pieces can pay for. The convert button checks that
 * amount once more, moves the pieces, draws again and then tells OnConvert.
 */
#include "lampwright/ui/equipment/UIInGameAuraConvertPanel.h"

#include <algorithm>
#include <cmath>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(UIInGameAuraPiecePanel, Component, itemCard, countText, selectedPanel)
DESCRIBE(UIInGameAuraConvertPanel, Component, targetPiecePanels, selectPiecePanels, targetedPiecePanel,
         countText, pieceConvertButton, minButton, maxButton, minusButton, plusButton)

static const CItemDataBase* PieceOf(const CAuraItemData* aura) {
    return aura ? dynamic_cast<const CGoodsData*>(Items().GetItemData(aura->LevelUp_Item_Id)) : nullptr;
}

static int PiecesForOne() {
    return Tunables().AuraPieceConvertGoodsValue;
}

void UIInGameAuraPiecePanel::Setup(const CAuraItemData* auraItemData) {
    const CItemDataBase* piece = PieceOf(auraItemData);
    itemCard->Setup(piece);
    countText->text = CGameUtils::ToCurrencyString(Items().GetItemCount(piece));
}

void UIInGameAuraConvertPanel::Created() {
    using Panel = UIInGameAuraConvertPanel;
    minButton->onClick.Add(this, &Panel::OnClickMinButton);
    maxButton->onClick.Add(this, &Panel::OnClickMaxButton);
    minusButton->OnPointerDownCallback = {this, &Panel::HandlePointerDownMinusButton};
    plusButton->OnPointerDownCallback = {this, &Panel::HandlePointerDownPlusButton};
    pieceConvertButton->Button()->onClick.Add(this, &Panel::OnClickConvertTargetPieceButton);
}

void UIInGameAuraConvertPanel::Setup() {
    const auto& auras = AuraItemDataList();
    if (auras.empty()) return;
    // Only a missing choice is filled in, so drawing again keeps what the player has picked.
    if (!targetAuraItemData) targetAuraItemData = auras[0];
    if (!selectAuraItemData) ChooseOther();
    const auto fill = [](const CAuraItemData*& chosen) {
        return [&chosen](UIInGameAuraPiecePanel& panel, const CAuraItemData* aura) {
            panel.Setup(aura);
            panel.Select(aura == chosen);
        };
    };
    FillCards(targetPiecePanels, auras, fill(targetAuraItemData));
    FillCards(selectPiecePanels, auras, fill(selectAuraItemData));
    targetedPiecePanel->Setup(targetAuraItemData);
    // The aura to be made is hidden among those to give, so that it cannot be tapped on both
    // sides. Panel i must stand for aura i, as the click handlers also assume.
    for (size_t i = 0; i < auras.size(); ++i)
        selectPiecePanels[i]->Object().SetActive(auras[i] != targetAuraItemData);
    ListenToEach(targetPiecePanels, this, &UIInGameAuraConvertPanel::OnClickTargetPieceButton);
    ListenToEach(selectPiecePanels, this, &UIInGameAuraConvertPanel::OnClickSelectPieceButton);
    ShowCount(curCount);
}

// None is turned into itself.
void UIInGameAuraConvertPanel::ChooseOther() {
    const auto& auras = AuraItemDataList();
    const auto other =
        std::ranges::find_if(auras, [this](const auto* aura) { return aura != targetAuraItemData; });
    selectAuraItemData = other == auras.end() ? nullptr : *other;
}

void UIInGameAuraConvertPanel::OnClickTargetPieceButton(int aura) {
    targetAuraItemData = AuraItemDataList()[aura];
    // The aura to give is picked anew even if the old one would still do: it becomes the first in
    // the list that is not the target.
    ChooseOther();
    curCount = 0;
    Setup();
}

void UIInGameAuraConvertPanel::OnClickSelectPieceButton(int aura) {
    selectAuraItemData = AuraItemDataList()[aura];
    // The old amount was measured against the stock of another aura.
    curCount = 0;
    Setup();
}

double UIInGameAuraConvertPanel::MaxCount() const {
    const int price = PiecesForOne();
    // Rounded down to whole pieces: 37 in stock at a price of 10 make 3, and 7 are left over. A
    // price of zero or less gives 0 and avoids the division.
    return price > 0 ? std::floor(Items().GetItemCount(PieceOf(selectAuraItemData)) / price) : 0;
}

void UIInGameAuraConvertPanel::ShowCount(double count) {
    // The minus and plus buttons may ask for one step too far, so -1 becomes 0 here. The inner max
    // keeps the upper bound from falling below the lower one, which std::clamp does not allow.
    curCount = std::clamp(count, 0.0, std::max(MaxCount(), 0.0));
    countText->text = CGameUtils::ToCurrencyString(curCount);
    pieceConvertButton->ShowPrice(PieceOf(selectAuraItemData), Localized("Name_ConvertPiece"),
                                  curCount * PiecesForOne());
}

// Both kinds of pieces must exist, or what is given would be lost.
void UIInGameAuraConvertPanel::OnClickConvertTargetPieceButton() {
    const CItemDataBase *from = PieceOf(selectAuraItemData), *to = PieceOf(targetAuraItemData);
    if (!from || !to || curCount < 1 || curCount > MaxCount()) return;
    // curCount is cleared first, so that the Setup below starts from zero. At a price of 10, a
    // gain of 3 takes 30 pieces.
    const double gained = std::exchange(curCount, 0);
    Items().AddItem(from, -gained * PiecesForOne());
    Items().AddItem(to, gained);
    Setup();
    OnConvert();
}

}  // namespace lamp
