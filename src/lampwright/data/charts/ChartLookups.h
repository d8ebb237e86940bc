#pragma once
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/types/CollectionTypes.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/types/SkillTypes.h"
#include "lampwright/types/StatTypes.h"

namespace lamp {

class StatusDefaultData;

// The stats from which every fighter starts, by the stat chart.
inline constexpr Charted<StatusDefaultData> DefaultStats;

// Answers which row applies: the stage of a number, the tier that a score reaches, the band of an
// enhancement. Gives the shared rows themselves; none when nothing fits. Charts of thresholds have to be in
// ascending order.
class ChartLookups : public ChartTables {
 public:
    // Texts come from the built-in table until every chart is in, then from both.
    int curLoadCount = 0, maxLoadCount = 0;
    const CStringData* FindText(const std::string& key) const;

    // Stage numbers run through all worlds, each of which has equally many. Past the last stage, and for 0,
    // the last one answers; below 0 the first.
    const CStageData* GetStageData(int stage) const;
    int LastStageId() const;  // 0 without stages
    const RowList<CStageData>* GetStageDataList(int worldId) const;
    const CWorldData* GetWorldData(int world) const;  // clamped to the first and the last world
    const CMonsterData* GetMonsterData(int id) const;
    const CStageBossData* GetStageBossData(int stage) const;  // some boss, as long as there is one
    const CUnderWorldData* GetUnderWorldData(int stage) const;

    const CSkillData* GetSkillData(int id, int awakeningLevel) const;
    const CSkillLevelData* GetSkillLevelData(int awakeningLevel) const;
    const CStatData* GetStatData(int kind) const;
    const CStatData* GetStatData(StatusType kind) const { return GetStatData(static_cast<int>(kind)); }

    // By the id alone only gold enhancements are found: each has its band of ids.
    const CCharacterEnhanceDataBase* GetCharacterStatEnhanceData(int id) const;
    const CCharacterEnhanceDataBase* GetCharacterStatEnhanceData(EnhanceType kind, int id) const;
    const CCharacterEnhanceDataBase* GetCharacterStatEnhanceDataToIndex(EnhanceType kind, int position) const;

    // The next threshold above the damage; the last row past them all.
    const CWorldBossData* GetWorldBossData(double damage) const;
    const CAtlasData* GetAtlasData(double damage) const;
    const CPersonalDPSData* GetNextPersonalDPSData(double damage) const;
    // The last threshold that is reached. The arena has no player without a tier; the others answer none.
    const CPvPGradeData* GetPvPData(int score) const;
    const CGuildDPSData* GetGuildDPSDataToScore(int score) const;
    const CPersonalDPSData* GetPersonalDPSData(double damage) const;

    const CAwakeningStatData* GetAwakeningStatDefaultData(GradeType limit) const;
    const RowList<CAwakeningStatData>* GetAwakeningStatListData(GradeType limit) const;
    RowList<CAwakeningStatData> GetAwakeningStatListData(GradeType limit, GradeType grade) const;
    const CAwakeningStatData* GetAwakeningStatData(GradeType limit, GradeType grade, int stat) const;
    RowList<CSuperAwakenStatData> GetSuperAwakeningStatListData(GradeType limit) const;
    // One row holds the ranges of all grades, so the grade does not matter.
    const CSuperAwakenStatData* GetSuperAwakeningStatData(GradeType limit, GradeType grade, int stat) const;

    const RowList<CStarData>* GetStarListData(SkillLabType element) const;
    RowList<CStarData> GetStarListData(SkillLabType element, StarType star) const;
    const CStarData* GetStarData(int id) const;

    const CBodyData* GetBodyData(int bodyLevel, int step) const;

    // A grade's last step up to this one: a player may have come farther than the chart goes by now.
    const CCharGradeData* GetReachedCharGradeData(int grade, int step) const;

 private:
    template <class Key, class Row>
    static const Row* Of(const SlotMap<Key, const Row*>& table, const Key& key) {
        const auto* row = table.Find(key);
        return row ? *row : nullptr;
    }
};

}  // namespace lamp
