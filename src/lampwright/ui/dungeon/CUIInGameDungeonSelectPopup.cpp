/*
 * Lists the dungeon worlds as cards on tabs and opens the door popup of the one chosen. Each panel
 * takes the worlds whose need for a ticket matches its hasTickets. Taps on cards and calls from
 * elsewhere both end in the static Enter, which checks that the world is open. The popup refreshes
 * when the stage or the level changes, and its red dot follows the guide quest.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonSelectPopup.h"

#include <algorithm>

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonSelectPopup_DungeonPanel, CUIPanelBase, hasTickets, cards)
DESCRIBE(CUIInGameDungeonSelectPopup, CTabbedPopup)

void CUIInGameDungeonSelectPopup_DungeonPanel::Setup() {
    std::vector<const CWorldData*> worlds;
    for (const CWorldData* world : WorldDataList())
        if (world->World_Type == WorldType::DungeonWorld && Shows(*world)) worlds.push_back(world);
    // A stable sort keeps worlds with an equal Sort in the order of the chart.
    std::ranges::stable_sort(worlds, {}, &CWorldData::Sort);
    FillCards(cards, worlds, [](WorldCard& card, const CWorldData* world) { card.Setup(world); });
    ListenToEach(cards, this, &CUIInGameDungeonSelectPopup_DungeonPanel::OnClickUIInGameDungeonCards);
}

void CUIInGameDungeonSelectPopup_DungeonPanel::Enter(const CWorldData* world) {
    if (!world) return;
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    // A reason means that the world is still closed; the player is told it and no popup is opened.
    if (const auto reason = WhyClosed(*world)) return root->ShowAlertMsg(*reason);
    const auto popup = root->ShowPopup<CUIInGameDungeonPopup>(root->MainPopupPanel);
    if (popup) popup->ShowPanel(world);
}

void CUIInGameDungeonSelectPopup::Created() {
    Follow(*InGameMapManager::Instance(), &InGameMapManager::OnChangeStage,
           &CUIInGameDungeonSelectPopup::HandleProgress);
    Follow(UserProfileData(), &CUserProfileData::OnAddLevel, &CUIInGameDungeonSelectPopup::HandleProgress);
    FollowingScreen::Created();
}

// A tab of another panel type counts as not showing the world.
static bool IsOn(const Ref<CUIPanelBase>& tab, const CWorldData& world) {
    const auto panel = tab.As<CUIInGameDungeonSelectPopup_DungeonPanel>();
    return panel && panel->Shows(world);
}

bool CUIInGameDungeonSelectPopup::HasRedDot(int tab) const {
    const InGameQuestDataPtr& guide = Quests().curGuideQuest;
    if (!guide) return false;
    const CQuestBaseData& quest = *guide->questBaseData;
    const auto content = static_cast<DungeonType>(quest.Progress_Id);
    const bool isFight = quest.Progress_Type == ProgressType::EnterContents ||
                         quest.Progress_Type == ProgressType::ClearContents;
    // The dot goes out once the goal is reached: with a goal of 3 it shows at 2 and not at 3. The
    // content cast above has a meaning only for the two fight types, so isFight is tested first.
    if (!isFight || content == DungeonType::None ||
        guide->userQuestDetailData->ProgressValue >= quest.Progress_Value)
        return false;
    const CWorldData* world = WorldOf(content);
    return world && IsOn(panels.at(tab), *world);
}

void CUIInGameDungeonSelectPopup::OnClickUIInGameDungeonCards(const CWorldData* world) {
    if (!world || world->DungeonType == DungeonType::None) return;
    // The tab is turned before the door opens, so the hall behind it stands at the card that was
    // entered.
    ShowCard(world->DungeonType);
    CUIInGameDungeonSelectPopup_DungeonPanel::Enter(world);
}

void CUIInGameDungeonSelectPopup::OnClickUIInGameDungeonCards(DungeonType dungeon) {
    OnClickUIInGameDungeonCards(WorldOf(dungeon));
}

void CUIInGameDungeonSelectPopup::ShowCard(DungeonType dungeon) {
    const CWorldData* world = WorldOf(dungeon);
    // An unknown content has no world, which ends the loop at once and leaves the tab as it is.
    for (int tab = 0; world && tab < static_cast<int>(panels.size()); ++tab)
        if (IsOn(panels[tab], *world)) OnClickMenuButtons(tab);
}

}  // namespace lamp
