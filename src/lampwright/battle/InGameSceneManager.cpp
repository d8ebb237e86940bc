/*
 * Brings the battle scene up and keeps it running: it sets up the managers in a fixed order, then
 * hands the fight to one controller at a time. The controllers are made once and looked up by
 * InGameType; StartController begins the first fight, and ChangeController leaves one and enters
 * the next. FixedStep drives the current controller, while Frame looks after the camera's fit, the
 * wait between manual saves and the idle time before power saving. While the map is changing,
 * requests to switch, retreat or go back are turned down, so that two changes never overlap.
 */
#include "lampwright/battle/InGameSceneManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/drawing/Screen.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/DamageTextManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/core/GameState.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/collections/InGameRelicManager.h"
#include "lampwright/features/collections/InGameStarManager.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/features/events/InGameEventManager.h"
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/social/CBackendPostManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/store/CPassManager.h"
#include "lampwright/store/InGamePassManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "services/BackendClient.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(InGameSceneManager, Component, CameraManager)

constexpr const char* powerSaveKey = "AutoPowerSaving";

void InGameSceneManager::Created() {
    instance = this;
    // Made before Started, where StartController already looks one up.
    controllers = MakeControllers();
}

void InGameSceneManager::Destroyed() {
    if (curController) curController->Release();
    damageTexts.Release();
}

// The order is binding: whoever comes later reads what the earlier ones have built.
void InGameSceneManager::Started() {
    SetupManagers();
    // Needs the hero and the map's area, so it cannot come before SetupManagers; without a hero it
    // would return and leave the camera without a target.
    LookAtHero();
    Spawner::Instance()->StopAndRespawnMonsters();
    CBackendRankingManager::Instance()->Setup();
    CBackendChatManager::Instance()->Setup();
    StartController();
    UIInGameManager::Instance()->Setup();
    CheckOfflineReward();
    CheckRechargeAndResetItems();
    // Added before Setup, so that a new day announced from there already finds its listener.
    CSpecialEventManager::Instance()->OnNewDay.Add(Returns(), &InGameReturnManager::HandleNewEventDay);
    CSpecialEventManager::Instance()->Setup();
    CAnniversaryEventManager::Instance()->Setup();
    CBackendPostManager::Instance()->FetchPosts(100);
    CBackendGuildManager::Instance()->Setup();
    CBackendGuildManager::Instance()->LoadForBattle();
    saveDelayTimeLength = Tunables().SaveButton_Time;
    powerSaveTimeLength = settings.GetInt(powerSaveKey, 1) < 2 ? 300 : 600;
    CBackendLogManager::Instance()->InsertLog_AbnormalAccess();
    CBackendLogManager::Instance()->InsertLog_LocalSummon();
    Returns()->StartAutoSave();
    CheckAndSetupPushAlert();
}

void InGameSceneManager::SetupManagers() {
    Items().Setup();
    Quests().Setup();
    Passes().Setup();
    InGamePartnerManager::Instance()->Setup();
    InGameCollectionManager::Instance()->Setup();
    InGameStarManager::Instance()->Setup();
    InGameRelicManager::Instance()->Setup();
    InGameBuffManager::Instance()->Setup();
    InGameSkillManager::Instance()->Setup();
    InGameMapManager::Instance()->Setup();
    InGameMapManager::Instance()->SetupBackground();  // where the hero is placed
    InGameCharacterManager::Instance()->Setup();
    // The skills are set up before the characters, so the hero can be handed to them only now.
    InGameSkillManager::Instance()->Player = InGameCharacterManager::Instance()->Player;
    InGameEnhanceManager::Instance()->Setup();
    InGameAttendanceManager::Instance()->Setup();
    InGamePassManager::Instance()->Setup();
    InGameGiftManager::Instance()->Setup();
    InGameEventManager::Instance()->Setup();
    InGameMapManager::Instance()->OnAddStage.Add(InGameEventManager::Instance(),
                                                 &InGameEventManager::HandleReach);
}

// The first fight has no predecessor to leave and nothing to fade from, so it uses StartBattle
// where ChangeController uses ChangeBattle.
void InGameSceneManager::StartController() {
    curController = GetGameController(CurInGameType);
    if (!curController) return;
    curController->Release();
    curController->Setup();
    curController->StartBattle(CurInGameType);
}

// Gives the same object each time a type comes back, not a new one, which is why a controller is
// released before it is used again. Types without a controller give null, and the callers test for
// it.
std::shared_ptr<CGameController> InGameSceneManager::GetGameController(InGameType inGameType) const {
    const auto found = controllers.find(inGameType);
    return found == controllers.end() ? nullptr : found->second;
}

// False means that a change is already under way and that neither callback has been kept.
// Otherwise the old fight is left, stopped and released before the next controller is chosen,
// because both types may share one object.
bool InGameSceneManager::ChangeController(InGameType nextInGameType, Action<> fadeOutAction,
                                          Action<> fadeInAction) {
    if (InGameMapManager::Instance()->isChangingMap) return false;
    // Copied for the callback below, which may run when CurInGameType has already moved on.
    const InGameType previous = CurInGameType;
    if (curController) {
        curController->Leave();
        curController->StopBattle();
        curController->Release();
    }
    curController = GetGameController(nextInGameType);
    if (curController)
        curController->ChangeBattle(nextInGameType,
                                    {this,
                                     [previous, nextInGameType, fadeOutAction] {
                                         // Only the way from the normal stage to a place off the
                                         // road closes the popups. It happens before
                                         // fadeOutAction, so a popup opened by that action stays.
                                         const bool leavesRoad = previous == InGameType::Stage_Normal &&
                                                                 !IsOnTheRoad(nextInGameType);
                                         if (leavesRoad) CPopupManager::Instance()->CloseAllPopup();
                                         fadeOutAction();
                                     }},
                                    std::move(fadeInAction));
    OnChangeController.Raise(nextInGameType);
    return true;
}

// A fight that is still to be set up has nothing to leave.
void InGameSceneManager::RetreatInGame() {
    // The controller gets the return to the road as a callback and so decides when, after its own
    // retreat, the change is made.
    if (curController && !InGameMapManager::Instance()->isChangingMap)
        curController->RetreatInGame({this, [this] { ChangeController(InGameType::Stage_Normal); }});
}

void InGameSceneManager::OnClickBackButton() {
    if (InGameMapManager::Instance()->isChangingMap || CurInGameType == InGameType::Stage_Normal) return;
    // Before the fight has started there is nothing to confirm.
    if (!curController || !curController->IsStartInGame()) return;
    const auto popup = CPopupManager::Instance()->ShowPopup<CUIConfirmPopup>(
        Ref<SceneObject>(&Game().SystemCanvas->Object()));
    if (!popup) return;
    // The fight may end while the question is open, so the click asks again whether it is running.
    // The plain pointer owns nothing; the controllers map holds the object.
    const Action<> leave = curController->InThisVisit([fight = curController.get()] {
        if (fight->IsStartInGame()) InGameMapManager::Instance()->RetreatBoss();
    });
    const bool isMaze = CurInGameType == InGameType::Dungeon_Acc;  // it has taken its ticket at the door
    popup->Setup("", Localized(isMaze ? "Msg_QuitMaze" : "Msg_QuitDungeon"))
        ->SetConfirm("", leave)
        ->SetClose("", {});
}

void InGameSceneManager::SaveInGameData() {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    // With a wait of 10 seconds of which 4.2 have passed, the message shows 5.8.
    if (isSavingData)
        return root->ShowAlertMsg(
            Localized("Msg_TryLater", {Number(saveDelayTimeLength - curSaveDelayTime, "0.0")}));
    Records().SaveUserDatasImmediately(SaveDataType::All, [](bool isSaved) {
        if (isSaved) AlertText("Msg_SaveSuccess");
    });
    // The wait starts with the request and not with its answer, so a failed save has to be waited
    // out as well.
    curSaveDelayTime = 0;
    isSavingData = true;
}

void InGameSceneManager::Frame() {
    // Catches a turned or resized screen; FitCamera notes the size it worked with, so this runs
    // once for each change.
    if (fittedScreen != screen.Size()) FitCamera();
    if (isSavingData) {
        curSaveDelayTime += clock.FrameTime();
        if (curSaveDelayTime > saveDelayTimeLength) {
            curSaveDelayTime = saveDelayTimeLength;
            isSavingData = false;
        }
    }
    if (!isPowerSaveMode) WatchIdleTime();
}

void InGameSceneManager::WatchIdleTime() {
    // Read anew in each frame, so a changed setting counts at once: 0 switches the watch off, 1
    // waits 300 seconds, anything higher 600.
    const int mode = settings.GetInt(powerSaveKey, 1);
    if (mode < 1) return;
    powerSaveTimeLength = mode == 1 ? 300 : 600;
    // Capped at the present length. A count of 400 under mode 2 becomes 300 after a switch to mode
    // 1, and the screen opens in the same frame.
    curPowerSaveTime = std::min(curPowerSaveTime + clock.FrameTime(), powerSaveTimeLength);
    if (curPowerSaveTime >= powerSaveTimeLength)
        OpenScreen(Ref<SceneObject>(&Game().SystemCanvas->Object()), CPopupManager::powerSavePopup);
}

void InGameSceneManager::FixedStep() {
    // The copy keeps the controller alive through its own update, during which ChangeController
    // may put another in curController.
    if (const auto running = curController) running->UpdateController();
}

// Index 3 gives 8, 2 gives 7 and any other 6. This is only the wish; FitCamera may reduce it.
void InGameSceneManager::ChangeCameraSize(int zoomIndex) {
    cameraSize = zoomIndex == 3 ? 8.f : zoomIndex == 2 ? 7.f : 6.f;
    FitCamera();
}

void InGameSceneManager::LookAt(const Ref<SceneObject>& target, float size) {
    // Without a target the camera keeps following the present one and only the size changes.
    if (target) CameraManager->target = target;
    cameraSize = size;
    FitCamera();
}

void InGameSceneManager::LookAtHero() {
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    const Ref<Player> hero = actors ? actors->Player : Ref<Player>();
    if (!CameraManager || !hero) return;
    CameraManager->target = hero->Follow ? hero->Follow : Ref<SceneObject>(&hero->Object());
    ChangeCameraSize(settings.GetInt("InGameCamera", 1));
}

// Never wider or higher than the map: small places on wide screens are seen from closer.
void InGameSceneManager::FitCamera() {
    // Leaves before the size is noted, so Frame tries again until there is a camera.
    if (!CameraManager) return;
    fittedScreen = screen.Size();
    const Bounds& area = InGameMapManager::Instance()->Area();
    // The orthographic size is half the visible height, so the map's half width is divided by the
    // aspect ratio. For an area 40 wide and 20 high on a 3:1 screen that is 20 / 3, about 6.7: a
    // wish of 8 is cut to 6.7, one of 6 stays.
    const float widest = area.Size().x / 2 * screen.Height() / screen.Width();
    CameraManager->ChangeOrthographicSize(std::min({cameraSize, widest, area.Size().y / 2}));
    CameraManager->SetupCameraArea(area);
}

// A nudge. Several skills strike in each second: by more than this the whole picture would flicker.
void InGameSceneManager::ShakeCamera(float intensity, float time, int count) {
    constexpr float depth = 0.2f;
    // With the setting off the values are not remembered either.
    if (settings.GetInt("CameraShake", 1) != 1) return;
    shakeIntensity = intensity;
    shakeTimer = time;
    shakeCount = count;
    CameraManager->FocusCamera(depth * intensity, time, count);
}

// Indices 0 to 4 give a fixed light shake, with a depth of 0.2 * 0.3 = 0.06. Any other index
// repeats the last one.
void InGameSceneManager::ShakeCamera(int focusIndex) {
    if (focusIndex >= 0 && focusIndex <= 4)
        ShakeCamera(0.3f, 0.05f, 1);
    else
        ShakeCamera();
}

// Repeats the stored values. Since the other overloads end in the one that stores them, a light
// shake by index also replaces what is repeated here.
void InGameSceneManager::ShakeCamera() {
    ShakeCamera(shakeIntensity, shakeTimer, shakeCount);
}

// Only phones have a token. It is nobody's business but the backend's.
void InGameSceneManager::CheckAndSetupPushAlert() {
    if (device.GetPlatform() != Platform::Android) return;
    // Switching the alerts off also takes the token back from the backend, not just the next
    // registration.
    if (settings.GetInt(pushSetting, 1) != 1) {
        backend.Send(DeletePushToken());
        return;
    }
    const std::string token = DevicePushToken();
    // Notes only whether there is a token, never the token itself.
    log.Message(token.empty() ? "no push token" : "push token read");
    if (!token.empty()) backend.Send(RegisterPushToken(token));
}

}  // namespace lamp
