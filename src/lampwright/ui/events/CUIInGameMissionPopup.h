#pragma once
#include "lampwright/ui/events/MissionList.h"
#include "lampwright/ui/framework/CTabbedPopup.h"

namespace lamp {

// The missions of every day, of every week, and those without end. The guild shows its own.
class CUIInGameMissionPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<MissionList> missionList;

    void Created() override;
    void Setup() override;
    void HandleChangeQuest(const InGameQuestDataPtr&) { SetupMenuButtons(); }

 protected:
    Ref<CUIPanelBase> GetPanel() const override { return missionList; }
    bool HasRedDot(int tab) const override;
};

}  // namespace lamp
