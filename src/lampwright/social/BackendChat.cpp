/*
 * Keeps track of the chat room the player is in for each kind of chat, and turns the server's
 * answers and events into callbacks. Joins of every sort run through Join, which swaps the old
 * room for the new one only after the server has agreed. Frame hands out what arrives in between,
 * and AskStatus drops rooms that the server no longer lists. Setup starts a new session, and an
 * answer that belongs to an earlier one no longer changes any room.
 */
#include "lampwright/social/BackendChat.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "services/Chat.h"

namespace lamp {

DESCRIBE(BackendChat, Component)

constexpr double restAfterRefusal = 5;  // seconds

ChatMessage ChatMessage::From(const Json& line) {
    return {.group = line.value("group", ""),
            .gamerName = line.value("gamerName", ""),
            .index = line.value("index", uint64_t{0}),
            .type = line.value("type", 1),
            .text = line.value("text", ""),
            .time = line.value("time", ""),
            .tag = line.value("tag", "")};
}

bool ChatChannelInfo::IsGuild() const {
    return group == guildChat;
}

void BackendChat::Setup() {
    // Requests still under way carry the old number, so their answers cannot fill the places that
    // are cleared here.
    ++session;
    places = {};
}

static Reply LogAndTell(const Action<BackendAnswer>& complete) {
    return [complete](const BackendAnswer& answer) {
        if (!answer.success) log.Message("chat: " + answer.Text());
        complete(answer);
    };
}

void BackendChat::SendJoinChannel(ChatKind kind, const std::string& group, const std::string& name) {
    const Place& place = At(kind);
    // Dropped without a word when the player is in a room, an answer is pending or the last answer
    // is under 5 seconds old. After an answer at 100, the next try counts from 105. The private
    // rooms do not pass through this test.
    if (place.isJoined || place.isAsked || clock.RealTime() < place.nextTry) return;
    Join(kind, JoinChat(group, name), {});
}

void BackendChat::SendCreatePrivateChannel(const std::string& group, uint64_t number, const std::string& name,
                                           int maxCount, const std::string& password,
                                           Action<BackendAnswer> complete) {
    Join(ChatKind::Public, CreatePrivateChat(group, number, name, maxCount, password), std::move(complete));
}

void BackendChat::SendJoinPrivateChannel(const std::string& group, uint64_t number,
                                         const std::string& password, Action<BackendAnswer> complete) {
    Join(ChatKind::Public, JoinPrivateChat(group, number, password), std::move(complete));
}

void BackendChat::Join(ChatKind kind, BackendRequest request, Action<BackendAnswer> complete) {
    At(kind).isAsked = true;
    // The names are taken out now, because the request is moved away when it is sent.
    ChatChannelInfo channel{request.arguments["group"], request.arguments["name"], {}};
    const auto enter = [this, kind, channel, complete, asked = session](const BackendAnswer& answer) mutable {
        // An answer from before the last Setup is ignored whole, and complete is not called for
        // it.
        if (asked != session) return;
        Place& place = At(kind);
        place.isAsked = false;
        place.nextTry = clock.RealTime() + restAfterRefusal;
        if (answer.success) {
            // When the server confirms the very room the player is in, the old stay is ended only
            // on this side; a leave request would take him out of the room he has just joined. Any
            // other room is left on the server as well. As this waits for success, a refused join
            // keeps the player where he was.
            const bool isThere = place.channel.group == channel.group && place.channel.name == channel.name;
            isThere ? Leave(kind) : SendLeaveChannel(kind);
            for (const Json& line : answer.body.value("lines", Json::array()))
                channel.messages.push_back(ChatMessage::From(line));
            place.isJoined = true;
            place.channel = std::move(channel);
            OnJoinChannelCallback.Raise(place.channel);
        }
        // The caller is told last, when the place is already up to date, so he can send a message
        // from within his callback.
        LogAndTell(complete)(answer);
    };
    backend.Send(std::move(request), enter, this);
}

void BackendChat::SendLeaveChannel(ChatKind kind) {
    if (!At(kind).isJoined) return;
    // The answer is not waited for; the room counts as left at once.
    backend.Send(LeaveChat(At(kind).channel.group, At(kind).channel.name));
    Leave(kind);
}

void BackendChat::Leave(ChatKind kind) {
    // Clearing the flag first means that leaving twice raises the event once. The channel's data
    // stays, so listeners can still see which room it was.
    if (!std::exchange(At(kind).isJoined, false)) return;
    OnLeaveChannelCallback.Raise(At(kind).channel);
}

void BackendChat::SendChatMessage(ChatKind kind, const std::string& text, Action<BackendAnswer> complete) {
    // Refused on the spot, without asking the server.
    if (!IsConnected(kind)) return complete(BackendAnswer::Refused("412", "not in the room"));
    backend.Send(SendChatLine(At(kind).channel.group, At(kind).channel.name, text), LogAndTell(complete));
}

void BackendChat::SendWhisperMessage(const std::string& gamerName, const std::string& text,
                                     Action<BackendAnswer> complete) {
    backend.Send(Whisper(gamerName, text), LogAndTell(complete));
}

void BackendChat::GetReportReasons(Action<Reasons> complete) {
    backend.Send(
        ReportReasons(),
        [complete](const BackendAnswer& answer) { complete(answer.body.value("reasons", Reasons())); }, this);
}

void BackendChat::AskStatus(Action<bool> complete) {
    backend.Send(
        ChatStatus(),
        [this, complete, asked = session](const BackendAnswer& answer) {
            const Json rows = answer.Rows();
            // If the rows name only the guild's group, the public place is left and the guild's
            // stays. A failed answer proves nothing about the rooms, so it changes none. The
            // leaving is local, as the server has no such room for the player any more.
            for (const ChatKind kind : {ChatKind::Public, ChatKind::Guild})
                if (answer.success && asked == session && std::ranges::none_of(rows, [&](const Json& row) {
                        return row.value("groupName", "") == At(kind).channel.group;
                    }))
                    Leave(kind);
            complete(answer.success);
        },
        this);
}

void BackendChat::Frame() {
    for (const Json& event : backend.TakeEvents("chat")) {
        const std::string what = event.value("chat", "");
        // Both are read only in the branch that needs them, so an event without a line costs no
        // parsing.
        const auto line = [&] { return ChatMessage::From(event.value("line", Json::object())); };
        const auto lines = [&] { return event.value("lines", LineIndexes()); };
        // This event ends the guild place only; the public one is not touched by it.
        if (what == "Left") Leave(ChatKind::Guild);
        if (what == "PlayerEntered") OnJoinChannelPlayerCallback.Raise();
        if (what == "PlayerLeft") OnLeaveChannelPlayerCallback.Raise();
        if (what == "Line") OnChatMessageCallback.Raise(line());
        if (what == "Whisper") OnWhisperMessageCallback.Raise(line());
        if (what == "Hidden") OnHideMessageCallback.Raise(lines());
        if (what == "Deleted") OnDeleteMessageCallback.Raise(lines());
    }
}

}  // namespace lamp
