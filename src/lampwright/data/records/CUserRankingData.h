#pragma once
#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

// What the player's places on the leaderboards are judged by. The boards read this record's row; when a value
// is submitted is for the ranking service to say, which sets the fields itself.
class CUserRankingData : public UserRecord<CUserRankingData> {
 public:
    int MaxStage = 1;
    double CombatPower = 0;
    double DPS = 0;               // against the world's boss; a whole number
    int64_t LastCPTimestamp = 0;  // when the week's base was taken
    double LastCP = 0;            // that base: combat power at the beginning of the week
    double LastResetCP = 0;       // the next one, taken on Sunday evening; 0: none
    double RiseRate = 0;          // the best of the week, in percent
    int PvPScore = 0;

    using UserRecord::GetParam;
    ColumnBag GetRiseRateParam() {
        return GetParam({"LastCPTimestamp", "LastCP", "LastResetCP", "RiseRate"});
    }

 protected:
    void Describe(RecordColumns& columns) override {
        COLUMNS(MaxStage, CombatPower, DPS, LastCPTimestamp, LastCP, LastResetCP, RiseRate, PvPScore)
    }
};
const std::shared_ptr<CUserRankingData>& UserRankingData();

}  // namespace lamp
