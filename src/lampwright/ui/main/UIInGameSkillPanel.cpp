/*
 * Runs the battle's skill controls: the active skill slots, the cards of passive skills, the
 * switches for automatic skills and dash, and the preset buttons. InGameSkillManager holds the
 * state; clicks change it there, and its signals or a redraw after the click bring the result back
 * to the screen. Cooldowns send no signal here, so the LateFrame methods read them again and
 * again. Slots and presets count from 1, as the manager's preset number does, while lists count
 * from 0.
 */
#include "lampwright/ui/main/UIInGameSkillPanel.h"

#include "engine/base/Clock.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(UIInGameActiveSkillButton, Component, Button, IconImage, CoolTimeText, GaugeImage, ManaPanel,
         ManaText, SG, inGameContentsLockPanel)
DESCRIBE(UIInGamePassiveSkillActivateCard, Component, iconImage, cooltimeImage)
DESCRIBE(UIInGameSkillPanel, Component, DashAutoButton, DashAutoButtonOnImage, DashAutoButtonOffImage,
         DashCooltimeText, AutoButton, AutoButtonOnImage, AutoButtonOffImage, inGamePassiveSkillActivateCards,
         quickSlotPanel, ArrUIInGamePresetButtons, loadoutButton, ArrUIInGameActiveSkillButtons)

namespace {

// For use while the manager exists; the slot's Follow asks for the instance itself because it has
// to cope with none.
InGameSkillManager& Skills() {
    return *InGameSkillManager::Instance();
}

std::string SecondsLeft(float seconds) {
    // A finished cooldown gives an empty text rather than 0.0.
    return seconds > 0 ? Number(seconds, "0.0") : "";
}

float ShareLeft(const InGameSkillData& skill) {
    // A skill of 12 seconds with 3 left gives 0.25. A skill without a cooldown gives 0, which also
    // avoids dividing by zero.
    return skill.SkillData->CoolTime > 0 ? skill.CoolTime / skill.SkillData->CoolTime : 0;
}

// The face that is on turns; the other one stops where it stood.
void ShowSwitch(const Ref<Image>& on, const Ref<Image>& off, bool isOn) {
    on->Object().SetActive(isOn);
    off->Object().SetActive(!isOn);
    // The face that is on keeps its angle while hidden, so it turns on from there when it comes
    // back.
    if (!isOn) off->Object().SetRotation(on->Object().Rotation());
}

void Turn(const Ref<Image>& face) {
    if (!face->Object().IsActive()) return;
    constexpr float degreesASecond = 90;
    const float turn = face->Object().Rotation().z - degreesASecond * clock.FrameTime();
    // Keeps the angle from growing without end: -361.5 becomes -1.5, which looks the same.
    face->Object().SetRotation({0, 0, turn < -360 ? turn + 360 : turn});
}

const CQuestBaseData* GuideQuest() {
    // Null when no guide quest is current, so callers have to check.
    return Quests().curGuideQuest ? Quests().curGuideQuest->questBaseData : nullptr;
}

}  // namespace

// Slots

void UIInGameActiveSkillButton::Created() {
    SG->Object().SetActive(false);
    SG->OnComplete.Add(this, &UIInGameActiveSkillButton::HandleFlashEnd);
    Button->onClick.Add(this, &UIInGameActiveSkillButton::OnClickButton);
}

void UIInGameActiveSkillButton::Follow(bool on) {
    const Ref<InGameSkillManager> skills = InGameSkillManager::Instance();
    // The manager may be gone when the slot lets go, and then nothing is left to remove.
    if (!skills) return;
    if (!on) {
        skills->OnChangePreset.Remove(this, &UIInGameActiveSkillButton::ShowSkill);
        skills->OnEquipSkill.Remove(this, &UIInGameActiveSkillButton::HandleEquipSkill);
        skills->OnUnequipSkill.Remove(this, &UIInGameActiveSkillButton::HandleUnEquipSkill);
        return skills->OnUseActiveSkill.Remove(this, &UIInGameActiveSkillButton::HandleUseActiveSkill);
    }
    skills->OnChangePreset.Add(this, &UIInGameActiveSkillButton::ShowSkill);
    skills->OnEquipSkill.Add(this, &UIInGameActiveSkillButton::HandleEquipSkill);
    skills->OnUnequipSkill.Add(this, &UIInGameActiveSkillButton::HandleUnEquipSkill);
    skills->OnUseActiveSkill.Add(this, &UIInGameActiveSkillButton::HandleUseActiveSkill);
    // Catches up with skills changed while the slot wasn't listening. The signals added here must
    // match those removed above.
    ShowSkill();
}

void UIInGameActiveSkillButton::Setup(int slotNumber) {
    // Has to be set before ShowSkill, which looks up the skill by it.
    slotNum = slotNumber;
    ShowSkill();
    const std::vector<int>& levels = Tunables().SkillSlot_OpenLevel;
    // A slot without an entry in the table gets no level lock. Slot 3 reads the entry at index 2.
    if (slotNum < 1 || slotNum > static_cast<int>(levels.size())) return;
    inGameContentsLockPanel->SetLevelLock(levels[static_cast<size_t>(slotNum) - 1]);
    inGameContentsLockPanel->Setup();
}

void UIInGameActiveSkillButton::ShowSkill() {
    InGameActiveSkillData = Skills().GetEquipInGameActiveSkillData(Skills().CurPresetNum, slotNum);
    IconImage->Object().SetActive(InGameActiveSkillData != nullptr);
    if (InGameActiveSkillData) IconImage->SetPictureByName(InGameActiveSkillData->SkillData->Icon);
    // Called for an empty slot too, to clear the gauge, the seconds and the mana warning left by
    // the last skill.
    ShowRest();
}

void UIInGameActiveSkillButton::ShowRest() {
    const auto& skill = InGameActiveSkillData;
    GaugeImage->fill = skill ? ShareLeft(*skill) : 0;
    CoolTimeText->text = skill ? SecondsLeft(skill->CoolTime) : "";
    const Ref<Player> hero = Skills().Player;
    // With a cost of 30, the warning shows at 29 mana and is gone at 30. Without a skill or a hero
    // it stays hidden.
    const bool isShort = skill && hero && hero->curMana < skill->SkillData->Mana_Cost;
    ManaPanel->Object().SetActive(isShort);
    if (isShort) ManaText->text = Number(skill->SkillData->Mana_Cost, "0");
}

void UIInGameActiveSkillButton::LateFrame() {
    // Every third frame is enough for the eye: at 60 frames a second the slot is redrawn 20 times.
    if (InGameActiveSkillData && clock.FrameCount() % 3 == 0) ShowRest();
}

void UIInGameActiveSkillButton::OnClickButton() {
    constexpr int skillMenu = 1;
    // An empty slot leads to the skill menu instead. A filled one passes its number less one, so
    // slot 1 uses index 0, and redraws at once on success rather than waiting for the next third
    // frame.
    if (!InGameActiveSkillData)
        UIInGameManager::Instance()->InGamePanel->ShowInGameMainPopup(skillMenu);
    else if (Skills().UseActiveSkill(slotNum - 1))
        ShowRest();
}

void UIInGameActiveSkillButton::HandleUnEquipSkill(int slot) {
    if (slot == slotNum) ShowSkill();
}

void UIInGameActiveSkillButton::HandleUseActiveSkill(InGameActiveSkillDataPtr skill) {
    // The signal tells which skill was used, not which slot, so the slot holding that same skill
    // data is the one that answers.
    if (skill != InGameActiveSkillData) return;
    SG->Object().SetActive(true);
    SG->Play("animation", false);
}

// Passive skills

void UIInGamePassiveSkillActivateCard::Setup(const InGamePassiveSkillDataPtr& skill) {
    inGamePassiveSkillData = skill;
    // Passing null is how the panel hides a card it doesn't need.
    Object().SetActive(skill != nullptr);
    if (!skill) return;
    iconImage->SetPictureByName(skill->SkillData->Icon);
    // Sets the gauge now, so that a reused card doesn't show the last skill's cooldown.
    LateFrame();
}

void UIInGamePassiveSkillActivateCard::LateFrame() {
    if (inGamePassiveSkillData) cooltimeImage->fill = ShareLeft(*inGamePassiveSkillData);
}

// The panel

void UIInGameSkillPanel::Created() {
    DashAutoButton->onClick.Add(this, &UIInGameSkillPanel::OnClickDashAutoButton);
    AutoButton->onClick.Add(this, &UIInGameSkillPanel::OnClickAutoButton);
    // The click carries no number, so each button gets its own PressPreset. Fewer than four
    // buttons make at() throw.
    ArrUIInGamePresetButtons.at(0)->GetButton()->onClick.Add(this, &UIInGameSkillPanel::PressPreset<1>);
    ArrUIInGamePresetButtons.at(1)->GetButton()->onClick.Add(this, &UIInGameSkillPanel::PressPreset<2>);
    ArrUIInGamePresetButtons.at(2)->GetButton()->onClick.Add(this, &UIInGameSkillPanel::PressPreset<3>);
    ArrUIInGamePresetButtons.at(3)->GetButton()->onClick.Add(this, &UIInGameSkillPanel::PressPreset<4>);
    loadoutButton->onClick.Add(this, &UIInGameSkillPanel::OnClickLoadoutButton);
    Skills().OnAddSkill.Add(this, &UIInGameSkillPanel::HandleAddSkill);
    Skills().OnSetupDashSkill.Add(this, &UIInGameSkillPanel::SetupAutoDashButton);
    // A preset changed from elsewhere lights the right button too.
    Skills().OnChangePreset.Add(this, &UIInGameSkillPanel::SetupPresetButtons);
}

void UIInGameSkillPanel::Setup() {
    SetupPassiveCards();
    SetupAutoSkillButton();
    SetupPresetButtons();
    for (size_t i = 0; i < ArrUIInGameActiveSkillButtons.size(); ++i)
        ArrUIInGameActiveSkillButtons[i]->Setup(static_cast<int>(i) + 1);
    SetupAutoDashButton();
}

// Those that do something now and then, from the front.
void UIInGameSkillPanel::SetupPassiveCards() {
    // Counts the cards used, not the skills seen. With five passives of which two are cast, cards
    // 0 and 1 are filled and the rest hidden; skills beyond the last card are left out.
    size_t card = 0;
    for (const auto& skill : Skills().InGamePassiveSkillDataList)
        if (skill->IsCast() && card < inGamePassiveSkillActivateCards.size())
            inGamePassiveSkillActivateCards[card++]->Setup(skill);
    for (; card < inGamePassiveSkillActivateCards.size(); ++card)
        inGamePassiveSkillActivateCards[card]->Setup(nullptr);
}

void UIInGameSkillPanel::HandleAddSkill(const CSkillData* skill, double) {
    // The passive cards don't depend on active skills, so those need no redraw here.
    if (skill->Skill_Type == SkillType::Passive) SetupPassiveCards();
}

// Until the guide has shown it, the hero leaves his skills to the player.
void UIInGameSkillPanel::SetupAutoSkillButton() {
    // The guide quest may not be known yet, so the switch is drawn now and once more when the
    // quests are ready.
    if (!Quests().isInitialized) Quests().OnInitialized.Add(this, &UIInGameSkillPanel::SetupAutoSkillButton);
    constexpr int clearedGuideQuestId = 13;
    const InGameQuestDataPtr& quest = Quests().curGuideQuest;
    // At quest 12 automatic use is forced off; from 13 on, or without a guide quest, the setting
    // stays as it is.
    if (quest && quest->userQuestDetailData && quest->userQuestDetailData->Id < clearedGuideQuestId)
        Skills().SetAutoSkill(false);
    ShowSwitch(AutoButtonOnImage, AutoButtonOffImage, Skills().IsAutoSkill());
}

void UIInGameSkillPanel::OnClickAutoButton() {
    Skills().SetAutoSkill(!Skills().IsAutoSkill());
    if (Skills().IsAutoSkill()) Quests().CheckAndAddQuest(ProgressType::UseAuto, 2, 1);
    // This may take the click back: while the guide quest is still too early, the setting goes off
    // again.
    SetupAutoSkillButton();
}

void UIInGameSkillPanel::SetupAutoDashButton() {
    ShowSwitch(DashAutoButtonOnImage, DashAutoButtonOffImage,
               Skills().InGameDashData && Skills().IsAutoDash());
}

void UIInGameSkillPanel::OnClickDashAutoButton() {
    constexpr int dashQuest = 4;
    const CQuestBaseData* quest = GuideQuest();
    // During this guide quest a click sets up the dash instead of switching it. Otherwise it
    // switches, provided there is a dash; without one the click changes nothing.
    if (quest && quest->QuestType == QuestType::Guide && quest->Quest_Id == dashQuest)
        Skills().SetupDashSkill();
    else if (Skills().InGameDashData)
        Skills().SetAutoDash(!Skills().IsAutoDash());
    SetupAutoDashButton();
}

void UIInGameSkillPanel::SetupPresetButtons() {
    for (size_t i = 0; i < ArrUIInGamePresetButtons.size(); ++i) {
        const int number = static_cast<int>(i) + 1;
        ArrUIInGamePresetButtons[i]->Setup(number);
        // The numbers differ, so at most one button is lit.
        ArrUIInGamePresetButtons[i]->SetActiveOnImage(number == Skills().CurPresetNum);
    }
}

void UIInGameSkillPanel::OnClickPresetButton(int presetNum) {
    // Pressing the current preset again ends here, without a switch or a save.
    if (presetNum == Skills().CurPresetNum || !Skills().Player) return;
    // Made before the switch and shown only after it succeeds; a refused switch returns with
    // nothing shown or saved.
    const PowerChange power;
    if (!Skills().ChangePresetNum(presetNum, true, false)) return;
    power.Show();
    CUserPresetData& presets = *UserPresetData();
    // Written first, as the parameters to save are then taken from this record.
    presets.Skill = presetNum;
    Records().AddSaveUserData(presets, presets.GetSkillPresetParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void UIInGameSkillPanel::OnClickLoadoutButton() {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    // Loadouts open only on the normal stage; in other battles the player gets a message instead.
    if (InGameSceneManager::Instance()->CurInGameType != InGameType::Stage_Normal)
        return AlertText("Msg_DoNotEnter");
    OpenScreen(root->SubPopupPanel, "UIInGamePresetPopup");
}

void UIInGameSkillPanel::OnClickActiveSkillButton(int slotNum) {
    // Numbers outside the slots are ignored. A valid one goes the same way as a click on the slot
    // itself.
    if (slotNum >= 1 && slotNum <= static_cast<int>(ArrUIInGameActiveSkillButtons.size()))
        ArrUIInGameActiveSkillButtons[static_cast<size_t>(slotNum) - 1]->OnClickButton();
}

void UIInGameSkillPanel::LateFrame() {
    // Both faces may be passed each frame, since Turn skips a hidden one.
    Turn(AutoButtonOnImage);
    Turn(DashAutoButtonOnImage);
    const InGameDashDataPtr& dash = Skills().InGameDashData;
    DashCooltimeText->text = dash ? SecondsLeft(dash->CoolTime) : "";
}

}  // namespace lamp
