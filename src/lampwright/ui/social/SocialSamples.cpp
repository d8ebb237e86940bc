#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/social/BlockPopups.h"
#include "lampwright/ui/social/CUIInGameChatPopup.h"
#include "lampwright/ui/social/CUIInGameCouponPopup.h"
#include "lampwright/ui/social/CUIInGamePostPopup.h"

namespace lamp {

SAMPLE(UIInGamePostPopup, [](Ref<CUIInGamePostPopup> popup) { popup->Setup(); })

SAMPLE(UIInGamePostPopup.Empty, [](Ref<CUIInGamePostPopup> popup) {
    CBackendPostManager::Instance()->AdminPostItemList.clear();
    CBackendPostManager::Instance()->RankPostItemList.clear();
    popup->Setup();
})

// As if others had said it.
static void Talk() {
    const Ref<BackendChat> chat = CBackendChatManager::Instance()->Get<BackendChat>();
    const auto say = [&](const char* who, const char* rank, const char* title, const char* guild,
                         const char* weapon, const char* text, const char* isNew) {
        chat->OnChatMessageCallback.Raise(
            {.gamerName = who,
             .text = CChatItem::Compose(
                 {"", rank, title, guild, weapon, "2030", "0", text, "0", "1772672523", isNew})});
    };
    say("Ember", "4821", "2-0", "", "1003", "Hello, is anybody there?", "1");
    say("Wick", "12", "8-0", "Night Watch", "1036", "<b>Always</b> :)", "0");
    say("Tallow", "1", "9-0", "Night Watch", "1042",
        "Step back a stage, strengthen your gear, and then try that boss again. Mine fell at last after the "
        "whole "
        "evening, and the hall of our guild heard of nothing else for the rest of the night. It was worth "
        "it!",
        "0");
}

SAMPLE(UIInGameChatPopup, [](Ref<CUIInGameChatPopup> popup) {
    Talk();
    popup->Setup();
})
SAMPLE(InGameScene.Talk, [](Ref<UIInGameManager>) { Talk(); })

SAMPLE(UIInGameBlockAndReportPopup, [](Ref<CUIInGameBlockAndReportPopup> popup) {
    Talk();
    popup->Setup(CBackendChatManager::Instance()->recentPublicChatItemList.back());
})

SAMPLE(UIInGameBlockUserListPopup, [](Ref<CUIInGameBlockUserListPopup> popup) {
    CBackendChatManager::Instance()->blockUserDataList = {"Gloomy", "Noisy"};
    popup->Setup();
})

SAMPLE(UIInGameCouponPopup, [](Ref<CUIInGameCouponPopup> popup) { popup->Setup(); })

}  // namespace lamp
