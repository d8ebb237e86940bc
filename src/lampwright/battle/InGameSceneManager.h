#pragma once
#include "engine/Component.h"
#include "lampwright/core/CCameraManager.h"

namespace lamp {

// The battle's modes; content modes follow with their controllers.
enum class InGameType { Stage_Normal = 1, Stage_Boss = 2 };

// The battle scene's own manager.
class InGameSceneManager : public Component {
 public:
    static Ref<InGameSceneManager> Instance() { return instance; }

    bool bPowerSaveMode = false;
    InGameType CurInGameType = InGameType::Stage_Normal;
    Ref<CCameraManager> CameraManager;
    Event<InGameType> OnChangeController;

    void Created() override { instance = this; }
    bool CheckOfflineReward() { return false; }
    void CheckRechargeAndResetItems() {}
    void ResetPowerSaveTime() {}
    void OnClickBackButton() {}

 private:
    inline static Ref<InGameSceneManager> instance;
};

}  // namespace lamp
