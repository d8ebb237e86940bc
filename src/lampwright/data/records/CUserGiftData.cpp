/*
 * Fits the list of commemorative gifts to the chart and moves the board of daily gifts on by a
 * day.
 */
#include "lampwright/data/records/CUserGiftData.h"

#include <algorithm>

#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/records/ShopRecords.h"

namespace lamp {

void CUserGiftData::Describe(RecordColumns& columns) {
    COLUMNS(CommemorativeGiftList, FirstPaymentIdx, ReceiveFirstPaymentIdx)
    if (!columns.IsReading()) return;
    const auto& gifts = RecordColumns::Walked(GiftDataList());
    // With three such gifts in the chart, a saved 1, 0 becomes 1, 0, 0; entries beyond the chart's
    // count are cut off.
    CommemorativeGiftList.resize(std::ranges::count(gifts, GiftType::Commemorative, &CGiftData::Gift_Type));
}

bool CUserGiftData::RefreshFirstPaymentIdx() {
    if (UserShopData()->ItemDataList.empty()) return false;
    int last = 0;
    for (const CGiftData* gift : GiftDataList())
        if (gift->Gift_Type == GiftType::FirstPayment) last = gift->Gift_Index;
    if (last < 1) return false;
    // Of 7 days, day 6 moves to 7 and is queued; day 7 stays and gives false.
    const bool moves = FirstPaymentIdx < last;
    FirstPaymentIdx = std::min(FirstPaymentIdx + 1, last);
    if (moves) Queue(GetFirstPaymentParam());
    return moves;
}

}  // namespace lamp
