#include "lampwright/data/charts/Contents.h"

#include <algorithm>
#include <functional>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

using Rows = std::vector<const CDungeonDataBase*>;
using Charted = ChartTables;
using Tunables = SystemScriptableData;

template <auto chart>
static Rows From() {
    const auto& rows = std::invoke(chart, Charts());
    return {rows.begin(), rows.end()};
}

static constexpr Content contents[] = {
    {.type = DungeonType::Tower,
     .logName = "Tower",
     .rows = From<&Charted::TowerDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::DungeonTower_Max_Step,
     .stepName = "Name_Floor"},
    {.type = DungeonType::WorldBoss,
     .logName = "WorldBoss",
     .rows = From<&Charted::WorldBossDataList>,
     .climb = Content::Tiers},
    {.type = DungeonType::Wave,
     .logName = "Wave",
     .rows = From<&Charted::DungeonWaveDataList>,
     .climb = Content::Tiers,
     .lastStep = &Tunables::DungeonCreator_Max_Step},
    {.type = DungeonType::Weapon,
     .logName = "Weapon",
     .rows = From<&Charted::DungeonWeaponDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::DungeonWeapon_Max_Step},
    {.type = DungeonType::Suit,
     .logName = "Auxiliary",
     .rows = From<&Charted::DungeonSuitDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::DungeonSuit_Max_Step},
    {.type = DungeonType::Wing,
     .logName = "Wing",
     .rows = From<&Charted::DungeonWingDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::DungeonWing_Max_Step},
    {.type = DungeonType::Skill,
     .logName = "Skill",
     .rows = From<&Charted::DungeonSkillDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::DungeonSkill_Max_Step},
    {.type = DungeonType::UnderWorld,
     .logName = "UnderWorld",
     .rows = From<&Charted::UnderWorldDataList>,
     .lastStep = &Tunables::DungeonUnderWorld_Max_Step,
     .stepName = "Name_UnderWorldStep",
     .placeName = "Name_Floor"},
    {.type = DungeonType::Partner,
     .logName = "Partner",
     .rows = From<&Charted::DungeonPartnerDataList>,
     .lastStep = &Tunables::DungeonPartner_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Acc,
     .logName = "Acc",
     .rows = From<&Charted::DungeonAccDataList>,
     .lastStep = &Tunables::DungeonRing_Max_Step,
     .openLevel = &Tunables::Acc_Open_Level,
     .questsCountAnew = true},
    {.type = DungeonType::Universe,
     .logName = "Universe",
     .rows = From<&Charted::DungeonUniverseDataList>,
     .openLevel = &Tunables::Universe_Open_Level,
     .questsCountAnew = true},
    {.type = DungeonType::Body,
     .logName = "Body",
     .rows = From<&Charted::DungeonBodyDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::Body_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Rune,
     .logName = "Rune",
     .rows = From<&Charted::DungeonRuneDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::Rune_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Atlas,
     .logName = "Atlas",
     .rows = From<&Charted::AtlasDataList>,
     .climb = Content::Tiers},
    {.type = DungeonType::Orc,
     .logName = "Orc",
     .rows = From<&Charted::DungeonOrcDataList>,
     .climb = Content::StepsThenHardSteps,
     .lastStep = &Tunables::Orc_Max_Step,
     .questsCountAnew = true},
    {.type = DungeonType::Penet,
     .logName = "Penet",
     .rows = From<&Charted::DungeonPenetDataList>,
     .climb = Content::StepsThenHardSteps,
     .questsCountAnew = true},
    {.type = DungeonType::GuildRaid,
     .logName = "GuildRaid",
     .rows = From<&Charted::GuildRaidDataList>,
     .lastStep = &Tunables::GuildRaid_Max_Step},
    {.type = DungeonType::GuildDPS,
     .logName = "GuildDPS",
     .rows = From<&Charted::GuildDPSDataList>,
     .climb = Content::Tiers},
    {.type = DungeonType::PvP,
     .logName = "PvP",
     .rows = From<&Charted::PvPGradeDataList>,
     .climb = Content::Tiers},
};

std::span<const Content> AllContents() {
    return contents;
}

const Content* FindContent(DungeonType type) {
    const auto found = std::ranges::find(contents, type, &Content::type);
    return found == std::end(contents) ? nullptr : found;
}

const CWorldData* WorldOf(DungeonType content) {
    for (const auto& [id, world] : Charts().DicWorldData)
        if (world->DungeonType == content) return world;
    return nullptr;
}

std::vector<const CDungeonDataBase*> StepsOf(DungeonType type) {
    const Content* content = FindContent(type);
    return content ? content->rows() : Rows();
}

}  // namespace lamp
