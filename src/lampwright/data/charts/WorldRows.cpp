/*
 * Lists the columns that fill the rows of worlds, stages, bosses and monsters. Most go through the
 * shared macros; a boss's reward amounts and a monster's detection type have readers of their own,
 * and a monster's skin names are put together once its cells are read.
 */
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

// World_Reward_Id is not among the columns, so it keeps the value it has in the header.
void CWorldData::Describe(ColumnsOf<CWorldData> columns) {
    CChartDataBase::Describe(columns);
    READ(World_Id, World_Type, DungeonType, World_Resource, Sort, World_Reward, Entry_Goods_Id)
    READ(Daily_Charge, Daily_Charge_Limit, Open, Stage_Limit, Icon, Monster_Type)
}

void CStageData::Describe(ColumnsOf<CStageData> columns) {
    CChartDataBase::Describe(columns);
    READ(Stage_Id, World_Id, Stage_Number)
    READ_STRICTLY(Monster_Ids, Monster_Hps, Monster_Attack, Monster_Spawn_Counts, RespawnTime)
    READ(BossChallenge_KillCount, Gold_Value, Exp_Value)
    READ_STRICTLY(DropItem_Ids, DropItem_Value, DropItem_Rates)
}

void CStageBossData::Describe(ColumnsOf<CStageBossData> columns) {
    CChartDataBase::Describe(columns);
    READ(Stage_Id, Boss_Id, Boss_Hp, Boss_Attack, Limit_Time)
    READ_STRICTLY(Reward_Ids)
    columns.Cell("Reward_Values", [](CStageBossData& row, CellView cell) -> CellFault {
        // Reward_Values holds doubles, so a fraction would fit; this test keeps it out. It looks
        // only for a point, so 5.0 is refused as well as 2.5.
        if (cell && cell->find('.') != std::string_view::npos)
            return "holds an amount that is no whole number";
        return lamp::ReadStrictly(row.Reward_Values, cell);
    });
}

void CMonsterData::Describe(ColumnsOf<CMonsterData> columns) {
    CChartDataBase::Describe(columns);
    READ(Monster_Type, Monster_Number, Monster_Armor, Monster_Scale, Monster_Move_Speed)
    columns.Cell("Monster_Detection_Type", [](CMonsterData& row, CellView cell) -> CellFault {
        // A missing cell is treated as empty text, and no fault is reported.
        row.Monster_Detection_Type =
            static_cast<MonsterDetectionType>(ToInt(ParseAnyNumber(cell.value_or(""))));
        return {};
    });
    READ(Monster_Detection_Area, Resource, Icon)
    columns.Then([](CMonsterData& row) {
        // Monster number 12 with armour 3 gives "Monster_12" and "Monster_Armor_3". The third
        // name, the weapon's, is left empty here.
        row.SkinNames = {"Monster_" + ToText(row.Monster_Number),
                         "Monster_Armor_" + ToText(row.Monster_Armor), "", "Monster_Crown"};
    });
}

}  // namespace lamp
