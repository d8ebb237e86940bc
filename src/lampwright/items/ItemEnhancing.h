#pragma once
#include <optional>

#include "lampwright/items/ContentRewards.h"

namespace lamp {

struct CUserDecoDetailData;
struct CUserGogoDetailData;

// What an awakening level of a weapon or an armour allows, and what the next one takes. None: no chart has
// it.
struct AwakeningStep {
    int highestLevel;
    double copies;
};
std::optional<AwakeningStep> AwakeningStepOf(const CEquipItemData& row, int awakenLevel);

// Raises the level of what the player owns. Each operation spends the material, changes the record and queues
// that; true tells that it was paid for. False: nothing has changed, and only weapons and armour tell the
// player why. Whoever calls puts the new level into the hero's stats. Of a chance, which grows with each
// failure, `bEnhanceResult` tells how it went.
class ItemEnhancing : public ContentRewards {
 public:
    Event<InGameEquipItemDataPtr, int> OnEnhanceEquipItem;  // weapons and armour, and the added levels

    bool EnhanceEquipItem(const InGameEquipItemDataPtr& item, int addLevel);
    bool EnhanceWingItem(const InGameEquipItemDataPtr& item, bool& bEnhanceResult, int addLevel);
    bool EnhanceSuitSetItem(const InGameEquipItemDataPtr& item, int addLevel);
    bool EnhanceAuraItem(const InGameEquipItemDataPtr& item, int addLevel);
    bool EnhanceCostumeItem(const InGameEquipItemDataPtr& item, int addLevel);
    bool EnhanceGogoItem(const CGogoItemData* row, const std::shared_ptr<CUserGogoDetailData>& entry,
                         bool& bEnhanceResult, int addLevel);
    bool EnhanceDecoItem(const CDecoItemData* row, const std::shared_ptr<CUserDecoDetailData>& entry,
                         bool& bEnhanceResult, int addLevel);
    bool EnhanceAccItem(const InGameItemDataPtr& item, int addLevel);

 private:
    // What is asked for, and how far the thing can rise; none: its level does not rise at all.
    struct Step {
        int material;
        double cost;
        int level;
        std::optional<int> highest;
    };
    enum class Payment { Done, TooPoor, AtHighest, Impossible };
    Payment Pay(const Step& step);
    template <class Row>
    std::optional<double> RaiseEquipment(const InGameEquipItemDataPtr& item, int addLevel);
};

}  // namespace lamp
