#pragma once
#include "lampwright/stats/OwnedStats.h"

namespace lamp {

struct CAtlasStatData;
struct CCharacterEnhanceDataBase;
struct CCharGradeData;
struct CComputerData;
struct CDungeonUniverseData;
struct CGuildBuffData;
struct CGuildDPSData;
struct CInGameAdBuffData;
struct CInGameWalkBuffData;
struct CPowerAwakeningData;
struct CUserAtlasStatDetailData;
struct CUserBodyDetailData;
struct CUserComputerDetailData;
struct CUserPowerAwakenDetailData;
struct CUserRuneDetailData;
struct CUserStatEnahanceDetailDataBase;
struct InGameCollectionData;
struct InGameStarData;

// The hero's stats. On top of what he owns come what he has raised, what he has reached, and what others give
// him for a while.
class PlayerStatus : public OwnedStats {
 public:
    // Enhancements: stats bought with gold, points, jewels and the like.
    void SetCharacterEnhanceStatData(const CCharacterEnhanceDataBase& row,
                                     const CUserStatEnahanceDetailDataBase& entry);
    void SetCharacterSP2AwakenStatData(StatusType previous, const Slot& slot);
    void SetCharacterSuperAwakenStatData(StatusType previous, const Slot& slot);
    void ReleaseAllCharacterSP2AwakenStatData() { ReleaseAll(CharacterSP2AwakenData); }
    void ReleaseAllCharacterSuperAwakenStatData() { ReleaseAll(CharSuperAwakenStatData); }

    void SetAllCharPowerAwakenBuff();
    void SetCharPowerAwakenBuff(const CUserPowerAwakenDetailData& slot);
    void ReleaseCharPowerAwakenBuff(const CPowerAwakeningData& row);
    void SetAllBodyBuff();
    void SetBodyBuff(const CUserBodyDetailData& slot);
    void SetAllRuneBuff();
    void SetRuneBuff(const CUserRuneDetailData& rune);
    void SetRuneLevelEffectBuff();
    void SetRuneColorEffectBuff();
    void ReleaseRuneBuff(const CUserRuneDetailData& rune);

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
