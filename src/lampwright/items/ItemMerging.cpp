/*
 * Spends what the player owns to gain something else: copies for better pieces or awakening
 * levels, accessories for stones, materials for suits. The functions look up rows and test their
 * conditions before they touch the inventory, so an early return leaves it as it was. Costs and
 * gains go through Items().AddItem, a cost as a negative count. Merge does the work for single and
 * bulk merging alike, and TakeApart does the same for one or many accessories; their callers add
 * announcements, rewards and logs.
 */
#include "lampwright/items/ItemMerging.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/social/CBackendChatManager.h"

namespace lamp {

static bool IsWeapon(const CEquipItemData& row) {
    return row.ItemType == ItemType::WeaponItem;
}

// Gives null for a missing item, for one without an entry and for a row that cannot be combined.
// After a non-null result the entry can be dereferenced, which OpenAwakenSlot relies on.
static const CCombinableItemData* Combinable(const InGameEquipItemDataPtr& item) {
    return item && item->UserItemDetailData ? dynamic_cast<const CCombinableItemData*>(item->EquipItemData)
                                            : nullptr;
}

// Merging

namespace {
// A null result together with a count of 0 means that nothing was merged.
struct Merged {
    const CEquipItemData* result = nullptr;
    double count = 0;
};
}  // namespace

// As often as the owned copies allow, and at most so often.
static Merged Merge(const CCombinableItemData& row, double most) {
    const auto* result = dynamic_cast<const CEquipItemData*>(Items().GetItemData(row.Combine_Result));
    // Ends the chain where a row leads to no equipment, and keeps the division below from a zero
    // divisor.
    if (!result || row.Combine_Count <= 0) return {};
    // With 17 copies and a Combine_Count of 5, floor(3.4) allows 3 merges: 15 copies go, 2 stay
    // and 3 better pieces come. A most of 1 would take 5 copies and give 1 piece.
    const double count = std::min(std::floor(Items().GetItemCount(&row) / row.Combine_Count), most);
    if (count < 1) return {};
    Items().AddItem(&row, -count * row.Combine_Count);
    Items().AddItem(result, count);
    Quests().CheckAndAddQuest(ProgressType::Merge, IsWeapon(row) ? 1 : 2, count);
    // The logs get the number of copies spent, not the number of merges, next to the number of
    // pieces gained.
    const auto logs = CBackendLogManager::Instance();
    if (IsWeapon(row))
        logs->AddLog_Weapon_Combine(&row, count * row.Combine_Count, result, count);
    else
        logs->AddLog_Armor_Combine(&row, count * row.Combine_Count, result, count);
    return {result, count};
}

bool MergeItem(const InGameEquipItemDataPtr& item) {
    const auto* row = Combinable(item);
    const CEquipItemData* result = row ? Merge(*row, 1).result : nullptr;
    if (!result) return false;
    // Announced here and not in Merge, so that a bulk run can announce once instead of at every
    // row.
    if (result->Grade >= GradeType::Grade_SS) CBackendChatManager::Instance()->AnnounceGain(*result);
    return true;
}

// Charts begin with the lowest pieces, so what one row yields is merged on at its own row.
static void MergeRows(std::span<const CCombinableItemData* const> rows,
                      std::vector<CDropItemData>& lastMergeItems) {
    Merged best;
    for (const CCombinableItemData* row : rows) {
        // Infinity lifts the limit, so the owned copies alone decide.
        const Merged merged = Merge(*row, std::numeric_limits<double>::infinity());
        // Later rows overwrite earlier ones, so the last top result in chart order is kept, not
        // the one with the greatest count. Without any such result the caller's list is left
        // untouched.
        if (merged.result && merged.result->Grade >= GradeType::Grade_SS) best = merged;
    }
    if (best.result) {
        lastMergeItems.push_back({best.result, best.count});
        CBackendChatManager::Instance()->AnnounceGain(*best.result);
    }
}

// Copies the row pointers into one common type, as the two charts hold different row types.
// Callers may thus drop entries without changing the chart.
static std::vector<const CCombinableItemData*> Chain(bool ofWeapons) {
    const auto list = [](const auto& chart) {
        return std::vector<const CCombinableItemData*>(chart.begin(), chart.end());
    };
    return ofWeapons ? list(WeaponItemDataList()) : list(ArmorItemDataList());
}

// Within a grade the greater tier is the lower piece.
static auto Rank(const CEquipItemData& row) {
    // The tier is negated to make the tuple rise with quality: in Grade_B, tier 3 gives (3, -3),
    // which is below tier 1 with (3, -1).
    return std::tuple(row.Grade, -row.Tier);
}

// Merges rows ranked below the target and leaves the target's own copies alone. Only a null target
// gives false; one that cannot be combined gives true with nothing merged.
bool MergeToItemA(const CEquipItemData* target, std::vector<CDropItemData>& lastMergeItems) {
    if (!target) return false;
    if (!dynamic_cast<const CCombinableItemData*>(target)) return true;
    const auto rows = Chain(IsWeapon(*target));
    // Stops at the first row that ranks as high as the target, which cuts correctly only while the
    // chart rises in rank. If no row does, the whole chart is merged.
    const auto end = std::ranges::find_if(
        rows, [&](const CCombinableItemData* row) { return Rank(*row) >= Rank(*target); });
    MergeRows({rows.begin(), end}, lastMergeItems);
    return true;
}

bool MergeAllItems(EquipItemType slot, std::vector<CDropItemData>& lastMergeItems) {
    if (slot != EquipItemType::Weapon && slot != EquipItemType::Armor) return true;
    auto rows = Chain(slot == EquipItemType::Weapon);
    // Rows whose needed grade the profile lacks are left out, so their copies stay, including
    // those that an earlier row has just yielded.
    std::erase_if(rows, [](const CCombinableItemData* row) {
        return !UserProfileData()->HasCharGrade(row->NeedGrade_Id);
    });
    MergeRows(rows, lastMergeItems);
    return true;
}

// Awakening

bool OpenAwakenSlot(const InGameEquipItemDataPtr& item, int addAwakenLevel) {
    const auto* row = Combinable(item);
    if (!row) return false;
    // A reference into the item's shared entry: the level set below is changed in place.
    CUserEquipItemDetailData& entry = *item->UserItemDetailData;
    const auto& tunables = Tunables();
    const int highest = IsWeapon(*row) ? tunables.Weapon_Max_Awakening : tunables.Armor_Max_Awakening;
    // Looked up by the level before the rise, and kept because the log needs its cost afterwards.
    const auto step = AwakeningStepOf(*row, entry.AwakenLevel);
    if (entry.AwakenLevel >= highest || !step || entry.Count < step->copies) return false;
    Items().AddItem(row, -step->copies);
    entry.AwakenLevel += addAwakenLevel;
    entry.FillSlots(row->Grade, highest);  // as the record does whenever it is read
    Quests().CheckAndAddQuest(ProgressType::GearAwakening, IsWeapon(*row) ? 1 : 2, addAwakenLevel);
    // The level was written directly to the entry and not through AddItem, so the save is asked
    // for here.
    Items().Save(*row);
    const auto logs = CBackendLogManager::Instance();
    if (IsWeapon(*row))
        logs->AddLog_Weapon_Awakening(row, entry.AwakenLevel, step->copies);
    else
        logs->AddLog_Armor_Awakening(row, entry.AwakenLevel, step->copies);
    // Raised last, so that listeners find the new level, the filled slots and the copies already
    // paid.
    Items().OnAwakenEquipItem.Raise(item, addAwakenLevel);
    return true;
}

// Accessories

double YieldOf(const CAccItemData& row, int level) {
    if (level < 1) return row.Decomposition;
    // The sum of a cost that rises evenly with each level. With a base of 10, a first level of 5
    // and an increase of 2, level 3 gives 10 + 15 + 2 * 3 = 31, the same as 10 + 5 + 7 + 9. The
    // 1.0 makes the product a double, so odd halves and large levels do not suffer from integer
    // arithmetic.
    return row.Decomposition + row.LevelUp_Item_Value * level +
           row.LevelUp_Item_Increase_Value * (level * (level - 1.0) / 2);
}

// What it yields; 0 when it stays.
static double TakeApart(const InGameItemDataPtr& item) {
    const CAccItemData* row = AccessoryRow(item);
    const AccessoryPtr piece = AccessoryPiece(item);
    if (!row || !piece || piece->Lock || IsAccessoryWorn(row->Acc_Type, *piece)) return 0;
    const double yield = YieldOf(*row, piece->Level);
    // The accessory must still stand in the player's list. Once it is gone from there, a pointer
    // to it that is still held yields nothing.
    if (yield < 1 || !Items().GetUserAccInGameData(row->Acc_Type, piece->Id, piece->SubId)) return 0;
    RemoveAccItem(row, piece);
    return yield;
}

std::vector<CRewardDataBase> DecompositionAccItemData(const InGameItemDataPtr& item) {
    const CItemDataBase* material = Items().GetItemData(DataId::AccStone);
    // Without a known material nothing is taken apart, as the accessory would be lost for no
    // reward.
    const double yield = material ? TakeApart(item) : 0;
    if (yield < 1) return {};
    const std::vector<CRewardDataBase> rewards{{material, yield}};
    Items().AddItems(rewards);
    CBackendLogManager::Instance()->InsertLog_AccDecomposition(AccessoryRow(item), yield);
    return rewards;
}

std::vector<CRewardDataBase> DecompositionAccItemDatas(const std::vector<InGameItemDataPtr>& items) {
    const CItemDataBase* material = Items().GetItemData(DataId::AccStone);
    if (!material) return {};
    std::vector<CRewardDataBase> rewards;
    std::vector<const CAccItemData*> rows;
    for (const InGameItemDataPtr& item : items) {
        rows.push_back(AccessoryRow(item));
        if (const double yield = TakeApart(item); yield >= 1) AddTo(rewards, {material, yield});
    }
    // The yields are gathered first and handed out in one call after the loop.
    Items().AddItems(rewards);
    // Entries that are no accessory left a null row behind, which the log must not get.
    std::erase(rows, nullptr);
    CBackendLogManager::Instance()->InsertLog_AccDecomposition(rows, rewards);
    return rewards;
}

// Materials

bool ConvertDecoItem(const CDecoItemData* gold, const CDecoItemData* ancient) {
    const CItemDataBase* from = gold ? Items().GetItemData(gold->LevelUp_Item_Id) : nullptr;
    const CItemDataBase* to = ancient ? Items().GetItemData(ancient->LevelUp_Item_Id) : nullptr;
    if (!from || !to) return false;
    // Read once before anything moves, so the same number is added and taken: 12 of one become 12
    // of the other. If both rows name the same material, the two steps cancel out.
    const double count = Items().GetItemCount(from);
    Items().AddItem(to, count);
    Items().AddItem(from, -count);
    Items().Save(*gold);
    Items().Save(*ancient);
    return true;
}

bool AcquireSuitSetItem(const CSuitSetData* row) {
    const CItemDataBase* material = row ? Items().GetItemData(row->LevelUp_Item_Id) : nullptr;
    // The material must cover the full price, and exactly that price is taken below.
    if (!material || Items().GetItemCount(material) < row->Acquired_Goods) return false;
    Items().AddItem(material, -row->Acquired_Goods);
    Items().AddItem(row, 1);
    const auto logs = CBackendLogManager::Instance();
    logs->AddLog_Suit(row, -1, 1, row->Acquired_Goods);
    logs->InsertLog_Suit();
    return true;
}

bool AcquireAuraItem(const CAuraItemData* row) {
    // The row is given only if its own id is found in the charts; no cost is taken.
    if (!row || !Items().GetItemData(row->Data_Id)) return false;
    Items().AddItem(row, 1);
    return true;
}

}  // namespace lamp
