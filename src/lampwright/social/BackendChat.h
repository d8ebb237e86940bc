#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/base/Json.h"
#include "services/BackendClient.h"

namespace lamp {

enum class ChatKind { Public = 0, Guild = 1 };

struct ChatMessage {
    std::string group, gamerName;
    uint64_t index = 0;
    int type = 1;  // 0: of the chat service itself
    std::string text, time, tag;

    static ChatMessage From(const Json& line);
};

struct ChatChannelInfo {
    std::string group, name;
    std::vector<ChatMessage> messages;  // the recent ones, oldest first

    bool IsGuild() const;
};

// The player's place in the world's channel and in his guild's. A private channel takes the place of the
// world's until he leaves it. One request to join at a time; after a refusal the next ones are passed over
// for a while, so one may ask every frame.
class BackendChat : public Component {
 public:
    using LineIndexes = std::vector<uint64_t>;
    using Reasons = std::map<std::string, std::string>;  // texts by their key

    Event<ChatChannelInfo> OnJoinChannelCallback, OnLeaveChannelCallback;
    Event<ChatMessage> OnChatMessageCallback, OnWhisperMessageCallback;
    Event<LineIndexes> OnHideMessageCallback, OnDeleteMessageCallback;
    Event<> OnJoinChannelPlayerCallback, OnLeaveChannelPlayerCallback;  // another player

    void Setup();  // a new session is in no channel
    void SendJoinChannel(ChatKind kind, const std::string& group, const std::string& name);
    void SendCreatePrivateChannel(const std::string& group, uint64_t number, const std::string& name,
                                  int maxCount, const std::string& password,
                                  Action<BackendAnswer> complete = {});
    void SendJoinPrivateChannel(const std::string& group, uint64_t number, const std::string& password,
                                Action<BackendAnswer> complete = {});
    void SendLeaveChannel(ChatKind kind);
    void SendChatMessage(ChatKind kind, const std::string& text, Action<BackendAnswer> complete = {});
    void SendWhisperMessage(const std::string& gamerName, const std::string& text,
                            Action<BackendAnswer> complete = {});
    void GetReportReasons(Action<Reasons> complete);  // none when they cannot be had
    void AskStatus(Action<bool> complete);            // leaves what the backend doesn't have him in
    bool IsConnected(ChatKind kind) const { return At(kind).isJoined && backend.IsReachable(); }
    bool HasBrokenOff(ChatKind kind) const { return !At(kind).channel.group.empty() && !IsConnected(kind); }

    void Frame() override;

 private:
    struct Place {
        ChatChannelInfo channel;
        bool isJoined = false, isAsked = false;
        double nextTry = 0;
    };
    const Place& At(ChatKind kind) const { return places[static_cast<size_t>(kind)]; }
    Place& At(ChatKind kind) { return places[static_cast<size_t>(kind)]; }
    void Join(ChatKind kind, BackendRequest request, Action<BackendAnswer> complete);
    void Leave(ChatKind kind);

    std::array<Place, 2> places;
    int session = 0;
};

}  // namespace lamp
