#include "lampwright/items/ContentRewards.h"

#include <cmath>
#include <limits>

#include "engine/base/Numbers.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ElementDays.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

constexpr double anyCount = -std::numeric_limits<double>::infinity();

// What the hero's stats multiply his gains by. Outside the battle nothing does.
static const Status& Gains() {
    static const Status neutral = [] {
        Status status;
        for (const StatusType kind :
             {StatusType::ExpGain_Per, StatusType::GoldGain_Per, StatusType::ItemGain_Per,
              StatusType::AdGold_Per, StatusType::AdExp_Per})
            status.SetupStatusValue(kind, 1);
        return status;
    }();
    const auto buffs = InGameBuffManager::Instance();
    return buffs ? *buffs->CharacterStatus.Status : neutral;
}

static Drops Grant(Drops drops) {
    Items().AddItems(drops);
    return drops;
}

static Drops Listed(const std::vector<int>& ids, const std::vector<double>& values, double least = 1) {
    Drops drops;
    for (size_t i = 0; i < std::min(ids.size(), values.size()); ++i)
        if (values[i] >= least) AddTo(drops, Items().GetItemData(ids[i]), values[i]);
    return drops;
}

static Drops One(int id, double count) {
    Drops drops;
    AddTo(drops, Items().GetItemData(id), count);
    return drops;
}

static Drops FirstOf(const CDungeonDataBase& step) {
    if (step.Stage_Reward_Ids.empty() || step.Stage_Reward_Values.empty()) return {};
    return One(step.Stage_Reward_Ids[0], step.Stage_Reward_Values[0]);
}

// A tier may have several rows, each with one reward.
template <class Row>
static Drops OfTier(const std::vector<const Row*>& chart, int cleared) {
    Drops drops;
    for (const Row* row : chart)
        if (row->Data_Id == cleared) AddTo(drops, Items().GetItemData(row->Reward_Id), row->Reward_Value);
    return drops;
}

std::vector<CRewardDataBase> DropStageItems(const CStageData* stage) {
    if (!stage) return {};
    constexpr size_t eventSlot = 1;
    const Status& gains = Gains();
    const bool isEventOn = CSpecialEventManager::Instance()->curEventData != nullptr;
    const size_t slots =
        std::min({stage->DropItem_Ids.size(), stage->DropItem_Value.size(), stage->DropItem_Rates.size()});
    Drops drops;
    for (size_t i = 0; i < slots; ++i) {
        if (i == eventSlot && !isEventOn) continue;
        const float chance = static_cast<float>(gains.ItemGain_Per * stage->DropItem_Rates[i]);
        if (CGameUtils::GetRandomResult(chance * 100) && stage->DropItem_Value[i] >= 1)
            AddTo(drops, Items().GetItemData(stage->DropItem_Ids[i]), stage->DropItem_Value[i]);
    }
    if (stage->Exp_Value > 0)
        AddTo(drops, Items().GetItemData(DataId::Exp),
              stage->Exp_Value * gains.ExpGain_Per * gains.AdExp_Per);
    if (stage->Gold_Value > 0)
        AddTo(drops, Items().GetItemData(DataId::Gold),
              stage->Gold_Value * gains.GoldGain_Per * gains.AdGold_Per);
    std::vector<CRewardDataBase> granted;
    Items().AddItems(drops, &granted, SaveDataType::Auto);
    return granted;
}

void DropStageItems(const CStageBossData* boss) {
    if (boss) Items().AddItems(Listed(boss->Reward_Ids, boss->Reward_Values));
}

static Drops OfElement(const CDungeonSkillData& step) {
    const float bonus = IsDayOf(step.Stage_Type) ? Charts().SystemScriptableData.DungeonSkill_Reward_Plus : 1;
    Drops drops = Listed(step.Stage_Reward_Ids, step.Stage_Reward_Values, anyCount);
    for (CDropItemData& drop : drops) drop.Count = std::trunc(drop.Count * bonus);
    return drops;
}

Drops RewardsOfStep(const CDungeonDataBase* step) {
    if (!step) return {};
    const CUserDungeonData& record = *Records().UserDungeonData;
    const auto listed = [](const auto& row, double least) {
        return Listed(row.Reward_Ids, row.Reward_Values, least);
    };
    switch (step->DungeonType) {
        case DungeonType::Tower:
            return Listed(step->Stage_Reward_Ids, step->Stage_Reward_Values, anyCount);
        case DungeonType::Weapon:
        case DungeonType::UnderWorld:
        case DungeonType::GuildRaid:
            return Listed(step->Stage_Reward_Ids, step->Stage_Reward_Values);
        case DungeonType::Suit:
        case DungeonType::Wing:
        case DungeonType::Body:
        case DungeonType::Rune:
            return FirstOf(*step);
        case DungeonType::Skill:
            return OfElement(dynamic_cast<const CDungeonSkillData&>(*step));
        case DungeonType::Partner:
            return listed(dynamic_cast<const CDungeonPartnerData&>(*step),
                          std::numeric_limits<double>::min());
        case DungeonType::Universe:
            return listed(dynamic_cast<const CDungeonUniverseData&>(*step), 1);
        case DungeonType::WorldBoss:
            return OfTier(Charts().WorldBossDataList, step->Data_Id);
        case DungeonType::Atlas:
            return OfTier(Charts().AtlasDataList, step->Data_Id);
        case DungeonType::Orc: {
            const auto& camp = dynamic_cast<const CDungeonOrcData&>(*step);
            return record.OrcClearLevel < camp.Stage_Id
                       ? One(camp.Clear_Reward_Ids, camp.Clear_Reward_Values)
                       : One(camp.Repeat_Clear_Reward_Ids, camp.Repeat_Clear_Reward_Values);
        }
        case DungeonType::Penet: {  // the first time gives a stat instead
            const auto& gate = dynamic_cast<const CDungeonPenetData&>(*step);
            return record.PenetClearLevel < gate.Stage_Id
                       ? Drops()
                       : One(gate.Clear_Reward_Goods_Ids, gate.Clear_Reward_Goods_Values);
        }
        default:
            return {};
    }
}

Drops DropContentsItems(const CDungeonDataBase* step) {
    return Grant(RewardsOfStep(step));
}

// Each run would have brought an accessory; a sweep takes it apart at once.
Drops GetDungeonAccSweepRewardItems(AccItemType accItemType, const CDungeonAccData* row, double amount) {
    if (!row) return {};
    for (const CAccItemData* accessory : Charts().AccItemDataList)
        if (accessory->Acc_Type == accItemType && accessory->Grade == row->Default_Ring_Grade)
            return One(DataId::AccStone, accessory->Decomposition * std::max(std::ceil(amount), 0.0));
    return {};
}

Drops GetDungeonWaveRewardItems(const CStageData* stage, const CDungeonWaveData* wave, double amount,
                                bool checksPercent) {
    if (!stage || !wave) return {};
    const SystemScriptableData& system = Charts().SystemScriptableData;
    const std::vector<double>* values = system.GetWaveRewardValues(stage->Stage_Id);
    if (!values) return {};
    if (!checksPercent) return Listed(system.Wave_Reward_Ids, *values);

    std::vector<float> percents;
    for (const float rate : system.Wave_Reward_Rates) percents.push_back(rate * 100);
    const int kinds = static_cast<int>(std::min(values->size(), system.Wave_Reward_Ids.size()));
    Drops drops;
    // More are drawn in bundles: the game stands still for as long as it takes.
    constexpr int mostDrawn = 10000;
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
    offlineTime = std::min(offlineTime, longest);
    const CStageData* stage = Charts().GetStageData(maxStageLevel);
    if (!stage) return {};
    const Status& gains = Gains();
    const double kills = killsPerMinute * std::floor(offlineTime / 60);
    Drops drops;
    AddTo(drops, Items().GetItemData(DataId::Gold),
          stage->Gold_Value * kills * gains.GoldGain_Per * gains.AdGold_Per);
    AddTo(drops, Items().GetItemData(DataId::Exp),
          stage->Exp_Value * kills * gains.ExpGain_Per * gains.AdExp_Per);
    return drops;
}

}  // namespace lamp
