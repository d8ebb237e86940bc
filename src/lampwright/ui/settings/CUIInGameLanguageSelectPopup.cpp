/*
 * Lets the player pick a language with one button each and applies it on confirming. Until then
 * the choice lives in curLanguage alone: the language buttons change it through Choose, which
 * lights the matching button, and cancelling simply closes the popup. ButtonOf joins languages and
 * buttons, and several languages may share one.
 */
#include "lampwright/ui/settings/CUIInGameLanguageSelectPopup.h"

#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

DESCRIBE(CUIInGameLanguageSelectPopup, CBasicPopup, koreanButton, englishButton, japaneseButton,
         chineseButton, cancelbutton, confirmbutton)

void CUIInGameLanguageSelectPopup::Created() {
    using Popup = CUIInGameLanguageSelectPopup;
    cancelbutton->onClick.Add(this, &Popup::OnClickCloseButton);
    koreanButton->onClick.Add(this, &Popup::OnClickKoreanButton);
    englishButton->onClick.Add(this, &Popup::OnClickEnglishButton);
    japaneseButton->onClick.Add(this, &Popup::OnClickJapaneseButton);
    chineseButton->onClick.Add(this, &Popup::OnClickChineseButton);
    confirmbutton->onClick.Add(this, &Popup::OnClickConfirmButton);
    CBasicPopup::Created();
}

void CUIInGameLanguageSelectPopup::Setup() {
    // Starts from the language in use, which drops a choice left unconfirmed the last time.
    curLanguage = Texts().GetLanguageType();
    SetupButtons();
}

// Indonesian lights the English button and every Chinese the one Chinese button. A language not
// named here gives an empty reference.
Ref<Button> CUIInGameLanguageSelectPopup::ButtonOf(int language) const {
    switch (language) {
        case CStringManager::Korean:
            return koreanButton;
        case CStringManager::English:
        case CStringManager::Indonesian:
            return englishButton;
        case CStringManager::Japanese:
            return japaneseButton;
        case CStringManager::Chinese:
        case CStringManager::ChineseSimplified:
        case CStringManager::ChineseTraditional:
            return chineseButton;
        default:
            return {};
    }
}

// A device may speak a language that has no button: then none is lit until the player chooses.
void CUIInGameLanguageSelectPopup::SetupButtons() {
    const Ref<Button> chosen = ButtonOf(curLanguage);
    if (!chosen) return;
    for (const Ref<Button>& button : {koreanButton, englishButton, japaneseButton, chineseButton})
        button->Image()->SetPictureByName(button == chosen ? "Ui_Button_002_on" : "Ui_Button_002_off");
}

void CUIInGameLanguageSelectPopup::Choose(int language) {
    curLanguage = language;
    SetupButtons();
}

// Whichever Chinese the device speaks stays as it is.
void CUIInGameLanguageSelectPopup::OnClickChineseButton() {
    // With ChineseTraditional in use the button is already the chosen one, so a click changes
    // nothing; coming from English, it chooses Chinese.
    if (ButtonOf(curLanguage) != chineseButton) Choose(CStringManager::Chinese);
}

void CUIInGameLanguageSelectPopup::OnClickConfirmButton() {
    // Without another choice this passes back the language found by Setup, also one that has no
    // button.
    Texts().ChangeLanguage(curLanguage);
    OnClickCloseButton();
}

}  // namespace lamp
