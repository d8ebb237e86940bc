/*
 * Drives the time manager by hand with frames of 0.1 seconds and compares what its timers did
 * after a known number of passes. The fixture makes one manager and a string, heard, to which
 * callbacks append words, so one comparison checks order, omissions and repeats together. Tests
 * register timers, run passes and read the string, which keeps growing within a test. The last
 * test asks about dates instead.
 */
#include "lampwright/core/CTimeManager.h"

#include "support/GameTest.h"

namespace lamp {

class TimeManagerTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        time = SceneObject::Create("time")->Add<CTimeManager>();
        // One frame passes before a test adds its timers, so none of them is counted in it.
        mainLoop.RunFrame(0.1);
    }
    void Passes(int count) {
        for (int i = 0; i < count; ++i) mainLoop.RunFrame(0.1);
    }
    std::function<void()> Write(const std::string& word) {
        return [this, word] { heard += word + " "; };
    }
    Ref<CTimeManager> time;
    std::string heard;
};

TEST_F(TimeManagerTest, CountdownsCountPassesInSinglePrecision) {
    const struct {
        float seconds;
        // Rounding in float decides the count: 0.5 and 3 seconds need 6 and 31 passes, one more
        // than dividing by 0.1 gives. Zero seconds still waits for the next pass.
        int passes;
    } rows[] = {{1, 10}, {0.5f, 6}, {2, 20}, {3, 31}, {0, 1}};
    for (const auto& row : rows) {
        int ended = 0;
        time->addTimeEventListener(TIMER_TYPE::REMOVE, row.seconds, {}, "t", [&] { ++ended; });
        Passes(row.passes - 1);
        EXPECT_EQ(ended, 0) << row.seconds;
        Passes(1);
        EXPECT_EQ(ended, 1) << row.seconds;
        // The entry has to be gone, since the next row registers under the same key.
        EXPECT_FALSE(time->GetTimeData("t"));
    }
}

TEST_F(TimeManagerTest, CallbacksMayChangeTheListAndNoneIsSkippedOrRepeated) {
    time->addTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "a", [&] {
        // The end of a stops b before its turn and adds a new a under its own key. The new one
        // must wait for the second pass, hence "again" comes only there.
        heard += "a ";
        time->onStopTimeEventListener("b");
        time->addTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "a", Write("again"));
    });
    time->addTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "b", Write("never"));
    time->addTimeEventListener(
        TIMER_TYPE::REMOVE, 0.1f, [&](float) { throw std::runtime_error("broken"); }, "c", Write("c"));
    time->addTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "d", Write("d"));
    Passes(1);
    EXPECT_EQ(heard, "a c d ");
    EXPECT_EQ(log.Errors(), 1);
    log.ForgetErrors();
    Passes(1);
    EXPECT_EQ(heard, "a c d again ");
    time->addTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "e", Write("e"));
    Passes(2);
    EXPECT_EQ(heard, "a c d again e ");

    // One that an end adds, after it has stopped the last timer, counts no faster than others.
    time->addTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "f", [&] {
        time->onStopTimeEventListener("f");
        time->addTimeEventListener(TIMER_TYPE::REMOVE, 1, {}, "g", Write("g"));
    });
    // The first pass ends f and adds g; the other nine leave g one short of its ten.
    Passes(1 + 9);
    EXPECT_EQ(heard, "a c d again e ");
    Passes(1);
    EXPECT_EQ(heard, "a c d again e g ");
}

TEST_F(TimeManagerTest, EachClockHasItsListsAndItsKindThatEnds) {
    // With scale 0 the game clock stands still and real time runs on. The two timers share the key
    // "x" without disturbing each other, and the real one ends in both passes although its type is
    // REMOVE.
    clock.SetTimeScale(0);
    time->addTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "x", Write("game"));
    time->addRealTimeEventListener(TIMER_TYPE::REMOVE, 0.1f, {}, "x", Write("real"));
    Passes(2);
    EXPECT_EQ(heard, "real real ");
    time->Release();
    Passes(2);
    EXPECT_EQ(heard, "real real ");
}

TEST_F(TimeManagerTest, ServerTimeIsAnOffsetAndResetsAreAtMidnightAndMonday) {
    EXPECT_TRUE(time->SetTimestamp(DateText(clock.UtcNow().Plus(30))));
    EXPECT_EQ(time->GetCurrentTimeStamp(), clock.UtcNow().UnixSeconds() + 30);
    // Text that is no date is refused and leaves the earlier offset of 30 seconds in place.
    EXPECT_FALSE(time->SetTimestamp("soon"));
    EXPECT_EQ(time->diffTimestamp, 30);
    // This is 09:01:33 UTC on 22 June 2023.
    const DateTime thursday = time->TimeStampToDateTime(1687424493);
    EXPECT_EQ(DateText(time->TimeStampToDateTime(time->GetNextDailyResetTimeStamp(thursday))),
              "2023-06-23T00:00:00.000Z");
    EXPECT_EQ(DateText(time->GetNextWeeklyResetDateTime(thursday)), "2023-06-26T00:00:00.000Z");
    // Asked at a Monday midnight, the answer is the Monday after, never the same moment.
    EXPECT_EQ(DateText(time->GetNextWeeklyResetDateTime(time->GetNextWeeklyResetDateTime(thursday))),
              "2023-07-03T00:00:00.000Z");
}

}  // namespace lamp
