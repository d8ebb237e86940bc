#pragma once
#include "lampwright/types/ItemTypes.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"

namespace lamp {

// All that the hero wears and collects, a tab for each kind. Every tab has a template and a class of its own,
// named UIInGameEquipmentPopup_..Panel, and saves for itself.
class CUIInGameEquipmentPopup : public FollowingScreen<CTabbedPopup> {
 public:
    enum Tab { Weapon, Armor, Suit, Wing, Costume, Gogo, Acc, Decoration, Aura };

    using CTabbedPopup::OnClickMenuButtons;
    void OnClickMenuButtons(EquipItemType equipItemType);  // to what is worn there, where it is chosen

    void Created() override;
    void Setup() override;

 protected:
    std::vector<int> GoodsOfTab() const override;
    std::string LockReason(int tab) const override;

 private:
    void HandleAddLevel() { SetupMenuButtons(); }  // may open one
};

}  // namespace lamp
