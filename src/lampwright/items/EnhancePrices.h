#pragma once

namespace lamp {

struct CDecoItemData;
struct CGogoItemData;

// What the next attempt costs, of the item's own material, and how likely it succeeds, as a fraction.
double EnhanceCostOf(const CGogoItemData& row, int level);
double EnhanceCostOf(const CDecoItemData& row, int level);
float EnhanceChanceOf(int level, int failedCount);  // of finds and wings; 0 where no chart has the level

}  // namespace lamp
