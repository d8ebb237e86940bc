/*
 * Keeps the book of collections: each pairs a chart row with the player's entry and rises in steps
 * as the items it needs grow. Count sums up what the player owns, NextStep reads these sums to
 * choose a step, and TakeStep carries it out and adds the reward; so Count has to run before the
 * other two. Finish then queues the entry for saving and checks the kind again. Setup builds the
 * lists and follows the managers, whose events lead to CheckCanEnhanceCollection, which keeps
 * canReceive up to date and raises OnChangedReceiveReward.
 */
#include "lampwright/features/collections/InGameCollectionManager.h"

#include <algorithm>

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/types/DataKind.h"

namespace lamp {

DESCRIBE(InGameCollectionManager, Component)

constexpr CollectionType kinds[] = {CollectionType::Weapon, CollectionType::Armor, CollectionType::Skill,
                                    CollectionType::Partner, CollectionType::Ending};

// What the player owns

static std::shared_ptr<const AwakenedEntry> OwnedEntry(int id) {
    if (KindOf(id) == DataKind::Skill) return UserSkillData()->GetUserSkillDetailData(id);
    if (KindOf(id) == DataKind::Partner) return FindEntry(UserPartnerData()->PartnerDataList, id);
    // Whatever is neither skill nor partner is looked up as an item; one that is not equipment
    // fails the cast and counts as not owned.
    return std::dynamic_pointer_cast<CUserEquipItemDetailData>(
        Items().GetUserItemDetailData(Items().GetItemData(id)));
}

// Starts from zero each time. With three needs, of which two are owned at levels 10 and 5,
// CurTotalNeedLevel is 15 and ActiveNeedList holds two ids, which is too few for NextStep.
static void Count(InGameCollectionData& collection) {
    collection.CurTotalNeedLevel = collection.CurTotalNeedAwakenLevel = 0;
    collection.ActiveNeedList.clear();
    for (const int id : collection.CollectionData->Need_Item_Ids) {
        const auto owned = OwnedEntry(id);
        if (!owned) continue;
        collection.CurTotalNeedLevel += owned->Level;
        collection.CurTotalNeedAwakenLevel += owned->AwakenLevel;
        collection.ActiveNeedList.push_back(id);
    }
}

// Steps

enum class Step { None, Activate, Level, Awaken };

// A cap of 0 would give rewards without end.
static bool IsReached(float cap, int level, int total) {
    // The cap is the price of one step: with a cap of 50 and level 2, the next step needs a total
    // of 150.
    return cap > 0 && cap * static_cast<float>(level + 1) <= static_cast<float>(total);
}

// The order decides: a missing item blocks even a collection that is already active, activation
// comes before the limits, and a level goes before an awakening when both are due. Ending
// collections skip Collection_Max_Level and Collection_Level_MaxStep, so their Level goes on as
// long as the sum of the owned levels allows; their awakenings keep their limit.
static Step NextStep(const InGameCollectionData& collection) {
    const CCollectionData& row = *collection.CollectionData;
    const auto& tunables = Tunables();
    const bool isSpecial = row.Collection_Type == CollectionType::Ending;
    if (collection.ActiveNeedList.size() < row.Need_Item_Ids.size()) return Step::None;
    if (!collection.UserCollectionDetailData) return Step::Activate;
    if (!isSpecial && collection.CollectionLevel() >= tunables.Collection_Max_Level) return Step::None;
    if ((isSpecial || collection.Level() < tunables.Collection_Level_MaxStep) &&
        IsReached(row.Total_Level_Cap, collection.Level(), collection.CurTotalNeedLevel))
        return Step::Level;
    if (collection.AwakenLevel() < tunables.Collection_AwakenLevel_MaxStep &&
        IsReached(row.Total_Awakening_Cap, collection.AwakenLevel(), collection.CurTotalNeedAwakenLevel))
        return Step::Awaken;
    return Step::None;
}

bool InGameCollectionManager::CanEnhance(const InGameCollectionData& collection) {
    return NextStep(collection) != Step::None;
}

bool InGameCollectionManager::TakeStep(InGameCollectionData& collection, Drops& rewards) {
    const CCollectionData& row = *collection.CollectionData;
    // A reference, so that the entry made on activation stays in the collection and the next
    // NextStep finds it.
    auto& entry = collection.UserCollectionDetailData;
    switch (NextStep(collection)) {
        case Step::None:
            return false;
        case Step::Activate:
            entry = UserCollectionData()->CreateUserCollectionDetailData(&row, 0);
            break;
        case Step::Level:
            ++entry->Level;
            ++TotalCollectionLevel;
            break;
        case Step::Awaken:
            ++entry->AwakenLevel;
            ++TotalCollectionLevel;
            break;
    }
    // Worked out after the step, so the new level counts: with a value of 100, an increase of 10
    // and a CollectionLevel that has just become 3, the reward is 130.
    AddTo(rewards, Items().GetItemData(row.Reward_Id),
          row.Reward_Value + row.Reward_Increase_Value * collection.CollectionLevel());
    return true;
}

void InGameCollectionManager::Finish(const InGameCollectionData& collection) {
    CUserCollectionData& record = *UserCollectionData();
    Records().AddSaveUserData(record, record.GetParam(collection.CollectionData));
    CheckCanEnhanceCollection(collection.CollectionData->Collection_Type);
}

// Takes one step at most. Count comes first because the sums may be old: the managers are followed
// for adding and awakening, not for levels.
bool InGameCollectionManager::EnhanceCollectionLevel(const InGameCollectionDataPtr& collection,
                                                     Drops& resultItems) {
    if (!collection) return false;
    Count(*collection);
    if (!TakeStep(*collection, resultItems)) return false;
    Finish(*collection);
    return true;
}

bool InGameCollectionManager::EnhanceAllCollectionLevel(const InGameCollectionDataPtr& collection,
                                                        Drops& resultItems) {
    if (!collection) return false;
    CheckCollectionOverLevel(*collection);
    Count(*collection);
    // The first step decides the result, the loop takes the rest. It ends because each step raises
    // what the next one needs while the sums stay: with a cap of 10 and a total of 35, Level stops
    // at 3, as 4 would need 40.
    if (!TakeStep(*collection, resultItems)) return false;
    while (TakeStep(*collection, resultItems)) continue;
    Finish(*collection);
    return true;
}

// A later chart may have fewer steps.
void InGameCollectionManager::CheckCollectionOverLevel(const InGameCollectionData& collection) {
    if (!collection.UserCollectionDetailData) return;
    // These names refer to the entry's own fields, so the limits below write into it, while the
    // pair is a copy to compare with.
    auto& [id, level, awakenLevel] = *collection.UserCollectionDetailData;
    const auto before = std::pair(level, awakenLevel);
    if (collection.CollectionData->Collection_Type != CollectionType::Ending)
        level = std::min(level, Tunables().Collection_Level_MaxStep);
    awakenLevel = std::min(awakenLevel, Tunables().Collection_AwakenLevel_MaxStep);
    CUserCollectionData& record = *UserCollectionData();
    if (before != std::pair(level, awakenLevel))
        Records().AddSaveUserData(record, record.GetParam(collection.CollectionData));
}

// The book

void InGameCollectionManager::Setup() {
    itemManager = &Items();
    FollowItems(true);
    FollowSkillsAndPartners();
    TotalCollectionLevel = 0;
    for (const CollectionType kind : kinds) ListOf(kind)->clear();
    CUserCollectionData& record = *UserCollectionData();
    for (const CCollectionData* row : CollectionDataList()) {
        List* list = ListOf(row->Collection_Type);
        if (!list) continue;
        // Finish saves from the record, so the entry held here must be the record's own object and
        // not a copy.
        const auto& collection = list->emplace_back(std::make_shared<InGameCollectionData>(
            InGameCollectionData{row, record.GetUserCollectionDetailData(row)}));
        TotalCollectionLevel += std::max(collection->CollectionLevel(), 0);
    }
    for (const CollectionType kind : kinds) CheckCanEnhanceCollection(kind);
}

// The lists stand in the order of `kinds`. A chart row of another kind gets null.
InGameCollectionManager::List* InGameCollectionManager::ListOf(CollectionType kind) {
    return ListOfKind<List>(kind,
                            {&WeaponCollectionDataList, &ArmorCollectionDataList, &SkillCollectionDataList,
                             &PartnerCollectionDataList, &SpecialCollectionDataList});
}

InGameCollectionDataPtr InGameCollectionManager::GetInGameCollectionData(const CCollectionData* row) {
    const List* list = row ? ListOf(row->Collection_Type) : nullptr;
    if (!list) return nullptr;
    // Compares addresses, so the row must be the chart's own and not a copy with the same id.
    const auto found = std::ranges::find(*list, row, [](const auto& each) { return each->CollectionData; });
    return found == list->end() ? nullptr : *found;
}

bool InGameCollectionManager::CanReceiveReward(CollectionType kind) const {
    const auto found = canReceive.find(kind);
    return found != canReceive.end() && found->second;
}

bool InGameCollectionManager::CanReceiveReward() const {
    return std::ranges::any_of(kinds, [this](CollectionType kind) { return CanReceiveReward(kind); });
}

void InGameCollectionManager::CheckCanEnhanceCollection(CollectionType kind) {
    const List* list = ListOf(kind);
    if (!list) return;
    for (const auto& collection : *list) Count(*collection);
    const bool can = std::ranges::any_of(*list, [](const auto& each) { return CanEnhance(*each); });
    // The flag is stored before the event, so a listener that asks CanReceiveReward gets the new
    // answer. A first check that finds nothing raises no event, since a new flag starts as false.
    if (std::exchange(canReceive[kind], can) != can) OnChangedReceiveReward.Raise(kind);
}

// While the scene plays

void InGameCollectionManager::FollowItems(bool on) {
    if (!itemManager) return;
    if (on) {
        itemManager->OnAddItem.Add(this, &InGameCollectionManager::HandleAddItem);
        itemManager->OnAwakenEquipItem.Add(this, &InGameCollectionManager::HandleAwakenEquipItem);
    } else {
        itemManager->OnAddItem.Remove(this, &InGameCollectionManager::HandleAddItem);
        itemManager->OnAwakenEquipItem.Remove(this, &InGameCollectionManager::HandleAwakenEquipItem);
    }
}

// They end with the scene, as the book does.
void InGameCollectionManager::FollowSkillsAndPartners() {
    using Book = InGameCollectionManager;
    if (const auto skills = InGameSkillManager::Instance()) {
        skills->OnAddSkill.Add(this, &Book::HandleSkill);
        skills->OnAwakenActiveSkill.Add(this, &Book::HandleSkill);
    }
    if (const auto partners = InGamePartnerManager::Instance()) {
        partners->OnAddPartner.Add(this, &Book::HandlePartner);
        partners->OnAwakenPartner.Add(this, &Book::HandlePartner);
    }
}

// OwnedEntry takes ids of every kind for any collection, so a change in one kind may also complete
// an Ending collection.
void InGameCollectionManager::CheckWithSpecial(CollectionType kind) {
    CheckCanEnhanceCollection(kind);
    CheckCanEnhanceCollection(CollectionType::Ending);
}

void InGameCollectionManager::CheckEquipment(const CItemDataBase& item) {
    const bool isWeapon = item.ItemType == ItemType::WeaponItem;
    if (isWeapon || item.ItemType == ItemType::ArmorItem)
        CheckWithSpecial(isWeapon ? CollectionType::Weapon : CollectionType::Armor);
}

void InGameCollectionManager::HandleAddItem(const CItemDataBase* item, double count) {
    if (item && count > 0) CheckEquipment(*item);
}

void InGameCollectionManager::HandleAwakenEquipItem(InGameEquipItemDataPtr item, int) {
    if (item) CheckEquipment(*item->EquipItemData);
}

}  // namespace lamp
