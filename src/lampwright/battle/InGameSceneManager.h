#pragma once
#include <map>
#include <memory>

#include "lampwright/battle/InGameReturnManager.h"
#include "lampwright/battle/modes/CGameController.h"
#include "lampwright/battle/modes/ContentPresets.h"
#include "lampwright/core/CCameraManager.h"

namespace lamp {

enum class InGameType;
class InGameCharacterManager;
class InGameMapManager;
class Spawner;

// The battle scene itself. It sets everything in it up, in one order, runs the controller of the present mode
// and leads from one mode to the next.
class InGameSceneManager : public Component {
 public:
    static Ref<InGameSceneManager> Instance() { return instance; }

    InGameType CurInGameType{1};  // the road
    Ref<CCameraManager> CameraManager;
    std::shared_ptr<CGameController> curController;
    ContentPresets presets;                                // follow the mode
    float saveDelayTimeLength = 60, curSaveDelayTime = 0;  // of the save button
    bool isSavingData = false;
    bool isPowerSaveMode = false;
    float powerSaveTimeLength = 300, curPowerSaveTime = 0;  // without a touch
    Event<InGameType> OnChangeController;
    float shakeTimer = 0.5f, shakeIntensity = 1;
    int shakeCount = 2;

    // None for a mode that nothing runs.
    std::shared_ptr<CGameController> GetGameController(InGameType inGameType) const;
    // False, and nothing happens, while another change is under way.
    bool ChangeController(InGameType nextInGameType, Action<> fadeOutAction = {}, Action<> fadeInAction = {});
    void RetreatInGame();  // to the road
    void OnClickBackButton();
    void SaveInGameData();
    void ResetPowerSaveTime() { curPowerSaveTime = 0; }
    void ChangeCameraSize(int zoomIndex);
    // Some contents look at their boss, or from farther away; afterwards at the hero again, as the player
    // likes it.
    void LookAt(const Ref<SceneObject>& target, float size);
    void LookAtHero();
    void FitCamera();  // to the map and the screen, whenever one of them has changed
    void ShakeCamera(float intensity, float time, int count);
    void ShakeCamera(int focusIndex);
    void ShakeCamera();
    void CheckAndSetupPushAlert();
    bool CheckOfflineReward() { return Returns()->CheckOfflineReward(); }
    void CheckRechargeAndResetItems() { Returns()->CheckRechargeAndResetItems(); }
    void CheckDailyStageReward() { Returns()->CheckDailyStageReward(); }
    void OfferOnTheRoad(const CSuddenShopData* package) { Returns()->packageToOffer = package; }

    void Created() override;
    void Started() override;
    void Frame() override;
    void FixedStep() override;
    void Destroyed() override;

 private:
    Ref<InGameReturnManager> Returns() { return Object().GetOrAdd<InGameReturnManager>(); }
    void SetupManagers();
    void StartController();
    void WatchIdleTime();
    float cameraSize = 6;
    Vector2 fittedScreen;
    // Of this scene: none of them outlives what it listens to.
    std::map<InGameType, std::shared_ptr<CGameController>> controllers;
    inline static Ref<InGameSceneManager> instance;
};

}  // namespace lamp
