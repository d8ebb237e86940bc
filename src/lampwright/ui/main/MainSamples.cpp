#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

SAMPLE(UIInGameOfflineRewardPopup, [](Ref<CUIInGameOfflineRewardPopup> popup) {
    float seconds = 7 * 3600;
    popup->Setup(seconds, Items().GetOfflineRewardItems(seconds, 120));
})

SAMPLE(InGameScene.Menu,
       [](Ref<UIInGameManager> root) { root->InGamePanel->inGameExpandMenuPanel->OnClickExpandButton(); })

}  // namespace lamp
