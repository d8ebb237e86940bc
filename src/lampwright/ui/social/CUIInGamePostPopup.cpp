/*
 * Shows the mailbox as cards and lets the player take the rewards of one letter or of all
 * together. CBackendPostManager holds the letters, and the popup follows its events. Rewards are
 * first received from the manager and then handed over through Give: rewardItemDatas holds what
 * the letters contain, granted what AddItems reports. A single letter is done within one click
 * handler, while for all of them HandleReceived takes each letter and HandleReceiveAllComplete
 * ends the round.
 */
#include "lampwright/ui/social/CUIInGamePostPopup.h"

#include "engine/ui/Layout.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGamePostCard, Component, iconImage, titleText, contentText, timeText, receiveButton,
         rewardScrollRect, rewardViewport, rewardContent, rewardCards)
DESCRIBE(CUIInGamePostPopup, CBasicPopup, emptyPanel, inGamePostCardList, receiveAllButton)

// Boxes of goods are shown open.
static std::vector<CDropItemData> ContentsOf(const CPostItem& post) {
    std::vector<CDropItemData> contents;
    for (const CPostChartItem& item : post.items) {
        const CItemDataBase* row = Items().GetItemData(item.itemID);
        const auto* box = dynamic_cast<const CGoodsBoxData*>(row);
        // Ids and values belong together by position, so the shorter list sets the bound. For
        // anything but a box this is 0 and the loop is skipped. Three boxes with 500 of an item
        // each are shown as 1500.
        const size_t inBox = box ? std::min(box->Reward_Ids.size(), box->Reward_Values.size()) : 0;
        for (size_t i = 0; i < inBox; ++i)
            AddTo(contents, Items().GetItemData(box->Reward_Ids[i]), item.itemCount * box->Reward_Values[i]);
        // An id that the item chart doesn't know gives no row and therefore no card.
        if (row && !box) contents.push_back({row, item.itemCount});
    }
    return contents;
}

void UIInGamePostCard::Setup(const PostItemPtr& post) {
    postItem = post;
    const bool isPrize = post->postType == PostKind::Rank, isGift = post->postType == PostKind::Coupon;
    iconImage->SetPictureByName(isPrize ? "Menu_Rank" : isGift ? "Menu_Gift" : "Mail");
    titleText->text = post->title;
    contentText->text = post->content;
    timeText->text = "";
    SetRewardCards();
    // Run at once, so that a letter with a time limit doesn't show an empty time until the next
    // frame.
    LateFrame();
}

void UIInGamePostCard::SetRewardCards() {
    FillCards(rewardCards, ContentsOf(*postItem), [](UIRewardItemCard& card, const CDropItemData& reward) {
        card.Setup(&reward);
        card.Button()->Image()->takesTouches = false;
    });
    // The width read below is right only once the new cards are laid out.
    Rebuild(rewardContent);
    // Else a finger that moves the list of letters would be caught here.
    const bool isLong = rewardContent->Width() > rewardViewport->Get<Rect>()->Width();
    rewardScrollRect->horizontal = rewardViewport->takesTouches = isLong;
    // A long row hangs on its left edge and starts with the first reward, while a short one is
    // centred. The position is then set to 0 because it is measured from this anchor.
    rewardContent->anchorMin.x = rewardContent->anchorMax.x = rewardContent->pivot.x = isLong ? 0 : 0.5f;
    rewardContent->anchoredPosition.x = 0;
}

void UIInGamePostCard::LateFrame() {
    // Only Admin and Rank letters are timed; the others keep the empty text from Setup. A card may
    // also get here before it has a letter.
    if (!postItem || (postItem->postType != PostKind::Admin && postItem->postType != PostKind::Rank)) return;
    const int64_t seconds =
        postItem->expirationDate.UnixSeconds() - ServerClock().GetCurrentDateTime().UnixSeconds();
    if (seconds <= 0) {
        // The letter leaves the manager's list and the card hides itself, without waiting for the
        // popup to refill its cards.
        CBackendPostManager::Instance()->Remove(postItem);
        return Object().SetActive(false);
    }
    // Whole days, hours and minutes, rounded down: 93784 seconds give 1, 2 and 3. In the last
    // minute all three are 0.
    timeText->text = Localized(
        "Msg_RemainTime", {ToText(seconds / 86400), ToText(seconds / 3600 % 24), ToText(seconds / 60 % 60)});
}

void CUIInGamePostPopup::Created() {
    receiveAllButton->onClick.Add(this, &CUIInGamePostPopup::OnClickAllReceiveButton);
    Follow(*CBackendPostManager::Instance(), &CBackendPostManager::OnChangePostItem,
           &CUIInGamePostPopup::HandleChangePostItem);
    Follow(*CBackendPostManager::Instance(), &CBackendPostManager::OnDeletedPost,
           &CUIInGamePostPopup::HandleDeletedPost);
    FollowingScreen::Created();
}

void CUIInGamePostPopup::Setup() {
    const Ref<CBackendPostManager> mailbox = CBackendPostManager::Instance();
    CBackendPostManager::PostList posts;
    // This is also the order on screen: Admin letters, then Rank, then Coupon.
    for (const auto* list :
         {&mailbox->AdminPostItemList, &mailbox->RankPostItemList, &mailbox->CouponPostItemList})
        posts.insert(posts.end(), list->begin(), list->end());
    postCount = static_cast<int>(posts.size());
    emptyPanel->Show(posts.empty());
    receiveAllButton->Object().SetActive(postCount > 1);
    FillCards(inGamePostCardList, posts,
              [](UIInGamePostCard& card, const PostItemPtr& post) { card.Setup(post); });
    ListenToEach(inGamePostCardList, this, &CUIInGamePostPopup::OnClickInGamePostCard);
}

// The last letter has run out.
void CUIInGamePostPopup::LateFrame() {
    const Ref<CBackendPostManager> mailbox = CBackendPostManager::Instance();
    // postCount is still the number from the last Setup, so a mailbox that has emptied since is
    // noticed here. The listeners are told with null, as no single letter is meant.
    if (postCount > 0 && !mailbox->HasPosts()) mailbox->OnChangePostItem.Raise(nullptr);
}

void CUIInGamePostPopup::HandleDeletedPost() {
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_DeletedPost"))) popup->SetConfirm("", {});
}

void CUIInGamePostPopup::ShowGranted() {
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewards(granted);
}

void CUIInGamePostPopup::OnClickInGamePostCard(int card) {
    // Holds the letter itself, so that it is still at hand for Give and the log if receiving it
    // makes the cards change.
    const PostItemPtr post = inGamePostCardList[card]->PostItem();
    granted.clear();
    if (!CBackendPostManager::Instance()->ReceivePostItem(post, rewardItemDatas)) return;
    const auto give = [this] { Items().AddItems(rewardItemDatas, &granted); };
    // Give is called for a letter without rewards too; only the reward popup and the log are left
    // out then.
    if (!CBackendPostManager::Give(*post, give) || rewardItemDatas.empty()) return;
    ShowGranted();
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_PostLog();
    log->AddLog_Post(post->title, rewardItemDatas);
    log->InsertLog_Post();
}

void CUIInGamePostPopup::OnClickAllReceiveButton() {
    if (postCount <= 0) return;
    // HandleReceived adds to both lists letter by letter, so what an earlier round left must go
    // first.
    rewardItemDatas.clear();
    granted.clear();
    // Only HandleReceiveAllComplete takes this panel away again, so the round has to end there.
    UIInGameManager::Instance()->ShowLoadingPanel();
    CBackendLogManager::Instance()->CreateAndReset_PostLog();
    CBackendPostManager::Instance()->ReceiveAllPostItem(
        {this, &CUIInGamePostPopup::HandleReceived}, {this, &CUIInGamePostPopup::HandleReceiveAllComplete});
}

void CUIInGamePostPopup::HandleReceived(const PostItemPtr& post) {
    CBackendLogManager::Instance()->AddLog_Post(post->title);
    // This letter's rewards alone. Handing out rewardItemDatas, which gathers the whole round for
    // the log, would give earlier letters again: after letters of 100 and 50, the second would
    // bring 150.
    std::vector<CDropItemData> rewards;
    CBackendPostManager::AddRewards(*post, rewards);
    CBackendPostManager::Give(*post, [&] { Items().AddItems(rewards, &granted); });
    CBackendPostManager::AddRewards(*post, rewardItemDatas);
}

void CUIInGamePostPopup::HandleReceiveAllComplete() {
    // If nothing was granted there is no reward popup and no log entry, but the loading panel
    // still closes and the cards are refilled.
    if (!granted.empty()) {
        ShowGranted();
        CBackendLogManager::Instance()->AddLog_Post(rewardItemDatas);
        CBackendLogManager::Instance()->InsertLog_Post();
    }
    UIInGameManager::Instance()->CloseLoadingPanel();
    Setup();
}

}  // namespace lamp
