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
    ++session;
    places = {};
}

void BackendChat::SendJoinChannel(ChatKind kind, const std::string& group, const std::string& name) {
    Place& place = At(kind);
    if (place.isJoined || place.isAsked || clock.RealTime() < place.nextTry) return;
    place.isAsked = true;
    backend.Send(
        JoinChat(group, name),
        [this, kind, group, name, asked = session](const BackendAnswer& answer) {
            if (asked != session) return;
            Place& joined = At(kind);
            joined.isAsked = false;
            joined.nextTry = clock.RealTime() + restAfterRefusal;
            if (!answer.success) return log.Message("chat: " + answer.Text());
            joined.isJoined = true;
            joined.channel = {group, name, {}};
            for (const Json& line : answer.body.value("lines", Json::array()))
                joined.channel.messages.push_back(ChatMessage::From(line));
            OnJoinChannelCallback.Raise(joined.channel);
        },
        this);
}

void BackendChat::SendLeaveChannel(ChatKind kind) {
    if (!At(kind).isJoined) return;
    backend.Send(LeaveChat(At(kind).channel.group, At(kind).channel.name));
    Leave(kind);
}

void BackendChat::Leave(ChatKind kind) {
    if (!std::exchange(At(kind).isJoined, false)) return;
    OnLeaveChannelCallback.Raise(At(kind).channel);
}

static Reply LogAndTell(const Action<BackendAnswer>& complete) {
    return [complete](const BackendAnswer& answer) {
        if (!answer.success) log.Message("chat: " + answer.Text());
        complete(answer);
    };
}

void BackendChat::SendChatMessage(ChatKind kind, const std::string& text, Action<BackendAnswer> complete) {
    if (!IsConnected(kind)) return complete(BackendAnswer::Refused("412", "not in the room"));
    backend.Send(SendChatLine(At(kind).channel.group, At(kind).channel.name, text), LogAndTell(complete));
}

void BackendChat::SendWhisperMessage(const std::string& gamerName, const std::string& text,
                                     Action<BackendAnswer> complete) {
    backend.Send(Whisper(gamerName, text), LogAndTell(complete));
}

void BackendChat::AskStatus(Action<bool> complete) {
    backend.Send(
        ChatStatus(),
        [this, complete, asked = session](const BackendAnswer& answer) {
            const Json rows = answer.Rows();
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
        const auto line = [&] { return ChatMessage::From(event.value("line", Json::object())); };
        const auto lines = [&] { return event.value("lines", LineIndexes()); };
        if (what == "Left") Leave(ChatKind::Guild);
        if (what == "Line") OnChatMessageCallback.Raise(line());
        if (what == "Whisper") OnWhisperMessageCallback.Raise(line());
        if (what == "Hidden") OnHideMessageCallback.Raise(lines());
        if (what == "Deleted") OnDeleteMessageCallback.Raise(lines());
    }
}

}  // namespace lamp
