#pragma once
#include <memory>
#include <vector>

#include "engine/figures/Figure.h"
#include "engine/ui/Text.h"
#include "lampwright/social/GuildData.h"

namespace lamp {

class CUserProfileData;

// A member as he looks. Who has not attended today lies on the ground.
class UIInGameGuildCharacter : public Component {
 public:
    Ref<Text> nicknameText;
    Ref<UiFigure> SG, AuraSG;

    void Setup(const CGuildMemberData& member, const std::shared_ptr<CUserProfileData>& profile);
    void SetActiveMove();  // dashes away

    void Created() override;

 private:
    void HandleAnimComplete(const FigureEntry& entry);
};

// The guild stands on the floor of its hall: its master in front, the others behind him.
class GuildFigures : public Component {
 public:
    std::vector<Ref<UIInGameGuildCharacter>> guildCharacters;

    void Setup();
    Routine DashOff();  // one after another, those whose likeness fights in the raid
};

}  // namespace lamp
