#include "lampwright/data/records/CUserDungeonData.h"

#include <algorithm>
#include <ranges>

#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// Contents with one level for all of their steps.
static constexpr struct {
    DungeonType kind;
    int CUserDungeonData::*level;
    const char* column;
} singleLevels[] = {
    {DungeonType::Wave, &CUserDungeonData::WaveClearLevel, "WaveClearLevel"},
    {DungeonType::Weapon, &CUserDungeonData::WeaponClearLevel, "WeaponClearLevel"},
    {DungeonType::Suit, &CUserDungeonData::SuitClearLevel, "SuitClearLevel"},
    {DungeonType::Wing, &CUserDungeonData::WingClearLevel, "WingClearLevel"},
    {DungeonType::UnderWorld, &CUserDungeonData::UnderWorldClearLevel, "UnderWorldClearLevel"},
    {DungeonType::Partner, &CUserDungeonData::PartnerClearLevel, "PartnerClearLevel"},
    {DungeonType::Acc, &CUserDungeonData::AccClearLevel, "AccClearLevel"},
    {DungeonType::Body, &CUserDungeonData::BodyClearLevel, "BodyClearLevel"},
    {DungeonType::Rune, &CUserDungeonData::RuneClearLevel, "RuneClearLevel"},
    {DungeonType::Orc, &CUserDungeonData::OrcClearLevel, "OrcClearLevel"},
    {DungeonType::Penet, &CUserDungeonData::PenetClearLevel, "PenetClearLevel"}};

void CUserDungeonData::Describe(RecordColumns& columns) {
    COLUMNS(TowerClearLevel, WorldBossClearLevel, WaveClearLevel, WeaponClearLevel, SuitClearLevel,
            WingClearLevel)
    columns.Family("SkillClearLevel_", std::views::iota(1, 5), SkillClearLevels);
    COLUMNS(UnderWorldClearLevel, PartnerClearLevel, AccClearLevel)
    columns.Family("UniClearLevel_", std::views::iota(1, 21), UniverseClearLevels);
    COLUMNS(BodyClearLevel, RuneClearLevel, AtlasClearScore, OrcClearLevel, PenetClearLevel, PvPBattleScore)
}

CUserDungeonData::Place CUserDungeonData::PlaceOf(const CDungeonDataBase* step) {
    const auto inFamily = [](std::map<int, int>& levels, const char* prefix, auto key, int reached) {
        const int number = static_cast<int>(key);
        const auto known = levels.find(number);
        return Place{known == levels.end() ? nullptr : &known->second, reached, prefix + ToText(number)};
    };
    if (const auto* ofSkill = dynamic_cast<const CDungeonSkillData*>(step))
        return inFamily(SkillClearLevels, "SkillClearLevel_", ofSkill->Stage_Type, ofSkill->Stage_Level);
    if (const auto* ofPlanet = dynamic_cast<const CDungeonUniverseData*>(step))
        return inFamily(UniverseClearLevels, "UniClearLevel_", ofPlanet->Universe_Type,
                        ofPlanet->Stage_Level);
    for (const auto& content : singleLevels)
        if (step && content.kind == step->DungeonType)
            return {&(this->*content.level), step->Stage_Id, content.column};
    return {};
}

bool CUserDungeonData::SetDungeonClearLevel(const CDungeonDataBase* step) {
    // A planet is listed from its first clearing on.
    if (const auto* ofPlanet = dynamic_cast<const CDungeonUniverseData*>(step))
        UniverseClearLevels.try_emplace(static_cast<int>(ofPlanet->Universe_Type));
    const Place place = PlaceOf(step);
    if (place.level) *place.level = std::max(*place.level, place.reached);
    return step != nullptr;
}

int CUserDungeonData::GetClearLevel(const CDungeonDataBase* step) {
    const Place place = PlaceOf(step);
    return place.level ? *place.level : 0;
}

ColumnBag CUserDungeonData::GetClearLevelParam(const CDungeonDataBase* step) {
    if (step && step->DungeonType == DungeonType::Atlas) return GetDungeonClearScoreParam();
    if (step && step->DungeonType == DungeonType::PvP) return GetPvPBattleScoreParam();
    const Place place = PlaceOf(step);
    return place.level ? GetParam({place.column}) : ColumnBag();
}

}  // namespace lamp
