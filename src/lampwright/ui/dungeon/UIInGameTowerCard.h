#pragma once
#include "lampwright/ui/dungeon/UIInGameDungeonDifficultCard.h"

namespace lamp {

// A floor of the tower: cleared, the next one, or still locked.
class UIInGameTowerCard : public UIInGameDungeonDifficultCard {
 public:
    Ref<SceneObject> lockPanel, clearedPanel;
    bool isOpen = false, isCleared = false;

    bool IsOpen() const { return isOpen; }
    bool IsCleared() const { return isCleared; }
    void Setup(const CDungeonDataBase* row) override;
    void SetActiveSelectImage(bool isActive) override;
    void SetActiveClearedPanel(bool isActive) { clearedPanel->SetActive(isActive); }
    void SetActiveLockPanel(bool isActive) { lockPanel->SetActive(isActive); }
};

}  // namespace lamp
