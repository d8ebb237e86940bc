#pragma once
#include <memory>

#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/BuffRecords.h"

namespace lamp {

// Running buffs: the row, the player's entry that says when it ends, and the stat that it raises. An entry
// that is none has ended.

float RemainTime(const std::shared_ptr<CUserBuffDetailData>& entry);  // seconds, never below 0
// From its end, or from now; never further than ten hours.
void ExtendTime(const std::shared_ptr<CUserBuffDetailData>& entry, float seconds);

struct CInGameAdBuffData {
    const CAdBuffData* adBuffData = nullptr;
    std::shared_ptr<CUserAdBuffDetailData> userAdBuffDetailData;
    const CStatData* statData = nullptr;

    float RemainBuffTime() const { return RemainTime(userAdBuffDetailData); }
    void AddBuffTime(float addTime) { ExtendTime(userAdBuffDetailData, addTime); }
};
using InGameAdBuffDataPtr = std::shared_ptr<CInGameAdBuffData>;

struct CInGameWalkBuffData {
    const CTakeWalkData* walkBuffData = nullptr;
    std::shared_ptr<CUserWalkBuffDetailData> userWalkBuffDetailData;
    const CStatData* statData = nullptr;

    float RemainBuffTime() const { return RemainTime(userWalkBuffDetailData); }
    void AddWalkBuffTime(float addTime) { ExtendTime(userWalkBuffDetailData, addTime); }
    void RemoveWalkBuffTime() {
        if (userWalkBuffDetailData) userWalkBuffDetailData->EndTimestamp = 0;
    }
};
using InGameWalkBuffDataPtr = std::shared_ptr<CInGameWalkBuffData>;

}  // namespace lamp
