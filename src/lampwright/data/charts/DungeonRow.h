#pragma once
#include <utility>

#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/types/ContentTypes.h"

namespace lamp {

// What the rows of all contents beside the road begin with. A row is one step, or one threshold of damage or
// score with its reward.
struct CDungeonDataBase : CChartDataBase {
    int World_Id = 0, Stage_Id = 0;
    float Limit_Time = 0;
    lamp::DungeonType DungeonType = lamp::DungeonType::Wave;
    std::vector<int> Stage_Reward_Ids;
    std::vector<double> Stage_Reward_Values;

    virtual int Ladder() const { return 0; }              // which of several ladders of its content
    virtual int Number() const { return Stage_Id; }       // of the step, on that ladder
    virtual std::vector<int> Foes() const { return {}; }  // each kind, the strongest last
    virtual int Kills() const { return 0; }               // that clear it; 0: a duel with the last kind

    using Prizes = std::vector<std::pair<int, double>>;  // ids with amounts
    // Of a clear: as a rule all that the row lists, but no fractions of a thing.
    virtual Prizes PrizesOf(bool wasClearedBefore) const;

    static void Describe(ColumnsOf<CDungeonDataBase> columns);

 protected:
    static Prizes Listed(const std::vector<int>& ids, const std::vector<double>& values, double least = 1);
    Prizes ListedWithFractions() const;
    Prizes FirstListed() const;
};

template <lamp::DungeonType content>
struct StepIn : CDungeonDataBase {
    StepIn() { DungeonType = content; }
};

}  // namespace lamp
