/*
 * Opens popups by name and decides what the current battle lets through. OpenScreen gives the
 * popup back, or null, so callers must check before they go on to a tab.
 */
#include "lampwright/ui/main/OpenScreen.h"

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/ResultScreen.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

Ref<CBasicPopup> OpenScreen(const Ref<SceneObject>& layer, const std::string& popupName) {
    const Ref<CBasicPopup> popup = CPopupManager::Instance()->ShowPopup<CBasicPopup>(layer, popupName);
    // An empty name ends quietly with null; any other name that brings no popup also brings the
    // message.
    if (popup)
        popup->Setup();
    else if (!popupName.empty())
        AlertText("Msg_ScreenToCome");
    return popup;
}

void OfferPackage(const CSuddenShopData* package) {
    const Ref<InGameSceneManager> battle = InGameSceneManager::Instance();
    if (!package || !battle) return;
    // Off the road the package is left with the battle manager and no popup opens here.
    if (!IsOnTheRoad(battle->CurInGameType)) return battle->OfferOnTheRoad(package);
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const auto popup = root->ShowPopup<CBasicPopup>(root->SubPopupPanel, "UIInGameSuddenPackagePopup");
    if (auto* screen = dynamic_cast<PackageScreen*>(popup.Get())) screen->Setup(package);
}

// Needs a scene manager to exist. A refusal has already been explained to the player, so callers
// only have to stop.
bool MayOpenMenus() {
    if (IsOnTheRoad(InGameSceneManager::Instance()->CurInGameType)) return true;
    AlertText("Msg_DoNotEnter");
    return false;
}

}  // namespace lamp
