#include "lampwright/ui/main/LaterPanels.h"

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameAdBuffPanel, Component)
DESCRIBE(UIInGameChatPanel, Component)
DESCRIBE(UIInGameExpandMenuPanel, Component, saveButton, settingButton, craftButton,
         craftLockPanel)
DESCRIBE(UIGuideQuestPanel, Component, button)
DESCRIBE(UIInGameEventPanel, Component)

Ref<CBasicPopup> OpenScreen(const Ref<SceneObject>& layer, const std::string& popupName) {
    const Ref<CBasicPopup> popup = CPopupManager::Instance()->ShowPopup<CBasicPopup>(layer, popupName);
    if (popup)
        popup->Setup();
    else if (!popupName.empty())
        UIInGameManager::Instance()->ShowAlertMsg(Localized("Msg_ScreenToCome"));
    return popup;
}

void UIInGameExpandMenuPanel::Init() {
    saveButton->onClick.Add(this, &UIInGameExpandMenuPanel::OnClickSave);
    settingButton->onClick.Add(this, &UIInGameExpandMenuPanel::OnClickSettings);
    craftButton->onClick.Add(this, &UIInGameExpandMenuPanel::OnClickCraft);
}

void UIInGameExpandMenuPanel::Setup() {
    craftLockPanel->SetLevelLock(Charts().SystemScriptableData.CraftJoinLockLevel);
    craftLockPanel->Setup();
}

void UIInGameExpandMenuPanel::OnClickCraft() {
    OpenScreen(UIInGameManager::Instance()->MainPopupPanel, "UIInGameCraftPopup");
}

void UIInGameExpandMenuPanel::OnClickSettings() {
    OpenScreen(UIInGameManager::Instance()->MainPopupPanel, "UIInGameSettingPopup");
}

void UIInGameExpandMenuPanel::OnClickSave() {
    InGameSceneManager::Instance()->SaveInGameData();
}

}  // namespace lamp
