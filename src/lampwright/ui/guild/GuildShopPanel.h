#pragma once
#include "lampwright/ui/store/ShopTab.h"

namespace lamp {

// What the guild sells, until the week ends.
class CUIInGameGuildPopup_GuildShopPanel : public ShopTab {
 public:
    Ref<Text> remainTimeText;

    void LateFrame() override;

 protected:
    Rows RowsOnSale() const override;
};

}  // namespace lamp
