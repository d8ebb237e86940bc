/*
 * Drives the red dots and the extra lock on the main menu's big buttons. Created ties a button to
 * the signal of the data it watches, and Setup runs the same handler once, so the dot is right
 * before the first signal comes. The handlers take nothing from the signal but work out the dot
 * from the current data.
 */
#include "lampwright/ui/main/UIInGameMainButton.h"

#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/stats/InGameEnhanceManager.h"

namespace lamp {

DESCRIBE(UIInGameMainButton, MenuOpener, Button)
DESCRIBE(UIInGameCharacterButton, UIInGameMainButton)
DESCRIBE(UIInGameSummonMainButton, UIInGameMainButton)
DESCRIBE(UIInGamePartnerMainButton, UIInGameMainButton)

void UIInGameCharacterButton::Created() {
    UIInGameMainButton::Created();
    Follow(*InGameEnhanceManager::Instance(), &InGameEnhanceManager::OnChangedCanEnhanceData,
           &UIInGameCharacterButton::HandleChangedCanEnhanceData);
}

void UIInGameCharacterButton::Setup(MenuId menu) {
    UIInGameMainButton::Setup(menu);
    HandleChangedCanEnhanceData();
}

void UIInGameCharacterButton::HandleChangedCanEnhanceData() {
    const InGameEnhanceManager& can = *InGameEnhanceManager::Instance();
    // One open possibility is enough: the dot goes out only when the gold list is empty and all
    // five flags are false.
    SetActiveRedDot(!can.CanGoldEnhanceDataList.empty() || can.CanStatPointEnhance ||
                    can.CanVorqPointEnhance || can.CanComputerEnhance || can.CanCharGradeAdvance ||
                    can.CanBodyEnhance);
}

void UIInGameSummonMainButton::Created() {
    UIInGameMainButton::Created();
    Follow(UserSummonData(), &CUserSummonData::OnChangeReceiveReward,
           &UIInGameSummonMainButton::HandleChangeReceiveReward);
}

void UIInGameSummonMainButton::Setup(MenuId menu) {
    UIInGameMainButton::Setup(menu);
    HandleChangeReceiveReward();
}

void UIInGameSummonMainButton::HandleChangeReceiveReward() {
    SetActiveRedDot(!UserSummonData()->CanReceiveRewardList.empty());
}

void UIInGamePartnerMainButton::Setup(MenuId menu) {
    UIInGameMainButton::Setup(menu);
    inGameContentsLockPanel->SetActive(true);
    // The grade to wait for is set before the lock panel's own Setup runs.
    inGameContentsLockPanel->SetCharGradeLock(1);
    inGameContentsLockPanel->Setup();
}

}  // namespace lamp
