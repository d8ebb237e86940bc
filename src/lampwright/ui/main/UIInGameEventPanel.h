#pragma once
#include "lampwright/ui/main/EventButtons.h"

namespace lamp {

// The events that are on, side by side.
class UIInGameEventPanel : public Component {
 public:
    Ref<Rect> rectTr;
    Ref<UIInGameHotTimeButton> inGameHotTimeButton;
    Ref<UIInGameSuddenPackageButton> inGameSuddenPackageButton;
    Ref<UIInGameSpecialEventButton> inGameSpecialEventButton;
    Ref<UIInGameAnniversaryEventButton> inGameAnniversaryEventButton;
    Ref<UIInGameNewbieRankButton> inGameNewbieRankButton;
    Event<> OnChangeContent;

    void Created() override;
    void Setup();
    bool IsActiveContent() const;  // something is shown that others make room for
    void HandleChangeChildContent() { OnChangeContent.Raise(); }

 private:
    std::vector<EventButton*> Buttons() const;
};

}  // namespace lamp
