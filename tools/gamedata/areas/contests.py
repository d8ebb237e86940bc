"""What players measure themselves by: the guild's raid and contest, the arena, leaderboards and the standing events."""

import contents
import curve
from areas.dungeons import boss_attack, duel
from areas.levels import RANKS
from curve import ROAD, STAGES, STAGES_PER_WORLD, nice
from goods import Goods
from stats import Stat
from texts import text
from tunables import tune


def build(game):
    raid(game)
    colossus(game)
    arena(game)
    leaderboards(game)
    standing_events(game)
    daily_reach()


RAID_SECONDS = 150


def raid(game):
    content = contents.GUILD_RAID
    chart = game.chart("GuildRaidChart", "Data_Id World_Id Stage_Id Limit_Time Stage_Reward_Ids Stage_Reward_Values GuildRaid_Id "
                       "Monster_Ids Monster_Attack Monster_Hp")
    for step in range(1, content.steps + 1):
        stage = content.stage_of(step)
        # Alone it takes all the time there is; every guild mate beside the hero shortens it.
        chart.add(Data_Id=step, World_Id=content.world, Stage_Id=step, Limit_Time=RAID_SECONDS,
                  Stage_Reward_Ids=[int(Goods.BlackMarket), int(Goods.Jewel)], Stage_Reward_Values=[10 + step, 100 + 10 * step],
                  GuildRaid_Id=step, Monster_Ids=[12604, 12605], Monster_Attack=boss_attack(stage), Monster_Hp=duel(stage, 120))
    tune("GuildRaid_Max_Step", content.steps)


# The colossus: a member's damage reaches steps of score, the guild's sum of scores reaches a bonus for all.
SCORE_A_STEP = 10
MEMBERS = 9


def colossus(game):
    content = contents.GUILD_DPS
    steps = game.chart("PersonalDPSChart", "Data_Id PersonalDPS_Id PersonalDPS_Damage Score Reward_Ids Reward_Values")
    for step in range(1, content.steps + 1):
        steps.add(Data_Id=step, PersonalDPS_Id=step, PersonalDPS_Damage=duel(content.stage_of(step), 30), Score=SCORE_A_STEP * step,
                  Reward_Ids=int(Goods.Jewel), Reward_Values=50 + 5 * step)
    chart = game.chart("GuildDPSChart", "Data_Id World_Id Stage_Id Limit_Time Stage_Reward_Ids Stage_Reward_Values GuildDPS_Id Monster_Id "
                       "Need_Score Reward_Stat_Id Reward_Stat_Value")
    tiers = 40
    top = SCORE_A_STEP * content.steps * MEMBERS
    for tier in range(1, tiers + 1):
        chart.add(Data_Id=tier, World_Id=content.world, Stage_Id=tier, Limit_Time=60, Stage_Reward_Ids=int(Goods.Jewel),
                  Stage_Reward_Values=100, GuildDPS_Id=tier, Monster_Id=12602, Need_Score=nice(top * (tier / tiers) ** 1.5, 3),
                  Reward_Stat_Id=int(Stat.GuildContentDamage_Per), Reward_Stat_Value=round(0.05 * tier, 2))


TIERS = [(("반딧불", "Firefly", "蛍", "螢火"), 1), (("촛불", "Candle", "蝋燭", "燭火"), 2), (("등불", "Lamp", "灯火", "燈火"), 3),
         (("횃불", "Torch", "松明", "火炬"), 4), (("봉화", "Beacon", "烽火", "烽火"), 5), (("별빛", "Starlight", "星明かり", "星光"), 6)]
RANKS_A_TIER = 4
ROMAN = ("I", "II", "III", "IV")


def arena(game):
    chart = game.chart("PvPGradeChart", "Data_Id World_Id Stage_Id Limit_Time Stage_Reward_Ids Stage_Reward_Values PvP_Grade_Id Icon "
                       "Monster_Id Tier_Name_String Tier_Score_Condition Reward_Stat_Id Reward_Stat_Value Victory_Reward_Score "
                       "Lose_Reward_Score")
    number = 0
    for name, tier in TIERS:
        for rank in range(RANKS_A_TIER):
            number += 1
            title = text(f"PvP_Tier_{number}", *(f"{part} {ROMAN[RANKS_A_TIER - 1 - rank]}" for part in name))
            # Wins pay more than losses cost until the upper tiers, where both are even.
            chart.add(Data_Id=number, World_Id=contents.ARENA.world, Stage_Id=number, Limit_Time=10, Stage_Reward_Ids=int(Goods.Jewel),
                      Stage_Reward_Values=20 * number, PvP_Grade_Id=number, Icon=f"Icon_Tier_{tier}", Monster_Id=12701,
                      Tier_Name_String=title, Tier_Score_Condition=nice(12 * (number - 1) ** 1.6, 2) if number > 1 else 0,
                      Reward_Stat_Id=int(Stat.PvPDamage_Per), Reward_Stat_Value=round(curve.bonus("PvPDamage_Per", STAGES) / 44, 4),
                      Victory_Reward_Score=[8, 12], Lose_Reward_Score=[-2 * tier, -tier])


STAGE, COMBAT_POWER, WORLD_BOSS, GUILD_BOSS, GUILD_DPS, NEWCOMER, RISE = range(1, 8)
# Last rank of each tier, and its part of the first one's jewels.
RANK_TIERS = [(1, 1), (2, 0.8), (3, 0.7), (10, 0.5), (50, 0.3), (100, 0.2), (500, 0.1), (1000, 0.05)]


def leaderboards(game):
    chart = game.chart("RankingRewardChart", "Data_Id TextCode_Name Rank_Id Rank Rank_Type Rank_Sub Reward_Ids Reward_Values")
    first, names = 1, {}
    for last, _ in RANK_TIERS:
        places = str(last) if first == last else f"{first}~{last}"
        names[last] = text(f"Name_RankTier_{last}", f"{places}위", f"Rank {places}", f"{places}位", f"第{places}名")
        first = last + 1
    boards = [(WORLD_BOSS, 0, 10000), (GUILD_BOSS, 0, 8000), (NEWCOMER, 0, 3000)]
    boards += [(RISE, band, 2000 + 500 * band) for band in range(1, 11)]
    row = 0
    for kind, band, jewels in boards:
        for rank, part in RANK_TIERS:
            row += 1
            chart.add(Data_Id=row, TextCode_Name=names[rank], Rank_Id=row, Rank=rank, Rank_Type=kind, Rank_Sub=band,
                      Reward_Ids=[int(Goods.Jewel), int(Goods.AwakeningDice)], Reward_Values=[nice(jewels * part), nice(jewels * part / 5)])


def standing_events(game):
    """Goals of the events that never end: stages, ranks and combat power. The kinds are events 2, 3 and 4."""
    chart = game.chart("EventStageChart", "Data_Id EventStage_Id Index Goal Reward_Ids Reward_Values Target_Event_Id")
    row = 0
    for index, goal in enumerate([10, 25] + list(range(STAGES_PER_WORLD, STAGES + 1, STAGES_PER_WORLD)), 1):
        row += 1
        chart.add(Data_Id=row, EventStage_Id=row, Index=index, Goal=goal, Reward_Ids=[int(Goods.Jewel), int(Goods.AwakeningDice)],
                  Reward_Values=[300 + 100 * index, 50 * index], Target_Event_Id=2)
    for rank in range(1, len(RANKS) + 1):
        row += 1
        chart.add(Data_Id=row, EventStage_Id=row, Index=rank, Goal=rank, Reward_Ids=[int(Goods.Jewel), int(Goods.WeaponArmorStone)],
                  Reward_Values=[500 * rank, 500 * rank], Target_Event_Id=3)
    chart = game.chart("EventDpsChart", "Data_Id Index Goal Reward_Ids Reward_Values Target_Event_Id")
    for index in range(1, 41):
        chart.add(Data_Id=index, Index=index, Goal=nice(curve.combat_power(25 * index), 1), Reward_Ids=int(Goods.Jewel),
                  Reward_Values=200 + 20 * index, Target_Event_Id=4)


def daily_reach():
    """Jewels of each day for the highest stage, by bands of a hundred."""
    for last in range(100, ROAD + 100, 100):
        tune(f"DailyReachReward_Values_{last}", 300 + 2 * last)
