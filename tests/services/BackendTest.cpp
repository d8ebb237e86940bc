/*
 * Tests the local backend and the client in front of it: accounts, rows, transactions, boards,
 * mail, charts and events, and what becomes of its file when programs, disks or players interfere.
 * The first group runs on a store in memory with a clock driven by hand, where a request is queued
 * or sent and its answer is handed out by Poll, while Wait gives the answer directly. The second
 * group works on real files in a folder of its own, often past the client and straight on
 * LocalBackend, and forks processes where a crash or a second program is needed. In both, a new
 * backend on the same store or file stands for the next start of the game. Sessions matter
 * throughout, since signing in again replaces the earlier one.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/base/Application.h"
#include "engine/base/Files.h"
#include "services/BackendEvents.h"
#include "services/BackendFaults.h"
#include "services/Chat.h"
#include "services/Csv.h"
#include "services/Mail.h"
#include "services/Operations.h"
#include "services/local/Boards.h"
#include "services/local/LocalBackend.h"
#include "services/local/Secrets.h"
#include "services/local/StoreSteps.h"
#include "support/EngineTest.h"

namespace lamp {

// The store belongs to the fixture and not to the backend, so what was written survives Open and
// can be shared with a second client.
class BackendTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        application.SetDataFolder(Folder());
        store = Store::InMemory();
        Open();
    }
    void TearDown() override {
        // The backend ends first, while its faults, its data folder and the engine are still
        // there.
        backend.Shutdown();
        backend.Faults().Clear();
        application.SetDataFolder({});
        EngineTest::TearDown();
    }
    void Open() {
        backend.Initialise([this] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
        // Without this Poll, the tests would begin before the client has taken in the result of
        // its opening.
        backend.Poll();
    }
    void SignIn(const std::string& id = "somebody") {
        // The answer is ignored on purpose: for an id that exists already it is a refusal, and the
        // log-in below is what counts. So the same call also signs in again.
        backend.Wait(SignUp(id, "secret"));
        ASSERT_TRUE(backend.Wait(LogIn(id, "secret")).success);
    }
    std::string Me() const { return backend.Session().inDate; }

    std::shared_ptr<Store> store;
};

TEST(Cells, NumbersAreWrittenWithoutFractionOrExponent) {
    ColumnBag bag;
    bag.Add("int", 5)
        .Add("whole", 5.0)
        .Add("huge", 1e21)
        .Add("part", 0.1)
        .Add("float", 0.3f)
        .Add("nan", std::nan(""));
    bag.Add("list", std::vector<double>{1, 2.5})
        .Add("map", std::map<int, std::string>{{3, "a"}})
        .Add("flag", true);
    bag.Add("when", DateTime::Of(2026, 3, 5, 1, 2, 3))
        .Add("empty", "")
        .Add("pairs", std::vector<std::pair<int, int>>{{1, 2}});
    // A name that is added twice keeps its first place and takes the last value, so "int" still
    // leads the text, now with 6.
    bag.Add("int", 6);
    log.ForgetErrors();
    // The float comes out as 0.3 and not with the digits it gains as a double, 1e21 is written out
    // in full, and what is not a number becomes 0, since JSON has no word for it. The int keys of
    // a map become texts.
    EXPECT_EQ(
        bag.Text(),
        R"({"int":6,"whole":5,"huge":1000000000000000000000,"part":0.1,"float":0.3,"nan":0,"list":[1,2.5],)"
        R"("map":{"3":"a"},"flag":true,"when":"2026-03-05T01:02:03.000Z","empty":"","pairs":[[1,2]]})");
    // Each cell of the raw form wraps its value in an object that names the type. Flattened takes
    // the wrapping off, at any place in a list too, and turns the text "5" into a number.
    EXPECT_EQ(Flattened(Json::parse(R"({"a":{"N":"5"},"b":[{"S":"x"},{"BOOL":true}]})")).dump(),
              R"({"a":5,"b":["x",true]})");
}

TEST_F(BackendTest, RepliesComeInAPollInTheOrderOfTheCalls) {
    SignIn();
    std::string heard;
    for (const char* name : {"a", "b", "c"})
        backend.Queue(ReadMyRows(name), [&heard, name](const BackendAnswer&) {
            heard += name;
            // A request made from within a reply has to wait for the next Poll, even though the
            // current one is still handing out answers. Otherwise a reply that asks again could
            // keep a Poll busy without end.
            if (*name == 'a')
                backend.Queue(ServerTime(), [&heard](const BackendAnswer&) { heard += "later"; });
        });
    EXPECT_EQ(heard, "");
    backend.Poll();
    EXPECT_EQ(heard, "abc");
    backend.Poll();
    EXPECT_EQ(heard, "abclater");
}

TEST_F(BackendTest, ADestroyedOwnerHearsNothingButTheRequestIsCarriedOut) {
    SignIn();
    struct Owner : Component {};
    const Ref<Owner> owner = SceneObject::Create("owner")->Add<Owner>();
    // The owner is handed over with the request. Once it is destroyed the reply is dropped, as it
    // may refer to things that are gone, but the row is written.
    backend.Queue(
        InsertRow("T", ColumnBag().Add("a", 1)), [](const BackendAnswer&) { FAIL(); }, owner);
    owner->Object().Destroy();
    backend.Poll();
    EXPECT_EQ(backend.Wait(ReadMyRows("T")).Rows().size(), 1u);
}

TEST_F(BackendTest, RowsAreMergedNewestFirstAndTheirIdsRise) {
    SignIn();
    const std::string first = backend.Wait(InsertRow("T", ColumnBag().Add("a", 1).Add("b", 2))).inDate;
    const std::string second =
        backend.Wait(InsertRow("T", ColumnBag().Add("a", 5))).inDate;  // in the same millisecond
    // The ids are times, yet they have to rise even when the clock is set back by 100 seconds.
    // Comparing them as texts is enough because they have the same length.
    clock.SkipWallTime(-100);
    const std::string third = backend.Wait(InsertRow("T", ColumnBag().Add("a", 6))).inDate;
    EXPECT_LT(first, second);
    EXPECT_LT(second, third);
    EXPECT_EQ(first.size(), third.size());
    backend.Wait(UpdateRow("T", first, Me(), ColumnBag().Add("a", 9)));
    const BackendAnswer read = backend.Wait(ReadMyRows("T"));
    EXPECT_EQ(read.inDate, third);
    // The newest row stands first, so the first one inserted is at index 2. Its "b" was not part
    // of the update and keeps its 2.
    EXPECT_EQ(read.Rows()[2]["a"], 9);
    EXPECT_EQ(read.Rows()[2]["b"], 2);
    EXPECT_EQ(read.Rows()[2]["owner_inDate"], Me());
}

TEST_F(BackendTest, ATransactionIsAllOrNothingAndForeignRowsStay) {
    SignIn("other");
    const std::string others = backend.Wait(InsertRow("T", ColumnBag().Add("a", 1))).inDate, other = Me();
    SignIn("me");
    const std::string mine = backend.Wait(InsertRow("T", ColumnBag().Add("a", 1))).inDate;
    // The first update is allowed and the second is not, whether the true owner is named or the
    // caller claims the row for himself. That "a" is still 1 afterwards shows that the first
    // update was taken back.
    const auto both = [&](const std::string& owner) {
        return Transaction({UpdateRow("T", mine, Me(), ColumnBag().Add("a", 2)),
                            UpdateRow("T", others, owner, ColumnBag().Add("a", 2))});
    };
    EXPECT_EQ(backend.Wait(both(other)).statusCode, "403");
    EXPECT_EQ(backend.Wait(both(Me())).statusCode, "403");
    EXPECT_EQ(backend.Wait(ReadMyRows("T")).Rows()[0]["a"], 1);
    EXPECT_EQ(backend.Wait(ReadRowsOf("T", other)).Rows()[0]["a"], 1);
    EXPECT_EQ(backend.Wait(DeleteRow("T", "2020-01-01T00:00:00.000Z", Me())).statusCode, "404");
    SignIn("other");
    const std::string ranked = backend.Wait(InsertRow("UserRankingData", {})).inDate;
    SignIn("me");
    const ColumnBag score = ColumnBag().Add("MaxStage", 5);
    // A score must come from a row of one's own. The refusal also leaves no entry behind, so the
    // caller has no rank.
    EXPECT_EQ(backend.Wait(SetScore("board-S_KR", "UserRankingData", ranked, score)).statusCode, "403");
    EXPECT_EQ(backend.Wait(MyRank("board-S_KR")).statusCode, "404");
    // Each of these updates would be allowed by itself: it is their number that is refused.
    std::vector<BackendRequest> eleven(11, UpdateRow("T", mine, Me(), ColumnBag().Add("a", 2)));
    EXPECT_EQ(backend.Wait(Transaction(eleven)).statusCode, "400");
}

TEST_F(BackendTest, LostLateAndRefusedAnswers) {
    SignIn();
    std::string heard;
    // Writes down the status codes in the order in which they are heard, which shows below who
    // waited for whom.
    const auto hear = [&heard](const BackendAnswer& answer) { heard += answer.statusCode + " "; };
    backend.Faults().On("InsertRow", {.losesAnswer = true});
    // What is queued goes one by one, while what is sent goes past the queue. The lost answer of
    // this insert therefore holds up the ReadMyRows further down, but neither ServerTime nor
    // AccountInfo.
    backend.Queue(InsertRow("T", {}), hear);
    backend.Faults().On("ServerTime", {.delay = 3});
    backend.Send(ServerTime(), hear);
    backend.Faults().On("AccountInfo", {.refuseWith = "503"});
    backend.Send(AccountInfo(), hear);
    backend.Queue(ReadMyRows("T"), hear);
    backend.Poll();
    EXPECT_EQ(heard, "503 ");  // the queue waits for its first answer
    clock.SkipWallTime(4);
    backend.Poll();
    EXPECT_EQ(heard, "503 200 ");
    // Eleven seconds after the start the client has given up on the lost answer and reports 408,
    // which lets the next in the queue go. After four seconds it was still waiting.
    clock.SkipWallTime(7);
    backend.Poll();
    EXPECT_EQ(heard, "503 200 408 200 ");
    EXPECT_EQ(backend.Wait(ReadMyRows("T")).Rows().size(), 1u);  // it had taken effect
    backend.Faults().isCut = true;
    EXPECT_FALSE(backend.IsReachable());
    EXPECT_EQ(backend.Wait(ServerTime()).statusCode, "408");
}

TEST_F(BackendTest, AccountsAndNicknames) {
    EXPECT_EQ(backend.Wait(AccountInfo()).statusCode, "401");
    SignIn("one");
    const std::string one = Me();
    EXPECT_EQ(backend.Wait(SignUp("one", "x")).statusCode, "409");
    EXPECT_EQ(backend.Wait(LogIn("one", "wrong")).statusCode, "401");
    EXPECT_TRUE(backend.Wait(SetNickname("등불 지기")).success);
    EXPECT_EQ(backend.Session().nickname, "등불 지기");
    SignIn("two");
    // Names that look the same count as the same: a blank at the end, a blank that does not break
    // and an invisible one make no new name.
    for (const char* same : {"등불 지기", "등불 지기 ", "등불\u00A0지기", "등불\u200B 지기"})
        EXPECT_EQ(backend.Wait(SetNickname(same)).statusCode, "409") << same;
    // Refused for their form, before it matters whether somebody has them: nothing visible, a sign
    // that markup uses, 21 letters, a tab, a Korean word for staff with an invisible joiner
    // inside, and bytes that are not valid UTF-8.
    for (const char* wrong : {"", "  ", "a<b", "123456789012345678901", "a\tb", "\u200B\u00AD",
                              "GM운\u200D영자", "Lamp\xED\xA0\x80"})
        EXPECT_EQ(backend.Wait(SetNickname(wrong)).statusCode, "400") << wrong;
    EXPECT_EQ(backend.Wait(MyCountry()).statusCode, "404");
    backend.Wait(SetCountry(Country::Japan));
    EXPECT_EQ(backend.Wait(AccountInfo()).body["row"]["countryCode"], "JP");
    const std::string two = Me();
    Open();  // the next start, with an answer that gets lost
    backend.Faults().On("LogInWithToken", {.losesAnswer = true});
    // The client cannot know whether the server has carried out a log-in whose answer is lost.
    // What it holds must therefore still work at the second try.
    EXPECT_EQ(backend.Wait(LogInWithToken()).statusCode, "408");
    const BackendAnswer again = backend.Wait(LogInWithToken());
    EXPECT_EQ(Me(), two);
    EXPECT_EQ(again.Text().find(backend.Session().token), std::string::npos);  // answers are logged
    std::string late;
    backend.Queue(Withdraw());
    // Queued behind the withdrawal, so by its turn the account is gone. Neither the token nor the
    // password opens it afterwards.
    backend.Queue(InsertRow("T", {}), [&late](const BackendAnswer& answer) { late = answer.statusCode; });
    backend.Poll();
    EXPECT_EQ(late, "401");
    EXPECT_EQ(backend.Wait(LogInWithToken()).statusCode, "401");
    EXPECT_EQ(backend.Wait(LogIn("two", "secret")).statusCode, "401");
}

// Two windows: the one that was signed out may still save, until the other has loaded.
TEST_F(BackendTest, AnEarlierSessionIsRefusedAsSoonAsTheNewOneLoads) {
    SignIn();
    const std::string row = backend.Wait(InsertRow("T", ColumnBag().Add("n", 1))).inDate, me = Me();
    const auto save = [&](int n) {
        return backend.Wait(UpdateRow("T", row, me, ColumnBag().Add("n", n))).statusCode;
    };
    // A second client on the same store, as a second window of the game would be.
    BackendClient window;
    window.Initialise([this] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
    ASSERT_TRUE(window.Wait(LogIn("somebody", "secret")).success);
    EXPECT_EQ(save(2), "200");
    // Up to here the first window may save, and the new one sees that save. This first read of the
    // new session is what ends the earlier one.
    EXPECT_EQ(window.Wait(ReadMyRows("T")).Rows()[0]["n"], 2);
    EXPECT_EQ(save(3), "401");
    EXPECT_FALSE(backend.TakeEvents("error").empty());
    EXPECT_EQ(backend.Wait(LogOut()).statusCode, "401");  // nor does it sign the other one out
    // Still 2: the refused save has left nothing behind, and the log-out of the old session has
    // not touched the new one.
    EXPECT_EQ(window.Wait(ReadMyRows("T")).Rows()[0]["n"], 2);
}

TEST_F(BackendTest, OnlyWhoIsSignedInHearsOfAnAccount) {
    SignIn();
    const std::string session = backend.Session().session;
    // Asks a new backend on the same store, under the account as it is now and with whatever
    // session is given.
    const auto heard = [this, me = Me()](const std::string& by) {
        return LocalBackend(store, "").Events({me, by});
    };
    store->Tell(Me(), {{"push", "NewPost"}});
    EXPECT_FALSE(heard(session).empty());
    // The account alone is not enough, and neither is the digest of the session in place of the
    // session itself.
    for (const std::string& guess : {std::string(), std::string("guess"), Digest(session)})
        EXPECT_TRUE(heard(guess).empty());
    SignIn();
    backend.Wait(ReadMyRows("T"));
    // The earlier session hears that it was replaced and nothing else. It hears so only after the
    // new one has read something, hence the read above.
    EXPECT_EQ(Json(heard(session)), Json::parse(R"([{"error": "AnotherDevice"}])"));
}

TEST_F(BackendTest, ABoardIsEmptyAtTheStartOfItsPeriod) {
    SignIn();
    const std::string row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
    backend.Wait(SetScore("board-S_KR", "UserRankingData", row, ColumnBag().Add("MaxStage", 5)));
    backend.Wait(SetScore("board-WB_KR", "UserRankingData", row, ColumnBag().Add("DPS", 5)));
    clock.SkipWallTime(3 * 86400.0);  // from Thursday to Sunday
    EXPECT_TRUE(backend.Wait(MyRank("board-WB_KR")).success);
    clock.SkipWallTime(86400);
    // The fourth day is a Monday, when the weekly board starts anew. The other board has no period
    // and keeps its score.
    EXPECT_EQ(backend.Wait(MyRank("board-WB_KR")).statusCode, "404");
    EXPECT_TRUE(backend.Wait(MyRank("board-S_KR")).success);
}

TEST_F(BackendTest, BoardsRankTheHighestFirstAndTheEarlierOfEquals) {
    for (const auto& [name, score] :
         std::vector<std::pair<std::string, double>>{{"a", 10}, {"b", 30}, {"c", 30}}) {
        SignIn(name);
        backend.Wait(SetNickname(name));
        const std::string row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
        // Puts a second between the scores, so that "b" has reached 30 before "c" and stands first
        // of the two.
        clock.SkipWallTime(1);
        ASSERT_TRUE(
            backend.Wait(SetScore("board-S_KR", "UserRankingData", row, ColumnBag().Add("MaxStage", score)))
                .success);
    }
    const BackendAnswer top = backend.Wait(TopRanks("board-S_KR", 2));
    EXPECT_EQ(top.body["totalCount"], 3);
    // The body keeps the raw form with the type around the number, while Rows() gives the plain
    // value.
    EXPECT_EQ(WriteJson(top.body["rows"][0]["score"]), R"({"N":"30"})");
    EXPECT_EQ(top.Rows()[0]["nickname"], "b");
    EXPECT_EQ(top.Rows()[1]["nickname"], "c");
    // The last to sign in was "c", so it is his rank that is asked for.
    EXPECT_EQ(backend.Wait(MyRank("board-S_KR")).Rows()[0]["rank"], 2);
}

TEST_F(BackendTest, AWeekPaysTheRankedByMailOnce) {
    SignIn();
    const std::string row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
    store->Do("INSERT INTO accounts (inDate, gamerId, kind) VALUES ('other', 'other', 'sample')");
    // With 9 against 5 the player comes second, which decides the number of items and the 2 in the
    // title below.
    EnterScore(*store, "board-WB_KR", "other", 9);
    backend.Wait(SetScore("board-WB_KR", "UserRankingData", row, ColumnBag().Add("DPS", 5)));
    backend.Wait(SetScore("board-CP_KR", "UserRankingData", row, ColumnBag().Add("CombatPower", 5)));
    const auto posts = [] { return backend.Wait(Posts(PostKind::Rank, 10)).body["postList"]; };
    EXPECT_TRUE(posts().empty());
    // Eleven days from a Thursday lead to a Monday, past the end of two weeks. There is still one
    // letter, as the player had a score only in the first.
    clock.SkipWallTime(11 * 86400.0);
    // Asking a second time must not pay a second time.
    for (int asked = 0; asked < 2; ++asked) {
        ASSERT_EQ(posts().size(), 1u) << "the second board has no end";
        EXPECT_EQ(posts()[0]["rankType"], "WB_KR");
        EXPECT_EQ(posts()[0]["items"][0]["itemCount"], 8000) << "as the chart has it for the second place";
        EXPECT_TRUE(posts()[0]["title"].get<std::string>().find("2") != std::string::npos);
    }
    EXPECT_EQ(backend.Wait(TopRanks("board-WB_KR", 9)).body["totalCount"], 1) << "the others play on";
}

TEST_F(BackendTest, EveryPlaceOfALargeBoardIsExact) {
    SignIn();
    const std::string board = "board-S_KR", row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
    // Accounts are drawn again and again, so that scores are changed as well as added. INSERT OR
    // IGNORE leaves an account that exists as it is.
    for (int change = 0; change < 3000; ++change) {
        const std::string account = "p" + ToText(random.Integer(0, 1500));
        store->Do("INSERT OR IGNORE INTO accounts (inDate, gamerId, kind) VALUES (?1, ?1, 'sample')",
                  account);
        // About a third of the scores are 50, which makes one long run of equals where a wrong
        // place would show.
        EnterScore(*store, board, account, random.Integer(0, 2) == 0 ? 50 : random.Integer(0, 100));
    }
    // The values lie at both ends and right around the crowd at 50.
    for (const int score : {0, 49, 50, 51, 99, 100}) {
        backend.Wait(SetScore(board, "UserRankingData", row, ColumnBag().Add("MaxStage", score)));
        const BackendAnswer top = backend.Wait(TopRanks(board, 2000));
        const Json rows = top.Rows(), mine = backend.Wait(MyRank(board)).Rows()[0];
        EXPECT_EQ(top.body["totalCount"], rows.size());
        // The place is worked out in two ways: as an index by MyRank and by the position in the
        // whole list, which has room for all. Both must lead to the player's own row.
        EXPECT_EQ(rows[mine["index"].get<size_t>()]["gamerInDate"], Me()) << score;
    }
}

TEST_F(BackendTest, ChartsHaveIdsFromTheirContentAndLeaveACopy) {
    const Json list = backend.Wait(ChartList()).Rows();
    std::set<std::string> ids;
    std::string stages;
    for (const Json& entry : list) {
        ids.insert(entry["selectedChartFileId"]);
        if (entry["chartName"] == "StageChart_Live_1") stages = entry["selectedChartFileId"];
    }
    // Two charts with the same id would make the set smaller than the list.
    EXPECT_EQ(ids.size(), list.size());
    ASSERT_FALSE(stages.empty());
    // There is no copy before the download. Afterwards the copy has to hold the same rows as the
    // answer.
    EXPECT_EQ(ReadSavedChart(stages), "");
    const Json rows = backend.Wait(DownloadChart(stages)).Rows();
    EXPECT_EQ(Json::parse(ReadSavedChart(stages)), rows);
    // Cells of a chart arrive as texts, numbers included.
    EXPECT_TRUE(rows[0].begin()->is_string());
    SignIn();
    const std::string card = backend.Wait(ProbabilityCards()).Rows()[0]["selectedProbabilityFileId"];
    EXPECT_EQ(backend.Wait(Draw(card, 11)).body["elements"].size(), 11u);
    // Drawing nothing is allowed and gives an empty list, while 101 at once are refused.
    EXPECT_EQ(backend.Wait(Draw(card, 0)).body["elements"].size(), 0u);
    EXPECT_EQ(backend.Wait(Draw(card, 101)).statusCode, "400");
}

TEST_F(BackendTest, TheBackendSaysWhatATestTellsItTo) {
    backend.Faults().SetServerStatus(2);
    EXPECT_EQ(*backend.Wait(ServerStatus()).body.begin(), 2);
    backend.Faults().SetLatestVersion("9.0.0", 2);
    EXPECT_EQ(backend.Wait(LatestVersion()).body["type"], 2);
    backend.Faults().FillServer();
    EXPECT_EQ(backend.Wait(LogIn("a", "b")).errorCode, "ForbiddenException");
    backend.Faults().BlockAccounts();
    EXPECT_NE(backend.Wait(LogIn("a", "b")).message.find("blocked"), std::string::npos);
    // Takes back what was set above, as the status of 0 shows.
    backend.Faults().Clear();
    EXPECT_EQ(*backend.Wait(ServerStatus()).body.begin(), 0);
}

TEST_F(BackendTest, ALogInElsewhereIsHeardByTheEarlierSessionOnly) {
    struct Listener {
        int elsewhere = 0, posts = 0;
        std::string connection;
        void OnOther() { ++elsewhere; }
        void OnPost(PostRepeat, std::string title, std::string, std::string) { posts += title == "Hello"; }
        void OnConnection(bool isThere, std::string) { connection += isThere ? "on " : "no "; }
        void OnLoss(std::string) { connection += "lost "; }
    } listener;
    // One round of the game: time moves on so that the events are due again, the client asks and
    // hears in two polls, and only then are the listeners told.
    const auto pass = [] {
        mainLoop.Advance(1);
        backend.Poll();  // asks
        backend.Poll();  // hears
        notifications.Poll();
        backendErrors.Poll();
    };
    backendErrors.isPolled = true;
    backendErrors.anotherDevice.Add(&listener, &Listener::OnOther);
    notifications.newPost.Add(&listener, &Listener::OnPost);
    notifications.connectionResult.Add(&listener, &Listener::OnConnection);
    notifications.disconnected.Add(&listener, &Listener::OnLoss);
    notifications.Connect();
    pass();
    SignIn();
    SignIn();  // once more here: no other device
    backend.Faults().Raise({{"push", "NewPost"}, {"title", "Hello"}});
    // Three rounds leave time for an event to be told twice, so a count of 1 means that it was
    // not.
    for (int i = 0; i < 3; ++i) pass();
    EXPECT_EQ(listener.posts, 1);
    EXPECT_EQ(listener.elsewhere, 0);

    // A client of its own, which signs in to the same account and so takes the session from the
    // first.
    BackendClient phone;
    phone.Initialise([this] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
    ASSERT_TRUE(phone.Wait(LogIn("somebody", "secret")).success);
    for (int i = 0; i < 3; ++i) pass();
    phone.Poll();
    phone.Poll();
    EXPECT_EQ(listener.elsewhere, 1);
    EXPECT_TRUE(phone.TakeEvents("error").empty());

    backend.Faults().isCut = true;
    pass();
    backend.Faults().isCut = false;
    for (int i = 0; i < 3; ++i) pass();
    // Before the sign-in there is no connection, then there is one. The cut is told once, and so
    // is the return.
    EXPECT_EQ(listener.connection, "no on lost on ");
    // The listener lives on this stack, and both globals hold its address. They are emptied before
    // it is gone.
    notifications = {};
    backendErrors = {};
}

TEST_F(BackendTest, AReplyMayPollAgainOrEndTheClient) {
    std::string heard;
    backend.Queue(ServerTime(), [&](const BackendAnswer&) {
        heard += "a";
        // Asking for answers from within an answer must neither repeat "a" nor upset the order:
        // "b" follows once.
        backend.Poll();
    });
    backend.Queue(ServerTime(), [&](const BackendAnswer&) {
        heard += "b";
        // The client ends in the middle of handing out answers, so "c" is not heard any more.
        backend.Shutdown();
    });
    backend.Queue(ServerTime(), [&](const BackendAnswer&) { heard += "c"; });
    backend.Poll();
    EXPECT_EQ(heard, "ab");
    // The client is shut down at this point. The request is kept until the next Open, where it is
    // answered with 503.
    backend.Queue(ServerTime(), [&](const BackendAnswer& answer) { heard += answer.statusCode; });
    Open();  // what was asked too early is answered all the same
    EXPECT_EQ(heard, "ab503");
}

// Works on a real file in a new folder for each test, without the engine's fixture.
class BackendFileTest : public testing::Test {
 protected:
    void SetUp() override {
        // mkdtemp writes the chosen name over the six X, so it needs a text of its own that it may
        // change.
        std::string name = (std::filesystem::temp_directory_path() / "lampwright-XXXXXX").string();
        folder = mkdtemp(name.data());
        file = folder / "backend.db";
    }
    void TearDown() override { std::filesystem::remove_all(folder); }
    // Signs up if need be, signs in and gives what the server wants to see with each later
    // request. An earlier session of the same account is replaced by this.
    static BackendCaller LogInto(BackendServer& server, const std::string& id) {
        server.Carry(SignUp(id, "secret"), {});
        const Json body = server.Carry(LogIn(id, "secret"), {}).body;
        return {body.value("inDate", ""), body.value("session", "")};
    }
    // Opens the file anew, so it sees what has really been stored and not what a running backend
    // remembers.
    Json RowsInFile(const std::string& id) {
        LocalBackend server(Store::Open(file), "");
        return server.Carry(ReadMyRows("T"), LogInto(server, id)).Rows();
    }
    std::filesystem::path folder, file;
};

TEST_F(BackendFileTest, TheEndOfTheProgramWaitsForItsWrites) {
    clock = {};  // not driven by hand: the file has a thread of its own
    application.SetDataFolder(folder);
    constexpr int writes = 20;  // each waits for the disk, which others may keep busy
    std::string told;
    BackendClient client;
    client.Initialise([this] { return std::make_unique<LocalBackend>(Store::Open(file), ""); },
                      [&](const BackendAnswer& answer) { told += answer.statusCode; });
    client.Wait(SignUp("me", "secret"));
    ASSERT_TRUE(client.Wait(LogIn("me", "secret")).success);
    for (int i = 0; i < writes; ++i)
        client.Queue(InsertRow("T", ColumnBag().Add("n", i)), [&](const BackendAnswer&) { told += "!"; });
    // Must come back only when the writes queued above are in the file.
    client.Shutdown();
    client.Poll();
    EXPECT_EQ(RowsInFile("me").size(), static_cast<size_t>(writes));
    // None of the replies may run after the end, not even in a Poll that follows. The captured
    // text would usually be gone by then.
    EXPECT_EQ(told, "");
    application.SetDataFolder({});
}

TEST_F(BackendFileTest, AFileThatCannotBeUsedIsNamedAndStaysAsItIs) {
    const auto contentOf = [](const std::filesystem::path& path) {
        return (std::ostringstream() << std::ifstream(path, std::ios::binary).rdbuf()).str();
    };
    Store::Open(file);
    const std::string good = contentOf(file);
    // SQLite keeps both numbers in four bytes with the highest first, from 60 and from 68 on.
    // Bytes 63 and 71 are therefore the lowest of each, and the rest of the file stays valid.
    std::string newer = good, foreign = good;
    newer[63] = 99;  // where SQLite keeps the version, and below the mark of the program
    foreign[71] = 1;
    // What the player reads follows from it.
    const std::map<std::string, std::string> codes{{"text", fileIsDamaged},
                                                   {"half", fileIsDamaged},
                                                   {"overwritten", fileIsDamaged},
                                                   {"newer", fileIsNewer},
                                                   {"foreign", ""}};
    for (const auto& [what, content] : std::map<std::string, std::string>{
             {"text", "this is no backend file"},
             {"half", good.substr(0, good.size() / 2)},
             {"overwritten", good.substr(0, 8192) + std::string(good.size() - 8192, 'x')},
             {"newer", newer},
             {"foreign", foreign}}) {
        const std::filesystem::path path = folder / (what + ".db");
        std::ofstream(path, std::ios::binary) << content;
        std::string told, code;
        BackendClient client;
        client.Initialise(OpenLocalBackend(path, ""), [&](const BackendAnswer& answer) {
            told = answer.statusCode + answer.message;
            code = answer.errorCode;
        });
        // Each request is answered, with 503, instead of waiting for a store that will not come.
        EXPECT_EQ(client.Wait(ServerTime()).statusCode, "503") << what;
        client.Poll();
        EXPECT_TRUE(told.starts_with("503" + path.string())) << what << ": " << told;
        EXPECT_EQ(code, codes.at(what)) << what;
        EXPECT_FALSE(client.IsInitialised());
        client.Shutdown();
        // Byte for byte the same: a file that is refused is not repaired, emptied or brought up to
        // date.
        EXPECT_EQ(contentOf(path), content) << what;
    }
}

TEST_F(BackendFileTest, DamagedLettersOfOthersStopNobody) {
    BackendCaller me;
    {
        // This backend is closed at the end of the block, before the file is opened again and
        // changed behind its back.
        LocalBackend server(Store::Open(file, assets.GameData()), assets.GameData());
        me = LogInto(server, "me");
        server.Carry(InsertRow("UserProfileData", ColumnBag().Add("Server", 1)), LogInto(server, "another"));
    }
    Store::Open(file, assets.GameData())
        ->Database()
        .exec(
            "UPDATE guilds SET meta = replace(meta, 'grade\"', 'grade#') WHERE name = 'Lamplit';"
            "UPDATE guilds SET meta = replace(meta, 'a', x'E1') WHERE name <> 'Lamplit';"
            "UPDATE rows SET columns = replace(columns, 'Server\"', 'Server#');"
            "UPDATE posts SET contents = replace(contents, 'en\"', 'en#');"
            "INSERT INTO chatLines VALUES (1, 'server-kr/server-1', '', '', '{\"en', 1)");
    LocalBackend server(Store::Open(file, assets.GameData()), assets.GameData());
    EXPECT_EQ(server.Carry(JoinChat("server-kr", "server-1"), me).statusCode, "200");
    const Json guilds = server.Carry(Guilds(1000), me).Rows();
    EXPECT_EQ(guilds.size(), 50u);
    // A guild whose text cannot be read still needs a server, as guilds are looked for by it.
    for (const Json& guild : guilds) EXPECT_GT(guild.value("server", 0), 0) << "or nobody finds it";
    const Json letters = server.Carry(Posts(PostKind::Admin, 10), me).body["postList"];
    ASSERT_EQ(letters.size(), 1u);
    // The letter has lost the name of one language and keeps its items.
    EXPECT_EQ(letters[0].value("items", Json()).size(), 2u);
}

TEST_F(BackendFileTest, ALetterThatLacksALanguageIsReadInEnglish) {
    // The stream is closed at the end of this statement, so the whole letter is on the disk before
    // the backend reads it.
    std::ofstream(folder / "mail.json") << R"({"welcome": {"title": {"ko": "", "en": "Hello"}}})";
    LocalBackend server(Store::Open(file), folder);
    const BackendCaller me = LogInto(server, "me");
    // For "ko" the title is there but empty, for "ja" it is missing. Both lead to the English one,
    // and a content that no language has is an empty text.
    for (const char* language : {"ko", "ja"}) {
        server.Carry(SetLanguage(language), me);
        const Json letters = server.Carry(Posts(PostKind::Admin, 10), me).body["postList"];
        ASSERT_EQ(letters.size(), 1u);
        EXPECT_EQ(letters[0]["title"], "Hello") << language;
        EXPECT_EQ(letters[0]["content"], "") << language;
    }
}

TEST_F(BackendFileTest, AFolderNamedInsteadOfAFileKeepsItsRights) {
    EXPECT_THROW(Store::Open(folder), BackendFailure);
    // mkdtemp gives the folder to its owner alone, with all rights. A file's narrower rights would
    // take away the right to enter it.
    EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
}

TEST_F(BackendFileTest, WhosePlaceAnotherFileHasTakenHearsOfItOnce) {
    LocalBackend server(Store::Open(file), "");
    const BackendCaller me = LogInto(server, "me");
    std::filesystem::copy(file, folder / "other");
    EXPECT_TRUE(server.Events(me).empty());
    // The name now leads to the copy, while the server still holds the file that had it before.
    std::filesystem::rename(folder / "other", file);
    EXPECT_EQ(server.Events(me), std::vector<Json>{Json({{"error", "AnotherDevice"}})});
    // The news comes once, but the refusal of writes below stays.
    EXPECT_TRUE(server.Events(me).empty());
    // It would get into the log of the other file.
    EXPECT_EQ(server.Carry(InsertRow("T", ColumnBag().Add("n", 1)), me).errorCode, sessionReplaced);
}

// Who moves to another machine copies his files there while the new game stands at its title, whether or not
// he has signed in: some programs take the place of a file, others write into it.
TEST_F(BackendFileTest, AnOldGameIsPlayedThatIsPutInThePlaceOfAnOpenNewOne) {
    const std::filesystem::path old = folder / "old";
    // The backend lives for this one statement. It has closed its file, log included, before the
    // file is moved away.
    LogInto(*std::make_unique<LocalBackend>(Store::Open(file), ""), "me");
    std::filesystem::rename(file, old);
    for (const auto& [isSignedIn, takesPlace] :
         {std::pair(false, true), {false, false}, {true, true}, {true, false}}) {
        std::filesystem::remove(file);
        {
            const std::unique_ptr<BackendServer> fresh = OpenLocalBackend(file, assets.GameData())();
            fresh->Carry(ServerStatus(), {});
            const BackendCaller newcomer = isSignedIn ? LogInto(*fresh, "another") : BackendCaller();
            // With the file removed, the copy is a new file under the old name. Without that, the
            // copy writes into the very file that the backend holds open.
            if (takesPlace) std::filesystem::remove(file);
            std::filesystem::copy(old, file, std::filesystem::copy_options::overwrite_existing);
            // Who plays on there would damage it.
            EXPECT_EQ(fresh->Carry(ServerStatus(), newcomer).errorCode, sessionReplaced);
        }
        // The old game has one account. Another count would mean that the closing of the new game
        // had written something of its own into the file.
        EXPECT_EQ(Store::Open(file)->Number("SELECT count(*) FROM accounts"), 1) << isSignedIn << takesPlace;
    }
}

// A backup that was put back after a crash, or a folder that two machines share.
TEST_F(BackendFileTest, TheLogOfAnotherFileIsPutAside) {
    const std::filesystem::path backup = folder / "backup.db", log = file.string() + "-wal";
    const auto insert = [&](LocalBackend& server, const BackendCaller& me, int rows) {
        // Texts of 3000 letters fill several pages, so the log has enough in it to do harm in the
        // wrong file.
        for (int i = 0; i < rows; ++i)
            ASSERT_TRUE(
                server.Carry(InsertRow("T", ColumnBag().Add("n", std::string(3000, 'n'))), me).success);
    };
    {
        LocalBackend server(Store::Open(file), "");
        insert(server, LogInto(server, "me"), 3);
    }
    // The last one to close an SQLite file brings its log into it, so the file alone is a full
    // backup with three rows.
    std::filesystem::copy(file, backup);
    {
        LocalBackend server(Store::Open(file), "");
        insert(server, LogInto(server, "me"), 30);
    }
    {
        LocalBackend server(Store::Open(file), "");
        insert(server, LogInto(server, "me"), 30);
        // Copied while the backend is open, since the log goes away when it closes.
        std::filesystem::copy(log, folder / "left");
    }
    // Now a file with three rows lies beside the log of a later state. If SQLite played that log
    // into it, pages of two times would be mixed.
    std::filesystem::rename(backup, file);
    std::filesystem::rename(folder / "left", log);
    std::ofstream(log.string() + ".unfit") << "of an earlier time";
    EXPECT_EQ(RowsInFile("me").size(), 3u);
    // What was put aside earlier is not overwritten: the log gets a longer name.
    EXPECT_EQ(ReadWhole(log.string() + ".unfit"), "of an earlier time");
    EXPECT_TRUE(std::filesystem::exists(log.string() + ".unfit~"));
}

TEST_F(BackendFileTest, WhoReadsTheFileCannotSignInWithIt) {
    LocalBackend server(Store::Open(file), "");
    const BackendCaller me = LogInto(server, "keeper-of-lamps");
    const std::string identity = "identity-of-wick";
    const Json federated = server.Carry(LogInFederated(identity, FederationKind::Google), {}).body;
    std::string kept;
    // The server is still open, so its log is searched too and not just the file.
    for (const auto& each : std::filesystem::directory_iterator(folder))
        kept += (std::ostringstream() << std::ifstream(each.path(), std::ios::binary).rdbuf()).str();
    // The account is found in what was read, which shows that the search below looks at the right
    // bytes.
    EXPECT_NE(kept.find(me.account), std::string::npos);
    for (const std::string& secret :
         {std::string("keeper-of-lamps"), me.session, identity, federated["session"].get<std::string>(),
          federated["token"].get<std::string>()})
        EXPECT_EQ(kept.find(secret), std::string::npos) << secret;
}

// What the build before wrote: no sessions, and keys as they are.
TEST_F(BackendFileTest, AWorldOfAnEarlierBuildOpensWithItsPlayers) {
    {
        SQLite::Database old(file.string(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
        // The first step alone makes the tables as the earliest version had them. The later steps
        // have to run when the store is opened.
        old.exec(StoreSteps().front().tables);
        old.exec("PRAGMA application_id = 0x4C616D70; PRAGMA user_version = 1");
        SQLite::Statement account(old,
                                  "INSERT INTO accounts (inDate, gamerId, kind, loginId, password, token) "
                                  "VALUES ('2026', 'g', 'custom', 'me', ?, 'kept')");
        account.bind(1, PasswordHash("secret"));
        account.exec();
        old.exec("INSERT INTO rows VALUES ('T', '2027', '2026', '{\"n\": 5}')");
        old.exec(
            "INSERT INTO accounts (inDate, gamerId, kind, federation) VALUES ('2025', 'f', 'apple', 'wick')");
        old.exec(
            "INSERT INTO accounts (inDate, gamerId, kind, nickname) VALUES ('2024', 's', 'sample', "
            "'잠만보네')");
    }
    const std::shared_ptr<Store> store = Store::Open(file);
    LocalBackend server(store, "");
    // The request is built by hand, because the token comes from the old file and not from a
    // log-in of this program. It is stored as it is and must still be found.
    EXPECT_EQ(server.Carry({"LogInWithToken", {{"token", "kept"}}}, {}).body.value("inDate", ""), "2026");
    EXPECT_EQ(server.Carry(LogInFederated("wick", FederationKind::Apple), {}).body.value("inDate", ""),
              "2025");
    const Json rows = server.Carry(ReadMyRows("T"), LogInto(server, "me")).Rows();
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0]["n"], 5);
    auto sample = store->Ask("SELECT nickname FROM accounts WHERE kind = 'sample'");
    ASSERT_TRUE(sample.executeStep());
    const std::string name = sample.getColumn(0);
    // Whatever the opening does with the name, the account must afterwards carry one that the list
    // of players has.
    EXPECT_TRUE(std::ranges::any_of(ReadCsv(assets.GameData() / "world/players.csv"),
                                    [&](const Json& row) { return row["Nickname"] == name; }))
        << name << " would never play again";
}

// Root may write everything and an owner gives himself the right, so that somebody else has to try.
TEST_F(BackendFileTest, AFileThatCannotBeWrittenIsSaidAtOnce) {
    if (getuid() != 0) GTEST_SKIP() << "only root can become somebody else";
    Store::Open(file);
    // The new folder is closed to others. They must be able to enter it, or the test would fail at
    // the folder and not at the file.
    std::filesystem::permissions(folder, std::filesystem::perms(0755));
    std::filesystem::permissions(file, std::filesystem::perms(0444));
    const pid_t child = fork();
    // The child leaves by _exit on each path, so that it does not run the other tests or clean up
    // the parent's folder. The codes tell the parent what went wrong: 2 for no change of user, 3
    // for a file that opened, 4 for another error.
    if (child == 0) {
        if (setuid(65534) != 0) _exit(2);
        try {
            Store::Open(file);
            _exit(3);
        } catch (const BackendFailure& failure) {
            _exit(failure.answer.errorCode == fileIsReadOnly && failure.answer.body["file"] == file.string()
                      ? 0
                      : 4);
        }
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 0);
}

// A limit for files is as good as a quota.
TEST_F(BackendFileTest, ADiskThatFailsIsSaid) {
    // The tables are made before there is a limit, so that the insert is what fails.
    Store::Open(file);
    const pid_t child = fork();
    if (child == 0) {
        LocalBackend server(Store::Open(file), "");
        const BackendCaller me = LogInto(server, "me");
        // By default this signal ends the process. Ignored, it lets the write return an error, as
        // a full disk does.
        signal(SIGXFSZ, SIG_IGN);
        const rlimit limit{4096, 4096};
        // Set in the child, as a process cannot easily get rid of such a limit and the other tests
        // have to write.
        setrlimit(RLIMIT_FSIZE, &limit);
        const BackendAnswer answer = server.Carry(InsertRow("T", ColumnBag().Add("n", 1)), me);
        _exit(answer.errorCode == diskFails && answer.body["file"] == file.string() ? 0 : 1);
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 0);
}

// Many at once on a slow disk may take longer than one of them waits.
static std::shared_ptr<Store> OpenInTheEnd(const std::filesystem::path& file) {
    // Five tries in all, counted from 4 down to 0. Only a locked file is tried again, and any
    // other failure goes on to the caller at once.
    for (int tries = 4;; --tries) try {
            return Store::Open(file);
        } catch (const BackendFailure& failure) {
            if (failure.answer.errorCode != fileIsLocked || tries == 0) throw;
        }
}

TEST_F(BackendFileTest, SeveralProcessesMakeAndShareOneFile) {
    constexpr int processes = 8, rowsEach = 5;
    std::vector<pid_t> children;
    for (int i = 0; i < processes; ++i) {
        children.push_back(fork());
        // The parent goes on to fork the next one. The rest of the loop belongs to the child.
        if (children.back() != 0) continue;
        bool isGood = true;
        try {
            LocalBackend server(OpenInTheEnd(file), "");
            // An account for each process, so that none of them replaces the session of another.
            const BackendCaller account = LogInto(server, std::to_string(i));
            for (int n = 0; n < rowsEach; ++n)
                isGood &= server.Carry(InsertRow("T", ColumnBag().Add("n", n)), account).success;
        } catch (const std::exception& error) {
            fprintf(stderr, "%s\n", error.what());
            isGood = false;
        }
        _exit(isGood ? 0 : 1);
    }
    for (const pid_t child : children) {
        int status = 0;
        waitpid(child, &status, 0);
        // The whole status is compared, so a child that was ended by a signal counts as a failure
        // too.
        EXPECT_EQ(status, 0);
    }
    std::set<std::string> ids;
    for (int i = 0; i < processes; ++i) {
        const Json rows = RowsInFile(std::to_string(i));
        ASSERT_EQ(rows.size(), static_cast<size_t>(rowsEach));
        for (int n = 0; n < rowsEach; ++n) {
            // The newest stands first: with five rows, index 0 holds 4 and index 4 holds 0.
            EXPECT_EQ(rows[n]["n"], rowsEach - 1 - n);  // ids rose
            ids.insert(rows[n]["inDate"]);
        }
    }
    // 8 * 5 = 40 different ids, although the processes wrote at the same time and without knowing
    // of each other.
    EXPECT_EQ(ids.size(), static_cast<size_t>(processes * rowsEach));
}

// Another window goes on writing into it.
TEST_F(BackendFileTest, TheLogOfAFileThatIsOpenStays) {
    Store::Open(file);
    int opened[2];
    ASSERT_EQ(pipe(opened), 0);
    const pid_t child = fork();
    if (child == 0) {
        LocalBackend server(Store::Open(file), "");
        server.Carry(InsertRow("T", ColumnBag().Add("n", std::string(3000, 'n'))), LogInto(server, "me"));
        // The byte tells the parent that the row is in the log. The child then keeps the file open
        // until it is killed.
        if (write(opened[1], "", 1) == 1) pause();
        _exit(1);
    }
    char mark = 0;
    ASSERT_EQ(read(opened[0], &mark, 1), 1);
    const std::filesystem::path log = file.string() + "-wal";
    constexpr int page = 4096;
    // Writes over the start of the last 4096 bytes of the log, so that its end no longer fits.
    std::fstream(log, std::ios::in | std::ios::out | std::ios::binary).seekp(-page, std::ios::end)
        << "damage";
    EXPECT_THROW(Store::Open(file), BackendFailure);
    // A log that does not fit would be put aside under this name if nobody had the file open. Here
    // the opening fails instead.
    EXPECT_FALSE(std::filesystem::exists(log.string() + ".unfit"));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    for (const int end : opened) close(end);
}

// A real process on a real file, killed in the middle of its writes.
TEST_F(BackendFileTest, NothingAnsweredIsLostAndNoHalfBatchStays) {
    int answered[2];
    ASSERT_EQ(pipe(answered), 0);
    const pid_t child = fork();
    if (child == 0) {
        LocalBackend server(Store::Open(file), "");
        const BackendCaller me = LogInto(server, "me");
        // Five rows that are changed together, so that a batch of which only a part was stored
        // would show as different numbers.
        std::vector<std::string> rows;
        for (int i = 0; i < 5; ++i)
            rows.push_back(server.Carry(InsertRow("T", ColumnBag().Add("n", 0)), me).inDate);
        for (int n = 1;; ++n) {
            std::vector<BackendRequest> batch;
            for (const std::string& row : rows)
                batch.push_back(UpdateRow("T", row, me.account, ColumnBag().Add("n", n)));
            if (!server.Carry(Transaction(batch), me).success) _exit(1);
            // Reported only after the server has answered, so each number in the pipe stands for a
            // batch that must not be lost.
            if (write(answered[1], &n, sizeof n) != sizeof n) _exit(1);
        }
    }
    int last = 0;
    while (last < 50) ASSERT_EQ(read(answered[0], &last, sizeof last), static_cast<ssize_t>(sizeof last));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    // As long as the parent holds this end open itself, the reading below would wait for ever and
    // not come to an end.
    close(answered[1]);
    // Takes up the reports that were still in the pipe, which makes last the highest number that
    // was answered.
    for (int n; read(answered[0], &n, sizeof n) == sizeof n;) last = n;
    const Json rows = RowsInFile("me");
    ASSERT_EQ(rows.size(), 5u);
    for (const Json& row : rows) EXPECT_EQ(row["n"], rows[0]["n"]);
    // The file may be one ahead: if batch 73 was stored and the child killed before it could
    // report it, last is 72 and the rows hold 73.
    EXPECT_GE(rows[0]["n"].get<int>(), last);
    close(answered[0]);
}

}  // namespace lamp
