/*
 * Converts the cells of a JSON row into fields of a typed row. RowReader::Read goes through the
 * columns in the order of their description, lets FindCell locate each cell and hands its text to
 * the reader of the column, which reports a fault as text. Derived steps run in the same pass, so
 * they have to stand behind the columns they use.
 */
#include "lampwright/data/charts/Columns.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace lamp {

CellFault ReadCell(DateTime& field, CellView cell) {
    if (!cell) return "is missing";
    std::string text(*cell);
    if (text.find('Z') == std::string::npos) text += 'Z';
    const std::optional<DateTime> date = ParseDate(text);
    if (!date) return "is no date: " + text;
    field = date->ToUtc();
    return {};
}

// In built-in tables commas stand between the cells, and bars in a list.
template <class T, class Parse>
static CellFault ReadList(std::vector<T>& field, CellView cell, Parse parse) {
    if (!cell) return "is missing";
    // A single bar makes bars the separator: "1|2|3" and "1,2,3" both give three numbers. Parsing
    // ends before the field is touched, so a faulty list leaves it as it was.
    const auto numbers = parse(*cell, cell->find('|') == std::string_view::npos ? ',' : '|');
    if (!numbers) return "holds a piece that is no number: \"" + std::string(*cell) + "\"";
    field.assign(numbers->begin(), numbers->end());
    return {};
}

CellFault ReadStrictly(std::vector<int>& field, CellView cell) {
    return ReadList(field, cell, ParseIntArray);
}
CellFault ReadStrictly(std::vector<float>& field, CellView cell) {
    return ReadList(field, cell, ParseDoubleArray);
}
CellFault ReadStrictly(std::vector<double>& field, CellView cell) {
    return ReadList(field, cell, ParseDoubleArray);
}

std::vector<std::string> Numbered(std::string_view pattern, int count) {
    std::vector<std::string> names;
    for (int number = 1; number <= count; ++number)
        names.push_back(Replaced(std::string(pattern), "{}", ToText(number)));
    return names;
}

bool RowReader::KnowsAnyOf(const Json& cells) const {
    return std::ranges::any_of(columns, [&](const ChartColumn& column) {
        return !column.name.empty() && cells.contains(column.name);
    });
}

CellFault RowReader::Read(ChartRow& row, const Json& cells) {
    const auto* members = cells.get_ptr<const Json::object_t*>();
    if (!members) return "is no row of cells";
    for (size_t i = 0; i < columns.size(); ++i) {
        const ChartColumn& column = columns[i];
        // A step without a name has no cell, but is not optional either, so it still runs below.
        const Json* cell = column.name.empty() ? nullptr : FindCell(*members, i);
        if (!cell && column.isOptional) continue;
        // The first fault ends the row; fields read before it stay filled, and later steps do not
        // run.
        if (CellFault fault = column.read(row, cell ? CellText(*cell, buffer) : std::nullopt))
            return "column " + column.name + " " + *fault;
    }
    return {};
}

const Json* RowReader::FindCell(const Json::object_t& cells, size_t column) {
    const std::string& name = columns[column].name;
    size_t& place = places[column];
    const auto begin = cells.begin();
    // The remembered place is only a guess: a row may have fewer cells or another order, so size
    // and name are checked before it is used.
    if (place < cells.size() && begin[place].first == name) return &begin[place].second;
    for (size_t i = 0; i < cells.size(); ++i)
        if (begin[i].first == name) return &begin[place = i].second;
    return nullptr;
}

}  // namespace lamp
