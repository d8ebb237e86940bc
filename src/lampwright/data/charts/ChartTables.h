#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/SlotMap.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/types/SkillTypes.h"

namespace lamp {

// The rows of a chart, once for each class that reads them, with what is wrong with each.
using ReadRows = std::vector<std::vector<std::pair<std::unique_ptr<ChartRow>, CellFault>>>;

// All design data as typed rows. Rows never change; those of a chart that is read again live until
// ForgetReplacedRows. Lists keep the order of their chart unless the catalogue sorts them, keyed tables that
// in which their keys were first met.
class ChartTables {
 public:
    template <class Row>
    using List = std::vector<const Row*>;
    template <class Key, class Row>
    using Keyed = SlotMap<Key, const Row*>;
    template <class Key, class Row>
    using Grouped = SlotMap<Key, List<Row>>;

    // Called with the chart's key and with what is wrong, row and column included.
    using FaultReport = std::function<void(const std::string& chart, const std::string& fault)>;

    ChartTables() = default;
    ChartTables(const ChartTables&) = delete;
    ChartTables& operator=(const ChartTables&) = delete;

    // Replaces the rows of one chart by those of a JSON array. A bad row is reported and left out. False when
    // no chart has this key.
    bool ReadChart(const std::string& key, const Json& rows, const FaultReport& report);
    // The same in two steps, of which the first may be done beside the game.
    static ReadRows ReadRowsOf(const std::string& key, const Json& rows);
    bool StoreChart(const std::string& key, ReadRows rows, const FaultReport& report);
    static const std::vector<std::string>& ChartKeys();  // in the order in which the charts are loaded

    // Without a chart's key: a row of the game's own, which stays.
    template <class Row>
    const Row* Keep(std::unique_ptr<Row> row, const std::string& chart = "") {
        const Row* kept = row.get();
        rows[chart].push_back(std::move(row));
        return kept;
    }
    void ForgetReplacedRows() { replaced.clear(); }

    lamp::StatusDefaultData StatusDefaultData;               // filled by the stat chart
    lamp::SystemScriptableData SystemScriptableData{*this};  // and this by the system chart

    Keyed<int, CStatData> DicStatData;
    Keyed<int, CWorldData> DicWorldData;
    Grouped<int, CStageData> DicStageDataList;  // by world
    Keyed<int, CMonsterData> DicMonsterData;
    Keyed<int, CStageBossData> DicStageBossData;         // by stage
    Keyed<std::string, CStringData> DicLocalStringData;  // the built-in texts
    Keyed<std::string, CStringData> DicStringData;       // these, and the chart's

    List<CAttackData> AttackDataList;
    List<CCriticalData> CriticalDataList;
    List<CCriticalDamageData> CriticalDamageDataList;
    List<CVorqriticalData> VorqriticalDataList;
    List<CVorqriticalDamageData> VorqriticalDamageDataList;
    List<CStatPointData> StatPointDataList;
    List<CStatPoint2Data> StatPoint2DataList;
    Keyed<int, CStatPoint2LevelCapData> DicStatPoint2LevelCapData;
    List<CStatPoint2LevelData> StatPoint2LevelDataList;
    List<CCharGradeData> CharGradeDataList;
    List<CPowerAwakeningData> PowerAwakeningDataList;
    List<CBodyData> BodyDataList;
    List<CJewelStatData> JewelStatDataList;
    List<CCloverStatData> CloverStatDataList;
    List<COrcStatData> OrcStatDataList;
    List<CSuperAwakenLevelData> SuperPointDataList;
    List<CSuperAwakenStatData> SuperAwakenStatDataList;
    List<CPenetStatData> PenetStatDataList;
    List<CPvPStatData> PvPStatDataList;
    List<CEssenceStatData> EssenceStatDataList;

    Keyed<int, CGoodsData> DicGoodsData;
    List<CSuitSetData> SuitSetDataList;
    List<CWeaponItemData> WeaponItemDataList;
    List<CArmorItemData> ArmorItemDataList;
    List<CSuitItemData> SuitItemDataList;
    List<CAuraItemData> AuraItemDataList;
    List<CWingItemData> WingItemDataList;
    List<CWingRateData> WingRateDataList;
    List<CCostumeItemData> CostumeItemDataList;
    List<CShopItemData> ShopItemDataList;
    List<CGotchaItemData> GotchaItemDataList;
    List<CGogoItemData> GogoItemDataList;
    List<CAccItemData> AccItemDataList;
    List<CAccStatData> AccStatDataList;
    List<CGoodsBoxData> GoodsBoxDataList;
    List<CDecoItemData> DecoItemDataList;

    List<CSkillData> SkillDataList;
    List<CSkillLevelData> SkillLevelDataList;
    List<CAwakeningGradeData> AwakeningGradeDataList;
    List<CAwakeningStatRateData> AwakeningStatRateDataList;
    Grouped<GradeType, CAwakeningStatData> DicAwakeningStatDataList;
    List<CWeaponLevelData> WeaponLevelDataList;
    List<CArmorLevelData> ArmorLevelDataList;
    List<CCharLevelData> CharLevelDataList;
    List<CPartnerLevelData> PartnerLevelDataList;

    Keyed<int, CTowerData> DicTowerData;
    List<CWorldBossData> WorldBossDataList;
    List<CDungeonWaveData> DungeonWaveDataList;
    List<CDungeonWeaponData> DungeonWeaponDataList;
    List<CDungeonSuitData> DungeonSuitDataList;
    List<CDungeonWingData> DungeonWingDataList;
    List<CDungeonSkillData> DungeonSkillDataList;
    List<CUnderWorldData> UnderWorldDataList;
    List<CDungeonPartnerData> DungeonPartnerDataList;
    List<CDungeonAccData> DungeonAccDataList;
    List<CDungeonUniverseData> DungeonUniverseDataList;
    List<CDungeonBodyData> DungeonBodyDataList;
    List<CDungeonRuneData> DungeonRuneDataList;
    List<CDungeonOrcData> DungeonOrcDataList;
    List<CDungeonPenetData> DungeonPenetDataList;
    List<CAtlasData> AtlasDataList;

    List<CEventData> EventDataList;
    List<CEventStageData> EventStageDataList;
    List<CEventDPSData> EventDpsDataList;
    List<CAttendanceData> AttendanceDataList;
    List<CGiftData> GiftDataList;
    List<CEventChooData> EventChooDataList;
    List<CEventAttendanceData> EventAttendanceDataList;
    List<CEventMissionData> EventMissionDataList;
    List<CEventShopData> EventShopDataList;
    List<CEventBingoRewardData> EventBingoDataList;
    List<CMarbleData> MarbleDataList;
    List<CAnniversaryEventData> AnniversaryEventDataList;
    List<CPassData> PassDataList;
    List<CSuddenShopData> SuddenShopDataList;
    List<CAdBuffData> AdBuffDataList;

    List<CSummonData> SummonDataList;
    List<CSummonRateData> SummonRateDataList;
    List<CGuideQuestData> GuideQuestDataList;
    List<CMissionQuestData> MissionQuestDataList;
    List<CCollectionData> CollectionDataList;
    List<CComputerData> ComputerDataList;
    List<CAtlasStatData> AtlasStatDataList;

    List<CGuildBuffData> GuildBuffDataList;
    List<CGuildGradeData> GuildGradeDataList;
    List<CGuildRaidDataBase> GuildRaidDataList;
    List<CGuildDPSData> GuildDPSDataList;
    List<CPersonalDPSData> PersonalDPSDataList;
    List<CPvPGradeData> PvPGradeDataList;
    List<CRankingRewardData> RankingRewardDataList;
    List<CPartnerData> PartnerDataList;
    List<CPartnerShopData> PartnerShopDataList;
    List<CRuneData> RuneDataList;
    List<CRuneSummonData> RuneSummonDataList;
    List<CCraftData> CraftDataList;
    Grouped<SkillLabType, CStarData> DicStarDataList;
    List<CTakeWalkData> TakeWalkDataList;
    List<CTakeWalkStringData> TakeWalkStringList;

    List<CSystemData> SystemDataList;
    List<CServerData> ServerDataList;

    int LastStageId() const;  // 0 without stages

    // Fresh lists of the keyed tables.
    List<CWorldData> WorldDataList() const { return Values(DicWorldData); }
    List<CStatPoint2LevelCapData> StatPoint2LevelCapDataList() const {
        return Values(DicStatPoint2LevelCapData);
    }
    List<CGoodsData> GoodsDataList() const { return Values(DicGoodsData); }
    List<CTowerData> TowerDataList() const { return Values(DicTowerData); }

 private:
    template <class Key, class Row>
    static List<Row> Values(const Keyed<Key, Row>& table) {
        List<Row> list;
        for (const auto& [key, row] : table) list.push_back(row);
        return list;
    }

    using Rows = std::vector<std::unique_ptr<const ChartRow>>;
    std::map<std::string, Rows> rows;
    std::vector<Rows> replaced;  // somebody may still hold them
};

}  // namespace lamp
