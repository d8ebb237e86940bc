/*
 * Collects what is done with goods and turns it into logs for the backend. Kinds made by GOODS_LOG
 * own a bag that the caller begins, fills and sends in order. Actions that repeat, such as those
 * of growth and of whole screens, gather in maps and lists until their InsertLog is called. Some
 * logs are built and sent in a single call. Bags are shared pointers that wander between the pool,
 * a slot and the request under way, and belong to one of them at a time.
 */
#pragma once
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/SlotMap.h"
#include "lampwright/backend/LogRecords.h"
#include "lampwright/core/Singleton.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

// Without a stated base the enum is an int, so it can be passed by value from this line alone. The
// structs below are used only through pointers and shared pointers, which keeps their headers out
// of this one.
enum class DungeonType;
struct CCraftData;
struct CMarbleData;
struct CPowerAwakeningData;
struct CShopItemData;
struct CStarData;
struct CUserAccDetailData;
struct CUserBodyDetailData;
struct CUserCollectionDetailData;
struct CUserPowerAwakenDetailData;
struct CUserRuneDetailData;
struct CUserStarDetailData;

// What every log of one action has.
#define GOODS_LOG(Kind)                        \
 private:                                      \
    Bag Kind##Param;                           \
                                               \
 public:                                       \
    void CreateAndReset_##Kind##Log() {        \
        Kind##Param = GetInactiveParam();      \
    }                                          \
    void AddLog_##Kind##_BeforeGoods() {       \
        AddGoods(Kind##Param, "Before Goods"); \
    }                                          \
    void AddLog_##Kind##_AfterGoods() {        \
        AddGoods(Kind##Param, "After Goods");  \
    }                                          \
    void InsertLog_##Kind() {                  \
        Send(#Kind, Kind##Param);              \
    }

// The server log: what was done with goods, and how many there were before and after. A feature fills the log
// of its kind and sends it, and never hears how that went. Logs of held buttons and of screens collect until
// a save, and send nothing when nothing was done.
class CBackendLogManager : public Singleton<CBackendLogManager> {
 public:
    using Bag = std::shared_ptr<ColumnBag>;

    // Bags are used again once what they held has arrived.
    Bag GetInactiveParam();
    // Empties the bag and puts it back into the pool; null is ignored. The caller must not write
    // into it afterwards.
    void ReleaseParam(const Bag& bag);
    void InsertLog(const std::string& key, const Bag& bag);  // which is the sender's no more

    // --- One action: begin, goods before, what was done, goods after, send ---
    GOODS_LOG(DailyReset);
    // Makes a private GuildBossDailyResetParam and four public methods, from
    // CreateAndReset_GuildBossDailyResetLog to InsertLog_GuildBossDailyReset. The name given here
    // is also the key under which the log is sent, so renaming a kind renames its log.
    GOODS_LOG(GuildBossDailyReset);
    GOODS_LOG(Costume);
    // The BeforeGoods and AfterGoods made here take no argument and list all goods. The overloads
    // further down take one item and write the same columns.
    GOODS_LOG(Dungeon);
    GOODS_LOG(GuildRaid);
    GOODS_LOG(GuildDPSReward);
    GOODS_LOG(Quest);
    GOODS_LOG(EventMission);
    GOODS_LOG(Attendance);
    GOODS_LOG(Event);
    GOODS_LOG(CharGrade);
    GOODS_LOG(Collection);
    GOODS_LOG(Coupon);
    // InsertLog sends a log that was begun even if it has no columns yet, and does nothing when
    // its slot is empty.
    GOODS_LOG(Shop);

    // Another name for the same step. A bag still in the slot is replaced and its columns are
    // lost.
    void CreateAndResetCostumeParam() { CreateAndReset_CostumeLog(); }
    void AddLog_Costume(const CCostumeItemData* costume, int level, double usedCount);

    // Writes the log name of the content, or the number of a type that has none.
    void AddLog_Dungeon_Name(DungeonType type);
    void AddLog_Dungeon_BeforeGoods(const CItemDataBase* item, double count);  // of this one only
    // Reads the count at the call, so it belongs after the change, while the method above is told
    // its count.
    void AddLog_Dungeon_AfterGoods(const CItemDataBase* item);
    void AddLog_Dungeon_GainItems(const Drops& drops);
    // Writes the same GainItems column as other drops do.
    void AddLog_Dungeon_GainAccItems(const Drops& drops) { AddLog_Dungeon_GainItems(drops); }
    void AddLog_Dungeon_SkipCount(double count);
    void AddLog_GuildRaid_Result(int step, float seconds, int score);
    // Writes its column even for no drops, unlike the one for dungeons.
    void AddLog_GuildRaid_GainItems(const Drops& drops);
    void AddLog_GuildRaid_SkipCount(double count);
    // Complete in itself: needs no begin and touches no slot.
    void InsertLog_GuildDPS(double damage);
    void CreateLog_GuildDPSReward() { CreateAndReset_GuildDPSRewardLog(); }
    // Of rewards with the same id only the first count is logged; they are not added up.
    void AddLog_GuildDPSReward_GainItems(int firstIndex, int lastIndex, const Rewards& rewards);

    // One quest as lists of one: quest 7 done 2 times becomes 7: 2 in the QuestId column.
    void AddLog_Quest_QuestId(int questId, int completions) {
        AddLog_Quest_QuestId(std::vector{questId}, std::vector{completions});
    }
    // The lists belong together by position, and what one has beyond the other is ignored.
    void AddLog_Quest_QuestId(const std::vector<int>& questIds, const std::vector<int>& completions);
    void AddLog_Quest_GainItems(const Drops& items, const SkillDrops& skills);
    // Works like the quest log, but in a slot of its own, so the two can be open together.
    void AddLog_EventMission_QuestId(int questId, int completions) {
        AddLog_EventMission_QuestId(std::vector{questId}, std::vector{completions});
    }
    void AddLog_EventMission_QuestId(const std::vector<int>& questIds, const std::vector<int>& completions);
    void AddLog_EventMission_GainItems(const Drops& items, const SkillDrops& skills);
    // The rewards are split into columns for items, skills and partners, and a column without
    // entries is left out.
    void AddLog_Attendance_GainItems(int typeOrEventId, int index, const Rewards& rewards);
    void AddLog_Event_GainItems(int eventId, int index, const Rewards& rewards);
    void AddLog_CharGrade_GainItems(int gradeId, int gradeType, const Drops& items, const SkillDrops& skills);
    // May be called several times for one log, as each collection gets its own column. A null
    // entry adds nothing.
    void AddLog_Collection_CollectionId(int collectionId,
                                        const std::shared_ptr<CUserCollectionDetailData>& entry);
    void AddLog_Collection_GainItems(const Drops& items, const SkillDrops& skills);

    void AddLog_Coupon_CouponName(const std::string& code);
    void AddLog_Coupon_GainItem(const Drops& items, const SkillDrops& skills);
    void AddLog_Shop_Request(const CShopItemData* product);  // stands in every later purchase's log
    // Adds the last requested product beside the bought one, if there was a request. Null adds
    // nothing.
    void AddLog_Shop_Name(const CShopItemData* product);
    // No rewards, no column. If the rewards yield no ids, the product itself is logged once,
    // provided there is one.
    void AddLog_Shop_GainItems(const CShopItemData* product, const Rewards& rewards);
    // Belongs before the first AddLog_Post of a log: otherwise the numbers in the column names run
    // on from the log before.
    void CreateAndReset_PostLog();
    void AddLog_Post(const std::string& title);
    // The things get the number of the next post, since postIdx has already moved past the last
    // title. For things that belong to a title the overload with both is the one to use.
    void AddLog_Post(const Drops& drops);
    void AddLog_Post(const std::string& title, const Drops& drops);
    void InsertLog_Post() { Send("Post", PostParam); }
    void InsertLog_GuildAttendance(const Rewards& rewards);
    // May be called once for each detail of a receipt. Of the purchase token only the end is
    // written.
    void AddLog_Receipt(const std::string& name, const std::string& value);
    // Sends nothing while no detail was added, so it can be called at any time.
    void InsertLog_Receipt() { SendFilled("IAP", receiptParam); }

    void InsertLog_AccDecomposition(const CAccItemData* accessory, double yield);
    // Logs the ids one by one, but the yields only as their sum: yields of 10 and 15 give 25.
    void InsertLog_AccDecomposition(const std::vector<const CAccItemData*>& accessories,
                                    const Rewards& yields);
    void InsertLog_SkillDecomposition(const CSkillData* skill, double yield);
    // Logs the count of the first yield only, so everything gained must be in that one drop.
    void InsertLog_SkillDecomposition(const std::vector<const CSkillData*>& skills, const Drops& yields);
    // Takes partners as well as other rewards. Those without an id are left out.
    void InsertLog_Partner_Combine(const Rewards& consumed, const Rewards& gained);
    // Sends nothing if no item is among the rewards.
    void InsertLog_SummonLevelReward(SummonType type, const Rewards& rewards);

    // --- The account: when each level and stage was first reached ---
    void AddLog_User_Lv(int level) { AddFirstReach("Lv-" + ToText(level)); }
    // Stage 120 becomes the column Stage-120, holding the server's time at the first report.
    // Reporting it again before the log is sent keeps that time.
    void AddLog_User_Stage(int stage) { AddFirstReach("Stage-" + ToText(stage)); }
    // Sends nothing when no level or stage was added since the last time.
    void InsertLog_User() { SendFilled("User", UserParam); }
    void AddLog_Bug_User();  // an account that grows faster than one can play

    // --- Equipment and growth: a record for each thing, however often its button was pressed ---
    void AddLog_Weapon_Combine(const CChartDataBase* source, double sourceCount, const CChartDataBase* result,
                               double resultCount);
    void AddLog_Armor_Combine(const CChartDataBase* source, double sourceCount, const CChartDataBase* result,
                              double resultCount);
    void AddLog_Weapon_Awakening(const CChartDataBase* weapon, int awakeningLevel, double usedCount);
    void AddLog_Armor_Awakening(const CChartDataBase* armor, int awakeningLevel, double usedCount);
    void AddLog_Skill_Awakening(const CChartDataBase* skill, int awakeningLevel, double usedCount);
    void AddLog_Partner_Awakening(const CChartDataBase* partner, int awakeningLevel, double usedCount);
    void AddLog_Wing(const CChartDataBase* wing, int startLevel, int endLevel, double usedCount);
    void AddLog_Suit(const CChartDataBase* suit, int startLevel, int endLevel, double usedCount);
    void AddLog_Gogo(const CChartDataBase* item, int startLevel, int endLevel, double usedCount);
    // Among the finds: the two are raised on different screens, and each sends its log when it closes.
    void AddLog_Decoration(const CChartDataBase* item, int startLevel, int endLevel, double usedCount) {
        AddLog_Gogo(item, startLevel, endLevel, usedCount);
    }
    void AddLog_Acc(const std::shared_ptr<CUserAccDetailData>& accessory, int startLevel, int endLevel,
                    double usedCount);
    // Takes its levels as float, where the other methods of this group take int.
    void AddLog_AwakeningBell(const CChartDataBase* bell, float startLevel, float endLevel, double usedCount);
    void InsertLog_Weapon();
    void InsertLog_Armor();
    void InsertLog_Skill();
    void InsertLog_Partner();
    void InsertLog_Wing();
    void InsertLog_Suit();
    void InsertLog_Gogo();
    void InsertLog_Decoration();
    void InsertLog_Acc();
    void InsertLog_AwakeningBell();

    // --- Summons; what is not sent yet is also kept on the device, so that no quit or crash loses it ---
    double summonUsingJewel = 0;  // spent on summons whose log is not sent yet
    double SummonUsingJewel() const { return summonUsingJewel; }
    void CreateAndReset_SummonLog();
    // Adds up over several summons: 300 and then 500 on an empty count leave 800.
    void AddLog_Summon_UsingJewel(double jewels) { summonUsingJewel += jewels; }
    void AddLog_Summon_Data_Id(const Rewards& results);
    void InsertLog_Summon();
    void AddLog_LocalSummon();
    void DeleteLog_LocalSummon();
    void InsertLog_LocalSummon();
    void InsertLog_AbnormalAccess();  // how often the player left with such a log pending

    void AddLog_UsingRuneLog(const CItemDataBase* goods, double used);
    void AddLog_PrevRuneLog(int slot,
                            const std::shared_ptr<CUserRuneDetailData>& rune);  // none: an empty slot
    void AddLog_NextRuneLog(int slot, const std::shared_ptr<CUserRuneDetailData>& rune);
    void InsertLog_Rune();

    // --- Screens on which much is done with few goods: their counts before the first and after the last
    // action ---
    void AddLog_Craft_BeforeGoods(const CItemDataBase* material);
    // Recipes can use up skills as well as items, hence two overloads. A bare nullptr fits both
    // and does not compile.
    void AddLog_Craft_BeforeGoods(const CSkillData* material);
    void AddLog_Craft_AfterGoods(const CItemDataBase* material);
    void AddLog_Craft_AfterGoods(const CSkillData* material);
    void AddLog_Craft(const CCraftData* recipe, const Rewards& made);
    void InsertLog_Craft();

    void AddLog_Star_BeforeGoods(const CItemDataBase* goods);
    void AddLog_Star_AfterGoods(const CItemDataBase* goods);
    void AddLog_Star(const CStarData* star, const std::shared_ptr<CUserStarDetailData>& entry);
    void AddLog_Star_ResetBeforeGoods(const CItemDataBase* goods);
    void AddLog_Star_ResetAfterGoods(const CItemDataBase* goods);
    void AddLog_Star_Reset(const CStarData* star, const std::shared_ptr<CUserStarDetailData>& entry);
    void InsertLog_Star();

    void AddLog_Marble_BeforeGoods(const CItemDataBase* item);
    void AddLog_Marble_AfterGoods(const CItemDataBase* item);
    void AddLog_Marble_AfterGoods(const Rewards& rewards);
    void AddLog_Marble(const CMarbleData* field);
    void InsertLog_Marble();

    // All three are plain numbers, so the compiler will not notice if they are swapped.
    void AddLog_EventBingo_EventId(int eventId, int bingoLevel, int bingoId);
    void AddLog_EventBingo_BeforeGoods(const Rewards& rewards);
    void AddLog_EventBingo_GainItems(const Rewards& rewards);
    void AddLog_EventBingo_AfterGoods(const Rewards& rewards);
    void InsertLog_EventBingo();

    void CreateAndResetLog_Excavation();
    void AddLog_Excavation_BoxItems(const CItemDataBase* item, double count);
    void AddLog_Excavation_BeforeGoods(const CItemDataBase* item);
    void AddLog_Excavation_AfterGoods(const CItemDataBase* item);
    void InsertLog_Excavation();

    void AddLog_PowerAwaken_Awaken(const CPowerAwakeningData* slot,
                                   const std::shared_ptr<CUserPowerAwakenDetailData>& entry);
    void AddLog_PowerAwaken_BeforeGoods(const CItemDataBase* item);
    void AddLog_PowerAwaken_AfterGoods(const CItemDataBase* item);
    void InsertLog_PowerAwaken();

    int bodyLevel = 0;  // reached; 0: none
    void AddLog_Body_BodySteps(const std::shared_ptr<CUserBodyDetailData>& entry);
    // Each call adds an entry, equal ones too: 3, 3 and 1 leave three entries.
    void AddLog_Body_FailedCount(int count) { bodyFailedCounts.push_back(count); }
    // Replaces the level before, so the last call counts.
    void AddLog_Body_BodyLevel(int level) { bodyLevel = level; }
    void AddLog_Body_BeforeGoods(const CItemDataBase* item);
    void AddLog_Body_AfterGoods(const CItemDataBase* item);
    void InsertLog_Body();

    int eventResetCount = 0;
    // Indexes pile up in the order of the calls, while the reset count below is overwritten:
    // reports of 1 and then 2 leave 2.
    void AddLog_AnniversaryEvent_RewardIndex(int index) { rewardIndex.push_back(index); }
    void AddLog_AnniversaryEvent_RewardReset(int resetCount) { eventResetCount = resetCount; }
    void AddLog_AnniversaryEvent_BeforeGoods();
    void AddLog_AnniversaryEvent_AfterGoods();
    void InsertLog_AnniversaryEventReward();

 private:
    using Counts = std::map<int, double>;  // by id
    template <class Record>
    using LogMap = SlotMap<std::string, Record>;  // in the order in which they were first reported
    template <class List>
    struct Named {
        // Neither the name nor the list is copied, so a Named must not outlive what it refers to.
        // Literals serve well as names.
        const char* name;
        List& list;
    };

    // Fills an empty slot from the pool. The reference holds as long as the bag does, so take it
    // anew after the log was sent.
    ColumnBag& Open(Bag& slot);
    // Empties the slot before the bag leaves, so calling it twice sends one log.
    void Send(const char* key, Bag& slot);        // when it was begun
    // An empty bag stays in the slot, ready for the next column.
    void SendFilled(const char* key, Bag& slot);  // when it holds something
    void AddGoods(Bag& slot, const char* name);
    // Adds up rewards with the same id, and counts as partners those that have neither item nor
    // skill data.
    void AddGainsByKind(Bag& slot, const Rewards& rewards);
    void AddCounts(Bag& slot, const char* name, const Counts& counts);  // when there are any
    // Opens the account's bag if need be and asks it whether the name is there already; no other
    // record of what was reached is kept here.
    void AddFirstReach(const std::string& name);
    template <class Record>
    void SendRecords(const char* key, const std::string& prefix, LogMap<Record>& records);
    void SendEquipment(const char* key, LogMap<CCombineLogData>& combined,
                       LogMap<CAwakeningLogData>& awakened);
    // The lists of one call may differ in type, such as Counts beside a vector of numbers, hence
    // the pack.
    template <class... Lists>
    void SendWhole(const char* key, Named<Lists>... lists);  // only when each of them holds something
    template <class... Lists>
    void SendAny(const char* key, Named<Lists>... lists);  // those that do

    // Only emptied bags that nobody uses. They are taken from the front and come back at the end.
    std::deque<Bag> inactiveParams;
    // Slots without the methods that GOODS_LOG makes. They are null until something opens them,
    // and null again once their log was sent.
    Bag UserParam, PostParam, receiptParam, RuneParam;
    // postIdx numbers the posts and postCount the things in them, both from 1. Only
    // CreateAndReset_PostLog sets them back; sending does not.
    int postIdx = 1, postCount = 1;
    // Empty until the first request. Sending a shop log does not clear it.
    std::string requestShopProductName;

    LogMap<CCombineLogData> weaponCombineLogs, armorCombineLogs;
    LogMap<CAwakeningLogData> weaponAwakeningLogs, armorAwakeningLogs, skillAwakeningLogs,
        partnerAwakeningLogs;
    LogMap<CWingEnhanceLogData> wingEnhanceLogs;
    LogMap<CEnhanceLogData> suitEnhanceLogs;
    // No list for decorations stands beside it, because AddLog_Decoration calls AddLog_Gogo.
    LogMap<CGogoEnhanceLogData> gogoEnhanceLogs;
    LogMap<CEnhanceAccLogData> accEnhanceLogs;
    LogMap<CAwakeningBellEnhanceLogData> awakeningBellEnhanceLogs;

    Counts summonDataIds;
    double BeforeRuneGoods = 0, UsingRuneFrag = 0;
    std::vector<std::string> prevRuneLog, nextRuneLog;

    // Keyed by id, so a thing stands at most once in each of these, however often it was used on
    // the screen.
    Counts craftBeforeItems, craftAfterItems, craftMaterialItems, craftResultItems;
    Counts starBeforeItems, starAfterItems, starResetBeforeItems, starResetAfterItems;
    std::map<int, int> starEnhanceLogs, starResetLogs;
    Counts marbleBeforeItems, marbleAfterItems;
    std::vector<int> marbleLogs;
    int bingoEventId = 0;
    std::vector<int> bingoLevels, bingoIds;
    Counts bingoBeforeItems, bingoAfterItems;
    // Pairs in a list, so the same first number may occur more than once, unlike in the maps
    // above.
    std::vector<std::pair<int, int>> bingoGainItems;
    Counts excavationBoxItems, excavationBeforeItems, excavationAfterItems;
    std::vector<std::pair<int, int>> powerAwakeningGrades;
    Counts powerAwakeningBeforeItems, powerAwakeningAfterItems;
    std::map<int, int> bodyLogs;
    // Not keyed by anything: what an entry belongs to follows only from the order of the calls.
    std::vector<int> bodyFailedCounts;
    Counts bodyBeforeItems, bodyAfterItems;
    std::vector<int> rewardIndex;
    Counts beforeAnniversaryGoods, afterAnniversaryGoods;
};
#undef GOODS_LOG

}  // namespace lamp
