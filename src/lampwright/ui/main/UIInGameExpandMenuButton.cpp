/*
 * Lights red dots on the menu's entries and on the button that opens it. For an entry, FollowMenu
 * ties the events of one source to CheckRedDot and stores a question in hasReward, which
 * CheckRedDot asks anew at each change. The opening button has no such stored question: it follows
 * several sources and tests them together. Both subscribe at their first Setup and check at once,
 * so the dot is right before an event comes.
 */
#include "lampwright/ui/main/UIInGameExpandMenuButton.h"

#include <algorithm>
#include <functional>
#include <ranges>
#include <utility>

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/features/events/InGameEventManager.h"
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/social/CBackendPostManager.h"
#include "lampwright/store/CPassManager.h"

namespace lamp {

DESCRIBE(UIInGameExpandMenuButton, MenuOpener, button)
DESCRIBE(UIInGameExpandButton, Component, button, redDot)

// For each menu: who tells of a change, and whether something can be taken there.
void UIInGameExpandMenuButton::FollowMenu() {
    constexpr auto check = &UIInGameExpandMenuButton::CheckRedDot;
    // Subscribes and stores the question in one step. The source is captured by reference, so it
    // must outlive this button. std::invoke lets the question be a lambda, a member function or a
    // plain bool field such as canReceiveRetreatReward.
    const auto follow = [this](auto& source, auto event, auto question) {
        Follow(source, event, check);
        hasReward = [&source, question] { return std::invoke(question, source); };
    };
    // A menu without a case here, such as Setting or Save, gets no question, and its dot stays
    // dark.
    switch (menuId) {
        case MenuId::Shop:
            return follow(Offers(), &ShopOffers::OnChangeReceiveShopReward, [](const ShopOffers& offers) {
                // One true value among the offers is enough; with no offers the answer is false.
                return std::ranges::any_of(std::views::values(offers.canReceiveShopReward), std::identity());
            });
        case MenuId::Event:
            return follow(*InGameEventManager::Instance(), &InGameEventManager::OnChangeReceiveReward,
                          [](const InGameEventManager& events) { return events.CanReceiveEventReward(); });
        case MenuId::Mission:
            return follow(Quests(), &CQuestManager::OnChangeQuest, [](const CQuestManager& quests) {
                return quests.CanReceiveReward(MissionType::Daily) ||
                       quests.CanReceiveReward(MissionType::Weekly) ||
                       quests.CanReceiveReward(MissionType::Repeat);
            });
        case MenuId::Post:
            return follow(*CBackendPostManager::Instance(), &CBackendPostManager::OnChangePostItem,
                          &CBackendPostManager::HasPosts);
        case MenuId::Pass:
            return follow(Passes(), &CPassManager::OnChangePassReward, [](const CPassManager& passes) {
                return passes.CanReceiveReward(PassType::DailyAccess, PassType::Stage10);
            });
        case MenuId::Ranking:
            // The source is the handle, not the record behind it. It is followed anew at each
            // check, so a record that has been put in its place is the one read.
            return follow(UserStageData(), &CUserStageData::OnChangeDailyReward,
                          [](const auto& road) { return !road->IsReceivedDailyReward; });
        case MenuId::Stage:
            return follow(*InGameMapManager::Instance(), &InGameMapManager::OnChangedRetreatReward,
                          &InGameMapManager::canReceiveRetreatReward);
        case MenuId::Attendance:
            return follow(*InGameAttendanceManager::Instance(), &InGameAttendanceManager::OnChangeAttendance,
                          &InGameAttendanceManager::CanReceiveReward);
        case MenuId::Gift:
            return follow(*InGameGiftManager::Instance(), &InGameGiftManager::OnChangeGift,
                          &InGameGiftManager::CanReceiveReward);
        case MenuId::Collection:
            return follow(*InGameCollectionManager::Instance(),
                          &InGameCollectionManager::OnChangedReceiveReward,
                          [](const InGameCollectionManager& sets) { return sets.CanReceiveReward(); });
        // The guild dot depends on several sources, while hasReward holds one question. Attendance
        // and the daily change are therefore subscribed with plain Follow, which leaves hasReward
        // alone.
        case MenuId::Guild:
            Follow(UserGuildData(), &CUserGuildData::OnAttendance, check);
            Follow(UserStageData(), &CUserStageData::OnChangeDailyReward, check);  // with each new day
            // Each round stores the same question again, so the last one leaves hasReward as the
            // first did; the loop is there for the four subscriptions.
            for (const auto event :
                 {&CBackendGuildManager::OnChangedCanReceiveReward, &CBackendGuildManager::OnChangedGuildData,
                  &CBackendGuildManager::OnGetMyGuildData, &CBackendGuildManager::OnGetGuildMemberData})
                follow(*CBackendGuildManager::Instance(), event, [](const CBackendGuildManager& guilds) {
                    // Either is enough: damage reward waiting, or attendance still open.
                    return guilds.canReceiveDPSReward || guilds.CanAttend();
                });
            return;
        default:
            return;
    }
}

void UIInGameExpandMenuButton::Setup(MenuId menu) {
    FollowingScreen::Setup(menu);
    // exchange returns the old value and sets the flag, so a repeated Setup does not subscribe
    // twice. What is followed is settled by the first call.
    if (!std::exchange(followsMenu, true)) FollowMenu();
    CheckRedDot();
}

// While the menu is closed nobody listens.
void UIInGameExpandMenuButton::Enabled() {
    FollowingScreen::Enabled();
    // Catches up on changes that came while the entry was disabled. Before the first Setup there
    // is no question to ask yet.
    if (followsMenu) CheckRedDot();
}

void UIInGameExpandMenuButton::CheckRedDot() {
    // The first test is whether a question is stored at all: calling an empty std::function would
    // throw.
    SetActiveRedDot(hasReward && hasReward());
}

void UIInGameExpandButton::Setup() {
    // Guarded like the entries' Setup: the subscriptions are made once, the check below runs at
    // each call.
    if (!std::exchange(followsMenu, true)) {
        constexpr auto check = &UIInGameExpandButton::CheckCanReceiveRewardAndSetActiveRedDot;
        Follow(*InGameMapManager::Instance(), &InGameMapManager::OnChangedRetreatReward, check);
        Follow(*InGameCollectionManager::Instance(), &InGameCollectionManager::OnChangedReceiveReward, check);
        Follow(*InGameAttendanceManager::Instance(), &InGameAttendanceManager::OnChangeAttendance, check);
        Follow(*InGameGiftManager::Instance(), &InGameGiftManager::OnChangeGift, check);
        Follow(UserStageData(), &CUserStageData::OnChangeDailyReward, check);
        Follow(Passes(), &CPassManager::OnChangePassReward, check);
        Follow(*CBackendGuildManager::Instance(), &CBackendGuildManager::OnChangedCanReceiveReward, check);
    }
    CheckCanReceiveRewardAndSetActiveRedDot();
}

void UIInGameExpandButton::CheckCanReceiveRewardAndSetActiveRedDot() {
    // Computed from the sources' present state, whichever event called, so a reward taken in one
    // place does not darken the dot while another still waits. Shop, event, mission and post have
    // no part in it. A source added here needs its Follow in Setup too, or the dot goes stale
    // until another event comes.
    redDot->SetActive(InGameMapManager::Instance()->canReceiveRetreatReward ||
                      InGameCollectionManager::Instance()->CanReceiveReward() ||
                      InGameAttendanceManager::Instance()->CanReceiveReward() ||
                      InGameGiftManager::Instance()->CanReceiveReward() ||
                      CBackendGuildManager::Instance()->canReceiveDPSReward ||
                      !UserStageData()->IsReceivedDailyReward ||
                      Passes().CanReceiveReward(PassType::DailyAccess, PassType::Level40));
}

}  // namespace lamp
