#include "lampwright/data/charts/ChartCatalogue.h"

#include <algorithm>
#include <tuple>

namespace lamp {

namespace {

// How one chart is read: empty its container, store row by row, finish.
template <class Row>
struct ChartOf {
    std::function<void(ChartTables&)> clear;
    std::function<CellFault(ChartTables&, const Row*)> store;
    std::function<void(ChartTables&, const Row&)> afterRow = {};
    std::function<void(ChartTables&)> finish = {};

    ChartOf Before(std::function<void(ChartTables&)> step) && {
        clear = [clear = clear, step](ChartTables& tables) {
            clear(tables);
            step(tables);
        };
        return std::move(*this);
    }
    ChartOf AfterRow(std::function<void(ChartTables&, const Row&)> step) && {
        afterRow = std::move(step);
        return std::move(*this);
    }
    ChartOf Finish(std::function<void(ChartTables&)> step) && {
        finish = std::move(step);
        return std::move(*this);
    }

    void operator()(ChartTables& tables, const std::string& key, const Json& rows,
                    const ChartTables::FaultReport& report) const {
        clear(tables);
        RowReader reader = RowReader::Of<Row>();
        for (size_t i = 0; i < rows.size(); ++i) {
            auto row = std::make_unique<Row>();
            CellFault fault = reader.Read(*row, rows[i]);
            if (!fault) {
                const Row* kept = tables.Keep(std::move(row));
                fault = store(tables, kept);
                if (!fault && afterRow) afterRow(tables, *kept);
            }
            if (fault) report(key, "row " + ToText(i + 1) + ": " + *fault);
        }
        if (finish) finish(tables);
    }
};

template <class Row>
ChartOf<Row> List(ChartTables::List<Row> ChartTables::*list) {
    return {[=](ChartTables& tables) { (tables.*list).clear(); },
            [=](ChartTables& tables, const Row* row) -> CellFault {
                (tables.*list).push_back(row);
                return {};
            }};
}

// A list in the ascending order of what `key` makes of a row; equal rows keep the chart's order.
template <class Row, class MakeKey>
ChartOf<Row> Sorted(ChartTables::List<Row> ChartTables::*list, MakeKey key) {
    return List(list).Finish([=](ChartTables& tables) {
        std::ranges::stable_sort(tables.*list, {}, [&](const Row* row) { return key(*row); });
    });
}

// The first row of a key stays.
template <class Key, class Row, class Owner>
ChartOf<Row> Keyed(ChartTables::Keyed<Key, Row> ChartTables::*table, Key Owner::*key) {
    return {[=](ChartTables& tables) { (tables.*table).Clear(); },
            [=](ChartTables& tables, const Row* row) -> CellFault {
                if (!(tables.*table).Has(row->*key)) (tables.*table)[row->*key] = row;
                return {};
            }};
}

template <class Key, class Row>
ChartOf<Row> Grouped(ChartTables::Grouped<Key, Row> ChartTables::*table, Key Row::*key) {
    return {[=](ChartTables& tables) { (tables.*table).Clear(); },
            [=](ChartTables& tables, const Row* row) -> CellFault {
                (tables.*table)[row->*key].push_back(row);
                return {};
            }};
}

template <class... Rows>
ChartEntry Chart(const std::string& key, const ChartOf<Rows>&... charts) {
    return {key, [=](ChartTables& tables, const Json& rows, const ChartTables::FaultReport& report) {
                (charts(tables, key, rows, report), ...);
            }};
}

auto ByShopAndSort(const CShopItemData& row) {
    return std::tuple(row.Shop_Type, row.Sort);
}
auto BySort(const CItemDataBase& row) {
    return row.Sort;
}
auto BySlotAndGrade(const CEquipItemData& row) {  // the last slot first
    return std::tuple(-static_cast<int>(row.EquipItemType), row.Grade, row.Data_Id);
}

ChartOf<CStatPoint2LevelCapData> LevelCaps() {
    auto chart = Keyed(&ChartTables::DicStatPoint2LevelCapData, &CStatPoint2LevelCapData::Level_Cap);
    chart.store = [store = chart.store](ChartTables& tables,
                                        const CStatPoint2LevelCapData* row) -> CellFault {
        if (tables.DicStatPoint2LevelCapData.Has(row->Level_Cap))
            return "column Level_Cap repeats an earlier row";
        return store(tables, row);
    };
    return chart;
}

}  // namespace

const std::vector<ChartEntry>& ChartCatalogue() {
    using T = ChartTables;
    static const std::vector<ChartEntry> charts{
        Chart("SystemChart", List(&T::SystemDataList).AfterRow([](T& tables, const CSystemData& row) {
            tables.SystemScriptableData.SetData(row);
        })),
        Chart("WorldBossChart", List(&T::WorldBossDataList)),
        Chart("EventChart", List(&T::EventDataList)),
        Chart("EventStageChart", List(&T::EventStageDataList)),
        Chart("GuideQuestChart", List(&T::GuideQuestDataList)),
        Chart("MissionQuestChart", List(&T::MissionQuestDataList)),
        Chart("PassChart", List(&T::PassDataList)),
        Chart("ComputerChart", List(&T::ComputerDataList)),
        Chart("WingRateChart", List(&T::WingRateDataList)),
        Chart("TowerChart", Keyed(&T::DicTowerData, &CTowerData::Tower_Id)),
        Chart("StatPoint2LevelChart", List(&T::StatPoint2LevelDataList)),
        Chart("StatPoint2Chart", List(&T::StatPoint2DataList)),
        Chart("StatPoint2LevelCapChart", LevelCaps()),
        Chart("AwakeningStatChart",
              Grouped(&T::DicAwakeningStatDataList, &CAwakeningStatData::Limited_Grade)),
        Chart("CharGradeChart", List(&T::CharGradeDataList)),
        Chart("VorqriticalChart", List(&T::VorqriticalDataList)),
        Chart("VorqriticalDamageChart", List(&T::VorqriticalDamageDataList)),
        Chart("StatPointChart", List(&T::StatPointDataList)),
        Chart("AttackChart", List(&T::AttackDataList)),
        Chart("CriticalChart", List(&T::CriticalDataList)),
        Chart("CriticalDamageChart", List(&T::CriticalDamageDataList)),
        Chart("MonsterChart", Keyed(&T::DicMonsterData, &CMonsterData::Data_Id)),
        Chart("AwakeningGradeChart", List(&T::AwakeningGradeDataList)),
        Chart("AwakeningStatRateChart", List(&T::AwakeningStatRateDataList)),
        Chart("SkillChart",
              Sorted(&T::SkillDataList,
                     [](const CSkillData& row) { return std::tuple(row.Skill_Grade, row.Data_Id); })),
        Chart("StatChart",
              Keyed(&T::DicStatData, &CStatData::Data_Id)
                  .Before([](T& tables) { tables.StatusDefaultData.Init(); })
                  .AfterRow([](T& tables, const CStatData& row) {
                      tables.StatusDefaultData.Setup(row.Status_Type, row.Stat_Default_Value);
                  })
                  .Finish([](T& tables) { tables.StatusDefaultData.ConvertAllStatDataToStatus(); })),
        // Built-in texts win over the chart's.
        Chart("StringChart", Keyed(&T::DicStringData, &CStringData::String_Id).Before([](T& tables) {
            for (const auto& [key, text] : tables.DicLocalStringData) tables.DicStringData[key] = text;
        })),
        Chart("WorldChart", Keyed(&T::DicWorldData, &CWorldData::World_Id)),
        Chart("SummonChart", List(&T::SummonDataList)),
        Chart("SummonRateChart", List(&T::SummonRateDataList)),
        Chart("GoodsChart", Keyed(&T::DicGoodsData, &CGoodsData::Data_Id)),
        Chart("WeaponChart", Sorted(&T::WeaponItemDataList, BySort)),
        Chart("ArmorChart", Sorted(&T::ArmorItemDataList, BySort)),
        Chart("SuitSetChart", List(&T::SuitSetDataList)),
        Chart("WingChart", List(&T::WingItemDataList)),
        Chart("CostumeChart", List(&T::CostumeItemDataList)),
        Chart("SuitChart", Sorted(&T::SuitItemDataList, BySlotAndGrade)),
        Chart("ShopItemChart", Sorted(&T::ShopItemDataList, ByShopAndSort)),
        Chart("GotchaChart", List(&T::GotchaItemDataList)),
        Chart("GuildBuffChart", List(&T::GuildBuffDataList)),
        Chart("GuildGradeChart", List(&T::GuildGradeDataList)),
        Chart("GuildRaidChart", List(&T::GuildRaidDataList)),
        Chart("GuildDPSChart", List(&T::GuildDPSDataList)),
        Chart("PersonalDPSChart", List(&T::PersonalDPSDataList)),
        Chart("SuddenShopChart", List(&T::SuddenShopDataList)),
        Chart("EventAttendanceChart", List(&T::EventAttendanceDataList)),
        Chart("EventMissionChart", List(&T::EventMissionDataList)),
        Chart("EventShopChart", Sorted(&T::EventShopDataList, ByShopAndSort)),
        Chart("MarbleChart", List(&T::MarbleDataList)),
        Chart("EventBingoRewardChart", List(&T::EventBingoDataList)),
        Chart("RankingRewardChart", List(&T::RankingRewardDataList)),
        Chart("CollectionChart", List(&T::CollectionDataList)),
        Chart("PartnerChart", List(&T::PartnerDataList)),
        Chart("PartnerShopChart", List(&T::PartnerShopDataList)),
        Chart("CraftChart", List(&T::CraftDataList)),
        Chart("StarChart", Grouped(&T::DicStarDataList, &CStarData::Skill_Lab_Type)),
        Chart("GogoChart", List(&T::GogoItemDataList)),
        Chart("EventDpsChart", List(&T::EventDpsDataList)),
        Chart("AccChart", List(&T::AccItemDataList)),
        Chart("AccDungeonChart", List(&T::DungeonAccDataList)),
        Chart("AccStatChart", List(&T::AccStatDataList)),
        Chart("GoodsBoxChart", List(&T::GoodsBoxDataList)),
        Chart("1stEventRewardChart", List(&T::AnniversaryEventDataList)),
        Chart("EquipLevelChart", List(&T::SkillLevelDataList), List(&T::ArmorLevelDataList),
              List(&T::WeaponLevelDataList), List(&T::PartnerLevelDataList)),
        Chart("PowerAwakeningChart", List(&T::PowerAwakeningDataList)),
        Chart("DungeonBodyChart", List(&T::DungeonBodyDataList)),
        Chart("RuneChart", List(&T::RuneDataList)),
        Chart("RuneSummonChart", List(&T::RuneSummonDataList)),
        Chart("DungeonRuneChart", List(&T::DungeonRuneDataList)),
        Chart("DungeonWeaponChart", List(&T::DungeonWeaponDataList)),
        Chart("DungeonWingChart", List(&T::DungeonWingDataList)),
        Chart("DungeonWaveChart", List(&T::DungeonWaveDataList)),
        Chart("DungeonSkillChart", List(&T::DungeonSkillDataList)),
        Chart("DungeonSuitChart", List(&T::DungeonSuitDataList)),
        Chart("DungeonPartnerChart", List(&T::DungeonPartnerDataList)),
        Chart("DungeonOrcChart", List(&T::DungeonOrcDataList)),
        Chart("UniverseChart", List(&T::DungeonUniverseDataList)),
        Chart("DungeonPenetChart", List(&T::DungeonPenetDataList)),
        Chart("PvPGradeChart", List(&T::PvPGradeDataList)),
        Chart("PvPStatChart", List(&T::PvPStatDataList)),
        Chart("UnderWorldChart", List(&T::UnderWorldDataList)),
        Chart("StageBossChart", Keyed(&T::DicStageBossData, &CStageBossData::Stage_Id)),
        Chart("BodyChart", List(&T::BodyDataList)),
        Chart("StageChart", Grouped(&T::DicStageDataList, &CStageData::World_Id)),
        Chart("CharLevelChart", List(&T::CharLevelDataList)),
        Chart("DecorationChart", List(&T::DecoItemDataList)),
        Chart("AtlasChart", List(&T::AtlasDataList)),
        Chart("AtlasStatChart", List(&T::AtlasStatDataList)),
        Chart("JewelStatChart", List(&T::JewelStatDataList)),
        Chart("OrcStatChart", List(&T::OrcStatDataList)),
        Chart("PenetStatChart", List(&T::PenetStatDataList)),
        Chart("SuperAwakenStatChart", List(&T::SuperAwakenStatDataList)),
        Chart("SuperAwakenLevelChart", List(&T::SuperPointDataList)),
        Chart("AuraChart", Sorted(&T::AuraItemDataList, BySlotAndGrade)),
        Chart("TakeWalkChart", List(&T::TakeWalkDataList)),
    };
    return charts;
}

}  // namespace lamp
