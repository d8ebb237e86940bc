/*
 * Keeps two things current: for each shop type checked, whether some row can still be taken
 * without paying, and the list of packages on offer for a limited time. Purchase counts and
 * opening times live in the user's records. The list is built from those records by
 * SetupSuddenShopItems and then changed by Offer, Withdraw and a check on each frame. Adding a
 * package hooks that check to the game's update callback, and the check unhooks itself once the
 * list is empty. Changes are announced through events.
 */
#include "lampwright/items/ShopOffers.h"

#include <algorithm>

#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

ShopOffers& Offers() {
    return *Items().GetOrAdd<ShopOffers>();
}

static int64_t Now() {
    return ServerClock().GetCurrentTimeStamp();
}

// One row that costs nothing and is still below its purchase limit is enough. Rows paid for by
// watching an ad count as free only while the player holds the ad skip item.
void ShopOffers::CheckCanReceiveShopReward(ShopType shopType) {
    const bool skipsAds = Items().GetItemCount(Items().GetItemData(DataId::AdSkip)) > 0;
    const bool canReceive = std::ranges::any_of(ShopItemDataList(), [&](const CShopItemData* row) {
        if (row->Shop_Type != shopType) return false;
        const bool isFree =
            row->Price_Type == PriceType::Free || (row->Price_Type == PriceType::AD && skipsAds);
        return isFree && Items().GetItemCount(row) < row->Purchase_Limit_Value;
    });
    // try_emplace leaves a stored value alone, so isNew tells the first check from later ones. The
    // first result is announced even when it is false, after that only a change is.
    const auto [known, isNew] = canReceiveShopReward.try_emplace(shopType, canReceive);
    if (!isNew && known->second == canReceive) return;
    known->second = canReceive;
    OnChangeReceiveShopReward.Raise(shopType);
}

// Types that are not listed here, such as Pass and Partner, get no entry from this call.
void ShopOffers::CheckCanReceiveAllShopReward() {
    for (const ShopType type : {ShopType::Special, ShopType::Package, ShopType::Costume, ShopType::Jewel,
                                ShopType::AD, ShopType::Mileage, ShopType::Skill})
        CheckCanReceiveShopReward(type);
}

// Compares calendar periods, not elapsed time: bought at 23:59 and asked at 00:01, a daily limit
// is over after two minutes.
static bool IsOver(PurchaseLimitType period, const DateTime& last, const DateTime& now) {
    switch (period) {
        case PurchaseLimitType::Daily:
            return now.StartOfDay() != last.StartOfDay();
        // Two moments lie in the same week when the next weekly reset is the same for both.
        case PurchaseLimitType::Weekly:
            return ServerClock().GetNextWeeklyResetDateTime(now) !=
                   ServerClock().GetNextWeeklyResetDateTime(last);
        case PurchaseLimitType::Monthly:
            // The year is compared too, or a purchase in March would still count in March of the
            // next year.
            return now.Year() != last.Year() || now.Month() != last.Month();
        default:
            return false;
    }
}

// A timestamp of zero means that there is nothing to count anew, so a second call right after a
// reset returns false. The record is changed in place but not saved: that is left to the caller.
bool ShopOffers::RestartLimit(const CShopItemData& offer, CUserShopItemDetailData* bought,
                              const DateTime& now, bool isNewSeason) {
    if (!bought || bought->LastPurchaseTimestamp == 0) return false;
    const PurchaseLimitType period = offer.Purchase_Limit_Type;
    const bool isForEver = period == PurchaseLimitType::None || period == PurchaseLimitType::Account;
    const DateTime last = DateTime::FromUnixSeconds(bought->LastPurchaseTimestamp);
    // A new season restarts each limit that has a period, whatever the dates say; without one the
    // dates decide. Limits of None and Account stay in both cases.
    if (isNewSeason ? isForEver : !IsOver(period, last, now)) return false;
    bought->Count = 0;
    bought->LastPurchaseTimestamp = 0;
    return true;
}

void ShopOffers::ResetPurchasedLimitShopItems(const DateTime& now) {
    bool anyReset = false;
    // The |= runs RestartLimit for each row. A short-circuiting || would leave the remaining rows
    // as they are after the first reset.
    for (const CShopItemData* row : ShopItemDataList())
        anyReset |= RestartLimit(*row, UserShopData()->GetUserItemDetailData(row).get(), now);
    if (!anyReset) return;
    CheckCanReceiveAllShopReward();
    Records().AddSaveUserData(*UserShopData(), UserShopData()->GetParam());
}

// The last second still counts: opened at 1000 with a Limit_Time of 3600, a package is on offer at
// 4600 and over at 4601.
bool ShopOffers::IsOnOffer(const CInGameSuddenShopItemData& offer) const {
    const int64_t seconds = static_cast<int64_t>(offer.suddenShopData->Limit_Time);
    return offer.userSuddenShopItemDetailData->OpenTimestamp + seconds >= Now();
}

// Compares the address of the chart's row, so the argument must be that row itself and not a copy.
bool ShopOffers::IsOpen(const CSuddenShopData& package) const {
    return std::ranges::count(OpenSuddenShopItemDataList, &package,
                              &CInGameSuddenShopItemData::suddenShopData) > 0;
}

// Starts from an empty list, so it can be called again. Records whose row is no longer in the
// chart are skipped, and those whose time is over are left out.
void ShopOffers::SetupSuddenShopItems() {
    OpenSuddenShopItemDataList.clear();
    const auto& charts = SuddenShopDataList();
    for (const auto& entry : UserSuddenShopData()->ItemDataList) {
        const auto row = std::ranges::find(charts, entry->Id, &CSuddenShopData::Data_Id);
        if (row == charts.end()) continue;
        const CInGameSuddenShopItemData offer{*row, entry};
        if (IsOnOffer(offer)) OpenSuddenShopItemDataList.push_back(offer);
    }
    if (!OpenSuddenShopItemDataList.empty()) WatchOffers();
}

const CSuddenShopData* ShopOffers::CheckOpenNewSuddenShopItem(const CShopItemData* bought) {
    return bought ? Offer(SuddenShopOpenType::PurchaseShop, bought->Data_Id) : nullptr;
}

// The cast gives null for other kinds of dungeon as well as for no dungeon, and neither opens a
// package.
const CSuddenShopData* ShopOffers::CheckOpenNewSuddenShopItem(const CDungeonDataBase* cleared) {
    const auto* floor = dynamic_cast<const CTowerData*>(cleared);
    return floor ? Offer(SuddenShopOpenType::TowerDungeonClear, floor->Tower_Id) : nullptr;
}

// With a key, the row must name it among its Open_Data_Ids. Without one the trigger alone decides.
// The first match in the chart's order wins.
static const CSuddenShopData* FindPackage(SuddenShopOpenType trigger, std::optional<int> key) {
    const auto& charts = SuddenShopDataList();
    const auto found = std::ranges::find_if(charts, [=](const CSuddenShopData* row) {
        return row->Open_Type == trigger && (!key || std::ranges::count(row->Open_Data_Ids, *key) > 0);
    });
    return found == charts.end() ? nullptr : *found;
}

// The package has two rows with the same Data_Id: one says when it opens and for how long, the
// shop's row how often it may be bought. Without both, nothing is offered.
const CSuddenShopData* ShopOffers::Offer(SuddenShopOpenType trigger, std::optional<int> key) {
    const CSuddenShopData* row = FindPackage(trigger, key);
    const auto* package =
        row ? dynamic_cast<const CShopItemData*>(Items().GetItemData(row->Data_Id)) : nullptr;
    if (!package) return nullptr;

    CUserSuddenShopData& record = *UserSuddenShopData();
    CInGameSuddenShopItemData offer{row, record.GetUserItemDetailData(row)};
    if (!offer.userSuddenShopItemDetailData) {
        offer.userSuddenShopItemDetailData = record.AddItem(row, 0);
    } else {
        // One comparison covers both kinds of trigger. A purchase is refused while the package is
        // on offer, the other triggers are refused once its time is over. So a level reached while
        // the package is still on offer starts its time again.
        const bool startsAnew = trigger == SuddenShopOpenType::PurchaseShop;
        if (offer.userSuddenShopItemDetailData->Count >= package->Purchase_Limit_Value ||
            IsOnOffer(offer) == startsAnew)
            return nullptr;
    }
    offer.userSuddenShopItemDetailData->OpenTimestamp = Now();
    Records().AddSaveUserData(record, record.GetParam(row));

    // A package already in the list is not added twice, yet the row is still returned because its
    // time has begun anew.
    if (!IsOpen(*row)) {
        OpenSuddenShopItemDataList.push_back(offer);
        WatchOffers();
    }
    return row;
}

// An opening time of zero makes the record count as over, so SetupSuddenShopItems does not bring
// the package back. A later purchase may still offer it again while its limit is not reached.
void ShopOffers::Withdraw(const CShopItemData& package) {
    CUserSuddenShopData& record = *UserSuddenShopData();
    if (const auto entry = record.GetUserItemDetailData(&package)) entry->OpenTimestamp = 0;
    Records().AddSaveUserData(record, record.GetParam(&package));
    const size_t gone = std::erase_if(OpenSuddenShopItemDataList, [&](const auto& offer) {
        return offer.suddenShopData->Data_Id == package.Data_Id;
    });
    if (gone > 0) OnChangeSuddenShopItem.Raise();
}

void ShopOffers::WatchOffers() {
    Game().OnUpdateCallback.Add(this, &ShopOffers::HandleCheckOpenSuddenShopItemDataList);
    OnChangeSuddenShopItem.Raise();
}

// Also unhooks itself after Withdraw or Release has emptied the list, since neither of them does
// so.
void ShopOffers::HandleCheckOpenSuddenShopItemDataList() {
    const size_t gone =
        std::erase_if(OpenSuddenShopItemDataList, [this](const auto& offer) { return !IsOnOffer(offer); });
    if (gone > 0) OnChangeSuddenShopItem.Raise();
    if (OpenSuddenShopItemDataList.empty())
        Game().OnUpdateCallback.Remove(this, &ShopOffers::HandleCheckOpenSuddenShopItemDataList);
}

void ShopOffers::Release() {
    OpenSuddenShopItemDataList.clear();
    OnChangeSuddenShopItem.Clear();
}

}  // namespace lamp
