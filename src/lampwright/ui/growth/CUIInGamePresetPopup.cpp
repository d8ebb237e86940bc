/*
 * Lets the player edit numbered loadouts, one for each tab: `shown` holds the choices on screen,
 * the user's preset record holds what was saved. A press on a preset button goes through Choose,
 * which changes `shown` and redraws with Show; the record stays untouched until the save button
 * calls Store. Setup loads `shown` from the record again, so it drops choices that were not saved.
 * Applying ties a world to the number of a loadout, not to a copy of what is in it, and therefore
 * asks that screen and record agree first.
 */
#include "lampwright/ui/growth/CUIInGamePresetPopup.h"

#include "lampwright/battle/modes/ContentPresets.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(CUIInGamePresetPopup, CTabbedPopup, awakenPresetButtons, skillPresetButtons, accPresetButtons,
         partnerPresetButtons, statAwakenSlotList, skillSlotButtons, accSlotButtons, partnerSlotButtons,
         saveButton, applyButton)

static CUserPresetData& Record() {
    return *UserPresetData();
}

void CUIInGamePresetPopup::Created() {
    using Popup = CUIInGamePresetPopup;
    // The number is read after the push, so the first button becomes 1. The handlers get places
    // from 0, and Choose adds the 1 back: place 2 is the button numbered 3.
    const auto wire = [this](const PresetButtons& buttons, void (Popup::*choose)(int)) {
        std::vector<Ref<Button>> heard;
        for (const auto& button : buttons) {
            heard.push_back(button->GetButton());
            button->Setup(static_cast<int>(heard.size()));
        }
        ListenToEach(heard, this, choose);
    };
    wire(awakenPresetButtons, &Popup::OnClickAwakenPresetButton);
    wire(skillPresetButtons, &Popup::OnClickSkillPresetButton);
    wire(accPresetButtons, &Popup::OnClickAccPresetButton);
    wire(partnerPresetButtons, &Popup::OnClickPartnerPresetButton);
    saveButton->Get<Button>()->onClick.Add(this, &Popup::OnClickSaveButton);
    applyButton->Get<Button>()->onClick.Add(this, &Popup::OnClickApplyButton);
    CTabbedPopup::Created();
}

void CUIInGamePresetPopup::Setup(const CWorldData* world) {
    // The world has to be set first, because Setup ends in Show, which needs it to decide on the
    // apply button.
    worldData = world;
    Setup();
}

CUserPresetData::Entry CUIInGamePresetPopup::Stored() const {
    // Tabs count from 0 and loadouts from 1, so the third tab, menuIdx 2, reads loadout 3. The
    // result tests false when that loadout was never stored.
    return Record().GetUserPresetDetailData(menuIdx + 1);
}

bool CUIInGamePresetPopup::IsChanged() const {
    const auto stored = Stored();
    // A loadout that was never stored counts as changed, so it can be saved as it stands. Only the
    // members listed in ContentPresets::kinds are compared.
    return !stored || std::ranges::any_of(ContentPresets::kinds,
                                          [&](auto kind) { return shown.*kind != (*stored).*kind; });
}

// A new player's first loadout is what he has on.
void CUIInGamePresetPopup::Setup() {
    CTabbedPopup::Setup();
    const CUserPresetDetailData inUse = ContentPresets::InUse();
    const auto stored = Stored();
    shown = stored ? *stored : inUse;
    // No button here chooses this one. It follows what is in use, even over a stored number, and
    // reaches the record with the next Store.
    shown.Preset_SuperAwaken = inUse.Preset_SuperAwaken;
    // Store copies from `shown`, so this has to wait until `shown` is complete. The other tabs
    // stay unstored until the player saves them.
    if (!stored && menuIdx == 0) {
        Store();
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    }
    for (size_t i = 0; i < menuButtons.size(); ++i) {
        const int number = static_cast<int>(i) + 1;
        const auto loadout = Record().GetUserPresetDetailData(number);
        // A loadout that is missing or has no name gets a localized label with its number, 2 for
        // the second tab.
        menuButtons[i]->SetText(loadout && !loadout->Name.empty()
                                    ? loadout->Name
                                    : Localized("Name_Preset_001", {ToText(number)}));
    }
    Show();
}

void CUIInGamePresetPopup::Store() {
    const int number = menuIdx + 1;
    auto stored = Stored();
    // The ones are only starting values; the chosen presets are written over them before the
    // record is handed on for saving.
    if (!stored) stored = Record().CreateUserPresetDetailData(number, "", 1, 1, 1, 1, 1);
    for (const auto kind : ContentPresets::kinds) (*stored).*kind = shown.*kind;
    stored->Preset_SuperAwaken = shown.Preset_SuperAwaken;
    Records().AddSaveUserData(Record(), Record().GetParam(number));
}

void CUIInGamePresetPopup::ShowAwakenings() {
    const CUserStatEnhanceData& record = *UserStatEnhanceData();
    FillCards(statAwakenSlotList, StatPoint2LevelDataList(),
              [&](UIInGameGradeStatInfoCard& card, const CStatPoint2LevelData* row) {
                  const auto slot = record.GetStatAwakenDetailData(shown.Preset_Awaken, row);
                  const bool isReached = row->StatPoint2_Awakening_Level <= record.StatPoint2Level;
                  // A row is open only if the preset holds an entry for it and its level is
                  // reached. For a row at level 50, a player at 49 reads the condition with 50 in
                  // it, and one at 50 without an entry reads that it is inactive.
                  const bool isOpen = slot && isReached;
                  if (isOpen)
                      card.Setup(static_cast<GradeType>(slot->Grade), Charts().GetStatData(slot->StatId),
                                 slot->StatValue);
                  else
                      card.nameText->text = isReached ? Localized("Name_Inactive")
                                                      : Localized("Name_AwakeningCondition",
                                                                  {ToText(row->StatPoint2_Awakening_Level)});
                  // Set on every pass, as the same card may have shown an open slot of another
                  // preset just before.
                  card.gradeIconImage->Object().SetActive(isOpen);
                  card.valueText->Object().SetActive(isOpen);
              });
}

// An empty slot shows its ground.
static void ShowThing(UIInGameIconCard& card, const auto* row, const auto& entry) {
    card.Object().SetActive(row != nullptr);
    if (row) card.Setup(row, entry);
}

void CUIInGamePresetPopup::Show() {
    const auto light = [](const PresetButtons& buttons, int chosen) {
        for (const auto& button : buttons) button->SetActiveOnImage(button->presetNum == chosen);
    };
    light(awakenPresetButtons, shown.Preset_Awaken);
    light(skillPresetButtons, shown.Preset_Skill);
    light(accPresetButtons, shown.Preset_Acc);
    light(partnerPresetButtons, shown.Preset_Partner);
    ShowAwakenings();

    int slot = 0;
    for (const auto& card : skillSlotButtons) {
        // Slots count from 1 in both managers, hence the increment before the call and the return
        // to 0 ahead of the partners.
        const auto skill =
            InGameSkillManager::Instance()->GetEquipInGameActiveSkillData(shown.Preset_Skill, ++slot);
        ShowThing(*card, skill ? skill->SkillData : nullptr, skill ? skill->UserSkillData : nullptr);
    }
    slot = 0;
    for (const auto& card : partnerSlotButtons) {
        const auto partner =
            InGamePartnerManager::Instance()->GetEquipInGamePartnerData(shown.Preset_Partner, ++slot);
        ShowThing(*card, partner ? partner->PartnerData : nullptr,
                  partner ? partner->UserPartnerDetailData : nullptr);
    }
    // Here the counter is an index into the cards, so it is raised after use: ring 0, necklace 1,
    // earring 2. With fewer than three cards at() throws.
    slot = 0;
    for (const auto kind : {AccItemType::Ring, AccItemType::Necklace, AccItemType::Earring}) {
        const auto piece = UserProfileData()->GetEquippedUserAccDetailData(shown.Preset_Acc, kind);
        ShowThing(*accSlotButtons.at(slot++), piece ? Items().GetItemData(piece->Id) : nullptr, piece);
    }

    SetGrey(saveButton->Get<Button>(), !IsChanged());
    // The button stays up while there are unsaved changes; a press then tells the player to save
    // first.
    applyButton->Object().SetActive(worldData && Stored());
}

void CUIInGamePresetPopup::Choose(int CUserPresetDetailData::*kind, int place) {
    // The place counts from 0 and the limit is a number of presets: with a limit of 3, places 0 to
    // 2 pass and are kept as 1 to 3. The other kinds have no limit here.
    if (kind == &CUserPresetDetailData::Preset_Awaken && place >= Tunables().Awaken_Max_Preset) return;
    shown.*kind = place + 1;
    Show();
}

void CUIInGamePresetPopup::OnClickSaveButton() {
    if (!IsChanged()) return;
    // Has to come before Setup, which reloads `shown` from the record and would otherwise lose the
    // choices.
    Store();
    hasChangedData = true;
    AlertText("Msg_SavePresetSetting");
    Setup();
}

void CUIInGamePresetPopup::OnClickApplyButton() {
    // This also turns away a loadout that was never stored, since IsChanged holds for it, so a
    // world is not tied to a number without a loadout.
    if (IsChanged()) return AlertText("Msg_NeedSavePresetSetting");
    if (!worldData) return;
    Record().SetWorldPresetNum(worldData->World_Id, menuIdx + 1);
    Records().AddSaveUserData(Record(), Record().GetWorldPresetParam(worldData->World_Id));
    hasChangedData = true;
    AlertText("Msg_ApplyPresetSetting");
}

void CUIInGamePresetPopup::ClosePopup() {
    // Otherwise a later opening through the plain Setup would still offer to apply to this world.
    worldData = nullptr;
    CTabbedPopup::ClosePopup();
}

}  // namespace lamp
