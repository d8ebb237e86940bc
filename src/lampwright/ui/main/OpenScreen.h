#pragma once
#include <string>

#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

struct CSuddenShopData;

// Opens a popup by name and sets it up. Where there is none of that name yet, the player is told so.
Ref<CBasicPopup> OpenScreen(const Ref<SceneObject>& layer, const std::string& popupName);

void OfferPackage(const CSuddenShopData* package);  // that package; none: nothing happens

// Other battles are finished first. Tells the player so.
bool MayOpenMenus();

}  // namespace lamp
