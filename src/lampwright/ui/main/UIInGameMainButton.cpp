#include "lampwright/ui/main/UIInGameMainButton.h"

#include <utility>

#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/stats/InGameEnhanceManager.h"

namespace lamp {

DESCRIBE(UIInGameMainButton, MenuOpener, Button)
DESCRIBE(UIInGameCharacterButton, UIInGameMainButton)
DESCRIBE(UIInGameSummonMainButton, UIInGameMainButton)
DESCRIBE(UIInGamePartnerMainButton, UIInGameMainButton)

void UIInGameCharacterButton::Setup(MenuId _menuId) {
    UIInGameMainButton::Setup(_menuId);
    if (!std::exchange(bInitialized, true))
        Follow(*InGameEnhanceManager::Instance(), &InGameEnhanceManager::OnChancedCanEnhanceData,
               &UIInGameCharacterButton::HandleChancedCanEnhanceData);
    HandleChancedCanEnhanceData();
}

void UIInGameCharacterButton::HandleChancedCanEnhanceData() {
    const InGameEnhanceManager& can = *InGameEnhanceManager::Instance();
    SetActiveRedDot(!can.CanGoldEnhanceDataList.empty() || can.CanStatPointEnhance ||
                    can.CanVorqPointEnhance || can.CanComputerEnhance || can.CanCharGradeAdvance ||
                    can.CanBodyEnhance);
}

void UIInGameSummonMainButton::Setup(MenuId _menuId) {
    UIInGameMainButton::Setup(_menuId);
    if (!std::exchange(bInitialized, true))
        Follow(Records().UserSummonData, &CUserSummonData::OnChangeReceiveReward,
               &UIInGameSummonMainButton::HandleChanceReceiveReward);
    HandleChanceReceiveReward();
}

void UIInGameSummonMainButton::HandleChanceReceiveReward() {
    SetActiveRedDot(!Records().UserSummonData->CanReceiveRewardList.empty());
}

void UIInGamePartnerMainButton::Setup(MenuId _menuId) {
    UIInGameMainButton::Setup(_menuId);
    inGameContentsLockPanel->SetActive(true);
    inGameContentsLockPanel->SetCharGradeLock(1);
    inGameContentsLockPanel->Setup();
}

}  // namespace lamp
