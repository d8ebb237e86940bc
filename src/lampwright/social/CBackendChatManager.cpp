/*
 * Keeps the latest lines of the public and the guild channel, sends the player's own lines and
 * holds the nicknames he has blocked. Init ties the handlers to BackendChat and to the backend's
 * notifications; Setup then empties the line lists for the new session and lets Frame ask for the
 * public channel, while the guild's waits for a call of ConnectChatChannel. Joins, lines and
 * removals change the lists first and raise their event afterwards, so a listener finds the lists
 * up to date. Release stops the asking before it leaves the channels.
 */
#include "lampwright/social/CBackendChatManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/social/CBackendPostManager.h"
#include "services/BackendEvents.h"
#include "services/Chat.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendChatManager, Component)

constexpr size_t mostLines = 30;

void CBackendChatManager::Init() {
    // Setup comes through here at each sign-in; the old value that std::exchange returns keeps the
    // handlers from being added a second time.
    if (std::exchange(isInitialized, true)) return;
    chat = GetOrAdd<BackendChat>();
    using Self = CBackendChatManager;
    chat->OnJoinChannelCallback.Add(this, &Self::HandleJoin);
    chat->OnLeaveChannelCallback.Add(this, &Self::HandleLeave);
    chat->OnChatMessageCallback.Add(this, &Self::HandleMessage);
    chat->OnWhisperMessageCallback.Add(this, &Self::HandleWhisper);
    chat->OnHideMessageCallback.Add(this, &Self::HandleHide);
    chat->OnDeleteMessageCallback.Add(this, &Self::HandleDelete);
    // These two carry no data and change no list, so one event raises the other without a handler
    // between them.
    chat->OnJoinChannelPlayerCallback.Add(&OnJoinChannelPlayerCallback, &Event<>::Raise);
    chat->OnLeaveChannelPlayerCallback.Add(&OnLeaveChannelPlayerCallback, &Event<>::Raise);
    notifications.operatorNotification.Add(this, &Self::HandleNotification);
    notifications.disconnected.Add(this, &Self::HandleDisconnection);
    notifications.connectionResult.Add(this, &Self::HandleConnection);
    OnInitialized.RaiseOnce();
}

// The others are heard in the language that the player reads.
void CBackendChatManager::TellLanguage() {
    switch (Texts().GetLanguageType()) {
        case Languages::Korean:
            return backend.Send(SetLanguage("ko"));
        case Languages::Japanese:
            return backend.Send(SetLanguage("ja"));
        case Languages::Chinese:
        case Languages::ChineseSimplified:
        case Languages::ChineseTraditional:
            return backend.Send(SetLanguage("zh"));
        default:
            return backend.Send(SetLanguage("en"));
    }
}

// Letters that wait are read in it, too.
void CBackendChatManager::HandleChangedLanguage() {
    // The language goes out before the posts are asked for, so that the request for them doesn't
    // run ahead of the change.
    TellLanguage();
    CBackendPostManager::Instance()->FetchPosts(100);
}

void CBackendChatManager::Setup() {
    Init();
    Texts().OnChangeLanguage.Add(this, &CBackendChatManager::HandleChangedLanguage);
    TellLanguage();
    chat->Setup();
    // Frame may ask for the public channel only from here on, after BackendChat has dropped the
    // places of the session before.
    isSetUp = true;
    recentAllChatItemList.clear();
    recentPublicChatItemList.clear();
    recentGuildChatItemList.clear();
    backend.Send(
        BlockedPlayers(),
        [this](const BackendAnswer& answer) {
            // The names of the session before stay in force until this answer comes, then give way
            // as a whole.
            blockUserDataList.clear();
            for (const Json& row : answer.Rows())
                blockUserDataList.push_back(TryParse<std::string>("nickname", row));
        },
        this);
}

void CBackendChatManager::Release() {
    // Cleared first, or Frame could join the public channel again right after it was left.
    isSetUp = false;
    for (const ChatKind kind : {ChatKind::Public, ChatKind::Guild})
        if (IsChatConnect(kind)) LeaveChannel(kind);
}

void CBackendChatManager::Quitting() {
    Singleton::Quitting();
    Release();
}

void CBackendChatManager::Frame() {
    // Asks in every frame while he is out of the channel; BackendChat passes over the requests
    // that come too soon. The guild's channel isn't asked for here.
    if (isSetUp && backend.Session().IsOpen() && !IsChatConnect(ChatKind::Public))
        ConnectChatChannel(ChatKind::Public);
}

// --- Channels ---

std::string CBackendChatManager::GetWorldChatGroupName(int server) {
    // A develop build has one group, whatever the server. Otherwise 1 to 4 pick from the table, so
    // 3 gives "server-jp", and a number outside it, such as 0 or 5, gives "server_global".
    if (Game().isDevelopBuild) return "server-dev";
    constexpr const char* groups[] = {"server-kr", "server-kr2", "server-jp", "server-tw"};
    return server >= 1 && server <= 4 ? groups[server - 1] : "server_global";
}

// A player without a chosen server talks where his continent does.
static int ServerOfPlayer() {
    if (const int chosen = UserProfileData()->Server; chosen >= 1) return chosen;
    const Country country = CGameUtils::StrCountryCodeToCountryCode(Records().UserInfo.countryCode);
    const int continent = static_cast<int>(CGameUtils::CountryCodeToContinentType(country));
    // Continents 0, 1 and 2 become servers 1, 3 and 5, and those above 2 become 5 as well.
    // GetWorldChatGroupName has no entry for 5, so they share the global group. Servers 2 and 4
    // come only from the player's own choice.
    return continent <= 2 ? 2 * continent + 1 : 5;
}

void CBackendChatManager::ConnectChatChannel(ChatKind kind) {
    if (kind == ChatKind::Guild)
        chat->SendJoinChannel(kind, guildChat, guildChat);
    else
        chat->SendJoinChannel(kind, GetWorldChatGroupName(ServerOfPlayer()), "server-1");
}

static void KeepRecent(CBackendChatManager::ChatItems& list) {
    // Of 33 lines the first 3 go, as end() - 30 then points at the fourth. The test of the size is
    // needed: with fewer than 30 lines that iterator would lie before begin().
    if (list.size() > mostLines) list.erase(list.begin(), list.end() - mostLines);
}

void CBackendChatManager::Add(const ChatMessage& message, bool isGuildChat) {
    // One item is shared by both lists, so a change to it shows in both.
    const auto item = std::make_shared<CChatItem>(message, isGuildChat);
    // A line of his own gets the nickname that his records hold now, in place of the one it came
    // with.
    if (item->userInDate == backend.Session().inDate) item->nickName = Records().UserInfo.nickname;
    ChatItems& own = isGuildChat ? recentGuildChatItemList : recentPublicChatItemList;
    for (ChatItems* list : {&recentAllChatItemList, &own}) {
        list->push_back(item);
        // Each list is cut by itself. Thirty guild lines in a row push the public ones out of the
        // common list, while the public list keeps its own.
        KeepRecent(*list);
    }
}

void CBackendChatManager::HandleJoin(const ChatChannelInfo& channel) {
    // Lines of two channels are put in order before the oldest are dropped.
    ChatItems all = std::exchange(recentAllChatItemList, {});
    // The common list is empty at this point, so Add fills it with lines of this channel alone and
    // cannot push out those set aside in all.
    for (const ChatMessage& message : channel.messages) Add(message, channel.IsGuild());
    all.insert(all.end(), recentAllChatItemList.begin(), recentAllChatItemList.end());
    // With 30 old lines and 20 new ones, 50 are sorted by time and the 20 oldest go. The sort is
    // stable, so lines with the same time keep their order within a channel.
    std::ranges::stable_sort(all, {}, [](const ChatItemPtr& item) { return item->time; });
    KeepRecent(all);
    recentAllChatItemList = std::move(all);
    OnJoinChannelCallback.Raise();
}

void CBackendChatManager::HandleLeave(const ChatChannelInfo& channel) {
    // Only the lines of the channel he left go; those of the other one stay in the common list.
    std::erase_if(recentAllChatItemList,
                  [&](const ChatItemPtr& item) { return item->isGuildChat == channel.IsGuild(); });
    (channel.IsGuild() ? recentGuildChatItemList : recentPublicChatItemList).clear();
    OnLeaveChannelCallback.Raise();
}

void CBackendChatManager::HandleMessage(const ChatMessage& message) {
    Add(message, message.group == guildChat);
    OnChatMessageCallback.Raise();
}

void CBackendChatManager::HandleWhisper(const ChatMessage& whisper) {
    // Whispers are kept in none of the lists. One from a blocked nickname ends here, any other
    // goes on to the listeners as it came.
    if (!IsUserBlocked(whisper.gamerName)) OnWhisperMessageCallback.Raise(whisper);
}

void CBackendChatManager::Remove(const BackendChat::LineIndexes& lines) {
    // A line sits in the common list and in that of its channel, so all three are searched.
    // Indexes that are no longer held are passed over.
    for (ChatItems* list : {&recentAllChatItemList, &recentPublicChatItemList, &recentGuildChatItemList})
        std::erase_if(*list,
                      [&](const ChatItemPtr& item) { return std::ranges::count(lines, item->index) > 0; });
}

void CBackendChatManager::HandleHide(const BackendChat::LineIndexes& lines) {
    Remove(lines);
    OnHideMessageCallback.Raise();
}

void CBackendChatManager::HandleDelete(const BackendChat::LineIndexes& lines) {
    Remove(lines);
    OnDeleteMessageCallback.Raise();
}

void CBackendChatManager::HandleConnection(bool isBack, const std::string&) {
    // AskStatus first leaves the channels in which the backend doesn't have him, and only then are
    // the screens told to draw anew, whatever the result. A failed return changes nothing here,
    // and the lists outlive a lost connection.
    if (isBack) GetChatStatus({this, [this](bool) { OnJoinChannelCallback.Raise(); }});
}

static CChatGroup ReadGroup(const Json& row) {
    const auto text = [&](const char* name) { return TryParse<std::string>(name, row); };
    // Designated initialisers must follow the order in which CChatGroup declares its fields;
    // whoever moves a field there must move it here.
    return {.groupName = text("groupName"),
            .alias = text("alias"),
            .inDate = text("inDate"),
            .maxUserCount = TryParse<int>("maxUserCount", row),
            .joinedUserCount = TryParse<int>("joinedUserCount", row),
            .serverAddress = text("serverAddress"),
            .serverPort = TryParse<uint16_t>("serverPort", row)};
}

void CBackendChatManager::GetGroupChannelList(const std::string& groupName, Action<bool> complete) {
    backend.Send(
        ChatRooms(groupName),
        [this, complete](const BackendAnswer& answer) {
            if (!answer.success) {
                // After a failure groupsList keeps the rooms found last, and complete still gets
                // its call.
                log.Message("chat: " + answer.Text());
                return complete(false);
            }
            groupsList.clear();
            for (const Json& row : answer.Rows()) groupsList.push_back(ReadGroup(row));
            complete(true);
        },
        this);
}

void CBackendChatManager::HandleNotification(const std::string& subject, const std::string& message) {
    OnNotification.Raise(subject, message);
}

// --- Own lines ---

static bool IsNewcomer() {
    const auto created = ParseDate(backend.Session().inDate);
    // A date that cannot be parsed makes nobody a newcomer. The limit is strict: once newcomerDays
    // full days have passed, he is one no longer.
    return created && ServerClock().GetCurrentDateTime().SecondsSince(*created) < newcomerDays * 86400;
}

static std::string Now() {
    return ToText(ServerClock().GetCurrentTimeStamp());
}

std::string CBackendChatManager::PlayerLine(const std::string& text, const std::string& guildName) const {
    const CUserProfileData& profile = *UserProfileData();
    const int grade = profile.GetCharMaxGradeLevel(), level = profile.GetCharGradeLevel(grade);
    const auto shown = [&](EquipItemType slot) {
        // An item chosen for show wins over the worn one; an id below 1 means that none is chosen.
        const int item = profile.GetViewItemId(slot);
        return ToText(item >= 1 ? item : profile.GetEquipItemId(slot));
    };
    // The rank must come from the board that fits him, and without an entry there the field stays
    // empty.
    const RankType board = IsNewcomer() ? RankType::Newbie : RankType::CombatPower;
    const auto& myRank = CBackendRankingManager::Instance()->Board(board).myRankItem;
    // The eleven fields go by position, and SendSystemMsgToWorldChat fills the same places, so a
    // new field must be added to both. Grade 3 with level 2 becomes "3-2"; a grade below 1 or a
    // negative level leaves that field empty.
    return CChatItem::Compose({backend.Session().inDate, myRank ? myRank->rank : "",
                               grade >= 1 && level >= 0 ? ToText(grade) + "-" + ToText(level) : "", guildName,
                               shown(EquipItemType::Weapon), shown(EquipItemType::Armor),
                               shown(EquipItemType::Cap), text, "0", Now(), IsNewcomer() ? "1" : "0"});
}

void CBackendChatManager::SendMsg(const std::string& text, Action<BackendAnswer> complete) {
    const auto& guild = CBackendGuildManager::Instance()->myGuildData;
    chat->SendChatMessage(ChatKind::Public, PlayerLine(text, guild ? guild->guildName : ""), complete);
}

void CBackendChatManager::SendMsgToGuildChat(const std::string& text, Action<BackendAnswer> complete) {
    chat->SendChatMessage(ChatKind::Guild, PlayerLine(text, ""), complete);
}

void CBackendChatManager::SendSystemMsgToWorldChat(const std::string& text) {
    // Does nothing before Init has made the chat, nor for a white-listed game outside a develop
    // build. No callback is passed on, so the caller doesn't learn of a refusal.
    if (!chat || (Game().isWhiteList && !Game().isDevelopBuild)) return;
    chat->SendChatMessage(ChatKind::Public, CChatItem::Compose({backend.Session().inDate, "", "", "", "", "",
                                                                "", text, "1", Now(), "0"}));
}

static int LanguageOf(const std::string& country) {
    if (country == "KR") return Languages::Korean;
    if (country == "JP") return Languages::Japanese;
    return country == "CH" ? Languages::Chinese : Languages::English;
}

void CBackendChatManager::AnnounceGain(const CChartDataBase& thing) {
    const CUserInfo& player = Records().UserInfo;
    const int language = LanguageOf(player.countryCode);
    // The sentence and the thing's name are looked up in the same language, which comes from his
    // country and not from the language he plays in.
    SendSystemMsgToWorldChat(
        Texts().GetLocalizeText("Msg_Chat_Gain_SS", language,
                                {player.nickname, Texts().GetLocalizeText(thing.TextCode_Name, language)}));
}

// --- Players whom one doesn't want to hear ---

void CBackendChatManager::BlockUser(const std::string& nickName, Action<bool> complete) {
    backend.Send(
        BlockPlayer(nickName),
        [this, nickName, complete](const BackendAnswer& answer) {
            // The nickname goes in only once the backend has agreed, and only if it isn't there
            // yet, so blocking twice leaves one entry.
            if (answer.success && !IsUserBlocked(nickName)) blockUserDataList.push_back(nickName);
            complete(answer.success);
        },
        this);
}

bool CBackendChatManager::UnblockUser(const std::string& nickName) {
    // The caller stands still until the answer is here, so the result can be returned directly.
    // After a failure the nickname stays blocked.
    const bool success = backend.Wait(UnblockPlayer(nickName)).success;
    if (success) std::erase(blockUserDataList, nickName);
    return success;
}

bool CBackendChatManager::IsUserBlocked(const std::string& nickName) const {
    return std::ranges::find(blockUserDataList, nickName) != blockUserDataList.end();
}

void CBackendChatManager::ReportUser(const CChatItem& item, Action<bool> complete) {
    // Reporting hides nothing: the line stays in the lists, and the caller learns only whether the
    // report was accepted.
    backend.Send(
        ReportChatLine(item.index, item.tag, item.msg, ""),
        [complete](const BackendAnswer& answer) { complete(answer.success); }, this);
}

}  // namespace lamp
