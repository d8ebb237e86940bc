/*
 * Runs the main loop by hand, with a chosen length for each frame, and checks in which order
 * objects, events, routines and rectangles do their work. The components defined here write what
 * happens to them into strings, so one comparison covers both what ran and when. Frames pass only
 * when a test calls RunFrame, which lets it tell what takes effect at once from what waits for the
 * next frame. Most tests then change something in the middle of such work, by hiding, destroying
 * or stopping what is still in use.
 */
#include <fstream>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/Template.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/ui/Rect.h"
#include "support/EngineTest.h"

namespace lamp {

// Writes down what happens to it.
struct Diary : Component {
    std::string label;
    Ref<Diary> friendly;
    std::vector<Ref<Diary>> several;
    // All diaries share one page, which shows the order between different objects. It outlives a
    // test, so SetUp clears it.
    inline static std::string page;
    std::function<void()> onFrame;

    void Write(const char* what) { page += label + "." + what + " "; }
    // Tells whether the reference from the template was already filled in when Created ran.
    void Created() override { Write(friendly ? "created+friend" : "created"); }
    void Enabled() override { Write("enabled"); }
    void Started() override { Write("started"); }
    void Disabled() override { Write("disabled"); }
    void Destroyed() override { Write("destroyed"); }
    void Frame() override {
        // An empty std::function would throw when called, and most diaries have none.
        if (onFrame) onFrame();
    }
    // Empties the page as well, so each expectation sees just what happened since the last one.
    static std::string Take() { return std::exchange(page, {}); }
};
DESCRIBE(Diary, Component)
OPTIONAL_FIELDS(Diary, label, friendly, several)

class ObjectTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        Diary::page.clear();
    }
    // The object is off while the component is added and named, so that what is written on
    // switching it on already carries the label.
    Ref<Diary> Make(const std::string& label, Ref<SceneObject> parent = {}) {
        const Ref<SceneObject> object = SceneObject::Create(label, parent);
        object->SetActive(false);
        const Ref<Diary> diary = object->Add<Diary>();
        diary->label = label;
        object->SetActive(true);
        return diary;
    }
    Ref<SceneObject> FromText(const std::string& xml) {
        const auto file = Folder() / "Sample.xml";
        // The stream is a temporary and closes at the end of this statement, so the file is
        // complete before it is loaded.
        std::ofstream(file) << xml;
        return Template::Load(file)->Make(0, mainLoop.TemplateRoot());
    }
};

TEST_F(ObjectTest, EverythingIsCreatedBeforeAnythingIsEnabledAndStartsLater) {
    const Ref<SceneObject> pattern = FromText(
        "<object><object with='Diary' label='a' friendly='#b'><object name='b' with='Diary' "
        "label='b'/></object></object>");
    EXPECT_EQ(Diary::Take(), "");  // a template itself never comes to life
    const Ref<SceneObject> copy = SceneObject::Copy(pattern);
    EXPECT_EQ(Diary::Take(), "a.created+friend b.created a.enabled b.enabled ");
    mainLoop.RunFrame(0.01);
    EXPECT_EQ(Diary::Take(), "a.started b.started ");
    // Hiding and showing again repeats neither created nor started: those belong to the first
    // time.
    copy->SetActive(false);
    copy->SetActive(true);
    mainLoop.RunFrame(0.01);
    EXPECT_EQ(Diary::Take(), "a.disabled b.disabled a.enabled b.enabled ");
    const Ref<Diary> below = copy->GetBelow<Diary>();
    copy->Destroy();
    // Destroy disables at once and empties every reference at once, but the Destroyed calls wait
    // for the next frame. Code that holds a Ref must therefore test it even within the same frame.
    EXPECT_TRUE(below.IsDestroyed());
    EXPECT_FALSE(below);
    EXPECT_EQ(Diary::Take(), "a.disabled b.disabled ");
    mainLoop.RunFrame(0.01);
    EXPECT_EQ(Diary::Take(), "a.destroyed b.destroyed ");
}

TEST_F(ObjectTest, ACopyIsAsWrittenWhateverHappenedSince) {
    const Ref<SceneObject> used =
        SceneObject::Copy(FromText("<object><object with='Diary' label='card' friendly='#other'/><object "
                                   "name='other' with='Diary'/></object>"));
    const Ref<Diary> card = used->Child(0)->Get<Diary>();
    card->label = "changed";
    // The new child hangs below the card, and the new label is set on it, yet the copy has
    // neither: it is made from what the template says.
    SceneObject::Create("grown", used->Child(0));
    const Ref<SceneObject> again = SceneObject::Copy(used->Child(0), used);
    EXPECT_EQ(again->Get<Diary>()->label, "card");
    EXPECT_EQ(again->ChildCount(), 0);
    EXPECT_EQ(again->Get<Diary>()->friendly, card->friendly);  // stands outside the copy
    // The card is child 0 and the other object child 1, so the copy is put behind both.
    EXPECT_EQ(again->SiblingIndex(), 2);
}

TEST_F(ObjectTest, DestroyingAndHidingInTheMiddleOfAFrameHarmsNobody) {
    const Ref<Diary> first = Make("1"), second = Make("2"), third = Make("3");
    int frames = 0;
    // The first diary runs while the loop is still going through its list, and takes the other two
    // out before their turn. It also destroys itself while its own onFrame is executing, so the
    // component has to last until the call returns.
    first->onFrame = [&] {
        second->Object().Destroy();
        third->Object().SetActive(false);
        first->Object().Destroy();
    };
    second->onFrame = third->onFrame = [&] { ++frames; };
    mainLoop.RunFrame(0.01);
    mainLoop.RunFrame(0.01);
    EXPECT_EQ(frames, 0);
    EXPECT_EQ(log.Errors(), 0);
    // The third was hidden, not destroyed, so its reference still holds.
    EXPECT_TRUE(third);
}

TEST_F(ObjectTest, AnExceptionEndsOneCallAndIsLogged) {
    const Ref<Diary> thrower = Make("thrower"), other = Make("other");
    int frames = 0;
    // Using an empty Ref throws. The loop must catch that for this one component, or the other
    // would miss its frame.
    thrower->onFrame = [&] { Ref<Diary>()->Write("never"); };
    other->onFrame = [&] { ++frames; };
    mainLoop.RunFrame(0.01);
    EXPECT_EQ(frames, 1);
    EXPECT_EQ(log.Errors(), 1);
    // The error was expected; without this it would count against the test.
    log.ForgetErrors();
}

struct Listener : Component {
    Event<int>* source = nullptr;
    Ref<Listener> victim;
    std::string heard;
    // Changes the list while it is being gone through: one listener comes, this one goes, and
    // another object is destroyed before its turn.
    void First(int n) {
        heard += "first" + ToText(n) + " ";
        source->Add(this, &Listener::Second);
        source->Remove(this, &Listener::First);
        if (victim) victim->Object().Destroy();
    }
    void Second(int n) { heard += "second" + ToText(n) + " "; }
    void Bare() { heard += "bare "; }
};

TEST_F(ObjectTest, AnEventIsRaisedOverTheListOfItsBeginning) {
    Event<int> event;
    const Ref<Listener> one = SceneObject::Create("one")->Add<Listener>(),
                        two = SceneObject::Create("two")->Add<Listener>();
    one->source = &event;
    one->victim = two;
    event.Add(one, &Listener::First);
    event.Add(one, &Listener::Bare);
    // Adding a listener again does not double it. The list is now Bare, First and then the second
    // object's Second.
    event.Add(one, &Listener::First);  // moves to the end
    event.Add(two, &Listener::Second);
    event.Raise(1);
    // Second was added during this raise, so it is not heard until the next one, when First is
    // gone.
    EXPECT_EQ(one->heard, "bare first1 ");
    event.Raise(2);
    EXPECT_EQ(one->heard, "bare first1 bare second2 ");
    event.RaiseOnce(3);
    // RaiseOnce leaves the list empty afterwards.
    EXPECT_FALSE(event.HasListeners());
}

struct Walker : Component {
    std::string path;
    RoutineHandle inner;
    // The name is taken by value, because the routine goes on after the caller's statement has
    // ended, and a reference to a temporary would dangle after the first wait.
    Routine Steps(std::string name, int count) {
        for (int i = 0; i < count; ++i) {
            path += name + ToText(i) + " ";
            co_await NextFrame();
        }
        path += name + "! ";
    }
    Routine Outer() {
        inner = Start(Steps("i", 2));
        co_await inner;
        path += "outer ";
        // Hiding the object ends its routines, but this one is running: it goes on to its next
        // wait, so "last " is written and "never " is not.
        Object().SetActive(false);
        path += "last ";
        co_await NextFrame();
        path += "never ";
    }
    // The counter is a reference, so the caller's variable has to live as long as the routine
    // runs.
    Routine Tick(int& ticks) {
        for (;; ++ticks) co_await Seconds(0.1f);
    }
    Routine Timed(float seconds) {
        co_await Seconds(seconds);
        path += "game" + ToText(static_cast<int>(clock.FrameCount())) + " ";
    }
    Routine TimedReal(float seconds) {
        co_await RealSeconds(seconds);
        path += "real" + ToText(static_cast<int>(clock.FrameCount())) + " ";
    }
};

TEST_F(ObjectTest, ARoutineFinishesItsPartWhenItHidesItsOwnObject) {
    const Ref<Walker> walker = SceneObject::Create("walker")->Add<Walker>();
    const RoutineHandle outer = walker->Start(walker->Outer());
    // Start runs the routine at once up to its first wait, without a frame.
    EXPECT_EQ(walker->path, "i0 ");
    for (int i = 0; i < 5; ++i) mainLoop.RunFrame(0.01);
    EXPECT_EQ(walker->path, "i0 i1 i! outer last ");
    EXPECT_FALSE(outer.IsRunning());
    // On a hidden object a routine does not begin at all, so not even its first step is written.
    EXPECT_FALSE(walker->Start(walker->Steps("hidden", 1)).IsRunning());
    EXPECT_EQ(walker->path, "i0 i1 i! outer last ");
}

TEST_F(ObjectTest, WaitsFollowTheirClockAndStoppingEndsTheWaitingOne) {
    const Ref<Walker> walker = SceneObject::Create("walker")->Add<Walker>();
    const int64_t start = clock.FrameCount();
    clock.SetTimeScale(2);
    // At double speed a frame of 0.02 seconds counts 0.04 for the game. The game wait of 0.06 ends
    // in the second frame, at 0.08, while the real one needs three frames.
    walker->Start(walker->Timed(0.06f));
    walker->Start(walker->TimedReal(0.06f));
    for (int i = 0; i < 8; ++i) mainLoop.RunFrame(0.02);
    EXPECT_EQ(walker->path, Format("game{0} real{1} ", start + 2, start + 3));
    walker->path.clear();
    const RoutineHandle outer = walker->Start(walker->Outer());
    // The outer routine waits for the inner one, which will now not finish, so it has to end with
    // it.
    walker->Stop(walker->inner);
    EXPECT_FALSE(outer.IsRunning());
}

TEST_F(ObjectTest, WhatTicksKeepsItsPaceAtAnyFrameRate) {
    const Ref<Walker> walker = SceneObject::Create("walker")->Add<Walker>();
    int ticks = 0;
    walker->Start(walker->Tick(ticks));
    for (int i = 0; i < 60; ++i) mainLoop.RunFrame(1.0 / 15);
    // Sixty frames of 1/15 second are 4 seconds, or 40 ticks of 0.1. If each wait began anew at
    // the frame that ended the last, it would take two frames, and only 30 ticks would come.
    EXPECT_NEAR(ticks, 40, 1);
}

TEST_F(ObjectTest, RectanglesHoldAtOnceWhateverIsSet) {
    const Ref<SceneObject> root = SceneObject::Create("root");
    const Ref<Rect> outer = root->Add<Rect>();
    outer->SetSize({400, 200});
    outer->pivot = {0, 0};
    const Ref<Rect> inner = SceneObject::Create("inner", root)->Add<Rect>();
    inner->SetAnchor("fill");
    inner->SetInsets({10, 20, 30, 40});
    // The insets are left, right, top and bottom: 400 - 10 - 20 = 370 wide and 200 - 30 - 40 = 130
    // high, with the lower left corner at 10, 40.
    EXPECT_EQ(inner->Size(), (Vector2{370, 130}));
    EXPECT_EQ(inner->InWorld().min, (Vector2{10, 40}));
    outer->SetWidth(500);
    EXPECT_EQ(inner->Width(), 470);
    // The centre was at 245, 105. Moving it 10 to the left keeps the size, so the left inset
    // becomes 0 and the right one grows from 20 to 30.
    inner->Object().SetPosition({235, 105});
    EXPECT_EQ(inner->InWorld().min, (Vector2{0, 40}));
    EXPECT_EQ(inner->GetInsets().right, 30);
    inner->SetAnchor("top right");
    inner->SetSize({100, 50});
    inner->anchoredPosition = {-5, -5};
    // The upper right corner of the outer rectangle is at 500, 200, and the offset of -5 counts
    // from there.
    EXPECT_EQ(inner->InWorld().max, (Vector2{495, 195}));
}

TEST_F(ObjectTest, FixedStepsIgnoreTheTimeScaleAndLongFramesAreCutShort) {
    struct Steps : Component {
        int count = 0;
        void FixedStep() override { ++count; }
    };
    const Ref<Steps> steps = SceneObject::Create("steps")->Add<Steps>();
    clock.SetTimeScale(0);
    mainLoop.RunFrame(0.1);
    // A step is 0.02 seconds long, so 0.1 seconds hold five, even with the game's time standing
    // still.
    EXPECT_EQ(steps->count, 5);
    // A minute would need 3000 steps; the frame is cut so that 16 are made.
    mainLoop.RunFrame(60);
    EXPECT_EQ(steps->count, 5 + 16);
}

}  // namespace lamp
