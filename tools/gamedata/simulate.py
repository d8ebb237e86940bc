"""Plays the game's curve with the charts and the battle's formulas, and prints when an ordinary player reaches what.

Run: python3 tools/gamedata/simulate.py [hours]

What gold, experience and stat points buy is bought row by row from the charts. What comes with the days (tickets, dice,
equipment) follows `curve.py`, read at the time that has passed, not at the stage reached: who is late is not spared.
"""

import math
import sys

import curve
from contents import ALL, TOWER
from generate import build

SECONDS_A_SWING = 1 / curve.SWINGS_PER_SECOND
WALK = 0.6          # seconds between two groups of monsters
TARGETS = 3
BOSS_ENTRANCE = 4   # fades and the boss's appearance


class Row(dict):
    """A chart row whose cells read as numbers."""

    def __getattr__(self, column):
        return float(self[column])


def rows(game, key):
    return [Row(row) for row in game.charts[key].rows]


class Track:
    """One enhancement bought with gold: rows of levels that follow one another, or stand alone."""

    def __init__(self, chart):
        self.chart, self.place, self.level = chart, 0, chart[0].Default_Level

    @property
    def row(self):
        return self.chart[self.place]

    @property
    def value(self):
        return self.row.Default_Value + self.row.Enhance_Value * (self.level - self.row.Default_Level)

    @property
    def price(self):
        return self.row.Upgrade_Value + self.row.Upgrade_Increase_Value * (self.level - self.row.Default_Level)

    @property
    def complete(self):
        return self.place == len(self.chart) - 1 and self.level >= self.row.Max_Level

    def buy(self, most):
        """Up to `most` levels inside the row."""
        self.level = min(self.row.Max_Level, self.level + most)
        if self.level >= self.row.Max_Level and self.place < len(self.chart) - 1:
            self.place += 1
            self.level = self.row.Default_Level


class Player:
    def __init__(self, game):
        self.hours, self.stage, self.level, self.gold, self.experience = 0.0, 1, 1, 0.0, 0.0
        self.floor, self.waited = 0, True
        self.tower = rows(game, "TowerChart")
        self.stages = rows(game, "StageChart")
        self.bosses = rows(game, "StageBossChart")
        self.levels = rows(game, "CharLevelChart")
        self.attack = Track(rows(game, "AttackChart"))
        self.criticals = [Track([row]) for row in rows(game, "CriticalChart")]
        self.open_criticals = 1
        self.critical_damage = Track(rows(game, "CriticalDamageChart"))
        self.second_rate = Track(rows(game, "VorqriticalChart"))
        self.second_damage = Track(rows(game, "VorqriticalDamageChart"))
        self.attack_a_point = rows(game, "StatPointChart")[0].Upgrade_Value

    @property
    def tracks(self):
        current = next((track for track in self.criticals[:self.open_criticals] if not track.complete), None)
        return [track for track in (self.attack, current, self.critical_damage, self.second_rate, self.second_damage)
                if track and not track.complete]

    def critical(self):
        """The average of a hit: the tier below the highest always, the highest by its chance."""
        used = [tier for tier, track in enumerate(self.criticals) if track.value > 0]
        if not used:
            return 1
        highest, chance = 2 ** (used[-1] + 1), self.criticals[used[-1]].value
        damage, rate = 1 + self.critical_damage.value, self.second_rate.value
        second = 1 + self.second_damage.value
        third = 1 + 2 * curve.third_critical_rate(self.stage)
        worth = (1 - rate) * damage + rate * 2 * (damage + second) * third
        plain = 1 if highest == 2 else highest / 2 * worth
        return chance * highest * worth + (1 - chance) * plain

    def hit(self):
        by_time = curve.stage_after(self.hours)
        grown = math.prod(curve.multiplier(kind, by_time) for kind in curve.STRENGTH if kind != "Attack_Per")
        points = 1 + self.attack_a_point * 0.4 * 5 * (self.level - 1)
        return (curve.base_attack(1) + self.attack.value) * self.critical() * points * grown * curve.owned_multiplier(by_time)

    def spend(self):
        """Always the enhancement that adds most for its price, a hundredth of a row at a time."""
        while self.tracks:
            now = math.log(self.hit())
            best, gain = None, 0
            for track in self.tracks:
                price = max(1, track.price)
                if price > self.gold:
                    continue
                place, level = track.place, track.level
                track.buy(1)
                more = (math.log(self.hit()) - now) / price
                track.place, track.level = place, level
                if more > gain:
                    best, gain = track, more
            if not best:
                return
            steps = max(1, min(10, int(self.gold / 4 / max(1, best.price))))
            self.gold -= max(1, best.price) * steps
            best.buy(steps)

    def kills_a_minute(self, stage, hit):
        health = [float(value) for value in stage["Monster_Hps"].split(",")]
        swings = sum(math.ceil(value / hit) for value in health) / len(health)
        return min(300, 60 * TARGETS / (swings * SECONDS_A_SWING + WALK))

    def earn(self, kills):
        stage = self.stages[self.stage - 1]
        self.gold += kills * stage.Gold_Value
        self.experience += kills * stage.Exp_Value
        while self.level < len(self.levels) and self.experience >= self.levels[self.level - 1].Exp:
            self.experience -= self.levels[self.level - 1].Exp
            self.level += 1

    def fight(self, health, hit):
        """The seconds that a single opponent stands."""
        return health / (hit * curve.SKILLS) * SECONDS_A_SWING

    def climb(self):
        """The tower is tried whenever a floor has become easy; floors open critical tiers."""
        hit = self.hit()
        while self.stage >= TOWER.opens and self.floor < len(self.tower) and self.fight(self.tower[self.floor].Monster_Hp, hit) < 25:
            opened = int(self.tower[self.floor]["Reward_Critical"])
            if opened:
                self.open_criticals = opened - 10000
            self.floor += 1

    def live(self):
        """A boss when it can be beaten, else a while of standing at the stage."""
        self.spend()
        self.climb()
        hit = self.hit()
        fight = self.fight(self.bosses[self.stage - 1].Boss_Hp, hit)
        rate = self.kills_a_minute(self.stages[self.stage - 1], hit)
        if fight < curve.BOSS_LIMIT - 3 and self.stage < len(self.bosses):
            # The first boss of a stage waits for the gauge; later a chain of bosses runs without it.
            gauge = self.stages[self.stage - 1].BossChallenge_KillCount if self.waited or self.stage < 10 else 0
            self.earn(gauge + 20)
            self.hours += (gauge / rate * 60 + BOSS_ENTRANCE + fight) / 3600
            self.stage += 1
            self.waited = False
        else:
            minutes = max(0.1, self.hours * 60 * 0.01)
            self.earn(rate * minutes)
            self.hours += minutes / 60
            self.waited = True


def clock(hours):
    return f"{hours * 60:6.1f} min" if hours < 2 else f"{hours:6.1f} h  " if hours < 48 else f"{hours / 24:6.1f} d  "


def main():
    limit = float(sys.argv[1]) if len(sys.argv) > 1 else 24 * 120
    player = Player(build())
    opening = sorted(ALL, key=lambda content: content.opens)
    wanted = {2, 5, 10, 20, 30} | set(range(curve.STAGES_PER_WORLD, curve.STAGES + 1, curve.STAGES_PER_WORLD))
    print("reached       aimed at      stage  level  floor  attack level  kills/min  hit / curve")
    while player.hours < limit and player.stage < curve.STAGES:
        stage = player.stage
        player.live()
        if player.stage == stage:
            continue
        while opening and opening[0].opens <= player.stage:
            print(f"{clock(player.hours)}                  opens: {opening.pop(0).name[1]}")
        if player.stage in wanted:
            hit = player.hit()
            rate = player.kills_a_minute(player.stages[player.stage - 1], hit)
            print(f"{clock(player.hours)}    {clock(curve.hours_to(player.stage))}    {player.stage:5}  {player.level:5}  "
                  f"{player.floor:5}  {player.attack.level:12.0f}  {rate:9.0f}  {hit / curve.attack_at(player.stage):10.2f}")
    print(f"stage {player.stage} after {clock(player.hours)}")


if __name__ == "__main__":
    main()
