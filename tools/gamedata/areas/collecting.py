"""Collections: things that belong together. Their levels follow those of the things."""

from areas.partners import partner_id
from areas.skills import STRIKES
from areas.weapons import piece_id
from curve import STAGES
from economy import multiplier
from goods import Goods
from stats import Stat
from texts import text
from things import GRADES, named

WEAPONS, ARMORS, SKILLS, PARTNERS, TALES = range(1, 6)

GRADE_NAMES = {
    WEAPONS: [("견습생의 연장통", "Apprentice's Toolbox", "見習いの道具箱", "學徒工具箱"), ("황동 거리", "Brass Street", "真鍮通り", "黃銅街"),
              ("유리 공방", "The Glassworks", "硝子工房", "琉璃工坊"), ("달빛 벼림", "Moonlit Forge", "月下の鍛冶", "月下鍛造"),
              ("별빛 무기고", "Starlit Armoury", "星の武器庫", "星光武庫"), ("일곱 등불의 전설", "Legend of Seven Lamps", "七灯の伝説", "七燈傳說")],
    ARMORS: [("작업복 옷걸이", "Workday Rack", "仕事着掛け", "工作服衣架"), ("먼 길 차림", "Dressed for the Road", "旅装束", "遠行裝束"),
             ("밀랍 옷장", "Waxed Wardrobe", "蝋引き箪笥", "蠟封衣櫃"), ("거울의 방", "Hall of Mirrors", "鏡の間", "鏡之廳"),
             ("별안개 옷장", "Wardrobe of Mist", "星霧の衣装棚", "星霧衣櫃"), ("하늘지기의 일곱 벌", "Seven Skykeepers", "空守りの七着", "守天者七衣")],
    SKILLS: [("네 원소의 첫걸음", "Four First Steps", "四元素の初歩", "四元素之初"), ("네 원소의 칼날", "Four Blades", "四元素の刃", "四元素之刃"),
             ("네 원소의 벗", "Four Allies", "四元素の友", "四元素之友"), ("네 원소의 끝", "Four Ends", "四元素の果て", "四元素之極"),
             ("새벽의 두 마디", "Two Words of Dawn", "暁の二語", "破曉二言")],
    PARTNERS: [("작은 불빛들", "Small Lights", "小さな灯たち", "小小燈火"), ("주머니 속 친구", "Pocket Friends", "懐の友達", "口袋朋友"),
               ("밤의 친구", "Friends of the Night", "夜の友達", "夜之友"),
               ("은빛 행렬", "Silver Parade", "銀の行列", "銀色隊伍"), ("별을 좇는 무리", "Star Chasers", "星を追う群れ", "逐星之群"),
               ("전설의 길동무", "Companions of Legend", "伝説の仲間たち", "傳說夥伴")],
}

# Things of several kinds that tell one story.
STORIES = [
    (("첫 번째 밤", "The First Night", "最初の夜", "第一夜"), [1001, 2001, 20001, 50001]),
    (("강을 건넌 이야기", "How We Crossed the River", "川を渡った話", "渡河故事"), [1010, 2010, 20005, 50101]),
    (("달을 낚은 밤", "The Night We Caught the Moon", "月を釣った夜", "釣月之夜"), [1024, 2025, 20007, 50201]),
    (("폭풍 속의 등불", "A Lamp in the Storm", "嵐の中の灯", "風暴中的燈"), [1033, 2033, 20012, 50301]),
    (("다시 켜진 하늘", "The Sky Relit", "ともし直された空", "重燃的天空"), [1042, 2042, 20018, 50501]),
]


def build(game):
    table = game.chart("CollectionChart", """Data_Id TextCode_Name TextCode_Desc Collection_Id Collection_Type
        Need_Item_Ids Reward_Id Reward_Value Reward_Increase_Value HaveStat_1_Id HaveStat_1_Value
        HaveStat_1_Upgrade_Value Total_Level_Cap Total_Awakening_Cap""")
    text("Collection_Desc", "모두 모으면 깨어나고, 함께 자란다.", "Wakes when complete, and grows with its parts.", "揃えば目覚め、共に育つ。",
         "集齊後甦醒，並隨之成長。")

    books = []
    for grade in GRADES:
        books.append((WEAPONS, GRADE_NAMES[WEAPONS][grade - 1], [piece_id(1000, grade, kind) for kind in range(7)],
                      grade))
    for grade in GRADES:
        books.append((ARMORS, GRADE_NAMES[ARMORS][grade - 1], [piece_id(2000, grade, kind) for kind in range(7)],
                      grade))
    for grade in range(2, 7):
        books.append((SKILLS, GRADE_NAMES[SKILLS][grade - 2],
                      [20001 + place for place, strike in enumerate(STRIKES) if strike[2] == grade], grade))
    for grade in GRADES:
        books.append((PARTNERS, GRADE_NAMES[PARTNERS][grade - 1], [partner_id(grade, place) for place in range(4)],
                      grade))
    for place, (names, parts) in enumerate(STORIES):
        books.append((TALES, names, parts, place + 2))

    growth = multiplier("collection", STAGES) - 1
    weights = sum(grade for *_, grade in books)
    for number, (kind, names, parts, grade) in enumerate(books, 1):
        full = growth * grade / weights
        table.add(Data_Id=number, TextCode_Name=named("Collection", number, names),
                  TextCode_Desc="Collection_Desc", Collection_Id=number, Collection_Type=kind,
                  Need_Item_Ids=parts, Reward_Id=Goods.Jewel, Reward_Value=100 * grade,
                  Reward_Increase_Value=20 * grade,
                  HaveStat_1_Id=Stat.CollectionAttack_Per, HaveStat_1_Value=round(full / 5, 5),
                  HaveStat_1_Upgrade_Value=round(full * 0.8 / 24, 6),
                  # Twenty steps, filled by every part at level 200, and four more by awakening every part to the end.
                  # Those of a tale would go on: they are filled at level 300, the highest.
                  Total_Level_Cap=(15 if kind == TALES else 10) * len(parts), Total_Awakening_Cap=len(parts))
