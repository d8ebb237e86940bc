#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

// The hero as he is dressed, his name, level and strength. It follows all of them while it is shown.
class CUIInGameCharacterPopup_CharacterPanel : public FollowingScreen<CUIPanelBase> {
 public:
    Ref<UiFigure> SG, AuraSG;
    Ref<Text> levelText, nicknameText, atkCPText, defCPText, totalCPText;
    Ref<Button> nicknameChangeButton, showDetailStatButton;
    std::vector<Ref<UIInGameStatCard>> uiInGameStatCards;

    void Created() override;
    void Setup() override;

 private:
    void SetupLevelPanel();
    void SetupNicknamePanel();
    void HandleChangeStatus();
    void HandleAddLevel() { SetupLevelPanel(); }
    void OnClickNicknameChangeButton();
    void OnClickShowDetailStatButton();
};

// All stats of the hero.
class CUIInGameCharacterStatPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameStatCard>> defaultInfoCards, detailInfoCardList;

    void Setup() override;
    void Refresh() override { Setup(); }
};

}  // namespace lamp
