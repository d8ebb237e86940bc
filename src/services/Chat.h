#pragma once
#include <cstdint>

#include "services/BackendClient.h"

namespace lamp {

// What can be asked of the backend's chat. A room is a group and a name; the group "guild" has one room, that
// of the account's own guild. What happens in the rooms that one has joined arrives with TakeEvents("chat"):
// {"chat": "Line", "line": {...}}, {"chat": "Hidden", "lines": [their indexes]} or "Deleted", {"chat":
// "PlayerEntered"} or "PlayerLeft" of others, or {"chat": "Left"} when one is in the guild no more. {"chat":
// "Whisper", "line": {...}} is for one player alone.

constexpr const char* guildChat = "guild";  // its group and its name

// The error code of a line that is refused for an unkind word, which the answer's body names: "word".
constexpr const char* unkindWord = "UnkindWordException";

BackendRequest JoinChat(const std::string& group,
                        const std::string& name);  // "lines": the last 50, oldest first
BackendRequest LeaveChat(const std::string& group, const std::string& name);

// A player's own room, for those who know its number, which is its name, and its password. Who creates it is
// in it; it closes behind the last one. "409": the number is taken, "404": it is nobody's, "403": the
// password is another.
BackendRequest CreatePrivateChat(const std::string& group, uint64_t number, const std::string& title,
                                 int mostPlayers, const std::string& password);
BackendRequest JoinPrivateChat(const std::string& group, uint64_t number, const std::string& password);

BackendRequest SendChatLine(const std::string& group, const std::string& name, const std::string& text);
BackendRequest Whisper(const std::string& nickname, const std::string& text);  // "404": he is in no room
// Rows "groupName" and "alias", the room's name or title: those that one is in, and a group's, which also
// have "inDate", "maxUserCount" and "joinedUserCount".
BackendRequest ChatStatus();
BackendRequest ChatRooms(const std::string& group);
BackendRequest ReportReasons();  // "reasons": texts in the player's language, by their key
BackendRequest ReportChatLine(uint64_t index, const std::string& tag, const std::string& text,
                              const std::string& reason);

BackendRequest BlockPlayer(const std::string& nickname);
BackendRequest UnblockPlayer(const std::string& nickname);
BackendRequest BlockedPlayers();  // rows "nickname", in the order of blocking

}  // namespace lamp
