#pragma once
#include <cstdint>

#include "services/BackendClient.h"

namespace lamp {

// What can be asked of the backend's chat. A room is a group and a name; the group "guild" has one room, that
// of the account's own guild. What happens in the rooms that one has joined arrives with TakeEvents("chat"):
// {"chat": "Line", "line": {...}}, or {"chat": "Left"} when one is in the guild no more.

constexpr const char* guildChat = "guild";  // its group and its name

BackendRequest JoinChat(const std::string& group,
                        const std::string& name);  // "lines": the last 50, oldest first
BackendRequest LeaveChat(const std::string& group, const std::string& name);
BackendRequest SendChatLine(const std::string& group, const std::string& name, const std::string& text);
BackendRequest ReportChatLine(uint64_t index, const std::string& tag, const std::string& text,
                              const std::string& reason);

BackendRequest BlockPlayer(const std::string& nickname);
BackendRequest UnblockPlayer(const std::string& nickname);
BackendRequest BlockedPlayers();  // rows "nickname", in the order of blocking

}  // namespace lamp
