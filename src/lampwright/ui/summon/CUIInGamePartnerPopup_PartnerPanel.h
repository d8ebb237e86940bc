/*
 * Declares a panel that lists companions and equips, enhances and awakens them, with an inner view
 * for the awakening slots of one companion. The panel owns the choice and writes the chosen
 * companion into the view before showing it. Both leave shared work to their base classes and
 * override what is special to companions.
 */
#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/UIInGameSkillCard.h"
#include "lampwright/ui/growth/OwnedAwakeningPanel.h"
#include "lampwright/ui/summon/PartnerCards.h"

namespace lamp {

// The awakening of a companion: its slots, and the bonus that four of the best grade give.
class UIInGamePartnerAwakeningEffectPanel : public BonusAwakeningPanel {
 public:
    // Set by the panel before the view is shown or refreshed; Grade and GetBonus read it without a
    // null check.
    const CPartnerData* partnerData = nullptr;
    // Null while the player does not own the companion.
    std::shared_ptr<CUserPartnerDetailData> userPartnerDetailData;

    UIInGamePartnerAwakeningEffectPanel() : BonusAwakeningPanel("SaveInGameData_PartnerAwaken") {}

 protected:
    GradeType Grade() const override;
    Bonus GetBonus() const override;
    // The plain pointer lives no longer than the shared entry behind it, so it should not be kept.
    const AwakenedEntry* Entry() const override { return userPartnerDetailData.get(); }
    void SetupCards() override;
    void QueueSlots() override;
    void Apply(StatusType previous, const Slot& slot) override;
};

// All companions: who walks along in which preset, raised, awakened.
class CUIInGamePartnerPopup_PartnerPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGamePartnerDetailCard>> uiInGamePartnerDetailCardList;
    std::vector<Ref<UIInGamePresetButton>> presetButtons;
    std::vector<Ref<UIInGamePartnerSlotButton>> slotButtons;
    Ref<UiFigure> SG;
    Ref<Image> gradeImage;
    Ref<Text> nameText, levelText, statPercentInfoText, skillNameText, skillCooltimeText, skillDescText;
    std::vector<Ref<Image>> awakenImages;
    Ref<UIInGameStatInfoCard> haveEffectStatInfoCard, awakenHaveEffectStatInfoCard;
    std::vector<Ref<UIInGameStatInfoCard>> equipEffectStatInfoCards;
    Ref<Rect> detailPanel, skillInfoPanel, noSkillPanel;
    Ref<UIInGameSkillCard> inGameSkillCard;
    std::vector<Ref<UIInGameStatAwakenSlot>> uiInGameStatAwakenSlotList;
    Ref<Button> equipButton, awakenEffectButton, awakenInfoButton, lockPanel;
    Ref<UIInGameItemButton> enhanceButton, awakenButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    Ref<UIInGamePartnerAwakeningEffectPanel> inGamePartnerAwakeningEffectPanel;
    // Counts from 1; Setup replaces it with the manager's preset.
    int curPresetNum = 1;

    CUIInGamePartnerPopup_PartnerPanel() : SavingPanel("SaveAndInsertLog_Partner") {}
    void Created() override;
    void Setup() override;
    void ShowPanel() override;
    void ClosePanel() override;

    void OnClickInGamePartnerDetailCard(int card);
    void OnClickSlotButtons(int slot);
    void OnClickPresetButton(int preset);
    void OnClickEquipButton();
    // A click beside the slots gives up the choice of a place.
    void OnClickLockPanel() { SetEquipMode(false); }
    void HandlePointerDownEnhanceButton();
    void HandleEnhanceButtonPointerUp();
    void OnClickAwakenButton();
    void OnClickAwakenEffectButton();
    void OnClickAwakenInfoButton();
    void OnClickReturnButton();

 protected:
    void Save() override;

 private:
    // Needs a filled list with chosen inside it, so SetupListPanel must have run.
    UIInGamePartnerDetailCard& Chosen() const { return *uiInGamePartnerDetailCardList[chosen]; }
    void SetupListPanel();
    void SetupSlotPanel();
    void SetupInfoPanel();
    void ShowSkill();
    void ShowStats();
    void SetupButtonPanel();
    void SetEquipMode(bool on);
    // A position in uiInGamePartnerDetailCardList, from 0, not an id.
    int chosen = 0;
    // While true, a click on a place equips or takes out; otherwise it selects who stands there.
    bool isEquippingPartner = false;
};

}  // namespace lamp
