/*
 * Carries a playhead through clips by spending each frame's time in slices. Advance scales the
 * seconds and calls Step until nothing is left: Run moves the entry up to its next event or its
 * end, and a queued clip begins once its countdown is used up. Listeners are called in the midst
 * of this and may play or clear, so such a call is followed by a look at the change counter, and
 * the frame stops there when the clip was replaced.
 */
#include "engine/figures/FigurePlayer.h"

#include <algorithm>

namespace lamp {

void FigurePlayer::SetData(std::shared_ptr<const FigureData> to) {
    // The queue, the current and the previous entry hold bare pointers into the clips of the old
    // data, so they go before it does.
    Clear();
    data = std::move(to);
}

EntryRef FigurePlayer::Play(std::string_view name, bool loop) {
    const FigureClip* clip = data ? data->Clip(name) : nullptr;
    if (!clip) return nullptr;
    queue.clear();
    isCountingDown = false;
    return Begin(*clip, loop);
}

void FigurePlayer::Queue(std::string_view name, bool loop, float delay) {
    const FigureClip* clip = data ? data->Clip(name) : nullptr;
    if (!clip) return;
    queue.push_back({clip, loop, delay});
    if (!current || current->isCompleted) CountDown();
}

void FigurePlayer::Clear() {
    queue.clear();
    isCountingDown = false;
    current = previous = nullptr;
    ++changes;
}

EntryRef FigurePlayer::TakeEntry() {
    // A count of 1 means that only the pool holds the entry. Whoever still reads an old one keeps
    // it from being used again.
    const auto free =
        std::ranges::find_if(entries, [](const EntryRef& entry) { return entry.use_count() == 1; });
    if (free == entries.end()) return entries.emplace_back(std::make_shared<FigureEntry>());
    return *free;
}

EntryRef FigurePlayer::Begin(const FigureClip& clip, bool loop) {
    previous = std::move(current);
    current = TakeEntry();
    current->name = clip.name;
    current->length = clip.length;
    current->time = 0;
    current->timeScale = 1;
    current->mix = 0;
    current->isLooping = loop;
    current->isCompleted = false;
    current->clip = &clip;
    nextEvent = 0;
    sinceStart = 0;
    ++changes;
    const EntryRef begun = current;
    listener.ClipStarted(*begun);
    return begun;
}

void FigurePlayer::Advance(float seconds) {
    float left = std::max(0.0f, seconds * timeScale);
    sinceStart += left;
    while (Step(left)) continue;
}

bool FigurePlayer::Step(float& left) {
    if (isCountingDown && untilQueued <= 0) return BeginQueued();
    // Time is cut where the queued clip is due: with .1 left and .03 to wait, Run gets .03, and
    // the next step begins the queued clip with .07 left.
    const float slice = isCountingDown ? std::min(left, untilQueued) : left;
    // A countdown that starts within Run, at the end of a clip, must not be charged for the time
    // before it.
    const bool wasCountingDown = isCountingDown;
    float rest = slice;
    if (!Run(rest)) return false;
    left -= slice - rest;
    if (wasCountingDown) untilQueued -= slice - rest;
    return left > 0;
}

bool FigurePlayer::Run(float& left) {
    const EntryRef running = current;  // handlers may replace it
    if (!running || running->isCompleted) {
        left = 0;
        return true;
    }
    if (!PassEvents(*running, left)) return false;
    const float end = running->time + left * running->timeScale;
    if (end < running->length) {
        running->time = end;
        left = 0;
        return true;
    }
    left = std::max(0.0f, left - (running->length - running->time) / running->timeScale);
    return End(*running);
}

bool FigurePlayer::PassEvents(FigureEntry& entry, float& left) {
    const std::vector<FigureClip::Event>& events = entry.clip->events;
    // A handler may change the speed of the entry it hears of.
    while (nextEvent < events.size() && events[nextEvent].time <= entry.time + left * entry.timeScale) {
        const FigureClip::Event& event = events[nextEvent++];
        if (event.time > entry.time) {
            left = std::max(0.0f, left - (event.time - entry.time) / entry.timeScale);
            entry.time = event.time;
        }
        const int before = changes;
        listener.ClipPassed(entry, event.name);
        if (before != changes || !listener.IsListening()) return false;
    }
    return true;
}

// The entry stands at its new place before anybody hears of it: a figure that is hidden now goes on from
// there.
bool FigurePlayer::End(FigureEntry& entry) {
    entry.time = entry.isLooping ? 0 : entry.length;
    entry.isCompleted = !entry.isLooping;
    nextEvent = 0;
    // For a looping clip the wait of the queued one starts at the end of a round, and the loop
    // runs on meanwhile.
    CountDown();
    const int before = changes;
    listener.ClipCompleted(entry);
    return before == changes && listener.IsListening();
}

void FigurePlayer::CountDown() {
    if (queue.empty() || isCountingDown) return;
    isCountingDown = true;
    untilQueued = queue.front().delay;
}

bool FigurePlayer::BeginQueued() {
    const Queued next = queue.front();
    queue.erase(queue.begin());
    isCountingDown = false;
    const int before = changes;
    Begin(*next.clip, next.isLooping);
    // Begin itself counts one change; more means that the listener has already replaced the clip.
    return changes == before + 1 && listener.IsListening();
}

}  // namespace lamp
