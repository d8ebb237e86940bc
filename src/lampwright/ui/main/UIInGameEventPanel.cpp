/*
 * Treats five different event buttons as one list, so that setup and change notices run through
 * the same loops. A change in one of them is passed on through OnChangeContent, and the owner can
 * then ask IsActiveContent whether to make room.
 */
#include "lampwright/ui/main/UIInGameEventPanel.h"

namespace lamp {

DESCRIBE(UIInGameEventPanel, Component, rectTr, inGameHotTimeButton, inGameSuddenPackageButton,
         inGameSpecialEventButton, inGameAnniversaryEventButton, inGameNewbieRankButton)

std::vector<EventButton*> UIInGameEventPanel::Buttons() const {
    return {inGameHotTimeButton.Get(), inGameSuddenPackageButton.Get(), inGameSpecialEventButton.Get(),
            inGameAnniversaryEventButton.Get(), inGameNewbieRankButton.Get()};
}

void UIInGameEventPanel::Created() {
    for (EventButton* button : Buttons())
        button->OnChangeContent.Add(this, &UIInGameEventPanel::HandleChangeChildContent);
}

void UIInGameEventPanel::Setup() {
    for (EventButton* button : Buttons()) button->Setup();
}

// The newbie rank button is left out: alone it does not make this true, though its changes are
// still passed on.
bool UIInGameEventPanel::IsActiveContent() const {
    return inGameHotTimeButton->IsActiveContent() || inGameSuddenPackageButton->IsActiveContent() ||
           inGameSpecialEventButton->IsActiveContent() || inGameAnniversaryEventButton->IsActiveContent();
}

}  // namespace lamp
