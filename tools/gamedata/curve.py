"""The game's curve: how strong, how rich and how far a player is, and when.

Everything that costs, drops or resists is derived from the functions below, so that a change here
moves the whole game. Prices are written as minutes of income at a stage, never as bare numbers.
"""

WORLDS = 12
STAGES_PER_WORLD = 50
STAGES = WORLDS * STAGES_PER_WORLD


def nice(value, digits=2):
    """A price as a designer would write it: the first digits, then zeros."""
    if value < 10 ** digits:
        return round(value)
    scale = 10 ** (len(str(int(value))) - digits)
    return int(round(value / scale)) * scale


def stage_after(hours):
    """The stage an ordinary player stands at after this many hours since the first start."""
    return max(1, min(STAGES, round(55 * hours ** 0.45)))


def hours_to(stage):
    """The hours since the first start at which an ordinary player reaches the stage."""
    return (stage / 55) ** (1 / 0.45)


def gold_per_kill(stage):
    return 10 * 1.045 ** (stage - 1)


def kills_per_minute(stage):
    return 40


def gold_per_minute(stage):
    """Gold that standing at the stage brings in a minute."""
    return gold_per_kill(stage) * kills_per_minute(stage)


def gold_price(stage, minutes):
    """The price that takes this many minutes of gold at the stage."""
    return nice(gold_per_minute(stage) * minutes)


def level_at(stage):
    """The character level of an ordinary player at the stage."""
    return max(1, round(stage * 8))


def attack_at(stage):
    """The damage of one plain hit that an ordinary player has at the stage."""
    return 10 * 1.06 ** (stage - 1)


def jewels_per_day():
    """Jewels (goods 2) that an ordinary player earns in a day without paying."""
    return 6000
