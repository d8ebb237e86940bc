#pragma once
#include <vector>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CComputerData;

struct CUserComputerDetailData {
    int Id = 0;
    int Level = 0;  // 0: listed, and not yet raised
};

// The relics and their levels.
class CUserComputerData : public UserRecord<CUserComputerData> {
 public:
    SharedList<CUserComputerDetailData> ComputerDataList;

    void CreateComputerData(const CComputerData* relic);  // queues nothing
    // Each by one, as far as it goes; whether any has risen. Queues the record in any case.
    bool EnhanceComputer(const std::vector<const CComputerData*>& relics);

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserComputerData>& UserComputerData();

}  // namespace lamp
