#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// A round of tiles on which a piece walks. The board moves so that the piece stays in view.
class WalkedBoard : public CUIPanelBase {
 public:
    Ref<Rect> gamePanel;
    Ref<UiFigure> sg;
    float moveSpeed = 250;  // a second
    int curTileIdx = 0;

    bool IsMovingCharacter() const { return walk.IsRunning(); }
    Routine MoveRoutine(int moveStep);

 protected:
    virtual Vector2 PlaceOf(int tile) const = 0;
    virtual Vector2 ViewOf(Vector2 piece) const { return piece * -1; }
    void MovePiece(int tile, float seconds = 0);
    void FaceNext();

    int tileCount = 0;
    RoutineHandle walk;

 private:
    int NextTile() const { return (curTileIdx + 1) % tileCount; }
};

}  // namespace lamp
