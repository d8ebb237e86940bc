#pragma once
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// What one draw of a summon has given.
struct CProbabilityItem {
    std::string Data_Id;  // of an item, a skill or a partner
    std::string percent;  // its chance
};

// Summons are drawn by the backend, a hundred at a time: what is not used yet waits here for the next summon
// of the same card. Cards are named by their file's id. Begins and ends with the bag.
class SummonDraws : public Component {
 public:
    using Draws = std::vector<CProbabilityItem>;
    using DrawQueue = std::deque<CProbabilityItem>;

    std::map<std::string, DrawQueue> dicSummonProbabilityItemList;

    // Holds the frame when too few wait. Empty when the backend did not give enough: then nothing is used up,
    // and nothing is to be paid.
    Draws GetRandomProbabilityItems(const std::string& cardFileID, int summonCount);

    // Fetches draws ahead. Each answer after which enough of them wait gives so many to `complete`.
    Routine CheckAndRechargeProbabilityItem(std::string cardFileID, int summonCount,
                                            std::function<void(Draws)> complete = {});
    void CreateSummonProbabilityCard(const CSummonData& summon, int summonCount);
    const DrawQueue* GetProbabilityItems(const CSummonData& summon);  // none without a card
};

SummonDraws& Summons();

// Each thing once, with how often it was drawn. What no chart knows is left out.
CSummonRewardData RewardsOf(const SummonDraws::Draws& draws);

}  // namespace lamp
