/*
 * Runs the title screen: the login buttons with their consent marks, the guest, ID and Google
 * logins, and the form for ID and password. These logins report through OnLoginComplete, and the
 * listener decides what comes next. LoginLockPanel goes up when a login begins and comes down
 * through ShowLoginButtons or CloseAllButtons, so a way out of a login has to reach one of them. A
 * guest may pass through several requests first: the key, then the token, then a question about
 * beginning anew.
 */
#include "lampwright/ui/title/UITitlePanel.h"

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"
#include "lampwright/backend/CBackendManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/FileFaultText.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/title/CUIPrivacyServicePopup.h"
#include "lampwright/ui/title/TitleManager.h"
#include "lampwright/ui/title/UITitleRankingPanel.h"
#include "lampwright/ui/title/UITitleServerPanel.h"
#include "services/Keys.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(UITitleManager, Component, Canvas, UITitlePanel, TouchPanel)
OPTIONAL_FIELDS(UITitleManager, LoadingPanel)
DESCRIBE(UILoginPanel, Component, inputField_id, inputField_pw, closeButton, loginButton)
DESCRIBE(UITitlePanel, Component, Canvas, titleLogoImage, RankingPanel, loginButtonPanel, GoogleLoginButton,
         AppleLoginButton, CustomLoginButton, GuestLoginButton, PrivacyPushPanel, privacyButton,
         privacyCheckImage, pushButton, pushCheckImage, showDetailButton, ServerPanel, VersionText,
         LoadingText, LoadingImage, LoginLockPanel, TouchPanel, UICustomLoginPanel)
OPTIONAL_FIELDS(UITitlePanel, titleLogoKorean, titleLogoEnglish, loadingBar)

namespace {

// Takes two kinds of thing: one with a SetActive of its own, and one that is switched through its
// Object(). The choice is made at compile time.
void Show(const auto& thing, bool on) {
    if constexpr (requires { thing->SetActive(on); })
        thing->SetActive(on);
    else
        thing->Object().SetActive(on);
}

// After a sign-up: whether there is an account to log in to. Says why not.
bool HasAccount(const BackendAnswer& answer) {
    CGameUtils::Debug_Log("sign-up: " + answer.statusCode + " " + answer.errorCode);
    if (answer.success) {  // a new account has no time away to be paid for
        settings.Remove(offlineSetting);
        settings.Flush();
    }
    // 409 means that the account exists already, so a login is worth trying.
    if (answer.success || answer.statusCode == "409") return true;
    TellOfRefusal(answer);
    return false;
}

}  // namespace

// A known fault gets a popup, 503 and 408 a message, and anything else nothing, so callers cannot
// count on the player having read something.
void TellOfRefusal(const BackendAnswer& answer) {
    if (const std::string fault = FileFaultText(answer); !fault.empty()) {
        if (const auto popup = CUIConfirmPopup::Ask(fault)) popup->SetConfirm("", {});
    } else if (answer.statusCode == "503" || answer.statusCode == "408") {
        Game().ShowMsg(Localized("Msg_TryAgain"));
    }
}

void UITitleManager::Created() {
    if (LoadingPanel) Show(LoadingPanel, true);
    TouchPanel->onClick.Add(this, &UITitleManager::OnClickTouchPanel);
}

void UITitlePanel::Created() {
    GoogleLoginButton->onClick.Add(this, &UITitlePanel::OnClickGoogleLoginButton);
    AppleLoginButton->onClick.Add(this, &UITitlePanel::OnClickAppleLoginButton);
    CustomLoginButton->onClick.Add(this, &UITitlePanel::OnClickCustomLoginButton);
    GuestLoginButton->onClick.Add(this, &UITitlePanel::OnClickGuestLoginButton);
    privacyButton->onClick.Add(this, &UITitlePanel::OnClickPrivacyButton);
    pushButton->onClick.Add(this, &UITitlePanel::OnClickPushButton);
    showDetailButton->onClick.Add(this, &UITitlePanel::OnClickShowDetailButton);
    TouchPanel->onClick.Add(this, &UITitlePanel::RaiseTouch);
    CloseAllButtons();
    Show(TouchPanel, false);
    Show(ServerPanel, false);
    VersionText->text.clear();
    if (Texts().Initialized())
        ChooseLogo();
    else
        Texts().OnInitialized.Add(this, &UITitlePanel::ChooseLogo);
}

void UITitlePanel::LateFrame() {
    if (loadingBar) Show(loadingBar, !LoadingText->text.empty());
}

void UITitlePanel::ChooseLogo() {
    const bool isKorean = Texts().GetLanguageType() == CStringManager::Korean;
    // Both pictures are optional; where the chosen one is missing, the logo stays as it is.
    if (const Picture* logo = isKorean ? titleLogoKorean : titleLogoEnglish) titleLogoImage->picture = logo;
}

// Who has this data folder's device is its guest.
void UITitlePanel::FillLoginKey() {
    if (loginKey.empty()) loginKey = device.Id();
}

// Brings the panel back to its beginning: buttons hidden, sequences completed and dropped.
// onComplete is called from in here, not at some later time, and the consent marks are drawn after
// it.
void UITitlePanel::Setup(Action<> onComplete) {
    CloseAllButtons();
    Show(TouchPanel, false);
    FillLoginKey();
    for (Sequence* each : {&sequence, &sequence2}) {
        if (*each) each->Complete();
        *each = {};
    }
    ChooseLogo();
    onComplete();
    ReadPushConsent();
}

// Grey is only a look: the click still arrives, and MayLogIn refuses it with a message while the
// terms are not accepted.
void UITitlePanel::SetupPrivacyPushPanel() {
    Show(privacyCheckImage, isPrivacyChecked);
    Show(pushCheckImage, isPushChecked);
    for (const Ref<Button>& button :
         {GoogleLoginButton, AppleLoginButton, CustomLoginButton, GuestLoginButton})
        SetGrey(button, !isPrivacyChecked);
}

bool UITitlePanel::MayLogIn() const {
    if (!isPrivacyChecked) Game().ShowMsg(Localized("Msg_AcceptFirst"));
    return isPrivacyChecked;
}

// Also the way back from a cancelled or refused login, so the lock is lifted here. Android gets
// Google and guest, iPhone gets Apple and guest, desktop gets ID and guest; on Platform::Other the
// buttons are left as they were.
void UITitlePanel::ShowLoginButtons() {
    Show(PrivacyPushPanel, true);
    Show(LoginLockPanel, false);
    const Platform platform = device.GetPlatform();
    if (platform == Platform::Other) return;
    Show(GoogleLoginButton, platform == Platform::Android);
    Show(AppleLoginButton, platform == Platform::IPhone);
    Show(GuestLoginButton, true);
    Show(CustomLoginButton, platform == Platform::Desktop);
}

void UITitlePanel::CloseAllButtons() {
    Show(PrivacyPushPanel, false);
    Show(LoginLockPanel, false);
    for (const Ref<Button>& button :
         {GoogleLoginButton, AppleLoginButton, CustomLoginButton, GuestLoginButton})
        Show(button, false);
}

void UITitlePanel::HideLogin() {
    CloseAllButtons();
    Show(titleLogoImage, false);
}

void UITitlePanel::ShowServerPanel(int server, Action<> callback) {
    Show(PrivacyPushPanel, false);
    Show(loginButtonPanel, false);
    Show(ServerPanel, true);
    ServerPanel->Setup(server, false);
    ServerPanel->OnTouchCallback = std::move(callback);
}

// An account that was played from this data folder is never put aside for a new one.
static bool HasPlayedHere() {
    // True for a kept kind of GUEST, or for a token with no kind beside it. With CUSTOM kept it is
    // false, and a guest click then signs up.
    const std::string kind = settings.GetText(loginSetting);
    return kind == "GUEST" || (kind.empty() && !keys.Token().empty());
}

// An earlier guest logs in, anyone else signs up first. The lock goes up before the request, so
// that a second click does not send another.
void UITitlePanel::OnClickGuestLoginButton() {
    if (!MayLogIn()) return;
    Show(LoginLockPanel, true);
    FillLoginKey();
    HasPlayedHere() ? CustomLogin() : SignUpGuest();
}

// The key serves as both ID and password. If it is taken already, HasAccount says yes as well, and
// the login decides.
void UITitlePanel::SignUpGuest() {
    backend.Send(
        SignUp(loginKey, loginKey, "SignUp"),
        [this](const BackendAnswer& answer) { HasAccount(answer) ? CustomLogin() : ShowLoginButtons(); },
        this);
}

// Logs the guest in by loginKey. A 401 goes to the listeners as a refusal, except where a guest
// has played here: then the key counts as unknown, and the token is tried before giving up.
void UITitlePanel::CustomLogin() {
    backend.Send(
        LogIn(loginKey, loginKey, "Login"),
        [this](const BackendAnswer& answer) {
            const bool isKeyUnknown = answer.statusCode == "401" && HasPlayedHere();
            isKeyUnknown ? LogInWithoutKey() : TakeLogin(answer, "GUEST");
        },
        this);
}

// The key was lost or damaged. The token of the last time opens the account as well, which then takes the new
// key. Not where nothing says that it is a guest's: one with an ID would lose that.
void UITitlePanel::LogInWithoutKey() {
    const std::string kind = settings.GetText(loginSetting);
    backend.Send(
        LogInWithToken(kind == "GUEST" ? loginKey : ""),
        [this, kind](const BackendAnswer& answer) {
            // An empty kind is kept as an empty one, so the next guest login still goes by whether
            // there is a token.
            answer.statusCode == "401" ? AskToBeginAnew() : TakeLogin(answer, kind.c_str());
        },
        this);
}

// A new account needs the player's yes. Closing the question, or having no popup for it, brings
// the buttons back, since the lock is still up.
void UITitlePanel::AskToBeginAnew() {
    const std::string folder = application.DataFolder().string();
    const auto popup = CUIConfirmPopup::Ask(Format(Localized("Msg_GuestUnknown"), folder));
    if (!popup) return ShowLoginButtons();
    popup->SetConfirm(Localized("Name_BeginAnew"), {this, &UITitlePanel::SignUpGuest});
    popup->SetClose("", {this, &UITitlePanel::ShowLoginButtons});
}

// LoginType and the kind are set before the listeners are told, as the chain in TitleManager reads
// LoginType later. After a failure nothing is kept, and the lock stays until the listener brings
// back the buttons.
void UITitlePanel::TakeLogin(const BackendAnswer& answer, const char* kind) {
    if (answer.success) {
        Game().LoginType = LoginType::Guest;
        settings.SetText(loginSetting, kind);
        CloseAllButtons();
    }
    OnLoginComplete.Raise(answer);
}

void UITitlePanel::OnClickCustomLoginButton() {
    if (!MayLogIn()) return;
    Show(LoginLockPanel, true);
    // The form serves for every try, so listeners of an earlier one are removed; two of them would
    // report one login twice.
    UICustomLoginPanel->OnCloseCallback.Clear();
    UICustomLoginPanel->OnCloseCallback.Add(this, &UITitlePanel::ShowLoginButtons);
    UICustomLoginPanel->OnLoginComplete.Clear();
    UICustomLoginPanel->OnLoginComplete.Add(this, &UITitlePanel::HandleCustomLogin);
    Show(UICustomLoginPanel, true);
}

void UITitlePanel::HandleCustomLogin(const BackendAnswer& answer) {
    Show(UICustomLoginPanel, false);
    TakeLogin(answer, "CUSTOM");
}

void UITitlePanel::OnClickGoogleLoginButton() {
    if (!MayLogIn()) return;
    Show(LoginLockPanel, true);
    const Ref<CGoogleConnect> google = CBackendManager::Instance()->GoogleConnect;
    google->StartGoogleLogin({this, [this, google](bool success) {
                                  // A failed Google login goes on as a guest login.
                                  if (!success) return OnClickGuestLoginButton();
                                  google->AuthorizeFederation({this, [this](const BackendAnswer& answer) {
                                                                   if (answer.success) CloseAllButtons();
                                                                   OnLoginComplete.Raise(answer);
                                                               }});
                              }});
}

void UITitlePanel::OnClickPrivacyButton() {
    isPrivacyChecked = !isPrivacyChecked;
    SetupPrivacyPushPanel();
}

void UITitlePanel::OnClickPushButton() {
    isPushChecked = !isPushChecked;
    // The push choice is stored with each click; the acceptance of the terms is not.
    settings.SetInt(pushSetting, isPushChecked ? 1 : 0);
    SetupPrivacyPushPanel();
}

void UITitlePanel::OnClickShowDetailButton() {
    const Ref<SceneObject> canvas(&TitleManager::Instance()->UITitleManager->Canvas->Object());
    if (const auto popup = CPopupManager::Instance()->ShowPopup<CUIPrivacyServicePopup>(canvas)) {
        // Sets the flag without redrawing. The marks follow when the popup closes, through
        // ReadPushConsent.
        popup->OnConfirm = {this, [this] { isPrivacyChecked = true; }};
        popup->OnClosePopup = {this, &UITitlePanel::ReadPushConsent};
        popup->Setup();
    }
}

// The terms keep it at once, however they are closed.
void UITitlePanel::ReadPushConsent() {
    // With nothing stored yet the choice counts as on.
    isPushChecked = settings.GetInt(pushSetting, 1) == 1;
    SetupPrivacyPushPanel();
}

void UILoginPanel::Created() {
    loginButton->onClick.Add(this, &UILoginPanel::OnClickLoginButton);
    closeButton->onClick.Add(this, &UILoginPanel::OnClickCloseButton);
    for (const Ref<TextEntry>& entry : {inputField_id, inputField_pw}) {
        entry->SetText("");
        entry->OnEnter.Add(this, &UILoginPanel::OnClickLoginButton);
    }
}

void UILoginPanel::Enabled() {
    inputField_id->TakeKeyboard();
}
bool UILoginPanel::Fold() {
    OnClickCloseButton();
    return true;
}

// Goes through the fields in order and stops at the first empty one with the keyboard there: an ID
// without a password leaves it in the password field. With both filled the login is sent.
void UILoginPanel::OnClickLoginButton() {
    for (const Ref<TextEntry>& entry : {inputField_id, inputField_pw}) {
        entry->TakeKeyboard();  // also for another try
        if (entry->GetText().empty()) return;
    }
    CustomLogin();
}

// The form makes room for the question, and for its keys. Who has closed it meanwhile is not asked.
void UILoginPanel::AskToSignUp() {
    if (!Object().IsActive()) return;
    const auto popup = CUIConfirmPopup::Ask(Localized("Msg_IdUnknown", {inputField_id->GetText()}));
    if (!popup) return;
    // Hidden only once the popup exists; otherwise the player would be left with neither form nor
    // question.
    Object().SetActive(false);
    popup->SetConfirm(Localized("Name_SignUp"), {this, &UILoginPanel::SignUp});
    popup->SetClose("", {this, &UILoginPanel::Return});
}

void UILoginPanel::SignUp() {
    Return();
    // The fields are read again for the sign-up and for the login after it. If the ID has been
    // taken meanwhile, the 409 leads to the login too, which shows whether the password fits. The
    // lamp:: is needed because the member of the same name hides the operation.
    backend.Send(
        lamp::SignUp(inputField_id->GetText(), inputField_pw->GetText(), "SignUp"),
        [this](const BackendAnswer& answer) {
            if (HasAccount(answer)) CustomLogin();
        },
        this);
}

void UILoginPanel::CustomLogin() {
    backend.Send(
        LogIn(inputField_id->GetText(), inputField_pw->GetText(), "Login"),
        [this](const BackendAnswer& answer) {
            // Tested before the status, so that an unknown ID is not reported as a wrong password.
            // Neither case reaches the listeners; the player can try again from here.
            if (answer.errorCode == unknownId) return AskToSignUp();
            if (answer.statusCode == "401") return Game().ShowMsg(Localized("Msg_WrongPassword"));
            OnLoginComplete.Raise(answer);
        },
        this);
}

void UILoginPanel::OnClickCloseButton() {
    Object().SetActive(false);
    OnCloseCallback.RaiseOnce();
    // A login answer that comes after closing then finds no listener.
    OnLoginComplete.Clear();
}

}  // namespace lamp
