/*
 * Lets two players meet in one world: the test itself and a forked process, each with its own
 * backend client on the same database file. The test's requests go straight to its backend, while
 * the other player's travel as JSON over a socket pair and are carried out one at a time. Each
 * order brings the test's time along, so that both processes agree on the day. The process is
 * forked before the test opens its own backend. With both sides behind the same function type, the
 * tests can put one question to both and compare the answers.
 */
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>
#include <set>

#include "engine/base/Application.h"
#include "services/Chat.h"
#include "services/GuildBoards.h"
#include "services/Mail.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

// The texts of the chat that have arrived since the last call.
std::vector<std::string> HeardLines() {
    // Serves both processes: the test calls it directly, the other player when he is ordered to.
    mainLoop.Advance(1);
    backend.Poll();  // asks
    backend.Poll();  // hears
    std::vector<std::string> texts;
    // Events of the chat that carry no line are passed over.
    for (const Json& event : backend.TakeEvents("chat"))
        if (event.contains("line")) texts.push_back(event["line"]["text"]);
    return texts;
}

// Somebody who plays in a process of his own. What he asks of the backend he is told through a socket, with
// the time that it is.
class OtherPlayer {
 public:
    OtherPlayer(const std::filesystem::path& folder, const BackendClient::OpenServer& open) {
        int ends[2];
        // SOCK_SEQPACKET keeps the bounds of messages, so one send is one recv and the JSON needs
        // no length in front.
        if (socketpair(AF_UNIX, SOCK_SEQPACKET, 0, ends) != 0) throw std::runtime_error("no socket");
        process = fork();
        // The parent keeps ends[0] and the child, where fork gave 0, keeps ends[1]. Each closes
        // the end it does not use; otherwise recv would not notice that the other side has gone.
        socket = ends[process == 0];
        close(ends[process != 0]);
        // Play does not return, so the child never goes on into the tests.
        if (process == 0) Play(folder, open);
    }
    ~OtherPlayer() {
        // Closing the socket is the order to stop: the child's Listen gives null, its loop ends
        // and it exits with 0. If it crashed instead, the status is not 0 and the test fails.
        close(socket);
        int status = 0;
        waitpid(process, &status, 0);
        EXPECT_EQ(status, 0);
    }
    // Only status, body and inDate come back over the socket. For the other player check
    // statusCode, since success and errorCode are not sent. If his process is gone, the status is
    // empty.
    BackendAnswer Ask(const BackendRequest& request) {
        const Json answer = Order(request);
        BackendAnswer read = BackendAnswer::Done(answer.value("body", Json::object()));
        read.statusCode = answer.value("status", "");
        read.inDate = answer.value("inDate", "");
        return read;
    }
    std::vector<std::string> Hear() {
        // Not an operation of the backend: Play catches this name before it asks the backend.
        return Order({"HeardLines"}).value("lines", std::vector<std::string>());
    }

 private:
    // Sends one order and blocks until its answer is there, so orders and answers cannot get mixed
    // up. A lost connection gives an empty object, from which the callers read their defaults.
    Json Order(const BackendRequest& request) {
        Say({{"time", DateText(clock.UtcNow())},
             {"operation", request.operation},
             {"arguments", request.arguments}});
        const Json answer = Listen();
        return answer.is_object() ? answer : Json::object();
    }
    // Being noexcept, it turns an escaping exception into std::terminate, which the parent sees as
    // a bad exit status.
    [[noreturn]] void Play(const std::filesystem::path& folder,
                           const BackendClient::OpenServer& open) noexcept {
        std::filesystem::create_directories(folder);
        application.SetDataFolder(folder);
        backend.Initialise(open);
        for (Json order = Listen(); order.is_object(); order = Listen()) {
            // Moves this clock by its difference from the test's. When the test has skipped a day,
            // the skip arrives here with the next order and before that order is carried out.
            clock.SkipWallTime(ParseDate(order["time"].get<std::string>())->SecondsSince(clock.UtcNow()));
            if (order["operation"] == "HeardLines") {
                Say({{"lines", HeardLines()}});
                continue;
            }
            const BackendAnswer answer = backend.Wait({order["operation"], order["arguments"]});
            Say({{"status", answer.statusCode}, {"body", answer.body}, {"inDate", answer.inDate}});
        }
        backend.Shutdown();
        // Leaves without the exit handlers and static destructors that were copied from the parent
        // by the fork.
        _exit(0);
    }
    void Say(const Json& what) const {
        const std::string text = what.dump();
        send(socket, text.data(), text.size(), MSG_NOSIGNAL);
    }
    Json Listen() const {  // null when the other end is gone
        // A message has to fit into 65536 bytes; recv drops the rest of a longer one, and what is
        // left would not parse.
        std::string text(1 << 16, ' ');
        const ssize_t size = recv(socket, text.data(), text.size(), 0);
        return size > 0 ? Json::parse(text.substr(0, static_cast<size_t>(size))) : Json();
    }

    pid_t process;
    int socket;
};

class TwoPlayersTest : public EngineTest {
 protected:
    using Player = std::function<BackendAnswer(const BackendRequest&)>;

    void SetUp() override {
        EngineTest::SetUp();
        // The start is a Sunday so that a single day's skip ends both a day and a week.
        clock.SkipWallTime(3 * 86400);  // to a Sunday
        application.SetDataFolder(Folder());
        // Holds its own copy of the path, so either process can call it at any time and gets a
        // Store of its own on the shared file.
        open = [file = Folder() / "world.db"] {
            return std::make_unique<LocalBackend>(Store::Open(file), assets.GameData());
        };
        // Has to come before backend.Initialise: the fork copies this process, and an already
        // opened backend would be copied with it.
        friendly = std::make_unique<OtherPlayer>(Folder() / "friend", open);
        backend.Initialise(open);
        myId = Enter(me, "Wick");
        friendsId = Enter(him, "Ember");
        ASSERT_NE(myId, friendsId);
    }
    void TearDown() override {
        friendly.reset();
        backend.Shutdown();
        application.SetDataFolder({});
        EngineTest::TearDown();
    }
    // Makes the account, logs in and returns its inDate. The empty row of UserRankingData is
    // needed because Reach posts each score through that row.
    static std::string Enter(const Player& player, const std::string& name) {
        player(SignUp(name, "secret"));
        const std::string id = player(LogIn(name, "secret")).body.value("inDate", "");
        EXPECT_EQ(player(SetNickname(name)).statusCode, "200");
        EXPECT_FALSE(player(InsertRow("UserRankingData", {})).inDate.empty());
        return id;
    }
    // Looks up the player's own row first, since a score is set on a board by way of the row and
    // column that hold it.
    static void Reach(const Player& player, const char* board, const char* column, int score) {
        const std::string row = player(ReadMyRows("UserRankingData")).inDate;
        EXPECT_EQ(player(SetScore(board, "UserRankingData", row, ColumnBag().Add(column, score))).statusCode,
                  "200");
    }
    static std::vector<std::string> Names(const Player& player, const char* board) {
        std::vector<std::string> names;
        for (const Json& row : player(TopRanks(board, 10)).Rows()) names.push_back(row["nickname"]);
        return names;
    }
    void FoundGuild() {
        const ColumnBag meta = ColumnBag().Add("grade", 1).Add("server", 1);
        EXPECT_EQ(me(CreateGuild("Lamps", 10, meta, Country::SouthKorea)).statusCode, "200");
        // With immediate registration, applying is enough to join, and nobody has to accept him.
        EXPECT_EQ(me(SetImmediateRegistration(true)).statusCode, "200");
        EXPECT_EQ(him(Apply(him(GuildByName("Lamps")).body.value("guildInDate", ""))).statusCode, "200");
    }
    // What the guild has on one of its boards.
    static Json GuildScore(const Player& player, const char* board) {
        const Json rows = player(MyRank(board)).Rows();
        // Null when the guild has no place on the board, which then compares unequal to any score.
        return rows.empty() ? Json() : rows[0]["score"];
    }

    BackendClient::OpenServer open;
    std::unique_ptr<OtherPlayer> friendly;
    const Player me = [](const BackendRequest& request) { return backend.Wait(request); };
    // Looks friendly up at each call, so it can be made before SetUp has started the other player.
    const Player him = [this](const BackendRequest& request) { return friendly->Ask(request); };
    std::string myId, friendsId;
};

TEST_F(TwoPlayersTest, TheyMeetTalkFoundAGuildRaidAndFight) {
    using Texts = std::vector<std::string>;
    Reach(me, "board-S_KR", "MaxStage", 10);
    Reach(him, "board-S_KR", "MaxStage", 12);
    for (const Player& player : {me, him}) EXPECT_EQ(Names(player, "board-S_KR"), (Texts{"Ember", "Wick"}));

    for (const Player& player : {me, him}) player(JoinChat("server-kr", "server-1"));
    me(SendChatLine("server-kr", "server-1", "Is anybody there?"));
    EXPECT_EQ(friendly->Hear(), Texts{"Is anybody there?"});
    him(SendChatLine("server-kr", "server-1", "I am."));
    // The sender hears his own line too, and this is the first time the test listens, so both
    // lines arrive together.
    EXPECT_EQ(HeardLines(), (Texts{"Is anybody there?", "I am."}));

    FoundGuild();
    EXPECT_EQ(me(ContributeToBoard("board-GR_KR", 2, 30)).statusCode, "200");
    EXPECT_EQ(him(ContributeToBoard("board-GR_KR", 2, 12)).statusCode, "200");
    // 30 and 12 add up to 42, and both members see the same sum.
    for (const Player& player : {me, him}) EXPECT_EQ(GuildScore(player, "board-GR_KR"), 42);
    // The last number is the total that each works out from the 42 he saw: 42 + 18 = 60 and 42 + 8
    // = 50. The lower total arrives later and must not pull the board down from 60.
    EXPECT_EQ(me(ContributeToBoard("board-GR_KR", 2, 18, 60)).statusCode, "200");
    EXPECT_EQ(him(ContributeToBoard("board-GR_KR", 2, 8, 50)).statusCode, "200");
    EXPECT_EQ(GuildScore(me, "board-GR_KR"), 60) << "both have seen 42";

    // Each finds the other as his opponent, reads his hero, and the winner rises.
    const std::string arena = "random-PvP_KR";
    // Each row holds the player, his opponent, the attack that the opponent's hero has and the
    // score that the player reaches.
    const struct {
        const Player &player, &opponent;
        std::string opponentsId;
        int attack, score;
    } fights[] = {{me, him, friendsId, 70, 1020}, {him, me, myId, 50, 990}};
    // A loop of its own, so that both players can be drawn before either of them draws.
    for (const auto& fight : fights) {
        fight.opponent(InsertRow("UserStatData", ColumnBag().Add("Attack", fight.attack)));
        fight.opponent(SetRandomValue(RandomKind::Players, arena, 1000));
    }
    for (const auto& fight : fights) {
        const Json met = fight.player(DrawRandom(RandomKind::Players, arena, 1000, 50, 5)).Rows();
        // Both stand at 1000, yet one row comes back: a player does not meet himself.
        ASSERT_EQ(met.size(), 1u);
        EXPECT_EQ(met[0]["gamerInDate"], fight.opponentsId);
        const Json hero = fight.player(ReadRowsOf("UserStatData", fight.opponentsId)).Rows();
        ASSERT_EQ(hero.size(), 1u);
        EXPECT_EQ(hero[0]["Attack"], fight.attack);
        Reach(fight.player, "board-PVP_KR", "PvPScore", fight.score);
    }
    // 1020 stands above 990, so the order is the reverse of the stage board's.
    EXPECT_EQ(Names(him, "board-PVP_KR"), (Texts{"Wick", "Ember"}));
}

TEST_F(TwoPlayersTest, TheWorldGoesOnWhileOneIsAway) {
    FoundGuild();
    Reach(me, "board-S_KR", "MaxStage", 10);
    Reach(him, "board-S_KR", "MaxStage", 5);
    Reach(me, "board-Newbie_KR", "CombatPower", 100);
    me(ContributeToBoard("board-GR_KR", 2, 30));
    me(SetGuildScore("board-GD_KR", 100));
    // From here on only the other process has the world open, so the change of day has to happen
    // through his requests.
    backend.Shutdown();

    clock.SkipWallTime(86400);  // a Monday: the week's boards end too
    Reach(him, "board-S_KR", "MaxStage", 20);
    EXPECT_EQ(him(SetGuildScore("board-GD_KR", 250)).statusCode, "200");

    backend.Initialise(open);
    ASSERT_TRUE(me(LogIn("Wick", "secret")).success);
    // The stage board runs on over the change of day: his 20, reached meanwhile, passes the 10
    // from before.
    EXPECT_EQ(Names(me, "board-S_KR"), (std::vector<std::string>{"Ember", "Wick"}));
    EXPECT_EQ(me(MyRank("board-Newbie_KR")).statusCode, "404") << "a new day";
    // His 250 has replaced the 100 that was set before the break.
    EXPECT_EQ(GuildScore(me, "board-GD_KR"), 250);
    EXPECT_EQ(me(MyGoods()).body["goods"]["totalGoods2Amount"], 0) << "a new week's raid";
    // Gathers the boards that a player got rank posts for and checks that each post holds
    // something. Being a set, it does not show whether a board paid twice.
    const auto paidFor = [](const Player& player) {
        std::set<std::string> boards;
        const Json posts = player(Posts(PostKind::Rank, 10)).body["postList"];
        for (const Json& post : posts) {
            boards.insert(post["rankType"]);
            EXPECT_FALSE(post["items"].empty());
        }
        return boards;
    };
    // Only boards that have ended pay, so the stage board is missing. He never entered the
    // newcomers' board and gets the guild's reward alone.
    EXPECT_EQ(paidFor(me), (std::set<std::string>{"GR_KR", "Newbie_KR"}));
    EXPECT_EQ(paidFor(him), std::set<std::string>{"GR_KR"}) << "for his guild's place";
}

}  // namespace
}  // namespace lamp
