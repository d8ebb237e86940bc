/*
 * Tests the order in which a player reports the start, events and end of its clips, whatever the
 * frame length, and what happens when a listener interferes. Diary is the listener: it turns each
 * report into a word such as "hit(", "hit.damage" or "hit)", and can run an action at that word.
 * The fixture gives the player three small clips, the tests advance it by hand and compare the
 * words taken from the diary. Taking them empties the page, so each comparison covers what came
 * since the last.
 */
#include "engine/figures/FigurePlayer.h"

#include <gtest/gtest.h>

#include <functional>
#include <set>

namespace lamp {
namespace {

// Writes down what it hears, and does what a test wants at one of those moments.
class Diary final : public FigureListener {
 public:
    void ClipStarted(const FigureEntry& entry) override { Write(entry.name + "("); }
    void ClipPassed(const FigureEntry& entry, const std::string& event) override {
        Write(entry.name + "." + event);
    }
    void ClipCompleted(const FigureEntry& entry) override { Write(entry.name + ")"); }
    bool IsListening() const override { return isListening; }

    // The exchange hands out the page and leaves an empty one. Actions set by On stay and run
    // again whenever their moment returns.
    std::string Take() { return std::exchange(page, {}); }
    void On(std::string moment, std::function<void()> act) {
        acts.emplace_back(std::move(moment), std::move(act));
    }

    bool isListening = true;

 private:
    void Write(const std::string& moment) {
        // The word is written before its actions run. An action that plays a clip comes back into
        // Write at once, and "idle(" must stand after the "hit.damage" that caused it.
        page += (page.empty() ? "" : " ") + moment;
        for (size_t i = 0; i < acts.size(); ++i) {
            if (acts[i].first == moment) acts[i].second();
        }
    }
    std::string page;
    std::vector<std::pair<std::string, std::function<void()>>> acts;
};

class FigurePlayerTest : public testing::Test {
 protected:
    // The events sit at the awkward places: at 0, at the very end of a clip, and two at the same
    // time.
    FigurePlayerTest() {
        auto data = std::make_shared<FigureData>();
        AddClip(*data, "idle", 0.5f, {});
        AddClip(*data, "step", 0.25f, {{0, "lift"}, {0.25f, "land"}});
        AddClip(*data, "hit", 1, {{0.25f, "trail"}, {0.5f, "damage"}, {0.5f, "shake"}});
        player.SetData(data);
    }
    static void AddClip(FigureData& data, std::string name, float length,
                        std::vector<FigureClip::Event> events) {
        FigureClip& clip = data.clips.emplace_back();
        clip.name = std::move(name);
        clip.length = length;
        clip.events = std::move(events);
    }
    std::string Run(float seconds, float frame) {
        // Stopping at half a frame, not at zero, keeps a rounding remainder from adding a frame.
        for (float left = seconds; left > frame / 2; left -= frame) player.Advance(frame);
        return diary.Take();
    }

    // Declared before the player, which is constructed with a reference to it.
    Diary diary;
    FigurePlayer player{diary};
};

TEST_F(FigurePlayerTest, PassesTheSameMomentsWhateverTheLengthOfAFrame) {
    // Powers of two add up without rounding, so the exact comparisons of time hold. The longest
    // frame swallows the whole clip at once.
    for (const float frame : {0.015625f, 0.125f, 0.5f, 4.0f}) {
        SCOPED_TRACE(frame);
        player.Play("hit", false);
        EXPECT_EQ(Run(4, frame), "hit( hit.trail hit.damage hit.shake hit)");
        EXPECT_TRUE(player.Current()->isCompleted);
        EXPECT_EQ(player.Current()->time, 1);

        player.Play("step", true);
        // Half a second is two rounds of 0.25. The frame is capped because one of 4 seconds would
        // run sixteen. "step(" comes once, not per round, and the lift of a third round isn't due
        // yet.
        EXPECT_EQ(Run(0.5f, std::min(frame, 0.5f)),
                  "step( step.lift step.land step) step.lift step.land step)");
        EXPECT_FALSE(player.Current()->isCompleted);
    }
}

TEST_F(FigurePlayerTest, AnInterruptedClipPassesNothingMore) {
    const EntryRef first = player.Play("hit", false);
    player.Advance(0.3f);
    player.Play("hit", false);
    EXPECT_EQ(diary.Take(), "hit( hit.trail hit(");
    EXPECT_EQ(player.Current()->time, 0);
    player.Advance(0.3f);
    // An unknown clip gives null and leaves the running one alone: it goes on to 0.6 had it not
    // been cleared, and had passed trail at 0.25.
    EXPECT_EQ(player.Play("no such clip", false), nullptr);
    EXPECT_EQ(player.Current()->name, "hit");
    player.Clear();
    player.Advance(5);
    EXPECT_EQ(diary.Take(), "hit.trail");
    EXPECT_EQ(player.Current(), nullptr);
    EXPECT_FALSE(first->isCompleted) << "whoever kept the entry reads how far it came";
    EXPECT_FLOAT_EQ(first->time, 0.3f);
}

TEST_F(FigurePlayerTest, HandlersMayPlayQueueAndHide) {
    // Playing inside a handler drops the rest of hit, so shake never comes, though it is due at
    // the same time as damage. The remaining 9.5 seconds aren't passed on to idle either.
    diary.On("hit.damage", [&] { player.Play("idle", true); });
    player.Play("hit", false);
    player.Advance(10);
    EXPECT_EQ(diary.Take(), "hit( hit.trail hit.damage idle(");
    EXPECT_EQ(player.Current()->time, 0) << "it moves from the next frame on";

    diary.On("step)", [&] { player.Play("hit", false)->timeScale = 2; });
    player.Play("step", false);
    player.Advance(10);
    EXPECT_EQ(diary.Take(), "step( step.lift step.land step) hit(");
    // At double speed 0.2 seconds reach 0.4: past trail at 0.25, short of damage at 0.5.
    player.Advance(0.2f);
    EXPECT_EQ(diary.Take(), "hit.trail");
}

TEST_F(FigurePlayerTest, HiddenInAHandlerItGoesOnFromThere) {
    for (const bool loop : {false, true}) {
        // Clears page, actions and the hidden state in place; the player's reference stays valid.
        diary = {};
        diary.On("hit.damage", [&] { diary.isListening = false; });
        diary.On("hit)", [&] { diary.isListening = false; });
        player.Play("hit", loop);
        player.Advance(10);
        // Once the listener stops listening, the player halts at 0.5 and loses the rest of the
        // frame. Shake, due at that same time, is kept for the next frame in which someone
        // listens.
        EXPECT_EQ(diary.Take(), "hit( hit.trail hit.damage");
        EXPECT_EQ(player.Current()->time, 0.5f);
        diary.isListening = true;
        player.Advance(10);
        EXPECT_EQ(diary.Take(), "hit.shake hit)");
        diary.isListening = true;
        player.Advance(0.3f);
        EXPECT_EQ(diary.Take(), loop ? "hit.trail" : "");
    }
}

TEST_F(FigurePlayerTest, SpeedIsThatOfTheFigureTimesThatOfTheEntry) {
    player.timeScale = 2;
    // 2 * 0.5 is normal speed, so half a second ends exactly on damage and shake, and events on
    // the end of a step count as passed.
    player.Play("hit", false)->timeScale = 0.5f;
    player.Advance(0.5f);
    EXPECT_EQ(diary.Take(), "hit( hit.trail hit.damage hit.shake");
    player.Current()->timeScale = 0;
    player.Advance(10);
    EXPECT_EQ(player.Current()->time, 0.5f);
    player.Play("hit", false);
    EXPECT_EQ(player.Current()->timeScale, 1);
    EXPECT_EQ(player.timeScale, 2);

    diary.On("hit.damage", [&] { player.Current()->timeScale = 0; });  // a blow that freezes the figure
    player.Advance(10);
    EXPECT_EQ(diary.Take(), "hit( hit.trail hit.damage hit.shake");
    EXPECT_EQ(player.Current()->time, 0.5f);
}

TEST_F(FigurePlayerTest, QueuedClipsFollowAfterTheirDelay) {
    for (const float frame : {0.03125f, 0.25f, 3.0f}) {
        SCOPED_TRACE(frame);
        player.Play("step", false);
        // The delay counts from the end of the clip before: step ends at 0.25, hit runs from 0.75
        // to 1.75, idle to 2.25. Unlike a clip played by a handler, a queued one gets what is left
        // of the frame, so one frame of 3 passes everything.
        player.Queue("hit", false, 0.5f);
        player.Queue("idle", false, 0);
        EXPECT_EQ(Run(3, frame),
                  "step( step.lift step.land step) hit( hit.trail hit.damage hit.shake hit) idle( idle)");
    }
    player.Play("idle", true);
    player.Advance(0.75f);
    player.Queue("step", false, 0.25f);  // the running loop ends at 1, the next one is cut off
    player.Advance(0.375f);
    EXPECT_EQ(diary.Take(), "idle( idle) idle)");
    // This reaches 1.375; step began at 1 + 0.25.
    player.Advance(0.25f);
    EXPECT_EQ(diary.Take(), "step( step.lift");
    player.Queue("hit", false, 0);
    player.Play("idle", false);  // replaces what waits, too
    EXPECT_EQ(Run(2, 1), "idle( idle)");
}

TEST_F(FigurePlayerTest, EntriesAreUsedAgainButNeverUnderTheirHolder) {
    const EntryRef kept = player.Play("hit", false);
    std::set<const FigureEntry*> used;
    // The set keeps bare addresses and the reference is dropped at once, so the entries are free
    // for use again; the one in kept is still held and must not be.
    for (int i = 0; i < 50; ++i) used.insert(player.Play("idle", false).get());
    EXPECT_EQ(kept->name, "hit");
    EXPECT_LE(used.size(), 3u);
}

}  // namespace
}  // namespace lamp
