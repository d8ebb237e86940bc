#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/social/CUIInGameCouponPopup.h"
#include "lampwright/ui/social/CUIInGamePostPopup.h"

namespace lamp {

SAMPLE(UIInGamePostPopup, [](Ref<CUIInGamePostPopup> popup) { popup->Setup(); })

SAMPLE(UIInGamePostPopup.Empty, [](Ref<CUIInGamePostPopup> popup) {
    CBackendPostManager::Instance()->AdminPostItemList.clear();
    CBackendPostManager::Instance()->RankPostItemList.clear();
    popup->Setup();
})

SAMPLE(UIInGameCouponPopup, [](Ref<CUIInGameCouponPopup> popup) { popup->Setup(); })

}  // namespace lamp
