#include "lampwright/ui/settings/CUIInGameAccountWithdrawPopup.h"

#include "engine/base/Settings.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup_AccountSettingPanel.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CUIInGameAccountWithdrawPopup, CBasicPopup, touchPanel, closeButton, bgImage, toggle, confirmButton)

void CUIInGameAccountWithdrawPopup::Init() {
    if (bInitialized) return;
    touchPanel->onClick.Add(this, &CUIInGameAccountWithdrawPopup::OnClickCloseButton);
    closeButton->onClick.Add(this, &CUIInGameAccountWithdrawPopup::OnClickCloseButton);
    toggle->OnChange.Add(this, &CUIInGameAccountWithdrawPopup::OnChangeToggle);
    confirmButton->onClick.Add(this, &CUIInGameAccountWithdrawPopup::OnClickConfirmButton);
    CBasicPopup::Init();
}

void CUIInGameAccountWithdrawPopup::Setup() {
    InitOnce();
    toggle->SetSilently(false);
    OnChangeToggle(false);
}

void CUIInGameAccountWithdrawPopup::OnChangeToggle(bool on) {
    confirmButton->Image()->picture = CAssetBundleManager::Instance()->GetSprite(
        AtlasType::UIAtlas, on ? "Ui_Button_004" : "Ui_Button_003");
}

void CUIInGameAccountWithdrawPopup::OnClickConfirmButton() {
    if (!toggle->IsOn()) return;
    UIInGameManager::Instance()->ShowLoadingPanel();
    backend.Send(
        Withdraw(),
        [](const BackendAnswer& answer) {
            UIInGameManager::Instance()->CloseLoadingPanel();
            if (!answer.success) return;
            settings.RemoveAll();
            QuitSignedOut();
        },
        this);
}

void CUIInGameAccountWithdrawPopup::OnClickCloseButton() {
    CPopupManager::Instance()->ClosePopup(this);
}

}  // namespace lamp
