/*
 * Shows small pieces of interface built from XML and plays the player's finger on them, frame by
 * frame at sixty frames a second. The tests count how often a held button calls back, and measure
 * how its scale and the font size of labels change. Most of them depend on exact frame counts, and
 * the Press, Release and Tap helpers each run one frame of their own.
 */
#include "engine/Input.h"
#include "lampwright/ui/framework/ButtonBehaviours.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "support/InterfaceTest.h"

namespace lamp {

struct ButtonTest : InterfaceTest {
    Ref<UIButtonCtrl> ShowHeldButton() {
        const auto canvas = Show(R"(<canvas><button with="UIButtonScale UIButtonCtrl"/></canvas>)");
        const auto held = canvas->GetBelow<UIButtonCtrl>();
        held->OnPointerDownCallback = {held, [this] { ++steps; }};
        held->OnPointerUpCallback = {held, [this] { ++releases; }};
        return held;
    }
    void HoldFor(double seconds) {
        // Counting starts at one frame because Press has already run one: for 0.25 seconds 14 more
        // follow, 15 in all. The small margin keeps rounding from adding another.
        for (double passed = 1.0 / 60; passed < seconds - 1e-6; passed += 1.0 / 60) Frame();
    }
    // The centre of the 1920 by 1080 screen that the engine fixture sets up, where the button
    // lies.
    static constexpr Vector2 middle{960, 540};
    int steps = 0, releases = 0;
};

TEST_F(ButtonTest, AHoldRepeatsFasterAndFaster) {
    const auto held = ShowHeldButton();
    Press(middle);
    EXPECT_FLOAT_EQ(held->Object().LocalScale().x, 0.9f);
    HoldFor(0.25);
    EXPECT_EQ(steps, 1);
    HoldFor(0.05);
    EXPECT_GE(steps, 2);
    const int before = steps;
    while (held->buttonDownCallbackCount < 19) Frame();
    // The step count reaches 20 when the button's own counter reaches 19. The next frame makes two
    // steps at once, hence 22.
    EXPECT_EQ(steps, 20) << "one a frame at first";
    Frame();
    EXPECT_EQ(steps, 22);
    EXPECT_GT(steps, before);
    Release();
    EXPECT_EQ(releases, 1);
    EXPECT_FLOAT_EQ(held->Object().LocalScale().x, 1);
    Frame();
    EXPECT_EQ(steps, 22);
}

TEST_F(ButtonTest, ATapAfterALongFrameIsNoHold) {
    ShowHeldButton();
    // The input is used directly, as the helper would add a short frame. A single frame of 0.3
    // seconds is long enough for a hold to repeat, yet only the press itself counts.
    input.Press(middle);
    mainLoop.RunFrame(0.3);
    EXPECT_EQ(steps, 1);
}

TEST_F(ButtonTest, AStepThatCannotBeMadeEndsTheHold) {
    const auto held = ShowHeldButton();
    held->OnPointerDownCallback = {held, [&] {
                                       if (++steps == 3) held->StopPointerDown();
                                   }};
    Press(middle);
    HoldFor(1);
    // The hold would go on for a whole second, but nothing follows the third step. The release is
    // still reported.
    EXPECT_EQ(steps, 3);
    Release();
    EXPECT_EQ(releases, 1);

    Press(middle);
    // The second press makes the fourth step; hiding the button then ends the hold without a
    // release.
    held->Object().SetActive(false);
    HoldFor(1);
    EXPECT_EQ(steps, 4);
    EXPECT_FALSE(held->IsButtonDown());
    EXPECT_FLOAT_EQ(held->Object().LocalScale().x, 1) << "it comes back as large as ever";
}

TEST_F(ButtonTest, AButtonCallsForAttentionUntilItIsPressed) {
    const auto canvas = Show(R"(<canvas><button with="UIButtonAnim"/></canvas>)");
    const auto pulse = canvas->GetBelow<UIButtonAnim>();
    const auto scale = [&] { return pulse->Object().LocalScale().x; };
    HoldFor(0.5);
    EXPECT_GT(scale(), 1.05f);
    Tap(middle);
    HoldFor(0.5);
    EXPECT_EQ(scale(), 1);
}

TEST_F(ButtonTest, LabelsInARowHaveTheSizeThatFitsTheLongest) {
    const auto canvas = Show(R"(<canvas><row size="900 100" with="EvenLabels">
        <button size="200 100"><text style="label shrinking" anchor="fill"/></button>
        <button size="200 100"><text style="label shrinking" anchor="fill"/></button></row></canvas>)");
    const auto labels = canvas->AllBelow<Text>();
    labels[0]->text = "Go";
    labels[1]->text = "Watch an advertisement";
    Frame();
    const float small = labels[0]->fontSize;
    EXPECT_EQ(small, labels[1]->fontSize);
    EXPECT_LE(labels[1]->PreferredWidth(), 200);
    // Once the longest text is short again both labels grow, so the common size is worked out
    // afresh and does not only shrink.
    labels[1]->text = "Stay";
    Frame();
    EXPECT_GT(labels[0]->fontSize, small);
    EXPECT_EQ(labels[0]->fontSize, labels[1]->fontSize);
}

}  // namespace lamp
