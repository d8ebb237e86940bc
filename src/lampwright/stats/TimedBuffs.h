#pragma once
#include <vector>

#include "lampwright/stats/InGameBuffs.h"
#include "lampwright/stats/StatChanges.h"

namespace lamp {

// What the hero has for a while, or from others: buffs for watched advertisements and from walks, which end
// by themselves; the guild's, those of its contest, and the hot hours', which whoever knows of them gives and
// takes.
class TimedBuffs : public StatChanges {
 public:
    std::vector<InGameAdBuffDataPtr> InGameAdBuffDataList;      // the running ones
    std::vector<InGameWalkBuffDataPtr> InGameWalkBuffDataList;  // the same
    Event<> OnEndWalkBuff;                                      // by itself

    // As the records have it.
    void SetAdBuffs();
    void SetWalkBuffs();

    // Whoever sets a buff has given it its time. While three others run there is a bonus, which follows them.
    void SetAdBuff(const InGameAdBuffDataPtr& buff);
    void ReleaseAdBuff(const InGameAdBuffDataPtr& buff);
    InGameAdBuffDataPtr FindAdBuff(int id) const;

    void SetWalkBuff(const InGameWalkBuffDataPtr& buff, double walkValue);
    void ReleaseWalkBuff(const InGameWalkBuffDataPtr& buff);
    void ReleaseAllWalkBuff();

    void SetupAllGuildBuff();  // of the guild's grade
    void SetupGuildBuff(const CGuildBuffData* row);
    void ReleaseAllGuildBuff();
    void SetupAllGuildDPSBuff(bool showsCombatPower);  // of its score
    void ReleaseAllGuildDPSBuff();
    void SetAllHotTimeBuff();
    void ReleaseAllHotTimeBuff();

 private:
    void FollowBonus();
    void List(const InGameAdBuffDataPtr& buff);
    void WatchEnds();
    Routine ReleaseEnded();

    const CGuildBuffData* guildBuffData = nullptr;  // those that were given
    const CGuildDPSData* guildDPSData = nullptr;
    RoutineHandle watch;
};

// A buff of a row with the player's entry for it, which may have ended. None when there is no such stat.
InGameAdBuffDataPtr AdBuffOf(const CAdBuffData* row);
InGameWalkBuffDataPtr WalkBuffOf(const CTakeWalkData* row);

}  // namespace lamp
