#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"

namespace lamp {

struct CCharacterEnhanceDataBase;

// The gate: each step that falls makes the hero stronger by itself, and what sweeps bring raises a second
// stat, as long as its button is held.
class CUIInGameDungeonPopup_PenetPanel : public ArrowTab {
 public:
    Ref<Text> curDamageStatNameTxt, curDamageStatValueTxt,
        getDamageStatValueTxt;  // now, and after the next step
    Ref<Text> getAttackStatNameTxt, getAttackStatValueTxt;
    Ref<UIInGameItemButton> upgradeButton;
    Ref<UIButtonCtrl> upgradeButtonCtrl;
    Event<> OnEnhance;

    void Created() override;
    std::vector<int> GoodsOfTab() const override;
    void PointerDownUpgradeButton();

 protected:
    void ShowStep() override;
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;
    std::vector<int> FoesOf(const CDungeonDataBase& shown) const override;
    std::string TaskOf(const CDungeonDataBase& shown) const override;
    void HandleSwept() override { SetupUpgradePanel(); }

 private:
    void SetupRewardStatPanel();
    void SetupUpgradePanel();
};

}  // namespace lamp
