#include "lampwright/ui/settings/CUIInGameSettingPopup.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

DESCRIBE(CUIInGameSettingPopup, CBasicPopup, touchPanel, bgImage, menuPanel, menuButtons, inGameTitlePanel,
         gameSettingPanel, accountSettingPanel)

// In parts with templates of their own.
static void Label(const Ref<Text>& text, const char* key) {
    text->GetOrAdd<UILocalizeText>()->SetStringToUseLocalizeKey(key);
}

void CUIInGameSettingPopup::Init() {
    if (bInitialized) return;
    inGameTitlePanel->Init();
    inGameTitlePanel->titleIconImage->SetPictureByName("Gear");
    Label(inGameTitlePanel->titleText, "Title_Setting");
    closeButton = inGameTitlePanel->CloseButton();
    touchPanel->onClick.Add(this, &CUIInGameSettingPopup::OnClickCloseButton);
    closeButton->onClick.Add(this, &CUIInGameSettingPopup::OnClickCloseButton);
    ListenToEach(menuButtons, this, &CUIInGameSettingPopup::OnClickMenuButtons);
    constexpr const char* tabs[] = {"Tab_Setting_Game", "Tab_Setting_Account"};
    for (int i = 0; i < static_cast<int>(menuButtons.size()); ++i) {
        Label(menuButtons[i]->text, tabs[i]);
        menuButtons[i]->SetActiveOnImage(i == iMenuIdx, false);
    }
    gameSettingPanel->Object().SetActive(false);
    accountSettingPanel->Object().SetActive(false);
    CBasicPopup::Init();
}

void CUIInGameSettingPopup::Setup() {
    InitOnce();
    const Ref<CUIPanelBase> panel =
        iMenuIdx == 0 ? Ref<CUIPanelBase>(gameSettingPanel) : Ref<CUIPanelBase>(accountSettingPanel);
    if (panel == CurOpenedPanel) return panel->Refresh();
    if (CurOpenedPanel) CurOpenedPanel->ClosePanel();
    CurOpenedPanel = panel;
    panel->ShowPanel();
}

void CUIInGameSettingPopup::OnClickMenuButtons(int idx) {
    if (idx < 0 || idx >= static_cast<int>(menuButtons.size())) return;
    menuButtons[iMenuIdx]->SetActiveOnImage(false);
    iMenuIdx = idx;
    menuButtons[iMenuIdx]->SetActiveOnImage(true);
    Setup();
}

void CUIInGameSettingPopup::OnClickCloseButton() {
    CPopupManager::Instance()->ClosePopup(this);
}

}  // namespace lamp
