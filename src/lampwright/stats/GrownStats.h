#pragma once
#include "lampwright/stats/OwnedStats.h"

namespace lamp {

struct CCharacterEnhanceDataBase;
struct CPowerAwakeningData;
struct CUserBodyDetailData;
struct CUserPowerAwakenDetailData;
struct CUserRuneDetailData;
struct CUserStatEnahanceDetailDataBase;

// What the hero gains from what he has raised himself: enhancements, awakenings, his body and his runes.
class GrownStats : public OwnedStats {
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
};

}  // namespace lamp
