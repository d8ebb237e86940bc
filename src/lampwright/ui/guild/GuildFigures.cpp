/*
 * Places the guild's members as figures on the floor of the hall and sends them off when a raid
 * begins. Setup gives each member a place and size by his position, then dresses the figure from
 * his profile. DashOff later goes through the same figures by index, so it counts on Setup having
 * filled them in the order of the member list. A new Setup undoes what a dash has hidden or
 * turned.
 */
#include "lampwright/ui/guild/GuildFigures.h"

#include <algorithm>
#include <utility>

#include "lampwright/battle/modes/InGameRaidBossRabbitManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

DESCRIBE(UIInGameGuildCharacter, Component, nicknameText, SG, AuraSG)
DESCRIBE(GuildFigures, Component, guildCharacters)

void UIInGameGuildCharacter::Created() {
    SG->OnComplete.Add(this, &UIInGameGuildCharacter::HandleAnimComplete);
}

void UIInGameGuildCharacter::Setup(const CGuildMemberData& member,
                                   const std::shared_ptr<CUserProfileData>& profile) {
    constexpr Colour present{1, 1, 1, 0.88f}, absent{0.59f, 0.59f, 0.59f, 0.88f};
    const bool isHere = Guilds().CheckAttendance(member.gamerInDate);
    // Needed when the hall is shown again, since the end of a dash hides the name.
    nicknameText->Object().SetActive(true);
    nicknameText->text = member.nickname;
    nicknameText->colour = isHere ? present : absent;
    // Without a profile there is nothing to dress the figure with, so only the name remains.
    SG->Object().SetActive(profile != nullptr);
    AuraSG->Object().SetActive(false);
    if (!profile) return;
    DressHero(*SG, *profile);
    // The master is mirrored and looks the other way from the rest.
    SG->scaleX = member.position == GuildPositionType::master ? -1.f : 1.f;
    const char* clip = isHere ? "idle" : "dead3";
    // A clip that already runs is left alone, so a refresh does not make the figure start over.
    if (!SG->Current() || SG->Current()->name != clip) SG->Play(clip, true);
    if (isHere) ShowWeaponAura(*AuraSG, *profile);
}

void UIInGameGuildCharacter::SetActiveMove() {
    AuraSG->Object().SetActive(false);
    // Undoes the master's mirroring, so that he dashes the same way as the others.
    SG->scaleX = 1;
    SG->Play("dash_start", false);
}

void UIInGameGuildCharacter::HandleAnimComplete(const FigureEntry& entry) {
    // The idle and lying clips complete too; only the end of the dash takes the name away.
    if (entry.name == "dash_start") nicknameText->Object().SetActive(false);
}

// In front the master between his two vice masters, behind them the others in even rows, smaller with each.
void GuildFigures::Setup() {
    constexpr int mostInRow = 6;
    constexpr float figureHeight = 136, step = 127, frontScale = 1.5f, backScale = 1.15f, furtherAway = 0.05f;
    const auto& members = Guilds().GuildMemberDataList;
    const int others = static_cast<int>(std::count_if(members.begin(), members.end(), [](const auto& member) {
        return member->position == GuildPositionType::member;
    }));
    // Rounded up: 14 others make (14 + 5) / 6 = 3 rows.
    const int rows = std::max(1, (others + mostInRow - 1) / mostInRow);
    int vices = 0, next = 0;
    FillCards(
        guildCharacters, members, [&](UIInGameGuildCharacter& figure, const CGuildMemberDataPtr& member) {
            // The master keeps these values: the middle of the front row, with his feet on the
            // lower edge.
            float scale = frontScale, fromMiddle = 0, feet = -Get<Rect>()->Height() / 2;
            if (member->position == GuildPositionType::viceMaster) fromMiddle = vices++ % 2 == 0 ? -1 : 1;
            if (member->position == GuildPositionType::member) {
                // Members are dealt out to the rows in turn, and the first rows get what is left
                // over. With 14 in 3 rows these hold 5, 5 and 4; the member with next 7 comes to
                // row 1, place 2, which is its middle.
                const int row = next % rows, place = next / rows, inRow = (others - row + rows - 1) / rows;
                ++next;
                scale = backScale;
                feet += frontScale * figureHeight;
                // Each row stands above the one before it by that row's figure height. The
                // exchange adds the old scale and then shrinks it: row 2 is raised by 1.15 and
                // 1.10 times 136 and drawn at 1.05.
                for (int i = 0; i < row; ++i)
                    feet += std::exchange(scale, scale - furtherAway) * figureHeight;
                fromMiddle = static_cast<float>(place) - static_cast<float>(inRow - 1) / 2;
            }
            figure.Object().SetLocalScale({scale, scale, 1});
            figure.Get<Rect>()->anchoredPosition = {fromMiddle * step * scale,
                                                    feet + scale * figureHeight / 2};
            figure.Setup(*member, Guilds().ProfileOf(member->gamerInDate));
        });
}

Routine GuildFigures::DashOff() {
    const Seconds between(0.05f);
    // A copy, because the service's list may change while the routine waits between two dashes.
    const auto members = Guilds().GuildMemberDataList;
    for (const auto position :
         {GuildPositionType::master, GuildPositionType::viceMaster, GuildPositionType::member})
        for (size_t i = 0; i < std::min(members.size(), guildCharacters.size()); ++i) {
            if (members[i]->position != position || !LikenessOf(members[i]->gamerInDate)) continue;
            guildCharacters[i]->SetActiveMove();
            co_await between;
        }
}

}  // namespace lamp
