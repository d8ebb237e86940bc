#pragma once
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/growth/CharacterOverview.h"

namespace lamp {

// Everything by which the hero himself grows, a tab for each way; beside most of them he stands and shows
// what it did.
class CUIInGameCharacterPopup : public FollowingScreen<CTabbedPopup> {
 public:
    enum Tab {
        Enhance,
        StatPoint,
        StatPoint2,
        Awaken,
        Relic,
        CharGrade,
        Body,
        Atlas,
        JewelStat,
        CloverStat,
        Orc,
        SuperAwaken,
        Essence
    };

    Ref<CUIInGameCharacterPopup_CharacterPanel> CharacterPanel;

    void Created() override;
    void Setup() override;
    void ShowOverview(bool isShown);  // a tab with parts of its own decides for itself

 protected:
    std::vector<int> GoodsOfTab() const override;
    bool HasRedDot(int tab) const override;

 private:
    void HandleChangedCanEnhanceData() { SetupMenuButtons(); }
};

}  // namespace lamp
