/*
 * Shows the bingo board of the special event and passes its buttons on to EventBingo, which holds
 * the state of the cells, the line and the level. Setup draws everything from that state. A stamp,
 * a line reward or a step to the next level first changes EventBingo, then goes through Changed,
 * which marks the data, asks for a save and draws again. A card remembers whether it was covered,
 * so that it turns only when that changes.
 */
#include "lampwright/ui/events/BingoPanel.h"

#include <ranges>
#include <utility>

#include "engine/motion/Tween.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/features/events/EventBingo.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameBingoCard, Component, coveredImage, rewardPanel, iconImage, countText)
DESCRIBE(CUIInGameSpecialEventPopup_BingoPanel, CUIPanelBase, wordImages, bingoCards, missionText,
         rewardCards, remainRewardCards, nextButton, receiveButton, stampButton)

void UIInGameBingoCard::Setup(int cell) {
    const bool isCovered = !EventBingo::IsStamped(cell), isInLine = EventBingo::IsInLine(cell);
    coveredImage->Object().SetActive(isCovered);
    coveredImage->SetPictureByName(isInLine ? "Ui_Event_2" : "Ui_Event_3");
    rewardPanel->Object().SetActive(!isCovered);
    rewardPanel->SetPictureByName(isInLine ? "BingoLit" : "BingoOpen");
    // The exchange stores the new state and returns the old one. As wasCovered starts as false, a
    // covered cell turns on its first Setup while an open one does not; a later stamp turns it
    // again.
    const bool isTurned = std::exchange(wasCovered, isCovered) != isCovered;
    // The picture and count are set before the early return below, so they are refreshed even when
    // the cell does not turn. Only the first reward is shown.
    if (const auto rewards = EventBingo::CellRewards(cell); !rewards.empty()) {
        ShowPicture(iconImage, AtlasType::IconAtlas, rewards[0].itemData->Icon);
        countText->text = CGameUtils::ToCurrencyString(rewards[0].Count);
    }
    if (!isTurned) return;
    const Ref<Image> face = isCovered ? coveredImage : rewardPanel;
    // The face that is now visible starts with no width and springs open over 0.3 seconds; OutBack
    // runs a little past full width before it settles.
    face->Object().SetLocalScale({0, 1, 1});
    Tween(face, Property::ScaleX, 1, 0.3f).SetEase(Ease::OutBack);
}

void CUIInGameSpecialEventPopup_BingoPanel::Created() {
    using Panel = CUIInGameSpecialEventPopup_BingoPanel;
    stampButton->Button()->onClick.Add(this, &Panel::OnClickStampButton);
    receiveButton->onClick.Add(this, &Panel::OnClickReceiveButton);
    nextButton->Get<Button>()->onClick.Add(this, &Panel::OnClickNextButton);
}

// What is still under covers. Things that are all found stay in the list, with none left.
static std::vector<CRewardDataBase> Remaining() {
    std::vector<CRewardDataBase> remaining;
    for (int cell = 1; cell <= EventBingo::CellCount(); ++cell)
        for (CRewardDataBase reward : EventBingo::CellRewards(cell)) {
            // The reward is a copy, so setting its count to zero leaves the cell's own rewards as
            // they are.
            if (EventBingo::IsStamped(cell)) reward.Count = 0;
            AddTo(remaining, reward);
        }
    return remaining;
}

static bool IsAllFound() {
    // An empty list counts as all found, since all_of is true for no elements.
    return std::ranges::all_of(Remaining(), [](const CRewardDataBase& reward) { return reward.Count < 1; });
}

void CUIInGameSpecialEventPopup_BingoPanel::Setup() {
    // The current level counts as done only once its line reward is received. At level 3 that
    // lights 2 lanterns before and 3 after, because the lanterns are counted from 0.
    const int levelsDone = EventBingo::Level() - !EventBingo::IsLineReceived();
    FillCards(wordImages, std::views::iota(0, Tunables().Bingo_Max_Level), [=](Image& lantern, int level) {
        lantern.SetPictureByName(level < levelsDone ? "FestivalLanternLit" : "FestivalLantern");
    });
    // Cells are numbered from 1, unlike the lanterns above.
    FillCards(bingoCards, std::views::iota(1, EventBingo::CellCount() + 1),
              [](UIInGameBingoCard& card, int cell) { card.Setup(cell); });
    const auto showReward = [](UIRewardCard& card, const CRewardDataBase& reward) { card.Setup(&reward); };
    FillCards(remainRewardCards, Remaining(), showReward);
    FillCards(rewardCards, EventBingo::LineRewards(), showReward);
    if (const CEventBingoRewardData* line = EventBingo::Line())
        missionText->text = Format("{0} / {1}   {2}", EventBingo::Level(), Tunables().Bingo_Max_Level,
                                   Localized(line->TextCode_Name));
    const bool isReceived = EventBingo::IsLineReceived();
    // Receiving and moving on share one state, so exactly one of the two buttons is visible. The
    // receive button stays grey until the line is complete.
    receiveButton->Object().SetActive(!isReceived);
    SetGrey(receiveButton, !EventBingo::IsLineComplete());
    nextButton->Object().SetActive(isReceived);
    nextButton->SetText(Localized(EventBingo::IsLastLevel() ? "Name_BingoReset" : "Name_BingoNext"));
    stampButton->ShowPrice(Items().GetItemData(DataId::EventMini), Localized("Name_OpenBingo"), 1);
    SetGrey(stampButton->Button(), IsAllFound());
}

void CUIInGameSpecialEventPopup_BingoPanel::Changed(float saveAfter) {
    // Set before the save is asked for, so that the change is already marked by then.
    hasChangedData = true;
    SaveInGameData(saveAfter);
    Setup();
}

void CUIInGameSpecialEventPopup_BingoPanel::Save() {
    // The log entry is made before the base class saves.
    CBackendLogManager::Instance()->InsertLog_EventBingo();
    SavingPanel::Save();
}

void CUIInGameSpecialEventPopup_BingoPanel::OnClickStampButton() {
    // While the last stamp still waits to show its reward, further taps are ignored, so no second
    // stamp is paid for meanwhile.
    if (showing.IsRunning()) return;
    if (Items().GetItemCount(Items().GetItemData(DataId::EventMini)) < 1)
        return AlertText("Msg_NotEnoughMaterial");
    const auto rewards = EventBingo::ReceiveEventBingoCardReward();
    // Without rewards there is nothing to save or to show.
    if (rewards.empty()) return;
    Changed(2);
    showing = Start(ShowStamp(rewards));
}

// The cell turns first.
Routine CUIInGameSpecialEventPopup_BingoPanel::ShowStamp(std::vector<CRewardDataBase> rewards) {
    // The turn takes 0.3 seconds, so the open cell can be seen for a moment before the popup
    // covers it. The rewards are taken by value because the caller's list is gone by the time this
    // resumes.
    co_await Seconds(0.45f);
    Open<CUIRewardPopup>()->ShowRewards(rewards);
}

void CUIInGameSpecialEventPopup_BingoPanel::OnClickReceiveButton() {
    const auto rewards = EventBingo::ReceiveEventBingoLineReward();
    if (rewards.empty()) return;
    Changed(0);
    Open<CUIRewardPopup>()->ShowRewards(rewards);
}

void CUIInGameSpecialEventPopup_BingoPanel::OnClickNextButton() {
    using Panel = CUIInGameSpecialEventPopup_BingoPanel;
    // With gifts still under covers the player is asked first; MoveOn then runs only on
    // confirmation.
    if (IsAllFound()) return MoveOn();
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_HaveRemainReward")))
        popup->SetConfirm("", {this, &Panel::MoveOn})->SetClose("", {});
}

void CUIInGameSpecialEventPopup_BingoPanel::MoveOn() {
    // If the level does not change, nothing is saved or drawn again.
    if (EventBingo::MoveNextBingoLevel()) Changed(0);
}

}  // namespace lamp
