#pragma once
#include "lampwright/types/ItemTypes.h"
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// Weapons or armour: find, wear, enhance, merge and awaken them.
class CUIInGameEquipmentPopup_WeaponArmorPanel : public CUIPanelBase {
 public:
    EquipItemType equipItemType = EquipItemType::Weapon;
};

}  // namespace lamp
