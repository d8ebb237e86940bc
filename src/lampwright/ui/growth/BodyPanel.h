#pragma once
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/framework/UIEffectFigure.h"

namespace lamp {

struct CBodyData;
struct CUserBodyDetailData;

// A part of the body that is trained step by step.
class UIInGameBodySlotCard : public Component {
 public:
    Ref<Text> stepText, statNameText, statValueText;
    Ref<UIEffectFigure> statEffect, enforceEffect;

    void Setup(int slotNum, const CBodyData& row);
    void ShowEnhanceEffect(bool isSuccess);
};

// Training of the body, by chance: six parts reach the next step one by one, then the whole body evolves.
class CUIInGameCharacterPopup_BodyPanel : public SavingPanel {
 public:
    Ref<Text> nameText, gaugeText, statNameText, statValueText, percentText;
    Ref<Image> gaugeImage;
    Ref<UIInGameItemButton> enhanceButton, evolutionButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl, evolutionButtonCtrl;
    Ref<UiFigure> heroFigure;
    Ref<UIEffectFigure> evolutionEffect;
    std::vector<Ref<UIInGameBodySlotCard>> bodySlotCards;
    const CBodyData* bodyData = nullptr;  // the step that is trained for

    CUIInGameCharacterPopup_BodyPanel() : SavingPanel("SaveInGameData_Body") {}
    void Created() override;
    void Setup() override;
    void HandlePointerDownEnhanceButton();
    void HandlePointerDownEvolutionButton();

 protected:
    void Save() override;

 private:
    bool CanPay();
    void Pay(bool isLogged);
    void HandlePointerUpCallback();
};

}  // namespace lamp
