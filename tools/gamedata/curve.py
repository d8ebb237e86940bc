"""The game's curve: how strong, how rich and how far a player is, and when.

What a player should feel:
  first minutes   a stage every twenty to thirty seconds; the first boss falls within two minutes
  first hour      two worlds, and every few minutes something new to grow: enhancement, equipment, skills, the tower,
                  stat points, partners, the first dungeons
  first days      75 stages in each half hour, on the third day nearly every content is open; from stage 400 on bosses
                  need preparation
  first weeks     a world every few days; the last boss of each world is a wall that one more grown system breaks
  months          stage 1000 after about three months, and still levels, grades and boards to climb

How it is made: time decides the stage (`hours_to`), the stage decides income and the strength a player has by then
(`multiplier` for each stat kind, `attack_at` for all together), and monsters are as strong as that player. Prices are
written as minutes of income at a stage (`gold_price`) or as levels that must be reached by a stage, never as bare
numbers. So a change here moves the whole game. `simulate.py` plays it and prints when what is reached.
"""

import math

import setting

# At the end of these worlds all that grows has grown, and every price and strength is made for that. Later worlds are
# added in setting.py alone: nothing before them changes, and their foes grow a little from stage to stage.
WORLDS = 20
STAGES_PER_WORLD = 50
STAGES = WORLDS * STAGES_PER_WORLD
ROAD = STAGES_PER_WORLD * len(setting.WORLDS)
MAX_LEVEL = 9999


def nice(value, digits=2):
    """A price as a designer would write it: the first digits, then zeros."""
    if value < 10 ** digits:
        return max(1, round(value))
    scale = 10 ** (len(str(int(value))) - digits)
    return int(round(value / scale)) * scale


# Time ------------------------------------------------------------------------------------------------------------

def hours_to(stage):
    """The hours since the first start, absences counted, at which an ordinary player reaches the stage."""
    return (stage - 1) * 20 / 3600 + (stage / 100) ** 3.3


def stage_after(hours):
    """The stage an ordinary player stands at after this many hours since the first start."""
    low, high = 1, STAGES
    while low < high:
        middle = (low + high + 1) // 2
        low, high = (middle, high) if hours_to(middle) <= hours else (low, middle - 1)
    return low


def days_to(stage):
    return hours_to(stage) / 24


def minutes_at(stage):
    """How long an ordinary player stays at the stage."""
    return 60 * (hours_to(stage + 0.5) - hours_to(max(0.5, stage - 0.5)))


SECONDS_A_STAGE = 24  # of play, contents and menus counted, for who is strong enough


def stage_on_day(day):
    """The stage at the end of the day for who plays an hour at first and half an hour on each later day; day 1 is the
    first. In the first days it is the walk that takes its time, later the growing."""
    walked = 1800 * (1 + day) / SECONDS_A_STAGE
    return min(stage_after(24 * day), round(walked))


# Income ----------------------------------------------------------------------------------------------------------

# The hero's, on a field that refills as fast as he clears it. An absence pays 144.
KILLS_PER_MINUTE = 150


def gold_per_kill(stage):
    return 8 * 1.055 ** (stage - 1)


def gold_per_minute(stage):
    """Gold that standing at the stage brings in a minute."""
    return gold_per_kill(stage) * KILLS_PER_MINUTE


def gold_price(stage, minutes):
    """The price that takes this many minutes of gold at the stage."""
    return nice(gold_per_minute(stage) * minutes)


def gold_at(stage, share):
    """The gold that this share of the income brings while the player stays at the stage."""
    return gold_per_minute(stage) * minutes_at(stage) * share


def level_at(stage):
    """The character level of an ordinary player at the stage."""
    return max(1, min(MAX_LEVEL, round(10 * stage - 9)))


def unlock_level(stage):
    """The level that opens what belongs to the stage. Who hurries has fewer levels than others, and must not stand
    before a closed door."""
    return nice(0.7 * level_at(stage))


def stage_at_level(level):
    return max(1, min(STAGES, round((level + 9) / 10)))


def experience_per_kill(stage):
    """Steep at first: what the first stages pay buys no levels that belong to later ones."""
    return 10 * stage ** 2.5


def experience_gain(stage):
    """What all that he owns multiplies his experience by, beyond the first days."""
    return 1 + (max(0, stage - 250) / 330) ** 1.9


def experience_for(level):
    """What the level asks for: the kills that an ordinary player makes while he has it."""
    stage = stage_at_level(level)
    return experience_per_kill(stage) * experience_gain(stage) * minutes_at(stage) / 10 * KILLS_PER_MINUTE


def jewels_per_day():
    """Jewels (goods 2) that an ordinary player earns in a day without paying."""
    return 6000


# Strength --------------------------------------------------------------------------------------------------------

# How much each way to grow multiplies damage by at the last stage, from which stage on, and what paces it:
# "stage" levels and stages, "day" tickets and daily goods, "gold" income, which doubles every thirteen stages.
# Contributions to one stat kind add up (1 + sum), kinds multiply each other.
STRENGTH = {
    "Attack_Per": (1, 50, "stage"),                 # stat points
    "CharGradeAttack_Per": (20, 30, "gold"),
    "NormalAttackDamage_Per": (60, 8, "day"),       # awakening
    "JewelAttack_Per": (20, 6, "day"),
    "NormalMonsterDamage_Per": (40, 6, "day"),      # second stat points
    "PvPDamage_Per": (60, 4, "day"),
    "BodyDamageIncrease_Per": (120, 6, "day"),
    "EvolutionDamageIncrease_Per": (120, 6, "day"),
    "RuneAttack_Per": (150, 6, "day"),
    "RuneDamage_Per": (150, 6, "day"),
    "AtlasAttack_Per": (180, 6, "day"),
    "AtlasDamage_Per": (180, 4, "day"),
    "OrcDamage_Per": (220, 6, "day"),
    "CloverAttack_Per": (250, 6, "day"),
    "FlameEssenceDamage_Per": (150, 4, "day"),
    "WindEssenceDamage_Per": (150, 4, "day"),
    "DawnEssenceDamage_Per": (150, 4, "day"),
    "EarthenEssenceDamage_Per": (150, 4, "day"),
    "VegetationEssenceDamage_Per": (150, 4, "day"),
    "AgainDamageIncrease_Per": (500, 12, "stage"),  # constellations
    "PenetAttack_Per": (300, 6, "day"),
    "PenetDamage_Per": (300, 4, "day"),
    "UniverseAttack_Per": (400, 10, "gold"),
    "SpaceAttack_Per": (400, 10, "gold"),
    "SuperAwakenDamage_Per": (500, 6, "day"),
}
PLANETS = ["Earth", "Mercury", "Venus", "Mars", "Jupiter", "Saturn", "Uranus", "Neptune", "Pluto", "Sun", "Sirius",
           "Pollux", "Arcturus", "Aldebaran", "Rigel", "Ceres", "Eris", "Makemake", "Haumea", "Galaxy"]
for number, planet in enumerate(PLANETS):
    STRENGTH[f"{planet}Attack_Per"] = (400 + 25 * number, 1.6, "stage")


def progress(opens, pace, stage):
    """How much of a way to grow that opened at a stage has been walked, 0 to 1."""
    stage = min(stage, STAGES)
    if stage < opens:
        return 0
    if pace == "day":
        return (days_to(stage) - days_to(opens) + 0.5) / (days_to(STAGES) - days_to(opens) + 0.5)
    return (stage - opens) / (STAGES - opens)


def multiplier(kind, stage):
    """What all contributions to the kind should multiply damage by when the player stands at the stage."""
    opens, full, pace = STRENGTH[kind]
    walked = progress(opens, pace, stage)
    return full ** walked if pace == "gold" else 1 + (full - 1) * walked


def bonus(kind, stage, share=1):
    """The sum of contributions that one source with this share of the kind has given by then: 0.5 is +50 %."""
    return (multiplier(kind, stage) - 1) * share


def owned_multiplier(stage):
    """What everything that a player owns (equipment, skills, partners, collections, guild) multiplies damage by."""
    return 10 ** (14 * (min(stage, STAGES) - 1) / (STAGES - 1))


CRITICAL_TIERS = 11


def critical_opens(tier):
    """The stage at which the player begins with the critical tier: 0 is x2, 10 is x2048."""
    return 5 + 90 * tier


def critical_damage(stage):
    """The stat CriticalDamage_Per, bought with gold and complete early."""
    return 1 + 2 * min(1, max(0, stage - 10) / 140)


def second_critical_rate(stage):
    """The chance that a critical hit becomes a second-tier one (VorqriticalRate_Per)."""
    return min(1, max(0, stage - 30) / 570)


def second_critical_damage(stage):
    """VorqriticalDamage_Per: what a second-tier hit adds to the critical damage. Combat power is a multiple of it, so
    it starts at 1."""
    return 0.5 + 0.5 * 1.006 ** max(0, stage - 30)


def third_critical_rate(stage):
    """The chance that a second-tier hit becomes a third-tier one (ZelriticalRate_Per), for late stat points."""
    return min(1, max(0, stage - 500) / 400)


def critical_tiers(stage):
    """What the tiers that the tower opens one after the other multiply a hit by."""
    return 2 ** min(CRITICAL_TIERS, max(0, stage - critical_opens(0)) / 90)


def critical_multiplier(stage):
    """The tiers with all that makes critical hits stronger."""
    tiers = critical_tiers(stage)
    if tiers == 1:
        return 1
    rate, damage = second_critical_rate(stage), critical_damage(stage)
    third = 1 + 2 * third_critical_rate(stage)
    return tiers * ((1 - rate) * damage + rate * 2 * (damage + second_critical_damage(stage)) * third)


def base_attack(stage):
    """The stat Attack, bought with gold: by the piece at first, by the fraction later."""
    return 2000 * (1 + 0.35 * (stage - 1)) * 1.03 ** (stage - 1)


def attack_at(stage):
    """The damage of one plain hit that an ordinary player has at the stage, all multipliers in."""
    grown = math.prod(multiplier(kind, stage) for kind in STRENGTH)
    return base_attack(stage) * critical_multiplier(stage) * grown * owned_multiplier(stage)


def combat_power(stage):
    """About what the program shows as combat power. It counts the attack of a few ways to grow twice."""
    twice = ("JewelAttack_Per", "CloverAttack_Per", "PenetAttack_Per", "FlameEssenceDamage_Per", "WindEssenceDamage_Per",
             "DawnEssenceDamage_Per", "EarthenEssenceDamage_Per", "VegetationEssenceDamage_Per")
    plain = attack_at(stage) / critical_multiplier(stage) * math.prod(multiplier(kind, stage) for kind in twice)
    first = critical_damage(stage) * critical_tiers(stage) * 1.5 / 2
    second = 2 * second_critical_damage(stage) * (1 + second_critical_rate(stage))
    return 0.07 * plain * first * second * (1 + third_critical_rate(stage))


# Fights ----------------------------------------------------------------------------------------------------------

SWINGS_PER_SECOND = 1.8
SKILLS = 1.5            # skills add half to the plain attacks against a single opponent
BOSS_LIMIT = 30         # seconds


def in_use(stage):
    """How much fights count on gear, skills and critical hits. They come at about minute eight, and gold and points alone
    carry a player that far; an hour later nobody is without them, but never does anybody have them all."""
    return min(0.93, max(0, stage - 25) / 75)


def asked_at(stage):
    """The damage of a plain hit that the stage's fights are made for."""
    return attack_at(stage) / (critical_multiplier(stage) * owned_multiplier(stage)) ** (1 - in_use(stage))


def target(stage, seconds):
    """The health with which a single opponent stands this long against the player who belongs to the stage."""
    return asked_at(stage) * SWINGS_PER_SECOND * SKILLS ** in_use(stage) * seconds


def monster_health(stage):
    """One plain hit, also of a player who has fallen behind; the armoured kind may take a second."""
    return asked_at(stage) * 0.35


def boss_health(stage):
    """Falls in a few seconds at first, later in two thirds of the time; the last boss of a world takes all of it."""
    seconds = 5 + 15 * min(1, stage / 60)
    return target(stage, 1.4 * seconds if stage % STAGES_PER_WORLD == 0 else seconds)


def health_at(stage):
    """The hit points of an ordinary player."""
    return 500 * 1.009 ** (stage - 1)


def monster_attack(stage):
    """The whole field around him wears a player down slower than he kills it; alone he recovers faster."""
    return health_at(stage) * 0.01 * min(1, 0.3 + stage / 40)


def boss_attack(stage):
    """A hero who neglected his health dies before the time is up."""
    return 4 * monster_attack(stage)
