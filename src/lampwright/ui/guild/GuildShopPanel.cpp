/*
 * Gives the common shop tab the open rows of the guild's shop, and writes the time until the
 * weekly reset anew in every late frame.
 */
#include "lampwright/ui/guild/GuildShopPanel.h"

#include "engine/base/Strings.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

DESCRIBE(CUIInGameGuildPopup_GuildShopPanel, ShopTab, remainTimeText)

ShopTab::Rows CUIInGameGuildPopup_GuildShopPanel::RowsOnSale() const {
    return OpenRows(ShopItemDataList(), ShopType::Guild);
}

void CUIInGameGuildPopup_GuildShopPanel::LateFrame() {
    CTimeManager& time = ServerClock();
    // Both times come from the server's clock: a reset at 1000 seen at 400 leaves 600.
    const int64_t left =
        time.GetNextWeeklyResetTimeStamp(time.GetCurrentDateTime()) - time.GetCurrentTimeStamp();
    remainTimeText->text = Format("{0} : {1}", Localized("Name_UntilReset"),
                                  CGameUtils::ConvertTimeToString(static_cast<float>(left), 3));
}

}  // namespace lamp
