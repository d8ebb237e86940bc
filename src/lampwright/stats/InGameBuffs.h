#pragma once
#include <memory>

#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/BuffRecords.h"

namespace lamp {

// Running buffs: the row, the player's entry that says when it ends, and the stat that it raises.

struct CInGameAdBuffData {
    const CAdBuffData* adBuffData = nullptr;
    std::shared_ptr<CUserAdBuffDetailData> userAdBuffDetailData;
    const CStatData* statData = nullptr;

    float RemainBuffTime() const { return userAdBuffDetailData ? userAdBuffDetailData->RemainTime() : 0; }
    void AddBuffTime(float addTime) {
        if (userAdBuffDetailData) userAdBuffDetailData->Extend(addTime);
    }
};
using InGameAdBuffDataPtr = std::shared_ptr<CInGameAdBuffData>;

struct CInGameWalkBuffData {
    const CTakeWalkData* walkBuffData = nullptr;
    std::shared_ptr<CUserWalkBuffDetailData> userWalkBuffDetailData;
    const CStatData* statData = nullptr;

    float RemainBuffTime() const { return userWalkBuffDetailData ? userWalkBuffDetailData->RemainTime() : 0; }
    void AddWalkBuffTime(float addTime) {
        if (userWalkBuffDetailData) userWalkBuffDetailData->Extend(addTime);
    }
    void RemoveWalkBuffTime() {
        if (userWalkBuffDetailData) userWalkBuffDetailData->EndTimestamp = 0;
    }
};
using InGameWalkBuffDataPtr = std::shared_ptr<CInGameWalkBuffData>;

}  // namespace lamp
