/*
 * Reads and sets the level of one stat, and turns a new level into a buff, a refreshed hero and a
 * message about his combat power. The order in SetRewardStatLevel matters, since the power is
 * measured on both sides of the change.
 */
#include "lampwright/battle/modes/RewardStat.h"

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

float RewardStatLevel(const CCharacterEnhanceDataBase* row) {
    const auto entry = UserStatEnhanceData()->GetUserStatEnhanceDetailData(row);
    // The player's own entry comes first, then the chart's default; with neither entry nor row the
    // level is 0.
    return entry ? entry->Level : row ? static_cast<float>(row->Default_Level) : 0;
}

static double CombatPower() {
    return Charts().GetCombatPower(InGameBuffManager::Instance()->CharacterStatus.Status.get());
}

void SetRewardStatLevel(const CCharacterEnhanceDataBase* row, float level, const char* timer) {
    if (!row) return;
    // Must be read before the buff changes: if the power goes from 1200 to 1260, the message gets
    // 1260 and 60.
    const double before = CombatPower();
    InGameBuffManager::Instance()->SetStatEnhanceBuff(
        row, UserStatEnhanceData()->SetEnhanceData(row, level, true));
    InGameCharacterManager::Instance()->Player->SetupStatus(false);
    UIInGameManager::Instance()->ShowCombatPowerMsg(CombatPower(), CombatPower() - before);
    ServerClock().addTimeEventListener(TIMER_TYPE::REMOVE, 2, {}, timer,
                                       [] { Records().SaveUserDatasImmediately(SaveDataType::Immediately); });
}

}  // namespace lamp
