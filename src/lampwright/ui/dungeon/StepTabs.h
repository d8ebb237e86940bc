#pragma once
#include "engine/ui/Layout.h"
#include "lampwright/data/charts/DungeonRow.h"
#include "lampwright/ui/dungeon/DungeonTab.h"
#include "lampwright/ui/dungeon/UIDungeonPlace.h"
#include "lampwright/ui/dungeon/UIInGameDungeonDifficultCard.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A tab of a content that is climbed step by step: who waits at the step that is shown, how long he may take,
// and what it brings. The player may choose any step up to the next one.
class StepTab : public DungeonTab {
 public:
    Ref<Text> difficultTypeText, difficultText, timeInfoText, killCountText, descText, clearedText;
    Ref<Image> titlePanel;  // red where the ladder has begun anew
    Ref<UIDungeonPlace> place;
    std::vector<Ref<UIRewardItemCard>> uiRewardItemCards;

 protected:
    void ShowStep() override;
    void Choose(const CDungeonDataBase* chosen);  // none changes nothing
    StepLadder Band() const;                      // the shown step's half of the ladder

    virtual std::vector<int> FoesOf(const CDungeonDataBase& shown) const { return shown.Foes(); }
    virtual std::string TaskOf(const CDungeonDataBase& shown) const;  // "Defeat 12 foes"
    static std::string KillText(int kills);
    void ShowReceived(bool areReceived);  // the rewards
    void CloseCleared();                  // where a step is won only once
    // A row of a list comes to its middle, where the list is long enough.
    static void Centre(const ScrollView& list, int row, size_t rows);
};

// It shows the steps as a ladder, the first one lowest. Templates: like="LadderTab".
class LadderTab : public StepTab {
 public:
    Ref<ScrollView> difficultScrollRect;
    std::vector<Ref<UIInGameDungeonDifficultCard>> difficultCardList;

    void OnClickDifficultCard(int idx);

 protected:
    void ShowStep() override;
    void MoveToStep() override;

 private:
    void SetDifficultPanel();
};

// It walks along the steps with two arrows. Templates: like="ArrowTab", which leaves room at the left for
// what the tab has of its own, or like="WideArrowTab".
class ArrowTab : public StepTab {
 public:
    Ref<Button> leftButton, rightButton;

    void OnClickLeftButton() { Choose(Neighbour(-1)); }
    void OnClickRightButton() { Choose(Neighbour(1)); }
    void Created() override;

 protected:
    void ShowStep() override;

 private:
    const CDungeonDataBase* Neighbour(int side) const;  // none that he may enter
};

class WideArrowTab final : public ArrowTab {};

}  // namespace lamp
