#pragma once
#include <string>
#include <vector>

#include "engine/ui/Text.h"

namespace lamp {

// A reel: lines below one another behind a window that shows one of them.
class SlotReel : public Component {
 public:
    std::vector<Ref<Text>> texts;
};

// Reels that all show the same lines, run down and stop one after another, each at its own line.
class SlotTextSpinner : public Component {
 public:
    std::vector<Ref<SlotReel>> reelParents;
    float scrollSpeed = 1200, spacing = 120, resetThreshold = -200;
    float spinDuration = 1, delayBetweenStops = 0.3f;  // seconds

    // One line for each reel.
    void StartSpin(std::vector<std::string> lines, Action<> onComplete);
    bool IsSpinning() const { return isSpinning; }

    void Frame() override;

 private:
    void Roll(const SlotReel& reel, float way) const;
    void Stop(const SlotReel& reel, size_t line) const;

    std::vector<std::string> targets;
    Action<> complete;
    float seconds = 0;
    bool isSpinning = false;
};

}  // namespace lamp
