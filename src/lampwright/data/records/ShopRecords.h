#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

// What the player has bought: a record for each of the shops that have a chart of their own. Limits are for
// the services that sell; they set an entry back when its period is over. Nothing here queues a save.

struct CUserShopItemDetailData : CUserItemDetailData {
    int64_t LastPurchaseTimestamp = 0;  // Unix seconds; 0: none since the limit was reset

    CUserShopItemDetailData() = default;
    CUserShopItemDetailData(int id, double count, int64_t now)
        : CUserItemDetailData(id, count), LastPurchaseTimestamp(now) {}

    void Describe(RecordColumns& columns) override {
        CUserItemDetailData::Describe(columns);
        COLUMNS(LastPurchaseTimestamp)
    }
};

// An offer that is open for a while.
struct CUserSuddenShopItemDetailData : CUserItemDetailData {
    int64_t OpenTimestamp = 0, LastPurchaseTimestamp = 0;

    CUserSuddenShopItemDetailData() = default;
    CUserSuddenShopItemDetailData(int id, double count, int64_t now)
        : CUserItemDetailData(id, count), OpenTimestamp(now) {}

    void Describe(RecordColumns& columns) override {
        CUserItemDetailData::Describe(columns);
        COLUMNS(OpenTimestamp, LastPurchaseTimestamp)
    }
};

// Items are rows of the shop's chart, or those that are sold for them: only the id counts.
template <class Item>
class ShopRecord : public CUserDataBase {
 public:
    using Entry = std::shared_ptr<Item>;

    SharedList<Item> ItemDataList;

    Entry GetUserItemDetailData(int id) const { return FindEntry(ItemDataList, id); }
    Entry GetUserItemDetailData(const CChartDataBase* item) const { return FindEntry(ItemDataList, item); }
    // A purchase now; of a new entry only whole pieces count.
    Entry AddItem(const CChartDataBase* item, double count);

    using CUserDataBase::GetParam;
    ColumnBag GetParam(int id) { return GetParam({"ShopItem_" + ToText(id)}); }
    ColumnBag GetParam(const CChartDataBase* item) { return item ? GetParam(item->Data_Id) : ColumnBag(); }
};

class CUserShopData : public UserRecord<CUserShopData, ShopRecord<CUserShopItemDetailData>> {
 public:
    // What a phone's store was paid for and the player has: until that is confirmed, the store may deliver it
    // again at any time. Of the confirmed ones the last hundred are kept, since a confirmation may get lost.
    // Letters and coupons that the player has are noted here too, until they are closed, and for good the
    // guilds that he has founded and paid for.
    std::vector<std::string> SettledPurchases, ConfirmedPurchases;

    bool IsSettled(const std::string& purchaseId) const;
    void AddSettled(const std::string& purchaseId);  // this and the next two queue what they change
    void HandleConfirmed(const std::string& purchaseId);
    void Forget(const std::string& purchaseId);  // it cannot come again

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserShopData>& UserShopData();

class CUserEventShopData : public UserRecord<CUserEventShopData, ShopRecord<CUserShopItemDetailData>> {
 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserEventShopData>& UserEventShopData();

class CUserSuddenShopData
    : public UserRecord<CUserSuddenShopData, ShopRecord<CUserSuddenShopItemDetailData>> {
 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserSuddenShopData>& UserSuddenShopData();

}  // namespace lamp
