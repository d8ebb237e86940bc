#pragma once
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Numbers.h"

namespace lamp {

// Reads the backend's cells: plain values, or the typed wrappers {"S": text}, {"N": number}, {"BOOL": bool}.
// Reading never fails: what is missing, empty or unreadable gives 0, false or the empty text.

// The text of a cell; none when it holds null or an unknown wrapper. `buffer` keeps the text of a number.
std::optional<std::string_view> CellText(const Json& cell, std::string& buffer);

// A number in any usual writing: "1,000", "(5)" and "5-" too.
double ParseAnyNumber(std::string_view text);

bool ParseBool(std::string_view text);  // "true", in any letter case

template <class T>
T TryParse(std::string_view text) {
    if constexpr (std::is_same_v<T, bool>) {
        return ParseBool(text);
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(TryParse<int>(text));
    } else if constexpr (std::integral<T>) {
        const std::optional<int64_t> number = ParseInteger(text);
        return number && std::in_range<T>(*number) ? static_cast<T>(*number) : T{};
    } else if constexpr (std::floating_point<T>) {
        return static_cast<T>(ParseAnyNumber(text));
    } else {
        return T(text);
    }
}

template <class T>
T TryParse(std::string_view key, const Json& row) {
    const auto cell = row.find(key);
    if (cell == row.end()) return T{};
    std::string buffer;
    return TryParse<T>(CellText(*cell, buffer).value_or(std::string_view{}));
}

// Every piece must be a number; an empty piece is none. Else no list.
std::optional<std::vector<int>> ParseIntArray(std::string_view raw, char separator);
std::optional<std::vector<double>> ParseDoubleArray(std::string_view raw, char separator);
std::string ToStringData(const std::vector<int>& list, std::string_view separator);  // back into one text

// Calls `use` with every piece, empty ones included.
template <class Use>
void ForEachPiece(std::string_view text, char separator, Use use) {
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1))
        use(text.substr(0, end));
    use(text);
}

}  // namespace lamp
