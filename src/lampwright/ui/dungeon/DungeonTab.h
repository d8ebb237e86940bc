#pragma once
#include <vector>

#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/ui/dungeon/StepLadder.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

class CUIInGameCalculatorPopup;

// The base of every tab of the dungeon popup: the door to one content. It shows a step, enters it with the
// loadout that the player has chosen for that world, and sweeps the highest cleared one for its rewards.
//
// Templates begin with like="DungeonTab", which brings the buttons at the foot; most tabs derive from one of
// StepTabs.h. What a tab says of its own is in the methods below Refresh.
class DungeonTab : public CUIPanelBase {
 public:
    int worldId = 0;             // whose door it is; both are set in the popup's template
    bool sweepIsAClear = false;  // for quests; it always counts as a visit
    Ref<UILabelButton> presetButton;
    Ref<UIInGameItemButton> sweepButton, entranceButton;
    std::vector<Ref<Image>> placeImages;  // behind everything: the sky, the floor and the slope of the world
    const CWorldData* worldData = nullptr;
    const CDungeonDataBase* step = nullptr;  // what is shown; none: there is nothing to enter

    void Setup(const CWorldData* world);          // at the step that is next
    void ShowAgain();                             // at the step that the player has chosen
    virtual std::vector<int> GoodsOfTab() const;  // counted in the header
    void ClickPresetButton();
    virtual void OnClickEntranceButton();
    virtual void OnClickSweepButton();

    void Created() override;
    void Refresh() override { Setup(worldData); }
    using CUIPanelBase::Setup;

 protected:
    virtual const CDungeonDataBase* StepToShow() const;
    virtual void ShowStep() = 0;
    virtual void MoveToStep() {}  // lists begin where the player stands; what he taps moves none
    virtual Drops RewardsOf(const CDungeonDataBase& cleared) const;  // of one run

    virtual const CDungeonDataBase* StepToSweep() const;  // none: nothing is cleared yet
    virtual Drops SweepRewards(const CDungeonDataBase& cleared) const { return RewardsOf(cleared); }
    // What so many runs bring, where chance decides it.
    virtual Drops SweepGains(double /*times*/, const Drops& promised) const { return promised; }
    virtual void TellQuests(double times) const;
    virtual void HandleSwept() {}
    virtual void BeginSweepLog() const;  // before anything is paid
    virtual void SendSweepLog(double times, const Drops& gained) const;

    const CItemDataBase* Ticket() const;  // none: entering is free
    bool CanPay() const;                  // or tells the player

 private:
    void ShowFoot();
    void Sweep();
    Ref<CUIInGameCalculatorPopup> calculator;
};

}  // namespace lamp
