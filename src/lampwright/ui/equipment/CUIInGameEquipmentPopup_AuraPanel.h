#pragma once
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/ui/equipment/UIInGameAuraConvertPanel.h"
#include "lampwright/ui/equipment/WearableCard.h"
#include "lampwright/ui/summon/SummoningPanel.h"

namespace lamp {

class UIInGameAuraCard : public WearableCard {
 public:
    std::vector<Ref<UiFigure>> AuraEffectUI;  // behind it, one for each aura of the chart

    void Setup(const CAuraItemData* auraItemData);

 protected:
    void ShowAgain() override { Setup(static_cast<const CAuraItemData*>(row)); }
    bool Raise() override;
};

// The auras. All are owned from the start, and raised with pieces that are summoned; spare pieces are turned
// into those of another aura.
class CUIInGameEquipmentPopup_AuraPanel : public SummoningPanel {
 public:
    std::vector<Ref<UIInGameAuraCard>> uiInGameAuraCardList;
    Ref<Rect> cardPanel;
    Ref<UIInGameAuraConvertPanel> convertPanel;  // in place of the cards
    Ref<Button> convertButton, backButton;
    Ref<Toggle> costumeToggle;  // whether the hero shows his aura

    CUIInGameEquipmentPopup_AuraPanel() : SummoningPanel(SummonType::AuraPiece) {}

    void OnClickConvertButton() { ShowConversion(true); }
    void OnClickBackButton() { ShowConversion(false); }
    void OnCostumeToggleChanged(bool isOn);

    void Created() override;
    void Setup() override;

 protected:
    void HandleTooPoor() override;

 private:
    void OwnAll();
    void ShowConversion(bool isShown);
    void HandleOnAddItem(const CItemDataBase* item, double count);
    void HandleRaise();
    void HandleWear();
};

}  // namespace lamp
