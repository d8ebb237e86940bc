/*
 * Fills the popups for letters, chat, blocking and coupons with made-up content, so that each can
 * be shown as a sample. Letters and messages go into the shared managers, not into the popups, so
 * they outlive the sample that put them there. That is why samples clear or refill a list first
 * and call Setup on the popup last.
 */
#include "lampwright/core/CTimeManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/social/BlockPopups.h"
#include "lampwright/ui/social/CUIInGameChatPopup.h"
#include "lampwright/ui/social/CUIInGameCouponPopup.h"
#include "lampwright/ui/social/CUIInGamePostPopup.h"

namespace lamp {

SAMPLE(UIInGamePostPopup, [](Ref<CUIInGamePostPopup> popup) { popup->Setup(); })

// Each later one has more in it.
static void ShowLetters(Ref<CUIInGamePostPopup> popup, int count) {
    CBackendPostManager& mailbox = *CBackendPostManager::Instance();
    // Both lists are emptied first, or the letters would pile up on those of a sample shown
    // before.
    mailbox.AdminPostItemList.clear();
    mailbox.RankPostItemList.clear();
    for (int i = 1; i <= count; ++i) {
        const auto letter = std::make_shared<CPostItem>();
        // Letters 1 and 2 are of one kind and the later ones of the other, so a count of 3 gives
        // two and one. The same test picks the list below, which keeps kind and list in agreement.
        letter->postType = i > 2 ? PostKind::Rank : PostKind::Admin;
        letter->title = "Letter " + ToText(i);
        letter->content = "A parcel came along the Long Road, and there was still some room in it for you.";
        letter->expirationDate = ServerClock().GetCurrentDateTime().Plus(i * 100000.0);
        // Letter 3 holds the items 1, 2 and 3, with 300 of each.
        for (int goods = 1; goods <= i; ++goods)
            letter->items.push_back({.itemID = goods, .itemCount = 100.0 * i});
        (i > 2 ? mailbox.RankPostItemList : mailbox.AdminPostItemList).push_back(letter);
    }
    popup->Setup();
}
SAMPLE(UIInGamePostPopup.Empty, [](Ref<CUIInGamePostPopup> popup) { ShowLetters(popup, 0); })
SAMPLE(UIInGamePostPopup.Three, [](Ref<CUIInGamePostPopup> popup) { ShowLetters(popup, 3); })
SAMPLE(UIInGamePostPopup.Many, [](Ref<CUIInGamePostPopup> popup) { ShowLetters(popup, 20); })

// As if others had said it.
static void Talk() {
    CBackendChatManager::Instance()->Init();
    const Ref<BackendChat> chat = CBackendChatManager::Instance()->Get<BackendChat>();
    const auto say = [&](const char* who, const char* rank, const char* title, const char* guild,
                         const char* weapon, const char* text, const char* isNew) {
        // Goes in through the callback for messages, so whoever listens there handles a sample
        // like real talk.
        chat->OnChatMessageCallback.Raise(
            {.gamerName = who,
             .text = CChatItem::Compose(
                 {"sample", rank, title, guild, weapon, "2030", "0", text, "0", "1772672523", isNew})});
    };
    // The three differ on purpose: one without a guild, one with markup in its text, one that is
    // long.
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
SAMPLE(UIInGameChatPopup.Quiet, [](Ref<CUIInGameChatPopup> popup) {
    CBackendChatManager::Instance()->recentAllChatItemList.clear();
    popup->Setup();
})
SAMPLE(InGameScene.Talk, [](Ref<UIInGameManager>) { Talk(); })

SAMPLE(UIInGameBlockAndReportPopup, [](Ref<CUIInGameBlockAndReportPopup> popup) {
    // Has to come first, as back() is undefined on an empty list.
    Talk();
    popup->Setup(CBackendChatManager::Instance()->recentPublicChatItemList.back());
})

SAMPLE(UIInGameBlockUserListPopup, [](Ref<CUIInGameBlockUserListPopup> popup) {
    CBackendChatManager::Instance()->blockUserDataList = {"Gloomy", "Noisy"};
    popup->Setup();
})

SAMPLE(UIInGameCouponPopup, [](Ref<CUIInGameCouponPopup> popup) { popup->Setup(); })

}  // namespace lamp
