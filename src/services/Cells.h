#pragma once
#include <cstdint>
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
const Json& PlainCell(const Json& cell);
Json Flattened(const Json& body);  // every typed cell below reduced to its plain value; numbers to numbers

// Names with values in the order in which they were added; adding one again replaces its value.
class ColumnBag {
 public:
    template <class T>
    ColumnBag& Add(const std::string& name, const T& value) {
        columns[name] = Cell(value);
        return *this;
    }
    bool Has(const std::string& name) const { return columns.contains(name); }
    const Json* Find(const std::string& name) const {
        const auto found = columns.find(name);
        return found == columns.end() ? nullptr : &*found;
    }
    void Remove(const std::string& name) { columns.erase(name); }
    int Count() const { return static_cast<int>(columns.size()); }
    bool IsEmpty() const { return columns.empty(); }
    void Clear() { columns = Json::object(); }
    const Json& Columns() const { return columns; }
    std::string Text() const { return WriteJson(columns); }
    size_t SizeInBytes() const { return Text().size(); }

 private:
    Json columns = Json::object();
};

}  // namespace lamp
