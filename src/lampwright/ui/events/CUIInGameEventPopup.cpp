/*
 * Shows the standing events, with a list of goals for each, and pays out the goals that are due.
 * One goal panel serves every tab but the first: the popup writes the tab's event into it before
 * the base Setup, and the panel then draws title, period, cards and lock for that event. Progress
 * and receipt come from InGameEventManager, which is asked anew at each Setup. Taking a reward
 * goes through the manager, then a save, the reward popup and a redraw.
 */
#include "lampwright/ui/events/CUIInGameEventPopup.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/figures/Figure.h"
#include "engine/ui/Layout.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/CharGradeName.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameEventGoalCard, Component, nameText, valueText, rewardCards, receiveButton, completedPanel)
DESCRIBE(CUIInGameEventPopup_GoalPanel, CUIPanelBase, SG, titleText, expirationText, cardListPanel, cards,
         receiveAllButton, lockPanel)
DESCRIBE(CUIInGameEventPopup, CTabbedPopup, openEventPanel, goalPanel)

static Ref<InGameEventManager> Events() {
    return InGameEventManager::Instance();
}

// What counts for the event, as players read it.
static std::string ReachText(EventType event, double reached) {
    // One double carries a stage, a grade or a plain amount, depending on the event. The first two
    // are cast to int, which drops any fraction.
    switch (event) {
        case EventType::Stage:
            return Charts().ConvertStageToStringFormat(static_cast<int>(reached));
        case EventType::CharGrade:
            return CharGradeName(static_cast<int>(reached));
        default:
            return CGameUtils::ToCurrencyString(reached);
    }
}

static std::string GoalText(EventType event, double goal) {
    const std::string text = ReachText(event, goal);
    // A stage goal stands as bare text; the others are set into a localized sentence, and whatever
    // is not CharGrade gets the DPS wording.
    if (event == EventType::Stage) return text;
    return Localized(event == EventType::CharGrade ? "Name_CharGradeEvent2" : "Name_ReachDPS", {text});
}

static std::string TitleText(EventType event) {
    const std::string text = ReachText(event, InGameEventManager::Reached(event));
    if (event == EventType::Stage) return Format("{0} : {1}", Localized("Name_MaxStage"), text);
    // A grade without a name would leave a gap in the sentence, so an empty text picks a line of
    // its own.
    if (event == EventType::CharGrade)
        return text.empty() ? Localized("Info_NoCharGrade") : Localized("Name_CharGradeEvent1", {text});
    return Format("{0} : {1}", Localized("Tab_Event_DPS"), text);
}

void UIInGameEventGoalCard::Setup(EventType event, const InGameEventGoalData& step) {
    const CEventGoalData& goal = *step.goal;
    nameText->text = GoalText(event, goal.Goal);
    valueText->text = Format("{0} / {1}", ReachText(event, InGameEventManager::Reached(event)),
                             ReachText(event, goal.Goal));
    for (size_t i = 0; i < rewardCards.size(); ++i) {
        const auto& card = rewardCards[i];
        // A card needs both an id and a value: with 3 ids and 2 values the third card is hidden.
        // An id that GetItemData does not know hides its card too.
        const CItemDataBase* item = i < std::min(goal.Reward_Ids.size(), goal.Reward_Values.size())
                                        ? Items().GetItemData(goal.Reward_Ids[i])
                                        : nullptr;
        card->Object().SetActive(item != nullptr);
        if (!item) continue;
        card->Setup(item, goal.Reward_Values[i]);
        card->SetActiveRedDot(step.CanReceive());
        card->SetActiveReceivedPanel(step.isReceived);
    }
    // Only an unreached DPS goal shows its progress, in place of the button. An unreached stage or
    // grade goal keeps the button, and a received goal of any event shows the completed panel
    // instead.
    const bool showsWay = event == EventType::DPS && !step.isReached;
    valueText->Object().SetActive(showsWay);
    receiveButton->Object().SetActive(!showsWay && !step.isReceived);
    SetGrey(receiveButton, !step.CanReceive());
    completedPanel->Object().SetActive(step.isReceived);
}

void CUIInGameEventPopup_GoalPanel::Created() {
    receiveAllButton->onClick.Add(this, &CUIInGameEventPopup_GoalPanel::OnClickReceiveAllButton);
}

void CUIInGameEventPopup_GoalPanel::Setup() {
    const CEventData& run = *FindEvent(event);
    DressHero(*SG, *UserProfileData());
    titleText->text = TitleText(event);
    expirationText->text = PeriodText(run);
    FillCards(cards, Events()->GoalsOf(event),
              [this](UIInGameEventGoalCard& card, const auto& step) { card.Setup(event, step); });
    ListenToEach(cards, this, &CUIInGameEventPopup_GoalPanel::OnClickReceiveButton);
    SetGrey(receiveAllButton, !Events()->CanReceiveEventReward(event));
    lockPanel->Show(run);
}

void CUIInGameEventPopup_GoalPanel::ShowPanel() {
    CUIPanelBase::ShowPanel();
    ScrollToNext();
}

// The last step that was taken is the first in view.
void CUIInGameEventPopup_GoalPanel::ScrollToNext() {
    const auto steps = Events()->GoalsOf(event);
    const auto taken = std::ranges::count_if(steps, &InGameEventGoalData::isReceived);
    const Ref<Rect> content = cardListPanel->content;
    // The layout is rebuilt first because the heights read below depend on the cards that were
    // just filled.
    Rebuild(content);
    const float farthest = std::max(0.f, content->Height() - cardListPanel->Get<Rect>()->Height());
    // Counts on at least one card, on cards of equal height and on goals taken in list order. With
    // cards of 100, spacing 10 and 4 taken, the offset is 3 * 110 = 330. With content of 1000 in a
    // view of 400 it stops at 600.
    const float step = cards[0]->Get<Rect>()->Height() + content->Get<Column>()->spacing;
    content->anchoredPosition.y = std::min(step * static_cast<float>(std::max<long>(taken - 1, 0)), farthest);
}

// The event may end while the screen is open.
void CUIInGameEventPopup_GoalPanel::LateFrame() {
    // Asked on one frame in six, as on 12 and 18, to spare a calendar lookup on the frames
    // between.
    if (clock.FrameCount() % 6 == 0) lockPanel->Show(*FindEvent(event));
}

void CUIInGameEventPopup_GoalPanel::OnClickReceiveAllButton() {
    const auto rewards = Events()->ReceiveAllReward(event);
    // Nothing was due, so there is nothing to save, show or redraw.
    if (rewards.empty()) return;
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Open<CUIRewardPopup>()->ShowRewards(rewards);
    Setup();
}

static EventType EventOf(int tab) {
    return static_cast<EventType>(tab + 1);
}

// Tabs whose event is closed are not there; the first that is comes first.
void CUIInGameEventPopup::Created() {
    Follow(*Events(), &InGameEventManager::OnChangeReceiveReward,
           &CUIInGameEventPopup::HandleChangeReceiveReward);
    const int tabs = static_cast<int>(menuButtons.size());
    // Runs backwards so that the lowest open tab is the last to write menuIdx: with tabs 1 and 3
    // open it is 3, then 1. If none is open, menuIdx keeps its value.
    for (int tab = tabs - 1; tab >= 0; --tab) {
        menuButtons[tab]->Object().SetActive(FindEvent(EventOf(tab)) != nullptr);
        if (FindEvent(EventOf(tab))) menuIdx = tab;
    }
    openEventPanel->Object().SetActive(false);
    goalPanel->Object().SetActive(false);
    CTabbedPopup::Created();
}

void CUIInGameEventPopup::Setup() {
    // The exchange stores the new event and returns the old one, so this is true only when the
    // goal panel changes events. A redraw of the same tab leaves the scroll position alone, and
    // tab 0 does not touch the stored event.
    const bool isAnother =
        menuIdx > 0 && std::exchange(goalPanel->event, EventOf(menuIdx)) != EventOf(menuIdx);
    CTabbedPopup::Setup();
    if (isAnother) goalPanel->ScrollToNext();
}

Ref<CUIPanelBase> CUIInGameEventPopup::GetPanel() const {
    if (menuIdx == 0) return openEventPanel;
    return goalPanel;
}

bool CUIInGameEventPopup::HasRedDot(int tab) const {
    return Events()->CanReceiveEventReward(EventOf(tab));
}

}  // namespace lamp
