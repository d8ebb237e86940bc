"""What a player's day brings in besides gold, and how much of his strength each kind of thing carries.

Dungeons pay by `per_day`, prices are set in days of it; both sides of every material meet here.
"""

from curve import days_to, nice, owned_multiplier, stage_on_day

# Goods: what an ordinary player at stage 1 earns in a day, and after how many stages that has doubled.
DAILY = {
    6: (300, 30),     # points of the second stat track
    7: (800, 60),     # awakening dice
    8: (800, 40),     # whetstones for weapons and armour
    9: (300, 60),     # thread for outfits
    10: (300, 60),    # feathers for wings
    12: (150, 60), 13: (150, 60), 14: (150, 60), 15: (150, 60),  # skill embers by element
    16: (60, 120),    # relic shards
    56: (400, 500),   # star points
    57: (300, 100),   # stardust
    58: (400, 120),   # finds of the excavation
    59: (60, 200),    # golden dice
    60: (30, 200),    # skill cores
    61: (200, 80),    # body oil
    62: (60, 120),    # rune splinters
    65: (200, 80),    # atlas sweat
    66: (40, 200),    # clover
    68: (400, 80),    # soot tears
    70: (200, 300),   # dice of the deep awakening
    71: (1, 300),     # black dice
    72: (6, 600),     # walking shoes
    74: (60, 120),    # emblems
    # Essences: about the same every day, for their prices never rise.
    76: (135, 10000), 77: (135, 10000), 78: (135, 10000), 79: (135, 10000), 80: (135, 10000),
    81: (100, 200),   # sealed fragments
    101: (20, 600),   # costume thread
    104: (300, 60),   # partner food
    106: (10, 300),   # partner bells
    108: (400, 80),   # accessory dust
    110: (10, 600),   # guild coins
}

# How all that a player owns shares `owned_multiplier`. Each kind feeds stats of its own, so that they multiply.
SHARE = {
    "weapon": 16, "armor": 7, "wing": 8, "suit": 9, "costume": 4, "aura": 10, "skill": 6, "partner": 6,
    "accessory": 12, "excavation": 7, "decoration": 8, "collection": 7, "guild": 4,
}


def per_day(goods, stage):
    """How much of the goods a player at the stage earns in a day when he uses every entry."""
    start, doubling = DAILY[goods]
    return start * (1 + stage / doubling)


def earned(goods, opens, stage):
    """All of the goods that a player has earned at the stage when he began with it at another."""
    first, last = days_to(opens), days_to(stage)
    moments = [first + (last - first) * (part + 0.5) / 100 for part in range(100)]
    return sum(per_day(goods, stage_on_day(moment)) for moment in moments) * (last - first + 0.5) / 100


def price(goods, stage, days):
    """The price in the goods that takes this many days at the stage; never free."""
    return max(1, nice(per_day(goods, stage) * days))


def multiplier(kind, stage):
    """The factor on the hero's damage that a kind of thing should have reached at the stage."""
    return owned_multiplier(stage) ** (SHARE[kind] / sum(SHARE.values()))
