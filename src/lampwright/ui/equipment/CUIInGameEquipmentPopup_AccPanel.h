/*
 * Declares the accessory panel, its two sorts of cards and the state they are drawn from. The open
 * menu tab gives the kind, presetNum the preset, and chosen the piece that the info area
 * describes. Whether that piece is worn is not stored but worked out from these whenever it is
 * asked. The list, the worn pieces, the info area and the buttons have a Setup helper each, and a
 * flag of the panel's own marks a preset change that still waits for Save.
 */
#pragma once
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/ui/equipment/EquipItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"

namespace lamp {

// The accessory that a preset wears in one place; presets show it too.
class UIInGameEquipAccItemCard : public WornItemCard {
 public:
    // A null item is allowed and passes on a null row, which is the same call that SetEmpty makes.
    void Setup(const InGameItemDataPtr& item) { Show(item ? item->ItemData : nullptr); }
    void Setup(const CAccItemData* row) { Show(row); }
    void SetEmpty() { Show(nullptr); }
};

// One of the player's accessories, with who wears it.
class UIInGameAccItemDetailCard : public Component {
 public:
    Ref<lamp::UIInGameItemCard> uiInGameItemCard;
    Ref<Rect> anotherEquippedPanel, equippedPanel, selectedPanel, lockOnPanel;
    Ref<UiFigure> enhanceEffectSG;

    const Ref<lamp::Button>& Button() const { return uiInGameItemCard->Button(); }
    void Setup(int presetNum, const InGameItemDataPtr& item);
    void SetActiveSelectedPanel(bool isActive) { selectedPanel->Object().SetActive(isActive); }
    bool IsWorn() const;  // by any preset
    void ShowEnhanceEffect();
    void Created() override;

 private:
    // Switches the effect's object off once the figure completes; the entry it is given makes no
    // difference.
    void HandleComplete(const FigureEntry&) { enhanceEffectSG->Object().SetActive(false); }
};

// Rings, necklaces and earrings: the player's own, what each preset wears, and the chosen piece with what can
// be done with it.
class CUIInGameEquipmentPopup_AccPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;  // a kind each
    Ref<UILocalizeText> menuLocalText;
    std::vector<Ref<UIInGameAccItemDetailCard>> inGameAccItemDetailCards;
    Ref<UIEmptyPanel> emptyInfoPanel;
    Ref<Button> decompositionAllButton;
    Ref<Text> invenCountText;
    std::vector<Ref<UIInGamePresetButton>> presetButtons;
    std::vector<Ref<UIInGameEquipAccItemCard>> arrUIInGameEquipAccItemCards;

    Ref<Rect> ringInfoPanel;  // of the chosen one
    Ref<UIInGameItemCard> uiInGameItemCard;
    Ref<Text> nameText, levelText;
    Ref<Button> lockButton;
    Ref<Image> lockOffImage, lockOnImage;
    std::vector<Ref<UIInGameStatInfoCard>> equipStatInfoCards;
    std::vector<Ref<UIInGameGradeStatInfoCard>> equipGrantedStatInfoCards;
    Ref<UILabelButton> equipButton;
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    Ref<Button> decompositionButton;

    InGameItemDataPtr chosen;  // none: nothing to choose from
    int menuIdx = 0, presetNum = 1;

    CUIInGameEquipmentPopup_AccPanel() : SavingPanel("SaveAndInsertLog_Acc") {}
    // Tabs count from 0 and kinds from 1, so menuIdx 0 gives the kind with value 1 and menuIdx 2
    // the one with value 3. The order of menuButtons must therefore follow the enum.
    AccItemType Kind() const { return static_cast<AccItemType>(menuIdx + 1); }

    void OnClickMenuButtons(int idx);
    void OnClickPresetButton(int idx);
    void OnClickInGameAccItemDetailCard(int card);
    void OnClickInGameEquipItemCard(int kind);
    void OnClickEquipButton();
    void OnClickLockButton();
    void HandlePointerDownEnhanceButton();
    void OnClickDecompButton();
    void OnClickDecompAllButton();
    void HandleDecompositionAllComplete(std::vector<InGameItemDataPtr> items);

    void Created() override;
    void Setup() override;
    void ClosePanel() override;

 protected:
    void Save() override;

 private:
    const std::vector<InGameItemDataPtr>& Owned() const;
    InGameItemDataPtr WornIn(AccItemType kind) const;
    // Compares the pieces themselves, so another accessory of the same row does not count. The
    // test of chosen is needed because, with nothing chosen and nothing worn, two nulls would
    // match and pass for a worn piece.
    bool IsWorn() const { return chosen && WornIn(Kind()) == chosen; }
    Ref<UIInGameAccItemDetailCard> ChosenCard() const;
    void SetupListPanel();
    void SetupEquippedPanel();
    void SetupInfoPanel();
    void SetupButtonPanel();
    void ShowYield(const std::vector<CRewardDataBase>& rewards);
    void HasChanged();
    bool isChangedPresetNum = false;  // and not yet saved
};

}  // namespace lamp
