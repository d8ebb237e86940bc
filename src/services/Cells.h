#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Json.h"

namespace lamp {

// The one way in which values become cells: a number as its shortest text, a whole one without fraction and
// exponent however large it is, a date in UTC with three digits of fraction. Integer readers rely on it.
Json NumberCell(double value);
Json NumberCell(float value);

template <class T>
Json Cell(const T& value);

// Types of other modules (record entries, log records) become objects by a ToCell of their own.
template <class T>
concept HasToCell = requires(const T& value) {
    ToCell(value);
};

template <class T>
Json Cell(const T& value) {
    if constexpr (HasToCell<T>) {
        return ToCell(value);
    } else if constexpr (std::is_same_v<T, Json>) {
        return value;
    } else if constexpr (std::is_floating_point_v<T>) {
        return NumberCell(value);
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<int64_t>(value);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        return DateText(value.ToUtc());
    } else if constexpr (std::is_arithmetic_v<T> || std::is_convertible_v<T, std::string_view>) {
        return value;
    } else if constexpr (requires { typename T::element_type; }) {
        return value ? Cell(*value) : Json();
    } else if constexpr (requires {
                             value.first;
                             value.second;
                         }) {
        return Json::array({Cell(value.first), Cell(value.second)});
    } else if constexpr (requires { typename T::mapped_type; }) {
        Json object = Json::object();
        for (const auto& [key, each] : value) {
            if constexpr (std::is_convertible_v<decltype(key), std::string_view>)
                object[std::string(key)] = Cell(each);
            else
                object[std::to_string(static_cast<int64_t>(key))] = Cell(each);
        }
        return object;
    } else {
        Json list = Json::array();
        for (const auto& each : value) list.push_back(Cell(each));
        return list;
    }
}

// JSON text with numbers as cells have them. The JSON library's own writer puts fractions and exponents.
std::string WriteJson(const Json& value);

// A cell is plain or carries its type: {"S": text}, {"N": number as text}, {"BOOL": bool}. Both read the
// same.
Json Flattened(const Json& body);  // every typed cell below reduced to its plain value; numbers to numbers

// Something held by shared pointers: it may change after it was put into a bag.
template <class T>
concept SharedValue = requires {
    typename T::element_type;
}
|| requires {
    typename T::value_type::element_type;
};

// Names with values in the order in which they were added; adding one again replaces its value. A value that
// is held by shared pointers is written as it is when the bag is sent, every other one as it was when added.
class ColumnBag {
 public:
    struct Column {
        std::string name;
        Json value;
        std::function<Json()> render;  // none: the value is final

        Json Cell() const { return render ? render() : value; }
    };

    template <class T>
    ColumnBag& Add(std::string name, const T& value) {
        if constexpr (SharedValue<T>)
            return Put({std::move(name), {}, [value] { return lamp::Cell(value); }});
        else
            return Put({std::move(name), lamp::Cell(value), {}});
    }
    ColumnBag& Put(Column column);
    bool Has(std::string_view name) const;
    void Remove(std::string_view name);
    int Count() const { return static_cast<int>(columns.size()); }
    bool IsEmpty() const { return columns.empty(); }
    void Clear() { columns.clear(); }
    auto begin() const { return columns.begin(); }
    auto end() const { return columns.end(); }

    Json Columns() const;  // as an object, as things stand now
    std::string Text() const { return WriteJson(Columns()); }

 private:
    std::vector<Column> columns;
};

}  // namespace lamp
