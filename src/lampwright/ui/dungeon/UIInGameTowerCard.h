#pragma once
#include "lampwright/ui/dungeon/UIInGameDungeonDifficultCard.h"

namespace lamp {

// A floor of the tower: cleared, the next one, or still locked.
class UIInGameTowerCard : public UIInGameDungeonDifficultCard {
 public:
    Ref<SceneObject> lockPanel, clearedPanel;
    bool bIsOpen = false, bIsCleared = false;

    bool IsOpen() const { return bIsOpen; }
    bool IsCleared() const { return bIsCleared; }
    void Setup(const CDungeonDataBase* row) override;
    void SetActiveSelectImage(bool bActive) override;
    void SetActiveClearedPanel(bool bActive) { clearedPanel->SetActive(bActive); }
    void SetActiveLockPanel(bool bActive) { lockPanel->SetActive(bActive); }
};

}  // namespace lamp
