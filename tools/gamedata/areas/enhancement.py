"""What gold, points and special goods raise step by step: the five enhancements, stat points and the stat goods."""

import curve
import economy
from areas.dungeons import critical_floor
from curve import STAGES, nice
from goods import Goods
from stats import Stat
from tunables import tune

COLUMNS = """Stat_Type Default_Value Enhance_Value Upgrade_Goods_Id Upgrade_Value Upgrade_Increase_Value Default_Level Max_Level
    Icon Open Open_Floor"""

# Of all gold, the part that goes into each enhancement.
SHARES = {"Attack": 0.45, "Critical": 0.15, "CriticalDamage": 0.05, "Vorqritical": 0.1, "VorqriticalDamage": 0.15}


def build(game):
    attack(game)
    criticals(game)
    second_criticals(game)
    stat_points(game)
    second_stat_points(game)
    goods_stats(game)


def significant(value, digits=4):
    return float(f"{value:.{digits}g}")


def bands(game, key, first_id, stat, opens, levels_a_stage, until, worth, share):
    """Rows of a hundred levels that follow one another. At their edges the stat has grown to `worth(stage)`, priced from the
    income there; what a fighter starts with is in StatChart."""
    chart = game.chart(key, "Data_Id " + COLUMNS, {"Upgrade_Goods_Id": int(Goods.Gold), "Open": 1, "Open_Floor": 0})
    value, last = 0, round((until - opens) * levels_a_stage / 100)

    def price(level):
        return curve.gold_at(min(STAGES, opens + level / levels_a_stage), share) / levels_a_stage

    for band in range(last):
        low, high = 100 * band, 100 * (band + 1)
        step = significant((worth(opens + high / levels_a_stage) - worth(opens) - value) / 100)
        start = max(1, price(low))
        chart.add(Data_Id=first_id + band, Stat_Type=int(stat), Default_Value=value, Enhance_Value=step,
                  Upgrade_Value=nice(start, 3), Upgrade_Increase_Value=significant(max(0, price(high) - start) / 100, 3),
                  Default_Level=low, Max_Level=high, Icon=f"Stat_Icon_{int(stat)}")
        value = significant(value + 100 * step, 7)


def attack(game):
    bands(game, "AttackChart", 1, Stat.Attack, 1, 10, STAGES, curve.base_attack, SHARES["Attack"])


def criticals(game):
    chart = game.chart("CriticalChart", "Data_Id " + COLUMNS, {"Upgrade_Goods_Id": int(Goods.Gold)})
    for tier in range(curve.CRITICAL_TIERS):
        opens, stat = curve.critical_opens(tier), Stat.Critical_x2 + tier
        # Priced up to two thirds of the way to the next tier, so that it is complete before that one opens.
        first, last = (curve.gold_at(min(STAGES, opens + way), SHARES["Critical"]) * 0.9 for way in (0, 60))
        chart.add(Data_Id=10001 + tier, Stat_Type=int(stat), Default_Value=0, Enhance_Value=0.01, Upgrade_Value=nice(first),
                  Upgrade_Increase_Value=significant((last - first) / 100, 3), Default_Level=0, Max_Level=100,
                  Icon=f"Stat_Icon_{int(stat)}", Open=1 if tier == 0 else 0, Open_Floor=critical_floor(tier))
    chart = game.chart("CriticalDamageChart", "Data_Id " + COLUMNS, {"Upgrade_Goods_Id": int(Goods.Gold), "Open": 1, "Open_Floor": 0})
    first, last = (curve.gold_at(stage, SHARES["CriticalDamage"]) * 0.7 for stage in (10, 130))
    chart.add(Data_Id=20001, Stat_Type=int(Stat.CriticalDamage_Per), Default_Value=0, Enhance_Value=0.01, Upgrade_Value=nice(first),
              Upgrade_Increase_Value=significant((last - first) / 200, 3), Default_Level=0, Max_Level=200,
              Icon=f"Stat_Icon_{int(Stat.CriticalDamage_Per)}")


def second_criticals(game):
    bands(game, "VorqriticalChart", 30001, Stat.VorqriticalRate_Per, 30, 100 / 57, 600, curve.second_critical_rate,
          SHARES["Vorqritical"])
    bands(game, "VorqriticalDamageChart", 40001, Stat.VorqriticalDamage_Per, 30, 10, STAGES, curve.second_critical_damage,
          SHARES["VorqriticalDamage"])


POINTS_A_LEVEL = 5

# The first stat track: value per point, most points. A player puts about two fifths of his points into attack.
STAT_POINTS = [
    (Stat.Attack_Per, curve.bonus("Attack_Per", STAGES) / (0.4 * POINTS_A_LEVEL * curve.MAX_LEVEL), 50000),
    (Stat.Hp_Per, 0.002, 20000),
    (Stat.Defence_Per, 0.002, 20000),
    (Stat.HpRecovery_Per, 0.002, 5000),
    (Stat.SkillAttackDamage_Per, 0.0005, 10000),
    (Stat.CriticalDamage_Per, 0.0002, 10000),
    (Stat.GoldGain_Per, 0.001, 1000),
    (Stat.ExpGain_Per, 0.001, 1000),
    (Stat.Mana_Per, 0.01, 500),
    (Stat.ZelriticalRate_Per, 0.0001, 10000),
]


def stat_points(game):
    chart = game.chart("StatPointChart", "Data_Id StatPoint_Id " + COLUMNS)
    for number, (stat, value, most) in enumerate(STAT_POINTS, 1):
        chart.add(Data_Id=number, StatPoint_Id=number, Stat_Type=int(stat), Default_Value=0, Enhance_Value=significant(value),
                  Upgrade_Goods_Id=int(Goods.StatPoint), Upgrade_Value=significant(value), Upgrade_Increase_Value=0, Default_Level=0,
                  Max_Level=most, Icon=f"Stat_Icon_{int(stat)}", Open=1, Open_Floor=0)
    tune("Statpoint_Limit_Level", 5001)


# The second track: four stats of ten thousand levels, and a fifth for who has completed them.
SECOND_LEVELS = 10000
SECOND_STATS = [
    (Stat.NormalMonsterDamage_Per, curve.bonus("NormalMonsterDamage_Per", STAGES) / 7500),
    (Stat.BossMonsterDamage_Per, curve.bonus("NormalMonsterDamage_Per", STAGES) / 7500),
    (Stat.AgainHp_Per, 0.001),
    (Stat.SkillAttackDamage_Per, 0.0005),
    (Stat.ZelriticalDamage_Per, 0.0005),
]


def second_stat_points(game):
    chart = game.chart("StatPoint2Chart", "Data_Id StatPoint_Id " + COLUMNS +
                       " Stat_Upgrade_Value Stat_Upgrade_Goods_Id Stat_Upgrade_Increase_Goods_Level")
    for number, (stat, value) in enumerate(SECOND_STATS, 1):
        chart.add(Data_Id=number, StatPoint_Id=number, Stat_Type=int(stat), Default_Value=0, Enhance_Value=significant(value),
                  Upgrade_Goods_Id=int(Goods.VorqPoint), Upgrade_Value=1, Upgrade_Increase_Value=0, Default_Level=0,
                  Max_Level=SECOND_LEVELS, Icon=f"Stat_Icon_{int(stat)}", Open=1, Open_Floor=0, Stat_Upgrade_Value=significant(value),
                  Stat_Upgrade_Goods_Id=int(Goods.VorqPoint), Stat_Upgrade_Increase_Goods_Level=50)

    # A level costs whole points, one more every four bands of fifty levels.
    caps = game.chart("StatPoint2LevelCapChart", "Level_Cap Useage")
    used = 0
    for band in range(SECOND_LEVELS // 50 + 1):
        caps.add(Level_Cap=50 * band, Useage=used)
        used += 50 * (1 + band // 4)

    levels = game.chart("StatPoint2LevelChart", "Data_Id StatPoint2_Awakening_Level Grade Acquire_Points Awakening_Slot")
    for level in range(1, 21):
        levels.add(Data_Id=level, StatPoint2_Awakening_Level=level, Grade=min(6, 1 + (level - 1) // 3),
                   Acquire_Points=nice(500 * 1.35 ** (level - 1)), Awakening_Slot=level)


def goods_stats(game):
    columns = "Data_Id StatPoint_Id " + COLUMNS

    def row(number, stat, value, goods, price, most):
        return dict(Data_Id=number, StatPoint_Id=number, Stat_Type=int(stat), Default_Value=0, Enhance_Value=0,
                    Upgrade_Goods_Id=int(goods), Upgrade_Value=significant(value), Upgrade_Increase_Value=price, Default_Level=0,
                    Max_Level=most, Icon=f"Stat_Icon_{int(stat)}", Open=1, Open_Floor=0)

    # Half of the jewels of a free player go into the jewel stats, half of those into attack.
    price = 100
    levels = curve.jewels_per_day() * curve.days_to(STAGES) / 4 / price
    jewels = game.chart("JewelStatChart", columns)
    for number, (stat, value) in enumerate([(Stat.JewelAttack_Per, curve.bonus("JewelAttack_Per", STAGES) / levels),
                                            (Stat.Hp_Per, 0.005), (Stat.Defence_Per, 0.005), (Stat.GoldGain_Per, 0.001),
                                            (Stat.ExpGain_Per, 0.001)], 1):
        jewels.add(**row(number, stat, value, Goods.Jewel, price, 1000 if number > 3 else 10000))

    # A soot heart raises one of the four at random.
    hearts = 1600 + economy.earned(Goods.OrcTear, 220, STAGES) / 200
    soot = game.chart("OrcStatChart", columns)
    for number, (stat, value) in enumerate([(Stat.OrcDamage_Per, curve.bonus("OrcDamage_Per", STAGES) / (hearts / 4)),
                                            (Stat.BossMonsterDamage_Per, 0.002), (Stat.Hp_Per, 0.01), (Stat.Defence_Per, 0.01)], 1):
        soot.add(**row(number, stat, value, Goods.OrcSoul, 1, 5000))

    # The first rises with each gate cleared, the second is bought with emblems at a price that grows with its level.
    step = 2
    levels = (2 * economy.earned(Goods.Emblem, 300, STAGES) / step) ** 0.5
    gates = game.chart("PenetStatChart", columns + " Upgrade_Type")
    for number, (stat, value, kind) in enumerate(
            [(Stat.PenetDamage_Per, curve.bonus("PenetDamage_Per", STAGES) / 200, "Clear"),
             (Stat.PenetAttack_Per, curve.bonus("PenetAttack_Per", STAGES) / levels, "Goods")], 1):
        gates.add(**row(number, stat, value, Goods.Emblem, step, 10000), Upgrade_Type=kind)
    tune("Penet_Dungeon_Stat_Upgrade_Stat_Value", significant(curve.bonus("PenetAttack_Per", STAGES) / levels))
    tune("Penet_Dungeon_Stat_Upgrade_Goods_Value", 5)
    tune("Penet_Dungeon_Stat_Upgrade_Increase_Goods_Value", step)

    # The level is the arena tier, and every fifth tier counts twice over: 24 tiers are worth 44 steps.
    game.chart("PvPStatChart", columns).add(
        **row(1, Stat.PvPDamage_Per, curve.bonus("PvPDamage_Per", STAGES) / 44, Goods.PvPTicket, 1, 100))

    local = "StatPoint_Id Stat_Type Upgrade_Value Upgrade_Goods_Id Upgrade_Increase_Value Default_Level Max_Level"
    clover = game.local_table("CloverStatData", local)
    family(clover, Goods.Clover, [(Stat.CloverAttack_Per, curve.bonus("CloverAttack_Per", STAGES)), (Stat.GoldGain_Per, 1),
                                  (Stat.ExpGain_Per, 1), (Stat.ItemGain_Per, 0.5)], 250, 1000)
    essence = game.local_table("EssenceStatData", local)
    for number, kind in enumerate(["Flame", "Wind", "Dawn", "Earthen", "Vegetation"], 1):
        stat = Stat[f"{kind}EssenceDamage_Per"]
        family(essence, Goods[f"{kind}Essence"], [(stat, curve.bonus(stat.name, STAGES))], 120, 3000, number)


def family(table, goods, stats, opens, levels, first=1):
    """Rows paid with one kind of goods, each at this level when the player reaches the last stage."""
    price = max(1, nice(economy.earned(goods, opens, STAGES) / len(stats) / levels))
    for number, (stat, total) in enumerate(stats, first):
        table.add(StatPoint_Id=number, Stat_Type=int(stat), Upgrade_Value=significant(total / levels), Upgrade_Goods_Id=int(goods),
                  Upgrade_Increase_Value=price, Default_Level=0, Max_Level=levels * 2)
