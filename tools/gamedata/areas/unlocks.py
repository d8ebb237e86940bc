"""When features open, as far as a tunable decides it: by character level, ten to a stage."""

import curve
from tunables import tune


def build(game):
    tune("Max_Stage", curve.STAGES)
    tune("GuildJoinLockLevel", curve.level_at(15))
    tune("GuildCreateLockLevel", curve.level_at(60))
    tune("Gogo_Open_Level", curve.level_at(80))
    tune("CraftJoinLockLevel", curve.level_at(100))
    tune("Aura_Open_Level", curve.level_at(150))
