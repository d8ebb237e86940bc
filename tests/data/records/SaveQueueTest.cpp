/*
 * Queues column changes for rows in made-up tables, lets the save queue send them to a test
 * backend, and reads the tables back to see what arrived. A test makes a row, queues columns with
 * Add, starts a save and lets time pass, since the answer to a save comes in a later frame.
 * Refusals set on the backend play the failing server. Several tests start a second save, or queue
 * a newer value, before time passes, so that an old answer meets newer data. The queue is shared
 * through Records(), so what one step leaves in it goes along with the next save.
 */
#include "data/records/RecordTest.h"

#include "lampwright/ui/framework/CUIConfirmPopup.h"

namespace lamp {

// Rows of tables that the queue knows nothing of.
class SaveQueueTest : public RecordTest {
 protected:
    // Describes no columns, because each test hands its own ColumnBag to the queue.
    struct Row : UserRecord<Row> {
        void Describe(RecordColumns&) override {}
    };
    // The row has to exist in the backend before a save can change it: the insert gives the
    // inDate, which together with the table name tells the queue where the columns belong.
    Row MakeRow(const std::string& table) {
        Row row;
        row.tableName = table;
        row.inDate = backend.Wait(InsertRow(table, ColumnBag())).inDate;
        return row;
    }
    // The columns are named c0 to c(count - 1), so Columns(60) ends with c59; the tests look at
    // the last one to see that nothing was cut off.
    static ColumnBag Columns(int count, int value = 1) {
        ColumnBag bag;
        for (int i = 0; i < count; ++i) bag.Add("c" + ToText(i), value);
        return bag;
    }
    void Add(const Row& row, const ColumnBag& bag, SaveDataType type = SaveDataType::Immediately) {
        Records().AddSaveUserData(row, bag, type);
    }
    // What a save of that type tells, by when it has told.
    std::string Save(SaveDataType type) {
        told.clear();
        Records().SaveUserDatasImmediately(type, [this](bool success) { told += success ? "good" : "bad"; });
        // The callback must not run inside the call that starts the save; it is due while time
        // passes below.
        EXPECT_EQ(told, "");
        Pass(0.1);
        return told;
    }
    // A column that was not written yet reads as 0, so the tests write values from 1 up.
    // RecordTest::Row has to be spelled out, as the struct Row hides the inherited function.
    int Cell(const Row& row, const std::string& column) {
        return TryParse<int>(column, RecordTest::Row(row.tableName));
    }
    // With stays the refusal lasts until Faults().Clear(); without it, later transactions get
    // through again.
    void Refuse(bool stays) { backend.Faults().On("Transaction", {.refuseWith = "503", .stays = stays}); }

    std::string told;
};

TEST_F(SaveQueueTest, ChangesOfARowMergeAndHousekeepingWaitsForASaveOfAll) {
    const Row a = MakeRow("A"), b = MakeRow("B");
    Add(a, ColumnBag().Add("x", 1), SaveDataType::Auto);
    Add(b, ColumnBag().Add("x", 1).Add("y", 1), SaveDataType::Auto);
    // One immediate change takes the whole row along: y and z, both queued as Auto, are written
    // together with x, whose later value 2 replaces the 1. Row A has Auto changes alone and stays
    // behind until the save of All.
    Add(b, ColumnBag().Add("x", 2));
    Add(b, ColumnBag().Add("z", 3), SaveDataType::Auto);
    EXPECT_EQ(Save(SaveDataType::Immediately), "good");
    EXPECT_EQ(Cell(a, "x"), 0);
    EXPECT_EQ((std::vector{Cell(b, "x"), Cell(b, "y"), Cell(b, "z")}), (std::vector{2, 1, 3}));
    EXPECT_EQ(Save(SaveDataType::All), "good");
    EXPECT_EQ(Cell(a, "x"), 1);
    EXPECT_FALSE(Records().HasPendingSaves());
    EXPECT_EQ(Save(SaveDataType::All), "good")
        << "with nothing to write, a log-out waits for it all the same";
}

TEST_F(SaveQueueTest, ManyRowsAndColumnsGoOutInSeveralTransactions) {
    std::vector<Row> rows;
    for (int i = 0; i < 9; ++i) {
        rows.push_back(MakeRow("T" + ToText(i)));
        // Eight rows of 60 columns and one of 450 make 930 columns. The checks of c59 and c449
        // prove that the last column of each row arrived, too.
        Add(rows.back(), Columns(i == 4 ? 450 : 60), SaveDataType::Auto);
    }
    EXPECT_EQ(Save(SaveDataType::All), "good");
    for (const Row& row : rows) EXPECT_EQ(Cell(row, "c59"), 1) << row.tableName;
    EXPECT_EQ(Cell(rows[4], "c449"), 1);

    // Nine changed rows wait, although they are marked Immediately: no save is asked for, and c0
    // keeps the 1 from above.
    for (int i = 0; i < 9; ++i) Add(rows[i], Columns(1, 2));
    Pass(0.1);
    EXPECT_EQ(Cell(rows[0], "c0"), 1);
    Add(MakeRow("Tenth"), Columns(1, 2));
    EXPECT_EQ(Cell(rows[0], "c0"), 1) << "not in the middle of an action";
    Pass(0.1);
    EXPECT_EQ(Cell(rows[0], "c0"), 2) << "the tenth row saves all ten";
}

TEST_F(SaveQueueTest, AFailedTransactionPutsBackOnlyWhatIsStillTheLatest) {
    const Row row = MakeRow("A");
    Add(row, ColumnBag().Add("old", 1).Add("sent", 1).Add("queued", 1));
    Refuse(false);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    // No time passes between the two saves, so this newer value leaves before the first save is
    // answered. Putting all three old values back would let the last save write sent = 1 over the
    // 2, and queued = 1 over the 2 that is waiting by then.
    Add(row, ColumnBag().Add("sent", 2));
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Add(row, ColumnBag().Add("queued", 2));
    Pass(0.1);
    EXPECT_EQ(Save(SaveDataType::Immediately), "good");
    EXPECT_EQ((std::vector{Cell(row, "old"), Cell(row, "sent"), Cell(row, "queued")}),
              (std::vector{1, 2, 2}));
}

TEST_F(SaveQueueTest, GoodsAreNeverSavedWithoutAnEarlierPriceThatWasRefused) {
    const Row purse = MakeRow("Purse"), bag = MakeRow("Bag"), shelf = MakeRow("Shelf");
    for (int i = 0; i < 8; ++i) Add(MakeRow("T" + ToText(i)), Columns(1));
    Refuse(true);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Add(purse, ColumnBag().Add("gems", 5));
    Add(bag, ColumnBag().Add("runes", 1));
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    backend.Faults().Clear();
    Add(bag, ColumnBag().Add("runes", 2));
    Add(shelf, Columns(1));  // with the eight from before, too many for one transaction
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    // This empties the queue before the answers arrive, so the gems can reach their table only
    // through saves already started. Eight T rows, Purse, Bag and Shelf make eleven rows, and
    // however they are divided, runes = 2 must not be stored without gems = 5.
    Records().Release();  // nothing is sent again
    Pass(0.1);
    EXPECT_EQ((std::vector{Cell(purse, "gems"), Cell(bag, "runes")}), (std::vector{5, 2}));
}

TEST_F(SaveQueueTest, ThreeFailuresInARowAskToReconnectOnce) {
    const Row row = MakeRow("A");
    Add(row, Columns(1));
    Refuse(true);
    for (int i = 1; i <= 5; ++i) {
        EXPECT_EQ(Save(SaveDataType::All), "bad");
        // The popup opens with the third failure; the fourth and fifth find it open and add no
        // other.
        EXPECT_EQ(Popups()->OpenedPopupList.size(), i < 3 ? 0u : 1u) << i;
    }
    backend.Faults().Clear();
    // The column was queued once, before five refused saves, so each refusal must have put it
    // back.
    EXPECT_EQ(Save(SaveDataType::All), "good");
    EXPECT_EQ(Cell(row, "c0"), 1);
}

TEST_F(SaveQueueTest, AFullOrFailingDiskIsSaidAtOnceAndNothingIsLost) {
    for (const auto& [code, words] : {std::pair{diskIsFull, "disk is full"}, {diskFails, "your quota"}}) {
        // The error code also names the table, which gives each round a fresh row whose c0 starts
        // at 0.
        const Row row = MakeRow(code);
        Add(row, Columns(1));
        backend.Faults().On("Transaction", {.refuseWith = "503", .errorCode = code, .stays = true});
        for (int i = 0; i < 5; ++i) EXPECT_EQ(Save(SaveDataType::Immediately), "bad");
        const auto message = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
        ASSERT_TRUE(message);
        EXPECT_NE(message->contextText->text.find(words), std::string::npos);
        backend.Faults().Clear();
        // The test starts no further save here: confirming the message has to send the waiting
        // column itself.
        message->OnClickConfirmButton();
        Pass(0.1);
        EXPECT_EQ(Cell(row, "c0"), 1);
        EXPECT_FALSE(application.HasToQuit());
    }
}

TEST_F(SaveQueueTest, NothingOfAnAccountComesBackAfterItHasLeft) {
    const Row row = MakeRow("A");
    Add(row, Columns(1));
    Refuse(false);
    Records().SaveUserDatasImmediately(SaveDataType::All);
    // Now one change is under way and will be refused, and another waits in the queue. Release
    // must drop the second and also keep the late refusal from putting the first back.
    Add(row, Columns(1));
    Records().Release();
    Pass(0.1);
    EXPECT_FALSE(Records().HasPendingSaves());
    Add(Row(), Columns(1));
    EXPECT_FALSE(Records().HasPendingSaves()) << "a record without a row";
}

TEST_F(SaveQueueTest, EntriesGoOutAsTheyAreThen) {
    const Row row = MakeRow("A");
    const auto sword = std::make_shared<CUserItemDetailData>(1001, 1);
    Add(row, ColumnBag().Add("Weapon_1001", sword));
    // The queue holds the shared entry and turns it into text when the save starts, so the 7 is
    // stored and not the 1 it had when it was added.
    sword->Count = 7;
    EXPECT_EQ(Save(SaveDataType::Immediately), "good");
    EXPECT_EQ(WriteJson(RecordTest::Row("A").at("Weapon_1001")), R"({"Key":"","Id":1001,"Count":7})");
}

TEST_F(SaveQueueTest, ADelayedSaveRunsTwoSecondsAfterTheLastChange) {
    const Row row = MakeRow("A");
    for (int i = 1; i <= 3; ++i) {
        Add(row, Columns(1, i));
        // Each call starts the two seconds anew. The calls come at 0, 1.5 and 3 seconds, so the
        // save is due at 5: the check at 4.5 still finds 0, the one at 5.5 finds the last value.
        Records().SaveUserDatasAfterDelay();
        Pass(1.5);
        EXPECT_EQ(Cell(row, "c0"), 0);
    }
    Pass(1);
    EXPECT_EQ(Cell(row, "c0"), 3);
}

}  // namespace lamp
