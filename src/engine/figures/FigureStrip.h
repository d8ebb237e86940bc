#pragma once
#include <filesystem>
#include <string>

namespace lamp {

// Writes clips of a figure as a picture, a row each with its moments side by side, so that motion can be
// looked at. Clips and skins are separated by commas; without clips, all are drawn.
bool SaveFigureStrip(const std::filesystem::path& file, const std::string& figure,
                     const std::string& clips = {}, const std::string& skins = {});

}  // namespace lamp
