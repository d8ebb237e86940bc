#pragma once
#include "lampwright/stats/GrownStats.h"

namespace lamp {

struct CAtlasStatData;
struct CCharGradeData;
struct CComputerData;
struct CDungeonUniverseData;
struct CGuildBuffData;
struct CGuildDPSData;
struct CInGameAdBuffData;
struct CInGameWalkBuffData;
struct CUserAtlasStatDetailData;
struct CUserComputerDetailData;
struct InGameCollectionData;
struct InGameStarData;

// The hero's stats. On top of what he owns and has raised come what he has reached, and what others give him
// for a while.
class PlayerStatus : public GrownStats {
 public:
    void SetAllCharAdvanceBuff();
    void SetCharAdvanceBuff(const CCharGradeData& row);
    void SetAllCollectionBuff();
    void SetCollectionBuff(const InGameCollectionData& collection);
    void SetStarBuff(const InGameStarData& star);
    void ReleaseStarBuff(const InGameStarData& star);
    void SetComputerBuffData(const CComputerData& row, const CUserComputerDetailData& relic);
    void ReleaseComputerBuffData(const CComputerData& row);
    void SetAtlasStatBuffData(const CAtlasStatData& row, const CUserAtlasStatDetailData& atlas);
    void ReleaseAtlasStatBuffData(const CAtlasStatData& row);
    void SetAllUniverseDungeonBuff();
    void SetUniverseDungeonBuff(const CDungeonUniverseData& row);

    void SetAdBuffData(const CInGameAdBuffData& buff);  // releases one that has run out
    void ReleaseAdBuffData(const CInGameAdBuffData& buff);
    void SetWalkBuffData(const CInGameWalkBuffData& buff, double value);  // the same
    void ReleaseWalkBuffData(const CInGameWalkBuffData& buff);
    void SetAllGuildBuffStatData(const CGuildBuffData& row);
    void ReleaseGuildBuffStatData(const CGuildBuffData& row);
    void SetAllGuildDPSBuffStatData(const CGuildDPSData& row);
    void ReleaseGuildDPSBuffStatData(const CGuildDPSData& row);
    void SetAllHotTimeBuff();
    void ReleaseAllHotTimeBuff();
};

}  // namespace lamp
