/*
 * Converts between C++ values, JSON cells and JSON text, keeping numbers in one form throughout.
 * NumberCell settles that form, WriteJson preserves it in text, and Flattened brings typed cells
 * back to plain values through the same NumberCell. ColumnBag gathers named cells and builds them
 * into one object on request.
 */
#include "services/Cells.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"

namespace lamp {

Json NumberCell(double value) {
    if (!std::isfinite(value)) {
        log.Warning("a value that is no number is kept as 0");
        return 0;
    }
    constexpr double exact = 9007199254740992;  // whole numbers up to here are the same as integers
    // 5.0 becomes the integer 5 and 2.5 stays a fraction; beyond the limit a whole number stays a
    // double, which also keeps the cast in range.
    if (value == std::trunc(value) && std::abs(value) <= exact) return static_cast<int64_t>(value);
    return value;
}

// With a float's own digits: 0.3, not 0.30000001192092896.
Json NumberCell(float value) {
    // Going through text gives the double nearest to the short digits. Values that are not finite
    // skip the parsing and get the other overload's warning and 0.
    return std::isfinite(value) ? NumberCell(*ParseNumber(ToText(value)))
                                : NumberCell(static_cast<double>(value));
}

static void Write(const Json& value, std::string& text) {
    if (value.is_object() || value.is_array()) {
        const bool isObject = value.is_object();
        text += isObject ? '{' : '[';
        bool isFirst = true;
        for (const auto& [key, each] : value.items()) {
            if (!std::exchange(isFirst, false)) text += ',';
            // Dumping the key as JSON quotes and escapes it; invalid UTF-8 is replaced where the
            // default would throw.
            if (isObject) text += Json(key).dump(-1, ' ', false, Json::error_handler_t::replace) + ':';
            Write(each, text);
        }
        text += isObject ? '}' : ']';
    } else if (value.is_number_float()) {
        text += ToText(value.get<double>());
    } else {
        text += value.dump(-1, ' ', false, Json::error_handler_t::replace);
    }
}

std::string WriteJson(const Json& value) {
    std::string text;
    Write(value, text);
    return text;
}

// Points into the given cell, so the result must not outlive it. Any object whose single key is S,
// N or BOOL counts as typed.
static const Json* TypedValue(const Json& cell) {
    if (!cell.is_object() || cell.size() != 1) return nullptr;
    const auto only = cell.begin();
    return only.key() == "S" || only.key() == "N" || only.key() == "BOOL" ? &*only : nullptr;
}

Json Flattened(const Json& body) {
    if (const Json* inner = TypedValue(body)) {
        if (body.begin().key() != "N" || !inner->is_string()) return *inner;
        // {"N": "12"} becomes 12, and text that does not parse becomes 0.
        const auto number = ParseNumber(inner->get<std::string>());
        return number ? NumberCell(*number) : Json(0);
    }
    if (!body.is_structured()) return body;
    Json flat = body.is_object() ? Json::object() : Json::array();
    for (const auto& [key, each] : body.items()) {
        if (body.is_object())
            flat[key] = Flattened(each);
        else
            flat.push_back(Flattened(each));
    }
    return flat;
}

ColumnBag& ColumnBag::Put(Column column) {
    const auto same = std::ranges::find(columns, column.name, &Column::name);
    if (same == columns.end())
        columns.push_back(std::move(column));
    else
        *same = std::move(column);
    return *this;
}

bool ColumnBag::Has(std::string_view name) const {
    return std::ranges::find(columns, name, &Column::name) != columns.end();
}

void ColumnBag::Remove(std::string_view name) {
    std::erase_if(columns, [&](const Column& column) { return column.name == name; });
}

Json ColumnBag::Columns() const {
    // Names are unique already, so that none has to be looked for.
    Json::object_t cells;
    for (const Column& column : columns) cells.emplace_back(column.name, column.Cell());
    return cells;
}

}  // namespace lamp
