/*
 * Collects accessories by grade and hands them to whoever set OnDecomposition. Each grade button
 * adds or removes one entry of selectedMaterialItems, and Show then redraws the list, the summed
 * yield and the button from those entries. Setup must come first, for it sets the kind that the
 * clicks ask for.
 */
#include "lampwright/ui/equipment/CUIInGameAccDecompAllPopup.h"

#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

DESCRIBE(CUIInGameAccDecompAllPopup, CBasicPopup, awakenGradeSelectCards, materialCards, resultCard,
         decompositionButton)

void CUIInGameAccDecompAllPopup::Created() {
    using Popup = CUIInGameAccDecompAllPopup;
    ListenToEach(awakenGradeSelectCards, this, &Popup::OnClickInGameAwakenGradeSelectCards);
    decompositionButton->onClick.Add(this, &Popup::OnClickDecompositionButton);
    CBasicPopup::Created();
}

void CUIInGameAccDecompAllPopup::Setup(AccItemType kind) {
    accItemType = kind;
    selectedMaterialItems.clear();
    ShowChoice(awakenGradeSelectCards, -1);
    Show();
}

// Card 0 stands for GradeType 1, hence idx + 1. The items are fetched when the grade is chosen and
// kept, so pressing the card again drops just that entry.
void CUIInGameAccDecompAllPopup::OnClickInGameAwakenGradeSelectCards(int idx) {
    const auto chosen = std::ranges::find(selectedMaterialItems, idx, &std::pair<int, List>::first);
    const bool isAdded = chosen == selectedMaterialItems.end();
    if (isAdded)
        selectedMaterialItems.emplace_back(
            idx, GetUserAccInGameDatas(accItemType, static_cast<GradeType>(idx + 1), false, false));
    else
        selectedMaterialItems.erase(chosen);
    awakenGradeSelectCards[idx]->SetActiveOnImage(isAdded);
    Show();
}

CUIInGameAccDecompAllPopup::List CUIInGameAccDecompAllPopup::Chosen() const {
    List all;
    for (const auto& [card, items] : selectedMaterialItems) all.insert(all.end(), items.begin(), items.end());
    return all;
}

void CUIInGameAccDecompAllPopup::Show() {
    const List chosen = Chosen();
    FillCards(materialCards, chosen, [](UIInGameItemCard& card, const InGameItemDataPtr& item) {
        card.Setup(item->ItemData, item->UserItemDetailData);
    });
    double yield = 0;
    for (const InGameItemDataPtr& item : chosen)
        yield += YieldOf(*AccessoryRow(item), AccessoryPiece(item)->Level);
    resultCard->Setup(Items().GetItemData(DataId::AccStone), yield);
    SetGrey(decompositionButton, chosen.empty());
}

// The callback is moved out first, so it runs only once for each time it is set. Chosen() is read
// after the popup has closed, so closing must leave selectedMaterialItems alone.
void CUIInGameAccDecompAllPopup::OnClickDecompositionButton() {
    const auto decompose = std::exchange(OnDecomposition, {});
    OnClickCloseButton();
    decompose(Chosen());
}

}  // namespace lamp
