#include "lampwright/ui/main/UIInGameChatPanel.h"

#include <ranges>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(UIInGameChatPanel, Component, button, chatText, newbieImage, lineFade)

constexpr float textStart = 70;

void UIInGameChatPanel::Init() {
    if (std::exchange(bInitialized, true)) return;
    button->onClick.Add(this, &UIInGameChatPanel::OnClickButton);
    CBackendChatManager& chat = *CBackendChatManager::Instance();
    Follow(chat, &CBackendChatManager::OnJoinChannelCallback, &UIInGameChatPanel::Setup);
    Follow(chat, &CBackendChatManager::OnChatMessageCallback, &UIInGameChatPanel::Setup);
    Follow(chat, &CBackendChatManager::OnLeaveChannelCallback, &UIInGameChatPanel::HandleLeaveChannel);
    Follow(Texts(), &CStringManager::OnChangeLanguage, &UIInGameChatPanel::Setup);
    newbieImage->Object().SetActive(false);
    chatText->text = Localized("Msg_PutChatting");
}

void UIInGameChatPanel::Setup() {
    Init();
    const Ref<CBackendChatManager> chat = CBackendChatManager::Instance();
    for (const ChatItemPtr& item : std::views::reverse(chat->recentPublicChatItemList))
        if (item->isSystemMsg || !chat->IsUserBlocked(item->nickName)) return HandleChat(*item);
}

void UIInGameChatPanel::HandleChat(const CChatItem& item) {
    chatText->colour = {};
    chatText->text = item.isSystemMsg ? item.msg : item.InShort();
    const bool isNewbie = item.isNewbie && !item.isSystemMsg;
    newbieImage->Object().SetActive(isNewbie);
    const float left = textStart + (isNewbie ? newbieImage->GetRect()->Width() : 0);
    chatText->GetRect()->SetInsets({.left = left, .right = 15, .top = 5, .bottom = 5});
    lineFade->SetActive(chatText->PreferredWidth() > chatText->GetRect()->Width());
}

void UIInGameChatPanel::HandleLeaveChannel() {
    if (!CBackendChatManager::Instance()->IsChatConnect(ChatKind::Public))
        chatText->text = Localized("Msg_ChatDisconnect");
}

void UIInGameChatPanel::OnClickButton() {
    OpenScreen(UIInGameManager::Instance()->SubPopupPanel, "UIInGameChatPopup");
}

}  // namespace lamp
