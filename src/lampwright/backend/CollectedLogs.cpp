/*
 * Gathers what the player does on the growth, summon, crafting and event screens and sends it to
 * the log in one entry per screen instead of one per action. The AddLog methods add to maps and
 * lists held by CBackendLogManager; the matching InsertLog method puts them in a bag from
 * GetInactiveParam, passes it to InsertLog and empties them for the next entry. Counts of goods
 * are read at the moment of the call, so a before method must be called ahead of the change and an
 * after method behind it. Summons can also be written to the settings and sent from there.
 */
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/backend/LogGains.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStarData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

// --- Equipment and growth ---

static void AddTo(int& sum, double count) {
    // The addition is done in double, because int addition beyond the type's range is undefined.
    // Two counts of 2,000,000,000 make 4,000,000,000 here, and only ToInt brings that back to an
    // int.
    sum = ToInt(sum + static_cast<double>(ToInt(count)));
}

// One record per source item: the counts add up, while GainItemId keeps the latest result.
// Combining 10 into 2 and then 5 into 1 leaves CombineCount 15 and GainCount 3.
template <class Records>
static void Combine(Records& records, const CChartDataBase* source, double sourceCount,
                    const CChartDataBase* result, double resultCount) {
    CCombineLogData& record = records[ToText(IdOf(source))];
    record.CombineItemId = IdOf(source);
    record.GainItemId = IdOf(result);
    AddTo(record.CombineCount, sourceCount);
    AddTo(record.GainCount, resultCount);
}

// The level is overwritten and the used count summed: level 3 with 5 used, then level 4 with 8,
// leaves level 4 and 13.
template <class Records>
static void Awaken(Records& records, const CChartDataBase* thing, int level, double usedCount) {
    CAwakeningLogData& record = records[ToText(IdOf(thing))];
    record.AwakeningItemId = IdOf(thing);
    record.AwakeningLevel = level;
    AddTo(record.UsedItemCount, usedCount);
}

// The first report says from where, the last one to where.
template <class Records, class Record>
static void Enhance(Records& records, const std::string& key, const Record& first, double usedCount) {
    // A report from level 1 to 5 with 10 used and one from 5 to 9 with 20 leave a single record
    // from 1 to 9 with 30. The callers fill in 0 as used goods, so the first amount is not counted
    // twice.
    if (!records.Has(key)) records[key] = first;
    records[key].EndLevel = first.EndLevel;
    AddTo(records[key].UsedGoods, usedCount);
}

void CBackendLogManager::AddLog_Weapon_Combine(const CChartDataBase* source, double sourceCount,
                                               const CChartDataBase* result, double resultCount) {
    Combine(weaponCombineLogs, source, sourceCount, result, resultCount);
}

void CBackendLogManager::AddLog_Armor_Combine(const CChartDataBase* source, double sourceCount,
                                              const CChartDataBase* result, double resultCount) {
    Combine(armorCombineLogs, source, sourceCount, result, resultCount);
}

void CBackendLogManager::AddLog_Weapon_Awakening(const CChartDataBase* weapon, int awakeningLevel,
                                                 double usedCount) {
    Awaken(weaponAwakeningLogs, weapon, awakeningLevel, usedCount);
}

void CBackendLogManager::AddLog_Armor_Awakening(const CChartDataBase* armor, int awakeningLevel,
                                                double usedCount) {
    Awaken(armorAwakeningLogs, armor, awakeningLevel, usedCount);
}

void CBackendLogManager::AddLog_Skill_Awakening(const CChartDataBase* skill, int awakeningLevel,
                                                double usedCount) {
    Awaken(skillAwakeningLogs, skill, awakeningLevel, usedCount);
}

void CBackendLogManager::AddLog_Partner_Awakening(const CChartDataBase* partner, int awakeningLevel,
                                                  double usedCount) {
    Awaken(partnerAwakeningLogs, partner, awakeningLevel, usedCount);
}

void CBackendLogManager::AddLog_Wing(const CChartDataBase* wing, int startLevel, int endLevel,
                                     double usedCount) {
    const int id = IdOf(wing);
    Enhance(wingEnhanceLogs, ToText(id), CWingEnhanceLogData{id, 0, startLevel, endLevel}, usedCount);
}

void CBackendLogManager::AddLog_Suit(const CChartDataBase* suit, int startLevel, int endLevel,
                                     double usedCount) {
    const int id = IdOf(suit);
    Enhance(suitEnhanceLogs, ToText(id), CEnhanceLogData{id, 0, startLevel, endLevel}, usedCount);
}

void CBackendLogManager::AddLog_Gogo(const CChartDataBase* item, int startLevel, int endLevel,
                                     double usedCount) {
    const int id = IdOf(item);
    Enhance(gogoEnhanceLogs, ToText(id), CGogoEnhanceLogData{id, 0, startLevel, endLevel}, usedCount);
}

void CBackendLogManager::AddLog_Acc(const std::shared_ptr<CUserAccDetailData>& accessory, int startLevel,
                                    int endLevel, double usedCount) {
    if (!accessory) return;
    // The key joins both ids, as accessories of one Id are kept apart by SubId: 12 and 3 give
    // 12_3.
    Enhance(accEnhanceLogs, Format("{0}_{1}", accessory->Id, accessory->SubId),
            CEnhanceAccLogData{accessory->Id, accessory->SubId, 0, startLevel, endLevel}, usedCount);
}

void CBackendLogManager::AddLog_AwakeningBell(const CChartDataBase* bell, float startLevel, float endLevel,
                                              double usedCount) {
    const int id = IdOf(bell);
    Enhance(awakeningBellEnhanceLogs, ToText(id), CAwakeningBellEnhanceLogData{id, 0, startLevel, endLevel},
            usedCount);
}

// Sends an entry even for an empty collection, so callers that want none must test IsEmpty first.
template <class Record>
void CBackendLogManager::SendRecords(const char* key, const std::string& prefix, LogMap<Record>& records) {
    const Bag bag = GetInactiveParam();
    // The id becomes part of the column's name: record 12 with the prefix Wing_ is stored as
    // Wing_12.
    for (const auto& [id, record] : records) bag->Add(prefix + id, record);
    InsertLog(key, bag);
    records.Clear();
}

// These are numbered, not named by their ids.
template <class Record>
static void AddNumbered(ColumnBag& bag, const std::string& prefix,
                        const SlotMap<std::string, Record>& records) {
    // The count starts at 0 for each collection, giving Combine_0, Combine_1 and Awakening_0. The
    // item's id is not lost, since Combine and Awaken write it into the record.
    int number = 0;
    for (const auto& [id, record] : records) bag.Add(prefix + ToText(number++), record);
}

void CBackendLogManager::SendEquipment(const char* key, LogMap<CCombineLogData>& combined,
                                       LogMap<CAwakeningLogData>& awakened) {
    // One filled collection is enough for an entry; the empty one then adds no columns.
    if (combined.IsEmpty() && awakened.IsEmpty()) return;
    const Bag bag = GetInactiveParam();
    AddNumbered(*bag, "Combine_", combined);
    AddNumbered(*bag, "Awakening_", awakened);
    InsertLog(key, bag);
    combined.Clear();
    awakened.Clear();
}

void CBackendLogManager::InsertLog_Weapon() {
    SendEquipment("Weapon", weaponCombineLogs, weaponAwakeningLogs);
}

void CBackendLogManager::InsertLog_Armor() {
    SendEquipment("Armor", armorCombineLogs, armorAwakeningLogs);
}

void CBackendLogManager::InsertLog_Skill() {
    // An empty map takes the place of the combinations, so the entry depends on awakenings alone.
    LogMap<CCombineLogData> none;
    SendEquipment("Skill", none, skillAwakeningLogs);
}

void CBackendLogManager::InsertLog_Partner() {
    const Bag bag = GetInactiveParam();
    if (!partnerAwakeningLogs.IsEmpty()) {
        // All partners go into one column, as an object keyed by id, where SendEquipment gives
        // each awakening a numbered column.
        Json records = Json::object();
        for (const auto& [id, record] : partnerAwakeningLogs) records[id] = ToCell(record);
        bag->Add("Awakeing", records);
    }
    // Outside the test above, so an entry goes out even when no partner was awakened.
    InsertLog("Partner", bag);
    partnerAwakeningLogs.Clear();
}

// Wings and suits send an entry at every save of their tab, those below only when something was done.
void CBackendLogManager::InsertLog_Wing() {
    SendRecords("Wing", "Wing_", wingEnhanceLogs);
}

void CBackendLogManager::InsertLog_Suit() {
    SendRecords("Suit", "Suit_", suitEnhanceLogs);
}

void CBackendLogManager::InsertLog_Gogo() {
    if (!gogoEnhanceLogs.IsEmpty()) SendRecords("Gogo", "Gogo_", gogoEnhanceLogs);
}

// Draws on the same collection as InsertLog_Gogo. Whichever of the two runs first sends the
// records under its own key and empties the map, and the other then finds nothing.
void CBackendLogManager::InsertLog_Decoration() {
    if (!gogoEnhanceLogs.IsEmpty()) SendRecords("Decoration", "Decoration_", gogoEnhanceLogs);
}

void CBackendLogManager::InsertLog_Acc() {
    if (!accEnhanceLogs.IsEmpty()) SendRecords("Acc", "Acc_", accEnhanceLogs);
}

void CBackendLogManager::InsertLog_AwakeningBell() {
    if (!awakeningBellEnhanceLogs.IsEmpty())
        SendRecords("AwakeingBell", "AwakeningBell_", awakeningBellEnhanceLogs);
}

// --- Summons ---

constexpr const char *gamerSetting = "gamerId", *jewelSetting = "summonUsingJewel",
                     *resultSetting = "summonDataIds", *abnormalSetting = "AbnormalAccess";

void CBackendLogManager::CreateAndReset_SummonLog() {
    summonUsingJewel = 0;
    summonDataIds.clear();
    // The stored count of abnormal accesses is reset together with the summons, so
    // InsertLog_AbnormalAccess has to run earlier if that count is to be sent.
    settings.SetInt(abnormalSetting, 0);
}

void CBackendLogManager::AddLog_Summon_Data_Id(const Rewards& results) {
    // Counts add up over several summons: 3 and then 2 of the same id leave 5.
    for (const auto& [id, count] : Gained(results)) summonDataIds[id] += count;
}

void CBackendLogManager::InsertLog_Summon() {
    // Returning here keeps what was gathered. Results of a summon that cost no jewels stay in
    // summonDataIds and go out with the next one that did.
    if (summonUsingJewel < 1 || summonDataIds.empty()) return;
    const Bag bag = GetInactiveParam();
    bag->Add("UsingJewel", summonUsingJewel).Add("Data_Id", summonDataIds);
    InsertLog("Summon", bag);
    CreateAndReset_SummonLog();
}

void CBackendLogManager::AddLog_LocalSummon() {
    std::string results;
    // Each result is written as id, underscore, count and comma, the form that SummonResults takes
    // apart again.
    for (const auto& [id, count] : summonDataIds) results += Format("{0}_{1},", id, count);
    // Kept beside the summon because InsertLog_LocalSummon reports the gamer id stored here, not
    // that of the user loaded when it runs.
    settings.SetText(gamerSetting, Records().UserInfo.gamerId);
    settings.SetText(jewelSetting, ToText(summonUsingJewel));
    settings.SetText(resultSetting, results);
}

void CBackendLogManager::DeleteLog_LocalSummon() {
    // The gamer id may stay: without jewels InsertLog_LocalSummon sends nothing, and the next
    // AddLog_LocalSummon overwrites it.
    settings.Remove(jewelSetting);
    settings.Remove(resultSetting);
}

static LogCounts SummonResults(const std::string& text) {
    LogCounts results;
    for (const std::string& piece : Split(text, ",")) {
        const auto parts = Split(piece, "_");
        // The text ends in a comma, so splitting can leave an empty last piece, which has no
        // second part and is skipped here.
        if (parts.size() < 2) continue;
        const int id = ToInt(static_cast<double>(ParseInteger(parts[0]).value_or(0)));
        const double count = ParseNumber(parts[1]).value_or(0);
        // A count that cannot be read has become 0 and is dropped, as are counts below 1 and
        // negative ids. From 101_2,205_0, only id 101 with 2 remains.
        if (id >= 0 && count >= 1) results[id] += count;
    }
    return results;
}

void CBackendLogManager::InsertLog_LocalSummon() {
    // Text that is not a number reads as 0, and then no entry is sent.
    const double jewels = ParseNumber(settings.GetText(jewelSetting)).value_or(0);
    if (jewels >= 1) {
        const Bag bag = GetInactiveParam();
        bag->Add("gamerId", settings.GetText(gamerSetting))
            .Add("UsingJewel", jewels)
            .Add("Data_Id", SummonResults(settings.GetText(resultSetting)));
        InsertLog("LocalSummon", bag);
    }
    // Done whether or not an entry went out, so that no summon is reported twice and no unusable
    // rest stays in the settings.
    DeleteLog_LocalSummon();
}

void CBackendLogManager::InsertLog_AbnormalAccess() {
    const int count = settings.GetInt(abnormalSetting);
    if (count <= 0) return;
    // Set back as the count is taken, so that the next entry reports only later accesses.
    settings.SetInt(abnormalSetting, 0);
    const Bag bag = GetInactiveParam();
    bag->Add("AbnormalAccess", count);
    InsertLog("AbnormalAccess", bag);
}

void CBackendLogManager::AddLog_UsingRuneLog(const CItemDataBase* goods, double used) {
    ColumnBag& rune = Open(RuneParam);
    // The bag stays open between calls, and a missing column marks a new one. Only then is the
    // owned count read, so the first call must come before the fragments are taken. With 100 owned
    // and uses of 30 and 20, the columns end as 100, 50 and 50; the last is calculated, not read.
    if (!rune.Has("UsingRuneFrag")) {
        BeforeRuneGoods = Items().GetItemCount(goods);
        UsingRuneFrag = 0;
    }
    UsingRuneFrag += used;
    rune.Add("BeforeRuneGoods", BeforeRuneGoods)
        .Add("UsingRuneFrag", UsingRuneFrag)
        .Add("AfterRuneGoods", BeforeRuneGoods - UsingRuneFrag);
}

static std::string RuneText(int slot, const std::shared_ptr<CUserRuneDetailData>& rune) {
    // An empty slot still gets its text, so the log shows that nothing was in it.
    if (!rune) return Format("Slot:{0}, Color:0, Level:0,", slot);
    std::string text = Format("Slot:{0}, Color:{1}, Level:{2},", slot, rune->Color, rune->Level);
    // Stats are numbered from 1 though the index starts at 0: StatIds of 7 and 9 add
    // Stat1:7,Stat2:9, to the text.
    for (size_t i = 0; i < rune->StatIds.size(); ++i) text += Format("Stat{0}:{1},", i + 1, rune->StatIds[i]);
    return text;
}

void CBackendLogManager::AddLog_PrevRuneLog(int slot, const std::shared_ptr<CUserRuneDetailData>& rune) {
    prevRuneLog.push_back(RuneText(slot, rune));
    // The whole list is put in again at each call, so the column covers every slot reported since
    // the last InsertLog_Rune.
    Open(RuneParam).Add("BeforeRune", prevRuneLog);
}

void CBackendLogManager::AddLog_NextRuneLog(int slot, const std::shared_ptr<CUserRuneDetailData>& rune) {
    nextRuneLog.push_back(RuneText(slot, rune));
    Open(RuneParam).Add("AfterRune", nextRuneLog);
}

void CBackendLogManager::InsertLog_Rune() {
    SendFilled("Rune", RuneParam);
    // The lists live outside the bag; left filled, they would carry these runes into the next
    // entry.
    prevRuneLog.clear();
    nextRuneLog.clear();
}

// --- Screens on which much is done with few goods ---

static void KeepFirst(LogCounts& counts, const CChartDataBase* thing, double count) {
    // emplace leaves an existing entry alone, so the count from before the first of many actions
    // survives. With three upgrades at 10 each from 100, the calls bring 100, 90 and 80, and 100
    // stays.
    if (thing) counts.emplace(thing->Data_Id, count);
}

static void KeepLast(LogCounts& counts, const CChartDataBase* thing, double count) {
    // Assignment replaces the earlier count, so the state after the last action remains: of 90, 80
    // and 70, it is 70.
    if (thing) counts[thing->Data_Id] = count;
}

static double OwnedCount(const CItemDataBase* item) {
    return Items().GetItemCount(item);
}

template <class List>
static bool IsSet(const List& list) {
    return !list.empty();
}
// For numbers 0 means unset, which is also what SendAny leaves behind after taking one. An int
// picks this overload, because a plain function wins over an equally good template.
static bool IsSet(int value) {
    return value > 0;
}

// Sends only when every list has content. Otherwise nothing is touched, and the lists go on
// filling until a later call finds them complete.
template <class... Lists>
void CBackendLogManager::SendWhole(const char* key, Named<Lists>... lists) {
    if ((IsSet(lists.list) && ...)) SendAny(key, lists...);
}

// Sends whatever is filled and leaves out the columns of empty lists.
template <class... Lists>
void CBackendLogManager::SendAny(const char* key, Named<Lists>... lists) {
    const Bag bag = GetInactiveParam();
    const auto move = [&](const char* name, auto& list) {
        // exchange takes the content and leaves an empty list or 0 in one step, so nothing is sent
        // a second time.
        if (IsSet(list)) bag->Add(name, std::exchange(list, {}));
    };
    (move(lists.name, lists.list), ...);
    // With nothing to report the bag is handed back through ReleaseParam, as it does not reach
    // InsertLog.
    if (bag->IsEmpty()) return ReleaseParam(bag);
    InsertLog(key, bag);
}

static double SkillCount(const CSkillData* skill) {
    const auto entry = UserSkillData()->GetUserSkillDetailData(skill);
    // A skill without an entry in the user's data counts as 0.
    return entry ? entry->Count : 0;
}

void CBackendLogManager::AddLog_Craft_BeforeGoods(const CItemDataBase* material) {
    KeepFirst(craftBeforeItems, material, GoodsCount(material));
}

void CBackendLogManager::AddLog_Craft_BeforeGoods(const CSkillData* material) {
    // Skills and items share one map keyed by Data_Id, so the entry does not say which of the two
    // an id belongs to.
    KeepFirst(craftBeforeItems, material, SkillCount(material));
}

void CBackendLogManager::AddLog_Craft_AfterGoods(const CItemDataBase* material) {
    KeepLast(craftAfterItems, material, GoodsCount(material));
}

void CBackendLogManager::AddLog_Craft_AfterGoods(const CSkillData* material) {
    KeepLast(craftAfterItems, material, SkillCount(material));
}

void CBackendLogManager::AddLog_Craft(const CCraftData* recipe, const Rewards& made) {
    if (!recipe) return;
    for (const CRewardDataBase& reward : made) {
        // Making 3 at a Material_Value of 10 adds 30 to the material and 3 to the result. The
        // result is booked under the recipe's Result_Id, not under the item named in the reward.
        craftMaterialItems[recipe->Material_Ids] += reward.Count * recipe->Material_Value;
        craftResultItems[recipe->Result_Id] += reward.Count;
    }
}

void CBackendLogManager::InsertLog_Craft() {
    SendWhole("Craft", Named{"Before Goods", craftBeforeItems}, Named{"After Goods", craftAfterItems},
              Named{"Material Items", craftMaterialItems}, Named{"Result Items", craftResultItems});
}

void CBackendLogManager::AddLog_Star_BeforeGoods(const CItemDataBase* goods) {
    KeepFirst(starBeforeItems, goods, GoodsCount(goods));
}

void CBackendLogManager::AddLog_Star_AfterGoods(const CItemDataBase* goods) {
    KeepLast(starAfterItems, goods, GoodsCount(goods));
}

void CBackendLogManager::AddLog_Star_ResetBeforeGoods(const CItemDataBase* goods) {
    KeepFirst(starResetBeforeItems, goods, GoodsCount(goods));
}

void CBackendLogManager::AddLog_Star_ResetAfterGoods(const CItemDataBase* goods) {
    KeepLast(starResetAfterItems, goods, GoodsCount(goods));
}

void CBackendLogManager::AddLog_Star(const CStarData* star,
                                     const std::shared_ptr<CUserStarDetailData>& entry) {
    // Only the latest level of each star is kept, however often it was raised.
    if (star && entry) starEnhanceLogs[star->Star_Id] = entry->Level;
}

void CBackendLogManager::AddLog_Star_Reset(const CStarData* star,
                                           const std::shared_ptr<CUserStarDetailData>& entry) {
    if (star && entry) starResetLogs[star->Star_Id] = entry->Level;
}

void CBackendLogManager::InsertLog_Star() {
    // Raising and resetting share an entry but need not happen together, hence SendAny instead of
    // SendWhole.
    SendAny("Star", Named{"Before Goods", starBeforeItems}, Named{"After Goods", starAfterItems},
            Named{"Enhance", starEnhanceLogs}, Named{"Reset Before Goods", starResetBeforeItems},
            Named{"Reset After Goods", starResetAfterItems}, Named{"Reset Enhance", starResetLogs});
}

void CBackendLogManager::AddLog_Marble_BeforeGoods(const CItemDataBase* item) {
    KeepFirst(marbleBeforeItems, item, OwnedCount(item));
}

void CBackendLogManager::AddLog_Marble_AfterGoods(const CItemDataBase* item) {
    KeepLast(marbleAfterItems, item, OwnedCount(item));
}

void CBackendLogManager::AddLog_Marble_AfterGoods(const Rewards& rewards) {
    for (const CRewardDataBase& reward : rewards) AddLog_Marble_AfterGoods(reward.itemData);
}

void CBackendLogManager::AddLog_Marble(const CMarbleData* field) {
    // A list, not a map: a field reached twice appears twice, in the order of play.
    if (field) marbleLogs.push_back(field->Marble_Id);
}

void CBackendLogManager::InsertLog_Marble() {
    SendWhole("Marble", Named{"Before Goods", marbleBeforeItems}, Named{"After Goods", marbleAfterItems},
              Named{"Marble", marbleLogs});
}

void CBackendLogManager::AddLog_EventBingo_EventId(int eventId, int bingoLevel, int bingoId) {
    bingoEventId = eventId;
    // Levels and ids are added in step, so entries at the same position of the two lists belong
    // together. The event id is a single value, and the last one given counts.
    bingoLevels.push_back(bingoLevel);
    bingoIds.push_back(bingoId);
}

void CBackendLogManager::AddLog_EventBingo_BeforeGoods(const Rewards& rewards) {
    for (const CRewardDataBase& reward : rewards)
        KeepFirst(bingoBeforeItems, reward.itemData, OwnedCount(reward.itemData));
}

void CBackendLogManager::AddLog_EventBingo_GainItems(const Rewards& rewards) {
    for (const CRewardDataBase& reward : rewards)
        if (reward.itemData) bingoGainItems.emplace_back(reward.itemData->Data_Id, ToInt(reward.Count));
}

void CBackendLogManager::AddLog_EventBingo_AfterGoods(const Rewards& rewards) {
    for (const CRewardDataBase& reward : rewards)
        KeepFirst(bingoAfterItems, reward.itemData, OwnedCount(reward.itemData));
}

void CBackendLogManager::InsertLog_EventBingo() {
    // An event id of 0 gets no column, and sending sets the id back to 0 along with emptying the
    // lists.
    SendAny("EventBingo", Named{"Event Id", bingoEventId}, Named{"Bingo Id", bingoIds},
            Named{"Bingo Level", bingoLevels}, Named{"Before Goods", bingoBeforeItems},
            Named{"Gain Items", bingoGainItems}, Named{"After Goods", bingoAfterItems});
}

// Excavated finds have a record of their own, and so have boxes that wait there.
static double ExcavationCount(int id) {
    const auto item = FindEntry(UserGogoData()->GogoDataList, id);
    return item ? item->Count : 0;
}

static double WaitingCount(int id) {
    const auto box = FindEntry(UserGogoData()->ReceiveItemList, id);
    return box ? box->Count : 0;
}

static double CountBefore(const CItemDataBase* item) {
    if (!item) return 0;
    // The type decides which record holds the count: finds are in GogoDataList, waiting boxes in
    // ReceiveItemList. Types not named here count as 0, like an item without an entry.
    switch (item->ItemType) {
        case ItemType::GogoItem:
            return ExcavationCount(item->Data_Id);
        case ItemType::GotchaItem:
            return WaitingCount(item->Data_Id);
        case ItemType::GoodsItem:
            return GoodsCount(item);
        default:
            return 0;
    }
}

static double CountAfter(const CItemDataBase* item) {
    if (!item) return 0;
    return item->ItemType == ItemType::GoodsItem ? GoodsCount(item) : ExcavationCount(item->Data_Id);
}

// SendWhole keeps the lists of an incomplete excavation. They must be dropped before a new one, or
// KeepFirst would hold on to the old counts.
void CBackendLogManager::CreateAndResetLog_Excavation() {
    excavationBoxItems.clear();
    excavationBeforeItems.clear();
    excavationAfterItems.clear();
}

void CBackendLogManager::AddLog_Excavation_BoxItems(const CItemDataBase* item, double count) {
    KeepFirst(excavationBoxItems, item, count);
}

void CBackendLogManager::AddLog_Excavation_BeforeGoods(const CItemDataBase* item) {
    KeepFirst(excavationBeforeItems, item, CountBefore(item));
}

void CBackendLogManager::AddLog_Excavation_AfterGoods(const CItemDataBase* item) {
    KeepLast(excavationAfterItems, item, CountAfter(item));
}

void CBackendLogManager::InsertLog_Excavation() {
    SendWhole("Excavation", Named{"Box Items", excavationBoxItems},
              Named{"Before Goods", excavationBeforeItems}, Named{"After Goods", excavationAfterItems});
}

void CBackendLogManager::AddLog_PowerAwaken_Awaken(const CPowerAwakeningData* slot,
                                                   const std::shared_ptr<CUserPowerAwakenDetailData>& entry) {
    // Each awakening adds a pair of id and grade, so repeated tries on one slot all appear, in
    // order.
    if (slot && entry)
        powerAwakeningGrades.emplace_back(slot->PowerAwakening_Id, static_cast<int>(entry->Grade));
}

void CBackendLogManager::AddLog_PowerAwaken_BeforeGoods(const CItemDataBase* item) {
    KeepFirst(powerAwakeningBeforeItems, item, OwnedCount(item));
}

void CBackendLogManager::AddLog_PowerAwaken_AfterGoods(const CItemDataBase* item) {
    KeepLast(powerAwakeningAfterItems, item, OwnedCount(item));
}

void CBackendLogManager::InsertLog_PowerAwaken() {
    SendWhole("PowerAwaken", Named{"Awaken Datas", powerAwakeningGrades},
              Named{"Before Goods", powerAwakeningBeforeItems},
              Named{"After Goods", powerAwakeningAfterItems});
}

void CBackendLogManager::AddLog_Body_BodySteps(const std::shared_ptr<CUserBodyDetailData>& entry) {
    // Keyed by slot, so each slot shows the step it reached last.
    if (entry) bodyLogs[entry->SlotNum] = entry->Step;
}

void CBackendLogManager::AddLog_Body_BeforeGoods(const CItemDataBase* item) {
    KeepFirst(bodyBeforeItems, item, CountBefore(item));
}

void CBackendLogManager::AddLog_Body_AfterGoods(const CItemDataBase* item) {
    KeepLast(bodyAfterItems, item, CountAfter(item));
}

void CBackendLogManager::InsertLog_Body() {
    // One filled value is enough, so an entry can go out with failed counts and no steps.
    SendAny("Body", Named{"Level", bodyLevel}, Named{"FailedCount", bodyFailedCounts},
            Named{"Steps", bodyLogs}, Named{"Before Goods", bodyBeforeItems},
            Named{"After Goods", bodyAfterItems});
}

void CBackendLogManager::AddLog_AnniversaryEvent_BeforeGoods() {
    // Taken only while no snapshot is held, so several rewards in a row are measured against the
    // goods from before the first.
    if (beforeAnniversaryGoods.empty()) beforeAnniversaryGoods = AllGoods();
}

void CBackendLogManager::AddLog_AnniversaryEvent_AfterGoods() {
    // Replaced at every call, so the entry shows the goods after the last reward.
    afterAnniversaryGoods = AllGoods();
}

void CBackendLogManager::InsertLog_AnniversaryEventReward() {
    // Sending empties the first snapshot, and that is what lets the next before call take a new
    // one.
    SendAny("AnniversaryEvent", Named{"Event Reward", rewardIndex}, Named{"Event Reset", eventResetCount},
            Named{"Before Goods", beforeAnniversaryGoods}, Named{"After Goods", afterAnniversaryGoods});
}

}  // namespace lamp
