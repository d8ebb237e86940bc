#pragma once
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

// The loadouts, each a tab: which preset of awakenings, skills, accessories and partners it puts on, and what
// is in them. Opened for a content, it also says with which loadout that is played; nothing is put on here.
class CUIInGamePresetPopup : public CTabbedPopup {
 public:
    using PresetButtons = std::vector<Ref<UIInGamePresetButton>>;
    using Cards = std::vector<Ref<UIInGameIconCard>>;

    PresetButtons awakenPresetButtons, skillPresetButtons, accPresetButtons, partnerPresetButtons;
    std::vector<Ref<UIInGameGradeStatInfoCard>> statAwakenSlotList;
    Cards skillSlotButtons, accSlotButtons, partnerSlotButtons;
    Ref<UILabelButton> saveButton, applyButton;
    const CWorldData* worldData = nullptr;
    CUserPresetDetailData shown;  // on the tab, saved or not

    void Setup(const CWorldData* world);
    void OnClickAwakenPresetButton(int place) { Choose(&CUserPresetDetailData::Preset_Awaken, place); }
    void OnClickSkillPresetButton(int place) { Choose(&CUserPresetDetailData::Preset_Skill, place); }
    void OnClickAccPresetButton(int place) { Choose(&CUserPresetDetailData::Preset_Acc, place); }
    void OnClickPartnerPresetButton(int place) { Choose(&CUserPresetDetailData::Preset_Partner, place); }
    void OnClickSaveButton();
    void OnClickApplyButton();

    void Created() override;
    void Setup() override;
    void ClosePopup() override;

 protected:
    void ScrollBack() override {}  // the same rows of two loadouts are compared

 private:
    CUserPresetData::Entry Stored() const;
    bool IsChanged() const;
    void Choose(int CUserPresetDetailData::*kind, int place);
    void Store();
    void Show();
    void ShowAwakenings();
};

}  // namespace lamp
