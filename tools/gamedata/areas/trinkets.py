"""Small things that are collected for their stats: accessories, finds of the excavation, decorations."""

from curve import STAGES
from economy import multiplier
from goods import Goods
from stats import Stat
from texts import text
from things import GRADES, described, joined, named

MATERIALS = [("구리", "Copper", "銅の", "銅"), ("황동", "Brass", "真鍮の", "黃銅"), ("유리", "Glass", "硝子の", "琉璃"),
             ("달빛", "Moonsilver", "月銀の", "月銀"), ("별빛", "Starlit", "星明かりの", "星光"), ("여명", "Dawn", "暁の", "曙光")]

# Kind (ring, necklace, earring), name, the second stat, which tells the two lines of a kind apart.
ACCESSORIES = [
    (1, ("심지 반지", "Wick Ring", "灯心の指輪", "燈芯戒"), Stat.BossMonsterDamage_Per),
    (1, ("렌즈 반지", "Lens Ring", "レンズの指輪", "鏡片戒"), Stat.SkillAttackDamage_Per),
    (2, ("등불 목걸이", "Lantern Pendant", "灯の首飾り", "提燈墜"), Stat.BossMonsterDamage_Per),
    (2, ("방울 목걸이", "Bell Pendant", "鈴の首飾り", "鈴鐺墜"), Stat.SkillAttackDamage_Per),
    (3, ("이슬 귀걸이", "Dew Earrings", "露の耳飾り", "露珠耳環"), Stat.BossMonsterDamage_Per),
    (3, ("나방 귀걸이", "Moth Earrings", "蛾の耳飾り", "飛蛾耳環"), Stat.SkillAttackDamage_Per),
]
ACCESSORY_ATTACK = {1: Stat.RingAttack_Per, 2: Stat.NeckAttack_Per, 3: Stat.EarAttack_Per}

# What a wave of the accessory dungeon can add, with its value for a D line; an SS line is worth twelve times as much.
ACCESSORY_LINES = [
    (Stat.BossMonsterDamage_Per, 0.02), (Stat.NormalAttackDamage_Per, 0.02), (Stat.SkillAttackDamage_Per, 0.02),
    (Stat.FireSkillDamage_Per, 0.03),
    (Stat.WaterSkillDamage_Per, 0.03), (Stat.HolySkillDamage_Per, 0.03), (Stat.DarkSkillDamage_Per, 0.03),
    (Stat.PartnerSkillDamage_Per, 0.03),
    (Stat.Hp_Per, 0.03), (Stat.Defence_Per, 0.02), (Stat.GoldGain_Per, 0.02), (Stat.ExpGain_Per, 0.02),
    (Stat.ItemGain_Per, 0.005), (Stat.GuildContentDamage_Per, 0.02),
]

FINDS = [
    [("녹슨 종", "Rusted Bell", "錆びた鐘", "鏽鐘"), ("금 간 접시", "Cracked Dish", "ひび割れた皿", "裂紋盤"),
     ("닳은 열쇠", "Worn Key", "擦り減った鍵", "磨損的鑰匙"), ("헌 못 상자", "Box of Nails", "古釘の箱", "舊釘盒")],
    [("점토 인형", "Clay Doll", "土人形", "陶俑"), ("마른 잉크병", "Dry Inkwell", "乾いたインク壺", "乾涸墨水瓶"),
     ("뼈 피리", "Bone Flute", "骨の笛", "骨笛"), ("돌 주사위", "Stone Die", "石のサイコロ", "石骰")],
    [("황동 나침반", "Brass Compass", "真鍮の羅針盤", "黃銅羅盤"), ("별 지도 조각", "Star Map Scrap", "星図の切れ端", "星圖殘片"),
     ("유리 눈", "Glass Eye", "硝子の目", "玻璃眼"), ("상아 기사", "Ivory Knight", "象牙の騎士", "象牙騎士")],
    [("재의 모래시계", "Hourglass of Ash", "灰の砂時計", "灰燼沙漏"), ("은 거울", "Silver Mirror", "銀の鏡", "銀鏡"),
     ("노래 상자", "Music Box", "歌う小箱", "音樂盒"), ("왕의 봉인", "King's Seal", "王の封蝋", "國王的封蠟")],
    [("천구의", "Orrery", "天球儀", "天球儀"), ("돌이 된 용알", "Fossil Dragon Egg", "石になった竜の卵", "龍蛋化石"),
     ("등대의 눈", "Lighthouse Lens", "灯台の目", "燈塔之眼"), ("잠든 심장", "Sleeping Heart", "眠る心臓", "沉睡之心")],
    [("첫 등불의 심지", "Wick of the First Lamp", "最初の灯の芯", "初燈之芯"), ("하늘의 못", "Nail of the Sky", "空を留めた釘", "天空之釘"),
     ("꺼진 별", "Spent Star", "消えた星", "熄滅之星"), ("시간의 씨앗", "Seed of Time", "時の種", "時間之種")],
]

ORNAMENTS = [("나방", "Moth", "蛾", "飛蛾"), ("부엉이", "Owl", "梟", "夜梟"), ("물고기", "Fish", "魚", "魚"), ("종", "Bell", "鐘", "鐘"),
             ("잎사귀", "Leaf", "葉", "葉"), ("달", "Moon", "月", "月"), ("별", "Star", "星", "星"), ("해", "Sun", "太陽", "日"),
             ("열쇠", "Key", "鍵", "鑰匙"), ("왕관", "Crown", "冠", "冠"), ("배", "Ship", "船", "船"), ("나무", "Tree", "樹", "樹")]
ORNAMENT_STATS = [Stat.DecoAttack_Per, Stat.DecoDamage_Per, Stat.Deco_Skill_Per]


def find_id(grade, place):
    return 31000 + (grade - 1) * 10 + place + 1


def ornament_id(grade, place):
    return 32000 + (grade - 1) * 100 + place + 1


def build(game):
    accessories(game)
    finds(game)
    ornaments(game)


def accessories(game):
    table = game.chart("AccChart", """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Sort Acc_Type Max_Level
        EquipStat_1_Id EquipStat_1_Value EquipStat_1_Upgrade_Value EquipStat_2_Id EquipStat_2_Value
        EquipStat_2_Upgrade_Value LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value Decomposition""")
    text("Acc_Desc", "여덟 웨이브를 지나며 힘이 새겨진다.", "Eight waves carve their power into it.", "八つのウェーブがその力を刻む。", "擊退八波敵人，刻下力量。")
    growth = multiplier("accessory", STAGES) ** (1 / 3) - 1  # three kinds are worn at once
    for line, (kind, thing, second) in enumerate(ACCESSORIES):
        for grade in GRADES:
            number = 60001 + line * 10 + grade - 1
            full = growth * (grade / 6) ** 1.5
            table.add(
                Data_Id=number, TextCode_Name=named("Acc", number, joined(MATERIALS[grade - 1], thing)),
                TextCode_Desc="Acc_Desc",
                Icon=f"Icon_Acc_{number}",
                Grade=grade, Sort=grade * 10 + line, Acc_Type=kind, Max_Level=100,
                EquipStat_1_Id=ACCESSORY_ATTACK[kind], EquipStat_1_Value=round(full / 2, 4),
                EquipStat_1_Upgrade_Value=round(full / 200, 6),
                EquipStat_2_Id=second, EquipStat_2_Value=0.02 * grade, EquipStat_2_Upgrade_Value=0.0005 * grade,
                LevelUp_Item_Id=Goods.AccStone, LevelUp_Item_Value=10 * grade, LevelUp_Item_Increase_Value=grade,
                Decomposition=50 * 2 ** (grade - 1))

    lines = game.chart("AccStatChart",
                       ["Data_Id", "TextCode_Name", "TextCode_Desc",
                        "Stat_Id"] + [f"EquipStat_Value_{letter}" for letter in ("D", "C", "B", "A", "S", "SS")])
    text("AccStat_Desc", "이 웨이브를 이기면 새겨진다.", "Carved in when you beat this wave.", "このウェーブに勝つと刻まれる。", "擊敗這波敵人即可刻下。")
    for number, (stat, start) in enumerate(ACCESSORY_LINES, 1):
        values = [round(start * factor, 4) for factor in (1, 2, 3.5, 5.5, 8, 12)]
        lines.add(Data_Id=number, TextCode_Name=f"Stat_Name_{int(stat)}", TextCode_Desc="AccStat_Desc", Stat_Id=stat,
                  **{f"EquipStat_Value_{letter}": value
                     for letter, value in zip(("D", "C", "B", "A", "S", "SS"), values)})


LEVELLED = """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Sort HaveStat_Id HaveStat_Value
    HaveStat_Upgrade_Value Max_Level LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value"""


def finds(game):
    table = game.chart("GogoChart", LEVELLED)
    described("Gogo", 1,
              ("어스름 이전의 물건. 같은 것을 모아 되살린다.", "From before the Dimming. Restore it with its like.", "薄闇の前の品。同じ物で蘇らせる。",
               "昏暗降臨前的舊物，用相同的物品修復。"))
    growth = multiplier("excavation", STAGES) - 1
    weights = sum(4 * grade for grade in GRADES)
    for grade in GRADES:
        for place, names in enumerate(FINDS[grade - 1]):
            number = find_id(grade, place)
            full = growth * grade / weights
            table.add(
                Data_Id=number, TextCode_Name=named("Gogo", number, names),
                TextCode_Desc="Gogo_Desc_1", Icon=f"Icon_Gogo_{number}",
                Grade=grade, Sort=grade * 10 + place, HaveStat_Id=Stat.GogoAttack_Per,
                HaveStat_Value=round(full / 10, 5),
                HaveStat_Upgrade_Value=round(full * 0.9 / 50, 6),
                Max_Level=50, LevelUp_Item_Id=number, LevelUp_Item_Value=1, LevelUp_Item_Increase_Value=0.05)


def ornaments(game):
    table = game.chart("DecorationChart", LEVELLED)
    described("Deco", 1,
              ("금빛 장식. 같은 것을 모아 닦는다.", "A golden ornament. Polish it with its like.", "黄金の飾り。同じ物で磨く。", "黃金擺飾，用相同的擺飾打磨。"))
    described("Deco", 2,
              ("아주 오래된 장식. 금빛 장식을 모두 닦으면 나타난다.", "A very old ornament. It shows itself once all gold ones shine.",
               "とても古い飾り。黄金がすべて輝くと現れる。", "非常古老的擺飾，黃金擺飾全部閃亮後現身。"))
    growth = multiplier("decoration", STAGES) ** 0.5 - 1  # attack and damage multiply each other
    for grade, word, top, part in ((1, ("황금", "Golden", "黄金の", "黃金"), 200, 0.4),
                                     (2, ("고대", "Ancient", "古代の", "古代"), 400, 0.6)):
        for place, motif in enumerate(ORNAMENTS):
            number = ornament_id(grade, place)
            stat = ORNAMENT_STATS[place % 3]
            table.add(
                Data_Id=number, TextCode_Name=named("Deco", number, joined(word, motif)),
                TextCode_Desc=f"Deco_Desc_{grade}",
                Icon=f"Icon_Deco_{number}",
                Grade=grade, Sort=grade * 100 + place, HaveStat_Id=stat, HaveStat_Value=0,
                HaveStat_Upgrade_Value=round(growth * part / 4 / top, 7),
                Max_Level=top, LevelUp_Item_Id=number, LevelUp_Item_Value=1, LevelUp_Item_Increase_Value=0)
