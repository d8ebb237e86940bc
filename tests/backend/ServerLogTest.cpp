/*
 * Checks what the game's log manager sends to the backend, by reading the store's logs table
 * directly. Sent gathers all entries under a key since the test began, so a test that sends twice
 * under one key sees both. The tests cover the contents of each kind of log, the reuse of the bags
 * that carry them, a summon log that is kept through a restart, and the account's log of levels.
 */
#include "data/records/RecordTest.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/types/ContentTypes.h"
#include "services/BackendFaults.h"

namespace lamp {

struct ServerLogTest : RecordTest {
    using Logs = CBackendLogManager;

    static Logs& Log() { return *Logs::Instance(); }
    // The id has to be in the goods table, as what Find returns is dereferenced at once.
    static const CGoodsData* Goods(int id) { return *DicGoodsData().Find(id); }
    // A negative change takes goods away.
    static void Own(int id, double change) { UserGoodsData()->AddItem(Goods(id), change); }

    // What arrived under that key, the newest last.
    nlohmann::json Sent(const std::string& key) {
        // The logs are sent without waiting for an answer, so time passes and another request is
        // waited for before the table is read.
        Pass(0.1);
        backend.Wait(ServerTime());
        auto rows = store->Ask("SELECT contents FROM logs WHERE logKey = ? ORDER BY number", key);
        auto entries = nlohmann::json::array();
        while (rows.executeStep()) entries.push_back(nlohmann::json::parse(rows.getColumn(0).getString()));
        return entries;
    }
};

// Rows with only their id filled in, which is what the logs name them by. They are static, so
// their addresses hold for as long as the tests run.
template <class Row>
static Row RowOf(int id) {
    Row row;
    row.Data_Id = id;
    return row;
}
static const auto wing = RowOf<CWingItemData>(6001);
static const auto suit = RowOf<CSuitSetData>(8001);
static const auto sword = RowOf<CWeaponItemData>(1001), axe = RowOf<CWeaponItemData>(1002);
static const auto skill = RowOf<CSkillData>(20001);
static const auto partner = RowOf<CPartnerData>(50001);

// The cases run in order on one account, and goods changed by one are still changed in the next:
// Craft counts on the 50 of goods 2 that are set here. Each case needs a key of its own, or it
// would find the entries of another.
TEST_F(ServerLogTest, EachKindSaysWhatWasDone) {
    Own(1, 1000);
    Own(2, 50);
    // Same Id, different SubId: the two must stay apart in the log.
    const auto accessory = [](int subId) {
        const auto entry = std::make_shared<CUserAccDetailData>();
        entry->Id = 7;
        entry->SubId = subId;
        return entry;
    };
    const struct {
        const char* key;
        std::function<void(Logs&)> act;
        const char* expected;
    } cases[] = {
        {"Dungeon",
         [](Logs& log) {
             log.CreateAndReset_DungeonLog();
             log.AddLog_Dungeon_BeforeGoods();
             Own(1, 100);
             log.AddLog_Dungeon_Name(DungeonType::Suit);
             // Equal goods are added up, 60 + 40 = 100, and an entry without an item is left out.
             log.AddLog_Dungeon_GainItems({{Goods(1), 60}, {Goods(1), 40}, {nullptr, 5}});
             log.AddLog_Dungeon_AfterGoods();
             log.InsertLog_Dungeon();
         },
         R"([{"Before Goods": {"1": 1000, "2": 50}, "DungeonName": "Auxiliary", "GainItems": {"1": 100},
              "After Goods": {"1": 1100, "2": 50}}])"},
        {"Attendance",
         [](Logs& log) {
             log.CreateAndReset_AttendanceLog();
             // One list goes in, but goods and skills come out under separate names.
             log.AddLog_Attendance_GainItems(1, 3, {{Goods(1), 100}, {&skill, 1}});
             log.InsertLog_Attendance();
         },
         R"([{"Attendance_Type": 1, "Index": 3, "GainItems": {"1": 100}, "GainSkills": {"20001": 1}}])"},
        {"Wing",
         [](Logs& log) {
             // Steps of one wing become one entry, from the first start level, 3, to the last end
             // level, 5. The 20.9 goods used are written as 20. The second sending still arrives,
             // as an empty object.
             log.AddLog_Wing(&wing, 3, 4, 10.9);
             log.AddLog_Wing(&wing, 4, 5, 10);
             log.InsertLog_Wing();
             log.InsertLog_Wing();
         },
         R"([{"Wing_6001": {"WingId": 6001, "UsedGoods": 20, "StartLevel": 3, "EndLevel": 5}}, {}])"},
        {"Decoration",
         [](Logs& log) {
             // Added up like the wings, 5 + 5 = 10, but here a second sending with nothing new
             // leaves no entry.
             log.AddLog_Decoration(&suit, 0, 1, 5);
             log.AddLog_Decoration(&suit, 1, 2, 5);
             log.InsertLog_Decoration();
             log.InsertLog_Decoration();
         },
         R"([{"Decoration_8001": {"DataId": 8001, "UsedGoods": 10, "StartLevel": 0, "EndLevel": 2}}])"},
        {"Acc",
         [&](Logs& log) {
             log.AddLog_Acc(accessory(1), 0, 1, 5);
             log.AddLog_Acc(accessory(2), 0, 2, 9);
             log.InsertLog_Acc();
             log.InsertLog_Acc();
         },
         R"([{"Acc_7_1": {"DataId": 7, "SubId": 1, "UsedGoods": 5, "StartLevel": 0, "EndLevel": 1},
              "Acc_7_2": {"DataId": 7, "SubId": 2, "UsedGoods": 9, "StartLevel": 0, "EndLevel": 2}}])"},
        {"Weapon",
         [](Logs& log) {
             log.AddLog_Armor_Combine(&sword, 5, &axe, 1);  // the other side's, which waits
             // Combinations of the same two weapons are added up, 5 + 10 used and 1 + 2 gained,
             // even with another between them. They are numbered in the order in which each pair
             // first came.
             log.AddLog_Weapon_Combine(&axe, 5, &sword, 1);
             log.AddLog_Weapon_Combine(&sword, 5, &axe, 1);
             log.AddLog_Weapon_Combine(&axe, 10, &sword, 2);
             log.AddLog_Weapon_Awakening(&sword, 1, 3);
             log.InsertLog_Weapon();
             log.InsertLog_Weapon();
         },
         R"([{"Combine_0": {"CombineItemId": 1002, "CombineCount": 15, "GainItemId": 1001, "GainCount": 3},
              "Combine_1": {"CombineItemId": 1001, "CombineCount": 5, "GainItemId": 1002, "GainCount": 1},
              "Awakening_0": {"AwakeningItemId": 1001, "UsedItemCount": 3, "AwakeningLevel": 1}}])"},
        {"Partner",
         [](Logs& log) {
             // A combination is sent at once, while an awakening waits for InsertLog_Partner;
             // hence two entries.
             log.InsertLog_Partner_Combine({{&partner, 5}}, {{&partner, 1}});
             log.AddLog_Partner_Awakening(&partner, 2, 4);
             log.InsertLog_Partner();
         },
         R"([{"Combine": [{"CombineItemIds": [50001], "CombineCounts": [5], "GainItemIds": [50001], "GainCounts": [1]}]},
             {"Awakeing": {"50001": {"AwakeningItemId": 50001, "UsedItemCount": 4, "AwakeningLevel": 2}}}])"},
        {"Craft",
         [](Logs& log) {
             CCraftData recipe;
             recipe.Material_Ids = 2;
             recipe.Material_Value = 10;
             recipe.Result_Id = 59;
             log.AddLog_Craft_BeforeGoods(Goods(2));
             log.InsertLog_Craft();  // nothing is made yet: it waits
             // Goods 2 go from 50 to 40 to 20. The log keeps the first amount before and the last
             // one after, and adds up the rest: 10 + 20 = 30 of the material, 1 + 2 = 3 of the
             // result.
             for (const double made : {1, 2}) {
                 log.AddLog_Craft_BeforeGoods(Goods(2));
                 Own(2, -10 * made);
                 log.AddLog_Craft_AfterGoods(Goods(2));
                 log.AddLog_Craft(&recipe, {{Goods(59), made}});
             }
             log.InsertLog_Craft();
             log.InsertLog_Craft();
         },
         R"([{"Before Goods": {"2": 50}, "After Goods": {"2": 20}, "Material Items": {"2": 30}, "Result Items": {"59": 3}}])"},
        {"EventBingo",
         [](Logs& log) {
             // The skill is left out, as only goods are listed. The second entry has no gains, so
             // sending has emptied the log.
             log.AddLog_EventBingo_GainItems({{Goods(1), 7}, {&skill, 1}});
             log.InsertLog_EventBingo();
             log.AddLog_EventBingo_EventId(4, 2, 101);
             log.InsertLog_EventBingo();
         },
         R"([{"Gain Items": [[1, 7]]}, {"Event Id": 4, "Bingo Id": [101], "Bingo Level": [2]}])"},
        {"Post",
         [](Logs& log) {
             log.CreateAndReset_PostLog();
             // The first number in a name is that of the post, the second that of the item, which
             // runs on from post to post: 2_1, then 3_2 and 3_3. The third post has no name, so
             // there is no PostName3_.
             log.AddLog_Post("one");
             log.AddLog_Post("two", {{Goods(1), 5}});
             log.AddLog_Post({{Goods(1), 6}, {Goods(2), 7}});
             log.InsertLog_Post();
         },
         R"([{"PostName1_": "one", "PostName2_": "two", "GainItems2_1_ID": 1, "GainItems2_1_Count": 5,
              "GainItems3_2_ID": 1, "GainItems3_2_Count": 6, "GainItems3_3_ID": 2, "GainItems3_3_Count": 7}])"},
        {"Rune",
         [](Logs& log) {
             Own(62, 1000);
             // Each draw is logged before it is paid. The amount before is that of the first draw,
             // 1000; three times 100 are used, and 700 remain.
             for (int draw = 0; draw < 3; ++draw) {
                 log.AddLog_UsingRuneLog(Goods(62), 100);
                 Own(62, -100);
             }
             // No rune was in the slot before, which is written as color and level 0 without
             // stats.
             log.AddLog_PrevRuneLog(2, nullptr);
             log.AddLog_NextRuneLog(
                 2, std::make_shared<CUserRuneDetailData>(CUserRuneDetailData{2, 3, 4, {5, 6}}));
             log.InsertLog_Rune();
             log.InsertLog_Rune();
         },
         R"([{"BeforeRuneGoods": 1000, "UsingRuneFrag": 300, "AfterRuneGoods": 700,
              "BeforeRune": ["Slot:2, Color:0, Level:0,"], "AfterRune": ["Slot:2, Color:3, Level:4,Stat1:5,Stat2:6,"]}])"},
        {"SummonLevelReward",
         [](Logs& log) {
             // A skill alone sends nothing; of the second call only the goods are written.
             log.InsertLog_SummonLevelReward(SummonType::Gogo, {{&skill, 1}});
             log.InsertLog_SummonLevelReward(SummonType::Gogo, {{&skill, 1}, {Goods(2), 30}});
         },
         R"([{"GainItem_2_2": 30, "SummonType": "Gogo"}])"},
        {"IAP",
         [](Logs& log) {
             // An empty receipt is not sent. Of the purchase token only the last four letters go
             // into the log, while the order's id is written in full.
             log.InsertLog_Receipt();
             log.AddLog_Receipt("google.orderID", "GPA.1234");
             log.AddLog_Receipt("google.purchaseToken", "secretsecretABCD");
             log.InsertLog_Receipt();
         },
         R"([{"google.orderID": "GPA.1234", "google.purchaseToken": "...ABCD"}])"},
    };
    for (const auto& each : cases) {
        each.act(Log());
        EXPECT_EQ(Sent(each.key), nlohmann::json::parse(each.expected)) << each.key;
    }
}

// A bag is taken from the moment GetInactiveParam hands it out, even before it is sent, so two
// calls in a row give two bags.
TEST_F(ServerLogTest, ABagOnItsWayIsNobodyElsesAndComesBackWhenItArrived) {
    const auto first = Log().GetInactiveParam(), second = Log().GetInactiveParam();
    EXPECT_NE(first, second);
    first->Add("a", 1);
    Log().InsertLog("Quest", first);
    Log().InsertLog("Quest", second);
    // Still filled right after sending: it is emptied only once the log has arrived.
    EXPECT_EQ(first->Count(), 1);
    Pass(0.5);
    // Both have arrived by now and are handed out again in their old order, the first one empty.
    EXPECT_EQ(Log().GetInactiveParam(), first);
    EXPECT_TRUE(first->IsEmpty());
    EXPECT_EQ(Log().GetInactiveParam(), second);

    // A refused log does not give its bag back, so the next call has to return another.
    backend.Faults().On("InsertLog", {.refuseWith = "500"});
    Log().InsertLog("Quest", first);
    Pass(0.5);
    EXPECT_NE(Log().GetInactiveParam(), first);
}

TEST_F(ServerLogTest, ASummonLogOutlivesACrash) {
    Records().UserInfo.gamerId = "somebody";
    Log().CreateAndReset_SummonLog();
    Log().AddLog_Summon_UsingJewel(300);
    // The same sword twice makes 2 + 1 = 3 under its id.
    Log().AddLog_Summon_Data_Id({{&sword, 2}, {&sword, 1}, {&skill, 1}});
    Log().AddLog_LocalSummon();
    settings.SetInt("AbnormalAccess", 1);  // as leaving the battle with it does

    // From here on the game is ended and started anew, so whatever is sent later must come from
    // what was kept in the settings.
    backend.Shutdown();
    assets.Forget();
    mainLoop.EndAll();
    Start();
    Begin();
    SignIn();
    ASSERT_TRUE(Load());
    // The second visit must not send again: exactly one entry is expected under each key.
    for (int visit = 0; visit < 2; ++visit) {
        Game().LoadScene(GameType::InGame);
        Pass(0.5);
    }
    EXPECT_EQ(Sent("AbnormalAccess"), nlohmann::json::parse(R"([{"AbnormalAccess": 1}])"));
    EXPECT_EQ(Sent("LocalSummon"), nlohmann::json::parse(R"([{"gamerId": "somebody", "UsingJewel": 300,
                                                              "Data_Id": {"1001": 3, "20001": 1}}])"));

    // Damaged, it says what can still be read.
    settings.SetText("summonUsingJewel", "5");
    // Only the first two parts are whole, and they add up to 3 + 2 = 5 for 2001. A part without a
    // count, a negative id, a count of 0, a bare "_" and the empty end are skipped.
    settings.SetText("summonDataIds", "2001_3,2001_2,x,-4_1,7_0,_,");
    Log().InsertLog_LocalSummon();
    // The entry from before is still in the table, so the last one is looked at.
    EXPECT_EQ(Sent("LocalSummon").back()["Data_Id"], nlohmann::json::parse(R"({"2001": 5})"));
}

TEST_F(ServerLogTest, TheAccountsLogKeepsWhenEachLevelWasFirstReached) {
    // Nothing is noted yet, so this must send nothing; the single entry expected below shows it.
    Log().InsertLog_User();
    Log().AddLog_User_Lv(10);
    Pass(60);
    Log().AddLog_User_Lv(11);
    // Level 10 comes a second time, after 11. If that replaced its time, Lv-10 would no longer be
    // less than Lv-11.
    Log().AddLog_User_Lv(10);
    Log().AddLog_User_Stage(3);
    Log().InsertLog_User();
    Records().UserInfo.nickname = "Wick";
    Log().AddLog_Bug_User();
    const auto sent = Sent("User");
    ASSERT_EQ(sent.size(), 1u);
    // Two levels and one stage: the repeated level adds no entry.
    EXPECT_EQ(sent[0].size(), 3u);
    EXPECT_LT(sent[0]["Lv-10"], sent[0]["Lv-11"]);
    EXPECT_EQ(Sent("BugUser")[0]["BugUser"], "Wick");
}

}  // namespace lamp
