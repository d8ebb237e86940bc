#pragma once
#include "lampwright/ui/framework/ItemCards.h"

namespace lamp {

// Draws so many at once, for goods of the draw's own kind. Its owner hears the click, takes Cost() of
// GoodsData() and sets the button up again, so that the price tells whether the next draw can be paid:
//     <UIInGameSummonButton id="summonButtons" style="accent"/>
class UIInGameSummonButton : public UIInGameItemButton {
 public:
    SummonType summonType = SummonType::Weapon;
    const CGoodsData* goodsData = nullptr;
    double cost = 100;
    int summonCount = 1;

    using UIInGameItemButton::Setup;
    void Setup(SummonType type, int idx);  // idx: which of the kind's sizes

    const CGoodsData* GoodsData() const { return goodsData; }
    double Cost() const { return cost; }
    int SummonCount() const { return summonCount; }
};

}  // namespace lamp
