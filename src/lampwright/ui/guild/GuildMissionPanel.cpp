/*
 * Registers the guild's mission tab, which adds no fields of its own.
 */
#include "lampwright/ui/guild/GuildMissionPanel.h"

namespace lamp {

DESCRIBE(CUIInGameGuildPopup_GuildMissionPanel, MissionList)

}  // namespace lamp
