#pragma once
#include <memory>
#include <vector>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CStarData;

// A star of the constellation board. It keeps its level when it is put out.
struct CUserStarDetailData {
    int Id = 0;
    int Level = 0;
    bool Active = false;

    void Describe(RecordColumns& columns) { COLUMNS(Id, Level, Active) }
};

// The stars that the player has touched. Nothing here queues a save.
class CUserStarData : public UserRecord<CUserStarData> {
 public:
    using Entry = std::shared_ptr<CUserStarDetailData>;

    SharedList<CUserStarDetailData> StarDataList;

    Entry GetUserStarDetailData(const CStarData* star) const;
    Entry CreateUserStarDetailData(int starId, int level, bool isActive) {
        return StarDataList.emplace_back(
            std::make_shared<CUserStarDetailData>(CUserStarDetailData{starId, level, isActive}));
    }

    using UserRecord::GetParam;
    ColumnBag GetParam(const CStarData* star) { return GetParam(std::vector{star}); }
    ColumnBag GetParam(const std::vector<const CStarData*>& stars) const;  // of those that have an entry

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserStarData>& UserStarData();

}  // namespace lamp
