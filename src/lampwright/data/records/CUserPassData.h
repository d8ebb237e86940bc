#pragma once
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CPassData;

// How far the player is on one pass.
struct CUserPassDetailData {
    int Id = 0;
    double Process = 0;                               // seconds, kills, a level or a stage
    int ReceivedFreeIdx = 0, ReceivedPremiumIdx = 0;  // the last step taken on each track

    void Describe(RecordColumns& columns) { COLUMNS(Id, Process, ReceivedFreeIdx, ReceivedPremiumIdx) }
};

// The passes. A pass is known by the type that all its chart rows share.
class CUserPassData : public UserRecord<CUserPassData> {
 public:
    using Entry = std::shared_ptr<CUserPassDetailData>;

    SharedList<CUserPassDetailData> PassDataList;

    // All steps up to that one are taken. Never goes back; queues the record.
    void SetPassReceivedFreeIdx(const CPassData* pass, int index) {
        SetReceived(pass, &CUserPassDetailData::ReceivedFreeIdx, index);
    }
    void SetPassReceivedPremiumIdx(const CPassData* pass, int index) {
        SetReceived(pass, &CUserPassDetailData::ReceivedPremiumIdx, index);
    }
    // Begins the pass, or begins it anew. Queues nothing.
    Entry CreateNewPassData(const CPassData& pass, double progress);

    using UserRecord::GetParam;
    ColumnBag GetParam(int passId) { return GetParam({"Pass_" + ToText(passId)}); }
    ColumnBag GetParam(const CPassData& pass);

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    void SetReceived(const CPassData* pass, int CUserPassDetailData::*track, int index);
};
const std::shared_ptr<CUserPassData>& UserPassData();

}  // namespace lamp
