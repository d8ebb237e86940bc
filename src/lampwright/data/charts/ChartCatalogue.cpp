#include "lampwright/data/charts/ChartCatalogue.h"

#include <algorithm>
#include <tuple>

#include "engine/base/Random.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

namespace {

using Table = ChartTables;

template <auto table>
void Clear(Table& tables) {
    if constexpr (requires { (tables.*table).clear(); })
        (tables.*table).clear();
    else
        (tables.*table).Clear();
}

// `put` stores a row in its table, which is emptied first.
template <auto table, class Row, CellFault (*put)(Table&, const Row&)>
constexpr RowsOf Into = {
    &RowReader::Of<Row>, []() -> std::unique_ptr<ChartRow> { return std::make_unique<Row>(); }, &Clear<table>,
    [](Table& tables, const ChartRow& row) { return put(tables, static_cast<const Row&>(row)); }};

template <class Row>
Row RowIn(Table::List<Row> Table::*);
template <class Key, class Row>
Row RowIn(Table::Keyed<Key, Row> Table::*);
template <class Key, class Row>
Row RowIn(Table::Grouped<Key, Row> Table::*);
template <auto table>
using RowOf = decltype(RowIn(table));

template <auto list>
constexpr RowsOf List = Into<list, RowOf<list>, [](Table& tables, const RowOf<list>& row) -> CellFault {
    (tables.*list).push_back(&row);
    return {};
}>;

// In the ascending order of what `key` makes of a row; equal rows keep the chart's order.
template <auto list, auto key>
constexpr RowsOf Sorted = [] {
    RowsOf rows = List<list>;
    rows.finish = [](Table& tables) {
        std::ranges::stable_sort(tables.*list, {}, [](const auto* row) { return key(*row); });
    };
    return rows;
}();

// The first row of a key stays.
template <auto table, auto key>
constexpr RowsOf Keyed = Into<table, RowOf<table>, [](Table& tables, const RowOf<table>& row) -> CellFault {
    if (!(tables.*table).Has(row.*key)) (tables.*table)[row.*key] = &row;
    return {};
}>;

template <auto table, auto key>
constexpr RowsOf Grouped = Into<table, RowOf<table>, [](Table& tables, const RowOf<table>& row) -> CellFault {
    (tables.*table)[row.*key].push_back(&row);
    return {};
}>;

std::tuple<ShopType, int> ByShopAndSort(const CShopItemData& row) {
    return {row.Shop_Type, row.Sort};
}
std::tuple<GradeType, int> ByGrade(const CSkillData& row) {
    return {row.Skill_Grade, row.Data_Id};
}
int BySort(const CItemDataBase& row) {
    return row.Sort;
}
std::tuple<int, GradeType, int> BySlotAndGrade(const CEquipItemData& row) {  // the last slot first
    return {-static_cast<int>(row.EquipItemType), row.Grade, row.Data_Id};
}

constexpr RowsOf LevelCaps = Into<&Table::DicStatPoint2LevelCapData, CStatPoint2LevelCapData,
                                  [](Table& tables, const CStatPoint2LevelCapData& row) -> CellFault {
                                      auto& caps = tables.DicStatPoint2LevelCapData;
                                      if (caps.Has(row.Level_Cap))
                                          return "column Level_Cap repeats an earlier row";
                                      caps[row.Level_Cap] = &row;
                                      return {};
                                  }>;

// These rows also set the tunables.
constexpr RowsOf Tunables =
    Into<&Table::SystemDataList, CSystemData, [](Table& tables, const CSystemData& row) -> CellFault {
        tables.SystemDataList.push_back(&row);
        tables.SystemScriptableData.SetData(row);
        return {};
    }>;

// These are also the stats from which every fighter starts.
constexpr RowsOf plainStats = Keyed<&Table::DicStatData, &CStatData::Data_Id>;
constexpr RowsOf Stats = [] {
    RowsOf rows = plainStats;
    rows.clear = [](Table& tables) {
        plainStats.clear(tables);
        tables.StatusDefaultData.Init();
    };
    rows.store = [](Table& tables, const ChartRow& row) {
        const auto& stat = static_cast<const CStatData&>(row);
        tables.StatusDefaultData.Setup(stat.Status_Type, stat.Stat_Default_Value);
        return plainStats.store(tables, row);
    };
    rows.finish = [](Table& tables) { tables.StatusDefaultData.ConvertAllStatDataToStatus(); };
    return rows;
}();

constexpr RowsOf Monsters = [] {
    RowsOf rows = Keyed<&Table::DicMonsterData, &CMonsterData::Data_Id>;
    rows.choose = [](ChartRow& row) {
        static_cast<CMonsterData&>(row).SkinNames[2] = "Monster_Weapon_" + ToText(random.Integer(1, 4));
    };
    return rows;
}();

// Built-in texts win over the chart's.
constexpr RowsOf Strings = [] {
    RowsOf rows = Keyed<&Table::DicStringData, &CStringData::String_Id>;
    rows.clear = [](Table& tables) {
        tables.DicStringData.Clear();
        for (const auto& [key, text] : tables.DicLocalStringData) tables.DicStringData[key] = text;
    };
    return rows;
}();

}  // namespace

const std::vector<ChartEntry>& ChartCatalogue() {
    using T = ChartTables;
    static const std::vector<ChartEntry> charts{
        {"SystemChart", {Tunables}},
        {"WorldBossChart", {List<&T::WorldBossDataList>}},
        {"EventChart", {List<&T::EventDataList>}},
        {"EventStageChart", {List<&T::EventStageDataList>}},
        {"GuideQuestChart", {List<&T::GuideQuestDataList>}},
        {"MissionQuestChart", {List<&T::MissionQuestDataList>}},
        {"PassChart", {List<&T::PassDataList>}},
        {"ComputerChart", {List<&T::ComputerDataList>}},
        {"WingRateChart", {List<&T::WingRateDataList>}},
        {"TowerChart", {Keyed<&T::DicTowerData, &CTowerData::Tower_Id>}},
        {"StatPoint2LevelChart", {List<&T::StatPoint2LevelDataList>}},
        {"StatPoint2Chart", {List<&T::StatPoint2DataList>}},
        {"StatPoint2LevelCapChart", {LevelCaps}},
        {"AwakeningStatChart", {Grouped<&T::DicAwakeningStatDataList, &CAwakeningStatData::Limited_Grade>}},
        {"CharGradeChart", {List<&T::CharGradeDataList>}},
        {"VorqriticalChart", {List<&T::VorqriticalDataList>}},
        {"VorqriticalDamageChart", {List<&T::VorqriticalDamageDataList>}},
        {"StatPointChart", {List<&T::StatPointDataList>}},
        {"AttackChart", {List<&T::AttackDataList>}},
        {"CriticalChart", {List<&T::CriticalDataList>}},
        {"CriticalDamageChart", {List<&T::CriticalDamageDataList>}},
        {"MonsterChart", {Monsters}},
        {"AwakeningGradeChart", {List<&T::AwakeningGradeDataList>}},
        {"AwakeningStatRateChart", {List<&T::AwakeningStatRateDataList>}},
        {"SkillChart", {Sorted<&T::SkillDataList, ByGrade>}},
        {"StatChart", {Stats}},
        {"StringChart", {Strings}},
        {"WorldChart", {Keyed<&T::DicWorldData, &CWorldData::World_Id>}},
        {"SummonChart", {List<&T::SummonDataList>}},
        {"SummonRateChart", {List<&T::SummonRateDataList>}},
        {"GoodsChart", {Keyed<&T::DicGoodsData, &CGoodsData::Data_Id>}},
        {"WeaponChart", {Sorted<&T::WeaponItemDataList, BySort>}},
        {"ArmorChart", {Sorted<&T::ArmorItemDataList, BySort>}},
        {"SuitSetChart", {List<&T::SuitSetDataList>}},
        {"WingChart", {List<&T::WingItemDataList>}},
        {"CostumeChart", {List<&T::CostumeItemDataList>}},
        {"SuitChart", {Sorted<&T::SuitItemDataList, BySlotAndGrade>}},
        {"ShopItemChart", {Sorted<&T::ShopItemDataList, ByShopAndSort>}},
        {"GotchaChart", {List<&T::GotchaItemDataList>}},
        {"GuildBuffChart", {List<&T::GuildBuffDataList>}},
        {"GuildGradeChart", {List<&T::GuildGradeDataList>}},
        {"GuildRaidChart", {List<&T::GuildRaidDataList>}},
        {"GuildDPSChart", {List<&T::GuildDPSDataList>}},
        {"PersonalDPSChart", {List<&T::PersonalDPSDataList>}},
        {"SuddenShopChart", {List<&T::SuddenShopDataList>}},
        {"EventAttendanceChart", {List<&T::EventAttendanceDataList>}},
        {"EventMissionChart", {List<&T::EventMissionDataList>}},
        {"EventShopChart", {Sorted<&T::EventShopDataList, ByShopAndSort>}},
        {"MarbleChart", {List<&T::MarbleDataList>}},
        {"EventBingoRewardChart", {List<&T::EventBingoDataList>}},
        {"RankingRewardChart", {List<&T::RankingRewardDataList>}},
        {"CollectionChart", {List<&T::CollectionDataList>}},
        {"PartnerChart", {List<&T::PartnerDataList>}},
        {"PartnerShopChart", {List<&T::PartnerShopDataList>}},
        {"CraftChart", {List<&T::CraftDataList>}},
        {"StarChart", {Grouped<&T::DicStarDataList, &CStarData::Skill_Lab_Type>}},
        {"GogoChart", {List<&T::GogoItemDataList>}},
        {"EventDpsChart", {List<&T::EventDpsDataList>}},
        {"AccChart", {List<&T::AccItemDataList>}},
        {"AccDungeonChart", {List<&T::DungeonAccDataList>}},
        {"AccStatChart", {List<&T::AccStatDataList>}},
        {"GoodsBoxChart", {List<&T::GoodsBoxDataList>}},
        {"1stEventRewardChart", {List<&T::AnniversaryEventDataList>}},
        {"EquipLevelChart",
         {List<&T::SkillLevelDataList>, List<&T::ArmorLevelDataList>, List<&T::WeaponLevelDataList>,
          List<&T::PartnerLevelDataList>}},
        {"PowerAwakeningChart", {List<&T::PowerAwakeningDataList>}},
        {"DungeonBodyChart", {List<&T::DungeonBodyDataList>}},
        {"RuneChart", {List<&T::RuneDataList>}},
        {"RuneSummonChart", {List<&T::RuneSummonDataList>}},
        {"DungeonRuneChart", {List<&T::DungeonRuneDataList>}},
        {"DungeonWeaponChart", {List<&T::DungeonWeaponDataList>}},
        {"DungeonWingChart", {List<&T::DungeonWingDataList>}},
        {"DungeonWaveChart", {List<&T::DungeonWaveDataList>}},
        {"DungeonSkillChart", {List<&T::DungeonSkillDataList>}},
        {"DungeonSuitChart", {List<&T::DungeonSuitDataList>}},
        {"DungeonPartnerChart", {List<&T::DungeonPartnerDataList>}},
        {"DungeonOrcChart", {List<&T::DungeonOrcDataList>}},
        {"UniverseChart", {List<&T::DungeonUniverseDataList>}},
        {"DungeonPenetChart", {List<&T::DungeonPenetDataList>}},
        {"PvPGradeChart", {List<&T::PvPGradeDataList>}},
        {"PvPStatChart", {List<&T::PvPStatDataList>}},
        {"UnderWorldChart", {List<&T::UnderWorldDataList>}},
        {"StageBossChart", {Keyed<&T::DicStageBossData, &CStageBossData::Stage_Id>}},
        {"BodyChart", {List<&T::BodyDataList>}},
        {"StageChart", {Grouped<&T::DicStageDataList, &CStageData::World_Id>}},
        {"CharLevelChart", {List<&T::CharLevelDataList>}},
        {"DecorationChart", {List<&T::DecoItemDataList>}},
        {"AtlasChart", {List<&T::AtlasDataList>}},
        {"AtlasStatChart", {List<&T::AtlasStatDataList>}},
        {"JewelStatChart", {List<&T::JewelStatDataList>}},
        {"OrcStatChart", {List<&T::OrcStatDataList>}},
        {"PenetStatChart", {List<&T::PenetStatDataList>}},
        {"SuperAwakenStatChart", {List<&T::SuperAwakenStatDataList>}},
        {"SuperAwakenLevelChart", {List<&T::SuperPointDataList>}},
        {"AuraChart", {Sorted<&T::AuraItemDataList, BySlotAndGrade>}},
        {"TakeWalkChart", {List<&T::TakeWalkDataList>}},
    };
    return charts;
}

}  // namespace lamp
