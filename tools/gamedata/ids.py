"""The numbers by which charts name stat kinds and goods."""

STATS = {
    "Attack": 1, "Attack_Per": 2, "Mana": 3, "Mana_Per": 4, "ManaRecovery": 5, "ManaRecovery_Per": 6,
    "AttackSpeed": 7, "AttackSpeed_Per": 8, "MoveSpeed": 9, "MoveSpeed_Per": 10, "CriticalDamage_Per": 11,
    "VorqriticalRate_Per": 12, "VorqriticalDamage_Per": 13, "NormalMonsterDamage_Per": 14,
    "BossMonsterDamage_Per": 15, "NormalAttackDamage_Per": 16, "SkillAttackDamage_Per": 17,
    "SkillCooltimeReduce_Per": 18, "FireSkillDamage_Per": 19, "WaterSkillDamage_Per": 20, "HolySkillDamage_Per": 21,
    "DarkSkillDamage_Per": 22, "NormalAttackRange": 23, "NormalAttackRange_Per": 24, "NormalAttackAngle": 25,
    "AgainAttack_Per": 26, "GuildAttack_Per": 27, "CharGradeAttack_Per": 28, "ZelriticalRate_Per": 29,
    "ZelriticalDamage_Per": 30, "ActiveSkillCR_Per": 31, "PassiveSkillCR_Per": 32, "PartnerSkillCR_Per": 33,
    "NoneTypeSkillDamage_Per": 34, "PartnerSkillDamage_Per": 35, "AgainNormalAttackDamage_Per": 36,
    "GogoAttack_Per": 37, "RingAttack_Per": 38, "NeckAttack_Per": 39, "EarAttack_Per": 40,
    "GuildContentDamage_Per": 41, "WingAttack_Per": 42, "UniverseAttack_Per": 43, "PassiveDamage_Per": 44,
    "SpaceAttack_Per": 45, "EarthAttack_Per": 46, "MercuryAttack_Per": 47, "VenusAttack_Per": 48,
    "MarsAttack_Per": 49, "JupiterAttack_Per": 50, "SaturnAttack_Per": 51, "UranusAttack_Per": 52,
    "CollectionAttack_Per": 53, "RuneAttack_Per": 54, "NeptuneAttack_Per": 55, "PlutoAttack_Per": 56,
    "SunAttack_Per": 57, "SuitSetAttack_Per": 58, "SiriusAttack_Per": 59, "PolluxAttack_Per": 60,
    "ArcturusAttack_Per": 61, "AldebaranAttack_Per": 62, "RigelAttack_Per": 63, "DecoAttack_Per": 64,
    "Deco_Skill_Per": 65, "AtlasAttack_Per": 66, "JewelAttack_Per": 67, "CeresAttack_Per": 68, "ErisAttack_Per": 69,
    "MakemakeAttack_Per": 70, "HaumeaAttack_Per": 71, "GalaxyAttack_Per": 72, "CloverAttack_Per": 73,
    "PenetAttack_Per": 74, "AuraAttack_Per": 75, "Hp": 101, "Hp_Per": 102, "HpRecovery": 103, "HpRecovery_Per": 104,
    "HpDrain": 105, "HpDrain_Per": 106, "Defence": 107, "Defence_Per": 108, "NormalMonsterDamaged_Per": 109,
    "BossMonsterDamaged_Per": 110, "AgainHp_Per": 111, "BodyHp_Per": 112, "BodyDefence_Per": 113, "AuraHp_Per": 114,
    "AuraDefence_Per": 115, "FeverAttackRange_Per": 201, "FeverAttackDamage_Per": 202,
    "FeverNormalAttackAngle_Per": 203, "FeverNormalAttackRange_Per": 204, "FeverCooltimeReduce_Per": 205,
    "DamageIncrease_Per": 301, "DamageReduce_Per": 302, "TargetNumber": 303, "AgainDamageIncrease_Per": 304,
    "BodyDamageIncrease_Per": 305, "EvolutionDamageIncrease_Per": 306, "RuneDamage_Per": 307, "DecoDamage_Per": 308,
    "AtlasDamage_Per": 309, "OrcDamage_Per": 310, "SuperAwakenDamage_Per": 311, "PenetDamage_Per": 312,
    "PvPDamage_Per": 313, "FlameEssenceDamage_Per": 314, "WindEssenceDamage_Per": 315, "DawnEssenceDamage_Per": 316,
    "EarthenEssenceDamage_Per": 317, "VegetationEssenceDamage_Per": 318, "AuraDamage_Per": 319, "ExpGain_Per": 401,
    "GoldGain_Per": 402, "ItemGain_Per": 403, "AdGold_Per": 404, "AdExp_Per": 405, "AdDash": 406, "Critical_x2": 501,
    "Critical_x4": 502, "Critical_x8": 503, "Critical_x16": 504, "Critical_x32": 505, "Critical_x64": 506,
    "Critical_x128": 507, "Critical_x256": 508, "Critical_x512": 509, "Critical_x1024": 510, "Critical_x2048": 511,
    "FlameRing_Per": 601, "FlameSword_Per": 602, "FlameDragon_Per": 603, "InfernalLion_Per": 604,
    "WaveSlash_Per": 605, "WaterDragon_Per": 606, "WaterNet_Per": 607, "TranquilWaterPath_Per": 608,
    "DrawCircle_Per": 609, "DivineInquisition_Per": 610, "LightField_Per": 611, "SummonAngel_Per": 612,
    "DarkChain_Per": 613, "SummonDarkSerpent_Per": 614, "SummonDarkKnight_Per": 615, "SummonDarkSpear_Per": 616,
    "CurseDebuff_Per": 701,
}

GOODS = {
    "Gold": 1, "Jewel": 2, "Exp": 3, "Mileage": 4, "StatPoint": 5, "VorqPoint": 6, "AwakeningDice": 7,
    "WeaponArmorStone": 8, "SuitStone": 9, "WingStone": 10, "SKillDeposition": 11, "SkillStoneFire": 12,
    "SkillStoneFrozen": 13, "SkillStoneHoly": 14, "SkillStoneDark": 15, "ComputerFrag": 16,
    "DungeonCreatorTicket": 50, "DungeonWeaponTicket": 51, "DungeonSuitTicket": 52, "DungeonWingTicket": 53,
    "DungeonSkillTicket": 54, "WorldBossTicket": 55, "StarPoint": 56, "StarUpgradePoint": 57, "Gogo": 58,
    "GoldenDice": 59, "SkillStone": 60, "BodyFrag": 61, "RuneFrag": 62, "RuneTicket": 63, "AtlasTicket": 64,
    "AtlasSweat": 65, "Clover": 66, "OrcTeeth": 67, "OrcTear": 68, "OrcSoul": 69, "SuperAwakenDice": 70,
    "SuperAwakenBlackDice": 71, "Shoes": 72, "Token": 73, "Emblem": 74, "PvPTicket": 75, "FlameEssence": 76,
    "WindEssence": 77, "DawnEssence": 78, "EarthenEssence": 79, "VegetationEssence": 80, "SealedFragment": 81,
    "DestructionFragment": 82, "VitalityFragment": 83, "DefendFragment": 84, "CostumeFrag": 101,
    "GuildRaidDailyEntry": 102, "GuildRaidTicket": 103, "PartnerFood": 104, "PartnerFrag": 105, "PartnerSummon": 106,
    "DungeonPartnerTicket": 107, "AccStone": 108, "AccDungeonTicket": 109, "BlackMarket": 110,
    "DungeonBodyTicket": 111, "GoldenCostumeFrag": 112, "Yut": 201, "Pumpkin": 202, "Bingo": 203, "Snow": 204,
    "Socks": 205, "Scales": 206, "DragonBall": 207, "Dduk": 208, "MarbleDice": 209, "Choco": 210, "Candy": 211,
    "Blossom": 212, "Pencil": 213, "Seed": 214, "Rose": 215, "Carnation": 216, "TeddyBear": 217, "EventGoods": 218,
    "EventMini": 219, "AnniversaryEvent": 220, "ChrisMas": 221, "Seolnal": 222, "Spring": 223, "Pass_Playtime": 901,
    "Pass_KillMonster": 902, "Pass_LevelPass1": 903, "Pass_LevelPass2": 904, "Pass_LevelPass3": 905,
    "Pass_LevelPass4": 906, "AdSkip": 999,
}


def stat(name):
    return STATS[name]


def goods(name):
    return GOODS[name]
