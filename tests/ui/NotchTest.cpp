/*
 * Covers part of the screen and checks that buttons stay within what is left, on the HUD and on
 * each popup template. The covered margins are a global setting that the scene is laid out by, so
 * the fixture sets them first and removes them last.
 */
#include "battle/BattleTest.h"
#include "engine/Assets.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/CanvasView.h"
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// A phone whose screen is covered at the left and at the bottom.
struct NotchTest : BattleTest {
    void SetUp() override {
        screen.covered = {.left = 100, .bottom = 60};
        BattleTest::SetUp();
    }
    void TearDown() override {
        BattleTest::TearDown();
        screen.covered = {};
    }
    // What fills the screen hears taps beside everything else; what scrolls is moved into view.
    static void ExpectButtonsAreClear(const SceneObject& panel) {
        const Bounds area = screen.SafeArea();
        for (const Ref<Button>& button : panel.AllBelow<Button>()) {
            const Bounds place = button->Object().GetRect()->InWorld();
            if (place.Size().y >= area.Size().y || button->GetAbove<ScrollView>()) continue;
            EXPECT_TRUE(area.Contains(place.min) && area.Contains(place.max)) << button->Object().Path();
        }
    }
};

TEST_F(NotchTest, ButtonsKeepClearOfItAndThePlacesBehindThemReachTheEdge) {
    const auto root = UIInGameManager::Instance();
    ExpectButtonsAreClear(root->InGamePanel->Object());
    for (const std::string& path : assets.TemplatePaths()) {
        if (!path.starts_with("Prefabs/Popup/")) continue;
        const auto opened = SceneObject::Copy(assets.Template(path), root->MainPopupPanel);
        // A frame has to pass before the copy is measured, so that its layout is done.
        Pass(0.02);
        ExpectButtonsAreClear(*opened);
        CanvasView view;
        view.AddScreen();
        // A popup with a title panel has to let the view skip what lies behind it; the others may
        // do either.
        EXPECT_TRUE(view.SkipCovered() || !opened->GetBelow<UIInGameTitlePanel>()) << path;
        // Removed at once, so that the next popup is drawn and measured without this one.
        opened->Destroy();
    }
}

TEST_F(NotchTest, AClearedViewIsClearThereToo) {
    const InGamePanel& hud = *UIInGameManager::Instance()->InGamePanel;
    hud.uiOnOffButton->Click();
    Pass(0.3);
    // Zero is the edge of the screen itself. A panel that went no further than the uncovered area,
    // which begins at 100, would still show beside it.
    EXPECT_LE(hud.leftTopPanel->InWorld().max.x, 0);
    EXPECT_LE(hud.bottomLeftPanel->InWorld().max.y, 0);
}

}  // namespace lamp
