#pragma once
#include <memory>

#include "lampwright/core/StatusDefaultData.h"

namespace lamp {

// A fighter's stats: the sheet that battle reads, and the defaults that it starts from. The sheet is shared:
// whoever fights with these stats keeps it and sees it change.
class CharacterStatus {
 public:
    std::shared_ptr<lamp::Status> Status = std::make_shared<lamp::Status>();
    std::shared_ptr<const CStatManagedData> DefaultStatData = std::make_shared<CStatManagedData>();

    void SetDefaultStatData(const StatusDefaultData& defaults) { DefaultStatData = defaults.DefaultStat; }
    double GetStatusValue(StatusType kind) const { return Status->GetStatusValue(kind); }
    void ConvertStatDataToStatValue(StatusType kind, double value) { Status->SetupStatusValue(kind, value); }
    CharacterStatus& CopyTo(const CharacterStatus* source) {  // from the argument into these
        Status->CopyTo(source ? source->Status.get() : nullptr);
        return *this;
    }
};

}  // namespace lamp
