#pragma once
#include <functional>

#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

class CUserProfileData;

// A line of the lists: who somebody is, and when he was last here.
class GuildPersonCard : public Component {
 public:
    Ref<UiFigure> SG;
    Ref<Text> nameText, levelText, combatPowerText, lastAccessText;
    std::string account;

 protected:
    void Setup(const std::string& account, const std::string& nickname);
};

class UIInGameGuildMemberCard : public GuildPersonCard {
 public:
    Ref<Text> attendanceText, bossRaidScoreText;
    Ref<UILabelButton> authorityButton;  // his position; the master changes it here
    Ref<Button> expelButton;

    void Setup(const CGuildMemberData& member);
};

class UIInGameGuildApplicantCard : public GuildPersonCard {
 public:
    Ref<Button> approveButton, rejectButton;

    void Setup(const CGuildApplicantsData& applicant);
};

// Who is in the guild, and who wants to be. The master and his vice masters decide about both; the backend
// has the last word.
class CUIInGameGuildPopup_GuildMemberPanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    Ref<Rect> memberListPanel, applicantListPanel;
    std::vector<Ref<UIInGameGuildMemberCard>> uiInGameGuildMemberCards;
    std::vector<Ref<UIInGameGuildApplicantCard>> uiInGameGuildApplicantCards;
    Ref<UIEmptyPanel> emptyPanel;
    Ref<Button> nominateMasterButton, withdrawButton;
    int menuIdx = 0;  // 0: members, 1: applicants

    void Created() override;
    void Setup() override;
    void OnClickMenuButtons(int idx);
    void OnClickAuthorityButton(int card);
    void OnClickExpelMemberButton(int card);
    void OnClickApproveButton(int card);
    void OnClickRejectButton(int card);

 private:
    void SetupMembers();
    void SetupApplicants();
    void ChangePosition(const std::string& account, GuildPositionType position);
    void Approve(const std::string& account);
    void OpenNominatePopup();
    void OpenWithdrawPopup();
};

}  // namespace lamp
