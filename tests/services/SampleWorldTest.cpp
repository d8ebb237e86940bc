/*
 * Checks the sample players, boards, guilds and chat that a LocalBackend offers next to the real
 * accounts, and how they go on as time passes. The tests sign in as me, move the shared clock with
 * SkipWallTime and ask again, comparing the answers before and after. SetUp starts the global
 * backend on a fresh in-memory store for each test. Two tests go further: one talks to its own
 * LocalBackend through Carry, the other restarts the backend on one store to see what survives.
 */
#include <algorithm>
#include <fstream>
#include <map>
#include <set>

#include "engine/base/Application.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "services/Chat.h"
#include "services/Csv.h"
#include "services/Mail.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"
#include "support/EngineTest.h"

namespace lamp {

class SampleWorldTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        application.SetDataFolder(Folder());
        // The store is made outside the factory and captured, so a backend made by it works on
        // this same data and not on a new store.
        const auto store = Store::InMemory(assets.GameData());
        backend.Initialise([store] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
        backend.Wait(SignUp("me", "secret"));
        backend.Wait(LogIn("me", "secret"));
    }
    void TearDown() override {
        backend.Shutdown();
        application.SetDataFolder({});
        EngineTest::TearDown();
    }
    // A chat line is one text with || between its fields. The tests below expect 11 of them and
    // read field 1 as the speaker's rank and field 7 as his words.
    static std::vector<std::string> Fields(const Json& line) {
        return Split(line["text"].get<std::string>(), "||");
    }
    static Json RowOf(const char* table, const std::string& account) {
        const Json rows = backend.Wait(ReadRowsOf(table, account)).Rows();
        EXPECT_EQ(rows.size(), 1u) << table << " of " << account;
        return rows.empty() ? Json::object() : rows[0];
    }
};

TEST_F(SampleWorldTest, AGuildFallsToRealPlayersFirstAndSamplePlayersTakeEverybodyIn) {
    const auto ask = [](const BackendRequest& request) { return backend.Wait(request); };
    ask(CreateGuild("Lamps", 10, ColumnBag().Add("grade", 1), {}));
    ask(SetImmediateRegistration(true));
    const std::string guild = ask(MyGuild()).body["guild"]["inDate"];
    const std::string sample = ask(Applicants(1, 0)).Rows().at(0)["inDate"];
    // The sample player joins before friend does, so going by the order of joining would make him
    // master once me withdraws. The guild must go to friend instead.
    EXPECT_EQ(ask(Approve(sample)).statusCode, "200");
    ask(SignUp("friend", "secret"));
    ask(LogIn("friend", "secret"));
    ask(Apply(guild));
    ask(LogIn("me", "secret"));
    // With immediate registration off, friend's second Apply would have to wait for an approval.
    // He gets in because a sample player is master by then and no real player is left to decide.
    ask(SetImmediateRegistration(false));
    ask(Withdraw());

    ask(LogIn("friend", "secret"));
    EXPECT_EQ(ask(MyGuild()).body["guild"]["masterInDate"], backend.Session().inDate);
    ask(HandOverMaster(sample));
    ask(Leave());
    ask(Apply(guild));
    EXPECT_EQ(ask(MyGuild()).statusCode, "200") << "nobody is left who could take him in";
}

TEST_F(SampleWorldTest, EveryBoardIsFilledAndItsPlayersCanBeVisited) {
    std::set<std::string> visited;
    std::map<int, int> onServer;
    for (const Json& board : backend.Wait(UserBoards()).Rows()) {
        const Json ranks = backend.Wait(TopRanks(board["uuid"], 1000)).Rows();
        EXPECT_GE(ranks.size(), 10u) << board["title"];
        for (const Json& rank : ranks) {
            const std::string account = rank["gamerInDate"];
            const std::string nickname = rank["nickname"];
            EXPECT_LE(Utf16Length(nickname), 8) << nickname;
            for (const char32_t letter : CodePoints(nickname)) EXPECT_TRUE(IsLetter(letter)) << nickname;
            const bool isForNewcomers = board["title"].get<std::string>().starts_with("Newbie");
            const double days = clock.UtcNow().SecondsSince(*ParseDate(account)) / 86400;
            EXPECT_TRUE(!isForNewcomers || days < 14) << nickname;
            // A player can stand on several boards. His name and age are checked at each entry,
            // but his rows and server only the first time, so onServer counts 500 different
            // players, 100 on each of five servers.
            if (!visited.insert(account).second) continue;
            const Json profile = RowOf("UserProfileData", account),
                       ranking = RowOf("UserRankingData", account);
            ++onServer[profile["Server"]];
            EXPECT_GT(profile["Level"], 0);
            EXPECT_EQ(profile["CombatPower"], ranking["CombatPower"]);
            EXPECT_TRUE(RowOf("UserGuildBossRaidData", account).contains("GuildDPS"));
        }
    }
    EXPECT_EQ(onServer, (std::map<int, int>{{1, 100}, {2, 100}, {3, 100}, {4, 100}, {5, 100}}));
    EXPECT_EQ(backend
                  .Wait(UpdateRow("UserProfileData", *visited.begin(), *visited.begin(),
                                  ColumnBag().Add("Level", 1)))
                  .statusCode,
              "403");
}

TEST_F(SampleWorldTest, PeopleTalkInTheReadersLanguage) {
    const Json known = ReadCsv(assets.GameData() / "chat.csv");
    for (const auto& [country, language] : {std::pair{Country::Japan, "JP"}, {Country::India, "Eng"}}) {
        std::set<std::string> texts;
        for (const Json& line : known) texts.insert(line[language].get<std::string>());
        backend.Wait(SetCountry(country));
        for (const char* group : {"server-kr", "server-jp", "server_global", "server-dev"}) {
            const Json lines = backend.Wait(JoinChat(group, "server-1")).body["lines"];
            ASSERT_EQ(lines.size(), 50u) << group;
            // More than 30 of the 50 lines must match the table word for word. The rest may
            // differ, since a table text with an open brace can never appear as written: the check
            // below allows no brace.
            EXPECT_GT(std::ranges::count_if(
                          lines, [&](const Json& line) { return texts.contains(Fields(line).at(7)); }),
                      30);
            for (const Json& line : lines) {
                EXPECT_EQ(Fields(line).size(), 11u);
                EXPECT_EQ(Fields(line)[7].find('{'), std::string::npos) << Fields(line)[7];
                EXPECT_NE(Fields(line)[1], "") << "his rank";
            }
        }
    }
}

TEST_F(SampleWorldTest, ALineThatALanguageLacksIsSaidInEnglish) {
    const std::filesystem::path design = Folder() / "design";
    std::filesystem::copy(assets.GameData(), design, std::filesystem::copy_options::recursive);
    // The one line has text under Eng, none under Kr and JP, and there is no Chinese column, so
    // empty and missing cells are both tried. The unnamed stream closes at the end of this
    // statement, before the server is made.
    std::ofstream(design / "chat.csv") << "Talk,Who,Kr,Eng,JP\n1,a,,Good evening,\n";
    LocalBackend server(Store::InMemory(design), design);
    server.Carry(SignUp("me", "secret"), {});
    const Json me = server.Carry(LogIn("me", "secret"), {}).body;
    const BackendCaller caller{me["inDate"], me["session"]};
    for (const char* language : {"ko", "ja", "zh"}) {
        server.Carry(SetLanguage(language), caller);
        const Json lines = server.Carry(JoinChat("server-kr", "server-1"), caller).body["lines"];
        ASSERT_FALSE(lines.empty());
        EXPECT_EQ(Fields(lines.back())[7], "Good evening") << language;
    }
}

TEST_F(SampleWorldTest, PeopleGoOnTalkingAlsoWhileNobodyListens) {
    const auto join = [] { return backend.Wait(JoinChat("server-kr", "server-1")).body["lines"]; };
    const auto secondsAgo = [](const Json& line) {
        return clock.UtcNow().SecondsSince(*ParseDate(line["time"].get<std::string>()));
    };
    Json heard = join();
    EXPECT_LT(secondsAgo(heard.back()), 600);
    const size_t before = heard.size();
    // One hour in 720 steps of 5 seconds. A line may be at most 10 seconds old when it arrives,
    // which is two steps, and the hour must bring 16 to 59 of them.
    for (int second = 0; second < 3600; second += 5) {
        clock.SkipWallTime(5);
        for (int poll = 0; poll < 2; ++poll) backend.Poll();
        for (const Json& event : backend.TakeEvents("chat")) {
            heard.push_back(event["line"]);
            EXPECT_LE(secondsAgo(heard.back()), 10);
        }
    }
    EXPECT_GT(heard.size() - before, 15u);
    EXPECT_LT(heard.size() - before, 60u);
    EXPECT_EQ(join().back(), heard.back());

    // Thirty days pass without a poll. Joining must still give just 50 lines in order of time, the
    // last less than ten minutes old.
    clock.SkipWallTime(30 * 86400.0);
    heard = join();
    EXPECT_EQ(heard.size(), 50u);
    EXPECT_LT(secondsAgo(heard.back()), 600);
    EXPECT_TRUE(std::ranges::is_sorted(heard, {}, [](const Json& line) { return line["time"]; }));
}

TEST_F(SampleWorldTest, WhoHasWalkedTheWholeRoadNoLongerTellsWhereHeIs) {
    clock.SkipWallTime(1000 * 86400.0);
    for (int visit = 0; visit < 10; ++visit) {
        clock.SkipWallTime(7200);
        const Json lines = backend.Wait(JoinChat("server-dev", "server-1")).body["lines"];
        EXPECT_EQ(lines.size(), 50u);
        for (const Json& line : lines)
            EXPECT_EQ(Fields(line)[7].find("20-50"), std::string::npos) << Fields(line)[7];
    }
}

TEST_F(SampleWorldTest, AfterAWrongClockTheWorldGoesOn) {
    const auto store = Store::InMemory(assets.GameData());
    // Moves the clock and starts a new backend on the same store, like a game started again.
    // SignUp matters at the first start; later the account is there already and its answer is not
    // looked at. The index of the last chat line is returned, which must grow if people go on
    // talking.
    const auto startLater = [&store](double seconds) {
        clock.SkipWallTime(seconds);
        backend.Initialise([store] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
        backend.Wait(SignUp("me", "secret"));
        backend.Wait(LogIn("me", "secret"));
        return backend.Wait(JoinChat("server-kr", "server-1")).body["lines"].back()["index"].get<int>();
    };
    const auto experience = [] {
        const std::string guild = backend.Wait(GuildByName("Lamplit")).body["guildInDate"];
        return backend.Wait(Goods(guild)).body["goods"]["totalGoods1Amount"].get<int>();
    };
    const auto letters = [](PostKind kind) { return backend.Wait(Posts(kind, 10)).body["postList"].size(); };
    const auto score = [] {
        const std::string row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
        backend.Wait(
            SetScore("board-Newbie_Global", "UserRankingData", row, ColumnBag().Add("CombatPower", 9)));
    };
    constexpr double ahead = 40 * 86400.0, behind = 5000 * 86400.0;
    // Seen from the start, the clock goes to +40 days, back to 0, to -5000 days and back to 0. The
    // first score must have brought exactly one Rank letter by then; the second score and one more
    // day make it two.
    startLater(0);
    score();
    startLater(ahead);
    startLater(-ahead);
    startLater(-behind);
    const int lastLine = startLater(behind), before = experience();
    EXPECT_EQ(letters(PostKind::Admin), 1u) << "the welcome has not run out";
    EXPECT_EQ(letters(PostKind::Rank), 1u);
    score();
    EXPECT_GT(startLater(86400), lastLine) << "they talk";
    EXPECT_EQ(experience(), before + 9) << "they check in";
    EXPECT_EQ(letters(PostKind::Rank), 2u) << "the day is paid";
}

TEST_F(SampleWorldTest, TheWorldGoesOnAlsoWhenTheClockIsSetRightWhileTheGameRuns) {
    const auto standing = [] { return backend.Wait(TopRanks("board-S_Global", 1000)).Rows(); };
    const std::string guild = backend.Wait(GuildByName("Lamplit")).body["guildInDate"];
    const auto experience = [&] {
        return backend.Wait(Goods(guild)).body["goods"]["totalGoods1Amount"].get<int>();
    };
    constexpr double day = 86400, ahead = 5 * day;  // a Monday lies between
    clock.SkipWallTime(ahead);
    Json before = standing();
    clock.SkipWallTime(-ahead);
    standing();
    const std::string row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
    backend.Wait(SetScore("board-WB_Global", "UserRankingData", row, ColumnBag().Add("DPS", 9)));
    // The value of first is read before the clock moves, so day 3 must show first + 27, although
    // the world had already been five days further. On day 1 the board is compared with the one
    // seen at that wrong time.
    for (int days = 1, first = experience(); days <= 5; ++days) {
        clock.SkipWallTime(day);
        const Json now = standing();
        EXPECT_NE(now, before) << days;
        EXPECT_EQ(experience(), first + 9 * days);
        before = now;
    }
    EXPECT_EQ(backend.Wait(Posts(PostKind::Rank, 10)).body["postList"].size(), 1u) << "the week is paid";
}

// Whoever stands still on the board of stages is passed, also by those who were behind him.
TEST_F(SampleWorldTest, PeoplePassOneAnotherThroughTheDay) {
    const std::string board = "board-S_Global", row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
    // A smaller rank is better. The score is sent again at each call, so the second rankAt(60)
    // tells where an unchanged stage stands an hour later. If first is 100, that must be 104 or
    // worse, while stage 160 must give 99 or better.
    const auto rankAt = [&](int stage) {
        backend.Wait(SetScore(board, "UserRankingData", row, ColumnBag().Add("MaxStage", stage)));
        return backend.Wait(MyRank(board)).Rows()[0]["rank"].get<int>();
    };
    const auto scores = [&] {
        std::map<std::string, int> found;
        for (const Json& rank : backend.Wait(TopRanks(board, 1000)).Rows())
            found[rank["nickname"]] = rank["score"];
        return found;
    };
    const int first = rankAt(60);
    const auto before = scores();
    clock.SkipWallTime(3600);
    EXPECT_GT(rankAt(60), first + 3);
    EXPECT_LT(rankAt(160), first) << "who goes on passes them again";
    // A comparison adds 1 when a score has risen; at least 31 must rise and none may fall. For a
    // nickname that was not on the board before, at would throw.
    int risen = 0;
    for (const auto& [name, score] : scores()) {
        EXPECT_GE(score, before.at(name)) << name;
        risen += score > before.at(name);
    }
    EXPECT_GT(risen, 30);

    const auto newcomers = [] { return backend.Wait(TopRanks("board-Newbie_Global", 100)).Rows(); };
    clock.SkipWallTime(16 * 3600.0);  // it is past six in the evening, when nobody can answer
    const Json evening = newcomers();
    clock.SkipWallTime(5 * 3600.0);
    EXPECT_EQ(newcomers(), evening);
    clock.SkipWallTime(8 * 3600.0);
    EXPECT_NE(newcomers(), evening);
}

TEST_F(SampleWorldTest, NobodyStaysOnABoardWithWhatHeWasWeeksAgo) {
    const DateTime now = clock.UtcNow();
    // Monday counts as 1 and 29 is four weeks plus 1, so this lands on a Monday at midnight. From
    // a Wednesday (3) at 15:00 it skips 26 days less 54000 seconds. The jump is longer than the 14
    // days for which a player counts as a newcomer, so the Newbie board must be empty.
    clock.SkipWallTime((29 - now.DayOfWeek()) * 86400.0 + now.StartOfDay().SecondsSince(now));  // a Monday
    EXPECT_TRUE(backend.Wait(TopRanks("board-Newbie_Global", 100)).Rows().empty());
    for (const Json& rank : backend.Wait(TopRanks("board-CPRise_Global_2", 1000)).Rows())
        EXPECT_EQ(rank["score"], RowOf("UserRankingData", rank["gamerInDate"])["RiseRate"])
            << rank["nickname"];
}

TEST_F(SampleWorldTest, GuildsLiveOnFromDayToDay) {
    std::string key;
    int guilds = 0;
    const auto experience = [](const std::string& guild) {
        return backend.Wait(Goods(guild)).body["goods"]["totalGoods1Amount"].get<int>();
    };
    // The firstKey of a page asks for the next one, and an empty key ends the loop. With 20 guilds
    // to a page, the 50 need at least three requests.
    do {
        const BackendAnswer page = backend.Wait(Guilds(20, key));
        for (const Json& guild : page.Rows()) {
            ++guilds;
            EXPECT_EQ(guild["memberCount"], 9);
            EXPECT_EQ(guild["viceMasterList"].size(), 2u);
            EXPECT_FALSE(guild["intro"].get<std::string>().empty());
        }
        key = page.body["firstKey"];
    } while (!key.empty());
    EXPECT_EQ(guilds, 50);
    const std::string guild = backend.Wait(GuildByName("Lamplit")).body["guildInDate"];
    const int before = experience(guild);
    clock.SkipWallTime(86400);
    EXPECT_EQ(experience(guild), before + 9);
    // The first reading shows the day's 9, as many as the guild has members. Asking again at the
    // same time must not add them twice.
    EXPECT_EQ(experience(guild), before + 9);
    const auto grade = [&] { return backend.Wait(Guild(guild)).body["guild"]["grade"].get<int>(); };
    const int first = grade();
    // Here experience is called only for its request, so that the guild is asked about daily. The
    // loop ends at the first higher grade or after 30 days.
    for (int day = 0; day < 30 && grade() == first; ++day) {
        clock.SkipWallTime(86400);
        experience(guild);
    }
    EXPECT_GT(grade(), first) << "its master raises it";
}

TEST_F(SampleWorldTest, HeroesHaveEveryStatUnderTheNameOfTheStatChart) {
    const Json best = backend.Wait(TopRanks("board-S_KR", 1)).Rows();
    const Json stats = RowOf("UserStatData", best.at(0)["gamerInDate"]);
    std::set<std::string> names;
    for (const Json& stat : ReadCsv(assets.GameData() / "charts" / "StatChart.csv")) {
        names.insert(stat["Key"]);
        // This has to stop the test, because the next check reads the key from a const Json, where
        // it must exist.
        ASSERT_TRUE(stats.contains(stat["Key"])) << stat["Key"];
        EXPECT_GE(stats[stat["Key"].get<std::string>()].get<double>(),
                  ParseNumber(stat["Stat_Default_Value"].get<std::string>()));
    }
    EXPECT_GT(stats["Attack"], 1000);
    const Json heroes = ReadCsv(assets.GameData() / "world" / "heroes.csv");
    // Now the other way round: apart from Stage, a column of heroes.csv must be a stat of the
    // chart. The first row is enough to get the column names.
    for (const auto& [name, value] : heroes.at(0).items())
        EXPECT_TRUE(name == "Stage" || names.contains(name)) << name << " is no stat";
}

}  // namespace lamp
