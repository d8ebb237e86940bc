"""Random boxes and goods boxes: things that open themselves when they are gained."""

from areas.partners import partner_id
from areas.skills import STRIKES
from areas.weapons import piece_id
from curve import ROAD
from goods import Goods
from odds import shares
from texts import text
from things import GRADES, LETTERS, joined, named
from tunables import tune

TIERS = [0.4, 0.3, 0.18, 0.085, 0.02, 0.01, 0.005]  # lowest kind first, as Summon_Tier_Rate says

WEAPON_BOX, ARMOR_BOX, SKILL_BOX = 30001, 30002, 30003  # repeated rewards of the summon levels
CHEST, CASE, BOOK = 30010, 30020, 30030  # + grade: a weapon, an armour, a skill of that grade
MERGED = 30100  # + grade: what five merged partners of the grade become
DUG_UP = 30600  # + grade: boxes of the excavation

KEYS, WICKS, ESSENCES, SUPPLIES, FESTIVAL = 80001, 80002, 80003, 80004, 80005
GOODS_BOXES = [
    (KEYS, ("열쇠 꾸러미", "Ring of Keys", "鍵束", "鑰匙串"), 3, {goods: 1 for goods in (50, 51, 52, 53, 54)}),
    (WICKS, ("심지 묶음", "Bundle of Wicks", "灯心の束", "燈芯束"), 4, {goods: 100 for goods in (12, 13, 14, 15)}),
    (ESSENCES, ("정수 상자", "Case of Essences", "精髄の箱", "精華匣"),
     5, {goods: 10 for goods in (76, 77, 78, 79, 80)}),
    (SUPPLIES, ("여행자 보따리", "Traveller's Bundle", "旅人の包み", "旅人包袱"), 2, {2: 300, 7: 100, 8: 500, 104: 100}),
    (FESTIVAL, ("축제 선물", "Festival Gift", "祭りの贈り物", "慶典禮物"), 4, {218: 100, 219: 3}),
]

# What an excavated box of a grade can hold, with weights, and how many of it.
DIG = [({58: 7, 104: 3}, 1), ({58: 6, 8: 4}, 5), ({58: 6, 7: 4}, 10), ({58: 5, 81: 5}, 20), ({106: 5, 59: 5}, 5),
       ({16: 4, 62: 4, 59: 2}, 20)]


def pieces(family, grade_weights):
    """Ids and weights of a family's pieces for the given weights of the grades."""
    return {piece_id(family, grade, kind): weight * TIERS[kind]
            for grade, weight in grade_weights.items() for kind in range(7)}


def skills(grade_weights):
    found = {}
    for grade, weight in grade_weights.items():
        ids = [20001 + place for place, strike in enumerate(STRIKES) if strike[2] == grade]
        found |= {skill: weight / len(ids) for skill in ids}
    return found


def partners(grade_weights):
    return {partner_id(grade, place): weight / 4 for grade, weight in grade_weights.items() for place in range(4)}


def build(game):
    table = game.chart("GotchaChart",
                       "Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Sort Gotcha_Ids Gotcha_Percent Value")
    text("Box_Desc", "열면 하나가 나온다.", "Open it to get one of many.", "開けると1つ出てくる。", "打開後獲得其中之一。")

    def box(number, names, grade, contents, value=1):
        table.add(Data_Id=number, TextCode_Name=named("Box", number, names),
                  TextCode_Desc="Box_Desc", Icon=f"Icon_Box_{number}",
                  Grade=grade, Sort=number - 30000, Gotcha_Ids=list(contents), Gotcha_Percent=shares(contents.values()),
                  Value=value)

    box(WEAPON_BOX, ("장인의 무기 상자", "Master's Weapon Box", "名匠の武器箱", "名匠武器箱"),
        5, pieces(1000, {4: 75, 5: 22, 6: 3}))
    box(ARMOR_BOX, ("장인의 방어구 상자", "Master's Armour Box", "名匠の防具箱", "名匠防具箱"),
        5, pieces(2000, {4: 75, 5: 22, 6: 3}))
    box(SKILL_BOX, ("현자의 스킬 책", "Sage's Skill Book", "賢者のスキル書", "賢者技能書"), 5, skills({4: 70, 5: 26, 6: 4}))
    for grade in GRADES:
        rank = (f"{LETTERS[grade]}급 ", LETTERS[grade], f"{LETTERS[grade]}級", f"{LETTERS[grade]}級")
        box(CHEST + grade, joined(rank, ("무기 상자", "Weapon Box", "武器箱", "武器箱"), "", "{1} {0}"),
            grade, pieces(1000, {grade: 1}))
        box(CASE + grade, joined(rank, ("방어구 상자", "Armour Box", "防具箱", "防具箱"), "", "{1} {0}"),
            grade, pieces(2000, {grade: 1}))
        if grade > 1:  # there is no skill of grade D
            box(BOOK + grade, joined(rank, ("스킬 책", "Skill Book", "スキル書", "技能書"), "", "{1} {0}"),
                grade, skills({grade: 1}))
        box(DUG_UP + grade, joined(rank, ("발굴 상자", "Buried Box", "発掘箱", "發掘箱"), "", "{1} {0}"),
            grade, *DIG[grade - 1])
        if grade < 6:
            box(MERGED + grade, joined(rank, ("우정의 알", "Friendship Egg", "友情の卵", "友情之蛋"), "", "{1} {0}"), grade,
                partners({grade: 60, grade + 1: 38, grade + 2: 2} if grade < 5 else {5: 85, 6: 15}))
    # Better finds the further one has come; one rate a grade for every hundred stages.
    for last in range(100, ROAD + 100, 100):
        better = 1 + last / 1000
        tune(f"GogoReward_Rates_{last}",
             shares([60, 25 * better, 10 * better, 4 * better ** 2, 0.9 * better ** 2, 0.1 * better ** 3], 1.0, 4))

    goods = game.chart("GoodsBoxChart",
                       "Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Sort Key Reward_Ids Reward_Values")
    text("GoodsBox_Desc", "열면 모두 나온다.", "Open it to get everything inside.", "開けるとすべて出てくる。", "打開後獲得其中全部。")
    for number, names, grade, contents in GOODS_BOXES:
        goods.add(Data_Id=number, TextCode_Name=named("GoodsBox", number, names),
                  TextCode_Desc="GoodsBox_Desc", Icon=f"Icon_GoodsBox_{number}",
                  Grade=grade, Sort=number - 80000, Key=f"GoodsBox_{number}", Reward_Ids=list(contents),
                  Reward_Values=list(contents.values()))
