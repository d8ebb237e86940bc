#pragma once
#include <map>

#include "engine/Event.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CSummonData;

enum class RuneSummonType { B = 1, A = 2, S = 3 };

// How far the player has come with one kind of summon.
struct CUserSummonDetailData {
    lamp::SummonType SummonType{};
    int SummonCount = 0;  // of all draws
    int Level = 0;
    double Exp = 0;  // draws toward the next level, or the next repeated reward
};

// How often the reward of a level was taken. At the highest level all but the first are repeated rewards.
struct CUserReceivedRewardDetailData {
    int Level = 0, ReceivedCount = 0;
};

struct CUserReceivedRewardData {
    using Entry = std::shared_ptr<CUserReceivedRewardDetailData>;

    SharedList<CUserReceivedRewardDetailData> ReceivedRewardList;  // from level 1 on, without gaps
    lamp::SummonType SummonType{};

    Entry GetReceivedRewardDetailData(int level) const;
    Entry AddReceivedRewardCount(int level, int count);  // makes the entry of a new level
    Entry SetReceivedRewardDetailData(int level, int count);
};

// Draws, levels and rewards of every kind of summon. Nothing here queues a save.
class CUserSummonData : public UserRecord<CUserSummonData> {
 public:
    using Progress = std::shared_ptr<CUserSummonDetailData>;
    using Received = std::shared_ptr<CUserReceivedRewardData>;
    using Reward = CUserReceivedRewardData::Entry;

    SharedList<CUserSummonDetailData> SummonDataList;
    SharedList<CUserReceivedRewardData> ReceivedRewardDataList;
    // What can be taken now, of weapons, armour and skills only.
    std::map<SummonType, SharedList<CUserReceivedRewardDetailData>> CanReceiveRewardList;
    std::map<SummonType, int> ReceivedRepeatRewardCountList;
    std::map<RuneSummonType, double> RuneSummonDataList, DailyRuneSummonDataList;
    Event<> OnChangeReceiveReward;

    // `summon` is the chart's row of the level that is meant; without one these give nothing and do nothing.
    Progress GetSummonDetailData(SummonType kind) const;
    Progress CreateSummonDetailData(const CSummonData* summon);
    void AddSummonCount(const CSummonData* summon, const Progress& progress, int draws);
    Received GetReceivedRewardData(const CSummonData* summon) const;
    Received CreateReceivedRewardData(const CSummonData* summon);
    Reward AddReceivedRewardCount(const CSummonData* summon, int count);  // that many were taken
    Reward AddReceivedRewardCount(const CSummonData* summon, const Progress& progress);  // all that are due
    int GetReceivedRepeatRewardCount(const CSummonData* summon) const;
    bool CanReceiveReward(const CSummonData* summon) const;
    bool CanReceiveReward(SummonType kind) const { return CanReceiveRewardList.contains(kind); }
    double GetRuneSummonCount(RuneSummonType kind) const;
    double GetDailyRuneSummonCount(RuneSummonType kind) const;

    using UserRecord::GetParam;
    ColumnBag GetSummonCountParam();
    ColumnBag GetReceivedRewardCountParam();
    ColumnBag GetRuneSummonCountParam() { return GetParam({"RuneSummonCount_", "DailyRuneSummonCount_"}); }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    void ReadRewards(RecordColumns& columns);
    void ReadProgress(SummonType kind, int draws);
    Received MakeRewards(SummonType kind);
    void OfferReward(SummonType kind, const Reward& reward);
    void WithdrawReward(SummonType kind, const Reward& reward);
    int RepeatCount(SummonType kind) const;
    static int MaxLevel(SummonType kind);
};
const std::shared_ptr<CUserSummonData>& UserSummonData();

}  // namespace lamp
