/*
 * Runs the board game and the dice in frames of 0.3 seconds, so long that a routine may pass its
 * end within one of them. Both widgets are built from markup in the test, and their routines are
 * started directly or by the dice button. What counts is the place reached at the end, which must
 * be exact however coarse the steps were.
 */
#include "lampwright/ui/events/CDiceEffectController.h"
#include "lampwright/ui/events/UIInGameMiniGamePanel.h"
#include "support/InterfaceTest.h"

namespace lamp {

struct MiniGameTest : InterfaceTest {
    static void PassSlowly(int frames) {
        for (int i = 0; i < frames; ++i) mainLoop.RunFrame(0.3);
    }
};

TEST_F(MiniGameTest, HoweverSlowTheFramesThePieceEndsOnItsTile) {
    const auto panel = Show(R"(<object with="Canvas"><UIInGameMiniGamePanel maxCol="3" maxRow="4">
        <object id="gamePanel" with="Rect"><object id="boardContent" with="Rect">
        <image id="tilePref" size="80 40"/></object><figure id="sg" figure="hero"/></object>
        <button id="diceButton"/></UIInGameMiniGamePanel></object>)")
                           ->GetBelow<UIInGameMiniGamePanel>();
    panel->SetupTileMap();
    ASSERT_EQ(panel->tiles.size(), 12);
    // With three tiles to a row, tile 7 is in row 2, column 1, both counted from 0. Tiles of 80 by
    // 40 put it at 80, 80.
    EXPECT_EQ(panel->tiles[7]->GetRect()->anchoredPosition, Vector2(80, 80));

    panel->curTileIdx = 10;
    // The board is a ring of twelve: 10 + 4 = 14, which is tile 2.
    panel->Start(panel->MoveRoutine(4));
    PassSlowly(20);
    EXPECT_EQ(panel->curTileIdx, 2);
    EXPECT_EQ(panel->sg->GetRect()->anchoredPosition, panel->tiles[2]->GetRect()->anchoredPosition);
    // The board moves against the piece, which keeps the piece in the middle of the view.
    EXPECT_EQ(panel->gamePanel->anchoredPosition, panel->tiles[2]->GetRect()->anchoredPosition * -1);

    panel->diceButton->onClick.Raise();
    EXPECT_TRUE(panel->IsMovingCharacter());
    panel->diceButton->onClick.Raise();  // not heard on the way
    PassSlowly(20);
    EXPECT_FALSE(panel->IsMovingCharacter());
    // One throw of 1 to 6 from tile 2 ends between 3 and 8.
    EXPECT_GE(panel->curTileIdx, 3);
    EXPECT_LE(panel->curTileIdx, 8);
}

TEST_F(MiniGameTest, DiceComeToRestInTheirLastPose) {
    const auto dice = Show(R"(<CDiceEffectController positions="1 2 3|4 5 6" angles="0 0 0|0 90 0"
        scales="1 1 1|2 2 2"><object id="diceObjs"/></CDiceEffectController>)")
                          ->Get<CDiceEffectController>();
    const Ref<SceneObject> die = dice->diceObjs.at(0);
    dice->RollingDice();
    PassSlowly(1);
    EXPECT_EQ(die->LocalPosition(), Vector3(1, 2, 3));
    PassSlowly(2);
    EXPECT_EQ(die->LocalPosition(), Vector3(4, 5, 6));
    EXPECT_EQ(die->Rotation(), Vector3(0, 90, 0));

    const std::pair<int, Vector3> faces[] = {{6, {332, 54, 325}}, {7, {25, 129, 153}}};
    for (const auto& [thrown, rotation] : faces) {
        // The die ends at the origin, turned as the number thrown demands.
        dice->Start(dice->RollingDieRoutine(die, thrown));
        PassSlowly(6);
        EXPECT_EQ(die->LocalPosition(), Vector3()) << thrown;
        EXPECT_EQ(die->Rotation(), rotation) << thrown;
    }
}

}  // namespace lamp
