/*
 * Sends presses, moves and releases at screen positions and checks which object hears them and
 * what the controls make of them. Ears write what reaches them into one shared string; Heard()
 * hands it out and empties it, so an expectation covers just what came since the last call. Things
 * without a place stand in the middle of the 1920 by 1080 screen, at {960, 540}. A quick second
 * touch at one place is dropped if it would reach another thing than the first, so some tests wait
 * 0.3 s.
 */
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Touches.h"
#include "support/InterfaceTest.h"

namespace lamp {

namespace {

// Notes everything that it hears, with the name of its object.
std::string heard;

// Down, up and drag come from the touches; Clicked is no part of the listener and is heard only
// where a test joins it to a button.
class Ear final : public Component, public PointerListener {
 public:
    void PointerDown(const PointerEvent&) override { Note("down"); }
    void PointerUp(const PointerEvent&) override { Note("up"); }
    void PointerDrag(const PointerEvent&) override { Note("drag"); }
    void Clicked() { Note("click"); }

 private:
    void Note(const char* what) { heard += Object().Name() + " " + what + ", "; }
};
DESCRIBE(Ear, Component)

class TouchTest : public InterfaceTest {
 protected:
    // The string outlives each test, and notes that nobody fetched would show up in the next one.
    void SetUp() override {
        InterfaceTest::SetUp();
        heard.clear();
    }
    std::string Heard() { return std::exchange(heard, {}); }
};

}  // namespace

TEST_F(TouchTest, TheFrontmostThingThatTakesTouchesGetsThem) {
    struct Case {
        const char *why, *xml, *expected;
    };
    // An empty expectation means that the thing in front kept the touch though nobody heard it.
    // Being invisible lets a touch through, while a colour with alpha 0 does not. Among several
    // canvases the highest order wins, whatever their place in the scene.
    const Case cases[] = {
        {"later siblings stand in front", "<button name='a' with='Ear'/><button name='b' with='Ear'/>",
         "b down, b up, "},
        {"children stand in front of their parent",
         "<button name='a' with='Ear'><button name='b' with='Ear'/></button>", "b down, b up, "},
        {"a hidden one lets it through",
         "<button name='a' with='Ear'/><button name='b' with='Ear' hidden='true'/>", "a down, a up, "},
        {"so does an invisible one",
         "<button name='a' with='Ear'/><button name='b' with='Ear' visible='false'/>", "a down, a up, "},
        {"and one that takes no touches",
         "<button name='a' with='Ear'/><image name='b' size='300 300' with='Ear'/>", "a down, a up, "},
        {"a fully transparent colour takes it",
         "<button name='a' with='Ear'/><button name='b' with='Ear' colour='#ffffff00'/>", "b down, b up, "},
        {"texts take none", "<button name='a' with='Ear'/><text size='300 300'>over it</text>",
         "a down, a up, "},
        {"a covering thing that listens to nothing keeps it", "<button name='a' with='Ear'/><blocker/>", ""},
        {"the nearest parent that listens hears it", "<object name='a' with='Ear'><blocker/></object>",
         "a down, a up, "},
        {"a lifted panel stands before a blocker", "<button name='a' with='Ear DrawAbove'/><blocker/>",
         "a down, a up, "},
        {"a later canvas is no matter, its order is",
         "<canvas order='1'><blocker/></canvas><canvas order='2'><button name='a' with='Ear'/></canvas>"
         "<canvas order='0'><blocker/></canvas>",
         "a down, a up, "},
        {"an invisible canvas lets it through",
         "<canvas order='1'><button name='a' with='Ear'/></canvas><canvas order='2' "
         "visible='false'><blocker/></canvas>",
         "a down, a up, "},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.why);
        // A case that begins with its own canvases only gets a scene around it; the others get a
        // canvas as well.
        const std::string canvases = std::string(each.xml).starts_with("<canvas") ? "" : "canvas";
        const Ref<SceneObject> root =
            Show(canvases.empty() ? "<scene>" + std::string(each.xml) + "</scene>"
                                  : "<scene><canvas>" + std::string(each.xml) + "</canvas></scene>");
        Tap({960, 540});
        EXPECT_EQ(Heard(), each.expected);
        // Otherwise this case would still be on the screen during the next one.
        root->Destroy();
    }
}

TEST_F(TouchTest, WhatIsBroughtToTheFrontGetsTheTouch) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><button name='a' with='Ear'/><button name='b' with='Ear'/><button name='c' "
        "with='Ear'/></canvas>");
    canvas->Find("a")->ToFront();
    Tap({960, 540});
    EXPECT_EQ(Heard(), "a down, a up, ");
    canvas->Find("a")->SetSiblingIndex(0);
    // Without the wait, the tap would pass for the second half of a double click on 'a' and be
    // dropped.
    mainLoop.Advance(0.3);
    Tap({960, 540});
    EXPECT_EQ(Heard(), "c down, c up, ");
}

TEST_F(TouchTest, TheClearRimOfAWindowLetsTouchesThrough) {
    Show(
        "<canvas><blocker name='behind' with='Ear'/><window name='window' size='800 600' "
        "with='Ear'/></canvas>");
    Tap({960, 540});
    EXPECT_EQ(Heard(), "window down, window up, ");
    // The window's upper left corner is at {560, 840}, so {562, 838} is 2 units inside both edges.
    Tap({960 - 398, 540 + 298});  // inside its rectangle, outside its round corner
    EXPECT_EQ(Heard(), "behind down, behind up, ");
}

TEST_F(TouchTest, TheShadeAroundAWindowDoesNotShrinkWhenItIsPressed) {
    Show("<canvas><blocker with='Button'/></canvas>");
    Press({960, 540});
    // A point so near the corner shows even a small change: shrunk by 1 %, the shade would begin
    // 9.6 units from the left and miss it.
    EXPECT_TRUE(touches.HitAt({5, 5}));
}

TEST_F(TouchTest, AClickIsAPressThatIsLetGoOnTheSameThing) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><Ear><button name='a'/><button name='b' place='600 0'/>"
        "<button name='off' place='-600 0' interactable='false'/></Ear></canvas>");
    // The buttons take the presses themselves, so the Ear above them hears nothing but the clicks
    // joined here.
    for (const Ref<Button>& button : canvas->AllBelow<Button>())
        button->onClick.Add(canvas->GetBelow<Ear>(), &Ear::Clicked);
    const Vector2 a{960, 540}, b{1560, 540};
    Tap(a);
    EXPECT_EQ(Heard(), "Ear click, ");
    Press(a), Move(b), Release();
    EXPECT_EQ(Heard(), "") << "let go on another one";
    Press(a), Move(b), Move(a), Release();
    EXPECT_EQ(Heard(), "Ear click, ") << "it came back";
    Press(a);
    input.Cancel();
    // The cancelled press is over, so this release belongs to nothing.
    Release();
    EXPECT_EQ(Heard(), "") << "the window went away meanwhile";
    Tap({360, 540});
    EXPECT_EQ(Heard(), "") << "takes the touch and gives no click";
}

TEST_F(TouchTest, ADoubleClickIsNotHeardByWhatItsFirstHalfUncovers) {
    const Ref<SceneObject> canvas =
        Show("<canvas><button name='buy' with='Ear'/><button name='ok' with='Ear'/></canvas>");
    const Vector2 place{960, 540};
    Tap(place), Tap(place);
    EXPECT_EQ(Heard(), "ok down, ok up, ok down, ok up, ");
    canvas->Find("ok")->SetActive(false);
    // 'ok' is gone, but this touch follows the last one at once, so 'buy' must not get it.
    Tap(place);
    EXPECT_EQ(Heard(), "");
    mainLoop.Advance(0.3);
    Tap(place);
    EXPECT_EQ(Heard(), "buy down, buy up, ");
    mainLoop.Advance(0.3);
    Press(place);
    canvas->Find("ok")->SetActive(true);
    // 'buy' was pressed and hears its release, but the tap right after it would hit 'ok', which
    // has only just appeared.
    Release(), Tap(place);
    EXPECT_EQ(Heard(), "buy down, buy up, ") << "a button that acts when it is pressed has opened it";
    mainLoop.Advance(0.3);
    Tap(place);
    canvas->Find("ok")->SetActive(false);
    // This tap is put in without a frame of its own. The one frame that follows is longer than the
    // waiting time, yet the tap came before it and is still dropped.
    input.Tap(place);
    mainLoop.RunFrame(0.5);
    EXPECT_EQ(Heard(), "ok down, ok up, ") << "it waited while the first half did its work";
}

TEST_F(TouchTest, WhereAFingerSlidOffItCanTapAtOnce) {
    Show("<canvas><button name='a' with='Ear'/><button name='b' with='Ear' place='600 0'/></canvas>");
    const Vector2 a{960, 540}, b{1560, 540};
    // The first press began on 'a', so the tap on 'b' is no second half of it and is heard.
    Press(a), Move(b), Release(), Tap(b);
    EXPECT_EQ(Heard(), "a down, a drag, a up, b down, b up, ");
}

TEST_F(TouchTest, WhatIsHiddenWhileItIsHeldHearsNoMore) {
    const Ref<SceneObject> canvas = Show("<canvas><button name='a' with='Ear'/></canvas>");
    const Ref<SceneObject> held = canvas->Find("a");
    Press({960, 540});
    held->SetActive(false);
    // One frame while hidden is enough to lose the press; being shown again before the release
    // does not bring it back.
    Frame();
    held->SetActive(true);
    Release();
    EXPECT_EQ(Heard(), "a down, ");
}

TEST_F(TouchTest, AScrollViewTakesTheFingerOnlyWhenItMoves) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><scroll name='list' size='600 400'><object id='content' anchor='stretch top' size='0 2000'>"
        "<button name='item' size='600 300' anchor='top' with='Ear'/></object></scroll></canvas>");
    const Ref<ScrollView> list = canvas->Find("list")->Get<ScrollView>();
    const Vector2 start{960, 600};

    // A move of 5 units is too small to start the scrolling, so the item keeps the finger.
    Press(start), Move(start + Vector2{3, 4}), Release();
    EXPECT_EQ(Heard(), "item down, item drag, item up, ");
    EXPECT_EQ(list->content->anchoredPosition.y, 0);

    // The list takes over at the first large move: the item gets its 'up' then and hears no drag.
    Press(start), Move(start + Vector2{0, 60}), Move(start + Vector2{0, 160}), Release();
    EXPECT_EQ(Heard(), "item down, item up, ") << "released when the list began to move, and no click";
    EXPECT_GT(list->content->anchoredPosition.y, 90);

    Tap(start);  // it still ran
    Press(start);
    // A disabled list leaves the finger with the item, which hears the drag of 200 units.
    list->SetEnabled(false);  // as a held enhance button does
    Move(start + Vector2{0, 200}), Release();
    EXPECT_EQ(Heard(), "item down, item drag, item up, ");
}

TEST_F(TouchTest, AFingerStopsARunningListAndPressesNothingInIt) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><scroll name='list' size='600 400'><object id='content' anchor='stretch top' size='0 9000'>"
        "<button name='item' size='600 9000' anchor='top' with='Ear'/></object></scroll></canvas>");
    const Ref<Rect> content = canvas->Find("list")->Get<ScrollView>()->content;
    Press({960, 500}), Move({960, 560}), Move({960, 640}), Release();
    Heard();
    const float thrown = content->anchoredPosition.y;
    Frame();
    EXPECT_GT(content->anchoredPosition.y, thrown + 5);
    Press({960, 540});
    // The press holds the content here; neither the half second of holding nor the one after the
    // release may move it on.
    const float caught = content->anchoredPosition.y;
    mainLoop.Advance(0.5);
    Release();
    mainLoop.Advance(0.5);
    EXPECT_EQ(content->anchoredPosition.y, caught);
    EXPECT_EQ(Heard(), "");
    Tap({960, 540});
    EXPECT_EQ(Heard(), "item down, item up, ") << "it stands";
    Press({960, 540}), Move({960, 560});
    // The pause and the sideways moves leave no upward speed, so the list does not run on and the
    // next tap reaches the item.
    mainLoop.Advance(0.5);
    Move({1060, 560}), Move({1160, 560}), Release();
    Heard();
    Tap({960, 540});
    EXPECT_EQ(Heard(), "item down, item up, ") << "let go sideways, it stands, too";
}

TEST_F(TouchTest, AStripThatRunsKeepsNoFingerThatTurnsTheListAroundIt) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><scroll name='list' size='600 400'><object id='content' anchor='stretch top' size='0 1000'>"
        "<scroll name='strip' anchor='top' size='600 400' horizontal='true' vertical='false'>"
        "<blocker id='content' anchor='left' size='9000 400'/></scroll></object></scroll></canvas>");
    const Vector2 place{960, 540};
    // This sets the strip running sideways. The next press meets it while it runs, but the upward
    // move has to go to the list around it.
    Press(place), Move(place - Vector2{60, 0}), Move(place - Vector2{160, 0}), Release();
    Press(place), Move(place + Vector2{0, 60}), Move(place + Vector2{0, 160}), Release();
    EXPECT_GT(canvas->Find("list")->Get<ScrollView>()->content->anchoredPosition.y, 50);
}

TEST_F(TouchTest, ScrolledContentComesBackFromBeyondItsEnds) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><scroll name='list' size='600 400'><object id='content' anchor='stretch top' size='0 1000'/>"
        "</scroll><scroll name='short' place='700 0' size='600 400'><object id='content' anchor='stretch "
        "top' "
        "size='0 100'/></scroll></canvas>");
    const Ref<ScrollView> list = canvas->Find("list")->Get<ScrollView>();
    // The content is already at its top, so pulling it down takes it below 0, and it returns when
    // let go.
    Press({960, 540}), Move({960, 500}), Move({960, 400});
    EXPECT_LT(list->content->anchoredPosition.y, -10) << "it gives way";
    Release();
    mainLoop.Advance(1.5);
    EXPECT_NEAR(list->content->anchoredPosition.y, 0, 0.1);
    // The content can go up by 1000 - 400 = 600, so it comes back from 5000 to that.
    list->content->anchoredPosition.y = 5000;
    mainLoop.Advance(2);
    EXPECT_NEAR(list->content->anchoredPosition.y, 600, 0.1);
    const Ref<ScrollView> little = canvas->Find("short")->Get<ScrollView>();
    EXPECT_EQ(little->content->anchoredPosition.y, 0) << "less than a page rests where its pivot says";
}

TEST_F(TouchTest, TheWheelTurnsTheListAlsoOverAStripInOneOfItsRows) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><scroll name='list' size='600 400'><object id='content' anchor='stretch top' size='0 1000'>"
        "<scroll name='strip' anchor='top' size='600 400' horizontal='true' vertical='false'>"
        "<blocker id='content' anchor='left' size='900 400'/></scroll></object></scroll></canvas>");
    // The pointer is placed over the strip first. The strip scrolls only sideways, so the turn of
    // the wheel has to reach the list around it.
    Move({960, 540});
    input.Wheel(-1);
    Frame();
    EXPECT_GT(canvas->Find("list")->Get<ScrollView>()->content->anchoredPosition.y, 50);
}

TEST_F(TouchTest, ControlsFollowTheFinger) {
    const Ref<SceneObject> canvas =
        Show("<canvas><slider name='s' size='400 40'/><toggle name='t' place='0 200'/></canvas>");
    const Ref<Slider> slider = canvas->Find("s")->Get<Slider>();
    const Ref<Toggle> toggle = canvas->Find("t")->Get<Toggle>();
    Press({860, 540});
    // The slider spans 760 to 1160, so 860 is 100 of 400 units along.
    EXPECT_FLOAT_EQ(slider->Value(), 0.25f);
    // Far to the right and above it, the held slider still follows the finger and stops at its
    // end.
    Move({2000, 700});
    EXPECT_FLOAT_EQ(slider->Value(), 1);
    Release();
    Tap({960, 740});
    EXPECT_TRUE(toggle->IsOn());
}

}  // namespace lamp
