#pragma once
#include <vector>

#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup_AccountSettingPanel.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup_GameSettingPanel.h"

namespace lamp {

// The settings: of the game, and of the account. It opens on the tab that was last shown.
class CUIInGameSettingPopup : public CBasicPopup {
 public:
    Ref<Button> touchPanel, closeButton;
    Ref<Image> bgImage;
    Ref<SceneObject> menuPanel;
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    Ref<UIInGameTitlePanel> inGameTitlePanel;
    Ref<CUIInGameSettingPopup_GameSettingPanel> gameSettingPanel;
    Ref<CUIInGameSettingPopup_AccountSettingPanel> accountSettingPanel;
    int iMenuIdx = 0;
    Ref<CUIPanelBase> CurOpenedPanel;

    void OnClickMenuButtons(int idx);
    void OnClickCloseButton();

    void Init() override;
    void Setup() override;
    void Refresh() override { Setup(); }
    void OnClickBackButton() override { OnClickCloseButton(); }
};

}  // namespace lamp
