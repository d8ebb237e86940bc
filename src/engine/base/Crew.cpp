/*
 * Share sets up a job and raises round, which wakes the helpers; they and the caller draw part
 * numbers from nextPart until none is left, and the last helper to finish wakes Share. Only one
 * thread at a time may call Share.
 */
#include "engine/base/Crew.h"

namespace lamp {

Crew::Crew(int helpers) {
    for (int i = 0; i < helpers; ++i) threads.emplace_back([this] { Help(); });
}

Crew::~Crew() {
    isOver = true;
    ++round;
    round.notify_all();
}

void Crew::Share(int parts, const std::function<void(int part)>& job) {
    // All this has to be set before round is raised, since that lets the helpers read it.
    work = &job;
    partCount = parts;
    nextPart = 0;
    busy = static_cast<int>(threads.size());
    ++round;
    round.notify_all();
    DoParts();
    for (int left = busy; left > 0; left = busy) busy.wait(left);
}

void Crew::DoParts() {
    for (int part = nextPart++; part < partCount; part = nextPart++) (*work)(part);
}

// The next round begins only when everybody has seen the end of this one.
void Crew::Help() {
    for (int seen = 0;; ++seen) {
        round.wait(seen);
        if (isOver) return;
        DoParts();
        if (--busy == 0) busy.notify_one();
    }
}

}  // namespace lamp
