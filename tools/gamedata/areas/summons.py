"""Summoning: levels that grow with the number of draws, rates by level, and the cards that the backend draws from."""

from areas.boxes import ARMOR_BOX, BOOK, CASE, CHEST, SKILL_BOX, WEAPON_BOX, partners, pieces, skills
from areas.trinkets import ORNAMENTS, find_id, ornament_id
from odds import by_level, shares
from things import GRADES
from tunables import tune

WEAPON, ARMOR, SKILL, PARTNER, FIND, ORNAMENT, SHARD = range(1, 8)
LEVELS = 20
# Draws that fill a level; skills cost more and need a fifth of them.
DRAWS = [20, 50, 100, 150, 200, 300, 400, 500, 650, 800, 1000, 1250, 1500, 1800, 2100, 2500, 3000, 3500, 4000, 5000]

FIRST = [80, 18, 2, 0, 0, 0]
LAST = [12, 22, 30, 24, 10, 2]
OPENS = [1, 1, 1, 3, 7, 12]
SKILLS_FIRST = [0, 80, 18, 2, 0, 0]
SKILLS_LAST = [0, 25, 30, 28, 14, 3]
SKILLS_OPEN = [1, 1, 1, 1, 5, 10]
PARTNER_RATES = [0.45, 0.28, 0.16, 0.08, 0.025, 0.005]
FIND_RATES = [0.4, 0.26, 0.17, 0.1, 0.05, 0.02]


def build(game):
    costs()
    summons = game.chart("SummonChart", """Data_Id TextCode_Name TextCode_Desc Summon_Id Summon_Type Summon_Level Exp
        Start_Exp Reward_Type Reward_Id Reward_Value Repeat_Reward_Ids Repeat_Reward_Values""")
    rates = game.chart("SummonRateChart", "Data_Id TextCode_Name TextCode_Desc SummonRate_Id Summon_Type SummonRate")
    levelled(game, summons, rates, WEAPON, "Weapon", DRAWS, (FIRST, LAST, OPENS), lambda weights: pieces(1000, weights),
             CHEST, WEAPON_BOX)
    levelled(game, summons, rates, ARMOR, "Armor", DRAWS, (FIRST, LAST, OPENS), lambda weights: pieces(2000, weights),
             CASE, ARMOR_BOX)
    levelled(game, summons, rates, SKILL, "Skill", [draws // 5 for draws in DRAWS],
             (SKILLS_FIRST, SKILLS_LAST, SKILLS_OPEN), skills, BOOK, SKILL_BOX)
    plain(summons, rates, PARTNER, PARTNER_RATES, 1)
    plain(summons, rates, FIND, FIND_RATES, 1)
    plain(summons, rates, ORNAMENT, [1, 0, 0, 0, 0, 0], LEVELS)
    plain(summons, rates, SHARD, [0, 0, 0, 0, 1, 0], LEVELS)
    cards(game)


def costs():
    for kind, cost, count in (("Weapon", [100, 300, 1000], [10, 30, 100]), ("Armor", [100, 300, 1000], [10, 30, 100]),
                              ("Skill", [100, 1000, 3000], [1, 10, 30]),
                              ("Partner", [1, 10, 50], [1, 10, 50]), ("Gogo", [10, 100, 500], [1, 10, 50]),
                              ("Deco", [100, 1000, 10000], [10, 100, 1000]),
                              ("AuraPiece", [10, 100, 1000], [10, 100, 1000])):
        tune(f"{kind}SummonCost", cost)
        tune(f"{kind}SummonCount", count)


def levelled(game, summons, rates, kind, card, draws, odds, contents, box, repeated):
    low, high, opens = odds
    for level in range(1, LEVELS + 1):
        number = kind * 100 + level
        chest = level % 5 == 0
        # Every fifth level gives a box, better ones later; the others jewels.
        reward = (box + 2 + level // 5, 1) if chest else (2, 100 * level)
        summons.add(Data_Id=number, Summon_Id=number, Summon_Type=kind, Summon_Level=level, Exp=draws[level - 1],
                    Start_Exp=sum(draws[:level - 1]),
                    Reward_Type="Item", Reward_Id=reward[0], Reward_Value=reward[1],
                    Repeat_Reward_Ids=repeated, Repeat_Reward_Values=1)
        chances = by_level(low, high, level, LEVELS, opens)
        rates.add(Data_Id=number, SummonRate_Id=number, Summon_Type=kind, SummonRate=chances)
        card_of(game, f"Gotcha_{card}_{level}",
                contents({grade: chance for grade, chance in zip(GRADES, chances) if chance}))


def plain(summons, rates, kind, chances, levels):
    """A kind without level rewards. The program counts its draws all the same, so it has its levels."""
    for level in range(1, levels + 1):
        number = kind * 100 + level
        summons.add(Data_Id=number, Summon_Id=number, Summon_Type=kind, Summon_Level=level, Exp=1000,
                    Start_Exp=1000 * (level - 1), Reward_Type="Item",
                    Reward_Id=0, Reward_Value=0, Repeat_Reward_Ids=0, Repeat_Reward_Values=0)
        rates.add(Data_Id=number, SummonRate_Id=number, Summon_Type=kind, SummonRate=chances)


def card_of(game, name, weights):
    game.card(name, list(zip(weights, shares(weights.values(), 100.0, 5))))


def cards(game):
    for name in ("Gotcha_Partner", "Gotcha_Partner_Dev"):
        card_of(game, name, partners(dict(zip(GRADES, PARTNER_RATES))))
    card_of(game, "Gotcha_Gogo",
            {find_id(grade, place): FIND_RATES[grade - 1] for grade in GRADES for place in range(4)})
    card_of(game, "Gotcha_AuraPiece", {82: 1, 83: 1, 84: 1})
    for level in range(1, LEVELS + 1):
        # Golden ornaments first; once they all shine, the ancient ones.
        card_of(game, f"Gotcha_Deco_{level}",
                {ornament_id(1 if level == 1 else 2, place): 1 for place in range(len(ORNAMENTS))})
