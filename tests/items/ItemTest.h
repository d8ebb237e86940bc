#pragma once
#include "data/records/RecordTest.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

// A player with the game's own charts and records, whose items are set up as the battle scene does it. Charts
// take further rows. What the item manager tells is kept.
class ItemTest : public RecordTest {
 protected:
    using Told = std::vector<std::pair<int, double>>;

    void SetUp() override {
        RecordTest::SetUp();
        ASSERT_TRUE(Load());
        Items().Setup();
        Items().OnAddItem.Add(this, &ItemTest::HandleAddItem);
    }
    void HandleAddItem(const CItemDataBase* item, double count) { told.emplace_back(item->Data_Id, count); }

    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // What the record's table holds of a column once everything is saved.
    static Json Saved(const std::string& table, const std::string& column) {
        Records().SaveUserDatasImmediately(SaveDataType::All);
        Pass(0.1);
        return Row(table).value(column, Json());
    }
    template <class Row>
    static const Row* Put(Row row, std::vector<const Row*>& chart) {
        return chart.emplace_back(Charts().Keep(std::make_unique<Row>(std::move(row))));
    }

    Told told;
};

}  // namespace lamp
