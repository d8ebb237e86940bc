#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/equipment/EquipItemCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"

namespace lamp {

struct CStageData;

// A pair of wings: what it gives, and what the next attempt to enhance it costs and how likely it succeeds.
class UIInGameWingItemCard : public Component {
 public:
    Ref<UiFigure> SG;
    Ref<Text> levelCapText, levelStatText, nameText, enhanceText, probabiltyText;
    Ref<UIInGameStatCard> uiInGameStatCard;
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    Ref<Rect> lockPanel;
    Ref<Text> lockConditionText;

    const CWingItemData* WingItemData() const { return wingItemData; }
    bool IsLock() const { return lockPanel->Object().IsActive(); }  // its stage is not reached yet
    void Setup(const CWingItemData* row);
    void SetEnhanceEffect(bool isSuccess);
    void Created() override;

    // Told with the wings, on the press and again while the button is held.
    Action<const CWingItemData*> onEnhance;

 private:
    void HandlePointerDown() { onEnhance(wingItemData); }
    void HandleComplete(const FigureEntry& entry);
    void SetupLevelBonus(int level);
    const CWingItemData* wingItemData = nullptr;
};

// All wings. They are found on the road, and count from then on: none has to be worn.
class CUIInGameEquipmentPopup_WingPanel : public SavingPanel {
 public:
    Ref<UIInGameEquippedRow> equippedRow;
    Ref<Button> infoButton;
    std::vector<Ref<UIInGameWingItemCard>> uiInGameWingItemCardList;

    CUIInGameEquipmentPopup_WingPanel() : SavingPanel("SaveAndInsertLog_Wing") {}
    void OnClickInfoButton();
    void HandleAutoEquip(bool) { equippedRow->Setup(); }
    void HandleEnhance(const CWingItemData* row);
    void HandleAddStage(const CStageData* stageData);

    void Created() override;
    void Setup() override;

 protected:
    void Save() override;
};

// The levels at which wings grow beyond their usual stat.
class CUIInGameWingBuffInfoPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameStatCard>> inGameWingBuffInfoCardList;

    void Setup() override;
};

}  // namespace lamp
