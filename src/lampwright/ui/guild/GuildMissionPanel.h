#pragma once
#include "lampwright/ui/events/MissionList.h"

namespace lamp {

// What the members do for their guild, anew each week.
class CUIInGameGuildPopup_GuildMissionPanel : public MissionList {
 public:
    CUIInGameGuildPopup_GuildMissionPanel() { kind = MissionType::Guild; }
};

}  // namespace lamp
