#include "lampwright/data/Cells.h"

#include <fmt/ranges.h>

#include "engine/base/Strings.h"

namespace lamp {

static constexpr std::string_view currencySign = "\u00A4";

std::optional<std::string_view> CellText(const Json& cell, std::string& buffer) {
    switch (cell.type()) {
        case Json::value_t::string:
            return cell.get_ref<const std::string&>();
        case Json::value_t::boolean:
            return cell.get<bool>() ? "True" : "False";
        case Json::value_t::number_float:
            return buffer = ToText(cell.get<double>());
        case Json::value_t::number_integer:
        case Json::value_t::number_unsigned:
            return buffer = cell.dump();
        case Json::value_t::object:
            for (const char* wrapper : {"S", "N", "BOOL"})
                if (const auto inner = cell.find(wrapper); inner != cell.end())
                    return inner->is_object() ? std::nullopt : CellText(*inner, buffer);
            return std::nullopt;
        default:
            return std::nullopt;
    }
}

double ParseAnyNumber(std::string_view text) {
    if (const std::optional<double> number = ParseNumber(text)) return *number;

    std::string plain;
    bool isNegative = false;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text.substr(i).starts_with(currencySign)) {
            i += currencySign.size() - 1;
        } else if (text[i] == '(') {
            isNegative = true;
        } else if (text[i] != ',' && text[i] != ')') {
            plain += text[i];
        }
    }
    const size_t last = plain.find_last_not_of(" \t\r\n");
    if (last != std::string::npos && last > 0 && (plain[last] == '-' || plain[last] == '+')) {
        isNegative = isNegative || plain[last] == '-';
        plain.resize(last);
    }
    const double number = ParseNumber(plain).value_or(0);
    return isNegative ? -number : number;
}

bool ParseBool(std::string_view text) {
    static constexpr std::string_view yes = "true";
    const std::string word = Trimmed(text);
    return std::equal(word.begin(), word.end(), yes.begin(), yes.end(),
                      [](char a, char b) { return (a | 0x20) == b; });
}

template <class T, class Parse>
static std::optional<std::vector<T>> ParseArray(std::string_view raw, char separator, Parse parse) {
    std::vector<T> list;
    bool isGood = true;
    ForEachPiece(raw, separator, [&](std::string_view piece) {
        const auto number = parse(piece);
        isGood = isGood && number;
        if (isGood) list.push_back(static_cast<T>(*number));
    });
    return isGood ? std::optional(std::move(list)) : std::nullopt;
}

std::optional<std::vector<int>> ParseIntArray(std::string_view raw, char separator) {
    return ParseArray<int>(raw, separator, [](std::string_view piece) {
        const std::optional<int64_t> number = ParseInteger(piece);
        return number && std::in_range<int>(*number) ? number : std::nullopt;
    });
}

std::optional<std::vector<double>> ParseDoubleArray(std::string_view raw, char separator) {
    return ParseArray<double>(raw, separator, ParseNumber);
}

std::string ToStringData(const std::vector<int>& list, std::string_view separator) {
    return fmt::format("{}", fmt::join(list, separator));
}

}  // namespace lamp
