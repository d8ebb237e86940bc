/*
 * Builds the companions' screen from the general summoning panel, shop tab and tabbed popup, each
 * of which asks these classes for the parts that differ.
 */
#pragma once
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/store/ShopTab.h"
#include "lampwright/ui/summon/SummoningPanel.h"

namespace lamp {

// Summons companions; each comes with fragments.
class CUIInGamePartnerPopup_SummonPanel : public SummoningPanel {
 public:
    CUIInGamePartnerPopup_SummonPanel() : SummoningPanel(SummonType::Partner) {}

 protected:
    void AddBonus(CSummonRewardData& rewards, int draws) const override;
};

// Sells companions for fragments.
class CUIInGamePartnerPopup_ShopPanel : public ShopTab {
    // HowMany is left at Asked, so where the price is in goods the player chooses how many.
    Rows RowsOnSale() const override;
};

// The companions' screen.
class CUIInGamePartnerPopup : public CTabbedPopup {
    std::vector<int> GoodsOfTab() const override {
        // menuIdx counts tabs from 0; tab 2 falls through to the empty list and shows no goods.
        if (menuIdx == 0) return {DataId::PartnerSummon, DataId::PartnerFrag};
        if (menuIdx == 1) return {DataId::PartnerFood, DataId::AwakeningDice};
        if (menuIdx == 3) return {DataId::PartnerFrag};
        return {};
    }
};

}  // namespace lamp
