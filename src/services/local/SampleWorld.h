#pragma once
#include <filesystem>

#include "services/local/Store.h"

namespace lamp {

class ChartShelf;

// Fills a new backend file with the other players, from the tables in gamedata/world/. Times count back from
// now, so the world never looks abandoned. Nobody can log in as one of them.
void PopulatePlayers(Store& store, const std::filesystem::path& gameData);
void PopulateGuilds(Store& store, const std::filesystem::path& gameData);  // of these players

// They go on while nobody looks. What has come of it by now is written when somebody does: how far they are
// on the road and on the boards,
void LetPeoplePlay(Store& store, const ChartShelf& charts);
// and what they have said in the rooms that the account listens to, or in one that somebody enters.
void LetPeopleTalk(Store& store, const ChartShelf& charts, const std::string& account);
void TalkUntilNow(Store& store, const ChartShelf& charts, const std::string& room);

}  // namespace lamp
