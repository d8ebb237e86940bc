/*
 * Sends guild requests to a LocalBackend as different players and checks the status codes and data
 * that come back. SetUp leaves the guild Lamps with a master, a vice master and one member, while
 * the fourth account, other, stays outside. Be changes who is logged in and Ask sends a request in
 * his name, so an answer depends on the last Be. The requests change the stored guild, so their
 * order is part of each test.
 */
#include "engine/base/Application.h"
#include "lampwright/data/Cells.h"
#include "lampwright/social/GuildData.h"
#include "services/GuildBoards.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

// Several players of one backend, one after another at the same machine.
class GuildBackendTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        application.SetDataFolder(Folder());
        backend.Initialise(
            [] { return std::make_unique<LocalBackend>(Store::InMemory(), assets.GameData()); });
        for (const char* name : {"master", "vice", "member", "other"}) {
            backend.Wait(SignUp(name, "secret"));
            Be(name);
            backend.Wait(SetNickname(name));
            ids[name] = backend.Session().inDate;
        }
        Be("master");
        guild = TryParse<std::string>("guildInDate",
                                      Ask(CreateGuild("Lamps", 10, ColumnBag().Add("grade", 1), {})).body);
        // Joining takes two sessions: the player applies, then the master approves him by his
        // inDate. The loop ends as master, which MakeViceMaster below relies on.
        for (const char* name : {"vice", "member"}) {
            Be(name);
            EXPECT_EQ(Ask(Apply(guild)).statusCode, "200");
            Be("master");
            EXPECT_EQ(Ask(Approve(ids[name])).statusCode, "200");
        }
        EXPECT_EQ(Ask(MakeViceMaster(ids["vice"])).statusCode, "200");
    }
    void TearDown() override {
        backend.Shutdown();
        application.SetDataFolder({});
        EngineTest::TearDown();
    }
    static void Be(const std::string& name) { ASSERT_TRUE(backend.Wait(LogIn(name, "secret")).success); }
    static BackendAnswer Ask(BackendRequest request) { return backend.Wait(std::move(request)); }
    Json MyGuildNow() { return Ask(MyGuild()).body.value("guild", Json::object()); }

    std::map<std::string, std::string> ids;
    std::string guild;
};

// The rows run from top to bottom on one guild, and later ones need what earlier ones did. Apply
// by other gives 200, then 409 because he is already waiting; the vice master's Reject gives 200,
// then 404 because the application is gone. The master's Leave gives 412 until he has handed over,
// then 200. A row added or moved can change the answers below it.
TEST_F(GuildBackendTest, TheBackendItselfKnowsWhoMay) {
    const ColumnBag notice = ColumnBag().Add("notice", "x");
    const struct {
        const char* who;
        BackendRequest what;
        const char* answer;
    } cases[] = {
        {"other", MyGuild(), "412"},
        {"other", Expel(ids["member"]), "412"},
        {"other", ContributeGoods(1, 1), "412"},
        {"other", SetRandomValue(RandomKind::Guilds, "random-Guild_KR", 1), "412"},
        {"other", Apply("2000-01-01T00:00:00.000Z"), "404"},
        {"other", Apply(guild), "200"},
        {"other", Apply(guild), "409"},
        {"other", CreateGuild("Lamps", 10, {}, {}), "409"},
        {"other", CreateGuild("<b>", 10, {}, {}), "400"},
        {"member", Apply(guild), "412"},
        {"member", CreateGuild("Wicks", 10, {}, {}), "412"},
        {"member", Applicants(10, 0), "403"},
        {"member", Approve(ids["other"]), "403"},
        {"member", Expel(ids["vice"]), "403"},
        {"member", SetGuildMeta(notice), "403"},
        {"member", HandOverMaster(ids["member"]), "403"},
        {"vice", Expel(ids["master"]), "403"},
        {"vice", Expel(ids["vice"]), "403"},
        {"vice", Expel(ids["other"]), "404"},
        {"vice", MakeViceMaster(ids["member"]), "403"},
        {"vice", SetGuildMeta(notice), "403"},
        {"vice", Reject(ids["other"]), "200"},
        {"vice", Reject(ids["other"]), "404"},
        {"vice", Expel(ids["member"]), "200"},
        {"master", Leave(), "412"},
        {"master", HandOverMaster(ids["member"]), "404"},
        {"master", HandOverMaster(ids["vice"]), "200"},
        {"master", SetGuildMeta(notice), "403"},
        {"master", Leave(), "200"},
    };
    for (const auto& [who, what, answer] : cases) {
        Be(who);
        EXPECT_EQ(Ask(what).statusCode, answer) << who << " asks for " << what.operation;
    }
    // By now member is expelled, other rejected and the first master gone, so vice is master and
    // alone. His Leave therefore gives 200, where the first master got 412 with others still in
    // the guild.
    Be("vice");
    EXPECT_EQ(MyGuildNow()["masterInDate"], ids["vice"]);
    EXPECT_EQ(Ask(Leave()).statusCode, "200");
    EXPECT_EQ(Ask(GuildByName("Lamps")).statusCode, "404") << "the last one takes the guild with him";
}

TEST_F(GuildBackendTest, AGuildTakesTwentyAndNobodyTwice) {
    Be("other");
    Ask(Apply(guild));
    // Founding Wicks puts other into a guild while his application to Lamps still waits. The first
    // Approve gives 412 and also drops the application, hence the 404 after it.
    Ask(CreateGuild("Wicks", 10, {}, {}));
    Be("master");
    EXPECT_EQ(Ask(Approve(ids["other"])).statusCode, "412");
    EXPECT_EQ(Ask(Approve(ids["other"])).statusCode, "404") << "who is in another guild no longer applies";
    EXPECT_TRUE(Ask(SetImmediateRegistration(true)).success);
    // The guild has three members, so count is the size it would reach with this guest. Guests 4
    // to 20 are the 17 that fit, and guest 21 gets 429.
    for (int count = 4; count <= 21; ++count) {
        const std::string name = "guest" + ToText(count);
        Ask(SignUp(name, "secret"));
        Be(name);
        EXPECT_EQ(Ask(Apply(guild)).statusCode, count <= 20 ? "200" : "429") << count;
    }
    EXPECT_EQ(Ask(Members(guild)).Rows().size(), 20u);
}

TEST_F(GuildBackendTest, WhoeverGaveLastHoldsTheRaidsScore) {
    const auto raidAt = [](const char* name, double clockIsAhead) {
        clock.SkipWallTime(clockIsAhead);
        Be(name);
        EXPECT_EQ(Ask(ContributeToBoard("board-GR_KR", 2, 5)).statusCode, "200");
        clock.SkipWallTime(-clockIsAhead);
    };
    // The first gift is made with the clock an hour ahead, the second with the clock set right
    // again. The second must still get the later updatedAt, which the bare clock time would not
    // give it.
    raidAt("vice", 3600);
    raidAt("member", 0);
    const Json givers = Ask(MyGoods()).body["goods"]["goods2UserList"];
    EXPECT_GT(givers.at(1)["updatedAt"], givers.at(0)["updatedAt"]);
}

TEST_F(GuildBackendTest, GoodsAreSharedAndOutliveTheirGivers) {
    Be("member");
    // Goods 1 reach 2 + 3 = 5. The master is refused 6 with 412, and using 1 leaves 4, which must
    // still be there after member, who gave 2, is expelled.
    Ask(ContributeGoods(1, 2));
    Be("vice");
    Ask(ContributeGoods(1, 3));
    const auto total = [&] { return Ask(Goods(guild)).body["goods"]["totalGoods1Amount"]; };
    Json goods = Ask(MyGoods()).body["goods"];
    EXPECT_EQ(goods["goods1UserList"][0]["nickname"], "member");
    EXPECT_EQ(goods["goods1UserList"][1]["totalAmount"], 3);
    EXPECT_TRUE(goods["goods3UserList"].is_array());
    EXPECT_EQ(Ask(UseGoods(1, -1)).statusCode, "403");
    Be("master");
    EXPECT_EQ(Ask(UseGoods(1, -6)).statusCode, "412");
    EXPECT_EQ(Ask(UseGoods(1, -1)).statusCode, "200");
    Ask(Expel(ids["member"]));
    EXPECT_EQ(total(), 4);
    Ask(Withdraw());
    Be("vice");
    EXPECT_EQ(MyGuildNow()["masterNickname"], "vice") << "a master's account is gone";
    // One gift fits a signed 32-bit number, whose limit is 2147483647, but three make 6000000000.
    // The total must stay wider than that all the way through ReadGuildGoods.
    constexpr int64_t much = 2000000000;
    for (int i = 0; i < 3; ++i) Ask(ContributeGoods(2, much));
    EXPECT_EQ(ReadGuildGoods(Ask(MyGoods()).Flat())[GuildGoods::RaidScore].totalGoodsAmount, 3 * much);
}

}  // namespace
}  // namespace lamp
