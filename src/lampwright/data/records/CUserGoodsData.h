#pragma once
#include <memory>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CChartDataBase;
struct CGoodsData;
struct CItemDataBase;

// The player's goods: a count of each kind, under the name that the goods chart gives it. Nothing here queues
// a save but a rise of the hero's level.
class CUserGoodsData : public UserRecord<CUserGoodsData> {
 public:
    using Entry = std::shared_ptr<CUserItemDetailData>;

    SharedList<CUserItemDetailData> ItemDataList;
    double WaveTicketKillCount = 0;  // monsters driven off toward the next wave ticket

    Entry GetUserItemDetailData(int id) const;
    Entry GetUserItemDetailData(const CChartDataBase* item) const;
    Entry AddItem(const CItemDataBase* goods, double amount);
    Entry AddExp(double amount);  // raises the hero's level by as much as it pays for

    using UserRecord::GetParam;  // the whole row has counts without their fractions
    ColumnBag GetParamToGoodsType(const CChartDataBase* goods) const;
    ColumnBag GetParam(const CChartDataBase* goods) const { return GetParamToGoodsType(goods); }
    ColumnBag GetWaveTicketKillCountParam() { return GetParam({"WaveTicketKillCount"}); }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    Entry AddCount(const CGoodsData& goods, double amount);
};
const std::shared_ptr<CUserGoodsData>& UserGoodsData();

}  // namespace lamp
