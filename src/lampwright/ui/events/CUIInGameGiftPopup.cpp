/*
 * Shows two kinds of gifts, commemorative ones and those that follow a first payment, and hands
 * them out. Both panels fill their cards from InGameGiftManager and share GiftCard for the reward
 * icons and Grant for adding, saving and showing what was received. They differ in the tap: a
 * commemorative card takes its own gift, while a due payment day takes all that are due. The
 * payment panel also leads to the shop and brings the player back afterwards.
 */
#include "lampwright/ui/events/CUIInGameGiftPopup.h"

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(GiftCard, Component, arrUIRewardItemCards, receiveButton)
DESCRIBE(UIInGameCommemorativeGiftCard, GiftCard, nameText, descText, receivedPanel)
DESCRIBE(UIInGameFirstPaymentCard, GiftCard, dayText)
DESCRIBE(CUIInGameGiftPopup_CommemorativePanel, CUIPanelBase, uiInGameCommemorativeGiftCards,
         receiveAllButton)
DESCRIBE(CUIInGameGiftPopup_FirstPaymentPanel, CUIPanelBase, arrUIInGameFirstPaymentCards, receiveAllButton,
         shopButton, lockPanel)
DESCRIBE(CUIInGameGiftPopup, CTabbedPopup)

static Ref<InGameGiftManager> Gifts() {
    return InGameGiftManager::Instance();
}

void GiftCard::ShowRewards(const CGiftData* gift) {
    // Kept for the tap handlers, which get only a card's place in the list and find the gift
    // through this pointer.
    giftData = gift;
    // Ids and values are paired by place, so the shorter list decides: 3 ids with 2 values show 2
    // cards, and the rest are hidden.
    const size_t count = std::min(gift->Reward_Ids.size(), gift->Reward_Values.size());
    for (size_t i = 0; i < arrUIRewardItemCards.size(); ++i) {
        UIRewardItemCard& card = *arrUIRewardItemCards[i];
        card.Object().SetActive(i < count);
        if (i >= count) continue;
        card.Setup(Items().GetItemData(gift->Reward_Ids[i]), gift->Reward_Values[i]);
        card.SetActiveRedDot(InGameGiftManager::IsDue(*gift));
        card.SetActiveReceivedPanel(InGameGiftManager::IsReceived(*gift));
    }
    SetGrey(receiveButton, !InGameGiftManager::IsDue(*gift));
}

void UIInGameCommemorativeGiftCard::Setup(const CGiftData* gift) {
    ShowRewards(gift);
    nameText->text = Localized(gift->TextCode_Name);
    descText->text = Localized(gift->TextCode_Desc);
    // The panel and the button take turns: exactly one of them is visible. A gift that is neither
    // due nor received keeps its button, which ShowRewards has greyed.
    receivedPanel->Object().SetActive(InGameGiftManager::IsReceived(*gift));
    receiveButton->Object().SetActive(!InGameGiftManager::IsReceived(*gift));
}

void UIInGameFirstPaymentCard::Setup(const CGiftData* gift) {
    ShowRewards(gift);
    dayText->text = Localized("Name_Day", {ToText(gift->Gift_Index)});
    // Here the button stays in place after receipt and only its label changes.
    receiveButton->Get<UILabelButton>()->SetText(
        Localized(InGameGiftManager::IsReceived(*gift) ? "Name_Received" : "Name_Receive"));
}

// Call this only after the manager has agreed to the receipt, since it adds whatever it is given.
// The save comes before the popup and happens even when gained is empty; only the popup is left
// out then.
static void Grant(const Drops& rewards) {
    Rewards gained;
    Items().AddItems(rewards, &gained);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    if (!gained.empty()) Open<CUIRewardPopup>()->ShowRewards(gained);
}

void CUIInGameGiftPopup_CommemorativePanel::Created() {
    receiveAllButton->onClick.Add(this, &CUIInGameGiftPopup_CommemorativePanel::OnClickReceiveAllButton);
}

void CUIInGameGiftPopup_CommemorativePanel::Setup() {
    FillCards(uiInGameCommemorativeGiftCards, InGameGiftManager::GiftsOf(GiftType::Commemorative),
              [](UIInGameCommemorativeGiftCard& card, const CGiftData* gift) { card.Setup(gift); });
    ListenToEach(uiInGameCommemorativeGiftCards, this,
                 &CUIInGameGiftPopup_CommemorativePanel::OnClickReceiveButtons);
    SetGrey(receiveAllButton, !Gifts()->canReceiveCommemorativeReward);
}

void CUIInGameGiftPopup_CommemorativePanel::OnClickReceiveButtons(int card) {
    Drops rewards;
    // The manager decides whether the gift may be taken. On a refusal nothing is added or saved,
    // and the cards stay as they are.
    if (!Gifts()->ReceiveCommemorativeReward(*uiInGameCommemorativeGiftCards[card]->giftData, rewards))
        return;
    Grant(rewards);
    Setup();
}

void CUIInGameGiftPopup_CommemorativePanel::OnClickReceiveAllButton() {
    Drops rewards;
    if (!Gifts()->ReceiveAllCommemorativeReward(rewards)) return;
    Grant(rewards);
    Setup();
}

void CUIInGameGiftPopup_FirstPaymentPanel::Created() {
    receiveAllButton->onClick.Add(this, &CUIInGameGiftPopup_FirstPaymentPanel::OnClickReceiveAllButton);
    shopButton->onClick.Add(this, &CUIInGameGiftPopup_FirstPaymentPanel::OnClickShopButton);
}

void CUIInGameGiftPopup_FirstPaymentPanel::Setup() {
    // Has to run before the cards are filled, so that they are drawn from the days as just begun.
    // It saves only when the call reports true, not at each redraw.
    if (Gifts()->BeginFirstPaymentDays()) Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    FillCards(arrUIInGameFirstPaymentCards, InGameGiftManager::GiftsOf(GiftType::FirstPayment),
              [](UIInGameFirstPaymentCard& card, const CGiftData* day) { card.Setup(day); });
    ListenToEach(arrUIInGameFirstPaymentCards, this,
                 &CUIInGameGiftPopup_FirstPaymentPanel::OnClickReceiveButtons);
    SetGrey(receiveAllButton, !Gifts()->canReceiveFirstPaymentReward);
    // The lock covers the panel until a payment has been made.
    lockPanel->Object().SetActive(!InGameGiftManager::HasPaid());
}

void CUIInGameGiftPopup_FirstPaymentPanel::OnClickReceiveButtons(int card) {
    // The tapped card only opens the way; the receipt covers every due day. A tap on a day that is
    // not due does nothing.
    if (InGameGiftManager::IsDue(*arrUIInGameFirstPaymentCards[card]->giftData)) OnClickReceiveAllButton();
}

void CUIInGameGiftPopup_FirstPaymentPanel::OnClickReceiveAllButton() {
    Drops rewards;
    if (!Gifts()->ReceiveAllFirstPaymentReward(rewards)) return;
    Grant(rewards);
    Setup();
}

void CUIInGameGiftPopup_FirstPaymentPanel::OnClickShopButton() {
    const Ref<CBasicPopup> shop = OpenScreen(UIInGameManager::Instance()->SubPopupPanel, "UIInGameShopPopup");
    // If no shop opened, the gift popup stays open, as there would be no closing to return from.
    if (!shop) return;
    // The way back is set before this popup closes, so the shop already holds it when the player
    // leaves.
    ReturnFrom(shop);
    GetAbove<CUIInGameGiftPopup>()->OnClickCloseButton();
}

// Only on the road: a fight that the shop was left for comes first.
void CUIInGameGiftPopup_FirstPaymentPanel::ReturnFrom(const Ref<CBasicPopup>& shop) {
    // If the shop closes outside Stage_Normal, the callback sets itself again on the same shop and
    // waits for its next closing. Only a closing in Stage_Normal opens the gift popup, and the
    // callback is not renewed then.
    shop->OnClosePopup = {this, [this, shop] {
                              if (InGameSceneManager::Instance()->CurInGameType == InGameType::Stage_Normal)
                                  Open<CUIInGameGiftPopup>();
                              else
                                  ReturnFrom(shop);
                          }};
}

void CUIInGameGiftPopup::Created() {
    FollowingScreen::Created();
    // A change in the gifts reaches the tab buttons through this; the panels redraw their own
    // cards after a receipt.
    Follow(*Gifts(), &InGameGiftManager::OnChangeGift, &CUIInGameGiftPopup::HandleChangeGift);
}

bool CUIInGameGiftPopup::HasRedDot(int tab) const {
    return tab == 0 ? Gifts()->canReceiveCommemorativeReward : Gifts()->canReceiveFirstPaymentReward;
}

}  // namespace lamp
