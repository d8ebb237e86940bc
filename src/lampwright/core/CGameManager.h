/*
 * Declares the singleton that holds the run's state and gives access to the other managers. The
 * engine's calls drive it: Started leads to Setup, each frame raises OnUpdateCallback, and pause
 * and focus changes meet in ChangePause. Other code reaches the managers through the getters,
 * since the private fields behind them start empty.
 */
#pragma once
#include <array>
#include <string>

#include "engine/ui/Canvas.h"
#include "lampwright/core/Singleton.h"

namespace lamp {

// Names alone are enough for the Ref members below, so whoever includes this header does not pull
// in every manager.
class CDataManager;
class CItemManager;
class CObjectPoolManager;
class CPassManager;
class CQuestManager;
class CStringManager;
class CTimeManager;
class CUserManager;
class TextEntry;
class UIInGameAlertMessage;

enum class GameType { Title = 1, InGame = 2 };
enum class LoginType { Guest = 1, Custom = 2, Google = 3, Facebook = 4, Apple = 5 };

// The application's root. It owns the managers of the whole run, knows which scene is shown, stamps and saves
// when the player leaves, and looks after what is due when he returns.
class CGameManager : public Singleton<CGameManager> {
 public:
    GameType gameType = GameType::Title;
    std::string ipAddress;
    bool isDevelopBuild = true;
    bool isWhiteList = false;
    // The member bears the enum's name and hides it inside the class, so the type needs its lamp::
    // here.
    lamp::LoginType LoginType = lamp::LoginType::Guest;
    std::string serverVersion = "1.0.0";
    Ref<Canvas> SystemCanvas, SystemAlertCanvas;
    Ref<UIInGameAlertMessage> inGameAlertMessage;
    Event<> OnUpdateCallback;  // every frame
    static constexpr const char* frameRateKey = "FrameRate";
    static constexpr std::array<int, 3> targetFrameRates{30, 45, 60};
    bool isPause = false;
    int stageLevel = 1;
    float clearTime = 0;
    std::string guildInDate = "2000-01-01T00:00:00.000Z";
    Ref<TextEntry> inputField_intensity, inputField_time, inputField_count;
    float intensity = 0, time = 0;
    int count = 0;

    // Made on first use, as children of this object.
    Ref<CItemManager> ItemManager();
    Ref<CQuestManager> QuestManager();
    Ref<CPassManager> PassManager();
    Ref<CUserManager> UserManager();
    Ref<CDataManager> DataManager();
    Ref<CObjectPoolManager> ObjectPoolManager();
    Ref<CStringManager> StringManager();
    Ref<CTimeManager> TimeManager();

    void Setup();
    void ApplyFrameRate();  // as the player chose it
    void ShowMsg(const std::string& strText);
    void LoadScene(GameType gameType);
    void Quit();
    void Release();
    void Test();
    void ShakeCamera();
    void onServerTimer() {}

    void Started() override { Setup(); }
    void Frame() override { OnUpdateCallback.Raise(); }
    void Paused(bool on) override { ChangePause(on); }
    // Losing focus counts as a pause, hence the negation. One departure can bring both this call
    // and Paused, so ChangePause may be asked twice for the same state.
    void Focused(bool on) override { ChangePause(!on); }
    void Quitting() override;

 private:
    template <class T>
    Ref<T> InstantiateOrAddComponet();
    // Takes the field by reference, so what is made on first use can be stored there.
    template <class T>
    Ref<T> Owned(Ref<T>& field);
    void ChangePause(bool pause);
    void StampAndSave();
    void CheckAfterReturn();

    Ref<CItemManager> itemManager;
    Ref<CQuestManager> questManager;
    Ref<CPassManager> passManager;
    Ref<CUserManager> userManager;
    Ref<CDataManager> dataManager;
    Ref<CObjectPoolManager> objectPoolManager;
    Ref<CStringManager> localizeManager;
    Ref<CTimeManager> timeManager;
};

}  // namespace lamp
