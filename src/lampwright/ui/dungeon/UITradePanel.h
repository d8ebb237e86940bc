#pragma once
#include "lampwright/data/charts/Rows.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CGoodsData;

// Turns what repeated victories over a step bring into what its first one brings, as many whole units as the
// player can pay.
class UITradePanel : public Component {
 public:
    Ref<Text> curResourceCount;
    Ref<UIRewardItemCard> tradeRewardCard;
    Ref<Image> fillImage;  // towards the next unit
    const CGoodsData* resourceGoodsData = nullptr;
    const CGoodsData* targetGoodsData = nullptr;
    double NeedTradeGoodsCount = 200;
    const CDungeonOrcData* dungeonOrcData = nullptr;
    std::vector<CDropItemData> resultRewardItemDatas;  // of the last trade

    void Setup(const CDungeonOrcData* row);
    void Setup();
    void OnClickTradeButton();
    void Created() override;
};

}  // namespace lamp
