#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/dungeon/DungeonTab.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// One content at a time, behind the hall of all contents: each world has a tab of its own. A gate opens
// before a tab is shown.
//
// A new tab is a class that derives from DungeonTab, a template like its neighbours, and a line in the
// popup's template that says whose door it is.
class CUIInGameDungeonPopup : public CBasicPopup {
 public:
    Ref<UiFigure> bgSG;
    std::vector<Ref<DungeonTab>> panels;
    std::vector<Ref<Image>> monsterTypeImages;  // who waits there: common foes, bosses
    Ref<SceneObject> lockPanel;                 // of a content that can't be entered at all
    Ref<DungeonTab> curOpenedPanel;
    const CWorldData* worldData = nullptr;  // also of the last visit

    void ShowPanel(const CWorldData* world);
    Ref<DungeonTab> GetPanel(const CWorldData* world) const;  // none for what has no door here

    void Created() override;
    void Setup() override;
    void ShowNewDay() override;
    void ClosePopup() override;

 private:
    void HandleGateOpen(const FigureEntry& entry);
    void FillPanel();
};

}  // namespace lamp
