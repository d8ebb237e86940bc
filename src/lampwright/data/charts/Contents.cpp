/*
 * Keeps one constant table that ties a DungeonType to its log name, its chart and the tunables
 * that limit it, and answers lookups over it. FindContent searches the table, and StepsOf goes
 * through FindContent and then calls the entry's rows function, which turns the typed chart into a
 * vector of base-class pointers. The table holds function and member pointers rather than rows or
 * values, so a chart is not touched until somebody calls rows. WorldOf stands apart from the table
 * and searches the world chart instead.
 */
#include "lampwright/data/charts/Contents.h"

#include <algorithm>
#include <functional>

#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

using Rows = std::vector<const CDungeonDataBase*>;
using System = SystemScriptableData;

// The chart accessor is a template argument, not a parameter, so that each instantiation is a
// plain function without arguments whose address fits Content::rows.
template <auto chart>
static Rows From() {
    // The const reference also keeps alive a list that is returned by value, as TowerDataList
    // does, until the copy below is made.
    const auto& rows = chart();
    // Copies pointers, converted to the base row; the rows themselves stay where the chart keeps
    // them.
    return {rows.begin(), rows.end()};
}

// Fields that an entry leaves out take the defaults of Content: UnderWorld names no climb and so
// has Steps, Universe has no lastStep and so a null pointer there. Initialisers have to follow the
// order in which Content declares its fields. Log names are not the enumerator names throughout:
// Suit is logged as "Auxiliary".
static constexpr Content contents[] = {
    {.type = DungeonType::Tower,
     .logName = "Tower",
     .rows = From<TowerDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::DungeonTower_Max_Step,
     .stepName = "Name_Floor"},
    {.type = DungeonType::WorldBoss,
     .logName = "WorldBoss",
     .rows = From<WorldBossDataList>,
     .climb = Content::Tiers},
    {.type = DungeonType::Wave,
     .logName = "Wave",
     .rows = From<DungeonWaveDataList>,
     .climb = Content::Tiers,
     .lastStep = &System::DungeonCreator_Max_Step},
    {.type = DungeonType::Weapon,
     .logName = "Weapon",
     .rows = From<DungeonWeaponDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::DungeonWeapon_Max_Step},
    {.type = DungeonType::Suit,
     .logName = "Auxiliary",
     .rows = From<DungeonSuitDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::DungeonSuit_Max_Step},
    {.type = DungeonType::Wing,
     .logName = "Wing",
     .rows = From<DungeonWingDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::DungeonWing_Max_Step},
    {.type = DungeonType::Skill,
     .logName = "Skill",
     .rows = From<DungeonSkillDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::DungeonSkill_Max_Step},
    {.type = DungeonType::UnderWorld,
     .logName = "UnderWorld",
     .rows = From<UnderWorldDataList>,
     .lastStep = &System::DungeonUnderWorld_Max_Step,
     .stepName = "Name_UnderWorldStep",
     .placeName = "Name_Floor"},
    {.type = DungeonType::Partner,
     .logName = "Partner",
     .rows = From<DungeonPartnerDataList>,
     .lastStep = &System::DungeonPartner_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Acc,
     .logName = "Acc",
     .rows = From<DungeonAccDataList>,
     .lastStep = &System::DungeonRing_Max_Step,
     .openLevel = &System::Acc_Open_Level,
     .questsCountAnew = true},
    {.type = DungeonType::Universe,
     .logName = "Universe",
     .rows = From<DungeonUniverseDataList>,
     .openLevel = &System::Universe_Open_Level,
     .questsCountAnew = true},
    {.type = DungeonType::Body,
     .logName = "Body",
     .rows = From<DungeonBodyDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::Body_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Rune,
     .logName = "Rune",
     .rows = From<DungeonRuneDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::Rune_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Atlas, .logName = "Atlas", .rows = From<AtlasDataList>, .climb = Content::Tiers},
    {.type = DungeonType::Orc,
     .logName = "Orc",
     .rows = From<DungeonOrcDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &System::Orc_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Penet,
     .logName = "Penet",
     .rows = From<DungeonPenetDataList>,
     .climb = Content::StepsThenHardSteps,
     .questsCountAnew = true},
    {.type = DungeonType::GuildRaid,
     .logName = "GuildRaid",
     .rows = From<GuildRaidDataList>,
     .lastStep = &System::GuildRaid_Max_Step},
    {.type = DungeonType::GuildDPS,
     .logName = "GuildDPS",
     .rows = From<GuildDPSDataList>,
     .climb = Content::Tiers},
    {.type = DungeonType::PvP, .logName = "PvP", .rows = From<PvPGradeDataList>, .climb = Content::Tiers},
};

// The span views the static table, so it stays valid for the whole run, and its order is that of
// the entries above.
std::span<const Content> AllContents() {
    return contents;
}

const Content* FindContent(DungeonType type) {
    // Compares the type member of the entries one by one; with two entries of one type the first
    // would win.
    const auto found = std::ranges::find(contents, type, &Content::type);
    // Callers get a pointer into the static table, or null for a type without an entry, and have
    // to check for it.
    return found == std::end(contents) ? nullptr : found;
}

// Gives the first world row of that content in the order of the world chart, or null when no world
// has it. This is a linear search on every call.
const CWorldData* WorldOf(DungeonType content) {
    for (const auto& [id, world] : DicWorldData())
        if (world->DungeonType == content) return world;
    return nullptr;
}

// A type without an entry gives an empty vector, the same as a chart without rows. The vector is
// built anew on each call, so keep the result rather than calling this inside a loop.
std::vector<const CDungeonDataBase*> StepsOf(DungeonType type) {
    const Content* content = FindContent(type);
    return content ? content->rows() : Rows();
}

}  // namespace lamp
