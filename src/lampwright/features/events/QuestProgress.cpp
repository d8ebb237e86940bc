/*
 * Decides whether something the player did counts for a quest, and what the quest's progress is
 * afterwards. CountsFor is the filter by type and id; ProgressAfter then combines the old progress
 * with the reported value, by adding, by keeping the higher one or by replacing it. Neither
 * changes the quest or stores anything: the new progress is only returned.
 */
#include "lampwright/features/events/QuestProgress.h"

#include <algorithm>
#include <cmath>

#include "lampwright/data/charts/QuestRows.h"

namespace lamp {

// A venture without a number is any of them.
bool CountsFor(const CQuestBaseData& quest, ProgressType type, int progressId) {
    const bool isAny = type == ProgressType::EnterContents && quest.Progress_Id == 0;
    return quest.Progress_Type == type && (quest.Progress_Id == progressId || isAny);
}

// Gains and uses report which item it was, not how many.
static double CountsAs(const CQuestBaseData& quest, double itemId) {
    const auto isSame = [itemId](double wanted) { return std::trunc(wanted) == std::trunc(itemId); };
    // A single wanted item gives 1 or 0. With a list, each matching entry counts: item 5 against
    // 5, 7, 5 gives 2.
    if (quest.Progress_Values.empty()) return isSame(quest.Progress_Value);
    return static_cast<double>(std::ranges::count_if(quest.Progress_Values, isSame));
}

double ProgressAfter(const CQuestBaseData& quest, double progress, double value) {
    constexpr int awakenedSkill = 3, relic = 3;
    switch (quest.Progress_Type) {
        case ProgressType::Etc:
            // The value is a total here, so it replaces the old progress, even with a lower one.
            return quest.Progress_Id == awakenedSkill ? value : progress + value;
        case ProgressType::UpgradeStat2:
            return quest.Progress_Id == relic ? std::max(progress, value) : progress + value;
        case ProgressType::StageClear:
        case ProgressType::ClearContents:
            // A best result: after 40, a report of 35 leaves 40, and 42 raises it to 42.
            return std::max(progress, value);
        case ProgressType::GainItem:
        case ProgressType::UseItem:
            return progress + CountsAs(quest, value);
        default:
            return progress + value;
    }
}

}  // namespace lamp
