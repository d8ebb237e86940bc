/*
 * Numbers the shop's tabs, prices, purchase limits and passes, and the occasions that open a
 * sudden offer.
 */
#pragma once

namespace lamp {

enum class ShopType {
    Special = 1,
    Package = 2,
    Costume = 3,
    Jewel = 4,
    AD = 5,
    Mileage = 6,
    Skill = 7,
    Pass = 8,
    SuddenPackage = 9,
    EventShop = 10,
    EventPackage = 11,
    EventAttendancePass = 12,
    Partner = 13,
    Guild = 14,
    Anniversary = 15,
    Christmas = 16,
    Seolnal = 17,
    Spring = 18
};

// CashProducts registers rows priced in Cash with the phone stores, and no others.
enum class PriceType { Cash = 1, Goods = 2, AD = 3, Free = 4 };

enum class PurchaseLimitType { None = 0, Daily = 1, Weekly = 2, Monthly = 3, Account = 4 };

enum class SuddenShopOpenType { PurchaseShop = 1, TowerDungeonClear = 2, GuideQuestClear = 3, LevelUp = 4 };

// The values are item ids of the shop. The level passes are all of 9903 to 9942, named or not.
enum class PassType {
    DailyAccess = 9901,
    DailyKillMonster = 9902,
    // A level pass is 9902 plus its level number: Level1 is 9903, Level20 is 9922 and Level40 is
    // 9942. The unnamed ones between follow the same count.
    Level1 = 9903,
    Level2 = 9904,
    Level3 = 9905,
    Level4 = 9906,
    Level5 = 9907,
    Level6 = 9908,
    Level7 = 9909,
    Level8 = 9910,
    Level9 = 9911,
    Level10 = 9912,
    Level11 = 9913,
    Level20 = 9922,
    Level21 = 9923,
    Level30 = 9932,
    Level31 = 9933,
    Level40 = 9942,
    // A stage pass is 9950 plus its number, so Stage10 is 9960.
    Stage1 = 9951,
    Stage2 = 9952,
    Stage3 = 9953,
    Stage4 = 9954,
    Stage5 = 9955,
    Stage6 = 9956,
    Stage7 = 9957,
    Stage8 = 9958,
    Stage9 = 9959,
    Stage10 = 9960,
    // The same number as SeasonalAttendance in AttendanceType; the two have to change together.
    SeasonalAttendance = 9811,
    WinterAttendance_2023 = 9845,
    Dated_104 = 9867,
    Dated_105 = 9889,
    Seolnal = 9993,
    Spring = 9994,
    Dated_106 = 70031,
    Dated_107 = 70043,
    RepeatEvent = 70301
};

}  // namespace lamp
