"""Growth of the hero's own: the body, runes, relics, the bearer's gifts and the constellations."""

import curve
import economy
from curve import STAGES, nice
from goods import Goods
from stats import Stat
from texts import text
from things import named
from tunables import tune


def build(game):
    body(game)
    runes(game)
    relics(game)
    bearer(game)
    constellations(game)


BODY_LEVELS = [("나무", "Wood", "木", "木"), ("돌", "Stone", "石", "石"), ("구리", "Copper", "銅", "銅"), ("무쇠", "Iron", "鉄", "鐵"),
               ("은", "Silver", "銀", "銀"), ("황금", "Gold", "金", "金"), ("별", "Stars", "星", "星")]
BODY_NAME = ("{}의 몸", "Body of {}", "{}の体", "{}之軀")
BODY_STEPS = 100


def body(game):
    """Six parts and the evolution that follows them, a hundred steps in each of seven levels."""
    chart = game.chart("BodyChart", "Data_Id Body_Id Step Rate Rate_Decrease Fail_Increase_Rate Upgrade_Goods_Id Upgrade_Goods_Value " +
                       " ".join(f"Slot_Id_{slot}" for slot in range(1, 8)) + " " + " ".join(f"Slot_Value_{slot}" for slot in range(1, 8)))
    total = len(BODY_LEVELS) * BODY_STEPS
    # Two of the six parts are damage. A step takes about two tries for each of its seven parts.
    ends = [(Stat.BodyDamageIncrease_Per, curve.bonus("BodyDamageIncrease_Per", STAGES) / 2), (Stat.BodyHp_Per, 10),
            (Stat.BodyDefence_Per, 5), (Stat.BodyDamageIncrease_Per, curve.bonus("BodyDamageIncrease_Per", STAGES) / 2),
            (Stat.BodyHp_Per, 10), (Stat.BodyDefence_Per, 5),
            (Stat.EvolutionDamageIncrease_Per, curve.bonus("EvolutionDamageIncrease_Per", STAGES))]
    price = economy.earned(Goods.BodyFrag, 120, STAGES) / (14 * total)
    row = 0
    for level, name in enumerate(BODY_LEVELS, 1):
        text(f"Name_Body_{level}", *(form.format(part) for form, part in zip(BODY_NAME, name)))
        # Step 0 of the first level is what an untrained part shows.
        for step in range(0 if level == 1 else 1, BODY_STEPS + 1):
            row += 1
            walked = ((level - 1) * BODY_STEPS + step) / total
            chart.add(Data_Id=row, Body_Id=level, Step=step, Rate=round(0.95 - 0.5 * walked, 3), Rate_Decrease=0.02,
                      Fail_Increase_Rate=0.05, Upgrade_Goods_Id=int(Goods.BodyFrag), Upgrade_Goods_Value=nice(price * (0.2 + 1.6 * walked)),
                      **{f"Slot_Id_{slot}": int(stat) for slot, (stat, _) in enumerate(ends, 1)},
                      **{f"Slot_Value_{slot}": float(f"{end * walked:.4g}") for slot, (_, end) in enumerate(ends, 1)})


RUNE_LEVELS = 80
RUNE_SLOTS = [
    (Stat.RuneAttack_Per, Stat.Hp_Per, Stat.Defence_Per, Stat.GoldGain_Per, Stat.SkillAttackDamage_Per),
    (Stat.RuneAttack_Per, Stat.Defence_Per, Stat.Hp_Per, Stat.ExpGain_Per, Stat.CriticalDamage_Per),
    (Stat.RuneAttack_Per, Stat.Hp_Per, Stat.SkillAttackDamage_Per, Stat.GoldGain_Per, Stat.Defence_Per),
    (Stat.RuneAttack_Per, Stat.CriticalDamage_Per, Stat.Hp_Per, Stat.ExpGain_Per, Stat.Defence_Per),
    (Stat.RuneAttack_Per, Stat.SkillAttackDamage_Per, Stat.Defence_Per, Stat.Hp_Per, Stat.GoldGain_Per),
]
RUNE_VALUES = {Stat.Hp_Per: 0.02, Stat.Defence_Per: 0.02, Stat.GoldGain_Per: 0.002, Stat.ExpGain_Per: 0.002,
               Stat.SkillAttackDamage_Per: 0.004, Stat.CriticalDamage_Per: 0.004}


def runes(game):
    chart = game.chart("RuneChart", "Data_Id Color Slot Icon " + " ".join(f"HaveStat_Id_{place}" for place in range(1, 6)) + " " +
                       " ".join(f"HaveStat_Value_{place}" for place in range(1, 6)))
    attack = curve.bonus("RuneAttack_Per", STAGES) / (len(RUNE_SLOTS) * RUNE_LEVELS)
    row = 0
    for slot, stats in enumerate(RUNE_SLOTS, 1):
        for color in range(1, 6):
            row += 1
            chart.add(Data_Id=row, Color=color, Slot=slot, Icon=f"Rune_Icon_{slot}",
                      **{f"HaveStat_Id_{place}": int(stat) for place, stat in enumerate(stats, 1)},
                      **{f"HaveStat_Value_{place}": RUNE_VALUES.get(stat, float(f"{attack:.3g}")) for place, stat in enumerate(stats, 1)})

    # The level of the summon decides how good runes come out; each level asks for more draws than the one before.
    levels = game.chart("RuneSummonChart", "Data_Id Level Exp_Start Exp_End Need_Goods_Id Need_Goods_Value Reward_Id Reward_Value")
    splinters = economy.earned(Goods.RuneFrag, 150, STAGES)
    price, draws = 10, 0
    share = splinters / price / sum(level ** 1.5 for level in range(1, RUNE_LEVELS + 1))
    for level in range(1, RUNE_LEVELS + 1):
        more = max(3, nice(share * level ** 1.5))
        levels.add(Data_Id=level, Level=level, Exp_Start=draws, Exp_End=draws + more, Need_Goods_Id=int(Goods.RuneFrag),
                   Need_Goods_Value=price, Reward_Id=int(Goods.Jewel), Reward_Value=50 * level)
        draws += more
    # Of the damage one half comes from the levels of all runes, the other from five of one colour.
    half = curve.bonus("RuneDamage_Per", STAGES) / 2
    tune("Rune_Level_Value", float(f"{half / (len(RUNE_SLOTS) * RUNE_LEVELS):.3g}"))
    tune("Rune_Color_Stat_Values", [round(half * part, 2) for part in (0.1, 0.4, 1)])


RELICS = [(Stat.Attack_Per, 0.02), (Stat.Hp_Per, 0.01), (Stat.Defence_Per, 0.01), (Stat.HpRecovery_Per, 0.01),
          (Stat.CriticalDamage_Per, 0.0005), (Stat.SkillAttackDamage_Per, 0.0005), (Stat.GoldGain_Per, 0.0005), (Stat.ExpGain_Per, 0.0005)]
RELIC_NAMES = [("첫 심지", "First Wick", "最初の灯心", "第一根燈芯"), ("할머니의 부싯돌", "Grandmother's Flint", "祖母の火打石", "祖母的燧石"),
               ("금 간 유리", "Cracked Glass", "ひび割れた硝子", "裂紋玻璃"), ("마르지 않는 기름", "Oil That Never Dries", "涸れない油", "不竭之油"),
               ("바람막이 놋쇠", "Brass Windguard", "真鍮の風よけ", "黃銅風罩"), ("별의 재", "Ash of a Star", "星の灰", "星之灰燼"),
               ("길 잃은 이의 방울", "Bell of the Lost", "迷い人の鈴", "迷途者之鈴"), ("마지막 성냥", "Last Match", "最後のマッチ", "最後一根火柴")]


def relics(game):
    chart = game.chart("ComputerChart", "Data_Id TextCode_Name Computer_Id HaveStat_1_Id HaveStat_1_Value HaveStat_1_Upgrade_Value "
                       "LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value Max_Level")
    # One step of each press in two gives nothing to count on: 1.3 levels a press.
    levels, shards = 1000, economy.earned(Goods.ComputerFrag, 25, STAGES) * 1.3 / len(RELICS)
    increase = float(f"{(shards - levels) / (levels * levels / 2):.2g}")
    for number, ((stat, value), name) in enumerate(zip(RELICS, RELIC_NAMES), 1):
        chart.add(Data_Id=number, TextCode_Name=named("Relic", number, name), Computer_Id=number, HaveStat_1_Id=int(stat),
                  HaveStat_1_Value=0, HaveStat_1_Upgrade_Value=value, LevelUp_Item_Id=int(Goods.ComputerFrag), LevelUp_Item_Value=1,
                  LevelUp_Item_Increase_Value=increase, Max_Level=levels)


def bearer(game):
    chart = game.chart("AtlasStatChart", "Data_Id ItemType Grade Icon HaveStat_1_Id HaveStat_1_Value HaveStat_1_Upgrade_Value "
                       "LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value Max_Level")
    # The price stands at a hundred once it has reached that.
    levels = economy.earned(Goods.AtlasSweat, 180, STAGES) / 100
    for number, (stat, end) in enumerate([(Stat.AtlasAttack_Per, curve.bonus("AtlasAttack_Per", STAGES)),
                                          (Stat.AtlasDamage_Per, curve.bonus("AtlasDamage_Per", STAGES)), (Stat.Hp_Per, 20),
                                          (Stat.Defence_Per, 20)], 33001):
        chart.add(Data_Id=number, ItemType=0, Grade=1, Icon=f"Stat_Icon_{int(stat)}", HaveStat_1_Id=int(stat), HaveStat_1_Value=0,
                  HaveStat_1_Upgrade_Value=float(f"{end / levels:.3g}"), LevelUp_Item_Id=int(Goods.AtlasSweat), LevelUp_Item_Value=10,
                  LevelUp_Item_Increase_Value=1, Max_Level=20000)


SMALL, SKILL, MEDIUM, LARGE, ROOT = 1, 2, 3, 4, 5
SLOT_NAMES = {SMALL: ("잔별", "Faint Star", "小星", "微光之星"), SKILL: ("기예의 별", "Star of Craft", "技の星", "技藝之星"),
              MEDIUM: ("밝은 별", "Bright Star", "輝く星", "亮星"), LARGE: ("길잡이별", "Guiding Star", "導きの星", "引路星"),
              ROOT: ("뿌리별", "Root Star", "根の星", "根星")}
CONSTELLATIONS = [
    ("풀무", "The Bellows", "ふいご座", "風箱座"), ("부지깽이", "The Poker", "火かき棒座", "火鉗座"),
    ("쌍초", "The Twin Candles", "双子蝋燭座", "雙燭座"), ("불사조의 둥지", "The Phoenix Nest", "不死鳥の巣座", "鳳凰巢座"),
    ("물동이", "The Pail", "水桶座", "水桶座"), ("나룻배", "The Ferry", "渡し舟座", "渡船座"),
    ("달을 낚는 이", "The Moon Angler", "月釣り座", "釣月座"), ("긴 강", "The Long River", "長き川座", "長河座"),
    ("문지방", "The Threshold", "敷居座", "門檻座"), ("종지기", "The Bell Ringer", "鐘つき座", "敲鐘人座"),
    ("하얀 사다리", "The White Ladder", "白梯子座", "白梯座"), ("첫 아침", "The First Morning", "最初の朝座", "初晨座"),
    ("빈 의자", "The Empty Chair", "空の椅子座", "空椅座"), ("까마귀의 열쇠", "The Crow's Key", "烏の鍵座", "烏鴉之鑰座"),
    ("감은 눈", "The Closed Eye", "閉じた目座", "閉目座"), ("꺼진 등불", "The Unlit Lamp", "消えた灯座", "未燃之燈座"),
]
# The tree of a constellation: kind of the star, the star it hangs on, its place on the board.
TREE = [(ROOT, 0, 0, -330), (SMALL, 1, -150, -230), (SMALL, 1, 150, -230), (MEDIUM, 2, -290, -100), (SMALL, 2, -70, -90),
        (SMALL, 3, 100, -80), (MEDIUM, 3, 300, -110), (SKILL, 5, -30, 40), (SMALL, 4, -330, 60), (SMALL, 7, 340, 50),
        (MEDIUM, 8, 10, 180), (LARGE, 9, -230, 210), (LARGE, 10, 240, 200)]
# Star points come from levels alone, one from each beyond the 4900th: the highest level pays for the whole sky.
OPEN_PRICES = {ROOT: 10, SMALL: 15, SKILL: 20, MEDIUM: 30, LARGE: 50}


def constellations(game):
    for kind, name in SLOT_NAMES.items():
        text(f"SlotType_Name_{kind}", *name)
    chart = game.chart("StarChart", "Data_Id Star_Id Skill_Lab_Type Star_Type Slot_Type Stat_Id Stat_Value Stat_Upgrade_Value "
                       "LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value Max_Level Need_Star_Id SlotOpen_Item_Id "
                       "SlotOpen_Item_Value Position")
    elements = (Stat.FireSkillDamage_Per, Stat.WaterSkillDamage_Per, Stat.HolySkillDamage_Per, Stat.DarkSkillDamage_Per)
    # The guiding and bright stars carry the damage that the curve counts on: five of thirteen in each constellation.
    levels = 100
    damage = curve.bonus("AgainDamageIncrease_Per", STAGES) / (5 * len(CONSTELLATIONS)) / levels
    star = 0
    for place, name in enumerate(CONSTELLATIONS):
        text(f"Star_Name_{place + 1}", *name)
        element, first = place // 4, star
        stats = {ROOT: (elements[element], 0.002), SKILL: (elements[element], 0.004), SMALL: (Stat.Hp_Per, 0.005),
                 MEDIUM: (Stat.AgainDamageIncrease_Per, damage), LARGE: (Stat.AgainDamageIncrease_Per, damage)}
        for kind, hangs_on, x, y in TREE:
            star += 1
            stat, value = stats[kind]
            value = float(f"{value:.3g}")
            # A turn and a stretch, so that no two neighbouring boards look alike.
            wide = 1 + 0.12 * (place % 4)
            chart.add(Data_Id=star, Star_Id=star, Skill_Lab_Type=element + 1, Star_Type=place + 1, Slot_Type=kind, Stat_Id=int(stat),
                      Stat_Value=float(f"{value * 10:.3g}"), Stat_Upgrade_Value=value, LevelUp_Item_Id=int(Goods.StarUpgradePoint),
                      LevelUp_Item_Value=5, LevelUp_Item_Increase_Value=1, Max_Level=levels,
                      Need_Star_Id=first + hangs_on if hangs_on else 0, SlotOpen_Item_Id=int(Goods.StarPoint),
                      SlotOpen_Item_Value=OPEN_PRICES[kind], Position=[round(x * wide * (-1 if place % 2 else 1)), round(y * (2 - wide))])
    prices = sum(OPEN_PRICES[kind] for kind, *_ in TREE)
    tune("NextStar_Open_Points", nice(prices * 0.8))
    tune("Star_Open_Level", 5000)
