#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

// A costume on the hero, with its pieces, what it gives, and the button that buys or enhances it.
class UIInGameCostumeCard : public Component {
 public:
    Ref<Image> gradeImage;
    Ref<Text> nameText, levelText;
    std::vector<Ref<UIInGameItemCard>> inGameItemCards;  // its pieces
    Ref<UiFigure> SG;
    std::vector<Ref<UIInGameStatChangeCard>> inGameStatChangeCards;
    Ref<UIInGameItemButton> enhanceButton, purchaseButton;
    Ref<Rect> lockPanel;  // with the purchase button

    const CCostumeItemData* CostumeItemData() const { return costumeItemData; }
    void Setup(const CCostumeItemData* row);

 private:
    void SetupButtons(const CUserEquipItemDetailData* entry);
    void SetupStats(const CUserEquipItemDetailData* entry);
    const CCostumeItemData* costumeItemData = nullptr;
};

// The costumes, grade by grade. What is bought or enhanced is saved at once.
class CUIInGameEquipmentPopup_CostumePanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;  // from grade A on
    std::vector<Ref<UIInGameCostumeCard>> uiInGameCostumeCardList;
    GradeType gradeType = GradeType::Grade_A;
    int menuIdx = 0;

    void OnClickMenuButtons(int idx);
    void OnClickUIInGameCostumeCardButton(int card);

    void Created() override;
    void Setup() override;

 private:
    bool Enhance(const CCostumeItemData& row);
    bool Buy(const CCostumeItemData& row);
};

}  // namespace lamp
