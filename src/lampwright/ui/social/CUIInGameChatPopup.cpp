/*
 * Shows the talk of the world and the guild as cards, sends typed lines and opens the popups for
 * blocking and reporting. The changes that CBackendChatManager offers all lead to Setup, which
 * filters the list of the chosen tab and refills the cards. Sending adds no card by itself, since
 * cards come only from the manager's lists. A line that is refused goes back to the input field
 * through HandleRefusedLine.
 */
#include "lampwright/ui/social/CUIInGameChatPopup.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "engine/ui/Layout.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/social/BlockPopups.h"

namespace lamp {

DESCRIBE(UIInGameChatMsgCard, Component, button, SG, newbieImage, infoText, nickNameText, guildNameText,
         timeText, msgText, publicChatColor, guildChatColor)
DESCRIBE(CUIInGameChatPopup, CTabbedPopup, uiInGameChatMsgCardList, inputField, sendButton, blockUserButton,
         systemChatText, loopChatText, emptyPanel)

constexpr size_t longestMessage = 511;  // bytes

// --- A line ---

// "3-7": the seventh step of the third grade.
static std::string GradeName(const std::string& title) {
    const std::vector<std::string> parts = Split(title, "-");
    // A title without a second part gets level -1 and so no name: "3" yields nothing, while "3-0"
    // is still looked up.
    const int grade = TryParse<int>(parts[0]), level = parts.size() > 1 ? TryParse<int>(parts[1]) : -1;
    if (grade < 1 || level < 0) return "";
    const auto& rows = CharGradeDataList();
    const auto row = std::ranges::find_if(rows, [&](const CCharGradeData* each) {
        return each->CharGrade_Id == grade && each->CharGrade_Type == level;
    });
    return row == rows.end() ? "" : Localized((*row)->TextCode_Name);
}

void UIInGameChatMsgCard::Setup(const ChatItemPtr& item) {
    // Setup of the popup runs at each chat event, so a card that keeps its line skips the costly
    // dressing and measuring. The comparison is of pointers: a line changed in place would not be
    // drawn again.
    if (item == chatItem) return;
    chatItem = item;
    Dress();
    newbieImage->Object().SetActive(item->isNewbie);
    const std::string grade = GradeName(item->title);
    infoText->text =
        Charts().GetRankText(item->rank) + (grade.empty() ? "" : " <size=20>" + grade + "</size>");
    nickNameText->text = item->nickName;
    guildNameText->text = item->guildName.empty() ? "" : "< " + item->guildName + " >";
    const DateTime when = DateTime::FromUnixSeconds(item->timestamp);
    // Without a positive timestamp the time is left blank, instead of showing the start of Unix
    // time.
    timeText->text = item->timestamp > 0 ? DateText(when.ToLocal(), "hh:mm tt") : "";
    msgText->text = item->msg;
    msgText->colour = item->isGuildChat ? guildChatColor : publicChatColor;
    FitHeight();
}

void UIInGameChatMsgCard::Dress() {
    CUserProfileData look;
    // viewItems must be in this same order: 0 weapon, 1 armour, 2 cap.
    constexpr EquipItemType slots[] = {EquipItemType::Weapon, EquipItemType::Armor, EquipItemType::Cap};
    for (size_t i = 0; i < std::size(slots); ++i) look.SetEquipItemIds(slots[i], chatItem->viewItems[i]);
    DressHero(*SG, look);
}

void UIInGameChatMsgCard::FitHeight() {
    // The text gets at least 50 and the card 50 more: a text 30 high gives 50 and 100, one of 120
    // gives 120 and 170. The height depends on the text, so Setup calls this after setting it.
    const float height = std::max(50.f, msgText->PreferredHeight());
    msgText->Get<Rect>()->SetHeight(height);
    Get<Rect>()->SetHeight(height + 50);
}

// --- The talk ---

void CUIInGameChatPopup::Created() {
    using Popup = CUIInGameChatPopup;
    sendButton->onClick.Add(this, &Popup::OnClickSendButton);
    blockUserButton->onClick.Add(this, &Popup::OnClickBlockUserButton);
    inputField->OnChange.Add(this, &Popup::HandleInputFieldValueChanged);
    inputField->OnEnter.Add(this, &Popup::HandleEnter);
    CBackendChatManager& chat = *CBackendChatManager::Instance();
    // One handler serves all the changes, as each is answered by the same full refill.
    for (const auto change : chat.changes) Follow(chat, change, &Popup::HandleChat);
    FollowingScreen::Created();
}

static bool HasGuild() {
    return CBackendGuildManager::Instance()->myGuildData != nullptr;
}

void CUIInGameChatPopup::Setup() {
    // The guild can be gone while its tab is open. Index 0 fails this test, so a Setup that
    // follows from the change of tab can't come back here.
    if (menuIdx == static_cast<int>(ChatType::Guild) && !HasGuild()) return OnClickMenuButtons(0);
    FollowingScreen::Setup();
    const Ref<CBackendChatManager> chat = CBackendChatManager::Instance();
    if (menuIdx == static_cast<int>(ChatType::Guild)) chat->ConnectChatChannel(ChatKind::Guild);
    // In the order of ChatType, because menuIdx picks from it: 0 all, 1 public, 2 guild.
    const CBackendChatManager::ChatItems* lists[] = {
        &chat->recentAllChatItemList, &chat->recentPublicChatItemList, &chat->recentGuildChatItemList};
    systemChatText->text = "";
    CBackendChatManager::ChatItems shown;
    // System messages get no card; the last one in the list is the one that stays in
    // systemChatText. Blocked players are left out only of what is shown, so their lines return
    // after an unblock if the manager still holds them.
    for (const ChatItemPtr& item : *lists[menuIdx])
        if (item->isSystemMsg)
            systemChatText->text = item->msg;
        else if (!chat->IsUserBlocked(item->nickName))
            shown.push_back(item);
    emptyPanel->Show(shown.empty());
    FillCards(uiInGameChatMsgCardList, shown,
              [](UIInGameChatMsgCard& card, const ChatItemPtr& item) { card.Setup(item); });
    ListenToEach(uiInGameChatMsgCardList, this, &CUIInGameChatPopup::OnClickUIInGameChatMsgCards);
    // The parent of the cards is reached through the first one, so the list must hold a card even
    // when there is no line to show.
    const Ref<Rect> lines = uiInGameChatMsgCardList[0]->Object().Parent()->Get<Rect>();
    // The cards may have new heights, so the parent is laid out again before it goes back to its
    // starting position. This happens at every refill.
    Rebuild(lines);
    lines->anchoredPosition = {};
}

void CUIInGameChatPopup::OnClickMenuButtons(int idx) {
    if (idx == static_cast<int>(ChatType::Guild) && !HasGuild()) {
        AlertText("Msg_NotJoinnedGuild");
        // Going on with index 0, instead of returning, puts the player on the tab for all talk.
        idx = 0;
    }
    FollowingScreen::OnClickMenuButtons(idx);
}

// Marks of the line's own form, and of markup.
void CUIInGameChatPopup::HandleInputFieldValueChanged(std::string text) {
    // "a<b|c" becomes "abc". The text is set only if something was taken out, so even if setting
    // it raises OnChange, the second pass finds nothing and ends.
    if (std::erase_if(text, [](char c) { return c == '<' || c == '>' || c == '|'; }))
        inputField->SetText(text);
}

void CUIInGameChatPopup::HandleEnter() {
    // Enter on an empty field ends here and does not take the keyboard again.
    if (inputField->GetText().empty()) return;
    OnClickSendButton();
    inputField->TakeKeyboard();  // for the next line
}

void CUIInGameChatPopup::OnClickSendButton() {
    const std::string text = inputField->GetText();
    if (text.empty()) return;
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    if (text.find('/') != std::string::npos) return root->ShowAlertMsg(Localized("Msg_BlockWord", {"/"}));
    // Bytes, not letters: of letters that take three bytes in UTF-8, 170 pass (510) and 171 don't
    // (513).
    if (text.size() > longestMessage) return AlertText("Msg_TooLong");
    // Cleared only after the checks, so that a line turned down above stays for correction. The
    // callback keeps its own copy of the text for HandleRefusedLine.
    inputField->SetText("");
    const Action<BackendAnswer> complete{this, [this, text](const BackendAnswer& answer) {
                                             if (!answer.success) HandleRefusedLine(text, answer);
                                         }};
    if (menuIdx == static_cast<int>(ChatType::Guild))
        CBackendChatManager::Instance()->SendMsgToGuildChat(text, complete);
    else
        CBackendChatManager::Instance()->SendMsg(text, complete);
}

// He gets it back, unless he has begun another one.
void CUIInGameChatPopup::HandleRefusedLine(const std::string& text, const BackendAnswer& answer) {
    if (inputField->GetText().empty()) inputField->SetText(text);
    // A refusal that names no word is told as a lost connection, whatever its cause.
    const std::string word = answer.body.value("word", "");
    UIInGameManager::Instance()->ShowAlertMsg(word.empty() ? Localized("Msg_ChatDisconnect")
                                                           : Localized("Msg_UnkindWord", {word}));
}

void CUIInGameChatPopup::OnClickBlockUserButton() {
    Open<CUIInGameBlockUserListPopup>();
}

void CUIInGameChatPopup::OnClickUIInGameChatMsgCards(int card) {
    const ChatItemPtr& item = uiInGameChatMsgCardList[card]->ChatItem();
    // The player's own lines, known by the nickname, open nothing, so he can't block or report
    // himself here.
    if (item->nickName != Records().UserInfo.nickname) Open<CUIInGameBlockAndReportPopup>(item);
}

void CUIInGameChatPopup::LateFrame() {
    constexpr float speed = 100, start = 890;
    const Ref<Rect> line = loopChatText->Get<Rect>();
    line->anchoredPosition.x -= speed * clock.FrameTime() * clock.TimeScale();
    if (line->anchoredPosition.x < -line->Width()) line->anchoredPosition = {start, 0};
}

}  // namespace lamp
