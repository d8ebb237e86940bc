#include "lampwright/ui/guild/GuildFigures.h"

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

// Behind the master: two beside each other, then four slanted rows of five.
static Vector2 BehindMaster(GuildPositionType position, int number, float unit) {
    if (position == GuildPositionType::master) return {};
    if (position == GuildPositionType::viceMaster)
        return number == 0 ? Vector2(-2 * unit - 10, unit) : Vector2(-4 * unit - 10, -unit);
    const float row = static_cast<float>(number / 5), step = static_cast<float>(2 * (number % 5) - 4);
    return {-6 * unit - 4 * unit * row - unit * step - 10, -unit * step};
}

void GuildFigures::Setup() {
    const float width = Get<Rect>()->Width(), unit = width / 24, toMaster = width / 2 - 110;
    constexpr float apart = 1.6f;  // so that nobody stands on another's name
    std::map<GuildPositionType, int> counts;
    FillCards(guildCharacters, Guilds().GuildMemberDataList,
              [&](UIInGameGuildCharacter& figure, const CGuildMemberDataPtr& member) {
                  const Vector2 place = BehindMaster(member->position, counts[member->position]++, unit);
                  figure.Get<Rect>()->anchoredPosition = {toMaster + place.x, place.y * apart};
                  figure.Setup(*member, Guilds().ProfileOf(member->gamerInDate));
              });
}

}  // namespace lamp
