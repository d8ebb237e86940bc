/*
 * Declares a tabbed popup with one panel for commemorative gifts and one for first payment gifts.
 * Both panels keep a row of cards built on GiftCard, pass the number of a tapped card to
 * OnClickReceiveButtons, and have a button of their own for taking all at once. The popup keeps no
 * gifts itself: when they change, HandleChangeGift redoes the menu buttons, and HasRedDot answers
 * for a tab.
 */
#pragma once
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A gift with its rewards and the button that claims it.
class GiftCard : public Component {
 public:
    std::vector<Ref<UIRewardItemCard>> arrUIRewardItemCards;
    // Written as lamp::Button because the method Button below hides the type's plain name inside
    // this class.
    Ref<lamp::Button> receiveButton;
    const CGiftData* giftData = nullptr;

    const Ref<lamp::Button>& Button() const { return receiveButton; }

 protected:
    void ShowRewards(const CGiftData* gift);
};

class UIInGameCommemorativeGiftCard : public GiftCard {
 public:
    Ref<Text> nameText, descText;
    Ref<Rect> receivedPanel;

    void Setup(const CGiftData* gift);
};

// A day since the first payment.
class UIInGameFirstPaymentCard : public GiftCard {
 public:
    Ref<Text> dayText;

    void Setup(const CGiftData* gift);
};

class CUIInGameGiftPopup_CommemorativePanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameCommemorativeGiftCard>> uiInGameCommemorativeGiftCards;
    Ref<Button> receiveAllButton;

    void Created() override;
    void Setup() override;
    void OnClickReceiveButtons(int card);
    void OnClickReceiveAllButton();
};

// Locked until something was paid for. A tap on any open day takes all that are.
class CUIInGameGiftPopup_FirstPaymentPanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameFirstPaymentCard>> arrUIInGameFirstPaymentCards;
    Ref<Button> receiveAllButton, shopButton;
    Ref<Rect> lockPanel;

    void Created() override;
    void Setup() override;
    void OnClickReceiveButtons(int card);
    void OnClickReceiveAllButton();
    void OnClickShopButton();

 private:
    void ReturnFrom(const Ref<CBasicPopup>& shop);
};

class CUIInGameGiftPopup : public FollowingScreen<CTabbedPopup> {
 public:
    void Created() override;
    // Asks for the menu buttons alone, not for Setup, so it doesn't redraw the cards.
    void HandleChangeGift() { SetupMenuButtons(); }

 protected:
    bool HasRedDot(int tab) const override;
};

}  // namespace lamp
