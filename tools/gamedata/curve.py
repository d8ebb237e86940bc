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

# How much each stat kind multiplies damage by at the last stage, and the stage at which the player begins to grow it.
# Contributions to one kind add up (1 + sum), kinds multiply each other. "items" fills the kinds that come from what a
# player owns (equipment, accessories, partners, skills, collections, guild), "world" the others.
STRENGTH = {
    # kind: (opens at stage, multiplier at the last stage, who fills it)
    "Attack_Per": (1, 1000, "items: weapons two thirds; world: stat points one third"),
    "AgainAttack_Per": (40, 20, "items: what weapons and armour give while owned, awakening"),
    "GuildAttack_Per": (60, 5, "items: guild buff"),
    "CharGradeAttack_Per": (30, 30, "world"),
    "GogoAttack_Per": (80, 10, "items: excavation"),
    "RingAttack_Per": (200, 5, "items"),
    "NeckAttack_Per": (200, 5, "items"),
    "EarAttack_Per": (200, 5, "items"),
    "WingAttack_Per": (50, 10, "items"),
    "SuitSetAttack_Per": (40, 10, "items"),
    "CollectionAttack_Per": (60, 5, "items"),
    "DecoAttack_Per": (150, 5, "items"),
    "AuraAttack_Per": (150, 5, "items"),
    "DamageIncrease_Per": (20, 10, "items: costumes, partners while owned"),
    "DecoDamage_Per": (150, 2, "items"),
    "AuraDamage_Per": (150, 2, "items"),
    "UniverseAttack_Per": (500, 10, "world"),
    "SpaceAttack_Per": (500, 10, "world"),
    "RuneAttack_Per": (150, 5, "world"),
    "RuneDamage_Per": (150, 5, "world"),
    "AtlasAttack_Per": (180, 5, "world"),
    "AtlasDamage_Per": (180, 3, "world"),
    "JewelAttack_Per": (20, 5, "world"),
    "CloverAttack_Per": (250, 5, "world"),
    "PenetAttack_Per": (300, 5, "world"),
    "PenetDamage_Per": (300, 3, "world"),
    "OrcDamage_Per": (220, 5, "world"),
    "BodyDamageIncrease_Per": (120, 5, "world"),
    "EvolutionDamageIncrease_Per": (120, 5, "world"),
    "AgainDamageIncrease_Per": (300, 10, "world: constellations"),
    "SuperAwakenDamage_Per": (600, 5, "world"),
    "PvPDamage_Per": (60, 3, "world"),
    "NormalMonsterDamage_Per": (60, 5, "world: second stat points"),
    "BossMonsterDamage_Per": (60, 5, "world: second stat points"),
    "CriticalDamage_Per": (10, 20, "world: gold"),
}
PLANETS = ["Earth", "Mercury", "Venus", "Mars", "Jupiter", "Saturn", "Uranus", "Neptune", "Pluto", "Sun", "Sirius",
           "Pollux", "Arcturus", "Aldebaran", "Rigel", "Ceres", "Eris", "Makemake", "Haumea", "Galaxy"]
for number, planet in enumerate(PLANETS):
    STRENGTH[f"{planet}Attack_Per"] = (500 + 24 * number, 2, "world: power awakening")


def multiplier(kind, stage):
    """What all contributions to the kind should multiply damage by when the player stands at the stage."""
    opens, full, _ = STRENGTH[kind]
    return full ** (max(0, stage - opens) / (STAGES - opens))


def bonus(kind, stage, share=1):
    """The sum of contributions that one source with this share of the kind has given by then: 0.5 is +50 %."""
    return (multiplier(kind, stage) - 1) * share


def attack_at(stage):
    """The damage of one plain hit that an ordinary player has at the stage, all multipliers in."""
    return 10 * 1.03 ** (stage - 1) * math.prod(multiplier(kind, stage) for kind in STRENGTH)
