/*
 * Drives tweens and sequences frame by frame through the main loop and checks where the target
 * stands and which callbacks have run. The fixture's object starts with an x scale of 0, so X()
 * shows how far a linear tween has come. Page collects the callbacks as words in one string, which
 * shows both their order and their number. A lone tween runs as soon as it is made, while a
 * sequence waits for Play or Restart.
 */
#include "engine/motion/Motion.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

TEST(EaseTest, BeginsAndEndsExactlyAndJoinsSmoothly) {
    for (int number = 0; number <= 33; ++number) {
        const auto ease = static_cast<Ease>(number);
        SCOPED_TRACE(number);
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        float last = 0;
        for (float part = 0.001f; part <= 1; part += 0.001f) {
            const float now = Eased(ease, part);
            // One step of a thousandth may change the value by at most 0.07, which leaves room for
            // steep curves but catches a break between two pieces of one.
            EXPECT_NEAR(now, last, 0.07f) << "it jumps at " << part;
            last = now;
        }
    }
    // Game data hold these numbers.
    EXPECT_FLOAT_EQ(Eased(static_cast<Ease>(0), 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Eased(static_cast<Ease>(1), 0.3f), 0.3f);
    EXPECT_FLOAT_EQ(Eased(static_cast<Ease>(8), 0.5f), 0.125f);
    // This ease overshoots its end before it comes back to exactly 1.
    EXPECT_GT(Eased(static_cast<Ease>(27), 0.7f), 1);
    EXPECT_FLOAT_EQ(Eased(static_cast<Ease>(99), 0.3f), 0.3f);
}

struct Page : Component {
    std::string written;
    std::function<void()> onCall;
    Action<> Write(const std::string& what) {
        // The word is copied into the action, since the temporary string behind the reference is
        // gone when the action runs in a later frame.
        return {this, [this, what] {
                    written += what + " ";
                    if (onCall) onCall();
                }};
    }
};

class MotionTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        object = SceneObject::Create("thing");
        object->Add<Rect>();
        image = object->Add<Image>();
        page = object->Add<Page>();
        object->SetLocalScale({0, 1, 1});
    }
    float X() const { return object->LocalScale().x; }
    Tween Grow(float to, float seconds) {
        return Tween(object, Property::ScaleX, to, seconds).SetEase(Ease::Linear);
    }

    Ref<SceneObject> object;
    Ref<Image> image;
    Ref<Page> page;
};

TEST_F(MotionTest, ATweenBeginsByItselfAndCountsItsDelay) {
    Tween tween = Grow(10, 1).SetDelay(0.5f).OnComplete(page->Write("done"));
    EXPECT_FLOAT_EQ(tween.Length(), 1.5f);
    mainLoop.RunFrame(0.25);
    EXPECT_EQ(X(), 0);
    object->SetLocalScale({5, 1, 1});  // it starts from what it finds after the delay
    mainLoop.RunFrame(0.25);
    mainLoop.RunFrame(0.25);
    // 0.75 s have run, 0.5 of them delay: 5 + (10 - 5) * 0.25 = 6.25.
    EXPECT_FLOAT_EQ(X(), 6.25f);
    object->SetActive(false);  // a hidden target goes on
    for (int i = 0; i < 3; ++i) mainLoop.RunFrame(0.25);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(page->written, "done ");
    EXPECT_FALSE(tween.IsPlaying());

    object->SetLocalScale({2, 1, 1});
    tween.Restart();
    for (int i = 0; i < 4; ++i) mainLoop.RunFrame(0.25);
    // The restart counts the delay again and takes 2 as its new start, so half of the way is 2 + 8
    // * 0.5 = 6.
    EXPECT_FLOAT_EQ(X(), 6);
    tween.Complete();
    EXPECT_EQ(X(), 10);
    tween.Complete();
    EXPECT_EQ(page->written, "done done ");
}

TEST_F(MotionTest, FollowsGameTimeOrRealTime) {
    clock.SetTimeScale(0);
    Grow(1, 1);
    Tween(object, Property::ScaleY, 2, 1).SetRealTime();
    for (int i = 0; i < 4; ++i) mainLoop.RunFrame(0.25);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(object->LocalScale().y, 2);
}

TEST_F(MotionTest, ASequenceRunsTheSameInShortAndLongFrames) {
    Sequence pulse;  // as the badge of a damage number
    // These parts end at 0.05, 0.08 and 0.13 s. The call falls at 0.13, the move lasts until 0.73,
    // and the inserted fade runs from 0.2 to 0.8, which is the length of the whole.
    pulse.Append(Grow(1.3f, 0.05f)).Append(Grow(0.9f, 0.03f)).Append(Grow(1, 0.05f));
    pulse.Call(page->Write("grown"));
    pulse.Append(Tween(object, Property::PlaceY, 1.5f, 0.6f));
    pulse.Insert(0.2f, Tween(image, Property::Opacity, 0, 0.6f));
    pulse.OnComplete(page->Write("done"));
    mainLoop.RunFrame(0.3);
    EXPECT_EQ(X(), 0) << "it waits for Play";

    // A frame of 0.3 s jumps over all three growing parts and the call at once; they must still
    // take effect in their order to leave X() at 1.
    for (const double frame : {0.01, 0.3}) {
        image->colour.a = 1;
        object->SetLocalScale({0, 1, 1});
        object->GetRect()->anchoredPosition = {};
        pulse.Restart();
        for (double time = 0; time < 0.9; time += frame) mainLoop.RunFrame(frame);
        EXPECT_EQ(page->written, "grown done ") << frame;
        EXPECT_EQ(X(), 1);
        EXPECT_EQ(image->colour.a, 0);
        EXPECT_EQ(object->GetRect()->anchoredPosition.y, 1.5f);
        page->written.clear();
    }
}

TEST_F(MotionTest, CallsMayRestartKillAndReplaceTheCompletion) {
    Sequence sequence;
    sequence.Append(Grow(1, 0.1f))
        .Call(page->Write("call"))
        .Append(Grow(2, 0.1f))
        .OnComplete(page->Write("done"));
    page->onCall = [&] { sequence.OnComplete(nullptr); };
    sequence.Play();
    mainLoop.RunFrame(0.3);
    // The completion was taken away while the sequence ran, so its end is not noted.
    EXPECT_EQ(page->written, "call ");
    EXPECT_EQ(X(), 2);

    page->onCall = [&] { sequence.Kill(); };
    sequence.Play();
    mainLoop.RunFrame(0.3);
    EXPECT_EQ(page->written, "call call ");
    EXPECT_EQ(X(), 1) << "it stays where it was killed";

    page->onCall = [&] {
        page->onCall = nullptr;
        sequence.Restart();
    };
    sequence.Restart();
    mainLoop.RunFrame(0.3);
    // The call restarts the sequence within a frame longer than its 0.2 s, so it is still playing;
    // the next frame runs it again and brings the fourth word.
    EXPECT_TRUE(sequence.IsPlaying());
    mainLoop.RunFrame(0.3);
    EXPECT_EQ(page->written, "call call call call ");
}

TEST_F(MotionTest, TheLaterOfTwoWinsAndBothComplete) {
    Grow(10, 0.2f).OnComplete(page->Write("first"));
    Grow(-10, 0.2f).OnComplete(page->Write("second"));
    mainLoop.RunFrame(0.1);
    // The first writes 5, the second starts from there, and 5 + (-10 - 5) * 0.5 = -2.5.
    EXPECT_FLOAT_EQ(X(), -2.5f) << "it began where the first had come to";
    mainLoop.RunFrame(0.2);
    EXPECT_EQ(X(), -10);
    EXPECT_EQ(page->written, "first second ");
}

TEST_F(MotionTest, LoopsFromTheSameStartUntilItsTargetIsGone) {
    Tween spin = Tween(object, Property::Turn, 360, 1)
                     .SetEase(Ease::Linear)
                     .SetLoops(-1)
                     .OnComplete(page->Write("never"));
    for (int i = 0; i < 9; ++i) mainLoop.RunFrame(0.25);
    // 2.25 s are two full turns and a quarter: 0.25 * 360 = 90.
    EXPECT_FLOAT_EQ(object->Rotation().z, 90);
    spin.Pause();
    mainLoop.RunFrame(0.25);
    EXPECT_FLOAT_EQ(object->Rotation().z, 90);
    spin.Play();
    object->Destroy();
    mainLoop.RunFrame(0.25);
    EXPECT_FALSE(spin.IsPlaying());
}

}  // namespace
}  // namespace lamp
