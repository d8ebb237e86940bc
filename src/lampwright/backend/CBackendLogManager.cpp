/*
 * Fills bags of named columns with what the player did and sends them to the backend. Most kinds
 * of log have a slot: the Add methods open it, taking a bag from the pool if it is empty, and Send
 * moves the bag out and hands it to InsertLog, which returns it to the pool when the backend has
 * accepted it. Logs that are complete in one call take a bag directly. Counts of goods are read at
 * the moment of the call, so the caller must ask for them before and after the change.
 */
#include "lampwright/backend/CBackendLogManager.h"

#include <algorithm>

#include "lampwright/backend/LogGains.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserCollectionData.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/types/ContentTypes.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendLogManager, Component)

LogCounts AllGoods() {
    LogCounts counts;
    // Copies the counts, so that later changes to the goods leave the log alone. If an id stood
    // twice, emplace would keep the first.
    for (const auto& goods : UserGoodsData()->ItemDataList) counts.emplace(goods->Id, goods->Count);
    return counts;
}

double GoodsCount(const CItemDataBase* item) {
    const auto goods = UserGoodsData()->GetUserItemDetailData(item);
    // Goods without a record count as 0.
    return goods ? goods->Count : 0;
}

// --- Bags ---

CBackendLogManager::Bag CBackendLogManager::GetInactiveParam() {
    // The pool starts empty and grows by need: a new bag is made only while all the others are in
    // use.
    if (inactiveParams.empty()) return std::make_shared<ColumnBag>();
    const Bag oldest = inactiveParams.front();
    inactiveParams.pop_front();
    return oldest;
}

void CBackendLogManager::ReleaseParam(const Bag& bag) {
    // Takes null too. Clearing here is what lets GetInactiveParam hand out bags without looking
    // into them. A bag must come back only once, or two logs would write into it.
    if (!bag) return;
    bag->Clear();
    inactiveParams.push_back(bag);
}

void CBackendLogManager::InsertLog(const std::string& key, const Bag& bag) {
    backend.Send(
        lamp::InsertLog(key, *bag),
        [this, bag](const BackendAnswer& answer) {
            if (answer.success) ReleaseParam(bag);
        },
        this);
}

ColumnBag& CBackendLogManager::Open(Bag& slot) {
    // So an Add works without a CreateAndReset before it.
    if (!slot) slot = GetInactiveParam();
    return *slot;
}

void CBackendLogManager::Send(const char* key, Bag& slot) {
    // The slot is emptied before the log leaves, so a second call sends nothing and the next Add
    // starts a fresh bag. A bag that was begun is sent even when it holds no column.
    if (slot) InsertLog(key, std::exchange(slot, nullptr));
}

void CBackendLogManager::SendFilled(const char* key, Bag& slot) {
    // An empty bag stays in its slot and waits for the first column.
    if (slot && !slot->IsEmpty()) Send(key, slot);
}

// --- What several logs hold ---

void CBackendLogManager::AddGoods(Bag& slot, const char* name) {
    Open(slot).Add(name, AllGoods());
}

void CBackendLogManager::AddCounts(Bag& slot, const char* name, const Counts& counts) {
    // Leaves the column out instead of writing an empty one, and opens no bag for it.
    if (!counts.empty()) Open(slot).Add(name, counts);
}

void CBackendLogManager::AddGainsByKind(Bag& slot, const Rewards& rewards) {
    Counts items, skills, partners;
    for (const CRewardDataBase& reward : rewards) {
        // What has neither item nor skill data is counted as a partner.
        Counts& kind = reward.itemData ? items : reward.skillData ? skills : partners;
        // Equal ids are added up, and an id of 0 is left out: item 5 with 10 and again with 20
        // gives 5: 30.
        if (const int id = IdOf(reward)) kind[id] += reward.Count;
    }
    AddCounts(slot, "GainItems", items);
    AddCounts(slot, "GainSkills", skills);
    AddCounts(slot, "GainPartners", partners);
}

static std::map<int, int> CompletionsOf(const std::vector<int>& questIds,
                                        const std::vector<int>& completions) {
    std::map<int, int> counts;
    // Pairs by position and stops at the shorter list: quests 3 and 7 with the single count 2 give
    // 3: 2. Of a quest listed twice the last count stays.
    for (size_t i = 0; i < questIds.size() && i < completions.size(); ++i)
        counts[questIds[i]] = completions[i];
    return counts;
}

// --- Contents ---

static std::string NameOf(DungeonType type) {
    if (const Content* content = FindContent(type)) return content->logName;
    // A type without a content is logged by its number, so that it can still be told apart.
    return type == DungeonType::None ? "None" : ToText(static_cast<int>(type));
}

void CBackendLogManager::AddLog_Dungeon_Name(DungeonType type) {
    Open(DungeonParam).Add("DungeonName", NameOf(type));
}

void CBackendLogManager::AddLog_Dungeon_BeforeGoods(const CItemDataBase* item, double count) {
    // The count comes from the caller, so this may be called when the goods are already spent.
    Open(DungeonParam).Add("Before Goods", Counts{{IdOf(item), count}});
}

void CBackendLogManager::AddLog_Dungeon_AfterGoods(const CItemDataBase* item) {
    // Reads the count now, so it has to follow the change.
    Open(DungeonParam).Add("After Goods", Counts{{IdOf(item), GoodsCount(item)}});
}

void CBackendLogManager::AddLog_Dungeon_GainItems(const Drops& drops) {
    AddCounts(DungeonParam, "GainItems", Gained(drops));
}

void CBackendLogManager::AddLog_Dungeon_SkipCount(double count) {
    Open(DungeonParam).Add("SkipCount", count);
}

void CBackendLogManager::AddLog_GuildRaid_Result(int step, float seconds, int score) {
    Open(GuildRaidParam).Add("Step", step).Add("Time", seconds).Add("Score", score);
}

void CBackendLogManager::AddLog_GuildRaid_GainItems(const Drops& drops) {
    // Written even when nothing was gained, unlike the column of the dungeon log.
    Open(GuildRaidParam).Add("GainItems", Gained(drops));
}

void CBackendLogManager::AddLog_GuildRaid_SkipCount(double count) {
    Open(GuildRaidParam).Add("SkipCount", count);
}

void CBackendLogManager::InsertLog_GuildDPS(double damage) {
    // Takes no slot, so it can be sent in the middle of any other log.
    const Bag bag = GetInactiveParam();
    bag->Add("DPS", damage);
    InsertLog("GuildDPS", bag);
}

// Of several rewards of one kind the first counts.
void CBackendLogManager::AddLog_GuildDPSReward_GainItems(int firstIndex, int lastIndex,
                                                         const Rewards& rewards) {
    // Item 5 with 10 and again with 20 gives 10 here, where AddGainsByKind gives 30.
    Counts gains;
    for (const CRewardDataBase& reward : rewards)
        if (const int id = IdOf(reward)) gains.emplace(id, reward.Count);
    Open(GuildDPSRewardParam)
        .Add("StartGuildID", firstIndex)
        .Add("ReceivedGuildID", lastIndex)
        .Add("GainItems", gains);
}

// --- Rewards ---

void CBackendLogManager::AddLog_Quest_QuestId(const std::vector<int>& questIds,
                                              const std::vector<int>& completions) {
    Open(QuestParam).Add("QuestId", CompletionsOf(questIds, completions));
}

void CBackendLogManager::AddLog_Quest_GainItems(const Drops& items, const SkillDrops& skills) {
    // Items and skills share one column here; the logs of grades and collections keep them apart.
    Open(QuestParam).Add("GainItems", Gained(items, skills));
}

void CBackendLogManager::AddLog_EventMission_QuestId(const std::vector<int>& questIds,
                                                     const std::vector<int>& completions) {
    Open(EventMissionParam).Add("QuestId", CompletionsOf(questIds, completions));
}

void CBackendLogManager::AddLog_EventMission_GainItems(const Drops& items, const SkillDrops& skills) {
    Open(EventMissionParam).Add("GainItems", Gained(items, skills));
}

void CBackendLogManager::AddLog_Attendance_GainItems(int typeOrEventId, int index, const Rewards& rewards) {
    // Type and index are written even if the rewards turn out to hold nothing.
    Open(AttendanceParam).Add("Attendance_Type", typeOrEventId).Add("Index", index);
    AddGainsByKind(AttendanceParam, rewards);
}

void CBackendLogManager::AddLog_Event_GainItems(int eventId, int index, const Rewards& rewards) {
    Open(EventParam).Add("Event_Id", eventId).Add("Index", index);
    AddGainsByKind(EventParam, rewards);
}

void CBackendLogManager::AddLog_CharGrade_GainItems(int gradeId, int gradeType, const Drops& items,
                                                    const SkillDrops& skills) {
    Open(CharGradeParam).Add("Grade_Id", gradeId).Add("Grade_Type", gradeType);
    AddCounts(CharGradeParam, "GainItems", Gained(items));
    AddCounts(CharGradeParam, "GainSkills", Gained(skills));
}

void CBackendLogManager::AddLog_Collection_CollectionId(
    int collectionId, const std::shared_ptr<CUserCollectionDetailData>& entry) {
    if (!entry) return;
    const std::string id = ToText(collectionId);
    // The id is part of the column's name, so that one log can hold several collections: entry 12
    // stands in CollectionId_12, under the key 12.
    Open(CollectionParam).Add("CollectionId_" + id, Json{{id, ToCell(*entry)}});
}

void CBackendLogManager::AddLog_Collection_GainItems(const Drops& items, const SkillDrops& skills) {
    AddCounts(CollectionParam, "GainItems", Gained(items));
    AddCounts(CollectionParam, "GainSkills", Gained(skills));
}

void CBackendLogManager::AddLog_Costume(const CCostumeItemData* costume, int level, double usedCount) {
    Open(CostumeParam)
        .Add("CostumeId", ToText(IdOf(costume)))
        .Add("CostumeLevel", level)
        .Add("UsedCount", usedCount);
}

void CBackendLogManager::InsertLog_SummonLevelReward(SummonType type, const Rewards& rewards) {
    // Read by the number of the SummonType, from 0 to 7, so the order must follow that enum and a
    // new type needs its name here.
    static constexpr const char* names[] = {"",        "Weapon", "Armor",      "Skill",
                                            "Partner", "Gogo",   "Decoration", "AuraPiece"};
    const Bag bag = GetInactiveParam();
    // The number in the name is the place among all the rewards, including those that are left
    // out: a skill followed by item 40 gives only GainItem_2_40.
    for (size_t i = 0; i < rewards.size(); ++i)
        if (const int id = IdOf(rewards[i].itemData))
            bag->Add(Format("GainItem_{0}_{1}", i + 1, id), rewards[i].Count);
    // Has to come before SummonType is added, since the bag is not empty from then on.
    if (bag->IsEmpty()) return ReleaseParam(bag);
    bag->Add("SummonType", names[static_cast<int>(type)]);
    InsertLog("SummonLevelReward", bag);
}

// --- What is taken apart or merged ---

template <class Rows>
static std::vector<int> IdsOf(const Rows& rows) {
    // Order and repetition are kept, so two of the same thing are listed twice.
    std::vector<int> ids;
    for (const auto& row : rows) ids.push_back(IdOf(row));
    return ids;
}

void CBackendLogManager::InsertLog_AccDecomposition(const CAccItemData* accessory, double yield) {
    // The accessory in the reward only fills its place: the other overload reads nothing but the
    // count of a yield.
    InsertLog_AccDecomposition(std::vector{accessory}, {{accessory, yield}});
}

void CBackendLogManager::InsertLog_AccDecomposition(const std::vector<const CAccItemData*>& accessories,
                                                    const Rewards& yields) {
    double total = 0;
    for (const CRewardDataBase& yield : yields) total += yield.Count;
    const Bag bag = GetInactiveParam();
    bag->Add("DataIds", IdsOf(accessories)).Add("GainItems", total);
    InsertLog("AccDecomposition", bag);
}

void CBackendLogManager::InsertLog_SkillDecomposition(const CSkillData* skill, double yield) {
    // The drop needs no item, as only its count is logged.
    InsertLog_SkillDecomposition(std::vector{skill}, {{nullptr, yield}});
}

void CBackendLogManager::InsertLog_SkillDecomposition(const std::vector<const CSkillData*>& skills,
                                                      const Drops& yields) {
    const Bag bag = GetInactiveParam();
    bag->Add("SkillIDs", IdsOf(skills));
    // Takes the count of the first yield and leaves the column out when there is none.
    if (!yields.empty()) bag->Add("GainItems", yields.front().Count);
    InsertLog("SkillDecomposition", bag);
}

void CBackendLogManager::InsertLog_Partner_Combine(const Rewards& consumed, const Rewards& gained) {
    CPartnerCombineLogData combine;
    const auto list = [](const Rewards& rewards, std::vector<int>& ids, std::vector<int>& counts) {
        for (const CRewardDataBase& reward : rewards) {
            const int id = reward.partnerData ? IdOf(reward.partnerData) : IdOf(reward);
            // Skips both lists at once, so that an id and its count keep the same position.
            if (!id) continue;
            ids.push_back(id);
            counts.push_back(ToInt(reward.Count));
        }
    };
    list(consumed, combine.CombineItemIds, combine.CombineCounts);
    list(gained, combine.GainItemIds, combine.GainCounts);
    const Bag bag = GetInactiveParam();
    bag->Add("Combine", std::vector{combine});
    InsertLog("Partner", bag);
}

// --- What comes from outside: coupons, the shop, mail, the guild, stores ---

void CBackendLogManager::AddLog_Coupon_CouponName(const std::string& code) {
    Open(CouponParam).Add("CouponName", code);
}

void CBackendLogManager::AddLog_Coupon_GainItem(const Drops& items, const SkillDrops& skills) {
    Open(CouponParam).Add("GainItem", Gained(items, skills));
}

void CBackendLogManager::AddLog_Shop_Request(const CShopItemData* product) {
    // Null leaves the earlier request standing.
    if (product) requestShopProductName = product->Product_Name;
}

void CBackendLogManager::AddLog_Shop_Name(const CShopItemData* product) {
    if (!product) return;
    Open(ShopParam).Add("ShopId", product->Product_Name);
    if (!requestShopProductName.empty()) Open(ShopParam).Add("Request", requestShopProductName);
}

void CBackendLogManager::AddLog_Shop_GainItems(const CShopItemData* product, const Rewards& rewards) {
    if (rewards.empty()) return;
    Counts gains = Gained(rewards);
    // Rewards that yield no id are logged as one piece of the product's own Data_Id.
    if (gains.empty() && product) gains[product->Data_Id] = 1;
    Open(ShopParam).Add("GainItems", gains);
}

void CBackendLogManager::CreateAndReset_PostLog() {
    // The numbers start again together with the bag. What the slot still held is given up unsent.
    PostParam = GetInactiveParam();
    postIdx = postCount = 1;
}

void CBackendLogManager::AddLog_Post(const std::string& title) {
    Open(PostParam).Add(Format("PostName{0}_", postIdx++), title);
}

void CBackendLogManager::AddLog_Post(const Drops& drops) {
    for (const CDropItemData& drop : drops) {
        // postCount runs on through the whole log and does not start again with the next post.
        const std::string name = Format("GainItems{0}_{1}_", postIdx, postCount++);
        Open(PostParam).Add(name + "ID", IdOf(drop)).Add(name + "Count", drop.Count);
    }
}

void CBackendLogManager::AddLog_Post(const std::string& title, const Drops& drops) {
    // The first post gets PostName1_ and postIdx becomes 2; it steps back to 1 for GainItems1_1_
    // and then on to 2. If that post had one drop, the next one with a drop gets PostName2_ and
    // GainItems2_2_.
    AddLog_Post(title);
    --postIdx;  // its things are numbered as it is
    AddLog_Post(drops);
    ++postIdx;
}

void CBackendLogManager::InsertLog_GuildAttendance(const Rewards& rewards) {
    Counts goods;
    // Only items are counted, and equal ones are added up. Rewards of other kinds leave no trace
    // in this log.
    for (const CRewardDataBase& reward : rewards)
        if (const int id = IdOf(reward.itemData)) goods[id] += reward.Count;
    const Bag bag = GetInactiveParam();
    if (!goods.empty()) bag->Add("Reward Goods", goods);
    // The time of the server, which does not depend on how the device's clock is set.
    bag->Add("Attendance", ServerClock().GetCurrentDateTime());
    InsertLog("GuildAttendance", bag);
}

// Who holds a purchase token can claim the purchase: its end is enough to find it again.
void CBackendLogManager::AddLog_Receipt(const std::string& name, const std::string& value) {
    const bool isSecret = name == "google.purchaseToken";
    // Of abcdefgh the log gets ...efgh. The minimum keeps the subtraction from going below zero
    // when the value is shorter than four.
    Open(receiptParam)
        .Add(name, isSecret ? "..." + value.substr(value.size() - std::min<size_t>(value.size(), 4)) : value);
}

// --- The account ---

void CBackendLogManager::AddFirstReach(const std::string& name) {
    ColumnBag& user = Open(UserParam);
    // A later report of the same name changes nothing while the bag waits to be sent, so the first
    // time stands.
    if (!user.Has(name)) user.Add(name, ServerClock().GetCurrentDateTime());
}

void CBackendLogManager::AddLog_Bug_User() {
    const Bag bag = GetInactiveParam();
    bag->Add("BugUser", Records().UserInfo.nickname);
    InsertLog("BugUser", bag);
}

}  // namespace lamp
