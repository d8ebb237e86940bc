"""Weapons and armour: seven kinds in each of six grades, merged upwards five to one."""

from curve import STAGES
from economy import multiplier, price
from goods import Goods
from stats import Stat
from texts import text
from things import GRADES, LETTERS, joined, named
from tunables import tune

COMBINE = 5
FULL_LEVEL = 100  # the cap of a piece that was never awakened

# Lowest kind first: tier 7 to tier 1. The English word is also part of the figure's skin name.
WEAPON_KINDS = [("장대", "Pole", "竿", "長竿"), ("심지칼", "Wick Knife", "芯切り", "剪芯刀"), ("갈고리", "Hook", "鉤", "掛鉤"),
                ("망치", "Hammer", "槌", "錘"), ("창", "Spear", "槍", "長槍"), ("검", "Blade", "剣", "劍"),
                ("등불", "Lantern", "灯", "提燈")]
WEAPON_MATERIALS = [("주석", "Tin", "錫の", "錫"), ("황동", "Brass", "真鍮の", "黃銅"), ("유리", "Glass", "硝子の", "琉璃"),
                    ("달빛", "Moonsilver", "月銀の", "月銀"), ("별빛", "Starlit", "星明かりの", "星光")]
GREAT_WEAPONS = [("첫 불빛", "First Light", "始まりの灯竿", "初光"), ("마지막 불씨", "Last Ember", "残り火", "餘燼"),
                 ("달갈고리", "Moonhook", "月鉤", "鉤月"), ("종지기의 망치", "Bellmaker", "鐘守りの槌", "鑄鐘錘"),
                 ("해꿰뚫이", "Sunpiercer", "日貫き", "貫日槍"), ("어스름 가르개", "Gloomcutter", "宵闇断ち", "裂暮劍"),
                 ("꺼지지 않는 등", "The Everlamp", "常夜灯", "長明燈")]

ARMOR_KINDS = [("앞치마", "Apron", "前掛け", "圍裙"), ("조끼", "Vest", "胴着", "背心"), ("외투", "Coat", "外套", "大衣"),
               ("사슬옷", "Mail", "鎖帷子", "鎖甲"), ("판금갑", "Plate", "板金鎧", "板甲"), ("망토", "Mantle", "マント", "披風"),
               ("예복", "Regalia", "礼装", "禮服")]
ARMOR_MATERIALS = [("리넨", "Linen", "麻の", "亞麻"), ("가죽", "Leather", "革の", "皮革"), ("밀랍", "Waxed", "蝋引きの", "蠟封"),
                   ("거울", "Mirror", "鏡の", "鏡面"), ("성운", "Nebula", "星雲の", "星雲")]
GREAT_ARMORS = [("불씨 품은 앞치마", "Emberkeeper", "火守りの前掛け", "藏火圍裙"), ("밤을 건넌 조끼", "Nightwalker", "夜渡り", "渡夜背心"),
                ("새벽 외투", "Daybreak Coat", "暁の外套", "破曉大衣"), ("천 개의 고리", "Thousand Rings", "千環の鎧", "千環甲"),
                ("유리 성채", "Glass Bastion", "硝子の砦", "琉璃壁壘"), ("은하 자락", "Galaxy's Hem", "銀河の裾", "銀河之擺"),
                ("하늘지기의 예복", "Skykeeper", "空守りの礼装", "守天禮服")]

COLUMNS = """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Concept_Type Tier SkinName EquipStat_1_Id
    EquipStat_1_Value EquipStat_1_Upgrade_Value EquipStat_2_Id EquipStat_2_Value EquipStat_2_Upgrade_Value
    EquipStat_3_Id EquipStat_3_Value EquipStat_3_Upgrade_Value HaveStat_1_Id HaveStat_1_Value HaveStat_1_Upgrade_Value
    LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value Awakening_HaveStat_Id Awakening_HaveStat_Value
    Awakening_HaveStat_2_Id Awakening_HaveStat_2_Value_1 Awakening_HaveStat_2_Value_2 Awakening_HaveStat_2_Value_3
    Awakening_HaveStat_2_Value_4 Combine_Count Combine_Result Gain_Skill_Id NeedGrade_Id"""

# Passive skills that a piece opens (areas/skills.py): every SS piece, and the best S piece of each family.
OPENED_SKILLS = ({1035: 20111, 2035: 20211} | {1036 + n: 20101 + n for n in range(7)}
                 | {2036 + n: 20201 + n for n in range(7)})


def home_stage(place):
    """The stage at which an ordinary player wears the piece at this place (0 to 41) of the chain."""
    return 1 + round((STAGES - 60) * (place / 41) ** 1.2)


def piece_id(family, grade, kind):
    return family + 1 + (grade - 1) * 7 + kind


def forge(table, family, label, kinds, materials, great, share, equip, have, awakened):
    """Adds one family. `equip` gives the equipped stats: the value at full level by growth and place in the chain."""
    for grade in GRADES:
        flavour = f"{label}_Desc_{LETTERS[grade]}"
        for kind in range(7):
            place = (grade - 1) * 7 + kind
            number = piece_id(family, grade, kind)
            stage = home_stage(place)
            growth = multiplier(share, stage) - 1
            names = great[kind] if grade == 6 else joined(materials[grade - 1], kinds[kind])
            cells = {}
            for slot, (stat, full) in enumerate(equip, 1):
                value = full(growth, place + 1) / 2
                cells |= {f"EquipStat_{slot}_Id": stat, f"EquipStat_{slot}_Value": round(value, 4),
                          f"EquipStat_{slot}_Upgrade_Value": round(value / FULL_LEVEL, 6)}
            for level in range(1, 5):
                cells[f"Awakening_HaveStat_2_Value_{level}"] = round(0.02 * grade * level, 3)
            last = place == 41
            table.add(
                Data_Id=number, TextCode_Name=named(label, number, names), TextCode_Desc=flavour,
                Icon=f"Icon_{label}_{number}", Grade=grade, Concept_Type=kind + 1, Tier=7 - kind,
                SkinName=f"{label}/{kinds[kind][1].replace(' ', '')}_{grade}",
                HaveStat_1_Id=have, HaveStat_1_Value=round(0.01 * (place + 1), 3),
                HaveStat_1_Upgrade_Value=round(0.0002 * (place + 1), 5),
                LevelUp_Item_Id=Goods.WeaponArmorStone,
                LevelUp_Item_Value=price(Goods.WeaponArmorStone, stage, 1 / 300),
                LevelUp_Item_Increase_Value=round(price(Goods.WeaponArmorStone, stage, 1 / 300) / 50, 2),
                Awakening_HaveStat_Id=awakened, Awakening_HaveStat_Value=round(0.05 * grade, 3),
                Awakening_HaveStat_2_Id=have,
                Combine_Count=0 if last else COMBINE, Combine_Result=0 if last else number + 1,
                Gain_Skill_Id=OPENED_SKILLS.get(number, 0), NeedGrade_Id=0, **cells)


def describe():
    text("Weapon_Desc_D", "견습 등불지기의 첫 연장.", "The first tools of an apprentice.", "見習いの灯守りが最初に握る道具。", "學徒掌燈人的第一件工具。")
    text("Weapon_Desc_C", "황동은 긴 길에서도 빛을 잃지 않는다.", "Brass keeps its shine on the Long Road.", "長い道でも曇らない真鍮の品。",
         "走過長路依然光亮的黃銅器具。")
    text("Weapon_Desc_B", "속이 빈 유리에 작은 불꽃이 산다.", "A small flame lives inside the glass.", "硝子の中に小さな炎が住んでいる。",
         "琉璃之中住著小小的火焰。")
    text("Weapon_Desc_A", "달빛에 담가 식힌 은으로 벼렸다.", "Forged from silver cooled in moonlight.", "月明かりで冷ました銀を鍛えたもの。",
         "用浸過月光的銀鍛造而成。")
    text("Weapon_Desc_S", "다시 켠 별자리의 빛이 날에 맺힌다.", "It carries the light of a relit constellation.", "ともし直した星座の光を宿す。",
         "凝聚著重燃星座之光。")
    text("Weapon_Desc_SS", "어둠이 이름을 기억하는 단 하나의 작품.", "One of a kind: the gloom knows its name.", "闇がその名を覚えている、唯一の作。",
         "黑暗記得它的名字，世間僅此一件。")
    text("Armor_Desc_D", "불티를 막아 주는 작업복.", "Work clothes that stop the sparks.", "火の粉を防ぐ作業着。", "能擋住火星的工作服。")
    text("Armor_Desc_C", "먼 길을 걷는 이들의 든든한 옷.", "Sturdy wear for those who walk far.", "遠くまで歩く者の丈夫な服。", "遠行者的結實衣裝。")
    text("Armor_Desc_B", "밀랍을 먹여 어스름이 스미지 않는다.", "Waxed, so that no gloom soaks through.", "蝋を引いてあり、闇が染みない。",
         "上過蠟，黑暗無法滲入。")
    text("Armor_Desc_A", "다가오는 어둠에게 제 얼굴을 비춰 준다.", "It shows the gloom its own face.", "迫る闇に己の顔を見せて退ける。",
         "讓逼近的黑暗看見自己的臉。")
    text("Armor_Desc_S", "태어나는 별들의 안개로 짰다.", "Woven from the mist of newborn stars.", "生まれたての星の霧で織られた。", "以新生星辰的霧靄織成。")
    text("Armor_Desc_SS", "하늘이 꺼지던 밤에도 타지 않은 옷.", "It did not burn the night the sky went out.", "空が消えた夜にも燃えなかった衣。",
         "天空熄滅之夜也未曾燃盡的衣裝。")


def build(game):
    describe()
    forge(game.chart("WeaponChart", COLUMNS),
          1000, "Weapon", WEAPON_KINDS, WEAPON_MATERIALS, GREAT_WEAPONS, "weapon",
          [(Stat.AgainAttack_Per, lambda growth, place: growth + 0.05 * place),
           (Stat.BossMonsterDamage_Per, lambda growth, place: 0.02 * place)],
          Stat.Attack_Per, Stat.BossMonsterDamage_Per)
    forge(game.chart("ArmorChart", COLUMNS), 2000, "Armor", ARMOR_KINDS, ARMOR_MATERIALS, GREAT_ARMORS, "armor",
          [(Stat.Hp_Per, lambda growth, place: 0.1 * place), (Stat.Defence_Per, lambda growth, place: 0.05 * place),
           (Stat.DamageIncrease_Per, lambda growth,
            place: growth + 0.02 * place)], Stat.AgainHp_Per, Stat.BossMonsterDamage_Per)
    levels(game)
    # The cheapest kind comes most often, as the merge chain needs it.
    tune("Summon_Tier_Rate", [0.4, 0.3, 0.18, 0.085, 0.02, 0.01, 0.005])


def levels(game):
    """Caps and copies by awakening level, for the four families that share the chart."""
    families = {"Skill": (100, 5), "Weapon": (FULL_LEVEL, 5), "Armor": (FULL_LEVEL, 5), "Partner": (100, 3)}
    columns = [f"{family}_{field}" for family in families
               for field in ("Awakening_Level", "Max_Level", "Need_Value", "Awakening_Slot")]
    table = game.chart("EquipLevelChart", ["Data_Id"] + columns)
    for level in range(5):
        cells = {}
        for family, (cap, copies) in families.items():
            cells |= {f"{family}_Awakening_Level": level, f"{family}_Max_Level": cap + 50 * level,
                      f"{family}_Need_Value": copies * (level + 1), f"{family}_Awakening_Slot": level}
        table.add(Data_Id=level + 1, **cells)
