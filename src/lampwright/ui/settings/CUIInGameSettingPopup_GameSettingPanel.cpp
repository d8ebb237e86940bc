/*
 * Shows the switches, volumes, frame rate and power-saving choice, and keeps each change as soon
 * as it is made. Cards and button rows go by position: the index that a click brings either picks
 * a card and its key or is itself the stored value. Created wires the controls and Setup fills
 * them from what is stored. The click handlers store first and then redraw from the store, so that
 * the screen shows what was kept. Volumes are held by CSoundManager, the rest by settings.
 */
#include "lampwright/ui/settings/CUIInGameSettingPopup_GameSettingPanel.h"

#include "engine/base/Settings.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

DESCRIBE(CUIInGameSettingPopup_GameSettingPanel, CUIPanelBase, inGameSettingCards, bgmVolumeText,
         effectSoundText, bgmMuteButton, effectSoundMuteButton, bgmSlider, effectSoundSlider, frameButtons,
         autoSleepButtons)

constexpr const char* keyNames[] = {"SkillEffect", "DamageText",  "HitEffect",
                                    "Chatting",    "CameraShake", "PopupCP"};
// The stored choice is a place in this list, not a rate: 0 is labelled 30 and 2 is labelled 60.
// Reordering it would put other labels on choices already stored.
constexpr int frameRates[] = {30, 45, 60};
constexpr const char* autoSleepKey = "AutoPowerSaving";

void CUIInGameSettingPopup_GameSettingPanel::Created() {
    using Panel = CUIInGameSettingPopup_GameSettingPanel;
    ListenToEach(inGameSettingCards, this, &Panel::OnClickUIInGameSettingCards);
    ListenToEach(frameButtons, this, &Panel::OnClickFrameButton);
    // Runs over the buttons, not the rates, so there must be no more than three frame buttons.
    for (size_t i = 0; i < frameButtons.size(); ++i) frameButtons[i]->SetText(ToText(frameRates[i]));
    ListenToEach(autoSleepButtons, this, &Panel::OnClickAutoSleepButton);
    bgmMuteButton->onClick.Add(this, &Panel::MuteBgm);
    effectSoundMuteButton->onClick.Add(this, &Panel::MuteEffectSound);
    bgmSlider->OnChange.Add(this, &Panel::HandleBgmSlider);
    effectSoundSlider->OnChange.Add(this, &Panel::HandleEffectSoundSlider);
}

void CUIInGameSettingPopup_GameSettingPanel::Setup() {
    // The shorter list sets the bound: a card beyond the six keys is left without one, and a key
    // without a card is passed over.
    for (size_t i = 0; i < std::min(inGameSettingCards.size(), std::size(keyNames)); ++i)
        inGameSettingCards[i]->Setup(keyNames[i]);
    SetupSoundPanel();
    SetupFramePanel();
    SetupAutoSleepPanel();
}

// Silently: a volume that went back through the slider's fraction could come out one lower each time.
void CUIInGameSettingPopup_GameSettingPanel::SetupSoundPanel() {
    const auto show = [](const Ref<Slider>& slider, const Ref<Text>& text, float volume) {
        slider->SetSilently(volume * 0.01f);
        text->text = ToText(volume);
    };
    show(bgmSlider, bgmVolumeText, CSoundManager::Instance()->GetBgmVolume());
    show(effectSoundSlider, effectSoundText, CSoundManager::Instance()->GetEffectSoundVolume());
}

void CUIInGameSettingPopup_GameSettingPanel::HandleBgmSlider(float value) {
    // A slider at 0.5 becomes volume 50. Muting relies on this handler too: MuteBgm only moves the
    // slider to 0, and the volume and its text follow through OnChange.
    const int volume = ToInt(value * 100);
    CSoundManager::Instance()->SetBgmVolume(static_cast<float>(volume));
    bgmVolumeText->text = ToText(volume);
}

void CUIInGameSettingPopup_GameSettingPanel::HandleEffectSoundSlider(float value) {
    const int volume = ToInt(value * 100);
    CSoundManager::Instance()->SetEffectSoundVolume(static_cast<float>(volume));
    effectSoundText->text = ToText(volume);
}

void CUIInGameSettingPopup_GameSettingPanel::SetupFramePanel() {
    // With nothing stored, the third button, 60, is marked; nothing is written until a button is
    // clicked.
    ShowChoice(frameButtons, settings.GetInt(GameState::frameRateKey, 2));
}

void CUIInGameSettingPopup_GameSettingPanel::SetupAutoSleepPanel() {
    ShowChoice(autoSleepButtons, settings.GetInt(autoSleepKey, 1));
}

void CUIInGameSettingPopup_GameSettingPanel::OnClickUIInGameSettingCards(int idx) {
    const Ref<UIInGameSettingCard> card = inGameSettingCards[idx];
    const std::string key = card->KeyName();
    // A card that Setup gave no key has nothing to switch.
    if (key.empty()) return;
    // A setting never stored counts as on, just as UIInGameSettingCard::Setup shows it. The first
    // click on a new device therefore reads 1 and stores 0.
    const bool on = settings.GetInt(key, 1) != 1;
    settings.SetInt(key, on);
    card->Setup(key);

    // The rest is read where it matters.
    const Ref<InGameSkillManager> skills = InGameSkillManager::Instance();
    const Ref<UIInGameManager> screens = UIInGameManager::Instance();
    // The new value is already stored when these two run. Without the skill manager or the main
    // screen, storing it is all that happens.
    if (key == "SkillEffect" && skills) skills->SetActiveAllActiveSkillMeshRenderers(on);
    if (key == "Chatting" && screens && screens->InGamePanel) screens->InGamePanel->SetupChatPanel();
}

void CUIInGameSettingPopup_GameSettingPanel::OnClickFrameButton(int idx) {
    // ApplyFrameRate is passed no index, so the choice has to be stored under GameState's key
    // before the call.
    settings.SetInt(GameState::frameRateKey, idx);
    Game().ApplyFrameRate();
    SetupFramePanel();
}

// The battle reads it every frame.
void CUIInGameSettingPopup_GameSettingPanel::OnClickAutoSleepButton(int idx) {
    settings.SetInt(autoSleepKey, idx);
    SetupAutoSleepPanel();
}

}  // namespace lamp
