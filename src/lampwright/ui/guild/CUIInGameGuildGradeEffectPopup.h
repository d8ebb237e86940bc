#pragma once
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

// What each grade of a guild gives to its members, to leaf through.
class CUIInGameGuildGradeEffectPopup : public CBasicPopup {
 public:
    Ref<Button> leftButton, rightButton;
    Ref<UIGuildGradeBadge> gradeBadge;
    std::vector<Ref<UIInGameStatCard>> uiInGameStatCards;

    void Setup(int gradeType);
    void OnClickLeftButton() { Setup(grade - 1); }
    void OnClickRightButton() { Setup(grade + 1); }

    using CBasicPopup::Setup;
    void Created() override;

 private:
    int grade = 0;
};

}  // namespace lamp
