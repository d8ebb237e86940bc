/*
 * Works out what fights, sweeps and absences bring, and grants it in some cases. Chart rows are
 * read into a Drops list through AddTo, and the granting functions then hand that list to the item
 * manager's AddItems. The stage and offline rewards are also multiplied by the hero's gains.
 * Nothing is remembered here between calls except a neutral set of gains, so results depend on the
 * charts, the player's records, the running event, the day and the dice.
 */
#include "lampwright/items/ContentRewards.h"

#include <cmath>
#include <limits>

#include "engine/base/Numbers.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ElementDays.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

// What the hero's stats multiply his gains by. Outside the battle nothing does.
static const Status& Gains() {
    // Built once, on the first call. With these five at 1, the formulas below need no separate
    // case for a missing buff manager.
    static const Status neutral = [] {
        Status status;
        for (const StatusType kind :
             {StatusType::ExpGain_Per, StatusType::GoldGain_Per, StatusType::ItemGain_Per,
              StatusType::AdGold_Per, StatusType::AdExp_Per})
            status.SetupStatusValue(kind, 1);
        return status;
    }();
    // During a battle the reference leads to the live stats, so read it for the calculation at
    // hand and don't keep it.
    const auto buffs = InGameBuffManager::Instance();
    return buffs ? *buffs->CharacterStatus.Status : neutral;
}

static Drops Grant(Drops drops) {
    Items().AddItems(drops);
    return drops;
}

// Pairs ids with values by position. The surplus of the longer list is ignored, and so is a value
// below 1: ids 5, 6, 7 with values 2, 0 give two of item 5 and nothing else.
static Drops Listed(const std::vector<int>& ids, const std::vector<double>& values) {
    Drops drops;
    for (size_t i = 0; i < std::min(ids.size(), values.size()); ++i)
        if (values[i] >= 1) AddTo(drops, Items().GetItemData(ids[i]), values[i]);
    return drops;
}

static Drops One(int id, double count) {
    Drops drops;
    AddTo(drops, Items().GetItemData(id), count);
    return drops;
}

std::vector<CRewardDataBase> DropStageItems(const CStageData* stage) {
    if (!stage) return {};
    // The second place in a stage's drop lists counts only while a special event is running.
    constexpr size_t eventSlot = 1;
    const Status& gains = Gains();
    const bool isEventOn = CSpecialEventManager::Instance()->curEventData != nullptr;
    // The three lists are read side by side, so the shortest sets the limit.
    const size_t slots =
        std::min({stage->DropItem_Ids.size(), stage->DropItem_Value.size(), stage->DropItem_Rates.size()});
    Drops drops;
    for (size_t i = 0; i < slots; ++i) {
        if (i == eventSlot && !isEventOn) continue;
        // The gain raises the chance, not the count, and each slot is rolled on its own. A rate of
        // 0.2 with a gain of 1.5 gives 0.3, passed on as 30.
        const float chance = static_cast<float>(gains.ItemGain_Per * stage->DropItem_Rates[i]);
        if (CGameUtils::GetRandomResult(chance * 100) && stage->DropItem_Value[i] >= 1)
            AddTo(drops, Items().GetItemData(stage->DropItem_Ids[i]), stage->DropItem_Value[i]);
    }
    // Experience and gold need no roll, and their two gains multiply each other: 100 with gains of
    // 1.5 and 2 becomes 300.
    if (stage->Exp_Value > 0)
        AddTo(drops, Items().GetItemData(DataId::Exp),
              stage->Exp_Value * gains.ExpGain_Per * gains.AdExp_Per);
    if (stage->Gold_Value > 0)
        AddTo(drops, Items().GetItemData(DataId::Gold),
              stage->Gold_Value * gains.GoldGain_Per * gains.AdGold_Per);
    // The caller gets what AddItems reports as granted, not the list that was put in.
    std::vector<CRewardDataBase> granted;
    Items().AddItems(drops, &granted, SaveDataType::Auto);
    return granted;
}

// A boss gives its whole list, without a roll and without the hero's gains.
void DropStageItems(const CStageBossData* boss) {
    if (boss) Items().AddItems(Listed(boss->Reward_Ids, boss->Reward_Values));
}

static void RaiseOnItsDay(Drops& drops, const CDungeonSkillData& hearth) {
    const float bonus = IsDayOf(hearth.Stage_Type) ? Tunables().DungeonSkill_Reward_Plus : 1;
    // Counts stay whole by dropping the fraction: 15 with a bonus of 1.5 is 22.5 and becomes 22.
    // It runs on the summed drops, so each entry is cut once.
    for (CDropItemData& drop : drops) drop.Count = std::trunc(drop.Count * bonus);
}

// A tier may have several rows, each with one reward.
static std::vector<const CDungeonDataBase*> RowsOf(const CDungeonDataBase& step) {
    // Only content climbed by tiers gathers the rows that share the step's Data_Id; for other
    // content the step itself is the one row.
    const Content* content = FindContent(step.DungeonType);
    if (!content || content->climb != Content::Tiers) return {&step};
    auto rows = content->rows();
    // The list is a copy, so striking out the other tiers leaves its source as it was.
    std::erase_if(rows, [&](const auto* row) { return row->Data_Id != step.Data_Id; });
    return rows;
}

Drops RewardsOfStep(const CDungeonDataBase* step) {
    if (!step) return {};
    // Read from the player's record at this moment: with a clear level of 7, step 7 counts as
    // cleared and step 8 doesn't. To get the prizes of a first clear, ask before the clear is
    // recorded.
    const bool wasCleared = UserDungeonData()->GetClearLevel(step) >= step->Number();
    Drops drops;
    for (const CDungeonDataBase* row : RowsOf(*step))
        for (const auto& [id, count] : row->PrizesOf(wasCleared))
            AddTo(drops, Items().GetItemData(id), count);
    if (const auto* hearth = dynamic_cast<const CDungeonSkillData*>(step)) RaiseOnItsDay(drops, *hearth);
    return drops;
}

Drops DropContentsItems(const CDungeonDataBase* step) {
    return Grant(RewardsOfStep(step));
}

// Each run would have brought an accessory; a sweep takes it apart at once.
Drops GetDungeonAccSweepRewardItems(AccItemType accItemType, const CDungeonAccData* row, double amount) {
    if (!row) return {};
    // The first accessory of this type and of the row's grade sets the price. At a Decomposition
    // of 20, an amount of 2.5 is rounded up to 3 and gives 60 stones; a negative amount counts as
    // 0.
    for (const CAccItemData* accessory : AccItemDataList())
        if (accessory->Acc_Type == accItemType && accessory->Grade == row->Default_Ring_Grade)
            return One(DataId::AccStone, accessory->Decomposition * std::max(std::ceil(amount), 0.0));
    return {};
}

Drops GetDungeonWaveRewardItems(const CStageData* stage, const CDungeonWaveData* wave, double amount,
                                bool checksPercent) {
    if (!stage || !wave) return {};
    const SystemScriptableData& system = Tunables();
    const std::vector<double>* values = system.GetWaveRewardValues(stage->Stage_Id, Charts().LastStageId());
    if (!values) return {};
    // The preview lists the value of each kind as it stands; neither the wave nor the amount
    // changes it.
    if (!checksPercent) return Listed(system.Wave_Reward_Ids, *values);

    std::vector<float> percents;
    for (const float rate : system.Wave_Reward_Rates) percents.push_back(rate * 100);
    // A drawn index must fit both lists. One outside them uses up its draw and brings nothing.
    const int kinds = static_cast<int>(std::min(values->size(), system.Wave_Reward_Ids.size()));
    Drops drops;
    // More are drawn in bundles: the game stands still for as long as it takes.
    constexpr int mostDrawn = 10000;
    // For 25000 draws the bundle is 25000 / 10000 + 1 = 3, so 8334 passes are enough. The last
    // pass has only 1 draw left, and the min below counts it as 1, which keeps the total exact.
    const int draws = ToInt(wave->Stage_Id * amount), bundle = draws / mostDrawn + 1;
    for (int left = draws; left > 0; left -= bundle) {
        const int drawn = CGameUtils::GetRandomIdx(percents);
        if (drawn >= 0 && drawn < kinds)
            AddTo(drops, Items().GetItemData(system.Wave_Reward_Ids[drawn]),
                  (*values)[drawn] * std::min(left, bundle));
    }
    return drops;
}

Drops DropDungeonCreatorItems(const CStageData* stage, const CDungeonWaveData* wave, double amount) {
    return Grant(GetDungeonWaveRewardItems(stage, wave, amount, true));
}

Drops GetOfflineRewardItems(float& offlineTime, int maxStageLevel) {
    constexpr float shortest = 10 * 60, longest = 12 * 60 * 60;
    constexpr double killsPerMinute = 144;
    if (offlineTime < shortest) return {};
    // The caller's own variable is cut too, so it then holds the time that was paid for. Below the
    // minimum it stays unchanged.
    offlineTime = std::min(offlineTime, longest);
    const CStageData* stage = Charts().GetStageData(maxStageLevel);
    if (!stage) return {};
    const Status& gains = Gains();
    // Only whole minutes count: 630 seconds are 10 minutes, or 1440 kills. A stage with a
    // Gold_Value of 5 then yields 7200 gold before gains.
    const double kills = killsPerMinute * std::floor(offlineTime / 60);
    Drops drops;
    AddTo(drops, Items().GetItemData(DataId::Gold),
          stage->Gold_Value * kills * gains.GoldGain_Per * gains.AdGold_Per);
    AddTo(drops, Items().GetItemData(DataId::Exp),
          stage->Exp_Value * kills * gains.ExpGain_Per * gains.AdExp_Per);
    return drops;
}

}  // namespace lamp
