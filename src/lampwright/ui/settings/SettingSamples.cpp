/*
 * Registers ready-made states of the settings, language and account-withdrawal popups, each with a
 * function that brings its popup into the state to be shown. The account sample writes its data
 * into the shared records and service settings, where it stays after the sample has run.
 */
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/settings/CUIInGameAccountWithdrawPopup.h"
#include "lampwright/ui/settings/CUIInGameLanguageSelectPopup.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup.h"
#include "services/ServiceSettings.h"

namespace lamp {

SAMPLE(UIInGameSettingPopup, [](Ref<CUIInGameSettingPopup> popup) { popup->Setup(); })

SAMPLE(UIInGameSettingPopup.Account, [](Ref<CUIInGameSettingPopup> popup) {
    // A reference into the shared records, not a copy, filled before the popup's Setup runs.
    CUserInfo& account = Records().UserInfo;
    account.nickname = "Ember";
    account.gamerId = "6f1c2a905b1e11ee";
    account.subscriptionType = "Guest";
    for (const char* page : {"supportMail", "communityPage"}) serviceSettings.Set(page, "lamp@example.org");
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

SAMPLE(UIInGameLanguageSelectPopup, [](Ref<CUIInGameLanguageSelectPopup> popup) { popup->Setup(); })

SAMPLE(UIInGameAccountWithdrawPopup, [](Ref<CUIInGameAccountWithdrawPopup> popup) {
    popup->Setup();
    popup->toggle->Set(true);
})

}  // namespace lamp
