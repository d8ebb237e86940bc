#pragma once
#include <string>

#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

struct CSuddenShopData;

// Opens a popup by name and sets it up. Where there is none of that name yet, the player is told so.
Ref<CBasicPopup> OpenScreen(const Ref<SceneObject>& layer, const std::string& popupName);

// That package, now or as soon as the hero is on the road and nothing else is open. None: nothing happens.
void OfferPackage(const CSuddenShopData* package);

// Other battles are finished first. Tells the player so.
bool MayOpenMenus();

}  // namespace lamp
