/*
 * Declares the object at the root of the run, which the rest of the program mostly sees as
 * GameState through Game(). The engine's calls are passed on right here: the start leads to Setup,
 * each frame raises OnUpdateCallback, and pause and focus both end in ChangePause. The managers
 * are held in private fields that their accessors fill when first asked.
 */
#pragma once
#include <array>
#include <string>

#include "lampwright/core/GameState.h"
#include "lampwright/core/Singleton.h"

namespace lamp {

// Named only, so that including this header does not pull in the headers of all the managers.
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

// The application's root. It owns the managers of the whole run, knows which scene is shown, stamps and saves
// when the player leaves, and looks after what is due when he returns.
class CGameManager : public Singleton<CGameManager, GameState> {
 public:
    Ref<UIInGameAlertMessage> inGameAlertMessage;
    // The player's setting stores a position in this list. Changing the order or inserting a rate
    // changes what saved settings mean, and the last entry is the default.
    static constexpr std::array<int, 3> targetFrameRates{30, 45, 60};
    // The state that ChangePause handled last, against which it recognises repeated calls.
    bool isPause = false;
    int stageLevel = 1;
    float clearTime = 0;
    std::string guildInDate = "2000-01-01T00:00:00.000Z";
    // Optional entries that ShakeCamera reads; the numbers it read last are kept in the three
    // values below.
    Ref<TextEntry> intensityField, timeField, countField;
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
    void ApplyFrameRate() override;
    void ShowMsg(const std::string& msg) override;
    void AskToReconnect() override;
    void AskToSaveAgain(const std::string& whyNot) override;
    void LoadScene(GameType gameType) override;
    void Quit() override;
    void Release() override;
    CUserInfo& Account() override;
    void ShowAlertMsg(const std::string& text) override;
    void AskToQuit(const std::string& message, const std::string& button) override;
    void HoldBackKey(bool on) override;
    void Test();
    void ShakeCamera();
    void onServerTimer() {}

    void Started() override { Setup(); }
    // Drives whatever has hooked itself in, such as the check of ShopOffers for packages whose
    // time is over.
    void Frame() override { OnUpdateCallback.Raise(); }
    void Paused(bool on) override { ChangePause(on); }
    // Turned round, because losing the focus counts as a pause.
    void Focused(bool on) override { ChangePause(!on); }
    void Quitting() override;

 private:
    // Both templates are defined in the .cpp file, so they can be used only there.
    template <class T>
    Ref<T> InstantiateOrAddComponent();
    template <class T>
    Ref<T> Owned(Ref<T>& field);
    void ChangePause(bool pause);
    void AskForTime();
    void StampAndSave();
    void CheckAfterReturn();

    // Empty until the accessor is first called. Code in this class should go through the accessor
    // unless, like Release, it must not create the manager.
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
