/*
 * Asks the backend to delete the account, once the toggle is on. Each Setup takes the tick away
 * again; after a successful answer the stored settings go and the game quits through the same way
 * as a log-out.
 */
#include "lampwright/ui/settings/CUIInGameAccountWithdrawPopup.h"

#include "engine/base/Settings.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup_AccountSettingPanel.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CUIInGameAccountWithdrawPopup, CBasicPopup, toggle, confirmButton)

void CUIInGameAccountWithdrawPopup::Created() {
    toggle->OnChange.Add(this, &CUIInGameAccountWithdrawPopup::OnChangeToggle);
    confirmButton->onClick.Add(this, &CUIInGameAccountWithdrawPopup::OnClickConfirmButton);
    CBasicPopup::Created();
}

void CUIInGameAccountWithdrawPopup::Setup() {
    toggle->SetSilently(false);
    // The toggle was set silently, so its listener is called by hand to grey the button.
    OnChangeToggle(false);
}

void CUIInGameAccountWithdrawPopup::OnChangeToggle(bool on) {
    SetGrey(confirmButton, !on);
}

void CUIInGameAccountWithdrawPopup::OnClickConfirmButton() {
    // Greying concerns the look of the button; the tick itself is what counts.
    if (!toggle->IsOn()) return;
    UIInGameManager::Instance()->ShowLoadingPanel();
    backend.Send(
        Withdraw(),
        [](const BackendAnswer& answer) {
            UIInGameManager::Instance()->CloseLoadingPanel();
            // A refusal leaves the settings as they were, and the player signed in.
            if (!answer.success) return;
            settings.RemoveAll();
            QuitSignedOut();
        },
        this);
}

}  // namespace lamp
