"""CharLevelChart and CharGradeChart: the hero's levels, and the guild of lampwrights' ranks."""

import curve
from areas.enhancement import POINTS_A_LEVEL
from areas.weapons import piece_id
from curve import STAGES, nice
from goods import Goods
from stats import Stat
from texts import text
from tunables import tune

JEWELS_EVERY = 10


def build(game):
    levels(game)
    ranks(game)
    tune("Char_Max_Level", curve.MAX_LEVEL)


def levels(game):
    chart = game.chart("CharLevelChart", "Data_Id Level_Id Exp Reward_Ids Reward_Values")
    for level in range(1, curve.MAX_LEVEL + 1):
        rewards = {Goods.StatPoint: POINTS_A_LEVEL}
        if level % JEWELS_EVERY == 0:
            rewards[Goods.Jewel] = 50 if level % 100 else 300
        chart.add(Data_Id=level, Level_Id=level, Exp=nice(curve.experience_for(level), 3),
                  Reward_Ids=[int(goods) for goods in rewards], Reward_Values=list(rewards.values()))


# Rank, grade of its frame, the stage at which an ordinary player gets it, grade and kind of the weapon and armour to show.
RANKS = [
    (("심지지기", "Wick Keeper", "灯心番", "守芯人"), 1, 6, None),
    (("등피닦이", "Glass Polisher", "火屋磨き", "擦燈人"), 1, 25, (1, 1)),
    (("가로등지기", "Street Lamplighter", "街灯守り", "街燈人"), 2, 60, (2, 0)),
    (("길잡이", "Wayfinder", "道しるべ", "引路人"), 2, 120, (2, 4)),
    (("봉화지기", "Beacon Warden", "烽火番", "守烽人"), 3, 200, (3, 2)),
    (("별지기", "Star Keeper", "星守り", "守星人"), 4, 320, (4, 0)),
    (("새벽장이", "Dawn Smith", "暁の匠", "黎明匠人"), 4, 460, (4, 5)),
    (("하늘장인", "Sky Artisan", "空の名匠", "天穹巨匠"), 5, 620, (5, 3)),
    (("등불의 주인", "Master of Lamps", "灯の主", "萬燈之主"), 6, 800, (6, 0)),
]
STEPS = 4


def ranks(game):
    """Each rank is reached by level and gear, then deepened four times with the same gear awakened."""
    chart = game.chart("CharGradeChart", "Data_Id TextCode_Name CharGrade_Id CharGrade_Type NeedGrade_Id Level Weapon_Id "
                       "Weapon_Awakening_Level Armor_Id Armor_Awakening_Level Reward_Ids Reward_Values HaveStat_1_Id HaveStat_1_Value "
                       "HaveStat_2_Id HaveStat_2_Value AnimationName Grade")
    row, given = 0, 0
    for rank, (name, grade, stage, gear) in enumerate(RANKS, 1):
        title = text(f"CharGrade_Name_{rank}", *name)
        following = RANKS[rank][2] if rank < len(RANKS) else STAGES
        finished = given
        for step in range(STEPS + 1):
            row += 1
            at = stage + (following - stage) * step / (STEPS + 1)
            # All ranks add up; the steps of one replace each other. Early ones give more than the curve counts on, so that
            # each is worth more than the one before.
            worth = max((0.05 + 0.02 * step) * rank, curve.bonus("CharGradeAttack_Per", at) - finished)
            given = finished + worth
            weapon, armor = (piece_id(family, *gear) for family in (1000, 2000)) if gear else (0, 0)
            chart.add(Data_Id=row, TextCode_Name=title, CharGrade_Id=rank, CharGrade_Type=step, NeedGrade_Id=rank - 1,
                      Level=nice(curve.level_at(at), 2), Weapon_Id=weapon, Weapon_Awakening_Level=step if gear else 0, Armor_Id=armor,
                      Armor_Awakening_Level=step if gear else 0, Reward_Ids=[int(Goods.Jewel), int(Goods.AwakeningDice)],
                      Reward_Values=[500 * rank if step == 0 else 100 * rank, 100 * rank], HaveStat_1_Id=int(Stat.CharGradeAttack_Per),
                      HaveStat_1_Value=float(f"{worth:.3g}"), HaveStat_2_Id=int(Stat.Hp_Per),
                      HaveStat_2_Value=round(0.2 * rank * (1 + step / 2), 2), AnimationName=f"level_{min(7, rank)}", Grade=grade)
    tune("MaxCharGradeLevel", STEPS)
