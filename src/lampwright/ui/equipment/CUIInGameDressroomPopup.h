#pragma once
#include <array>
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/ItemCards.h"

namespace lamp {

// What is chosen for one slot, and the way to take it off.
class UIInGameDressroomEquippedCard : public Component {
 public:
    Ref<Image> iconImage;  // stands for the slot while nothing is chosen
    Ref<UIInGameItemCard> uiInGameItemCard;
    Ref<lamp::Button> undressButton;

    const Ref<lamp::Button>& Button() const { return undressButton; }
    void Setup(EquipItemType equipItemType, const CEquipItemData* equipItemData);
};

class UIInGameDressroomItemCard : public Component {
 public:
    Ref<UIInGameItemCard> uiInGameItemCard;
    Ref<Rect> lockPanel, equippedPanel, selectedPanel;  // not owned; shown by the hero now; chosen here

    const Ref<lamp::Button>& Button() const { return uiInGameItemCard->Button(); }
};

// The wardrobe: what the hero shows, slot by slot, whatever he wears for its strength. A choice is tried on
// at once, and his when it is applied.
class CUIInGameDressroomPopup : public CTabbedPopup {
 public:
    static constexpr std::array equipItemTypes{EquipItemType::Weapon, EquipItemType::Armor,
                                               EquipItemType::Cap,    EquipItemType::Glove,
                                               EquipItemType::Shoes,  EquipItemType::Wing};

    Ref<UiFigure> SG, AuraSG;
    std::vector<Ref<UIInGameDressroomEquippedCard>> arrUIInGameDressroomEquippedCards;
    std::vector<Ref<UIInGameDressroomItemCard>> uiInGameDressroomItemCardList;
    Ref<Button> resetButton, applyButton;
    CUserProfileData choice;  // what he would look like

    void OnClickUIInGameDressroomItemCards(int card);
    void OnClickUndressButton(int card);
    void OnClickResetButton();
    void OnClickApplyButton();

    void Created() override;
    void Setup() override;
    void ShowPopup() override;

 private:
    EquipItemType Kind() const { return equipItemTypes[menuIdx]; }
    void TakeStored();
    void SetupCard();
    std::vector<const CEquipItemData*> shownRows;  // one for each card
};

}  // namespace lamp
