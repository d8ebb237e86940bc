/*
 * Checks what a load makes of the rows that it finds: none, several, old ones, damaged ones, or
 * ones that the charts do not know. A test puts rows on the backend past the records, by request
 * or by SQL on the store, moves the wall clock if the day matters, and loads. It then compares the
 * record in memory with the rows that are left. The clock decides much here: a load on the same
 * day goes on with today's row, while one on a later day first copies the newest row.
 */
#include "data/records/RecordTest.h"

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/items/Accessories.h"
#include "services/DamagedRows.h"

namespace lamp {

class RecordLoadTest : public RecordTest {
 protected:
    static constexpr double day = 24 * 3600;

    // Each call makes a whole new row with one column, so the last amount inserted is the newest.
    static void InsertGold(double amount) {
        backend.Wait(InsertRow("UserGoodsData", ColumnBag().Add(GoldKey(), amount)));
    }
    static std::string GoldKey() { return (*DicGoodsData().Find(DataId::Gold))->Key; }
    static std::vector<double> Gold() {  // of every row, the newest first
        std::vector<double> amounts;
        for (const Json& row : Rows("UserGoodsData")) amounts.push_back(TryParse<double>(GoldKey(), row));
        return amounts;
    }
};

TEST_F(RecordLoadTest, ANewPlayerGetsOneRowInEachTable) {
    ASSERT_TRUE(Load());
    for (const auto& record : Records().UserDataList) {
        const Json rows = Rows(record->tableName);
        ASSERT_EQ(rows.size(), 1u) << record->tableName;
        // The record must know the row that was made for it, since later saves name it by inDate.
        EXPECT_EQ(rows[0].at("inDate"), record->inDate);
    }
    EXPECT_EQ(TryParse<int>("Equip_1", Row("UserProfileData")), 1001);
    EXPECT_EQ(UserStageData()->CurStage, 1);
    EXPECT_FALSE(Records().ProbabilityCardList.empty());
}

TEST_F(RecordLoadTest, TodaysRowAndOneBackupStay) {
    using Amounts = std::vector<double>;
    // With 1 to 5 stored and two days gone, today's row is a copy of 5, the old 5 stays as the
    // backup and the others are deleted. A minute later on the same day nothing is copied or
    // deleted.
    struct {
        Amounts rows;  // the oldest first
        double later;
        Amounts stay;
    } const cases[] = {{{5}, 60, {5}},
                       {{5}, day, {5, 5}},
                       {{4, 5}, day, {5, 5}},
                       {{1, 2, 3, 4, 5}, 2 * day, {5, 5}},
                       {{1, 2, 3, 4, 5}, 60, {5, 4, 3, 2, 1}},
                       {{5}, 31 * day, {5}}};  // the same day of the next month
    for (const auto& [rows, later, stay] : cases) {
        // The cases share one store, so the rows of the case before have to go first.
        for (const Json& row : Rows("UserGoodsData"))
            backend.Wait(DeleteRow("UserGoodsData", row.at("inDate"), backend.Session().inDate));
        for (const double amount : rows) InsertGold(amount);
        clock.SkipWallTime(later);
        ASSERT_TRUE(Load());
        EXPECT_EQ(Gold(), stay) << rows.size() << " rows, " << later << " s later";
        // In every case the newest amount is 5, and neither an older row nor the copying may
        // change it.
        EXPECT_EQ(UserGoodsData()->GetUserItemDetailData(DataId::Gold)->Count, 5);
        EXPECT_EQ(Json(UserGoodsData()->inDate), Row("UserGoodsData").at("inDate"));
    }
}

TEST_F(RecordLoadTest, TriesAgainAndStopsWhereGoingOnWouldLoseSomething) {
    // The InsertRow pair has to come first. Rows are inserted only while the player has none for
    // the day, so after a case that recovers, a refused InsertRow would no longer stop anything.
    struct {
        const char* operation;
        bool recovers;  // after one failure
    } const cases[] = {{"InsertRow", false}, {"InsertRow", true},         {"ReadMyRows", false},
                       {"ReadMyRows", true}, {"ProbabilityCards", false}, {"ProbabilityCards", true}};
    for (const auto& [operation, recovers] : cases) {
        // A rule that does not stay refuses once, and the next attempt gets through.
        backend.Faults().On(operation, {.refuseWith = "503", .stays = !recovers});
        Records().Release();
        Records().LoadAllGameDatas({});
        Pass(2);
        // A load that gives up must show it in both ways: its count stays short of the full
        // number, and a popup is open.
        EXPECT_EQ(Records().loadCount == Records().maxLoadCount(), recovers) << operation;
        EXPECT_EQ(Popups()->IsOpenPopup(), !recovers) << operation;
        backend.Faults().Clear();
        Popups()->CloseAllPopup();
        Pass(1);
    }
    log.ForgetErrors();
}

// What cannot be read costs nothing else, and is still there the next day.
TEST_F(RecordLoadTest, ADamagedCellOrRowLocksNobodyOut) {
    backend.Wait(InsertRow("UserStageData", ColumnBag().Add("MaxStage", 3)));
    backend.Wait(
        InsertRow("UserStageData", ColumnBag().Add("MaxStage", 7).Add("ReceivedWorldRewardList", 5)));
    // Rows come newest first, so this breaks the older of the two, with MaxStage 3. The newer one
    // has a plain number as its reward list, which must not cost it its MaxStage.
    store->Do("UPDATE rows SET columns = '{' WHERE tableName = 'UserStageData' AND inDate = ?",
              Rows("UserStageData").at(1).at("inDate").get<std::string>());
    backend.Wait(InsertRow("UserProfileData", ColumnBag().Add("Level", 9).Add("Name", "x")));
    // The byte ff never occurs in valid UTF-8. The name is damaged by it, while the level in the
    // same row must still be read.
    store->Do(
        "UPDATE rows SET columns = CAST(replace(columns, 'x', x'ff') AS TEXT) WHERE tableName = "
        "'UserProfileData'");
    const Json unknownGrade = {9, 1};
    backend.Wait(InsertRow("UserPowerAwakenData", ColumnBag().Add("PowerAwaken_1", unknownGrade)));
    // The second round falls on the next day, so the cells that cannot be read must also be
    // carried into the new copy of the row.
    for (const double later : {60.0, day}) {
        clock.SkipWallTime(later);
        ASSERT_TRUE(Load());
        EXPECT_EQ(UserStageData()->MaxStage, 7);
        EXPECT_EQ(UserProfileData()->Level, 9);
        EXPECT_EQ(Row("UserStageData").at("ReceivedWorldRewardList"), 5);
        EXPECT_EQ(Row("UserPowerAwakenData").at("PowerAwaken_1"), unknownGrade);
    }
    EXPECT_GT(log.Errors(), 0) << "and it is reported";
    log.ForgetErrors();
}

// An older version may be played for some days.
TEST_F(RecordLoadTest, WhatTodaysChartsDoNotKnowIsStillThereDaysLater) {
    const Json weapon = {{"Id", 1999}, {"Count", 3}};
    backend.Wait(InsertRow("UserWeaponData", ColumnBag().Add("Weapon_1999", weapon)));
    backend.Wait(InsertRow("UserStatEnhanceData", ColumnBag().Add("StatPoint_99", 50)));
    // Only today's row and one backup stay, so from the second day on the inserted row itself is
    // gone. The weapon can be there only if each copy took it along.
    for (int days = 1; days <= 3; ++days) {
        clock.SkipWallTime(day);
        ASSERT_TRUE(Load());
        EXPECT_EQ(Row("UserWeaponData").at("Weapon_1999"), weapon);
        EXPECT_FALSE(Row("UserStatEnhanceData").contains("StatPoint_99")) << "he has these points back";
    }
}

// Also one whose column had another name, or a damaged number.
TEST_F(RecordLoadTest, AMeltedRingDoesNotComeBack) {
    const CAccItemData* item = AccItemDataList()[0];
    // The cell says number 5, while its column ends in 0.
    const Json ring = {{"Id", item->Data_Id}, {"SubId", 5}, {"Count", 1}};
    backend.Wait(InsertRow("UserRingData", ColumnBag().Add("Acc_" + ToText(item->Data_Id) + "_0", ring)));
    clock.SkipWallTime(day);
    ASSERT_TRUE(Load());
    ASSERT_EQ(UserRingData()->ItemDataList.size(), 1u);
    const AccessoryPtr melted = UserRingData()->ItemDataList[0];
    // The stored column has to be emptied under the name that it has. If only the name made from
    // the ring's own numbers were cleared, the next load would find the ring again.
    RemoveAccItem(item, melted);
    Records().SaveUserDatasImmediately(SaveDataType::All);
    ASSERT_TRUE(Load());
    EXPECT_TRUE(UserRingData()->ItemDataList.empty());
}

// However young the record is, and even if it happens while the game runs.
TEST_F(RecordLoadTest, ADamagedLetterCostsNoMoreThanTheLastChange) {
    ASSERT_TRUE(Load());
    // Writes to the row past the record and waits for the answer, so each call is a separate
    // change and the record in memory does not notice.
    const auto reach = [](const char* column, int value) {
        const CUserDataBase& record = *UserProfileData();
        return backend.Wait(UpdateRow(record.tableName, record.inDate, backend.Session().inDate,
                                      ColumnBag().Add(column, value)));
    };
    // Takes the closing quote from the name of the Level column, so that the whole text of the row
    // is no longer JSON.
    const auto damage = [this] {
        store->Do("UPDATE rows SET columns = replace(columns, '\"Level\"', '\"Level') WHERE tableName = ?",
                  "UserProfileData");
    };
    reach("Level", 5007);
    reach("Level", 5008);
    damage();
    ASSERT_TRUE(Load());
    // 5008 was the last change before the damage, so the load goes back by one, to 5007.
    EXPECT_EQ(UserProfileData()->Level, 5007);
    EXPECT_NE(Row(damagedRows).at("Text").get<std::string>().find("5008"), std::string::npos) << "it is kept";

    reach("Level", 5009);
    damage();
    // This update meets the damaged row itself, with no load in between. 5009 is lost as the last
    // change, but Server is still written on top of what was restored.
    reach("Server", 2);
    ASSERT_TRUE(Load());
    EXPECT_EQ(UserProfileData()->Level, 5007);
    EXPECT_EQ(UserProfileData()->Server, 2);
    EXPECT_EQ(Rows(damagedRows).size(), 2u);
    log.ForgetErrors();
}

TEST_F(RecordLoadTest, AMissingChartStopsTheLoad) {
    ASSERT_TRUE(Load());
    Charts().ReadChart("GoodsChart", Json::array(), {});
    EXPECT_FALSE(Load()) << "a chart is empty";
    // Sets the charts up again, so the second half fails only through its own damaged row.
    Begin();
    EXPECT_TRUE(Load());
    const Json row = {{"Data_Id", "8001"}};
    Charts().SetChartData("SuitSetChart", ChartTables::ReadRowsOf("SuitSetChart", {row}), {});
    Pass(0.1);
    EXPECT_FALSE(Load()) << "a row of a chart cannot be read";
    // The exact number for both failed loads and their charts together; a message more or less on
    // this way changes it.
    EXPECT_EQ(log.Errors(), 4);
    log.ForgetErrors();
}

}  // namespace lamp
