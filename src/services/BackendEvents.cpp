/*
 * Turns what the backend client has collected into typed events for the game. Poll drives the
 * connection's state: while connecting it tries at intervals, and while connected it takes waiting
 * pushes only after checking that the server can be reached and a session is open. Connect raises
 * nothing itself; its outcome comes out of a later Poll. Errors that concern the whole game go
 * through a second poller with a switch of its own.
 */
#include "services/BackendEvents.h"

#include "engine/base/Clock.h"
#include "services/BackendClient.h"

namespace lamp {

NotificationClient notifications;
BackendErrors backendErrors;

void NotificationClient::Connect(bool reconnects, int firstDelay, int longestDelay, int tries) {
    settings = current = {reconnects, firstDelay / 1000.0, longestDelay / 1000.0, tries};
    state = State::Connecting;
    // Zero is already due, so the first Poll after this tries without a delay.
    nextTry = 0;
}

void NotificationClient::Disconnect() {
    const bool wasConnected = IsConnected();
    state = State::Off;
    if (wasConnected) disconnected.Raise("the game has disconnected");
}

void NotificationClient::Poll() {
    if (state == State::Connecting && clock.RealTime() >= nextTry) Try();
    if (!IsConnected()) return;
    // A lost connection may be retried, whereas a closed session switches off until Connect is
    // called again.
    if (!backend.IsReachable()) return Lose("the connection was lost");
    if (!backend.Session().IsOpen()) return Disconnect();
    for (const Json& event : backend.TakeEvents("push")) Deliver(event.value("push", ""), event);
}

void NotificationClient::Try() {
    const bool isIn = backend.Session().IsOpen();
    if (isIn && backend.IsReachable()) {
        state = State::Connected;
        current = settings;
        return connectionResult.Raise(true, "");
    }
    // The count is of further tries: with 2, the third failure in a row switches off.
    if (!current.isOn || current.tries-- <= 0) state = State::Off;
    // The delay is used before it doubles: with 1 and 5 seconds the waits are 1, 2, 4, 5, 5.
    nextTry = clock.RealTime() + current.delay;
    current.delay = std::min(current.delay * 2, current.longestDelay);
    connectionResult.Raise(false, isIn ? "the server does not answer" : "nobody is logged in");
}

void NotificationClient::Lose(const std::string& reason) {
    state = settings.isOn ? State::Connecting : State::Off;
    nextTry = clock.RealTime() + settings.delay;
    disconnected.Raise(reason);
}

void NotificationClient::Deliver(const std::string& push, const Json& event) {
    const std::string title = event.value("title", ""), content = event.value("content", "");
    if (push == "NewNotice") newNotice.Raise(title, content);
    if (push == "NewEvent") newEvent.Raise(title, content);
    if (push == "ServerStatus") serverStatusChanged.Raise(ServerState{event.value("status", 0)});
    if (push == "NewPost")
        newPost.Raise(PostRepeat{event.value("repeat", 1)}, title, content, event.value("author", ""));
    if (push == "Notification") operatorNotification.Raise(title, content);
    if (push == "GuildApplicant") guildApplicant.Raise();
    if (push == "GuildJoinApproved") guildJoinApproved.Raise();
    if (push == "GuildJoinRejected") guildJoinRejected.Raise();
}

void BackendErrors::Poll() {
    // Leaving before TakeEvents means that errors are not taken from the client while the switch
    // is off.
    if (!isPolled) return;
    for (const Json& event : backend.TakeEvents("error")) {
        const std::string error = event.value("error", "");
        if (error == "Maintenance") maintenance.Raise();
        if (error == "TooManyRequests") tooManyRequests.Raise();
        if (error == "TooManyRequestsHere") tooManyRequestsHere.Raise();
        if (error == "AnotherDevice") anotherDevice.Raise();
    }
}

}  // namespace lamp
