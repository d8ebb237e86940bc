#pragma once
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/ui/equipment/EquipItemCards.h"
#include "lampwright/ui/equipment/WearableCard.h"
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// A suit. One that is not owned yet shows its price, or the floor of the tower behind which it waits.
class UIInGameSuitCard : public WearableCard {
 public:
    Ref<Image> gradeImage;
    Ref<UIInGameItemButton> acquireButton;
    Ref<Rect> lockPanel;
    Ref<Text> infoText;

    void Setup(const CSuitSetData* suitSetData);
    void OnClickAcquireButton();

    void Created() override;

 protected:
    void ShowAgain() override { Setup(static_cast<const CSuitSetData*>(row)); }
    bool Raise() override;

 private:
    void ShowPrice(const CSuitSetData& suit);
    void ShowLock(const CSuitSetData& suit);
};

// The suits. One is worn; all that are owned make the hero stronger.
class CUIInGameEquipmentPopup_SuitPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameSuitCard>> uiInGameSuitCardList;
    Ref<UIInGameEquippedRow> equippedRow;

    CUIInGameEquipmentPopup_SuitPanel() : SavingPanel("SaveAndInsertLog_Suit") {}

    void Created() override;
    void Setup() override;

 protected:
    void Save() override;

 private:
    void HandleRaise();
    void HandleWear();
    void HandleAutoEquip(bool hasChanged);
};

}  // namespace lamp
