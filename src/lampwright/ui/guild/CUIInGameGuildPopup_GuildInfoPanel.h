#pragma once
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/guild/GuildFigures.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

struct CGuildGradeData;
class UIRedDot;

// What the guild is and says, with its members between the two panels. Everybody attends here once a day,
// which is the guild's experience; the master raises its grade and writes its texts.
class CUIInGameGuildPopup_GuildInfoPanel : public CUIPanelBase {
 public:
    Ref<GuildFigures> figurePanel;
    Ref<Image> gradeBGImage, gradeFrameImage, markImage, gxpGaugeImage;
    Ref<UIGuildGradeBadge> gradeBadge;
    Ref<Text> guildNameText, gxpText, masterText, memberCountText, createDateText, introText, noticeText;
    std::vector<Ref<UIInGameStatCard>> uiInGameStatCards;
    Ref<Button> gradeEnhanceButton, gradeEffectButton, attendanceButton, searchButton, introButton,
        noticeButton;
    Ref<UIRedDot> attendanceRedDot;

    void Created() override;
    void Setup() override;
    void OnClickGuildGradeEnhanceButton();
    void OnClickGuildGradeEffectButton();
    void OnClickGuildAttendanceButton();
    void OnClickGuildSearchButton();
    void OnClickGuildIntroButton() { EditText(true); }
    void OnClickGuildNoticeButton() { EditText(false); }

 private:
    void SetupLeftPanel();
    void SetupRightPanel();
    void SetupButtonPanel();
    int64_t Experience() const;
    bool CanRaiseGrade() const;
    void HandleGradeRaised();
    void TakeAttendanceReward(const DateTime& when);
    void EditText(bool isIntro);

    const CGuildGradeData* gradeData = nullptr;
};

// In which the master writes what strangers read of the guild, or what its members do.
class CUIInGameGuildTextPopup : public GuildEntryPopup {
 public:
    Ref<Text> titleText;

    void SetIntro(const CGuildDataPtr& guild);
    void SetNotification(const CGuildDataPtr& guild);
    void OnClickConfirmButton() override;

 private:
    void Edit(const CGuildDataPtr& guild, std::string CGuildData::*field, const char* name, const char* title,
              const char* hint);

    CGuildDataPtr guildData;
    std::string CGuildData::*edited = nullptr;
    const char* column = "";
};

}  // namespace lamp
