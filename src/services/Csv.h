#pragma once
#include <filesystem>

#include "engine/base/Json.h"

namespace lamp {

// The lines of a comma-separated file below its header: one object a line, every cell a text. Null when the
// file cannot be read.
Json ReadCsv(const std::filesystem::path& file);

double NumberIn(const Json& line, const char* column);  // 0 where there is none

}  // namespace lamp
