/*
 * Shows one line of chat on the main screen: the newest entry the player may see, or a fixed
 * notice when there is none or the chat is cut off. Created subscribes Setup to the chat manager's
 * changes and to a change of language, so the line is chosen afresh each time. Setup hands its
 * choice through HandleChat to Show, which sets text, margins and fade.
 */
#include "lampwright/ui/main/UIInGameChatPanel.h"

#include <ranges>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(UIInGameChatPanel, Component, button, chatText, newbieImage, lineFade)

constexpr float textStart = 70;

void UIInGameChatPanel::Created() {
    button->onClick.Add(this, &UIInGameChatPanel::OnClickButton);
    CBackendChatManager& chat = *CBackendChatManager::Instance();
    for (const auto change : chat.changes) Follow(chat, change, &UIInGameChatPanel::Setup);
    Follow(Texts(), &CStringManager::OnChangeLanguage, &UIInGameChatPanel::Setup);
}

void UIInGameChatPanel::Setup() {
    const Ref<CBackendChatManager> chat = CBackendChatManager::Instance();
    if (chat->HasBrokenOff()) return Show(Localized("Msg_ChatDisconnect"));
    // The list is walked from its back. An entry by a blocked user is passed over for the one
    // before it, while system messages skip that test.
    for (const ChatItemPtr& item : std::views::reverse(chat->recentPublicChatItemList))
        if (item->isSystemMsg || !chat->IsUserBlocked(item->nickName)) return HandleChat(*item);
    Show(Localized("Msg_PutChatting"));
}

void UIInGameChatPanel::HandleChat(const CChatItem& item) {
    if (item.isSystemMsg)
        Show(item.msg);
    else
        Show(item.InShort(), item.isNewbie);
}

void UIInGameChatPanel::Show(const std::string& text, bool isNewbie) {
    chatText->colour = {};
    chatText->text = text;
    newbieImage->Object().SetActive(isNewbie);
    // The badge pushes the text right: with a badge 30 wide the text begins at 100 instead of 70.
    const float left = textStart + (isNewbie ? newbieImage->GetRect()->Width() : 0);
    chatText->GetRect()->SetInsets({.left = left, .right = 15, .top = 5, .bottom = 5});
    // Measured last, since the comparison depends on both the new text and the new insets.
    lineFade->SetActive(chatText->PreferredWidth() > chatText->GetRect()->Width());
}

void UIInGameChatPanel::OnClickButton() {
    OpenScreen(UIInGameManager::Instance()->SubPopupPanel, "UIInGameChatPopup");
}

}  // namespace lamp
