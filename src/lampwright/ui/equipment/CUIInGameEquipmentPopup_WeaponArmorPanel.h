/*
 * Declares the one panel class that serves both weapons and armour, told apart by equipItemType.
 * Its central state is the chosen card: Select sets it, Chosen() reads the owned item from it, and
 * the button handlers act on that item. Setup must run before any of those handlers, since it
 * makes the first choice.
 */
#pragma once
#include "lampwright/ui/equipment/EquipItemCards.h"
#include "lampwright/ui/equipment/UIInGameEquipAwakeningEffectPanel.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/framework/UIInGameSkillCard.h"

namespace lamp {

// The weapons, or the armour: all there are by grade, and the chosen one with what it gives and what can be
// done with it. Each of the two tabs is one of these.
class CUIInGameEquipmentPopup_WeaponArmorPanel : public SavingPanel {
 public:
    // Has to be right before Setup, which fills the cards by it. It also decides the quest number,
    // the collection and the log.
    EquipItemType equipItemType = EquipItemType::Weapon;
    Ref<UIInGameEquippedRow> equippedRow;
    // The place in the list decides the grade: entry 0 is filled with grade value 1.
    std::vector<Ref<UIInGameEquipItemListCard>> uiInGameEquipItemListCardList;  // by grade
    Ref<Rect> listPanel;
    Ref<UIInGameEquipAwakeningEffectPanel> inGameEquipAwakeningEffectPanel;  // in place of the list

    Ref<UIInGameItemCard> uiInGameItemCard;
    Ref<Text> nameText, levelText;
    Ref<UIInGameStatInfoCard> haveEffectStatInfoCard, awakenHaveEffectStatInfoCard;
    std::vector<Ref<UIInGameStatInfoCard>> equipEffectStatInfoCards;
    Ref<Rect> specialHaveEffectPanel;
    Ref<UIInGameSkillCard> specialHaveEffectSkillCard;
    Ref<Text> specialHaveEffectDescText, specialHaveEffectCooltimeText;

    Ref<Button> mergeAllButton, awakenEffectButton;
    Ref<UILabelButton> equipButton;
    Ref<UIInGameItemButton> enhanceButton, mergeButton, awakenButton;
    // These report the pointer going down and up, and can be told to stop repeating.
    Ref<UIButtonCtrl> enhanceButtonCtrl, mergeButtonCtrl;
    // Empty until the first Setup, then kept through later ones.
    Ref<UIInGameEquipItemDetailCard> curSelectedEquipItemDetailCard;

    CUIInGameEquipmentPopup_WeaponArmorPanel() : SavingPanel("SaveAndInsertLog_WeaponArmor") {}
    void SelectEquipped();

    // The index counts through cards, across the grades, and is not checked.
    void OnClickEquipDetailCard(int card) { Select(cards[card]); }
    void OnClickEquipButton();
    void HandleAutoEquip(bool hasChanged);
    void HandlePointerDownEnhanceButton();
    void HandleEnhanceButtonPointerUp();
    void HandlePointerDownMergeButton();
    void OnClickMergeAllButton();
    void HandleOnClickMergeAll();
    void OnClickAwakenButton();
    void HandleAwakenComplete();
    void OnClickAwakenEffectButton() { ShowAwakening(!IsAwakeningShown()); }
    void OnClickReturnButton() { ShowAwakening(false); }

    void Created() override;
    void Setup() override;
    void ClosePanel() override;

 protected:
    void Save() override;

 private:
    // Needs a chosen card. The result is null when the chosen gear is not owned, so callers test
    // it first.
    const InGameEquipItemDataPtr& Chosen() const { return curSelectedEquipItemDetailCard->Owned(); }
    int QuestId() const { return equipItemType == EquipItemType::Weapon ? 1 : 2; }
    void Select(const Ref<UIInGameEquipItemDetailCard>& card);
    void ShowChosen();
    void SetupInfoPanel();
    void SetupStats(const CCombinableItemData& row, int level, int awakenLevel);
    void SetupSpecialSkill(const CCombinableItemData& row);
    void SetupButtonPanel();
    void HasChanged();
    // The panel's own visibility is the state; no separate flag has to be kept in step.
    bool IsAwakeningShown() const { return inGameEquipAwakeningEffectPanel->Object().IsActive(); }
    void SetupAwakening();
    void ShowAwakening(bool isShown);

    // Filled once, in Created, by joining the lists above.
    std::vector<Ref<UIInGameEquipItemDetailCard>> cards;  // of all grades
    // Cleared on release.
    bool hasEnhanced = false;                             // since the button was pressed
};

}  // namespace lamp
