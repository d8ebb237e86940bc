#pragma once
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Classes.h"
#include "lampwright/data/Cells.h"
#include "services/Cells.h"

namespace lamp {

class RecordColumns;

// Something whose fields make one object cell.
template <class T>
concept Described = requires(T& value, RecordColumns& columns) {
    value.Describe(columns);
};

// One walk over the columns of a record, or over the fields of an entry in one of its cells. The same
// description fills them from a row and writes them into a bag:
//
//     void CUserStageData::Describe(RecordColumns& columns) {
//         COLUMNS(CurStage, MaxStage)
//         if (columns.IsReading()) MaxStage = std::max(MaxStage, CurStage);
//     }
//
// A missing cell reads as 0, false or empty, and so does a column of the wrong shape, which is reported. A
// missing chart throws: what is not read would be lost with the next whole row.
class RecordColumns {
 public:
    // `wanted` names columns, or with a trailing "_" whole families; without any, all are written.
    using Names = std::vector<std::string>;
    explicit RecordColumns(ColumnBag& bag, Names wanted = {}) : bag(&bag), wanted(std::move(wanted)) {}
    // Columns that cannot be read go there, with the reason; without it they throw.
    using Faults = std::map<std::string, std::string>;
    explicit RecordColumns(const Json& row, Faults* faults = nullptr);

    bool IsReading() const { return !bag; }
    bool Has(std::string_view name) { return IsReading() && Find(name); }
    bool HasEntry(std::string_view name);  // an object with an id, not the empty text of a given-up place

    // Of the row's columns; none when writing.
    std::vector<std::string> NamesWith(std::string_view part) const;

    template <class T>
    void Value(std::string_view name, T& field) {
        if (IsReading())
            Read(name, field);
        else
            Write(name, field);
    }
    // Keeps what it holds when the row has no such column.
    template <class T>
    void IfPresent(std::string_view name, T& field) {
        if (!IsReading() || Find(name)) Value(name, field);
    }
    template <class T>
    void Read(std::string_view name, T& field);
    void Report(std::string_view name, const char* fault) const;
    template <class T>
    void Write(std::string_view name, const T& value) {
        if (!IsReading() && IsWanted(name)) bag->Add(std::string(name), value);
    }

    // One column for each key: reading takes these keys, writing those that the map holds.
    template <class Keys, class Key, class T>
    void Family(const std::string& prefix, const Keys& keys, std::map<Key, T>& map, T absent = {}) {
        if (!IsReading()) {
            for (const auto& [key, value] : map) Write(prefix + KeyText(key), value);
            return;
        }
        map.clear();
        for (const auto key : keys) {
            T value = absent;
            IfPresent(prefix + KeyText(key), value);
            map[static_cast<Key>(key)] = value;
        }
    }
    // One column for each entry, in the order of the chart; `id` is the chart's field that names it. Entries
    // without an id, or below level 0, are left out.
    template <class Chart, class Entry, class Row = std::remove_cvref_t<decltype(**Chart().begin())>>
    void Entries(const std::string& prefix, const Chart& chart, std::vector<std::shared_ptr<Entry>>& list,
                 int Row::*id = &Row::Data_Id) {
        if (!IsReading()) {
            for (const auto& entry : list)
                if (entry->Id > 0) Write(prefix + ToText(entry->Id), entry);
            return;
        }
        for (const auto* row : Walked(chart)) {
            const std::string name = prefix + ToText(row->*id);
            if (!Find(name)) continue;
            const auto entry = std::make_shared<Entry>();
            Read(name, *entry);
            if (entry->Id <= 0 || LevelOf(*entry) < 0) continue;
            entry->Id = row->*id;  // a damaged one would be another thing, and this one lost
            PutEntry(list, entry);
        }
    }
    // The chart itself, which has to be there.
    template <class Chart>
    static Chart Walked(Chart&& chart) {  // a list made for the walk is handed on, any other only referred to
        if (chart.begin() == chart.end()) throw MissingChart("its chart is empty");
        return std::forward<Chart>(chart);
    }

 private:
    struct MissingChart : std::runtime_error {
        using std::runtime_error::runtime_error;
    };
    template <class Key>
    static std::string KeyText(Key key) {
        return ToText(static_cast<int>(key));
    }
    template <class Entry>
    static int LevelOf(const Entry& entry) {
        if constexpr (requires { entry.Level; })
            return entry.Level;
        else
            return 0;
    }
    template <class Entry>
    static void PutEntry(std::vector<std::shared_ptr<Entry>>& list, const std::shared_ptr<Entry>& entry) {
        for (auto& known : list)
            if (known->Id == entry->Id) {
                known = entry;
                return;
            }
        list.push_back(entry);
    }
    const Json* Find(std::string_view name);
    bool IsWanted(std::string_view name) const;

    ColumnBag* bag = nullptr;
    Names wanted;
    Faults* faults = nullptr;
    const Json::object_t* row = nullptr;
    size_t place = 0;  // where to look first: rows mostly keep the order in which they were written
};

// Columns and fields that are called like the members that hold them.
#define COLUMNS(...) LAMP_FOR_EACH(LAMP_RECORD_COLUMN, Value, __VA_ARGS__)
#define COLUMNS_IF_PRESENT(...) LAMP_FOR_EACH(LAMP_RECORD_COLUMN, IfPresent, __VA_ARGS__)
#define LAMP_RECORD_COLUMN(How, field) columns.How(#field, field);

template <Described T>
Json ToCell(const T& value) {
    ColumnBag fields;
    RecordColumns columns(fields);
    const_cast<T&>(value).Describe(columns);  // a walk that writes changes nothing
    return fields.Columns();
}

template <class T>
void FromCell(const Json& cell, T& value) {
    if constexpr (Described<T>) {
        RecordColumns fields(cell);
        value.Describe(fields);
    } else if constexpr (requires { typename T::element_type; }) {
        value = std::make_shared<typename T::element_type>();
        FromCell(cell, *value);
    } else if constexpr (requires(T & list) { list.emplace_back(); } && !std::is_same_v<T, std::string>) {
        value.clear();
        if (!cell.is_array()) throw std::runtime_error("is no list");
        for (const Json& each : cell) FromCell(each, value.emplace_back());
    } else {
        std::string buffer;
        value = TryParse<T>(CellText(cell, buffer).value_or(std::string_view{}));
    }
}

template <class T>
void RecordColumns::Read(std::string_view name, T& field) {
    if (!IsReading()) return;
    if (const Json* cell = Find(name); cell && !cell->is_null()) try {
            return FromCell(*cell, field);
        } catch (const MissingChart&) {
            throw;
        } catch (const std::exception& fault) {
            Report(name, fault.what());
        }
    if constexpr (requires { typename T::element_type; })
        field = std::make_shared<typename T::element_type>();
    else
        field = T{};
}

}  // namespace lamp
