#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"

namespace lamp {

SAMPLE(UIInGameOfflineRewardPopup, [](Ref<CUIInGameOfflineRewardPopup> popup) {
    float seconds = 7 * 3600;
    popup->Setup(seconds, Items().GetOfflineRewardItems(seconds, 120));
})

}  // namespace lamp
