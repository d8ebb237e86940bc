"""WorldChart, StageChart and StageBossChart: the Long Road and the doors beside it."""

import contents
import curve
import economy
from areas.monsters import chief_id, lord_id, normal_id
from curve import ROAD, STAGES_PER_WORLD, nice
from goods import Goods
from setting import WORLDS
from texts import text

# How many of each kind stand on the field, and how much more than the plain kind each endures.
COUNTS = (7, 6, 4)
TOUGHNESS = (1, 1.2, 1.5)

# What kills can drop beside gold and experience. The second place is kept for events.
EVENT_DROP = 1 / 60
KILLS_PER_HOUR = curve.KILLS_PER_MINUTE * 60
KILLS_PER_DAY = KILLS_PER_HOUR * 4
ESSENCES = (Goods.FlameEssence, Goods.WindEssence, Goods.DawnEssence, Goods.EarthenEssence, Goods.VegetationEssence)


def build(game):
    build_worlds(game)
    build_stages(game)
    build_bosses(game)


def build_worlds(game):
    chart = game.chart(
        "WorldChart",
        "Data_Id TextCode_Name TextCode_Desc World_Id World_Type DungeonType World_Resource Sort World_Reward Entry_Goods_Id "
        "Daily_Charge Daily_Charge_Limit Open Stage_Limit Icon Monster_Type",
        {"DungeonType": 0, "World_Reward": 0, "Entry_Goods_Id": 0, "Daily_Charge": 0, "Daily_Charge_Limit": 0, "Open": 1,
         "Stage_Limit": 0})
    for number, world in enumerate(WORLDS, 1):
        chart.add(Data_Id=number, TextCode_Name=text(f"World_Name_{number}", *world.name),
                  TextCode_Desc=text(f"World_Desc_{number}", *world.mood), World_Id=number, World_Type=1,
                  World_Resource=f"World_{number:02}", Sort=number, World_Reward=1350 + 250 * number,
                  Icon=f"Monster_Icon_{number:02}", Monster_Type=[1, 2])
    sort = {content.world: place for place, content in enumerate(contents.ALL, 101)}
    for content in sorted(contents.ALL, key=lambda content: content.world):
        number = content.world
        chart.add(Data_Id=number, TextCode_Name=text(f"World_Name_{number}", *content.name),
                  TextCode_Desc=text(f"World_Desc_{number}", *content.desc), World_Id=number,
                  World_Type=content.world_type, DungeonType=content.dungeon, World_Resource=content.resource,
                  Sort=sort[number], Entry_Goods_Id=int(content.entry), Daily_Charge=content.daily,
                  # Duels and raids are the day's: who stayed away finds no heap of them.
                  Daily_Charge_Limit=content.daily if content.world_type > 2 else 0,
                  Stage_Limit=content.opens, Icon=content.icon, Monster_Type=content.monsters)


def drops(stage, world):
    """Whetstones everywhere, the event's goods while one runs, and from the third world on an essence. They take turns from
    stage to stage: in the last worlds, which take weeks, none of them is missing."""
    found = [Goods.WeaponArmorStone, Goods.EventGoods]
    chances = [economy.per_day(Goods.WeaponArmorStone, stage) / 4 / KILLS_PER_DAY, EVENT_DROP]
    if world > 2:
        essence = ESSENCES[stage % len(ESSENCES)]
        found.append(essence)
        chances.append(5 * economy.per_day(essence, stage) / KILLS_PER_HOUR)
    return [int(goods) for goods in found], [float(f"{min(1, chance):.2g}") for chance in chances]


FIRST_HOUR = 160  # stages


def kills_to_boss(stage):
    """More from stage to stage in the first hour. Later he has half an hour a day, and soon stands before the boss."""
    return min(40, 8 + stage // 2) if stage < FIRST_HOUR else 25


def build_stages(game):
    chart = game.chart("StageChart", "Data_Id Stage_Id World_Id Stage_Number Monster_Ids Monster_Hps Monster_Attack "
                       "Monster_Spawn_Counts RespawnTime BossChallenge_KillCount Gold_Value Exp_Value DropItem_Ids DropItem_Value "
                       "DropItem_Rates")
    for stage in range(1, ROAD + 1):
        world, number = (stage - 1) // STAGES_PER_WORLD + 1, (stage - 1) % STAGES_PER_WORLD + 1
        # The plated kind waits some way into each world.
        kinds = range(2 if number <= 10 else 3)
        found, chances = drops(stage, world)
        chart.add(Data_Id=stage, Stage_Id=stage, World_Id=world, Stage_Number=number,
                  Monster_Ids=[normal_id(world, kind) for kind in kinds],
                  Monster_Hps=[nice(curve.monster_health(stage) * TOUGHNESS[kind], 3) for kind in kinds],
                  Monster_Attack=[nice(curve.monster_attack(stage) * TOUGHNESS[kind], 3) for kind in kinds],
                  Monster_Spawn_Counts=[COUNTS[kind] for kind in kinds], RespawnTime=[2.5 for _ in kinds],
                  BossChallenge_KillCount=kills_to_boss(stage), Gold_Value=nice(curve.gold_per_kill(stage), 3),
                  Exp_Value=nice(curve.experience_per_kill(stage), 3), DropItem_Ids=found, DropItem_Value=[1 for _ in found],
                  DropItem_Rates=chances)


def build_bosses(game):
    chart = game.chart("StageBossChart", "Data_Id Stage_Id Boss_Id Boss_Hp Boss_Attack Limit_Time Reward_Ids Reward_Values")
    health = 0
    for stage in range(1, ROAD + 1):
        world, last = (stage - 1) // STAGES_PER_WORLD + 1, stage % STAGES_PER_WORLD == 0
        # Never weaker than the one before: beyond the lord of a world the climb is flat for a while.
        health = max(nice(curve.boss_health(stage), 3), nice(1.01 * health, 3))
        # Gold as from twenty kills, and no jewels: walking the road again must not pay better than standing at its end.
        chart.add(Data_Id=stage, Stage_Id=stage, Boss_Id=lord_id(world) if last else chief_id(world),
                  Boss_Hp=health, Boss_Attack=nice(curve.boss_attack(stage), 3),
                  Limit_Time=curve.BOSS_LIMIT, Reward_Ids=int(Goods.Gold),
                  Reward_Values=nice(20 * curve.gold_per_kill(stage)))
