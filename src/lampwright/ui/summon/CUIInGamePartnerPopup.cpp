/*
 * Supplies what the partner tabs add to their general bases: the bonus of a summons and the rows
 * on sale.
 */
#include "lampwright/ui/summon/CUIInGamePartnerPopup.h"

#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGamePartnerPopup_SummonPanel, SummoningPanel)
DESCRIBE(CUIInGamePartnerPopup_ShopPanel, ShopTab)
DESCRIBE(CUIInGamePartnerPopup, CTabbedPopup)

void CUIInGamePartnerPopup_SummonPanel::AddBonus(CSummonRewardData& rewards, int draws) const {
    // Grows with the draws: ten draws at a value of 3 add 30 fragments.
    rewards.AddRewardData(Items().GetItemData(DataId::PartnerFrag),
                          draws * Tunables().Partner_Summon_105_Value);
}

ShopTab::Rows CUIInGamePartnerPopup_ShopPanel::RowsOnSale() const {
    // Rows are not filtered by Open here.
    return RowsOf(PartnerShopDataList());
}

}  // namespace lamp
