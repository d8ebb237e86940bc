/*
 * Registers the guild's tabs, and the popup about the contest's buffs, as samples that stand
 * alone. Each is only set up, without the guild popup around it and without joining a guild first,
 * so it shows whatever guild data is held at that moment.
 */
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/guild/GuildContestPanel.h"
#include "lampwright/ui/guild/GuildRaidPanel.h"
#include "lampwright/ui/guild/GuildRankPanel.h"
#include "lampwright/ui/guild/GuildShopPanel.h"

namespace lamp {

SAMPLE(UIInGameGuildPopup_GuildBossRaidPanel,
       [](Ref<CUIInGameGuildPopup_GuildBossRaidPanel> panel) { panel->Setup(); })
SAMPLE(UIInGameGuildPopup_GuildDPSPanel, [](Ref<CUIInGameGuildPopup_GuildDPSPanel> panel) { panel->Setup(); })
SAMPLE(UIInGameGuildPopup_GuildRankPanel,
       [](Ref<CUIInGameGuildPopup_GuildRankPanel> panel) { panel->Setup(); })
SAMPLE(UIInGameGuildPopup_GuildShopPanel,
       [](Ref<CUIInGameGuildPopup_GuildShopPanel> panel) { panel->Setup(); })
SAMPLE(UIInGameGuildDPSBuffInfoPopup, [](Ref<CUIInGameGuildDPSBuffInfoPopup> popup) { popup->Setup(); })

}  // namespace lamp
