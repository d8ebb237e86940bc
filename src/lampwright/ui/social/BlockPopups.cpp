/*
 * Lets the player block, unblock or report the writer of a chat line, and lists the blocked
 * players so that they can be unblocked there. The popups keep no block list of their own:
 * CBackendChatManager holds it, and Setup reads it again after a change. Blocking and reporting
 * answer through a callback, while unblocking returns its result directly. Both a block and an
 * unblock that succeed end in TellAndRedraw, which refreshes the places where chat is shown.
 */
#include "lampwright/ui/social/BlockPopups.h"

#include "engine/base/Strings.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/social/CUIInGameChatPopup.h"

namespace lamp {

DESCRIBE(CUIInGameBlockAndReportPopup, CBasicPopup, chatText, blockButton, unblockButton, reportButton)
DESCRIBE(UIInGameBlockUserCard, Component, nicknameText, unblockButton)
DESCRIBE(CUIInGameBlockUserListPopup, CBasicPopup, uiInGameBlockUserCardList, emptyPanel)

static void TellAndRedraw(const char* message) {
    // The chat popup is redrawn only if it is open. The main screen's chat panel is redrawn in any
    // case, so InGamePanel must exist by now.
    if (const auto talk = CPopupManager::Instance()->GetOpenedPopupByName<CUIInGameChatPopup>())
        talk->Setup();
    UIInGameManager::Instance()->InGamePanel->SetupChatPanel();
    AlertText(message);
}

// Used by both popups. On failure nothing is said or redrawn, and the false result lets the list
// popup leave its cards alone.
static bool Unblock(const std::string& nickname) {
    if (!CBackendChatManager::Instance()->UnblockUser(nickname)) return false;
    TellAndRedraw("Msg_CancleBlock");
    return true;
}

void CUIInGameBlockAndReportPopup::Created() {
    using Popup = CUIInGameBlockAndReportPopup;
    blockButton->onClick.Add(this, &Popup::OnClickBlockButton);
    unblockButton->onClick.Add(this, &Popup::OnClickUnblockButton);
    reportButton->onClick.Add(this, &Popup::OnClickReportButton);
    CBasicPopup::Created();
}

void CUIInGameBlockAndReportPopup::Setup(const ChatItemPtr& item) {
    // Kept because the click handlers act on this line later and call Setup with it again.
    chatItem = item;
    chatText->text = item->InShort();
    const bool isBlocked = CBackendChatManager::Instance()->IsUserBlocked(item->nickName);
    blockButton->Object().SetActive(!isBlocked);
    unblockButton->Object().SetActive(isBlocked);
}

void CUIInGameBlockAndReportPopup::OnClickBlockButton() {
    const auto show = [this](bool success) {
        if (success) TellAndRedraw("Msg_Blocked");
        // Also after a refusal, so that the buttons follow the manager's list whatever the answer
        // was.
        Setup(chatItem);
    };
    CBackendChatManager::Instance()->BlockUser(chatItem->nickName, {this, show});
}

void CUIInGameBlockAndReportPopup::OnClickUnblockButton() {
    Unblock(chatItem->nickName);
    Setup(chatItem);
}

void CUIInGameBlockAndReportPopup::OnClickReportButton() {
    const auto end = [this](bool success) {
        // After a failure the popup stays open with the same line.
        if (!success) return;
        AlertText("Msg_ReportComplete");
        CPopupManager::Instance()->ClosePopup(this);
    };
    CBackendChatManager::Instance()->ReportUser(*chatItem, {this, end});
}

void CUIInGameBlockUserListPopup::Setup() {
    const auto& blocked = CBackendChatManager::Instance()->blockUserDataList;
    FillCards(
        uiInGameBlockUserCardList, blocked,
        [](UIInGameBlockUserCard& card, const std::string& nickname) { card.nicknameText->text = nickname; });
    ListenToEach(uiInGameBlockUserCardList, this, &CUIInGameBlockUserListPopup::OnClickUnblockButton);
    emptyPanel->Show(blocked.empty());
}

void CUIInGameBlockUserListPopup::OnClickUnblockButton(int card) {
    // The card keeps no record beside its text, so the nickname shown is also the key to unblock
    // by. Adding anything to that text in Setup would break this.
    if (Unblock(uiInGameBlockUserCardList[card]->nicknameText->text)) Setup();
}

}  // namespace lamp
