#pragma once
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// The excavation, in the battle scene: a box for each minute since the player last emptied it, up to some
// hours' worth. It has no timer; who shows the boxes asks for them.
class InGameRelicManager : public Component {
 public:
    static Ref<InGameRelicManager> Instance() { return instance; }

    std::vector<CDropItemData> CanReceiveItems;  // the boxes that wait
    Event<> OnChangeReceiveItem;

    void Setup();
    // Draws the boxes that are due. False in the first minute.
    bool CheckAndAddReceiveItems(bool savesData);
    std::vector<CRewardDataBase> ReceiveGogoItemList();  // opens all of them
    void HandleAddLevel();  // the level that opens the excavation begins it afresh

    void Created() override { instance = this; }

 private:
    bool DrawBoxes(int count);
    void ShowBoxes();

    inline static Ref<InGameRelicManager> instance;
};

}  // namespace lamp
