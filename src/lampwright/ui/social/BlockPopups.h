/*
 * Declares the popup for a single chat line, the card for one blocked player and the popup that
 * lists such cards. The first must be given a chat line, while the list fetches its own content.
 */
#pragma once
#include "lampwright/social/CChatItem.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

// What one may do about another player's line.
class CUIInGameBlockAndReportPopup : public CBasicPopup {
 public:
    Ref<Text> chatText;
    Ref<Button> blockButton, unblockButton, reportButton;

    void Setup(const ChatItemPtr& item);
    void OnClickBlockButton();
    void OnClickUnblockButton();
    void OnClickReportButton();

    using CBasicPopup::Setup;
    void Created() override;

 private:
    // The click handlers dereference it, so Setup with a line must come before any click.
    ChatItemPtr chatItem;
};

class UIInGameBlockUserCard : public Component {
 public:
    Ref<Text> nicknameText;
    Ref<lamp::Button> unblockButton;

    const Ref<lamp::Button>& Button() const { return unblockButton; }
};

// Whom the player doesn't hear.
class CUIInGameBlockUserListPopup : public CBasicPopup {
 public:
    // A card's place here is the index that OnClickUnblockButton gets.
    std::vector<Ref<UIInGameBlockUserCard>> uiInGameBlockUserCardList;
    Ref<UIEmptyPanel> emptyPanel;

    void OnClickUnblockButton(int card);

    void Setup() override;
};

}  // namespace lamp
