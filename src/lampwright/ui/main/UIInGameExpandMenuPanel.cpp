/*
 * Runs the sliding menu and opens what its entries stand for. Setup pairs the buttons with menuIds
 * by position, and a click travels back the same way: place, MenuId, then a row of the table
 * below. Guild takes a path of its own, since its screen depends on membership that may first have
 * to be fetched. Sliding is done by two sequences built once in Created and restarted at each
 * toggle, with isMenuPanelExpanded telling which way the panel is going.
 */
#include "lampwright/ui/main/UIInGameExpandMenuPanel.h"

#include <algorithm>

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(UIInGameExpandMenuPanel, Component, mainPanel, expandButton, expandButtonIconImage, expandPanel,
         inGameExpandButtons)

namespace {

// What an entry opens, and the number under which quests know it; 0: they don't.
struct Menu {
    MenuId id;
    const char* popup;
    int progressId;
};
// Rows are found by id, so their order is free; the order on screen comes from menuIds. Save has
// an empty name because it opens nothing.
constexpr Menu menus[] = {
    {MenuId::Shop, "UIInGameShopPopup", 1},
    {MenuId::Event, "UIInGameEventPopup", 2},
    {MenuId::Mission, "UIInGameMissionPopup", 3},
    {MenuId::Post, "UIInGamePostPopup", 4},
    {MenuId::Pass, "UIInGamePassPopup", 5},
    {MenuId::Ranking, "UIInGameRankPopup", 6},
    {MenuId::Stage, "UIInGameStagePopup", 7},
    {MenuId::Attendance, "UIInGameAttendancePopup", 8},
    {MenuId::Gift, "UIInGameGiftPopup", 9},
    {MenuId::DressRoom, "UIInGameDressroomPopup", 10},
    {MenuId::Collection, "UIInGameCollectionPopup", 11},
    {MenuId::Setting, "UIInGameSettingPopup", 12},
    {MenuId::Save, "", 13},
    {MenuId::PowerSaveMode, "UIInGamePowerSaveModePopup", 14},
    {MenuId::Craft, "UIInGameCraftPopup", 0},
    {MenuId::Observatory, "UIInGameObservatoryPopup", 0},
    {MenuId::TakeWalk, "UIInGameTakeWalkPopup", 0},
    {MenuId::Preset, "UIInGamePresetPopup", 0},
};

}  // namespace

void UIInGameExpandMenuPanel::Created() {
    expandButton->Button()->onClick.Add(this, &UIInGameExpandMenuPanel::OnClickExpandButton);
    ListenToEach(inGameExpandButtons, this, &UIInGameExpandMenuPanel::OnClickButton);
    // Must precede the first toggle, which restarts one of these sequences.
    CreateSequence();
    mainPanel->Object().SetActive(true);
    expandPanel->Object().SetActive(false);
}

void UIInGameExpandMenuPanel::CreateSequence() {
    constexpr float turning = 0.15f, sliding = 0.2f;
    showSequence.Append(Tween(expandButtonIconImage, Property::Turn, 90, turning))
        .Join(Tween(expandPanel, Property::PlaceX, 0, sliding));
    // The panel is hidden at the end of the slide, not at its start, so that it can be seen
    // leaving.
    closeSequence.Append(Tween(expandButtonIconImage, Property::Turn, 0, turning))
        .Join(Tween(expandPanel, Property::PlaceX, expandPanel->Width(), sliding))
        .OnComplete({this, [this] { expandPanel->Object().SetActive(false); }});
}

void UIInGameExpandMenuPanel::Setup() {
    // The shorter list decides, so neither a spare button nor a spare id is read out of range.
    const int count = static_cast<int>(std::min(inGameExpandButtons.size(), menuIds.size()));
    for (int i = 0; i < count; ++i) inGameExpandButtons[i]->Setup(menuIds[i]);
    expandButton->Setup();
    constexpr int inRow = 6;
    // Rows beyond the first. With 18 entries: (18 - 6) / 6 = 2, so the height is 3 * 90 + 50 + 2 *
    // 15 = 350.
    const int furtherRows = (count - inRow) / inRow;
    expandPanel->SetSize({expandPanel->Width(), (furtherRows + 1) * 90.f + 50 + furtherRows * 15.f});
    SetExpandPanelPosition();
}

void UIInGameExpandMenuPanel::SetExpandPanelPosition() {
    const Ref<InGamePanel> screen = GetAbove<InGamePanel>();
    // The two offsets add up: with a quest and an event in view, y is -357 - 110 = -467; with
    // neither it is -125.
    const float underQuest = screen->guideQuestPanel->Object().IsActive() ? -357 : -125;
    const float underEvents = screen->inGameEventPanel->IsActiveContent() ? -110 : 0;
    expandPanel->anchoredPosition.y = underQuest + underEvents;
}

void UIInGameExpandMenuPanel::OnClickExpandButton() {
    isMenuPanelExpanded = !isMenuPanelExpanded;
    // The former sequence is completed before the panel is placed and switched on. A close hides
    // the panel when it ends, and ending later it would hide the one just opened.
    if (curSequence) curSequence->Complete();
    // The quest or the events may have come or gone since the last opening.
    if (isMenuPanelExpanded) SetExpandPanelPosition();
    // Puts the panel at the start of its slide: one width to the side when opening, in place when
    // closing.
    expandPanel->anchoredPosition.x = isMenuPanelExpanded ? expandPanel->Width() : 0;
    expandPanel->Object().SetActive(true);
    curSequence = isMenuPanelExpanded ? &showSequence : &closeSequence;
    curSequence->Restart();
}

// Tells the caller whether there was something to fold; a closed menu is left alone.
bool UIInGameExpandMenuPanel::Fold() {
    const bool isOpen = isMenuPanelExpanded;
    if (isOpen) OnClickExpandButton();
    return isOpen;
}

const Ref<UIInGameExpandMenuButton>& UIInGameExpandMenuPanel::ButtonOf(MenuId menuId) const {
    // Place in menuIds is place in the button list: DressRoom, the tenth, gives index 9. An id
    // that is not listed gives the size of menuIds, and at() throws if the buttons end before
    // that.
    return inGameExpandButtons.at(std::ranges::find(menuIds, menuId) - menuIds.begin());
}

static void ShowGuild() {
    const Ref<CBackendGuildManager> guilds = CBackendGuildManager::Instance();
    guilds->RefreshGuildData();
    // Guild data with an empty name counts as no membership and leads to the search.
    const bool isMember = guilds->myGuildData && !guilds->myGuildData->guildName.empty();
    OpenScreen(UIInGameManager::Instance()->SubPopupPanel,
               isMember ? "UIInGameGuildPopup" : "UIInGameGuildSearchPopup");
}

// He may have been taken in since the guild was last asked for.
void UIInGameExpandMenuPanel::OpenGuild() {
    const Ref<CBackendGuildManager> guilds = CBackendGuildManager::Instance();
    // With data at hand, or no change reported, there is nothing to wait for.
    if (guilds->myGuildData || !guilds->hasChangedGuildData) return ShowGuild();
    UIInGameManager::Instance()->ShowLoadingPanel();
    // The answer itself is not examined: the loading panel closes in either case, and ShowGuild
    // decides by the guild data then held.
    guilds->GetMyGuildInfoV3({this, [](const BackendAnswer&) {
                                  UIInGameManager::Instance()->CloseLoadingPanel();
                                  ShowGuild();
                              }});
}

void UIInGameExpandMenuPanel::OnClickExpandMenuButtons(MenuId menuId) {
    if (!MayOpenMenus()) return;
    // Comes before the lookup, because Guild has no row and would be dropped there.
    if (menuId == MenuId::Guild) return OpenGuild();
    const auto menu = std::ranges::find(menus, menuId, &Menu::id);
    if (menu == std::end(menus)) return;
    // Power saving goes on the system canvas instead of the popup panel.
    const bool isAboveAll = menuId == MenuId::PowerSaveMode;
    if (menuId == MenuId::Save)
        InGameSceneManager::Instance()->SaveInGameData();
    else
        OpenScreen(isAboveAll ? Ref<SceneObject>(&Game().SystemCanvas->Object())
                              : UIInGameManager::Instance()->SubPopupPanel,
                   menu->popup);
    if (menu->progressId) Quests().CheckAndAddQuest(ProgressType::OpenMenu, menu->progressId, 1);
}

}  // namespace lamp
