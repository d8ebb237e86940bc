#pragma once
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/ui/dungeon/UIInGameDungeonDifficultCard.h"

namespace lamp {

// A floor of the tower: cleared, the next one, or still locked.
class UIInGameTowerCard : public UIInGameDungeonDifficultCard {
 public:
    Ref<SceneObject> lockPanel, clearedPanel;
    bool isOpen = false, isCleared = false;

    const CTowerData* TowerData() const { return dynamic_cast<const CTowerData*>(DungeonDataBase()); }
    bool IsOpen() const { return isOpen; }
    bool IsCleared() const { return isCleared; }
    void Setup(const CDungeonDataBase* row) override;
    void SetActiveSelectImage(bool isActive) override;
    void SetActiveClearedPanel(bool isActive) { clearedPanel->SetActive(isActive); }
    void SetActiveLockPanel(bool isActive) { lockPanel->SetActive(isActive); }
};

}  // namespace lamp
