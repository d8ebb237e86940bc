"""Dice: the random lines of awakening, deep awakening and the planets."""

import curve
from areas.dungeons import SLOT_STEPS, planet_stage
from curve import STAGES
from goods import Goods
from stats import Stat
from tunables import tune

GRADES = range(1, 7)
GRADE_RATES = (0.5, 0.28, 0.14, 0.06, 0.017, 0.003)

# What a line can be, how often, and what the best line of the best slot gives. Twenty slots of the second stat track and
# four of each worn thing share them.
LINES = [
    (Stat.NormalAttackDamage_Per, 0.16, 0.6),
    (Stat.Attack_Per, 0.14, 2),
    (Stat.Hp_Per, 0.14, 1),
    (Stat.Defence_Per, 0.14, 1),
    (Stat.CriticalDamage_Per, 0.1, 0.3),
    (Stat.SkillAttackDamage_Per, 0.1, 0.3),
    (Stat.BossMonsterDamage_Per, 0.08, 0.3),
    (Stat.GoldGain_Per, 0.07, 0.2),
    (Stat.ExpGain_Per, 0.07, 0.2),
]
# Grade of the line and grade of the slot, D to SS, as parts of the best.
BY_GRADE = (0.05, 0.1, 0.2, 0.35, 0.6, 1)
BY_SLOT = (0.1, 0.18, 0.3, 0.45, 0.7, 1)


def build(game):
    awakening(game)
    deep_awakening(game)
    planets(game)


def spread(best, line, slot):
    """The lowest and the highest value of a line."""
    top = best * BY_GRADE[line - 1] * BY_SLOT[slot - 1]
    return [float(f"{top * part:.3g}") for part in (0.7, 1)]


def awakening(game):
    grades = game.chart("AwakeningGradeChart", "Data_Id Awakening_GradeRate_Id Grade Rate Icon")
    for grade, rate in zip(GRADES, GRADE_RATES):
        grades.add(Data_Id=grade, Awakening_GradeRate_Id=grade, Grade=grade, Rate=rate, Icon=f"Grade_{grade}")
    rates = game.chart("AwakeningStatRateChart", "Data_Id Awakening_StatRate_Id Stat_Id Rate")
    for number, (stat, rate, _) in enumerate(LINES, 1):
        rates.add(Data_Id=number, Awakening_StatRate_Id=number, Stat_Id=int(stat), Rate=rate)
    values = game.chart("AwakeningStatChart", "Data_Id Limited_Grade Stat_Type Grade Min_Value Max_Value")
    row = 0
    for slot in GRADES:
        for grade in GRADES:
            for stat, _, best in LINES:
                row += 1
                low, high = spread(best, grade, slot)
                values.add(Data_Id=row, Limited_Grade=slot, Stat_Type=int(stat), Grade=grade, Min_Value=low, Max_Value=high)


DEEP_SLOTS = 18
# The first lines repeat those above: a slot that was never rolled shows one of them.
DEEP_LINES = [(Stat.NormalAttackDamage_Per, 0.2, 0.6), (Stat.SuperAwakenDamage_Per, 0.3, None), (Stat.Hp_Per, 0.2, 2),
              (Stat.SkillAttackDamage_Per, 0.15, 0.5), (Stat.GoldGain_Per, 0.15, 0.3)]


def deep_awakening(game):
    levels = game.chart("SuperAwakenLevelChart", "Data_Id SuperAwaken_Id Grade Unlock_Level Require_Goods_Value")
    for slot in range(1, DEEP_SLOTS + 1):
        levels.add(Data_Id=slot, SuperAwaken_Id=slot, Grade=1 + (slot - 1) // 3,
                   Unlock_Level=curve.level_at(500 + 25 * (slot - 1)) + 9, Require_Goods_Value=100)
    names = "D C B A S SS".split()
    chart = game.chart("SuperAwakenStatChart", "Data_Id SuperPoint_Awaken_Id SuperAwaken_Grade Stat_Id Stat_Ratio " +
                       " ".join(f"Stat_Grade_{name}" for name in names) + " " +
                       " ".join(f"Stat_Grade_{name}_Stat_Min_Max_Value" for name in names))
    # Three slots of each grade, half of them rolled to this damage at grade S.
    damage = curve.bonus("SuperAwakenDamage_Per", STAGES) / (1.5 * sum(BY_SLOT) * BY_GRADE[4])
    row = 0
    for slot in GRADES:
        for stat, ratio, best in DEEP_LINES:
            row += 1
            chart.add(Data_Id=row, SuperPoint_Awaken_Id=row, SuperAwaken_Grade=slot, Stat_Id=int(stat), Stat_Ratio=ratio,
                      **{f"Stat_Grade_{name}": rate for name, rate in zip(names, GRADE_RATES)},
                      **{f"Stat_Grade_{name}_Stat_Min_Max_Value": spread(best or damage, grade, slot)
                         for grade, name in enumerate(names, 1)})


def planets(game):
    """Seven lamps on each planet. Their grades also feed the space between the planets, and seven of the best a last bonus."""
    chart = game.chart("PowerAwakeningChart", "Data_Id PowerAwakening_Id PowerAwakening_Type Slot_Id Stat_Id Used_Item_Id "
                       "Used_Item_Value D_Rate C_Rate B_Rate A_Rate S_Rate SS_Rate D_Value C_Value B_Value A_Value S_Value SS_Value")
    rates = (0.4, 0.3, 0.17, 0.09, 0.035, 0.005)
    row = 0
    for planet, name in enumerate(curve.PLANETS, 1):
        stat = Stat[f"{name}Attack_Per"]
        # A player who moves on has seven lamps of grade A.
        best = curve.bonus(stat.name, STAGES) / len(SLOT_STEPS) / BY_GRADE[3]
        for slot in SLOT_STEPS.values():
            row += 1
            chart.add(Data_Id=row, PowerAwakening_Id=row, PowerAwakening_Type=planet, Slot_Id=slot, Stat_Id=int(stat),
                      Used_Item_Id=int(Goods.GoldenDice), Used_Item_Value=5 + planet // 4,
                      **{f"{grade}_Rate": rate for grade, rate in zip("D C B A S SS".split(), rates)},
                      **{f"{grade}_Value": float(f"{best * part:.3g}") for grade, part in zip("D C B A S SS".split(), BY_GRADE)})
        space = curve.bonus("SpaceAttack_Per", STAGES) / len(curve.PLANETS) / len(SLOT_STEPS)
        tune(f"PowerAwakening_Step_Stat_Values_{planet}", [float(f"{space * part:.3g}") for part in (1, 2, 4)])
    tune("PowerAwakening_SS_Stat_Ids", [int(Stat.UniverseAttack_Per)] * len(curve.PLANETS))
    tune("PowerAwakening_SS_Stat_Values", [round(0.2 + 0.1 * number, 1) for number in range(len(curve.PLANETS))])
    tune("PowerAwakening_Reset_Lock_Cost", 20)
    tune("Universe_Open_Level", curve.unlock_level(planet_stage(1)))
