#pragma once
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup_AccountSettingPanel.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup_GameSettingPanel.h"

namespace lamp {

// The settings: of the game, and of the account.
class CUIInGameSettingPopup : public CTabbedPopup {
 public:
    Ref<CUIInGameSettingPopup_GameSettingPanel> gameSettingPanel;
    Ref<CUIInGameSettingPopup_AccountSettingPanel> accountSettingPanel;
};

}  // namespace lamp
