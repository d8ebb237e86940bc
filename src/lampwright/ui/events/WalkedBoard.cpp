/*
 * Walks the piece tile by tile and slides the board along with it.
 */
#include "lampwright/ui/events/WalkedBoard.h"

#include "engine/motion/Tween.h"

namespace lamp {

DESCRIBE(WalkedBoard, CUIPanelBase, gamePanel, sg)

void WalkedBoard::MovePiece(int tile, float seconds) {
    const Vector2 place = PlaceOf(tile);
    Tween(sg, Property::Place, place, seconds).SetEase(Ease::Linear);
    Tween(gamePanel, Property::Place, ViewOf(place), seconds).SetEase(Ease::Linear);
}

void WalkedBoard::FaceNext() {
    sg->scaleX = PlaceOf(NextTile()).x < PlaceOf(curTileIdx).x ? -1 : 1;
}

Routine WalkedBoard::MoveRoutine(int moveStep) {
    sg->Play("move", true);
    for (; moveStep > 0; --moveStep) {
        FaceNext();
        const int next = NextTile();
        // The time follows the distance, so the speed stays even: 125 units at 250 take half a
        // second.
        const Seconds step((PlaceOf(next) - PlaceOf(curTileIdx)).Length() / moveSpeed);
        MovePiece(next, step.seconds);
        co_await step;
        // Set after the wait, since the direction and distance are measured from this tile.
        curTileIdx = next;
    }
    FaceNext();
    sg->Play("idle", true);
}

}  // namespace lamp
