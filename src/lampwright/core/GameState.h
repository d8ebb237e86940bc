#pragma once
#include <string>

#include "engine/ui/Canvas.h"
#include "lampwright/core/CUserInfo.h"

namespace lamp {

enum class GameType { Title = 1, InGame = 2 };
enum class LoginType { Guest = 1, Custom = 2, Google = 3, Facebook = 4, Apple = 5 };

// What every room may know of the whole run, and ask of it. CGameManager stands behind it, which knows all
// rooms and therefore is known by none.
class GameState : public Component {
 public:
    static constexpr const char* frameRateKey = "FrameRate";

    GameType gameType = GameType::Title;
    std::string ipAddress;
    bool isDevelopBuild = true;
    bool isWhiteList = false;
    lamp::LoginType LoginType = lamp::LoginType::Guest;
    std::string serverVersion = "1.0.0";
    Ref<Canvas> SystemCanvas, SystemAlertCanvas;
    Event<> OnUpdateCallback;  // every frame

    virtual void ShowMsg(const std::string& msg) = 0;
    virtual void AskToReconnect() = 0;  // the connection has failed for good
    virtual void AskToSaveAgain(const std::string& whyNot) = 0;
    virtual void LoadScene(GameType gameType) = 0;
    virtual void ApplyFrameRate() = 0;  // as the player chose it
    virtual void Quit() = 0;
    virtual void Release() = 0;  // the account has left
    virtual CUserInfo& Account() = 0;
    virtual void ShowAlertMsg(const std::string& text) = 0;  // in the battle scene
    // A message after which the game ends.
    virtual void AskToQuit(const std::string& message, const std::string& button) = 0;
    virtual void HoldBackKey(bool on) = 0;  // while the loading panel is shown
};

GameState& Game();

}  // namespace lamp
