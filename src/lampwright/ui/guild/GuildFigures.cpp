#include "lampwright/ui/guild/GuildFigures.h"

#include <algorithm>

#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

DESCRIBE(UIInGameGuildCharacter, Component, nicknameText, SG, AuraSG)
DESCRIBE(GuildFigures, Component, guildCharacters)

void UIInGameGuildCharacter::Setup(const CGuildMemberData& member,
                                   const std::shared_ptr<CUserProfileData>& profile) {
    constexpr Colour present{1, 1, 1, 0.88f}, absent{0.59f, 0.59f, 0.59f, 0.88f};
    const bool isHere = Guilds().CheckAttendance(member.gamerInDate);
    nicknameText->text = member.nickname;
    nicknameText->colour = isHere ? present : absent;
    SG->Object().SetActive(profile != nullptr);
    AuraSG->Object().SetActive(false);
    if (!profile) return;
    DressHero(*SG, *profile);
    SG->scaleX = member.position == GuildPositionType::master ? -1.f : 1.f;
    const char* clip = isHere ? "idle" : "dead3";
    if (!SG->Current() || SG->Current()->name != clip) SG->Play(clip, true);
    if (isHere) ShowWeaponAura(*AuraSG, *profile);
}

// Behind the master stand two, then lines of five. The lines are slanted, so that one sees every face.
struct HallPlace {
    int line, row;  // from the master; upwards
};

static HallPlace PlaceOf(GuildPositionType position, int number) {
    if (position == GuildPositionType::master) return {0, 0};
    if (position == GuildPositionType::viceMaster) return {1, number == 0 ? 2 : -2};
    return {2 + number / 5, 4 - 2 * (number % 5)};
}

void GuildFigures::Setup() {
    constexpr int widestStep = 4, mostSteps = 24;
    constexpr float figureWidth = 100, figureHeight = 136;
    const float stepWidth = (Get<Rect>()->Width() - figureWidth) / mostSteps;
    const float stepHeight = (Get<Rect>()->Height() - figureHeight) / (2 * widestStep);
    std::map<GuildPositionType, int> counts;
    std::vector<HallPlace> places;
    for (const CGuildMemberDataPtr& member : Guilds().GuildMemberDataList)
        places.push_back(PlaceOf(member->position, counts[member->position]++));
    int lastLine = 0;
    for (const HallPlace& place : places) lastLine = std::max(lastLine, place.line);

    size_t next = 0;
    FillCards(guildCharacters, Guilds().GuildMemberDataList,
              [&](UIInGameGuildCharacter& figure, const CGuildMemberDataPtr& member) {
                  const auto [line, row] = places[next++];
                  const int fromMiddle = 2 * (lastLine + 1) - 4 * line + row;
                  figure.Get<Rect>()->anchoredPosition = {stepWidth * static_cast<float>(fromMiddle),
                                                          stepHeight * static_cast<float>(row)};
                  figure.Setup(*member, Guilds().ProfileOf(member->gamerInDate));
              });
}

}  // namespace lamp
