/*
 * Puts the row of each table through its record and back, first a full one from a JSON file, then
 * the one that the record writes by itself, then an empty object. The records come from
 * UserDataList, so a new one is tested without a change here.
 */
#include <fstream>

#include "data/records/RecordTest.h"

namespace lamp {

class EveryRecordTest : public RecordTest {
 protected:
    static Json Written(CUserDataBase& record) { return record.GetParam().Columns(); }
};

TEST_F(EveryRecordTest, AFullRowIsReadAndWrittenBackTheSame) {
    const Json rows = Json::parse(std::ifstream("tests/data/records/full-player.json"));
    for (const auto& record : Records().UserDataList) {
        SCOPED_TRACE(record->tableName);
        ASSERT_TRUE(rows.contains(record->tableName)) << "its full row is missing from full-player.json";
        const Json& row = rows.at(record->tableName);
        ASSERT_TRUE(record->SetData(row));
        const Json written = Written(*record);
        // Only the file's columns are compared; the record may write more. A column that it drops
        // reads as null here.
        for (const auto& [column, cell] : row.items())
            EXPECT_EQ(written.value(column, Json()), cell) << column;
    }
}

TEST_F(EveryRecordTest, ANewPlayersRowAndOneWithoutColumnsAreFine) {
    for (const auto& record : Records().UserDataList) {
        SCOPED_TRACE(record->tableName);
        ASSERT_TRUE(record->SetData(Written(*record)));
        const Json written = Written(*record);
        // Starts afresh, so that nothing left over from the first reading can make the two texts
        // agree.
        record->Init();
        ASSERT_TRUE(record->SetData(written));
        EXPECT_EQ(WriteJson(Written(*record)), WriteJson(written));
        record->Init();
        EXPECT_TRUE(record->SetData(Json::object()));
    }
}

}  // namespace lamp
