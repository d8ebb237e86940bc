/*
 * Shows one dungeon tab at a time behind an opening gate. ShowPanel chooses the tab whose worldId
 * fits the world, hides the old one and plays the gate; only when that animation ends does
 * HandleGateOpen show the tab and fill it. worldData and curOpenedPanel carry the choice across
 * that wait, so they are set before the animation starts.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"

#include <algorithm>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonPopup, CBasicPopup, bgSG, panels, lockPanel, monsterTypeImages)

constexpr const char* opening = "animation";

void CUIInGameDungeonPopup::Created() {
    for (const auto& panel : panels) panel->Object().SetActive(false);
    bgSG->OnComplete.Add(this, &CUIInGameDungeonPopup::HandleGateOpen);
    CBasicPopup::Created();
}

void CUIInGameDungeonPopup::Setup() {
    const auto isDoor = [](const CWorldData* world) { return world->World_Type == WorldType::DungeonWorld; };
    const auto worlds = WorldDataList();
    // A world chosen earlier is kept; only without one does the first dungeon world of the chart
    // step in.
    if (const auto first = std::ranges::find_if(worlds, isDoor); !worldData && first != worlds.end())
        worldData = *first;
    ShowPanel(worldData);
}

Ref<DungeonTab> CUIInGameDungeonPopup::GetPanel(const CWorldData* world) const {
    const auto found = std::ranges::find_if(
        panels, [world](const auto& panel) { return world && panel->worldId == world->World_Id; });
    return found == panels.end() ? Ref<DungeonTab>() : *found;
}

void CUIInGameDungeonPopup::ShowPanel(const CWorldData* world) {
    const Ref<DungeonTab> panel = GetPanel(world);
    if (!panel) return;
    worldData = world;
    inGameTitlePanel->titleText->text = Localized(world->TextCode_Name);
    ShowPicture(inGameTitlePanel->titleIconImage, AtlasType::UIAtlas, world->Icon);
    // Image 0 stands for monster type 1, image 1 for type 2, so the type with value 0 has no
    // image.
    for (size_t i = 0; i < monsterTypeImages.size(); ++i)
        monsterTypeImages[i]->Object().SetActive(
            std::ranges::count(world->Monster_Type, static_cast<MonsterType>(i + 1)) > 0);
    // A tab that is already visible is just filled again, without a second gate.
    if (panel == curOpenedPanel && panel->Object().IsActive()) return FillPanel();
    if (curOpenedPanel) curOpenedPanel->ClosePanel();
    curOpenedPanel = panel;
    lockPanel->SetActive(false);
    inGameTitlePanel->ShowGoods({});  // until the gate is open
    bgSG->Play(opening, false);
}

void CUIInGameDungeonPopup::HandleGateOpen(const FigureEntry&) {
    // The gate may finish after the popup was closed, when there is no tab left to show.
    if (!curOpenedPanel) return;
    curOpenedPanel->ShowPanel();
    FillPanel();
}

void CUIInGameDungeonPopup::FillPanel() {
    curOpenedPanel->Setup(worldData);
    // Asked after Setup, which gets the world first; a tab without a step is covered by the lock.
    lockPanel->SetActive(!curOpenedPanel->step);
    inGameTitlePanel->ShowGoods(curOpenedPanel->GoodsOfTab());
}

// Its tickets, and on certain days a bonus. Behind a gate that is still closed there is nothing to see yet.
void CUIInGameDungeonPopup::ShowNewDay() {
    if (curOpenedPanel && curOpenedPanel->Object().IsActive()) curOpenedPanel->ShowAgain();
}

void CUIInGameDungeonPopup::ClosePopup() {
    // The ref is emptied before the tab closes, so a gate that ends late finds nothing to open.
    if (const Ref<DungeonTab> panel = std::exchange(curOpenedPanel, {})) panel->ClosePanel();
    CBasicPopup::ClosePopup();
}

}  // namespace lamp
