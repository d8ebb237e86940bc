#pragma once
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/settings/UIInGameSettingCard.h"
#include "services/BackendClient.h"

namespace lamp {

// Who the player is, and what he can do with his account. Signing out ends the game: the next start asks
// again how to sign in.
class CUIInGameSettingPopup_AccountSettingPanel : public CUIPanelBase {
 public:
    Ref<Text> nicknameText, uidText, accountText, languageText;
    Ref<Button> nicknameChangeButton, uidCopyButton;
    Ref<Button> loginButton;  // links a guest to a Google account
    Ref<Button> logOutButton, languageChangeButton;
    Ref<SceneObject> couponPanel, restorePanel;
    Ref<Button> couponButton, restoreButton;
    Ref<UIInGameSettingCard> pushButton;
    std::vector<Ref<Button>> communityButtons;  // the store's page, support, the community
    Ref<Button> withdrawAccountButton;

    void OnClickNicknameChangeButton();
    void OnClickUIDCopyButton();
    void OnClickLoginButton();
    void OnClickLogOutButton();
    void OnClickLanguageChangeButton();
    void OnClickCouponButton();
    void OnClickRestoreButton();
    void OnClickPushButton();
    void OnClickCommunityButtons(int idx);
    void OnClickWithdrawAccountButton();

    void Created() override;
    void Setup() override;

 private:
    void ShowCommunityButtons();
    void ChangeToGoogle();
    void HandleChangedToGoogle(const BackendAnswer& answer);
    void SaveAndLogOut();
    void LogOutOfBackend();
};

// Ends the game once the account has left, without a last save or stamp in its name.
void QuitSignedOut();

}  // namespace lamp
