/*
 * Fills the field with a grid of randomly chosen monsters and raises a reward stat when a step is
 * won for the first time. HandleBooked writes risenStat, which ShowClear hands to the result
 * screen, so it has to run first.
 */
#include "lampwright/battle/modes/InGameDungeonPenetManager.h"

#include "engine/base/Random.h"
#include "lampwright/battle/modes/Packs.h"
#include "lampwright/battle/modes/RewardStat.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

void InGameDungeonPenetManager::Prepare() {
    maxKillCount = Tunables().Penet_Dungeon_Monster_Count;
}

// Any monsters of the road.
void InGameDungeonPenetManager::BringFoes() {
    if (!row) return;
    constexpr int firstKind = 10001, kinds = 50, rowLength = 15;
    constexpr float gap = 1.1f;
    for (int i = 0; i < maxKillCount; ++i) {
        // Rows fill from right to left: i = 16 is the second place of the second row, at 16.9 and
        // 2.9.
        const Vector2 place(18 - static_cast<float>(i % rowLength) * gap,
                            4 - static_cast<float>(i / rowLength) * gap);
        BringPack({firstKind + random.Integer(0, kinds), row->Monster_Attack, row->Monster_Hp}, 1,
                  [place](int) { return place; });
    }
}

void InGameDungeonPenetManager::HandleBooked() {
    // Emptied first, or a repeated win would show an earlier rise.
    risenStat.clear();
    const CCharacterEnhanceDataBase* reward = RewardStatRow(PenetStatDataList(), row->Clear_Reward_Stat_Ids);
    const float level = RewardStatLevel(reward);
    // At step 7 a level of 6 rises to 7, while a level of 7 gains nothing.
    if (!reward || level >= static_cast<float>(row->Stage_Id)) return;
    SetRewardStatLevel(reward, level + 1, "SaveInGameData_Penet");
    const CStatData& stat = *Charts().GetStatData(row->Clear_Reward_Stat_Ids);
    const auto at = [&](float each) { return StatText(stat, reward->Upgrade_Value * each); };
    risenStat = Localized(stat.TextCode_Name) + "  " + GrowthText(at(level), at(level + 1));
}

}  // namespace lamp
