#pragma once
#include <vector>

#include "lampwright/ui/events/WalkedBoard.h"

namespace lamp {

// A board game without stakes: each throw sends the piece one to six tiles on. The tiles are those of its
// template, or a diamond that it lays out itself.
class UIInGameMiniGamePanel : public WalkedBoard {
 public:
    std::vector<Ref<Image>> tiles;
    Ref<Rect> boardContent;
    Ref<Image> tilePref;
    Ref<Button> diceButton;
    int maxCol = 10, maxRow = 10;

    void Started() override { Setup(); }
    void Created() override;
    void Setup() override;
    void SetupTileMap();
    void Move();

 private:
    Vector2 PlaceOf(int tile) const override { return tiles.at(tile)->GetRect()->anchoredPosition; }
};

}  // namespace lamp
