#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/framework/MenuButtons.h"

namespace lamp {

// The jeweller's maze: each run makes one ring, necklace or earring, and is paid at the door.
class CUIInGameDungeonPopup_AccPanel : public ArrowTab {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;  // by kind
    std::vector<Ref<Text>> percentTexts;               // of each grade of a line
    int menuIdx = 0;

    void OnClickMenuButtons(int idx);
    void OnClickEntranceButton() override;
    void Created() override;

 protected:
    void ShowStep() override;
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;  // one of these
    Drops SweepRewards(const CDungeonDataBase& cleared) const override;
    std::vector<int> FoesOf(const CDungeonDataBase& shown) const override;
    std::string TaskOf(const CDungeonDataBase& shown) const override;
    void HandleSwept() override { Refresh(); }
    void BeginSweepLog() const override;  // of the goods it tells the ticket alone
    void SendSweepLog(double times, const Drops& gained) const override;

 private:
    AccItemType Kind() const { return static_cast<AccItemType>(menuIdx + 1); }
};

}  // namespace lamp
