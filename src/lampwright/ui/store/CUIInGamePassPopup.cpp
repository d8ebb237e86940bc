/*
 * Shows the passes in tabs and hands out their rewards. The popup gives its tab to a single panel,
 * which adds the choice remembered for that tab to the first pass of the group; the resulting
 * number finds both the pass and the shop item that opens its premium track. Events of the pass
 * manager drive the redrawing: progress rewrites one text, while changed rewards fill the panel
 * and the red dots of the tabs again. The three ways to claim share one path, Receive.
 */
#include "lampwright/ui/store/CUIInGamePassPopup.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPassData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/events/DailyNotice.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

DESCRIBE(UIInGamePassCard, Component, freeRewardItemCard, premiumRewardItemCard, premiumRewardLockPanel,
         processText)
DESCRIBE(CUIInGamePassPopup_PassPanel, CUIPanelBase, menuButtons, track, nameText, processText, noticeText,
         premiumCardImage, uiInGamePassCardList, purchaseButton, purchaseCostText, receiveAllButton)
DESCRIBE(CUIInGamePassPopup, CTabbedPopup, passPanel)

// Passes that share a tab, one button each; in the order of the tabs.
struct PassGroup {
    // Both ends belong to the group. The numbers between them must be consecutive passes, since
    // code here counts from one to the other.
    PassType first, last;
};
// The index of the tab is used here directly, so a tab that is added or moved needs the same
// change in this table.
static constexpr PassGroup groups[] = {
    {PassType::DailyAccess, PassType::DailyAccess}, {PassType::DailyKillMonster, PassType::DailyKillMonster},
    {PassType::Level1, PassType::Level10},          {PassType::Level11, PassType::Level20},
    {PassType::Level21, PassType::Level30},         {PassType::Level31, PassType::Level40},
    {PassType::Stage1, PassType::Stage10},
};

static std::vector<int> PassesOf(const PassGroup& group) {
    std::vector<int> passes;
    // Where first equals last this gives one pass; Level1 to Level10 gives ten.
    for (int pass = static_cast<int>(group.first); pass <= static_cast<int>(group.last); ++pass)
        passes.push_back(pass);
    return passes;
}

// What a pass has reached or asks for, as that is counted.
static std::string ReachText(int passType, double reach) {
    const auto pass = static_cast<PassType>(passType);
    const int count = ToInt(reach);
    // The division is between integers and drops the rest: a count of 150 gives 2.
    if (pass == PassType::DailyAccess) return Localized("Name_Mins", {ToText(count / 60)});
    if (pass == PassType::DailyKillMonster) return Localized("Name_Foes", {ToText(count)});
    // Rests on the stage passes having the highest numbers. What gets past this test is shown as a
    // level.
    if (pass >= PassType::Stage1) return Charts().ConvertStageToStringFormat(count);
    return Format("Lv.{0}", count);
}

void UIInGamePassCard::Setup(const CPassData& step, const CInGamePassData& pass) {
    processText->text = ReachText(step.Pass_Type, step.Complete_Value);
    const bool isOwned = pass.IsPremiumOwned();
    premiumRewardLockPanel->Object().SetActive(!isOwned);
    // Serves both tracks. The number of the track is also the place of its reward in the step's
    // lists, and at() throws if a list is too short for it.
    const auto show = [&](UIRewardItemCard& card, PassTrack track, bool isOpen) {
        const auto place = static_cast<size_t>(track);
        if (const CItemDataBase* item = Items().GetItemData(step.Reward_Ids.at(place)))
            card.Setup(item, step.Reward_Value.at(place));
        // isOpen keeps both marks off the premium reward until that track is owned, whatever the
        // pass says of the step.
        card.SetActiveRedDot(isOpen && pass.IsWaiting(step, track));
        card.SetActiveReceivedPanel(isOpen && pass.IsTaken(step, track));
    };
    show(*freeRewardItemCard, PassTrack::Free, true);
    show(*premiumRewardItemCard, PassTrack::Premium, isOwned);
}

void CUIInGamePassPopup_PassPanel::Created() {
    // Needed before the first Setup, which reads the choice of its group. The new entries are
    // zero, so each group begins with its first pass.
    chosen.resize(std::size(groups));
    purchaseButton->onClick.Add(this, &CUIInGamePassPopup_PassPanel::OnClickPurchaseButton);
    receiveAllButton->onClick.Add(this, &CUIInGamePassPopup_PassPanel::OnClickReceiveAllButton);
    // Progress gets a handler of its own that changes only a text, so that counting doesn't fill
    // all the cards again; the event for rewards runs the whole Setup.
    Follow(Passes(), &CPassManager::OnChangePass, &CUIInGamePassPopup_PassPanel::HandleChangePass);
    Follow(Passes(), &CPassManager::OnChangePassReward, &CUIInGamePassPopup_PassPanel::Setup);
}

void CUIInGamePassPopup_PassPanel::Setup() {
    SetupMenuButtons();
    // Tab 3 begins at Level11, so a choice of 4 there leads to Level15.
    const int passType = static_cast<int>(groups[group].first) + chosen[group];
    curInGamePassData = Passes().GetInGamePassData(passType);
    shopItemData = dynamic_cast<const CShopItemData*>(Items().GetItemData(passType));
    // The cast gives null for a missing item and for one of another type. All that follows uses
    // both pointers, so it must stay below this check; the menu buttons are already set and still
    // let the player choose another pass.
    if (!curInGamePassData || !shopItemData) return;
    // Only the first two groups hold a single pass, and both are daily. A lone pass of another
    // sort would get the daily notice too.
    const bool isDaily = PassesOf(groups[group]).size() == 1;
    nameText->text = Localized(shopItemData->TextCode_Name);
    noticeText->text = isDaily ? DailyNotice() : "";
    premiumCardImage->SetPictureByName(shopItemData->Icon + "_premium");
    purchaseButton->Object().SetActive(!curInGamePassData->IsPremiumOwned());
    purchaseCostText->text = CIAPManager::Instance()->GetPrice(shopItemData->Product_Name);
    ShowProgress();
    FillCards(uiInGamePassCardList, curInGamePassData->PassDataList,
              [this](UIInGamePassCard& card, const CPassData* step) {
                  using Panel = CUIInGamePassPopup_PassPanel;
                  card.Setup(*step, *curInGamePassData);
                  card.freeRewardItemCard->Button()->onClick.Add(this, &Panel::OnClickFreeReward);
                  card.premiumRewardItemCard->Button()->onClick.Add(this, &Panel::OnClickPremiumReward);
              });
    const auto type = static_cast<PassType>(passType);
    // With the same pass at both ends the question is about this one alone.
    SetGrey(receiveAllButton, !Passes().CanReceiveReward(type, type));
}

void CUIInGamePassPopup_PassPanel::SetupMenuButtons() {
    const std::vector<int> passes = PassesOf(groups[group]);
    const bool isChoice = passes.size() > 1;
    // The first button is reached even for a group of one, so the list must not be empty. Hiding
    // its parent hides the whole row.
    menuButtons[0]->Object().Parent()->SetActive(isChoice);
    // Leaves 90 at the top for the row of buttons, or gives that room to the steps when the row is
    // hidden.
    track->SetInsets({.top = isChoice ? 90.f : 0, .bottom = 130});
    FillCards(menuButtons, passes, [](UIInGameMenuButton& button, int pass) {
        const auto type = static_cast<PassType>(pass);
        button.SetText(Localized("ShopItem_Name_" + ToText(pass)));
        button.SetActiveRedDot(Passes().CanReceiveReward(type, type));
    });
    ListenToEach(menuButtons, this, &CUIInGamePassPopup_PassPanel::OnClickMenuButtons);
    ShowChoice(menuButtons, chosen[group]);
}

void CUIInGamePassPopup_PassPanel::ShowProgress() {
    const CInGamePassData& pass = *curInGamePassData;
    // Needs at least one step, and takes the last as the highest. With a last step of 100, a count
    // of 130 is shown as 100.
    const double last = pass.PassDataList.back()->Complete_Value;  // it goes on counting
    processText->text =
        Format("{0} : {1}", Localized("Name_Progress"),
               ReachText(pass.PassData->Pass_Type, std::min(pass.UserPassDetailData->Process, last)));
}

void CUIInGamePassPopup_PassPanel::OnClickMenuButtons(int idx) {
    // Goes back to the top only for another pass; a tap on the one already shown keeps the place
    // in the list.
    if (std::exchange(chosen[group], idx) != idx) track->GetBelow<ScrollView>()->Rewind();
    Setup();
}

// A step that was completed draws everything anew.
void CUIInGamePassPopup_PassPanel::HandleChangePass(const InGamePassDataPtr& pass) {
    // Compares pointers, so progress on a pass that isn't on show changes nothing here.
    if (pass == curInGamePassData) ShowProgress();
}

void CUIInGamePassPopup_PassPanel::Receive(bool (CPassManager::*receive)(const InGamePassDataPtr&, Drops&)) {
    Drops rewards;
    Rewards gained;
    // The caller chooses the tracks by the method it passes in. When that returns false, nothing
    // is added, saved or shown.
    if (!(Passes().*receive)(curInGamePassData, rewards)) return;
    // The goods are added before the save so that it includes them, and the popup shows what
    // AddItems put into gained, not the list that went in.
    Items().AddItems(rewards, &gained);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Open<CUIRewardPopup>()->ShowRewards(gained);
}

void CUIInGamePassPopup_PassPanel::OnClickPurchaseButton() {
    if (!shopItemData) return;
    // Captures the number of the pass and not the panel, so the purchase still reaches the right
    // pass if another one is on show by the time it completes.
    Sell(*shopItemData, Amount::One,
         {&Passes(), [pass = shopItemData->Data_Id] { Passes().HandlePremiumBought(pass); }});
}

void CUIInGamePassPopup::Created() {
    FollowingScreen::Created();
    // The panel follows the same event for itself; this one is for the dots on the tabs.
    Follow(Passes(), &CPassManager::OnChangePassReward, &CUIInGamePassPopup::HandleChangePassReward);
}

void CUIInGamePassPopup::Setup() {
    // Set before the base does its Setup, because the panel works out its pass from this.
    passPanel->group = menuIdx;
    FollowingScreen::Setup();
}

bool CUIInGamePassPopup::HasRedDot(int tab) const {
    // Asks about the whole range of the tab, so one waiting reward in a group of ten is enough.
    return Passes().CanReceiveReward(groups[tab].first, groups[tab].last);
}

}  // namespace lamp
