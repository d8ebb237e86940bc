#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/items/InGameItems.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/UIRedDot.h"

namespace lamp {

// What is worn in one place. Its picture lies under the item, for when there is none.
class WornItemCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> iconImage;
    Ref<lamp::UIInGameItemCard> uiInGameItemCard;
    Ref<UIRedDot> redDot;
    std::string icon;  // of the place

    const Ref<lamp::Button>& Button() const { return button; }
    void Show(const CItemDataBase* item);  // none: empty
    void Created() override;
};

// Of the equipment. The red dot tells that the player owns something better.
class UIInGameEquipItemCard : public WornItemCard {
 public:
    void Setup(EquipItemType slot, const InGameEquipItemDataPtr& worn);
};

// A weapon or an armour, owned or not: how many copies the next merge still takes, and whether there is
// something to do with them.
class UIInGameEquipItemDetailCard : public Component {
 public:
    Ref<lamp::UIInGameItemCard> uiInGameItemCard;
    Ref<Image> gaugeImage;
    Ref<Text> gaugeText;
    Ref<Rect> lockPanel, equippedPanel, selectedPanel;
    Ref<UiFigure> enhanceEffectSG;
    std::vector<Ref<UiFigure>> awakenEffectSGs;  // one for each awakening
    Ref<UIRedDot> redDot;

    const Ref<lamp::Button>& Button() const { return uiInGameItemCard->Button(); }
    const CCombinableItemData* Row() const { return row; }
    const InGameEquipItemDataPtr& Owned() const { return owned; }  // none: not owned
    bool IsEquipped() const { return owned && owned->IsEquip; }

    void Setup(const CCombinableItemData* item);
    void SetActiveSelectedPanel(bool isActive) { selectedPanel->Object().SetActive(isActive); }
    void ShowEnhanceEffect();
    void ShowAwakeningEffect(int awakenLevel);
    void Created() override;

 private:
    void HideEffects();
    void HandleComplete(const FigureEntry&) { HideEffects(); }
    const CCombinableItemData* row = nullptr;
    InGameEquipItemDataPtr owned;
};

// All weapons or armour of one grade.
class UIInGameEquipItemListCard : public Component {
 public:
    Ref<Image> gradeIconImage, gradeLineImage;
    std::vector<Ref<UIInGameEquipItemDetailCard>> arrUIInGameEquipItemDetailCards;

    void Setup(EquipItemType equipItemType, GradeType gradeType);
};

// What the hero wears, above the lists of equipment: a tap leads to where it is chosen. The button beside it
// puts on the best of each kind.
class UIInGameEquippedRow : public Component {
 public:
    std::vector<Ref<UIInGameEquipItemCard>> arrUIInGameEquipItemCards;
    Ref<Button> autoEquipButton;
    Event<bool> OnAutoEquip;  // whether anything has changed

    void Setup();
    void Created() override;

 private:
    void OnClickInGameEquipItemCard(int card);
    void OnClickAutoEquipButton();
};

// The last awakening of a weapon or an armour that the player can reach.
int HighestAwakening(const CEquipItemData& row);

}  // namespace lamp
