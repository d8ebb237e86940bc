/*
 * Checks how a score turns into notes, how long a source counts as playing, and what really
 * reaches the audio device. For the second the test moves the time itself through the main loop.
 * The last one opens SDL's disk driver, polls the file it writes and measures how loud it is, so
 * it runs in real time.
 */
#include <algorithm>
#include <chrono>
#include <fstream>
#include <thread>

#include "engine/sound/Score.h"
#include "engine/sound/SoundSource.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

std::shared_ptr<const SoundClip> Effect(const std::string& name) {
    return SoundClip::Load("Sound/EffectSound/" + name);
}

class SoundTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        source = SceneObject::Create("source")->Add<SoundSource>();
    }
    Ref<SoundSource> source;
};

TEST(Score, FollowsItsChordsAndKeepsItsBars) {
    struct Case {
        std::string_view notes;
        std::vector<int> pitches;  // none: refused
    };
    // Numbers pick chord tones from the bottom up, 4 being the first an octave higher; R and Q
    // give the root and the tone 7 semitones above it. A pattern of one bar repeats for each
    // chord, so four numbers give eight notes. Refused are a bar line after 3 beats where 4 are
    // set, an unknown note name, a length of 0 and an empty text.
    for (const Case& each :
         {Case{"1 2 3 4", {60, 64, 67, 72, 60, 64, 69, 72}},  // C, then the nearest A minor
          Case{"R:2 Q:2", {60, 67, 69, 76}}, Case{"1+3:2 . f#5 | bb3:4 |", {60, 67, 78, 58}},
          Case{"c4:3 | d4", {}}, Case{"c4 h4 c4 c4", {}}, Case{"c4:0", {}}, Case{"", {}}}) {
        Score score;
        ASSERT_TRUE(score.SetChords("C Am", 4));
        const auto notes = score.Read({each.notes, 1, 60, 0, 2});
        ASSERT_EQ(notes.has_value(), !each.pitches.empty()) << each.notes;
        std::vector<int> pitches;
        for (const Score::Note& note : notes.value_or(std::vector<Score::Note>{}))
            pitches.push_back(note.pitch);
        EXPECT_EQ(pitches, each.pitches) << each.notes;
    }
}

TEST_F(SoundTest, PlaysForAsLongAsItsClipByTheClock) {
    source->Play();
    EXPECT_FALSE(source->IsPlaying()) << "it has no clip yet";

    source->clip = Effect("LevelUp");
    const double length = source->clip->Length();
    ASSERT_GT(length, 1);
    source->Play();
    mainLoop.Advance(length - 0.5);
    EXPECT_TRUE(source->IsPlaying());
    source->Pause();
    // Time spent paused does not count: 0.5 s of the clip are left, which the 0.6 s further down
    // use up.
    mainLoop.Advance(10);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_TRUE(source->IsPlaying()) << "it goes on where it was paused";
    mainLoop.Advance(0.6);
    EXPECT_FALSE(source->IsPlaying());

    source->loop = true;
    source->Play();
    mainLoop.Advance(3 * length);
    EXPECT_TRUE(source->IsPlaying());
    source->PlayOnce(Effect("Click"));
    // Stop ends the looped clip and the single sound alike.
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
    // A sound that does not exist must not keep the next one from playing.
    source->PlayOnce(Effect("no such sound"));
    source->PlayOnce(Effect("Click"));
    EXPECT_TRUE(source->IsPlaying());
    source->Object().SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
}

// The device writes what it plays into a file.
TEST_F(SoundTest, IsHeardUntilItIsStopped) {
    const std::filesystem::path file = Folder() / "heard.raw";
    // Both are set before the mixer opens, because SDL reads them when it opens the device.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    const auto loudest = [&](std::streamoff from) {
        std::ifstream stream(file, std::ios::binary);
        stream.seekg(from);
        int16_t value = 0;
        int highest = 0;
        while (stream.read(reinterpret_cast<char*>(&value), sizeof value))
            highest = std::max(highest, std::abs(int{value}));
        return highest;
    };
    // The device writes in real time while frames run here, hence the sleep. After 20 s the
    // waiting ends and the condition is asked once more for the result.
    const auto listen = [&](auto isEnough) {
        using namespace std::chrono;
        const auto end = steady_clock::now() + seconds(20);
        while (!isEnough() && steady_clock::now() < end) {
            mainLoop.RunFrame(0.001);
            std::this_thread::sleep_for(milliseconds(5));
        }
        return isEnough();
    };
    mixer.Open();
    ASSERT_TRUE(mixer.IsOpen());
    source->clip = Effect("LevelUp");
    source->loop = true;
    source->Play();
    EXPECT_TRUE(listen([&] { return loudest(0) > 3000; }));

    source->Stop();
    // These are bytes: 4 for each moment of two 16-bit channels. The tenth of a second allows for
    // what was already mixed when Stop was called.
    constexpr std::streamoff second = SoundSamples::rate * 4, buffers = second / 10;
    const auto stoppedAt = static_cast<std::streamoff>(std::filesystem::file_size(file)) + buffers;
    EXPECT_TRUE(listen([&] {
        return static_cast<std::streamoff>(std::filesystem::file_size(file)) > stoppedAt + second / 4;
    }));
    EXPECT_EQ(loudest(stoppedAt), 0);

    source->PlayOnce(Effect("Click"));
    source->PlayOnce(Effect("Click"));
    EXPECT_TRUE(listen([&] { return loudest(stoppedAt) > 3000; }));
    EXPECT_LT(loudest(stoppedAt), 20000) << "asked for twice at once, it is as strong as one";
    mixer.Close();
}

}  // namespace
}  // namespace lamp
