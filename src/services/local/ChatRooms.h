#pragma once
#include <string>
#include <vector>

#include "services/local/LocalBackend.h"

namespace lamp {

void AddChatOperations(OperationTable& table);

std::vector<std::string> RoomsOf(Store& store, const std::string& account);  // that he listens to

// Everybody in the room hears it. A text in all languages is JSON, of which each reads his own.
void Say(Store& store, const std::string& room, const std::string& account, const DateTime& when,
         const std::string& text, bool isInLanguages = false);

// Whoever has signed in anew, or left his guild, hears no more of where he was.
void LeaveAllChats(Store& store, const std::string& account);
void LeaveGuildChat(Store& store, const std::string& account, const std::string& guild);

void DeleteChatLines(Store& store, const std::string& account);

}  // namespace lamp
