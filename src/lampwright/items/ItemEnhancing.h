#pragma once
#include <optional>

#include "lampwright/items/InGameItems.h"

namespace lamp {

struct CUserDecoDetailData;
struct CUserGogoDetailData;

// Raises the level of what the player owns. Each operation spends the material, changes the record and queues
// that; true tells that it was paid for. False: nothing has changed, and only weapons and armour tell the
// player why. Whoever calls puts the new level into the hero's stats. Of a chance, which grows with each
// failure, `isEnhanced` tells how it went.
bool EnhanceEquipItem(const InGameEquipItemDataPtr& item, int addLevel);  // weapons and armour
bool EnhanceWingItem(const InGameEquipItemDataPtr& item, bool& isEnhanced, int addLevel);
bool EnhanceSuitSetItem(const InGameEquipItemDataPtr& item, int addLevel);
bool EnhanceAuraItem(const InGameEquipItemDataPtr& item, int addLevel);
bool EnhanceCostumeItem(const InGameEquipItemDataPtr& item, int addLevel);
bool EnhanceGogoItem(const CGogoItemData* row, const std::shared_ptr<CUserGogoDetailData>& entry,
                     bool& isEnhanced, int addLevel);
bool EnhanceDecoItem(const CDecoItemData* row, const std::shared_ptr<CUserDecoDetailData>& entry,
                     bool& isEnhanced, int addLevel);
bool EnhanceAccItem(const InGameItemDataPtr& item, int addLevel);

// What the next attempt costs, of the item's own material, and how likely it succeeds, as a fraction.
double EnhanceCostOf(const CGogoItemData& row, int level);
double EnhanceCostOf(const CDecoItemData& row, int level);
float EnhanceChanceOf(int level, int failedCount);  // of finds and wings; 0 where no chart has the level

// What an awakening level of a weapon or an armour allows, and what the next one takes. None: no chart has
// it.
struct AwakeningStep {
    int highestLevel;
    double copies;
};
std::optional<AwakeningStep> AwakeningStepOf(const CEquipItemData& row, int awakenLevel);

// Tells the player that a thing rises no further, or only once it is awakened.
void TellHighestLevel(bool canAwaken);

}  // namespace lamp
