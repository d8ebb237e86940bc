#pragma once
#include <array>
#include "lampwright/data/charts/ChartTables.h"

#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/types/BattleTypes.h"

namespace lamp {

enum class DungeonType;

// Rows of the charts that lay out the road: worlds, their stages with monsters and drops, bosses, and the
// monsters themselves.

struct CWorldData : CChartDataBase {
    int World_Id = 0;
    WorldType World_Type{};
    lamp::DungeonType DungeonType{};
    std::string World_Resource;
    int Sort = 0;
    int World_Reward_Id = 2;  // always jewels
    double World_Reward = 0;
    int Entry_Goods_Id = 0;
    double Daily_Charge = 0, Daily_Charge_Limit = 0;  // with a limit, the day's charge fills up to it
    OpenType Open{};
    int Stage_Limit = 0;  // stage to reach first; below 1: none
    std::string Icon;
    std::vector<MonsterType> Monster_Type;

    static void Describe(ColumnsOf<CWorldData> columns);
};
inline constexpr KeyedOf<int, CWorldData> DicWorldData;
inline RowList<CWorldData> WorldDataList() {
    return ValuesOf(DicWorldData());
}

struct CStageData : CChartDataBase {
    int Stage_Id = 0, World_Id = 0, Stage_Number = 0;
    std::vector<int> Monster_Ids;
    std::vector<double> Monster_Hps, Monster_Attack;
    std::vector<int> Monster_Spawn_Counts;
    std::vector<float> RespawnTime;
    int BossChallenge_KillCount = 0;
    double Gold_Value = 0, Exp_Value = 0;
    std::vector<int> DropItem_Ids;
    std::vector<double> DropItem_Value;
    std::vector<float> DropItem_Rates;

    static void Describe(ColumnsOf<CStageData> columns);
};
inline constexpr GroupedOf<int, CStageData> DicStageDataList;

struct CStageBossData : CChartDataBase {
    int Stage_Id = 0, Boss_Id = 0;
    double Boss_Hp = 0, Boss_Attack = 0;
    float Limit_Time = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    static void Describe(ColumnsOf<CStageBossData> columns);
};
inline constexpr KeyedOf<int, CStageBossData> DicStageBossData;

struct CMonsterData : CChartDataBase {
    MonsterType Monster_Type{};
    int Monster_Number = 0, Monster_Armor = 0;
    float Monster_Scale = 0, Monster_Move_Speed = 0;
    MonsterDetectionType Monster_Detection_Type{};
    float Monster_Detection_Area = 0;
    std::string Resource, Icon;
    // Body, armour, weapon, crown. The weapon is drawn once for all monsters of the row.
    std::array<std::string, 4> SkinNames;

    static void Describe(ColumnsOf<CMonsterData> columns);
};
inline constexpr KeyedOf<int, CMonsterData> DicMonsterData;

}  // namespace lamp
