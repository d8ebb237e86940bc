#include "lampwright/ui/main/UIInGameEventPanel.h"

#include <utility>

namespace lamp {

DESCRIBE(UIInGameEventPanel, Component, rectTr, inGameHotTimeButton, inGameSuddenPackageButton,
         inGameSpecialEventButton, inGameNewbieRankButton)

void UIInGameEventPanel::Init() {
    if (std::exchange(bInitialized, true)) return;
    for (EventButton* button :
         std::initializer_list<EventButton*>{inGameHotTimeButton.Get(), inGameSuddenPackageButton.Get(),
                                             inGameSpecialEventButton.Get(), inGameNewbieRankButton.Get()})
        button->OnChangeContent.Add(this, &UIInGameEventPanel::HandleChangeChildContent);
}

void UIInGameEventPanel::Setup() {
    inGameHotTimeButton->Setup();
    inGameSuddenPackageButton->Setup();
    inGameSpecialEventButton->Setup();
    inGameNewbieRankButton->Setup();
}

bool UIInGameEventPanel::IsActiveContent() const {
    return inGameHotTimeButton->IsActiveContent() || inGameSuddenPackageButton->IsActiveContent() ||
           inGameSpecialEventButton->IsActiveContent();
}

}  // namespace lamp
