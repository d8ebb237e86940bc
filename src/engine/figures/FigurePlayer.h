#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/figures/FigureData.h"

namespace lamp {

// One playing of a clip. Whoever holds it may read it after it has ended or been replaced.
struct FigureEntry {
    std::string name;
    float length = 0;
    float time = 0;  // within the clip, or within the running loop
    float timeScale = 1;
    float mix = 0;  // the pose before it melts into this clip for so many seconds
    bool isLooping = false;
    bool isCompleted = false;  // never, for a looping one
    const FigureClip* clip = nullptr;
};
using EntryRef = std::shared_ptr<FigureEntry>;

// Hears what a player passes. It may play, queue or clear meanwhile, and stops hearing at once when it is no
// longer listening.
class FigureListener {
 public:
    virtual void ClipStarted(const FigureEntry& entry) = 0;
    virtual void ClipPassed(const FigureEntry& entry, const std::string& event) = 0;
    virtual void ClipCompleted(const FigureEntry& entry) = 0;
    virtual bool IsListening() const = 0;

 protected:
    ~FigureListener() = default;
};

// Moves a figure through its clips. Every event is passed once and in order, then comes completion, however
// long a frame is; an interrupted clip passes nothing more. No pose is worked out here.
class FigurePlayer {
 public:
    explicit FigurePlayer(FigureListener& listener) : listener(listener) {}

    void SetData(std::shared_ptr<const FigureData> to);
    const std::shared_ptr<const FigureData>& Data() const { return data; }

    EntryRef Play(std::string_view name, bool loop);  // none, and nothing changes, when there is no such clip
    void Queue(std::string_view name, bool loop, float delay);
    void Clear();
    const EntryRef& Current() const { return current; }

    void Advance(float seconds);

    // For drawing: the clip before the present one and where it stood.
    const FigureEntry* Previous() const { return previous.get(); }
    float SinceStart() const { return sinceStart; }

    float timeScale = 1;

 private:
    struct Queued {
        const FigureClip* clip;
        bool isLooping;
        float delay;
    };

    EntryRef TakeEntry();
    EntryRef Begin(const FigureClip& clip, bool loop);
    bool BeginQueued();
    void CountDown();  // to the first clip in the queue
    // These use up time and say whether the player may go on in this frame.
    bool Step(float& left);
    bool Run(float& left);
    bool PassEvents(FigureEntry& entry, float& left);
    bool End(FigureEntry& entry);

    FigureListener& listener;
    std::shared_ptr<const FigureData> data;
    EntryRef current, previous;
    std::vector<EntryRef> entries;  // all that were made; those that nobody else holds are used again
    std::vector<Queued> queue;
    bool isCountingDown = false;
    float untilQueued = 0;
    size_t nextEvent = 0;
    float sinceStart = 0;
    int changes = 0;  // tells a handler that has replaced the clip from one that has not
};

}  // namespace lamp
