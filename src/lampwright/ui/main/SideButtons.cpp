/*
 * Runs the small side buttons. LevelButton does the locking and the tap, and a derived class only
 * names its popup; all of them open at the same level. The archeology button also keeps its
 * animation in step with the time since the last receipt.
 */
#include "lampwright/ui/main/SideButtons.h"

#include "engine/base/Clock.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(LevelButton, Component, button, content, contentsLockPanel)
DESCRIBE(UIInGameArenaButton, LevelButton)
DESCRIBE(UIInGameArcheologyButton, LevelButton, sg)

void LevelButton::Created() {
    button->onClick.Add(this, &LevelButton::OnClickButton);
}

void LevelButton::Setup() {
    contentsLockPanel->SetActive(true);
    contentsLockPanel->SetLevelLock(Tunables().Gogo_Open_Level);
    contentsLockPanel->Setup();
}

void LevelButton::OnClickButton() {
    OpenScreen(UIInGameManager::Instance()->SubPopupPanel, Popup());
}

void UIInGameArcheologyButton::LateFrame() {
    // The picture follows whole minutes, so a look every tenth frame is enough.
    if (clock.FrameCount() % 10 == 0) SetIconPanel();
}

void UIInGameArcheologyButton::SetIconPanel() {
    const int64_t minutes = (ServerClock().GetCurrentTimeStamp() - UserGogoData()->ReceiveTimestamp) / 60;
    // The maximum is in hours, hence the 60. With a maximum of 10, 180 minutes give 180 / 600 =
    // 0.3 and the second state.
    const double part = static_cast<double>(minutes) / (Tunables().Gogo_MaxTime * 60.0);
    const char* state = part < 0.2   ? "0per_state"
                        : part < 0.6 ? "30per_state"
                        : part < 1   ? "60per_state"
                                     : "Full_state";
    // Play is called only on a change, so the running animation is not started over at each look.
    if (animName == state) return;
    animName = state;
    sg->Play(animName, true);
}

}  // namespace lamp
