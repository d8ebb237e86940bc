/*
 * Declares the popup that holds a language choice until it is confirmed; most of its click
 * handlers merely hand a language to Choose.
 */
#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// Chooses the language of all texts. Nothing changes until the choice is confirmed.
class CUIInGameLanguageSelectPopup : public CBasicPopup {
 public:
    Ref<Button> koreanButton, englishButton, japaneseButton, chineseButton;
    Ref<Button> cancelbutton, confirmbutton;
    // The choice so far, as a CStringManager language; Setup replaces this first value with the
    // language in use.
    int curLanguage = CStringManager::English;

    void OnClickKoreanButton() { Choose(CStringManager::Korean); }
    void OnClickEnglishButton() { Choose(CStringManager::English); }
    void OnClickIndonesianButton() { Choose(CStringManager::Indonesian); }
    void OnClickJapaneseButton() { Choose(CStringManager::Japanese); }
    void OnClickChineseButton();
    void OnClickConfirmButton();

    void Created() override;
    void Setup() override;

 private:
    void Choose(int language);
    void SetupButtons();
    // Empty for a language without a button, so callers must check before using it.
    Ref<Button> ButtonOf(int language) const;
};

}  // namespace lamp
