"""The other players of the sample world: who they are, since when they have played and how much.

Tables for gamedata/world/: players.csv, one line a player, road.csv, when one gets how far and what he has there, heroes.csv,
the stats that a hero of a stage has, and the guilds. They follow `curve.py`, so they stay believable when the game is tuned.
"""

import math
import random

import curve
import sample_guilds
from areas.dungeons import duel
from contents import GUILD_RAID
from economy import SHARE, multiplier
from tables import Table

# Eight letters at most and no digits, as the game asks of every player.
KOREAN = """
    달빛고래 졸린너구리 심야라면 불씨지기 오늘도야근 감자전사 구름나그네 새벽세시 초롱이 별주머니 느린거북 밤톨이 은하우체부 촛불요정
    두부한모 바람개비 유리구슬 노을서점 귤까는밤 솜사탕곰 안개항구 콩떡할매 파란우산 작은불빛 눈꽃마을 수달선장 호롱불 낮잠대장 산책중
    버섯도사 여울목 단풍아래 겨울잠 무지개떡 반딧불이 참새방앗간 보름달빵 해질녘 고등어집 등대아저씨 모닥불가 느티나무 오솔길 물수제비
    도토리묵 나무늘보 밤하늘 붕어빵 종이학 꽁치구이 꿀단지 먹구름 바다소리 토끼풀 군고구마 은방울 풍경소리 잔물결 나팔꽃 조약돌 양갱
    돌담길 새벽이슬 까치설날 소나기 메밀꽃 가을볕 처마밑 들국화 목화솜 빗방울 실뭉치 연필깎이 해바라기 옥수수 강아지풀 미리내 봄동
    그믐달 고양이발 누룽지 뭉게구름 찻잔속 별똥별 산들바람 아침햇살 꼬마전구 동치미 풀벌레 은행잎 냉이된장 첫눈오면 백열등 여름밤 댓돌
    솔방울 저녁놀 다람쥐 마루끝 항아리 부엉이 심지돋우기
""".split()
KOREAN_TWO = """
    퇴근하고싶다 기름장수 월요일싫어 칼퇴의신 불꽃주먹 어둠사냥꾼 밤의기사 강철심지 등불든곰 만렙할배 옆집삼촌 민트초코 떡볶이왕 라떼한잔
    고독한늑대 김밥천사 전설의조끼 무한동력 커피수혈 치킨먹자 집에갈래 느긋하게 천하무적 랜턴맨 번개손 잠만자네 은빛화살 검은고양이 철벽수비
    한방인생 야식요정 잿불 황혼의검 돌주먹 백야 빛의속도 겨울왕관 서리발톱 붉은망토 별사냥꾼 북극성 태양조각 그림자밟기 폭풍전야 용감한쥐
    불타는의지 초보아님 망치요정 무과금전사 아빠게임중 엄마몰래 조용한섬 라면국물 소금빵 양념반 탕수육부먹 새우튀김 두통약 알람끄기 주말만세
    평일요정 수요일 지각대장 통장텅텅 밀린빨래 냉장고속 베개요정 이불밖위험 월급루팡 반차썼다 회의중 복사기 야간산책 단칸방 옥상정원 골목대장
    자전거도둑 세발낙지 갈매기살 오징어배 국밥한그릇 막차탄밤 비상구 신호등 가로등 손전등 전봇대 빨간공 은수저 구리반지 낡은지도 바람칼 안개발
    먼지토끼 심장박동 잿빛여우 빈주머니 녹슨열쇠 해적모자 쌍검 은빛늑대 밤도깨비 불나방
""".split()
JAPANESE = """
    月見うさぎ 夜更かし 灯台もり 眠り猫 こたつむり 星くず 提灯屋 みかん箱 雨やどり 豆大福 ほたる 夕凪 金平糖 そよ風 わらび餅 のらねこ 夜汽車 冬ごもり
    朝寝坊 風鈴 おでん屋 くじら雲 小春日和 たぬき寝 ひなたぼこ 三日月 影法師 雪うさぎ 味噌カツ ゆず茶 線香花火 木漏れ日 波の音 しろくま 焼きいも
    ねむねむ まめしば 梅干し 麦わら帽 あさがお カラス麦 ランプ屋 ミルク星 ソーダ水 さくら餅 流れ星 かげろう すずめ 柴わんこ 海ほたる 夜の虹
    コロッケ たそがれ きなこ棒 もなか 鈴の音 ふくろう 山びこ 霧の駅 古時計 水たまり 紙ふうせん はちみつ 灯り番 なまけもの かぼす どんぐり 青い鳥
    ぽかぽか 雲の上 七つ星 ゆきだるま こもれび 銀の匙 かたつむり 月の舟 おにぎり 白夜 ラムネ玉 とんぼ玉 しじみ汁 ねこまんま 港の猫 くもり空
    夏休み 空色 まくら 笹の葉 あぶら売り 火の用心 芯切り ほうき星 屋根裏 つむじ風 黒ごま だんご虫 ペンギン 波まくら かまくら 夜なべ
""".split()
CHINESE = """
    月光寶盒 熬夜冠軍 掌燈老王 珍奶少冰 貓在屋頂 夜市阿伯 星星工廠 小火苗 晚安台北 豆漿油條 山裡來信 螢火小徑 慢慢走 雨天散步 貓頭鷹 芋圓加大 燈芯草
    南方的風 一口酥 半糖去冰 深夜食堂 海邊撿貝 小籠包 風吹麥田 銀河郵差 肥貓一隻 老街茶館 打瞌睡 紙燈籠 鳳梨酥 橘子汽水 樹洞先生 雲端漫步 烤地瓜
    滷肉飯 白兔搗藥 夜歸人 落葉歸根 晨光 不想上班 週末勇者 青蛙下蛋 暖爐邊 鐵匠阿強 鹹酥雞 燈塔守望 麻糬 桂花釀 紅豆湯 竹蜻蜓 阿嬤的手 北極熊
    浪花一朵 蝸牛快跑 山中無曆 古井水 貓掌 梅子綠茶 屋簷下 流星雨 楓葉 冬瓜茶 霧中人 木棉花 石頭湯 牛肉麵 拾光者 追風少年 星塵 老船長 黃昏市場
    臭豆腐 小雨滴 松鼠過冬 銀杏 燭影 雪山飛鼠 夜貓子 荷葉 鯨魚唱歌 火柴盒 藍色月亮 地瓜球 遠山 舊唱片 布丁狗尾 風箏線 茶葉蛋 空空的 望遠鏡 稻草人
    太陽餅 蘿蔔糕 蒲公英 油燈一盞 微光 布穀鳥 木頭人 冬至湯圓 海風 月台 蜜蜂
""".split()
GLOBAL = """
    Wickham Emberly SlowOwl Tallow Moonpie SulkyCat Hazel Lanternn Fernweh Biscuit Duskrat Ollie NapTime Marrow Kindle Pebble OddSocks Juniper
    Bramble Sparrow TeaTime Nimbus Willow LateBus Mothman Quill Rowan Soot Thistle Gizmo Snorri Waffles Zephyr Acorn Beacon Cinder Dewdrop Echo
    Flicker Gloomy Harbor Inkwell Jigsaw Kestrel Lumen Midge Nutmeg Otter Pumpkin Quokka Ripple Saffron Tinder Umbra Velvet Wisp Yarrow Zinnia
    Alba Badger Candela Dapple Elmtree Foxglove Ginger Hobnail IronBoot Jellybee Kopi Lentera Malam Nasi Obor Pelita Rendang Senja Tempe Ubi Wayang
    Bintang Bulan Cendol Durian Embun Fajar Gerimis Hujan Kunang Langit Mentari Ombak Pagi Rindu Sawah Teluk Awan Kancil Merpati Anggrek Kemangi Delima
""".split()

SERVERS = [
    (1, "KR", KOREAN, "불씨모임 새벽등대 달빛공방 초롱마을 은하우체국 밤길친구 호롱불 별자리 심지단 여명회"),
    (2, "KR", KOREAN_TWO, "강철등불 야근기사단 북극성단 붉은심지 칼퇴연합 밤사냥꾼 황혼단 불꽃회 무소과금 번개길드"),
    (3, "JP", JAPANESE, "灯守りの会 夜明け前 星見台 こたつ同盟 提灯横丁 月の港 ほたる組 夕焼け団 猫の集会 銀河鉄路"),
    (4, "TW", CHINESE, "掌燈會 夜市聯盟 星河客棧 微光小隊 月台 螢火谷 守夜人 老街茶會 北斗堂 黎明號"),
    (5, "US", GLOBAL, "Lamplit Wickwise Duskfall Embers Nightowl Starpost Pelita Harbour Moonmill Daybreak"),
]
PLAYERS, NEWCOMERS, GUILD_MEMBERS = 100, 20, 9
BEGINNERS = 8  # of the newcomers: within the hour, so that nobody begins alone
NEWCOMER_DAYS = 14


def tables(game):
    people = players(game)
    return {"players": people, "road": road(game), "heroes": heroes(), "guilds": sample_guilds.table(game, people)}


def hours_to(stage):
    """The hours since his first start at which a player of ordinary diligence reaches the stage. The first hour he plays
    through; then the walk of half an hour a day takes its time, and later the growing."""
    walked = (stage - 1) * curve.SECONDS_A_STAGE / 3600
    return max(walked, 1 + 48 * (walked - 1), curve.hours_to(stage) - 24)


def road(game):
    table = Table("road", "Stage Place Hours Level CombatPower DPS PvPScore Weapon Armor Wing SuitSet Grade")
    for stage in range(1, curve.STAGES + 1):
        world, place = divmod(stage - 1, curve.STAGES_PER_WORLD)
        table.add(Stage=stage, Place=f"{world + 1}-{place + 1}", Hours=round(hours_to(stage), 3), Level=curve.level_at(stage),
                  CombatPower=whole(curve.combat_power(stage)), DPS=whole(duel(stage, 30)),
                  PvPScore=round(1400 * (stage / curve.STAGES) ** 1.5, 1),
                  Weapon=first_of_grade(worn(game, "WeaponChart", stage, 1.2)), Armor=first_of_grade(worn(game, "ArmorChart", stage, 1.2)),
                  Wing=worn(game, "WingChart", stage, 1) if stage >= 20 else 0,
                  SuitSet=worn(game, "SuitSetChart", stage, 1.3) if stage >= 15 else 0, Grade=grade(game, curve.level_at(stage)))
    return table


def players(game):
    table = Table("players", """Nickname Server Country Guild Days Diligence Strength RaidLevel RaidSeconds GuildDPS
        Weapon Armor Cap Glove Shoes""")
    chance = random.Random(7)
    for server, country, names, guilds in SERVERS:
        if len(set(names)) < PLAYERS:
            raise ValueError(f"server {server} has {len(set(names))} names")
        people = []
        for place in range(PLAYERS):
            if place < BEGINNERS:
                days, diligence = chance.uniform(0.2, 1) / 24, chance.uniform(0.5, 1.4)
            else:  # most play now and then, a few all day
                days = chance.uniform(0.3, NEWCOMER_DAYS - 1) if place < NEWCOMERS else chance.uniform(NEWCOMER_DAYS + 2, 110)
                diligence = 0.04 + 0.96 * chance.random() ** 2
            stage = sum(hours_to(stage) <= 24 * days * diligence for stage in range(1, curve.STAGES + 1))
            people.append((stage, days, diligence))
        people.sort(reverse=True)
        for place, (stage, days, diligence) in enumerate(people):
            strength = chance.uniform(0.8, 1.25)
            raid = max(0, sum(GUILD_RAID.stage_of(step) <= stage for step in range(1, GUILD_RAID.steps + 1)))
            guild = place % 10
            name = names[(place * 37 + 11) % PLAYERS]
            cap, glove, shoes = outfit(game, name, worn(game, "SuitSetChart", stage, 1.3))
            table.add(
                Nickname=name, Server=server, Country=country,
                Guild=guilds.split()[guild] if place // 10 < GUILD_MEMBERS else "",
                Days=round(days, 4), Diligence=round(diligence, 2), Strength=round(strength, 2), RaidLevel=raid,
                RaidSeconds=round(chance.uniform(60, 140), 2) if raid else 0,
                GuildDPS=whole(duel(stage, 30) * strength * 1.1),
                Weapon=liked(name, "weapon"), Armor=liked(name, "armour"), Cap=cap, Glove=glove, Shoes=shoes)
    return table


def whole(value):
    """Six digits are enough to tell players apart."""
    return float(f"{math.floor(value):.6g}")


def worn(game, chart, stage, slowness):
    """The piece of the chart that a player of the stage wears: charts list them from the weakest to the strongest."""
    rows = game.charts[chart].rows
    return int(rows[int((len(rows) - 1) * (stage / curve.STAGES) ** (1 / slowness))]["Data_Id"])


def first_of_grade(thing):
    return thing - (thing - 1) % 1000 % 7


def liked(name, kind):
    """Which of the seven things of a grade he likes."""
    return random.Random(f"{name} {kind}").randrange(7)


def outfit(game, name, suit):
    """Cap, gloves and shoes: of a suit that he has, or of a costume that he likes."""
    suits = [row["Item_Id"] for row in game.charts["SuitSetChart"].rows if int(row["Data_Id"]) <= suit]
    costumes = [row["Costume_Ids"] for row in game.charts["CostumeChart"].rows if row["Event_Costume"] == "0"]
    return [int(piece) for piece in random.Random(name).choice(suits + costumes).split(",")]


def grade(game, level):
    """The highest character grade that the level allows, 0 for none."""
    first = [row for row in game.charts["CharGradeChart"].rows if row["CharGrade_Type"] == "0"]
    return max([int(row["CharGrade_Id"]) for row in first if int(row["Level"]) <= level], default=0)


# Where the multiplier of each kind of owned thing shows among the stats.
OWNED = {"weapon": "AgainAttack_Per", "armor": "BodyDamageIncrease_Per", "wing": "WingAttack_Per", "suit": "SuitSetAttack_Per",
         "costume": "NormalAttackDamage_Per", "aura": "AuraAttack_Per", "skill": "SkillAttackDamage_Per", "partner": "GogoAttack_Per",
         "accessory": "RingAttack_Per", "excavation": "NeckAttack_Per", "decoration": "DecoAttack_Per",
         "collection": "CollectionAttack_Per", "guild": "GuildAttack_Per"}


def heroes():
    """Stats by stage, under the names of the stat chart. What is not named has the chart's own starting value."""
    names = list(dict.fromkeys(["Attack", "CriticalDamage_Per", "VorqriticalRate_Per", "VorqriticalDamage_Per", "ZelriticalRate_Per",
                                "Hp", "HpRecovery", *curve.STRENGTH, *OWNED.values()]))
    tiers = [f"Critical_x{2 ** (tier + 1)}" for tier in range(curve.CRITICAL_TIERS)]
    table = Table("heroes", ["Stage", *names, *tiers])
    for stage in [1, *range(25, curve.STAGES + 1, 25)]:
        stats = dict.fromkeys(names, 1.0)
        stats |= {"Attack": curve.base_attack(stage), "CriticalDamage_Per": curve.critical_damage(stage),
                  "VorqriticalRate_Per": curve.second_critical_rate(stage), "VorqriticalDamage_Per": curve.second_critical_damage(stage),
                  "ZelriticalRate_Per": curve.third_critical_rate(stage), "Hp": curve.health_at(stage),
                  "HpRecovery": curve.health_at(stage) / 100}
        for kind in curve.STRENGTH:
            stats[kind] *= curve.multiplier(kind, stage)
        for thing in SHARE:
            stats[OWNED[thing]] *= multiplier(thing, stage)
        for tier, name in enumerate(tiers):
            stats[name] = min(1, max(0, (stage - curve.critical_opens(tier)) / 90))
        table.add(Stage=stage, **{name: float(f"{value:.5g}") for name, value in stats.items()})
    return table
