/*
 * Shows the player's account and carries out what can be done with it. Setup draws everything from
 * the records, the platform and the stored settings, and is called again after a change of name,
 * language or account. Linking to Google and logging out are chains of backend calls beneath a
 * loading panel: both save first and go on only if that worked, and the step that ends the chain
 * closes the panel. Leaving the account ends in QuitSignedOut, which the withdrawal popup uses
 * too.
 */
#include "lampwright/ui/settings/CUIInGameSettingPopup_AccountSettingPanel.h"

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"
#include "lampwright/backend/CBackendManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/settings/CUIInGameAccountWithdrawPopup.h"
#include "lampwright/ui/settings/CUIInGameLanguageSelectPopup.h"
#include "lampwright/ui/social/CUIInGameCouponPopup.h"
#include "lampwright/ui/title/CUINicknamePopup.h"
#include "services/Operations.h"
#include "services/ServiceSettings.h"

namespace lamp {

DESCRIBE(CUIInGameSettingPopup_AccountSettingPanel, CUIPanelBase, nicknameText, uidText, accountText,
         nicknameChangeButton, uidCopyButton, loginButton, logOutButton, languageChangeButton, couponPanel,
         restorePanel, languageText, couponButton, restoreButton, pushButton, communityButtons,
         withdrawAccountButton)

static CUserInfo& Account() {
    return Records().UserInfo;
}

void CUIInGameSettingPopup_AccountSettingPanel::Created() {
    using Panel = CUIInGameSettingPopup_AccountSettingPanel;
    nicknameChangeButton->onClick.Add(this, &Panel::OnClickNicknameChangeButton);
    uidCopyButton->onClick.Add(this, &Panel::OnClickUIDCopyButton);
    loginButton->onClick.Add(this, &Panel::OnClickLoginButton);
    logOutButton->onClick.Add(this, &Panel::OnClickLogOutButton);
    languageChangeButton->onClick.Add(this, &Panel::OnClickLanguageChangeButton);
    couponButton->onClick.Add(this, &Panel::OnClickCouponButton);
    restoreButton->onClick.Add(this, &Panel::OnClickRestoreButton);
    pushButton->Button()->onClick.Add(this, &Panel::OnClickPushButton);
    ListenToEach(communityButtons, this, &Panel::OnClickCommunityButtons);
    withdrawAccountButton->onClick.Add(this, &Panel::OnClickWithdrawAccountButton);
    // The texts written by Setup are plain strings, so a new language reaches them only by setting
    // up again.
    Texts().OnChangeLanguage.Add(this, &Panel::Setup);
}

void CUIInGameSettingPopup_AccountSettingPanel::Setup() {
    const Platform platform = device.GetPlatform();
    const CUserInfo& account = Account();
    nicknameText->text = account.nickname;
    languageText->text = Localized("Name_OwnLanguage");
    uidText->text = account.gamerId;
    // The mail address comes first, then the word for a guest, then the name of the sign-in
    // service: an account without an address that was linked here shows "google".
    accountText->text = !account.emailForFindPassword.empty() ? account.emailForFindPassword
                        : account.subscriptionType == "Guest" ? Localized("Name_Guest")
                                                              : account.subscriptionType;
    const bool isPhone = platform == Platform::Android || platform == Platform::IPhone;
    // Linking is offered to guests on phones; once linked, the type is no longer "Guest" and the
    // button goes with the next Setup.
    loginButton->Object().SetActive(isPhone && account.subscriptionType == "Guest");
    // A version that the App Store has not approved yet shows no coupons.
    couponPanel->SetActive(platform != Platform::IPhone || application.Version() == Game().serverVersion);
    restorePanel->SetActive(platform == Platform::IPhone);
    ShowCommunityButtons();
    // A player who never touched the switch counts as having pushes on.
    pushButton->SetActiveOnImage(settings.GetInt(pushSetting, 1) == 1);
}

// --- Name, number, and what opens something else ---

void CUIInGameSettingPopup_AccountSettingPanel::OnClickNicknameChangeButton() {
    Open<CUINicknamePopup>(false, Action<>{this, [this] {
                                               // The name may be changed after the tab was left;
                                               // the panel is then not drawn.
                                               if (Object().IsShown()) Setup();
                                           }});
}

void CUIInGameSettingPopup_AccountSettingPanel::OnClickUIDCopyButton() {
    application.CopyText(uidText->text);
    AlertText("Msg_Copied");
}

void CUIInGameSettingPopup_AccountSettingPanel::OnClickLanguageChangeButton() {
    Open<CUIInGameLanguageSelectPopup>();
}

void CUIInGameSettingPopup_AccountSettingPanel::OnClickCouponButton() {
    Open<CUIInGameCouponPopup>();
}

void CUIInGameSettingPopup_AccountSettingPanel::OnClickRestoreButton() {
    CIAPManager::Instance()->RestorePurchase({this, [] { AlertText("Msg_RestorePurchase"); }});
}

void CUIInGameSettingPopup_AccountSettingPanel::OnClickWithdrawAccountButton() {
    Open<CUIInGameAccountWithdrawPopup>();
}

// --- Pages outside; one without an address has no button ---

static std::string StorePage() {
    const Ref<CIAPManager> front = CIAPManager::Instance();
    // Without a store of its own, the game leads to the review page from the tunables.
    return front->storeType == StoreType::None ? Tunables().Review_Url : front->StorePage();
}

static std::string SupportMail() {
    const std::string address = serviceSettings.Text("supportMail");
    if (address.empty()) return "";
    // The device is written into the mail beforehand, so that a report names it even if the player
    // does not.
    const std::string body = Format("________Device Model: {0}\n\nDevice OS: {1}\n\n________", device.Model(),
                                    device.SystemText());
    // Subject and body are parts of an address and must be escaped. Line breaks become \r\n first,
    // as mailto bodies want them; afterwards they could no longer be found.
    return Format("mailto:{0}?subject={1}&body={2}", address, EscapeUrl("Bug Report"),
                  EscapeUrl(Replaced(body, "\n", "\r\n")));
}

static std::string CommunityPage() {
    // Accounts from other countries get an empty address, which hides the button.
    return Account().countryCode == "KR" ? serviceSettings.Text("communityPage") : "";
}

// The order is that of communityButtons, and the index of a click leads straight into this table:
// a new page needs its button at the same place. Functions stand here instead of texts, because
// store and country are known only once the game runs.
constexpr std::string (*addresses[])() = {StorePage, SupportMail, CommunityPage};

void CUIInGameSettingPopup_AccountSettingPanel::ShowCommunityButtons() {
    // Stops at the shorter of the two, so a template with fewer buttons, or with more, does not
    // read past either end.
    for (size_t i = 0; i < std::min(communityButtons.size(), std::size(addresses)); ++i)
        communityButtons[i]->Object().SetActive(!addresses[i]().empty());
}

void CUIInGameSettingPopup_AccountSettingPanel::OnClickCommunityButtons(int idx) {
    if (idx >= 0 && idx < static_cast<int>(std::size(addresses))) application.OpenUrl(addresses[idx]());
}

// --- Pushes ---

// An iPhone's own dialog decides: its switch follows when the tab is set up again.
void CUIInGameSettingPopup_AccountSettingPanel::OnClickPushButton() {
    // Turns the stored value round: 1, or nothing stored, gives off and stores 0; 0 gives on and
    // stores 1.
    const bool on = settings.GetInt(pushSetting, 1) != 1;
    settings.SetInt(pushSetting, on);
    // On Android this is handed to the backend and runs with its answer; where there is no push
    // token to manage, it is called at once.
    const auto show = [this, on](const BackendAnswer&) { pushButton->SetActiveOnImage(on); };
    if (device.GetPlatform() == Platform::IPhone) return;
    if (device.GetPlatform() != Platform::Android) return show({});
    if (!on) return backend.Send(DeletePushToken(), show, this);
    const std::string token = DevicePushToken();
    if (!token.empty()) backend.Send(RegisterPushToken(token), show, this);
}

// --- Linking a guest to a Google account ---

void CUIInGameSettingPopup_AccountSettingPanel::OnClickLoginButton() {
    UIInGameManager::Instance()->ShowLoadingPanel();
    CBackendManager::Instance()->GoogleConnect->CheckUserAuthenticate(
        {this, [this](BackendAnswer answer) {
             // A success other than 200 means that the Google account is still free. The loading
             // panel stays up then, since saving and linking follow beneath it.
             if (answer.success && answer.statusCode != "200") return ChangeToGoogle();
             AlertText(answer.success ? "Msg_AlreadyConnected" : "Msg_FailConnect");
             UIInGameManager::Instance()->CloseLoadingPanel();
         }});
}

// What is not saved by then could be lost: should somebody else take the Google account meanwhile, the
// backend signs him in.
void CUIInGameSettingPopup_AccountSettingPanel::ChangeToGoogle() {
    Records().SaveUserDatasImmediately(
        SaveDataType::All, [self = Ref<CUIInGameSettingPopup_AccountSettingPanel>(this)](bool success) {
            if (!self) return;
            if (success)
                return CBackendManager::Instance()->GoogleConnect->ChangeCustomToFederation(
                    {self, &CUIInGameSettingPopup_AccountSettingPanel::HandleChangedToGoogle});
            AlertText("Msg_FailConnect");
            UIInGameManager::Instance()->CloseLoadingPanel();
        });
}

// Picks the text for a failed link: 409 means that the Google account already belongs to somebody,
// and a bad parameter is told as an expired token.
static const char* ReasonOf(const BackendAnswer& answer) {
    if (answer.statusCode == "409") return "Msg_AlreadyConnected";
    return answer.errorCode == "BadParameterException" ? "Msg_EndToken" : "Msg_FailConnect";
}

void CUIInGameSettingPopup_AccountSettingPanel::HandleChangedToGoogle(const BackendAnswer& answer) {
    UIInGameManager::Instance()->CloseLoadingPanel();
    if (answer.success) {
        AlertText("Msg_ConnectComplete");
        // The records in memory are brought in line by hand, so that Setup shows the new account
        // without signing in again.
        Game().LoginType = LoginType::Google;
        Account().subscriptionType = "google";
        return Setup();
    }
    // Then somebody else is signed in by now: his rows are not to be written.
    if (answer.statusCode == "409") Records().StopSaving();
    // Removed at once as well, in case the game is ended by other means than the button below.
    settings.Remove(loginSetting);
    const auto quit = [] {
        settings.Remove(loginSetting);  // signing in has stored it again
        Game().Quit();
    };
    if (const auto popup = CUIConfirmPopup::Ask(Localized(ReasonOf(answer))))
        popup->SetConfirm(Localized("Name_Quit"), {&Game(), quit});
}

// --- Leaving ---

void CUIInGameSettingPopup_AccountSettingPanel::OnClickLogOutButton() {
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_LogOut")))
        popup
            ->SetConfirm(Localized("Name_LogOut"),
                         {this, &CUIInGameSettingPopup_AccountSettingPanel::SaveAndLogOut})
            ->SetClose("", {});
}

void CUIInGameSettingPopup_AccountSettingPanel::SaveAndLogOut() {
    UIInGameManager::Instance()->ShowLoadingPanel();
    Records().SaveUserDatasImmediately(
        SaveDataType::All, [self = Ref<CUIInGameSettingPopup_AccountSettingPanel>(this)](bool success) {
            // If saving fails, the player stays signed in, as logging out now could cost him what
            // was not saved.
            if (self && success) return self->LogOutOfBackend();
            UIInGameManager::Instance()->CloseLoadingPanel();
        });
}

void CUIInGameSettingPopup_AccountSettingPanel::LogOutOfBackend() {
    // The chat is let go while the session is still open. Skills and game state wait for the
    // backend's consent, because after a refusal the player goes on playing.
    CBackendChatManager::Instance()->Release();
    backend.Send(
        LogOut(),
        [](const BackendAnswer& answer) {
            UIInGameManager::Instance()->CloseLoadingPanel();
            if (!answer.success) return;
            if (const auto skills = InGameSkillManager::Instance()) skills->ReleaseAllActiveSkills();
            Game().Release();
            QuitSignedOut();
        },
        this);
}

// Call it after the backend has ended the session. Without the stored login and offline marks, the
// next start cannot take up the old account.
void QuitSignedOut() {
    settings.Remove(loginSetting);
    settings.Remove(offlineSetting);
    // Written out now, as the game is about to end and the removals must outlast it.
    settings.Flush();
    // Must be set before Quit: a battle that still counted as running would save for an account
    // already left.
    Game().gameType = GameType::Title;  // the battle scene stamps and saves as it ends
    Game().Quit();
}

}  // namespace lamp
