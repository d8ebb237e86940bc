"""When features open, as far as a tunable decides it: by character level, ten to a stage."""

import curve
from tunables import tune


def build(game):
    tune("Max_Stage", curve.ROAD)
    tune("GuildJoinLockLevel", curve.unlock_level(15))
    tune("GuildCreateLockLevel", curve.unlock_level(60))
    tune("Gogo_Open_Level", curve.unlock_level(80))
    tune("CraftJoinLockLevel", curve.unlock_level(100))
    tune("Aura_Open_Level", curve.unlock_level(150))
