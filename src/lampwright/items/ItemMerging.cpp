#include "lampwright/items/ItemMerging.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/social/CBackendChatManager.h"

namespace lamp {

static bool IsWeapon(const CEquipItemData& row) {
    return row.ItemType == ItemType::WeaponItem;
}

static const CCombinableItemData* Combinable(const InGameEquipItemDataPtr& item) {
    return item && item->UserItemDetailData ? dynamic_cast<const CCombinableItemData*>(item->EquipItemData)
                                            : nullptr;
}

// Merging

// As often as the owned copies allow, and at most so often.
ItemMerging::Merged ItemMerging::Merge(const CCombinableItemData& row, double most) {
    const auto* result = dynamic_cast<const CEquipItemData*>(GetItemData(row.Combine_Result));
    if (!result || row.Combine_Count <= 0) return {};
    const double count = std::min(std::floor(GetItemCount(&row) / row.Combine_Count), most);
    if (count < 1) return {};
    AddItem(&row, -count * row.Combine_Count);
    AddItem(result, count);
    Quests().CheckAndAddQuest(ProgressType::Merge, IsWeapon(row) ? 1 : 2, count);
    const auto logs = CBackendLogManager::Instance();
    if (IsWeapon(row))
        logs->AddLog_Weapon_Combine(&row, count * row.Combine_Count, result, count);
    else
        logs->AddLog_Armor_Combine(&row, count * row.Combine_Count, result, count);
    return {result, count};
}

bool ItemMerging::MergeItem(const InGameEquipItemDataPtr& item) {
    const auto* row = Combinable(item);
    const CEquipItemData* result = row ? Merge(*row, 1).result : nullptr;
    if (!result) return false;
    if (result->Grade >= GradeType::Grade_SS) CBackendChatManager::Instance()->AnnounceGain(*result);
    return true;
}

// Charts begin with the lowest pieces, so what one row yields is merged on at its own row.
void ItemMerging::MergeRows(std::span<const CCombinableItemData* const> rows, Drops& lastMergeItems) {
    Merged best;
    for (const CCombinableItemData* row : rows) {
        const Merged merged = Merge(*row, std::numeric_limits<double>::infinity());
        if (merged.result && merged.result->Grade >= GradeType::Grade_SS) best = merged;
    }
    if (best.result) {
        lastMergeItems.push_back({best.result, best.count});
        CBackendChatManager::Instance()->AnnounceGain(*best.result);
    }
}

static std::vector<const CCombinableItemData*> Chain(bool ofWeapons) {
    const auto list = [](const auto& chart) {
        return std::vector<const CCombinableItemData*>(chart.begin(), chart.end());
    };
    return ofWeapons ? list(Charts().WeaponItemDataList) : list(Charts().ArmorItemDataList);
}

// Within a grade the greater tier is the lower piece.
static auto Rank(const CEquipItemData& row) {
    return std::tuple(row.Grade, -row.Tier);
}

bool ItemMerging::MergeToItemA(const CEquipItemData* target, Drops& lastMergeItems) {
    if (!target) return false;
    if (!dynamic_cast<const CCombinableItemData*>(target)) return true;
    const auto rows = Chain(IsWeapon(*target));
    const auto end = std::ranges::find_if(
        rows, [&](const CCombinableItemData* row) { return Rank(*row) >= Rank(*target); });
    MergeRows({rows.begin(), end}, lastMergeItems);
    return true;
}

bool ItemMerging::MergeAllItems(EquipItemType slot, Drops& lastMergeItems) {
    if (slot != EquipItemType::Weapon && slot != EquipItemType::Armor) return true;
    auto rows = Chain(slot == EquipItemType::Weapon);
    std::erase_if(rows, [](const CCombinableItemData* row) {
        return row->NeedGrade_Id > 0 && Profile().GetCharGradeLevel(row->NeedGrade_Id) < 0;
    });
    MergeRows(rows, lastMergeItems);
    return true;
}

// Awakening

bool ItemMerging::OpenAwakenSlot(const InGameEquipItemDataPtr& item, int addAwakenLevel) {
    const auto* row = Combinable(item);
    if (!row) return false;
    CUserEquipItemDetailData& entry = *item->UserItemDetailData;
    const auto& tunables = Charts().SystemScriptableData;
    const int highest = IsWeapon(*row) ? tunables.Weapon_Max_Awakening : tunables.Armor_Max_Awakening;
    const auto step = AwakeningStepOf(*row, entry.AwakenLevel);
    if (entry.AwakenLevel >= highest || !step || entry.Count < step->copies) return false;
    AddItem(row, -step->copies);
    entry.AwakenLevel += addAwakenLevel;
    entry.FillSlots(row->Grade, highest);  // as the record does whenever it is read
    Quests().CheckAndAddQuest(ProgressType::GearAwakening, IsWeapon(*row) ? 1 : 2, addAwakenLevel);
    Save(*row);
    const auto logs = CBackendLogManager::Instance();
    if (IsWeapon(*row))
        logs->AddLog_Weapon_Awakening(row, entry.AwakenLevel, step->copies);
    else
        logs->AddLog_Armor_Awakening(row, entry.AwakenLevel, step->copies);
    OnAwakenEquipItem.Raise(item, addAwakenLevel);
    return true;
}

// Accessories

double YieldOf(const CAccItemData& row, int level) {
    if (level < 1) return row.Decomposition;
    return row.Decomposition + row.LevelUp_Item_Value * level +
           row.LevelUp_Item_Increase_Value * (level * (level - 1.0) / 2);
}

// What it yields; 0 when it stays.
double ItemMerging::TakeApart(const InGameItemDataPtr& item) {
    const CAccItemData* row = AccessoryRow(item);
    const Piece piece = AccessoryPiece(item);
    if (!row || !piece || piece->Lock || IsWorn(row->Acc_Type, *piece)) return 0;
    const double yield = YieldOf(*row, piece->Level);
    if (yield < 1 || !GetUserAccInGameData(row->Acc_Type, piece->Id, piece->SubId)) return 0;
    RemoveAccItem(row, piece);
    return yield;
}

ItemGains::Rewards ItemMerging::DecompositionAccItemData(const InGameItemDataPtr& item) {
    const CItemDataBase* material = GetItemData(DataId::AccStone);
    const double yield = material ? TakeApart(item) : 0;
    if (yield < 1) return {};
    const Rewards rewards{{material, yield}};
    AddItems(rewards);
    CBackendLogManager::Instance()->InsertLog_AccDecomposition(AccessoryRow(item), yield);
    return rewards;
}

ItemGains::Rewards ItemMerging::DecompositionAccItemDatas(const ItemList& items) {
    const CItemDataBase* material = GetItemData(DataId::AccStone);
    if (!material) return {};
    Rewards rewards;
    std::vector<const CAccItemData*> rows;
    for (const InGameItemDataPtr& item : items) {
        rows.push_back(AccessoryRow(item));
        if (const double yield = TakeApart(item); yield >= 1) AddTo(rewards, {material, yield});
    }
    AddItems(rewards);
    std::erase(rows, nullptr);
    CBackendLogManager::Instance()->InsertLog_AccDecomposition(rows, rewards);
    return rewards;
}

// Materials

bool ItemMerging::ConvertDecoItem(const CDecoItemData* gold, const CDecoItemData* ancient) {
    const CItemDataBase* from = gold ? GetItemData(gold->LevelUp_Item_Id) : nullptr;
    const CItemDataBase* to = ancient ? GetItemData(ancient->LevelUp_Item_Id) : nullptr;
    if (!from || !to) return false;
    const double count = GetItemCount(from);
    AddItem(to, count);
    AddItem(from, -count);
    Save(*gold);
    Save(*ancient);
    return true;
}

bool ItemMerging::AcquireSuitSetItem(const CSuitSetData* row) {
    const CItemDataBase* material = row ? GetItemData(row->LevelUp_Item_Id) : nullptr;
    if (!material || GetItemCount(material) < row->Acquired_Goods) return false;
    AddItem(material, -row->Acquired_Goods);
    AddItem(row, 1);
    const auto logs = CBackendLogManager::Instance();
    logs->AddLog_Suit(row, -1, 1, row->Acquired_Goods);
    logs->InsertLog_Suit();
    return true;
}

bool ItemMerging::AcquireAuraItem(const CAuraItemData* row) {
    if (!row || !GetItemData(row->Data_Id)) return false;
    AddItem(row, 1);
    return true;
}

}  // namespace lamp
