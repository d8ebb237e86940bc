#pragma once
#include <vector>

#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

// Commemorative gifts, and the board of daily gifts that the first purchase opens.
class CUserGiftData : public UserRecord<CUserGiftData> {
 public:
    std::vector<int> CommemorativeGiftList;  // 1 where the gift was taken; gift 1 is the first
    int FirstPaymentIdx = 0;                 // the day reached
    int ReceiveFirstPaymentIdx = 0;          // the last day whose gift was taken

    void CreateCommemorativeGift() { CommemorativeGiftList.push_back(0); }  // queues nothing
    bool RefreshFirstPaymentIdx();  // a new day on the board; queues it when it moved

    using UserRecord::GetParam;
    ColumnBag GetCommemorativeGiftListParam() { return GetParam({"CommemorativeGiftList"}); }
    ColumnBag GetFirstPaymentParam() { return GetParam({"FirstPaymentIdx", "ReceiveFirstPaymentIdx"}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserGiftData>& UserGiftData();

}  // namespace lamp
