/*
 * Gives the numbers by which item code tells families, slots, grades and ids apart. ItemType picks
 * the record and list of an item, EquipItemType the slot it is worn in, and DataId names single
 * items and the borders between id ranges. The enumerations number the same things differently, a
 * weapon being 2 as an ItemType but 1 as an EquipItemType, so a value must not be cast from one to
 * another.
 */
#pragma once

namespace lamp {

// How items are classified. The numbers stand in charts and records.

enum class ItemType { None = 0, GoodsItem = 1, WeaponItem = 2, ArmorItem = 3, CapItem = 4, GloveItem = 5, ShoesItem = 6, WingItem = 7, SuitSetItem = 8, CostumeItem = 9, ShopItem = 10, GochaItem = 11, GogoItem = 12, AccItem = 13, GoodsBoxItem = 14, DecoItem = 15, AuraItem = 16, Max = 17 };

// The order matters: the shared list of caps, gloves and shoes is sorted by these values, 3 before
// 4 before 5. Costumes have no slot here, and lookups by row refuse None.
enum class EquipItemType { None = 0, Weapon = 1, Armor = 2, Cap = 3, Glove = 4, Shoes = 5, Wing = 6, SuitSet = 7, Aura = 8, Max = 9 };

// Grades are compared by number, so they must rise with quality. None lies below Grade_D, while
// Max passes a test for at least Grade_SS.
enum class GradeType { Grade_D = 1, Grade_C = 2, Grade_B = 3, Grade_A = 4, Grade_S = 5, Grade_SS = 6, Max = 7, None = -1 };

// Also the key under which owned accessories are kept, one list for each type.
enum class AccItemType { None = 0, Ring = 1, Necklace = 2, Earring = 3, Max = 4 };

// Which kind of preset a preset number belongs to.
enum class PresetTypes { Awaken = 1, Skill = 2, Acc = 3, Partner = 4, SuperAwaken = 5 };

enum class CraftType { SkillResearch = 1, PartnerFrag = 2, GoldenDice = 3, Skill = 4 };

// There is no entry for 0, so a zeroed value matches none of these.
enum class SummonType { Weapon = 1, Armor = 2, Skill = 3, Partner = 4, Gogo = 5, Decoration = 6, AuraPiece = 7 };

// Goods that the code names; the values are goods ids.
enum class GoodsItemType { None = 0, Gold = 1, Jewel = 2, Exp = 3, Milege = 4, StatPoint = 5, VorqPoint = 6, AwakeningDice = 7, WeaponArmorStone = 8, SuitStone = 9, WingStone = 10, SKillDeposition = 11, SkillStoneFire = 12, SkillStoneFrozen = 13, SkillStoneHoly = 14, SkillStoneDark = 15, ComputerFrag = 16, DungeonCreatorTicket = 50, DungeonWeaponTicket = 51, DungeonSuitTicket = 52, DungeonWingTicket = 53, DungeonSkillTicket = 54, WorldBossTicket = 55, AdSkip = 999 };

// The ids of items, and where each family of items begins and ends.
namespace DataId {
// Unscoped, so the names convert to int and can be passed as ids directly. A family's name is its
// first id: weapons begin at 1001 and armour at 2001, which leaves 1000 ids for weapons, while
// suits from 8001 have only 500 before auras begin at 8501. The goods in GoodsItemType repeat
// values from here, so a change to one of them belongs in both places.
enum : int {GoodsItem = 1, Gold = 1, Jewel = 2, Exp = 3, Mileage = 4, StatPoint = 5, VorqPoint = 6, AwakeningDice = 7, WeaponArmorStone = 8, SuitStone = 9, WingStone = 10, SKillDeposition = 11, SkillStoneFire = 12, SkillStoneFrozen = 13, SkillStoneHoly = 14, SkillStoneDark = 15, ComputerFrag = 16, DungeonCreatorTicket = 50, DungeonWeaponTicket = 51, DungeonSuitTicket = 52, DungeonWingTicket = 53, DungeonSkillTicket = 54, WorldBossTicket = 55, StarPoint = 56, StarUpgradePoint = 57, Gogo = 58, GoldenDice = 59, SkillStone = 60, BodyFrag = 61, RuneFrag = 62, RuneTicket = 63, AtlasTicket = 64, AtlasSweat = 65, Clover = 66, OrcTeeth = 67, OrcTear = 68, OrcSoul = 69, SuperAwakenDice = 70, SuperAwakenBlackDice = 71, Shoes = 72, Token = 73, Emblem = 74, PvPTicket = 75, FlameEssence = 76, WindEssence = 77, DawnEssence = 78, EarthenEssence = 79, VegetationEssence = 80, SealedFragment = 81, DestructionFragment = 82, VitalityFragment = 83, DefendFragment = 84, CostumeFrag = 101, GuildRaidDailyEntry = 102, GuildRaidTicket = 103, PartnerFood = 104, PartnerFrag = 105, PartnerSummon = 106, DungeonPartnerTicket = 107, AccStone = 108, AccDungeonTicket = 109, BlackMarket = 110, DungeonBodyTicket = 111, GoldenCostumeFrag = 112, Yut = 201, Pumpkin = 202, Bingo = 203, Snow = 204, Socks = 205, Scales = 206, DragonBall = 207, Dduk = 208, MarbleDice = 209, Choco = 210, Candy = 211, Blossom = 212, Pencil = 213, Seed = 214, Rose = 215, Carnation = 216, TeddyBear = 217, EventGoods = 218, EventMini = 219, AnniversaryEvent = 220, ChrisMas = 221, Seolnal = 222, Spring = 223, Pass_Playtime = 901, Pass_KillMonster = 902, Pass_LevelPass1 = 903, Pass_LevelPass2 = 904, Pass_LevelPass3 = 905, Pass_LevelPass4 = 906, AdSkip = 999, WeaponItem = 1001, ArmorItem = 2001, CapItem = 3001, GloveItem = 4001, ShoesItem = 5001, WingItem = 6001, CostumeItem = 7001, SuitItem = 8001, AuraItem = 8501, ShopItem = 9001, ItemMax = 10000, Skill = 20001, DashSkill = 20051, SkillMax = 21000, GochaItem = 30001, GogoItem = 31001, DecoItem = 32001, AtlasItem = 33001, ItemMax2 = 40000, Partner = 50001, PartnerMax = 60000, Acc = 60001, AccMax = 70000, EventShopItem = 70001, EventShopItemMax = 80000, GoodsBox = 80001, GoodsBoxMax = 90000};
}

}  // namespace lamp
