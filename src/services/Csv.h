#pragma once
#include <filesystem>
#include <optional>
#include <string>

#include "engine/base/Json.h"

namespace lamp {

// Without the mark that some spreadsheets put before a table in UTF-8.
std::optional<std::string> ReadCsvText(const std::filesystem::path& file);

// The lines of a comma-separated file below its header: one object a line, every cell a text. Null when the
// file cannot be read.
Json ReadCsv(const std::filesystem::path& file);

double NumberIn(const Json& line, const char* column);  // 0 where there is none

}  // namespace lamp
