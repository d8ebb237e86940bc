/*
 * Declares the screen of one constellation: a slot component bound to one star, and a panel that
 * holds the slots, the lines between them and an info area for the chosen star. A slot answers
 * whether it is lit or locked by asking the star's data at each call, so the answer can't go stale
 * but the data must be set first. The panel keeps its choice in curSelectedSlot, where an empty
 * ref means that no star is chosen.
 */
#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "engine/motion/Tween.h"
#include "lampwright/features/collections/InGameStarManager.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/framework/UIEffectFigure.h"

namespace lamp {

class UIInGameConstellationSlot : public Component {
 public:
    Ref<Image> slotImage, iconImage;
    Ref<Rect> lockPanel, selectPanel;
    Ref<UiFigure> sg;
    InGameStarDataPtr inGameStarData;

    Ref<lamp::Button> Button() const { return Get<lamp::Button>(); }
    bool IsActivate() const { return inGameStarData->IsActive(); }
    // Locked means that there is a star before this one and it isn't lit yet. A star without
    // prevNode begins a path and is never locked.
    bool IsLockSlot() const { return inGameStarData->prevNode && !inGameStarData->prevNode->IsActive(); }

    void Setup(const InGameStarDataPtr& star);
    void ShowEarnEffect();
    void Created() override;

 private:
    void ShowState();
    void HandleComplete(const FigureEntry& entry);
};

// The stars of a constellation. The chosen one comes close, and is lit or raised.
class CUIInGameObservatoryPopup_ConstellationPanel : public SavingPanel {
 public:
    Ref<Rect> slotPanel, slotPanelContent;
    Ref<Image> bgImage;
    Ref<Text> titleText;
    std::vector<Ref<Image>> lineImages;
    std::vector<Ref<UIInGameConstellationSlot>> inGameConstellationSlots;
    Ref<Rect> infoPanel;
    Ref<Image> iconImage;
    Ref<Text> nameText, levelText;
    Ref<UIInGameStatCard> statCard;
    Ref<UIInGameItemButton> enhanceButton, activateButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    Ref<Button> levelResetButton, resetButton, touchPanel;
    std::vector<Ref<UIEffectFigure>> sgs;  // of raising, in turn
    // Setup takes no argument, so another board has to be named here before it is called.
    StarType starType = StarType::Fire_1;
    Ref<UIInGameConstellationSlot> curSelectedSlot;

    CUIInGameObservatoryPopup_ConstellationPanel() : SavingPanel("SaveInGameData_Star") {}
    void Created() override;
    void Setup() override;  // the board of starType

    void OnClickInGameConstellationSlots(int slot);
    // The empty ref goes through the same Select as a real slot, which must therefore accept
    // having no star.
    void OnClickTouchPanel() { Select({}); }
    void OnClickActivateButton();
    void HandlePointerDown();
    void OnClickLevelResetButton();
    void OnClickResetButton();

 protected:
    void Save() override;

 private:
    void SetupSlotPanel();
    void SetupInfoPanel();
    void Select(const Ref<UIInGameConstellationSlot>& slot);
    void MoveSlotPanelContent(float scale, Vector2 target);
    void HandleLevelReset();
    void HandleReset();
    void Changed();  // the chosen star
    Sequence sequence;
    size_t effectIdx = 0;
};

}  // namespace lamp
