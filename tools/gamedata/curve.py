"""The game's curve: how strong, how rich and how far a player is, and when.

What a player should feel:
  first minutes   a stage every twenty to thirty seconds; the first boss falls within two minutes
  first hour      two worlds, and every few minutes something new to grow: enhancement, equipment, skills, the tower,
                  stat points, partners, the first dungeons
  first day       stage 250 or so, nearly every content opened; bosses begin to need preparation
  first weeks     a world every few days; the last boss of each world is a wall that one more grown system breaks
  months          stage 1000 after about three months, and still levels, grades and boards to climb

How it is made: time decides the stage (`hours_to`), the stage decides income and the strength a player has by then
(`multiplier` for each stat kind, `attack_at` for all together), and monsters are as strong as that player. Prices are
written as minutes of income at a stage (`gold_price`) or as levels that must be reached by a stage, never as bare
numbers. So a change here moves the whole game. `simulate.py` plays it and prints when what is reached.
"""

import math

WORLDS = 20
STAGES_PER_WORLD = 50
STAGES = WORLDS * STAGES_PER_WORLD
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


def stage_on_day(day):
    """The stage at the end of the day; day 1 is the first."""
    return stage_after(24 * day)


# Income ----------------------------------------------------------------------------------------------------------

KILLS_PER_MINUTE = 100


def gold_per_kill(stage):
    return 8 * 1.055 ** (stage - 1)


def gold_per_minute(stage):
    """Gold that standing at the stage brings in a minute."""
    return gold_per_kill(stage) * KILLS_PER_MINUTE


def gold_price(stage, minutes):
    """The price that takes this many minutes of gold at the stage."""
    return nice(gold_per_minute(stage) * minutes)


def level_at(stage):
    """The character level of an ordinary player at the stage."""
    return max(1, min(MAX_LEVEL, round(10 * stage - 9)))


def stage_at_level(level):
    return max(1, min(STAGES, round((level + 9) / 10)))


def jewels_per_day():
    """Jewels (goods 2) that an ordinary player earns in a day without paying."""
    return 6000


# Strength --------------------------------------------------------------------------------------------------------

# How much each way to grow multiplies damage by at the last stage, and the stage at which the player begins with it.
# Contributions to one stat kind add up (1 + sum), kinds multiply each other.
STRENGTH = {
    # kind: (opens at stage, multiplier at the last stage)
    "Attack_Per": (5, 50),                 # stat points
    "CriticalDamage_Per": (10, 20),        # gold
    "CharGradeAttack_Per": (30, 30),
    "JewelAttack_Per": (20, 5),
    "NormalMonsterDamage_Per": (60, 5),    # second stat points
    "BossMonsterDamage_Per": (60, 5),
    "PvPDamage_Per": (60, 3),
    "BodyDamageIncrease_Per": (120, 5),
    "EvolutionDamageIncrease_Per": (120, 5),
    "RuneAttack_Per": (150, 5),
    "RuneDamage_Per": (150, 5),
    "AtlasAttack_Per": (180, 5),
    "AtlasDamage_Per": (180, 3),
    "OrcDamage_Per": (220, 5),
    "CloverAttack_Per": (250, 5),
    "AgainDamageIncrease_Per": (300, 10),  # constellations
    "PenetAttack_Per": (300, 5),
    "PenetDamage_Per": (300, 3),
    "UniverseAttack_Per": (500, 10),
    "SpaceAttack_Per": (500, 10),
    "SuperAwakenDamage_Per": (600, 5),
}
PLANETS = ["Earth", "Mercury", "Venus", "Mars", "Jupiter", "Saturn", "Uranus", "Neptune", "Pluto", "Sun", "Sirius",
           "Pollux", "Arcturus", "Aldebaran", "Rigel", "Ceres", "Eris", "Makemake", "Haumea", "Galaxy"]
for number, planet in enumerate(PLANETS):
    STRENGTH[f"{planet}Attack_Per"] = (500 + 20 * number, 2)


def multiplier(kind, stage):
    """What all contributions to the kind should multiply damage by when the player stands at the stage."""
    opens, full = STRENGTH[kind]
    return full ** (max(0, stage - opens) / (STAGES - opens))


def bonus(kind, stage, share=1):
    """The sum of contributions that one source with this share of the kind has given by then: 0.5 is +50 %."""
    return (multiplier(kind, stage) - 1) * share


def owned_multiplier(stage):
    """What everything that a player owns (equipment, skills, partners, collections, guild) multiplies damage by."""
    return 10 ** (14 * (stage - 1) / (STAGES - 1))


def critical_multiplier(stage):
    """The critical tiers that the tower opens one after the other: x2 to x2048."""
    return 2 ** (11 * max(0, stage - 10) / (STAGES - 10))


def base_attack(stage):
    """The stat Attack, bought with gold."""
    return 10 * 1.03 ** (stage - 1)


def attack_at(stage):
    """The damage of one plain hit that an ordinary player has at the stage, all multipliers in."""
    grown = math.prod(multiplier(kind, stage) for kind in STRENGTH)
    return base_attack(stage) * critical_multiplier(stage) * grown * owned_multiplier(stage)
