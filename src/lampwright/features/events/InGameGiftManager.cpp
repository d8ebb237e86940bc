/*
 * Works out which gifts wait for the player and hands them over. IsDue decides it for a single
 * gift from what the player's records say; the two Check methods turn that into the flags that the
 * screens read, and OnChangeGift tells listeners to look again. The Receive methods end in Take,
 * which collects the rewards, marks the gifts in the record, queues the save and then checks
 * afresh. Setup has to run first, since it lengthens the player's list to match the chart and
 * starts listening for purchases.
 */
#include "lampwright/features/events/InGameGiftManager.h"

#include <algorithm>
#include <iterator>

#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserGiftData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(InGameGiftManager, Component)

InGameGiftManager::Gifts InGameGiftManager::GiftsOf(GiftType kind) {
    Gifts gifts;
    std::ranges::copy_if(GiftDataList(), std::back_inserter(gifts),
                         [=](const CGiftData* gift) { return gift->Gift_Type == kind; });
    return gifts;
}

// One that the player's list doesn't know yet counts as taken.
static bool IsCommemorativeDue(const CGiftData& gift) {
    // The list is indexed by Gift_Id less one: gift 3 is entry 2. A 1 there means taken, and any
    // other value leaves it due.
    const auto& taken = UserGiftData()->CommemorativeGiftList;
    return gift.Gift_Id >= 1 && gift.Gift_Id <= std::ssize(taken) && taken[gift.Gift_Id - 1] != 1;
}

// Commemorative gifts have a mark each, days only one running index: with ReceiveFirstPaymentIdx
// at 2, days 1 and 2 are received.
bool InGameGiftManager::IsReceived(const CGiftData& gift) {
    return gift.Gift_Type == GiftType::Commemorative
               ? !IsCommemorativeDue(gift)
               : gift.Gift_Index <= UserGiftData()->ReceiveFirstPaymentIdx;
}

bool InGameGiftManager::IsDue(const CGiftData& gift) {
    // With FirstPaymentIdx at 3 and ReceiveFirstPaymentIdx at 1, days 2 and 3 are due, while day 4
    // is not open yet.
    const bool isOpen =
        gift.Gift_Type == GiftType::Commemorative ||
        (gift.Gift_Index <= UserGiftData()->FirstPaymentIdx && !UserShopData()->ItemDataList.empty());
    return isOpen && !IsReceived(gift);
}

static bool HasPaidFor(const auto& rows, const auto& record) {
    // Only rows priced in cash count, and only when the record has an entry for them.
    return std::ranges::any_of(rows, [&](const auto* row) {
        return row->Price_Type == PriceType::Cash && record.GetUserItemDetailData(row);
    });
}
static bool HasPaidInShop() {
    return HasPaidFor(ShopItemDataList(), *UserShopData());
}

bool InGameGiftManager::HasPaid() {
    return HasPaidInShop() || HasPaidFor(EventShopDataList(), *UserEventShopData());
}

void InGameGiftManager::Setup() {
    Items().OnAddItem.Add(this, &InGameGiftManager::HandlePurchaseItem);
    CheckCommemorativeReward();
    CheckFirstPaymentReward();
    OnChangeGift.Raise();
}

void InGameGiftManager::CheckCommemorativeReward() {
    const auto gifts = GiftsOf(GiftType::Commemorative);
    // Taken before the loop, so that a save is queued only when the list has really grown.
    const size_t known = UserGiftData()->CommemorativeGiftList.size();
    while (UserGiftData()->CommemorativeGiftList.size() < gifts.size())
        UserGiftData()->CreateCommemorativeGift();
    if (known < gifts.size())
        Records().AddSaveUserData(*UserGiftData(), UserGiftData()->GetCommemorativeGiftListParam());
    // Must come after the list was lengthened, because a gift beyond its end would not be due.
    canReceiveCommemorativeReward = std::ranges::any_of(gifts, [](const auto* gift) { return IsDue(*gift); });
}

void InGameGiftManager::CheckFirstPaymentReward() {
    const bool hasPaid = HasPaidInShop();
    // Opens the first day once a payment is found. It asks the record directly, as the manager's
    // own method of that name calls this one.
    if (hasPaid && UserGiftData()->FirstPaymentIdx < 1) UserGiftData()->RefreshFirstPaymentIdx();
    canReceiveFirstPaymentReward =
        hasPaid &&
        std::ranges::any_of(GiftsOf(GiftType::FirstPayment), [](const auto* day) { return IsDue(*day); });
}

void InGameGiftManager::HandlePurchaseItem(const CItemDataBase* item, double count) {
    if (!item || count < 1 || item->ItemType != ItemType::ShopItem) return;
    const bool before = canReceiveFirstPaymentReward;
    CheckFirstPaymentReward();
    // Most purchases change nothing here, so listeners hear only of a flag that flipped.
    if (canReceiveFirstPaymentReward != before) OnChangeGift.Raise();
}

bool InGameGiftManager::RefreshFirstPaymentIdx() {
    if (!UserGiftData()->RefreshFirstPaymentIdx()) return false;
    CheckFirstPaymentReward();
    OnChangeGift.Raise();
    return true;
}

bool InGameGiftManager::BeginFirstPaymentDays() {
    // Once the index is 1 or more the second half is not evaluated, so later purchases open no
    // further day.
    return UserGiftData()->FirstPaymentIdx < 1 && RefreshFirstPaymentIdx();
}

static void MarkAsReceived(const CGiftData& gift) {
    if (gift.Gift_Type == GiftType::Commemorative)
        UserGiftData()->CommemorativeGiftList[gift.Gift_Id - 1] = 1;
    else
        UserGiftData()->ReceiveFirstPaymentIdx = gift.Gift_Index;
}

bool InGameGiftManager::Take(Gifts gifts, double least, Drops& rewards) {
    rewards.clear();
    // What is not due is dropped here, which also keeps the index in MarkAsReceived within the
    // list.
    std::erase_if(gifts, [](const CGiftData* gift) { return !IsDue(*gift); });
    if (gifts.empty()) return false;
    for (const CGiftData* gift : gifts) {
        // The ids and values are parallel lists; the shorter one sets the end.
        for (size_t i = 0; i < std::min(gift->Reward_Ids.size(), gift->Reward_Values.size()); ++i)
            if (gift->Reward_Values[i] >= least)
                AddTo(rewards, Items().GetItemData(gift->Reward_Ids[i]), gift->Reward_Values[i]);
        MarkAsReceived(*gift);
    }
    Records().AddSaveUserData(*UserGiftData(), UserGiftData()->GetParam());
    // The flags are worked out after the marks are set, otherwise they would still show the gifts
    // just taken.
    CheckCommemorativeReward();
    CheckFirstPaymentReward();
    OnChangeGift.Raise();
    return true;
}

bool InGameGiftManager::ReceiveCommemorativeReward(const CGiftData& gift, Drops& rewards) {
    return Take({&gift}, 0, rewards);
}

bool InGameGiftManager::ReceiveAllCommemorativeReward(Drops& rewards) {
    return Take(GiftsOf(GiftType::Commemorative), 1, rewards);
}

bool InGameGiftManager::ReceiveAllFirstPaymentReward(Drops& rewards) {
    return Take(GiftsOf(GiftType::FirstPayment), 0, rewards);
}

}  // namespace lamp
