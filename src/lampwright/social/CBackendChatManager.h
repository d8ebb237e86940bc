#pragma once
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "lampwright/social/CChatItem.h"

namespace lamp {

struct CChartDataBase;

// A room that one may join, and how many are in it.
struct CChatGroup {
    std::string groupName, alias, inDate;
    int maxUserCount = 0, joinedUserCount = 0;
    std::string serverAddress;  // none: it is on the backend itself
    uint16_t serverPort = 0;
};

// The chat: what was said lately in the world and in the guild, the player's own lines, and whom he doesn't
// want to hear. It joins the world's channel by itself, the guild's when it is asked to.
class CBackendChatManager : public Singleton<CBackendChatManager> {
 public:
    using ChatItems = std::vector<ChatItemPtr>;  // oldest first

    ChatItems recentAllChatItemList, recentPublicChatItemList, recentGuildChatItemList;
    std::vector<std::string> blockUserDataList;  // nicknames
    std::vector<CChatGroup> groupsList;          // as GetGroupChannelList last found them
    bool isInitialized = false;
    Event<> OnInitialized;                                  // once
    Event<std::string, std::string> OnNotification;         // subject and message, from the operators
    Event<> OnJoinChannelCallback, OnLeaveChannelCallback;  // also when the connection is back or lost
    Event<> OnChatMessageCallback, OnHideMessageCallback, OnDeleteMessageCallback;
    Event<ChatMessage> OnWhisperMessageCallback;
    Event<> OnJoinChannelPlayerCallback, OnLeaveChannelPlayerCallback;  // another player, in a joined channel
    // Those after which a screen shows the lines anew.
    static constexpr Event<> CBackendChatManager::*changes[] = {
        &CBackendChatManager::OnJoinChannelCallback, &CBackendChatManager::OnLeaveChannelCallback,
        &CBackendChatManager::OnChatMessageCallback, &CBackendChatManager::OnHideMessageCallback,
        &CBackendChatManager::OnDeleteMessageCallback};

    void Init();
    void Setup();    // for the account that has signed in
    void Release();  // it signs out

    static std::string GetWorldChatGroupName(int server);
    void ConnectChatChannel(ChatKind kind);  // may be asked again and again
    void LeaveChannel(ChatKind kind) { chat->SendLeaveChannel(kind); }
    bool IsChatConnect(ChatKind kind) const { return chat && chat->IsConnected(kind); }
    bool HasBrokenOff() const { return chat && chat->HasBrokenOff(ChatKind::Public); }
    void GetChatStatus(Action<bool> complete) { chat->AskStatus(std::move(complete)); }
    void GetGroupChannelList(const std::string& groupName, Action<bool> complete);

    // A refused line is the writer's to keep.
    void SendMsg(const std::string& text, Action<BackendAnswer> complete = {});
    void SendMsgToGuildChat(const std::string& text, Action<BackendAnswer> complete = {});
    void SendSystemMsgToWorldChat(const std::string& text);
    // Tells the world of something of the best grade, in the language of the player's country.
    void AnnounceGain(const CChartDataBase& thing);

    void BlockUser(const std::string& nickName, Action<bool> complete);
    bool UnblockUser(const std::string& nickName);  // waits for the answer
    bool IsUserBlocked(const std::string& nickName) const;
    void ReportUser(const CChatItem& item, Action<bool> complete);

    void Frame() override;
    void Quitting() override;

 private:
    void TellLanguage();
    void HandleChangedLanguage();
    void HandleJoin(const ChatChannelInfo& channel);
    void HandleLeave(const ChatChannelInfo& channel);
    void HandleMessage(const ChatMessage& message);
    void HandleWhisper(const ChatMessage& whisper);
    void HandleHide(const BackendChat::LineIndexes& lines);
    void HandleDelete(const BackendChat::LineIndexes& lines);
    void HandleDisconnection() { OnLeaveChannelCallback.Raise(); }
    void HandleConnection(bool isBack, const std::string& whyNot);
    void HandleNotification(const std::string& subject, const std::string& message);
    void Add(const ChatMessage& message, bool isGuildChat);
    void Remove(const BackendChat::LineIndexes& lines);
    std::string PlayerLine(const std::string& text, const std::string& guildName) const;

    Ref<BackendChat> chat;
    bool isSetUp = false;
};

}  // namespace lamp
