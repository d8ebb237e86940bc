#pragma once
#include <filesystem>

#include "services/local/Store.h"

namespace lamp {

// Fills a new backend file with the other players, from the tables in gamedata/world/. Times count back from
// now, so the world never looks abandoned. Nobody can log in as one of them.
void PopulatePlayers(Store& store, const std::filesystem::path& gameData);
void PopulateGuilds(Store& store, const std::filesystem::path& gameData);  // of these players

}  // namespace lamp
