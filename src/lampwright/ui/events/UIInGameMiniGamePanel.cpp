/*
 * Takes the tiles from the children of boardContent and sends the piece along them by a random
 * throw, using the walk of WalkedBoard.
 */
#include "lampwright/ui/events/UIInGameMiniGamePanel.h"

#include "engine/base/Random.h"

namespace lamp {

DESCRIBE(UIInGameMiniGamePanel, WalkedBoard, boardContent, tilePref, diceButton)
OPTIONAL_FIELDS(UIInGameMiniGamePanel, maxCol, maxRow)

void UIInGameMiniGamePanel::Created() {
    diceButton->onClick.Add(this, &UIInGameMiniGamePanel::Move);
}

void UIInGameMiniGamePanel::Setup() {
    tiles.clear();
    for (const auto& tile : boardContent->Object().Children()) tiles.push_back(tile->Get<Image>());
    tileCount = static_cast<int>(tiles.size());
    gamePanel->anchoredPosition = ViewOf(sg->GetRect()->anchoredPosition);
}

void UIInGameMiniGamePanel::SetupTileMap() {
    while (std::ssize(tiles) < maxCol * maxRow)
        tiles.push_back(SceneObject::Copy(tilePref, Ref<SceneObject>(&boardContent->Object())));
    tileCount = static_cast<int>(tiles.size());
    const Vector2 half = tilePref->GetRect()->Size() * 0.5f;
    // Steps of half a tile make the diamond: row 2 of column 1, index 12 with ten rows, lies at 1
    // half width and 3 half heights.
    for (int column = 0; column < maxCol; ++column)
        for (int row = 0; row < maxRow; ++row)
            tiles[row + column * maxRow]->GetRect()->anchoredPosition =
                half * Vector2{static_cast<float>(row - column), static_cast<float>(row + column)};
    curTileIdx = 0;
}

void UIInGameMiniGamePanel::Move() {
    // A throw during a walk is ignored, and an empty board has no next tile.
    if (IsMovingCharacter() || tiles.empty()) return;
    MovePiece(curTileIdx);
    walk = Start(MoveRoutine(random.Integer(1, 7)));
}

}  // namespace lamp
