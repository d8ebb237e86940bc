/*
 * Spins reels of text and brings each to rest at its own line. StartSpin stores the lines and the
 * callback and fills the reels; from then on Frame rolls each reel until its time is up, stops it,
 * and runs the callback after the last one.
 */
#include "lampwright/ui/growth/SlotTextSpinner.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/ui/Rect.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(SlotReel, Component, texts)
DESCRIBE(SlotTextSpinner, Component, reelParents)

static float& HeightOf(const Ref<Text>& text) {
    return text->Get<Rect>()->anchoredPosition.y;
}

void SlotTextSpinner::StartSpin(std::vector<std::string> lines, Action<> onComplete) {
    // Reel i stops at line i, so the counts must match; otherwise nothing starts and onComplete is
    // not called.
    if (lines.size() != reelParents.size()) return log.Error("Spin 시작 전 값이 잘못 설정되어 있습니다.");
    // Only the first spin lays the texts out, at 0, -120, -240 and so on; later ones go on from
    // where the reels stand.
    const bool isFirst = targets.empty();
    targets = std::move(lines);
    complete = std::move(onComplete);
    seconds = 0;
    isSpinning = true;
    for (const Ref<SlotReel>& reel : reelParents) {
        FillCards(reel->texts, targets, [](Text& text, const std::string& line) { text.text = line; });
        for (size_t i = 0; isFirst && i < targets.size(); ++i)
            HeightOf(reel->texts[i]) = -spacing * static_cast<float>(i);
    }
}

void SlotTextSpinner::Roll(const SlotReel& reel, float way) const {
    for (const Ref<Text>& text : reel.texts) {
        HeightOf(text) -= way;
        if (HeightOf(text) < resetThreshold)
            HeightOf(text) = spacing + HeightOf(*std::ranges::max_element(reel.texts, {}, HeightOf));
    }
}

void SlotTextSpinner::Stop(const SlotReel& reel, size_t line) const {
    // One offset for all texts puts the chosen line at height 0. Repeating this on later frames
    // changes nothing, as off is then 0.
    const float off = HeightOf(reel.texts[line]);
    for (const Ref<Text>& text : reel.texts) HeightOf(text) -= off;
}

void SlotTextSpinner::Frame() {
    if (!isSpinning) return;
    seconds += clock.FrameTime();
    isSpinning = false;
    for (size_t i = 0; i < reelParents.size(); ++i) {
        // With the defaults reel 0 stops after 1 second and reel 2 after 1.6.
        if (seconds >= spinDuration + delayBetweenStops * static_cast<float>(i)) {
            Stop(*reelParents[i], i);
        } else {
            Roll(*reelParents[i], scrollSpeed * clock.FrameTime());
            isSpinning = true;
        }
    }
    // isSpinning is already false here, so the callback can start another spin.
    if (!isSpinning) complete.Take()();
}

}  // namespace lamp
