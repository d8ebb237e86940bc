/*
 * Shows one mission list for whichever tab is open, and redoes the menu buttons when a quest
 * changes.
 */
#include "lampwright/ui/events/CUIInGameMissionPopup.h"

namespace lamp {

DESCRIBE(CUIInGameMissionPopup, CTabbedPopup, missionList)

static MissionType KindOf(int tab) {
    return static_cast<MissionType>(tab + 1);
}

void CUIInGameMissionPopup::Created() {
    FollowingScreen::Created();
    Follow(Quests(), &CQuestManager::OnChangeQuest, &CUIInGameMissionPopup::HandleChangeQuest);
}

void CUIInGameMissionPopup::Setup() {
    // Must come before the base Setup, which may draw the list. Tab 0 is kind 1.
    missionList->kind = KindOf(menuIdx);
    FollowingScreen::Setup();
}

bool CUIInGameMissionPopup::HasRedDot(int tab) const {
    return Quests().CanReceiveReward(KindOf(tab));
}

}  // namespace lamp
