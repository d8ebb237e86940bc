/*
 * Plays random lives of one player against a backend in memory and checks two things: no column
 * goes back to an older value, and the last value queued for it is stored in the end. Run builds
 * the store, fills it with the full player and then repeats load, play and kill, with a new
 * process each time. The store and the Log outlive a process, while queued belongs to one process
 * only. Play changes records and notes each value in queued; the backend reports each accepted
 * update to CheckNotOlder, and ReconnectAndCompare looks at the rest. The choices made here are
 * drawn from source, which the seed sets.
 */
#include <cstdlib>
#include <fstream>
#include <map>
#include <random>

#include "data/records/RecordTest.h"

namespace lamp {

namespace {

using Columns = std::map<std::string, Json>;

// Stands before the backend and writes down what was accepted. Once dead, nothing gets through any more, as
// when the process is killed.
class WatchedBackend : public BackendServer {
 public:
    // Shared with the test, because each process gets a new WatchedBackend while the notes have to
    // go on.
    struct Log {
        bool isDead = false;
        std::map<std::string, std::map<std::string, Columns>> tables;  // by table and row
        std::function<void(const std::string& table, const std::string& column, const Json& cell)> onUpdate;
    };

    WatchedBackend(std::shared_ptr<Store> store, std::shared_ptr<Log> seen)
        : server(std::move(store), assets.GameData()), seen(std::move(seen)) {}

    BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) override {
        // Asked before the server is, so that a request of a dead process changes neither the
        // store nor the notes.
        if (seen->isDead) return BackendAnswer::Refused("503", "dead");
        const BackendAnswer answer = server.Carry(request, caller);
        if (!answer.success) return answer;
        // The name of a new row is known only from the answer, while an action in a transaction
        // brings its inDate along. Whatever is not a DeleteRow in there is taken for an update.
        if (request.operation == "InsertRow")
            Keep(request.arguments, answer.inDate);
        else if (request.operation == "DeleteRow")
            Forget(request.arguments);
        else if (request.operation == "Transaction")
            for (const Json& action : request.arguments.at("actions")) {
                const Json& arguments = action.at("arguments");
                if (action.at("operation") == "DeleteRow")
                    Forget(arguments);
                else
                    Keep(arguments, arguments.at("inDate"), true);
            }
        return answer;
    }
    std::vector<Json> Events(const BackendCaller& caller) override { return server.Events(caller); }

 private:
    void Keep(const Json& arguments, const std::string& row, bool isUpdate = false) {
        const std::string table = arguments.at("table");
        // An update brings only some columns, so they are laid over those already known of the
        // row.
        Columns& columns = seen->tables[table][row];
        for (const auto& [name, cell] : arguments.at("columns").items()) {
            // Writing and parsing gives the cell the form that a stored one has. ChangeSomething
            // does the same to its values, or equal cells could differ in their number type.
            columns[name] = Json::parse(WriteJson(cell));
            if (isUpdate) seen->onUpdate(table, name, columns[name]);
        }
    }
    void Forget(const Json& arguments) {
        seen->tables[arguments.at("table")].erase(arguments.at("inDate").get<std::string>());
    }

    LocalBackend server;
    std::shared_ptr<Log> seen;
};

}  // namespace

// A player whose records change at random, on a backend that refuses, delays and loses answers, until the
// process is killed. A failure names its seed: LAMPWRIGHT_SEED runs it alone, LAMPWRIGHT_RUNS sets their
// number.
class RandomRunTest : public RecordTest {
 protected:
    void SetUp() override {
        RecordTest::SetUp();
        fullPlayer = Json::parse(std::ifstream("tests/data/records/full-player.json"));
    }

    struct History {
        std::vector<Json> values;  // in the order in which they were queued
        ptrdiff_t accepted = 0;    // the newest that the backend has
    };

    // Both ends are included: UpTo(2) gives 0, 1 or 2.
    int UpTo(int most) { return std::uniform_int_distribution(0, most)(source); }
    // UpTo(99) has 100 outcomes, so Chance(30) is true for the 30 from 0 to 29.
    bool Chance(int percent) { return UpTo(99) < percent; }

    void Run(uint64_t seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        source.seed(seed);
        store = Store::InMemory();
        seen = std::make_shared<WatchedBackend::Log>();
        StartProcess();
        backend.Wait(SignUp("somebody", "secret"));
        SignIn();
        // The rows must be there before the first load, which would otherwise begin with a new
        // player's.
        for (const auto& [table, row] : fullPlayer.items()) {
            ColumnBag bag;
            for (const auto& [name, cell] : row.items()) bag.Add(name, cell);
            backend.Wait(InsertRow(table, bag));
        }
        // One to three lives. The last is not killed in the loop, since ReconnectAndCompare needs
        // its process and what it has queued.
        for (int life = UpTo(2); life >= 0 && !HasFailure(); --life) {
            LoadAtLast();
            Play(10 + UpTo(20));
            if (life == 0) break;
            KillProcess();
            // After a day or two the next load also has to make the new day's copy of each row.
            clock.SkipWallTime(UpTo(2) * 24 * 3600.0);
            StartProcess();
            SignIn();
        }
        ReconnectAndCompare();
        KillProcess();
    }

    void StartProcess() {
        seen->isDead = false;
        // What the last process had queued but not sent is rightly lost, so it must not be
        // expected at the end.
        queued.clear();
        seen->onUpdate = [this](const std::string& table, const std::string& column, const Json& cell) {
            CheckNotOlder(table, column, cell);
        };
        backend.Initialise([this] { return std::make_unique<WatchedBackend>(store, seen); });
        Pass(0.02);
    }
    // What was asked and not yet carried out is lost, and everything in memory.
    void KillProcess() {
        // Comes first, so that nothing sent while the rest is taken down still reaches the store.
        seen->isDead = true;
        backend.Faults().Clear();
        backend.Shutdown();
        Popups()->ReleaseAllPopup();
        Records().Object().Destroy();
        Pass(0.02);
    }

    // A load may stop when the connection is bad; the player starts again.
    void LoadAtLast() {
        if (Chance(30)) backend.Faults().OnAny({.losesAnswer = true, .chance = 0.02});
        if (Chance(30)) backend.Faults().OnAny({.refuseWith = "503", .stays = true, .chance = 0.2});
        int steps = 0;
        Records().LoadAllGameDatas([&steps] { ++steps; });
        // Every step of the load counts once. If they do not all come within 200 frames, the load
        // is taken as stopped.
        for (int frame = 0; frame < 200 && steps < Records().maxLoadCount(); ++frame) NextFrame();
        // The second attempt runs without faults, so there it has no excuse to fail.
        backend.Faults().Clear();
        if (steps < Records().maxLoadCount()) {
            for (int i = 0; i < 5; ++i) NextFrame();
            Records().Release();
            ASSERT_TRUE(Load());
        }
        for (const auto& record : Records().UserDataList) {
            const auto& rows = seen->tables[record->tableName];
            ASSERT_TRUE(rows.contains(record->inDate)) << record->tableName;
            // The map is sorted by inDate, so its last key is the newest row. A record on an older
            // one would save where the next load does not look first.
            EXPECT_EQ(rows.rbegin()->first, record->inDate)
                << record->tableName << " is not on its newest row";
            const Json row = Row(record->tableName);
            // Whatever was accepted must also be in the store, also after a kill.
            for (const auto& [name, cell] : rows.at(record->inDate)) EXPECT_EQ(row.at(name), cell) << name;
        }
    }
    // Time passes by itself when an answer is late.
    void NextFrame() {
        Pass(0.02);
        if (Chance(20)) clock.SkipWallTime(UpTo(12));
    }

    void Play(int steps) {
        while (steps-- > 0) {
            // One to four changes. The faults are drawn after them and before the saves, so that
            // the saves meet the new faults.
            for (int i = UpTo(3); i >= 0; --i) ChangeSomething();
            Disturb();
            if (Chance(40)) Records().SaveUserDatasImmediately(SaveDataType::Immediately);
            if (Chance(10)) Records().SaveUserDatasImmediately(SaveDataType::All);
            if (Chance(20)) Records().SaveUserDatasAfterDelay();
            // In the other steps no time passes, and further changes and saves pile up before an
            // answer can come.
            if (Chance(70)) NextFrame();
        }
    }
    void Disturb() {
        backend.Faults().isCut = Chance(10);
        BackendFaults::Rule rule;
        if (Chance(20)) rule.refuseWith = "503";
        if (Chance(20)) rule.losesAnswer = true;
        if (Chance(30)) rule.delay = UpTo(12);
        backend.Faults().On("Transaction", rule);
    }

    // Raises some number of some record by one and queues its column, as an action of the player would.
    void ChangeSomething() {
        const auto& record =
            Records().UserDataList[UpTo(static_cast<int>(Records().UserDataList.size()) - 1)];
        // Kept whole, to put the record back if it does not take the change.
        const Json before = record->GetParam().Columns();
        if (before.empty()) return;
        const std::string name = std::next(before.begin(), UpTo(static_cast<int>(before.size()) - 1)).key();
        Json after = before;
        Json* number = &after[name];
        // A cell with fields is raised in the first of these that it has. If it has none, number
        // still points to the object and the test for a number below ends the attempt.
        if (number->is_object()) {
            for (const char* field : {"Level", "Count", "ProgressValue"})
                if (number->contains(field)) {
                    number = &(*number)[field];
                    break;
                }
        }
        if (!number->is_number()) return;
        *number = NumberCell(number->get<double>() + 1);
        // The record has to read the raised number and write the same one back. If a level ends at
        // 200, 201 comes back as 200; the record then gets its old columns again and nothing is
        // queued.
        if (!Fill(*record, after) || record->GetParam().Columns().value(name, Json()) != after[name]) {
            ASSERT_TRUE(Fill(*record, before));  // the record allows no more
            return;
        }
        // The column is taken from the record itself, in the form in which it writes it, and
        // queued alone.
        for (const ColumnBag::Column& each : record->GetParam())
            if (each.name == name)
                Records().AddSaveUserData(*record, ColumnBag().Put(each),
                                          Chance(30) ? SaveDataType::Auto : SaveDataType::Immediately);
        queued[record->tableName][name].values.push_back(Json::parse(WriteJson(after[name])));
    }
    static bool Fill(CUserDataBase& record, const Json& row) {
        const std::string inDate = record.inDate;
        record.Init();
        const bool isGood = record.SetData(row);
        // The columns do not hold the inDate, and without it the record would no longer know its
        // row. It is put back after a failed reading too.
        record.inDate = inDate;
        return isGood;
    }

    // An accepted value may be written again, but nothing older after it.
    void CheckNotOlder(const std::string& table, const std::string& column, const Json& cell) {
        History& history = queued[table][column];
        // Each value is one more than the last, so its place tells its age. With 5, 6 and 7 queued
        // and 6 accepted, another 6 passes, but a 5 is at place 0, before the accepted 1, and
        // fails.
        const auto place = std::ranges::find(history.values, cell) - history.values.begin();
        // Not queued by ChangeSomething in this process, so there is no order to hold it to.
        if (place == std::ssize(history.values)) return;
        EXPECT_GE(place, history.accepted) << table << ' ' << column << " is older again";
        history.accepted = place;
    }

    void ReconnectAndCompare() {
        backend.Faults().Clear();
        // 33 seconds in all, more than the longest delay of 12 that Disturb sets.
        for (int i = 0; i < 3; ++i) {
            clock.SkipWallTime(11);
            Pass(0.05);
        }
        bool isSaved = false;
        Records().SaveUserDatasImmediately(SaveDataType::All, [&](bool success) { isSaved = success; });
        Pass(0.1);
        EXPECT_TRUE(isSaved);
        EXPECT_FALSE(Records().HasPendingSaves());
        for (const auto& [table, columns] : queued) {
            const Json row = Row(table);
            for (const auto& [name, history] : columns) {
                // CheckNotOlder leaves an empty history for a column that was updated but never
                // queued here, and that has no last value.
                if (history.values.empty()) continue;
                EXPECT_EQ(row.at(name), history.values.back()) << table << ' ' << name;
            }
        }
    }

    Json fullPlayer;
    std::mt19937_64 source;
    std::shared_ptr<WatchedBackend::Log> seen;
    std::map<std::string, std::map<std::string, History>> queued;  // by table and column
};

TEST_F(RandomRunTest, NothingIsLostOrOlderThanItWas) {
    const auto number = [](const char* name, int otherwise) {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    };
    const int first = number("LAMPWRIGHT_SEED", 1);
    // Without either variable the seeds are 1 to 20. Seed 7 alone runs just 7; with three runs it
    // is 7, 8 and 9.
    const int runs = number("LAMPWRIGHT_RUNS", std::getenv("LAMPWRIGHT_SEED") ? 1 : 20);
    for (int seed = first; seed < first + runs && !HasFailure(); ++seed) Run(seed);
    // The refusals made on purpose leave errors in the log.
    log.ForgetErrors();
}

}  // namespace lamp
