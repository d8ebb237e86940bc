/*
 * Registers the guild's popups as samples, each brought into the state it is to show. Those that
 * need a guild join or found one through the backend, and Enter then copies it into
 * Guilds().myGuildData. After that they set up the popup and open a tab by the same handlers that
 * the buttons use. Where a sample alters loaded data or goes deeper, mainLoop.Advance first lets
 * time pass for the answers.
 */
#include "engine/MainLoop.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/ui/dungeon/DungeonTab.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/guild/CUIInGameGuildCreatePopup.h"
#include "lampwright/ui/guild/CUIInGameGuildGradeEffectPopup.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup_GuildInfoPanel.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup_GuildMemberPanel.h"
#include "lampwright/ui/guild/CUIInGameGuildSearchPopup.h"
#include "lampwright/ui/guild/GuildContestPanel.h"
#include "lampwright/ui/guild/GuildMemberPopups.h"
#include "services/Operations.h"

namespace lamp {
namespace {

// Waits for the backend's answer and replaces the local guild with a new object. An answer without
// a guild gives Init an empty object.
void Enter() {
    const BackendAnswer mine = backend.Wait(MyGuild());
    Guilds().myGuildData = std::make_shared<CGuildData>();
    Guilds().myGuildData->Init(mine.body.value("guild", Json::object()));
}
// The player joins the guild of the best on his server's board.
void Join() {
    // The inner wait finds the guild's inDate by its name, the outer one applies with it. Both are
    // over before Enter asks for the player's guild.
    backend.Wait(Apply(backend.Wait(GuildByName("Lamplit")).body.value("guildInDate", "")));
    Enter();
}

SAMPLE(UIInGameGuildPopup, [](Ref<CUIInGameGuildPopup> popup) {
    Join();
    popup->Setup();
})
// With as many as a guild may have.
SAMPLE(UIInGameGuildPopup.Full, [](Ref<CUIInGameGuildPopup> popup) {
    Join();
    popup->Setup();
    // The members must have been loaded before they can be copied.
    mainLoop.Advance(3);
    auto& members = Guilds().GuildMemberDataList;
    // Copies the members in turn while the list grows, so later copies may be copies of copies.
    // From 3 members it makes 17, with i running from 0 to 16. At least one member must be there
    // to begin with.
    for (size_t i = 0; members.size() < 20; ++i) {
        members.push_back(std::make_shared<CGuildMemberData>(*members[i]));
        // A copy of the master would otherwise be a second master. Each copy is an object of its
        // own, so the original keeps its position.
        members.back()->position = GuildPositionType::member;
    }
    // The count is held apart from the list and does not follow it.
    Guilds().myGuildData->memberCount = 20;
    popup->OnClickMenuButtons(CUIInGameGuildPopup::GuildInfo);
})
// What its master can do.
SAMPLE(UIInGameGuildPopup.Master, [](Ref<CUIInGameGuildPopup> popup) {
    Join();
    popup->Setup();
    mainLoop.Advance(3);
    // Changed only in the local data, and before the tab is opened, so that the tab is built with
    // the player as master.
    Guilds().myGuildData->masterInDate = backend.Session().inDate;
    popup->OnClickMenuButtons(CUIInGameGuildPopup::GuildMember);
})
// Who comes to a guild that the player has just founded.
SAMPLE(UIInGameGuildPopup.Applicants, [](Ref<CUIInGameGuildPopup> popup) {
    Guilds().CreateGuild("Night Watch", 1, "", {}, std::make_shared<CRandomInfoTable>(), {});
    // Time passes between the founding and Enter, which reads the new guild back from the backend.
    mainLoop.Advance(0.5);
    Enter();
    popup->Setup();
    mainLoop.Advance(3);
    popup->OnClickMenuButtons(CUIInGameGuildPopup::GuildMember);
    // The members' tab must be open already, since CurOpenedPanel is taken to be that panel.
    popup->CurOpenedPanel.As<CUIInGameGuildPopup_GuildMemberPanel>()->OnClickMenuButtons(1);
})
SAMPLE(UIInGameGuildPopup.Members, [](Ref<CUIInGameGuildPopup> popup) {
    Join();
    popup->Setup();
    popup->OnClickMenuButtons(CUIInGameGuildPopup::GuildMember);
})
template <int tab>
void ShowTab(Ref<CUIInGameGuildPopup> popup) {
    Join();
    // Marks the guild's data as unchanged and loaded just now; the tab is then opened right after
    // Setup, with no time passing between.
    Guilds().hasChangedGuildData = false;
    Guilds().loadedTimestamp = ServerClock().GetCurrentTimeStamp();
    popup->Setup();
    popup->OnClickMenuButtons(tab);
}
SAMPLE(UIInGameGuildPopup.Raid, ShowTab<CUIInGameGuildPopup::GuildBossRaid>)
// On their way.
SAMPLE(UIInGameGuildPopup.RaidEntry, [](Ref<CUIInGameGuildPopup> popup) {
    Join();
    popup->Setup();
    mainLoop.Advance(3);
    popup->OnClickMenuButtons(CUIInGameGuildPopup::GuildBossRaid);
    // A second pause, this time for the raid's tab, before its entrance is pressed.
    mainLoop.Advance(2);
    popup->CurOpenedPanel.As<DungeonTab>()->OnClickEntranceButton();
})
SAMPLE(UIInGameGuildPopup.Contest, ShowTab<CUIInGameGuildPopup::GuildDPS>)
SAMPLE(UIInGameGuildPopup.Ranks, ShowTab<CUIInGameGuildPopup::GuildRank>)
SAMPLE(UIInGameGuildPopup.Missions, ShowTab<CUIInGameGuildPopup::GuildMission>)
SAMPLE(UIInGameGuildPopup.Shop, ShowTab<CUIInGameGuildPopup::GuildShop>)
SAMPLE(UIInGameGuildDPSBuffInfoPopup, [](Ref<CUIInGameGuildDPSBuffInfoPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameGuildSearchPopup, [](Ref<CUIInGameGuildSearchPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameGuildCreatePopup, [](Ref<CUIInGameGuildCreatePopup> popup) { popup->Setup(); })
SAMPLE(UIInGameGuildGradeEffectPopup, [](Ref<CUIInGameGuildGradeEffectPopup> popup) { popup->Setup(7); })
SAMPLE(UIInGameGuildNominatePopup, [](Ref<CUIInGameGuildNominatePopup> popup) { popup->Setup(); })
SAMPLE(UIInGameGuildWithdrawPopup, [](Ref<CUIInGameGuildWithdrawPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameGuildTextPopup,
       [](Ref<CUIInGameGuildTextPopup> popup) { popup->SetIntro(std::make_shared<CGuildData>()); })
SAMPLE(UIInGameGuildExpelPopup, [](Ref<CUIInGameGuildExpelPopup> popup) {
    // A member made from a nickname alone, without the backend.
    popup->Setup(std::make_shared<CGuildMemberData>(Json{{"nickname", "Wickham"}}));
})

}  // namespace
}  // namespace lamp
