/*
 * Builds the requests for chat rooms, whispers, reports and blocked players. Nothing is sent here:
 * each function only copies its parameters into a BackendRequest, which the caller hands to
 * BackendClient to queue, send or wait for. The receive callback is left empty, so the answer
 * reaches the caller alone. The operation names and argument keys are what the server reads, so
 * they must change on both sides together.
 */
#include "services/Chat.h"

#include "engine/base/Strings.h"

namespace lamp {

BackendRequest JoinChat(const std::string& group, const std::string& name) {
    return {"JoinChat", {{"group", group}, {"name", name}}};
}
BackendRequest LeaveChat(const std::string& group, const std::string& name) {
    return {"LeaveChat", {{"group", group}, {"name", name}}};
}
// The number travels as text under "name", the key that JoinChat uses for a room's name, and the
// title under "text".
BackendRequest CreatePrivateChat(const std::string& group, uint64_t number, const std::string& title,
                                 int mostPlayers, const std::string& password) {
    return {"CreatePrivateChat",
            {{"group", group},
             {"name", ToText(number)},
             {"text", title},
             {"mostPlayers", mostPlayers},
             {"password", password}}};
}
// The number must be turned into text just as in CreatePrivateChat, so that both name the same
// room.
BackendRequest JoinPrivateChat(const std::string& group, uint64_t number, const std::string& password) {
    return {"JoinPrivateChat", {{"group", group}, {"name", ToText(number)}, {"password", password}}};
}
BackendRequest SendChatLine(const std::string& group, const std::string& name, const std::string& text) {
    return {"SendChatLine", {{"group", group}, {"name", name}, {"text", text}}};
}
BackendRequest Whisper(const std::string& nickname, const std::string& text) {
    return {"Whisper", {{"nickname", nickname}, {"text", text}}};
}
BackendRequest ChatStatus() {
    return {"ChatStatus"};
}
BackendRequest ChatRooms(const std::string& group) {
    // Both pairs of braces are needed: with one pair the JSON library would make a list of two
    // strings instead of an object.
    return {"ChatRooms", {{"group", group}}};
}
BackendRequest ReportReasons() {
    return {"ReportReasons"};
}
BackendRequest ReportChatLine(uint64_t index, const std::string& tag, const std::string& text,
                              const std::string& reason) {
    // Unlike a private room's number, the index stays a JSON number.
    return {"ReportChatLine", {{"index", index}, {"tag", tag}, {"text", text}, {"reason", reason}}};
}

BackendRequest BlockPlayer(const std::string& nickname) {
    return {"BlockPlayer", {{"nickname", nickname}}};
}
BackendRequest UnblockPlayer(const std::string& nickname) {
    return {"UnblockPlayer", {{"nickname", nickname}}};
}
BackendRequest BlockedPlayers() {
    return {"BlockedPlayers"};
}

}  // namespace lamp
