#pragma once
#include <filesystem>

namespace lamp {

// Casts every skill among some monsters and leaves a picture of each at its brightest moment in that folder,
// and "all.png" with all of them. The battle scene has to be open.
void SaveSkillPictures(const std::filesystem::path& folder);

}  // namespace lamp
