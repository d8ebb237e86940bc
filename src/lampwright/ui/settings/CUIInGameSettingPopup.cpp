/*
 * Describes the settings popup and its two panels; CTabbedPopup does the rest.
 */
#include "lampwright/ui/settings/CUIInGameSettingPopup.h"

namespace lamp {

DESCRIBE(CUIInGameSettingPopup, CTabbedPopup, gameSettingPanel, accountSettingPanel)

}  // namespace lamp
