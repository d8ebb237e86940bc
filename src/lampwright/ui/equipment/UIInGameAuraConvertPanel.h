#pragma once
#include <vector>

#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"

namespace lamp {

// The pieces of one aura, to choose from.
class UIInGameAuraPiecePanel : public Component {
 public:
    Ref<UIInGameItemCard> itemCard;
    Ref<Text> countText;
    Ref<Rect> selectedPanel;

    const Ref<lamp::Button>& Button() const { return itemCard->Button(); }
    void Setup(const CAuraItemData* auraItemData);
    void Select(bool isSelected) { selectedPanel->Object().SetActive(isSelected); }
};

// Where pieces of one aura are turned into pieces of another, several for one.
class UIInGameAuraConvertPanel : public Component {
 public:
    std::vector<Ref<UIInGameAuraPiecePanel>> targetPiecePanels, selectPiecePanels;
    Ref<UIInGameAuraPiecePanel> targetedPiecePanel;  // what is made, once more and large
    Ref<Text> countText;
    Ref<UIInGameItemButton> pieceConvertButton;
    Ref<Button> minButton, maxButton;
    Ref<UIButtonCtrl> minusButton, plusButton;
    const CAuraItemData *targetAuraItemData = nullptr, *selectAuraItemData = nullptr;  // to get, and to give
    double curCount = 0;                                                               // pieces to get
    Action<> OnConvert;

    void Setup();
    void OnClickTargetPieceButton(int aura);
    void OnClickSelectPieceButton(int aura);
    void OnClickMinButton() { ShowCount(0); }
    void OnClickMaxButton() { ShowCount(MaxCount()); }
    void HandlePointerDownMinusButton() { ShowCount(curCount - 1); }
    void HandlePointerDownPlusButton() { ShowCount(curCount + 1); }
    void OnClickConvertTargetPieceButton();

    void Created() override;

 private:
    void ChooseOther();
    void ShowCount(double count);
    double MaxCount() const;
};

}  // namespace lamp
