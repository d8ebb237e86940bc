#pragma once
#include <cmath>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Classes.h"
#include "engine/base/DateTime.h"
#include "lampwright/data/Cells.h"

namespace lamp {

// Base of everything that is read from a row of a chart.
struct ChartRow {
    virtual ~ChartRow() = default;
};

// What is wrong with a cell; none when it is fine.
using CellFault = std::optional<std::string>;
using CellView = std::optional<std::string_view>;  // none: the row has no such cell, or it holds null

// One column of a chart, and the field that it fills.
struct ChartColumn {
    std::string name;  // empty: a step that sets derived fields
    bool isOptional = false;
    std::function<CellFault(ChartRow& row, CellView cell)> read;
    CellFault (*check)(CellView cell) = nullptr;  // names what would be read as another number
    bool mayBeEmpty = false;
};

// How cells fill fields. A scalar never fails: it reads as zero when it is missing or unreadable. A list
// fails without its column; its unreadable pieces are zero, and so an empty cell gives a list of one zero.
template <class T>
CellFault ReadCell(T& field, CellView cell) {
    field = TryParse<T>(cell.value_or(std::string_view{}));
    return {};
}
template <class T>
CellFault ReadCell(std::vector<T>& field, CellView cell) {
    if (!cell) return "is missing";
    field.clear();
    ForEachPiece(*cell, ',', [&](std::string_view piece) { field.push_back(TryParse<T>(piece)); });
    return {};
}
CellFault ReadCell(DateTime& field, CellView cell);  // UTC; fails on what is no date

// Every piece has to be a number, and so has a scalar; a whole one where the field holds no other.
template <class T>
CellFault ReadStrictly(T& field, CellView cell) {
    if (!cell) return "is missing";
    const std::optional<double> number = ParseNumber(*cell);
    if (!number) return "is no number: \"" + std::string(*cell) + "\"";
    if (!std::is_floating_point_v<T> && *number != std::trunc(*number))
        return "is no whole number: \"" + std::string(*cell) + "\"";
    field = static_cast<T>(*number);
    return {};
}
CellFault ReadStrictly(std::vector<int>& field, CellView cell);
CellFault ReadStrictly(std::vector<float>& field, CellView cell);
CellFault ReadStrictly(std::vector<double>& field, CellView cell);

template <class T>
CellFault CheckNumbers(CellView cell) {
    T meant{}, read{};
    if (CellFault fault = ReadStrictly(meant, cell)) return fault;
    ReadCell(read, cell);
    if (read != meant) return "would be read as another number: \"" + std::string(*cell) + "\"";
    return {};
}

// "Slot_Id_{}", 3: "Slot_Id_1" to "Slot_Id_3"
std::vector<std::string> Numbered(std::string_view pattern, int count);

// The columns of a row class, in the order in which they are read; of two that fill one field the later one
// wins. A class first describes its base's columns, then its own:
//
//     void CStageData::Describe(ColumnsOf<CStageData> columns) {
//         CChartDataBase::Describe(columns);
//         READ(Stage_Id, World_Id)
//         READ_STRICTLY(Monster_Ids)
//     }
template <class Row_>
class ColumnsOf {
 public:
    using Row = Row_;

    explicit ColumnsOf(std::vector<ChartColumn>& all) : all(all) {}
    template <class Derived>
    ColumnsOf(const ColumnsOf<Derived>& derived) : all(derived.all) {
        static_assert(std::is_base_of_v<Row, Derived>);
    }

    template <class Owner, class T>
    void Read(std::string name, T Owner::*field) const {
        Cell(std::move(name), [field](Row& row, CellView cell) { return ReadCell(row.*field, cell); });
        if constexpr (isNumber<T> || isNumberList<T>) all.back().check = &CheckNumbers<T>;
        all.back().mayBeEmpty = isNumberList<T>;
    }
    // The field keeps what it holds when the row has no such column.
    template <class Owner, class T>
    void ReadIfPresent(std::string name, T Owner::*field) const {
        Read(std::move(name), field);
        all.back().isOptional = true;
    }
    template <class Owner, class T>
    void ReadStrictly(std::string name, T Owner::*field) const {
        Cell(std::move(name),
             [field](Row& row, CellView cell) { return lamp::ReadStrictly(row.*field, cell); });
    }
    template <class Owner, class T>
    void ReadStrictlyIfPresent(std::string name, T Owner::*field) const {
        ReadStrictly(std::move(name), field);
        all.back().isOptional = true;
    }
    // One element a column, 0 where the row has none.
    template <class Owner, class T>
    void ReadElements(const std::vector<std::string>& names, std::vector<T> Owner::*field) const {
        for (size_t i = 0; i < names.size(); ++i) {
            Cell(names[i], [field, i, count = names.size()](Row& row, CellView cell) {
                (row.*field).resize(count);
                return ReadCell((row.*field)[i], cell);
            });
            if constexpr (isNumber<T>) all.back().check = &CheckNumbers<T>;
            all.back().mayBeEmpty = true;
        }
    }
    // One element for each of these columns that the row has.
    template <class Owner, class T>
    void Gather(const std::vector<std::string>& names, std::vector<T> Owner::*field) const {
        for (const std::string& name : names) {
            Cell(name,
                 [field](Row& row, CellView cell) { return ReadCell((row.*field).emplace_back(), cell); });
            all.back().isOptional = true;
        }
    }
    // A cell with a rule of its own.
    template <class Reader>
    void Cell(std::string name, Reader read) const {
        all.push_back({std::move(name), false, [read](ChartRow& row, CellView cell) -> CellFault {
                           return read(static_cast<Row&>(row), cell);
                       }});
    }
    // What follows from the columns read so far.
    template <class Step>
    void Then(Step step) const {
        Cell({}, [step](Row& row, CellView) -> CellFault {
            step(row);
            return {};
        });
    }

 private:
    template <class>
    friend class ColumnsOf;
    template <class T>
    static constexpr bool isNumber = std::is_enum_v<T> ||
                                     (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>);
    template <class T>
    static constexpr bool isNumberList =
        std::is_same_v<T, std::vector<int>> || std::is_same_v<T, std::vector<float>> ||
        std::is_same_v<T, std::vector<double>>;
    std::vector<ChartColumn>& all;
};

// Columns that are called like their fields.
#define READ(...) LAMP_FOR_EACH(LAMP_COLUMN, Read, __VA_ARGS__)
#define READ_IF_PRESENT(...) LAMP_FOR_EACH(LAMP_COLUMN, ReadIfPresent, __VA_ARGS__)
#define READ_STRICTLY(...) LAMP_FOR_EACH(LAMP_COLUMN, ReadStrictly, __VA_ARGS__)
#define READ_STRICTLY_IF_PRESENT(...) LAMP_FOR_EACH(LAMP_COLUMN, ReadStrictlyIfPresent, __VA_ARGS__)
#define LAMP_COLUMN(How, field) columns.How(#field, &decltype(columns)::Row::field);

// Reads the rows of one chart, one after another.
class RowReader {
 public:
    template <class Row>
    static RowReader Of() {
        std::vector<ChartColumn> columns;
        Row::Describe(ColumnsOf<Row>(columns));
        return RowReader(std::move(columns));
    }
    bool KnowsAnyOf(const Json& cells) const;
    // Names the column at fault; none when the row is good.
    CellFault Read(ChartRow& row, const Json& cells);
    const std::vector<ChartColumn>& Columns() const { return columns; }

 private:
    explicit RowReader(std::vector<ChartColumn> columns)
        : columns(std::move(columns)), places(this->columns.size()) {}
    const Json* FindCell(const Json::object_t& cells, size_t column);

    std::vector<ChartColumn> columns;
    std::vector<size_t> places;  // where each column stood in the last row: nearly always there again
    std::string buffer;
};

}  // namespace lamp
