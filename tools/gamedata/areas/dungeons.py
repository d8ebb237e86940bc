"""The step charts of the contents beside the stages. A step asks for the player of the stage that `Content.stage_of` names."""

import contents
import curve
import economy
from areas.monsters import chief_id, lord_id, normal_id, planet_id
from curve import STAGES_PER_WORLD, nice
from goods import Goods
from setting import PLANET_NAMES, planet_called
from stats import Stat
from texts import text
from tunables import tune

BASE = "Data_Id World_Id Stage_Id Limit_Time Stage_Reward_Ids Stage_Reward_Values "
ENTRIES_A_DAY = 2


def world_of(stage):
    return (round(stage) - 1) // STAGES_PER_WORLD + 1


def health(stage, factor=1):
    return nice(curve.monster_health(stage) * factor, 3)


def duel(stage, seconds):
    return nice(curve.target(stage, seconds), 3)


def attack(stage, factor=1):
    return nice(curve.monster_attack(stage) * factor, 3)


def boss_attack(stage):
    return nice(curve.boss_attack(stage), 3)


# The wagon: how many waves he drives off in a day, each of which is a draw, and how often one of them is a key to each of
# the four places that have keys.
KEY_RATE = 0.005
OPENED_BY_KEYS = (Goods.WeaponArmorStone, Goods.SuitStone, Goods.WingStone, Goods.SkillStoneFire, Goods.SkillStoneFrozen,
                  Goods.SkillStoneHoly, Goods.SkillStoneDark)


def wave_draws_a_day(stage):
    return max(100, ENTRIES_A_DAY * stage / 5)


def run_pays(goods, stage):
    """What one of the day's entries brings."""
    found = KEY_RATE * (wave_draws_a_day(stage) - 100) if goods in OPENED_BY_KEYS else 0
    return max(1, nice(economy.per_day(goods, stage) / (ENTRIES_A_DAY + found)))


class Steps:
    """A step chart: fills the columns that all of them share."""

    def __init__(self, game, key, content, columns, limit=30):
        self.chart = game.chart(key, BASE + columns)
        self.content = content
        self.limit = limit

    def __iter__(self):
        return ((step, self.content.stage_of(step)) for step in range(1, self.content.steps + 1))

    def add(self, step, rewards, **cells):
        cells = {"Data_Id": step, "Stage_Id": step, "World_Id": self.content.world, "Limit_Time": self.limit,
                 "Stage_Reward_Ids": [int(goods) for goods, _ in rewards],
                 "Stage_Reward_Values": [value for _, value in rewards]} | cells
        self.chart.add(**cells)


def build(game):
    tower(game)
    underworld(game)
    universe(game)
    waves(game)
    world_boss(game)
    atlas(game)
    accessories(game)
    equipment(game)
    skills(game)
    partners(game)
    body_and_runes(game)
    soot_camp(game)
    penetration(game)


# Floors of the tower that open the critical tiers x4 to x2048; x2 is open from the start.
def critical_floor(tier):
    """Tier 0 is x2. Each tier opens where the curve counts on it."""
    if tier == 0:
        return 0
    wanted = curve.critical_opens(tier)
    return next(floor for floor in range(1, contents.TOWER.steps + 1) if contents.TOWER.stage_of(floor) >= wanted)


def tower(game):
    steps = Steps(game, "TowerChart", contents.TOWER, "Tower_Id Monster_Id Monster_Hp Monster_Attack Reward_Critical")
    opened = {critical_floor(tier): 10001 + tier for tier in range(1, 11)}
    for floor, stage in steps:
        lord = floor % 10 == 0
        rewards = [(Goods.Jewel, 100 if lord else 30), (Goods.AwakeningDice, nice(economy.per_day(Goods.AwakeningDice, stage) / 20))]
        if lord:
            rewards.append((Goods.ComputerFrag, run_pays(Goods.ComputerFrag, stage)))
        steps.add(floor, rewards, Tower_Id=floor, Monster_Id=lord_id(world_of(stage)) if lord else chief_id(world_of(stage)),
                  Monster_Hp=duel(stage, 16 if lord else 10), Monster_Attack=boss_attack(stage), Reward_Critical=opened.get(floor, 0))
    tune("DungeonTower_Max_Step", contents.TOWER.steps)


def underworld(game):
    steps = Steps(game, "UnderWorldChart", contents.UNDERWORLD,
                  "Stage_Level Monster_Id Monster_Hp Monster_Attack Monster_Spawn_Counts Icon")
    essences = (Goods.FlameEssence, Goods.WindEssence, Goods.DawnEssence, Goods.EarthenEssence, Goods.VegetationEssence)
    for step, stage in steps:
        count = 4 if step % 10 else 1
        essence = essences[step % 5]
        # Each step pays once: most of what is used until the next with the same essence (the last five pay like those
        # before them). The road drops the rest.
        following = min(step + 5, contents.UNDERWORLD.steps)
        since, until = (curve.days_to(contents.UNDERWORLD.stage_of(at)) for at in (following - 5, following))
        days = 0.05 + 0.7 * (until - since)
        steps.add(step, [(Goods.Jewel, 20), (essence, economy.price(essence, stage, days))], Stage_Level=step, Monster_Id=12081,
                  Monster_Hp=duel(stage, 14 / count), Monster_Attack=boss_attack(stage), Monster_Spawn_Counts=count,
                  Icon="Content_Below")
    tune("DungeonUnderWorld_Max_Step", contents.UNDERWORLD.steps)


PLANET_STEPS = 20
SLOT_STEPS = {2: 1, 5: 2, 8: 3, 11: 4, 14: 5, 17: 6, 20: 7}


def planet_stage(planet, step=1):
    """The stage whose player clears the step; the planets follow one another from the universe's opening to the last stage."""
    walked = (planet - 1 + (step - 1) / PLANET_STEPS) / len(PLANET_NAMES)
    return contents.UNIVERSE.opens + (curve.STAGES - contents.UNIVERSE.opens) * walked


def universe(game):
    chart = game.chart("UniverseChart", BASE + "TextCode_Name Universe_Type Stage_Level Monster_Id Monster_Hp Monster_Attack "
                       "Reward_Slot Reward_Stat_Id Reward_Stat_Value Reward_Ids Reward_Values")
    # All planets together raise the stat to what the curve expects; each step that opens no slot gives the same share.
    giving = len(PLANET_NAMES) * (PLANET_STEPS - len(SLOT_STEPS))
    share = float(f"{curve.bonus('UniverseAttack_Per', curve.STAGES) / giving:.3g}")
    row = 0
    for planet, name in enumerate(PLANET_NAMES, 1):
        title = text(f"Universe_Name_{planet}", *name)
        if planet > 1:
            before = PLANET_NAMES[planet - 2]
            text(f"Universe_Lock_{planet}", f"먼저 {before[0]}의 등불을 모두 켜야 합니다.", f"Relight every lamp of {planet_called(planet - 1)} first.",
                 f"先に{before[2]}の灯をすべてともしてください。", f"請先點亮{before[3]}的所有燈火。")
        else:
            text("Universe_Lock_1", "아직 갈 수 없습니다.", "Out of reach for now.", "まだ行けません。", "暫時無法前往。")
        for step in range(1, PLANET_STEPS + 1):
            row += 1
            stage, slot = planet_stage(planet, step), SLOT_STEPS.get(step, 0)
            dice = nice(economy.per_day(Goods.GoldenDice, stage) / 4)
            chart.add(Data_Id=row, World_Id=contents.UNIVERSE.world, Stage_Id=row, Limit_Time=30,
                      Stage_Reward_Ids=int(Goods.GoldenDice), Stage_Reward_Values=dice, TextCode_Name=title, Universe_Type=planet,
                      Stage_Level=step, Monster_Id=planet_id(planet), Monster_Hp=duel(stage, 14), Monster_Attack=boss_attack(stage),
                      Reward_Slot=slot, Reward_Stat_Id=0 if slot else int(Stat.UniverseAttack_Per),
                      Reward_Stat_Value=0 if slot else share, Reward_Ids=[int(Goods.Jewel), int(Goods.GoldenDice)],
                      Reward_Values=[50, dice])


# The wagon: each run lasts as long as waves die faster than the clock runs.
def waves(game):
    steps = Steps(game, "DungeonWaveChart", contents.CREATOR, "Monster_Id Monster_Respawns Monster_Hp")
    for wave, _ in steps:
        stage = contents.CREATOR.opens + 5 * (wave - 1)
        beyond = 1.03 ** max(0, stage - curve.STAGES)
        steps.add(wave, [(Goods.Jewel, 10)], Monster_Id=12091, Monster_Respawns=min(12, 6 + wave // 20),
                  Monster_Hp=health(min(stage, curve.STAGES), 0.6 * beyond))
    rates = {Goods.Gold: 0.3, Goods.Jewel: 0.3, Goods.VorqPoint: 0.38, Goods.DungeonWeaponTicket: KEY_RATE,
             Goods.DungeonSuitTicket: KEY_RATE, Goods.DungeonWingTicket: KEY_RATE, Goods.DungeonSkillTicket: KEY_RATE}
    tune("Wave_Reward_Ids", [int(goods) for goods in rates])
    tune("Wave_Reward_Rates", list(rates.values()))
    for bucket in range(100, curve.ROAD + 100, 100):
        points = economy.per_day(Goods.VorqPoint, bucket) / (rates[Goods.VorqPoint] * wave_draws_a_day(bucket))
        tune(f"Wave_Reward_Values_{bucket}", [curve.gold_price(bucket, 1), nice(30 + bucket / 20), nice(points), 1, 1, 1, 1])


def tiers(game, key, content, prefix, opens):
    """Damage decides the tier; the rows of one tier are its rewards, each from its stage on."""
    chart = game.chart(key, BASE + f"{prefix}_Id {prefix}_Damage Reward_Id Reward_Value")
    for step in range(1, content.steps + 1):
        stage, above = content.stage_of(step), content.stage_of(step + 1)
        for goods in (goods for goods, opened in opens.items() if stage >= opened):
            value = nice(200 + stage / 2) if goods == Goods.Jewel else run_pays(goods, stage)
            chart.add(Data_Id=step, World_Id=content.world, Stage_Id=step, Limit_Time=30, Stage_Reward_Ids=int(goods),
                      Stage_Reward_Values=value, Reward_Id=int(goods), Reward_Value=value, **{
                          f"{prefix}_Id": step, f"{prefix}_Damage": duel(above, 40) * (1 if step < content.steps else 100)})


def world_boss(game):
    opens = {Goods.Jewel: 0, Goods.AwakeningDice: 0, Goods.ComputerFrag: 0, Goods.Clover: 200, Goods.GoldenDice: 350,
             Goods.SuperAwakenDice: 450, Goods.SuperAwakenBlackDice: 450}
    tiers(game, "WorldBossChart", contents.WORLD_BOSS, "WorldBoss", opens)
    tune("WorldBoss_Monster_Id", 12601)


def atlas(game):
    tiers(game, "AtlasChart", contents.ATLAS, "Atlas", {Goods.AtlasSweat: 0, Goods.StarUpgradePoint: 500})


# Chances of a line of grade D to SS at the first and at the last step of the maze.
MAZE_FIRST = (0.55, 0.28, 0.12, 0.04, 0.009, 0.001)
MAZE_LAST = (0.05, 0.15, 0.3, 0.3, 0.15, 0.05)


def accessories(game):
    steps = Steps(game, "AccDungeonChart", contents.ACCESSORY, "Monster_Hp Boss_Monster_Hp Monster_Attack Boss_Monster_Attack "
                  "Normal_Monster_Ids Boss_Monster_Ids " + " ".join(f"Grade_{grade}_Percent" for grade in range(1, 7)) +
                  " Default_Ring_Grade")
    for step, stage in steps:
        walked = (step - 1) / (contents.ACCESSORY.steps - 1)
        rates = [round(first + (last - first) * walked, 4) for first, last in zip(MAZE_FIRST, MAZE_LAST)]
        rates[0] = round(1 - sum(rates[1:]), 4)
        world = world_of(stage)
        steps.add(step, [(Goods.AccStone, run_pays(Goods.AccStone, stage))], Monster_Hp=health(stage, 2),
                  Boss_Monster_Hp=duel(stage, 12), Monster_Attack=attack(stage), Boss_Monster_Attack=boss_attack(stage),
                  Normal_Monster_Ids=[normal_id(world, kind) for kind in range(3)],
                  Boss_Monster_Ids=[chief_id(world), lord_id(world)], Default_Ring_Grade=1 + (step - 1) // 5,
                  **{f"Grade_{grade}_Percent": rate for grade, rate in enumerate(rates, 1)})
    tune("Acc_Open_Level", curve.unlock_level(contents.ACCESSORY.opens))


def equipment(game):
    smithy = Steps(game, "DungeonWeaponChart", contents.WEAPON,
                   "Monster_Id Monster_Hp Monster_Attack BossChallenge_KillCount Boss_Id Boss_Hp Boss_Attack", limit=60)
    for step, stage in smithy:
        smithy.add(step, [(Goods.WeaponArmorStone, run_pays(Goods.WeaponArmorStone, stage)), (Goods.Gold, curve.gold_price(stage, 10))],
                   Monster_Id=12001, Monster_Hp=health(stage), Monster_Attack=attack(stage, 0.5), BossChallenge_KillCount=12,
                   Boss_Id=12002, Boss_Hp=duel(stage, 12), Boss_Attack=boss_attack(stage))
    workshop = Steps(game, "DungeonSuitChart", contents.SUIT, "Wave1_Monster_Id Wave1_Monster_Hp Wave1_Monster_Attack "
                     "Wave1_Monster_Respawn Wave2_Monster_Id Wave2_Monster_Hp Wave2_Monster_Attack", limit=60)
    for step, stage in workshop:
        workshop.add(step, [(Goods.SuitStone, run_pays(Goods.SuitStone, stage))], Wave1_Monster_Id=12011,
                     Wave1_Monster_Hp=health(stage, 1.5), Wave1_Monster_Attack=attack(stage), Wave1_Monster_Respawn=6,
                     Wave2_Monster_Id=[12012] * 3, Wave2_Monster_Hp=health(stage, 0.7), Wave2_Monster_Attack=attack(stage, 0.5))
    belfry = Steps(game, "DungeonWingChart", contents.WING, "Monster_Ids Monster_Respawns Monster_Hps", limit=60)
    for step, stage in belfry:
        belfry.add(step, [(Goods.WingStone, run_pays(Goods.WingStone, stage))], Monster_Ids=[12021, 12022],
                   Monster_Respawns=[6, 2], Monster_Hps=[health(stage, 0.8)])
    for name, content in (("Weapon", contents.WEAPON), ("Suit", contents.SUIT), ("Wing", contents.WING)):
        tune(f"Dungeon{name}_Max_Step", content.steps)


HEARTHS = [("불의 화로", "Hearth of Fire", "火の炉", "火之爐"), ("물의 화로", "Hearth of Water", "水の炉", "水之爐"),
           ("빛의 화로", "Hearth of Light", "光の炉", "光之爐"), ("그늘의 화로", "Hearth of Shade", "影の炉", "影之爐")]


def skills(game):
    chart = game.chart("DungeonSkillChart", BASE + "TextCode_Name Stage_Level Stage_Type Monster_Id Monster_Attack Monster_Hp")
    content, row = contents.SKILL, 0
    for element, name in enumerate(HEARTHS, 1):
        title = text(f"Hearth_Name_{element}", *name)
        for level in range(1, content.steps + 1):
            row += 1
            stage, stone = content.stage_of(level), Goods.SkillStoneFire + element - 1
            chart.add(Data_Id=row, World_Id=content.world, Stage_Id=row, Limit_Time=30, Stage_Reward_Ids=int(stone),
                      Stage_Reward_Values=run_pays(stone, stage), TextCode_Name=title, Stage_Level=level, Stage_Type=element,
                      Monster_Id=12030 + element, Monster_Attack=boss_attack(stage), Monster_Hp=duel(stage, 14))
    tune("DungeonSkill_Max_Step", content.steps)


def partners(game):
    steps = Steps(game, "DungeonPartnerChart", contents.PARTNER, "Monster_Ids Monster_Respawns Monster_Respawn_Rates Monster_Hps "
                  "Monster_Attacks Wave_Killcount Reward_Ids Reward_Values Icon", limit=45)
    for step, stage in steps:
        food = run_pays(Goods.PartnerFood, stage)
        steps.add(step, [(Goods.PartnerFood, food)], Monster_Ids=[12041, 12042], Monster_Respawns=4,
                  Monster_Respawn_Rates=[1, 0.2], Monster_Hps=health(stage), Monster_Attacks=attack(stage, 0.7), Wave_Killcount=30,
                  Reward_Ids=[int(Goods.PartnerFood), int(Goods.Jewel)], Reward_Values=[food, 50], Icon="Content_Hill")
    tune("DungeonPartner_Max_Step", contents.PARTNER.steps)


def body_and_runes(game):
    columns = "Monster_Ids Monster_Respawns Monster_Hps Monster_Attacks"
    for key, content, goods, monsters, counts in (
            ("DungeonBodyChart", contents.BODY, Goods.BodyFrag, (12051, 12052, 12053), (8, 1, 1)),
            ("DungeonRuneChart", contents.RUNE, Goods.RuneFrag, (12061, 12062, 12063), (6, 1, 3))):
        steps = Steps(game, key, content, columns, limit=60)
        for step, stage in steps:
            last = duel(stage, 10 / counts[2])
            steps.add(step, [(goods, run_pays(goods, stage))], Monster_Ids=monsters, Monster_Respawns=counts,
                      Monster_Hps=[health(stage), health(stage, 0.7), last],
                      Monster_Attacks=[attack(stage), attack(stage, 0.5), boss_attack(stage)])
    tune("Body_Max_Step", contents.BODY.steps)
    tune("Rune_Max_Step", contents.RUNE.steps)


def soot_camp(game):
    """The first victory over a step pays soot hearts, later ones soot tears, of which two hundred make a heart."""
    steps = Steps(game, "DungeonOrcChart", contents.ORC, "Monster_Id Monster_Attack Monster_Hp Clear_Reward_Ids Clear_Reward_Values "
                  "Repeat_Clear_Reward_Ids Repeat_Clear_Reward_Values")
    for step, stage in steps:
        tears = run_pays(Goods.OrcTear, stage)
        steps.add(step, [(Goods.OrcTear, tears)], Monster_Id=12071, Monster_Attack=boss_attack(stage), Monster_Hp=duel(stage, 14),
                  Clear_Reward_Ids=int(Goods.OrcSoul), Clear_Reward_Values=3 + step // 20, Repeat_Clear_Reward_Ids=int(Goods.OrcTear),
                  Repeat_Clear_Reward_Values=tears)
    tune("Orc_Max_Step", contents.ORC.steps)


def penetration(game):
    steps = Steps(game, "DungeonPenetChart", contents.PENETRATION, "Monster_Attack Monster_Hp Clear_Reward_Goods_Ids "
                  "Clear_Reward_Goods_Values Clear_Reward_Stat_Ids Clear_Reward_Stat_Values", limit=60)
    share = float(f"{curve.bonus('PenetDamage_Per', curve.STAGES) / contents.PENETRATION.steps:.3g}")
    for step, stage in steps:
        emblems = run_pays(Goods.Emblem, stage)
        steps.add(step, [(Goods.Emblem, emblems)], Monster_Attack=attack(stage, 0.1), Monster_Hp=health(stage, 0.5),
                  Clear_Reward_Goods_Ids=int(Goods.Emblem), Clear_Reward_Goods_Values=emblems,
                  Clear_Reward_Stat_Ids=int(Stat.PenetDamage_Per), Clear_Reward_Stat_Values=share)
    tune("Penet_Dungeon_Monster_Count", 120)
