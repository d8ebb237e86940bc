#pragma once
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/ranking/RankingPanel.h"

namespace lamp {

struct CPvPGradeData;

class UIPvPRankingScorePanel : public Component {
 public:
    Ref<Image> iconImage;
    Ref<Text> tierText, curScoreText;

    void Setup(const CPvPGradeData* grade, int curScore);  // without a grade just the score
};

class ArenaPopup_RankingPanel : public RankingPanel {
 public:
    ArenaPopup_RankingPanel() : RankingPanel(RankType::PvPScore) {}
};

// The way to fight the likeness of another player, whose score is near the player's own.
class CUIInGameArenaPopup : public CBasicPopup {
 public:
    Ref<UIInGameItemButton> entranceButton;
    Ref<UIPvPRankingScorePanel> rankingScorePanel;
    Ref<ArenaPopup_RankingPanel> rakinglistPanel;
    Ref<Text> ArenaInfoText2, ArenaValueText;
    const CPvPGradeData* PvPData = nullptr;

    void Created() override;
    void Setup() override;
    void ShowNewDay() override { Setup(); }
    void OnClickEntranceButton();

 private:
    void ShowBonus();
    void Enter();
};

}  // namespace lamp
