#include "lampwright/data/charts/ChartCatalogue.h"

#include <algorithm>
#include <tuple>

#include "engine/base/Random.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/ChartLookups.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

namespace {

template <auto name>
void Clear(ChartTables& tables) {
    auto& table = tables.Table(name);
    if constexpr (requires { table.clear(); })
        table.clear();
    else
        table.Clear();
}

// `put` stores a row in its table, which is emptied first.
template <auto table, class Row, CellFault (*put)(ChartTables&, const Row&)>
constexpr RowsOf Into = {
    &RowReader::Of<Row>, []() -> std::unique_ptr<ChartRow> { return std::make_unique<Row>(); }, &Clear<table>,
    [](ChartTables& tables, const ChartRow& row) { return put(tables, static_cast<const Row&>(row)); }};

template <class Row>
Row RowIn(ListOf<Row>);
template <class Key, class Row>
Row RowIn(KeyedOf<Key, Row>);
template <class Key, class Row>
Row RowIn(GroupedOf<Key, Row>);
template <auto table>
using RowOf = decltype(RowIn(table));

template <auto list>
constexpr RowsOf List = Into<list, RowOf<list>, [](ChartTables& tables, const RowOf<list>& row) -> CellFault {
    tables.Table(list).push_back(&row);
    return {};
}>;

// In the ascending order of what `key` makes of a row; equal rows keep the chart's order.
template <auto list, auto key>
constexpr RowsOf Sorted = [] {
    RowsOf rows = List<list>;
    rows.finish = [](ChartTables& tables) {
        std::ranges::stable_sort(tables.Table(list), {}, [](const auto* row) { return key(*row); });
    };
    return rows;
}();

// The first row of a key stays.
template <auto table, auto key>
constexpr RowsOf Keyed =
    Into<table, RowOf<table>, [](ChartTables& tables, const RowOf<table>& row) -> CellFault {
        if (!tables.Table(table).Has(row.*key)) tables.Table(table)[row.*key] = &row;
        return {};
    }>;

template <auto table, auto key>
constexpr RowsOf Grouped =
    Into<table, RowOf<table>, [](ChartTables& tables, const RowOf<table>& row) -> CellFault {
        tables.Table(table)[row.*key].push_back(&row);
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

constexpr RowsOf LevelCaps = Into<DicStatPoint2LevelCapData, CStatPoint2LevelCapData,
                                  [](ChartTables& tables, const CStatPoint2LevelCapData& row) -> CellFault {
                                      auto& caps = tables.Table(DicStatPoint2LevelCapData);
                                      if (caps.Has(row.Level_Cap))
                                          return "column Level_Cap repeats an earlier row";
                                      caps[row.Level_Cap] = &row;
                                      return {};
                                  }>;

// These rows also set the tunables.
constexpr RowsOf System =
    Into<SystemDataList, CSystemData, [](ChartTables& tables, const CSystemData& row) -> CellFault {
        tables.Table(SystemDataList).push_back(&row);
        tables.Table(Tunables).SetData(row);
        return {};
    }>;

// These are also the stats from which every fighter starts.
constexpr RowsOf plainStats = Keyed<DicStatData, &CStatData::Data_Id>;
constexpr RowsOf Stats = [] {
    RowsOf rows = plainStats;
    rows.clear = [](ChartTables& tables) {
        plainStats.clear(tables);
        tables.Table(DefaultStats).Init();
    };
    rows.store = [](ChartTables& tables, const ChartRow& row) {
        const auto& stat = static_cast<const CStatData&>(row);
        tables.Table(DefaultStats).Setup(stat.Status_Type, stat.Stat_Default_Value);
        return plainStats.store(tables, row);
    };
    rows.finish = [](ChartTables& tables) { tables.Table(DefaultStats).ConvertAllStatDataToStatus(); };
    return rows;
}();

constexpr RowsOf Monsters = [] {
    RowsOf rows = Keyed<DicMonsterData, &CMonsterData::Data_Id>;
    rows.choose = [](ChartRow& row) {
        static_cast<CMonsterData&>(row).SkinNames[2] = "Monster_Weapon_" + ToText(random.Integer(1, 4));
    };
    return rows;
}();

// Built-in texts win over the chart's.
constexpr RowsOf Strings = [] {
    RowsOf rows = Keyed<DicStringData, &CStringData::String_Id>;
    rows.clear = [](ChartTables& tables) {
        tables.Table(DicStringData).Clear();
        for (const auto& [key, text] : tables.Table(DicLocalStringData))
            tables.Table(DicStringData)[key] = text;
    };
    return rows;
}();

}  // namespace

const std::vector<ChartEntry>& ChartCatalogue() {
    static const std::vector<ChartEntry> charts{
        {"SystemChart", {System}},
        {"WorldBossChart", {List<WorldBossDataList>}},
        {"EventChart", {List<EventDataList>}},
        {"EventStageChart", {List<EventStageDataList>}},
        {"GuideQuestChart", {List<GuideQuestDataList>}},
        {"MissionQuestChart", {List<MissionQuestDataList>}},
        {"PassChart", {List<PassDataList>}},
        {"ComputerChart", {List<ComputerDataList>}},
        {"WingRateChart", {List<WingRateDataList>}},
        {"TowerChart", {Keyed<DicTowerData, &CTowerData::Tower_Id>}},
        {"StatPoint2LevelChart", {List<StatPoint2LevelDataList>}},
        {"StatPoint2Chart", {List<StatPoint2DataList>}},
        {"StatPoint2LevelCapChart", {LevelCaps}},
        {"AwakeningStatChart", {Grouped<DicAwakeningStatDataList, &CAwakeningStatData::Limited_Grade>}},
        {"CharGradeChart", {List<CharGradeDataList>}},
        {"VorqriticalChart", {List<VorqriticalDataList>}},
        {"VorqriticalDamageChart", {List<VorqriticalDamageDataList>}},
        {"StatPointChart", {List<StatPointDataList>}},
        {"AttackChart", {List<AttackDataList>}},
        {"CriticalChart", {List<CriticalDataList>}},
        {"CriticalDamageChart", {List<CriticalDamageDataList>}},
        {"MonsterChart", {Monsters}},
        {"AwakeningGradeChart", {List<AwakeningGradeDataList>}},
        {"AwakeningStatRateChart", {List<AwakeningStatRateDataList>}},
        {"SkillChart", {Sorted<SkillDataList, ByGrade>}},
        {"StatChart", {Stats}},
        {"StringChart", {Strings}},
        {"WorldChart", {Keyed<DicWorldData, &CWorldData::World_Id>}},
        {"SummonChart", {List<SummonDataList>}},
        {"SummonRateChart", {List<SummonRateDataList>}},
        {"GoodsChart", {Keyed<DicGoodsData, &CGoodsData::Data_Id>}},
        {"WeaponChart", {Sorted<WeaponItemDataList, BySort>}},
        {"ArmorChart", {Sorted<ArmorItemDataList, BySort>}},
        {"SuitSetChart", {List<SuitSetDataList>}},
        {"WingChart", {List<WingItemDataList>}},
        {"CostumeChart", {List<CostumeItemDataList>}},
        {"SuitChart", {Sorted<SuitItemDataList, BySlotAndGrade>}},
        {"ShopItemChart", {Sorted<ShopItemDataList, ByShopAndSort>}},
        {"GotchaChart", {List<GotchaItemDataList>}},
        {"GuildBuffChart", {List<GuildBuffDataList>}},
        {"GuildGradeChart", {List<GuildGradeDataList>}},
        {"GuildRaidChart", {List<GuildRaidDataList>}},
        {"GuildDPSChart", {List<GuildDPSDataList>}},
        {"PersonalDPSChart", {List<PersonalDPSDataList>}},
        {"SuddenShopChart", {List<SuddenShopDataList>}},
        {"EventAttendanceChart", {List<EventAttendanceDataList>}},
        {"EventMissionChart", {List<EventMissionDataList>}},
        {"EventShopChart", {Sorted<EventShopDataList, ByShopAndSort>}},
        {"MarbleChart", {List<MarbleDataList>}},
        {"EventBingoRewardChart", {List<EventBingoDataList>}},
        {"RankingRewardChart", {List<RankingRewardDataList>}},
        {"CollectionChart", {List<CollectionDataList>}},
        {"PartnerChart", {List<PartnerDataList>}},
        {"PartnerShopChart", {List<PartnerShopDataList>}},
        {"CraftChart", {List<CraftDataList>}},
        {"StarChart", {Grouped<DicStarDataList, &CStarData::Skill_Lab_Type>}},
        {"GogoChart", {List<GogoItemDataList>}},
        {"EventDpsChart", {List<EventDpsDataList>}},
        {"AccChart", {List<AccItemDataList>}},
        {"AccDungeonChart", {List<DungeonAccDataList>}},
        {"AccStatChart", {List<AccStatDataList>}},
        {"GoodsBoxChart", {List<GoodsBoxDataList>}},
        {"1stEventRewardChart", {List<AnniversaryEventDataList>}},
        {"EquipLevelChart",
         {List<SkillLevelDataList>, List<ArmorLevelDataList>, List<WeaponLevelDataList>,
          List<PartnerLevelDataList>}},
        {"PowerAwakeningChart", {List<PowerAwakeningDataList>}},
        {"DungeonBodyChart", {List<DungeonBodyDataList>}},
        {"RuneChart", {List<RuneDataList>}},
        {"RuneSummonChart", {List<RuneSummonDataList>}},
        {"DungeonRuneChart", {List<DungeonRuneDataList>}},
        {"DungeonWeaponChart", {List<DungeonWeaponDataList>}},
        {"DungeonWingChart", {List<DungeonWingDataList>}},
        {"DungeonWaveChart", {List<DungeonWaveDataList>}},
        {"DungeonSkillChart", {List<DungeonSkillDataList>}},
        {"DungeonSuitChart", {List<DungeonSuitDataList>}},
        {"DungeonPartnerChart", {List<DungeonPartnerDataList>}},
        {"DungeonOrcChart", {List<DungeonOrcDataList>}},
        {"UniverseChart", {List<DungeonUniverseDataList>}},
        {"DungeonPenetChart", {List<DungeonPenetDataList>}},
        {"PvPGradeChart", {List<PvPGradeDataList>}},
        {"PvPStatChart", {List<PvPStatDataList>}},
        {"UnderWorldChart", {List<UnderWorldDataList>}},
        {"StageBossChart", {Keyed<DicStageBossData, &CStageBossData::Stage_Id>}},
        {"BodyChart", {List<BodyDataList>}},
        {"StageChart", {Grouped<DicStageDataList, &CStageData::World_Id>}},
        {"CharLevelChart", {List<CharLevelDataList>}},
        {"DecorationChart", {List<DecoItemDataList>}},
        {"AtlasChart", {List<AtlasDataList>}},
        {"AtlasStatChart", {List<AtlasStatDataList>}},
        {"JewelStatChart", {List<JewelStatDataList>}},
        {"OrcStatChart", {List<OrcStatDataList>}},
        {"PenetStatChart", {List<PenetStatDataList>}},
        {"SuperAwakenStatChart", {List<SuperAwakenStatDataList>}},
        {"SuperAwakenLevelChart", {List<SuperPointDataList>}},
        {"AuraChart", {Sorted<AuraItemDataList, BySlotAndGrade>}},
        {"TakeWalkChart", {List<TakeWalkDataList>}},
    };
    return charts;
}

}  // namespace lamp
