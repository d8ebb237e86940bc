#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

// Counts down to the beginning or the end of the golden hours, and tells when they are.
class CUIInGameHotTimePopup : public CBasicPopup {
 public:
    Ref<UiFigure> SG;
    Ref<Text> timeText;
    Ref<UIListRow> weekdayRow, weekendRow;

    void Setup() override;
    void LateFrame() override;

 private:
    void ShowTime();
};

}  // namespace lamp
