#pragma once
#include <vector>

#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CSummonData;

const CSummonData* SummonLevelRow(SummonType kind, int level);  // none past the last
int HighestSummonLevel(SummonType kind);
bool IsSummonLevelFilled(const CSummonData& level);
int TakenSummonRewards(const CSummonData& level);  // more than one only of the highest level

// What a summon level gives to those who have filled it. The highest one is filled again and again: after its
// first reward it gives others, of which all but the first also make up for fillings that were missed.
class SummonLevelReward {
 public:
    explicit SummonLevelReward(const CSummonData& level);

    // The lowest level of that kind whose reward has not been taken; past them all the player's level.
    static const CSummonData* NextRow(const CSummonData& current);

    void ShowIn(const std::vector<Ref<UIRewardCard>>& cards) const;
    // Grants what is due, shows it, and saves soon. False when there was nothing.
    bool Take() const;

 private:
    struct Part {
        const CItemDataBase* item;
        double count;
        int due;
    };
    void AddRepeated(int taken);
    void AddPart(int item, double count, int due);

    const CSummonData& level;
    bool isFilled = false, isTaken = false;
    std::vector<Part> parts;
};

}  // namespace lamp
