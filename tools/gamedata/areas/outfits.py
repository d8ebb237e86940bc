"""What a hero wears for show and strength: suits of cap, gloves and shoes, costumes, wings and auras."""

from curve import STAGES, STAGES_PER_WORLD, WORLDS
from economy import multiplier, price
from goods import Goods
from stats import Stat
from texts import text
from things import joined, named

EVENT_COSTUME = 7045

PIECES = [("모자", "Cap", "帽子", "帽"), ("장갑", "Gloves", "手袋", "手套"), ("신발", "Shoes", "靴", "鞋")]
PIECE_KEYS = ["Cap", "Glove", "Shoes"]

# Two suits a grade: key of skins and pictures, name, the tower floor that opens it.
SUITS = [
    ("Apprentice", ("견습생", "Apprentice", "見習いの", "學徒"), 3),
    ("Courier", ("배달부", "Courier", "配達人の", "信使"), 8),
    ("Sweep", ("굴뚝 청소부", "Sweep", "煙突掃除の", "煙囪工"), 12),
    ("Lamplighter", ("점등인", "Lamplighter", "点灯夫の", "點燈人"), 25),
    ("Glassblower", ("유리장이", "Glassblower", "硝子職人の", "吹玻璃匠"), 35),
    ("Beekeeper", ("양봉가", "Beekeeper", "蜂飼いの", "養蜂人"), 45),
    ("Lighthouse", ("등대지기", "Lighthouse", "灯台守の", "守塔人"), 55),
    ("MothDancer", ("나방 무희", "Moth Dancer", "蛾の踊り子の", "飛蛾舞者"), 65),
    ("Stargazer", ("별바라기", "Stargazer", "星詠みの", "觀星者"), 75),
    ("Tidefarer", ("물결 항해사", "Tidefarer", "潮渡りの", "渡潮者"), 85),
    ("Constellation", ("성좌", "Constellation", "星座の", "星座"), 100),
    ("Dawnbringer", ("여명지기", "Dawnbringer", "暁守りの", "迎曉者"), 115),
]

SHARING = 13  # costumes bring what the curve expects of them all; a later one takes nothing from these
COSTUMES = [
    (4, "LanternFestival", ("등불 축제", "Lantern Festival", "灯籠祭りの", "燈會")),
    (4, "FireworkMaker", ("폭죽장이", "Firework Maker", "花火師の", "煙火師")),
    (4, "NightMarket", ("야시장", "Night Market", "夜市の", "夜市")),
    (4, "SnowPost", ("눈길 우체부", "Snow Post", "雪道郵便の", "雪地郵差")),
    (5, "MoonlitCat", ("달밤 고양이", "Moonlit Cat", "月夜の猫の", "月夜貓")),
    (5, "Clockmaker", ("시계공", "Clockmaker", "時計師の", "鐘錶匠")),
    (5, "DeepseaLamp", ("심해등", "Deepsea Lamp", "深海灯の", "深海燈")),
    (5, "Aurora", ("오로라", "Aurora", "極光の", "極光")),
    (6, "Firebird", ("불새", "Firebird", "火の鳥の", "火鳥")),
    (6, "MidnightConductor", ("자정의 지휘자", "Midnight Conductor", "真夜中の指揮者の", "午夜指揮家")),
    (6, "SunCourt", ("태양 궁정", "Sun Court", "太陽宮の", "日之宮廷")),
    (6, "LittleComet", ("꼬마 혜성", "Little Comet", "ちび彗星の", "小彗星")),
    (4, "BirthdayCandle", ("생일 촛불", "Birthday Candle", "誕生日蝋燭の", "生日蠟燭")),
]

WINGS = [
    ("종이 나방의 날개", "Paper Moth Wings", "紙蛾の羽", "紙蛾之翼"),
    ("반딧불 날개", "Firefly Wings", "蛍の羽", "螢火之翼"),
    ("잠자리 날개", "Dragonfly Wings", "蜻蛉の羽", "蜻蜓之翼"),
    ("등불나비 날개", "Lantern Butterfly Wings", "灯蝶の羽", "燈蝶之翼"),
    ("황혼 박쥐의 날개", "Dusk Bat Wings", "黄昏蝙蝠の翼", "暮蝠之翼"),
    ("부엉이 날개", "Owl Wings", "梟の翼", "夜梟之翼"),
    ("폭풍제비 날개", "Storm Swallow Wings", "嵐燕の翼", "風暴燕之翼"),
    ("유리 새의 날개", "Glassbird Wings", "硝子鳥の翼", "琉璃鳥之翼"),
    ("바람연 날개", "Kite Wings", "風凧の翼", "風箏之翼"),
    ("태엽 날개", "Clockwork Wings", "歯車の翼", "發條之翼"),
    ("밤까마귀 날개", "Nightcrow Wings", "夜鴉の翼", "夜鴉之翼"),
    ("석상 날개", "Gargoyle Wings", "石像の翼", "石像之翼"),
    ("은백조 날개", "Silver Swan Wings", "銀白鳥の翼", "銀天鵝之翼"),
    ("잉걸불 날개", "Ember Wings", "熾火の翼", "熾炭之翼"),
    ("불새 날개", "Firebird Wings", "火の鳥の翼", "火鳥之翼"),
    ("극광 날개", "Aurora Wings", "極光の翼", "極光之翼"),
    ("혜성 꼬리 날개", "Comet Tail Wings", "彗星尾の翼", "彗尾之翼"),
    ("밤하늘 날개", "Night Sky Wings", "夜空の翼", "夜空之翼"),
    ("은하 날개", "Galaxy Wings", "銀河の翼", "銀河之翼"),
    ("첫새벽 날개", "First Dawn Wings", "初暁の翼", "初曉之翼"),
]

# By their first stat "Best gear" chooses: damage.
AURAS = [
    (("맹렬한 빛무리", "Blazing Halo", "猛る光輪", "熾烈光環"),
     82, [(Stat.AuraDamage_Per, 1), (Stat.AuraAttack_Per, 0.5)]),
    (("생명의 빛무리", "Heartlight Halo", "命の光輪", "生命光環"), 83, [(Stat.AuraDamage_Per, 0.5), (Stat.AuraHp_Per, 1)]),
    (("수호의 빛무리", "Warding Halo", "護りの光輪", "守護光環"),
     84, [(Stat.AuraDamage_Per, 0.5), (Stat.AuraDefence_Per, 1)]),
]


def build(game):
    pieces = game.chart("SuitChart", "Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Item_Type SkinName")
    text("Suit_Piece_Desc", "한 벌을 이루는 조각.", "One part of a full set.", "ひと揃いの一部。", "整套衣裝的一部分。")
    suits(game, pieces)
    costumes(game, pieces)
    wings(game)
    auras(game)


def sew(pieces, number, grade, key, maker):
    """Adds the cap, the gloves and the shoes of one outfit and returns their ids."""
    ids = []
    for kind, (word, skin) in enumerate(zip(PIECES, PIECE_KEYS)):
        piece = 3000 + kind * 1000 + number
        pieces.add(Data_Id=piece, TextCode_Name=named("Suit", piece, joined(maker, word)),
                   TextCode_Desc="Suit_Piece_Desc",
                   Icon=f"Icon_{skin}_{key}", Grade=grade, Item_Type=4 + kind, SkinName=f"{skin}/{key}")
        ids.append(piece)
    return ids


def numbered(prefix, stats, count=4):
    """Columns "HaveStat_1_Id" and so on for (stat, value, increase a level)."""
    cells = {}
    for slot, (stat, value, increase) in enumerate(stats[:count], 1):
        cells |= {f"{prefix}_{slot}_Id": stat, f"{prefix}_{slot}_Value": round(value, 5),
                  f"{prefix}_{slot}_Upgrade_Value": round(increase, 7)}
    return cells


def stat_columns(prefix, count=4):
    return [f"{prefix}_{slot}_{field}" for slot in range(1, count + 1) for field in ("Id", "Value", "Upgrade_Value")]


def suits(game, pieces):
    text("Suit_Desc", "조각이 모두 모이면 빛을 낸다.", "It glows once all its parts are together.", "揃えば光を放つ装い。", "集齊後便會發光的套裝。")
    table = game.chart("SuitSetChart", """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource SkinName Item_Id
        Armor_Id Acquired_Goods Acquired_Tower Max_Level LevelUp_Item_Id LevelUp_Item_Value
        LevelUp_Item_Increase_Value""".split() + stat_columns("HaveStat") + stat_columns("EquipStat"))
    previous = 1.0
    for place, (key, maker, floor) in enumerate(SUITS):
        grade = 1 + place // 2
        number = 8001 + place
        stage = 15 + round((STAGES - 80) * (place / 11) ** 1.3)
        growth = multiplier("suit", stage)
        worn, kept = 0.6 * (growth - 1) + 0.03, 0.4 * (growth - previous) + 0.01
        previous = growth
        ids = sew(pieces, place + 1, grade, key, maker)
        # The later ones take weeks.
        cost = price(Goods.SuitStone, stage, (1 + max(0, place - 2) / 4) / 150)
        table.add(
            Data_Id=number, TextCode_Name=named("SuitSet", number, joined(maker, ("의상", "Suit", "装い", "套裝"))),
            TextCode_Desc="Suit_Desc",
            Icon=f"Icon_Suit_{key}",
            Grade=grade, Resource=f"Suit/{key}", Item_Id=ids, Armor_Id=0,
            Acquired_Goods=price(Goods.SuitStone, stage, 0.3), Acquired_Tower=floor, Max_Level=200,
            LevelUp_Item_Id=Goods.SuitStone, LevelUp_Item_Value=cost, LevelUp_Item_Increase_Value=round(cost / 50, 2),
            **numbered("HaveStat",
                       [(Stat.SuitSetAttack_Per, kept / 2, kept / 200), (Stat.Hp_Per, 0.02 * grade, 0.0002 * grade),
                        (Stat.Defence_Per, 0.01 * grade, 0.0001 * grade),
                        (Stat.Mana_Per, 0.01 * grade, 0.0001 * grade)]),
            **numbered("EquipStat",
                       [(Stat.SuitSetAttack_Per, worn / 2, worn / 200),
                        (Stat.GoldGain_Per, 0.02 * grade, 0.0002 * grade),
                        (Stat.ExpGain_Per, 0.02 * grade, 0.0002 * grade),
                        (Stat.MoveSpeed_Per, 0.01 * grade, 0)]))


def costumes(game, pieces):
    text("Costume_Desc", "모습은 바뀌어도 불씨는 그대로.", "A new look for the same old flame.", "姿は変われど灯はそのまま。", "換了模樣，燈火依舊。")
    table = game.chart("CostumeChart", """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Sort SkinName
        Max_Level Acquired_Goods_Id Acquired_Goods Costume_Ids Event_Costume LevelUp_Item_Id LevelUp_Item_Value
        LevelUp_Item_Increase_Value""".split() + stat_columns("HaveStat"))
    for place, (grade, key, maker) in enumerate(COSTUMES):
        event = key == "BirthdayCandle"
        number = EVENT_COSTUME if event else 7001 + place
        ids = sew(pieces, 101 + place, grade, key, maker)
        goods = Goods.GoldenCostumeFrag if grade == 6 else Goods.CostumeFrag
        # The stats grow with the square of the level: the last of the twenty gives 400 steps.
        full = (multiplier("costume", STAGES) - 1) / SHARING * {4: 0.7, 5: 1, 6: 1.4}[grade]
        table.add(
            Data_Id=number, TextCode_Name=named("Costume", number, joined(maker, ("코스튬", "Costume", "衣装", "時裝"))),
            TextCode_Desc="Costume_Desc",
            Icon=f"Icon_Costume_{key}",
            Grade=grade, Resource=f"Costume/{key}", Sort=place + 1, Max_Level=20,
            Acquired_Goods_Id=goods, Acquired_Goods=0 if event else {4: 200, 5: 500, 6: 100}[grade],
            Costume_Ids=ids, Event_Costume=event,
            LevelUp_Item_Id=goods, LevelUp_Item_Value={4: 20, 5: 30, 6: 10}[grade],
            LevelUp_Item_Increase_Value={4: 5, 5: 8, 6: 3}[grade],
            **numbered("HaveStat",
                       [(Stat.NormalAttackDamage_Per, full * 0.2, full * 0.8 / 400), (Stat.GoldGain_Per, 0.05, 0.0005),
                        (Stat.ExpGain_Per, 0.05, 0.0005),
                        (Stat.ItemGain_Per, 0.01 * (grade - 3), 0.0001 * (grade - 3))]))


def wings(game):
    text("Wing_Desc", "새 세계의 바람이 등에 내려앉는다.", "The wind of a new world settles on your back.", "新しい世界の風が背に宿る。",
         "新世界的風落在你的背上。")
    table = game.chart("WingChart", """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource SkinName HaveStat_Id
        HaveStat_Value HaveStat_Upgrade_Value LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value
        Gain_Stage_Id Max_Level LevelStat_Id LevelStat_LevelCap LevelStat_Value LevelStat_Increase_Value""")
    for place, names in enumerate(WINGS[:WORLDS]):
        number, grade, stage = 6001 + place, 1 + place * 6 // WORLDS, 20 if place == 0 else place * STAGES_PER_WORLD
        # Each is worth what its world adds, and so more than the one before.
        gain = multiplier("wing", stage + STAGES_PER_WORLD) - multiplier("wing", stage) + 0.02
        icon = f"Icon_Wing_{number}"
        table.add(
            Data_Id=number, TextCode_Name=named("Wing", number, names),
            TextCode_Desc="Wing_Desc", Icon=icon, Grade=grade, Resource=f"Wing/{icon}",
            SkinName=f"Wing/{icon}", HaveStat_Id=Stat.WingAttack_Per, HaveStat_Value=round(gain / 2, 4),
            HaveStat_Upgrade_Value=round(gain / 200, 6),
            LevelUp_Item_Id=Goods.WingStone, LevelUp_Item_Value=price(Goods.WingStone, stage, 1 / 100),
            LevelUp_Item_Increase_Value=round(price(Goods.WingStone, stage, 1 / 100) / 50, 2),
            Gain_Stage_Id=stage, Max_Level=100, LevelStat_Id=Stat.BossMonsterDamage_Per, LevelStat_LevelCap=10,
            LevelStat_Value=0.01, LevelStat_Increase_Value=0.01)

    rates = game.chart("WingRateChart", "Data_Id Wing_Level_Id Default_Rate Fail_Increase_Percent")
    for level in range(100):
        rates.add(Data_Id=level + 1, Wing_Level_Id=level, Default_Rate=round(max(0.1, 1 - 0.012 * level), 3),
                  Fail_Increase_Percent=0.01)


def auras(game):
    text("Aura_Desc", "등 뒤에 머무는 빛. 조각을 모아 키운다.", "A light that follows you. Shards make it grow.", "背に宿る光。欠片を集めて育てる。",
         "停駐身後的光，收集碎片使其成長。")
    table = game.chart("AuraChart", """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Sort SkinName
        HaveStat_Id HaveStat_Value HaveStat_Upgrade_Value LevelUp_Item_Id LevelUp_Item_Value
        LevelUp_Item_Increase_Value Max_Level Start_Level""".split() + stat_columns("EquipStat"))
    growth = multiplier("aura", STAGES) ** 0.5 - 1  # two stats share it
    for place, (names, shard, stats) in enumerate(AURAS):
        number = 8501 + place
        # 200 levels; half of the growth is kept by the three together, half is worn.
        table.add(
            Data_Id=number, TextCode_Name=named("Aura", number, names),
            TextCode_Desc="Aura_Desc", Icon=f"Icon_Aura_{number}",
            Grade=4 + place, Resource=f"Aura_{place + 1}", Sort=place + 1, HaveStat_Id=Stat.AuraAttack_Per,
            HaveStat_Value=0,
            HaveStat_Upgrade_Value=round(growth / 6 / 200, 6),
            LevelUp_Item_Id=shard, LevelUp_Item_Value=1, LevelUp_Item_Increase_Value=0.3,
            Max_Level=200, Start_Level=0,
            **numbered("EquipStat",
                       [(stat, 0.05, growth * weight / 200) for stat, weight in stats]
                       + [(Stat.MoveSpeed_Per, 0.02, 0.0005)]))
