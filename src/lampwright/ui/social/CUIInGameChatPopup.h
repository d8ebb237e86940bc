#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/social/CChatItem.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

// What one player said, with his portrait. It is as high as the text needs.
class UIInGameChatMsgCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<UiFigure> SG;
    Ref<Image> newbieImage;
    Ref<Text> infoText, nickNameText, guildNameText, timeText, msgText;
    Colour publicChatColor{0xB7 / 255.f, 0xB7 / 255.f, 0xB7 / 255.f, 1};
    Colour guildChatColor{0x47 / 255.f, 1, 0x4A / 255.f, 1};

    const Ref<lamp::Button>& Button() const { return button; }
    const ChatItemPtr& ChatItem() const { return chatItem; }
    void Setup(const ChatItemPtr& item);

 private:
    void Dress();
    void FitHeight();
    ChatItemPtr chatItem;
};

// The talk of the world and of the guild. It follows what is said while it is open.
class CUIInGameChatPopup : public FollowingScreen<CTabbedPopup> {
 public:
    enum class ChatType { All = 0, Public = 1, Guild = 2 };

    std::vector<Ref<UIInGameChatMsgCard>> uiInGameChatMsgCardList;
    Ref<TextEntry> inputField;
    Ref<Button> sendButton, blockUserButton;
    Ref<Text> systemChatText, loopChatText;
    Ref<UIEmptyPanel> emptyPanel;

    void OnClickMenuButtons(int idx) override;
    void OnClickSendButton();
    void OnClickBlockUserButton();
    void OnClickUIInGameChatMsgCards(int card);
    void HandleInputFieldValueChanged(std::string text);
    void HandleEnter();
    void HandleChat() { Setup(); }
    void HandleRefusedLine(const std::string& text, const BackendAnswer& answer);

    void Created() override;
    void Setup() override;
    void LateFrame() override;
};

}  // namespace lamp
