/*
 * Shows what the guild manager holds about the player's guild, and sends off the changes made
 * here: attendance, a higher grade, new texts. Setup looks up the chart row of the guild's grade
 * first, because the gauge and the test for raising the grade both work from it. A change goes to
 * the backend first; on success the local guild or record is altered, and Setup draws again from
 * there. The text popup writes into the same guild, and the panel is redrawn when it closes.
 */
#include "lampwright/ui/guild/CUIInGameGuildPopup_GuildInfoPanel.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/CUIInGameGuildGradeEffectPopup.h"
#include "lampwright/ui/guild/CUIInGameGuildSearchPopup.h"

namespace lamp {

using GuildInfoPanel = CUIInGameGuildPopup_GuildInfoPanel;

DESCRIBE(CUIInGameGuildPopup_GuildInfoPanel, CUIPanelBase, figurePanel, gradeBGImage, gradeFrameImage,
         markImage, gxpGaugeImage, gradeBadge, guildNameText, gxpText, masterText, memberCountText,
         createDateText, introText, noticeText, uiInGameStatCards, gradeEnhanceButton, gradeEffectButton,
         attendanceButton, searchButton, introButton, noticeButton, attendanceRedDot)
DESCRIBE(CUIInGameGuildTextPopup, GuildEntryPopup, titleText)

static const CGuildData& OwnGuild() {
    // Dereferences without a test, so it needs a loaded guild; Setup returns before its first use
    // when there is none.
    return *Guilds().myGuildData;
}

void GuildInfoPanel::Created() {
    gradeEnhanceButton->onClick.Add(this, &GuildInfoPanel::OnClickGuildGradeEnhanceButton);
    gradeEffectButton->onClick.Add(this, &GuildInfoPanel::OnClickGuildGradeEffectButton);
    attendanceButton->onClick.Add(this, &GuildInfoPanel::OnClickGuildAttendanceButton);
    searchButton->onClick.Add(this, &GuildInfoPanel::OnClickGuildSearchButton);
    introButton->onClick.Add(this, &GuildInfoPanel::OnClickGuildIntroButton);
    noticeButton->onClick.Add(this, &GuildInfoPanel::OnClickGuildNoticeButton);
}

void GuildInfoPanel::Setup() {
    if (!Guilds().myGuildData) return;
    const auto& grades = GuildGradeDataList();
    // A grade missing from the chart leaves gradeData null: the left panel then keeps what it
    // showed, and CanRaiseGrade is false.
    const auto found = std::ranges::find(grades, static_cast<GuildGradeType>(OwnGuild().grade),
                                         &CGuildGradeData::Guild_Grade);
    gradeData = found == grades.end() ? nullptr : *found;
    figurePanel->Setup();
    SetupLeftPanel();
    SetupRightPanel();
    SetupButtonPanel();
}

int64_t GuildInfoPanel::Experience() const {
    const auto found = Guilds().dicMyGuildGoodsData.find(GuildGoods::Experience);
    return found == Guilds().dicMyGuildGoodsData.end() ? 0 : found->second.totalGoodsAmount;
}

void GuildInfoPanel::SetupLeftPanel() {
    if (!gradeData) return;
    const int grade = OwnGuild().grade;
    gradeBGImage->SetPictureByName(CDataManager::GetGradeBGName(grade));
    gradeFrameImage->SetPictureByName(CDataManager::GetGradeFrameName(grade));
    gradeBadge->Setup(grade);
    markImage->SetPictureByName(CDataManager::GetGuildMarkIconName(OwnGuild().mark));
    guildNameText->text = OwnGuild().guildName;

    // Experience and both limits are running totals, so the grade's starting value is taken off
    // each side. With 1500 reached in a grade from 1000 to 3000, the text is 500/2000 and the
    // gauge 0.25. A span of zero or less gives an empty gauge instead of a division by zero.
    const int64_t reached = Experience() - gradeData->Default_Gxp,
                  span = gradeData->Grade_Up_Gxp - gradeData->Default_Gxp;
    gxpGaugeImage->fill = span > 0 ? static_cast<float>(reached) / static_cast<float>(span) : 0;
    gxpText->text = Format("{0}/{1}", reached, span);

    const auto& buffs = GuildBuffDataList();
    const auto buff = std::ranges::find(buffs, grade, &CGuildBuffData::Guild_Grade_Id);
    const size_t stats = buff == buffs.end() ? 0 : (*buff)->HaveStat_Ids.size();
    // The stats fill the cards from the front and the rest are hidden: 3 stats on 5 cards leave
    // the last 2 off. HaveStat_Values must be at least as long as HaveStat_Ids, as both are read
    // at the same index.
    for (size_t i = 0; i < uiInGameStatCards.size(); ++i) {
        uiInGameStatCards[i]->Object().SetActive(i < stats);
        if (i < stats)
            uiInGameStatCards[i]->Setup(Charts().GetStatData((*buff)->HaveStat_Ids[i]),
                                        (*buff)->HaveStat_Values[i]);
    }
    SetGrey(gradeEnhanceButton, !Guilds().IsMaster() || !CanRaiseGrade());
}

static void ShowWords(Text& label, const std::string& words, const char* hint) {
    constexpr Colour missing{0.59f, 0.59f, 0.59f};
    label.text = words.empty() ? Localized(hint) : words;
    label.colour = words.empty() ? missing : goodTone;
}

void GuildInfoPanel::SetupRightPanel() {
    constexpr int mostMembers = 20;
    masterText->text = OwnGuild().masterNickname;
    memberCountText->text = Format("{0}/{1}", Guilds().GuildMemberDataList.size(), mostMembers);
    const DateTime created = ServerClock().TimeStampToDateTime(OwnGuild().createTimestamp).ToLocal();
    createDateText->text = Format("{0}.{1}.{2}", created.Year(), created.Month(), created.Day());
    ShowWords(*introText, OwnGuild().intro, "Msg_InputGuildIntro");
    ShowWords(*noticeText, OwnGuild().notice, "Msg_InputGuildNotice");
    introButton->Object().SetActive(Guilds().IsMaster());
    noticeButton->Object().SetActive(Guilds().IsMaster());
}

void GuildInfoPanel::SetupButtonPanel() {
    SetGrey(attendanceButton, !Guilds().CanAttend());
    attendanceRedDot->SetActive(Guilds().CanAttend());
}

// Attendance

void GuildInfoPanel::OnClickGuildAttendanceButton() {
    if (!Guilds().myGuildMemberData) return;
    // The order picks the message: who joined today hears about the 24 hours, even if CanAttend is
    // false as well.
    if (Guilds().HasJoinedToday()) return AlertText("Msg_NotAttendanceTime24");
    if (!Guilds().CanAttend()) return AlertText("Msg_NotGuildAttendanceToday");
    // Taken at the click, so an answer that arrives after midnight still counts for the day on
    // which he attended.
    const DateTime now = ServerClock().GetCurrentDateTime();
    Guilds().ContributeGoodsV3(GuildGoods::Experience, 1,
                               WhileLoading(this, [this, now](const BackendAnswer& answer) {
                                   if (answer.success) TakeAttendanceReward(now);
                               }));
}

// As soon as the guild has its point: whatever follows may fail, and he attends once a day.
void GuildInfoPanel::TakeAttendanceReward(const DateTime& when) {
    CUserGuildData& record = *UserGuildData();
    record.Attendance(when);
    Records().AddSaveUserData(record, record.GetParam());
    const auto& ids = Tunables().Guild_Attendance_Ids;
    const auto& counts = Tunables().Guild_Attendance_Values;
    std::vector<CRewardDataBase> rewards;
    // Ids and counts belong together by index; the shorter list sets the end, so 3 ids with 2
    // counts give 2 rewards.
    for (size_t i = 0; i < std::min(ids.size(), counts.size()); ++i)
        AddTo(rewards, {Items().GetItemData(ids[i]), counts[i]});
    if (!rewards.empty()) {
        Items().AddItems(rewards);
        if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewards(rewards);
    }
    constexpr int guildAttendance = 7;
    Quests().CheckAndAddQuest(ProgressType::Etc, guildAttendance, 1);
    CBackendLogManager::Instance()->InsertLog_GuildAttendance(rewards);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    // Setup runs whatever the answer: the attendance is already recorded, and the button and its
    // red dot have to follow even if the goods could not be read.
    Guilds().GetMyGuildGoodsV3(WhileLoading(this, [this](const BackendAnswer&) { Setup(); }));
}

// Grade

bool GuildInfoPanel::CanRaiseGrade() const {
    // The null test comes first because the rest reads the row. Reaching the limit exactly is
    // enough: with Grade_Up_Gxp at 3000, 3000 will do and 2999 will not. A guild at Grade_SS_16
    // goes no higher, whatever its experience.
    return gradeData && gradeData->Grade_Up_To > 1 && gradeData->Guild_Grade < GuildGradeType::Grade_SS_16 &&
           Experience() >= gradeData->Grade_Up_Gxp;
}

void GuildInfoPanel::OnClickGuildGradeEnhanceButton() {
    if (!Guilds().IsMaster()) return AlertText("Msg_NonGuildAuthority");
    if (!CanRaiseGrade()) return AlertText("Msg_GuildGradeWait");
    // Copied now, since a Setup during the request may point gradeData at another row; what is
    // sent and what is stored on success stay the same.
    const int next = gradeData->Grade_Up_To;
    Guilds().ModifyGuildV3(ColumnBag().Add("grade", next),
                           WhileLoading(this, [this, next](const BackendAnswer& answer) {
                               if (!answer.success) return;
                               Guilds().myGuildData->grade = next;
                               HandleGradeRaised();
                           }));
}

// Power is measured on both sides of SetupAllGuildBuff, so the difference is what the renewed
// buffs bring: 12000 before and 12500 after shows 12500 with 500 gained. The caller has already
// raised the local grade.
void GuildInfoPanel::HandleGradeRaised() {
    const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance();
    const auto power = [&] { return Charts().GetCombatPower(buffs->CharacterStatus.Status.get()); };
    const double before = power();
    buffs->SetupAllGuildBuff();
    const double after = power();
    UIInGameManager::Instance()->ShowCombatPowerMsg(after, after - before);
    // The second request is sent from the first one's answer, and Setup ends the chain, so the
    // panel is drawn after both the goods and the guild have been asked for.
    Guilds().GetMyGuildGoodsV3(WhileLoading(this, [this](const BackendAnswer& goods) {
        if (goods.success)
            Guilds().GetMyGuildInfoV3(WhileLoading(this, [this](const BackendAnswer&) { Setup(); }));
    }));
}

// Ways

void GuildInfoPanel::OnClickGuildGradeEffectButton() {
    Open<CUIInGameGuildGradeEffectPopup>(OwnGuild().grade);
}

void GuildInfoPanel::OnClickGuildSearchButton() {
    Open<CUIInGameGuildSearchPopup>();
}

void GuildInfoPanel::EditText(bool isIntro) {
    if (!Guilds().IsMaster()) return;
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const auto popup = root->ShowPopup<CUIInGameGuildTextPopup>(root->PopupLayer());
    if (!popup) return;
    if (isIntro)
        popup->SetIntro(Guilds().myGuildData);
    else
        popup->SetNotification(Guilds().myGuildData);
    popup->OnClosePopup = {this, &GuildInfoPanel::Setup};
}

void CUIInGameGuildTextPopup::SetIntro(const CGuildDataPtr& guild) {
    Edit(guild, &CGuildData::intro, "intro", "Name_GuildIntro", "Msg_InputGuildIntro");
}
void CUIInGameGuildTextPopup::SetNotification(const CGuildDataPtr& guild) {
    Edit(guild, &CGuildData::notice, "notice", "Name_Notification", "Msg_InputGuildNotice");
}

// Field and column name must mean the same text: on confirming, one is written locally and the
// other sent to the backend. The column is kept as a bare pointer, so it has to outlive the popup,
// as the literals passed here do.
void CUIInGameGuildTextPopup::Edit(const CGuildDataPtr& guild, std::string CGuildData::*field,
                                   const char* name, const char* title, const char* hint) {
    guildData = guild;
    edited = field;
    column = name;
    titleText->text = Localized(title);
    inputField->hint->text = Localized(hint);
    inputField->SetText((*guild).*field);
}

void CUIInGameGuildTextPopup::OnClickConfirmButton() {
    // A copy, so what is stored locally is exactly what was sent, even if the field is edited
    // before the answer.
    const std::string words = inputField->GetText();
    Guilds().ModifyGuildV3(ColumnBag().Add(column, words),
                           WhileLoading(this, [this, words](const BackendAnswer& answer) {
                               // Written before OnClickCloseButton, since the panel redraws from
                               // the guild on closing. A refusal leaves the old words and closes
                               // too.
                               if (answer.success) (*guildData).*edited = words;
                               AlertRefusal(answer, {{"403", "Msg_NonGuildAuthority"}});
                               OnClickCloseButton();
                           }));
}

}  // namespace lamp
