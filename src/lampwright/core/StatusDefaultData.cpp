#include "lampwright/core/StatusDefaultData.h"

namespace lamp {

void StatusDefaultData::Init() {
    status = {};
    DefaultStat = std::make_shared<CStatManagedData>();
}

void StatusDefaultData::Setup(StatusType kind, double value) {
    DefaultStat->SetStatDetailData(kind, NameOf(kind), value);
}

void StatusDefaultData::ConvertAllStatDataToStatus() {
    status = {};
    status.SetDefaultStatData(*this);
}

}  // namespace lamp
