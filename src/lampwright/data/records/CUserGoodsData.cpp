/*
 * Holds a count for each kind of goods, with columns named by the chart's keys. Amounts go through
 * AddItem, which adds plain goods directly and sends experience on to AddExp, where it may be
 * spent on levels in the profile. Entries are made on first use and shared with the caller.
 */
#include "lampwright/data/records/CUserGoodsData.h"

#include <algorithm>
#include <cmath>

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserProfileData.h"

namespace lamp {

void CUserGoodsData::Describe(RecordColumns& columns) {
    if (columns.IsReading()) {
        for (const CGoodsData* goods : RecordColumns::Walked(GoodsDataList())) {
            if (goods->Key.empty()) continue;
            double count = 0;
            columns.Read(goods->Key, count);
            // An entry is made even for a count of 0. Counts are added to what is listed, so the
            // sums hold for a list that starts out empty.
            AddCount(*goods, count);
        }
    }
    // A count of 12.7 is written as 12, while the entry keeps its fraction.
    for (const Entry& entry : ItemDataList) columns.Write(entry->Key, std::trunc(entry->Count));
    COLUMNS(WaveTicketKillCount)
}

ColumnBag CUserGoodsData::GetParamToGoodsType(const CChartDataBase* goods) const {
    ColumnBag bag;
    if (const Entry owned = GetUserItemDetailData(goods)) bag.Add(owned->Key, owned->Count);
    return bag;
}

CUserGoodsData::Entry CUserGoodsData::GetUserItemDetailData(int id) const {
    if (id < 1) return nullptr;
    const auto found = std::ranges::find(ItemDataList, id, [](const Entry& entry) { return entry->Id; });
    return found == ItemDataList.end() ? nullptr : *found;
}

CUserGoodsData::Entry CUserGoodsData::GetUserItemDetailData(const CChartDataBase* item) const {
    return item ? GetUserItemDetailData(item->Data_Id) : nullptr;
}

CUserGoodsData::Entry CUserGoodsData::AddItem(const CItemDataBase* item, double amount) {
    const auto* goods = dynamic_cast<const CGoodsData*>(item);
    if (!goods || goods->Data_Id < 1) return nullptr;
    if (goods->Data_Id != DataId::Exp) return AddCount(*goods, amount);
    // Adding 0 makes the entry if there is none; AddExp gives up without it.
    AddCount(*goods, 0);
    return AddExp(amount);
}

CUserGoodsData::Entry CUserGoodsData::AddCount(const CGoodsData& goods, double amount) {
    if (const Entry owned = GetUserItemDetailData(goods.Data_Id)) {
        owned->Count += amount;
        return owned;
    }
    return ItemDataList.emplace_back(std::make_shared<CUserItemDetailData>(goods.Key, goods.Data_Id, amount));
}

CUserGoodsData::Entry CUserGoodsData::AddExp(double amount) {
    const Entry exp = GetUserItemDetailData(DataId::Exp);
    if (!exp) return nullptr;
    exp->Count += amount;

    CUserProfileData& profile = *UserProfileData();
    const auto& levels = CharLevelDataList();  // ascending
    // A profile level below 1 is taken as 1. If the chart has no row for the level, the experience
    // is kept and nothing is raised.
    const int level = std::max(profile.Level, 1);
    const auto first = std::ranges::lower_bound(levels, level, {}, &CCharLevelData::Level_Id);
    if (first == levels.end() || (*first)->Level_Id != level) return exp;
    // Each row's Exp is the price of leaving that level. With prices 100 at level 3 and 150 at
    // level 4, a count of 260 pays for both: level 5 is reached, 10 remain, and AddLevel gets 2.
    // The last row is never paid for, so experience piles up there.
    auto reached = first;
    while (reached + 1 != levels.end() && (*reached)->Exp <= exp->Count) exp->Count -= (*reached++)->Exp;
    if (reached != first) profile.AddLevel((*reached)->Level_Id - level);
    return exp;
}

}  // namespace lamp
