#pragma once
#include "lampwright/stats/OwnedStats.h"

namespace lamp {

struct CCharacterEnhanceDataBase;
struct CPowerAwakeningData;
struct CUserBodyDetailData;
struct CUserPowerAwakenDetailData;
struct CUserRuneDetailData;
struct CUserStatEnhanceDetailDataBase;

// What the hero gains from what he has raised himself: enhancements, awakenings, his body and his runes.
class GrownStats : public OwnedStats {
 public:
    // Enhancements: stats bought with gold, points, jewels and the like.
    void SetCharacterEnhanceStatData(const CCharacterEnhanceDataBase& row,
                                     const CUserStatEnhanceDetailDataBase& entry);
    void SetCharacterStatPoint2AwakenStatData(StatusType previous, const Slot& slot);
    void SetCharacterSuperAwakenStatData(StatusType previous, const Slot& slot);
    void ReleaseAllCharacterStatPoint2AwakenStatData() { ReleaseAll(CharacterStatPoint2AwakenData); }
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
