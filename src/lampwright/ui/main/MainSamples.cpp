#include "lampwright/core/CGameManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/program/Samples.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"

namespace lamp {

SAMPLE(UIInGameOfflineRewardPopup, [](Ref<CUIInGameOfflineRewardPopup> popup) {
    float seconds = 7 * 3600;
    popup->Setup(seconds, CGameManager::Instance()->ItemManager()->GetOfflineRewardItems(seconds, 120));
})

}  // namespace lamp
