#pragma once
#include <string>

#include "engine/Event.h"
#include "engine/base/Json.h"

namespace lamp {

enum class ServerState { Online = 0, Offline = 1, Maintenance = 2 };
enum class PostRepeat { Repetition = 0, Immediately = 1, Reservation = 2 };

// Tells of what happens on the server while the game runs. Its events are raised by Poll; what happened
// while the connection was lost arrives with the next one.
class NotificationClient {
 public:
    Event<bool, std::string> connectionResult;            // whether it stands; the reason why not
    Event<std::string> disconnected;                      // the reason
    Event<std::string, std::string> newNotice, newEvent;  // title, content
    Event<ServerState> serverStatusChanged;
    Event<PostRepeat, std::string, std::string, std::string> newPost;  // title, content, author
    Event<std::string, std::string> operatorNotification;              // subject, message
    Event<> guildApplicant, guildJoinApproved, guildJoinRejected;

    // The result comes with a later poll. Delays in milliseconds; each further try waits twice as long.
    void Connect(bool reconnects = true, int firstDelay = 1000, int longestDelay = 5000, int tries = 1000);
    void Disconnect();
    bool IsConnected() const { return state == State::Connected; }
    void Poll();

 private:
    enum class State { Off, Connecting, Connected };
    void Try();
    void Lose(const std::string& reason);
    void Deliver(const std::string& push, const Json& event);

    State state = State::Off;
    struct Reconnecting {
        bool isOn = false;
        double delay = 0, longestDelay = 0;  // seconds
        int tries = 0;
    };
    Reconnecting settings, current;
    double nextTry = 0;
};

// Failures that concern the whole game, not one request. Nothing is raised until polled delivery is on.
class BackendErrors {
 public:
    Event<> maintenance;
    Event<> tooManyRequests;      // refused by the server
    Event<> tooManyRequestsHere;  // held back by the client's own limit
    Event<> anotherDevice;        // the account has logged in elsewhere

    bool isPolled = false;
    void Poll();
};

extern NotificationClient notifications;
extern BackendErrors backendErrors;

}  // namespace lamp
