#pragma once
#include <filesystem>

#include "services/local/Store.h"

namespace lamp {

class ChartShelf;

inline constexpr double secondsPerDay = 86400;

// Fills a new backend file with the other players, from the tables in gamedata/world/. Times count back from
// now, so the world never looks abandoned. Nobody can log in as one of them.
void PopulatePlayers(Store& store, const std::filesystem::path& gameData);
void PopulateGuilds(Store& store, const std::filesystem::path& gameData);  // of these players

// They go on while nobody looks: what has come of it by now is written when somebody does.
void LetPeoplePlay(Store& store, const ChartShelf& charts);  // on the road, and for the boards
void LetPeopleTalk(Store& store, const ChartShelf& charts, const std::string& listener);
void TalkUntilNow(Store& store, const ChartShelf& charts, const std::string& room);

}  // namespace lamp
