/*
 * Maps a dungeon step to the column and the member that hold its progress, so that setting,
 * reading and saving a level share one lookup. Two tables drive it: contents with a single column,
 * and ladders with a map of levels under a common prefix. PlaceOf searches both, and the public
 * methods work on the place it returns. A content in neither table has no place, which reads as
 * level 0 and an empty bag.
 */
#include "lampwright/data/records/CUserDungeonData.h"

#include <algorithm>
#include <ranges>

#include "lampwright/data/charts/DungeonRow.h"

namespace lamp {

// Where each content keeps how far the player is: one level for all of its steps, or one for each ladder.
// What is a score has no level. The tower's is raised by the battle, which opens enhancements with it.
#define LEVEL(Content) \
    { DungeonType::Content, #Content "ClearLevel", &CUserDungeonData::Content##ClearLevel }
static constexpr struct {
    DungeonType content;
    const char* column;
    int CUserDungeonData::*level = nullptr;
} columnsOfContents[] = {LEVEL(Wave),
                         LEVEL(Weapon),
                         LEVEL(Suit),
                         LEVEL(Wing),
                         LEVEL(UnderWorld),
                         LEVEL(Partner),
                         LEVEL(Acc),
                         LEVEL(Body),
                         LEVEL(Rune),
                         LEVEL(Orc),
                         LEVEL(Penet),
                         {DungeonType::Atlas, "AtlasClearScore"},
                         {DungeonType::PvP, "PvPBattleScore"}};
#undef LEVEL

// The prefixes have to match those in Describe, because GetClearLevelParam picks columns by the
// name that is built from them.
static constexpr struct {
    DungeonType content;
    const char* prefix;
    std::map<int, int> CUserDungeonData::*levels;
} columnsOfLadders[] = {{DungeonType::Skill, "SkillClearLevel_", &CUserDungeonData::SkillClearLevels},
                        {DungeonType::Universe, "UniClearLevel_", &CUserDungeonData::UniverseClearLevels}};

// The upper bounds of iota are exclusive: elements 1 to 4 and planets 1 to 20 are named here. A
// planet 21 would need a higher bound.
void CUserDungeonData::Describe(RecordColumns& columns) {
    COLUMNS(TowerClearLevel, WorldBossClearLevel, WaveClearLevel, WeaponClearLevel, SuitClearLevel,
            WingClearLevel)
    columns.Family("SkillClearLevel_", std::views::iota(1, 5), SkillClearLevels);
    COLUMNS(UnderWorldClearLevel, PartnerClearLevel, AccClearLevel)
    columns.Family("UniClearLevel_", std::views::iota(1, 21), UniverseClearLevels);
    COLUMNS(BodyClearLevel, RuneClearLevel, AtlasClearScore, OrcClearLevel, PenetClearLevel, PvPBattleScore)
}

// The level points into this record, so a place is for use at once and not for keeping. A score
// gives its column with a null level, and so does a ladder that is not in its map yet.
CUserDungeonData::Place CUserDungeonData::PlaceOf(const CDungeonDataBase* step) {
    if (!step) return {};
    for (const auto& [content, column, level] : columnsOfContents)
        if (content == step->DungeonType) return {column, level ? &(this->*level) : nullptr};
    for (const auto& [content, prefix, levels] : columnsOfLadders) {
        if (content != step->DungeonType) continue;
        const auto known = (this->*levels).find(step->Ladder());
        return {prefix + ToText(step->Ladder()), known == (this->*levels).end() ? nullptr : &known->second};
    }
    return {};
}

bool CUserDungeonData::SetDungeonClearLevel(const CDungeonDataBase* step) {
    // A planet is listed from its first clearing on.
    if (step && step->DungeonType == DungeonType::Universe) UniverseClearLevels.try_emplace(step->Ladder());
    // Looked up only after the planet was entered above; before that its level would be null and
    // the first clearing would be lost.
    const Place place = PlaceOf(step);
    // Clearing step 7 at level 5 gives 7; clearing step 3 again afterwards leaves 7.
    if (place.level) *place.level = std::max(*place.level, step->Number());
    return step != nullptr;
}

int CUserDungeonData::GetClearLevel(const CDungeonDataBase* step) {
    const Place place = PlaceOf(step);
    return place.level ? *place.level : 0;
}

// Skill ladders at 3, 5, 0 and 1 give 5. The tower is answered first because the tables do not
// list it, and an empty map is passed over because it has no maximum.
std::optional<int> CUserDungeonData::HighestLevel(DungeonType wanted) const {
    if (wanted == DungeonType::Tower) return TowerClearLevel;
    for (const auto& [content, column, level] : columnsOfContents)
        if (content == wanted && level) return this->*level;
    for (const auto& [content, prefix, levels] : columnsOfLadders)
        if (content == wanted && !(this->*levels).empty())
            return std::ranges::max(std::views::values(this->*levels));
    return {};
}

ColumnBag CUserDungeonData::GetClearLevelParam(const CDungeonDataBase* step) {
    const std::string column = PlaceOf(step).column;
    return column.empty() ? ColumnBag() : GetParam({column});
}

}  // namespace lamp
