/*
 * Listens to the server's push channel and writes each push to the log. The three guild pushes are
 * also raised as events for the rest of the game, and a new post also makes the post manager ask
 * for its list. Connect and Disconnect both run Init first, so the handlers are in place before
 * the channel is opened or closed, and Frame polls the channel.
 */
#include "lampwright/backend/CBackendNotificationManager.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "lampwright/social/CBackendPostManager.h"

namespace lamp {

DESCRIBE(CBackendNotificationManager, Component)

void CBackendNotificationManager::Init() {
    // exchange sets the flag and returns its old value, so only the first call goes on. Without it
    // each Connect and Disconnect would add all the handlers again and clear the guild events once
    // more.
    if (std::exchange(isInitialized, true)) return;
    using Self = CBackendNotificationManager;
    // Listeners added before the first Init are lost here, so others should subscribe after it.
    OnReceivedGuildApplicant.Clear();
    OnApprovedGuildJoin.Clear();
    OnRejectedGuildJoin.Clear();
    notifications.connectionResult.Add(this, &Self::HandleConnection);
    notifications.disconnected.Add(this, &Self::HandleDisconnection);
    notifications.newNotice.Add(this, &Self::HandleNotice);
    notifications.newEvent.Add(this, &Self::HandleEvent);
    notifications.serverStatusChanged.Add(this, &Self::HandleStatus);
    notifications.newPost.Add(this, &Self::HandlePost);
    notifications.guildApplicant.Add(this, &Self::HandleApplicant);
    notifications.guildJoinApproved.Add(this, &Self::HandleApproved);
    notifications.guildJoinRejected.Add(this, &Self::HandleRejected);
}

void CBackendNotificationManager::Connect() {
    Init();
    notifications.Connect(true, 1000, 5000, 1000);
}

void CBackendNotificationManager::Disconnect() {
    Init();
    notifications.Disconnect();
}

void CBackendNotificationManager::Frame() {
    notifications.Poll();
}

void CBackendNotificationManager::HandleConnection(bool success, std::string reason) {
    log.Message("실시간 알림 서버 접속 시도!");
    // The + binds tighter than the ?:, so the reason is appended to the failure text only.
    log.Message(success ? "실시간 알림 서버 접속 성공!" : "실시간 알림 서버 접속 실패 : 이유 : " + reason);
}

void CBackendNotificationManager::HandleDisconnection(std::string reason) {
    log.Message("실시간 알림 서버 접속이 해제되었습니다!");
    log.Message("해제 이유 : " + reason);
}

void CBackendNotificationManager::HandleNotice(std::string title, std::string content) {
    log.Message(Format("[OnNewNoticeCreated(새로운 공지사항 생성)]\n| title : {0}\n| content : {1}\n", title,
                       content));
}

void CBackendNotificationManager::HandleEvent(std::string title, std::string content) {
    log.Message(
        Format("[OnNewEventCreated(새로운 이벤트 생성)]\n| title : {0}\n| content : {1}\n", title, content));
}

// A later server may send numbers that have no name here.
template <size_t count>
static std::string NameOf(const char* const (&names)[count], int number) {
    // The table's size is deduced from the array. With three names, 0 to 2 give a name, while 3 or
    // -1 comes out as its digits.
    return number >= 0 && number < static_cast<int>(count) ? names[number] : ToText(number);
}

void CBackendNotificationManager::HandleStatus(ServerState status) {
    // Indexed by the value of ServerState, so the names must stay in the order of that enum.
    constexpr const char* names[] = {"Online", "Offline", "Maintenance"};
    log.Message(Format("[OnServerStatusChanged(서버 상태 변경)]\n| ServerStatusType : {0}\n",
                       NameOf(names, static_cast<int>(status))));
}

void CBackendNotificationManager::HandlePost(PostRepeat repeat, std::string title, std::string content,
                                             std::string author) {
    // The pushed title and content go only into the log; the post itself comes with the list
    // requested here.
    CBackendPostManager::Instance()->GetPostListDelay(PostKind::Admin, 100, 5);
    // Indexed by the value of PostRepeat, in the same way as the server states.
    constexpr const char* names[] = {"Repetition", "Immediately", "Reservation"};
    log.Message(
        Format("[OnNewPostCreated(새로운 우편 생성)]\n| postRepeatType : {0}\n| title : {1}\n| content : "
               "{2}\n| author : {3}\n",
               NameOf(names, static_cast<int>(repeat)), title, content, author));
}

void CBackendNotificationManager::HandleApplicant() {
    // The push names no applicant, so listeners learn only that one has arrived.
    OnReceivedGuildApplicant.Raise();
    log.Message("새 길드 가입 신청이 도착했습니다!");
}

void CBackendNotificationManager::HandleApproved() {
    OnApprovedGuildJoin.Raise();
    log.Message("길드 가입 신청이 수락되었습니다!");
}

void CBackendNotificationManager::HandleRejected() {
    OnRejectedGuildJoin.Raise();
    log.Message("길드 가입 신청이 거절당했습니다...");
}

}  // namespace lamp
