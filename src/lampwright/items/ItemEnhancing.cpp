/*
 * Takes payment for a level and raises the player's entry. Each operation resolves the chart row
 * and the entry, works out price and target level, and hands them as a Step to Pay, the one place
 * where material is spent. Only after Payment::Done does it touch the entry, and then it queues
 * the record. Wings and gogo items roll for success after paying, and their entry carries the
 * failures that improve the next chance; the rest rise for certain.
 */
#include "lampwright/items/ItemEnhancing.h"

#include <algorithm>
#include <cmath>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

namespace {
// What is asked for, and how far the thing can rise; none: its level does not rise at all.
struct Step {
    int material;
    double cost;
    // The level after the raise, not the present one.
    int level;
    std::optional<int> highest;
};
enum class Payment { Done, TooPoor, AtHighest, Impossible };
}  // namespace

// Only whole pieces are spent, so a price is whole too.
static Payment Pay(const Step& step) {
    const CItemDataBase* material = Items().GetItemData(step.material);
    const double cost = std::trunc(step.cost);
    if (!material) return Payment::Impossible;
    // The highest level itself can be reached: with 100 as highest, 99 + 1 passes and 100 + 1 is
    // refused. This comes before the price, so a player at the top is not told that he lacks
    // material.
    if (step.highest && step.level > *step.highest) return Payment::AtHighest;
    if (Items().GetItemCount(material) < cost) return Payment::TooPoor;
    // A thing without a highest level is refused only here, after the price check, so it yields
    // TooPoor when the material is short as well.
    if (!step.highest) return Payment::Impossible;
    Items().AddItem(material, -cost);
    return Payment::Done;
}

std::optional<AwakeningStep> AwakeningStepOf(const CEquipItemData& row, int awakenLevel) {
    using Level = CAwakeningLevelDataBase;
    // The two charts differ in their field names, so pointers to members tell the search which
    // field to compare and which to return.
    const auto find = [=](const auto& rows, int Level::*level, int Level::*highest,
                          double Level::*copies) -> std::optional<AwakeningStep> {
        const auto found = std::ranges::find(rows, awakenLevel, level);
        if (found == rows.end()) return {};
        return AwakeningStep{(*found)->*highest, (*found)->*copies};
    };
    if (row.ItemType == ItemType::WeaponItem)
        return find(WeaponLevelDataList(), &Level::Weapon_Awakening_Level, &Level::Weapon_Max_Level,
                    &Level::Weapon_Need_Value);
    return find(ArmorLevelDataList(), &Level::Armor_Awakening_Level, &Level::Armor_Max_Level,
                &Level::Armor_Need_Value);
}

void TellHighestLevel(bool canAwaken) {
    Game().ShowAlertMsg(Localized(canAwaken ? "Msg_AwakenToRaise" : "Msg_AlreadyMaxLevel"));
}

bool EnhanceEquipItem(const InGameEquipItemDataPtr& item, int addLevel) {
    const auto* row = item ? dynamic_cast<const CCombinableItemData*>(item->EquipItemData) : nullptr;
    if (!row || !item->UserItemDetailData) return false;
    const CUserEquipItemDetailData& entry = *item->UserItemDetailData;
    const double cost = Charts().GetEquipItemEnhanceCost(*row, entry.Level, addLevel);
    const auto awakening = AwakeningStepOf(*row, entry.AwakenLevel);
    const auto highest = awakening ? std::optional(awakening->highestLevel) : std::nullopt;
    switch (Pay({row->LevelUp_Item_Id, cost, entry.Level + addLevel, highest})) {
        case Payment::TooPoor:
            Game().ShowAlertMsg(Localized("Msg_NotEnoughMaterial"));
            return false;
        case Payment::AtHighest:
            // The level above the present awakening decides the message: at awakening 4, a row for
            // 5 means that awakening helps, and no row means the end is reached.
            TellHighestLevel(AwakeningStepOf(*row, entry.AwakenLevel + 1).has_value());
            return false;
        case Payment::Impossible:
            return false;
        case Payment::Done:
            break;
    }
    item->EnhancementItem(addLevel);
    Quests().CheckAndAddQuest(ProgressType::GearUpgrade, row->ItemType == ItemType::WeaponItem ? 1 : 2,
                              addLevel);
    Items().Save(*row);
    Items().OnEnhanceEquipItem.Raise(item, addLevel);
    return true;
}

// Equipment with a highest level of its own. Gives the price; none when it was refused.
template <class Row>
static std::optional<double> RaiseEquipment(const InGameEquipItemDataPtr& item, int addLevel) {
    const auto* row = item ? dynamic_cast<const Row*>(item->EquipItemData) : nullptr;
    if (!row || !item->UserItemDetailData) return {};
    const int level = item->UserItemDetailData->Level;
    const double cost = Charts().GetEquipItemEnhanceCost(*row, level, addLevel);
    if (Pay({row->LevelUp_Item_Id, cost, level + addLevel, row->Max_Level}) != Payment::Done) return {};
    item->EnhancementItem(addLevel);
    Items().Save(*row);
    return cost;
}

bool EnhanceSuitSetItem(const InGameEquipItemDataPtr& item, int addLevel) {
    const auto cost = RaiseEquipment<CSuitSetData>(item, addLevel);
    // Tests whether there is a price, not its size, so a raise that cost 0 still goes on.
    if (!cost) return false;
    Items().CheckAndAddRecommendItem(item);
    Quests().CheckAndAddQuest(ProgressType::GearUpgrade, 3, addLevel);
    // The entry has already risen, so the old level is found by subtracting: raised by 5 to 25,
    // the log gets 20 and 25.
    const int level = item->UserItemDetailData->Level;
    CBackendLogManager::Instance()->AddLog_Suit(item->EquipItemData, level - addLevel, level, *cost);
    return true;
}

bool EnhanceAuraItem(const InGameEquipItemDataPtr& item, int addLevel) {
    if (!RaiseEquipment<CAuraItemData>(item, addLevel)) return false;
    Items().CheckAndAddRecommendItem(item);
    return true;
}

bool EnhanceCostumeItem(const InGameEquipItemDataPtr& item, int addLevel) {
    return RaiseEquipment<CCostumeItemData>(item, addLevel).has_value();
}

// Wings and excavated finds rise by the same chances.
static const CWingRateData* RateOf(int level) {
    const auto& rates = WingRateDataList();
    const auto found = std::ranges::find(rates, level, &CWingRateData::Wing_Level_Id);
    return found == rates.end() ? nullptr : *found;
}

static float ChanceOf(const CWingRateData& rate, int failedCount) {
    // A default of 0.3 with 0.05 for each failure gives 0.4 after two failures.
    return rate.Default_Rate + rate.Fail_Increase_Percent * static_cast<float>(failedCount);
}

float EnhanceChanceOf(int level, int failedCount) {
    const CWingRateData* rate = RateOf(level);
    return rate ? ChanceOf(*rate, failedCount) : 0;
}

static bool Roll(const CWingRateData& rate, int& failedCount) {
    // The roll takes percent while the chance is a fraction: 0.4 becomes 40.
    const bool success = CGameUtils::GetRandomResult(ChanceOf(rate, failedCount) * 100);
    // The counter belongs to the caller's entry; a success starts it again from 0.
    failedCount = success ? 0 : failedCount + 1;
    return success;
}

static std::optional<int> HighestWith(const CWingRateData* rate, int highest) {
    // A level with no chance row gets no highest level, so Pay refuses it; that is why callers may
    // dereference `rate` after Done.
    return rate ? std::optional(highest) : std::nullopt;
}

bool EnhanceWingItem(const InGameEquipItemDataPtr& item, bool& isEnhanced, int addLevel) {
    // Set before any check, so a refusal cannot leave an old true behind.
    isEnhanced = false;
    const auto* row = item ? dynamic_cast<const CWingItemData*>(item->EquipItemData) : nullptr;
    const auto entry =
        row ? std::dynamic_pointer_cast<CUserWingItemDetailData>(item->UserItemDetailData) : nullptr;
    if (!entry) return false;
    const CWingRateData* rate = RateOf(entry->Level);
    const double cost = Charts().GetEquipItemEnhanceCost(*row, entry->Level, addLevel);
    const Step step{row->LevelUp_Item_Id, cost, entry->Level + addLevel, HighestWith(rate, row->Max_Level)};
    if (Pay(step) != Payment::Done) return false;
    // The material is gone whichever way this falls; only the level and the quest depend on it.
    isEnhanced = Roll(*rate, entry->FailedCount);
    if (isEnhanced) {
        item->EnhancementItem(addLevel);
        Quests().CheckAndAddQuest(ProgressType::GearUpgrade, 4, addLevel);
    }
    // Saved after a failure as well, because the failure count has changed.
    Items().Save(*row);
    return true;
}

// Of finds and accessories each part of the price is whole.
template <class Row>
static double WholeCost(const Row& row, int level, int addLevel) {
    // With a base of 10, an increase of 1.5, level 3 and 3 levels to add, the price is 10 +
    // floor(4.5) + floor(3) = 17. Rounding each part alone can give less than rounding the sum.
    const double increase = row.LevelUp_Item_Increase_Value;
    return row.LevelUp_Item_Value + std::floor(increase * level) + std::floor(increase * (addLevel - 1));
}

double EnhanceCostOf(const CGogoItemData& row, int level) {
    return WholeCost(row, level, 1);
}

double EnhanceCostOf(const CDecoItemData& row, int level) {
    constexpr int lastPricedLevel = 4000, costAbove = 50;
    // Level 4000 still pays the row's price, level 4001 pays 50.
    return level > lastPricedLevel ? costAbove : row.LevelUp_Item_Value;
}

bool EnhanceGogoItem(const CGogoItemData* row, const std::shared_ptr<CUserGogoDetailData>& entry,
                     bool& isEnhanced, int addLevel) {
    if (!row || !entry) return false;
    // The chance is that of the level before the raise, however many levels are added.
    const CWingRateData* rate = RateOf(entry->Level);
    const Step step{row->LevelUp_Item_Id, WholeCost(*row, entry->Level, addLevel), entry->Level + addLevel,
                    HighestWith(rate, row->Max_Level)};
    if (Pay(step) != Payment::Done) return false;
    isEnhanced = Roll(*rate, entry->FailedCount);
    if (isEnhanced) entry->Level += addLevel;
    Items().Save(*row);
    return true;
}

bool EnhanceDecoItem(const CDecoItemData* row, const std::shared_ptr<CUserDecoDetailData>& entry,
                     bool& isEnhanced, int addLevel) {
    if (!row || !entry) return false;
    const double cost = EnhanceCostOf(*row, entry->Level);
    if (Pay({row->LevelUp_Item_Id, cost, entry->Level + addLevel, row->Max_Level}) != Payment::Done)
        return false;
    // Nothing is rolled: once paid, the raise succeeds, and failures counted earlier are cleared.
    isEnhanced = true;
    entry->Level += addLevel;
    entry->FailedCount = 0;
    Items().Save(*row);
    return true;
}

bool EnhanceAccItem(const InGameItemDataPtr& item, int addLevel) {
    const CAccItemData* row = AccessoryRow(item);
    const AccessoryPtr piece = AccessoryPiece(item);
    // The record is picked by the row's type; without a row or a piece there is none, and nothing
    // is spent.
    CUserAccData* record = row && piece ? AccessoryRecord(row->Acc_Type) : nullptr;
    if (!record) return false;
    const double cost = WholeCost(*row, piece->Level, addLevel);
    if (Pay({row->LevelUp_Item_Id, cost, piece->Level + addLevel, row->Max_Level}) != Payment::Done)
        return false;
    piece->Level += addLevel;
    Records().AddSaveUserData(*record, record->GetParam(piece));
    return true;
}

}  // namespace lamp
