/*
 * Finds the row that applies to a number by searching the tables which ChartTables holds, and
 * gives back pointers to those shared rows instead of copies. Keyed tables are asked through Of,
 * plain lists are scanned from the front by First and Filtered, and charts of thresholds go
 * through NextTier or ReachedTier. The methods keep no results and change no table, so an answer
 * follows from what is loaded at the time of the call. Several depend on the order of rows or keys
 * in a table, so sorting a chart differently changes what they find.
 */
#include "lampwright/data/charts/ChartLookups.h"

#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/charts/WorldRows.h"

#include <algorithm>

namespace lamp {

// Where several rows fit, the one nearest the front wins. The test gets a reference, so a list
// must hold no null pointers.
template <class Row, class Fits>
static const Row* First(const std::vector<const Row*>& list, Fits fits) {
    const auto row = std::ranges::find_if(list, [&](const Row* row) { return fits(*row); });
    return row == list.end() ? nullptr : *row;
}

// Takes a pointer so that the result of a keyed Find can be passed straight in: null gives an
// empty list. Only pointers are copied, in the order of the source.
template <class Row, class Fits>
static std::vector<const Row*> Filtered(const std::vector<const Row*>* list, Fits fits) {
    std::vector<const Row*> found;
    if (list)
        std::ranges::copy_if(*list, std::back_inserter(found), [&](const Row* row) { return fits(*row); });
    return found;
}

// The first row whose threshold lies above the value, else the last row.
template <class Row, class Threshold, class Value>
static const Row* NextTier(const std::vector<const Row*>& tiers, Threshold Row::*threshold, Value value) {
    // The comparison is strict, so a threshold that is met exactly counts as passed: with 100, 200
    // and 300, the value 200 gives the row of 300, and so does 350 as the last row.
    const Row* next = First(tiers, [&](const Row& row) { return row.*threshold > value; });
    // An empty list has to be ruled out before back() is called; the answer is then null.
    return next || tiers.empty() ? next : tiers.back();
}

// The last row before that one.
template <class Row, class Threshold, class Value>
static const Row* ReachedTier(const std::vector<const Row*>& tiers, Threshold Row::*threshold, Value value) {
    const Row* reached = nullptr;
    for (const Row* row : tiers) {
        // A threshold equal to the value is reached: with 100, 200 and 300, the value 200 gives
        // the row of 200, and 99 gives none. The scan stops at the first higher threshold, so
        // reached rows behind it would be missed in an unsorted list.
        if (row->*threshold > value) break;
        reached = row;
    }
    return reached;
}

const CStringData* ChartLookups::FindText(const std::string& key) const {
    // Without the first condition, 0 of 0 charts would count as loaded before loading has even
    // been set up.
    const bool isLoaded = maxLoadCount >= 1 && curLoadCount >= maxLoadCount;
    return Of(isLoaded ? Table(DicStringData) : Table(DicLocalStringData), key);
}

// The stages of the last world; none without any.
static const RowList<CStageData>* LastStages(const SlotMap<int, RowList<CStageData>>& worlds) {
    // Last means last in the order of the table, whatever the world ids are. The pointer leads
    // into the table itself.
    const RowList<CStageData>* last = nullptr;
    for (const auto& [world, stages] : worlds) last = &stages;
    return last;
}

const CStageData* ChartLookups::GetStageData(int stage) const {
    const auto& worlds = Table(DicStageDataList);
    for (const auto& [world, stages] : worlds) {
        // Skips worlds that end before this stage. Each world needs at least one stage, in
        // ascending order, for back() to be its highest.
        if (stages.back()->Stage_Id < stage) continue;
        // Works out the position instead of searching, which is right only while worlds are
        // equally long and without gaps. With ten stages each, stage 23 skips two worlds, and 23 %
        // 10 = 3 gives the third stage of the next one, at index 2.
        const int place = stage % static_cast<int>(stages.size());
        if (place > 0) return stages[place - 1];
        // The last stage of a world leaves the remainder 0, as 30 % 10 does, and is searched by
        // its id. Stage 0 and negative numbers come here too, in the first world, and usually find
        // nothing.
        if (const CStageData* row =
                First(stages, [=](const CStageData& row) { return row.Stage_Id == stage; }))
            return row;
        break;
    }
    if (worlds.IsEmpty()) return nullptr;
    // Numbers below 0 have left the loop at the first world without a match, so they are told
    // apart from 0 here.
    if (stage < 0) return worlds.begin()->second.front();

    const CWorldData* lastWorld = nullptr;
    // Keeps overwriting, so the last world of this type in table order wins. Other types of world
    // are passed over.
    for (const auto& [id, world] : Table(DicWorldData))
        if (world->World_Type == WorldType::StageWorld) lastWorld = world;
    const RowList<CStageData>* stages = lastWorld ? GetStageDataList(lastWorld->World_Id) : nullptr;
    // Falls back to the last group of stages when no such world exists or it has no stages. There
    // is at least one group, as an empty table has returned above.
    return (stages ? stages : LastStages(worlds))->back();
}

int ChartLookups::LastStageId() const {
    const RowList<CStageData>* last = LastStages(Table(DicStageDataList));
    return last ? last->back()->Stage_Id : 0;
}

const RowList<CStageData>* ChartLookups::GetStageDataList(int worldId) const {
    return Table(DicStageDataList).Find(worldId);
}

const CMonsterData* ChartLookups::GetMonsterData(int id) const {
    return Of(Table(DicMonsterData), id);
}

const CStatData* ChartLookups::GetStatData(int kind) const {
    return Of(Table(DicStatData), kind);
}

// The limits are the first and last rows in table order, so the chart has to list its worlds by
// ascending id. With worlds 1 to 5, 0 gives world 1 and 9 gives world 5; an id missing in between
// still gives null.
const CWorldData* ChartLookups::GetWorldData(int world) const {
    const RowList<CWorldData> worlds = ValuesOf(Table(DicWorldData));
    if (worlds.empty()) return nullptr;
    const int first = worlds.front()->World_Id, last = worlds.back()->World_Id;
    return Of(Table(DicWorldData), std::max(first, std::min(world, last)));
}

// Tries ever looser matches, so null comes back only when the table of bosses is empty.
const CStageBossData* ChartLookups::GetStageBossData(int stage) const {
    const auto& bosses = Table(DicStageBossData);
    if (const CStageBossData* boss = Of(bosses, stage)) return boss;
    // GetStageData turns a number out of range into a real stage, so a stage past the end gets the
    // boss of the last stage if that has one.
    if (const CStageData* row = GetStageData(stage))
        if (const CStageBossData* boss = Of(bosses, row->Stage_Id)) return boss;
    const CStageBossData* last = nullptr;
    // The last resort is the last boss of the table; for a negative stage the loop stops after the
    // first one.
    for (const auto& [id, boss] : bosses) {
        last = boss;
        if (stage < 0) break;
    }
    return last;
}

const CUnderWorldData* ChartLookups::GetUnderWorldData(int stage) const {
    const auto& floors = Table(UnderWorldDataList);
    // Floors are found by position, not by an id: of 50 floors, 0 gives the first and 60 the last.
    // The check for an empty list must come first, since clamp needs an upper limit no lower than
    // 1.
    return floors.empty() ? nullptr : floors[std::clamp(stage, 1, static_cast<int>(floors.size())) - 1];
}

const CSkillData* ChartLookups::GetSkillData(int id, int awakeningLevel) const {
    return First(Table(SkillDataList), [=](const CSkillData& row) {
        return row.Data_Id == id && row.Awakening_Level == awakeningLevel;
    });
}

const CSkillLevelData* ChartLookups::GetSkillLevelData(int awakeningLevel) const {
    return First(Table(SkillLevelDataList),
                 [=](const CSkillLevelData& row) { return row.Skill_Awakening_Level == awakeningLevel; });
}

// Calls `use` with the list of one kind of enhancement; none for an unknown kind.
template <class Use>
static const CCharacterEnhanceDataBase* WithEnhanceList(const ChartTables& charts, EnhanceType kind,
                                                        Use use) {
    // Each list has its own row type, so `use` has to accept them all and return the common base.
    // A new kind of enhancement needs a case here, or its lookups give null.
    switch (kind) {
        case EnhanceType::Attack:
            return use(charts.Table(AttackDataList));
        case EnhanceType::Critical:
            return use(charts.Table(CriticalDataList));
        case EnhanceType::CriticalDamage:
            return use(charts.Table(CriticalDamageDataList));
        case EnhanceType::Vorqritical:
            return use(charts.Table(VorqriticalDataList));
        case EnhanceType::VorqriticalDamage:
            return use(charts.Table(VorqriticalDamageDataList));
        case EnhanceType::StatPoint:
            return use(charts.Table(StatPointDataList));
        case EnhanceType::StatPoint2:
            return use(charts.Table(StatPoint2DataList));
        case EnhanceType::JewelStat:
            return use(charts.Table(JewelStatDataList));
        case EnhanceType::CloverStat:
            return use(charts.Table(CloverStatDataList));
        case EnhanceType::OrcStat:
            return use(charts.Table(OrcStatDataList));
        case EnhanceType::PenetStat:
            return use(charts.Table(PenetStatDataList));
        case EnhanceType::PvPStat:
            return use(charts.Table(PvPStatDataList));
        case EnhanceType::EssenceStat:
            return use(charts.Table(EssenceStatDataList));
        case EnhanceType::None:
            break;
    }
    return nullptr;
}

const CCharacterEnhanceDataBase* ChartLookups::GetCharacterStatEnhanceData(int id) const {
    static constexpr int idsOfAKind = 10000;
    // Only the first five bands can be found by id; anything outside 1 to 50000 gives null.
    if (id < 1 || id > 5 * idsOfAKind) return nullptr;
    // Subtracting 1 keeps the last id of a band inside it: 10000 gives 9999 / 10000 + 1 = 1, and
    // 10001 gives 2. The result is used as the numeric value of EnhanceType, so renumbering that
    // enum would send ids to another list.
    return GetCharacterStatEnhanceData(static_cast<EnhanceType>((id - 1) / idsOfAKind + 1), id);
}

const CCharacterEnhanceDataBase* ChartLookups::GetCharacterStatEnhanceData(EnhanceType kind, int id) const {
    // The return type is spelled out because First yields a different row class for each list,
    // while `use` has to give the base.
    return WithEnhanceList(*this, kind, [=](const auto& list) -> const CCharacterEnhanceDataBase* {
        return First(list, [=](const auto& row) { return row.Data_Id == id; });
    });
}

const CCharacterEnhanceDataBase* ChartLookups::GetCharacterStatEnhanceDataToIndex(EnhanceType kind,
                                                                                  int position) const {
    // Positions count from 0 in the order of the list and have nothing to do with Data_Id. One
    // outside the list gives null.
    return WithEnhanceList(*this, kind, [=](const auto& list) -> const CCharacterEnhanceDataBase* {
        return position >= 0 && position < static_cast<int>(list.size()) ? list[position] : nullptr;
    });
}

const CWorldBossData* ChartLookups::GetWorldBossData(double damage) const {
    const auto& tiers = Table(WorldBossDataList);
    // Without damage the first tier answers even if its threshold is 0, which NextTier would pass
    // over as already met. With 0, 100 and 500, damage 0 gives the first row and damage 50 the
    // second.
    return damage <= 0 && !tiers.empty() ? tiers.front()
                                         : NextTier(tiers, &CWorldBossData::WorldBoss_Damage, damage);
}

const CAtlasData* ChartLookups::GetAtlasData(double damage) const {
    const auto& tiers = Table(AtlasDataList);
    return damage <= 0 && !tiers.empty() ? tiers.front() : NextTier(tiers, &CAtlasData::Atlas_Damage, damage);
}

const CPersonalDPSData* ChartLookups::GetNextPersonalDPSData(double damage) const {
    // Has no special case for 0, so a first row with the threshold 0 is skipped here.
    return NextTier(Table(PersonalDPSDataList), &CPersonalDPSData::PersonalDPS_Damage, damage);
}

const CPvPGradeData* ChartLookups::GetPvPData(int score) const {
    const auto& tiers = Table(PvPGradeDataList);
    const CPvPGradeData* reached =
        score > 0 ? ReachedTier(tiers, &CPvPGradeData::Tier_Score_Condition, score) : nullptr;
    // A score of 0 or less, or one below the first threshold, gets the lowest tier; null is left
    // for an empty chart.
    return reached || tiers.empty() ? reached : tiers.front();
}

const CGuildDPSData* ChartLookups::GetGuildDPSDataToScore(int score) const {
    return ReachedTier(Table(GuildDPSDataList), &CGuildDPSData::Need_Score, score);
}

const CPersonalDPSData* ChartLookups::GetPersonalDPSData(double damage) const {
    return ReachedTier(Table(PersonalDPSDataList), &CPersonalDPSData::PersonalDPS_Damage, damage);
}

const CAwakeningStatData* ChartLookups::GetAwakeningStatDefaultData(GradeType limit) const {
    const auto* rows = GetAwakeningStatListData(limit);
    return rows ? rows->front() : nullptr;
}

const RowList<CAwakeningStatData>* ChartLookups::GetAwakeningStatListData(GradeType limit) const {
    return Table(DicAwakeningStatDataList).Find(limit);
}

RowList<CAwakeningStatData> ChartLookups::GetAwakeningStatListData(GradeType limit, GradeType grade) const {
    // An unknown limit gives an empty list here, while the overload without a grade gives null.
    return Filtered(GetAwakeningStatListData(limit),
                    [=](const CAwakeningStatData& row) { return row.Grade == grade; });
}

const CAwakeningStatData* ChartLookups::GetAwakeningStatData(GradeType limit, GradeType grade,
                                                             int stat) const {
    const auto* rows = GetAwakeningStatListData(limit);
    if (!rows) return nullptr;
    return First(*rows,
                 [=](const CAwakeningStatData& row) { return row.Grade == grade && row.Stat_Type == stat; });
}

RowList<CSuperAwakenStatData> ChartLookups::GetSuperAwakeningStatListData(GradeType limit) const {
    return Filtered(&Table(SuperAwakenStatDataList),
                    [=](const CSuperAwakenStatData& row) { return row.SuperAwaken_Grade == limit; });
}

// Grade is left unnamed as it takes no part in the search; the limit and the stat pick the row.
const CSuperAwakenStatData* ChartLookups::GetSuperAwakeningStatData(GradeType limit, GradeType,
                                                                    int stat) const {
    return First(Table(SuperAwakenStatDataList), [=](const CSuperAwakenStatData& row) {
        return row.SuperAwaken_Grade == limit && row.Stat_Id == stat;
    });
}

const RowList<CStarData>* ChartLookups::GetStarListData(SkillLabType element) const {
    return Table(DicStarDataList).Find(element);
}

RowList<CStarData> ChartLookups::GetStarListData(SkillLabType element, StarType star) const {
    return Filtered(GetStarListData(element), [=](const CStarData& row) { return row.Star_Type == star; });
}

const CStarData* ChartLookups::GetStarData(int id) const {
    // The table is grouped by element, which the id does not tell, so the groups are searched one
    // by one.
    for (const auto& [element, stars] : Table(DicStarDataList))
        if (const CStarData* star = First(stars, [=](const CStarData& row) { return row.Star_Id == id; }))
            return star;
    return nullptr;
}

// A new level begins with what the last one has reached.
const CBodyData* ChartLookups::GetBodyData(int bodyLevel, int step) const {
    // Level 3 at step 0 is looked up as level 2 at lastStep. Level 1 has no level before it, so
    // its step 0 needs a row of its own or gives null.
    if (bodyLevel > 1 && step < 1) return GetBodyData(bodyLevel - 1, CBodyData::lastStep);
    return First(Table(BodyDataList),
                 [=](const CBodyData& row) { return row.Body_Id == bodyLevel && row.Step == step; });
}

const CCharGradeData* ChartLookups::GetReachedCharGradeData(int grade, int step) const {
    const CCharGradeData* reached = nullptr;
    // Compares the steps instead of relying on the order of the chart. If a grade has rows for
    // steps 1 to 3, step 5 gives the row of 3; a step below the first gives null.
    for (const CCharGradeData* row : Table(CharGradeDataList))
        if (row->CharGrade_Id == grade && row->CharGrade_Type <= step &&
            (!reached || row->CharGrade_Type > reached->CharGrade_Type))
            reached = row;
    return reached;
}

}  // namespace lamp
