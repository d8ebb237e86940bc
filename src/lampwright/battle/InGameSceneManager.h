#pragma once
#include "engine/Component.h"
#include "lampwright/battle/InGameReturnManager.h"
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
    bool CheckOfflineReward() { return Returns()->CheckOfflineReward(); }
    void CheckRechargeAndResetItems() { Returns()->CheckRechargeAndResetItems(); }
    void ResetPowerSaveTime() {}
    void OnClickBackButton() {}

 private:
    Ref<InGameReturnManager> Returns() { return Object().GetOrAdd<InGameReturnManager>(); }

    inline static Ref<InGameSceneManager> instance;
};

}  // namespace lamp
