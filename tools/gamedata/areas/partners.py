"""Partners: companions of the road, four in each grade. The best four bring a skill of their own."""

from curve import STAGES
from economy import multiplier
from goods import Goods
from stats import Stat
from texts import text
from things import GRADES, named
from tunables import tune

# Name, skin of the figure. The order inside a grade decides the stat that the partner adds when he walks along.
PARTNERS = [
    [(("불씨 도깨비불", "Ember Wisp", "火種の鬼火", "火種精"), "EmberWisp"),
     (("먼지나방", "Dust Moth", "塵蛾", "塵蛾"), "DustMoth"),
     (("양초쥐", "Candle Mouse", "蝋燭ねずみ", "蠟燭鼠"), "CandleMouse"),
     (("빛달팽이", "Glow Snail", "光かたつむり", "螢光蝸牛"), "GlowSnail")],
    [(("물빛 도깨비불", "River Wisp", "川の鬼火", "河光精"), "RiverWisp"),
     (("등불박쥐", "Lantern Bat", "提灯蝙蝠", "提燈蝠"), "LanternBat"),
     (("황동딱정벌레", "Brass Beetle", "真鍮虫", "黃銅甲蟲"), "BrassBeetle"),
     (("주머니여우", "Pocket Fox", "懐ぎつね", "口袋狐"), "PocketFox")],
    [(("달 도깨비불", "Moon Wisp", "月の鬼火", "月光精"), "MoonWisp"),
     (("유리개구리", "Glass Frog", "硝子がえる", "琉璃蛙"), "GlassFrog"),
     (("밤부엉이", "Night Owl", "夜ふくろう", "夜梟"), "NightOwl"),
     (("밀랍곰", "Wax Bear", "蝋ぐま", "蠟熊"), "WaxBear")],
    [(("폭풍 도깨비불", "Storm Wisp", "嵐の鬼火", "風暴精"), "StormWisp"),
     (("은고양이", "Silver Cat", "銀ねこ", "銀貓"), "SilverCat"),
     (("태엽두루미", "Clockwork Crane", "ぜんまい鶴", "發條鶴"), "ClockworkCrane"),
     (("거울토끼", "Mirror Hare", "鏡うさぎ", "鏡兔"), "MirrorHare")],
    [(("극광 도깨비불", "Aurora Wisp", "極光の鬼火", "極光精"), "AuroraWisp"),
     (("꼬마 별고래", "Little Starwhale", "ちび星くじら", "小星鯨"), "Starwhale"),
     (("잿불늑대", "Cinder Wolf", "熾火おおかみ", "餘燼狼"), "CinderWolf"),
     (("물결거북", "Tide Turtle", "潮がめ", "潮汐龜"), "TideTurtle")],
    [(("불새 이그니스", "Ignis the Firebird", "火の鳥イグニス", "火鳥伊格尼斯"), "Ignis"),
     (("나방 여왕 베스퍼", "Vesper, Moth Queen", "蛾の女王ヴェスパー", "蛾后薇絲珀"), "Vesper"),
     (("등불사슴 헤일로", "Halo, Lamp Deer", "灯の鹿ハロー", "燈鹿哈洛"), "Halo"),
     (("길든 어스름 움브라", "Umbra, the Tamed", "懐いた宵闇ウンブラ", "馴化暮影翁布拉"), "Umbra")],
]
WALKING_STATS = [Stat.GoldGain_Per, Stat.ExpGain_Per, Stat.BossMonsterDamage_Per, Stat.Hp_Per]


def partner_id(grade, place):
    return 50000 + (grade - 1) * 100 + place + 1


def build(game):
    table = game.chart("PartnerChart", """Data_Id TextCode_Name TextCode_Desc Grade EquipStat_1_Id EquipStat_1_Value
        EquipStat_1_Upgrade_Value HaveStat_1_Id HaveStat_1_Value HaveStat_1_Upgrade_Value Awakening_HaveStat_Id
        Awakening_HaveStat_Value Awakening_HaveStat_2_Id Awakening_HaveStat_2_Value_1 Awakening_HaveStat_2_Value_2
        Awakening_HaveStat_2_Value_3 Awakening_HaveStat_2_Value_4 Partner_StatCopy_Value
        Partner_StatCopy_Upgrade_Value LevelUp_Item_Id LevelUp_Item_Value LevelUp_Item_Increase_Value Icon Resource
        SkinName""")
    text("Partner_Desc", "긴 길에서 만난 길동무.", "A friend met on the Long Road.", "長い道で出会った友。", "在漫漫長路上遇見的夥伴。")
    growth = multiplier("partner", STAGES) - 1
    weights = sum(4 * grade for grade in GRADES)
    for grade in GRADES:
        for place, (names, skin) in enumerate(PARTNERS[grade - 1]):
            number = partner_id(grade, place)
            full = growth * grade / weights
            table.add(
                Data_Id=number, TextCode_Name=named("Partner", number, names),
                TextCode_Desc="Partner_Desc", Grade=grade,
                EquipStat_1_Id=WALKING_STATS[place],
                EquipStat_1_Value=0.03 * grade, EquipStat_1_Upgrade_Value=0.0005 * grade,
                HaveStat_1_Id=Stat.AgainNormalAttackDamage_Per, HaveStat_1_Value=round(full / 5, 5),
                HaveStat_1_Upgrade_Value=round(full * 0.8 / 300, 7),
                Awakening_HaveStat_Id=Stat.PartnerSkillDamage_Per, Awakening_HaveStat_Value=0.1 * grade,
                Awakening_HaveStat_2_Id=Stat.PartnerSkillDamage_Per,
                **{f"Awakening_HaveStat_2_Value_{level}": 0.02 * grade * level for level in range(1, 5)},
                Partner_StatCopy_Value=0.25 + 0.05 * grade, Partner_StatCopy_Upgrade_Value=0.001,
                LevelUp_Item_Id=Goods.PartnerFood,
                LevelUp_Item_Value=5 * grade, LevelUp_Item_Increase_Value=0.3 * grade,
                Icon=f"Icon_Partner_{number}",
                Resource="Partner_Companion", SkinName=f"Partner/{skin}")
    tune("Partner_Slot_Open_Grade", [1, 3, 5])
