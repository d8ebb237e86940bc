/*
 * Shows and hides a popup and routes the controls that close it. The X, a tap beside the popup and
 * the back key meet in OnClickCloseButton, which goes to the popup manager; the manager updates
 * its lists and then calls ClosePopup here. With an animator, that only starts the closing
 * animation, and its finish event hides the popup through setVisible, which runs OnClosePopup.
 * Without one, the popup is hidden at once.
 */
#include "lampwright/ui/framework/CBasicPopup.h"

#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/ui/framework/CPopupAnimator.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"

namespace lamp {

DESCRIBE(CBasicPopup, Component)
OPTIONAL_FIELDS(CBasicPopup, touchPanel, closeButton, inGameTitlePanel, animTargetObj, animator)
DESCRIBE(CUIPanelBase, Component)

void CBasicPopup::Created() {
    if (!animator) {
        SceneObject& target = animTargetObj ? *animTargetObj : Object();
        animator = target.GetOrAdd<CPopupAnimator>();
    }
    WireClosing();
}

void CBasicPopup::WireClosing() {
    // A closeButton of the popup's own wins; the one in the title panel is taken only when there
    // is none.
    if (inGameTitlePanel && !closeButton) closeButton = inGameTitlePanel->CloseButton();
    if (closeButton) closeButton->onClick.Add(this, &CBasicPopup::OnClickCloseButton);
    if (touchPanel) touchPanel->onClick.Add(this, &CBasicPopup::OnClickTouchPanel);
}

bool CBasicPopup::isOpened() const {
    // With an animator its state decides, not the object: a popup that is closing is still active
    // but no longer counts as opened.
    if (!animator) return Object().IsActive();
    return animator->popupState == PopupState::Open || animator->popupState == PopupState::Opening;
}

bool CBasicPopup::isAnimating() const {
    return animator &&
           (animator->popupState == PopupState::Opening || animator->popupState == PopupState::Closing);
}

void CBasicPopup::setVisible(bool visible) {
    Object().SetActive(visible);
    // Taken first: the action may open this popup again and attach the next one.
    if (!visible) OnClosePopup.Take()();
}

void CBasicPopup::OnClickCloseButton() {
    CPopupManager::Instance()->ClosePopup(this);
}

void CBasicPopup::OnClickBackButton() {
    if (closeButton || touchPanel) OnClickCloseButton();
}

void CBasicPopup::ShowPopup() {
    CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::Popup);
    CSoundManager::Instance()->SetEffectSound(EffectSoundPlayType::InGame, false);
    hasChangedData = false;
    // The animator activates only its own object, which may be the one in animTargetObj, so the
    // popup itself is activated here.
    setVisible(true);
    // An animated closing switched this off, and a popup that is shown again would stay deaf to
    // touches.
    GetOrAdd<GroupOpacity>()->takesTouches = true;
    if (animator) animator->RunAnimation();
}

void CBasicPopup::ClosePopup() {
    // Comes before the check for a hidden popup, so a change is saved even then; clearing the flag
    // keeps a second call from saving again.
    if (hasChangedData) Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    hasChangedData = false;
    if (!Object().IsActive()) return;
    if (!animator) {
        setVisible(false);
        return;
    }
    GetOrAdd<GroupOpacity>()->takesTouches = false;  // what lies behind it hears them at once
    animator->actAnimationEscapeFinish.Add(this, &CBasicPopup::HandleAnimFinishAfterClose);
    animator->StopAnimation();
}

void CUIPanelBase::ShowPanel() {
    hasChangedData = false;
    Object().SetActive(true);
    Setup();
}

void CUIPanelBase::ClosePanel() {
    hasChangedData = false;
    Object().SetActive(false);
}

}  // namespace lamp
