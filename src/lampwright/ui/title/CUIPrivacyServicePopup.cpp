/*
 * Collects two required consents and an optional one for push messages, then runs OnConfirm. The
 * two required marks live in this object, while the push mark is stored in the settings at each
 * tap and read back by Setup. Handlers therefore change the state and call Setup, which redraws
 * all marks from it. Confirming runs the callback and closes the popup; going back drops the
 * callback first.
 */
#include "lampwright/ui/title/CUIPrivacyServicePopup.h"

#include "engine/base/Application.h"
#include "engine/base/Settings.h"
#include "lampwright/core/GameState.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "services/ServiceSettings.h"

namespace lamp {

DESCRIBE(CUIPrivacyServicePopup, CBasicPopup, ServiceCheckButton, ServiceMoveButton, ServiceCheckImage,
         PrivacyCheckButton, PrivacyMoveButton, PrivacyCheckImage, PushButton, PushCheckImage, AllCheckButton,
         AllCheckImage, ConfirmButton, ConfirmActiveImage)

// The pages are settings; one that is missing has no button.
static std::string PageOf(const char* name) {
    // Korean uses the plain name and every other language the one with the suffix: serviceUrl
    // becomes serviceUrl_US.
    const bool isKorean = Texts().GetLanguageType() == CStringManager::Korean;
    return serviceSettings.Text(std::string(name) + (isKorean ? "" : "_US"));
}

void CUIPrivacyServicePopup::Created() {
    using Self = CUIPrivacyServicePopup;
    ServiceCheckButton->onClick.Add(this, &Self::OnClickServiceMoveButton);
    ServiceMoveButton->onClick.Add(this, &Self::OnClickServiceMoveButton);
    PrivacyCheckButton->onClick.Add(this, &Self::OnClickPrivacyMoveButton);
    PrivacyMoveButton->onClick.Add(this, &Self::OnClickPrivacyMoveButton);
    PushButton->onClick.Add(this, &Self::OnClickPushButton);
    AllCheckButton->onClick.Add(this, &Self::OnClickAllCheckButton);
    ConfirmButton->onClick.Add(this, &Self::OnClickConfirmButton);
    WireClosing();
}

void CUIPrivacyServicePopup::Setup() {
    // A player who has never chosen counts as having push on, since the default is 1.
    isPushChecked = settings.GetInt(pushSetting, 1) == 1;
    const auto show = [](const Ref<Image>& mark, bool on) { mark->Object().SetActive(on); };
    show(ServiceCheckImage, isServiceChecked);
    show(PrivacyCheckImage, isPolicyChecked);
    show(PushCheckImage, isPushChecked);
    show(AllCheckImage, isServiceChecked && isPolicyChecked && isPushChecked);
    // Push is left out here: it counts for the mark of all three but is not needed to confirm.
    show(ConfirmActiveImage, isServiceChecked && isPolicyChecked);
    ServiceMoveButton->Object().SetActive(!PageOf("serviceUrl").empty());
    PrivacyMoveButton->Object().SetActive(!PageOf("privacyUrl").empty());
}

void CUIPrivacyServicePopup::OpenPage(const char* name) {
    if (const std::string page = PageOf(name); !page.empty()) application.OpenUrl(page);
}

void CUIPrivacyServicePopup::OnClickServiceMoveButton() {
    OpenPage("serviceUrl");
    // Set rather than toggled, so opening the document again cannot withdraw the consent. It is
    // set even when there is no page to open.
    isServiceChecked = true;
    Setup();
}

void CUIPrivacyServicePopup::OnClickPrivacyMoveButton() {
    OpenPage("privacyUrl");
    isPolicyChecked = true;
    Setup();
}

void CUIPrivacyServicePopup::OnClickServiceCheckButton() {
    isServiceChecked = !isServiceChecked;
    Setup();
}

void CUIPrivacyServicePopup::OnClickPrivacyCheckButton() {
    isPolicyChecked = !isPolicyChecked;
    Setup();
}

void CUIPrivacyServicePopup::OnClickPushButton() {
    // Stored at once, without waiting for the confirm button; Setup then refreshes isPushChecked
    // from the setting.
    settings.SetInt(pushSetting, !isPushChecked);
    Setup();
}

void CUIPrivacyServicePopup::OnClickAllCheckButton() {
    // Anything short of all three turns everything on: with only push off, the first tap ticks all
    // and a second clears all. The old state must be read before the marks are overwritten.
    const bool areAll = isServiceChecked && isPolicyChecked && isPushChecked;
    isServiceChecked = isPolicyChecked = !areAll;
    settings.SetInt(pushSetting, !areAll);
    Setup();
}

void CUIPrivacyServicePopup::OnClickBackButton() {
    OnConfirm = {};
    CPopupManager::Instance()->ClosePopup(this);
}

void CUIPrivacyServicePopup::OnClickConfirmButton() {
    // The close button also ends up here, so without both consents it shows this message and the
    // popup stays open.
    if (!isServiceChecked || !isPolicyChecked) return Game().ShowMsg(Localized("Msg_AcceptFirst"));
    OnConfirm.Take()();
    CPopupManager::Instance()->ClosePopup(this);
}

}  // namespace lamp
