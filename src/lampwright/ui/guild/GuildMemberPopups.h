#pragma once
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

// Asks before somebody is sent away.
class CUIInGameGuildExpelPopup : public CBasicPopup {
 public:
    Ref<Text> nicknameText;
    Ref<Button> confirmButton;

    void Setup(const CGuildMemberDataPtr& member);
    void OnClickConfirmButton();

    using CBasicPopup::Setup;
    void Created() override;

 private:
    void HandleExpelled(const BackendAnswer& answer);
    CGuildMemberDataPtr guildMemberData;
};

// Hands the guild over to the member whose name the master types.
class CUIInGameGuildNominatePopup : public GuildEntryPopup {
 public:
    void OnClickConfirmButton() override;
};

// Leaves the guild, once the player has typed the word.
class CUIInGameGuildWithdrawPopup : public GuildEntryPopup {
 public:
    void Setup() override;
    void OnClickConfirmButton() override;

 private:
    void HandleWithdrawn(const BackendAnswer& answer, int score);
};

}  // namespace lamp
