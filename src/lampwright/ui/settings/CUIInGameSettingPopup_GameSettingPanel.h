#pragma once
#include <array>
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/settings/UIInGameSettingCard.h"

namespace lamp {

// What the player likes to see and hear. Each choice is kept on the device the moment that it is made.
class CUIInGameSettingPopup_GameSettingPanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameSettingCard>> inGameSettingCards;  // in the order of their keys
    Ref<Text> bgmVolumeText, effectSoundText;
    Ref<Button> bgmMuteButton, effectSoundMuteButton;
    Ref<Slider> bgmSlider, effectSoundSlider;
    std::vector<Ref<UIInGameMenuButton>> frameButtons, autoSleepButtons;

    void OnClickUIInGameSettingCards(int idx);
    void OnClickFrameButton(int idx);
    void OnClickAutoSleepButton(int idx);

    void Created() override;
    void Setup() override;

 private:
    void SetupSoundPanel();
    void SetupFramePanel();
    void SetupAutoSleepPanel();
    void HandleBgmSlider(float value);
    void HandleEffectSoundSlider(float value);
    void MuteBgm() { bgmSlider->Set(0); }
    void MuteEffectSound() { effectSoundSlider->Set(0); }
};

}  // namespace lamp
