#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

// The planets, each a ladder of its own that opens when the one before it is cleared. The tab always shows
// the one that is being climbed; once all are cleared, the player may look at any.
class CUIInGameDungeonPopup_UniversePanel : public StepTab {
 public:
    std::vector<Ref<UIInGameMenuButton_Universe>> menuButtons;  // in the order of UniverseType
    std::vector<Ref<UIInGameStatCard>> inGameStatCardList;      // won so far
    Ref<ScrollView> planetScroll;
    Ref<SceneObject> wonPanel;  // around them
    int menuIdx = 0;

    void Created() override;
    void OnClickMenuButtons(int idx);

 protected:
    const CDungeonDataBase* StepToShow() const override;
    void ShowStep() override;
    void MoveToStep() override { Centre(*planetScroll, menuIdx, menuButtons.size()); }
    std::string TaskOf(const CDungeonDataBase& shown) const override;  // what it brings besides items

 private:
    void SetupMenuPanel();
    void SetupStatsInfoPanel();
};

}  // namespace lamp
