#include "lampwright/ui/main/UIInGameExpandMenuButton.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/features/events/InGameEventManager.h"
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/social/CBackendPostManager.h"
#include "lampwright/store/CPassManager.h"

namespace lamp {

DESCRIBE(UIInGameExpandMenuButton, MenuOpener, button)
DESCRIBE(UIInGameShopButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGamePostButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGamePassButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameRankButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameStageButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameCollectionButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameAttendanceButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameMissionButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameGiftButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameEventButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameGuildButton, UIInGameExpandMenuButton)
DESCRIBE(UIInGameExpandButton, Component, button, redDot)

void UIInGameExpandMenuButton::Setup(MenuId _menuId) {
    FollowingScreen::Setup(_menuId);
    if (!std::exchange(bFollows, true)) FollowSources();
    CheckRedDot();
}

// While the menu is closed nobody listens.
void UIInGameExpandMenuButton::Enabled() {
    FollowingScreen::Enabled();
    if (bFollows) CheckRedDot();
}

void UIInGameShopButton::FollowSources() {
    Follow(Items(), &CItemManager::OnChangeReceiveShopReward, &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameShopButton::CanReceive() const {
    return std::ranges::any_of(std::views::values(Items().bCanReceiveShopReward), std::identity());
}

void UIInGamePostButton::FollowSources() {
    Follow(*CBackendPostManager::Instance(), &CBackendPostManager::OnChangePostItem,
           &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGamePostButton::CanReceive() const {
    return CBackendPostManager::Instance()->HasPosts();
}

void UIInGamePassButton::FollowSources() {
    Follow(Passes(), &CPassManager::OnChangePassReward, &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGamePassButton::CanReceive() const {
    return Passes().CanReceiveReward(PassType::DailyAccess, PassType::Stage10);
}

void UIInGameRankButton::FollowSources() {
    Follow(Records().UserStageData, &CUserStageData::OnChangeDailyReward,
           &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameRankButton::CanReceive() const {
    return !Records().UserStageData->IsReceivedDailyReward;
}

void UIInGameStageButton::FollowSources() {
    Follow(*InGameMapManager::Instance(), &InGameMapManager::OnChangedRetreatReward,
           &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameStageButton::CanReceive() const {
    return InGameMapManager::Instance()->bCanReceiveRetreatReward;
}

void UIInGameCollectionButton::FollowSources() {
    Follow(*InGameCollectionManager::Instance(), &InGameCollectionManager::OnChangedReceiveReward,
           &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameCollectionButton::CanReceive() const {
    return InGameCollectionManager::Instance()->CanReceiveReward();
}

void UIInGameAttendanceButton::FollowSources() {
    Follow(*InGameAttendanceManager::Instance(), &InGameAttendanceManager::OnChangeAttendance,
           &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameAttendanceButton::CanReceive() const {
    return InGameAttendanceManager::Instance()->CanReceiveReward();
}

void UIInGameMissionButton::FollowSources() {
    Follow(Quests(), &CQuestManager::OnChangeQuest, &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameMissionButton::CanReceive() const {
    return Quests().CanReceiveReward(MissionType::Daily) || Quests().CanReceiveReward(MissionType::Weekly) ||
           Quests().CanReceiveReward(MissionType::Repeat);
}

void UIInGameGiftButton::FollowSources() {
    Follow(*InGameGiftManager::Instance(), &InGameGiftManager::OnChangeGift,
           &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameGiftButton::CanReceive() const {
    return InGameGiftManager::Instance()->CanReceiveReward();
}

void UIInGameEventButton::FollowSources() {
    Follow(*InGameEventManager::Instance(), &InGameEventManager::OnChangeReceiveReward,
           &UIInGameExpandMenuButton::CheckRedDot);
}
bool UIInGameEventButton::CanReceive() const {
    return InGameEventManager::Instance()->CanReceiveEventReward();
}

void UIInGameGuildButton::FollowSources() {
    constexpr auto check = &UIInGameExpandMenuButton::CheckRedDot;
    CBackendGuildManager& guilds = *CBackendGuildManager::Instance();
    for (const auto event :
         {&CBackendGuildManager::OnChangedCanReceiveReward, &CBackendGuildManager::OnChangedGuildData,
          &CBackendGuildManager::OnGetMyGuildData, &CBackendGuildManager::OnGetGuildMemberData})
        Follow(guilds, event, check);
    Follow(Records().UserGuildData, &CUserGuildData::OnAttendance, check);
}
bool UIInGameGuildButton::CanReceive() const {
    const Ref<CBackendGuildManager> guilds = CBackendGuildManager::Instance();
    return guilds->bCanReceiveDPSReward || guilds->CanAttend();
}

void UIInGameExpandButton::Setup() {
    if (!std::exchange(bFollows, true)) {
        constexpr auto check = &UIInGameExpandButton::CheckCanReceiveRewardAndSetActiveRedDot;
        Follow(*InGameMapManager::Instance(), &InGameMapManager::OnChangedRetreatReward, check);
        Follow(*InGameCollectionManager::Instance(), &InGameCollectionManager::OnChangedReceiveReward, check);
        Follow(*InGameAttendanceManager::Instance(), &InGameAttendanceManager::OnChangeAttendance, check);
        Follow(*InGameGiftManager::Instance(), &InGameGiftManager::OnChangeGift, check);
        Follow(Records().UserStageData, &CUserStageData::OnChangeDailyReward, check);
        Follow(Passes(), &CPassManager::OnChangePassReward, check);
        Follow(*CBackendGuildManager::Instance(), &CBackendGuildManager::OnChangedCanReceiveReward, check);
    }
    CheckCanReceiveRewardAndSetActiveRedDot();
}

void UIInGameExpandButton::CheckCanReceiveRewardAndSetActiveRedDot() {
    redDot->SetActive(InGameMapManager::Instance()->bCanReceiveRetreatReward ||
                      InGameCollectionManager::Instance()->CanReceiveReward() ||
                      InGameAttendanceManager::Instance()->CanReceiveReward() ||
                      InGameGiftManager::Instance()->CanReceiveReward() ||
                      CBackendGuildManager::Instance()->bCanReceiveDPSReward ||
                      !Records().UserStageData->IsReceivedDailyReward ||
                      Passes().CanReceiveReward(PassType::DailyAccess, PassType::Level40));
}

}  // namespace lamp
