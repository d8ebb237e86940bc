#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/Foldable.h"
#include "services/BackendClient.h"

namespace lamp {

class UITitlePanel;
class UITitleRankingPanel;
class UITitleServerPanel;

// The form of a custom log-in. It asks before it makes an account: an id is easily mistyped.
class UILoginPanel : public Component, public Foldable {
 public:
    Ref<TextEntry> inputField_id, inputField_pw;
    Ref<Button> closeButton, loginButton;
    Event<BackendAnswer> OnLoginComplete;
    Event<> OnCloseCallback;

    void OnClickLoginButton();
    void CustomLogin();
    void OnClickCloseButton();

    void Created() override;
    void Enabled() override;
    bool Fold() override;

 private:
    void AskToSignUp();
    void SignUp();
    void Return() { Object().SetActive(true); }
};

// The title screen: the log-in buttons, the consents, the server, what is being loaded, and the surface to
// touch.
class UITitlePanel : public Component {
 public:
    Ref<lamp::Canvas> Canvas;
    Ref<Image> titleLogoImage;
    const Picture *titleLogoKorean = nullptr, *titleLogoEnglish = nullptr;
    Ref<UITitleRankingPanel> RankingPanel;
    Ref<SceneObject> loginButtonPanel;
    Ref<Button> GoogleLoginButton, AppleLoginButton, CustomLoginButton, GuestLoginButton;
    Ref<SceneObject> PrivacyPushPanel;
    Ref<Button> privacyButton;
    Ref<Image> privacyCheckImage;
    Ref<Button> pushButton;
    Ref<Image> pushCheckImage;
    Ref<Button> showDetailButton;
    Ref<UITitleServerPanel> ServerPanel;
    Ref<Text> VersionText, LoadingText;
    Ref<Image> LoadingImage;
    Ref<SceneObject> loadingBar;  // shown while something is loaded
    Ref<SceneObject> LoginLockPanel;
    Ref<Button> TouchPanel;
    Ref<UILoginPanel> UICustomLoginPanel;
    Event<BackendAnswer> OnLoginComplete;  // the start-up road's
    Event<> OnClickTouchPanel;
    std::string loginKey;
    bool isPrivacyChecked = true, isPushChecked = true;
    Sequence sequence, sequence2;

    void Setup(Action<> onComplete);
    void ShowLoginButtons();
    void CloseAllButtons();
    void HideLogin();  // the panel has done its part; progress and touch stay
    void ShowServerPanel(int server, Action<> callback);
    void SetupPrivacyPushPanel();
    void CustomLogin();

    void OnClickGoogleLoginButton();
    void OnClickAppleLoginButton() {}
    void OnClickCustomLoginButton();
    void OnClickGuestLoginButton();
    void OnClickPrivacyButton();
    void OnClickPushButton();
    void OnClickShowDetailButton();

    void Created() override;
    void LateFrame() override;

 private:
    void RaiseTouch() { OnClickTouchPanel.Raise(); }
    void ChooseLogo();
    bool MayLogIn() const;  // says why not
    void ReadPushConsent();
    void FillLoginKey();
    void SignUpGuest();
    void LogInWithoutKey();
    void AskToBeginAnew();
    void HandleCustomLogin(const BackendAnswer& answer);
    void TakeLogin(const BackendAnswer& answer, const char* kind);
};

// The root of the title scene's interface.
class UITitleManager : public Component {
 public:
    Ref<lamp::Canvas> Canvas;
    Ref<lamp::UITitlePanel> UITitlePanel;
    Ref<SceneObject> LoadingPanel;
    Ref<Button> TouchPanel;
    Event<> OnClickTouch;

    void OnClickTouchPanel() { OnClickTouch.Raise(); }
    void Created() override;
};

// When the backend did not answer, or its file failed it.
void TellOfRefusal(const BackendAnswer& answer);

}  // namespace lamp
