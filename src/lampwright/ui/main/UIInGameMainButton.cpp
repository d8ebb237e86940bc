#include "lampwright/ui/main/UIInGameMainButton.h"

#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/stats/InGameEnhanceManager.h"

namespace lamp {

DESCRIBE(UIInGameMainButton, MenuOpener, Button)
DESCRIBE(UIInGameCharacterButton, UIInGameMainButton)
DESCRIBE(UIInGameSummonMainButton, UIInGameMainButton)
DESCRIBE(UIInGamePartnerMainButton, UIInGameMainButton)

void UIInGameCharacterButton::Created() {
    UIInGameMainButton::Created();
    Follow(*InGameEnhanceManager::Instance(), &InGameEnhanceManager::OnChancedCanEnhanceData,
           &UIInGameCharacterButton::HandleChancedCanEnhanceData);
}

void UIInGameCharacterButton::Setup(MenuId _menuId) {
    UIInGameMainButton::Setup(_menuId);
    HandleChancedCanEnhanceData();
}

void UIInGameCharacterButton::HandleChancedCanEnhanceData() {
    const InGameEnhanceManager& can = *InGameEnhanceManager::Instance();
    SetActiveRedDot(!can.CanGoldEnhanceDataList.empty() || can.CanStatPointEnhance ||
                    can.CanVorqPointEnhance || can.CanComputerEnhance || can.CanCharGradeAdvance ||
                    can.CanBodyEnhance);
}

void UIInGameSummonMainButton::Created() {
    UIInGameMainButton::Created();
    Follow(Records().UserSummonData, &CUserSummonData::OnChangeReceiveReward,
           &UIInGameSummonMainButton::HandleChanceReceiveReward);
}

void UIInGameSummonMainButton::Setup(MenuId _menuId) {
    UIInGameMainButton::Setup(_menuId);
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
