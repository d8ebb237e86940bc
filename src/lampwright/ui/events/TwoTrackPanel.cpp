/*
 * Draws a board of steps with a free and a premium gift each, from what the derived class returns
 * by Steps and Pass. Claiming and opening go through its Receive and OpenNext, which change the
 * records; this code then saves them and calls Setup to draw the board anew. ShowPanel only
 * chooses how far the list is scrolled.
 */
#include "lampwright/ui/events/TwoTrackPanel.h"

#include <algorithm>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

DESCRIBE(UITwoTrackCard, Component, processText, freeRewardCard, premiumRewardCard, premiumLockPanel,
         openButton)
DESCRIBE(TwoTrackPanel, CUIPanelBase, listPanel, cards, lastCard, premiumPassIconImage, purchaseButton,
         premiumCostText, receiveAllButton)

static void ShowGift(UIRewardItemCard& card, const TwoTrackStep::Gift& gift) {
    card.Setup(gift.item, gift.count);
    card.SetActiveRedDot(gift.isDue);
    card.SetActiveReceivedPanel(gift.isReceived);
}

void UITwoTrackCard::Setup(const TwoTrackStep& step, bool hasPass) {
    processText->text = step.name;
    ShowGift(*freeRewardCard, step.free);
    ShowGift(*premiumRewardCard, step.premium);
    premiumLockPanel->Object().SetActive(!hasPass);
    openButton->Object().SetActive(step.isNext);
    openButton->ShowPrice(Items().GetItemData(DataId::Jewel), Localized("Name_OpenInAdvance"),
                          Tunables().OpenPassCost);
}

bool TwoTrackPanel::HasPass() const {
    return Items().GetItemCount(Pass()) > 0;
}

void TwoTrackPanel::Setup() {
    std::vector<TwoTrackStep> steps = Steps();
    // Without steps there is no last one to show, and the panel stays as it was.
    if (steps.empty()) return;
    lastCard->Setup(steps.back(), HasPass());
    // The last step has its own card, so it is taken out before the list is filled: of 30 steps,
    // 29 go into the list.
    steps.pop_back();
    FillCards(cards, steps,
              [this](UITwoTrackCard& card, const TwoTrackStep& step) { card.Setup(step, HasPass()); });
    const auto listen = [this](const UITwoTrackCard& card) {
        card.freeRewardCard->Button()->onClick.Add(this, &TwoTrackPanel::OnClickReceiveFreeRewardButton);
        card.premiumRewardCard->Button()->onClick.Add(this,
                                                      &TwoTrackPanel::OnClickReceivePremiumRewardButton);
        card.openButton->Button()->onClick.Add(this, &TwoTrackPanel::OnClickOpenNextButton);
    };
    for (const auto& card : cards) listen(*card);
    listen(*lastCard);
    receiveAllButton->onClick.Add(this, &TwoTrackPanel::OnClickReceiveAllButton);
    purchaseButton->onClick.Add(this, &TwoTrackPanel::OnClickPurchaseButton);

    // The steps are fetched again because the last one was removed above, and its gifts count for
    // the button too. A premium gift that is due counts only with the pass.
    steps = Steps();
    SetGrey(receiveAllButton, std::ranges::none_of(steps, [this](const TwoTrackStep& step) {
                return step.free.isDue || (step.premium.isDue && HasPass());
            }));
    purchaseButton->Object().SetActive(Pass() && !HasPass());
    if (!Pass()) return;
    premiumCostText->text = CIAPManager::Instance()->GetPrice(Pass()->Product_Name);
    ShowPicture(premiumPassIconImage, AtlasType::IconAtlas, Pass()->Icon);
}

void TwoTrackPanel::ShowPanel() {
    CUIPanelBase::ShowPanel();
    const std::vector<TwoTrackStep> steps = Steps();
    const auto isNew = [](const TwoTrackStep& step) { return step.free.isDue || step.isNext; };
    // If no step is due or can be opened, this is the number of steps, and the list scrolls to its
    // end.
    const auto first = std::ranges::find_if(steps, isNew) - steps.begin();
    const Ref<Rect> content = listPanel->content;
    Rebuild(content);
    const float most = std::max(content->Width() - listPanel->Get<Rect>()->Width(), 0.f);
    // With 20 cards in a content 2000 wide and a view of 600, one card takes 100 and the scroll
    // ends at 1400. If the step at index 5 is the first, the content moves to -400, which keeps
    // one earlier card in view. Index 0 would give a negative distance and is held at 0.
    const float one = content->Width() / static_cast<float>(std::max<size_t>(cards.size(), 1));
    content->anchoredPosition.x = -std::clamp(one * static_cast<float>(first - 1), 0.f, most);
}

void TwoTrackPanel::Show(const Rewards& rewards) {
    if (rewards.empty()) return;
    // Receive has only queued its changes, so they are written at once, before the rewards are
    // shown.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Open<CUIRewardPopup>()->ShowRewards(rewards);
    Setup();
}

void TwoTrackPanel::OnClickOpenNextButton() {
    const CItemDataBase* jewel = Items().GetItemData(DataId::Jewel);
    const double price = Tunables().OpenPassCost;
    if (Items().GetItemCount(jewel) < price) return AlertText("Msg_NotEnoughMaterial");
    // The jewels are taken only after the step has really opened, and both changes are then saved
    // together.
    if (!OpenNext()) return;
    Items().AddItem(jewel, -price);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Setup();
}

void TwoTrackPanel::OnClickPurchaseButton() {
    // Needs a pass to exist; Setup hides the purchase button when there is none.
    Sell(*Pass(), Amount::One, {this, &TwoTrackPanel::Setup});
}

}  // namespace lamp
