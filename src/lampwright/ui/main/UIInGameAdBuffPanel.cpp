/*
 * Shows the blessings on the main screen with their remaining time. AdBuffState works out how one
 * blessing stands from the user's AdSkip flag and the running buff, and each button builds it
 * afresh in LateFrame, so a buff that starts or ends needs no event to reach the picture.
 */
#include "lampwright/ui/main/UIInGameAdBuffPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(UIInGameAdBuffButton, Component, button, iconImage, timeText)
DESCRIBE(UIInGameAdBuffPanel, Component, arrUIInGameBuffButtons)

AdBuffState::AdBuffState(const CAdBuffData& blessing) {
    // AdSkip keeps a blessing active even when no buff is running.
    const bool isForever = UserAdBuffData()->AdSkip;
    const InGameAdBuffDataPtr running = InGameBuffManager::Instance()->FindAdBuff(blessing.Adbuff_Id);
    const float left = running ? running->RemainBuffTime() : 0;
    isActive = isForever || left > 0;
    // Only a running blessing of limited length gets a text. With AdSkip, or a Buff_Time of 0, it
    // stays empty.
    if (isActive && !isForever && blessing.Buff_Time > 0) timeLeft = CGameUtils::ConvertTimeToString(left);
}

void UIInGameAdBuffButton::Setup(const CAdBuffData* buff) {
    adBuffData = buff;
    iconImage->SetPictureByName(adBuffData->Icon);
    // Called at once so that colour and time already fit the new blessing before the next frame.
    LateFrame();
}

void UIInGameAdBuffButton::LateFrame() {
    // Frames may come before Setup has given the button its blessing.
    if (!adBuffData) return;
    const AdBuffState state(*adBuffData);
    // Set in both cases, so the grey goes away again when the blessing starts.
    iconImage->colour = state.isActive ? Colour() : CGameUtils::ConvertHexcodeToColor("787878");
    timeText->text = state.timeLeft;
}

void UIInGameAdBuffPanel::Setup() {
    FillCards(arrUIInGameBuffButtons, AdBuffDataList(),
              [](UIInGameAdBuffButton& button, const CAdBuffData* blessing) { button.Setup(blessing); });
    ListenToEach(arrUIInGameBuffButtons, this, &UIInGameAdBuffPanel::OnClickUIInGameBuffButton);
}

// The index is ignored because each button leads to the same popup.
void UIInGameAdBuffPanel::OnClickUIInGameBuffButton(int) {
    OpenScreen(UIInGameManager::Instance()->SubPopupPanel, "UIInGameAdBuffPopup");
}

}  // namespace lamp
