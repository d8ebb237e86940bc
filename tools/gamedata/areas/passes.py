"""Passes: tracks with a free and a premium reward at every step, and the shop rows that open the premium one."""

from areas.boxes import CASE, CHEST
from curve import MAX_LEVEL, STAGES
from goods import Goods
from things import named

ACCESS, KILLS, FIRST_LEVEL, FIRST_STAGE, BIRTHDAY = 9901, 9902, 9903, 9951, 9994
LEVEL_PASSES, STAGE_PASSES, STEPS = 40, 10, 10

JEWEL = Goods.Jewel
FREE = [(JEWEL, 100), (Goods.WeaponArmorStone, 300), (JEWEL, 100), (Goods.AwakeningDice, 200), (JEWEL, 200)]
PREMIUM = [(JEWEL, 500), (Goods.PartnerSummon, 10), (JEWEL, 500), (Goods.CostumeFrag, 15), (JEWEL, 1000)]


def families():
    """Pass, goals, what the last step gives (free, premium), price in store money, icon, name."""
    last = (JEWEL, 300), (Goods.PartnerSummon, 15)
    yield ACCESS, [600 * step for step in range(1, STEPS + 1)], last, 5900, "Icon_Pass_Access", \
        ("함께 걷는 시간", "Time on the Road", "共に歩む時間", "同行時光")
    yield KILLS, [500, 1500, 3000, 5000, 8000, 12000, 17000, 23000, 30000, 40000], last, 5900, "Icon_Pass_Kills", \
        ("어둠을 몰아낸 수", "Gloom Driven Off", "倒した敵の数", "驅散黑暗之數")
    band = (MAX_LEVEL + 1) // LEVEL_PASSES
    for number in range(LEVEL_PASSES):
        first = band * number
        goals = [min(MAX_LEVEL, first + band * step // STEPS) for step in range(1, STEPS + 1)]
        box = 3 + number // 10 if number < 30 else 6
        yield FIRST_LEVEL + number, goals, ((JEWEL, 500), (CHEST + box, 1)), 9900, "Icon_Pass_Level", \
            (f"Lv.{goals[-1]}",) * 4
    band = STAGES // STAGE_PASSES
    for number in range(STAGE_PASSES):
        first = band * number
        goals = [first + band * step // STEPS for step in range(1, STEPS + 1)]
        box = min(6, 3 + number // 3)
        yield FIRST_STAGE + number, goals, ((JEWEL, 1000), (CASE + box, 2)), 12000, "Icon_Pass_Stage", \
            (f"{number + 1}장", f"Part {number + 1}", f"第{number + 1}章", f"第{number + 1}章")
    yield BIRTHDAY, list(range(1, 15)), ((CHEST + 5, 1), (CHEST + 6, 1)), 19000, "Icon_Pass_Birthday", \
        ("생일 패스", "Birthday Pass", "誕生日パス", "生日通行證")


def build(game):
    table = game.chart("PassChart",
                       """Data_Id TextCode_Name TextCode_Desc Pass_Id Pass_Index Complete_Value Pass_Type
                          Reward_Ids Reward_Value""")
    number = 0
    for kind, goals, (last_free, last_premium), _, _, names in families():
        name = named("ShopItem", kind, names)
        for step, goal in enumerate(goals, 1):
            number += 1
            free, premium = FREE[(step - 1) % 5], PREMIUM[(step - 1) % 5]
            # The daily ones pay it every day for ever, the others once: more than their price buys in jewels.
            if kind not in (ACCESS, KILLS) and premium[0] is JEWEL:
                premium = JEWEL, 4 * premium[1]
            if step == len(goals):
                free, premium = last_free, last_premium
            table.add(Data_Id=number, TextCode_Name=name, Pass_Id=number, Pass_Index=step, Complete_Value=goal,
                      Pass_Type=kind,
                      Reward_Ids=[free[0], premium[0]], Reward_Value=[free[1], premium[1]])
