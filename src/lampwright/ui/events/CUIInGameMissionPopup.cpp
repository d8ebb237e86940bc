#include "lampwright/ui/events/CUIInGameMissionPopup.h"

#include <utility>

#include "engine/ui/Controls.h"

namespace lamp {

DESCRIBE(CUIInGameMissionPopup, CTabbedPopup, missionList)

static MissionType KindOf(int tab) {
    return static_cast<MissionType>(tab + 1);
}

void CUIInGameMissionPopup::Created() {
    FollowingScreen::Created();
    Follow(Quests(), &CQuestManager::OnChangeQuest, &CUIInGameMissionPopup::HandleChangeQuest);
}

// The tabs share a list: another one begins at its top.
void CUIInGameMissionPopup::Setup() {
    if (std::exchange(missionList->kind, KindOf(menuIdx)) != KindOf(menuIdx)) {
        const Ref<ScrollView> list = missionList->GetBelow<ScrollView>();
        list->Wheel(0);  // it may still glide
        list->content->anchoredPosition = {};
    }
    FollowingScreen::Setup();
}

bool CUIInGameMissionPopup::HasRedDot(int tab) const {
    return Quests().CanReceiveReward(KindOf(tab));
}

}  // namespace lamp
