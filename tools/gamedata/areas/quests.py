"""The guide quests, which lead a new player through the game one system at a time, and the missions of every day."""

import contents
from areas.boxes import CASE, CHEST
from economy import price
from goods import Goods
from tasks import (AUTO, BLESSING, BOSS, CLEAR, ENTER, EQUIP, EQUIP_SKILL, ETC, GEAR, KILL, LEVEL, MENU, MERGE, MISSION,
                   PLAY, POINTS, SKILL_LEVEL, SPEND, STAGE,
                   SUMMON, UPGRADE, USE, task)
from things import picture

JEWEL = Goods.Jewel
DASH, CHALK_CIRCLE, EMBER_RING = 20051, 20009, 20001

# Menus that a quest opens by becoming the current one.
CHARACTER, SKILL, EQUIPMENT, SUMMONS, DUNGEON = 1, 2, 3, 4, 5
MISSIONS, PASS, RANKING, COLLECTION, WALK = 7, 9, 10, 15, 26


def opening(content, reward, amount, prize, worth):
    """The stage where a place opens pays the way in, too: who has been there already may have no ticket left today."""
    return ((STAGE, 1, content.opens, (reward, content.entry), (amount, 1), 0),
            (ENTER, content.dungeon, 1, prize, worth, 0))


def thread(amount):
    """With a key to more of it: who buys a suit with the thread has none left to enhance one."""
    return (Goods.SuitStone, contents.SUIT.entry), (amount, 1)


# The first steps: action, target, goal, reward, amount, menu that opens with the quest.
# The program itself knows two of them: quest 4 teaches the dash, and before quest 13 skills are not cast by themselves.
# Quests above 22 no longer mark contents in the entry hall, so every early content comes before.
FIRST_STEPS = [
    (KILL, 1, 6, JEWEL, 100, 0),  # before the first boss, and their gold pays for the next step
    (UPGRADE, 1, 5, JEWEL, 100, CHARACTER),
    (BOSS, 1, 1, DASH, 1, 0),
    (AUTO, 1, 1, JEWEL, 200, 0),
    (SUMMON, 1, 10, JEWEL, 200, SUMMONS),
    (EQUIP, 1, 1, Goods.WeaponArmorStone, 500, EQUIPMENT),
    (GEAR, 1, 5, JEWEL, 200, 0),
    (SUMMON, 2, 10, Goods.WeaponArmorStone, 100, 0),
    (EQUIP, 2, 1, EMBER_RING, 1, 0),
    (EQUIP_SKILL, 1, 1, Goods.SkillStoneFire, 100, SKILL),
    (SKILL_LEVEL, 1, 3, JEWEL, 200, 0),
    (STAGE, 1, contents.TOWER.opens, JEWEL, 300, 0),
    (AUTO, 2, 1, JEWEL, 300, 0),
    (ENTER, contents.TOWER.dungeon, 1, Goods.AwakeningDice, 200, DUNGEON),
    (POINTS, 1, 20, JEWEL, 300, 0),
    *opening(contents.CREATOR, JEWEL, 300, JEWEL, 200),
    *opening(contents.WEAPON, JEWEL, 200, Goods.WeaponArmorStone, 300),
    (MERGE, 1, 2, CHEST + 2, 1, 0),
    *opening(contents.WORLD_BOSS, JEWEL, 400, Goods.ComputerFrag, 20),
    (POINTS, 2, 20, JEWEL, 200, 0),
    (MENU, 3, 1, Goods.WingStone, 300, MISSIONS),  # steps of wings that have risen far cost more and often fail
    (GEAR, 4, 3, Goods.WingStone, 100, 0),
    *opening(contents.SUIT, JEWEL, 400, Goods.SuitStone, 300),
    (CLEAR, contents.TOWER.dungeon, 5, Goods.SuitStone, 300, 0),
    (EQUIP, 3, 1, JEWEL, 300, 0),
    (SUMMON, 3, 3, JEWEL, 300, 0),
    (MENU, 11, 1, JEWEL, 300, COLLECTION),
    *opening(contents.WING, JEWEL, 400, Goods.WingStone, 300),
    (MENU, 5, 1, JEWEL, 300, PASS),
    (MERGE, 2, 2, CASE + 2, 1, 0),
    (STAGE, 1, contents.ARENA.opens, JEWEL, 500, 0),
    (MENU, 6, 1, JEWEL, 300, RANKING),
    (STAGE, 1, 50, CHALK_CIRCLE, 6, 0),
    (ETC, 3, 1, JEWEL, 500, 0),
    *opening(contents.SKILL, JEWEL, 500, Goods.SkillStoneFire, 300),
    (BLESSING, 1, 1, Goods.Shoes, 10, WALK),
    (POINTS, 5, 1, JEWEL, 500, 0),  # the first rank opens all that is about partners
    *opening(contents.PARTNER, JEWEL, 500, Goods.PartnerSummon, 10),
    (SUMMON, 6, 10, Goods.PartnerFood, 300, 0),
    (STAGE, 1, 78, JEWEL, 500, 0),
    (CLEAR, contents.TOWER.dungeon, 8, Goods.AwakeningDice, 200, 0),  # opens the second suit: the first may be complete
    (STAGE, 1, 85, *thread(300), 0),
    (GEAR, 3, 5, JEWEL, 500, 0),
    (STAGE, 1, 92, Goods.WeaponArmorStone, 500, 0),
    (GEAR, 2, 10, JEWEL, 500, 0),
    (STAGE, 1, 100, Goods.VorqPoint, 500, 0),
    (POINTS, 2, 500, Goods.AwakeningDice, 200, 0),  # opens the first slot to awaken
    (USE, 1, int(Goods.AwakeningDice), CHEST + 3, 1, 0),
]

# After that every few stages bring three quests: the stages themselves, one thing to grow and one place to go. The
# stages pay with what the growing asks for, so that nobody has to save up; and nothing is asked for that may be complete.
GROWING = [(GEAR, 1, 10, Goods.WeaponArmorStone), (SUMMON, 4, 30, JEWEL), (GEAR, 2, 10, Goods.WeaponArmorStone),
           (SUMMON, 3, 5, JEWEL), (GEAR, 3, 5, Goods.SuitStone), (KILL, 1, 300, JEWEL), (GEAR, 4, 2, Goods.WingStone)]
# Where he goes, by turns. Without a ticket there are steps to reach; else the growing pays the ticket.
GOING = [(contents.TOWER, Goods.AwakeningDice), (contents.CREATOR, JEWEL), (contents.WEAPON, Goods.WeaponArmorStone),
         (contents.SUIT, Goods.SuitStone), (contents.WING, Goods.WingStone), (contents.UNDERWORLD, JEWEL),
         (contents.SKILL, JEWEL), (contents.PARTNER, Goods.PartnerFood)]
# In shorter steps where the road becomes steep. The last place to open ends the guide: from there on a player knows the
# whole game.
LATER_STAGES = [*range(108, 141, 8), *range(145, 171, 5), *range(180, 300, 10), *range(300, 360, 5),
                *range(363, contents.UNIVERSE.opens, 4)]

QUEST_COLUMNS = """Data_Id TextCode_Name TextCode_Desc Quest_Id Progress_Type Progress_Id Progress_Default
    Progress_Value Reward_Ids Reward_Values Menu_Open"""


def build(game):
    guide(game)
    missions(game)


def step_at(content, stage):
    """The highest step that the player of the stage manages."""
    return max((step for step in range(1, content.steps + 1) if content.stage_of(step) <= stage), default=1)


def later_steps():
    entered = {target for action, target, *_ in FIRST_STEPS if action == ENTER}
    asked = {}
    for turn, stage in enumerate(LATER_STAGES):
        action, target, goal, needed = GROWING[turn % len(GROWING)]
        jewels = 500 if stage < 300 else 1500
        amount = jewels if needed is JEWEL else price(needed, stage, 0.5)
        yield (STAGE, 1, stage, *(thread(amount) if needed is Goods.SuitStone else (needed, amount)), 0)
        opened = [content for content in contents.ALL
                  if content.opens <= stage + 1 and content.dungeon not in entered and content.world_type == 2]
        content, goods = (opened[0], JEWEL) if opened else GOING[turn % len(GOING)]
        way_in = (content.entry, 1) if content.entry else (JEWEL, 400)
        yield (action, target, goal, *way_in, 0)
        pay = (goods, jewels if goods is JEWEL else 1000, 0)
        if content.entry or opened:
            entered.add(content.dungeon)
            yield (ENTER, content.dungeon, 1, *pay)
        else:
            # A little behind the player, so that the quest invites and does not block; and each step is a fight.
            asked[content] = min(step_at(content, stage * 0.7), asked.get(content, 0) + 12)
            yield (CLEAR, content.dungeon, asked[content], *pay)


def guide(game):
    table = game.chart("GuideQuestChart", QUEST_COLUMNS)
    for number, (action, target, goal, reward, amount, menu) in enumerate([*FIRST_STEPS, *later_steps()], 1):
        line = task(action, target, goal)
        table.add(Data_Id=number, TextCode_Name=line, TextCode_Desc=line, Quest_Id=number, Progress_Type=action,
                  Progress_Id=target, Progress_Default=0,
                  Progress_Value=goal, Reward_Ids=reward, Reward_Values=amount, Menu_Open=menu)


DAILY, WEEKLY, REPEAT, GUILD = 1, 2, 3, 4

# Kind: action, target, goal, reward, amount, how often a period, icon. No kind asks twice for one action and target.
MISSION_LISTS = {
    DAILY: [
        (MISSION, 1, 8, JEWEL, 500, 1, "trophy"), (KILL, 1, 3000, JEWEL, 200, 1, "crossed"),
        (PLAY, 1, 1800, JEWEL, 200, 1, "boot"),
        (GEAR, 1, 20, Goods.WeaponArmorStone, 200, 1, "whetstone"),
        (GEAR, 2, 20, Goods.WeaponArmorStone, 200, 1, "breastplate"), (SUMMON, 5, 30, JEWEL, 200, 1, "calling"),
        (ENTER, contents.CREATOR.dungeon, 2, JEWEL, 150, 1, "wagonHome"),
        (ENTER, contents.WEAPON.dungeon, 2, JEWEL, 150, 1, "anvil"),
        (ENTER, contents.SUIT.dungeon, 2, JEWEL, 150, 1, "thread"),
        (ENTER, contents.WING.dungeon, 2, JEWEL, 150, 1, "owl"),
        (ENTER, contents.SKILL.dungeon, 2, JEWEL, 150, 1, "fourFires"),
        (BLESSING, 1, 1, Goods.Shoes, 3, 1, "wickBundle"),
    ],
    WEEKLY: [
        (MISSION, 2, 7, JEWEL, 2000, 1, "trophy"), (MISSION, 1, 50, JEWEL, 1000, 1, "tasks"),
        (PLAY, 2, 18000, JEWEL, 500, 1, "waymark"),
        (BOSS, 1, 30, JEWEL, 500, 1, "boar"), (SUMMON, 1, 200, Goods.WeaponArmorStone, 1000, 1, "sword"),
        (SUMMON, 2, 200, Goods.WeaponArmorStone, 1000, 1, "breastplate"),
        (SUMMON, 3, 20, Goods.SkillStone, 50, 1, "spellBook"),
        (ENTER, contents.WORLD_BOSS.dungeon, 10, Goods.SuperAwakenDice, 100, 1, "snuffer"),
        (ENTER, contents.PARTNER.dungeon, 10, Goods.PartnerSummon, 20, 1, "moonHill"),
        (KILL, 1, 50000, Goods.CostumeFrag, 30, 1, "crossed"), (SPEND, 2, 20000, Goods.Clover, 50, 1, "gemHandful"),
    ],
    REPEAT: [
        (KILL, 1, 5000, JEWEL, 50, 1, "crossed"), (LEVEL, 1, 100, JEWEL, 100, 1, "climb"),
        (SUMMON, 1, 300, JEWEL, 200, 1, "sword"),
        (SUMMON, 2, 300, JEWEL, 200, 1, "breastplate"), (SUMMON, 3, 30, JEWEL, 200, 1, "spellBook"),
        (GEAR, 1, 200, Goods.WeaponArmorStone, 300, 1, "whetstone"),
        (GEAR, 2, 200, Goods.WeaponArmorStone, 300, 1, "anvil"), (BOSS, 1, 200, JEWEL, 100, 1, "boar"),
        (ENTER, 0, 20, Goods.AwakeningDice, 200, 1, "door"),
        (ETC, 4, 20, Goods.SkillDeposition, 10, 1, "sageBook"),
    ],
    GUILD: [
        (ETC, 7, 1, Goods.BlackMarket, 10, 7, "guildSign"),
        (ENTER, contents.GUILD_RAID.dungeon, 1, Goods.BlackMarket, 15, 7, "moonHare"),
        (KILL, 1, 10000, Goods.BlackMarket, 5, 10, "rivalry"),
        (SUMMON, 5, 100, Goods.BlackMarket, 5, 10, "calling"),
    ],
}
PALETTES = {DAILY: "green", WEEKLY: "blue", REPEAT: "silver", GUILD: "violet"}


def missions(game):
    table = game.chart("MissionQuestChart", QUEST_COLUMNS + " Mission_Type Complete_Value Icon")
    for kind, rows in MISSION_LISTS.items():
        for place, (action, target, goal, reward, amount, times, look) in enumerate(rows, 1):
            number, line = kind * 1000 + place, task(action, target, goal)
            table.add(Data_Id=number, TextCode_Name=line, TextCode_Desc=line, Quest_Id=number, Progress_Type=action,
                      Progress_Id=target, Progress_Default=0,
                      Progress_Value=goal, Reward_Ids=reward, Reward_Values=amount, Menu_Open=0, Mission_Type=kind,
                      Complete_Value=times,
                      Icon=picture(f"Mission_{number}", look, PALETTES[kind]))
