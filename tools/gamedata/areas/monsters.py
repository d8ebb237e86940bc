"""MonsterChart: three kinds of gloom and two bosses for each world, and the keepers of the contents."""

from setting import PLANET_NAMES, WORLDS, planet_called
from texts import text

NORMAL, BOSS = 1, 2
STAND, TRACK_NEAR, TRACK, FLEE = 0, 1, 2, 3

KINDS = [("{}", "{}", "{}", "{}"),
         ("두건 쓴 {}", "Cloaked {}", "頭巾の{}", "披風{}"),
         ("갑옷 입은 {}", "Armoured {}", "鎧の{}", "鐵甲{}")]
LEADER = ("{} 우두머리", "{} Chief", "{}の親玉", "{}頭領")
LORD = ("{} 군주", "{} Lord", "{}の主", "{}之王")

# Keepers of the contents: id, resource, number of the skin, armour, boss, scale, speed, movement, picture, names.
KEEPERS = [
    (12001, "Monster_Weapon", 10, 1, NORMAL, 1, 2.2, TRACK, "Monster_Icon_10",
     ("녹슨 도제", "Rusted Apprentice", "錆びた徒弟", "鏽蝕學徒")),
    (12002, "Monster_Weapon", 16, 3, BOSS, 2, 2, TRACK, "Monster_Icon_16",
     ("꺼진 화로의 장인", "Smith of the Cold Hearth", "消えた炉の親方", "冷爐匠師")),
    (12011, "Monster_Suit", 6, 1, NORMAL, 1.2, 2, TRACK, "Monster_Icon_06",
     ("촛농 덩어리", "Wax Clump", "蝋のかたまり", "蠟團")),
    (12012, "Monster_Suit", 6, 2, NORMAL, 0.8, 2.4, TRACK, "Monster_Icon_06",
     ("촛농 방울", "Wax Drop", "蝋のしずく", "蠟滴")),
    (12021, "Monster_Bird", 1, 1, NORMAL, 1.2, 8, TRACK, "Monster_Icon_Owl",
     ("잿빛 올빼미", "Ashen Owl", "灰ふくろう", "灰鴞")),
    (12022, "Monster_Bird", 2, 1, NORMAL, 0.8, 9, TRACK, "Monster_Icon_Owl",
     ("잿빛 새끼 올빼미", "Ashen Owlet", "灰ふくろうの雛", "灰鴞雛")),
    (12031, "Monster_Skill", 16, 1, BOSS, 1.8, 2, TRACK, "Monster_Icon_16",
     ("불씨의 수호자", "Keeper of Embers", "熾火の守り手", "餘燼守護者")),
    (12032, "Monster_Skill", 4, 2, BOSS, 1.8, 2, TRACK, "Monster_Icon_04",
     ("물결의 수호자", "Keeper of Tides", "波の守り手", "潮汐守護者")),
    (12033, "Monster_Skill", 14, 3, BOSS, 1.8, 2, TRACK, "Monster_Icon_14",
     ("새벽의 수호자", "Keeper of Dawn", "夜明けの守り手", "黎明守護者")),
    (12034, "Monster_Skill", 20, 2, BOSS, 1.8, 2, TRACK, "Monster_Icon_20",
     ("그늘의 수호자", "Keeper of Shade", "影の守り手", "暗影守護者")),
    (12041, "Monster_Gloom", 2, 1, NORMAL, 0.9, 2.5, TRACK, "Monster_Icon_02",
     ("길 잃은 토끼", "Stray Hare", "迷いうさぎ", "迷途之兔")),
    (12042, "Monster_Gloom", 2, 3, BOSS, 1.6, 3, TRACK, "Monster_Icon_02",
     ("달빛 품은 토끼", "Moonbearing Hare", "月を抱くうさぎ", "抱月之兔")),
    (12051, "Monster_Body", 1, 1, NORMAL, 1, 2.5, TRACK, "Monster_Icon_Boar",
     ("흙먼지 멧돼지", "Dust Boar", "土ぼこり猪", "塵土野豬")),
    (12052, "Monster_Body", 2, 1, NORMAL, 0.8, 3, TRACK, "Monster_Icon_Boar",
     ("겁먹은 멧돼지", "Frightened Boar", "おびえた猪", "受驚野豬")),
    (12053, "Monster_Body", 1, 1, BOSS, 2, 2.5, TRACK, "Monster_Icon_Boar",
     ("산을 짊어진 멧돼지", "Mountainback Boar", "山負いの猪", "負山野豬")),
    (12061, "Monster_Rune", 1, 1, NORMAL, 1, 2, TRACK, "Monster_Icon_Rune",
     ("부서진 룬돌", "Cracked Runestone", "割れたルーン石", "碎裂符石")),
    (12062, "Monster_Rune", 2, 1, NORMAL, 1, 2.4, TRACK, "Monster_Icon_Rune",
     ("깨어난 룬돌", "Woken Runestone", "目覚めたルーン石", "甦醒符石")),
    (12063, "Monster_Rune", 3, 1, BOSS, 1.6, 2, TRACK, "Monster_Icon_Rune",
     ("노래하는 룬돌", "Singing Runestone", "歌うルーン石", "歌唱符石")),
    (12071, "Monster_Orc", 1, 3, BOSS, 1.8, 2.5, TRACK, "Monster_Icon_01",
     ("그을음 족장", "Soot Chieftain", "煤の族長", "煤灰族長")),
    (12081, "Monster_UnderWorld", 1, 1, BOSS, 1.4, 2.2, TRACK, "Monster_Icon_Shade",
     ("뿔 달린 그림자", "Horned Shade", "角ある影", "有角暗影")),
    (12091, "Monster_Gloom", 18, 1, NORMAL, 1, 2.4, TRACK, "Monster_Icon_18",
     ("빛을 쫓는 무리", "Light Chaser", "光追い", "逐光者")),
    (12601, "Monster_WorldBoss", 1, 1, BOSS, 2, 0, STAND, "Monster_Icon_Snuffer",
     ("불을 끄는 자", "The Snuffer", "灯消し", "滅燈者")),
    (12602, "Monster_GuildDPS", 1, 1, BOSS, 1.6, 0, STAND, "Monster_Icon_Colossus",
     ("별을 삼킨 거상", "Star-Eating Colossus", "星喰いの巨像", "吞星巨像")),
    (12603, "Monster_Atlas", 1, 1, BOSS, 1.5, 0, STAND, "Monster_Icon_Bearer",
     ("하늘을 진 자", "The Sky Bearer", "空を負う者", "負天者")),
    (12604, "Monster_Rabbit", 1, 1, BOSS, 1.4, 0, STAND, "Monster_Icon_MoonHare",
     ("달토끼", "The Moon Hare", "月うさぎ", "月兔")),
    (12605, "Monster_Rabbit", 2, 1, BOSS, 1.4, 0, STAND, "Monster_Icon_MoonHare",
     ("성난 달토끼", "The Enraged Moon Hare", "怒れる月うさぎ", "狂怒月兔")),
    (12701, "Monster_Arena", 1, 1, 0, 1, 5, TRACK, "Monster_Icon_Rival",
     ("다른 등불지기", "Another Lampwright", "もう一人の灯守り", "另一位掌燈人")),
]

PLANET_KEEPER = ("{}의 파수꾼", "Warden of {}", "{}の番人", "{}守望者")


def normal_id(world, kind):
    """Kinds 0 to 2 of worlds from 1. The first fifty ids stand in the penetration dungeon."""
    return 10001 + (world - 1) * 3 + kind


def chief_id(world):
    return 11000 + world


def lord_id(world):
    return 11100 + world


def planet_id(planet):
    return 12100 + planet


def build(game):
    chart = game.chart("MonsterChart", "Data_Id TextCode_Name Monster_Type Monster_Number Monster_Armor Monster_Scale "
                       "Monster_Move_Speed Monster_Detection_Type Monster_Detection_Area Resource Icon")

    def add(number, names, **cells):
        chart.add(Data_Id=number, TextCode_Name=text(f"Monster_Name_{number}", *names), Monster_Detection_Area=12, **cells)

    def gloom(number, pattern, world, armour, **cells):
        names = [form.format(name) for form, name in zip(pattern, WORLDS[world - 1].gloom)]
        add(number, names, Monster_Number=world, Monster_Armor=armour, Resource="Monster_Gloom",
            Icon=f"Monster_Icon_{world:02}", Monster_Detection_Type=TRACK, **cells)

    for world in range(1, len(WORLDS) + 1):
        for kind, pattern in enumerate(KINDS):
            gloom(normal_id(world, kind), pattern, world, kind + 1, Monster_Type=NORMAL,
                  Monster_Scale=1 + 0.15 * kind, Monster_Move_Speed=2.6 - 0.3 * kind)
        gloom(chief_id(world), LEADER, world, 3, Monster_Type=BOSS, Monster_Scale=2, Monster_Move_Speed=2.5)
        gloom(lord_id(world), LORD, world, 3, Monster_Type=BOSS, Monster_Scale=2.8, Monster_Move_Speed=2)

    for planet, (korean, _, *eastern) in enumerate(PLANET_NAMES, 1):
        name = korean, planet_called(planet), *eastern
        add(planet_id(planet), [form.format(part) for form, part in zip(PLANET_KEEPER, name)], Monster_Type=BOSS,
            Monster_Number=planet, Monster_Armor=2 - planet % 2, Monster_Scale=1.6, Monster_Move_Speed=2,
            Monster_Detection_Type=TRACK, Resource="Monster_Universe", Icon=f"Planet_{planet:02}_Icon")

    for number, resource, skin, armour, kind, scale, speed, movement, icon, names in KEEPERS:
        add(number, names, Monster_Type=kind, Monster_Number=skin, Monster_Armor=armour, Monster_Scale=scale,
            Monster_Move_Speed=speed, Monster_Detection_Type=movement, Resource=resource, Icon=icon)
