/*
 * Turns comma-separated text into JSON rows. The file is read whole, and libcsv then calls back
 * for each cell and each line end. The builder gathers cells, takes the first line as the header
 * and makes an object of each later one.
 */
#include "services/Csv.h"

#include <csv.h>

#include <string>
#include <vector>

#include "engine/base/Files.h"
#include "engine/base/Numbers.h"

namespace lamp {

namespace {

struct TableBuilder {
    std::vector<std::string> header, line;
    Json rows = Json::array();

    static void OnCell(void* text, size_t size, void* self) {
        static_cast<TableBuilder*>(self)->line.emplace_back(static_cast<const char*>(text), size);
    }
    static void OnLine(int, void* self) { static_cast<TableBuilder*>(self)->EndLine(); }

    void EndLine() {
        if (header.empty()) {
            header = std::move(line);
        } else {
            Json row = Json::object();
            for (size_t i = 0; i < std::min(header.size(), line.size()); ++i)
                row.emplace(header[i], std::move(line[i]));
            rows.push_back(std::move(row));
        }
        // A moved-from vector need not be empty, so the header branch needs this too.
        line.clear();
    }
};

}  // namespace

std::optional<std::string> ReadCsvText(const std::filesystem::path& file) {
    constexpr std::string_view mark = "\uFEFF";
    std::optional<std::string> text = ReadWhole(file);
    // Left in, the mark's three bytes would become part of the first column's name.
    if (text && text->starts_with(mark)) text->erase(0, mark.size());
    return text;
}

Json ReadCsv(const std::filesystem::path& file) {
    const std::optional<std::string> text = ReadCsvText(file);
    if (!text) return nullptr;

    TableBuilder table;
    csv_parser parser;
    csv_init(&parser, CSV_APPEND_NULL);
    csv_parse(&parser, text->data(), text->size(), &TableBuilder::OnCell, &TableBuilder::OnLine, &table);
    // Delivers a last line that has no line break, so it must come before the rows are taken.
    csv_fini(&parser, &TableBuilder::OnCell, &TableBuilder::OnLine, &table);
    csv_free(&parser);
    return std::move(table.rows);
}

double NumberIn(const Json& line, const char* column) {
    return ParseNumber(line.value(column, "")).value_or(0);
}

}  // namespace lamp
