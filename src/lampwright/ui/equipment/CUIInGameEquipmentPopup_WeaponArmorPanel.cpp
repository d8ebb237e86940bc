#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WeaponArmorPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_WeaponArmorPanel, CUIPanelBase)
OPTIONAL_FIELDS(CUIInGameEquipmentPopup_WeaponArmorPanel, equipItemType)

}  // namespace lamp
