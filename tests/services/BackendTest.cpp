#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "services/BackendFaults.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"
#include "support/EngineTest.h"

namespace lamp {

class BackendTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        application.SetDataFolder(Folder());
        store = Store::InMemory();
        Open();
    }
    void TearDown() override {
        backend.Shutdown();
        backend.Faults().Clear();
        application.SetDataFolder({});
        EngineTest::TearDown();
    }
    void Open() {
        backend.Initialise([this] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
        backend.Poll();
    }
    void SignIn(const std::string& id = "somebody") {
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
    bag.Add("int", 6);
    log.ForgetErrors();
    EXPECT_EQ(
        bag.Text(),
        R"({"int":6,"whole":5,"huge":1000000000000000000000,"part":0.1,"float":0.3,"nan":0,"list":[1,2.5],)"
        R"("map":{"3":"a"},"flag":true,"when":"2026-03-05T01:02:03.000Z","empty":"","pairs":[[1,2]]})");
    EXPECT_EQ(Flattened(Json::parse(R"({"a":{"N":"5"},"b":[{"S":"x"},{"BOOL":true}]})")).dump(),
              R"({"a":5,"b":["x",true]})");
}

TEST_F(BackendTest, RepliesComeInAPollInTheOrderOfTheCalls) {
    SignIn();
    std::string heard;
    for (const char* name : {"a", "b", "c"})
        backend.Queue(ReadMyRows(name), [&heard, name](const BackendAnswer&) {
            heard += name;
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
    clock.SkipWallTime(-100);
    const std::string third = backend.Wait(InsertRow("T", ColumnBag().Add("a", 6))).inDate;
    EXPECT_LT(first, second);
    EXPECT_LT(second, third);
    EXPECT_EQ(first.size(), third.size());
    backend.Wait(UpdateRow("T", first, Me(), ColumnBag().Add("a", 9)));
    const BackendAnswer read = backend.Wait(ReadMyRows("T"));
    EXPECT_EQ(read.inDate, third);
    EXPECT_EQ(read.Rows()[2]["a"], 9);
    EXPECT_EQ(read.Rows()[2]["b"], 2);
    EXPECT_EQ(read.Rows()[2]["owner_inDate"], Me());
}

TEST_F(BackendTest, ATransactionIsAllOrNothingAndForeignRowsStay) {
    SignIn("other");
    const std::string others = backend.Wait(InsertRow("T", ColumnBag().Add("a", 1))).inDate, other = Me();
    SignIn("me");
    const std::string mine = backend.Wait(InsertRow("T", ColumnBag().Add("a", 1))).inDate;
    const auto both = [&](const std::string& owner) {
        return Transaction({UpdateRow("T", mine, Me(), ColumnBag().Add("a", 2)),
                            UpdateRow("T", others, owner, ColumnBag().Add("a", 2))});
    };
    EXPECT_EQ(backend.Wait(both(other)).statusCode, "403");
    EXPECT_EQ(backend.Wait(both(Me())).statusCode, "403");
    EXPECT_EQ(backend.Wait(ReadMyRows("T")).Rows()[0]["a"], 1);
    EXPECT_EQ(backend.Wait(ReadRowsOf("T", other)).Rows()[0]["a"], 1);
    EXPECT_EQ(backend.Wait(DeleteRow("T", "2020-01-01T00:00:00.000Z", Me())).statusCode, "404");
    EXPECT_EQ(backend.Wait(SetScore("board-S_KR", "T", others, ColumnBag().Add("MaxStage", 5))).statusCode,
              "403");
    EXPECT_EQ(backend.Wait(MyRank("board-S_KR")).statusCode, "404");
    std::vector<BackendRequest> eleven(11, UpdateRow("T", mine, Me(), ColumnBag().Add("a", 2)));
    EXPECT_EQ(backend.Wait(Transaction(eleven)).statusCode, "400");
}

TEST_F(BackendTest, LostLateAndRefusedAnswers) {
    SignIn();
    std::string heard;
    const auto hear = [&heard](const BackendAnswer& answer) { heard += answer.statusCode + " "; };
    backend.Faults().On("InsertRow", {.losesAnswer = true});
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
    EXPECT_TRUE(backend.Wait(SetNickname("등불지기")).success);
    EXPECT_EQ(backend.Session().nickname, "등불지기");
    SignIn("two");
    EXPECT_EQ(backend.Wait(SetNickname("등불지기")).statusCode, "409");
    for (const char* wrong : {"", "  ", "a<b", "123456789012345678901", "a\tb"})
        EXPECT_EQ(backend.Wait(SetNickname(wrong)).statusCode, "400") << wrong;
    EXPECT_EQ(backend.Wait(MyCountry()).statusCode, "404");
    backend.Wait(SetCountry("JP"));
    EXPECT_EQ(backend.Wait(AccountInfo()).body["row"]["countryCode"], "JP");
    const std::string two = Me();
    Open();  // the next start
    EXPECT_TRUE(backend.Wait(LogInWithToken()).success);
    EXPECT_EQ(Me(), two);
    EXPECT_TRUE(backend.Wait(Withdraw()).success);
    EXPECT_EQ(backend.Wait(LogInWithToken()).statusCode, "401");
    EXPECT_EQ(backend.Wait(LogIn("two", "secret")).statusCode, "401");
}

TEST_F(BackendTest, BoardsRankTheHighestFirstAndTheEarlierOfEquals) {
    for (const auto& [name, score] :
         std::vector<std::pair<std::string, double>>{{"a", 10}, {"b", 30}, {"c", 30}}) {
        SignIn(name);
        backend.Wait(SetNickname(name));
        const std::string row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
        clock.SkipWallTime(1);
        ASSERT_TRUE(
            backend.Wait(SetScore("board-S_KR", "UserRankingData", row, ColumnBag().Add("MaxStage", score)))
                .success);
    }
    const BackendAnswer top = backend.Wait(TopRanks("board-S_KR", 2));
    EXPECT_EQ(top.body["totalCount"], 3);
    EXPECT_EQ(WriteJson(top.body["rows"][0]["score"]), R"({"N":"30"})");
    EXPECT_EQ(top.Rows()[0]["nickname"], "b");
    EXPECT_EQ(top.Rows()[1]["nickname"], "c");
    EXPECT_EQ(backend.Wait(MyRank("board-S_KR")).Rows()[0]["rank"], 2);
}

TEST_F(BackendTest, ChartsHaveIdsFromTheirContentAndLeaveACopy) {
    const Json list = backend.Wait(ChartList()).Rows();
    std::set<std::string> ids;
    std::string stages;
    for (const Json& entry : list) {
        ids.insert(entry["selectedChartFileId"]);
        if (entry["chartName"] == "StageChart_Live_1") stages = entry["selectedChartFileId"];
    }
    EXPECT_EQ(ids.size(), list.size());
    ASSERT_FALSE(stages.empty());
    EXPECT_EQ(ReadSavedChart(stages), "");
    const Json rows = backend.Wait(DownloadChart(stages)).Rows();
    EXPECT_EQ(Json::parse(ReadSavedChart(stages)), rows);
    EXPECT_TRUE(rows[0].begin()->is_string());
    const std::string card = backend.Wait(ProbabilityCards()).Rows()[0]["selectedProbabilityFileId"];
    EXPECT_EQ(backend.Wait(Draw(card, 11)).body["elements"].size(), 11u);
    EXPECT_EQ(backend.Wait(Draw(card, 0)).body["elements"].size(), 0u);
    EXPECT_EQ(backend.Wait(Draw(card, 101)).statusCode, "400");
}

// A real process on a real file, killed in the middle of its writes.
TEST(BackendFile, NothingAnsweredIsLostAndNoHalfBatchStays) {
    std::string name = (std::filesystem::temp_directory_path() / "lampwright-XXXXXX").string();
    const std::filesystem::path folder = mkdtemp(name.data()), file = folder / "backend.db";
    const auto carry = [](LocalBackend& server, const BackendRequest& request, const std::string& account) {
        return server.Carry(request, account);
    };
    int answered[2];
    ASSERT_EQ(pipe(answered), 0);
    const pid_t child = fork();
    if (child == 0) {
        LocalBackend server(Store::Open(file), "");
        std::vector<std::string> rows;
        for (int i = 0; i < 5; ++i)
            rows.push_back(carry(server, InsertRow("T", ColumnBag().Add("n", 0)), "me").inDate);
        for (int n = 1;; ++n) {
            std::vector<BackendRequest> batch;
            for (const std::string& row : rows)
                batch.push_back(UpdateRow("T", row, "me", ColumnBag().Add("n", n)));
            if (!carry(server, Transaction(batch), "me").success) _exit(1);
            if (write(answered[1], &n, sizeof n) != sizeof n) _exit(1);
        }
    }
    int last = 0;
    while (last < 50) ASSERT_EQ(read(answered[0], &last, sizeof last), static_cast<ssize_t>(sizeof last));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(answered[1]);
    for (int n; read(answered[0], &n, sizeof n) == sizeof n;) last = n;
    LocalBackend server(Store::Open(file), "");
    const Json rows = carry(server, ReadMyRows("T"), "me").Rows();
    ASSERT_EQ(rows.size(), 5u);
    for (const Json& row : rows) EXPECT_EQ(row["n"], rows[0]["n"]);
    EXPECT_GE(rows[0]["n"].get<int>(), last);
    std::ofstream(folder / "damaged.db") << "this is no backend file, and it stays as it is";
    EXPECT_THROW(Store::Open(folder / "damaged.db"), std::runtime_error);
    close(answered[0]);
    std::filesystem::remove_all(folder);
}

}  // namespace lamp
