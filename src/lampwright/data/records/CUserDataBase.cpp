/*
 * One description of the columns serves both directions here: laid over a fetched row it fills the
 * members, laid over an empty bag it collects them, whole or narrowed to some names.
 */
#include "lampwright/data/records/CUserDataBase.h"

#include "engine/base/Log.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

bool CUserDataBase::SetData(const Json& row) {
    try {
        // The list is logged in full below, so faults of an earlier row must be gone first.
        faults.clear();
        RecordColumns columns(row, &faults);
        Describe(columns);
        for (const auto& [column, fault] : faults)
            log.Error(tableName + ", column " + column + ": " + fault + ", and counts as empty");
        return true;
    } catch (const std::exception& fault) {
        log.Error("a row of " + tableName + " cannot be read: " + fault.what());
        return false;
    }
}

ColumnBag CUserDataBase::GetParam() {
    return GetParam(RecordColumns::Names());
}

ColumnBag CUserDataBase::GetParam(RecordColumns::Names names) {
    ColumnBag bag;
    RecordColumns columns(bag, std::move(names));
    Describe(columns);
    return bag;
}

void CUserDataBase::Queue(const ColumnBag& bag) const {
    Records().AddSaveUserData(*this, bag, SaveDataType::Immediately);
}

}  // namespace lamp
