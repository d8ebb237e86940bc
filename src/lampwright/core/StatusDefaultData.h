#pragma once
#include <memory>

#include "lampwright/core/CStatManagedData.h"

namespace lamp {

// The stats from which every fighter starts, as the stat chart has them: as a source that can be shared, and
// as a sheet.
class StatusDefaultData {
 public:
    std::shared_ptr<CStatManagedData> DefaultStat = std::make_shared<CStatManagedData>();

    const lamp::Status& Status() const { return status; }
    void Init();
    void Setup(StatusType kind, double value);  // again for the same kind: the later value holds
    void ConvertAllStatDataToStatus();

 private:
    lamp::Status status;
};

}  // namespace lamp
