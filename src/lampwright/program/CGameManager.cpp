/*
 * Makes the managers on first use, gives the rest of the program short functions to reach them,
 * and reacts when the player leaves or returns. Leaving the game scene stamps the time and saves
 * the records. Returning asks the backend for the time until an answer comes, sets the clock by it
 * and then runs the checks that are due. Scene changes, messages and the final release of the
 * managers also go through here.
 */
#include "lampwright/program/CGameManager.h"

#include "engine/base/Application.h"
#include "engine/base/Settings.h"
#include "engine/ui/Controls.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/backend/CBackendManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/program/CInputManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/store/CPassManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CGameManager, Component)
OPTIONAL_FIELDS(CGameManager, isDevelopBuild, SystemCanvas, SystemAlertCanvas, inGameAlertMessage,
                intensityField, timeField, countField)

template <class T>
Ref<T> CGameManager::InstantiateOrAddComponent() {
    // A manager that already exists below this object is taken as it is. Otherwise a child named
    // after the class is created to carry it.
    if (const Ref<T> found = GetBelow<T>(true)) return found;
    return SceneObject::Create(ClassOf<T>().name, Ref<SceneObject>(&Object()))->template GetOrAdd<T>();
}

template <class T>
Ref<T> CGameManager::Owned(Ref<T>& field) {
    // The filled field spares the search on later calls, and it also tells Release which managers
    // exist.
    if (!field) field = InstantiateOrAddComponent<T>();
    return field;
}

Ref<CItemManager> CGameManager::ItemManager() {
    return Owned(itemManager);
}
Ref<CQuestManager> CGameManager::QuestManager() {
    return Owned(questManager);
}
Ref<CPassManager> CGameManager::PassManager() {
    return Owned(passManager);
}
Ref<CUserManager> CGameManager::UserManager() {
    return Owned(userManager);
}
Ref<CDataManager> CGameManager::DataManager() {
    return Owned(dataManager);
}
Ref<CObjectPoolManager> CGameManager::ObjectPoolManager() {
    return Owned(objectPoolManager);
}
Ref<CStringManager> CGameManager::StringManager() {
    return Owned(localizeManager);
}
Ref<CTimeManager> CGameManager::TimeManager() {
    return Owned(timeManager);
}

// Each is declared beside its class, so that who needs one manager includes only that.
GameState& Game() {
    return *CGameManager::Instance();
}
CItemManager& Items() {
    return *CGameManager::Instance()->ItemManager();
}
CQuestManager& Quests() {
    return *CGameManager::Instance()->QuestManager();
}
CPassManager& Passes() {
    return *CGameManager::Instance()->PassManager();
}
CUserManager& Records() {
    return *CGameManager::Instance()->UserManager();
}
CDataManager& Charts() {
    return *CGameManager::Instance()->DataManager();
}
CObjectPoolManager& ObjectPool() {
    return *CGameManager::Instance()->ObjectPoolManager();
}
CStringManager& Texts() {
    return *CGameManager::Instance()->StringManager();
}
CTimeManager& ServerClock() {
    return *CGameManager::Instance()->TimeManager();
}

void CGameManager::Setup() {
    application.runInBackground = true;
    application.keepScreenOn = true;
    application.SetTargetFrameRate(60);
    // Until this has been initialized, ChangePause ignores every pause and return.
    CBackendManager::Instance()->Init();
}

// The setting holds a position in targetFrameRates, not a rate. Without a setting the last one
// counts, which is 60; a stored 7 is also brought down to 60, and -1 up to 30.
void CGameManager::ApplyFrameRate() {
    const int last = static_cast<int>(targetFrameRates.size()) - 1;
    application.SetTargetFrameRate(
        targetFrameRates[std::clamp(settings.GetInt(frameRateKey, last), 0, last)]);
}

void CGameManager::ShowMsg(const std::string& msg) {
    if (msg.empty() || !inGameAlertMessage) return;
    inGameAlertMessage->ShowMsg(msg, 1.5f, 0.2f);
    // Brought to the front so that siblings drawn later do not cover the message.
    inGameAlertMessage->Object().ToFront();
}

void CGameManager::AskToReconnect() {
    CUIConfirmPopup::AskToReconnect();
}

// Nothing is lost as long as the game runs, so that it goes on behind the question.
void CGameManager::AskToSaveAgain(const std::string& whyNot) {
    if (const auto popup = CUIConfirmPopup::Ask(whyNot))
        popup->SetConfirm(Localized("Name_SaveAgain"),
                          {this, [] { Records().SaveUserDatasImmediately(SaveDataType::All); }});
}

CUserInfo& CGameManager::Account() {
    return UserManager()->UserInfo;
}

// Without an in-game interface, as may be the case in other scenes, the text is dropped.
void CGameManager::ShowAlertMsg(const std::string& text) {
    if (const auto interface = UIInGameManager::Instance()) interface->ShowAlertMsg(text);
}

void CGameManager::AskToQuit(const std::string& message, const std::string& button) {
    if (const auto popup = CUIConfirmPopup::Ask(message))
        popup->SetConfirm(button, {this, &CGameManager::Quit});
}

void CGameManager::HoldBackKey(bool on) {
    CInputManager::Instance()->isCloseForbidden = on;
}

// The scene's objects come into being after this frame and read the new kind as they start.
void CGameManager::LoadScene(GameType to) {
    CPopupManager::Instance()->ReleaseAllPopup();
    // The qualified name is needed: inside the class, LoadScene alone would find this member,
    // which takes a GameType and not a name.
    lamp::LoadScene(to == GameType::InGame ? "InGameScene" : "TitleScene");
    gameType = to;
    // Applied only on entering the game; the title scene keeps the rate that was set before.
    if (to == GameType::InGame) ApplyFrameRate();
}

void CGameManager::Quit() {
    application.Quit();
}

// Both the pause and the loss of focus lead here, often one after the other. Comparing with the
// last state makes the pair count once, so there is one save on leaving and one question on
// return. Calls before the backend is initialized leave isPause as it is.
void CGameManager::ChangePause(bool pause) {
    if (pause == isPause || !CBackendManager::Instance()->IsInitialized()) return;
    isPause = pause;
    if (!pause) return AskForTime();
    if (gameType == GameType::InGame) StampAndSave();
}

// After a long sleep the first question may stay without an answer: it is asked until there is one, or what
// the player was away for would be lost.
void CGameManager::AskForTime() {
    constexpr float untilNextTry = 12;  // a little longer than an answer is waited for
    // The timer is started before the question is sent, so that silence too leads to another try.
    // Each try starts it again under the same returnTimer.
    TimeManager()->addRealTimeEventListener(TIMER_TYPE::REMOVE_REAL_TIME, untilNextTry, {}, returnTimer,
                                            [this] { AskForTime(); });
    backend.Send(
        ServerTime(),
        [this](const BackendAnswer& answer) {
            // A failed answer leaves the timer running, and the next try comes when it ends.
            if (!answer.success) return;
            TimeManager()->onStopRealTimeEventListener(returnTimer);
            // The clock is set before the checks, and they run only if the time could be set.
            if (!TimeManager()->SetTimestamp(answer.body.value("utcTime", ""))) return;
            // Asked now and not when the question was sent, because the scene may have changed
            // while waiting.
            if (gameType == GameType::InGame) CheckAfterReturn();
        },
        this);
}

// The stamp comes from TimeManager, whose clock AskForTime sets by the backend, and not straight
// from the device.
void CGameManager::StampAndSave() {
    settings.SetText(offlineSetting, ToText(TimeManager()->GetCurrentTimeStamp()));
    UserManager()->SaveUserDatasImmediately(SaveDataType::All);
}

void CGameManager::CheckAfterReturn() {
    // The game scene's manager may be absent, and then just the special events are checked.
    if (const Ref<InGameSceneManager> scene = InGameSceneManager::Instance()) {
        scene->CheckOfflineReward();
        scene->CheckRechargeAndResetItems();
    }
    CSpecialEventManager::Instance()->CheckAndRefreshSpecialEvent();
    // The stamp goes after the scene's checks, so that it is still there while they run. Flushing
    // at once keeps the removal even if the process ends soon after.
    settings.Remove(offlineSetting);
    settings.Flush();
}

// Outside the game scene only the base class's part is done, without a stamp or a save.
void CGameManager::Quitting() {
    Singleton::Quitting();
    if (gameType != GameType::InGame) return;
    StampAndSave();
    // Counts the exits at which summonUsingJewel is still above zero. The number is kept in the
    // settings and so adds up over runs: a stored 2 becomes 3.
    if (CBackendLogManager::Instance()->summonUsingJewel > 0)
        settings.SetInt("AbnormalAccess", settings.GetInt("AbnormalAccess") + 1);
}

void CGameManager::Release() {
    // Works on the fields and not on accessors such as ItemManager(), which would create a missing
    // manager just to release it. The lambda is generic because the fields have different types.
    const auto release = [](const auto& manager) {
        if (manager) manager->Release();
    };
    release(itemManager);
    release(questManager);
    release(passManager);
    release(userManager);
    release(dataManager);
    release(objectPoolManager);
    release(localizeManager);
    release(timeManager);
    CSpecialEventManager::Instance()->Release();
    CAnniversaryEventManager::Instance()->Release();
    CBackendRankingManager::Instance()->Init();
    CBackendGuildManager::Instance()->Release();
}

// A developer's try at a draw of the backend; what comes of it does not matter.
void CGameManager::Test() {
    backend.Send(DrawRandom(RandomKind::Guilds, guildInDate, 0, 0, 1));
}

void CGameManager::ShakeCamera() {
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    // Needs the game scene with its camera manager; anywhere else the call does nothing and the
    // last values stay.
    if (gameType != GameType::InGame || !scene || !scene->CameraManager) return;
    // A missing field or a text that is not a number counts as 0.
    const auto number = [](const Ref<TextEntry>& field) {
        return field ? ParseNumber(field->GetText()).value_or(0) : 0;
    };
    intensity = static_cast<float>(number(intensityField));
    time = static_cast<float>(number(timeField));
    count = ToInt(number(countField));
    scene->CameraManager->FocusCamera(intensity, time, count);
}

}  // namespace lamp
