/*
 * Declares a singleton whose private handlers each take one kind of push, while three public
 * events pass the guild ones on to the game.
 */
#pragma once
#include "lampwright/core/Singleton.h"
#include "services/BackendEvents.h"

namespace lamp {

// Turns the server's pushes into the game's own events.
class CBackendNotificationManager : public Singleton<CBackendNotificationManager> {
 public:
    // None of them carries a value, and the first Init clears them.
    Event<> OnReceivedGuildApplicant, OnApprovedGuildJoin, OnRejectedGuildJoin;
    // Set by the first Init; while it is true, further calls leave handlers and listeners alone.
    bool isInitialized = false;

    void Init();
    void Connect();
    void Disconnect();

    void Frame() override;

 private:
    void HandleConnection(bool success, std::string reason);
    void HandleDisconnection(std::string reason);
    void HandleNotice(std::string title, std::string content);
    void HandleEvent(std::string title, std::string content);
    void HandleStatus(ServerState status);
    void HandlePost(PostRepeat repeat, std::string title, std::string content, std::string author);
    void HandleApplicant();
    void HandleApproved();
    void HandleRejected();
};

}  // namespace lamp
