/*
 * Keeps popups in an opened and a closed list and reuses closed ones instead of copying their
 * template again. Showing by name returns a popup that is already open; otherwise it takes one
 * from the closed list or creates it, and Open appends it to the opened list and calls its
 * ShowPopup. Closing moves it to the closed list first and then calls its ClosePopup, which may
 * still be animating when the call returns. The order of the opened list matters, because its last
 * entry gets the back key.
 */
#include "lampwright/ui/framework/CPopupManager.h"

#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/ui/framework/CPopupAnimator.h"

namespace lamp {

Ref<CBasicPopup> CPopupManager::Find(const PopupList& list, const std::string& popupName) {
    for (const Ref<CBasicPopup>& popup : list)
        if (popup && popup->PopupName == popupName) return popup;
    return {};
}

bool CPopupManager::isOpened(const std::string& popupName) const {
    return std::any_of(OpenedPopupList.begin(), OpenedPopupList.end(), [&](const Ref<CBasicPopup>& popup) {
        // Being listed is not enough: the popup itself must also say that it is open or opening.
        return popup && popup->PopupName == popupName && popup->isOpened();
    });
}

void CPopupManager::MoveTo(const Ref<SceneObject>& parent, const Ref<CBasicPopup>& popup) {
    SceneObject& object = popup->Object();
    if (object.Parent() != parent) object.SetParent(parent, Keep::World);
    object.ToFront();
}

Ref<CBasicPopup> CPopupManager::Create(const Ref<SceneObject>& parent, const std::string& popupName) {
    const Ref<SceneObject> origin = CAssetBundleManager::Instance()->GetAssetGameObject("Popup", popupName);
    if (!origin) return {};
    const Ref<CBasicPopup> popup = SceneObject::Copy(origin, parent)->Get<CBasicPopup>();
    // Find compares this name, so a popup without it could not be found again for reuse or
    // closing.
    popup->PopupName = popupName;
    return popup;
}

Ref<CBasicPopup> CPopupManager::Show(const Ref<SceneObject>& parent, const std::string& popupName) {
    if (popupName.empty()) return {};
    // An open popup is handed back as it is: its ShowPopup does not run again, and it keeps its
    // place in the list.
    if (isOpened(popupName)) return Find(OpenedPopupList, popupName);
    Ref<CBasicPopup> popup = Find(ClosedPopupList, popupName);
    if (popup) {
        MoveTo(parent, popup);
        std::erase(ClosedPopupList, popup);
    } else {
        popup = Create(parent, popupName);
    }
    if (popup) Open(popup);
    return popup;
}

// Gets a popup ready without opening it. A new one is in neither list and a kept one stays in the
// closed list, until ShowPopup is called with the reference and Open lists it.
Ref<CBasicPopup> CPopupManager::Prepare(const Ref<SceneObject>& parent, const std::string& popupName) {
    if (popupName.empty()) return {};
    if (isOpened(popupName)) return Find(OpenedPopupList, popupName);
    const Ref<CBasicPopup> popup = Find(ClosedPopupList, popupName);
    if (!popup) return Create(parent, popupName);
    MoveTo(parent, popup);
    return popup;
}

Ref<CBasicPopup> CPopupManager::ShowPopup(const Ref<CBasicPopup>& popup) {
    if (!popup) return {};
    popup->Object().ToFront();
    // Only a popup in the middle of opening is left alone, being both animating and opened. One
    // that is fully open or closing goes through Open again.
    if (!popup->isAnimating() || !popup->isOpened()) Open(popup);
    return popup;
}

// One that is still closing opens again: its animator starts afresh from any state.
void CPopupManager::Open(const Ref<CBasicPopup>& popup) {
    // Removed from both lists first, so that it is listed once, at the end, even if it was open
    // already.
    std::erase(OpenedPopupList, popup);
    std::erase(ClosedPopupList, popup);
    OpenedPopupList.push_back(popup);
    popup->ShowPopup();
}

void CPopupManager::ClosePopup(const std::string& popupName) {
    ClosePopup(Find(OpenedPopupList, popupName));
}

void CPopupManager::ClosePopup() {
    if (!OpenedPopupList.empty()) ClosePopup(OpenedPopupList.back());
}

void CPopupManager::ClosePopup(const Ref<CBasicPopup>& given) {
    // A copy, because the argument may be an element of OpenedPopupList, as when the last popup is
    // closed; the erase below would change it under our hands.
    const Ref<CBasicPopup> popup = given;
    if (!popup) return;
    // Listed as closed before it closes: an action that runs at its end may ask for it again.
    std::erase(OpenedPopupList, popup);
    std::erase(ClosedPopupList, popup);
    ClosedPopupList.push_back(popup);
    popup->ClosePopup();
    // Each popup shown switches the in-game sounds off; they come back only when none is left
    // open.
    if (OpenedPopupList.empty()) CSoundManager::Instance()->SetEffectSound(EffectSoundPlayType::InGame, true);
}

void CPopupManager::CloseAllPopup() {
    // Walks a copy, since ClosePopup erases from the list itself.
    const PopupList opened = OpenedPopupList;
    for (const Ref<CBasicPopup>& popup : opened) {
        if (!popup || popup->PopupName == powerSavePopup) continue;
        // Out of sight at once: when the dark has cleared, another place is there.
        if (popup->animator && popup->animator->canvasGroup) popup->animator->canvasGroup->opacity = 0;
        ClosePopup(popup);
    }
}

void CPopupManager::OnClickBackButton() {
    if (!OpenedPopupList.empty() && OpenedPopupList.back()) OpenedPopupList.back()->OnClickBackButton();
}

void CPopupManager::ReleaseAllPopup() {
    // Closing first moves popups into the closed list, and the loop then destroys what is there.
    CloseAllPopup();
    for (const Ref<CBasicPopup>& popup : ClosedPopupList)
        if (popup) popup->Object().Destroy();
    OpenedPopupList.clear();
    ClosedPopupList.clear();
}

}  // namespace lamp
