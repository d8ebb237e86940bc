#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/base/SlotMap.h"
#include "lampwright/data/charts/ChartRow.h"

namespace lamp {

template <class Row>
using RowList = std::vector<const Row*>;

// Names what is kept of a chart, beside the class of its rows: `FooDataList()` has the rows of the running
// game, `tables.Table(FooDataList)` those of other tables. Lists keep the order of their chart unless the
// catalogue sorts them, keyed tables that in which their keys were first met.
template <class T>
struct Charted {
    T& operator()() const;
};
template <class Row>
using ListOf = Charted<RowList<Row>>;
template <class Key, class Row>
using KeyedOf = Charted<SlotMap<Key, const Row*>>;
template <class Key, class Row>
using GroupedOf = Charted<SlotMap<Key, RowList<Row>>>;

// The rows of a chart, once for each class that reads them, with what is wrong with each.
using ReadRows = std::vector<std::vector<std::pair<std::unique_ptr<ChartRow>, CellFault>>>;

// All design data as typed rows. Rows never change; those of a chart that is read again live until
// ForgetReplacedRows.
class ChartTables {
 public:
    // Called with the chart's key and with what is wrong, row and column included.
    using FaultReport = std::function<void(const std::string& chart, const std::string& fault)>;

    ChartTables() = default;
    ChartTables(const ChartTables&) = delete;
    ChartTables& operator=(const ChartTables&) = delete;

    static ChartTables& OfTheGame();

    // Empty until its chart is read.
    template <class T>
    T& Table(Charted<T>) {
        std::shared_ptr<void>& table = tables[typeid(T)];
        if (!table) table = std::make_shared<T>();
        return *static_cast<T*>(table.get());
    }
    template <class T>
    const T& Table(Charted<T> name) const {
        return const_cast<ChartTables*>(this)->Table(name);
    }

    // Replaces the rows of one chart by those of a JSON array. A bad row is reported and left out. False when
    // no chart has this key.
    bool ReadChart(const std::string& key, const Json& rows, const FaultReport& report);
    // The same in two steps, of which the first may be done beside the game.
    static ReadRows ReadRowsOf(const std::string& key, const Json& rows);
    bool StoreChart(const std::string& key, ReadRows rows, const FaultReport& report);
    static const std::vector<std::string>& ChartKeys();  // in the order in which the charts are loaded

    // Without a chart's key: a row of the game's own, which stays.
    template <class Row>
    const Row* Keep(std::unique_ptr<Row> row, const std::string& chart = "") {
        const Row* kept = row.get();
        rows[chart].push_back(std::move(row));
        return kept;
    }
    void ForgetReplacedRows() { replaced.clear(); }

 private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> tables;

    using Rows = std::vector<std::unique_ptr<const ChartRow>>;
    std::map<std::string, Rows> rows;
    std::vector<Rows> replaced;  // somebody may still hold them
};

template <class T>
T& Charted<T>::operator()() const {
    return ChartTables::OfTheGame().Table(*this);
}

// A fresh list of a keyed table.
template <class Key, class Row>
RowList<Row> ValuesOf(const SlotMap<Key, const Row*>& table) {
    RowList<Row> list;
    for (const auto& [key, row] : table) list.push_back(row);
    return list;
}

}  // namespace lamp
