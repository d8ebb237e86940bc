/*
 * Lists an event's missions and hands out their rewards. The missions belong to the event that
 * OfEvent returns; Setup lays them out in the order of its list, so the index of a tapped card
 * finds its mission again. Both ways of claiming end in Show, which saves, opens the reward popup
 * and draws the tab anew.
 */
#include "lampwright/ui/events/EventMissionTab.h"

#include <algorithm>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/OwnedEntries.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "lampwright/ui/main/QuestShortcuts.h"

namespace lamp {

DESCRIBE(UIInGameEventMissionCard, MissionCard, uiRewardItemCards)
DESCRIBE(EventMissionTab, CUIPanelBase, uiInGameEventMissionCardList, receiveAllButton)

static bool HasShortcut(ProgressType type) {
    return type == ProgressType::Summon || type == ProgressType::ClearContents ||
           type == ProgressType::EnterContents;
}

void UIInGameEventMissionCard::Setup(const InGameEventMissionData& mission) {
    const CEventMissionData& row = *mission.eventMissionData;
    const CUserMissionDetailData& entry = *mission.userMissionDetailData;
    const bool isDue = mission.CanReceive(), isReceived = mission.IsReceived();
    ShowTask(row.TextCode_Name, entry.CompleteCount, row.Complete_Value);
    // The shortcut is offered while the mission is neither due nor received, and just for the
    // kinds HasShortcut names.
    Show(entry.ProgressValue, row.Progress_Value, isDue, isReceived,
         !isDue && !isReceived && HasShortcut(row.Progress_Type));
    std::vector<CDropItemData> rewards;
    // Ids and values pair up by index, and the surplus of a longer list is left out: 3 ids with 2
    // values give 2 rewards.
    for (size_t i = 0; i < std::min(row.Reward_Ids.size(), row.Reward_Values.size()); ++i)
        AddTo(rewards, Items().GetItemData(row.Reward_Ids[i]), row.Reward_Values[i]);
    FillCards(uiRewardItemCards, rewards, [=](UIRewardItemCard& card, const CDropItemData& reward) {
        card.Setup(&reward);
        card.SetActiveReceivedPanel(isReceived);
    });
}

void EventMissionTab::Created() {
    receiveAllButton->onClick.Add(this, &EventMissionTab::OnClickReceiveAllButton);
    Follow(OfEvent(), &EventWithMissions::OnChangeMission, &EventMissionTab::HandleChangeMission);
}

void EventMissionTab::Setup() {
    FillCards(
        uiInGameEventMissionCardList, OfEvent().inGameEventMissionDataList,
        [](UIInGameEventMissionCard& card, const InGameEventMissionData& mission) { card.Setup(mission); });
    ListenToEach(uiInGameEventMissionCardList, this, &EventMissionTab::OnClickReceiveButton);
    std::vector<Ref<Button>> shortcuts;
    // Gathered in card order, so a shortcut passes the same index as the card's own button.
    for (const auto& card : uiInGameEventMissionCardList) shortcuts.push_back(card->shortCutButton);
    ListenToEach(shortcuts, this, &EventMissionTab::OnClickShortcutButton);
    SetGrey(receiveAllButton, !OfEvent().CanReceiveEventMission());
}

void EventMissionTab::OnClickShortcutButton(int card) {
    if (!MayOpenMenus()) return;
    // Opens the target first, while the mission is at hand, then closes the popup this tab lies
    // in.
    QuestShortcut::OfMission(*OfEvent().inGameEventMissionDataList.at(card).eventMissionData).Open();
    GetAbove<CBasicPopup>()->OnClickCloseButton();
}

void EventMissionTab::OnClickReceiveButton(int card) {
    const auto& missions = OfEvent().inGameEventMissionDataList;
    // Pointer and length 1 make a range of the one tapped mission; at() throws for an index beyond
    // the list.
    Show(OfEvent().ReceiveEventMissionReward({&missions.at(card), 1}));
}

void EventMissionTab::OnClickReceiveAllButton() {
    Show(OfEvent().ReceiveAllEventMissionReward());
}

void EventMissionTab::Show(const std::vector<CDropItemData>& rewards) {
    // Nothing received means no save and no empty popup.
    if (rewards.empty()) return;
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Open<CUIRewardPopup>()->ShowRewardItems(rewards);
    Setup();
}

}  // namespace lamp
