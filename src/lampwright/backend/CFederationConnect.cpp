/*
 * Gets a sign-in token from Google or Apple, keeps it in the component, and uses it to log in, to
 * turn a guest account into a federated one, or to look up whether an account exists. Where
 * Google's linking and both look-ups find no token, they start the sign-in and call themselves
 * again once it is stored. Requests made with Wait hold up the caller until the answer is there,
 * those made with Send answer later through a callback. A successful log-in or link also records
 * the kind of account for the game or in the settings.
 */
#include "lampwright/backend/CFederationConnect.h"

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "lampwright/backend/CBackendManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/records/CUserManager.h"
#include "services/Operations.h"
#include "services/SignIn.h"

namespace lamp {

DESCRIBE(CGoogleConnect, Component)
DESCRIBE(CAppleConnect, Component)
DESCRIBE(CFacebookConnect, Component)

static void ExplainChange(const BackendAnswer& answer) {
    // Two causes share status 400 and are told apart by errorCode; 409 needs no code, as it means
    // that the federation id already belongs to an account.
    if (answer.statusCode == "400" && answer.errorCode == "BadParameterException")
        CGameUtils::Debug_Log("이미 ChangeCustomToFederation 완료 되었는데 다시 시도한 경우");
    if (answer.statusCode == "400" && answer.errorCode == "UndefinedParameterException")
        CGameUtils::Debug_Log("customLogin 하지 않은 상황에서 시도한 경우");
    if (answer.statusCode == "409")
        CGameUtils::Debug_Log("Duplicated federationId, 중복된 federationId 입니다");
}

void CGoogleConnect::StartGoogleLogin(Action<bool> onComplete) {
    // One callback is held at a time; a sign-in started before the last one has answered replaces
    // it.
    OnLoginComplete = std::move(onComplete);
    signIn.Google(
        [self = Ref<CGoogleConnect>(this)](bool success, const std::string& error, const std::string& token) {
            // The component may be gone by the time the player finishes signing in, which a
            // captured plain pointer could not show.
            if (!self) return;
            // The token is stored before the callback runs, because the callbacks of this class
            // call their method again and test googleToken. A failed sign-in leaves an earlier
            // token in place.
            if (success)
                self->googleToken = token;
            else
                log.Warning("Google sign-in: " + error);
            self->OnLoginComplete.Take()(success);
        });
}

void CGoogleConnect::AuthorizeFederation(Action<BackendAnswer> complete) {
    // Needs a token from an earlier StartGoogleLogin; without one nothing is sent and complete is
    // not called.
    if (googleToken.empty()) return;
    backend.Send(
        LogInFederated(googleToken, FederationKind::Google),
        [complete](const BackendAnswer& answer) {
            if (answer.success) {
                Game().LoginType = LoginType::Google;
                settings.SetText(loginSetting, "GOOGLE");
            }
            complete(answer);
        },
        this);
}

void CGoogleConnect::ChangeCustomToFederation(Action<BackendAnswer> onComplete) {
    if (googleToken.empty())
        return StartGoogleLogin({this, [this, onComplete](bool success) {
                                     // The sign-in has stored the token by now, so the second run
                                     // passes the test above.
                                     if (success) ChangeCustomToFederation(onComplete);
                                 }});
    const BackendAnswer answer = backend.Wait(ChangeToFederated(googleToken, FederationKind::Google));
    if (answer.success) {
        CGameUtils::Debug_Log("페더레이션 계정으로 변경 완료");
        Game().LoginType = LoginType::Google;
        // Sent without a callback: the link stands whatever becomes of the address update.
        backend.Send(UpdateFederationEmail(googleToken));
    }
    ExplainChange(answer);
    // The Google account already has an account of its own, so that one is logged in to instead.
    // The log-in gets an empty callback, and onComplete receives the 409 answer.
    if (answer.statusCode == "409") AuthorizeFederation({});
    onComplete(answer);
}

void CGoogleConnect::CheckUserAuthenticate(Action<BackendAnswer> complete) {
    if (googleToken.empty())
        return StartGoogleLogin({this, [this, complete](bool success) {
                                     if (success)
                                         CheckUserAuthenticate(complete);
                                     else
                                         complete(BackendAnswer());
                                 }});
    backend.Send(
        FindFederated(googleToken, FederationKind::Google),
        [complete](const BackendAnswer& answer) {
            CGameUtils::Debug_Log("CheckUserInBackend " + answer.statusCode);
            // Every status but 200 is logged as not registered, even that of a failed request; the
            // caller can tell them apart by the answer.
            CGameUtils::Debug_Log(answer.statusCode == "200" ? "가입 중인 계정입니다."
                                                             : "가입된 계정이 아닙니다.");
            complete(answer);
        },
        this);
}

void CAppleConnect::InitApple() {
    // The flag belongs to CBackendManager, so the line below is logged again only if something
    // resets isLogin.
    if (std::exchange(CBackendManager::Instance()->isLogin, true)) return;
    CGameUtils::Debug_Log("InitApple");
}

void CAppleConnect::SignInFirst(std::function<void()> next, std::function<void()> failed) {
    signIn.Apple([self = Ref<CAppleConnect>(this), next, failed](
                     const std::string& error, const std::string& token, const std::string& address) {
        if (!self) return;
        // A sign-in has failed when the error text is not empty; the earlier token and address are
        // then kept.
        if (!error.empty()) {
            CGameUtils::Debug_Log(error);
            return failed();
        }
        // Both must be stored before next runs, since AppleLogin sends appleToken from there.
        self->appleToken = token;
        self->email = address;
        next();
    });
}

void CAppleConnect::AppleLogin(Action<BackendAnswer> complete) {
    // Signs in anew even when a token is held, unlike CheckUserAuthenticate.
    SignInFirst(
        [this, complete] {
            const BackendAnswer answer =
                backend.Wait(LogInFederated(appleToken, FederationKind::Apple, "siwa"));
            if (answer.success)
                CGameUtils::Debug_Log("APPLE 로그인 성공");
            else
                log.Warning("Apple 로그인 실패");
            complete(answer);
        },
        [complete] { complete(BackendAnswer()); });
}

void CAppleConnect::ChangeCustomToFederation(Action<BackendAnswer> complete) {
    // Uses the token already held, so a sign-in through AppleLogin or CheckUserAuthenticate has to
    // come first.
    const BackendAnswer answer = backend.Wait(ChangeToFederated(appleToken, FederationKind::Apple));
    if (answer.success) {
        Records().UserInfo.emailForFindPassword = email;
        settings.SetText(loginSetting, "APPLE");
    }
    ExplainChange(answer);
    // As with Google, a taken id leads to a log-in to its account, here with a fresh sign-in,
    // while the caller gets the 409 answer.
    if (answer.statusCode == "409") AppleLogin({});
    complete(answer);
}

void CAppleConnect::CheckUserAuthenticate(Action<BackendAnswer> complete) {
    if (appleToken.empty())
        return SignInFirst([this, complete] { CheckUserAuthenticate(complete); },
                           [complete] { complete(BackendAnswer()); });
    const BackendAnswer answer = backend.Wait(FindFederated(appleToken, FederationKind::Apple));
    CGameUtils::Debug_Log(answer.statusCode == "200" ? "가입 중인 계정입니다." : "가입된 계정이 아닙니다.");
    complete(answer);
}

}  // namespace lamp
