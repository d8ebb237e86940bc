/*
 * Puts the title screen and its popups into fixed states for display, with the start held back.
 * The scene samples take the panel from Halted and mostly drive it through the methods its buttons
 * use, so the checks in those methods apply here as well.
 */
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/title/CUINicknamePopup.h"
#include "lampwright/ui/title/CUIPrivacyServicePopup.h"
#include "lampwright/ui/title/TitleManager.h"
#include "lampwright/ui/title/UITitlePanel.h"
#include "lampwright/ui/title/UITitleServerPanel.h"

namespace lamp {

// The start does not go on by itself.
static Ref<UITitlePanel> Halted() {
    // Ends the one-second wait that would otherwise call PlayGame and reset the panel.
    TitleManager::Instance()->StopAllRoutines();
    const Ref<UITitlePanel> panel = TitleManager::Instance()->titlePanel();
    panel->CloseAllButtons();
    return panel;
}

SAMPLE(TitleScene.SignIn, [](Ref<UITitleManager>) { Halted()->OnClickCustomLoginButton(); })

SAMPLE(TitleScene.SignUp, [](Ref<UITitleManager>) {
    const Ref<UITitlePanel> panel = Halted();
    panel->OnClickCustomLoginButton();
    panel->UICustomLoginPanel->inputField_id->SetText("keeper");
    panel->UICustomLoginPanel->inputField_pw->SetText("secret");
    // This begins as a login; the sign-up question follows when the backend does not know the ID.
    // Both fields need text, or the click stops at the empty one.
    panel->UICustomLoginPanel->OnClickLoginButton();
})

SAMPLE(TitleScene.Servers, [](Ref<UITitleManager>) {
    for (int number = 1; number <= 5; ++number) {
        auto server = std::make_unique<CServerData>();
        server->Server = number;
        server->Open = OpenType::Open;
        ServerDataList().push_back(Charts().Keep(std::move(server)));
    }
    const Ref<UITitlePanel> panel = Halted();
    // TitleManager counts a server below 1 as none chosen, so 0 shows the panel as a new player
    // meets it.
    panel->ShowServerPanel(0, {});
    panel->ServerPanel->OnClickServerListPanel();
})

SAMPLE(TitleScene.Loading, [](Ref<UITitleManager>) {
    const Ref<UITitlePanel> panel = Halted();
    panel->LoadingText->text = "42%";
    panel->LoadingImage->fill = 0.42f;
})

SAMPLE(UINicknamePopup, [](Ref<CUINicknamePopup> popup) { popup->Setup(true, {}); })

SAMPLE(UIPrivacyServicePopup, [](Ref<CUIPrivacyServicePopup> popup) { popup->Setup(); })

SAMPLE(UITitleServerButton, [](Ref<UITitleServerButton> button) { button->Setup(ServerType::GLOBAL, true); })

}  // namespace lamp
