#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/Files.h"

namespace lamp {

// The icon set that pictures are drawn from: black shapes of 512 x 512 by name. Its file is large, so the
// icons are only found in it, and read when they are asked for.
class Icons {
 public:
    explicit Icons(const std::filesystem::path& file);

    // The shapes as SVG, without a colour of their own. Empty when there is no such icon.
    std::string Shapes(std::string_view name) const;

 private:
    const MappedFile text;
    std::unordered_map<std::string_view, size_t> places;  // of an icon's shapes in the text
};

}  // namespace lamp
