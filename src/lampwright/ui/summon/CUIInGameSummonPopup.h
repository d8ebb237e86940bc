#pragma once
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/summon/SummoningPanel.h"

namespace lamp {

// Summons weapons, armour or skills. Each summon brings the kind's level forward, with it come better chances
// and rewards. One that fills a level on its way is drawn from both levels' chances.
class CUIInGameSummonPopup_SummonPanel : public SummoningPanel {
 public:
    std::vector<Ref<UIRewardCard>> levelRewardCards;
    Ref<Text> levelText, gaugeText;
    Ref<Image> gaugeImage;
    const CSummonData* receivedRewardSummonData = nullptr;  // the level whose reward is shown

    CUIInGameSummonPopup_SummonPanel() : SummoningPanel(SummonType::Weapon) {}

    void OnClickLevelRewardButton(int card);

    void Created() override;
    void Setup() override;

 protected:
    SummonDraws::Draws Draw(int count) override;
};

// Where weapons, armour, skills and runes are summoned.
class CUIInGameSummonPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<CUIInGameSummonPopup_SummonPanel> summonPanel;

    void Created() override;
    void Setup() override;

 protected:
    Ref<CUIPanelBase> GetPanel() const override;
    std::vector<int> GoodsOfTab() const override;
    bool HasRedDot(int tab) const override;

 private:
    static constexpr int runeTab = 3;  // the tabs before it share a panel
    void HandleChangeReceiveReward() { SetupMenuButtons(); }
};

}  // namespace lamp
