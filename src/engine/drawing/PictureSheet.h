#pragma once
#include <filesystem>
#include <string_view>

namespace lamp {

// Writes all pictures whose name contains the filter onto one sheet, so that they can be looked at.
bool SavePictureSheet(const std::filesystem::path& file, std::string_view filter);

}  // namespace lamp
