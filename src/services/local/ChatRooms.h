#pragma once
#include <filesystem>
#include <string>

#include "services/local/LocalBackend.h"

namespace lamp {

void AddChatOperations(OperationTable& table);

// Whoever has signed in anew, or left his guild, hears no more of where he was.
void LeaveAllChats(Store& store, const std::string& account);
void LeaveGuildChat(Store& store, const std::string& account, const std::string& guild);

void DeleteChatLines(Store& store, const std::string& account);

// What the sample players have said, from gamedata/chat.csv and guild-chat.csv.
void PopulateChats(Store& store, const std::filesystem::path& gameData);
void PopulateGuildChats(Store& store, const std::filesystem::path& gameData);

}  // namespace lamp
